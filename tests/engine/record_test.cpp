/*
 * Checks that JSON text is read into structs whose members are named in FIELDS, and that such
 * structs are written back as text. A value of another kind is converted where it can be;
 * otherwise a plain field keeps its initial value and an optional stays empty. Text that breaks
 * off in the middle gives no struct at all.
 */
#include "engine/base/record.h"

#include <gtest/gtest.h>

namespace {

struct Row {
    std::uint32_t id{};
    std::string name{};
    std::vector<int> list{7};
    std::optional<int> stamina{};
    Columns<int, 1, 3> Price{};
    bool open{};
    std::uint8_t small{5};
    FIELDS(id, name, list, stamina, Price, open, small)
};

TEST(Record, ReadsWhatServersReallySend) {
    const auto row = fromJson<Row>(
        R"({"id":"4294967295","name":12,"list":0,"stamina":"7","Price2":2.0,"open":1,"small":300,"more":{}})");
    ASSERT_TRUE(row);
    EXPECT_EQ(row->id, 4294967295u);
    EXPECT_EQ(row->name, "12");
    EXPECT_TRUE(row->list.empty());
    EXPECT_EQ(row->stamina, 7);
    EXPECT_EQ(row->Price[2], 2);
    EXPECT_TRUE(row->open);
    EXPECT_EQ(row->small, 5) << "a number out of range keeps the initial value";
    // Columns<int, 1, 3> is indexed from 1 to 3, like the keys Price1 to Price3, so 4 throws.
    EXPECT_THROW(row->Price[4], std::out_of_range);
}

struct Sums {
    std::optional<std::int64_t> wide{}, longText{};
    std::optional<int> narrow{}, wrong{}, number{}, none{};
    std::optional<std::string> text{};
    std::optional<std::vector<int>> list{}, noList{};
    std::optional<Row> row{};
    std::optional<bool> open{};
    FIELDS(wide, longText, narrow, wrong, number, none, text, list, noList, row, open)
};

TEST(Record, WhatCannotBeReadStaysAbsent) {
    const auto sums = fromJson<Sums>(
        R"({"wide":5000000000,"longText":"9007199254740993","narrow":5000000000,"wrong":"many","number":"0","none":null,"text":[],"list":{},
            "noList":"many","row":0,"open":false})");
    ASSERT_TRUE(sums);
    EXPECT_EQ(sums->wide, 5'000'000'000);
    // This is 2^53 + 1, which a double would round to an even neighbour, so the digits must go
    // straight into the integer.
    EXPECT_EQ(sums->longText, 9'007'199'254'740'993) << "more digits than a fraction keeps";
    EXPECT_EQ(sums->number, 0);
    EXPECT_EQ(sums->open, false);
    EXPECT_TRUE(sums->list && sums->list->empty());
    EXPECT_FALSE(sums->narrow || sums->wrong || sums->none || sums->text || sums->noList || sums->row);
}

TEST(Record, WritesTheFormOfTheWire) {
    Row row{.id = 12, .name = "a\"\\\n刘备", .list = {1, 2, 3}};
    row.Price[1] = 3;
    // Keys come out in byte order, capitals first, and the empty stamina is left out.
    EXPECT_EQ(
        toJson(row),
        R"({"Price1":3,"Price2":0,"Price3":0,"id":12,"list":[1,2,3],"name":"a\"\\\n刘备","open":false,"small":5})");
    row.list.clear();
    // An empty list is written as an object; the reader takes {} for an empty list too.
    EXPECT_NE(toJson(row).find("\"list\":{}"), std::string::npos);
    EXPECT_EQ(toJson(std::vector<double>{0.5, 3, 1e6, 1.0 / 3}), "[0.5,3,1000000,0.33333333333333]");
}

TEST(Record, BrokenCharactersDoNotCostTheMessage) {
    // E5 opens a UTF-8 character of three bytes, and only two are there.
    const auto row = fromJson<Row>("{\"id\":3,\"name\":\"\xE5\x88\"}");
    ASSERT_TRUE(row);
    EXPECT_EQ(row->id, 3u);
    EXPECT_FALSE(fromJson<Row>("{\"id\":"));
}

} // namespace
