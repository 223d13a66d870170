/*
 * Builds the typing fields of the account forms and tests passwords: the length counts bytes, from
 * 6 to 20 inclusive, and verifyPassword must agree as well.
 */
#include "screens/login/accountForm.h"

#include "model/gates.h"

namespace accountForm {

EditBox& field(Widget& frame, Secret secret, const std::string& placeholder) {
    EditBox& box = frame.add(make<EditBox>(frame.size(), TextStyle{.size = 24, .color = Color::hex(0x3A2418)}));
    box.setAnchor({0, 0});
    box.setPosition({0, 0});
    box.setPassword(secret == Secret::yes);
    box.setPlaceholder(placeholder);
    return box;
}

bool isPassword(const std::string& password) {
    return password.size() >= 6 && password.size() <= 20 && verifyPassword(password);
}

} // namespace accountForm
