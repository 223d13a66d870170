#include "core/events/guide.h"
#include "core/pages.h"
#include "model/params/talks.h"
#include "screens/guide/DialoguePanel.h"

// What a stage's story has to say at this moment of the battle, which rests meanwhile.
class fightTalkLayout : public DialoguePanel {
public:
    using Param = FightTalk;

    explicit fightTalkLayout(const Param& talk) : DialoguePanel(talk.lines), lines_(talk.lines) {
        get<Widget>("pl_dark").setOpacity(50);
        layout().onTap([this] { tapped(); });
        if (!lines_.empty()) showLine(tb::Dialogue[lines_.front()]);
    }

private:
    void tapped() {
        if (++line_ < lines_.size()) return showLine(tb::Dialogue[lines_[line_]]);
        close();
        game.dispatch(GuideTalkEndMsg{0, this});
    }

    const std::vector<CharId> lines_;
    std::size_t line_ = 0;
};

PAGE(fightTalkLayout)
