/*
 * Gives the codes of table columns and server messages fixed numbers and types of their own. The
 * numbers are written out because they come in from outside: a new kind takes a free number, and
 * moving an old one would change what existing rows and messages say. The enums are scoped, so a
 * code turns into an int, or into a code of another list, only by a cast. Row structs start such
 * fields with {}, which is 0: a None in some lists, but a real kind in others, as ET_WuQi is in
 * EEquipType.
 */
#pragma once

// The codes of the tables' columns. The server's messages use the same numbers. A column's enumeration is called like
// the column, with an E before it.

// ---- cards --------------------------------------------------------------------------------------------------------
enum class EActorType {
    WuJiang = 0,
    HouGong = 1,
    XiaoBing = 2,
    YeGuai = 3,
    ZhuJue = 4,
    Boss = 5,
    Common = 6,
    Silver = 7,
    Gold = 8,
    ExpCard = 9,
    GoldCard = 10,
    MonsterCard = 11
};
// RedQuality sorts above GoldQuality though its number isn't the next one: a test for GoldQuality
// or better lets 9 through as well as 6, while adding 1 to GoldQuality gives 7, which has no name.
enum class EQuality { // readers compare by order; 7 and 8 don't occur
    NoColor = 0,
    WhiteQuality = 1,
    GreenQuality = 2,
    BlueQuality = 3,
    PurpleQuality = 4,
    OrangeQuality = 5,
    GoldQuality = 6,
    RedQuality = 9
};
enum class EOccupation { Li = 0, Zhi = 1, Min = 2, Wang = 3 };
// 8 has no name here, so counting from 1 to 9 passes through a number that is no nation.
enum class ECardNation { // the southern tribes are 6
    None = 0,
    WeiGuo = 1,
    ShuGuo = 2,
    WuGUO = 3,
    HuangJin = 4,
    DongZhuo = 5,
    NanMan = 6,
    Ye = 7,
    Yuan = 9
};

// ---- skills and battles -------------------------------------------------------------------------------------------
enum class ESkillType {
    Common = 0,
    Spurt = 1,
    SpurtS = 2,
    SpurtBack = 3,
    CritHit = 4,
    Multi = 5,
    SuckBlood = 6,
    Attach = 7,
    SecKill = 8,
    FirstCome = 9,
    DesperateDogBeat = 10
};
// These are bits to test in a mask, not numbers to compare with ESkillType, where FirstCome is 9
// and not 2. A mask of 2 + 4 = 6 holds FirstComeS and SecKillS; the enum is scoped, so joining
// them takes casts to int. Two names share the bit 8, and a test of it answers for both.
enum class ESkillTypeS { FirstComeS = 2, SecKillS = 4, DesperateDogBeatS = 8, NearDeadS = 8 }; // flags
enum class EType { None = 0, Assist = 1 };
enum class ETarget { None = 0, Enemy = 1, Friend = 2 };
enum class ETargetType {
    None = 0,
    Pos_Front = 1,
    Pos_Back = 2,
    Pos_Left = 3,
    Pos_Right = 4,
    Pos_All = 5,
    Pos_Sprint = 6
};
enum class EDamageStyle { None = 0, Wuli = 1, Mofa = 2, Shen = 3 };

