// A page of the creature window, shown next to the creature: its stats, its moves, or a way to make it stronger.
//
// A page is a template in Characters/Pages/ with a component derived from this class. The table below gives it a tab or
// a button, which is hidden if the template is missing. Tabs are also hidden until the player has reached the required
// level. Buttons are always visible, and show that level when they are tapped too early. A page has 634 x 520 units
// around its origin.
//
//     void XwUICharacterImprovePanel::OnImproved() { XwCharacterWindow::GetInstance()->GrowthDone(m_oldPowerValue); }
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "XwCharacterWindow.h"
#include "XwFunctionOpen.h"

class XwCharacterPage : public Component {
public:
    // Called when the page opens, when another creature is chosen, and when the current one has changed.
    virtual void Show(const CardPtr& card) = 0;
    // Called before Show when a creature of the team is tapped.
    virtual void OnTeamClicked(const CardPtr& /*card*/) {}

    XW_TEMPLATE(XwCharacterPage, Component)
};

struct CharacterPageInfo {
    const char *name, *text;  // name of the template; key of the label's text
    int system = 0;           // a SystemType
    int enterType = -1;       // XwCharacterWindow::EnterType
    const char* icon = "";    // of its button; a page without an icon has a tab instead
    bool IsOpen() const;      // whether the player has reached the required level
    bool CheckOpen() const;   // the same, but shows the required level if not
    bool IsVisible() const;
    static const CharacterPageInfo& Of(std::string_view page);  // by name; its tab or button has the same name
    // Updates the red dot of a tab or button: it's on if something can be done on that page.
    static void UpdateRedDot(Object& button, const Card& card);
};
// clang-format off
inline constexpr CharacterPageInfo CHARACTER_PAGES[] = {
    {"Ability", "CREATURE_PAGE_ABILITY", 0, XwCharacterWindow::E_PERSONAL_VALUE_PANEL},
    {"Skill", "CREATURE_PAGE_SKILL", XwFunctionOpen::E_CHARACTER_SKILL_BTN, XwCharacterWindow::E_SKILL_PANEL},
    {"Upgrade", "CREATURE_PAGE_UPGRADE", XwFunctionOpen::E_CHARACTER_BREAK_BTN, XwCharacterWindow::E_BREAK_UP_PANEL},
    {"Break", "CREATURE_PAGE_BREAK", XwFunctionOpen::E_CHARACTER_UPGRADE_BTN},
    {"Improve", "CREATURE_PAGE_IMPROVE", XwFunctionOpen::E_CHARACTER_UPGRADE_BTN},
    {"Awake", "CREATURE_PAGE_AWAKE", XwFunctionOpen::E_CHARACTER_AWAKE_BTN},
    {"Reset", "CREATURE_PAGE_RESET", XwFunctionOpen::E_CHARACTER_ABILITY_BTN},
    {"MyComputer", "COMPUTER"},
    {"UseExp", "CREATURE_PAGE_USE_EXP", 0, XwCharacterWindow::E_LV_UP_PANEL, "feed"},
    {"Evolution", "CREATURE_PAGE_EVOLUTION", XwFunctionOpen::E_System_Evolution, -1, "function_open_42"},
    {"Training", "CREATURE_PAGE_TRAINING", XwFunctionOpen::E_System_EffortValue, -1, "function_open_53"},
    {"Stones", "CREATURE_PAGE_STONES", XwFunctionOpen::E_System_PetStone, -1, "function_open_58"},
    {"Emblem", "CREATURE_PAGE_EMBLEM", 66, -1, "function_open_66"},
    {"Talent", "CREATURE_PAGE_TALENT", 68, -1, "function_open_68"},
    {"Trait", "CREATURE_PAGE_TRAIT", 0, -1, "star"},
    {"Intimacy", "CREATURE_PAGE_INTIMACY", 65, -1, "function_open_65"},
    {"Comments", "CREATURE_PAGE_COMMENTS", 2005, -1, "function_open_2005"},
};
// clang-format on
