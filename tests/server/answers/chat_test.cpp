/*
 * Sends chat lines and looks at the list the client keeps of them. Text travels as Base64, so it
 * is encoded before sending and decoded before comparing.
 */
#include "engine/base/bytes.h"
#include "model/inventory.h"
#include "model/messages/social.h"
#include "tests/support/AnswersTest.h"

namespace {

enum Result { nobody = 8256 };

} // namespace

TEST_F(AnswersTest, ChatKeepsTheLastLinesOfWhoIsntBlocked) {
    const auto say = [&](const std::string& text) {
        ask(Message{MessageType::publicLine, 0, "", bytes::toBase64(text)});
    };
    // 21 lines are one more than the list holds: "1" falls out and "2" becomes the oldest.
    for (int line = 1; line <= 21; ++line) say(std::to_string(line));
    ASSERT_EQ(chat.myChatGGTab.size(), 20u);
    EXPECT_EQ(bytes::fromBase64(chat.myChatGGTab.front().acChat), "2");

    const std::uint32_t stranger = ask(FindGroom{}).friendList[0].m_uiCID;
    chat.silenced = {stranger};
    ask(Message{MessageType::privateLine, stranger, "", bytes::toBase64("在吗？")});
    // The last line is still the player's own, so no reply was added after it.
    EXPECT_EQ(chat.myChatGGTab.back().uiCID, player().m_uiCID) << "the blocked player was heard";
    EXPECT_EQ(refusal(Message{MessageType::privateLine, 0, "查无此人", ""}), nobody);
}

TEST_F(AnswersTest, APrivateLineGoesToWhomTheBoxNames) {
    const auto strangers = ask(FindGroom{}).friendList;
    // Number and name point to different people on purpose; the name decides.
    ask(Message{MessageType::privateLine, strangers[0].m_uiCID, strangers[1].m_acPlayerName,
                bytes::toBase64("在吗？")});
    EXPECT_EQ(chat.myChatGGTab.back().uiCID, strangers[1].m_uiCID) << "not to who was touched before";
}
