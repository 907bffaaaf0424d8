// The name of the area that the player has entered. It waits for the tip of a finished task.
#pragma once
#include "XwTipsBase.h"

class KitLabel;
class KitTween;

class XwCheckPointTips : public XwTipsBase {
public:
    static inline Ref<XwCheckPointTips> SharedInstance;  // none outside the world
    void ShowTips(int checkPointId);
    void Show() override;

protected:
    void Created() override;

private:
    Routine CheckTips();
    Routine Stay();
    Routine Switch();
    void Move(bool in);

    int m_currentCheckPoint = 0;
    Ref<KitTween> m_alphaTween, m_positionTween;  // from the shown state to the hidden one
    Ref<KitLabel> m_name;
    XW_TEMPLATE(XwCheckPointTips, XwTipsBase, m_alphaTween, m_positionTween, m_name)
};
