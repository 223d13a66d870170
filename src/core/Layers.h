#pragma once

// What stands above what on a scene. Screens of the scene itself use lower numbers.
namespace Layers {

inline constexpr int page = 100;
inline constexpr int popup = 1000;
inline constexpr int loginFailed = 10'001;
inline constexpr int barrage = 100'000, announcement = 100'001;
inline constexpr int guide = 999'900;          // the tutorial's cover and talks
inline constexpr int dialog = 1'000'000;       // whatever curSceneAddChild shows without a number of its own
inline constexpr int news = 1'001'000;         // dialogs that come by themselves, and wait to be read
inline constexpr int touchBlocker = 1'800'000; // above all that a player could tap while something moves
inline constexpr int loadOverlay = 1'900'000;
inline constexpr int reconnection = 1'999'990;
inline constexpr int exit = 9'000'000;
inline constexpr int toast = 10'000'000;

} // namespace Layers
