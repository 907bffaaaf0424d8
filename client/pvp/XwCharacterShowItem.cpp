#include "XwCharacterShowItem.h"

#include "PlayerInfoPanel.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"

XW_COMPONENT(XwCharacterShowItem)

void XwCharacterShowItem::Show(const std::string& name, const std::string& modelName, int playerId, int serverId) {
    constexpr float HEIGHT = 150;
    Clear();
    m_PlayerId = playerId, m_ServerId = serverId;
    nameLabel->SetText(name);
    if (const Ref<Object> figure =
            XwAvatarMgr::SetAvatarToUi(XwAvatarMgr::CreateAppearence(modelName, avatarCreatePoint)))
        figure->SetLocalScale(HEIGHT);
}
void XwCharacterShowItem::Clear() {
    m_PlayerId = 0;
    nameLabel->SetText("");
    XwCommon::DestroyAllChildren(avatarCreatePoint);
}
void XwCharacterShowItem::OnClick() {
    if (m_PlayerId) PlayerInfoPanel::Look(m_PlayerId, m_ServerId);
}
