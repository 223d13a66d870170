#pragma once

#include "engine/base/files.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

// Which columns of the tables the game heeds. People who edit rows trust that a column does what it is called, so one
// that no rule reads is named, unless its row struct says why:
//
//   int NeedGold{}; // unread: ranks cost no gold       nobody reads it
//   int Priority{}; // shown: the order in the shop     screens alone do; texts may go without
//
// On a line of its own such a remark counts for the whole row. Columns that are empty in all rows promise nothing.
//
// Readers are found in the sources' text: `.Price` belongs to the row whose variable, table or function stands before
// it, else to the row that was named last among those with such a column.
class ColumnReaders {
public:
    ColumnReaders() {
        const std::filesystem::path root = files::find("src/tables/Table.h").value().parent_path().parent_path() / "..";
        for (const auto& file : std::filesystem::directory_iterator(root / "src/tables"))
            if (file.path().extension() == ".h") addRow(files::readFile(file).value());
        std::vector<std::pair<std::string, std::string>> sources;
        for (const char* folder : {"src", "server", "art"})
            for (const auto& file : std::filesystem::recursive_directory_iterator(root / folder)) {
                const std::string name = std::filesystem::relative(file, root).generic_string();
                if ((name.ends_with(".h") || name.ends_with(".cpp")) && !judgesRows(name))
                    sources.emplace_back(name, files::readFile(file).value());
            }
        for (const auto& [name, text] : sources)
            if (name.ends_with(".h")) learnDeclared(text);
        for (const auto& [name, text] : sources) read(text, isScreen(name));
    }

    std::vector<std::string> faults() const {
        std::vector<std::string> faults;
        for (const auto& [name, row] : rows_)
            for (const auto& [column, about] : row.columns) {
                if (column == "ID" || !isFilled(row, column)) continue;
                const bool isUnread = !about.isRuled && !about.isShown;
                const bool isOnlyShown = !isUnread && !about.isRuled && !about.isText;
                const auto complain = [&faults, place = row.table + ", column " + column](const char* what) {
                    faults.push_back(place + ": " + what);
                };
                if (isUnread && about.remark != Remark::unread) complain("nobody reads it");
                if (isOnlyShown && about.remark != Remark::shown) complain("only screens read it");
                if (!isUnread && about.remark == Remark::unread) complain("it is read, though its row says it isn't");
                if (about.isRuled && about.remark == Remark::shown) complain("it is more than shown");
            }
        return faults;
    }

private:
    enum class Remark { none, unread, shown };
    struct Column {
        Remark remark{};
        bool isText = false, isRuled = false, isShown = false;
    };
    struct Row {
        std::string table{};
        std::map<std::string, Column> columns{};
    };
    struct Word {
        std::string text{}, before{}; // what stands between it and the last one, without blanks
    };
    using Names = std::map<std::string, std::string>; // of variables and functions, with their rows

    // The tools that check and play the tables read all of them.
    static bool judgesRows(std::string_view file) {
        return file.starts_with("src/tables/") || file.starts_with("src/drive/") || file == "src/model/sources.cpp";
    }
    static bool isScreen(std::string_view file) {
        return std::ranges::any_of(
            std::initializer_list<const char*>{"src/screens/", "src/widgets/", "src/battle/", "art/"},
            [&](const char* floor) { return file.starts_with(floor); });
    }
    static bool isFilled(const Row& row, const std::string& column) { // rows leave out what is 0 or empty
        const std::string text = files::read("src/res/" + row.table + ".json").value_or("");
        for (std::size_t at = text.find('"' + column); at != std::string::npos; at = text.find('"' + column, at + 1))
            if (text[text.find_first_not_of("0123456789", at + 1 + column.size())] == '"') return true;
        return false;
    }

