/*
 * Builds the desktop's Bridge and keeps the one in use. bridge() makes it at the first call unless
 * setBridge came before; setBridge destroys the former parts, so pointers to them mustn't be kept
 * across it. What the desktop can't do is left empty or reported as done.
 */
#include "engine/App.h"
#include "engine/base/bytes.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/native/DesktopKit.h"
#include "engine/scene/Director.h"
#include "engine/scene/NativeEvents.h"
#include "engine/store/Store.h"

#include <SDL.h>
#include <openssl/rand.h>
#include <sys/utsname.h>

// A desktop computer as the game's device: no carrier, no notifications, no video player, links in the user's browser.
namespace {

class DesktopSystem : public SystemUtil {
    std::string getDeviceName() const override { return SDL_GetPlatform(); }
    std::string getResolution() const override {
        const Size size = director.visibleSize();
        return std::to_string(int(size.width)) + "*" + std::to_string(int(size.height));
    }
    std::string getISPID() const override { return ""; }
    int getNetWokType() const override { return 1; }
    std::string getVersion() const override {
        utsname system{};
        return uname(&system) == 0 ? system.release : "";
    }
    std::string getUUID() const override {
        constexpr const char* key = "deviceId";
        // Drawn once and then read from the store, so the id stays the same for as long as the
        // store keeps it.
        if (!store.has(key)) {
            unsigned char random[16];
            if (RAND_bytes(random, sizeof random) != 1) throw std::runtime_error("no random bytes");
            store.set(key, bytes::md5({reinterpret_cast<char*>(random), sizeof random}));
        }
        return store.text(key);
    }
    std::string getPicturePath() const override { return files::writablePath().string(); }
    void scheduleNotification(const Notification&) override {}
    void sampleShare(const std::string&, const std::string& picture) override { logs::debug("shared " + picture); }
    // Nothing plays, so the end is reported at once; a game that waits for it would otherwise
    // stand still.
    void playVideo(const std::string&) override { nativeEvents.raise("play_video_end"); }
    void resumeVideo() override {}
    void openUrl(const std::string& url) override {
        // SDL would pass other schemes, such as file:, on to the system too.
        if (url.starts_with("https://") || url.starts_with("http://")) SDL_OpenURL(url.c_str());
    }
    void loadWebView(const std::string&, Rect) override {}
    void removeWebView() override {}
    void exitGame() override { director.end(); }
};

class WindowCapture : public CaptureScreenUtil {
    bool captureScreen(const std::string& file) override { return App::current() && App::current()->savePicture(file); }
};

Bridge current;

} // namespace

Bridge makeDesktopBridge() {
    return {std::make_unique<DesktopSystem>(), std::make_unique<DesktopKit>(), std::make_unique<WindowCapture>(),
            nullptr};
}

Bridge& bridge() {
    // A bridge without a system counts as none and is replaced as a whole, its other parts
    // included.
    if (!current.system) current = makeDesktopBridge();
    return current;
}
void setBridge(Bridge bridge) { current = std::move(bridge); }
