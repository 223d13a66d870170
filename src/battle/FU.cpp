#include "battle/FU.h"

#include <algorithm>

namespace FU {
namespace {

constexpr CardActionName poses[] = {
    {"idle", "ani_ty001"},
    {"start", "ani_ty_start01", 2},
    {"start2", "ani_ty_start02", 2},
    {"back", "ani_ty_back001", 2, 3},
    {"back2", "ani_ty_back002", 2, 3},
    {"back3", "ani_ty_back003", 2, 3},
    {"knife1", "ani_ty_att001", 2},
    {"knife2", "ani_ty_att007", 2},
    {"axe", "ani_ty_att005", 2},
    {"shoot", "ani_ty_att002", 2},
    {"spellBig", "ani_ty_kill004", 1, 10},
    {"spell", "ani_ty_att003", 1, 3},
    {"throw", "ani_ty_kill005", 2, 10, 5},
    {"lance", "ani_ty_att006", 2},
    {"jumpHit", "ani_ty_kill001", 0, 4, 2},
    {"attacked1", "ani_ty_suf001"},
    {"attacked2", "ani_ty_suf002", 3, 3},
    {"attacked3", "ani_ty_suf004"},
    {"buffer1", "ani_ty_buf001"},
};

} // namespace

const CardActionName* _cardActionNames(std::string_view key) {
    const auto found = std::ranges::find(poses, key, &CardActionName::key);
    return found == std::end(poses) ? nullptr : found;
}

int getCardActionEndFrame(std::string_view key) {
    const CardActionName* pose = _cardActionNames(key);
    return pose ? pose->endFrame : 1;
}

} // namespace FU
