// What shall stand here? All furniture of a kind; some must be bought first.
#pragma once
#include "Component.h"
#include "home_land_well_workshop_decoration.h"

class KitGrid;
class KitScroll;

class PetHomeLandSelectUI : public Component {
public:
    static void Create(int index, int type);       // the place, and the kind of furniture that fits there
    static void Create(const Ref<Object>& piece);  // on the map, where it is called "type_index"

protected:
    void Created() override;

private:
    void ShowPieces();
    void SetStata(const GetAllDecorateSC& reply);
    void OnChosen(const SetDecorateSC& reply);
    void OnBought();
    void NoseclekOnClick(Object& button);
    void LockOnClick(Object& button);
    void ShowWhereTilesAre();
    void CloseWindow();

    int m_index = 0, m_type = 0, m_chosen = 0, m_lock = 0;  // the piece that stands there; the one being bought
    std::vector<int> m_owned;
    Ref<KitGrid> m_grid;
    XW_TEMPLATE(PetHomeLandSelectUI, Component, m_grid, NoseclekOnClick, LockOnClick, CloseWindow)
};
