// Shows a text, such as rules or help, above all other windows. Each call of Create opens another window. It closes on
// a tap on its button or outside.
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

// A component of HelpButton. `rule` is the key of the text that it shows.
class XwRule : public Component {
    void ShowRule();
    std::string rule;
    XW_TEMPLATE(XwRule, Component, rule, ShowRule)
};

struct XwTeamRuleWin {
    static void CreateWin(const std::string& chineseKey);  // shows the text of this key
};

struct XwQuestTipsWindow {
    static void ShowQuestTipsWindow(const std::string& title, const std::string& content);
};
