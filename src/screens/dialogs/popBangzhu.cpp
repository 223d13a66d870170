/*
 * Looks up a help text by its topic, joins its paragraphs and fits the board to the result. Text
 * that needs more room than the board's designed height is scrolled. Two lights sweep to and fro
 * across the board for as long as it is open.
 */
#include "engine/base/log.h"
#include "engine/scene/Action.h"
#include "model/helpNumbers.h"
#include "model/params/dialogs.h"
#include "tables/Strategy.h"
#include "widgets/Screen.h"

#include <algorithm>

// The explanation behind a help button.
class popBangzhu : public Screen {
public:
    using Param = HelpTopic;

    explicit popBangzhu(const Param& topic = {}) : Screen("res/gui/daochu/bangzhujiemian.json") {
        const StrategyRow* help = tb::StrategyOfName.find(topic.name);
        // An unknown topic still opens the board, with its name as title and no text.
        if (!help) logs::warning("there is no help about " + topic.name);
        Text& words = get<Text>("Label_miaoshu");
        says("Label_title", topic.name);
        words.setText(help ? textOf(*help) : "");
        constexpr double around = 170, least = 320; // a short text has a small board
        Widget& board = get<Widget>("Panel_bg");
        // The text must be set before this, as its height decides the board's. A text 100 high
        // gives 270, raised to 320; one 300 high gives 470, unless the designed height is less.
        // That height is the upper limit and must not be below 320.
        board.place().height = std::clamp(words.size().height + around, least, board.size().height);
        ScrollView& view = get<ScrollView>("ScrollView_text");
        view.setInnerSize({view.size().width, words.size().height});
        for (const char* part : {"Panel_back", "btn_close"}) get<Widget>(part).onTap([this] { close(); });

        // The board's width less the light's own, so that a light starting at one edge stops at
        // the other. The second light gets the negative distance and runs the opposite way.
        const double way = board.size().width - get<Widget>("Img_guang1").size().width;
        sweep("Img_guang1", way);
        sweep("Img_guang2", -way);
    }

private:
    static std::string textOf(const StrategyRow& help) {
        // Paragraphs count from 1 to 10. The first is taken as it is; later ones bring their line
        // break along only if they have words, so gaps leave no blank lines.
        std::string text = help.Desc[1];
        for (int part = 2; part <= 10; ++part)
            if (!help.Desc[part].empty()) text += "\n" + help.Desc[part];
        return withNumbers(text);
    }

    void sweep(const char* light, double way) {
        get<Widget>(light).run(forever(sequence({moveBy(10, {way, 0}), moveBy(10, {-way, 0})})));
    }
};

PAGE(popBangzhu)
