/*
 * Builds a rig figure with its bones, movements and picture names from the description of a
 * strike. A Painter settles the element's parts and the emblem, then makes one movement after
 * another: throwParts() and its siblings turn shapes into tracks, keys() gives a thrown piece its
 * keyframes, and picture() gathers the names of the lights they show. The movements share one
 * random generator, so an extra draw or a reordered move changes the look of what follows. The
 * bones receive the picture list last, when it is complete.
 */
#include "art/strikes.h"

#include "art/emblems.h"
#include "art/lights.h"
#include "engine/base/utf8.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <random>
#include <utility>

namespace {

enum Motion { flash, cut, scatter, rise, fall, ripple, spin, gather, appear };

// `size` is a fraction of the Painter's size_. `shape` is borrowed, from a literal or from the
// Painter's emblem_, so a Part must not outlive that string.
struct Part { // `count` pieces of one shape; the seed adds some
    const char* shape;
    Motion motion;
    int count;
    double size;
    int begin = 0; // frame
};

// The shape of an entry's first part also serves casts, fields, reaches and pieces, so the order
// matters. Shapes of `scatter` parts are replaced with the emblem by make(); their count, size and
// start stay. Unknown elements fall back on "blade", so that entry must exist.
const std::map<std::string, std::vector<Part>, std::less<>> blows{
    {"blade", {{"slash", cut, 2, 1.5}, {"shard", scatter, 5, 0.3, 1}, {"glow", flash, 1, 1}}},
    {"earth", {{"ring", ripple, 2, 1.3}, {"shard", scatter, 7, 0.45}, {"cloud", rise, 3, 0.7, 1}}},
    {"spear",
     {{"star", flash, 1, 0.7}, {"slash", cut, 1, 1.5}, {"shard", scatter, 5, 0.3, 1}, {"ring", ripple, 1, 0.9}}},
    {"wind", {{"slash", spin, 4, 1.1}, {"ring", ripple, 1, 1.2}, {"petal", scatter, 4, 0.2}}},
    {"thunder",
     {{"bolt", fall, 2, 1.7}, {"glow", flash, 1, 1.2, 2}, {"ring", ripple, 1, 1.2, 2}, {"shard", scatter, 4, 0.25, 2}}},
    {"fire", {{"flame", rise, 4, 0.8}, {"glow", flash, 1, 1.3}, {"flame", scatter, 3, 0.4, 2}}},
    {"water", {{"ring", ripple, 3, 1.4}, {"shard", scatter, 6, 0.4, 1}, {"streak", fall, 2, 0.9}}},
    {"poison", {{"cloud", rise, 5, 0.8}, {"petal", scatter, 5, 0.25, 1}, {"ring", ripple, 1, 1}}},
    {"charm", {{"rays", spin, 1, 1.6}, {"ring", spin, 1, 1.1}, {"petal", fall, 6, 0.25}}},
    {"shadow", {{"cloud", gather, 5, 0.9}, {"slash", cut, 2, 1.5, 3}, {"ring", ripple, 1, 1.1, 3}}},
    {"holy", {{"rays", spin, 1, 1.8}, {"streak", rise, 4, 0.7}, {"glow", flash, 1, 1.2}}},
};

const std::map<std::string, const char*, std::less<>> emblemsOf{
    {"blade", "sword"},  {"earth", "rock"},   {"spear", "spear"}, {"wind", "whirl"},
    {"thunder", "bolt"}, {"fire", "flame"},   {"water", "wave"},  {"poison", "bee"},
    {"charm", "flower"}, {"shadow", "ghost"}, {"holy", "star"},
};

// The numbered bones are "0" to "13". When they run short, the end of a blow's list loses out:
// earth can ask for 2 + 9 + 5 = 16 pieces, and then the last two clouds are left out.
constexpr std::size_t most = 14;        // pieces at a time
constexpr const char* upright = "sign"; // the bone of what has a head and feet; weapons point where they strike
constexpr const char* solid = "thing";  // and of what flies: it is seen before bright cards, too
constexpr std::string_view pointed[]{"sword", "spear", "shaft", "axe", "hammer", "feather", "shard"};

// Goes by prefix, so "zs02" is a cast like "zs"; the empty name and the "mb" family are blows.
const char* shapeOf(std::string_view name) {
    return name.starts_with("zs") ? "cast" : name.starts_with("tsw") ? "flight" : "blow";
}

class Painter {
public:
    // z rises with the number, so later pieces lie over earlier ones, and the three named bones
    // share the top place. The strike is kept by reference and must outlive the Painter.
    explicit Painter(const Strike& strike) : strike_(strike), random_(strike.seed), size_(strike.size) {
        for (std::size_t i = 0; i < most; ++i) figure_.bones.push_back({.name = std::to_string(i), .z = int(i)});
        for (const char* name : {upright, solid, "word"}) figure_.bones.push_back({.name = name, .z = int(most)});
    }

