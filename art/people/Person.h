#pragma once

#include "art/Pen.h"

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

// Somebody of the Three Kingdoms, from the waist up, lit from the upper left: a body in robes or armour, a head, and
// what is held. The origin is the throat.
//
// Each place has several parts ("glaive", "longBeard", "hood"). Who somebody is chooses them, always the same for one
// person; words name those that everybody knows of him: "warrior ruddy longBeard hood glaive".
class Person {
public:
    Person(Sheet& sheet, Color nation, std::uint32_t who, std::string_view words);
    void draw();

    static bool isKnown(std::string_view words); // a kind (warrior, rider, scholar ...) and what else is said of him

private:
    using Outline = Pen::Outline;
    enum Place { behind, dress, beard, hat, front, places };
    struct Part;
    struct Kind;
    static const Kind* kindOf(std::string_view word);
    static const Part* partOf(std::string_view name);

    void choose(const Kind& kind);
    int trait(int which, int count) const; // one of `count`; `which` tells traits apart
    bool says(std::string_view word) const;
    void draw(Place place);
    void inHead(const std::function<void()>& draw);               // which leans a little
    void turned(double share, const std::function<void()>& draw); // what is further away by so much narrower

    // ---- strokes (Person.cpp)
    void shape(Outline outline, Color colour) { pen_.shape(outline, colour); }
    void line(Outline outline, Color colour, double width);
    void dot(double x, double y, double radius, Color colour);
    void stroke(Vec2 from, Vec2 c1, Vec2 c2, Vec2 to, double width, Color colour) {
        pen_.brush(from, c1, c2, to, width, colour);
    }
    void strokes(Vec2 from, Vec2 c1, Vec2 c2, Vec2 to, double width, Color colour); // and its mirror image
    void clipped(Outline outline, const std::function<void()>& draw);
    void cloud(double x, double y, double size, Color colour); // as embroidered
    void blossom(double x, double y, double size, Color colour);

    // ---- faces.cpp
    void neck();
    void face();
    void eye(double x, double y, double side);
    void paintedForehead();
    void mouth();
    void shaven() {}
    void moustache();
    void goatee();
    void bristles();
    void longBeard();
    void fullBeard();

    // ---- hair.cpp: hair and what is worn on it
    void falling(); // a lady's hair, behind her shoulders
    void hairline();
    void bun(double x, double y, double rx, double ry);
    void topknot();
    void loose();
    void feathered();
    void wingedHelmet();
    void crestedHelmet();
    void lionHelmet();
    void dome(Color metal);
    void plume(double x, double y);
    void hood();
    void turban();
    void official();
    void silkHat();
    void beads();
    void strawHat();
    void cowl();
    void tiara();
    void highBun();
    void twinBuns();
    void loops();
    void sideBun();
    void flowers();
    void pins();

    // ---- dress.cpp
    void cape();
    enum class Armour { scales, mirror, laced }; // like a fish's; a bright one over the heart; plates on silk
    void armour(Armour kind);
    void scales() { armour(Armour::scales); }
    void mirrors() { armour(Armour::mirror); }
    void plates() { armour(Armour::laced); }
    void cuirass(Armour kind);
    void guardHeart(Armour kind);
    void scarf();
    void pauldrons();
    void robe();
    void furs();
    void gown();
    void lapels(Color under, Color over, double open);

    // ---- arms.cpp
    void pole(double x, double top, Color wood);
    void tassel(double y);
    void spear();
    void halberd();
    void glaive();
    void serpentSpear();
    void axe();
    void maces();
    void swords();
    void bow();
    void staff();
    void standard();
    void parasol();
    void branch();
    void nothing() {}
    void drawnSword();
    void featherFan();
    void roundFan();
    void scroll();
    void flute();
    void lute();
    void hand(double x, double y, double degrees);

    Sheet& s_;
    cairo_t* c_;
    Pen pen_;
    std::uint32_t who_;
    std::vector<std::string_view> words_;
    bool isLady_ = false;
    std::array<const Part*, places> parts_{};
    Color skin_, hair_, cloth_, trim_, metal_, nation_;
    double turn_ = 0; // which way somebody looks: -1 to 1
};
