// The result of a battle against the game: stars, rewards or the creature that came along, experience.
#pragma once
#include "XwBattleResultBase.h"
#include "story_levels_sweeps.h"

class XwBattleResultPvePanel : public XwBattleResultBase {
public:
    static void RememberPlayer();  // when a fight begins: the gain may arrive before its result
    // With the creature that was called in this battle, if any.
    void ShowResult(const PassLevelSC& result, bool isWin, const Card* card);
    // The card is the one that was called; without an id it is just whom one has met.
    void ShowSafariResult(const EndHuntingBattleSC& reply, bool isWin, const Card& card);
    void ShowUnionResult(int64_t damage, int ranking);  // against the guild's big ones

protected:
    void Created() override;
    void Disabled() override;
    void Revealed() override;

private:
    void ShowPetExpList(const std::vector<Card>& cards);
    void SetCapturePetData(const Card& card);
    Routine ShowAll();  // one after the other
    Routine DoWinResultAnim();
    Routine ShowNewLevels(std::vector<std::pair<Card, int>> risen);  // and the level that each had

    Ref<Object> m_RewardPanel, m_getPetPanel, m_safariTipGo;
    Ref<KitGrid> m_rewardItemsGrid;
    Ref<KitLabel> m_getPetTitle, m_petNameLb, m_abilityLb, m_characterLb, m_safariIngral, m_safariCoin;
    Ref<KitSprite> m_xiyouduBg, m_element1, m_element2;
    bool m_isWin = false;
    std::vector<int> m_stars;  // 1 is won
    std::vector<ItemMsg> m_rewards;
    static inline int m_lastPlayerLv = 0;  // before the rewards
    static inline float m_lastPlayerExpPercent = 0;

    XW_TEMPLATE(XwBattleResultPvePanel, XwBattleResultBase, m_RewardPanel, m_getPetPanel, m_safariTipGo,
                m_rewardItemsGrid, m_getPetTitle, m_petNameLb, m_abilityLb, m_characterLb, m_safariIngral, m_safariCoin,
                m_xiyouduBg, m_element1, m_element2)
};
