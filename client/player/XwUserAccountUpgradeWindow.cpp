#include "XwUserAccountUpgradeWindow.h"

#include "Touch.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwFunctionOpenWindow.h"
#include "XwPlayer.h"
#include "XwSoundMgr.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIGetBadgeAnimationPanel.h"
#include "XwUnasked.h"
#include "XwUserDataMgr.h"
#include "feature_opening_tables.h"
#include "guild_science_tables.h"

XW_COMPONENT(XwUserAccountUpgradeWindow)

// Returns the feature's name. What is in the research window follows the name of the button that opens it.
static std::string GetWay(int type) {
    const std::string name = XwFunctionOpenDataMgr::GetOpenBuildingName(type);
    return XwFunctionOpenWindow::IsInResearch(type) ? Text("LEVEL_UP_WAY", Text("HUD_RESEARCH"), name) : name;
}

void XwUserAccountUpgradeWindow::Create() {
    XwPlayer& player = *XwPlayer::Instance;
    if (player.m_announcedLv >= player.m_lv || XwAppManager::IsApCheck() || m_self ||
        !Make("Windows/TeamUpgrade_UI Root"))
        return;
    m_self->m_before = std::exchange(player.m_announcedLv, player.m_lv);
    m_self->Show();
    Touch::OnMenuOpened();  // the player may still be tapping through the result of a fight
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VNP_CharacterLvUp);
}

void XwUserAccountUpgradeWindow::Created() {
    m_self = this;
    Messenger::AddListener(XwMacro::CST_UPDATE_TIRED, this, &XwUserAccountUpgradeWindow::ShowTired);
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, this, &XwUserAccountUpgradeWindow::Postpone);
}

void XwUserAccountUpgradeWindow::ShowTired() {
    constexpr int STAMINA_PER_LEVEL = 5;
    const int stamina = XwPlayer::Instance->m_tired, gained = STAMINA_PER_LEVEL * (XwPlayer::Instance->m_lv - m_before);
    m_oldTriedLabel->SetText(std::to_string(std::max(0, stamina - gained)));
    m_newTriedLabel->SetText(std::to_string(stamina));
}

void XwUserAccountUpgradeWindow::Show() {
    const int level = XwPlayer::Instance->m_lv;
    m_oldPlayerLvLabel->SetText(std::to_string(m_before));
    m_currPlayerLvLabel->SetText(std::to_string(level));
    const int guildBonus = UnionDataLogic::GetScience(GuildScience::TEA).m_spirit;
    m_oldMaxApLabel->SetText(std::to_string(XwUserDataMgr::GetCurrLvMaxAp(m_before) + guildBonus));
    m_newMaxApLabel->SetText(std::to_string(XwUserDataMgr::GetCurrLvMaxAp(level) + guildBonus));
    ShowTired();

    const auto showIcons = [](const Ref<KitGrid>& grid, const char* look, const std::vector<int>& types) {
        grid->Fill<Object>(look, types, [](Object& icon, int type) {
            icon.SetId(type);
            icon.Find("Icon")->Get<KitSprite>()->SetSpriteName(XwFunctionOpenDataMgr::GetPicture(type));
            icon.Find("Name")->Get<KitLabel>()->SetText(GetWay(type));
        });
    };
    std::vector<int> now;
    for (int reached = m_before + 1; reached <= level; ++reached)
        for (const int type : XwFunctionOpenDataMgr::GetFunctionOpenTypeList(reached)) now.push_back(type);
    for (const int type : now) XwFunctionOpen::SetKnown(type);
    SetActive(m_nowNode, !now.empty());
    showIcons(m_currGird, "Buildings/FunctionOpen/UnlockButton", now);
    const auto next = XwFunctionOpenDataMgr::GetNextLvFunctionOpenTypeList(level);
    SetActive(m_nextLockNode, bool(next));
    if (!next) return;
    constexpr float OFFSET = 228;  // distance of the next feature from the centre, where it moves if it is alone
    if (now.empty()) m_nextLockNode->SetLocalPosition({-OFFSET, 0});
    m_nextUnLockLabel->SetText(Text("UNLOCK_NEXT", next->m_activeAccountLv));
    showIcons(m_nextGrid, "Buildings/FunctionOpen/UnlockIcon", {next->m_systemType});
}

// The captain of the player's team has begun a fight.
void XwUserAccountUpgradeWindow::Postpone() {
    XwPlayer::Instance->m_announcedLv = m_before;
    Destroy(GetObject());
    XwUnasked::Open(XwUnasked::LEVEL, &XwUserAccountUpgradeWindow::Create);
}
void XwUserAccountUpgradeWindow::HideWindow() {
    Destroy(GetObject());
    if (XwTaskBadgeDataMgr::HaveBadgeToShow()) XwUnasked::Open(XwUnasked::BADGE, &XwUIGetBadgeAnimationPanel::Create);
}
void XwUserAccountUpgradeWindow::GoTo(int feature) {
    HideWindow();
    if (XwBattleDataMgr::IsInBattleScene()) Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);  // leaves the result
    XwUnasked::OpenAfterTalk(Callback<>([feature] { XwFunctionOpenWindow::GoTo(feature); }));
}

UI_ROUTE(OPENUI_LEVEL_UP) { XwUserAccountUpgradeWindow::Create(); }
