// Asks whether creatures that are needed elsewhere may be taken out of their teams.
//
//     XwDownFormationWindow::F_Create(creatures);  // broadcasts DOWN_FORMATION_TEAM for each one taken out
#pragma once
#include <deque>
#include <string>

#include "CardPtr.h"
#include "Component.h"

class KitGrid;
class KitLabel;

class XwDownFormationWindow : public Component {
public:
    static void Create(const CardPtr& card);  // if the creature is away, only says so
    // An empty title selects the default for all three texts.
    static void F_Create(const std::vector<CardPtr>& cards, const std::string& title = "",
                         const std::string& content = "", const std::string& confirm = "");

protected:
    void Created() override;

private:
    void ShowCards();
    void OnConfirm();
    void OnTakenOut();
    void Ask();
    void Next();
    void Close();

    std::vector<CardPtr> m_DownCards;  // still in a team
    std::deque<CardPtr> m_pending;     // still to be taken out; the request for the first one is pending
    Ref<KitGrid> m_Grid;
    Ref<KitLabel> m_TitleLabel, m_ContentLabel, m_RightBtnLabel;
    XW_TEMPLATE(XwDownFormationWindow, Component, m_Grid, m_TitleLabel, m_ContentLabel, m_RightBtnLabel, OnConfirm,
                Close)
};
