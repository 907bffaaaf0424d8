// What people say: a box over the speaker's head. A touch anywhere completes a line, the next one turns to the next.
//
//     XwTopDialog::Show(this, XwStoryChatDataMgr::GetDialogContent(id), Callback(this, &XwNpc::OnDialogFinish));
#pragma once
#include <vector>

#include "Callback.h"
#include "Component.h"
#include "tasks.h"

class KitCamera;
class KitLabel;
class KitSprite;
class KitTypewriter;
class KitWidget;
class XwNpcControllerBase;

class XwTopDialog : public Component {
public:
    // Without lines the callback comes at once. Without a callback the description of the task follows, if there is
    // one.
    static void Show(const Ref<XwNpcControllerBase>& npc, const std::vector<std::string>& lines,
                     Callback<> finishCallback = {});
    static Ref<XwTopDialog> SharedInstance() { return m_self; }  // none before the first dialogue
    static bool IsInIdle();                                      // nobody speaks
    void ShowTaskDialog(const std::vector<std::string>& lines, const Ref<XwNpcControllerBase>& npc,
                        const TaskData& task, Callback<> finishCallback, bool isClose);
    void ShowTaskListDialogPanel(const std::vector<std::string>& lines, const std::vector<TaskData>& tasks,
                                 bool isClose);
    void CloseDialogWindow();

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void HandleDialog(const std::vector<std::string>& lines, Callback<> finishCallback, bool isClose);
    Routine AddDialog(std::string line);
    void FinishEff();
    void OnTouchDialogScene();
    void CreateTaskInfoPanel();
    void PlaceOver(const Ref<Object>& speaker);

    static inline Ref<XwTopDialog> m_self;
    Ref<KitWidget> mDialogWidget;
    Ref<KitLabel> m_DialogLabel;
    Ref<KitSprite> m_dialgLabelBg;
    Ref<KitTypewriter> m_DialogShowEff;
    Ref<KitCamera> mDialogCamera;
    Ref<Object> m_taskPanel;
    std::vector<std::string> dialogList;
    size_t m_index = 0;          // of the next line
    bool m_IsFinishEff = false;  // the present line is all there
    bool m_IsClose = true;
    Callback<> m_DialogFinishCallback;
    std::optional<TaskData> m_TaskData;

    XW_TEMPLATE(XwTopDialog, Component, mDialogWidget, m_DialogLabel, m_dialgLabelBg, m_DialogShowEff, mDialogCamera,
                OnTouchDialogScene)
};
