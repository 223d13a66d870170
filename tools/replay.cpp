/*
 * Plays battle records in an offscreen engine and puts pictures of them on one large board. main()
 * finds the command by its name, checks its words and sets up the game; the command makes
 * GroupRecords, by hand or by letting the local server fight. film() runs them in an App of its
 * own and keeps raw pixels, and save() lays these out on a Board, which has another App. Some
 * commands heed environment variables too, and width and height are shared by film() and save(),
 * so they must be set before either runs.
 */
#include "battle/fightMainScene.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "engine/App.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/random.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Sprite.h"
#include "engine/net/Network.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "model/WaveRecord.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "server/fight/deeds.h"
#include "server/fight/troops.h"
#include "server/roles.h"
#include "tables/CardCut.h"
#include "tables/Skill.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <map>

namespace {

constexpr const char* usage =
    R"(Plays battles without a game around them, and saves pictures of them in motion:

  replay strip FILE FROM EVERY CODE ...   a row of pictures for each skill, as a fight uses it; -CODE for one that the
                                          enemies use, +CODE for one that strikes with full rage
  replay large FILE FROM EVERY CODE ...   the same, but fewer and larger ones
  replay wave FILE FROM EVERY             a whole wave as the local server fights it
  replay art FILE FRAME [MOVEMENT]        the blow of every skill, at a frame of it; "zs" shows its cast
  replay flow FILE FROM EVERY             how cards and a boss come and go, in a boss stage of two waves
  replay sprint FILE FROM EVERY           the leader rushes up the tower
  replay rig FILE SCALE ANIMATION ...     every movement of an animation file, a row each
  replay race                             how fast that goes without pictures

FROM and EVERY are seconds, when the first picture is taken and how long after it the next: replay strip s.png 0.5 0.2 S145
TALL=1 films on the longest screen, STAGE=N020 in that stage. Of a strip, ACTOR=H010 names who strikes and WEAPON=101
with which divine weapon; with LAST_BLOW=1 the enemies fall, with BUFFS=1 everybody has some.
)";

// Who shows it as it will be seen in play.
CharId ownerOf(CharId skill, CharId otherwise) {
    // The first card in the table that has the skill wins, be it as its AttackAction or among its
    // Skills; without one the caller's card stays.
    for (const CardCutRow& card : tb::CardCut)
        if (card.AttackAction == skill || std::ranges::find(card.Skills, skill) != card.Skills.end()) return card.ID;
    return otherwise;
}

// Writes a wave by hand: five against five, where fighter 5 of one side acts once for each code.
// ACTOR names that fighter; else the first code decides, so there must be one.
GroupRecord waveOf(const std::vector<std::string>& codes, bool byEnemy) {
    std::vector<WaveRecord::Fighter> friends, enemies;
    for (const char* card : {"H001", "H002", "H003", "H004", "R001"})
        friends.emplace_back(int(friends.size()) + 1, BattleCard{CharId(card), 20}, 9000);
    for (const char* card : {"H005", "H006", "H007", "H008", "H009"})
        enemies.emplace_back(int(enemies.size()) + 1, BattleCard{CharId(card), 20}, 2400);
    CharId& actor = (byEnemy ? enemies : friends)[4].card.cardID;
    actor = std::getenv("ACTOR") ? CharId(std::getenv("ACTOR")) : ownerOf(CharId(codes.front()), actor);
    WaveRecord wave({1, 2, 3, 4, 5}, {1, 2, 3, 4, 5});
    wave.friends(friends);
    wave.enemies(enemies);
    for (const std::string& code : codes)
        wave.act(!byEnemy, 5, CharId(code)).leaves({}, {}).hits(1, 1200, 2).hits(3, 500, 2).hits(5, 500, 2);
    return wave.record();
}

