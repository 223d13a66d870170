/*
 * Gathers the descriptions of messages in one list as their entries are constructed, and finds
 * them by name or by either code.
 */
#include "core/Message.h"

#include <algorithm>
#include <unordered_map>

namespace catalogue {

static std::vector<MessageInfo>& messages() {
    static std::vector<MessageInfo> all; // filled before main() begins
    return all;
}

Entry::Entry(const MessageInfo& message) { messages().push_back(message); }
const std::vector<MessageInfo>& all() { return messages(); }

const MessageInfo& byName(std::string_view name) {
    const auto found = std::ranges::find(all(), name, &MessageInfo::name);
    if (found == all().end()) throw std::logic_error("no message is called " + std::string(name));
    return *found;
}

namespace {
// Each of the two codes gets an index of its own, built at its first lookup. It points into the
// list, so no entry may be added after that.
template <int MessageInfo::*Code> const MessageInfo* find(int code) {
    static const std::unordered_map<int, const MessageInfo*> index = [] {
        std::unordered_map<int, const MessageInfo*> map;
        // When messages share a code, the first one listed wins.
        for (const MessageInfo& message : all()) map.try_emplace(message.*Code, &message);
        return map;
    }();
    const auto found = index.find(code);
    return found == index.end() ? nullptr : found->second;
}
} // namespace

const MessageInfo* byAnswer(int code) { return find<&MessageInfo::answer>(code); }
// Unsent messages share this code, so a lookup would return an arbitrary one of them.
const MessageInfo* byRequest(int code) { return code == never ? nullptr : find<&MessageInfo::request>(code); }

} // namespace catalogue
