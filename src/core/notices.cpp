/*
 * Floats short texts above the page; a keyed text passes through format only when values come with
 * it.
 */
#include "core/notices.h"

#include "core/Layers.h"
#include "core/hardCoded.h"
#include "core/pages.h"

void say(const std::string& text) { pages::show("popThreeLayout", PopText{text}, Layers::toast); }

void notice(std::string_view key, const std::vector<FormatArg>& values) {
    const std::string& text = hardCoded(key);
    say(values.empty() ? text : format(text, values));
}
