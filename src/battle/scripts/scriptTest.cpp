/*
 * Builds one wave by hand, with an action for each row of tb::Skill in the table's order, and
 * starts fightMainScene with it. The scene here shows nothing of its own and gives way on the next
 * frame. After the first action chance picks who acts, so two runs differ in that but not in the
 * skills.
 */
#include "battle/fightMainScene.h"
#include "core/game.h"
#include "core/pages.h"
#include "engine/base/random.h"
#include "model/messages/GroupRecord.h"
#include "tables/Skill.h"

// A battle for developers, in which every skill is shown once, by anybody on the own side. No server knows of it.
namespace {

GroupRecord testWave() {
    GroupRecord wave{.groupNum = 3,
                     .AsCamp = {{}},
                     .FOrds = {4, 3, 5, 2, 1},
                     .EOrds = {4, 3, 5, 2, 1},
                     .FTotB = std::vector<std::int64_t>(5, 50),
                     .ETotB = std::vector<std::int64_t>(5, 80)};
    for (const char* card : {"H001", "H002", "H003", "H004", "H005"}) wave.FCamps.push_back({CharId(card)});
    for (const char* card : {"H006", "H007", "H008", "H009", "H010"}) wave.ECamps.push_back({CharId(card)});

    constexpr std::int64_t plenty = 131072;
    for (const SkillRow& skill : tb::Skill) {
        const int number = int(wave.ActDefs.size()) + 1;
        // The first action is fixed: position 5, at time 1, with 20 on the own side. Later times
        // are 50 for each number, so 100, 150 and so on, and the enemy side changes between plenty
        // for even numbers and 80 for odd ones.
        BattleAction action{.ActID = skill.ID,
                            .ActTypeX = 1,
                            .ActCardIdx = number == 1 ? 5 : chance::between(1, 5),
                            .bActCardF = true,
                            .FBld = std::vector<std::int64_t>(5, number == 1 ? 20 : 80),
                            .EBld = std::vector<std::int64_t>(5, number % 2 == 0 ? plenty : 80),
                            .ExcTime = number == 1 ? 1 : number * 50.0};
        if (number > 1) {
            action.FBufBits.assign(5, 1);
            action.EBufBits.assign(5, 32768);
        }
        action.kSDamage.TGs = {1, 2, 3};
        action.kSDamage.DBs = {
            {.Da = 30, .Ti = 1, .De = true}, {.Da = 30, .Ti = 2, .De = true}, {.Da = 30, .Ti = 1, .De = true}};
        wave.ActDefs.push_back(action);
    }
    return wave;
}

class scriptTest : public BaseScene {
public:
    scriptTest() : BaseScene("scriptTest", Parts::none) {}
    void onEnter() override {
        BaseScene::onEnter();
        // Put off by a frame so that the scene is not replaced while it is still entering.
        nextFrame([] { game.replaceScene(make<fightMainScene>(std::vector{testWave()})); });
    }
};
PAGE(scriptTest)

} // namespace
