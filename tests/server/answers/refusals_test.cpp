#include "tests/support/AnswersTest.h"

#include <set>

// A refusal may come with its result alone: what it leaves out must not be taken for nothing left.
TEST_F(AnswersTest, ARefusalTakesNothingFromThePlayer) {
    const std::set<std::string_view> mayAct{"GetRoleInfo", "Beat", "InfoMessage", "QueryFriend"};
    for (const MessageInfo& message : catalogue::all()) {
        if (mayAct.contains(message.name)) continue;
        lr.resp("{\"type\":" + std::to_string(message.answer) + ",\"result\":1}");
        ASSERT_EQ(differences(*account), "") << message.name;
    }
}
