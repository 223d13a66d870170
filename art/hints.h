#pragma once

#include <algorithm>
#include <span>
#include <string_view>

// What words in a name, parted by blanks, mean for its picture. The first that fits counts.
//
//   constexpr Hint<const char*> beasts[] = {{"boar", "猪 象"}, {"bear", "熊"}};
//   hinted<const char*>("香猪王", beasts, "soldier") // "boar"
template <class T> struct Hint {
    T means;
    std::string_view words;
};

template <class T> T hinted(std::string_view name, std::span<const Hint<T>> hints, T otherwise) {
    for (const Hint<T>& hint : hints)
        for (std::string_view words = hint.words; !words.empty();) {
            const std::string_view word = words.substr(0, words.find(' '));
            if (name.find(word) != name.npos) return hint.means;
            words.remove_prefix(std::min(word.size() + 1, words.size()));
        }
    return otherwise;
}
