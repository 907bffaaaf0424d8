#include "XwGuildTaskRun.h"

#include <ranges>

#include "KitQuad.h"
#include "TaskKind.h"
#include "Utf.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwDownFormationWindow.h"
#include "XwFetterDataMgr.h"
#include "XwGuildPicker.h"
#include "XwMainPlayerController.h"
#include "XwServerTime.h"
#include "XwTaskDataMgr.h"
#include "species_tables.h"

XW_COMPONENT(XwGuildTaskRun)

void XwGuildTaskRun::Created() {
    OnReply(&XwGuildTaskRun::Show);
    OnReply(SubmitAllianceTaskSC::MESSAGE, &XwGuildTaskRun::OnGiven);
    OnNextDay(&XwGuildTaskRun::Request);
    Messenger::AddListener(XwMacro::DOWN_FORMATION_TEAM, this, &XwGuildTaskRun::ShowWanted);
    Request();
}
void XwGuildTaskRun::Request() { HttpMgr::HttpCmdWaitingRequest(GetAllianceTaskInfoCS{}); }

void XwGuildTaskRun::Show(GetAllianceTaskInfoSC info) {
    m_model = XwTaskDataMgr::GetTaskItemInfo(info.taskId);
    if (!m_model) return;
    const bool wantsCreatures = XwTaskDataMgr::GetConditionType(*m_model) == TaskKind::GIVE_CREATURE,
               isDone = info.progress >= info.target;
    m_target->SetText(m_model->questTarget);
    m_progress->SetText(Format("{0}/{1}", info.progress, info.target));
    m_bar->SetValue(info.target > 0 ? float(info.progress) / float(info.target) : 0);
    SetActive(m_merit, m_model->contribution > 0);
    m_merit->SetText(Text("GUILD_TASK_MERIT", m_model->contribution));
    SetActive(m_go, wantsCreatures && !isDone);
    SetActive(m_up, wantsCreatures && !isDone);
    SetActive(m_done, isDone);
    if (wantsCreatures)  // otherwise the template's own picture stays
        m_bystander->GetBelow<KitQuad>(true)->Load(
            Utf::Lower(XwCharacterDataMgr::GetLocalCharacterModelName(SpeciesId(m_model->conditionArgs))) + "_front");
    XwCommon::CreateRewardItem(m_model->questDrop, m_rewards);
    std::string log;
    for (const AllianceTaskLog& line : std::views::reverse(info.log)) {
        if (line.logTime)  // some servers don't send it
            log += XwServerTime::ToDateTime(XwServerTime::ToMs(line.logTime)).ToString("MM-dd HH:mm   ");
        log += line.content;
    }
    m_log->SetText(log.empty() ? Text("GUILD_NO_LOG") : log);
}

void XwGuildTaskRun::OnGo() {
    const auto& player = XwMainPlayerController::m_self;
    if (m_model && player) player->SeekCreature(SpeciesId(m_model->conditionArgs), m_model->conditionArgs2);
}

// ---- Giving creatures

void XwGuildTaskRun::OnUp() {
    if (!m_model) return;
    SetActive(m_giving, true);
    ShowWanted();
    auto busy = XwCharacterDataMgr::GetPbCardList(SpeciesId(m_model->conditionArgs));
    std::erase_if(busy,
                  [](const CardPtr& card) { return card->locked || !XwCharacterDataMgr::IsAllFormationing(*card); });
    if (m_picker->GetCards().empty() && !busy.empty()) XwDownFormationWindow::F_Create(busy);
}
void XwGuildTaskRun::ShowWanted() {
    m_picker->Show(XwGuildPicker::GetConsumable([this](const Card& card, const XwLocalCharacterInfo&) {
        return m_model && card.cardId == m_model->conditionArgs;
    }));
}
void XwGuildTaskRun::OnUpNo() { SetActive(m_giving, false); }
void XwGuildTaskRun::OnUpYes() {
    const auto& picked = m_picker->GetPicked();
    if (picked.empty()) return XwPopupWindow::ShowPopupWindow(Text("GUILD_PICK_FIRST"));
    XwCommon::AskWithTouch(XwFetterDataMgr::GetLossWarning(picked) + Text("GUILD_GIFT_ASK", picked.size()),
                           Callback<>(this, [this] {
                               HttpMgr::HttpCmdWaitingRequest(
                                   SubmitAllianceTaskCS{.id = m_model->questId, .usingIds = m_picker->GetForRequest()});
                           }));
}
void XwGuildTaskRun::OnGiven() {
    XwPopupWindow::ShowPopupWindow(Text("GUILD_TASK_BROUGHT", m_picker->RemoveAccepted() * m_model->contribution));
    OnUpNo();
    Request();
}
