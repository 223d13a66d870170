#include "core/events/bossFragments.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "core/util.h"
#include "model/PlayerRecord.h"
#include "model/params/bossFragments.h"
#include "widgets/Screen.h"

// A truce runs: does the player mean it? Whoever has asked hears the answer by its tag.
class BossMianZhanTiShiLayout : public Screen {
public:
    using Param = TruceQuestion;

    explicit BossMianZhanTiShiLayout(const Param& question = {})
        : Screen("res/gui/daochu/BossMianZhanTiShi.json"), question_(question) {
        button("btn_queding", [this] { answer(1); });
        button("btn_quxiao", [this] { answer(0); });
        if (question.text.empty()) return;
        const std::string& text = hardCoded(question.text);
        says("lbl_text", text);
        if (text.find("%s") == text.npos) return;
        showTime(text);
        onUpdate([this, text](double) {
            if (roleDate->iBossRemainTime > 0) showTime(text); // at the end the last one stays
        });
    }

private:
    void showTime(const std::string& text) { says("lbl_text", text, util::timeFmt(roleDate->iBossRemainTime)); }

    void answer(int code) {
        popOut();
        game.dispatch(MainzhanTag{code, question_.layoutTag});
    }

    const TruceQuestion question_;
};

PAGE(BossMianZhanTiShiLayout)
