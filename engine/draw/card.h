#pragma once

// What lies on the graphics card is freed by the canvas that put it there, and between frames: an object may go at any
// time, also after its canvas.
namespace card {
enum class Thing { texture, program };
void forget(Thing thing, unsigned id, int context);
} // namespace card
