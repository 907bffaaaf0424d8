// The team on the main screen, in a valley for two the one for there: how everybody feels, who goes first, and a rest
// for all of them on the way. So many rests a day are free, the next ones cost dew.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwUIChooseCardItem;

class XwFieldStatePanel : public Component {
public:
    static Ref<XwFieldStatePanel> GetInstance() { return m_self; }
    void Show();
    void OnRecoverClicked();

protected:
    void Created() override;
    void Enabled() override { Show(); }

private:
    void OnRecovered();
    void OnArranged();
    void OnFold();
    void Slide(bool in);
    void OnItemClicked(XwUIChooseCardItem& item);

    static inline Ref<XwFieldStatePanel> m_self;
    bool m_isForValley = false;  // the team that is shown
    Ref<KitGrid> m_cardItemNode;
    Ref<Object> m_strip, m_recoverBtn;
    Ref<KitSprite> m_showSprite;
    Ref<KitLabel> m_recoverLabel;
    XW_TEMPLATE(XwFieldStatePanel, Component, m_cardItemNode, m_strip, m_recoverBtn, m_showSprite, m_recoverLabel,
                OnRecoverClicked, OnFold)
};
