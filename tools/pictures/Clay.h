// Clay: a 3D figure of rounded parts that can be drawn from any side. One recipe gives the front, the back and every
// step of a walk, so they always match.
//
// x points to the right as seen from the front, y up from the ground, z towards the viewer. A figure is about 60 high.
// Parts are lit and reduced to a few tones like those of a Picture. Where one part is in front of another, a thin dark
// line separates them.
#pragma once
#include "Paint.h"

struct Vec {
    float x = 0, y = 0, z = 0;
    Vec operator+(Vec o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec operator-(Vec o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec operator*(float f) const { return {x * f, y * f, z * f}; }
    float Dot(Vec o) const { return x * o.x + y * o.y + z * o.z; }
    float Length() const { return std::sqrt(Dot(*this)); }
};

struct Finish {          // set only what differs from the defaults: {.twin = true, .glow = 0.2f}
    bool twin = false;   // adds the same part mirrored to the other side
    bool mark = false;   // not a part, but a colour for whatever is inside it: belly, stripe, spot
    bool cut = false;    // removes whatever is inside it; the cut faces get its colour
    bool line = true;    // a dark line where it is in front of other parts
    float glow = 0;      // brightens all tones; 0.5 for a lamp
    bool shine = false;  // a white highlight: glass, metal, wet skin
    float melt = 0;      // width over which it blends into the parts that it touches
    float round = 0;     // Lathe and Box: grows by this on all sides, which rounds the corners
    float swing = 0;     // movement in a step, forwards on one side and backwards on the other; negative for arms
    Vec turn = {};       // rotation in radians about x, y and z around its own centre; about x tips the top forwards
    int sides = 0;       // Lathe: corners of the cross-section; 0 is round
    float ribs = 0;      // Lathe with sides: how far the faces curve inwards: umbrella, flower
    std::function<float(Vec)> relief =
        {};  // brightness added at a point, relative to the part's centre: threads, planks
};

enum class Eye { Round, Small, Keen, Sleepy, Shut, Glowing };

struct View {            // pass it to Clay::Standing or Filling, so that nothing is cut off
    float turn = 0.35f;  // 0: front; positive: turned to the left, negative: to the right; pi: back
    float tilt = 0.15f;  // how far the viewer looks down
    float scale = 1;
    int size = 64;
    int foot = 5;                   // free pixels below the ground
    float stride = 0;               // 0: standing; 1 and -1: the two steps of a walk
    Point shift{0, 0};              // in pixels, to the right and down
    std::optional<Vec> focus = {};  // point in the middle of a close-up, which may be cut off and has no outline
};

class Clay {
public:
    Clay& Ball(Vec middle, Vec half, Colour, Finish = {});
    Clay& Tube(const std::vector<Vec>& bend, float startRadius, float endRadius, Colour,
               Finish = {});                                                 // with round ends
    Clay& Sheet(Vec a, Vec b, Vec c, float thickness, Colour, Finish = {});  // triangle
    Clay& Box(Vec middle, Vec half, Colour, Finish = {});
    // A solid of revolution. `outline` has points (distance from the axis, height) from bottom to top. It is solid if
    // an end touches the axis, and a ring otherwise. A single point with `round` makes a hoop.
    Clay& Lathe(Vec foot, const std::vector<Point>& outline, Colour, Finish = {});

    // Drawn on the surface and visible only from its side. Eyes and cheeks are pairs: `at` is the one at positive x.
    Clay& Eyes(Vec at, Eye = Eye::Round, Rgba = Ink);
    Clay& Cheeks(Vec at, Rgba = Blush);
    Clay& Sleeps() {  // closes the eyes; must be called before Eyes()
        m_sleeps = true;
        return *this;
    }
    // Each `m` is a pixel. `small` is drawn instead when the figure is about half its size.
    Clay& Mouth(Vec at, std::vector<std::string> rows = {"m  m", " mm "}, Rgba = ::Mouth,
                std::vector<std::string> small = {});

    Clay& Move(Vec);  // moves everything added so far, for example a rider before the mount is added
    // Return the view with a smaller scale or a shift if the figure wouldn't fit otherwise. Standing() keeps the feet
    // on the ground. Filling() centres the figure, as large as the picture and the scale of `view` allow.
    View Standing(View) const;
    View Filling(View) const;
    Vec Gaze() const;                 // the point between the eyes; (0, 30, 0) if there are none
    Picture Draw(const View&) const;  // with an outline, without a shadow

private:
    enum class Kind { Ball, Box, Tube, Sheet, Lathe };
    struct Shape {
        Kind kind;
        Vec middle, half;
        std::vector<Vec> line;       // Tube, Sheet
        std::vector<Point> outline;  // Lathe
        float start = 0, end = 0;    // radii
        float reach = 0;             // radius of a sphere around the centre that contains the part
        Colour colour;
        Finish finish;
        bool mirrored = false;
        std::array<Vec, 3> axes;  // after `turn`
        Vec Local(Vec point) const;
        float Distance(Vec local) const;
    };
    struct Pin {
        Vec at;
        std::vector<std::string> rows, small;  // small: for small figures; not drawn then if empty
        std::map<char, Rgba> colours;
        int pair = 0;  // number that both of a pair have in common; 0: single
    };
    struct Scene;
    struct Extent {
        float left = 1e9f, right = -1e9f, foot = 1e9f, top = -1e9f;
    };
    Extent Seen(const View&) const;  // in the figure's units, relative to the point on the ground below its centre
    Clay& Add(Shape);
    Clay& PinTwin(Pin left, Pin right);
    std::vector<Shape> m_shapes;
    std::vector<Pin> m_pins;
    bool m_sleeps = false;
};
