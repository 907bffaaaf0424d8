// Texts to read: rules and help. Each call opens a window, which ends with a tap on its button or beside it.
#pragma once
#include <string>

#include "Component.h"

class KitLabel;
class KitScroll;

class RuleWindow : public Component {
public:
    static void Create(const std::string& content);
    void Show(const std::string& content);
    void CloseWin() { Destroy(GetObject()); }

protected:
    void Created() override;
    static Ref<RuleWindow> Open(const std::string& title, const std::string& content);

private:
    Ref<KitLabel> m_title, ContentLabel;
    Ref<KitScroll> m_scroll;
    XW_TEMPLATE(RuleWindow, Component, m_title, ContentLabel, m_scroll, CloseWin)
};

// The rules that stand under a key of the texts.
class XwTeamRuleWin : public RuleWindow {
public:
    static void CreateWin(const std::string& chineseKey);
};

// Help with a title.
class XwQuestTipsWindow : public RuleWindow {
public:
    static void ShowQuestTipsWindow(const std::string& title, const std::string& content);
};
