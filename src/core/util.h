#pragma once

#include "engine/base/random.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

// Small helpers without a home of their own.
namespace util {

std::string timeFmt(std::int64_t seconds); // 01:05:09; hours go on beyond 24

// Sorts by several keys, each a member or a function, the first one deciding; what is equal in all keeps its order:
//   util::powerSort(cards, util::falling(&CardInfo::quality), util::rising(&CardInfo::slot));
template <class Key> struct SortKey {
    Key key;
    bool isAscending;
};
template <class Key> SortKey<Key> rising(Key key) { return {key, true}; }
template <class Key> SortKey<Key> falling(Key key) { return {key, false}; }

template <class Item, class... Keys> void powerSort(std::vector<Item>& list, const SortKey<Keys>&... keys) {
    std::stable_sort(list.begin(), list.end(), [&](const Item& a, const Item& b) {
        int order = 0;
        const auto compare = [&](const auto& by) {
            const auto& left = std::invoke(by.key, a);
            const auto& right = std::invoke(by.key, b);
            order = left < right ? -1 : right < left ? 1 : 0;
            if (!by.isAscending) order = -order;
            return order != 0;
        };
        (void)(compare(keys) || ...);
        return order < 0;
    });
}

template <class Item> void randomTable(std::vector<Item>& list) {
    for (std::size_t i = list.size(); i > 1; --i)
        std::swap(list[i - 1], list[std::size_t(chance::between(0, int(i) - 1))]);
}

} // namespace util
