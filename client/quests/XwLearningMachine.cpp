#include "XwLearningMachine.h"

#include "SharedTables.h"
#include "WindowKit.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwLearningStudy.h"
#include "XwPlayer.h"
#include "XwUIDataMgr.h"
#include "property_root.h"

XW_COMPONENT(XwLearningMachine)
XW_COMPONENT(XwGuidePost)

namespace {

// The id of a page is one of these plus its number, which starts at 1. The entry of m_HelpGuideList with this id has
// the page's name.
constexpr int TROUBLES = 190100000, SUBJECTS = 190200000;
// For each trouble, the subjects related to it.
constexpr int RELATED_SUBJECTS[][2] = {{4}, {1}, {3}, {4, 7}, {2}, {4, 5}, {6}};

RowPtr<XwHelpGuideData> GetGuide(int guideId) {
    return FindRow(SharedTables::Property->m_HelpGuideList, &XwHelpGuideData::m_helpGuideId, guideId);
}
void Name(const Refs<KitToggle>& tabs, int first) {
    for (size_t i = 0; i < tabs.size(); ++i) {
        Object& tab = tabs[i]->GetObject();
        tab.SetId(first + int(i) + 1);
        if (const auto page = GetGuide(tab.GetId())) tab.GetBelow<KitLabel>()->SetText(page->m_helpGuideName);
    }
}

}  // namespace

// ---- A signpost

void XwGuidePost::Show(int guideId) {
    m_guideId = guideId;
    const auto guide = GetGuide(guideId);
    if (!guide) return;
    m_level =
        guide->m_systemType ? XwFunctionOpenDataMgr::GetOpenFunctionLv(guide->m_systemType) : int(guide->m_helpGuideLv);
    XwCommon::ShowItem(m_icon, guide->m_helpGuide);
    m_name->SetText(guide->m_helpGuideName);
    const bool isClosed = XwPlayer::Instance->m_lv < m_level;
    m_lvLabel->SetText(Format(isClosed ? "[c0402c]{0}[-]" : "{0}", Text("GUIDE_FROM_LEVEL", m_level)));
    if (isClosed) XwCommon::SetButtonState(m_go->Get<KitSprite>(), XwCommon::BTN_STATE_GRAY, Text("TASK_GO"));
    m_intro->SetText(guide->m_helpGuideIntroduce);
}

void XwGuidePost::Show(const XwHelpGuideLogicData& post) {
    Show(post.m_indexesId_2);
    for (const int behind : {post.m_indexesId_3_1, post.m_indexesId_3_2, post.m_indexesId_3_3}) {
        if (!behind) break;
        Make("Windows/XwLearningMachineSan2", m_posts)->Get<XwGuidePost>()->Show(behind);
    }
    SetActive(m_go, !post.m_indexesId_3_1);
    SetActive(m_fold, post.m_indexesId_3_1 != 0);
}

void XwGuidePost::OnClickFold() {
    constexpr float TIME = 0.2f;
    const bool unfolds = m_fold->GetValue();
    SetActive(m_san, true);
    KitTweenScale::Start(*m_san, {1, unfolds ? 0.0f : 1.0f, 1}, {1, unfolds ? 1.0f : 0.0f, 1}, TIME);
}

void XwGuidePost::OnClickGo() {
    if (XwPlayer::Instance->m_lv >= m_level) GoThere();
    else XwPopupWindow::ShowPopupWindow(Text("COME_BACK_AT_LEVEL", m_level));
}

// ---- The window

void XwLearningMachine::OpenFor(Trouble trouble) {
    constexpr const char* NAME = "XwLearningMachine";
    XwUISystem::Instance->ShowUI(NAME);
    if (const Ref<Object> window = XwUISystem::Instance->GetUI(NAME))
        window->Get<XwLearningMachine>()->SetGlUI(TROUBLES + trouble);
}

void XwLearningMachine::Created() {
    Name(m_troubles, TROUBLES);
    Name(m_subjects, SUBJECTS);
    SetGlUI(TROUBLES + 1);
}

void XwLearningMachine::SetGlUI(int page) {
    m_page = page;
    SetActive(m_guidePage, true);
    SetActive(m_studyPage, false);
    m_study->SetValue(false);
    for (size_t i = 0; i < m_troubles.size(); ++i) m_troubles[i]->SetValue(page == TROUBLES + int(i) + 1);
    for (size_t i = 0; i < m_subjects.size(); ++i) {
        const int subject = int(i) + 1;
        m_subjects[i]->SetValue(page > SUBJECTS
                                    ? page == SUBJECTS + subject
                                    : std::ranges::count(RELATED_SUBJECTS[page - TROUBLES - 1], subject) > 0);
    }
    m_rows->DestroyChildren();
    for (const XwHelpGuideLogicData& post : SharedTables::Property->m_HelpGuideLogicList)
        if (post.m_indexesId_1 == page) Make("Windows/XwLearningMachineSan1", m_rows)->Get<XwGuidePost>()->Show(post);
    m_scroll->ResetPosition();
}

void XwLearningMachine::OnClickStudy() {
    for (const auto& tab : m_troubles) tab->SetValue(false);
    m_study->SetValue(true);
    SetActive(m_guidePage, false);
    SetActive(m_studyPage, true);
}

UI_ROUTE(OPENUI_HELP_TOO_STRONG) { XwLearningMachine::OpenFor(XwLearningMachine::TOO_STRONG); }
