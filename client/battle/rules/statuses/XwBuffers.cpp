#include "XwBuffers.h"

using enum XwCharacterBuffer::BuffType;

// clang-format off
#define ALL_BUFFERS(ROW) \
    ROW(Burn, Burn) ROW(Freeze, Freeze) ROW(Paralysis, Paralysis) ROW(Poison, Poison) ROW(Sleep, Sleep) \
    ROW(Confused, Confused) ROW(Infatuated, Infatuated) ROW(Attract, Attract) ROW(Flinch, Flinch) \
    ROW(LeechSeed, LeechSeed) ROW(Curse, Curse) ROW(BadDreams, Nightmare) ROW(PartiallyTrapped, PartiallyTrapped) \
    ROW(FutureSight, FutureSight) ROW(Wish, Wish) ROW(Ingrain, Ingrain) ROW(PerishSong, PerishSong) \
    ROW(Yawn, Yawn) ROW(Roost, Roost) ROW(Rage, Rage) ROW(ContinuousSkill, Thrash) ROW(Encore, Encore) \
    ROW(Disable, Disable) ROW(ShakeStun, ShakeStun) ROW(FATE_FIGHT_ADD_HP_ROUND, FateAddHp)
// clang-format on

#define ROW(TYPE, NAME) XW_COMPONENT(Xw##NAME##Buffer)
ALL_BUFFERS(ROW)
#undef ROW

XwCharacterBuffer& XwCharacterBuffer::Make(Object& on, int type) {
    switch (type) {
#define ROW(TYPE, NAME) \
    case TYPE: return on.Add<Xw##NAME##Buffer>();
        ALL_BUFFERS(ROW)
        case DoomDesire: return on.Add<XwFutureSightBuffer>();
    }
    return on.Add<XwCharacterBuffer>();
}