// The skill as it is used in a fight; by itself when nobody would.
GroupRecord useOf(const std::string& code, bool byEnemy) {
    // The wave by hand gives both camps, and is the answer if no fight brings the skill.
    GroupRecord usual = waveOf({code}, byEnemy);
    const CharId actor = (byEnemy ? usual.ECamps : usual.FCamps)[4].cardID;
    if (tb::CardCut[actor].ActorType == EActorType::Boss) usual.groupNum = 2; // they are met on the uppermost floor
    Troop troops[2]{{.power = 1}, {.power = 1}};                              // the enemies first
    for (const bool isFriend : {true, false})
        for (const BattleCard& card : isFriend ? usual.FCamps : usual.ECamps)
            troops[isFriend].fighters.push_back({.card = card, .life = 5000, .attack = 500});
    troops[!byEnemy].fighters[4].skills = {CharId(code)};
    // Up to 49 fights are tried, each with another seed, until one uses the skill. A use that
    // opens the wave is passed over, and so is a fight without any.
    for (std::uint64_t seed = 1; seed < 50; ++seed) {
        const GroupRecord wave = fightWave(troops[1], troops[0], {.seed = seed}).record;
        const auto use = std::ranges::find(wave.ActDefs, CharId(code), &BattleAction::ActID);
        if (use == wave.ActDefs.end() || use == wave.ActDefs.begin()) continue;
        GroupRecord alone = cutOut(wave, std::size_t(use - wave.ActDefs.begin()));
        // fightWave() wasn't told of the second floor for a boss; film() reads it from groupNum.
        alone.groupNum = usual.groupNum;
        return alone;
    }
    return usual;
}

std::vector<GroupRecord> serversWaves(CharId stage) {
    const Troop friends = troopOf(*veteranRole("常山故人").player);
    std::vector<GroupRecord> waves;
    const int count = int(tb::Stage[stage].Group.size());
    // Waves count from 1, and each begins with the same friends: losses in one don't reach the
    // next.
    for (int wave = 1; wave <= count; ++wave)
        waves.push_back(fightWave(friends, enemiesOf(tb::Stage[stage], wave),
                                  {.wave = wave, .waves = count, .kind = tb::Stage[stage].StageType, .isSure = true})
                            .record);
    for (GroupRecord& wave : waves) wave.stageID = stage;
    return waves;
}

std::vector<GroupRecord> bossStage() {
    const auto wave = [](std::vector<std::string> codes) {
        GroupRecord record = waveOf(codes, false);
        record.stageID = "B000"_id;
        record.AsCamp = {{"H001"_id, 20}};
        return record;
    };
    GroupRecord first = wave({"AFLY", "ABAS", "ACAP", "AT16", "RLIV", "AT16", "ADHT", "AFLY"});
    // The indexes below follow the order of the codes, so a change in either list moves them too.
    // The first six actions get 0, 20 and so on up to 100, and the one with 100 gets bAssCard.
    for (std::size_t i = 0; i < 6; ++i) first.ActDefs[i].AssitCardAngry = int(i) * 20;
    first.ActDefs[5].bAssCard = true;
    first.ActDefs[6].EBld = {0, 100, 0, 900, 300};
    GroupRecord last = wave({"ABAS", "CAAP", "ABAP", "BATK", "AT16", "ABDP"});
    last.ECamps[4].cardID = "B001"_id;
    last.ActDefs[1].kSDamage.TGs = {1, 2, 3, 4};
    last.ActDefs[3].bActCardF = last.ActDefs[5].bActCardF = false;
    last.ActDefs[3].bTarCardF = true;
    return {first, last};
}

// Changes the last action of the wave alone, apart from the stage, by what the environment asks
// for. Without any variable just bIsStroke is set, to false as well as to true.
GroupRecord ultimate(GroupRecord wave, bool isOne) {
    wave.ActDefs.back().bIsStroke = isOne;
    if (const char* stage = std::getenv("STAGE")) wave.stageID = CharId(stage);
    if (const char* weapon = std::getenv("WEAPON")) wave.ActDefs.back().EX = 4 * std::atoi(weapon);
    if (std::getenv("LAST_BLOW")) {
        wave.ActDefs.back().EBld.assign(5, 0);
        wave.ActDefs.back().kSDamage.DBSeq.clear();
        // Shared among the Ti of a hit: with Ti = 2 each gets 2500 of the 5000, which is the life
        // that useOf() gives everybody. A Ti of 0 counts as 1, so nothing is divided by zero.
        for (Hits::Target& hit : wave.ActDefs.back().kSDamage.DBs) hit.Da = 5000.0 / std::max(hit.Ti, 1);
    }
    if (std::getenv("BUFFS")) { // everybody another one
        BattleAction& action = wave.ActDefs.back();
        using enum EBufBit;
        const auto mask = [](auto... buffs) { return (bit(buffs) | ...); };
        action.EBufBits = {mask(silenced, armourUp), mask(dizzy), mask(poisoned), mask(burning, transformed),
                           mask(asleep)};
        action.FBufBits = {mask(attackUp), mask(speedUp, critUp), mask(speedDown), mask(sheep), mask(enraged, hidden)};
    }
    return wave;
}

