#pragma once

#include "model/power.h"
#include "widgets/RisingTexts.h"
#include "widgets/StatLines.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

// Tells how the camps have grown or weakened since it was last asked: texts that rise over whatever shows.
class StrengthNews {
public:
    StrengthNews() : known_(now()) {}
    ~StrengthNews() { clear(); }
    StrengthNews(const StrengthNews&) = delete;
    StrengthNews& operator=(const StrengthNews&) = delete;

    void tell();
    void remember() { known_ = now(); } // without a word
    using RiseOf = std::function<double(Attribute)>;
    void tell(const std::string& who, StatWords words, const RiseOf& riseOf);
    void clear() { texts_->removeFromParent(); }

private:
    struct Camp {
        int cardSlot;
        std::map<Attribute, double> fighter, spirits;
    };
    static std::vector<Camp> now();

    std::vector<Camp> known_;
    Ref<RisingTexts> texts_ = make<RisingTexts>();
};

std::string nameInCamp(int camp); // "主公" for the leader, nothing for an empty camp
