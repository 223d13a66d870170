#pragma once

#include "model/WaveRecord.h"

#include <map>
#include <memory>

// A battle that the client stages by itself, in the form in which the server sends its own: the prologue, and the
// first play of the stages that teach how to fight.
//
//   if (const auto script = scriptBase::create("N001"_id)) play(script->getFightGroupData(1));
//
// Each stage has a file of its own, which tells its waves blow by blow.
class scriptBase {
public:
    static std::unique_ptr<scriptBase> create(CharId stage); // none for a stage without a script
    virtual ~scriptBase() = default;

    GroupRecord getFightGroupData(int group); // the wave, from 1
    const int uiMaxGroup;

    // static const scriptBase::Registration<fightScriptN001> registered("N001"_id);
    template <class Script> struct Registration {
        explicit Registration(CharId stage) {
            scripts()[stage] = []() -> std::unique_ptr<scriptBase> { return std::make_unique<Script>(); };
        }
    };

protected:
    using Fighters = std::vector<WaveRecord::Fighter>;
    scriptBase(int uiMaxGroup, std::vector<int> EOrds) : uiMaxGroup(uiMaxGroup), EOrds_(std::move(EOrds)) {}

    virtual void GroupDataOne(WaveRecord& wave) = 0;
    virtual void GroupDataTwo(WaveRecord& wave) = 0;
    virtual void GroupDataThree(WaveRecord&) {}

    CharId curRoleCardID{}; // the player's leader, once there is one

private:
    static std::map<CharId, std::unique_ptr<scriptBase> (*)()>& scripts();
    std::vector<int> EOrds_;
    CharId stage_{};
};

// One of the first stages. The same line-up flies in before each of its three waves.
class GuidedStage : public scriptBase {
protected:
    GuidedStage() : scriptBase(3, {1, 2, 3, 4, 5}) {}
    virtual Fighters line() const = 0;

    enum Talk { silent, talks };
    void begin(WaveRecord& wave, const Fighters& enemies, Talk afterFlight = silent) const;
};