// Gives the address of the row in the table, so film() can tell the tower by comparing pointers.
// The table must have such a stage, as the result of the search is used at once.
const StageRow* towersStage() { return &*std::ranges::find(tb::Stage, EStageType::StageHundred, &StageRow::StageType); }

// A large picture that is put together by hand. Places and sizes are in its pixels, from the upper left.
class Board {
public:
    // unit_ is the design width that one pixel of the board covers: on a board twice as wide as
    // the design it is 0.5.
    Board(int width, int height)
        : app_({.show = App::Show::offscreen, .width = width, .height = height}), unit_(Director::designWidth / width) {
        scene_->add(make<ColorLayer>(Color::hex(0x30291F)));
    }
    // Turns pixels from the top into design units from the bottom. The node keeps its own anchor
    // until the caller sets another on what is given back.
    template <class T> T& put(Ref<T> node, Vec2 place, double scale = 1) {
        node->setScale(scale * unit_);
        node->setPosition({place.x * unit_, director.visibleSize().height - place.y * unit_});
        return scene_->add(node);
    }
    void write(const std::string& text, double size, Vec2 place) {
        Label& label = scene_->add(make<Label>(text, size * unit_, colors::white), 9);
        label.setAnchor({0, 1});
        label.setPosition({place.x * unit_, director.visibleSize().height - place.y * unit_});
    }
    void save(const std::string& file) {
        director.push(scene_);
        for (int i = 0; i < 2; ++i) director.frame(0.001); // figures take their pose in the second
        app_.savePicture(file);
        director.reset();
    }

private:
    App app_;
    double unit_;
    Ref<Scene> scene_ = make<Scene>();
};

// One row for each battle, a picture after every so many seconds.
struct Film {
    std::string title;
    // Raw pixels, width times height, that outlive the App which drew them; save() makes textures
    // of them under its own.
    std::vector<std::string> pictures;
};
// Size of one picture. TALL makes the height 240 * 20 / 9 = 533, and filmLarge() doubles both
// after that.
int width = 240, height = 360;
constexpr int gap = 6;

// Runs the battle from its start in steps of one frame and draws only those that become pictures.
// It ends with enough pictures, after 120 s, or at a picture taken when the battle is over.
Film film(const std::string& title, const std::vector<GroupRecord>& waves, double from, double every,
          std::size_t most) {
    App app({.show = App::Show::offscreen, .width = width, .height = height, .ownTime = true});
    Film taken{title, {}};
    Ref<fightMainScene> scene;
    if (const int first = waves.front().groupNum; first > 1) { // begins above the ground
        // A later floor is handed over in the globals fightParam and fightGroupData, set before
        // the scene is made; of the waves the first alone goes in here.
        fightParam = {.uiCurrentStageID = waves.front().stageID, .uiMaxGroup = first, .isRehearsal = true};
        fightGroupData = waves.front();
        scene = make<fightMainScene>(std::make_shared<Waves>());
        if (scene->field.stage() != towersStage()) { // its leader rushes up
            scene->field.uiLayoutMap().setPosition(scene->field.mapRest());
            scene->field.view.setShakeCenter(scene->field.mapRest());
        }
    } else {
        scene = make<fightMainScene>(waves);
    }
    director.push(scene);
    director.frame(0);
    double next = from;
    int calls = 0;
    for (double time = 0; time < 120 && taken.pictures.size() < most; time += Director::frameSeconds) {
        director.frame(Director::frameSeconds);
        if (time < next) continue;
        // Counted on from the last due time, not from now, so the lateness of a frame doesn't add
        // up: 0.5, 0.7, 0.9.
        next += every;
        director.draw(*app.canvas());
        calls = std::max(calls, app.canvas()->drawCalls());
        taken.pictures.push_back(app.canvas()->pixels());
        // Asked after a picture alone, so the last one shows the battle when it is over.
        if (scene->isOver()) break;
    }
    director.reset();
    std::printf("%s: %d draw calls at most\n", title.c_str(), calls);
    return taken;
}

