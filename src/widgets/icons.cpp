/*
 * Builds icons from layouts: loads one, fills its parts by tag or name and hides what doesn't
 * apply. A reward goes through rewardNode(), which tries the coins first and then picks the
 * builder for its kind; the public reward functions differ in the IconLook that they pass. Several
 * builders share icon() for picture and frame, shine() for the light and showText() for words on a
 * plate. Press handlers keep ids rather than table rows, and the details are looked up by whatever
 * page they open.
 */
#include "widgets/icons.h"

#include "core/DF/limits.h"
#include "core/events/guide.h"
#include "core/game.h"
#include "engine/base/missing.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/gates.h"
#include "model/grade.h"
#include "model/inventory.h"
#include "model/params/bossFragments.h"
#include "model/params/equipment.h"
#include "model/params/items.h"
#include "model/spirits.h"
#include "widgets/cardDetails.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

#include <array>
#include <cmath>

namespace {

constexpr const char *itemLayout = "res/gui/daochu/IconDaoJu.json", *cardLayout = "res/gui/daochu/icon_kapai.json",
                     *equipLayout = "res/gui/daochu/icon_zhuangbei.json",
                     *fragmentLayout = "res/gui/daochu/Icon_WuPin_JianDan.json",
                     *skillLayout = "res/gui/daochu/icon_jineng.json", *bigCardLayout = "res/gui/daochu/kapai02_0.json";

// The parts of the layouts by their tags.
constexpr std::int64_t picture = 337, frame = 336, light = 335, itemName = 191842, itemNameText = 191843,
                       count = 166756, countText = 166757, cardName = 263790, cardNameText = 263791, levelMark = 147697,
                       silver = 300000, gold = 300001, fragmentMark = 4348615, overlay = 153062, artifactMark = 427827,
                       equipLevel = 4368080, inCamp = 4375876, occupation = 140731, bigLevelMark = 175876,
                       bigStar = 310456;

// Unscoped, so that a value turns into the number of a tag without a cast.
enum Kind { smallCard = 0, thing = 1, equipment = 2 }; // the icon's own tag

// The layout must have parts with the tags `picture` and `frame`. The caller sets the icon's own
// tag and settles the other marks.
Ref<Widget> icon(const char* layout, const std::string& path, EQuality quality) {
    Ref<Widget> icon = buildLayout(layout);
    icon->get<Image>(picture).setPicture(path);
    icon->get<Image>(frame).setPicture(getMinPropFrame(quality));
    return icon;
}

// Any quality may come in; smallIconTeXiao() lights up gold alone.
void shine(Widget& icon, EQuality quality) { smallIconTeXiao(icon.get<Widget>(light), quality); }

// An empty text hides the plate as well, so no bare plate is left.
void showText(Widget& icon, std::int64_t plate, std::int64_t label, const std::string& text) {
    icon.get<Widget>(plate).setVisible(!text.empty());
    icon.says(label, text);
}

// Hiding the name wins over everything; next comes a name given by the caller, and then the
// thing's own.
std::string nameText(const IconLook& look, const std::string& own) {
    return !look.showsName ? "" : look.name.empty() ? own : look.name;
}

// Level 3 with "+" gives "+3"; level 0 gives an empty text.
std::string levelText(int level, const char* before) { return level > 0 ? before + std::to_string(level) : ""; }

} // namespace

// Works for layouts that have a "Panel_384"; the press belongs to that panel, not to the icon's
// root.
void onIconPress(Widget& icon, std::function<void()> act) { onRowPress(icon.get<Widget>("Panel_384"), std::move(act)); }

// ---- things -------------------------------------------------------------------------------------------------------

