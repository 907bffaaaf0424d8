// The result of a battle against the game: stars, rewards or the caught creature, and experience.
#pragma once
#include "XwBattleResultBase.h"
#include "masters.h"

class XwBattleResultPvePanel : public XwBattleResultBase {
public:
    static void RememberPlayer();  // must be called when a battle begins, since experience may arrive before the result
    // `card` is the creature that was caught in this battle, or null.
    void ShowResult(const PassLevelSC& result, bool isWin, const Card* card);
    // `card` is the caught creature. Without an id it is the one that was met, but not caught.
    void ShowSafariResult(const EndHuntingBattleSC& reply, bool isWin, const Card& card);
    void SetTip(const std::string& tip);  // replaces the sentence about the result

protected:
    void Created() override;
    void Disabled() override;
    void Revealed() override;

private:
    void ShowPetExpList(const std::vector<Card>& cards);
    void SetCapturePetData(const Card& card);
    Routine ShowAll();  // stars and rewards, one after the other
    Routine DoWinResultAnim();
    Routine ShowNewLevels(std::vector<std::pair<Card, int>> risen);  // with the old level of each creature

    Ref<Object> m_RewardPanel, m_getPetPanel, m_safariTipGo;
    Ref<KitGrid> m_rewardItemsGrid;
    Ref<KitLabel> m_getPetTitle, m_petNameLb, m_abilityLb, m_characterLb, m_safariIngral, m_safariCoin;
    Ref<KitSprite> m_xiyouduBg, m_element1, m_element2;
    Ref<Object> m_newLevel;
    bool m_isShowingLevelUps = false;
    bool m_isWin = false;
    std::vector<int> m_stars;  // 1 means earned
    std::vector<ItemMsg> m_rewards;
    static inline int m_lastPlayerLv = 0;  // when the last battle began, which may outlive the session
    static inline float m_lastPlayerExpPercent = 0;

    XW_TEMPLATE(XwBattleResultPvePanel, XwBattleResultBase, m_RewardPanel, m_getPetPanel, m_safariTipGo,
                m_rewardItemsGrid, m_getPetTitle, m_petNameLb, m_abilityLb, m_characterLb, m_safariIngral, m_safariCoin,
                m_xiyouduBg, m_element1, m_element2)
};
