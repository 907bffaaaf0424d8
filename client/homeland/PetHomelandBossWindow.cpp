#include "PetHomelandBossWindow.h"

#include "PetHomeLandDataMgr.h"
#include "PropertyItem.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwEnterGameUI.h"
#include "XwTeamsData.h"
#include "XwUIWindowMgr.h"
#include "home_land_boss.h"

XW_COMPONENT(PetHomelandBossWindow)

using Self = PetHomelandBossWindow;
using Mgr = XwCharacterDataMgr;

static const HomelandBossInfoSC& GetBoss() { return PetHomeLandDataMgr::m_homelandBossInfo; }
static int At(const rec::List<int>& list, int level) { return size_t(level) < list.size() ? list[level] : 0; }

void Self::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_HOMELAND_BOSS,
                                ResourceMgr::CreateUiPrefab("HomelandBossWindow"));
}
void Self::Created() {
    OnReply(HomelandBossInfoSC::MESSAGE, &Self::Show);
    OnReply(EndHomelandBossFightSC::MESSAGE, &Self::AskAgain);  // the boss keeps its damage
    m_bossLocalInfo = PetHomeLandDataMgr::GetBossLocalInfo(GetBoss().bossId);
    Show();
    HttpMgr::HttpCmdWaitingRequest(HomelandBossInfoCS{});
    constexpr float REFRESH_INTERVAL = 60;
    InvokeReal(&Self::AskAgain, REFRESH_INTERVAL, REFRESH_INTERVAL);  // the points for fights grow through the day
    OnNextDay(&Self::AskAgain);                                       // fights are limited per day
}
void Self::AskAgain() { HttpMgr::HttpCmdRequest(HomelandBossInfoCS{}); }

void Self::Show() {
    if (!m_bossLocalInfo) return;
    ShowBossInfo();
    ShowApInfo();
    ShowDropList();
}
void Self::OnLevelSelectClick() {
    const auto on = std::ranges::find_if(m_levels, [](const auto& level) { return level->GetValue(); });
    const int level = on == m_levels.end() ? 0 : int(on - m_levels.begin());
    if (level == m_currBossLevel) return;
    m_currBossLevel = level;
    Show();
}

void Self::ShowBossInfo() {
    const auto enemy = Mgr::GetLocalEnemyInfo(At(m_bossLocalInfo->m_bossCardIdList, m_currBossLevel));
    const auto species = enemy ? Mgr::GetLocalCharacter(enemy->m_petId) : nullptr;
    if (!species) return;
    UpdateHp(*enemy);
    XwAvatarMgr::CreateAvatarSlide(enemy->m_petId, m_avatarTex);
    m_lvLabel->SetText(Text("LEVEL", enemy->m_lv));
    m_nameLabel->SetText(species->m_name);
    m_elements->DestroyChildren();
    for (const int element : {species->m_elementType1, species->m_elementType2})
        if (element >= 0) PropertyItem::Create(m_elements->GetObject(), element);
    m_elements->Layout();
}
void Self::UpdateHp(const XwLocalEnemyInfo& enemy) {
    const Card card = Mgr::CreateCardInfo(XwLocalWaveInfo::EnemyInfo{.m_localEnemyInfo = enemy});
    const int full = Mgr::GetCharacterAbility(card, enemy).m_hp;
    m_left = std::max(0, full - At(GetBoss().bossHp, m_currBossLevel));
    m_hpLabel->SetText(Format("HP:  {0}/{1}", m_left, full));
    m_hpSlider->SetValue(full > 0 ? float(m_left) / float(full) : 0);
}
void Self::ShowApInfo() {
    const int need = m_bossLocalInfo->m_challengeNeedAp, points = GetBoss().costAp;
    m_apLabel->SetText(Format("{0}/{1}", points, need * 3));
    m_apSlide->SetValue(need > 0 ? float(points) / float(need * 3) : 0);
    m_leftTimeLabel->SetText(Text("HOMELAND_BOSS_LEFT", m_bossLocalInfo->m_challengeTimes - GetBoss().times));
    for (size_t i = 0; i < m_apTglList.size(); ++i) SetActive(m_apTglList[i], need > 0 && int(i) < points / need);
}
void Self::ShowDropList() {
    m_dropGrid->DestroyChildren();
    XwCommon::CreateRewardItem(At(m_bossLocalInfo->m_dropIdList, m_currBossLevel), m_dropGrid);
}

void Self::OnChallengeBtnEvent() {
    if (!m_bossLocalInfo) return;
    const auto refuse = [](const char* reason) { XwPopupWindow::ShowPopupWindow(Text(reason)); };
    if (!m_left) return refuse("HOMELAND_BOSS_BEATEN");
    if (GetBoss().times >= m_bossLocalInfo->m_challengeTimes) return refuse("PLUNDER_NUM_NOT_ENOUGH");
    const int need = m_bossLocalInfo->m_challengeNeedAp, affordable = need > 0 ? GetBoss().costAp / need : 0;
    if (GetBoss().times >= affordable) return refuse("HOMELAND_BOSS_NO_COURAGE");
    if (XwTeamsData::GetHomelandBossTeamCardList().empty()) return refuse("LINE_UP_FIRST");
    OnHomelandBossBattle(m_currBossLevel);
}
void Self::OnFormationBtnEvent() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_HOMELAND_BOSS, "");
}
void Self::OnRuleBtnEvent() { RuleWindow::Create(Text("HOMELAND_BOSS_RULE")); }
