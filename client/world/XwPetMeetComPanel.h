// Slides in at the main screen's edge while the player stands in grass: who lives there, and the way to lure them.
#pragma once
#include "Component.h"
#include "incense_lures.h"

class KitGrid;
class KitTweenPosition;

class XwPetMeetComPanel : public Component {
public:
    static const rec::List<GrassInfo>& GetCurGrassInfo() { return infos; }  // the grass that the player stands in

protected:
    void Created() override;

private:
    void CheckMeetPet(int grassAreaId, bool isEnter);
    void ShowPets(const rec::List<IncensePet>& pets);
    void ShowOrHidePanel(bool isShow);
    void BtnClick() { ShowOrHidePanel(!m_isShow); }
    void OnClickOneMeetBtn();
    void OnHidePetmeetComPanel();
    Routine CheckActive(bool preShow);

    static inline rec::List<GrassInfo> infos;
    bool m_isShow = true;
    Ref<KitTweenPosition> CurTweenPos;
    Ref<Object> GuoFlag, ShowNullTips;
    Ref<KitGrid> MeetPetGrid;

    XW_TEMPLATE(XwPetMeetComPanel, Component, CurTweenPos, GuoFlag, ShowNullTips, MeetPetGrid, BtnClick,
                OnClickOneMeetBtn)
};
