#include "XwTopDialog.h"

#include <cmath>

#include "CameraMgr.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "Touch.h"
#include "XwBattleDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwNpcControllerBase.h"
#include "XwShowNameController.h"
#include "XwTaskListPanel.h"
#include "XwUnasked.h"

XW_COMPONENT(XwTopDialog)

static const XwUnasked::Busy s_busy(XwUnasked::TALK, [] { return !XwTopDialog::IsInIdle(); });

constexpr int MAX_TEXT_WIDTH = 380;               // maximum width of the text, in interface units
constexpr int MAX_NARRATION_WIDTH = 760;          // the same for text that nobody speaks
constexpr Vec2 PADDING{26, 20};                   // around the text
constexpr float MARGIN = 16;                      // minimum distance between the bubble and the edges of the screen
constexpr float OVER_HEAD = 30, CORNER = 36;      // height above the name; distance of the tail from the corners
constexpr Vec2 NARRATION{0, -290};                // point below such a text
constexpr float TASKS_X = 370, TASKS_LEFT = 130;  // middle of the panel with tasks; right end of the bubble beside it

Ref<XwTopDialog> XwTopDialog::Open() {
    if (!m_self) Make("Windows/TaskDialogWindow_UI_Root");
    SetActive(m_self, true);
    return m_self;
}
void XwTopDialog::Show(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                       Callback<> finishCallback, Callback<> leave) {
    if (const auto dialog = Open()) dialog->HandleDialog(npc, lines, std::move(finishCallback), std::move(leave));
}
void XwTopDialog::ShowTaskDialog(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                                 const TaskData& task, Callback<> declined) {
    const auto dialog = Open();
    if (!dialog) return;
    dialog->HandleDialog(npc, lines, declined, declined);
    dialog->m_TaskData = task;
}
void XwTopDialog::ShowTaskListDialogPanel(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                                          const std::vector<TaskData>& tasks, Callback<> declined) {
    const auto dialog = Open();
    if (!dialog) return;
    dialog->HandleDialog(npc, lines, declined, declined);
    dialog->m_taskPanel =
        XwTaskListPanel::Create(tasks, dialog->m_dialgLabelBg->GetObject().GetParent(), {TASKS_X, 70});
}
bool XwTopDialog::IsInIdle() { return !IsActive(m_self); }
bool XwTopDialog::HasJustEnded() { return Time::Real() < m_ended + ENTER_COOLDOWN; }

void XwTopDialog::Created() {
    m_self = this;
    m_DialogShowEff->AddFinished([this] { m_IsFinishEff = true; });
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE, this, &XwTopDialog::Interrupt);
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, this, &XwTopDialog::Interrupt);
}
void XwTopDialog::Enabled() { Messenger::Broadcast(XwMacro::SHOW_TOP_DIALOG, true); }
void XwTopDialog::Disabled() {
    m_ended = Time::Real();
    Messenger::Broadcast(XwMacro::SHOW_TOP_DIALOG, false);
}

// Replaces a dialogue that is still on the screen.
void XwTopDialog::HandleDialog(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                               Callback<> finishCallback, Callback<> leave) {
    const bool isFirst = dialogList.empty();
    ++m_count;
    m_DialogFinishCallback = std::move(finishCallback);
    m_leaveCallback = std::move(leave);
    m_TaskData.reset();
    Destroy(m_taskPanel);
    m_speaker = {};
    if (npc) m_speaker = npc->GetNameController() ? Ref<Object>(npc->GetNameController()) : npc->NpcGo();
    dialogList = lines;
    m_index = 0;
    XwLockScreenWindow::Hide();
    if (lines.empty()) return End(m_DialogFinishCallback);
    if (isFirst) Messenger::Broadcast(XwMacro::DIALOG_START_OR_END, true);
    ShowLine();
    if (XwBattleDataMgr::IsInBattleScene()) Interrupt();  // one has begun while the NPC was on the way
}

void XwTopDialog::ShowLine() {
    const Ref<KitLabel>& label = m_DialogLabel;
    m_DialogShowEff->SetEnabled(false);
    label->SetText(dialogList[m_index]);
    label->SetOverflow(KitLabel::Free);
    // Breaks long texts into rows of similar length, so that the last one isn't a single word.
    const int maxWidth = m_speaker ? MAX_TEXT_WIDTH : MAX_NARRATION_WIDTH;
    if (const int width = label->GetWidth(); width > maxWidth) {
        const int rows = (width + maxWidth - 1) / maxWidth;
        label->SetOverflow(KitLabel::Height);
        label->SetSize(std::min(maxWidth, width / rows + 2 * label->GetFontSize()), 0);
    }
    m_dialgLabelBg->SetSize(label->GetWidth() + 2 * int(PADDING.x), label->GetHeight() + 2 * int(PADDING.y));
    m_IsFinishEff = false;
    m_DialogShowEff->SetEnabled(true);
    LateUpdate();
}

