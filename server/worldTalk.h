#pragma once

// Whether the other players say something now and then. Tests and driven games have it quiet.
inline bool worldTalks = false;
