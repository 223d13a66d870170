#include "core/MLayoutProt.h"

void MLayoutProt::clearAllGlobalEventListener() {
    for (const auto& [event, handle] : std::exchange(handles_, {})) game.off(handle);
}

void MLayoutProt::remove(std::type_index event) {
    std::erase_if(handles_, [event](const auto& entry) {
        if (entry.first != event) return false;
        game.off(entry.second);
        return true;
    });
}
