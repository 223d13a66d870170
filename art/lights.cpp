/*
 * Writes the kind, colour and size of a small picture into a name and reads them back, so that the
 * name alone is enough to paint it. Both directions must keep the same prefix and order of parts.
 */
#include "art/lights.h"

#include "engine/base/colorText.h"
#include "engine/base/log.h"

#include <algorithm>
#include <charconv>

static constexpr std::string_view lightPrefix = "standin:";

std::string lightName(const std::string& kind, Color color, int size) {
    return std::string(lightPrefix) + kind + ":" + digitsOf(color) + ":" + std::to_string(size);
}

std::optional<Painting> lightIn(std::string_view name) {
    if (!name.starts_with(lightPrefix)) return std::nullopt;
    std::string_view rest = name.substr(lightPrefix.size());
    // Cuts off the part before the next colon. When the text runs out it gives empty strings
    // instead of reading past the end.
    const auto next = [&rest] {
        const std::size_t end = std::min(rest.find(':'), rest.size());
        const std::string part(rest.substr(0, end));
        rest.remove_prefix(std::min(end + 1, rest.size()));
        return part;
    };
    Painting light{.kind = next()};
    constexpr std::string_view glyph = "glyph"; // with its character
    // "glyph火" becomes the kind "glyph" with the label "火".
    if (light.kind.starts_with(glyph)) {
        light.label = light.kind.substr(glyph.size());
        light.kind = glyph;
    }
    const auto color = colorIn("#" + next());
    std::from_chars(rest.data(), rest.data() + rest.size(), light.width);
    constexpr int largest = 2000;
    if (!color || light.width <= 0 || light.width > largest || !isPaintingKind(light.kind)) {
        logs::warning("nobody can make the light " + std::string(name));
        return std::nullopt;
    }
    light.height = light.width;
    light.ground = *color;
    return light;
}
