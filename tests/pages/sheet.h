#pragma once

#include <string>

// The contact sheets: small pictures of what the tests open, several pages to a sheet. They are only made when the
// environment variable CONTACT_SHEETS names a folder for them.
namespace sheet {

bool isWanted();
// Of the running scene. The game that drew it can't be drawn again: each picture needs a fresh one.
void takePicture(const std::string& title);
void save(); // at the end of the run

} // namespace sheet
