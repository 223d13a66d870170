/*
 * Ties listeners and pending answers to the life of a page, and repeats requests that could not go
 * out at once.
 */
#include "core/MLayoutProt.h"

void MLayoutProt::clearAllGlobalEventListener() {
    // The list is emptied before the first handle is released, so a nested call finds nothing to
    // release twice.
    for (const auto& [event, handle] : std::exchange(handles_, {})) game.off(handle);
}

void MLayoutProt::remove(std::type_index event) {
    std::erase_if(handles_, [event](const auto& entry) {
        if (entry.first != event) return false;
        game.off(entry.second);
        return true;
    });
}

void MLayoutProt::endAll() {
    clearAllGlobalEventListener();
    presence_ = nullptr;
}

std::weak_ptr<void> MLayoutProt::presence() {
    // Callbacks of requests hold this token weakly, so dropping it in endAll silences them.
    if (!presence_) presence_ = std::make_shared<char>();
    return presence_;
}

void MLayoutProt::keepTrying(std::string_view message, std::function<bool()> send) {
    const std::string name = "asks " + std::string(message);
    // The older clock goes before the first try, so even an immediate success leaves no earlier
    // request repeating.
    if (Node* before = self_.find(name)) before->removeFromParent();
    if (send()) return;
    // A node of its own: dialogs stop their own actions as they grow.
    Node& clock = self_.add(make<Node>());
    clock.name = name;
    clock.every(1, [this, &clock, send = std::move(send)] {
        if (self_.isShown() && send()) clock.removeFromParent();
    });
}

void MLayoutProt::soon(std::function<void()> call) { self_.after(1, std::move(call)); }

void MLayoutProt::leave() {
    if (const auto way = wayBack_) // it may end this very object
        way();
    else
        self_.removeFromParent();
}
