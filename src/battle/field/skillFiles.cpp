/*
 * Works out which art files a wave needs and keeps the cache in step with the battle. A recorded
 * wave is read from its actions and the buffs they set, an unrecorded one from the skills of the
 * stage's enemies. waveBegins drops the skill art that the present wave doesn't need, then puts
 * the next wave's files into toCome_, which loadNext works through, each finished load starting
 * the following one. The sets drop names that come up twice.
 */
#include "battle/field/skillFiles.h"

#include "battle/FU.h"
#include "battle/skills/borrowedArt.h"
#include "engine/anim/Armature.h"
#include "engine/base/missing.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"
#include "engine/sound/Audio.h"
#include "model/messages/GroupRecord.h"
#include "tables/CardCut.h"
#include "tables/Group.h"
#include "tables/Skill.h"
#include "tables/Stage.h"

#include <algorithm>
#include <set>
#include <utility>

namespace {

using Files = std::set<std::string, std::less<>>;

// Of the numbers and words over the cards, and of the bosses' bars.
constexpr const char* sheets[]{"res/fight/blood/blood", "res/fight/bufferWords/buffer_words",
                               "res/fight/bossblood/bossblood"};

// Every battle needs them again and again.
const Files& _skillsResToKeep() {
    static const Files files{skillFile("sw009"), skillFile("ty010"), skillFile("ty032"), skillFile("ue022_dz01"),
                             skillFile("ue022_dz04")};
    return files;
}

void addSkill(Files& files, CharId code) {
    const SkillRow* row = tb::Skill.find(code);
    if (!row) return;
    // Both the row and the one its SrcID names add their art; a missing one is skipped.
    for (const SkillRow* one : {row, tb::Skill.find(row->SrcID)}) {
        if (!one || one->SelfEffect.empty()) continue;
        if (const std::string file = skillFile(*one); resourceExists(file)) files.insert(file);
        for (const std::string_view art : borrowedArt(one->ID)) files.insert(skillFile(art));
    }
    if (const FU::CardDeadEffect* fall = FU::_cardDeadEffects(row->SkillProp)) files.insert(skillFile(fall->art));
}

Files filesOf(const GroupRecord& wave) {
    Files files = _skillsResToKeep();
    if (isOf(tb::Stage.find(wave.stageID), EStageType::StageGold)) files.insert(skillFile("ty_jb")); // coins fly about
    std::uint64_t buffs = 0;
    for (const BattleAction& action : wave.ActDefs) {
        addSkill(files, action.ActID);
        // The masks are merged first, so an effect is looked up once however many actions set its
        // buff.
        for (const auto* masks : {&action.FBufBits, &action.EBufBits})
            for (const std::uint64_t mask : *masks) buffs |= mask;
    }
    for (const FU::BufferEffect& effect : FU::_bufferSrc())
        if (hasBuff(buffs, effect.buff)) files.insert(skillFile(effect.art));
    return files;
}

Files filesOf(const GroupRow& group) {
    Files files;
    for (const CharId enemy : group.EnemyID) {
        const CardCutRow* card = tb::CardCut.find(enemy);
        // A card whose source has a row of its own is read from that row, attack and skills alike.
        if (card && tb::CardCut.find(card->SrcID)) card = tb::CardCut.find(card->SrcID);
        if (!card) continue;
        addSkill(files, card->AttackAction);
        for (const CharId skill : card->Skills) addSkill(files, skill);
    }
    return files;
}

} // namespace

std::string skillFile(std::string_view art) {
    const std::string name(art);
    return "res/skills/" + name + "/" + name + (art.starts_with("B0") ? ".json" : ".ExportJson");
}
std::string skillFile(const SkillRow& skill) {
    const bool isSkeleton = !skill.SelfEffect.empty() && !skill.SelfEffect.ends_with(".ExportJson");
    return skill.SelfEffect + (isSkeleton ? ".json" : ""); // whose rows leave the ending out
}

skillFiles::skillFiles() {
    for (const char* sheet : sheets) textures.addSheet(sheet);
}

skillFiles::~skillFiles() {
    *lives_ = false;
    for (const char* sheet : sheets) textures.removeSheet(sheet);
    for (const char* folder : {"res/skills/", "res/fight/", "res/animation/boss/"}) armatureFiles.removeUnder(folder);
    for (const char* folder : {"res/sound/skill/", "res/sound/fight/"}) audio.unloadUnder(folder);
}

void skillFiles::waveBegins(const GroupRecord& wave, const GroupRecord* next, const StageRow* stage, int group) {
    // Our own skills are gathered before the cleaning, and ours_ only grows, so a skill used in
    // wave 1 is still spared in wave 3.
    for (const BattleAction& action : wave.ActDefs)
        if (action.bActCardF || action.bAssCard) addSkill(ours_, action.ActID);
    Files needed = filesOf(wave);
    needed.insert(ours_.begin(), ours_.end());
    armatureFiles.removeUnder("res/skills/", needed);
    // The first wave has no floor before it and so nothing to clear.
    if (std::exchange(hasBegun_, true)) // once those have gone who stood on the last floor
        director.post([] { textures.removeUnused("res/card/actor/"); });
    if (group % 2 == 0) audio.unloadUnder("res/sound/skill/");

    Files later;
    if (next)
        later = filesOf(*next);
    else if (stage && std::size_t(group) < stage->Group.size())
        if (const GroupRow* row = tb::Group.find(stage->Group[std::size_t(group)])) later = filesOf(*row);
    // Files still waiting mean that a load is under way, and its end goes on with the new list; a
    // second start would load two at once.
    const bool isLoading = !toCome_.empty();
    toCome_.assign(later.begin(), later.end());
    if (!isLoading) loadNext();
}

void skillFiles::loadNext() {
    if (toCome_.empty()) return;
    const std::string file = toCome_.back();
    toCome_.pop_back();
    // lives is a copy of the shared flag, so a load that ends after the battle reads false and
    // leaves this object alone.
    armatureFiles.addLater(file, [this, lives = lives_](bool) {
        if (*lives) loadNext();
    });
}

std::vector<std::string> skillFilesOf(const GroupRecord& wave) {
    const Files files = filesOf(wave);
    return {files.begin(), files.end()};
}

bool isSkillOverFlow(const GroupRecord& wave) {
    constexpr std::size_t _skillMaxCountFormServer = 220;
    // The count is tested first, so back() is never asked of an empty wave.
    return wave.ActDefs.size() >= _skillMaxCountFormServer &&
           std::ranges::any_of(wave.ActDefs.back().EBld, [](std::int64_t life) { return life != 0; });
}
