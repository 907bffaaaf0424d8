// The map window. One page shows the current area, the other one the whole world.
#pragma once
#include "XwUIWindow.h"
#include "incense_lures.h"

class KitScroll;
class KitToggle;
class XwAreaMapView;
class XwTransmitPoint;

class XwMapWindow : public XwUIWindow {
public:
    static inline Ref<XwMapWindow> Instance;
    static Ref<XwMapWindow> GuildWarCreate();  // opens the page of the world
    static void CloseWindow();
    bool CanCapture(int enemyId) const;  // false if it was caught as often as allowed
    void OpenMapCity();                  // switches to the page of the current area
    void ScrollToGuildWar();             // scrolls to the nearest place of the guild war
    void AreaHandBookWindow();           // shows or hides the area's creatures beside the map

protected:
    void Created() override;

private:
    enum SidePanel { NOTHING, CREATURES, PEOPLE };
    void ShowBesideMap(SidePanel what);  // or hides it if it is shown
    void OnPeople();
    void OnIllustrations(const GetPetIllustrationsSC& reply);
    void OnCatchRemain(const CatchRemainSC& reply);
    void ShowPlaces();
    void ShowSpecialPets(int worldId, Vec3 place, const Ref<Object>& parent);
    void ShowWar(XwTransmitPoint& point);
    void OnClickGuildHallBtn();
    void OnClickGuildGxBtn();

    Ref<KitToggle> m_CurrentAreaMapToggle, m_WorldMapToggle;
    Ref<XwAreaMapView> m_AreaMap;
    Ref<KitScroll> m_worldPage;
    Ref<Object> m_areaPoints, m_worldPoints, m_handBookPlace;
    SidePanel m_besideMap = NOTHING;
    rec::List<SpeciesId> m_AreaPetIdList;  // caught in this area
    rec::List<CatchRemainInfo> m_capturePetList;

    XW_TEMPLATE(XwMapWindow, XwUIWindow, m_CurrentAreaMapToggle, m_WorldMapToggle, m_AreaMap, m_worldPage, m_areaPoints,
                m_worldPoints, m_handBookPlace, AreaHandBookWindow, OnPeople, OnClickGuildHallBtn, OnClickGuildGxBtn)
};
