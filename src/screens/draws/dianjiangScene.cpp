#include "core/BaseScene.h"
#include "core/Layers.h"
#include "core/ZuGameRet.h"
#include "core/gameAudio.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/draws.h"
#include "model/inventory.h"
#include "model/params/cards.h"
#include "model/reveals.h"
#include "widgets/CurrencyBar.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/effects.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <array>

using namespace gameUtil;

// Nine cards face down, and a tenth as a gift. The player flips one at a time, or all that are left; the server has
// chosen every hero. Noble ones come with all the lights, and the next card waits for the player.
class dianjiangScene : public BaseScene {
public:
    using Param = CardDraw;

    explicit dianjiangScene(const Param& draw = {})
        : BaseScene("dianjiangScene"), pool_(draw.rukouId), layout_(add(buildLayout("res/gui/choujiang/chouka.json"))) {
        showCurrencies(layout_.get<Widget>("pl_currencies"));
        Screen::bind(layout_.get<Widget>("btn_back"), [] { game.popScene(); });
        Screen::bind(layout_.get<Widget>("btn_all"), [this] { flipAll(); });
        Screen::bind(layout_.get<Widget>("btn_again"), [this] { deal(); });
        for (int place = 0; place <= gift; ++place) Screen::bind(placeAt(place), [this, place] { tapped(place); });
        deal();
    }

private:
    static constexpr int dealt = 9, gift = 9; // the gift lies behind the nine

    Widget& placeAt(int place) const { return layout_.get<Widget>("pl_card" + std::to_string(place + 1)); }
    int faceDown() const { return int(std::ranges::count(cards_.begin(), cards_.begin() + dealt, CharId{})); }
    bool costsFriendship() const { return pool_ == friendshipDraw; }

    void deal() {
        cards_.fill({});
        isBusy_ = false;
        for (int place = 0; place <= gift; ++place) {
            Widget& here = placeAt(place);
            here.removeChildren();
            Image& back = here.add(
                make<Image>(place == gift ? "res/card/zhuangtai/zengsong.png" : "res/card/zhuangtai/kabei.png"));
            back.setScale(here.size().width / back.size().width);
            back.place() = {.centreX = 0, .centreY = 0};
        }
        showPrices();
    }

    void showPrices() {
        const int left = faceDown();
        const std::int64_t price = drawPrice(pool_), free = drawIsFree(pool_) ? 1 : 0;
        const char* unit = costsFriendship() ? "友情点" : "钻石";
        layout_.says("lbl_single", "%s", free ? "免费一次" : "单次消耗 " + std::to_string(price) + unit);
        layout_.says("lbl_all", "全部翻开 %d%s", price * std::max<std::int64_t>(left - free, 0), unit);
        layout_.get<Widget>("lbl_all").setVisible(left > 0);
        layout_.get<Widget>("btn_all").setVisible(left > 0);
        layout_.get<Widget>("btn_again").setVisible(left == 0);
        const DrawEntry* entry = drawEntry(pool_);
        const bool isCertain = entry && !costsFriendship() && pool_ != richDraw;
        layout_.get<Widget>("lbl_certain").setVisible(isCertain);
        if (isCertain) layout_.says("lbl_certain", hardCoded("choukaSong"), entry->uiRestTime + 1);
        layout_.says("lbl_friendship", "友情点 %d", player().m_uiFriend).setVisible(costsFriendship());
    }

    // ---- drawing --------------------------------------------------------------------------------------------------

    void tapped(int place) {
        if (isBusy_) return;
        if (const CharId card = cards_[std::size_t(place)])
            return popUp("cardInfoLayout", CardDetails{card, 0}, Layers::details);
        if (place == gift) return notice("choukabunengdian");
        draw({place}, 0);
    }

    void flipAll() {
        if (isBusy_) return;
        std::vector<int> places;
        for (int place = 0; place < dealt; ++place)
            if (!cards_[std::size_t(place)]) places.push_back(place);
        if (!places.empty()) draw(std::move(places), 1);
    }

    void draw(std::vector<int> places, int bTurnAll) {
        const int count = int(places.size());
        const int paid = count - (drawIsFree(pool_) ? 1 : 0);
        if (costsFriendship() && player().m_uiFriend < drawPrice(pool_) * count) return notice("Error12");
        if (!costsFriendship() && !canPay(Coin::diamond, drawPrice(pool_) * paid)) return;
        const bool isFirst = bTurnAll == 0 && faceDown() == dealt;
        isBusy_ = send(
            CardLottery{pool_, count, isFirst, bTurnAll},
            [this, places = std::move(places)](const CardLottery::Answer& answer) {
                places_ = places;
                answer_ = answer;
                next_ = 0;
                showPrices();
                flipNext();
            },
            [this](int result) {
                isBusy_ = false;
                lr.tellRefusal(result);
            });
    }

    // ---- the show -------------------------------------------------------------------------------------------------

    int levelOf(std::size_t card) const { return card < answer_.cards.size() ? answer_.cards[card].m_uiCardLv : 0; }

    void flipNext() {
        if (next_ >= places_.size() || next_ >= answer_.uiCardIDs.size()) return showGift();
        const int place = places_[next_];
        const CharId id = answer_.uiCardIDs[next_];
        const int lv = levelOf(next_++);
        cards_[std::size_t(place)] = id;
        gameAudio.stopSound();
        gameAudio.playSoundKey("UE021");
        constexpr double half = 0.1;
        placeAt(place).run(sequence({turnTo(half, 0, 90), call([this, place, id, lv] { dress(place, id, lv); }),
                                     turnTo(half, 270, 90), call([this, place, id, lv] { shown(place, id, lv); })}));
    }

    void dress(int place, CharId id, int lv) {
        Widget& here = placeAt(place);
        here.removeChildren();
        Widget& card = here.add(getBigCardNode(getCardForID(id), lv, BigCard::bare, true));
        const double scale = here.size().width / card.size().width;
        card.setScale(scale);
        card.setPosition({0, (here.size().height - scale * card.size().height) / 2});
    }

    Reveal::Slot slotAt(int place) const { return {placeAt(place).worldBox().centre(), 0.5}; }

    void shown(int place, CharId id, int lv) {
        if (getCardForID(id).Quality < EQuality::PurpleQuality) return flipNext();
        pages::show("commEffect",
                    Reveal{.reward = {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_CARD, .id = id, .lv = lv},
                           .slot = slotAt(place),
                           .closed = [this] { flipNext(); }},
                    Layers::popup);
    }

    void showGift() {
        const CharId id = std::exchange(answer_.uiFreeCard, {});
        isBusy_ = false;
        showPrices();
        if (!id) return;
        const int lv = answer_.cards.empty() ? 0 : answer_.cards.back().m_uiCardLv;
        cards_[gift] = id;
        dress(gift, id, lv);
        pages::show("commEffect",
                    Reveal{.reward = {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_CARD, .id = id, .lv = lv},
                           .isGift = true,
                           .slot = slotAt(gift)},
                    Layers::popup);
    }

    const CharId pool_;
    Widget& layout_;
    std::array<CharId, dealt + 1> cards_{}; // none: face down
    bool isBusy_ = false;                   // from the request until the last of its cards has shown
    CardLottery::Answer answer_;
    std::vector<int> places_; // for its cards
    std::size_t next_ = 0;
};

PAGE(dianjiangScene)
