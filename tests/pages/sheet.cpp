/*
 * Draws small pictures of pages and lays them out on numbered sheets. takePicture() draws the
 * running scene once more at a small size and keeps the pixels in shots; save() cuts that list
 * into sheets, and saveSheet() builds a scene from each part and writes it as a PNG. Both drawing
 * functions make an offscreen App of their own and reset the director at the end.
 */
#include "tests/pages/sheet.h"

#include "engine/App.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <vector>

namespace sheet {
namespace {

// In the sheet's pixels, except for columns and rows.
constexpr int width = 210, columns = 6, rows = 3, gap = 8, titleHeight = 22;

struct Shot {
    std::string title;
    int height;
    std::string pixels;
};
std::vector<Shot> shots;

const char* folder() { return std::getenv("CONTACT_SHEETS"); }

// The part mustn't be empty, as a maximum is taken from it.
void saveSheet(const std::vector<Shot>& part, const std::string& file) {
    const int tallest = std::ranges::max(part, {}, &Shot::height).height;
    // All rows are as high as the tallest picture needs. The count is rounded up: 7 pictures make
    // (7 + 5) / 6 = 2 rows.
    const int rowHeight = tallest + titleHeight + gap, rowCount = (int(part.size()) + columns - 1) / columns;
    const int sheetWidth = columns * (width + gap) + gap, sheetHeight = rowCount * rowHeight + gap;
    App app({App::Show::offscreen, sheetWidth, sheetHeight});
    auto scene = make<Scene>();
    // The scene is measured in design units, so everything counted in pixels is multiplied by
    // unit.
    const double unit = Director::designWidth / sheetWidth, top = director.visibleSize().height;
    scene->add(make<ColorLayer>(Color::hex(0x303030)));
    for (std::size_t i = 0; i < part.size(); ++i) {
        const Shot& shot = part[i];
        // Picture 7 goes to column 1 of row 1, at x = 8 + 218 = 226.
        const double x = gap + int(i) % columns * (width + gap), y = gap + int(i) / columns * rowHeight;
        Label& title = scene->add(make<Label>(shot.title, 13 * unit, colors::white));
        title.setAnchor({0, 1});
        // Pixels are counted down from the top edge, the scene's y upwards from the bottom.
        title.setPosition({x * unit, top - y * unit});
        Sprite& picture = scene->add(
            make<Sprite>(Frame{make<Texture>(width, shot.height, shot.pixels), {0, 0, width, double(shot.height)}}));
        picture.setAnchor({0, 1});
        picture.setScale(unit);
        picture.setPosition({x * unit, top - (y + titleHeight) * unit});
    }
    director.push(scene);
    director.frame(0);
    app.savePicture(file);
    // The director lets go of the scene while the App still lives.
    director.reset();
}

} // namespace

bool isWanted() { return folder() != nullptr; }

void takePicture(const std::string& title) {
    // Read before the App below is made, which has a size of its own. A screen of 640 by 960 gives
    // a picture 315 high.
    const Size screen = director.visibleSize();
    const int height = int(std::lround(width * screen.height / screen.width));
    App app({App::Show::offscreen, width, height});
    director.draw(*app.canvas());
    // The pixels are kept as a copy, since the App ends with this function.
    shots.push_back({title, height, app.canvas()->pixels()});
    director.reset();
}

void save() {
    // Without pictures no folder is made. With them CONTACT_SHEETS must be set, so callers ask
    // isWanted() before they take any.
    if (shots.empty()) return;
    std::filesystem::create_directories(folder());
    constexpr std::size_t most = columns * rows;
    // 40 pictures make three sheets of 18, 18 and 4, named pages-1.png to pages-3.png.
    for (std::size_t first = 0, number = 1; first < shots.size(); first += most, ++number)
        saveSheet({shots.begin() + std::ptrdiff_t(first),
                   shots.begin() + std::ptrdiff_t(std::min(first + most, shots.size()))},
                  (std::filesystem::path(folder()) / ("pages-" + std::to_string(number) + ".png")).string());
}

} // namespace sheet
