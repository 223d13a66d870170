#include "widgets/growingList.h"

#include <algorithm>

namespace gameUtil {

void fillList(ListView& list, std::size_t count, MakeRow row, std::size_t atOnce) {
    constexpr std::size_t step = 8;
    const auto grow = [&list, count, row = std::move(row)](std::size_t more) {
        const std::size_t end = std::min(std::size_t(list.count()) + more, count);
        while (std::size_t(list.count()) < end) list.append(row(std::size_t(list.count())));
    };
    list.clear();
    list.setOffset(0);
    grow(atOnce);
    list.onScroll([grow](ScrollEvent event) {
        if (event == ScrollEvent::reachedBottom || event == ScrollEvent::bouncedBottom) grow(step);
    });
}

} // namespace gameUtil
