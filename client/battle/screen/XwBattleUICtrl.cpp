#include "XwBattleUICtrl.h"

#include "Engine.h"
#include "FightKind.h"
#include "KitCamera.h"
#include "KitPanel.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "Settings.h"
#include "TaskKind.h"
#include "Template.h"
#include "Texts.h"
#include "WeatherMgr.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwBattleDroppingItem.h"
#include "XwBattleEntityManager.h"
#include "XwBattleFaceChatPanel.h"
#include "XwBattleResultPanel.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEntity.h"
#include "XwCommon.h"
#include "XwInstanceDataMgr.h"
#include "XwMoveTowards.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwUIDataMgr.h"
#include "XwUtils.h"
#include "live_fight_tables.h"
#include "personality_root.h"

XW_COMPONENT(XwBattleUICtrl)

using Ctrl = XwBattleUICtrl;

namespace {
constexpr const char *AUTO_PLAY = "AutoPlay", *BATTLE_SPEED = "BattleSpeed", *BUTTONS_FOLDED = "BtPullOffFlag";
constexpr int MIN_VIP_FOR_TOP_SPEED = 3;
bool HasFastest() { return XwPlayer::Instance->GetVipLv() >= MIN_VIP_FOR_TOP_SPEED; }
void Refuse(const char* reason) { XwPopupWindow::ShowPopupWindow(Text(reason)); }
std::string GetWonKey() {  // of the setting that tells whether the player has won a fight of this kind
    return "Won" + std::to_string(XwBattleDataMgr::GetCurrInstanceType()) + " ";
}
}  // namespace

void Ctrl::Created() {
    m_self = this;
    m_unfolded->SetStartsOn(Settings::GetInt(BUTTONS_FOLDED) == 0);
    XwAppManager::SetCameraViewportRect(m_camera);
    ListenToResults();
    XwBattleResultPvePanel::RememberPlayer();
    Messenger::AddListener(XwMacro::CST_BATTLE_FINISHED, this, &Ctrl::BattleFinished);
    Messenger::AddListener(XwMacro::CST_BATTLE_WAVE_CLEAR, this, &Ctrl::WaveClear);
    Messenger::AddListener(XwMacro::CST_BATTLE_REWARD_ITEM, this, &Ctrl::RewardItem);
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_START, this, &Ctrl::HandleGameTurnStart);
    Messenger::AddListener(XwMacro::CST_BATTLE_SHOW_SKILL_PANEL,  // the player now chooses for the coming turn
                           Callback<>(this, [this] { HandleGameTurnStart(XwBattleDataMgr::now.m_staTurnCount); }));
    Messenger::AddListener(XwMacro::CST_BATTLE_ACTIVE_UI_CAMERA, this, &Ctrl::ActiveCamera);
    Messenger::AddListener(XwMacro::CST_HIDE_BATTLE_UI, this, &Ctrl::HideBattleUI);
    Messenger::AddListener(XwMacro::CST_HIDE_BATTLE_UI_AND_MAP, this, &Ctrl::HideBattleUI);
    Messenger::AddListener(XwMacro::WEATHER_CHANGE, this, &Ctrl::WeatherProc);
    Messenger::AddListener(XwMacro::WEATHER_TURN_UPDATE, this, &Ctrl::UpdateWeatherInfo);
    Messenger::AddListener(XwMacro::MSG_PLAYER_CHANGE_PET,
                           Callback<bool>(this, [this](bool lock) { m_lockBtn = lock; }));
    Messenger::AddListener(XwMacro::MSG_PLAYER_CHNAGE_PET_END, Callback<>(this, [this] { m_lockBtn = false; }));
    Messenger::AddListener(XwMacro::E_GET_CHARACTER_SUCC_IN_SHOW_WINDOW, this, &Ctrl::OnCaught);
}

