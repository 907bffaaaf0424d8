// The moves of a creature, shown before it is sent in or to choose the one that an item restores.
#pragma once
#include "Callback.h"
#include "XwCharacterEntity.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwUICharacterUseItemSkillItem : public Component {
public:
    // With an opponent, also shows how effective the move would be. Without `chosen`, a tap does nothing.
    void Show(const SkillPtr& move, const Ref<XwCharacterEntity>& opponent, Callback<const SkillPtr&> chosen);

protected:
    void OnClick() { m_chosen(m_skillInfo); }
    void OpenSkillInfoShowWindow();

private:
    SkillPtr m_skillInfo;
    Callback<const SkillPtr&> m_chosen;
    Ref<KitLabel> m_skillNameLabel, m_elementLabel, m_powerLabel, m_hitRateLabel, m_ppValLabel, m_stabTipLabel;
    Ref<KitSprite> m_elementSprite, m_skillTypeSprite, m_upDownSprite, m_bgSprite;
    XW_TEMPLATE(XwUICharacterUseItemSkillItem, Component, m_skillNameLabel, m_elementLabel, m_powerLabel,
                m_hitRateLabel, m_ppValLabel, m_stabTipLabel, m_elementSprite, m_skillTypeSprite, m_upDownSprite,
                m_bgSprite, OnClick, OpenSkillInfoShowWindow)
};

class XwUICharacterUseItemSkillPanel : public Component {
public:
    void Show(const Ref<XwCharacterEntity>& entity, const Ref<XwCharacterEntity>& opponent,
              const Callback<const SkillPtr&>& chosen = {});
    Ref<XwCharacterEntity> m_currEntity;

private:
    Ref<KitGrid> m_gridCS;
    Ref<KitSprite> m_petHeadSpt;
    Ref<KitLabel> m_skillDes;
    XW_TEMPLATE(XwUICharacterUseItemSkillPanel, Component, m_gridCS, m_petHeadSpt, m_skillDes)
};
