// The hall, the first page of the guild window: the guild's data, its members, and buttons for managing them.
#pragma once
#include "Component.h"
#include "guild.h"

class KitGrid;
class KitInput;
class KitLabel;
class KitProgress;
class KitSprite;
class KitTexture;

// A member in the list.
class UnionPlayerItem : public Component {
public:
    void Show(const AllianceMember& member);
    const AllianceMember& GetMember() const { return m_member; }

private:
    AllianceMember m_member;
    Ref<KitSprite> m_portrait;
    Ref<KitLabel> m_name, m_post, m_level, m_power, m_contribution, m_scores, m_seen;
    XW_TEMPLATE(UnionPlayerItem, Component, m_portrait, m_name, m_post, m_level, m_power, m_contribution, m_scores,
                m_seen)
};

class UnionHallWindow : public Component {
public:
    // ---- For other features. Without a guild, all but Create() only tell the player to join one
    static void Create();
    static void CreateShop();
    static void CreateJS();     // opens the lanterns
    static void CreateUpPet();  // opens the page for giving creatures to the guild

protected:
    void Created() override;
    void Enabled() override;

private:
    void Show();
    void OnHandled();
    void OpenHandlePanel(Object& row);
    void OnIcon();
    void SendIcon(int icon);
    void OnNotice();
    void OnApplications();
    void OnLogs();
    void OnRank();
    void OnWar();
    void OnWarMap();
    void OnRule();
    void OnLeave();
    void Leave();
    void OnTravel();

    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_name, m_facts, m_expLabel, m_notice, m_travel;
    Ref<KitProgress> m_exp;
    Ref<KitGrid> m_members;
    Refs<Object> m_presidentOnly;
    XW_TEMPLATE(UnionHallWindow, Component, m_icon, m_name, m_facts, m_expLabel, m_notice, m_travel, m_exp, m_members,
                m_presidentOnly, OpenHandlePanel, OnIcon, OnNotice, OnApplications, OnLogs, OnRank, OnWar, OnWarMap,
                OnRule, OnLeave, OnTravel)
};

// The details of a member with their defence team, and buttons for changing the member's post or removing them.
class XwGuildTransfer : public Component {
public:
    static void Create(const AllianceMember& member);

protected:
    void Created() override;

private:
    void Show(const AllianceMember& member);
    void OnMembers();  // closes the window if the member has left
    void Ask(const char* question, int handleType);
    void OnTransfer();
    void OnUp();
    void OnDown();
    void OnOut();
    void CloseWindow();

    AllianceMember m_member;
    Ref<KitTexture> m_figure;
    Ref<KitLabel> m_name, m_facts;
    Ref<KitGrid> m_team;
    Ref<Object> m_transfer, m_up, m_down, m_out;
    XW_TEMPLATE(XwGuildTransfer, Component, m_figure, m_name, m_facts, m_team, m_transfer, m_up, m_down, m_out,
                OnTransfer, OnUp, OnDown, OnOut, CloseWindow)
};

// The dialog for writing the guild's notice.
class XwGuildChangXY : public Component {
public:
    static void Create(const std::string& notice);
    static bool CheckNoticeLength(const std::string& notice);  // if it is too long, tells the player and returns false

protected:
    void Created() override;

private:
    void OnYes();
    void CloseWindow();

    Ref<KitInput> m_input;
    XW_TEMPLATE(XwGuildChangXY, Component, m_input, OnYes, CloseWindow)
};
