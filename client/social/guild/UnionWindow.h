// The page for players without a guild: a list of guilds, the details of the selected one, and a button to found one.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "guild.h"

class KitGrid;
class KitInput;
class KitLabel;
class KitSprite;
class KitToggle;

// A guild in the list.
class UnionItem : public Component {
public:
    void Show(const AllianceRanking& guild);
    int m_place = 0;  // index in the list
    Ref<KitToggle> m_toggle;

private:
    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_name, m_president, m_level, m_members;
    Ref<Object> m_apply, m_withdraw;
    XW_TEMPLATE(UnionItem, Component, m_toggle, m_icon, m_name, m_president, m_level, m_members, m_apply, m_withdraw)
};

class UnionWindow : public Component {
public:
    static void OpenUnionWindow();  // for the main screen's button: tells the player if the level is too low

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void OnMembership();
    void OnPage(AllianceJoinListSC reply);
    void OnFound(AllianceJoinListSC reply);
    void OnApplied(const ApplyForAllianceSC& reply);
    void RequestPage(int page);
    void ShowList();
    void ShowChosen(int place);
    void OnRow(Object& row);
    void OnApply(Object& button);
    void OnWithdraw(Object& button);
    void OnLeft();
    void OnRight();
    void OnSearch();
    void OnEndSearch();
    void OnRank();
    void OnRule();
    void OnMake();

    AllianceJoinListSC m_list;
    int m_currPage = 1, m_maxPage = 1;
    bool m_isCovered = false;  // by another window, not by the rooms of a guild that the player joined
    Ref<KitGrid> m_rows;
    Ref<Object> m_nothing, m_details, m_searching, m_found, m_pages;
    Ref<KitInput> m_searchInput;
    Ref<KitLabel> m_page, m_pending, m_name, m_facts, m_notice;
    Ref<KitSprite> m_icon;
    XW_TEMPLATE(UnionWindow, Component, m_rows, m_nothing, m_details, m_searching, m_found, m_pages, m_searchInput,
                m_page, m_pending, m_name, m_facts, m_notice, m_icon, OnRow, OnApply, OnWithdraw, OnLeft, OnRight,
                OnSearch, OnEndSearch, OnRank, OnRule, OnMake)
};

// The dialog for founding a guild.
class XwGuildMakeRun : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void OnIcon();
    void SetMakeIcon(int icon);
    void OnName();
    void OnYes();
    void CloseWindow();

    int m_iconId = 2;
    Ref<KitInput> m_name, m_notice;
    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_level, m_price;
    XW_TEMPLATE(XwGuildMakeRun, Component, m_name, m_notice, m_icon, m_level, m_price, OnIcon, OnName, OnYes,
                CloseWindow)
};

// The dialog for choosing a guild's sign, its emblem.
class XwGuildHeadPortraitRun : public Component {
public:
    static void Create(int now, Callback<int> chosen);  // calls `chosen` only if the sign has changed

private:
    void OnClickIcon(int icon) { m_selected = icon; }
    void OnYes();
    void CloseWindow();

    int m_startIcon = 0, m_selected = 0;
    Callback<int> m_chosen;
    Ref<KitGrid> m_icons;
    XW_TEMPLATE(XwGuildHeadPortraitRun, Component, m_icons, OnClickIcon, OnYes, CloseWindow)
};
