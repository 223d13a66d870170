/*
 * Checks the rules that open features and shape texts: switches read from a string, the wording of
 * durations and ages, limits for names, shortened texts, password characters and coloured
 * announcements. The switches depend on the role data and the announcements pass through a shared
 * list; the other checks compare what a call returns for a plain value.
 */
#include "core/DF/colors.h"
#include "model/announcements.h"
#include "model/gates.h"
#include "tests/model/Player.h"

class GatesTest : public PlayerTest {};

TEST_F(GatesTest, OnlyA0ClosesAFeature) {
    // A character closes or opens the feature at its position. The third is 0 and closes
    // TaskEnter, while 1, 2 and a blank leave theirs open.
    roleDate->acCloseInfo = "11012 "; // MailEnter, ChartEnter, TaskEnter ...
    EXPECT_TRUE(getModuleSwitch("ChartEnter"));
    EXPECT_FALSE(getModuleSwitch("TaskEnter"));
    EXPECT_TRUE(getModuleSwitch("VitalityEnter"));
    EXPECT_TRUE(getModuleSwitch("CampEnter"));
    EXPECT_TRUE(getModuleSwitch("BagEnter")) << "beyond the text";
    EXPECT_TRUE(getModuleSwitch("nothing"));
    // The 0 stands at index 52, and both spellings of the name lead to it.
    roleDate->acCloseInfo = std::string(52, '1') + "0";
    EXPECT_FALSE(getModuleSwitch("WorldBossEnter"));
    EXPECT_FALSE(getModuleSwitch("WordBossEnter"));
    roleDate.clear();
    EXPECT_TRUE(getModuleSwitch("WorldBossEnter"));
}

TEST_F(GatesTest, TimesReadAsPlayersSayThem) {
    // Up to a full day the time reads as a clock. Beyond that, days are rounded up, so 86401 s are
    // already 2 days.
    const std::pair<int, const char*> lengths[] = {{0, "00:00:00"},     {90, "00:01:30"}, {3661, "01:01:01"},
                                                   {86400, "24:00:00"}, {86401, "2天"},   {172800, "2天"},
                                                   {172801, "3天"}};
    for (const auto& [seconds, text] : lengths) EXPECT_EQ(timeTransform(seconds), text);
    // Each bound belongs to the later wording: 3600, 7200 and 86400 s already read as the next
    // one.
    const std::pair<int, const char*> ages[] = {{3599, "刚刚"}, {3600, "一小时前"}, {7199, "一小时前"},
                                                {7200, "今天"}, {86399, "今天"},    {86400, "一天前"}};
    for (const auto& [seconds, text] : ages) EXPECT_EQ(getTimeDes(seconds), text);
}

TEST_F(GatesTest, NamesHaveRoomForSevenOrTenCharacters) {
    // One Chinese character is enough to bring the limit down to seven: six letters and one pass,
    // seven letters and one don't, though ten letters alone do.
    const std::pair<const char*, bool> cases[] = {{"tenletters", false},     {"elevenchars", true},
                                                  {"一二三四五六七", false}, {"一二三四五六七八", true},
                                                  {"sixsix一", false},       {"sevense一", true}};
    for (const auto& [name, tooLong] : cases) EXPECT_EQ(nameOverLength(name), tooLong) << name;
}

TEST_F(GatesTest, LongTextsEndInDots) {
    EXPECT_EQ(beyongThreeWord("桃园结"), "桃园结");
    EXPECT_EQ(beyongThreeWord("桃园结义兄"), "桃园结..");
    // Latin text over the limit gets the dots without losing a letter, as do the 13 characters
    // further down.
    EXPECT_EQ(beyongThreeWord("four"), "four..");
    EXPECT_EQ(overString("桃园结义"), "桃园结义");
    EXPECT_EQ(overString("桃园结义兄弟"), "桃园结义..");
    EXPECT_EQ(overString("thirteen char"), "thirteen char..");
}

TEST_F(GatesTest, PasswordsAreLettersAndDigits) {
    // The empty text passes, so this check alone doesn't tell whether a password was entered.
    for (const char* good : {"", "abcXYZ019"}) EXPECT_TRUE(verifyPassword(good)) << good;
    for (const char* bad : {"a_b", "a b", "密码"}) EXPECT_FALSE(verifyPassword(bad)) << bad;
}

TEST_F(GatesTest, AnnouncementsComeInColouredPieces) {
    const auto pieces = [](const char* text) {
        // Cleared first, so that front() is the announcement just added.
        ChatZMDTab.clear();
        addAnnouncementToList(text);
        std::vector<std::pair<std::string, Color>> runs;
        for (const TextRun& run : ChatZMDTab.front()) runs.emplace_back(run.text, run.color);
        return runs;
    };
    using Pieces = std::vector<std::pair<std::string, Color>>;
    // A # begins a piece and the digit after it picks the colour. Text before the first # is left
    // out.
    EXPECT_EQ(pieces("dropped#2刘备#8大获全胜"),
              (Pieces{{"刘备", DF::FONT_COLOR_GREEN}, {"大获全胜", DF::FONT_COLOR_RED}}));
    // A # at the very end still makes a piece, empty and black.
    EXPECT_EQ(pieces("#9dark#"), (Pieces{{"dark", DF::FONT_COLOR_BLACK}, {"", DF::FONT_COLOR_BLACK}}));
    EXPECT_EQ(pieces("no colour"), Pieces{});
}
