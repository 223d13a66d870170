/*
 * Lists six attachments, each of another kind.
 */
#include "model/rewards.h"
#include "tests/pages/sample.h"

SAMPLE(mailReward) {
    using enum DF::MAILATTACHTYPE;
    // Stamina, diamonds, gold and camp experience have no id, so theirs is 0; the item and the
    // card give theirs as plain numbers.
    return std::vector<Attachment>{{SAT_STAMINA_GIFT, 0, 20},
                                   {SAT_DIAMOND_GIFT, 0, 100},
                                   {SAT_GOLD_GIFT, 0, 250'000},
                                   {SAT_CAMP_EXP_GIFT, 0, 5000},
                                   {SAT_ITEM_GIFT, "I040"_id.number(), 10},
                                   {SAT_CARD_GIFT, "H001"_id.number(), 2}};
}
