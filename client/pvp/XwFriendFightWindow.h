// The window of friendly fights, which don't count: invitations from other players, and the list of rings.
#pragma once
#include "XwPersonRow.h"
#include "XwUIWindow.h"
#include "friend_fight_rings.h"

class KitGrid;
class KitSprite;
class KitToggle;
class XwInputWindow;

class XwFriendFightWindow : public XwUIWindow {
public:
    static void Create();
    static void CtrateRingWindow();  // shows the list of rings
    static void CloseWindow();

protected:
    void Created() override;
    void MsgProc(int msgID) override;

private:
    void ShowInvitations();
    void CountDown();
    void OnShield();

    // ---- Rings
    void AskRings(int page);
    void OnRings(const RingListInfoSC& list);
    void OnUpdate(const RingListInfoSC& changes);
    void ShowRings();
    void Enter(int ringId, const std::string& password);
    void OnFound(const SearchRingSC& found);
    void OnEntered(const RingFightMsg& ring);
    void OnMade(const SetupRingSC& made);
    void OnClickRings() { AskRings(1); }
    void OnClickRefresh() { AskRings(m_page); }
    void OnClickPrevious() { AskRings(m_page - 1); }
    void OnClickNext() { AskRings(m_page + 1); }
    void OnClickCreate();
    void OnClickSearch();
    void OnClickAny();

    static inline Ref<XwFriendFightWindow> m_self;
    rec::List<Ring> m_rings;
    ptrdiff_t m_openCount = 0;
    int m_page = 1, m_totalPage = 1, m_perPage = 15;
    Ref<XwInputWindow> m_search;
    Ref<KitGrid> m_invitations, m_rows;
    Ref<Object> m_nobody, m_none;
    Ref<KitToggle> m_shield, m_ringTab;
    Ref<KitLabel> m_pageLabel;
    XW_TEMPLATE(XwFriendFightWindow, XwUIWindow, m_invitations, m_rows, m_nobody, m_none, m_shield, m_ringTab,
                m_pageLabel, OnShield, OnClickRings, OnClickRefresh, OnClickPrevious, OnClickNext, OnClickCreate,
                OnClickSearch, OnClickAny)
};

// A possible opponent, with one or two buttons.
class XwFriendFightItem : public XwPersonRow {
public:
    void Show(const PlayerInfo& who, const std::string& what, const std::string& more, bool isLocked);
    void SetMore(const std::string& more);
    using Press = std::function<void()>;
    void SetAnswers(const char* yes, Press onYes, const char* no = nullptr, Press onNo = {});

private:
    void OnYes();
    void OnNo();
    Press m_onYes, m_onNo;
    Ref<KitLabel> m_what, m_more;
    Ref<Object> m_lock;
    Ref<KitSprite> m_yes, m_no;
    XW_TEMPLATE(XwFriendFightItem, XwPersonRow, m_what, m_more, m_lock, m_yes, m_no, OnYes, OnNo)
};
