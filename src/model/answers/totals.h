#pragma once

#include "engine/base/log.h"
#include "model/PlayerRecord.h"

#include <limits>
#include <optional>
#include <type_traits>

// How answers change the player's record: by new totals, gains and costs, and by the places that they name. What an
// answer leaves out changes nothing.
namespace answers {

template <class To, class From> void total(To& field, const std::optional<From>& value) {
    static_assert(!std::is_integral_v<To> || sizeof(To) >= sizeof(From),
                  "the message's field is wider than the record's");
    if (value) field = To(*value);
}
// Sums beyond a field's range end at its limits, whatever the server sends.
template <class To> void add(To& field, std::type_identity_t<To> value) {
    if (__builtin_add_overflow(field, value, &field))
        field = value > 0 ? std::numeric_limits<To>::max() : std::numeric_limits<To>::min();
}
template <class To> void take(To& field, std::type_identity_t<To> value) {
    if (__builtin_sub_overflow(field, value, &field))
        field = value > 0 ? std::numeric_limits<To>::min() : std::numeric_limits<To>::max();
}
template <class To, class From> void gain(To& field, const std::optional<From>& value) {
    static_assert(sizeof(To) >= sizeof(From));
    if (value) add(field, To(*value));
}
template <class To, class From> void spend(To& field, const std::optional<From>& value) {
    static_assert(sizeof(To) >= sizeof(From));
    if (value) take(field, To(*value));
}

inline void power(const CombatPower& now) {
    PlayerRecord& role = player();
    total(role.m_uiShenbing, now.uiShenbing);
    total(role.m_uiCampShenbing, now.uiCampShenbing);
    total(role.kCampPro, now.kCampPro);
}

// The place that the server names, from 0; none, with a log line, outside the list. The lists within a camp begin empty
// and grow up to their size.
template <class Place> Place* placeAt(std::vector<Place>& places, int index, int size) {
    if (index < 0 || index >= size) {
        logs::warning("there is no place " + std::to_string(index));
        return nullptr;
    }
    if (places.size() <= std::size_t(index)) places.resize(std::size_t(index) + 1);
    return &places[std::size_t(index)];
}

inline CampInfo* campAt(int index) { return placeAt(player().m_kCamp, index, int(player().m_kCamp.size())); }

} // namespace answers
