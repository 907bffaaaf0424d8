// A mark on the map for the rare creatures that can still be caught at a place. A tap opens a list of them, with
// buttons to go there.
#pragma once
#include <vector>

#include "Component.h"
#include "incense_lures.h"

class KitGrid;
class XwUICharacterBaseSlot;

class XwMythicalAnimalsTips : public Component {
public:
    static void Create(const std::vector<CatchRemainInfo>& creatures, Vec3 place, const Ref<Object>& parent);

private:
    void OnClick();

    std::vector<CatchRemainInfo> m_SpecialPetList;
    Ref<XwUICharacterBaseSlot> characterSlot;
    XW_TEMPLATE(XwMythicalAnimalsTips, Component, characterSlot, OnClick)
};

class XwSpecialVorlListPanel : public Component {
public:
    static void Show(const std::vector<CatchRemainInfo>& creatures);

private:
    void OnGo(int enemyId);
    void CloseWindow();

    Ref<KitGrid> m_VorlGrid;
    XW_TEMPLATE(XwSpecialVorlListPanel, Component, m_VorlGrid, OnGo, CloseWindow)
};
