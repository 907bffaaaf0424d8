// A ranking: the best first. A row opens the player's card.
//
//     m_ranking->Show(reply.itmes, &RankingsItem::gymScore);
//     m_ranking->ShowBoard(board);     // whose first row is the player's own
#pragma once
#include "Callback.h"
#include "Component.h"
#include "arena_rankings_gyms.h"

class KitGrid;
class KitLabel;
class KitSprite;
struct RspMsgCntx;

class XwRankRows : public Component {
public:
    using Value = int (*)(const RankingsItem&);
    // Finds the player among them; else his value is the last one.
    void Show(const rec::List<RankingsItem>& rows, Value value, int unranked = 0);
    void ShowBoard(const RankingsOneTypeListInfo& board);
    void ResetPosition();                 // before another one is shown
    Callback<const RankingsItem&> onRow;  // hears of a touched row, in place of the card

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
    void OfferLike(int board);  // those of other servers can't be reached

protected:
    void Created() override;

private:
    void OnClick();
    void OnClickLike();
    void OnLiked(const RspMsgCntx& reply);
    int m_board = 0;
    bool m_isLiked = false;
    RankingsItem m_shown;
    Ref<KitSprite> m_medal, m_portrait;
    Ref<KitLabel> m_place, m_name, m_server, m_level, m_value, m_likeLabel;
    Ref<Object> m_likeBtn;
    XW_TEMPLATE(XwRankRow, Component, m_medal, m_portrait, m_place, m_name, m_server, m_level, m_value, m_likeLabel,
                m_likeBtn, OnClick, OnClickLike)
};
