#include "Difficulties.h"
#include "WindowKit.h"
#include "XwCreateTeamPanel.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwUIItemRewardSlot.h"

XW_COMPONENT(XwInfluenceRewardPopup)
XW_COMPONENT(XwInfluenceSweepPopup)

void XwInfluenceRewardPopup::Create(const DoubleZoneFinishInfoSC& info, int areaId) {
    const Ref<Object> made = Make("Windows/InfluenceRewardPopup");
    if (!made) return;
    const auto popup = made->Get<XwInfluenceRewardPopup>();
    popup->m_checkPointID = areaId;
    popup->m_name->SetText(XwPlayer::Instance->m_name);
    popup->m_lv->SetText(Text("LEVEL", XwPlayer::Instance->m_lv));
    popup->m_modelLb->SetText(Difficulties::GetName(info.diff));
    popup->m_killLb->SetText(Format("{0}/{1}", info.killNum, XwCreateTeamPanel::GetBosses(areaId).size()));
}
void XwInfluenceRewardPopup::OnClickBox(Object& box) {
    HttpMgr::HttpCmdWaitingRequest(DoubleZoneFinishBoxRewardCS{.id = m_checkPointID});
    for (const auto& other : m_boxes) {  // only one box can be opened
        KitButton::SetUIButtonUsable(other, false);
        other->Get<KitSprite>()->SetGray(&*other != &box);
    }
    box.Get<KitSprite>()->SetSpriteName("chest_open");
}
void XwInfluenceRewardPopup::CloseWindow() { Destroy(GetObject()); }

void XwInfluenceSweepPopup::Create(const rec::List<int>& passed, const rec::List<ItemMsg>& rewards) {
    const Ref<Object> made = Make("Windows/InfluenceSweepPopup");
    if (made) made->Get<XwInfluenceSweepPopup>()->StartRoutine(&XwInfluenceSweepPopup::Play, passed, rewards);
}
Routine XwInfluenceSweepPopup::Play(rec::List<int> passed, rec::List<ItemMsg> rewards) {
    constexpr float SECONDS_PER_ROW = 0.2f;
    const auto pop = [](const Ref<Object>& object) {
        KitTweenScale::Start(object, Vec3{1.5f, 1.5f, 1}, Vec3{1, 1, 1}, SECONDS_PER_ROW);
    };
    for (const int npcId : passed) {
        const auto npc = XwSceneDataMgr::GetNpcInfo(npcId);
        if (!npc) continue;
        const Ref<Object> item = Make("Windows/BossFigure", m_npcGrid->GetObject());
        item->Get<XwBossItem>()->Init(*npc, true);
        m_npcGrid->Layout();
        pop(item);
        co_await Seconds(SECONDS_PER_ROW);
    }
    for (const ItemMsg& reward : rewards) {
        const auto slot = XwUIItemRewardSlot::Create(reward, 0, m_rewardGrid->GetObject());
        m_rewardGrid->Layout();
        if (slot) pop(slot->GetObject());
        co_await Seconds(SECONDS_PER_ROW);
    }
}
void XwInfluenceSweepPopup::CloseWindow() { Destroy(GetObject()); }
