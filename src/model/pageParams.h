#pragma once

#include "model/rewards.h"

#include <cstdint>
#include <optional>
#include <string>

// What rules and screens hand to the pages that they open by name.

struct StaminaShortage { // popTiliBuzuLayout
    bool isFromMainScene = false;
};

struct Shortage { // popNotEnoughLayout: of diamonds, unless the title says otherwise
    std::string title{};
};

struct Tip { // popTishiLayout: words in a line, with the thing that they speak of
    std::string title{}, content{}, content2{};
    std::optional<Reward> thing{};
    bool isHeld = false; // shows until whoever opened it removes it, not until a tap
};

struct HelpTopic { // popBangzhu: a title of the table Strategy
    std::string name = "军营说明";
};

struct PointsTarget { // pointsLayout, the list of a chapter's stages
    CharId stage{};
    bool showsChapters = false;
};

struct StageMapTarget { // fightLayout, the stage map: a tab of it, and a stage there
    int tab = 0;
    CharId stage{};
};

struct CampPlace { // updateLayout, the barracks
    int index = 1;
};

struct HeroPicker { // upgradeItem: who stands in a camp
    int rukou = 1;
    int index = 1;
};

struct PageEntrance { // of pages that look different by where the player comes from
    int tag = 0;
};

struct FestivalPage { // FestivalActivity
    int uiActivityType = 0;
};

struct FeatureNews { // popsixLayout: the mascot's, by the key of its text ("guild011") or dialogue ("F101")
    std::string key{};
    bool isOverMainScene = false;
};

// ---- details of what an icon shows --------------------------------------------------------------------------------

struct ItemDetails { // itemInfo
    CharId id{};
    bool isFragment = false; // of a boss
};

struct CardDetails { // cardInfoLayout
    CharId cardId{};
    int Lv = 0;
    int cardSlot = 0; // of the player's own
    bool isFromAlbum = false;
};

struct EquipDetails { // equipLayout
    CharId Id{};
    int Lv = 0;
    int Index = 100; // the camp that wears it; 100: none
    int Slot = 0;
    bool canStrengthen = false; // from here
};

struct TruceQuestion {  // BossMianZhanTiShiLayout
    std::string text{}; // its key
    std::string layoutTag{};
};

struct FragmentDetails { // BossSuiPianInfoLayout
    CharId id{};
    int needNum = 0;
};

struct MessageTo { // replyLayout
    std::uint32_t srcId = 0;
    std::string srcName{};
};

struct TaskList { // rewardLayout
    int index = 1; // 4 and 5: the tasks of inviting friends, and of having been invited
};

struct VitalityChest { // vitalityReward
    CharId id{};
    bool canClaim = false;
};
