// The speech bubble above an NPC's head. A tap anywhere completes the current line, the next tap shows the next line.
//
//     XwTopDialog::Show(this, XwStoryChatDataMgr::GetDialogContent(id), Callback(this, &XwNpc::OnDialogFinish));
#pragma once
#include <optional>
#include <vector>

#include "Callback.h"
#include "Component.h"
#include "task.h"

class KitLabel;
class KitSprite;
class KitTypewriter;
class XwNpcControllerBase;

class XwTopDialog : public Component {
public:
    // Without an NPC, the lines are narrated: the bubble is at the lower edge of the screen, without a tail. If a fight
    // or a new map interrupts them, they are shown again as soon as the player is free.
    // `finishCallback` is called after the last line, or at once if there is none. It may start the next dialogue. With
    // `leave`, there is also a button to decline, which calls `leave` instead.
    static void Show(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                     Callback<> finishCallback = {}, Callback<> leave = {});
    // The description of a task follows the last line, or a list of tasks is shown beside the bubble. Only the button
    // declines them: a tap may have been meant for the last line.
    static void ShowTaskDialog(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                               const TaskData& task, Callback<> declined);
    static void ShowTaskListDialogPanel(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                                        const std::vector<TaskData>& tasks, Callback<> declined);
    static Ref<XwTopDialog> SharedInstance() { return m_self; }  // null before the first dialogue
    static bool IsInIdle();                                      // whether nobody is speaking
    static constexpr float ENTER_COOLDOWN = 2;  // seconds after a talk in which Enter doesn't start another one
    static bool HasJustEnded();
    void CloseDialogWindow();

protected:
    void Created() override;
    void Enabled() override;
    void LateUpdate() override;
    void Disabled() override;

private:
    static Ref<XwTopDialog> Open();
    void HandleDialog(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                      Callback<> finishCallback, Callback<> leave = {});
    void ShowLine();
    bool IsCovered() const;
    bool IsWaitingForAnswer() const;  // whether all lines are read, and only the tasks beside the bubble are left
    void OnTouchDialogScene();
    void OnLeave() { End(m_leaveCallback); }
    void End(Callback<> then);
    void Interrupt();

    static inline Ref<XwTopDialog> m_self;
    static inline double m_ended = -ENTER_COOLDOWN;  // in Time::Real(); may outlive the session
    Ref<KitSprite> m_dialgLabelBg, m_tail, m_more;   // m_more: a tap shows the next line
    Ref<KitLabel> m_DialogLabel;
    Ref<KitTypewriter> m_DialogShowEff;
    Ref<Object> m_speaker;                // the bubble is above this object
    Ref<Object> m_taskPanel;              // beside the bubble; the dialogue lasts until the player has answered
    std::vector<std::string> dialogList;  // empty if nobody is speaking
    size_t m_index = 0;                   // of the current line
    bool m_IsFinishEff = false;           // whether the line is complete
    int m_count = 0;                      // number of dialogues so far
    Callback<> m_DialogFinishCallback, m_leaveCallback;
    Ref<Object> m_leaveBtn;
    std::optional<TaskData> m_TaskData;

    XW_TEMPLATE(XwTopDialog, Component, m_dialgLabelBg, m_tail, m_more, m_DialogLabel, m_DialogShowEff, m_leaveBtn,
                OnTouchDialogScene, OnLeave)
};
