#include "core/JsonNet.h"
#include "tests/fuzz/fuzz.h"

#include <cstdlib>

std::vector<std::string> samples() {
    const std::string beat = JsonNet::frame(R"({"type":24577,"result":0})");
    const std::string name = JsonNet::frame(R"({"type":25150,"result":0,"name":"关羽"})");
    return {beat + name, name + beat + beat, std::string(2, '\0') + name, JsonNet::frame(std::string(200'000, 'a'))};
}

namespace {

// What the link hands on when the stream arrives in pieces of this size.
std::vector<std::string> textsOf(const std::string& stream, std::size_t piece) {
    std::vector<std::string> texts;
    Frames frames;
    for (std::size_t at = 0; at < stream.size(); at += piece) {
        frames.add(stream.substr(at, piece));
        for (std::string text; frames.next(text);) texts.push_back(text);
    }
    return texts;
}

} // namespace

// However a stream is cut, it holds the same messages.
void take(const std::string& input) {
    if (textsOf(input, input.size() + 1) != textsOf(input, 3)) std::abort();
}
