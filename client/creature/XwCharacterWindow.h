// The window of the player's creatures: the main team on the left, the current creature in the middle, and a page about
// it on the right. At most one is open.
//
//     XwCharacterWindow::Create();                                         // the main team
//     XwCharacterWindow::Create(card->id);                                 // one creature of the team or the storage
//     if (const auto& window = XwCharacterWindow::GetInstance()) window->OpenPage("Skill");
//
// Pages: see XwCharacterPage.h.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "XwUIWindow.h"

class KitGrid;
class KitToggle;
class XwCharacterPage;
class XwCharacterShowPanel;
class XwUIChooseCardItem;

class XwCharacterWindow : public XwUIWindow {
public:
    using Cards = std::vector<CardPtr>;
    enum EnterType : int {  // the page to open, see CHARACTER_PAGES
        E_SPRITE_CENTER,
        E_PERSONAL_VALUE_PANEL,
        E_PROPERTY_PANEL,
        E_SKILL_PANEL,
        E_LV_UP_PANEL,
        E_BREAK_UP_PANEL,
        E_SPRITE,
    };
    static void Create(EnterType type = E_SPRITE);
    static void Create(CreatureId serId);  // does nothing if the player doesn't own it
    static void CreateToEvolve(CreatureId serId);
    // Opens the window at a page, for links from elsewhere. It shows a creature of the main team.
    static void OpenAt(std::string_view page);
    static const Ref<XwCharacterWindow>& GetInstance() { return m_self; }
    static void GoNL();  // opens the page of stats if the window is open

    // ---- The current creature; null if none was chosen and the team is empty
    const CardPtr& GetCard() const { return m_card; }
    void Show(const CardPtr& card);
    void ShowNeighbour(int step);  // in the team; -1: the previous one, 1: the next one
    void OpenPage(const std::string& name);
    // Call this when the current creature has become stronger: it updates everything that shows the creature, and shows
    // how the team's power has changed from `oldPowerValue`.
    void GrowthDone(int oldPowerValue);
    void ShowGrowth();  // the same, but doesn't show the team's power

    // ---- The main team, in the order of the list
    Cards GetTeam() const;
    bool IsInFormation(CreatureId serId) const;
    // Refuses creatures that can't join, and shows why. Returns the first one for which the team has no room.
    CardPtr AddPveCard(const Cards& cards);
    void ExchangePveCard(const CardPtr& leaving, const CardPtr& coming);  // no-op if `coming` can't join
    void RemovePveCard(const std::vector<CreatureId>& serIds);
    void MarkTeam(const std::vector<CreatureId>& ticked);  // for the storage page

protected:
    void Created() override;
    void Enabled() override;

private:
    void MakeTabs();
    void ShowTeam(const Cards& team);
    void FillTeam(const Cards& team);
    void OnItemClicked(XwUIChooseCardItem& item);
    void OnGone(const std::vector<CreatureId>& serIds);
    void OnLeftTeam(const Card& card);
    void OnCardUpdated(const Card& card);
    void UpdateRedDots();
    void OnClickCloseButton();

    static inline Ref<XwCharacterWindow> m_self;
    CardPtr m_card;
    Ref<XwCharacterPage> m_page;
    Refs<KitToggle> m_tabs;  // each has the name of its page

    Ref<XwCharacterShowPanel> m_characterShowPanel;
    Ref<KitGrid> m_pveCardNode;
    Ref<Object> m_leftTabsGroup, m_pageRoot, m_nobody;
    XW_TEMPLATE(XwCharacterWindow, XwUIWindow, m_characterShowPanel, m_pveCardNode, m_leftTabsGroup, m_pageRoot,
                m_nobody, OnClickCloseButton)
};
