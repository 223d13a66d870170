/*
 * Chooses the stage chart straight after opening the page, while the first chart is still being
 * fetched, and checks that the rows shown in the end belong to the stages.
 */
#include "engine/ui/Scroll.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

TEST_F(GameTest, AChartChosenWhileAnotherComesShowsItsOwnRows) {
    enterAs(veteranRole("子龙"));
    pages::show("rankLayout");
    tap("btn_stage"); // the first chart is still on its way
    frames(1);
    ListView& rows = director.running()->get<ListView>("lvw_rows");
    // The checks below read row 3, the fourth, so they need more than three rows.
    ASSERT_GT(rows.count(), 3);
    EXPECT_EQ(rows.row(3).get<Text>("lbl_order").text(), "4");
    EXPECT_NE(rows.row(3).get<Text>("lbl_score").text().find('-'), std::string::npos) << "a stage, not a number";
}
