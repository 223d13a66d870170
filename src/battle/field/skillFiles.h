#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct GroupRecord;
struct SkillRow;
struct StageRow;

// Where a skill's art lies. Most are armatures; great visions are skeletons.
std::string skillFile(std::string_view art);  // "ty002"
std::string skillFile(const SkillRow& skill); // of its row; empty when it has none

// The art and sounds that a battle holds in memory. When a wave begins, only what it shows stays, and what the player's
// own side has used; then what the next one will show loads, one file at a time, while this one is fought. Whatever
// else is needed loads as it is shown. All of it goes with the battle.
class skillFiles {
public:
    skillFiles();
    ~skillFiles();
    skillFiles(const skillFiles&) = delete;

    // The next wave may not be known yet: then its enemies' skills are taken from the stage.
    void waveBegins(const GroupRecord& wave, const GroupRecord* next, const StageRow* stage, int group);

private:
    void loadNext();

    std::set<std::string, std::less<>> ours_; // of the player's own side, which fights in each wave
    bool hasBegun_ = false;
    std::vector<std::string> toCome_;
    std::shared_ptr<bool> lives_ = std::make_shared<bool>(true);
};

std::vector<std::string> skillFilesOf(const GroupRecord& wave); // for the scene that loads the first one

// The server sends this many actions of a wave at most, and cuts off the rest. The player is told when an enemy still
// stands then.
bool isSkillOverFlow(const GroupRecord& wave);
