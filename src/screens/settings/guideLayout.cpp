/*
 * Shows a two-level guide on one page: a list of chapters, and a list of entries that is refilled
 * when a chapter is opened. The two lists take turns being visible, and the back and close buttons
 * follow them. An entry's button calls goTo; if that succeeds the page removes its parent at once,
 * otherwise a later message that names the top of uiNavi does it, provided isLeaving_ is set.
 */
#include "core/events/guide.h"
#include "engine/base/missing.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/helpNumbers.h"
#include "screens/main/uiNavi.h"
#include "screens/tasks/goTo.h"
#include "tables/GongLveSon.h"
#include "tables/GongLveSystem.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"
#include "widgets/growingList.h"

#include <algorithm>

namespace {

// The id is matched against the IndexID column, not the row's position; null when no row has it.
const GongLveSonRow* entryOf(int id) {
    const auto found = std::ranges::find(tb::GongLveSon, id, &GongLveSonRow::IndexID);
    return found == tb::GongLveSon.end() ? nullptr : &*found;
}

void showIcon(Widget& row, const std::string& icon) {
    row.get<Image>("icon_touxiang").setPicture(resourceExists(icon) ? icon : "res/icons/item/icon_tongyong.png");
    row.get<Image>("img_biankuang").setPicture(getMinPropFrame(EQuality::GoldQuality));
}

} // namespace

// Advice for every level, in chapters, with a way to the place that an entry speaks of. It lies on the settings, which
// close when the player goes there.
class guideLayout : public Screen {
public:
    guideLayout() : Screen("res/gui/daochu/shezhi_gonglue.json") {
        button("btn_close", [this] { close(); });
        button("btn_back", [this] { showChapters(true); });
        ListView& chapters = get<ListView>("lvw_chapters");
        // The list counts from 0 and the chapters from 1, so row 0 shows chapter 1.
        fillList(
            chapters, tb::GongLveSystem.count(),
            [this](std::size_t i) { return chapterRow(tb::GongLveSystem[int(i) + 1]); }, 16);
        listAction(chapters, 200);
        showChapters(true);
        // Some pages come with an answer, after the tap.
        on<UiMsg>([this](const UiMsg& msg) {
            // Without isLeaving_, such a message would close the page though no entry had been
            // tapped.
            if (isLeaving_ && msg.data && msg.data->name == uiNavi.top()) closeAll();
        });
    }

private:
    void showChapters(bool on) {
        get<Widget>("lvw_chapters").setVisible(on);
        get<Widget>("lvw_entries").setVisible(!on);
        get<Widget>("btn_back").setVisible(!on);
        get<Widget>("btn_close").setVisible(on);
        if (on) says("title", "攻略");
    }

    Ref<Widget> chapterRow(const GongLveSystemRow& chapter) {
        Ref<Widget> row = buildLayout("res/gui/daochu/gonglue_zijiemian02.json");
        row->says("lbl_title", chapter.Title1);
        showIcon(*row, chapter.Icon1);
        // The handler holds the chapter by reference, so the table row must outlive this widget.
        bind(row->get<Widget>("btn_open"), [this, &chapter] { open(chapter); });
        return row;
    }

    void open(const GongLveSystemRow& chapter) {
        ListView& list = get<ListView>("lvw_entries");
        list.clear();
        for (const int id : chapter.Attribute)
            if (const GongLveSonRow* entry = entryOf(id)) list.append(entryRow(*entry));
        // Ids without an entry were skipped; if none is left, the chapters stay in view.
        if (list.count() == 0) return;
        says("title", entryOf(chapter.Attribute.front())->Title2);
        showChapters(false);
    }

    Ref<Widget> entryRow(const GongLveSonRow& entry) {
        Ref<Widget> row = buildLayout("res/gui/daochu/gonglue_zijiemian01.json");
        row->says("lbl_title", entry.Title3);
        row->says("lbl_text", withNumbers(entry.Content));
        showIcon(*row, entry.Icon2);
        row->get<Widget>("btn_go").setVisible(entry.Goto > 0);
        bind(row->get<Widget>("btn_go"), [this, way = entry.Goto] {
            // Set before goTo, so that a message arriving during the call, or after it has
            // returned false, can still close the page.
            isLeaving_ = true;
            if (goTo(way)) closeAll();
        });
        return row;
    }

    void closeAll() { // the settings as well: the place that the player goes to lies below them
        if (parent()) parent()->removeFromParent();
    }

    bool isLeaving_ = false;
};

PAGE(guideLayout)