    // Good for one call, since the figure is moved out at the end. blow_ is a copy, so putting the
    // emblem into it leaves the table as it is; emblem_ must be settled before that loop takes
    // pointers into it.
    RigFigure make() {
        figure_.name = strike_.name;
        figure_.width = figure_.height = size_;
        const auto found = blows.find(strike_.element);
        blow_ = found == blows.end() ? blows.at("blade") : found->second;
        const auto own = emblemsOf.find(strike_.element);
        emblem_ = !strike_.emblem.empty() ? strike_.emblem : own == emblemsOf.end() ? "shard" : own->second;
        for (Part& part : blow_)
            if (part.motion == scatter) part.shape = emblem_.c_str();
        for (const StrikeMove& move : strike_.moves) add(move);
        // Fills in the roles that the strike does not describe itself. They come after its own
        // moves and so draw later random numbers.
        for (const char* name :
             {"", "mb", "mb01", "mb02", "mb03", "zs", "zs01", "zs02", "zs03", "tsw", "tsw01", "tsw02", "tsw03"})
            if (std::ranges::find(strike_.moves, name, &StrikeMove::name) == strike_.moves.end()) add({.name = name});
        // Done last, because add() still appends pictures. All bones get the same list, so a
        // picture index means the same on whichever bone a piece lands.
        for (RigBone& bone : figure_.bones) {
            bone.pictures = pictures_;
            bone.additive = bone.name != solid && bone.name != "word";
        }
        return std::move(figure_);
    }

private:
    // Goes in steps of a thousandth of the span and does not reach `high`: for -12 and 12, a
    // remainder of 500 gives 0 and 999 gives 11.976.
    double between(double low, double high) { return low + (high - low) * double(random_() % 1000) / 1000; }

    // Index of the light in pictures_, added on first use. Widths go down to a multiple of 30, but
    // not below 30, so pieces of nearly one size share a picture: 126 and 140 both ask for 120,
    // and 20 asks for 30.
    int picture(const std::string& shape, double width) {
        const std::string name = lightName(shape, strike_.color, std::max(int(width / 30) * 30, 30));
        const auto known = std::ranges::find(pictures_, name) - pictures_.begin();
        if (std::size_t(known) == pictures_.size()) pictures_.push_back(name);
        return int(known);
    }

    // Makes one movement. used_, frames_ and holds_ are set before anything else, because the
    // helpers below read them as members instead of taking them as arguments.
    void add(const StrikeMove& move) {
        const std::string shape = move.shape.empty() ? shapeOf(move.name) : move.shape;
        used_ = 0;
        frames_ = move.frames ? move.frames : shape == "aura" ? 24 : 10;
        holds_ = move.holds;
        // The reference holds until `movements` grows again, so helpers may add tracks to it but
        // no further movement.
        RigMovement& made =
            figure_.movements.emplace_back(RigMovement{.name = strike_.name + move.name, .frames = frames_});
        // Without cues of its own the move strikes at two fifths: frame 4 of 10, or 9 of an aura's
        // 24. reach() brings its beams to full length at the same frame.
        for (const int cue : move.cues.empty() ? std::vector{frames_ * 2 / 5} : move.cues)
            made.events.push_back({cue, "s"});
        const char* first = blow_.front().shape;
        if (shape == "cast") {
            constexpr Part circles[] = {
                {"ring", spin, 1, 0.9}, {"rays", spin, 1, 1.1}, {"ring", ripple, 2, 0.6}, {"trigram", spin, 1, 1}};
            throwParts(
                made,
                {circles[random_() % std::size(circles)], {first, rise, 3, 0.3}, {emblem_.c_str(), appear, 1, 0.6}});
        }
        if (shape == "blow" || shape == "spark") {
            // keys() and picture() measure by size_, so swapping it resizes the whole blow. It is
            // put back before write(), which keeps the character at the strike's usual size.
            const double usual = std::exchange(size_, move.length > 0 ? move.length : size_);
            throwParts(made, blow_);
            size_ = usual;
        }
        if (shape == "puff")
            throwParts(made, {{"cloud", scatter, 6, 0.8}, {"cloud", flash, 1, 1}, {"star", scatter, 3, 0.2}});
        if (shape == "field") {
            const double usual = std::exchange(size_, size_ * 2.6);
            throwParts(made, {{"ring", ripple, 2, 0.9}, {emblem_.c_str(), scatter, 8, 0.2}, {first, scatter, 4, 0.25}});
            size_ = usual;
        }
        if (shape == "blow" || shape == "field") write(made);
        if (emblems::exists(shape)) {
            const int figure = picture(shape, size_ * 0.7);
            made.tracks.push_back({"0",
                                   {{0, 0, -size_ * 0.3, 0.8, 0.1, 0, 0, figure},
                                    {3, 0, 0, 1, 1, 0, 255, figure},
                                    {frames_, 0, 0, 1, 1, 0, 255, figure}}});
        }
        if (shape == "flight") flight(made);
        if (shape == "aura") aura(made, move.length);
        if (shape == "reach") reach(made, first, move.length);
        if (shape == "piece") piece(made, first, move.length);
        // Must follow all the calls that add tracks. Pieces that would fade out keep an opacity of
        // 150 in their last key; brighter ones stay as they are.
        if (holds_)
            for (RigTrack& track : made.tracks) track.keys.back().opacity = std::max(track.keys.back().opacity, 150.0);
    }