// ---- stages -------------------------------------------------------------------------------------------------------
enum class EStageType { // readers compare by order
    // Since the order counts, a new type that is put before others has to suit each comparison
    // with its neighbours, not just have a free number.
    StageCommon = 0,
    StageElite = 1,
    StageBoss = 2,
    StageHundred = 3,
    StageHero = 4,
    StagePigs = 5,
    StageGold = 6,
    StageGirl = 7,
    StageMiGong = 8,
    StageGuoJia = 9,
    StageNian = 10,
    StageYang = 11
};
enum class EDropType { None = 0, DropItem = 1, DropEquip = 2 };
// 1, 6 and 7 have no name, so whether a number is a valid event can't be told from its range
// alone.
enum class EEVENTTYPE { None = 0, ZHANDOU = 2, DAOJU = 3, KAIPAI = 4, YIDONG = 5, PUTONG = 8 };
enum class EShowDrop { SHOW_DROP_NO = 0, SHOW_DROP_YES = 1 };
enum class EBOSSTYPE { BossNone = 0, YanDi = 1, MoHuaZhangJiao = 2, GuiHanDi = 3, LongHuaYuanShu = 4 };
// The list starts at 1, so a field left at 0 holds no named type.
enum class EBossItemType { IT_SUIPIAN = 1 };
enum class EBlessStyle {
    BLESSSTYLE_NONE = 0,
    BLESSSTYLE_BOSSASST = 1,
    BLESSSTYLE_REWARD_GOLD = 2,
    BLESSSTYLE_REWARD_DROP = 3,
    BLESSSTYLE_ATTACK = 4,
    BLESSSTYLE_HP = 5,
    BLESSSTYLE_SPEED = 6
};
// The numbered places lie two above the number in their name, as 0 and 1 are taken: GOTO_BOSS_07
// is 7 + 2 = 9, and GOTO_BOSS_15 is 17.
enum class EBossGoTo { // where a boss fragment can be had
    GOTO_BOSS_NONE = 0,
    GOTO_QIANGDUO = 1,
    GOTO_BOSS_00 = 2,
    GOTO_BOSS_01 = 3,
    GOTO_BOSS_02 = 4,
    GOTO_BOSS_03 = 5,
    GOTO_BOSS_04 = 6,
    GOTO_BOSS_05 = 7,
    GOTO_BOSS_06 = 8,
    GOTO_BOSS_07 = 9,
    GOTO_BOSS_08 = 10,
    GOTO_BOSS_09 = 11,
    GOTO_BOSS_10 = 12,
    GOTO_BOSS_11 = 13,
    GOTO_BOSS_12 = 14,
    GOTO_BOSS_13 = 15,
    GOTO_BOSS_14 = 16,
    GOTO_BOSS_15 = 17
};
enum class EZF_LEVEL { ZF_DI = 0, ZF_ZHONG = 1, ZF_GAO = 2 };

// ---- items and equipment ------------------------------------------------------------------------------------------
enum class EItemType { IT_COMMON = 0, IT_USE = 1, IT_SLICE = 2, IT_JINHUACAILIAO = 3, IT_STRENGTHMATERIAL = 4 };
// The places are the codes 0 to 3, so everything below ET_ShenQi has one. A new kind without a
// place must come after them to keep that true.
enum class EEquipType { // the first four name a place in the line-up
    ET_WuQi = 0,
    ET_KaiJia = 1,
    ET_YuYi = 2,
    ET_ZuoQi = 3,
    ET_ShenQi = 4,
    ET_JuanZhou = 5
};
enum class EDECOMPOSITIONENABLE { DECOMPENABLE_NO = 0, DECOMPENABLE_YES = 1 };
enum class EActivated { NO = 0, YES = 1 };
enum class EBaoXiangType {
    BX_KAIPAI = 0,
    BX_DAOJU = 1,
    BX_ZHUANGBEI = 2,
    BX_ZUANSHI = 3,
    BX_JINBI = 4,
    BX_XIANLING = 5,
    BX_WING = 6,
    BX_TURNPLATE = 7
};
// 1 has no name. The codes 9 and 10 also stand as digits in fanPaiRow::refersTo, where they decide
// whether RelateID means a card or an item, so DT_CARD and DT_ITEM can't be renumbered here alone.
enum class EDrawType { // the stat boosts last for the climb
    DT_GONGJI = 0,
    DT_XUELIANG = 2,
    DT_WUFANG = 3,
    DT_MOFANG = 4,
    DT_BAOJI = 5,
    DT_SHANBI = 6,
    DT_ZUANSHI = 7,
    DT_JINBI = 8,
    DT_CARD = 9,
    DT_ITEM = 10,
    DT_CHONGCI = 11
};
// Equipment is 1 and an item 2 here, while EGiftType has them the other way round. Go from one
// list to the other by name, not by a cast.
enum class EEXCHANGE_TYPE { EX_TY_CARD = 0, EX_TY_EQUIP = 1, EX_TY_ITEM = 2 };
// The codes jump from 2 to 7; an array with a place for each code would have holes at 3 to 6.
enum class EChangeToType { // what a rising price buys
    CHANGERTO_GOLD = 0,
    CHANGERTO_CAMPEXP = 1,
    CHANGERTO_FAVOR = 2,
    CHANGERTO_STAMINA = 7,
    CHANGERTO_STONE = 8,
    CHANGERTO_FLOWER = 9,
    CHANGERTO_ROLL = 10,
    CHANGERTO_QIFU = 11
};

