#pragma once

#include "core/Layers.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widget.h"

#include <any>
#include <functional>
#include <string_view>
#include <vector>

// How dialogs come and go, and how buttons and rows answer a finger.

// Shows a layout growing, with a slight overshoot, and closes it shrinking. Touches rest meanwhile.
void curSceneAddChild(Node& parent, Ref<Widget> layout, int z = Layers::dialog);
void curSceneRemoveChild(Widget& layout);
void popIn(Widget& layout); // for one that stands on its scene already
// The same for a dialog that is known by its name, over the scene that runs and each dialog that shows there.
void popUp(std::string_view page, const std::any& param = {}, int z = Layers::page);

// On a touch's begin and on its end or cancellation. The second pair also lights the picture "ImageView_1388" in a row.
void pressButton(Widget& button);
void releaseButton(Widget& button);
void pressRow(Widget& row);
void releaseRow(Widget& row);
// The same by themselves, and `act` when the finger is lifted there. Of a row a part may be what is touched.
void onPress(Widget& button, std::function<void()> act);
void onLoudPress(Widget& button, std::function<void()> act); // with the buttons' sound
void onRowPress(Widget& row, std::function<void()> act);
void onRowPress(Widget& row, Widget& touched, std::function<void()> act);

// Hears no taps for a moment: who taps on hasn't seen yet what the last one brought.
void restForALook(Widget& widget, double seconds = 0.4);

// While a finger rests on the widget: hears when it comes and when it has gone, or shows something as long.
void onHold(Widget& widget, std::function<void(bool isHeld)> act);
void showWhileHeld(Widget& widget, std::function<Node*()> show);

// The rows of a list slide in one after another, each with the named panel inside it.
void slideRowsIn(ListView& list, std::string_view panel = "pl_danweidi");

// Brings a row to the top or the left edge, as far as the list goes; 0 seconds jumps.
void listViewMoveToItem(ListView& list, int item, double seconds = 0);
// Brings a point of the content, counted from its lower left corner, to the lower or the left edge.
void jumpToItem(ScrollView& view, Vec2 point);

// The node's area, scaled about its position, as a square grid: rows from the bottom, cells from the left.
std::vector<Rect> divideSameWithNode(const Node& node, int count, double scale = 1);