void save(const std::vector<Film>& films, const std::string& file) {
    std::size_t columns = 1;
    for (const Film& film : films) columns = std::max(columns, film.pictures.size());
    constexpr int titleHeight = 20;
    const int rowHeight = titleHeight + height + gap;
    // One film of 8 pictures at 240 by 360 takes 8 * 246 + 6 = 1974 by 386 + 6 = 392 pixels.
    Board board(int(columns) * (width + gap) + gap, int(films.size()) * rowHeight + gap);
    double y = gap;
    for (const Film& film : films) {
        board.write(film.title, 15, {gap, y});
        double x = gap;
        for (const std::string& pixels : film.pictures) {
            const Frame frame{make<Texture>(width, height, pixels), {0, 0, double(width), double(height)}};
            board.put(make<Sprite>(frame), {x, y + titleHeight}).setAnchor({0, 1});
            x += width + gap;
        }
        y += rowHeight;
    }
    board.save(file);
}

// Every skill's blow, as it strikes.
void art(const std::string& file, int frame, const std::string& movement) {
    constexpr int columns = 20, cell = 92;
    // The extra row takes the remainder: 45 skills need 45 / 20 + 1 = 3 rows. Cells at the end may
    // stay empty, as skills without an effect take none.
    Board board(columns * cell, (int(tb::Skill.count()) / columns + 1) * cell);
    int i = 0;
    for (const SkillRow& row : tb::Skill) {
        if (row.SelfEffect.empty()) continue;
        const Vec2 corner{double(i % columns * cell), double(i / columns * cell)};
        const bool isNamed = row.SelfEffect.ends_with(".ExportJson");
        const std::string effect = row.SelfEffect + (isNamed ? "" : ".json");
        Armature& blow = board.put(makeArmature(effect), corner + Vec2{cell / 2.0, cell / 2.0}, isNamed ? 0.36 : 0.25);
        // Movements are called after the file: "fire.json" with "mb" plays "firemb".
        blow.play(std::filesystem::path(effect).stem().string() + movement);
        blow.jumpToFrame(frame);
        // Held still, or the two frames in Board::save() would carry it on.
        blow.pause();
        board.write(row.ID.text(), 11, corner + Vec2{cell * 0.35, cell * 0.86});
        ++i;
    }
    board.save(file);
}

void rig(const std::string& file, double scale, const std::vector<std::string>& animations) {
    constexpr int columns = 8, cell = 170;
    int rows = 0;
    for (const std::string& animation : animations) rows += int(loadRig(animation)->figures.front().movements.size());
    Board board(columns * cell, rows * cell);
    double y = 0;
    for (const std::string& animation : animations) {
        const std::shared_ptr<const RigFile> rig = loadRig(animation);
        for (const RigMovement& movement : rig->figures.front().movements) {
            for (int column = 0; column < columns; ++column) {
                Armature& figure = board.put(makeArmature(animation), {(column + 0.5) * cell, y + 0.9 * cell}, scale);
                figure.play(movement.name);
                // Eight even steps from the start: of 40 frames 0, 5, 10 up to 35, so the end of
                // the movement itself isn't shown.
                figure.jumpToFrame(movement.frames * column / columns);
                figure.pause();
            }
            board.write(movement.name, 12, {4, y});
            y += cell;
        }
    }
    board.save(file);
}

