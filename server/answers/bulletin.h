#pragma once

inline constexpr const char* giftCode = "TUOFAN2026"; // the news tell it
