// The user interface of a battle: speed, automatic play and escape, weather and rounds, and the result. It displays the
// battle and passes on the player's wishes; XwBattleEntityManager decides.
#pragma once
#include "Component.h"
#include "OnReply.h"
#include "creature.h"
#include "game_session.h"
#include "masters.h"

class KitCamera;
class KitLabel;
class KitPanel;
class KitSprite;
class KitToggle;
class XwBattleResultPanel;

class XwBattleUICtrl : public Component {
public:
    static constexpr float CST_GAME_SPEED_X2 = 1.5f, CST_GAME_SPEED_X3 = 2;
    static const Ref<XwBattleUICtrl>& SharedInstance() { return m_self; }  // null outside of battles
    static inline bool m_staIsHide = false;  // true while the interface is faded out; never outlives the session

    static void InterruptNetworkProc();  // tells the server about a battle that was left early
    // These two close the battle. The listeners to CST_BATTLE_CLOSE_SCENE decide where the player goes next.
    void BackToCity();
    void BackToMap() { BackToCity(); }

    // Registers a handler for the server's reply to the report of a battle's end; see FightKind.h. If the server
    // refuses the report, the player sees its message and leaves the battle.
    template <class F>
    void OnResult(int id, F show) {
        OnReply(id, show, &XwBattleUICtrl::ResultRefused, OWN_WORDS);
    }
    template <class F>
        requires(!std::is_convertible_v<F, int>)
    void OnResult(F show) {
        OnReply(show, &XwBattleUICtrl::ResultRefused, OWN_WORDS);
    }
    XwBattleResultPanel& OpenResult();
    void ShowWonOrLost();  // with the rewards known so far

    void HideBattleUI(bool hide, bool hideDroppingItem);
    void ActiveCamera(bool isActive);
    void SetBattleSpeed();
    void ContinuePlay();
    Ref<XwBattleResultPanel> m_battleResultPanel;
    std::optional<Card> m_catchCardInfo;  // the creature that was caught in this battle

    // Unused: never called, but part of the game's design.
    void Rechallenge() { BackToCity(); }
    void GotoNextStage() { BackToCity(); }

protected:
    void Created() override;
    void Started() override;
    void Destroyed() override;
    void RunAwayBtnEvent();
    void SpeedBtnEvent();
    void AutoPlayBtnEvent();
    void OnPullOffToggleEvent();
    void PauseBtnEvent();
    void SystemSettingBtnEvent();
    void BackToCityBtnEvent();

private:
    // Controls
    bool IsInputBlocked() const;  // true while the player must choose the next creature, or the interface is hidden
    void ShowAutoPlay(bool on);
    void StartAutoPlay();
    void StartSpeed();
    void BattleFinished(bool lost);
    void RunAway();
    void CloseLeaveQuestion();  // closes the question whether to run away
    void LeaveWhilePaused();
    void OnCaught(const Card& card, bool);
    Routine HideBattleUIProc();
    void ShowBattleChatOption();

    // Weather and rounds
    void HandleGameTurnStart(int round);
    void WaveClear(int wave);
    void WeatherProc(int current, int, int, int duration);
    void UpdateWeatherInfo(int weather, int leftTurns);

    // Loot
    void RewardItem(int droppingType, int amount);
    Routine DoGoldLabelAnim();

    // The end: XwBattleUICtrl_result.cpp
    void ListenToResults();
    void ResultRefused(const ErrSC& error);
    void ShowLostPanel();
    void OnPassLevel(const PassLevelSC& reply);

    static inline Ref<XwBattleUICtrl> m_self;
    Ref<KitCamera> m_camera;
    Ref<KitPanel> m_battleUiPanel;
    Ref<KitToggle> m_unfolded;  // shows or hides the next three buttons
    Ref<Object> m_runAwayBtn, m_speedBtnGO, m_autoPlayBtnGO, m_autoPlayBtnLight, m_speedUpEff, m_pausePanel, m_pauseBtn,
        m_lootPanel;
    Ref<KitSprite> m_speedSpt, m_weatherSprite;
    Ref<KitLabel> m_autoPlayLabel, m_gameRoundLbl, m_weatherLabel, m_itemAmountLabel, m_goldAmountLabel;
    float m_currSpeed = 1.5f;
    int m_escapeTime = 1;  // number of the next attempt to escape
    int m_currRewardGold = 0, m_shownGold = 0, m_itemAmount = 0;
    bool m_isOpenSpeedUp = false;  // the player's level allows automatic play
    bool m_lockBtn = false;        // the player must choose a creature first

    XW_TEMPLATE(XwBattleUICtrl, Component, m_battleResultPanel, m_camera, m_battleUiPanel, m_runAwayBtn, m_speedBtnGO,
                m_autoPlayBtnGO, m_autoPlayBtnLight, m_speedUpEff, m_unfolded, m_pausePanel, m_pauseBtn, m_lootPanel,
                m_speedSpt, m_weatherSprite, m_autoPlayLabel, m_gameRoundLbl, m_weatherLabel, m_itemAmountLabel,
                m_goldAmountLabel, RunAwayBtnEvent, SpeedBtnEvent, AutoPlayBtnEvent, OnPullOffToggleEvent,
                PauseBtnEvent, ContinuePlay, SystemSettingBtnEvent, BackToCityBtnEvent)
};