void Ctrl::Started() {
    const FightKind& kind = XwBattleDataMgr::GetKind();
    const bool isFirst = XwAppManager::m_staIsFirstBattle, shown = !isFirst && Settings::GetInt(BUTTONS_FOLDED) == 0;
    for (const auto& button : {m_speedBtnGO, m_autoPlayBtnGO, m_runAwayBtn}) SetActive(button, shown);
    if (XwBattleDataMgr::IsRealPvp()) XwCommon::SetAllSpriteGray(m_speedBtnGO);  // a tap tells the reason
    if (kind.noAutoPlay) XwCommon::SetAllSpriteGray(m_autoPlayBtnGO);
    if (kind.noEscape) XwCommon::SetAllSpriteGray(m_runAwayBtn);
    SetActive(m_unfolded, !isFirst);
    SetActive(m_pauseBtn, !isFirst && !XwBattleDataMgr::IsRealPvp());

    UpdateWeatherInfo(WeatherMgr::Instance->m_currentWeather, WeatherMgr::INFINIT_ROUND);
    if (kind.hasFloors) WaveClear(0);
    else HandleGameTurnStart(1);

    if (isFirst) ShowAutoPlay(false);
    else {
        StartAutoPlay();
        StartSpeed();
    }
    Invoke(&Ctrl::ShowBattleChatOption, 2);
}

void Ctrl::Destroyed() {
    CloseLeaveQuestion();
    Time::SetScale(1);
    m_staIsHide = false;
    XwSoundMgr::StopSoundEffect();
    XwSoundMgr::SetAudioPitch(1);
}

void Ctrl::BattleFinished(bool lost) {
    CloseLeaveQuestion();
    Time::SetScale(1);
    const FightKind& kind = XwBattleDataMgr::GetKind();
    if (kind.firstByHand && (!lost || kind.countsDamage)) Settings::SetInt(GetWonKey(), 1);
}

bool Ctrl::IsInputBlocked() const {
    if (m_lockBtn && !m_staIsHide) Refuse("BATTLE_WHO_FIRST");
    return m_lockBtn || m_staIsHide;
}

// ---- Automatic play

// Returns whether automatic play is off at first, whatever the player's setting. Against an NPC, it is until the player
// has won.
static bool BeginsByHand() {
    const FightKind& kind = XwBattleDataMgr::GetKind();
    const auto& npc = XwBattleDataMgr::m_currInstanceInfo.m_npcInfo;
    return kind.beginsByHand || (kind.firstByHand && !Settings::GetInt(GetWonKey())) ||
           (npc && !XwInstanceDataMgr::IsPassLevel(npc->m_id));
}

void Ctrl::StartAutoPlay() {
    constexpr int LEVEL = 6;
    m_isOpenSpeedUp = XwPlayer::Instance->m_lv >= LEVEL;
    if (!m_isOpenSpeedUp) Settings::SetInt(AUTO_PLAY, 0);
    ShowAutoPlay(Settings::GetInt(AUTO_PLAY) > 0 && !BeginsByHand());
}

void Ctrl::ShowAutoPlay(bool on) {
    XwBattleDataMgr::m_staIsAutoPlay = on;
    m_autoPlayLabel->SetText(Format(on ? "[a8ffff]{0}[-]" : "[fffad0]{0}[-]", Text(on ? "AUTO" : "MANUAL")));
    SetActive(m_autoPlayBtnLight, on);
}

// Returns whether the current main task is to catch this wild creature. Automatic play would defeat it instead.
static bool IsNeededForMainTask() {
    const auto task = XwTaskController::GetCurrentMainTask();
    const auto row = task ? XwTaskDataMgr::GetTaskItemInfo(task->taskId) : nullptr;
    const auto& enemy = XwBattleEntityManager::m_staCurrEnemyEntity;
    return row && XwTaskDataMgr::GetConditionType(*row) == TaskKind::OWN && !XwTaskItem::CheckTaskComponent(*task) &&
           enemy && enemy->m_cardInfo->cardId == row->conditionArgs && XwBattleDataMgr::m_currInstanceInfo.m_isCanCatch;
}

