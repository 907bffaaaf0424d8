// The page of the avatar's looks. Those that the player doesn't own yet show how to get them.
#pragma once
#include "RowPtr.h"
#include "XwUIResearchBase.h"
#include "skins.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitTexture;

class XwUIRolePanelMgr : public XwUIResearchBase {
public:
    void F_Open() override;

protected:
    void Created() override;

private:
    void OnPlayerSelectResp(const SkinInfoSyncS& reply);
    void OnChanged(const SkinInfoSyncS& reply);
    void SetRolePanel();
    void ShowPowerChange();

    SkinInfo m_owned;
    rec::List<QuestUnlockSkinInfo> m_progress;
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(XwUIRolePanelMgr, XwUIResearchBase, m_Grid)
};

// A look.
class ResearchRoleItem : public Component {
public:
    void F_SetItemMode(const XwCharacterSkinData& skin, const SkinInfo& owned,
                       const rec::List<QuestUnlockSkinInfo>& progress);

private:
    enum State { WORN, OWNED, FOR_SALE, FOR_VIPS, FOR_A_TASK, TASK_DONE };
    void OnClick();
    void BuyPlayer();
    void OnClickTaskBtn();

    RowPtr<XwCharacterSkinData> m_ItemSkinXml;
    RowPtr<XwSkinConditionData> m_SkinCondition;  // null if all players have this look
    RowPtr<XwLocalTaskInfo> taskInfo;
    State m_state = OWNED;
    Ref<KitTexture> m_RoleIcon;
    Ref<KitLabel> m_RoleName, m_RoleDescribe, m_SkillDescribe, m_condition, m_button;
    Ref<KitSprite> m_SkillIcon;
    Ref<Object> m_YetFightBtn, m_FightBtn;
    XW_TEMPLATE(ResearchRoleItem, Component, m_RoleIcon, m_RoleName, m_RoleDescribe, m_SkillDescribe, m_condition,
                m_button, m_SkillIcon, m_YetFightBtn, m_FightBtn, OnClick)
};