Ref<Widget> getItemNode(const ItemRow& item, const IconLook& look) {
    // Materials of this type get the overlay and no light, even if the look asks for one.
    const bool isMaterial = item.ItemType == EItemType::IT_JINHUACAILIAO;
    Ref<Widget> node = icon(itemLayout, getItemIcon(item.ID), EQuality(item.PinZhi));
    node->tag = thing;
    if (look.shines && !isMaterial) shine(*node, EQuality(item.PinZhi));
    showText(*node, itemName, itemNameText, nameText(look, overString(item.Name)));
    // The count hangs on showsName too: an icon without a name shows no number.
    showText(*node, count, countText, look.showsName && look.count > 0 ? std::to_string(look.count) : "");
    node->get<Widget>(fragmentMark).setVisible(item.ItemType == EItemType::IT_SLICE);
    node->get<Widget>(overlay).setVisible(isMaterial);
    if (look.isTouchable) onIconPress(*node, [id = item.ID] { popUp("itemInfo", ItemDetails{id}, Layers::dialog); });
    return node;
}

// Unlike the other small icons it takes no IconLook: it shines whenever its quality is gold, and
// its name can't be replaced. The touch decides between the fragment's own page and the general
// item page.
Ref<Widget> getBossItemNodeJianDan(const BossFragmentRow& fragment, std::int64_t number, bool showsName,
                                   FragmentTouch touch) {
    Ref<Widget> node = icon(fragmentLayout, getBossItemIcon(fragment.ID), EQuality(fragment.PinZhi));
    node->tag = thing;
    shine(*node, EQuality(fragment.PinZhi));
    showText(*node, itemName, itemNameText, showsName ? fragment.Name : "");
    showText(*node, count, countText, showsName && number > 0 ? std::to_string(number) : "");
    if (touch == FragmentTouch::details)
        onIconPress(*node, [id = fragment.ID, number, panel = Weak<Node>(&node->get<Widget>("Panel_384"))] {
            // The message goes out before the page opens. The panel is held weakly, since a strong
            // reference from its own handler would keep it alive.
            game.dispatch(GuideBtnMsg{panel});
            popUp("BossSuiPianInfoLayout", FragmentDetails{id, int(number)}, Layers::dialog);
        });
    if (touch == FragmentTouch::item)
        onIconPress(*node, [id = fragment.ID] { popUp("itemInfo", ItemDetails{id, true}, Layers::dialog); });
    return node;
}

// Fills just picture, frame and name plate. Other marks stay as the layout has them, and the icon
// gets no tag of its own.
Ref<Widget> getMiniIconForPath(std::string_view path, const std::string& text) {
    Ref<Widget> node = icon(itemLayout, std::string(path), EQuality::PurpleQuality);
    showText(*node, itemName, itemNameText, text);
    return node;
}

// The order of the files must follow the values of Coin, which count from 1. A value outside the
// list makes at() throw; 0 does too, as it wraps round to a huge index. An amount of 0 is written
// as "0", while no amount hides the plate.
Ref<Widget> getGoldCoin(Coin coin, std::optional<std::int64_t> amount) {
    static constexpr std::array files{"icon_jinqian", "icon_zuanshi",    "icon_junyingjingyan", "icon_zengsongtili",
                                      "shengwang",    "icon_vipjingyan", "icon_zhujuejingyan",  "icon_youqingicon",
                                      "yingxiongbi",  "qunxiongbi"};
    const std::string file = files.at(std::size_t(coin) - 1);
    return getMiniIconForPath("res/icons/item/" + file + ".png", amount ? std::to_string(*amount) : "");
}

// ---- cards --------------------------------------------------------------------------------------------------------

