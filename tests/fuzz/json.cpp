/*
 * Checks that a record read from JSON survives being written and read again. take reads the input
 * into Everything, writes it as text, reads that text back and compares the second record's text
 * with the first's. Input that can't be read at all ends the check early and is no failure.
 */
#include "engine/base/record.h"
#include "tests/fuzz/fuzz.h"

#include <cstdlib>
#include <iostream>

namespace {

enum class Colour { none, red };

struct Inner {
    std::uint8_t small{};
    std::optional<std::string> name{};
    std::vector<std::vector<int>> rows{};
    FIELDS(small, name, rows)
};

struct Everything {
    int whole{7};
    std::int64_t wide{};
    double real{0.5};
    bool flag{true};
    std::string text{"刘备"};
    Colour colour{};
    Inner inner{};
    std::vector<Inner> list{};
    std::optional<int> maybe{};
    Columns<std::string, 1, 3> Column{};
    FIELDS(whole, wide, real, flag, text, colour, inner, list, maybe, Column)
};

} // namespace

// The second sample gives fields values of other types. In the first, 9007199254740993 is 2^53 +
// 1, which a double can't hold; in the third, whole is beyond 64 bits.
std::vector<std::string> samples() {
    return {R"({"whole":-12,"wide":9007199254740993,"real":1.25e-7,"flag":false,"text":"a\"\\\n\u0001桃","colour":1,)"
            R"("inner":{"small":200,"name":"关","rows":[[1,2],[],[3]]},"list":[{"small":1},{"name":""}],"maybe":0,)"
            R"("Column1":"x","Column3":"z"})",
            R"( { "whole" : "12" , "wide": 1e18, "real":"0.1","flag":1,"text":5,"colour":"1","inner":0,"list":{},
            "maybe":null,"Column2":[1] } )",
            "{\"text\":\"broken \xE5\x88 \xFF\",\"list\":0,\"inner\":[],\"whole\":99999999999999999999}"};
}

// Whatever could be read is written so that it reads the same again.
void take(const std::string& input) {
    const std::optional<Everything> first = fromJson<Everything>(input);
    if (!first) return;
    const std::string written = toJson(*first);
    const std::optional<Everything> second = fromJson<Everything>(written);
    // An empty second fails too: what toJson wrote must be readable.
    if (second && toJson(*second) == written) return;
    std::cout << written << "\nisn't read as it was written\n";
    std::abort();
}
