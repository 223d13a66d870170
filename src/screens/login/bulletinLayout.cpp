#include "core/config.h"
#include "engine/native/bridge.h"
#include "engine/net/Network.h"
#include "engine/scene/NativeEvents.h"
#include "widgets/Screen.h"

#include <cstdlib>

// The notice board: the game's page of news, in the device's own view of the web. A desktop has none; there the board
// says the words of the page.
class bulletinLayout : public Screen {
public:
    bulletinLayout() : Screen("res/gui/daochu/tishi01_tuichu_0.json") {
        get<Widget>("btn_close").onTap([this] { close(); });
        if (hasWebView()) {
            for (const char* event : {"lr_come_to_foreground", "on_window_focus"}) // the device has taken it away
                nativeEvents.on(event, *this, [this](const NativeEvent&) { showPage(); });
            return;
        }
        network().request({.url = config.BULLETIN_URL}, *this, [this](const HttpReply& reply) {
            show(reply.status == 200 ? wordsOf(reply.body) : "告示还在路上，主公稍后再来看看吧~");
        });
    }

    void onEnter() override {
        if (Node* exit = director.running()->findNode("popExitGame")) exit->removeFromParent();
        if (hasWebView()) showPage();
    }
    void onExit() override {
        if (hasWebView()) bridge().system->removeWebView();
    }

private:
    static bool hasWebView() { return bridge().system->getTargetPlatform() != 0; }

    void showPage() {
        const double pixels = std::atof(bridge().system->getResolution().c_str()) / Director::designWidth;
        const Rect area = get<Widget>("lvw_notice").worldBox();
        const double top = director.visibleSize().height - area.top();
        bridge().system->loadWebView(config.BULLETIN_URL,
                                     {area.x * pixels, top * pixels, area.width * pixels, area.height * pixels});
    }

    // The text of a web page: its body without the marks; a paragraph is a line.
    static std::string wordsOf(std::string_view page) {
        if (const std::size_t body = page.find("<body"); body != std::string_view::npos) page.remove_prefix(body);
        std::string words;
        for (std::size_t i = 0; i < page.size(); ++i) {
            if (page[i] != '<') {
                if (page[i] != '\n' && page[i] != '\r') words += page[i];
                continue;
            }
            const std::size_t end = std::min(page.find('>', i), page.size() - 1);
            const std::string_view mark = page.substr(i, end - i);
            if (mark.starts_with("</p") || mark.starts_with("</h") || mark.starts_with("<br")) words += '\n';
            i = end;
        }
        return words;
    }

    void show(const std::string& words) {
        get<ListView>("lvw_notice").clear();
        TextStyle style{.size = 24, .color = Color::hex(0x3A2418), .wrapWidth = 480, .lineHeight = 36};
        get<ListView>("lvw_notice").append(make<Text>(words, style));
    }
};

PAGE(bulletinLayout)