    static std::vector<Word> wordsOf(std::string_view text) {
        const auto isLetter = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; };
        std::vector<Word> words;
        std::string between;
        for (std::size_t i = 0; i < text.size(); ++i) {
            if (text.substr(i, 2) == "//") {
                i = std::min(text.find('\n', i), text.size());
            } else if (text[i] == '"') {
                while (++i < text.size() && text[i] != '"') i += text[i] == '\\';
                between += '"';
            } else if (isLetter(text[i])) {
                const std::size_t end = std::find_if_not(text.begin() + i, text.end(), isLetter) - text.begin();
                words.push_back({std::string(text.substr(i, end - i)), std::move(between)});
                between.clear();
                i = end - 1;
            } else if (!std::isspace(static_cast<unsigned char>(text[i]))) {
                between += text[i];
            }
        }
        return words;
    }

    // ---- the rows -------------------------------------------------------------------------------------------------

    // struct MallRow { ... FIELDS(...) }; and below it its table and the indexes of that.
    void addRow(const std::string& header) {
        const std::size_t begin = header.find("Row {\n"), end = header.find("\n};", begin);
        const std::size_t fields = header.find("FIELDS(", begin);
        if (begin == std::string::npos || fields == std::string::npos) return;
        const std::size_t nameAt = header.rfind(' ', begin) + 1;
        const std::string name = header.substr(nameAt, begin + 3 - nameAt);
        Row& row = rows_[name];
        for (const Word& column : wordsOf(header.substr(fields + 7, header.find(')', fields) - fields - 7)))
            row.columns[column.text];
        std::istringstream lines(header.substr(begin, fields - begin));
        for (std::string line; std::getline(lines, line);) addRemark(row, line);
        for (const Word& word : wordsOf(header.substr(header.find(')', fields), end - header.find(')', fields))))
            if (const auto column = row.columns.find(word.text); column != row.columns.end())
                column->second.isRuled = true; // by a function of the row

        const std::vector<Word> words = wordsOf(header.substr(end));
        for (std::size_t i = 0; i + 1 < words.size(); ++i) {
            if (words[i].text == name && words[i + 1].before == ">") {
                rows_[name].table = header.substr(header.find("{\"", end) + 2);
                row.table.resize(row.table.find('"'));
                tables_[words[i + 1].text] = name;
            }
            if (words[i].text == "Index") tables_[words[i + 1].text] = name;
            if (words[i].text == name && words[i + 1].before == "::") row.columns[words[i + 1].text].isRuled = true;
        }
    }

    static void addRemark(Row& row, const std::string& line) {
        const std::size_t comment = std::min(line.find("//"), line.size());
        const std::string_view about = std::string_view(line).substr(comment);
        const Remark remark = about.starts_with("// unread: ")  ? Remark::unread
                              : about.starts_with("// shown: ") ? Remark::shown
                                                                : Remark::none;
        const std::vector<Word> code = wordsOf(line.substr(0, comment));
        for (auto& [name, column] : row.columns) {
            const bool isHere = std::ranges::count(code, name, &Word::text) > 0;
            if (isHere) column.isText = std::ranges::count(code, "string", &Word::text) > 0;
            if (remark != Remark::none && (isHere || code.empty())) column.remark = remark;
        }
    }

    // ---- the readers ----------------------------------------------------------------------------------------------

    // The row that a word stands for: MallRow, tb::Mall, or what is known to hold one.
    std::string rowOf(const std::vector<Word>& words, std::size_t i, const Names& known) const {
        const Word& word = words[i];
        if (rows_.contains(word.text)) return word.text;
        const bool isTable = word.before == "::" && i > 0 && words[i - 1].text == "tb";
        if (!isTable && word.before.ends_with("::")) return {};
        const Names& names = isTable ? tables_ : known;
        const auto found = names.find(word.text);
        return found == names.end() ? "" : found->second;
    }

    // `const MallRow& goods`, `std::vector<const MallRow*> offers` and `auto* goods = tb::Mall.find(id)` name what
    // holds a row; so do functions that give one.
    void learn(const std::vector<Word>& words, std::size_t i, Names& known) const {
        std::size_t type = i - 1;
        while (type > 0 && words[type].text == "const") --type;
        const bool follows = words[i].before.find_first_not_of("&*>") == std::string::npos;
        if (follows && rows_.contains(words[type].text)) known[words[i].text] = words[type].text;
        if (!follows || words[type].text != "auto") return;
        known.erase(words[i].text);
        for (std::size_t next = i + 1; next < words.size(); ++next) {
            if (words[next].before.find_first_of(";{}") != std::string::npos) return;
            if (const std::string row = rowOf(words, next, known); !row.empty()) {
                known[words[i].text] = row;
                return;
            }
        }
    }

    // What headers declare is known everywhere: functions, and members by their last letter.
    void learnDeclared(const std::string& header) {
        const std::vector<Word> words = wordsOf(header);
        Names declared;
        for (std::size_t i = 1; i < words.size(); ++i) learn(words, i, declared);
        for (std::size_t i = 0; i + 1 < words.size(); ++i)
            if (const auto found = declared.find(words[i].text);
                found != declared.end() && (words[i + 1].before.starts_with("(") || words[i].text.ends_with("_")))
                everywhere_.insert(*found);
    }

    void read(const std::string& source, bool isScreen) {
        const std::vector<Word> words = wordsOf(source);
        Names known = everywhere_;
        std::vector<std::string> named, ofTemplates; // rows, the last one last; columns of any row that is named
        const auto reads = [&](const std::string& row, const std::string& column) {
            const auto found = rows_[row].columns.find(column);
            if (found == rows_[row].columns.end()) return false;
            (isScreen ? found->second.isShown : found->second.isRuled) = true;
            return true;
        };
        for (std::size_t i = 1; i < words.size(); ++i) {
            const std::string &word = words[i].text, &before = words[i].before;
            const std::string& owner = words[i - 1].text;
            if (before.ends_with(".") || before.ends_with("->") || before.ends_with("::")) {
                const bool isDirect = before == "." || before == "->" || before == "::";
                const std::string row = isDirect ? rowOf(words, i - 1, known) : "";
                if (owner == "answer" || owner == "request") continue; // their fields are called like columns
                if (isDirect && owner == "Row")
                    ofTemplates.push_back(word);
                else if (row.empty() || !reads(row, word))
                    std::ranges::find_if(named.rbegin(), named.rend(), [&](auto& each) { return reads(each, word); });
            }
            learn(words, i, known);
            if (const std::string row = rowOf(words, i, known); !row.empty()) {
                std::erase(named, row);
                named.push_back(row);
            }
        }
        for (const std::string& column : ofTemplates)
            for (const std::string& row : named) reads(row, column);
    }

    std::map<std::string, Row> rows_;
    Names tables_, everywhere_;
};
