// Texts to read, rules and help, above all windows. Each call opens a window; a tap on its button or beside it closes
// it.
#pragma once
#include <string>

#include "Component.h"

class KitLabel;
class KitScroll;

class RuleWindow : public Component {
public:
    static void Create(const std::string& content);
    static void Create(const std::string& title, const std::string& content);
    void OnClickClose();

private:
    Ref<Object> m_title;
    Ref<KitLabel> ContentLabel;
    Ref<KitScroll> m_scroll;
    XW_TEMPLATE(RuleWindow, Component, m_title, ContentLabel, m_scroll, OnClickClose)
};

// On a HelpButton: its rule is a key of the texts.
class XwRule : public Component {
    void ShowRule();
    std::string rule;
    XW_TEMPLATE(XwRule, Component, rule, ShowRule)
};

struct XwTeamRuleWin {
    static void CreateWin(const std::string& chineseKey);  // the rules that stand under a key of the texts
};

struct XwQuestTipsWindow {
    static void ShowQuestTipsWindow(const std::string& title, const std::string& content);
};
