#pragma once

#include "engine/base/geometry.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

// What only the device can do. Each build for a platform brings its own; the desktop's stands in
// engine/native/desktop.cpp, and tests bring theirs through setBridge.
struct Notification {
    int id = 0;
    std::string title, key, ticker, body;
    std::int64_t now = 0, delay = 0, interval = 0; // milliseconds; the delay may be negative: the time has passed today
};

class SystemUtil {
public:
    virtual ~SystemUtil() = default;
    virtual int getTargetPlatform() const { return 0; } // 0 a desktop, 1 iOS, 4 Android
    virtual std::string getDeviceName() const = 0;
    virtual std::string getResolution() const = 0;
    virtual std::string getISPID() const = 0;
    virtual int getNetWokType() const = 0; // 1: wireless
    virtual std::string getVersion() const = 0;
    virtual std::string getUUID() const = 0; // the same for every run on this device
    virtual std::string getPicturePath() const = 0;
    virtual void scheduleNotification(const Notification& notification) = 0;
    virtual void sampleShare(const std::string& text, const std::string& picture) = 0;
    virtual void playVideo(const std::string& name) = 0; // its end comes as the native event "play_video_end"
    virtual void resumeVideo() = 0;
    virtual void openUrl(const std::string& url) = 0;
    virtual void loadWebView(const std::string& url, Rect pixels) = 0; // again: in place of the first
    virtual void removeWebView() = 0;
    virtual void exitGame() = 0;
};

// The distribution channel's kit. What it finds out comes back as native events: "login_data_refesh", "pay_success",
// "pay_failure", "pay_give_up".
class SDKUtil {
public:
    virtual ~SDKUtil() = default;
    virtual void openLogin() = 0;
    virtual void openLogOut() = 0;
    virtual bool checkMobileIsBind() const = 0;
    virtual void openBindAccount() = 0;
    virtual std::string getLoginInfo() const = 0; // JSON
    virtual void submitExtendData(const std::string& json) = 0;
    virtual void payment(const std::string& json) = 0;
};

class CaptureScreenUtil {
public:
    virtual ~CaptureScreenUtil() = default;
    virtual bool captureScreen(const std::string& file) = 0; // the picture of the frame drawn last
};

class ErrorUtil {
public:
    virtual ~ErrorUtil() = default;
    virtual void mainScriptError() = 0;
};

struct Bridge {
    std::unique_ptr<SystemUtil> system;
    std::unique_ptr<SDKUtil> sdk;
    std::unique_ptr<CaptureScreenUtil> capture;
    std::unique_ptr<ErrorUtil> error; // may be missing
};
Bridge& bridge();
void setBridge(Bridge bridge);
Bridge makeDesktopBridge();
