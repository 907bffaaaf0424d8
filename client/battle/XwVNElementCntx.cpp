#include "XwVNElementCntx.h"

#include "XwCharacterEntity.h"
#include "XwVNElementType.h"

// clang-format off
// Rows: the move's element, columns: the target's, in halves and in the order of XwVNElementType.
static constexpr char CHART[18][19] = {
//   Nor Fig Fly Poi Gro Roc Bug Gho Ste Fir Wat Gra Ele Psy Ice Dra Dar Fai
    "222221201222222222", "421124104222214241", "242221421224122222", "222111210224222224", "220424124421422222",
    "214212421422224222", "211122211124242241", "022222242222242212", "222224221112124224", "222221424114224122",
    "222244222411222122", "221144121141222122", "224202222241122122", "242422221222212202", "224242221114221422",
    "222222221222222420", "212222242222242211", "242122221122222442",
};
// clang-format on

float XwVNElementCntx::GetFactor(int moveElement, int targetElement) {
    const auto known = [](int element) {
        return element >= XwVNElementType::E_NORMAL && element <= XwVNElementType::E_FAIRY;
    };
    return known(moveElement) && known(targetElement) ? float(CHART[moveElement][targetElement] - '0') / 2 : 1;
}

float XwVNElementCntx::GetElementFactor(const Ref<XwCharacterEntity>& attacker, const XwSkillInfo& move,
                                        XwCharacterEntity& target) {
    return GetElementFactor(move.m_elementType, target.m_element1, target.m_element2, target, attacker, &move);
}
float XwVNElementCntx::GetElementFactor(int moveElement, int element1, int element2, const Ref<XwCharacterEntity>&,
                                        const Ref<XwCharacterEntity>&, const XwSkillInfo*) {
    return GetFactor(moveElement, element1) * GetFactor(moveElement, element2);
}