void race() {
    if (gameAudio.getSound()) gameAudio.setSound(); // nobody listens
    const std::vector<GroupRecord> waves = serversWaves("N020"_id);
    std::size_t records = 0;
    for (const GroupRecord& wave : waves) records += wave.ActDefs.size();
    for (int round = 0; round < 3; ++round) {
        director.replace(make<fightMainScene>(waves));
        // The new scene has to be running before it is asked for below; the clock starts after
        // that, so making it isn't measured.
        director.frame(0);
        auto* scene = dynamic_cast<fightMainScene*>(director.running());
        const auto start = std::chrono::steady_clock::now();
        int frames = 0;
        for (; !scene->isOver() && frames < 100'000; ++frames) director.frame(Director::frameSeconds);
        const double took = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        std::printf(
            "%zu records, %.1f s of battle in %.4f s: %.0f times real time, %.0f frames a second, %d coroutines left\n",
            records, frames * Director::frameSeconds, took, frames * Director::frameSeconds / took, frames / took,
            Coroutine::count());
    }
}

// ---- commands: the words behind their names -------------------------------------------------------------------------

using Words = std::vector<std::string>;

// One play, in rows of pictures that follow each other.
void filmRows(const Words& words, const std::vector<GroupRecord>& waves, int rows, std::size_t columns) {
    // Each row plays the battle anew and begins later: with 0.5, 0.2 and 8 columns the rows start
    // at 0.5, 2.1 and 3.7 s. Titles count pictures, not seconds: from 0, from 8, from 16.
    const double from = std::stod(words.at(1)), every = std::stod(words.at(2));
    std::vector<Film> films;
    for (int row = 0; row < rows; ++row)
        films.push_back(film("from " + std::to_string(row * int(columns)), waves, from + row * double(columns) * every,
                             every, columns));
    save(films, words.at(0));
}

void filmWave(const Words& words) {
    const char* stage = std::getenv("STAGE");
    filmRows(words, serversWaves(stage ? CharId(stage) : "N020"_id), 3, 8);
}
void filmFlow(const Words& words) { filmRows(words, bossStage(), 6, 10); }
void filmSprint(const Words& words) {
    std::vector<GroupRecord> tower = serversWaves("N020"_id);
    tower.front().stageID = towersStage()->ID;
    // A floor above 1 makes film() begin above the ground, and with the tower's stage the leader
    // is left to rush.
    tower.front().groupNum = 7;
    tower.front().ActDefs.erase(tower.front().ActDefs.begin()); // nobody flies in
    filmRows(words, tower, 2, 10);
}

void filmSkills(const Words& words, std::size_t most) {
    std::vector<Film> films;
    for (std::size_t i = 3; i < words.size(); ++i) {
        const bool byEnemy = words[i].starts_with('-'), isUltimate = words[i].starts_with('+');
        // The bool is the number of signs to cut off: "-S145" gives "S145", used by the enemies.
        const std::string code = words[i].substr(byEnemy || isUltimate);
        const SkillRow* row = tb::Skill.find(CharId(code));
        films.push_back(film(code + " " + (row ? row->Name : ""), {ultimate(useOf(code, byEnemy), isUltimate)},
                             std::stod(words.at(1)), std::stod(words.at(2)), most));
    }
    save(films, words.at(0));
}
void filmStrip(const Words& words) { filmSkills(words, 8); }
void filmLarge(const Words& words) {
    width *= 2;
    height *= 2;
    filmSkills(words, 3);
}

void showArt(const Words& words) { art(words.at(0), std::stoi(words.at(1)), words.size() > 2 ? words[2] : "mb"); }
void showRig(const Words& words) { rig(words.at(0), std::stod(words.at(1)), {words.begin() + 2, words.end()}); }

struct Command {
    void (*run)(const Words&);
    std::size_t least = 0, figures = 0; // words that it wants; figures stand behind the name of the file
    bool understands(const Words& words) const {
        // The whole word has to be a finite number: 0.5 passes, while 0.5s, nan and an empty word
        // don't. It is asked before a command runs, so std::stod() there gets what it can read.
        const auto isFigure = [](const std::string& word) {
            char* end = nullptr;
            return std::isfinite(std::strtod(word.c_str(), &end)) && end != word.c_str() && *end == '\0';
        };
        return words.size() >= least && std::all_of(words.begin() + 1, words.begin() + 1 + figures, isFigure);
    }
};
// The first number counts the words wanted after the command's name, the second those that must be
// figures: strip wants FILE, FROM, EVERY and a CODE, 4, of which 2 are figures.
const std::map<std::string_view, Command> commands{
    {"strip", {filmStrip, 4, 2}}, {"large", {filmLarge, 4, 2}},
    {"wave", {filmWave, 3, 2}},   {"art", {showArt, 2, 1}},
    {"flow", {filmFlow, 3, 2}},   {"sprint", {filmSprint, 3, 2}},
    {"rig", {showRig, 3, 1}},     {"race", {[](const Words&) { race(); }}}};

} // namespace

int main(int count, char** values) {
    const auto command = commands.find(count > 1 ? values[1] : "");
    // Without a command, count is 1 and the words are empty; std::min keeps the start from passing
    // the end.
    const Words words(values + std::min(count, 2), values + count);
    if (command == commands.end() || !command->second.understands(words)) {
        std::fputs(usage, stderr);
        return 2;
    }
    resetEngine();
    chance::seed(1);
    gLBL.useBooks(false); // rows as they are written now
    files::addSubFolder("res/fonts");
    files::setWritablePath(std::filesystem::temp_directory_path() / "torvane-replay");
    // The 0 leaves a driver that is already set.
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    setNetwork(makeMemoryNetwork());
    game.startup();
    if (std::getenv("TALL")) height = width * 20 / 9;
    command->second.run(words);
    game.reset();
    resetEngine();
    setNetwork(nullptr);
}
