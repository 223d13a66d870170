/*
 * Tells the tutorial that a page was entered, now or next frame.
 */
#include "core/events/guide.h"

#include "core/game.h"

void offerLesson(Node& page) {
    page.nextFrame([&page] { offerLessonNow(page); });
}

void offerLessonNow(Node& page) { game.dispatch(UiMsg{UiCode::CCNODE_ENTER, &page}); }
