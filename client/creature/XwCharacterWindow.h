// The window of the player's creatures: the main team on the left, one creature in the middle, and on the right a page
// about it. There is one at most.
//
//     XwCharacterWindow::Create();                                         // the main team
//     XwCharacterWindow::Create(card->id);                                 // that one, in the team or in the storage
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
    enum EnterType : int {  // the page that it opens with
        E_SPRITE_CENTER,
        E_PERSONAL_VALUE_PANEL,
        E_PROPERTY_PANEL,
        E_SKILL_PANEL,
        E_LV_UP_PANEL,
        E_BREAK_UP_PANEL,
        E_SPRITE,
    };
    static void Create(EnterType type = E_SPRITE);
    static void Create(int64_t serId);  // nothing opens for one that the player doesn't own
    static const Ref<XwCharacterWindow>& GetInstance() { return m_self; }
    static void GoNL();  // the open one turns to its page of stats

    // ---- The creature shown; none before the player has one
    const CardPtr& GetCard() const { return m_card; }
    void Show(const CardPtr& card);
    void ShowNeighbour(int step);  // of the team: -1 the one before, 1 the next
    void OpenPage(const std::string& name);
    // It has grown: everybody shows what it is now, and how much stronger the team is than it was.
    void GrowthDone(int oldPowerValue);
    void ShowGrowth();  // the same without the team's power

    // ---- The main team, as it stands in the list
    Cards GetTeam() const;
    bool IsInFormation(int64_t serId) const;
    void AddPveCard(const Cards& cards);  // while there is room; none from a bench or at odds with another
    void RemovePveCard(const std::vector<int64_t>& serIds);
    void MarkTeam(const std::vector<int64_t>& ticked);  // while the storage is open

protected:
    void Created() override;
    void Enabled() override;

private:
    void MakeTabs();
    void ShowTeam(const Cards& team);
    void FillTeam(const Cards& team);
    void OnItemClicked(XwUIChooseCardItem& item);
    void OnGone(const std::vector<int64_t>& serIds);
    void OnLeftTeam(const Card& card);
    void OnCardUpdated(const Card& card);
    void ShowNews();
    void OnClickCloseButton();

    static inline Ref<XwCharacterWindow> m_self;
    CardPtr m_card;
    Ref<XwCharacterPage> m_page;
    Refs<KitToggle> m_tabs;  // named like their pages

    Ref<XwCharacterShowPanel> m_characterShowPanel;
    Ref<KitGrid> m_pveCardNode;
    Ref<Object> m_leftTabsGroup, m_pageRoot, m_nobody;
    XW_TEMPLATE(XwCharacterWindow, XwUIWindow, m_characterShowPanel, m_pveCardNode, m_leftTabsGroup, m_pageRoot,
                m_nobody, OnClickCloseButton)
};