    // Spreads a part's pieces evenly round a circle from a random start, up to 12 degrees off:
    // four from 30 degrees go near 30, 120, 210 and 300. Parts of three or more get up to two
    // extra. used_ runs on from part to part, so they share the same fourteen bones.
    void throwParts(RigMovement& made, const std::vector<Part>& parts) {
        for (const Part& part : parts) {
            const int count = part.count + (part.count > 2 ? int(random_() % 3) : 0);
            const double turn = between(0, 360);
            for (int i = 0; i < count && used_ < most; ++i)
                made.tracks.push_back({boneFor(part), keys(part, turn + 360.0 * i / count + between(-12, 12))});
        }
    }

    // Takes the next numbered bone, except for an appearing emblem that is not in `pointed`: that
    // one goes on "sign" and uses up no number. used_ must be below `most` on entry, as no bone
    // has a higher number.
    std::string boneFor(const Part& part) {
        const bool points = std::ranges::find(pointed, part.shape) != std::end(pointed);
        return part.motion == appear && !points ? upright : std::to_string(used_++);
    }

    // The character is picked by the seed and not drawn from random_, so it is the same in all
    // movements of a strike: seed 7 with four characters gives the last. It lands from 2.2 times
    // its size within two frames, then settles and fades.
    void write(RigMovement& made) {
        if (strike_.label.empty()) return;
        const std::u32string letters = utf8::decode(strike_.label);
        const int word = picture("glyph" + utf8::encode(letters[strike_.seed % letters.size()]), size_ * 0.8);
        made.tracks.push_back(
            {"word",
             {{.frame = 0, .scaleX = 2.2, .scaleY = 2.2, .rotation = between(-14, 14), .opacity = 0, .picture = word},
              {.frame = 2, .scaleX = 0.9, .scaleY = 0.9, .picture = word},
              {.frame = 6, .picture = word},
              {.frame = frames_, .y = 20, .scaleX = 1.15, .scaleY = 1.15, .opacity = 0, .picture = word}}});
    }

    void aura(RigMovement& made, double emblemSize) { // ends as it begins
        const auto turning = [&](int picture, double scale, double turns, double opacity) {
            made.tracks.push_back(
                {std::to_string(used_++),
                 {{0, 0, 0, scale, scale, 0, opacity, picture},
                  {frames_ / 2, 0, 0, scale * 1.12, scale * 1.12, turns * 180, opacity * 0.7, picture},
                  {frames_, 0, 0, scale, scale, turns * 360, opacity, picture}}});
        };
        turning(picture("ring", size_ * 1.1), 1, 1, 220);
        turning(picture("glow", size_), 1, 0, 120);
        if (emblemSize > 0) turning(picture(emblem_, emblemSize), 1, 0.125, 255);
        const int piece = picture(emblem_, size_ * 0.32), count = 4 + int(random_() % 3);
        for (int i = 0; i < count; ++i) {
            RigTrack track{std::to_string(used_++), {}};
            // Nine keys for eight steps, so the last is again where the first was; in 24 frames
            // they are 3 apart. Piece 1 of 4 starts at a quarter turn, with x at half the size and
            // y at 0.
            for (int step = 0; step <= 8; ++step) {
                const double angle = (double(i) / count + step / 8.0) * 2 * std::numbers::pi;
                track.keys.push_back({.frame = frames_ * step / 8,
                                      .x = std::sin(angle) * size_ * 0.5,
                                      .y = std::cos(angle) * size_ * 0.5,
                                      .rotation = angle * 180 / std::numbers::pi,
                                      .picture = piece});
            }
            made.tracks.push_back(track);
        }
    }

