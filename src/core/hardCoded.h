#pragma once

#include <string>
#include <string_view>

// A text of the interface by its key: hardCoded("HARDMSG_0035") is "您的钻石不足". They stand in src/texts/, a file for
// each feature; texts with %d and %s slots are filled by `format`. An unknown key shows itself and is logged.
const std::string& hardCoded(std::string_view key);
const std::string* findText(std::string_view key); // none when there is no such text