void Ctrl::AutoPlayBtnEvent() {
    if (IsInputBlocked()) return;
    if (const char* reason = XwBattleDataMgr::GetKind().noAutoPlay) return Refuse(reason);
    if (!m_isOpenSpeedUp) return Refuse("OPEN_AUTO_PLAY");
    if (!XwBattleDataMgr::m_staIsAutoPlay && IsNeededForMainTask()) return Refuse("AUTO_PLAY_MUST_CATCH");
    ShowAutoPlay(!XwBattleDataMgr::m_staIsAutoPlay);
    Settings::SetInt(AUTO_PLAY, XwBattleDataMgr::m_staIsAutoPlay);
    Messenger::Broadcast(XwMacro::CST_BATTLE_AUTO_PLAY, XwBattleDataMgr::m_staIsAutoPlay);
}

// ---- Speed

void Ctrl::StartSpeed() {
    constexpr int LEVEL = 2;
    const float stored = Settings::GetFloat(BATTLE_SPEED);
    m_currSpeed = XwPlayer::Instance->m_lv < LEVEL || stored == 0 ? 1
                  : HasFastest()                                  ? stored
                                                                  : std::min(stored, CST_GAME_SPEED_X2);
    SetBattleSpeed();
}

void Ctrl::SetBattleSpeed() {
    const bool isRealPvp = XwBattleDataMgr::IsRealPvp();
    const float speed = isRealPvp ? CST_GAME_SPEED_X2 : m_currSpeed;
    Time::SetScale(speed);
    m_speedSpt->SetSpriteName(speed == 1                   ? "battle_speed1"
                              : speed == CST_GAME_SPEED_X2 ? "battle_speed2"
                                                           : "battle_speed3");
    if (isRealPvp) return;
    SetActive(m_speedUpEff, speed > 1);
    XwSoundMgr::SetAudioPitch(speed);
    if (!XwAppManager::m_staIsFirstBattle) Settings::SetFloat(BATTLE_SPEED, speed);
}

void Ctrl::SpeedBtnEvent() {
    if (XwBattleDataMgr::IsRealPvp()) return Refuse("REAL_PVP_CANT_SPEED_UP");
    if (IsInputBlocked()) return;
    if (m_currSpeed == 1) m_currSpeed = CST_GAME_SPEED_X2;
    else if (m_currSpeed == CST_GAME_SPEED_X2 && HasFastest()) m_currSpeed = CST_GAME_SPEED_X3;
    else {
        if (!HasFastest()) Refuse("OPEN_THREE_VIP");
        m_currSpeed = 1;
    }
    SetBattleSpeed();
}

// ---- The other buttons

void Ctrl::OnCaught(const Card& card, bool) {
    m_catchCardInfo = card;
    XwSceneDataMgr& scene = *XwSceneDataMgr::Instance;
    if (scene.IsSought(card.cardId)) scene.m_soughtEnemyId = 0;
}

// Returns the question to confirm before leaving, or an empty text if the player would lose nothing. While the fight is
// paused, the player can leave at any time.
static std::string GetLeaveQuestion(bool isPaused) {
    const FightKind& kind = XwBattleDataMgr::GetKind();
    if (kind.isOnlineDuel) return XwBattleDataMgr::now.m_staBattleStarted ? Text("BATTLE_GIVE_UP_ASK") : "";
    if (XwBattleDataMgr::now.m_staBattleFinished) return "";
    if (kind.sides != FightKind::TWO) return Text("BATTLE_GIVE_UP_ASK");
    if (kind.escape == FightKind::LEAVES) return Text("BATTLE_LOSE_ALL_ASK");
    const auto& flow = XwBattleEntityManager::m_self;
    if (!isPaused && (!flow || !flow->m_isInSelectingSkill || XwBattleDataMgr::GetIsAutoPlay()))
        return "";  // can't leave now
    if (kind.escape == FightKind::GIVES_UP) return Text("BATTLE_GIVE_UP_ASK");
    const auto& enemy = XwBattleEntityManager::m_staCurrEnemyEntity;
    const bool isWanted = kind.isWild && enemy &&
                          (IsNeededForMainTask() || XwSceneDataMgr::Instance->IsSought(enemy->m_cardInfo->cardId));
    return isWanted ? Text("BATTLE_LEAVE_IT_ASK", enemy->m_characterName) : "";
}

