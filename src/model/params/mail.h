/*
 * Tells the reply screen whom to write to, by id and name.
 */
#pragma once

#include <cstdint>
#include <string>

struct MessageTo { // replyLayout
    std::uint32_t srcId = 0;
    std::string srcName{};
};