// ---- rewards, shops and draws -------------------------------------------------------------------------------------
enum class ERewardType { RWT_NONE = 0, RWT_DIAMOND = 1, RWT_GOLD = 2, RWT_CAMP_EXP = 3, RWT_TIEM = 4, RWT_CARD = 5 };
enum class ERewardGoodsStyle { None = 0, RIS_CARD = 1, RGS_ITEM = 2, RGS_WEAPON = 3 };
// The numbers agree with those of EPANICBUY_TYPE, but not with ERewardType, where 1 is diamonds
// and 2 is gold instead of a card and an item.
enum class ETEWARD_TYPE {
    None = 0,
    TEWARD_TYPE_CARD = 1,
    TEWARD_TYPE_ITEM = 2,
    TEWARD_TYPE_EQUIP = 3,
    TEWARD_TYPE_GOLD = 4,
    TEWARD_TYPE_DIAMON = 5
};
enum class EGiftType { GIFTTYPE_CARD = 0, GIFTTYPE_ITEM = 1, GIFTTYPE_EQUIP = 2 };
enum class EPANICBUY_TYPE {
    None = 0,
    PANICBUY_TYPE_CARD = 1,
    PANICBUY_TYPE_ITEM = 2,
    PANICBUY_TYPE_EQUIP = 3,
    PANICBUY_TYPE_GOLD = 4,
    PANICBUY_TYPE_DIAMON = 5
};
enum class EGoodsStyle { GSY_ITEM = 0, GSY_STAMINA = 1, GSY_EQUIP = 2, GSY_CARD = 3, GSY_GOLD = 4 };
// GNT_CARD is 3 so that it equals GSY_CARD, just as GNT_ITEM equals GSY_ITEM at 0. Change the two
// lists together, or a comparison takes one kind for another.
enum class EGoodsNeedType { GNT_ITEM = 0, GNT_CARD = 3 }; // compared with goods styles
enum class EGoodsState {
    None = 0,
    GS_MALL = 1,
    GS_RENQINVSHEN1 = 23, // who stands for election in the beauty-support vote, in three groups
    GS_RENQINVSHEN2 = 24,
    GS_RENQINVSHEN3 = 25,
    GS_DUANWU = 26,
    GS_QIFU = 27,
    GS_VIPDAY = 28,
    GS_CHUNJIEXIANDING = 30,
    GS_YUANXIAOXIANDING = 31,
    GS_YUANXIAODUIHUAN = 32,
    GS_VALENTINE = 33
};
enum class ESHOPOPENCON {
    None = 0,
    SHOPOPENCON_LEVEL = 1,
    SHOPOPENCON_GOLD = 2,
    SHOPOPENCON_DIAMOND = 3,
    SHOPOPENCON_VIPLEVEL = 4,
    SHOPOPENCON_FRIENDSHIP = 5,
    SHOPOPENCON_ARENARAP = 6
};

