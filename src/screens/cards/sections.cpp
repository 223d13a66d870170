/*
 * Builds the blocks of which a details page is made, appends them to the list it is given, and
 * moves the mark among a row of icons. Each block starts from a layout of its own. Paragraphs and
 * bonds take their height from the measured text, so the words have to be in place before any size
 * is read. For bonds, `Line` first breaks the coloured text into lines by counting characters.
 */
#include "screens/cards/sections.h"

#include "engine/base/utf8.h"
#include "engine/ui/Layout.h"
#include "model/bondStory.h"

#include <algorithm>

namespace {

constexpr Color white{255, 255, 255}, orange{255, 180, 0}, red{255, 0, 0}, gold{247, 214, 7}, blue{16, 146, 252};

// Words in several colours, of which names are never broken.
class Line {
public:
    // With 15 characters used, a name of 3 still fits and one of 4 starts a new line. A name
    // longer than a whole line is put down unbroken all the same.
    void name(const std::string& words, Color color) {
        if (used_ + utf8::length(words) > room) newLine();
        put(words, color);
    }
    void flow(std::string_view words, Color color) {
        while (!words.empty()) {
            // Also keeps the unsigned `room - used_` from wrapping round, as `used_` can pass 18
            // after a long name or a comma that was taken along.
            if (used_ >= room) newLine();
            std::string_view fits = utf8::firstCharacters(words, room - used_);
            const std::string_view next = utf8::firstCharacters(words.substr(fits.size()), 1);
            // Taking the mark along may bring a line to 19 characters. The sizes here are bytes,
            // whereas `room` and `used_` count characters.
            if (next == "，" || next == "、") fits = words.substr(0, fits.size() + next.size()); // begins no line
            put(std::string(fits), color);
            words.remove_prefix(fits.size());
        }
    }
    const std::vector<TextRun>& runs() const { return runs_; }

private:
    static constexpr std::size_t room = 18; // characters
    void put(const std::string& words, Color color) {
        runs_.push_back({words, color});
        used_ += utf8::length(words);
    }
    void newLine() {
        runs_.push_back({"\n", white});
        used_ = 0;
    }
    std::vector<TextRun> runs_;
    std::size_t used_ = 0;
};

} // namespace

void addHeading(ListView& sections, const std::string& title) {
    Ref<Widget> heading = buildLayout("res/gui/daochu/kapaixinxi_biaoti.json");
    heading->says("lbl_title", title);
    sections.append(heading);
}

void addParagraph(ListView& sections, const std::string& words) {
    constexpr double margin = 24;
    Ref<Widget> section = buildLayout("res/gui/daochu/kapaixinxi_duanluo.json");
    Text& text = section->says("lbl_text", words);
    section->setSize({section->size().width, text.size().height + margin});
    sections.append(section);
}

void addBond(ListView& sections, const LuckySkillRow& bond, CharId hero) {
    const BondStory story = storyOf(bond, hero);
    // Strength takes a count of at least 2, and red throughout also needs the bond to be complete.
    // A strong bond that is incomplete shows red names for the partners who are there and white
    // for the rest.
    const bool isStrong = story.isStrong && story.count >= 2, isRed = isStrong && story.isComplete;
    const Color plain = isRed ? red : white;
    Line line;
    for (const BondStory::Partner& partner : story.partners) {
        // The first partner is told by its address, so the loop has to go by reference; a copy
        // would never match.
        if (&partner != &story.partners.front()) line.flow("、", plain);
        line.name(partner.name, !partner.isThere ? white : isStrong ? red : orange);
    }
    line.flow(story.joining, plain);
    line.flow(story.bonus, isRed ? red : story.isComplete ? blue : white);

    constexpr double margin = 12, gap = 4;
    Ref<Widget> section = buildLayout("res/gui/daochu/kapaixinxi_yuanfen.json");
    section->says("lbl_name", bond.Name).setTextColor(isRed ? red : story.isComplete ? gold : white);
    Text &partners = section->get<Text>("lbl_partners"), &words = section->says("lbl_desc", bond.Desc);
    partners.setRuns(line.runs());
    // With partners 40 high, the words start at 12 + 40 + 4 = 56; if they are 60 high themselves,
    // the section below comes to 56 + 60 + 12 = 128. The runs must be set by then, since they
    // decide the first height.
    words.place().top = margin + partners.size().height + gap;
    section->setSize({section->size().width, margin + partners.size().height + gap + words.size().height + margin});
    sections.append(section);
}

// The old mark is found by its name, so no caller has to remember it. An index past the last icon
// only takes the mark away.
void markChosen(Panel& icons, std::size_t index) {
    if (Node* before = icons.findNode("chosen")) before->removeFromParent();
    if (index < icons.children().size())
        icons.children()[index]->add(buildLayout("res/gui/daochu/kapaixinxi_xuanzhong.json"));
}