    void reach(RigMovement& made, const std::string& shape, double length) { // below 0 it is drawn downwards
        const int beam = picture("streak", size_), head = picture(shape, size_ * 0.7);
        // The beam is taken to be size_ tall and centred on its position, hence the stretch and
        // the length / 2: 360 at size 180 doubles it around y = 180, from 0 to 360. Positions keep
        // the sign of the length, while the scale needs its absolute value.
        const double stretch = std::abs(length) / size_, up = length < 0 ? -1 : 1;
        for (const double width : {0.9, 0.4})
            made.tracks.push_back({std::to_string(used_++),
                                   {{0, 0, 20 * up, width * 0.3, 0.2, 0, 255, beam},
                                    {frames_ * 2 / 5, 0, length / 2, width, stretch, 0, 255, beam},
                                    {frames_, 0, length / 2, width * 0.2, stretch, 0, 0, beam}}});
        for (int i = 0; i < 5; ++i) {
            const double aside = between(-0.16, 0.16) * size_, far = length * (0.4 + 0.15 * i);
            made.tracks.push_back({std::to_string(used_++),
                                   {{0, 0, 10 * up, 0.4, 0.4, 0, 200, head},
                                    {frames_ * 2 / 5, aside, far, 1, 1, 0, 255, head},
                                    {frames_, aside * 2, far + 30 * up, 0.7, 0.7, between(-60, 60), 0, head}}});
        }
    }

    // The two streaks are 1.3 times as long as the piece and centred, so they overhang it by 0.15
    // at both ends. still() needs at least 4 frames, or its key at frames_ - 2 falls before the
    // one at 2.
    void piece(RigMovement& made, const std::string& shape, double length) {
        const auto still = [&](int picture, double x, double y, double width, double height, double turn,
                               double opacity = 255) {
            made.tracks.push_back({std::to_string(used_++),
                                   {{0, x, y, width * 0.5, height, turn, 160, picture},
                                    {2, x, y, width, height, turn, opacity, picture},
                                    {frames_ - 2, x, y, width, height, turn, opacity, picture},
                                    {frames_, x, y, width * 0.7, height, turn, holds_ ? opacity : 0, picture}}});
        };
        still(picture("streak", size_), 0, 0, 0.6, length / size_ * 1.3, 0, 130);
        still(picture("streak", size_), 0, 0, 0.25, length / size_ * 1.3, 0);
        // One ornament to 80 of length, at least one, in the middle of equal shares: 250 gives
        // three, at about -83, 0 and 83.
        const int decor = picture(shape, size_ * 0.35), count = std::max(int(length / 80), 1);
        for (int i = 0; i < count && used_ < most; ++i)
            still(decor, between(-0.12, 0.12) * size_, length * ((i + 0.5) / count - 0.5), 1, 1, between(-50, 50));
    }

