#include "tables/book.h"

#include "tables/Stage.h"
#include "tests/fuzz/fuzz.h"

#include <algorithm>
#include <array>

// A book and its schema in one input: the schema's text, a zero byte, the rows. The rows are sealed after they were
// damaged, or the checksum would keep nearly all of them from the decoder.
std::vector<std::string> samples() {
    const std::string schema = tb::Stage.schema();
    StageRow row;
    row.ID = "N001"_id;
    row.StageName = "桃园";
    row.Group = {"G001"_id, "G002"_id};
    row.Gold = -5;
    book::Writer writer;
    writer.unsignedNumber(3);
    for (int n = 0; n < 3; ++n)
        for (const book::Column& column : book::columnsOf<StageRow>())
            column.write(writer, reinterpret_cast<const char*>(&row) + column.at);
    return {
        schema + '\0' + writer.bytes,
        std::string("# a comment\n.Unit {\n ID 0 : integer\n Gold 3 : number\n Desc 2 : string\n Group 1 : *integer\n"
                    " Old 4 : boolean }\n.StageBook { Stage 0 : *Unit(ID) }") +
            '\0' + std::string("\1\2\1\4\1a12345678\1", 15)};
}

// Whatever doesn't hold together ends as a BadBook; anything else that is thrown ends the run.
void take(const std::string& input) {
    const std::size_t end = std::min(input.find('\0'), input.size());
    const std::string schema = input.substr(0, end), rows = input.substr(std::min(end + 1, input.size()));
    for (const std::string& bytes : std::array{rows, book::sealed(rows)}) {
        try {
            book::Decoder decoder("Stage", schema, bytes, book::columnsOf<StageRow>());
            for (std::size_t left = decoder.count(); left > 0; --left) {
                StageRow row;
                decoder.row(&row);
            }
            decoder.finish();
        } catch (const book::BadBook&) {
        }
    }
}
