#include "engine/base/log.h"

int main() { logs::debug("torvane"); }
