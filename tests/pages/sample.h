#pragma once

#include <any>
#include <string>

// What the tests open a page with whose parameter says nothing by itself. Each feature has its own file in samples/:
//
//   SAMPLE(popThreeLayout) { return PopText{"恭喜主人"}; }
namespace sample {

using Make = std::any (*)();
std::any of(const std::string& page); // empty when it has none

struct Registration {
    Registration(const char* page, Make make);
};

} // namespace sample

#define SAMPLE(Page)                                                                                                   \
    static std::any sampleOf##Page();                                                                                  \
    static const sample::Registration registered##Page(#Page, sampleOf##Page);                                         \
    static std::any sampleOf##Page()
