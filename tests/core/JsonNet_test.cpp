#include "core/JsonNet.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/session.h"
#include "tests/support/Engine.h"

TEST(FrameTest, OnlyWholeFramesAreTaken) {
    const std::string text = "{\"type\":1,\"acName\":\"关羽\"}", frame = JsonNet::frame(text);
    for (std::size_t cut = 0; cut < frame.size(); ++cut) {
        std::string buffer = frame.substr(0, cut), out;
        EXPECT_FALSE(takeFrame(buffer, out)) << cut;
        buffer += frame.substr(cut) + frame;
        EXPECT_TRUE(takeFrame(buffer, out));
        EXPECT_EQ(out, text);
        EXPECT_EQ(buffer, frame);
    }
}

TEST(FrameTest, WhatDoesNotInflateOrInflatesWithoutEndIsPassedOver) {
    const std::string sound = JsonNet::frame("{}");
    for (const std::string& bad : {std::string("\x04\x00junk", 6), JsonNet::frame(std::string(17 << 20, ' '))}) {
        std::string buffer = bad + sound, out = "before";
        EXPECT_TRUE(takeFrame(buffer, out));
        EXPECT_EQ(out, "");
        EXPECT_TRUE(takeFrame(buffer, out));
        EXPECT_EQ(out, "{}");
    }
    std::string noise;
    for (int i = 0; i < 100'000; ++i) noise += char(chance::between(0, 255));
    EXPECT_THROW(JsonNet::frame(noise), std::length_error);
}

class LinksTest : public EngineTest {
    void TearDown() override {
        lr.reset();
        EngineTest::TearDown();
    }
};

TEST_F(LinksTest, HalvesOfFramesOnBothLinksDontMix) {
    std::vector<Ref<Connection>> ends;
    const auto accept = [&](Ref<Connection> one) { ends.push_back(one); };
    const Network::Listening login = network().listen(1, accept), play = network().listen(2, accept);
    lr.net = std::make_unique<JsonNet>();
    game.port = 2;
    lr.net->loginConnect("server", 1);
    lr.net->gameConnect();
    frames(0.1);
    ASSERT_EQ(ends.size(), 2u);

    const auto answer = [](const MessageInfo& message, const char* fields) {
        return JsonNet::frame(messageText(message.answer, fields));
    };
    const std::string first = answer(AccountLogin::info(), R"({"result":0,"acSession":"abc"})"),
                      second = answer(updateData::info(), R"({"result":0,"uiGold":12})");
    for (const auto& [from, size] : {std::pair<std::size_t, std::size_t>{0, 1}, {1, 20}, {21, std::string::npos}}) {
        ends[0]->send(first.substr(from, size));
        ends[1]->send(second.substr(from, size));
        frames(0.1);
    }
    ASSERT_TRUE(AccountLoginDate && updateDataData);
    EXPECT_EQ(AccountLoginDate->acSession, "abc");
    EXPECT_EQ(updateDataData->uiGold, 12u);
}