    // The angle counts clockwise from straight up, hence sine for x and cosine for y: 90 degrees
    // is to the right. Middle keys come 2 or 3 frames after the start, so the movement must last
    // longer than that; the cuts of "shadow" start at 3 and need more than 5 frames.
    std::vector<RigKey> keys(const Part& part, double angle) {
        const int shape = picture(part.shape, size_ * part.size), first = part.begin, end = frames_;
        const double radians = angle * std::numbers::pi / 180, reach = size_ * between(0.5, 0.8), x = std::sin(radians),
                     y = std::cos(radians);
        const double slim = std::string_view(part.shape) == "streak" ? 0.3 : 1;
        const auto key = [shape, slim](int frame, double x, double y, double sx, double sy, double turn,
                                       double opacity) {
            return RigKey{frame, x, y, sx * slim, sy, turn, opacity, shape};
        };
        std::vector<RigKey> all;
        if (first > 0) all.push_back({.frame = 0, .picture = -1});
        switch (part.motion) {
        case flash:
            return {key(first, 0, 0, 0.3, 0.3, 0, 255), key(first + 2, 0, 0, 1.2, 1.2, 0, 230),
                    key(end, 0, 0, 1.5, 1.5, 0, 0)};
        // Starts behind the centre and is past it two frames later: at size 180 from about 50
        // behind to 20 beyond.
        case cut:
            all.insert(all.end(), {key(first, -x * size_ * 0.28, -y * size_ * 0.28, 0.5, 0.2, angle, 255),
                                   key(first + 2, x * 20, y * 20, 1.1, 1, angle, 255),
                                   key(end, x * 40, y * 40, 1.2, 0.7, angle, 0)});
            break;
        case scatter:
            all.insert(all.end(), {key(first, x * 20, y * 20, 0.4, 0.4, angle, 200),
                                   key(end, x * reach, y * reach, 0.5, 0.5, angle, 0)});
            break;
        case rise:
            all.insert(all.end(), {key(first, x * size_ * 0.33, -size_ * 0.28 + y * 15, 0.5, 0.5, x * 12, 0),
                                   key(first + 2, x * size_ * 0.3, -size_ * 0.1, 1, 1, x * 8, 200),
                                   key(end, x * size_ * 0.2, reach, 0.8, 1.3, 0, 0)});
            break;
        case fall:
            all.insert(all.end(), {key(first, x * size_ * 0.28, size_ * 1.1, 1, 1, x * 10, 255),
                                   key(first + 2, x * size_ * 0.22, size_ * 0.16, 1, 1, x * 10, 255),
                                   key(end, x * size_ * 0.22, 0, 1.1, 0.9, 0, 0)});
            break;
        // `reach` serves as a scale here: the ring ends at 1.6 to 1.9 times its picture, and rings
        // of one part can end at different widths.
        case ripple:
            all.insert(all.end(), {key(first, 0, 0, 0.2, 0.2, angle, 255),
                                   key(end, 0, 0, 1.1 + reach / size_, 1.1 + reach / size_, angle, 0)});
            break;
        case spin:
            all.insert(all.end(), {key(first, x * 12, y * 12, 0.4, 0.4, angle, 60),
                                   key(first + 3, x * 25, y * 25, 1, 1, angle + 120, 255),
                                   key(end, x * 30, y * 30, 1.15, 1.15, angle + 300, 0)});
            break;
        case appear: // above whoever calls it
            return {key(0, 0, 0, 0.3, 0.3, 0, 0), key(3, 0, size_ * 0.42, 1, 1, 0, 255),
                    key(end * 7 / 10, 0, size_ * 0.46, 1.05, 1.05, 0, 255), key(end, 0, size_ * 0.6, 1.2, 1.2, 0, 0)};
        case gather:
            all.insert(all.end(), {key(first, x * reach, y * reach, 1, 1, angle, 0),
                                   key(first + 3, x * 15, y * 15, 0.8, 0.8, angle + 40, 255),
                                   key(end, 0, 0, 1.4, 1.4, angle + 90, 0)});
            break;
        }
        return all;
    }

    // The middle key is a little wider and shorter and the last equals the first, so the movement
    // can be repeated without a jump. The emblem goes on the one bone here that is not additive.
    void flight(RigMovement& made) { // the thing itself with a tail of light; points up
        const auto still = [&](int picture, double y, double width, double length, double opacity,
                               std::string bone = "") {
            made.tracks.push_back({bone.empty() ? std::to_string(used_++) : bone,
                                   {{0, 0, y, width, length, 0, opacity, picture},
                                    {frames_ / 2, 0, y, width * 1.15, length * 0.9, 0, opacity, picture},
                                    {frames_, 0, y, width, length, 0, opacity, picture}}});
        };
        still(picture("streak", size_), -50, 0.4, 1.2, 150);
        still(picture("glow", size_ * 0.6), 15, 1.1, 1.1, 130);
        still(picture(emblem_, size_ * 0.55), 20, 1, 1, 255, solid);
    }

    const Strike& strike_;
    std::mt19937 random_;
    double size_;
    int frames_ = 10; // of the movement that is made
    bool holds_ = false;
    // Its scatter parts point into emblem_, which must not change once make() has set them.
    std::vector<Part> blow_;
    std::string emblem_;
    RigFigure figure_;
    std::vector<std::string> pictures_;
    // The next free numbered bone; add() sets it back to 0 for a new movement.
    std::size_t used_ = 0;
};

} // namespace

RigFigure figureOf(const Strike& strike) { return Painter(strike).make(); }
