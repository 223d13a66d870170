#pragma once

#include <functional>
#include <string>

// Bytes that are made beside the game by the time they are needed: the pixels of pictures, above all. Who needs them
// sooner makes them himself, or waits for the one who has begun.
namespace ahead {

using Bytes = std::function<std::string()>; // to be asked once

// `make` may touch nothing that the game changes. Nobody makes what has been let go meanwhile.
Bytes begin(Bytes make);

// As long as one lives, others work beside the game; without, everything is made when it is asked for.
class Workers {
public:
    explicit Workers(int count);
    ~Workers();
    Workers(const Workers&) = delete;
    Workers& operator=(const Workers&) = delete;
};

} // namespace ahead
