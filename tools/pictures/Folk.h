// Folk: people of clay, about 60 high: a body, hair and a hat, to which each person adds what he lives for. The same
// recipe gives the walker of the map and the large figure of a dialogue.
#pragma once
#include "Clay.h"

enum class Mood { Open, Smiling, Sleepy, Stern };

struct Dress {
    Colour hair, coat;
    Colour trousers = Hex(0x5A6A98), shoes = Hex(0x7A4A3C), skin = Hex(0xFFDEBC);
    float wide = 1;       // of the body
    bool skirt = false;   // the coat reaches the knees
    bool bald = false;    // hair only round the ears
    bool combed = false;  // no strands on the forehead
    float part = 0;       // where they are shortest
    Mood mood = Mood::Open;
    std::optional<Colour> kerchief = {}, hood = {};  // over the hair
};

class Folk : public Clay {
public:
    Folk(const Dress&, bool big);  // big: drawn for 90 pixels and more, with finer features

    // Hair, beside what the body brings
    Folk& Bob();  // to the chin
    Folk& Braids(Colour bow);
    Folk& Bun(Vec at, float size);
    Folk& Tail(Colour band);
    Folk& Beard(float length, Colour);
    Folk& Moustache(Colour);
    Folk& Brows(Colour);

    // Hats
    Folk& Cap(Colour, Colour peak);
    Folk& Brim(Colour crown, Colour band, float wide, float high = 9);  // a round hat
    Folk& Cone(Colour, float wide);
    Folk& Nightcap(Colour, Colour bobble);

    // Clothes
    Folk& Apron(Colour);
    Folk& Scarf(Colour);
    Folk& Belt(Colour);
    Folk& Buttons(Colour);
    Folk& Glasses(Colour);
    Folk& Strap(Colour);  // across the chest

    Folk& Face();  // last of all: eyes, cheeks and mouth lie on what is there

    static constexpr Vec Hand{13.5f, 12.5f, 2};  // the viewer's right one; the other has -x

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
    float scale;  // with a rider, so that both fit into 32 pixels
};
std::span<const Mount> Mounts();
