/*
 * Reads the text files of the interface into one map on the first lookup and answers from it
 * afterwards. Both lookups share that map.
 */
#include "core/hardCoded.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/record.h"

#include <map>

namespace {

struct Text {
    std::string key{}, text{};
    FIELDS(key, text)
};
using Texts = std::map<std::string, std::string, std::less<>>;

void readTexts(const std::string& file, Texts& texts) {
    const auto list = fromJson<std::vector<Text>>(files::read(file).value_or(""));
    if (!list) {
        logs::warning("the texts of " + file + " can't be read");
        // Nothing of an unreadable list was stored, so reading anew starts clean; it ends when
        // fallBack says false.
        if (files::fallBack(file)) readTexts(file, texts);
        return;
    }
    // The first text of a key wins, and later ones are only logged.
    for (const Text& entry : *list)
        if (!texts.try_emplace(entry.key, entry.text).second)
            logs::warning(file + " has the text " + entry.key + " once more");
}

Texts readAll() {
    Texts texts;
    for (const std::string& file : files::namesIn("src/texts")) readTexts(file, texts);
    return texts;
}

Texts& texts() {
    static Texts texts = readAll();
    return texts;
}

} // namespace

const std::string* findText(std::string_view key) {
    const auto found = texts().find(key);
    return found == texts().end() ? nullptr : &found->second;
}

const std::string& hardCoded(std::string_view key) {
    if (const std::string* text = findText(key)) return *text;
    logs::warning("there is no text " + std::string(key));
    // Stores the key as its own text, so the returned reference stays valid and the warning comes
    // once. From then on findText finds it too.
    return texts().try_emplace(std::string(key), key).first->second;
}
