#include "core/Message.h"
#include "core/lr.h"
#include "core/perLogin.h"

#include <algorithm>
#include <map>
#include <set>
#include <unordered_map>

namespace catalogue {

const std::vector<MessageInfo>& all() {
    // Name, request code, answer code, road. The answer of TowerAccount comes as TowerAccountRet, that of VessaLogin as
    // AccountLogin. Requests of GetInvitedGift really carry the code 0.
    static const std::vector<MessageInfo> messages{
        {"AccountLogin", 0x1002, 0x5002, Road::login},
        {"AccountRegist", 0x1010, 0x5010, Road::none},
        {"AcitvityGet", 0x20E2, 0x60E2, Road::game},
        {"AcitvityGM", 0x20C2, 0x60C2, Road::none},
        {"AcitvityInfo", 0x20E1, 0x60E1, Road::game},
        {"AcitvityList", 0x20E0, 0x60E0, Road::game},
        {"AcitvityNewGetMsg", 0x20F7, 0x60F7, Road::game},
        {"AcitvityNewInfoMsg", 0x20F6, 0x60F6, Road::game},
        {"AcitvityNewMsg", 0x20F5, 0x60F5, Road::game},
        {"ArenaAdore", 0x2032, 0x6032, Road::game},
        {"ArenaBattle", 0x2031, 0x6031, Road::game},
        {"ArenaEnrol", 0x2021, 0x6021, Road::game},
        {"ArenaExchange", 0x2033, 0x6033, Road::game},
        {"ArenaGuessBet", 0x2025, 0x6025, Road::game},
        {"ArenaGuessInfo", 0x2024, 0x6024, Road::none},
        {"ArenaInfo", 0x2020, 0x6020, Road::game},
        {"ArenaLottery", 0x2034, 0x6034, Road::game},
        {"ArenaReportList", 0x2022, 0x6022, Road::game},
        {"ArenaReportView", 0x2023, 0x6023, Road::game},
        {"ArenaReward", 0x2026, 0x6026, Road::game},
        {"ArenaRewardShow", 0x2035, 0x6035, Road::game, Overlay::usual, Refusal::handler},
        {"AssistanceFriend", 0x2011, 0x6011, Road::game},
        {"BagItemSell", 0x2061, 0x6061, Road::game},
        {"BagItemUse", 0x2060, 0x6060, Road::game},
        {"BattleDrop", 0x2014, 0x6014, Road::game},
        {"BattleGuessBet", 0x2120, 0x6120, Road::game, Overlay::usual, Refusal::handler},
        {"BattleHeroStage", 0x2019, 0x6019, Road::game},
        {"BattleRevive", 0x2018, 0x6018, Road::game, Overlay::exempt},
        {"BattleStart", 0x2013, 0x6013, Road::game, Overlay::exempt},
        {"Beat", 0x2001, 0x6001, Road::game, Overlay::exempt},
        {"BigWheelEnter", 0x2125, 0x6125, Road::game, Overlay::usual, Refusal::handler},
        {"BigWheelGet", 0x2126, 0x6126, Road::game, Overlay::usual, Refusal::handler},
        {"Binding", 0x2003, 0x6003, Road::game},
        {"BindingCode", 0x204D, 0x604D, Road::game, Overlay::usual, Refusal::handler},
        {"BlessPk", 0x2012, 0x6012, Road::game},
        {"BossSuiFight", 0x20FB, 0x60FB, Road::game, Overlay::usual, Refusal::handler},
        {"BossSuiPianHeCheng", 0x20F9, 0x60F9, Road::game, Overlay::usual, Refusal::handler},
        {"BossSuiQiangDuo", 0x20FA, 0x60FA, Road::game, Overlay::usual, Refusal::handler},
        {"BuyUnLock", 0x20B5, 0x60B5, Road::game},
        {"BuyWeekVitality", 0x2100, 0x6100, Road::game, Overlay::usual, Refusal::handler},
        {"CampUp", 0x2085, 0x6085, Road::game},
        {"CardBattle", 0x2010, 0x6010, Road::game},
        {"cardBox", 0x2200, 0x6200, Road::game},
        {"cardFomation", 0x2201, 0x6201, Road::game},
        {"CardLottery", 0x20B1, 0x60B1, Road::game},
        {"CardLvUp", 0x2084, 0x6084, Road::game},
        {"cardProtect", 0x2202, 0x6202, Road::game},
        {"CardSell", 0x2062, 0x6062, Road::game},
        {"changeEuqip", 0x2203, 0x6203, Road::game},
        {"ChangeProSkill", 0x208A, 0x608A, Road::game},
        {"ChatPush", 0x20AC, 0x60AC, Road::none},
        {"ChunJieChongZhiEnter", 0x20E8, 0x60E8, Road::game},
        {"ChunJieChongZhiGet", 0x20E9, 0x60E9, Road::game, Overlay::usual, Refusal::handler},
        {"ChunJieGiftBuy", 0x20E5, 0x60E5, Road::game, Overlay::usual, Refusal::handler},
        {"ChunJieGiftEnter", 0x20E4, 0x60E4, Road::game},
        {"ChunJieHongBaoEnter", 0x20E6, 0x60E6, Road::game},
        {"ChunJieHongBaoGet", 0x20E7, 0x60E7, Road::game, Overlay::usual, Refusal::handler},
        {"ComposeCard", 0x2081, 0x6081, Road::game},
        {"CreateChar", 0x2005, 0x6005, Road::game},
        {"DiamondExchange", 0x20B7, 0x60B7, Road::game},
        {"dianjiangEnter", 0x2204, 0x6204, Road::game},
        {"DuanRank", 0x2105, 0x6105, Road::game, Overlay::usual, Refusal::handler},
        {"DuanWuBuy", 0x2104, 0x6104, Road::game, Overlay::usual, Refusal::handler},
        {"DuanWuEnter", 0x2101, 0x6101, Road::game, Overlay::usual, Refusal::handler},
        {"DuanWuExchange", 0x2106, 0x6106, Road::game, Overlay::usual, Refusal::handler},
        {"DuanWuExchangeEnter", 0x2102, 0x6102, Road::game, Overlay::usual, Refusal::handler},
        {"DuanWuZongZiEnter", 0x2103, 0x6103, Road::game, Overlay::usual, Refusal::handler},
        {"DuanWuZongZiOpen", 0x2107, 0x6107, Road::game, Overlay::usual, Refusal::handler},
        {"DuanWuZongZiRewardGet", 0x2108, 0x6108, Road::game, Overlay::usual, Refusal::handler},
        {"EnterHaremShake", 0x205A, 0x605A, Road::game},
        {"EnterShareFriend", 0x204B, 0x604B, Road::game, Overlay::usual, Refusal::handler},
        {"equipFenJie", 0x2205, 0x6205, Road::game, Overlay::usual, Refusal::handler},
        {"equipHecheng", 0x2206, 0x6206, Road::game, Overlay::usual, Refusal::handler},
        {"EquipLottery", 0x210C, 0x610C, Road::game, Overlay::usual, Refusal::handler},
        {"equipQianghua", 0x2207, 0x6207, Road::game, Overlay::usual, Refusal::handler},
        {"EquipSell", 0x2063, 0x6063, Road::game},
        {"FestivalAcitvity", 0x20C3, 0x60C3, Road::none},
        {"FestivalActivityList", 0x20E3, 0x60E3, Road::game},
        {"FightBoss", 0x202C, 0x602C, Road::game, Overlay::usual, Refusal::handler},
        {"FindGroom", 0x2041, 0x6041, Road::game},
        {"FirstCharge", 0x2079, 0x6079, Road::game},
        {"FlashSale", 0x20B8, 0x60B8, Road::game},
        {"FlashSaleLottery", 0x20B9, 0x60B9, Road::game},
        {"FlashSaleRank", 0x20BA, 0x60BA, Road::game},
        {"FlashSaleUpdate", 0x20BB, 0x60BB, Road::none},
        {"FollowFriend", 0x2042, 0x6042, Road::game},
        {"FollowFriendName", 0x2043, 0x6043, Road::game},
        {"FragmentDeal", 0x2082, 0x6082, Road::game, Overlay::usual, Refusal::handler},
        {"GetBattleInfo", 0x201A, 0x601A, Road::game},
        {"GetBossInfo", 0x20F8, 0x60F8, Road::game, Overlay::usual, Refusal::handler},
        {"GetBossResult", 0x202D, 0x602D, Road::none, Overlay::usual, Refusal::handler},
        {"GetDamageRank", 0x202B, 0x602B, Road::game, Overlay::usual, Refusal::handler},
        {"GetGameSever", 0x1003, 0x5003, Road::login},
        {"GetGameSeverList", 0x1000, 0x5000, Road::login},
        {"GetGifts", 0x2078, 0x6078, Road::game},
        {"GetInvitedGift", 0x0000, 0x6800, Road::game, Overlay::usual, Refusal::handler},
        {"GetInvitedPlayerInfo", 0x204C, 0x604C, Road::game, Overlay::usual, Refusal::handler},
        {"GetMail", 0x2208, 0x6208, Road::game},
        {"getOrderID", 0x2209, 0x6209, Road::game},
        {"GetRoleInfo", 0x220A, 0x620A, Road::game},
        {"GetSaberInfo", 0x220B, 0x620B, Road::game, Overlay::usual, Refusal::handler},
        {"GetSupportInfo", 0x220C, 0x620C, Road::game, Overlay::usual, Refusal::handler},
        {"GetTaskMsg", 0x220D, 0x620D, Road::game},
        {"GetVipGift", 0x220E, 0x620E, Road::game, Overlay::usual, Refusal::handler},
        {"GetVipGiftsInfo", 0x220F, 0x620F, Road::game, Overlay::usual, Refusal::handler},
        {"gm", 0x2210, 0x6210, Road::game},
        {"GuoJiaGuanQia", 0x2211, 0x6211, Road::game, Overlay::usual, Refusal::handler},
        {"GuoJiaGuanQiaBless", 0x2212, 0x6212, Road::game},
        {"HaremAddFavorRet", 0x2213, 0x6213, Road::game},
        {"HaremGetGold", 0x2214, 0x6214, Road::game},
        {"HaremGuaItem", 0x2215, 0x6215, Road::game},
        {"HaremHaoGan", 0x2216, 0x6216, Road::game},
        {"HaremHaoGanGet", 0x2217, 0x6217, Road::game},
        {"HaremInfo", 0x2218, 0x6218, Road::game},
        {"HaremItemUse", 0x2219, 0x6219, Road::game},
        {"HaremPapapa", 0x221A, 0x621A, Road::game},
        {"HaremShakeMsg", 0x221B, 0x621B, Road::game},
        {"HaremStageExpend", 0x221C, 0x621C, Road::game},
        {"HongKaShengJi", 0x221D, 0x621D, Road::game, Overlay::usual, Refusal::handler},
        {"InfoMessage", never, 0x6801, Road::none},
        {"LoginReward", 0x221E, 0x621E, Road::game},
        {"MailMessage", never, 0x6802, Road::none},
        {"MallBuy", 0x221F, 0x621F, Road::game},
        {"MeiRChongZhiEnter", 0x2220, 0x6220, Road::game, Overlay::usual, Refusal::handler},
        {"MeiRChongZhiGet", 0x2221, 0x6221, Road::game, Overlay::usual, Refusal::handler},
        {"MeiRLianXuChongZhiEnter", 0x2222, 0x6222, Road::game, Overlay::usual, Refusal::handler},
        {"MeiRLianXuChongZhiGet", 0x2223, 0x6223, Road::game, Overlay::usual, Refusal::handler},
        {"Message", 0x2224, 0x6224, Road::game},
        {"MiGongHuoDong", 0x2225, 0x6225, Road::game, Overlay::usual, Refusal::handler},
        {"MiGongPaiHang", 0x2226, 0x6226, Road::game, Overlay::usual, Refusal::handler},
        {"MiGongShaiZi", 0x2227, 0x6227, Road::game, Overlay::usual, Refusal::handler},
        {"ModuleSwitch", never, 0x6803, Road::none},
        {"msgUpdata", never, 0x6804, Road::none},
        {"orderSend", never, 0x6805, Road::none},
        {"orderTui", 0x2228, 0x6228, Road::game, Overlay::exempt},
        {"OtherPlayerInfo", 0x2229, 0x6229, Road::game},
        {"PushTaskMsg", never, 0x6806, Road::none},
        {"QianDaoEnter", 0x222A, 0x622A, Road::game, Overlay::usual, Refusal::handler},
        {"QianDaoGet", 0x222B, 0x622B, Road::game, Overlay::usual, Refusal::handler},
        {"QiFuActivityCharge", 0x222C, 0x622C, Road::game, Overlay::usual, Refusal::handler},
        {"QiFuActivityChargeEnter", 0x222D, 0x622D, Road::game, Overlay::usual, Refusal::handler},
        {"QiFuActivityEnter", 0x222E, 0x622E, Road::game, Overlay::usual, Refusal::handler},
        {"QiFuActivityOn", 0x222F, 0x622F, Road::game, Overlay::usual, Refusal::handler},
        {"QingRenJieEnter", 0x2230, 0x6230, Road::game},
        {"QingRenJieGet", 0x2231, 0x6231, Road::game, Overlay::usual, Refusal::handler},
        {"QueryArena", 0x2232, 0x6232, Road::game},
        {"QueryComposeCard", 0x2233, 0x6233, Road::game},
        {"QueryFriend", 0x2234, 0x6234, Road::game},
        {"QunXiongRiZhi", 0x2235, 0x6235, Road::game, Overlay::usual, Refusal::handler},
        {"QunYingHuiBaoMing", 0x2236, 0x6236, Road::game, Overlay::usual, Refusal::handler},
        {"QunYingHuiEnter", 0x2237, 0x6237, Road::game},
        {"QunYingReward", 0x2238, 0x6238, Road::game, Overlay::usual, Refusal::handler},
        {"Rank", 0x2239, 0x6239, Road::game},
        {"Recharge", never, 0x6807, Road::none},
        {"RechargeEnter", 0x223A, 0x623A, Road::game},
        {"RefreshBossInfo", never, 0x6808, Road::none, Overlay::usual, Refusal::handler},
        {"ReportList", 0x223B, 0x623B, Road::game, Overlay::usual, Refusal::handler},
        {"ReportView", 0x223C, 0x623C, Road::game, Overlay::usual, Refusal::handler},
        {"RidingAlone", 0x223D, 0x623D, Road::game},
        {"roleName", 0x223E, 0x623E, Road::game},
        {"SaoDang", 0x223F, 0x623F, Road::game},
        {"SendFriendFllower", 0x2240, 0x6240, Road::game, Overlay::usual, Refusal::handler},
        {"SendReward", 0x2241, 0x6241, Road::game},
        {"SendStamina", 0x2242, 0x6242, Road::game},
        {"setBattleInfo", 0x2243, 0x6243, Road::game},
        {"SharePicture", 0x2244, 0x6244, Road::game, Overlay::exempt, Refusal::handler},
        {"ShenMiShangDianBuy", 0x2245, 0x6245, Road::game, Overlay::usual, Refusal::handler},
        {"ShenMiShangDianBuySuo", 0x2246, 0x6246, Road::game, Overlay::usual, Refusal::handler},
        {"ShenMiShangDianEnter", 0x2247, 0x6247, Road::game, Overlay::usual, Refusal::handler},
        {"TotalRewardPool", 0x2248, 0x6248, Road::game, Overlay::usual, Refusal::handler},
        {"TotalRewardPoolGet", 0x2249, 0x6249, Road::game, Overlay::usual, Refusal::handler},
        {"TotalRewardPoolSync", never, 0x6809, Road::none, Overlay::usual, Refusal::handler},
        {"TowerAccountRet", never, 0x680A, Road::none},
        {"TowerAccount", 0x224A, 0x680A, Road::game},
        {"TowerFanpan", never, 0x680B, Road::none},
        {"TowerProgressInfo", 0x224B, 0x624B, Road::game},
        {"UnfollowFriend", 0x224C, 0x624C, Road::game},
        {"updateData", 0x224D, 0x624D, Road::game},
        {"UseMail", 0x224E, 0x624E, Road::game},
        {"UserAction", 0x224F, 0x624F, Road::game, Overlay::exempt},
        {"ValentineFriendList", 0x2250, 0x6250, Road::game},
        {"ValentineGiftList", 0x2251, 0x6251, Road::game},
        {"ValentineRankList", 0x2252, 0x6252, Road::game},
        {"ValentineSongLi", 0x2253, 0x6253, Road::game, Overlay::usual, Refusal::handler},
        {"VessaLogin", 0x1020, 0x5002, Road::login},
        {"vitalityList", 0x2254, 0x6254, Road::game},
        {"XianLingShangZheng", 0x2255, 0x6255, Road::game, Overlay::usual, Refusal::handler},
        {"XianLingShengJi", 0x2256, 0x6256, Road::game, Overlay::usual, Refusal::handler},
        {"YingXiongHuiBaoMing", 0x2257, 0x6257, Road::game, Overlay::usual, Refusal::handler},
        {"YingXiongHuiEnter", 0x2258, 0x6258, Road::game},
        {"YoukeLogin", 0x1021, 0x5021, Road::login},
        {"YuanXiaoDuiHuan", 0x2259, 0x6259, Road::game, Overlay::usual, Refusal::handler},
        {"YuanXiaoDuiHuanEnter", 0x225A, 0x625A, Road::game, Overlay::usual, Refusal::handler},
        {"YuanXiaoGuss", 0x225B, 0x625B, Road::game, Overlay::usual, Refusal::handler},
        {"YuanXiaoGussEnter", 0x225C, 0x625C, Road::game, Overlay::usual, Refusal::handler},
        {"YuanXiaoGussRefresh", 0x225D, 0x625D, Road::game, Overlay::usual, Refusal::handler},
        {"ZhongQiuDuiHuan", 0x225E, 0x625E, Road::game, Overlay::usual, Refusal::handler},
        {"ZhongQiuHuoDong", 0x225F, 0x625F, Road::game, Overlay::usual, Refusal::handler},
    };
    return messages;
}

const MessageInfo& byName(std::string_view name) {
    const auto found = std::ranges::find(all(), name, &MessageInfo::name);
    if (found == all().end()) throw std::logic_error("no message is called " + std::string(name));
    return *found;
}

namespace {
template <int MessageInfo::*Code> const MessageInfo* find(int code) {
    static const std::unordered_map<int, const MessageInfo*> index = [] {
        std::unordered_map<int, const MessageInfo*> map;
        for (const MessageInfo& message : all()) map.try_emplace(message.*Code, &message);
        return map;
    }();
    const auto found = index.find(code);
    return found == index.end() ? nullptr : found->second;
}
} // namespace

const MessageInfo* byAnswer(int code) { return find<&MessageInfo::answer>(code); }
const MessageInfo* byRequest(int code) { return code == never ? nullptr : find<&MessageInfo::request>(code); }

} // namespace catalogue