Ref<Widget> getMinCardNode(const CardRow& card, int cardLv, const IconLook& look) {
    // A red card shows its level as "+n" in place of the level mark and the stars. This goes by
    // the quality in the row passed in, which getListedCardNode() may have changed.
    const bool isRed = card.Quality == EQuality::RedQuality;
    Ref<Widget> node = icon(cardLayout, getMinHead(card.ID, cardLv), card.Quality);
    node->tag = smallCard;
    node->get<Image>(occupation).setPicture(getMiniOccupationRes(card.Occupation));
    node->get<Widget>(occupation).setVisible(look.showsOccupation);
    if (look.shines) shine(*node, card.Quality);
    node->get<Widget>(levelMark).setVisible(cardLv > DF::LEVEL_LIMIT_MIN_CARDLV && !isRed);
    node->get<Image>(levelMark).setPicture(getCardLVRes(cardLv));
    // setMinCardBac() looks the quality up by id and can find another than the row says. Level 0
    // tells it of no level for a card that is shown red.
    setMinCardBac(*node, isRed ? 0 : cardLv, card.ID);
    if (isRed) addHongKaMinLvIcon(*node, cardLv, {20, look.showsName ? 42.0 : 18.0}); // above the name
    showText(*node, cardName, cardNameText, nameText(look, card.Name));
    // Hands over the id without the level. The player's own level can still keep the page shut, as
    // showCardDetails() checks it.
    if (look.isTouchable) onIconPress(*node, [id = card.ID] { showCardDetails(CardDetails{id}, Layers::dialog); });
    return node;
}

void showNation(Image& badge, ECardNation nation) {
    badge.setVisible(nation != ECardNation::None);
    badge.setPicture(getCardNationPng(nation));
}

Ref<Widget> getAnyCardNode(EQuality quality, const std::string& whom) {
    Ref<Widget> node = buildLayout("res/gui/daochu/icon_renyi.json");
    node->get<Image>(frame).setPicture(getMinPropFrame(quality));
    node->says("lbl_whom", whom);
    return node;
}

// Shows the card in the quality of its source card; without a source it keeps its own. The row is
// copied because the change must not reach the table.
Ref<Widget> getListedCardNode(const CardRow& card, int cardLv) {
    CardRow shown = card;
    if (const CardRow* source = tb::Card.find(card.SrcID)) shown.Quality = source->Quality;
    return getMinCardNode(shown, cardLv);
}

// Id 0 skips the lookup and counts as not red. Both stars are set either way, so the call can be
// repeated when a card's level changes.
void setMinCardBac(Widget& card, int cardLv, CharId id) {
    const bool isRed = id && getCardForID(id).Quality == EQuality::RedQuality;
    card.get<Widget>(silver).setVisible(!isRed && hasStar(cardLv));
    card.get<Widget>(gold).setVisible(!isRed && cardLv == DF::LEVEL_LIMIT_MAX_CARDLV);
}

// Level 3 writes "+3"; 0 or less adds nothing. The label is added without a look for an earlier
// one, so a second call on the same widget would lay another over it.
void addHongKaMinLvIcon(Widget& widget, int redLv, Vec2 point) {
    constexpr std::int64_t redLevel = 6789;
    if (redLv <= 0) return;
    const TextStyle style{.size = 22, .color = {255, 220, 80}, .outline = 2, .outlineColor = {110, 16, 16}};
    Text& label = widget.add(make<Text>("+" + std::to_string(redLv), style), 20);
    label.tag = redLevel;
    label.setPosition(point);
}

// `bare` hides the name, `withLevel` adds the level mark from level 1 on, and any other look shows
// the name alone. The glow needs both `shines` and gold quality.
Ref<Widget> getBigCardNode(const CardRow& card, int cardLv, BigCard look, bool shines) {
    Ref<Widget> node = buildLayout(bigCardLayout);
    node->get<Image>("img_renwu").setPicture(getCardSrcWithLv(card.ID, cardLv));
    node->get<Image>("img_biankuang").setPicture(getCardBacSrc(card.Quality));
    node->get<Image>("img_zhiyehuizhang").setPicture(getOccupationRes(cardLv, card.Occupation, card.Quality));
    if (shines && card.Quality == EQuality::GoldQuality) addBigCardTexiao(node->get<Widget>("img_biankuang"));
    const bool showsLevel = look == BigCard::withLevel && cardLv > 0;
    node->get<Image>(bigLevelMark).setVisible(showsLevel);
    node->get<Image>(bigLevelMark).setPicture(getCardLVRes(cardLv));
    node->get<Widget>(bigStar).setVisible(showsLevel && hasStar(cardLv));
    node->get<Widget>("pl_mingzi").setVisible(look != BigCard::bare);
    node->get<Widget>("lbl_kapaimingzi_0").setVisible(false); // the level of a camp
    node->says("lbl_kapaimingzi", card.Name);
    // Comes after the texts are set and one label is hidden, for the row was laid out with the old
    // ones.
    node->get<Panel>("pl_mingzi").lineUpAgain();
    return node;
}