void Ctrl::RunAwayBtnEvent() {
    if (IsInputBlocked()) return;
    if (const char* reason = XwBattleDataMgr::GetKind().noEscape) return Refuse(reason);
    const std::string question = GetLeaveQuestion(false);
    question.empty() ? RunAway() : XwCommon::Ask(question, {this, &Ctrl::RunAway});
}
void Ctrl::RunAway() { Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, m_escapeTime++); }
void Ctrl::CloseLeaveQuestion() { XwQueryWindow::Withdraw({this, &Ctrl::RunAway}); }

void Ctrl::OnPullOffToggleEvent() {
    if (XwAppManager::m_staIsFirstBattle) return;  // the buttons are hidden during the first battle
    const bool isUnfolded = KitToggle::GetChanging()->GetValue();
    constexpr float SPEED = 700, GROWTH = 500;
    Settings::SetInt(BUTTONS_FOLDED, !isUnfolded);
    const auto move = [&](const Ref<Object>& button, float y) {
        if (isUnfolded) XwMoveTowards::Create(button, SPEED, GROWTH, {0, y});
        else
            XwMoveTowards::Create(button, SPEED, GROWTH, {}, {this, [](Object& arrived) { arrived.SetActive(false); }});
    };
    move(m_speedBtnGO, -76);
    move(m_autoPlayBtnGO, -170);
    move(m_runAwayBtn, -258);
}

void Ctrl::PauseBtnEvent() {
    if (m_staIsHide) return;
    SetActive(m_pausePanel, true);
    Time::SetScale(0);
}
void Ctrl::ContinuePlay() {
    SetActive(m_pausePanel, false);
    Time::SetScale(m_currSpeed);
}
void Ctrl::SystemSettingBtnEvent() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_SETTINGS); }
void Ctrl::BackToCityBtnEvent() {
    const std::string question = GetLeaveQuestion(true);
    question.empty() ? LeaveWhilePaused() : XwCommon::Ask(question, {this, &Ctrl::LeaveWhilePaused});
}
void Ctrl::LeaveWhilePaused() {
    ContinuePlay();
    if (!XwBattleDataMgr::now.m_staBattleFinished) InterruptNetworkProc();
    BackToCity();
}

// ---- Showing and hiding the interface

void Ctrl::ActiveCamera(bool isActive) { m_camera->SetEnabled(isActive); }

void Ctrl::HideBattleUI(bool hide, bool) {
    m_staIsHide = hide;
    StopRoutine(&Ctrl::HideBattleUIProc);
    StartRoutine(&Ctrl::HideBattleUIProc);
}

Routine Ctrl::HideBattleUIProc() {
    constexpr float SPEED = 4, HIDDEN = 0.01f;
    const float target = m_staIsHide ? HIDDEN : 1;
    for (float alpha = m_battleUiPanel->GetAlpha(); alpha != target; co_await NextFrame()) {
        alpha = m_staIsHide ? std::max(target, alpha - SPEED * Time::Delta())
                            : std::min(target, alpha + SPEED * Time::Delta());
        m_battleUiPanel->SetAlpha(alpha);
    }
}

// ---- Rounds and weather

