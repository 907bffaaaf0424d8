#include "XwCharacterShowItem.h"

#include "PlayerInfoPanel.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwUserDataMgr.h"
#include "title_tables.h"

XW_COMPONENT(XwCharacterShowItem)

void XwCharacterShowItem::Show(const RankingsItem& row, int gymId) {
    constexpr float HEIGHT = 90;
    if (!row.pinfo) return Clear();
    Show(row.pinfo->name, row.pinfo->modelName);
    m_PlayerId = row.pinfo->id;
    m_ServerId = row.serverId;
    m_GymId = gymId;
    const auto title = XwUserDataMgr::GetTitleInfoById(row.gymTitleId);
    titleLabel->SetText(title ? title->m_TitleName : "");
    if (XwCharacterDataMgr::GetLocalCharacter(row.pinfo->followedId))
        XwAvatarMgr::CreateUiAvatar(row.pinfo->followedId, petCreatePoint)->SetLocalScale(HEIGHT);
}
void XwCharacterShowItem::Show(const std::string& name, const std::string& modelName) {
    constexpr float HEIGHT = 150;
    Clear();
    nameLabel->SetText(name);
    if (const Ref<Object> figure =
            XwAvatarMgr::SetAvatarToUi(XwAvatarMgr::CreateAppearence(modelName, avatarCreatePoint)))
        figure->SetLocalScale(HEIGHT);
}
void XwCharacterShowItem::Clear() {
    m_PlayerId = 0;
    for (const auto& label : {nameLabel, titleLabel}) label->SetText("");
    for (const auto& stand : {avatarCreatePoint, petCreatePoint}) XwCommon::DestroyAllChildren(stand);
}
void XwCharacterShowItem::OnClick() {
    if (m_PlayerId) PlayerInfoPanel::Look(m_PlayerId, m_ServerId, m_GymId);
}