namespace answers {
namespace {

struct Receiver {
    Call keep;
    std::function<void()> forget, handle;
};

std::map<int, Receiver>& receivers() {
    static std::map<int, Receiver> byCode; // filled before main() begins
    return byCode;
}

} // namespace

void onStore(const MessageInfo& message, Call keep, std::function<void()> forget) {
    Receiver& receiver = receivers()[message.answer];
    receiver.keep = std::move(keep);
    if (message.road != Road::login) perLogin::onForget(forget);
    receiver.forget = std::move(forget);
}

void onHandle(const MessageInfo& message, std::function<void()> handle) {
    receivers()[message.answer].handle = std::move(handle);
}

// Handlers change the player's record: but for these there is nothing to do before there is one.
static bool mayHandle(int code) {
    static const std::set<int> always{catalogue::byName("GetRoleInfo").answer, catalogue::byName("InfoMessage").answer,
                                      catalogue::byName("Beat").answer};
    return lr.uiCID || always.contains(code);
}

bool receive(int code, const Json& answer) {
    const auto found = receivers().find(code);
    if (found == receivers().end()) return false;
    found->second.keep(answer);
    if (found->second.handle && mayHandle(code)) found->second.handle();
    return true;
}

void reset() {
    for (const auto& [code, receiver] : receivers()) receiver.forget();
}

} // namespace answers

std::string messageText(int code, const std::string& fields, const std::string& stamp) {
    return "{\"type\":" + std::to_string(code) + stamp + (fields == "{}" ? "" : ",") + fields.substr(1);
}
