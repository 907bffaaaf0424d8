// What people say: a bubble over the speaker's head. A touch anywhere completes a line, the next one turns to the next.
//
//     XwTopDialog::Show(this, XwStoryChatDataMgr::GetDialogContent(id), Callback(this, &XwNpc::OnDialogFinish));
#pragma once
#include <optional>
#include <vector>

#include "Callback.h"
#include "Component.h"
#include "tasks.h"

class KitLabel;
class KitSprite;
class KitTypewriter;
class XwNpcControllerBase;

class XwTopDialog : public Component {
public:
    // The callback comes after the last line, at once when there is none; it may begin the next dialogue. Where the
    // player may not want it, `leave` comes in its place when he says so.
    static void Show(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                     Callback<> finishCallback = {}, Callback<> leave = {});
    // Followed by the description of a task, or beside a list to choose from; a touch beside them declines.
    static void ShowTaskDialog(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                               const TaskData& task, Callback<> declined = {});
    static void ShowTaskListDialogPanel(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                                        const std::vector<TaskData>& tasks, Callback<> declined = {});
    static Ref<XwTopDialog> SharedInstance() { return m_self; }  // none before the first dialogue
    static bool IsInIdle();                                      // nobody speaks
    static constexpr float PAUSE = 1;  // seconds after a talk, in which one Enter too many begins no other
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
    void OnTouchDialogScene();
    void OnLeave() { End(m_leaveCallback); }
    void End(Callback<> then);

    static inline Ref<XwTopDialog> m_self;
    static inline double m_ended = -PAUSE;
    Ref<KitSprite> m_dialgLabelBg, m_tail, m_more;  // more: a touch goes on
    Ref<KitLabel> m_DialogLabel;
    Ref<KitTypewriter> m_DialogShowEff;
    Ref<Object> m_speaker;                // what the bubble stands over
    Ref<Object> m_taskPanel;              // beside it; the dialogue lasts until it is answered
    std::vector<std::string> dialogList;  // empty: nobody speaks
    size_t m_index = 0;                   // of the present line
    bool m_IsFinishEff = false;           // it is all there
    int m_count = 0;                      // of dialogues
    Callback<> m_DialogFinishCallback, m_leaveCallback;
    Ref<Object> m_leaveBtn;
    std::optional<TaskData> m_TaskData;

    XW_TEMPLATE(XwTopDialog, Component, m_dialgLabelBg, m_tail, m_more, m_DialogLabel, m_DialogShowEff, m_leaveBtn,
                OnTouchDialogScene, OnLeave)
};
