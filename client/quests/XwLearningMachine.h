// The signposts, the UI "XwLearningMachine": a help window with links to other windows, listed by problem and by
// subject, and a page about the study books.
#pragma once
#include "Component.h"
#include "help_tables.h"

class KitGrid;
class KitInput;
class KitLabel;
class KitScroll;
class KitSprite;
class KitToggle;
class XwLearningStudy;

// A signpost: a row with a button that leads to another window. If it has sub-entries, the button folds them out
// instead.
class XwGuidePost : public Component {
public:
    void Show(int guideId);
    void Show(const XwHelpGuideLogicData& post);

private:
    void OnClickGo();
    void GoThere() const;
    void OnClickFold();

    int m_guideId = 0, m_level = 0;
    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_name, m_lvLabel, m_intro;
    Ref<Object> m_go, m_san, m_posts;
    Ref<KitToggle> m_fold;
    XW_TEMPLATE(XwGuidePost, Component, m_icon, m_name, m_lvLabel, m_intro, m_go, m_san, m_posts, m_fold, OnClickGo,
                OnClickFold)
};

class XwLearningMachine : public Component {
public:
    enum Trouble { TOO_STRONG = 2, MATERIALS = 5 };
    static void OpenFor(Trouble trouble);  // opens the page about this problem

protected:
    void Created() override;

private:
    void SetGlUI(int page);
    void OnClickStudy();

    int m_page = 0;
    Refs<KitToggle> m_troubles, m_subjects;
    Ref<KitToggle> m_study;
    Ref<Object> m_guidePage, m_rows;
    Ref<KitScroll> m_scroll;
    Ref<XwLearningStudy> m_studyPage;
    XW_TEMPLATE(XwLearningMachine, Component, m_troubles, m_subjects, m_study, m_guidePage, m_rows, m_scroll,
                m_studyPage, SetGlUI, OnClickStudy)
};