// ---- equipment, spirits, skills -----------------------------------------------------------------------------------

Ref<Widget> getEquipNode(const EquipRow& equip, int equipLv, const IconLook& look, const EquipMarks& marks) {
    // Artifacts count as noble too, so they share the glow and the "Lv" before the level.
    const bool isArtifact = equip.EquipType == EEquipType::ET_ShenQi;
    const bool isNoble = isArtifact || equip.EquipType == EEquipType::ET_JuanZhou;
    Ref<Widget> node = icon(equipLayout, getEquipIcon(equip.ID), equip.Quality);
    node->tag = equipment;
    if (look.shines) shine(*node, equip.Quality);
    showText(*node, cardName, cardNameText, nameText(look, overString(equip.Name)));
    node->get<Widget>(artifactMark).setVisible(isArtifact);
    // This glow depends on the marks and not on look.shines; both lights can stand on the same
    // part.
    if (isNoble && marks.glows) addEffect(node->get<Widget>(light), "res/animation/ue050/ue050.ExportJson");
    // An artifact's level comes from its table row, and equipLv is ignored for the text. Otherwise
    // level 5 reads "Lv5" on a noble piece and "+5" on a common one.
    node->says(equipLevel, levelText(isArtifact ? equip.EquipLevel : equipLv, isNoble ? "Lv" : "+"));
    node->get<Widget>(inCamp).setVisible(marks.isInCamp);
    // `arrows` is a set of bits: 1 adds the turned arrow at the left, 2 the upright one below, 3
    // both, 0 none.
    for (const auto& [bit, rotation, point] : {std::tuple{1, 90.0, Vec2{-13, 47}}, {2, 0.0, Vec2{47, -13}}}) {
        if (!(marks.arrows & bit)) continue;
        Image& arrow = node->add(make<Image>("res/gui/daochu/d2/pc_hecheng_xiajiantou.png"));
        arrow.setRotation(rotation);
        arrow.setPosition(point);
    }
    if (look.isTouchable)
        onIconPress(*node, [id = equip.ID, equipLv] {
            popUp("equipLayout", EquipDetails{id, equipLv}, Layers::popup);
        });
    return node;
}

// Borrows the equipment layout, so the marks for artifacts and camp have to be hidden here. A
// picture that doesn't exist is replaced by a general one. The icon opens nothing when touched.
Ref<Widget> getXianLingNode(CharId spirit) {
    const xianlingRow& row = tb::xianling[spirit];
    const std::string path = resourceExists(row.Icon) ? row.Icon : "res/icons/xianling/icon_tongyong.png";
    Ref<Widget> node = icon(equipLayout, path, spiritQuality(row));
    showText(*node, cardName, cardNameText, row.Name);
    for (const std::int64_t part : {artifactMark, inCamp}) node->get<Widget>(part).setVisible(false);
    node->says(equipLevel, levelText(row.MeachineLv, "+"));
    return node;
}

// Doesn't go through icon(), so the frame is left as the layout has it.
Ref<Widget> getSkillNode(const SkillRow& skill) {
    Ref<Widget> node = buildLayout(skillLayout);
    node->get<Image>(picture).setPicture(getSkillIcon(skill.ID));
    return node;
}

// ---- whatever it is -----------------------------------------------------------------------------------------------

