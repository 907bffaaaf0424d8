// Slides in at the main screen's edge while the player stands in grass: who lives there, and the way to lure them.
#pragma once
#include "Component.h"
#include "incense_lures.h"

class KitGrid;

class XwPetMeetComPanel : public Component {
public:
    static const rec::List<GrassInfo>& GetCurGrassInfo() { return infos; }  // the grass that the player stands in

protected:
    void Created() override;
    void Enabled() override;

private:
    void CheckMeetPet(int grassAreaId, bool isEnter);
    void ShowOrHidePanel(bool isShow);
    void BtnClick() { ShowOrHidePanel(!m_isShow); }
    void OnClickOneMeetBtn();
    void OnHidePetmeetComPanel();
    Routine CheckActive();
    void Slide();

    static inline rec::List<GrassInfo> infos;
    bool m_isShow = false, m_tipsAreThere = false;
    float m_in = 0, m_out = 0, m_away = 0;  // places along the edge: shown, its handle alone, nothing of it
    Ref<Object> GuoFlag, ShowNullTips;
    Ref<KitGrid> MeetPetGrid;

    XW_TEMPLATE(XwPetMeetComPanel, Component, m_in, m_out, m_away, GuoFlag, ShowNullTips, MeetPetGrid, BtnClick,
                OnClickOneMeetBtn)
};
