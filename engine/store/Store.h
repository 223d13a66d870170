#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

// Small values that outlive the run: switches, the last server, what was typed. A value is safe once set() returns,
// even if the game is killed right after it. Keys may hold any text. The files are for their owner alone.
class Store {
public:
    explicit Store(std::string fileName) : fileName_(std::move(fileName)) {}

    std::string text(const std::string& key, const std::string& otherwise = {}) const;
    std::int64_t integer(const std::string& key, std::int64_t otherwise = 0) const;
    bool flag(const std::string& key, bool otherwise = false) const;
    void set(const std::string& key, const std::string& value);
    void set(const std::string& key, const char* value) { set(key, std::string(value)); }
    void set(const std::string& key, std::int64_t value);
    void set(const std::string& key, int value) { set(key, std::int64_t(value)); }
    void set(const std::string& key, bool value);
    void remove(const std::string& key);
    bool has(const std::string& key) const;
    void reset(); // closes the file; the next use opens the one under the writable path of that time

private:
    struct State;
    State& state() const;
    std::string fileName_;
    mutable std::shared_ptr<State> state_;
};

extern Store store;       // settings and the like
extern Store credentials; // what lets somebody in: never logged
