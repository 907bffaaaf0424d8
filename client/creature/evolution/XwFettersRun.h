// The window of benches, "XwFetters". A bench (Group) has two to five places, each for a certain species. Once it is
// full, all of the player's creatures, or those of one element, get a bonus, which grows with the quality and the stars
// of the members.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitToggle;
class XwUICharacterBaseSlot;

// A bench in the list.
class XwFettersSan : public Component {
public:
    void Show(const XwVnGroupData& group);

private:
    Ref<KitLabel> TitleName, m_level;
    Ref<KitGrid> m_members;
    Ref<Object> LockBtn;
    XW_TEMPLATE(XwFettersSan, Component, TitleName, m_level, m_members, LockBtn)
};

class XwFettersRun : public Component {
public:
    // ---- Rules. Group::info lists the ids of the members, 0 for an empty place.
    static const Group* GetGroup(int groupId);  // null if it's locked
    static int GetGroupLv(const Group& group);  // 1 to 4; 0 if it gives no bonus yet
    static int GetLevelCount(const XwVnGroupData& group);
    static std::vector<SpeciesId> GetSpecies(const XwVnGroupData& group);              // by place
    static std::vector<CardPtr> GetCandidates(const XwVnGroupData& group, int place);  // place: from 1
    static bool WouldLoseSeat(const Card& card);  // whether it would lose a place by evolving

protected:
    void Created() override;
    void Enabled() override;

private:
    void ShowList();
    void ShowGroup(int groupId, int level);
    void ShowBonuses();
    void ShowMembers();
    bool RemoveInvalidMember();
    void RequestPlace(int place, CreatureId serId);
    void OnFettersResp();
    void OnRefused();
    void OnPosition(XwUICharacterBaseSlot& slot);
    CardPtr GetChosen() const;  // null after an error message

    void OnTab(int type);
    void OnClickLeftZhBtn(int groupId);
    void OnClickLeftBtn() { Browse(-1); }
    void OnClickRightBtn() { Browse(1); }
    void Browse(int step);
    void OnClickLookBtn();
    void OnClickDownBtn();
    void OnClickCultureBtn();
    void OnClickOpenRuleUIBtn();

    int m_type = 0;  // of the listed benches; 0: all
    int m_nowGrounpId = 0, m_nowGrounpLv = 1, m_pos = 1;
    std::string m_pendingMembers;  // members in the pending request; else empty
    Refs<KitToggle> m_tabs;
    Ref<KitGrid> m_list, m_positions;
    Ref<KitLabel> m_name, m_condition, m_element;
    Ref<KitSprite> m_elementIcon;
    Refs<KitLabel> m_bonuses;
    XW_TEMPLATE(XwFettersRun, Component, m_tabs, m_list, m_positions, m_name, m_condition, m_element, m_elementIcon,
                m_bonuses, OnTab, OnClickLeftZhBtn, OnClickLeftBtn, OnClickRightBtn, OnClickLookBtn, OnClickDownBtn,
                OnClickCultureBtn, OnClickOpenRuleUIBtn)
};

// Chooses a creature for a place.
class XwFettersUpElf : public Component {
public:
    static void Create(const std::vector<CardPtr>& cards, std::function<void(CreatureId serId)> chosen);

protected:
    void Created() override;

private:
    void OnSlot(const CardPtr& card, XwUICharacterBaseSlot& slot);
    void OnLeft(const Card& card);
    void Mark(CreatureId serId);
    void OnClickUpElfYesBtn();
    void CloseWindow();

    CreatureId m_selectPetId;
    std::function<void(CreatureId)> m_chosen;
    Ref<KitGrid> m_grid;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwFettersUpElf, Component, m_grid, m_nothing, OnClickUpElfYesBtn, CloseWindow)
};
