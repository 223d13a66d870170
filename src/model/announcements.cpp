/*
 * Cuts a marked text into coloured runs and queues them as one announcement at the end of
 * ChatZMDTab.
 */
#include "model/announcements.h"

#include "core/DF/colors.h"

// "#2刘备#8大获全胜" becomes 刘备 in green and 大获全胜 in red. Anything before the first "#" is dropped. The
// character after a "#" is always taken as the colour and not shown; outside 1 to 8 it gives
// black.
void addAnnouncementToList(std::string_view text) {
    const Color colours[] = {DF::FONT_COLOR_WHITE,  DF::FONT_COLOR_GREEN,  DF::FONT_COLOR_BLUE,  DF::FONT_COLOR_PRUPLE,
                             DF::FONT_COLOR_ORANGE, DF::FONT_COLOR_GOLDEN, DF::FONT_COLOR_BLACK, DF::FONT_COLOR_RED};
    std::vector<TextRun> runs;
    for (std::size_t mark = text.find('#'); mark != std::string_view::npos;) {
        const std::size_t next = text.find('#', mark + 1);
        const std::string_view piece = text.substr(mark + 1, next == std::string_view::npos ? next : next - mark - 1);
        const int digit = piece.empty() ? 0 : piece.front() - '0';
        const Color colour = digit >= 1 && digit <= 8 ? colours[digit - 1] : DF::FONT_COLOR_BLACK;
        runs.push_back({std::string(piece.substr(std::min<std::size_t>(1, piece.size()))), colour});
        mark = next;
    }
    ChatZMDTab.push_back(std::move(runs));
}
