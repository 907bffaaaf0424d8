// The page that gives a creature a new, random personality. The player can exclude two personalities, pays, and then
// accepts or declines the result. Until then, it is stored in Card::personalityFlushId.
#pragma once
#include "CardPtr.h"
#include "XwUIResearchBase.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwCharacterModelPanel;
class XwUIVNItem;

class XwUIResearchClear : public XwUIResearchBase {
public:
    void F_Open() override;
    const char* GetRuleKey() const override { return "Clear_Rule"; }

protected:
    void Created() override;
    void Enabled() override;

private:
    // ---- The creature and the price
    void OnClickNullCardIcon();
    void OnClickSelectCard(const CardPtr& card);
    void OnClickDown();
    void Refresh(bool keepsChoice = false);  // keeps the creatures to pay with, and the exclusions
    void ShowCosts();
    void OnClickCostCardBtn(XwUIVNItem& place);

    // ---- The ring of personalities
    void MakeRing();
    void ShowSelectProperty(int type);
    void OnClickGiveUp();
    void OnClickClear();
    void OnRolled(const VorlCharachterSC& reply);
    Routine StartTurnTable(int type, float time);
    void OnClickReplace();
    void OnClickCanvel();
    void OnDeclined();
    static void Decide(int64_t creature, bool accepts);
    void OnCardUpdated(const Card& card);

    CardPtr m_ClearCard;
    std::vector<CardPtr> m_costCards;  // creatures to pay with, by place; null if not chosen yet
    std::set<int> m_giveUp;
    int m_CurrentType = 1;
    bool m_isTurning = false;
    int64_t m_declinedId = 0;  // the creature whose new personality the player has declined last

    Ref<Object> m_NullPanel, m_ShowCardPanel, m_ring, m_browse, m_result;
    Ref<XwCharacterModelPanel> m_model;
    Ref<KitLabel> m_current, m_suits, m_name, m_changes, m_GiveUpLabel;
    Ref<KitGrid> m_CardCostPanel, m_PropCostPanel;
    XW_TEMPLATE(XwUIResearchClear, XwUIResearchBase, m_NullPanel, m_ShowCardPanel, m_ring, m_browse, m_result, m_model,
                m_current, m_suits, m_name, m_changes, m_GiveUpLabel, m_CardCostPanel, m_PropCostPanel,
                OnClickNullCardIcon, OnClickDown, OnClickGiveUp, OnClickClear, OnClickReplace, OnClickCanvel)
};
