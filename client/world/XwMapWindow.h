// The map: one page for the present area, one for the whole world.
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
    static Ref<XwMapWindow> GuildWarCreate();  // opens it on the page of the world
    static void CloseWindow();
    bool CanCapture(int enemyId) const;  // some creatures can be caught only so often
    void OpenMapCity();                  // the present area
    void RevealWar();                    // the nearest place of the world that guilds fight for
    void AreaHandBookWindow();           // beside it: which of its creatures are known; or puts that away

protected:
    void Created() override;

private:
    enum BesideMap { NOTHING, CREATURES, PEOPLE };
    void ShowBesideMap(BesideMap what);  // or puts it away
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
    BesideMap m_besideMap = NOTHING;
    rec::List<int32_t> m_AreaPetIdList;  // caught
    rec::List<CatchRemainInfo> m_capturePetList;

    XW_TEMPLATE(XwMapWindow, XwUIWindow, m_CurrentAreaMapToggle, m_WorldMapToggle, m_AreaMap, m_worldPage, m_areaPoints,
                m_worldPoints, m_handBookPlace, AreaHandBookWindow, OnPeople, OnClickGuildHallBtn, OnClickGuildGxBtn)
};
