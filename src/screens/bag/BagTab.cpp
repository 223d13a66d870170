/*
 * Runs the list and the sale that the tabs of the bag share. show() sets the filter and the mode,
 * asks the derived class for entries_ and rebuilds the rows; refresh() does the same without
 * changing either. Rows refer to entries_ by index, so whatever replaces or reorders it must also
 * rebuild the rows. Ticks live in the entries, and confirm() hands the ticked ones to sell(),
 * which calls endSale() when it is done.
 */
#include "screens/bag/BagTab.h"

#include "core/notices.h"
#include "widgets/growingList.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <numeric>

BagTab::BagTab(Screen& bag, Widget& panel, std::vector<std::pair<const char*, int>> filters)
    : bag_(bag), panel_(panel), filters_(std::move(filters)) {
    // A filter keeps a running sale only on tabs where sellsAll() is true. Either way the entries
    // are built anew, and earlier ticks are lost.
    for (const auto& [button, filter] : filters_)
        Screen::bind(panel_.get<Widget>(button), [this, filter = filter] { show(filter, isSale_ && sellsAll()); });
    Screen::bind(panel_.get<Widget>("btn_sell"), [this] { show(sellsAll() ? everything : filter_, true); });
    Screen::bind(panel_.get<Widget>("btn_confirm"), [this] { confirm(); });
}

void BagTab::open() {
    wasOpened_ = true;
    panel_.setVisible(true);
    show(everything, false);
}

void BagTab::refresh() {
    // A tab that was never opened has no list to renew; open() will build it.
    if (!wasOpened_) return;
    // Fresh entries carry no ticks, so a refresh during a sale clears them.
    entries_ = entries(filter_, isSale_);
    refillList(panel_.get<ListView>("lvw_list"), entries_.size(), [this](std::size_t index) { return rowAt(index); });
    showCount();
}

void BagTab::show(int filter, bool isSale) {
    filter_ = filter;
    isSale_ = isSale;
    entries_ = entries(filter, isSale);
    // The button of the current filter is the one that goes dim.
    for (const auto& [button, own] : filters_) panel_.get<Widget>(button).setBright(own != filter);
    panel_.get<Widget>("btn_sell").setVisible(!isSale);
    panel_.get<Widget>("btn_confirm").setVisible(isSale);
    // Not every panel has this button, hence find and the test.
    if (Widget* pick = panel_.find<Widget>("btn_pick")) pick->setVisible(isSale);
    fill();
}

void BagTab::fill() {
    ListView& list = panel_.get<ListView>("lvw_list");
    fillList(list, entries_.size(), [this](std::size_t index) { return rowAt(index); });
    if (slidesIn()) slideRowsIn(list);
    showCount();
}

void BagTab::showCount() {
    panel_.get<Widget>("lbl_empty").setVisible(entries_.empty());
    panel_.says("lbl_count", "%d/%d", entries_.size(), limit());
    showTotal();
}

Ref<Widget> BagTab::rowAt(std::size_t index) {
    Ref<Widget> made = row(entries_[index]);
    CheckBox& box = made->get<CheckBox>("chk_sell");
    box.setVisible(isSale_);
    box.setSelected(entries_[index].isTicked);
    // The handler gets a plain pointer to the row. A Ref would let the row hold itself alive
    // through its own handler.
    onPress(made->get<Widget>("pl_danweidi"), [this, index, made = made.get()] {
        if (isSale_)
            toggle(index, *made);
        else
            touched(entries_[index]);
    });
    onRowPress(*made, made->get<Widget>("pl_icon"), [this, index] { iconTouched(entries_[index]); });
    return made;
}

// ---- the sale -----------------------------------------------------------------------------------------------------

void BagTab::toggle(std::size_t index, Widget& row) {
    Entry& entry = entries_[index];
    // An entry that can't be sold is turned away before its tick changes.
    if (const char* why = refusal(entry)) return notice(why);
    entry.isTicked = !entry.isTicked;
    row.get<CheckBox>("chk_sell").setSelected(entry.isTicked);
    showTotal();
}

void BagTab::tick(const std::function<bool(const Entry&)>& chosen, Ticks others, void (*order)(std::vector<Entry>&)) {
    // With kept, an old tick or a match is enough; with dropped, only a match counts.
    for (Entry& entry : entries_) entry.isTicked = (others == Ticks::kept && entry.isTicked) || chosen(entry);
    order(entries_);
    // The order has changed, so the indexes held by the old rows would point at other entries.
    fill();
    if (std::ranges::none_of(entries_, &Entry::isTicked)) say("没有符合条件的哦~");
}

void BagTab::showTotal() {
    // A ticked stack of 52 at a price of 10 adds 520.
    std::int64_t total = 0;
    for (const Entry& entry : entries_)
        if (entry.isTicked) total += entry.price * entry.num;
    Text& label = panel_.get<Text>("lbl_total");
    label.setVisible(isSale_);
    label.setText("可得金币 " + std::to_string(total));
}

void BagTab::confirm() {
    std::vector<Entry> chosen;
    std::ranges::copy_if(entries_, std::back_inserter(chosen), &Entry::isTicked);
    // Confirming with nothing ticked just ends the sale, and no request is sent.
    if (chosen.empty()) return endSale();
    sell(chosen);
}

void BagTab::endSale() { show(sellsAll() ? everything : filter_, false); }
