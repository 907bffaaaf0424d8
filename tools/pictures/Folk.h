// Folk: people of clay, about 60 high: a body with hair and clothes, to which the recipe of each person adds hats and
// tools. The same recipe gives the walking figure on the map and the large one in dialogues.
#pragma once
#include "Clay.h"

enum class Mood { Open, Smiling, Sleepy, Stern };

struct Dress {
    Colour hair, coat;
    Colour trousers = Hex(0x5A6A98), shoes = Hex(0x7A4A3C), skin = Hex(0xFFDEBC);
    float wide = 1;       // width of the body
    bool skirt = false;   // the coat reaches down to the knees
    bool bald = false;    // hair only around the ears
    bool combed = false;  // no strands on the forehead
    float part = 0;       // x at which the strands on the forehead are shortest
    Mood mood = Mood::Open;
    std::optional<Colour> kerchief = {}, hood = {};  // over the hair
};

class Folk : public Clay {
public:
    Folk(const Dress&, bool big);  // big: with finer features, for pictures of 90 pixels and more

    // Hair, in addition to that of the body
    Folk& Bob();  // chin-length
    Folk& Braids(Colour bow);
    Folk& Bun(Vec at, float size);
    Folk& Tail(Colour band);
    Folk& Beard(float length, Colour);
    Folk& Moustache(Colour);
    Folk& Brows(Colour);

    // Hats
    Folk& Cap(Colour, Colour peak);
    Folk& Brim(Colour crown, Colour band, float wide, float high = 9);  // round hat
    Folk& Cone(Colour, float wide);
    Folk& Nightcap(Colour, Colour bobble);

    // Clothes
    Folk& Apron(Colour);
    Folk& Scarf(Colour);
    Folk& Belt(Colour);
    Folk& Buttons(Colour);
    Folk& Glasses(Colour);
    Folk& Strap(Colour);  // across the chest

    Folk& Face();  // must be called last: eyes, cheeks and mouth are drawn on top of everything else

    static constexpr Vec Hand{13.5f, 12.5f, 2};  // the hand at the viewer's right; the other one is at -x

private:
    Dress m_dress;
    bool m_big, m_bearded = false;
};

struct Person {
    std::string name;
    std::function<Folk(bool big)> recipe;
};
std::vector<Person> PeopleOfTheUplands();

struct Mount {  // what players ride
    const char* name;
    void (*shape)(Clay&);
    Vec seat;
    float scale;  // of mount and rider, so that both fit into 32 pixels
};
std::span<const Mount> Mounts();
