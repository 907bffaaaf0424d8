// Clay: a figure of rounded parts that can be looked at from any side. One recipe gives the front, the back and every
// step of a walk, so they always agree.
//
// x to the right as seen from the front, y up from the ground, z towards the viewer; a figure is about 60 high. Parts
// are lit and cut into tones like those of a Picture; a thin dark line runs where one stands out before another.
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

struct Finish {          // give only what differs: {.twin = true, .glow = 0.2f}
    bool twin = false;   // a second one, mirrored to the other side
    bool mark = false;   // no part, only colour for what lies inside it: belly, stripe, spot
    bool cut = false;    // takes away what lies inside it; the new faces have its colour
    bool line = true;    // a dark line where it stands out before others
    float glow = 0;      // brightens all tones; a lamp has 0.5
    bool shine = false;  // one white light: glass, metal, wet skin
    float melt = 0;      // flows into what it touches, over this width
    float round = 0;     // Lathe and Box: grows by this on all sides, which rounds its corners
    float swing = 0;     // how far it moves in a step, forwards on one side and back on the other; arms negative
    Vec turn = {};       // radians about x, y and z, round its own middle; about x tips the top forwards
    int sides = 0;       // Lathe: corners of its cross-section, 0 is round
    float ribs = 0;      // Lathe: with sides, how deep the faces are drawn in: umbrella, flower
    std::function<float(Vec)> relief =
        {};  // brightness to add at a point, counted from the part's middle: threads, planks
};

enum class Eye { Round, Small, Keen, Sleepy, Shut, Glowing };

struct View {            // start from Clay::Standing or Filling, which see to it that nothing is cut off
    float turn = 0.35f;  // 0 faces the viewer, positive turns to the left, negative to the right, pi shows the back
    float tilt = 0.15f;  // how far the eye looks down
    float scale = 1;
    int size = 64;
    int foot = 5;                   // pixels left free below the ground
    float stride = 0;               // 0 stands, 1 and -1 are the two steps
    Point shift{0, 0};              // pixels, to the right and down
    std::optional<Vec> focus = {};  // shown in the middle; what leaves the picture is cut, and no outline drawn
};

class Clay {
public:
    Clay& Ball(Vec middle, Vec half, Colour, Finish = {});
    Clay& Tube(const std::vector<Vec>& bend, float startRadius, float endRadius, Colour,
               Finish = {});                                                 // ends are round
    Clay& Sheet(Vec a, Vec b, Vec c, float thickness, Colour, Finish = {});  // a triangle
    Clay& Box(Vec middle, Vec half, Colour, Finish = {});
    // Turned like a pot: points are (distance from the axis, height), from the foot to the top; closed at the axis if
    // an end touches it, else a ring. One point and `round` make a hoop.
    Clay& Lathe(Vec foot, const std::vector<Point>& outline, Colour, Finish = {});

    // Pinned to the surface and seen only from its side. Eyes and cheeks come in pairs, x to the right of the middle.
    Clay& Eyes(Vec at, Eye = Eye::Round, Rgba = Ink);
    Clay& Cheeks(Vec at, Rgba = Blush);
    Clay& Sleeps() { return m_sleeps = true, *this; }  // before it is given eyes: they are shut
    // Every m a pixel; small is for a figure of half the size.
    Clay& Mouth(Vec at, std::vector<std::string> rows = {"m  m", " mm "}, Rgba = ::Mouth,
                std::vector<std::string> small = {});

    Clay& Move(Vec);  // all that is there, so that a rider sits on what follows
    // The view with a smaller scale or a shift where it needs one. A standing figure keeps its ground; a filling one
    // comes to the middle, as large as the picture and the view's scale allow.
    View Standing(View) const;
    View Filling(View) const;
    Vec Gaze() const;                 // between the eyes; (0, 30, 0) without eyes
    Picture Draw(const View&) const;  // with its outline, without shadow

private:
    enum class Kind { Ball, Box, Tube, Sheet, Lathe };
    struct Shape {
        Kind kind;
        Vec middle, half;
        std::vector<Vec> line;       // Tube, Sheet
        std::vector<Point> outline;  // Lathe
        float start = 0, end = 0;    // radii
        float reach = 0;             // radius of a ball round the middle that holds it all
        Colour colour;
        Finish finish;
        bool mirrored = false;
        std::array<Vec, 3> axes;  // of the turned shape
        Vec Local(Vec point) const;
        float Distance(Vec local) const;
    };
    struct Pin {
        Vec at;
        std::vector<std::string> rows, small;  // small: in a figure of half the size, may be none
        std::map<char, Rgba> colours;
        int pair = 0;  // both of one have the same number
    };
    struct Scene;
    struct Extent {
        float left = 1e9f, right = -1e9f, foot = 1e9f, top = -1e9f;
    };
    Extent Seen(const View&) const;  // in the figure's units, from the point on the ground below its middle
    Clay& Add(Shape);
    Clay& PinTwin(Pin left, Pin right);
    std::vector<Shape> m_shapes;
    std::vector<Pin> m_pins;
    bool m_sleeps = false;
};
