#pragma once

#include "engine/anim/Armature.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widget.h"

#include <functional>
#include <optional>
#include <string_view>

// Lights and motions that screens hang on their widgets. The motions go on until the node's actions are stopped.

// An animation in the middle of a widget, playing its first movement.
Armature& addEffect(Widget& widget, std::string_view file, double scale = 1, int z = 10);

// The glow or finger that asks for the player's attention, unless a lesson points at something. A finger comes from
// below, where it covers no words.
Armature& getPointAnime(Widget& widget, double scale = 1,
                        std::string_view file = "res/animation/ue002/ue002.ExportJson");
// At a button that stands in a list's row.
Armature& pointInRow(Widget& button, Widget& row);
// One at a time on a widget, until the player has followed it.
void pointAt(Widget& widget, std::string_view file, double scale = 1);
void unpoint(Widget& widget);
void addBigCardTexiao(Widget& frame); // once: a frame that glows already stays as it is
Armature& addMoneyAnime(Widget& widget);
void removeTexiao(); // lets go of the files of these effects

void streamerAction(Node& node, Vec2 target, std::optional<Vec2> start = {}, double seconds = 10);
void runUpDownAction(Node& node, double distance, double seconds);
void runLRAction(Node& node, double degrees = 30, double seconds = 0.1, double pause = 1);
void listAction(ListView& list, double distance = 400); // rows slide in from both sides in turn

// The player has reached a new level: over the running scene, until it is over.
void userLvUpEffect(std::function<void()> ended = {});
