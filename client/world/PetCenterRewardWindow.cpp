#include "PetCenterRewardWindow.h"

#include "Engine.h"
#include "KitWidgets.h"
#include "OnReply.h"
#include "PetCenterBuffMgr.h"
#include "PixelSceneMgr.h"
#include "Template.h"
#include "Texts.h"
#include "Touch.h"
#include "XwAppManager.h"
#include "XwCommon.h"
#include "XwUserDataMgr.h"
#include "nap_pavilion_tables.h"

XW_COMPONENT(PetCenterRewardWindow)
XW_COMPONENT(PetCenterRewardMainCityShow)

// Shows which stat the buff raises, and by how much.
static void ShowBuff(const XwPetCenterBuff& buff, KitSprite& icon, KitLabel& name, KitLabel& value) {
    constexpr int STATS = 6, PERCENT = 0;
    if (buff.m_buffEffect >= 1 && buff.m_buffEffect <= STATS) {
        icon.SetSpriteName("icon_00" + std::to_string(buff.m_buffEffect + 2));
        name.SetText(Text("ZCRYSTAL_PET_ABILITY" + std::to_string(buff.m_buffEffect)));
    }
    value.SetText("+" + std::to_string(buff.m_buffValue) + (buff.m_buffEffectType == PERCENT ? "%" : ""));
}

// ---- The window

Ref<PetCenterRewardWindow> PetCenterRewardWindow::CreateCenterRewardWindow(int leftTimes) {
    const Ref<Object> object = Make("Windows/PetCenterRewardWindow");
    const auto window = object ? object->GetBelow<PetCenterRewardWindow>(true) : Ref<PetCenterRewardWindow>();
    if (!window) return {};
    XwAppManager::SetCameraViewportRect(object, true);
    Touch::OnMenuOpened();  // a second tap on the centre may be beside the window
    window->m_leftGetTimes->SetText(Text("PET_CENTER_REWARD_LEFT_GET_TIMES", leftTimes));
    return window;
}

void PetCenterRewardWindow::ShowReward(const ReceiveVorlCenterRewardSC& reward) {
    enum { ITEMS = 1, BUFF };
    const auto window = CreateCenterRewardWindow(reward.receiveNum);
    if (!window) return;
    if (reward.rewardType == ITEMS) XwCommon::ShowRewards(window->m_itemGrid, reward.items);
    if (reward.rewardType == BUFF) window->ShowBuffItem(reward.buffId);
}

void PetCenterRewardWindow::ShowBuffItem(int buffId) {
    const auto buff = XwUserDataMgr::GetPetCenterBuff(buffId);
    SetActive(m_buffParent, bool(buff));
    if (!buff) return;
    ShowBuff(*buff, *m_attrTypeSpt, *m_attrTypeLbl, *m_attrValue);
    m_attrLastTime->SetText(Text("PET_CENTER_REWARD_LAST_TIME", buff->m_buffLastTime));
}

void PetCenterRewardWindow::ShowNoTimeToGetBuff() {
    if (const auto window = CreateCenterRewardWindow(0))
        window->m_Tips->SetText(Text("PET_CENTER_REWARD_NO_TIMES_LEFT"));
}
void PetCenterRewardWindow::ShowHadBuffTips() {
    const auto& info = PetCenterBuffMgr::Instance->GetPetCenterInfo();
    if (const auto window = CreateCenterRewardWindow(info ? info->receiveNum : 0))
        window->m_Tips->SetText(Text("PET_CENTER_REWARD_TIPS"));
}

void PetCenterRewardWindow::Close() { Destroy(&GetObject()); }
void PetCenterRewardWindow::Destroyed() {
    if (PixelSceneMgr::Instance) PixelSceneMgr::Instance->ClearPetCenterBall();
}

// ---- On the main screen

void PetCenterRewardMainCityShow::Created() {
    OnReply(VorlCenterInfoSC::MESSAGE, &PetCenterRewardMainCityShow::Show, QUIET);
    Hide();
    Show();
}
void PetCenterRewardMainCityShow::Hide() { GetObject().SetActive(false); }

void PetCenterRewardMainCityShow::Show() {
    const PetCenterBuffMgr& center = *PetCenterBuffMgr::Instance;
    const auto buff = XwUserDataMgr::GetPetCenterBuff(center.GetBuffId());
    if (!buff || !center.HavePetCenterInfo()) return;
    GetObject().SetActive(true);
    ShowBuff(*buff, *m_buffTypeSpt, *m_buffNameLbl, *m_buffValue);
    Update();
}

void PetCenterRewardMainCityShow::Update() {
    const float left = PetCenterBuffMgr::Instance->GetBuffTime();
    m_buffLeftTime->SetText(LeftTimeToString(int(left)));
    if (left <= 0) Hide();
}

std::string PetCenterRewardMainCityShow::LeftTimeToString(int seconds) {
    return Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}
