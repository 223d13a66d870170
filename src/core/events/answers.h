#pragma once

// An answer or push has been handled: screens listen through onAnswer, which compares the code.
struct ServerMsg {
    int code = 0;
    int result = 0;
};
