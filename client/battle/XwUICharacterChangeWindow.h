// Before a creature is sent in: its moves, and how they would do. The flow may also let the player choose among several
// first. Answers go to the callbacks; when the time of a real-time round is over there is none.
#pragma once
#include "Callback.h"
#include "XwCharacterEntity.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwUICharacterUseItemSkillPanel;
struct XwUIItemBaseItem;

class XwUICharacterChangeWindow : public Component {
public:
    using Creature = Ref<XwCharacterEntity>;
    using Confirm =
        Callback<const Creature&, const Creature&, const Creature&>;  // who leaves, who comes, who passes on all it has
    using Cancel = Callback<const Creature&>;

    static void Create(const Creature& source, const Creature& chosen, Confirm confirm, Cancel cancel,
                       const Creature& enemy);
    // With a creature that passes on, one must be chosen.
    static void Create(const Creature& source, const Refs<XwCharacterEntity>& candidates, Confirm confirm,
                       Cancel cancel, const Creature& enemy = {}, const Creature& batonPass = {});

    void ShowSkillPanel(const Creature& entity);

protected:
    void Created() override;
    void CloseSkillPanel();
    void CloseWindow();
    void ReplaceEvent();

private:
    static Ref<XwUICharacterChangeWindow> Make(const Creature& source, Confirm confirm, Cancel cancel,
                                               const Creature& enemy, const Creature& batonPass);
    void TimeOut();

    Ref<KitGrid> m_gridCS;
    Ref<XwUICharacterUseItemSkillPanel> m_skillPanelCS;
    Ref<Object> m_vnListPanel, m_closeBtn;
    Confirm m_confirmCallBack;
    Cancel m_cancelCallBack;
    Creature m_srcEntity, m_enemy, m_batonPassEntity;
    bool m_isShowSkillPanelOnly = false;
    XW_TEMPLATE(XwUICharacterChangeWindow, Component, m_gridCS, m_skillPanelCS, m_vnListPanel, m_closeBtn,
                CloseSkillPanel, CloseWindow, ReplaceEvent)
};

// A creature to choose.
class XwUICharacterItemUsingListItem : public Component {
public:
    void Show(const Ref<XwCharacterEntity>& entity, const Ref<XwCharacterEntity>& enemy);

protected:
    void OnClickHandler();

private:
    Ref<XwCharacterEntity> m_currEntity;
    Ref<KitLabel> m_nameLabel, m_lvLabel, m_hpLabel, m_stabTipLabel;
    Ref<KitProgress> m_hpBarSprite;
    Ref<KitSprite> m_portrait, m_statusSprite, m_upDownSprite, m_element1, m_element2;
    XW_TEMPLATE(XwUICharacterItemUsingListItem, Component, m_nameLabel, m_lvLabel, m_hpLabel, m_stabTipLabel,
                m_hpBarSprite, m_portrait, m_statusSprite, m_upDownSprite, m_element1, m_element2, OnClickHandler)
};

// Which move gets uses back.
class XwUICharacterUseItemWindow : public Component {
public:
    static void Create(const Ref<XwCharacterEntity>& entity, const XwUIItemBaseItem& item);

protected:
    void Created() override;
    void CloseWindow();

private:
    Ref<XwUICharacterUseItemSkillPanel> m_skillPanelCS;
    XW_TEMPLATE(XwUICharacterUseItemWindow, Component, m_skillPanelCS, CloseWindow)
};
