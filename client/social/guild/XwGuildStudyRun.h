// The guild's notes on creatures: three books, each on some elements. Who gives creatures of these makes a book
// thicker, and thick books have chapters that help everybody.
#pragma once
#include "Component.h"
#include "guild_science.h"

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
    void OnStudy(Object& card);
    void OnRule();

    Ref<KitGrid> m_cards;
    XW_TEMPLATE(XwGuildStudyRun, Component, m_cards, OnStudy, OnRule)
};

// One of the books.
class XwGuildStudyUpElfRun : public Component {
public:
    static void Create(int studyId);

protected:
    void Created() override;

private:
    struct Worth {
        int exp = 0, contribution = 0;
    };
    Worth GetWorth() const;  // of the ticked creatures
    void Show();
    void ShowWorth();
    void OnGive();
    void OnGiven();
    void OnChapter(Object& row);
    void CloseWindow();

    int m_studyId = 0;
    Worth m_given;  // by the last request
    Ref<KitLabel> m_name, m_level, m_expLabel, m_worth;
    Ref<KitProgress> m_exp;
    Ref<KitGrid> m_elements, m_chapters;
    Ref<XwGuildPicker> m_picker;
    XW_TEMPLATE(XwGuildStudyUpElfRun, Component, m_name, m_level, m_expLabel, m_worth, m_exp, m_elements, m_chapters,
                m_picker, OnGive, OnChapter, CloseWindow)
};
