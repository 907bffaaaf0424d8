// The window to choose the furniture for one place in a house. It lists all pieces of the type that fits there; some
// must be bought first.
#pragma once
#include "Component.h"
#include "home_land_decoration.h"

class KitGrid;
class KitScroll;

class PetHomeLandSelectUI : public Component {
public:
    static void Create(int index, int type);  // index of the place, type of furniture that fits there
    static void CreateAt(int place);          // index into the furniture of the current map

protected:
    void Created() override;

private:
    void ShowPieces();
    void SetStata(const GetAllDecorateSC& reply);
    void OnChosen(const SetDecorateSC& reply);
    void OnBought();
    void NoseclekOnClick(int piece);
    void LockOnClick(int piece);
    void ShowTileSources();
    void CloseWindow();

    int m_index = 0, m_type = 0, m_chosen = 0, m_lock = 0;  // m_chosen: the current piece; m_lock: being bought
    std::vector<int> m_owned;
    Ref<KitGrid> m_grid;
    XW_TEMPLATE(PetHomeLandSelectUI, Component, m_grid, NoseclekOnClick, LockOnClick, CloseWindow)
};
