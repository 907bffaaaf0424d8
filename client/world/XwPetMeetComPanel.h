// The panel that slides in at the edge of the main screen while the player stands in grass. It shows the creatures that
// live there, and has a button to lure them.
#pragma once
#include "Component.h"
#include "incense_lures.h"

class KitGrid;
class KitLabel;

class XwPetMeetComPanel : public Component {
public:
    static const rec::List<GrassInfo>& GetCurGrassInfo() { return infos; }  // the grass that the player stands in

protected:
    void Created() override;
    void Enabled() override;

private:
    void CheckMeetPet(int grassAreaId, bool isEnter);
    void ShowSought(const std::vector<const XwLocalAppearPet*>& kinds);
    void ShowOrHidePanel(bool isShow);
    void BtnClick() { ShowOrHidePanel(!m_isShow); }
    void OnClickOneMeetBtn();
    void OnHidePetmeetComPanel();
    Routine CheckActive();
    void Slide();

    static inline rec::List<GrassInfo> infos;  // empty when the panel appears, so it may outlive the session
    bool m_isShow = false, m_tipsAreThere = false;
    float m_in = 0, m_out = 0, m_away = 0;  // x positions: open, with only the handle visible, hidden
    Ref<Object> GuoFlag, ShowNullTips;
    Ref<KitGrid> MeetPetGrid;
    Ref<KitLabel> m_title;
    Ref<KitLabel> m_more;  // how many more creatures live there

    XW_TEMPLATE(XwPetMeetComPanel, Component, m_in, m_out, m_away, GuoFlag, ShowNullTips, MeetPetGrid, m_title, m_more,
                BtnClick, OnClickOneMeetBtn)
};
