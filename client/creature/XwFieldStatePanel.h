// The main team on the main screen. In the valley for two, in the catching zone and on the long stairs, it is the team
// that fights there. It shows the creatures' condition, lets the player rearrange them, and has a button that heals
// them all outside of towns. Some rests a day are free, further ones cost dew. A red dot means that the creature can
// evolve now. A tap leads there and turns the dot off until the next login, since not all players want to evolve it.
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
    static void PetRecover();  // asks the server to heal the team
    void OnRecovered();
    void OnArranged();
    void OnFold();
    void Slide(bool in);
    void OnItemClicked(XwUIChooseCardItem& item);

    static inline Ref<XwFieldStatePanel> m_self;
    bool m_isForValley = false;  // shows the team for the valley for two
    Ref<KitGrid> m_cardItemNode;
    Ref<Object> m_strip, m_recoverBtn;
    Ref<KitSprite> m_showSprite;
    Ref<KitLabel> m_recoverLabel;
    XW_TEMPLATE(XwFieldStatePanel, Component, m_cardItemNode, m_strip, m_recoverBtn, m_showSprite, m_recoverLabel,
                OnRecoverClicked, OnFold)
};
