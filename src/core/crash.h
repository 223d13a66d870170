#pragma once

// Sends every crash report to a file of its own in the folder "crash" under the writable path, once for each place in a
// run.
void installCrashHook();
