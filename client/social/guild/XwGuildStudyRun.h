// The page with the guild's research on creatures: three books, each about certain elements. Members raise the level of
// a book by giving creatures of these elements, which unlocks chapters that help all members.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitProgress;
class XwGuildPicker;

class XwGuildStudyRun : public Component {
protected:
    void Created() override;
    void Enabled() override;

private:
    void Show();
    void OnStudy(int studyId);
    void OnRule();

    Ref<KitGrid> m_cards;
    XW_TEMPLATE(XwGuildStudyRun, Component, m_cards, OnStudy, OnRule)
};

// The window of one book.
class XwGuildStudyUpElfRun : public Component {
public:
    static void Create(int studyId);

protected:
    void Created() override;

private:
    struct Worth {
        int exp = 0, contribution = 0;
    };
    Worth GetWorth() const;  // of the selected creatures
    void Show();
    void ShowWorth();
    void OnGive();
    void OnGiven();
    void OnChapter(int id);
    void CloseWindow();

    int m_studyId = 0;
    Worth m_given;  // with the last request
    Ref<KitLabel> m_name, m_level, m_expLabel, m_worth;
    Ref<KitProgress> m_exp;
    Ref<KitGrid> m_elements, m_chapters;
    Ref<XwGuildPicker> m_picker;
    XW_TEMPLATE(XwGuildStudyUpElfRun, Component, m_name, m_level, m_expLabel, m_worth, m_exp, m_elements, m_chapters,
                m_picker, OnGive, OnChapter, CloseWindow)
};
