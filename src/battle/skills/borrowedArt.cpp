/*
 * Keeps a table from each piece of art to the skills that borrow it, and searches it the other way
 * round, from a skill to its art.
 */
#include "battle/skills/borrowedArt.h"

#include <algorithm>

namespace {

struct Loan {
    std::string_view art;
    std::vector<CharId> borrowers;
};
// A skill may stand in several rows: S150 gets both ty002 and ty014, in the order of the table.
const std::vector<Loan> loans{
    {"ty001", {"S240"_id, "S254"_id, "S413"_id, "S424"_id}},
    {"ty002", {"S108"_id, "S116"_id, "S150"_id, "S152"_id, "S213"_id, "S215"_id, "S221"_id}},
    {"ty004", {"S480"_id}},
    {"ty006", {"S454"_id}},
    {"ty007", {"S181"_id}},
    {"ty013", {"S033"_id, "S034"_id, "S994"_id}},
    {"ty014", {"S150"_id}},
    {"ty016", {"S128"_id}},
    {"ty018", {"S172"_id, "S488"_id}},
    {"s157", {"S133"_id, "S301"_id}},
    {"s188", {"S186"_id}},
    {"s221", {"S116"_id}},
    {"s237", {"S424"_id}},
    {"s238", {"S305"_id, "S441"_id}},
    {"s262", {"S450"_id}},
    {"s263", {"D104"_id, "S104"_id}},
    {"s437", {"S449"_id}},
    {"s453", {"S456"_id}},
    {"s477", {"S480"_id}},
    {"B004", {"BATK"_id}},
};

} // namespace

// A skill in no row gets an empty list. The views point at string literals, so they stay valid
// after the return.
std::vector<std::string_view> borrowedArt(CharId skill) {
    std::vector<std::string_view> art;
    for (const Loan& loan : loans)
        if (std::ranges::find(loan.borrowers, skill) != loan.borrowers.end()) art.push_back(loan.art);
    return art;
}
