/*
 * Checks how messages are packed into frames and taken out again, first on a bare buffer and then
 * over two live connections. A Frames object collects bytes in whatever pieces they come and hands
 * out one text per whole frame.
 */
#include "core/JsonNet.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/session.h"
#include "tests/support/Engine.h"

TEST(FrameTest, OnlyWholeFramesAreTaken) {
    const std::string text = "{\"type\":1,\"acName\":\"关羽\"}", frame = JsonNet::frame(text);
    for (std::size_t cut = 0; cut < frame.size(); ++cut) {
        Frames frames;
        std::string out;
        frames.add(frame.substr(0, cut));
        EXPECT_FALSE(frames.next(out)) << cut;
        // The rest of the first frame comes together with a whole second one, so two texts must
        // come out and a third call must find nothing.
        frames.add(frame.substr(cut) + frame);
        for (int whole = 0; whole < 2; ++whole) {
            EXPECT_TRUE(frames.next(out));
            EXPECT_EQ(out, text);
        }
        EXPECT_FALSE(frames.next(out));
    }
}

TEST(FrameTest, WhatNoServerCouldMeanIsNoMessage) {
    std::string rows = "[";
    while (rows.size() < 3 << 20) rows += "{},";
    // The length of 6 keeps the zero byte in the string. Each of these counts as taken but yields
    // an empty text, so what stood in out before is gone.
    for (const std::string& bad : {std::string("\x04\x00junk", 6), JsonNet::frame(std::string(17 << 20, ' ')),
                                   JsonNet::frame(rows + "{}]"), JsonNet::frame(std::string(8 << 20, '['))}) {
        Frames frames;
        std::string out = "before";
        frames.add(bad);
        EXPECT_TRUE(frames.next(out));
        EXPECT_EQ(out, "");
    }
    std::string noise;
    for (int i = 0; i < 100'000; ++i) noise += char(chance::between(0, 255));
    // Noise hardly shrinks: 100,000 bytes of it are refused, though 17 MiB of blanks could be
    // framed above.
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
    // The ends are kept in the order of their arrival: login is 0, play is 1.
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
                      second = answer(updateData::info(), R"({"result":0,"uiGold":5000000000})");
    // Bytes 0, then 1 to 20, then the rest, in turn on both links; one buffer for both would mix
    // them.
    for (const auto& [from, size] : {std::pair<std::size_t, std::size_t>{0, 1}, {1, 20}, {21, std::string::npos}}) {
        ends[0]->send(first.substr(from, size));
        ends[1]->send(second.substr(from, size));
        frames(0.1);
    }
    ASSERT_TRUE(AccountLoginData && updateDataData);
    EXPECT_EQ(AccountLoginData->acSession, "abc");
    // The sum doesn't fit into 32 bits.
    EXPECT_EQ(updateDataData->uiGold, 5'000'000'000);
}