// Whether a window is open. All windows are in front of the dialogue, which waits until they are closed.
// Invisible objects that only lock the screen don't count.
bool XwTopDialog::IsCovered() const {
    const Ref<KitBox> above = Touch::FindInMiddle();
    return above && above->GetObject().GetBelow<KitWidget>() && !above->GetObject().IsChildOf(GetObject());
}

// Keeps the bubble above the speaker, but on the screen and beside the tasks. Its tail points at the speaker.
void XwTopDialog::LateUpdate() {
    const bool isCovered = IsCovered();
    SetActive(m_leaveBtn, m_leaveCallback && !isCovered);
    const auto eye = CameraMgr::SharedInstance();
    if (!eye || !eye->Camera()) return;
    Object& bubble = m_dialgLabelBg->GetObject();
    SetActive(&bubble, !isCovered);
    SetActive(m_tail, m_speaker != nullptr);
    Vec2 head = NARRATION;
    if (m_speaker) {
        const Vec2 pixel = eye->Camera()->WorldToScreen(m_speaker->GetPosition()).Flat();
        head = KitCamera::ScreenToObject(pixel, *bubble.GetParent());
    }
    const float half = float(m_dialgLabelBg->GetWidth()) / 2, height = float(m_dialgLabelBg->GetHeight());
    const Vec2 edge = KitRoot::GetCorner(bubble) - Vec2{MARGIN, MARGIN};
    const float x = std::clamp(head.x, half - edge.x, (m_taskPanel ? TASKS_LEFT : edge.x) - half);
    const float y = std::clamp(head.y + OVER_HEAD + height / 2, height / 2 - edge.y, edge.y - height / 2);
    bubble.SetLocalPosition({std::round(x), std::round(y)});
    m_tail->GetObject().SetLocalPosition(
        {std::round(std::clamp(head.x - x, CORNER - half, half - CORNER)), 4 - std::round(height / 2)});
    constexpr float BOB = 3, A_SECOND = 6;
    SetActive(m_more, m_IsFinishEff && !IsWaitingForAnswer());
    m_more->GetObject().SetLocalPosition(
        {half - 16, 14 - height / 2 + std::round(BOB * float(std::sin(Time::Real() * A_SECOND)))});
}

void XwTopDialog::OnTouchDialogScene() {
    if (dialogList.empty() || !IsActive(m_dialgLabelBg)) return;  // ignore taps while the bubble is covered
    if (IsWaitingForAnswer()) return;
    if (!m_IsFinishEff) return m_DialogShowEff->SetEnabled(false);
    if (m_index + 1 < dialogList.size()) {
        ++m_index;
        return ShowLine();
    }
    if (m_TaskData && !m_taskPanel) {
        m_taskPanel = XwTaskDescPanel::Create(*m_TaskData, m_dialgLabelBg->GetObject().GetParent(), {TASKS_X, 40});
        if (m_taskPanel) return;
    }
    End(m_DialogFinishCallback);
}

bool XwTopDialog::IsWaitingForAnswer() const {
    return m_taskPanel && m_IsFinishEff && m_index + 1 >= dialogList.size();
}

void XwTopDialog::End(Callback<> then) {
    const int dialogue = m_count;
    m_DialogFinishCallback = m_leaveCallback = {};
    then();
    if (dialogue == m_count) CloseDialogWindow();  // else `then` has started the next one
}

// The speaker isn't on the new map, and the bubble would cover a fight that the captain of the player's team has begun.
// After a fight, the speaker goes on as if the player had declined.
void XwTopDialog::Interrupt() {
    if (IsInIdle()) return;
    if (!m_speaker)
        XwUnasked::Open(XwUnasked::STORY,
                        Callback<>([lines = dialogList, finish = m_DialogFinishCallback] { Show({}, lines, finish); }));
    else if (m_leaveCallback) XwUnasked::Open(XwUnasked::STORY, m_leaveCallback);
    CloseDialogWindow();
}

void XwTopDialog::CloseDialogWindow() {
    Destroy(m_taskPanel);
    dialogList.clear();
    m_TaskData.reset();
    m_DialogShowEff->SetEnabled(false);
    Messenger::Broadcast(XwMacro::DIALOG_START_OR_END, false);
    SetActive(GetObject(), false);
    Messenger::Broadcast(XwMacro::CST_FINISHED_TUTORIAL, nullptr);
}