// ---- tasks --------------------------------------------------------------------------------------------------------
enum class ETaskClassify {
    None = 0,
    TC_ZhuXian = 1,
    TC_PuTong = 2,
    TC_ZhiXian = 3,
    TC_JiangLiRenWu = 4,
    TC_BeiJiangLiRenWu = 5
};
enum class ETaskPriority { TASKPRIORITY_LOW = 0, TASKPRIORITY_MID = 1, TASKPRIORITY_HIGH = 2, TASKPRIORITY_SHIGH = 3 };
// 0 is a real type here, so an unfilled field looks like TT_ZhangHaoDengJi. The codes 19 to 23
// follow the number n in their names as 17 + n / 10: 20 gives 19, and 60 gives 23.
enum class ETaskType {
    TT_ZhangHaoDengJi = 0,
    TT_ShouJiWuJiangShuLiang = 1,
    TT_ShouJiNvXingWuJiangShuLiang = 2,
    TT_HouGongZongDengJi = 3,
    TT_GuanQiaTongGuanZhangJie = 4,
    TT_GuanQiaSanXingTongGuanZhangJie = 5,
    TT_YongYouHaoYou = 6,
    TT_ShenBingZhi = 7,
    TT_ZhuJuePinZhi = 8,
    TT_KaPaiPinZhi = 9,
    TT_LeiTaiPaiMing = 10,
    TT_ChongYiBaiCeng = 11,
    TT_CanYuBOSS = 12,
    TT_JunYingZuiGaoDengJi = 13,
    TT_KaPaiPinJieCiShu = 14,
    TT_JiKaCeWanChengDu = 15,
    TT_TongGuanDeXing = 16,
    TT_ShouJiNvJiang = 17,
    TT_YaoQingHaoYou = 18,
    TT_YaoQingHaoYou20Ji = 19,
    TT_YaoQingHaoYou30Ji = 20,
    TT_YaoQingHaoYou40Ji = 21,
    TT_YaoQingHaoYou50Ji = 22,
    TT_YaoQingHaoYou60Ji = 23,
    TT_BeiYaoQing = 24,
    TT_BangDingYaoQingMa = 25,
    TT_JiFenHuanJiangLi = 26,
    TT_ZhouJiFenHuanJiangLi = 27
};

// ---- activities ---------------------------------------------------------------------------------------------------
enum class EACTIVITGUAJIA { ANone = 0, GuoJiaGuanQia = 12 };
enum class EACTIVITYTYPE { ATNone = 0, GuoJiaLeiTai = 1, MiGongXunBao = 2 };
// There is no entry for none: 0 already means a reward type.
enum class EACTIVITY_REWARD_TYPE {
    ACTIVITY_REWARD_TYPE_OPENNIG_LEVEL_RUSH = 0,
    ACTIVITY_REWARD_TYPE_OPENNIG_SHENBIN_RATE_RUSH_DAY = 1,
    ACTIVITY_REWARD_TYPE_HAREMSTAGE_RUSH_DAY = 2,
    ACTIVITY_REWARD_TYPE_LUCKYSKILL = 3,
    ACTIVITY_REWARD_TYPE_OPENNIG_CONTINUS_CHARGE = 4,
    ACTIVITY_REWARD_TYPE_OPENNIG_ACCUM_CHARGE = 5,
    ACTIVITY_REWARD_TYPE_OPENNIG_LONGZHOU_CHARGE = 6,
    ACTIVITY_REWARD_TYPE_OPENNING_DAILY_ACCUM_CHARGE = 7,
    ACTIVITY_REWARD_TYPE_DAILY_ACCUM_RECHARGE = 8,
    ACTIVITY_REWARD_TYPE_DAILY_ACCUM_COST = 9,
    ACTIVITY_REWARD_TYPE_DAILY_CON_RECHARGE = 10
};
enum class EAREA_REWARD_TYPE { AREA_REWARD_TYPE_NONE = 0, AREA_REWARD_TYPE_DAILY = 1, MIGONG_REWARD_TYPE_DAILY = 2 };
enum class EBroadcastLimitInfoType {
    LimitInfoType_NONE = 0,
    LimitInfoType_LEVEL = 1,
    LimitInfoType_SHENBING = 2,
    LimitInfoType_CONSECUTIVE_WIN = 3,
    LimitInfoType_TOWER = 4
};
