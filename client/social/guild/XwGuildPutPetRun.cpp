#include "XwGuildPutPetRun.h"

#include "GuildSigns.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwGuildPicker.h"
#include "XwShowElfRun.h"
#include "XwUICharacterSlots.h"
#include "XwUtils.h"

XW_COMPONENT(XwGuildPutPetRun)

namespace {

CreatureId& OwnGuardian() { return UnionDataLogic::Instance->m_AllianceInfo.guardianId; }

}  // namespace

void XwGuildPutPetRun::Created() {
    OnReply(&XwGuildPutPetRun::Show);
    OnReply(SubmitGuardianCardCS::MESSAGE, &XwGuildPutPetRun::OnSubmitted);
    Request();
}
void XwGuildPutPetRun::Request() { HttpMgr::HttpCmdWaitingRequest(ListGuardianCardCS{}); }

void XwGuildPutPetRun::Show(ListGuardianCardSC list) {
    m_guardians = std::move(list.guardians);
    std::erase_if(m_guardians,
                  [](const auto& who) { return !who.guardian || XwCharacterDataMgr::IsImprMat(*who.guardian); });
    std::ranges::stable_sort(m_guardians, std::greater(), [](const auto& who) { return who.guardian->level; });
    SetActive(m_nothing, m_guardians.empty());
    SetActive(m_details, !m_guardians.empty());
    if (!m_guardians.empty() && !FindRow(m_guardians, &GuardianCardInfo::playerId, m_chosen))
        m_chosen = m_guardians[0].playerId;
    const auto* const chosen = FindRow(m_guardians, &GuardianCardInfo::playerId, m_chosen);
    m_cells->Fill<Object>("Guild/GuardianCell", m_guardians, [&](Object& cell, const GuardianCardInfo& who) {
        cell.SetId(who.playerId);
        const auto slot = cell.GetBelow<XwUICharacterBaseSlot>();
        slot->Create(*who.guardian);
        slot->HideNameLabel(true);
        XwUtils::SetBoxColliderUsable(slot->GetObject(), false);  // so that touches reach the cell
        GuildSigns::SetLabelText(cell, "Owner", who.playerName);
        cell.Get<KitToggle>()->SetStartsOn(&who == chosen);
    });
    if (!m_guardians.empty()) OnGuardian(m_chosen);
}
void XwGuildPutPetRun::OnGuardian(int playerId) {
    const auto* who = FindRow(m_guardians, &GuardianCardInfo::playerId, playerId);
    if (!who) return;
    m_chosen = playerId;
    m_model->Show(*who->guardian);
    m_owner->SetText(who->playerName);
    m_power->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(*who->guardian)));
}
void XwGuildPutPetRun::OnLook() {
    if (const auto* who = FindRow(m_guardians, &GuardianCardInfo::playerId, m_chosen))
        XwShowElfRun::ShowElf(*who->guardian, who->playerName);
}

// ---- The player's own guardian

void XwGuildPutPetRun::OnPut() {
    SetActive(m_putting, true);
    XwGuildPicker::Cards cards = XwCharacterDataMgr::SortCardListByLv(XwCharacterDataMgr::Instance->m_pbCharacterList);
    std::erase_if(cards, [](const CardPtr& card) { return XwCharacterDataMgr::IsImprMat(*card); });
    m_picker->Show(cards);
    if (XwCharacterDataMgr::GetPbCard(OwnGuardian())) m_picker->Pick({OwnGuardian()});
}
void XwGuildPutPetRun::OnPutNo() { SetActive(m_putting, false); }
void XwGuildPutPetRun::OnPutYes() {
    const auto& picked = m_picker->GetPicked();
    m_submitted = picked.empty() ? CreatureId() : picked[0];
    if (m_submitted == OwnGuardian())
        return m_submitted ? OnPutNo() : XwPopupWindow::ShowPopupWindow(Text("GUILD_PICK_FIRST"));
    HttpMgr::HttpCmdWaitingRequest(SubmitGuardianCardCS{.guardianId = m_submitted});
}
void XwGuildPutPetRun::OnSubmitted() {
    OwnGuardian() = m_submitted;
    if (m_submitted) XwPopupWindow::ShowPopupWindow(Text("GUILD_SHELF_DONE"));
    OnPutNo();
    Request();
}
