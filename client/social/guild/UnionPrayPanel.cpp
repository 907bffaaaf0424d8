#include "UnionPrayPanel.h"

#include "GuildSigns.h"
#include "SharedTables.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwCommonRewardWindow.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "elf_center_root.h"
#include "guild_prayer_tables.h"

XW_COMPONENT(UnionPrayPanel)

namespace {

const rec::List<XwGuildBuildingRewardData>& GetRewards() { return SharedTables::ElfCenter->m_guildBuildingRewardData; }
std::string GetName(int type) { return Text("UNION_TIP" + std::to_string(44 + type)); }

}  // namespace

void UnionPrayPanel::Created() {
    OnReply(AllianceBlessInfoCS::MESSAGE, &UnionPrayPanel::OnPrayed);
    OnReply(AllianceBlessOnceCS::MESSAGE,
            [](const AllianceBlessOnceSC&) { XwPopupWindow::ShowPopupWindow(Text("GUILD_LANTERN_BURNS")); });
    OnReply(AllianceBlessOnceCS::MESSAGE, &UnionPrayPanel::OnPrayed);
    OnReply(&UnionPrayPanel::OnTaken);
    OnNextDay(&UnionPrayPanel::Enabled);  // the lanterns start over
    ShowKinds();
}
void UnionPrayPanel::Enabled() { HttpMgr::HttpCmdWaitingRequest(AllianceBlessInfoCS{}); }

void UnionPrayPanel::ShowKinds() {
    m_kinds->Fill<Object>("Guild/LanternCard", SharedTables::ElfCenter->m_guildBuildingData,
                          [](Object& card, const XwGuildBuildingData& kind, int place) {
                              const int type = place + 1;
                              card.SetId(type);
                              card.Find("Picture")->Get<KitSprite>()->SetSpriteName("lantern_" + std::to_string(type));
                              GuildSigns::SetLabelText(card, "Name", GetName(type));
                              GuildSigns::SetLabelText(
                                  card, "Gains",
                                  Text("GUILD_LANTERN_GIVES", kind.m_guildTrickValue, kind.m_guildExp,
                                       kind.m_guildContribution, kind.m_guildActive));
                              XwCommon::ShowItem(card.Find("Button/Coin")->Get<KitSprite>(), kind.m_costItemId);
                              GuildSigns::SetLabelText(card, "Button/Price", kind.m_itemNum);
                          });
}

void UnionPrayPanel::OnPrayed(const AllianceBlessOnceSC& reply) {
    m_awards = reply.allianceBlessAward;
    m_remaining->SetText(Text("GUILD_LANTERNS_LEFT", reply.allianceBlessNumPerson));
    for (Object* card : m_kinds->GetObject().GetChildren())
        KitButton::SetUIButtonUsable(card->Find("Button"), reply.allianceBlessNumPerson > 0);
    if (reply.allianceInfoSC) Show(*reply.allianceInfoSC);
}
void UnionPrayPanel::OnTaken(const AllianceBlessGetAwardSC& reply) {
    m_awards = reply.allianceBlessAward;
    if (reply.allianceInfoSC) Show(*reply.allianceInfoSC);
    XwPopupWindow::ShowPopupWindow(Text("REWARD_RECEIVED"));
}

void UnionPrayPanel::Show(const AllianceInfoSC& guild) {
    UnionDataLogic::Instance->SetGuild(guild);
    m_count = guild.allianceBlessNum;
    m_total->SetText(Text("GUILD_LANTERNS_TONIGHT", m_count));
    m_marks->DestroyChildren();
    if (GetRewards().empty()) return;
    const float most = float(GetRewards().back().m_buildingTime), length = m_bar->Get<KitSprite>()->GetWidth();
    m_bar->SetValue(float(m_count) / most);
    for (const XwGuildBuildingRewardData& reward : GetRewards()) {
        const Ref<Object> mark = Make("Guild/LanternReward", m_marks);
        mark->SetId(reward.m_rewardId);
        mark->SetLocalPosition({length * float(reward.m_buildingTime) / most, 0});
        const auto* award = FindRow(m_awards, &AllianceBlessAward::awardId, reward.m_rewardId);
        const bool isTaken = award && award->isGetAward;
        SetActive(mark->Find("Taken"), isTaken);
        SetActive(mark->Find("Rays"), !isTaken && m_count >= reward.m_buildingTime);
        GuildSigns::SetLabelText(*mark, "Need", reward.m_buildingTime);
    }
}

void UnionPrayPanel::OnKind(int type) {
    const XwGuildBuildingData& kind = SharedTables::ElfCenter->m_guildBuildingData.at(size_t(type - 1));
    XwMoney::AskFor(
        kind.m_costItemId, kind.m_itemNum,
        Text("GUILD_LIGHT_ASK", GetName(type), kind.m_itemNum, XwItemDataMgr::GetItemName(kind.m_costItemId)),
        Callback<>(this, [type] { HttpMgr::HttpCmdWaitingRequest(AllianceBlessOnceCS{.type = type}); }));
}

void UnionPrayPanel::OnReward(int rewardId) {
    const auto reward = FindRow(GetRewards(), &XwGuildBuildingRewardData::m_rewardId, rewardId);
    if (!reward) return;
    const auto* award = FindRow(m_awards, &AllianceBlessAward::awardId, rewardId);
    if (award && award->isGetAward) return XwPopupWindow::ShowPopupWindow(Text("GUILD_LANTERN_REWARD_TAKEN"));
    if (m_count < reward->m_buildingTime)
        return XwCommonRewardWindow::Create(reward->m_buildingReward, Text("GUILD_LANTERNS"),
                                            Text("GUILD_LANTERN_REWARD", reward->m_buildingTime),
                                            XwCommonRewardWindow::NotReceive);
    HttpMgr::HttpCmdWaitingRequest(AllianceBlessGetAwardCS{.awardId = rewardId});
}
