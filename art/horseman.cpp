/*
 * Paints a mounted rider seen from the front by building the horse out of flat shapes, laid back
 * to front. Each part covers what was drawn before it, so the order of calls in paintHorseman is
 * the depth: legs, then the rider, then chest, boots and neck over the rider, and the head last.
 * The parts share one system of coordinates with x = 0 in the middle and y growing downwards,
 * which paintHorseman sets up before it draws.
 */
#include "art/horseman.h"

#include "art/Pen.h"
#include "art/figures.h"
#include "art/paint.h"

namespace {

// Drawn about the horse's middle line, on a sheet of 420 by 560.
class Horse {
public:
    Horse(Pen& pen, Color coat, Color cloth)
        : pen_(pen), coat_(coat), dark_(darker(coat, 0.45)), mane_(darker(coat, 0.72)), cloth_(cloth) {}

    void legs() {
        pen_.shape({{-58, 360}, {-70, 430, -64, 468, -40, 486}, {40, 486}, {64, 468, 70, 430, 58, 360}}, dark_);
        leg(-34, 0);  // on the ground
        leg(34, -44); // lifted
    }
    void chest() {
        // The outline runs down the left side and back up the right to its first point, so the two
        // halves must be changed together. It hides the lower end of the rider, who is already
        // painted.
        pen_.shape({{0, 290},
                    {-66, 300, -92, 356, -86, 420},
                    {-80, 462, -40, 484, 0, 484},
                    {40, 484, 80, 462, 86, 420},
                    {92, 356, 66, 300, 0, 290}},
                   coat_);
        pen_.both({{-84, 398}, {-60, 434, -24, 446, 0, 448}, {0, 462}, {-32, 460, -68, 446, -86, 414}}, cloth_);
        pen_.disc(0, 455, 13, gold);
    }
    void boots() {
        // The pieces overlap a little so that no gap shows: the lacquer starts at 398 above the
        // cloth's lower edge at 404, and the gold at 440 above the lacquer's at 444.
        pen_.both({{-78, 300}, {-116, 320, -124, 360, -112, 404}, {-84, 404}, {-80, 370, -72, 340, -52, 322}}, cloth_);
        pen_.both({{-114, 398}, {-122, 424, -122, 438, -116, 444}, {-84, 444}, {-82, 430, -82, 412, -84, 398}},
                  lacquer);
        pen_.both({{-124, 440}, {-78, 440}, {-78, 450}, {-124, 450}}, gold);
    }
    void neck() {
        pen_.both({{0, 250}, {-40, 262, -52, 330, -60, 420}, {-40, 440, -20, 446, 0, 446}}, coat_);
        pen_.line({{-34, 300}, {-44, 340, -48, 380, -50, 412}}, faint(dark_, 0.7), 3, false);
        pen_.line({{34, 300}, {44, 340, 48, 380, 50, 412}}, faint(dark_, 0.7), 3, false);
    }
    void head() {
        pen_.both({{-14, 212}, {-34, 176, -36, 164, -30, 158}, {-16, 170, -6, 190, -2, 210}}, coat_); // ears
        pen_.shape({{0, 200},
                    {-30, 202, -40, 224, -38, 250},
                    {-36, 286, -28, 318, -27, 340},
                    {-26, 364, -14, 374, 0, 374},
                    {14, 374, 26, 364, 27, 340},
                    {28, 318, 36, 286, 38, 250},
                    {40, 224, 30, 202, 0, 200}},
                   coat_);
        pen_.shape({{-7, 232}, {-10, 270, -8, 310, 0, 326}, {8, 310, 10, 270, 7, 232}},
                   Color::hex(0xF0E6D2)); // its blaze
        pen_.shape({{-26, 338}, {-22, 368, 22, 368, 26, 338}, {10, 330, -10, 330, -26, 338}}, dark_);
        pen_.both({{-17, 346}, {-13, 342, -9, 344, -8, 352}, {-12, 356, -16, 354, -17, 346}}, lacquer);
        pen_.both({{-36, 250}, {-32, 242, -26, 242, -23, 250}, {-27, 258, -33, 258, -36, 250}}, lacquer);
        pen_.shape({{0, 196}, {-16, 200, -18, 226, -10, 246}, {-4, 234, 0, 240, 4, 250}, {14, 232, 18, 204, 0, 196}},
                   mane_);
        pen_.line({{-38, 232}, {-14, 224, 14, 224, 38, 232}}, gold, 5);
        pen_.line({{-30, 318}, {-10, 326, 10, 326, 30, 318}}, gold, 5);
        // The straps are written once for the right side; multiplying x by -1 mirrors them to the
        // left.
        for (const double side : {-1.0, 1.0}) {
            pen_.line({{side * 37, 234}, {side * 34, 270, side * 31, 300, side * 29, 318}}, gold, 3.5);
            pen_.line({{side * 29, 322}, {side * 52, 320, side * 58, 290, side * 46, 262}}, lacquer, 4); // the reins
        }
        pen_.disc(0, 222, 7, sealRed);
    }

private:
    // A negative `lift` raises the hoof, and the knee follows by less than a third of it. With 0
    // the knee is at 500 and the hoof at 548; with -44 they are at 486.8 and 504, so the lower leg
    // looks shortened, and the darker mix sets it back.
    void leg(double x, double lift) {
        const double knee = 500 + lift * 0.3, foot = 548 + lift;
        pen_.shape(
            {{x - 24, 440}, {x - 21, knee}, {x - 15, foot - 14}, {x + 15, foot - 14}, {x + 21, knee}, {x + 24, 440}},
            lift == 0 ? coat_ : mixed(coat_, dark_, 0.4));
        pen_.shape({{x - 17, foot - 16}, {x - 22, foot}, {x + 22, foot}, {x + 17, foot - 16}}, lacquer);
    }

    Pen& pen_;
    const Color coat_, dark_, mane_, cloth_;
};

} // namespace

// Width and height are scaled separately, so a sheet that isn't 3 to 4 stretches the picture.
void paintHorseman(Sheet& s, const Painting& p) {
    cairo_save(s.cr());
    cairo_scale(s.cr(), s.w / 420.0, s.h / 560.0);
    cairo_translate(s.cr(), 210, 0);
    Pen pen(s);
    Horse horse(pen, p.frame, p.ground);
    horse.legs();
    figures::draw(p.figure, s, p.ground, {0, 168}, 0.74, figures::personOf(p.label));
    horse.chest();
    horse.boots();
    horse.neck();
    // Moves the head alone, down over the neck: its chin at 374 lands at 408. Anything drawn after
    // this line would be moved as well.
    cairo_translate(s.cr(), 0, 34);
    horse.head();
    cairo_restore(s.cr());
}
