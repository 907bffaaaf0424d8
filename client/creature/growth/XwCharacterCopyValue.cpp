#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterResetPanel.h"
#include "individual_values.h"

XW_COMPONENT(XwCharacterCopyValue)

using Panel = XwUICharacterResetPanel;

namespace {

const rec::List<Ability>& GetKept(const Card& card) {
    static const rec::List<Ability> NONE;
    return card.individualAbilitiesHistory.empty() ? NONE : card.individualAbilitiesHistory[0].ability;
}

}  // namespace

void XwCharacterCopyValue::Created() {
    OnReply(BackupIndividualAbilitiesCS::MESSAGE, [] { XwPopupWindow::ShowPopupWindow(Text("VALUE_COPY_DONE")); });
    OnReply(RestoreIndividualAbilitiesCS::MESSAGE, [] { XwPopupWindow::ShowPopupWindow(Text("VALUE_RESTORE_DONE")); });
}

void XwCharacterCopyValue::Show(const CardPtr& card) {
    m_card = card;
    const auto show = [&](const auto& chart, const auto& labels, const rec::List<Ability>& abilities) {
        const Panel::Values values = Panel::GetValues(abilities);
        const int stage = XwCharacterDataMgr::GetResetAblityValueStage({values.begin(), values.end()}, *card);
        chart->MoveNextPoint(values, XwCharacterDataMgr::GetCurrCharacterMaxReset(*card), Panel::GetStageColor(stage));
        for (size_t i = 0; i < values.size(); ++i)
            labels[i]->SetText(Text("PERSON_" + std::to_string(Panel::ORDER[i])) + " " + std::to_string(values[i]));
    };
    show(m_currMeshMode, m_currLabels, card->individualAbility);
    show(m_copyMeshMode, m_copyLabels, GetKept(*card));
    const bool isKept = !card->individualAbilitiesHistory.empty();
    SetActive(m_nullCopyState, !isKept);
    SetActive(m_restoreValueBtn, isKept);
    SetActive(m_copyMode, isKept);
}

void XwCharacterCopyValue::Ask(const char* question, const char* nothingToDo, Callback<> yes) {
    const bool isSame = !m_card->individualAbilitiesHistory.empty() &&
                        Panel::GetValues(m_card->individualAbility) == Panel::GetValues(GetKept(*m_card));
    if (isSame) XwPopupWindow::ShowPopupWindow(Text(nothingToDo));
    else XwCommon::Ask(Text(question), std::move(yes));
}
void XwCharacterCopyValue::CopyListen() { Ask("IS_VALUE_COPY", "COPYED", {this, &XwCharacterCopyValue::SendCopy}); }
void XwCharacterCopyValue::RestoreListen() {
    Ask("IS_VALUE_RESTORE", "RESTOREED", {this, &XwCharacterCopyValue::SendRestore});
}
void XwCharacterCopyValue::SendCopy() {
    HttpMgr::HttpCmdWaitingRequest(BackupIndividualAbilitiesCS{.cardId = m_card->id});
}
void XwCharacterCopyValue::SendRestore() {
    HttpMgr::HttpCmdWaitingRequest(RestoreIndividualAbilitiesCS{.cardId = m_card->id});
}
void XwCharacterCopyValue::CloseListen() { GetObject().GetAbove<Panel>()->ShowCopy(false); }
