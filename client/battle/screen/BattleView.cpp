#include "BattleView.h"

#include "Engine.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwBattleNpcIllustration.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwLockScreenWindow.h"
#include "XwPreakScorePanel.h"
#include "XwQueryWindow.h"
#include "XwSoundMgr.h"
#include "XwUICharacterChangeWindow.h"

using Creature = BattleView::Creature;

static bool IsNpcTalking() {
    const auto npc = Engine::FindOne<XwBattleNpcIllustration>();
    return npc && npc->IsTalking();
}
static bool IsResultOpen() {
    const auto& screen = XwBattleUICtrl::SharedInstance();
    return screen && IsActive(screen->m_battleResultPanel);
}

static void Ask(const std::string& question, Callback<> yes, Callback<> no) {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), question, "", "", std::move(yes), std::move(no));
}
static void ChooseNewcomer(const Creature& leaving, const Refs<XwCharacterEntity>& candidates, const Creature& opponent,
                           BattleView::Confirm confirm, BattleView::Cancel cancel) {
    XwUICharacterChangeWindow::Create(leaving, candidates, std::move(confirm), std::move(cancel), opponent);
}
static void ShowScore(int ownWins, int enemyWins, int rounds) {
    const BattleInfo& battle = XwBattleDataMgr::m_currInstanceInfo;
    XwPreakScorePanel::CreatWindow(battle.m_playerCardList, battle.m_enemyList, ownWins, enemyWins, rounds);
}

// Sets the members one by one, since CreatureFigure sets `makeFigure`.
[[maybe_unused]] static const bool s_shown = [] {
    BattleView& view = BattleView::current;
    view.isNpcTalking = &IsNpcTalking;
    view.isResultOpen = &IsResultOpen;
    view.ask = &Ask;
    view.closeQuestion = &XwQueryWindow::HideWindowProc;
    view.chooseNewcomer = &ChooseNewcomer;
    view.lockInput = &XwLockScreenWindow::Create;
    view.showScore = &ShowScore;
    view.playMusic = &XwSoundMgr::PlayBgMsc;
    return true;
}();
