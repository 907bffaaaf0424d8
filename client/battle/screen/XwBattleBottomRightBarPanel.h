// The command panel, with pages for moves, bag, creatures and great move. It slides in when the battle waits for the
// player's command, and out afterwards. While the player has to choose another creature, the other pages don't open.
#pragma once
#include "XwBattlePlayerEntity.h"

class KitLabel;
class KitSprite;
class KitTweenPosition;
class XwBattleBackpackPanel;
class XwBattleSkillPanel;
class XwBattleVnListPanel;
class XwBattleZSkillPanel;
struct XwUIItemBaseItem;

class XwBattleBottomRightBarPanel : public Component {
public:
    // False only while the panel is hidden during a battle, which never outlives the session.
    static inline bool m_staIsShown = true;
    void SetVnListToUsingItem(const XwUIItemBaseItem& itemInfo);  // asks which creature gets the item

protected:
    void Created() override;
    void Destroyed() override;
    void HandleSkillBtn();
    void HandleBagBtn();
    void HandlePetBtn();
    void HandleZSkillBtn();
    void HandleBackpackBackBtn();

private:
    enum Page : int { NONE = -1, SKILLS, BAG, PETS, Z_SKILL = 5 };
    void ShowPanel();
    void HidePanel();
    void Slide(Vec3 to, bool shown);
    void ResetPanel();
    void ShowPage(int page, const Ref<Object>& panel, const Ref<Object>& button, const std::string& title,
                  const char* icon);
    void HandleDeadChangePet(bool lock);
    void UpdateOwner(XwCharacterEntity& who);
    std::string GetOwnerName() const { return m_owner ? m_owner->m_characterName : ""; }

    Ref<Object> m_root, m_skillBtn, m_bagBtn, m_petBtn, m_zSkillBtn, m_backpackBackBtn, m_focusSpt;
    Ref<KitSprite> m_zSkillSpt, m_functionPanelSpt;
    Ref<KitLabel> m_functionPanelWord;
    Ref<XwBattleBackpackPanel> m_bagPanel;
    Ref<XwBattleSkillPanel> m_skillPanel;
    Ref<XwBattleVnListPanel> m_vnListPanel;
    Ref<XwBattleZSkillPanel> m_zSkillPanel;
    Ref<KitTweenPosition> m_panelTitleTips;
    static constexpr Vec3 m_starPos{500, -11}, m_endpos{1150, -11};
    int m_currentBtnType = SKILLS;
    bool m_changePetLockOtherBtn = false;
    Ref<XwCharacterEntity> m_owner;  // the creature that gets the command

    XW_TEMPLATE(XwBattleBottomRightBarPanel, Component, m_root, m_skillBtn, m_bagBtn, m_petBtn, m_zSkillBtn,
                m_backpackBackBtn, m_focusSpt, m_zSkillSpt, m_functionPanelSpt, m_functionPanelWord, m_bagPanel,
                m_skillPanel, m_vnListPanel, m_zSkillPanel, m_panelTitleTips, HandleSkillBtn, HandleBagBtn,
                HandlePetBtn, HandleZSkillBtn, HandleBackpackBackBtn)
};