void Ctrl::HandleGameTurnStart(int round) {
    const FightKind& kind = XwBattleDataMgr::GetKind();
    const int limit = kind.turnLimit();
    if (kind.isOnlineDuel || kind.hasFloors) return;
    m_gameRoundLbl->SetText(
        Text("BATTLE_ROUND_DES", limit > 0 ? Format("{0}/{1}", round, limit) : std::to_string(round)));
}

// Each floor has ten levels.
void Ctrl::WaveClear(int wave) {
    constexpr int LEVELS = 10;
    if (XwBattleDataMgr::GetKind().hasFloors && wave < LEVELS)
        m_gameRoundLbl->SetText(
            Text("BATTLE_LEVEL_NUMBER", wave + (XwBattleDataMgr::m_currInstanceInfo.m_trialFloor - 1) * LEVELS + 1));
}

void Ctrl::WeatherProc(int current, int, int, int duration) {
    UpdateWeatherInfo(current, duration > 0 ? duration - 1 : WeatherMgr::INFINIT_ROUND);
}

void Ctrl::UpdateWeatherInfo(int weather, int leftTurns) {
    const bool forEver =
        weather == 0 || leftTurns == WeatherMgr::INFINIT_ROUND || WeatherMgr::IsSpecialWeather(weather);
    m_weatherSprite->SetSpriteName("weather_" + std::to_string(weather));
    m_weatherLabel->SetText(Text("BATTLE_WEAHTER_LEFT_ROUND", forEver ? "∞" : std::to_string(leftTurns)));
}

// ---- Loot

static void Flash(const Ref<KitLabel>& counter) {
    if (!XwBattleUICtrl::m_staIsHide) KitTweenScale::Start(counter, {1.6f, 1.6f, 1}, {1, 1, 1}, 0.3f);
}

void Ctrl::RewardItem(int droppingType, int amount) {
    SetActive(m_lootPanel, true);
    Flash(droppingType == XwBattleDroppingItem::DroppingType::E_GOLD ? m_goldAmountLabel : m_itemAmountLabel);
    if (droppingType != XwBattleDroppingItem::DroppingType::E_GOLD)
        return m_itemAmountLabel->SetText(std::to_string(++m_itemAmount));
    m_currRewardGold += amount;
    StopRoutine(&Ctrl::DoGoldLabelAnim);
    StartRoutine(&Ctrl::DoGoldLabelAnim);
}

Routine Ctrl::DoGoldLabelAnim() {
    constexpr int STEPS = 30;
    const int step = std::max(1, (m_currRewardGold - m_shownGold) / STEPS);
    for (; m_shownGold < m_currRewardGold; co_await NextFrame()) {
        m_shownGold = std::min(m_currRewardGold, m_shownGold + step);
        m_goldAmountLabel->SetText(std::to_string(m_shownGold));
    }
}

// ---- Chat phrases

void Ctrl::ShowBattleChatOption() {
    const bool isRoyal = XwBattleDataMgr::IsRoyalPvp();
    if (!isRoyal && !XwBattleDataMgr::GetKind().isOnlineDuel) return;
    const XwPersonalityInfo& table = *XwPersonalityDataMgr::m_data;
    const Ref<Object> made = Make("Battle/SeleFaceRoot", m_battleUiPanel->GetObject().Find("Controls"));
    const auto kind = FindRow(table.m_fightChatTypeList, &XwFightChatTypeInfo::m_fightchatType, isRoyal ? 2 : 1);
    if (!made || !kind) return;
    made->SetLocalPosition({0, -340});
    std::vector<const XwFightChatIdInfo*> phrases;
    for (const std::string& id : SplitText(kind->m_fightchatContent, ","))
        if (const auto phrase =
                FindRow(table.m_fightChatIdList, &XwFightChatIdInfo::m_fightchatId, XwUtils::ParseInt(id)))
            phrases.push_back(&*phrase);
    made->Get<XwBattleSeleFaceMgr>()->Init(phrases);
}
