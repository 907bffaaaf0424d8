// Shown to both members before a team sets out. The teammate has some seconds to accept.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwAdvenConfirmWin : public Component {
public:
    static void CreateWin();
    static void OnAdventure();  // when the captain wants to set out; refuses for a teammate who is busy
    static void OnAnswer(const TeamConfirmSC& answer);

protected:
    void Created() override;

private:
    void TimeGo();
    void Answer(bool yes);
    void ConfirmBtnClick() { Answer(true); }
    void CancelBtnClick() { Answer(false); }
    void CloseCurWin();

    int m_closeTime = 0;  // seconds
    Ref<KitSprite> Icon1, Icon2;
    Ref<KitLabel> LbName1, LbName2, LbLeaveTime;
    Ref<Object> ConfirmBtn;
    XW_TEMPLATE(XwAdvenConfirmWin, Component, Icon1, Icon2, LbName1, LbName2, LbLeaveTime, ConfirmBtn, ConfirmBtnClick,
                CancelBtnClick)
};
