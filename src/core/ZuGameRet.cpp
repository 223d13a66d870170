/*
 * Finds the text of a result code under its decimal form, with one fixed text for codes that have
 * none.
 */
#include "core/ZuGameRet.h"

#include "core/hardCoded.h"
#include "core/notices.h"

const std::string& resultText(int result) {
    const std::string* text = findText(std::to_string(result));
    return text ? *text : hardCoded("HARDMSG_0078");
}

void showResult(int result) {
    if (result != noAnswer) say(resultText(result));
}
