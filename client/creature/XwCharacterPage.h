// What the creature window shows beside the creature: its stats, its moves, one way or another to make it stronger.
//
// A page is a template in Characters/Pages/ with a component of this kind. The table below gives it a tab or a button;
// both need the template. Tabs appear once the player's level allows it; buttons are there before, and tell that level.
// A page has 634 x 520 units around its origin.
//
//     void XwUICharacterImprovePanel::OnImproved() { XwCharacterWindow::GetInstance()->GrowthDone(m_oldPowerValue); }
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "XwCharacterWindow.h"
#include "XwFunctionOpen.h"

class XwCharacterPage : public Component {
public:
    // When it opens, when another creature is chosen, and when this one has changed.
    virtual void Show(const CardPtr& card) = 0;
    // Before that one is chosen.
    virtual void OnTeamClicked(const CardPtr& /*card*/) {}

    XW_TEMPLATE(XwCharacterPage, Component)
};

struct CharacterPageInfo {
    const char *name, *text;  // of the template; a key of the text table
    int system = 0;           // XwFunctionOpen::SystemType
    int enterType = -1;       // XwCharacterWindow::EnterType
    const char* icon = "";    // with one it has a button below the creature, else a tab
    bool IsOpen() const;      // the player has come far enough
    bool MayOpen() const;     // the same; else he reads from which level on
    bool IsThere() const;
    static const CharacterPageInfo& Of(std::string_view page);  // its button and its tab are named like it
    // The red dot of a tab or button: something can be done there now.
    static void ShowNews(Object& button, const Card& card);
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
    {"UseExp", "CREATURE_PAGE_USE_EXP", 0, XwCharacterWindow::E_LV_UP_PANEL, "plus"},
    {"Evolution", "CREATURE_PAGE_EVOLUTION", XwFunctionOpen::E_System_Evolution, -1, "arrow_up"},
    {"Training", "CREATURE_PAGE_TRAINING", XwFunctionOpen::E_System_EffortValue, -1, "strength"},
    {"Stones", "CREATURE_PAGE_STONES", XwFunctionOpen::E_System_PetStone, -1, "dew"},
    {"Emblem", "CREATURE_PAGE_EMBLEM", 66, -1, "medal_1"},
    {"Talent", "CREATURE_PAGE_TALENT", 68, -1, "spirit"},
    {"Trait", "CREATURE_PAGE_TRAIT", 0, -1, "star"},
    {"Intimacy", "CREATURE_PAGE_INTIMACY", 65, -1, "health"},
    {"Comments", "CREATURE_PAGE_COMMENTS", 2005, -1, "book"},
};
// clang-format on
