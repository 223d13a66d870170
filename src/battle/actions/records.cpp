#include "battle/fightMainScene.h"
#include "model/messages/GroupRecord.h"

using namespace FU;

// Actions that show little or nothing of their own: the record's life and buffs are what they bring.

ACTION(zuLOAD) {}
ACTION(zuMOVE) {}
ACTION(zuWAIT) { waitAMoment(inFrames(1)); }

// Every buff and what is left of it on the field goes; the record names those that stay.
ACTION(zuABUC) {
    currentScene().lasting.clear();
    for (cardData* card : currentScene().field.everybody()) card->delAllBuffer();
}

// A blow on many at once, without anybody wincing.
ACTION(zuABUD) {
    isPlayAttackedAni = false;
    doDamageAll();
    waitAMoment(9);
}

// Poison bites, and what had drawn somebody out of his place lets go.
ACTION(zuABUF) {
    doDamageAll();
    addBufferAll();
    for (cardData* card : currentScene().field.everybody())
        if (!card->isBoss && card->model->position() != card->restingPlace())
            card->model->run(moveTo(0.1, card->restingPlace()));
    waitAMoment(3);
}

ACTION(zuPVPT) {
    addBufferAll();
    waitAMoment();
}

// The prologue begins on an empty screen.
ACTION(zuCMIC) { currentScene().field.view.setVisible(true); }
