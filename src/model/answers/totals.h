#pragma once

#include "model/PlayerRecord.h"

#include <optional>

// How an answer's amount changes the player's record. What the answer leaves out changes nothing.
namespace answers {

template <class To, class From> void total(To& field, const std::optional<From>& value) {
    if (value) field = To(*value);
}
template <class To, class From> void gain(To& field, const std::optional<From>& value) {
    if (value) field += To(*value);
}
template <class To, class From> void spend(To& field, const std::optional<From>& value) {
    if (value) field -= To(*value);
}

// The combat power that many answers bring along; each of the three may be missing.
template <class Answer> void power(const Answer& answer) {
    PlayerRecord& role = player();
    if constexpr (requires { answer.uiShenbing; }) total(role.m_uiShenbing, answer.uiShenbing);
    if constexpr (requires { answer.uiShengBing; }) total(role.m_uiShenbing, answer.uiShengBing);
    if constexpr (requires { answer.uiCampShenbing; }) total(role.m_uiCampShenbing, answer.uiCampShenbing);
    if constexpr (requires { answer.kCampPro; }) total(role.kCampPro, answer.kCampPro);
}

} // namespace answers