namespace {

// An empty result means that the reward is no coin and needs a builder of its own. Two kinds of
// experience share one coin.
std::optional<Coin> coinOf(RewardKind kind) {
    switch (kind) {
    case RewardKind::diamond: return Coin::diamond;
    case RewardKind::campExp: return Coin::campExp;
    case RewardKind::stamina: return Coin::stamina;
    case RewardKind::prestige: return Coin::prestige;
    case RewardKind::vipExp: return Coin::vipExp;
    case RewardKind::sharedExp:
    case RewardKind::leaderExp: return Coin::leaderExp;
    case RewardKind::friendship: return Coin::friendship;
    case RewardKind::heroContest: return Coin::heroContest;
    case RewardKind::teamContest: return Coin::teamContest;
    case RewardKind::gold: return Coin::gold;
    default: return {};
    }
}

// Kinds that aren't named are taken for items, so their id must be one that getItem() can find.
// Coins and spirits take neither touch nor shine from the look, and spirits show their name in any
// case.
Ref<Widget> rewardNode(const Reward& reward, const IconLook& look) {
    if (const auto coin = coinOf(reward.kind))
        return getGoldCoin(*coin, look.showsName ? std::optional(reward.num) : std::nullopt);
    switch (reward.kind) {
    case RewardKind::card: return getMinCardNode(getCardForID(reward.id), reward.lv, look);
    case RewardKind::equip: return getEquipNode(getEquipForID(reward.id), reward.lv, look);
    case RewardKind::spirit: return getXianLingNode(reward.id);
    case RewardKind::bossFragment:
        return getBossItemNodeJianDan(tb::BossFragment[reward.id], reward.num, look.showsName,
                                      look.isTouchable ? FragmentTouch::item : FragmentTouch::none);
    default: return getItemNode(getItem(reward.id), look);
    }
}

} // namespace

// The amount is passed as the count, which items show; cards and equipment have no place for it
// and show a level instead.
Ref<Widget> getRewardNode(const Reward& reward, bool isTouchable) {
    return rewardNode(reward, {.count = reward.num, .showsName = true, .isTouchable = isTouchable});
}

// An empty name makes nameText() fall back on the card's own. Fragments and spirits ignore the
// shortened name, since their builders don't receive it.
Ref<Widget> getShortRewardNode(const Reward& reward) {
    const bool isCard = reward.kind == RewardKind::card; // heroes keep their names
    return rewardNode(reward, {.count = reward.num,
                               .showsName = true,
                               .name = isCard ? "" : beyongThreeWord(nameOf(reward)),
                               .isTouchable = true});
}

// The light is switched off for cards, equipment and items; a fragment of gold quality still has
// it.
Ref<Widget> getBareRewardNode(const Reward& reward, bool isTouchable) {
    return rewardNode(reward, {.isTouchable = isTouchable, .shines = false});
}

// The effect is scaled to the holder's width: 140 wide gives 140 / 70 = 2. The holder must have
// its size by then.
void smallIconTeXiao(Widget& holder, EQuality quality, int z) {
    if (quality == EQuality::GoldQuality)
        addEffect(holder, "res/animation/ue022/ue022.ExportJson", holder.size().width / 70, z);
}

// A line that blinks in rounds of 1.5 seconds until its actions are stopped. The rise is rounded
// to a whole number, with halves away from zero: 12.5 reads 13.
Ref<Widget> getShuXingNode(const StatRise& rise) {
    Ref<Panel> line = make<Panel>();
    line->setArrangement({.flow = Flow::row, .gap = 6});
    line->setSize({300, 40});
    line->add(make<Image>(getShuXingIcon(rise.pro)));
    line->add(make<Text>("提升了 " + std::to_string(std::llround(rise.num)), TextStyle{.size = 25}));
    // Starts unseen, so that the first fade-in doesn't begin with a flash of the full line.
    line->setOpacity(0);
    line->run(forever(sequence({fadeIn(0.5), delay(0.5), fadeOut(0.5)})));
    return line;
}
