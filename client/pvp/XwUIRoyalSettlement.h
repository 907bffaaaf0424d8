// The result of a fight of more than two sides: the ranking, and the change of the player's score.
#pragma once
#include "Component.h"
#include "live_fight_matching.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwUIRoyalSettlement : public Component {
public:
    static void Await();  // waits for the server's result
    static bool IsShown();
    static void Show(const rec::List<PVPBattleResultItem>& items);

protected:
    void Created() override;

private:
    void OnResult(PVPBattleResult2 result);
    void AskForResult();
    void F_SetPlayerInfo(const rec::List<PVPBattleResultItem>& items);
    void OnClickClose();

    static inline Ref<XwUIRoyalSettlement> m_Instance;
    Ref<Object> m_panel, m_win, m_lost, m_change;
    Ref<KitGrid> m_rows;
    Ref<KitSprite> m_danBefore, m_danAfter;
    Ref<KitLabel> m_word, m_score;
    XW_TEMPLATE(XwUIRoyalSettlement, Component, m_panel, m_win, m_lost, m_change, m_rows, m_danBefore, m_danAfter,
                m_word, m_score, OnClickClose)
};

class XwUIRoyalSettlementRow : public Component {
public:
    void Show(const PVPBattleResultItem& item, int place);

private:
    Ref<KitSprite> m_medal, m_portrait;
    Ref<KitLabel> m_place, m_name, m_level, m_kills, m_living, m_points, m_score;
    XW_TEMPLATE(XwUIRoyalSettlementRow, Component, m_medal, m_portrait, m_place, m_name, m_level, m_kills, m_living,
                m_points, m_score)
};
