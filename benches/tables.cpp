// How long the tables of the login scene take to load at full size, from books and from text, beside the JSON library
// alone on the same text.
#include "engine/base/files.h"
#include "tables/CardCut.h"
#include "tables/Group.h"
#include "tables/Skill.h"
#include "tables/Stage.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <unistd.h>

namespace {

constexpr std::size_t megabyte = 1000 * 1000;

CharId numbered(std::size_t number) { return CharId(std::uint32_t("0000"_id.number() + number)); }

// The table's own rows again and again, under new IDs, until the text has the size.
template <class Row> std::string grown(const Table<Row>& table, std::size_t size) {
    std::string text = "[";
    for (std::size_t number = 0; text.size() < size;)
        for (Row row : table) {
            row.ID = numbered(number);
            text += (number++ == 0 ? "" : ",\n") + toJson(row);
        }
    return text + "]";
}

// Both forms of the four largest tables in a folder of their own, which goes with the program.
struct FullSize {
    FullSize() {
        gLBL.useBooks(false);
        texts = {grown(tb::CardCut, 5 * megabyte), grown(tb::Group, 3.3 * megabyte), grown(tb::Stage, 1.4 * megabyte),
                 grown(tb::Skill, 1.2 * megabyte)};
        std::filesystem::create_directories(folder / "src/res");
        std::filesystem::create_directories(folder / "src/books");
        for (std::size_t i = 0; i < tables.size(); ++i)
            files::write(folder / "src/res" / (tables[i]->name() + ".json"), texts[i]);
        files::addSearchPath(folder, true);
        nlohmann::json heads;
        for (TableBase* table : tables) {
            table->forget();
            files::write(folder / "src/books" / (table->name() + ".bin"), table->toBook());
            heads.push_back({{"table", table->name()}, {"protoHead", table->schema()}});
        }
        files::write(folder / "src/books/protoHeads.json", heads.dump());
    }
    ~FullSize() { std::filesystem::remove_all(folder); }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane-bench-" + std::to_string(::getpid()));
    const std::vector<TableBase*> tables{&tb::CardCut, &tb::Group, &tb::Stage, &tb::Skill};
    std::vector<std::string> texts;
};
FullSize& fullSize() {
    static FullSize files;
    return files;
}

void load(benchmark::State& state, bool books) {
    FullSize& full = fullSize();
    for (auto _ : state) {
        gLBL.reset();
        gLBL.useBooks(books);
        for (TableBase* table : full.tables) {
            table->forget();
            table->load();
            if (table->count() == 0) state.SkipWithError("a table is empty");
        }
    }
}
BENCHMARK_CAPTURE(load, books, true)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(load, text, false)->Unit(benchmark::kMillisecond);

void parseAlone(benchmark::State& state) {
    for (auto _ : state)
        for (const std::string& text : fullSize().texts) benchmark::DoNotOptimize(nlohmann::json::parse(text));
}
BENCHMARK(parseAlone)->Unit(benchmark::kMillisecond);

void lookUp(benchmark::State& state) {
    std::vector<CharId> ids;
    for (const GroupRow& row : tb::Group) ids.push_back(row.ID);
    std::size_t next = 0;
    for (auto _ : state) benchmark::DoNotOptimize(tb::Group.find(ids[next = (next + 7919) % ids.size()]));
}
BENCHMARK(lookUp);

} // namespace
