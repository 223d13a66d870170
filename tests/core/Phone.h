/*
 * Takes the place of the native side for as long as it lives. Its constructor installs a bridge
 * whose parts write the game's calls into the public fields here, where a test reads them; its
 * destructor installs an empty bridge.
 */
#pragma once

#include "engine/native/bridge.h"

#include <vector>

// A phone in place of the desktop: it notes what the game asks of it.
struct Phone {
    std::vector<Notification> notifications;
    std::vector<std::string> webPages; // since the view of the web opened, each time that it was shown
    int videosResumed = 0, scriptErrors = 0;
    int targetPlatform = 4;
    std::string uuid = "phone-1";

    Phone() {
        setBridge({std::make_unique<System>(*this), makeDesktopBridge().sdk, nullptr, std::make_unique<Errors>(*this)});
    }
    ~Phone() { setBridge({}); }
    // The installed parts refer to this very object. A copy would get none of their notes, and its
    // end would take the bridge away from the first.
    Phone(const Phone&) = delete;

private:
    struct System : SystemUtil {
        explicit System(Phone& phone) : phone_(phone) {}
        // Read anew at each call, so a test may change the field after the phone is installed; the
        // same goes for uuid.
        int getTargetPlatform() const override { return phone_.targetPlatform; }
        std::string getDeviceName() const override { return "phone"; }
        std::string getResolution() const override { return "1080*2400"; }
        std::string getISPID() const override { return "1"; }
        int getNetWokType() const override { return 2; }
        std::string getVersion() const override { return "13"; }
        std::string getUUID() const override { return phone_.uuid; }
        std::string getPicturePath() const override { return ""; }
        void scheduleNotification(const Notification& one) override { phone_.notifications.push_back(one); }
        void sampleShare(const std::string&, const std::string&) override {}
        void playVideo(const std::string&) override {}
        void resumeVideo() override { ++phone_.videosResumed; }
        void openUrl(const std::string&) override {}
        void loadWebView(const std::string& url, Rect) override { phone_.webPages.push_back(url); }
        // An empty list therefore also means that no view is open.
        void removeWebView() override { phone_.webPages.clear(); }
        void exitGame() override {}
        Phone& phone_;
    };
    struct Errors : ErrorUtil {
        explicit Errors(Phone& phone) : phone_(phone) {}
        void mainScriptError() override { ++phone_.scriptErrors; }
        Phone& phone_;
    };
};
