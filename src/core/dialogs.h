#pragma once

class Scene;

// Dialogs stand on their scene, above its pages: Layers::page to popup, dialog and news. Whatever the player opens is
// what the player sees next:
//
//   - as a page comes, the dialogs above it close. One that is hidden meanwhile stays, and so does news;
//   - what opens from a dialog stands in front of it, whichever of these layers it asks for.
namespace dialogs {

void closeAll(const Scene& scene);
int inFront(const Scene& scene, int z); // the layer for a dialog that asks for `z`; others get what they ask for

} // namespace dialogs
