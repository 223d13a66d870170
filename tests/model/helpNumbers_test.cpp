#include "model/helpNumbers.h"
#include "tables/GongLveSon.h"
#include "tables/Strategy.h"
#include "tests/support/Engine.h"

// A text that names a number without a rule would show its braces.
TEST_F(EngineTest, HelpTextsTellTheRulesNumbers) {
    for (const StrategyRow& help : tb::Strategy)
        for (int part = 1; part <= 10; ++part)
            EXPECT_EQ(withNumbers(help.Desc[part]).find('{'), std::string::npos) << help.Desc[part];
    for (const GongLveSonRow& advice : tb::GongLveSon)
        EXPECT_EQ(withNumbers(advice.Content).find('{'), std::string::npos) << advice.Content;
    EXPECT_EQ(withNumbers("{prestigeDraw}声望一次，VIP{doubledCampExp}起翻倍"), "100声望一次，VIP3起翻倍");
}
