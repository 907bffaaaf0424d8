// Confirms that a creature is sent in, and shows how effective its moves would be. If there are several candidates, the
// player chooses one first. The answer goes to one of the callbacks, or to none if the time to choose in a live fight
// runs out.
#pragma once
#include "BattleView.h"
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
    using Confirm = BattleView::Confirm;
    using Cancel = BattleView::Cancel;

    static void Create(const Creature& source, const Creature& chosen, Confirm confirm, Cancel cancel,
                       const Creature& enemy);
    // With `batonPass`, the player must choose a creature.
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
    Ref<Object> m_vnListPanel, m_closeBtn, m_danger;
    Confirm m_confirmCallBack;
    Cancel m_cancelCallBack;
    Creature m_srcEntity, m_enemy, m_batonPassEntity;
    bool m_isShowSkillPanelOnly = false;
    XW_TEMPLATE(XwUICharacterChangeWindow, Component, m_gridCS, m_skillPanelCS, m_vnListPanel, m_closeBtn, m_danger,
                CloseSkillPanel, CloseWindow, ReplaceEvent)
};

// A creature in the list of candidates.
class XwUICharacterItemUsingListItem : public Component {
public:
    void Show(const Ref<XwCharacterEntity>& entity, const Ref<XwCharacterEntity>& enemy);

protected:
    void OnClickHandler();

private:
    Ref<XwCharacterEntity> m_currEntity;
    Ref<KitLabel> m_nameLabel, m_lvLabel, m_hpLabel, m_stabTipLabel;
    Ref<Object> m_dangerSign;
    Ref<KitProgress> m_hpBarSprite;
    Ref<KitSprite> m_portrait, m_statusSprite, m_upDownSprite, m_element1, m_element2;
    XW_TEMPLATE(XwUICharacterItemUsingListItem, Component, m_nameLabel, m_lvLabel, m_hpLabel, m_stabTipLabel,
                m_hpBarSprite, m_portrait, m_statusSprite, m_upDownSprite, m_element1, m_element2, m_dangerSign,
                OnClickHandler)
};

// Lets the player choose the move that an item restores.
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
