// A ranking, best first, with the player's own rank. A tap on a row opens that player's info panel.
//
//     m_ranking->Show(reply.itmes, &RankingsItem::gymScore);
//     m_ranking->ShowBoard(board);     // whose first row is the player's own
#pragma once
#include "Callback.h"
#include "Component.h"
#include "rankings.h"

class KitGrid;
class KitLabel;
class KitSprite;
struct RspMsgCntx;

class XwRankRows : public Component {
public:
    using Value = int (*)(const RankingsItem&);
    // The player's own rank is taken from `rows`. If they aren't there, their value is `unranked`.
    void Show(const rec::List<RankingsItem>& rows, Value value, int unranked = 0);
    void ShowBoard(const RankingsOneTypeListInfo& board);
    void ResetPosition();                 // scrolls to the top; for the next ranking
    Callback<const RankingsItem&> onRow;  // if set, called for a tap instead of opening the info panel

private:
    void ShowOwn(int place, int value);
    void Fill(const std::vector<RankingsItem>& rows, Value value, int board = 0);
    Ref<KitGrid> m_rows;
    Ref<Object> m_empty;
    Ref<KitLabel> m_ownPlace, m_ownValue;
    XW_TEMPLATE(XwRankRows, Component, m_rows, m_empty, m_ownPlace, m_ownValue)
};

class XwRankRow : public Component {
public:
    void Show(const RankingsItem& row, int value);
    void OfferLike(int board);  // shows the like button; players of other servers can't be liked

protected:
    void Created() override;

private:
    void OnClick();
    void OnClickLike();
    void OnLiked(const RspMsgCntx& reply);
    int m_board = 0;
    bool m_isLikePending = false;
    RankingsItem m_shown;
    Ref<KitSprite> m_medal, m_portrait;
    Ref<KitLabel> m_place, m_name, m_server, m_level, m_value, m_likeLabel;
    Ref<Object> m_likeBtn;
    XW_TEMPLATE(XwRankRow, Component, m_medal, m_portrait, m_place, m_name, m_server, m_level, m_value, m_likeLabel,
                m_likeBtn, OnClick, OnClickLike)
};
