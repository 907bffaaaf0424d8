#include "XwCityMainUICtrl.h"

#include "HttpMgr.h"
#include "Keys.h"
#include "KitCamera.h"
#include "KitTween.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "PetHomeLandSysMgr.h"
#include "PetHomelandBossWindow.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwCityLastChat.h"
#include "XwEmoticonPanel.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwHudButton.h"
#include "XwLocalActivityDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwShopMgr.h"
#include "XwShowNameController.h"
#include "XwSingleton.h"
#include "XwSoundMgr.h"
#include "XwTopDialog.h"
#include "XwUISystem.h"
#include "XwUnasked.h"
#include "XwUserAccountUpgradeWindow.h"
#include "XwUtils.h"
#include "areas.h"

static const Singletons::ResetAtLogin s_reset(XwCityMainUICtrl::m_isHaveTeamInvite);

XW_COMPONENT(XwCityMainUICtrl)

using Self = XwCityMainUICtrl;
using Offer = SceneObjInteractType;

namespace {

constexpr const char* NOT_IN_REVIEW[] = {
    "GuildBtn",       "FetterBtn",    "StudyBtn",         "TaskBtn",     "EgeBtn",          "MountBtn",
    "ShopBtn",        "ActivityBtn",  "WearBtn",          "PointBtn",    "MiracleStoreBtn", "VipGiftBtn",
    "MysticgGiftBtn", "VIPCentreBtn", "QuarterlyPassBtn", "HomeLandBtn", "InviteRewardBtn", "HandbookBtn"};

bool IsDungeon() { return XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate); }

constexpr float STANDING_DELAY = 0.6f;  // seconds after which the player counts as standing still

}  // namespace

// ---- Life cycle

void Self::Created() {
    m_self = this;
    m_hudButtons = GetObject().GetAllBelow<XwHudButton>(true);
    XwShowNameController::m_mainScreen = GetObject().GetBelow<KitCamera>(true);
    XwAppManager::SetCameraViewportRect(&GetObject(), true);
    InitButton();
    if (m_beiJingTimeLab) StartRoutine(&Self::BeiJingTimeRun);
    ListenToReplies();
    Messenger::AddListener(XwMacro::CST_CITY_CHANGE_DYNAMIC_BTN_LIST, this, &Self::upDataCityBtnPos);
    Messenger::AddListener(XwMacro::CST_START_TUTORIAL, this, &Self::HideCityFoldBtn);
    Messenger::AddListener(XwMacro::SHOW_TOP_DIALOG, this, &Self::HideForTalk);
    Messenger::AddListener(XwMacro::Main_Interaction_Btn, this, &Self::UpdateInteractionBtn);
    Messenger::AddListener(XwMacro::SHOW_SURFING_WAVES, this, &Self::ActiveSurfingEff);
    Messenger::AddListener(XwMacro::CAST_CITY_SHOW_HOMELAND, this, &Self::HomeLandShowUI);
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &Self::UpdatePlayerData);
    Messenger::AddListener(XwMacro::CST_UPDATE_PLAYER_DATA, this, &Self::UpdatePlayerData);
    Messenger::AddListener(XwMacro::CST_UPDATE_TIRED, this, &Self::UpdateTired);
    Messenger::AddListener(XwMacro::CST_PLAYER_LEVEL_UP, Callback<int>(this, [](int) {
                               XwUnasked::Open(XwUnasked::LEVEL, &XwUserAccountUpgradeWindow::Create);
                           }));
    Messenger::AddListener(XwMacro::CST_FRIEND_FIGHT_UPDATE, this, &Self::ShowTeamInviteFlag);
    Messenger::AddListener(XwMacro::CST_UPDATE_TEAM_FORMATION, this, &Self::UpdatePowerNumPve);
    Messenger::AddListener(XwMacro::CST_CHARACTER_UPDATE_RED_POINT, this, &Self::UpdatePowerNumPve);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &Self::UpdatePowerNumPve);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [this] {  // the shop may have come
                               if (!Button("MysticalShopBtn")->IsSelfActive()) CountDownMysticalShopTime();
                           }));
    const auto hide = [this](bool on) { GetObject().GetBelow<KitCamera>()->SetEnabled(!on); };
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, Callback<>(this, [=] { hide(true); }));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [=] { hide(false); }));
    Messenger::AddListener(XwMacro::CST_CITY_HIDE_CAMERA, Callback<bool>(this, hide));
    Messenger::AddListener(XwMacro::CST_UIWINDOW_EMPTY_BY_CLOSE, this, &Self::UIWindowEmpty);
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &Self::SetUiBySceneType);
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE, Callback<>(this, [this] {
                               SetActive(m_InteractionBtn, false);
                               OpenFoldoutPanel(false);
                           }));
    Messenger::AddListener(XwMacro::CST_RESET_CAMERA,
                           Callback<bool>(this, [this](bool isReset) { Show("StretchBtn", !isReset); }));
    ShowTeamInviteFlag();
    if (PetHomeLandSysMgr::m_inHomeLandSys) HomeLandShowUI(true);
}

// ---- Buttons by name

Ref<Object> Self::Button(std::string_view name) const { return GetObject().FindDeep(name); }
void Self::Show(std::string_view button, bool on) const { SetActive(Button(button), on); }
void Self::SetRed(std::string_view button, bool on) const { SetActive(Button(button)->Find("RedPoint"), on); }

void Self::InitButton() {
    const bool review = XwAppManager::IsApCheck();
    constexpr int NEVER = 999;  // level of features that never open
    const int homeLandLevel = XwFunctionOpenDataMgr::GetOpenFunctionLv(XwFunctionOpen::E_System_HomeLand);
    Show("HomeLandBtn", !review && homeLandLevel != NEVER);
    Show("VipGiftBtn", !review && !XwShopMgr::GetVipGiftIsOver());
    Show("ShopMallBtn", !review || XwPlatformDataMgr::IsShowRechargeBtn());
    Show("BBSBtn", XwPlatformDataMgr::IsShowBbsBtn());
    if (review)
        for (const char* button : NOT_IN_REVIEW) Show(button, false);
    m_foldBtnBgSprite->SetSpriteName("show_btn_bg01" + XwAppManager::GetUISpriteNameAffix());
    upDataCityBtnPos();
}

void Self::CheckAcitityBtns(const ActSwitchSC& switches) {
    const bool review = XwAppManager::IsApCheck();
    for (const auto& button : m_hudButtons) {
        const auto info = FindRow(switches.actSwitchInfo, &ActSwitchInfo::type, int(button->m_activity));
        if (!button->m_activity || !info) continue;
        const bool open = info->isOpen &&
                          !(review && std::ranges::count(NOT_IN_REVIEW, button->GetObject().GetName())) &&
                          !(button->m_activity == ActivityType::E_VIP_GIFT && XwShopMgr::GetVipGiftIsOver());
        button->GetObject().SetActive(open);
    }
    ScheduleLayout();
}

// ---- The fair: a foldout panel with all buttons that have no place of their own

std::vector<Object*> Self::GetShownActivities() const {
    std::vector<Object*> shown;
    for (const Ref<Object>& button : m_topDownBtnsList)
        if (button && button->IsSelfActive()) shown.push_back(button.get());
    return shown;
}

void Self::ScheduleLayout() {
    CancelInvoke(&Self::LayOut);
    Invoke(&Self::LayOut, 0.5f);
}
void Self::LayOut() {
    if (!XwBattleDataMgr::IsInBattleScene()) XwLockScreenWindow::Hide();
    upDataCityBtnPos();
}

static bool HasRedDot(const Object& button) { return IsActive(button.Find("RedPoint")); }

// The button that unfolds the others has a red dot if one of the hidden ones has.
void Self::ShowRedPoints() {
    bool isAnyFolded = false;
    for (const auto& button : m_hudButtons) {
        const bool isFolded = !m_foldBtnIsOn && button->GetObject().GetParent() == m_rightFunsPanel.get();
        button->ShowIsOpen();
        isAnyFolded |= button->ShowRedPoint() && isFolded && button->GetObject().IsSelfActive();
    }
    SetRed("FoldBtn", isAnyFolded && !IsDungeon());
    upDataCityBtnPos();
}

// While the panel is folded, its first button with a red dot is shown at the top. It stays there without the dot until
// the player walks or unfolds the panel, since the next one could slide under the player's finger. The button that
// unfolds the panel has a red dot if there are others.
void Self::upDataCityBtnPos() {
    constexpr size_t COLUMNS = 7;
    constexpr float WIDE = 80, HIGH = 84, EDGE = 8;
    constexpr Vec3 TOP{-702, 224};
    const std::vector<Object*> shown = GetShownActivities();
    const auto lit = std::ranges::find_if(shown, [](const Object* button) { return HasRedDot(*button); });
    Ref<Object>& top = m_activityAtTheTop;
    if (top && !top->IsSelfActive()) top = {};
    if (!top && lit != shown.end()) top = *lit;
    const size_t rows = (shown.size() + COLUMNS - 1) / COLUMNS;
    m_board->SetHeight(HIGH * float(rows) + 2 * EDGE);
    for (size_t i = 0; i < shown.size(); ++i) {
        const bool isSeen = m_topFoldBtnIsOn || top == shown[i];
        XwUtils::SetBoxColliderUsable(shown[i], isSeen);
        shown[i]->SetLocalScale(isSeen ? 1.0f : 0.0f);
        shown[i]->SetLocalPosition(m_topFoldBtnIsOn ? Vec3(WIDE * (float(i % COLUMNS) - COLUMNS + 0.5f) - EDGE,
                                                           HIGH * (-0.5f - float(i / COLUMNS)) - EDGE)
                                                    : TOP);
    }
    constexpr int FIXED_BUTTONS = 5;  // number of buttons that are always at the top
    m_waysGround->SetWidth(WIDE * float(FIXED_BUTTONS + (top && !m_topFoldBtnIsOn)) + EDGE);
    const auto isHidden = [&](const Object* button) { return top != button && HasRedDot(*button); };
    SetRed("TopBtnsHideBtn", !m_topFoldBtnIsOn && std::ranges::any_of(shown, isHidden));
}

void Self::OpenFoldoutPanel(bool open) {
    constexpr float SECONDS = 0.12f;
    m_topFoldBtnIsOn = open;
    if (m_activityAtTheTop && !HasRedDot(*m_activityAtTheTop)) m_activityAtTheTop = {};
    SetActive(m_beside, open);
    SetActive(m_board, open);
    upDataCityBtnPos();
    if (!open) return UnfoldAgain();
    FoldTemporarily();  // the panel covers these buttons
    KitTweenScale::Start(m_fair, {1, 0.5f, 1}, {1, 1, 1}, SECONDS);
}
void Self::TopBtnsHideListen() {
    OpenFoldoutPanel(!m_topFoldBtnIsOn);
    XwSoundMgr::PlayUiSeByAb(m_topFoldBtnIsOn ? UISoundEffectType::E_COMMON_MENU_OPEN
                                              : UISoundEffectType::E_COMMON_MENU_CLOSE);
}

// Makes room for the NPC who talks and their speech bubble.
void Self::HideForTalk(bool talking) {
    for (const char* part : {"Ways", "TaskColumn", "TeamBoard"}) Show(part, !talking);
    if (talking) XwEmoticonPanel::Close();
    if (talking && IsActive(m_InteractionBtn)) {
        m_isInteractionBtnHidden = true;
        SetActive(m_InteractionBtn, false);
    }
    CancelInvoke(&Self::ShowInteractionBtnAgain);  // of the previous dialogue
    if (!talking) Invoke(&Self::ShowInteractionBtnAgain, XwTopDialog::ENTER_COOLDOWN);
}
void Self::ShowInteractionBtnAgain() {
    if (XwTopDialog::IsInIdle() && std::exchange(m_isInteractionBtnHidden, false)) SetActive(m_InteractionBtn, true);
}

// ---- The foldable buttons at the lower right

void Self::FoldBtnOnClick() {
    // If the buttons have just unfolded by themselves, the player meant to unfold them, not to fold them. In seconds.
    constexpr float IGNORE_CLICKS_FOR = 0.6f;
    if (m_unfolded >= 0 && Time::Real() - m_unfolded < IGNORE_CLICKS_FOR) return;
    bool& isOn = IsDungeon() ? m_isDupFormatOn : m_foldBtnIsOn;
    isOn = !isOn;
    m_isFoldedForNow = false;
    ShowFoldBtnList(isOn);
    XwSoundMgr::PlayUiSeByAb(isOn ? UISoundEffectType::E_COMMON_MENU_OPEN : UISoundEffectType::E_COMMON_MENU_CLOSE);
}
void Self::HideCityFoldBtn() {
    m_isFoldedForNow = false;
    m_unfolded = -1;
    if (m_foldBtnIsOn && !IsDungeon()) FoldBtnOnClick();
}
// Folds the buttons while the player steers, so that the map can be seen. They stay while the avatar walks by itself,
// because a tap where a button has just been would stop it.
void Self::Update() {
    const auto& own = XwMainPlayerController::m_self;
    const bool steered = m_isSteering, walked = m_isWalking;
    // Keys press the joystick, which the panel may cover.
    m_isSteering = Keys::GetDirection() != Vec2() ||
                   (own && own->CheckState(XwCharacterControllerBase::CharacterState::JOYSTICKRUN));
    m_isWalking = m_isSteering || (own && !own->IsMovedToCurrTargetPos());
    if (m_isWalking && !walked) {
        OpenFoldoutPanel(false);
        XwEmoticonPanel::Close();
    }
    if (m_isSteering && !steered) FoldTemporarily();
    if (steered && !m_isSteering) Invoke(&Self::UnfoldAgain, STANDING_DELAY);
}
void Self::FoldTemporarily() {
    if (m_foldBtnIsOn && !IsDungeon()) {
        m_isFoldedForNow = true;
        m_foldBtnIsOn = false;
        ShowFoldBtnList(false);
    }
}
void Self::UnfoldAgain() {
    if (m_isSteering || m_topFoldBtnIsOn || IsDungeon()) return;
    if (!XwTopDialog::IsInIdle()) return Invoke(&Self::UnfoldAgain, STANDING_DELAY);
    if (!std::exchange(m_isFoldedForNow, false)) return;
    m_foldBtnIsOn = true;
    m_unfolded = Time::Real();
    ShowFoldBtnList(true);
}
void Self::ShowFoldBtnSign(bool isOn) {
    if (IsDungeon()) return m_foldBtnBgSprite->SetSpriteName(isOn ? "dup_chat" : "dup_change");
    m_foldBtnBgSprite->SetSpriteName((isOn ? "show_btn_bg01" : "show_btn_bg02") + XwAppManager::GetUISpriteNameAffix());
}

void Self::ShowFoldBtnList(bool show) {
    // Seconds for the first button; how much faster each next one is.
    constexpr float FIRST = 0.4f, SPEEDUP_PER_BUTTON = 0.08f;
    constexpr float LEFT_OUT = 27, LEFT_IN = -80, UP_OUT = -3, UP_IN = 100;
    if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Question)) return;
    ShowFoldBtnSign(show);
    if (IsDungeon()) return Messenger::Broadcast(XwMacro::E_DUP_FORMAT, show);
    KitTweenScale::Start(m_foldBtnNodeBG, show ? Vec3(1, 0, 1) : Vec3(1, 1, 1), show ? Vec3(1, 1, 1) : Vec3(1, 0, 1),
                         0.1f);
    const auto move = [&](const Refs<Object>& buttons, auto place) {
        for (size_t i = 0; i < buttons.size(); ++i) {
            const Vec3 at = buttons[i]->GetLocalPosition();
            KitTweenPosition::Start(buttons[i], place(at, !show), place(at, show),
                                    std::max(0.0f, FIRST - SPEEDUP_PER_BUTTON * float(i)));
        }
    };
    move(m_leftBtnList, [](Vec3 at, bool out) { return Vec3(at.x, out ? LEFT_OUT : LEFT_IN); });
    move(m_upBtnList, [](Vec3 at, bool out) { return Vec3(out ? UP_OUT : UP_IN, at.y); });
    ShowRedPoints();
}

void Self::HidebuttonsNode(bool hide) { SetActive(m_buttonsNode, !hide); }

// ---- What the screen shows in different kinds of areas

void Self::SetUiBySceneType() {
    if (PetHomeLandSysMgr::m_inHomeLandSys) return;  // HomeLandShowUI hides more
    const bool dungeon = IsDungeon();
    if (!std::exchange(m_isDupFormatOn, true)) Messenger::Broadcast(XwMacro::E_DUP_FORMAT, true);  // the initial state
    ShowFoldBtnSign(dungeon || m_foldBtnIsOn);
    for (const Ref<Object>& part : {m_rightFunsPanel, m_topFunsPanel}) SetActive(part, !dungeon);
    Show("TaskBtn", !dungeon && !XwAppManager::IsApCheck());
    Show("PetMeetComPanel", !dungeon && !XwAppManager::IsApCheck());
    Show("Nap", !dungeon);  // has no effect there, and the valley's buttons are in its place
}

void Self::HomeLandShowUI(bool enter) {
    for (const Ref<Object>& part : {m_rightFunsPanel, m_topFunsPanel, m_buttonsNode, m_topLeftObj, m_topRightObj})
        SetActive(part, !enter);
    m_foldBtnBgSprite->GetObject().SetActive(!enter);
    Show("PetMeetComPanel", !enter);
    constexpr float CHAT_BUTTONS_WIDTH = 160;  // width of the hidden chat buttons
    Button("TeamPlace")->SetLocalPosition({enter ? -CHAT_BUTTONS_WIDTH : 0, 0, 0});
    XwCityLastChat::Create();
    Messenger::Broadcast(XwMacro::CST_HIDE_CURRENCY_PANEL, !enter);
}

// ---- The interaction button, for whatever is within reach

void Self::UpdateInteractionBtn(Offer type, bool visible, const SceneObjInteractTarget& target) {
    const auto& player = XwMainPlayerController::m_self;
    // Where two objects overlap, the button stays with the one that the player reached last.
    const auto *left = std::get_if<Ref<Object>>(&target), *shown = std::get_if<Ref<Object>>(&m_iteratedObjItemInfo);
    if (!visible && IsActive(m_InteractionBtn) && (type != m_currInterateType || (left && shown && *left != *shown)))
        return;
    m_currInterateType = type;
    m_iteratedObjItemInfo = target;
    if (const auto* place = std::get_if<const PixelMapObjectInfo*>(&target); place && *place) m_pickUpPlace = **place;
    if (player && player->IsInTreasureArea() && type != Offer::E_TREASURE) {
        m_currInterateType = Offer::E_TREASURE;
        visible = true;
    }
    SetActive(m_InteractionBtn, visible);
    m_isInteractionBtnHidden = false;
    if (!visible) return;
    constexpr const char* ICONS[] = {"hud_touch", "hud_touch",      "hud_run",   "hud_touch", "hud_talk",
                                     "hud_dig",   "hud_house_sale", "hud_touch", "hud_touch", "hud_touch",
                                     "hud_touch", "hud_touch",      "hud_touch"};
    m_interactionIcon->SetSpriteName(ICONS[int(m_currInterateType)]);
    m_InteractionBtn->GetBelow<KitLabel>(true)->SetText(Text("HUD_DO_" + std::to_string(int(m_currInterateType))));
}

void Self::OnClickInteractionBtn() {
    const auto& player = XwMainPlayerController::m_self;
    const auto showRefusal = [](const std::string& why) {
        if (!why.empty()) XwPopupWindow::ShowPopupWindow(why);
        return !why.empty();
    };
    const auto* object = std::get_if<Ref<Object>>(&m_iteratedObjItemInfo);
    if (m_currInterateType != Offer::E_PICKUP_ITEM)  // everything else requires the player to stop
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE_STOP, XwWindowID::E_WINDOW_ID_MAX);
    switch (m_currInterateType) {
        case Offer::E_PICKUP_ITEM: HttpMgr::HttpCmdWaitingRequest(PickupItemCS{.id = m_pickUpPlace.m_id}); break;
        case Offer::E_BARRIER:
            if (const auto* barrier = std::get_if<RowPtr<XwLocalBarrierInfo>>(&m_iteratedObjItemInfo);
                barrier && *barrier && !showRefusal(XwSceneDataMgr::IsBarrierCanUnlocked((*barrier)->m_id))) {
                m_barrier = *barrier;
                HttpMgr::HttpCmdWaitingRequest(UnlockBarrierCS{.barrierId = m_barrier->m_id});
            }
            break;
        case Offer::E_SURFING:
            if (const auto* water = std::get_if<WaterTile>(&m_iteratedObjItemInfo); water && player)
                if (!showRefusal(XwSceneDataMgr::IsCurrAreaSurfingUnlocked())) {
                    player->DoSurfing(*water);
                    UpdateInteractionBtn(Offer::E_SURFING, false, {});
                }
            break;
        case Offer::E_GATHER_ITEM:
            if (object && player) player->PickUpGatherItem(*object);
            break;
        case Offer::E_NPC:
            if (object && player) player->OnClickTarget(*object);
            break;
        case Offer::E_TREASURE:
            if (player) player->OnTreasureDigEvent();
            break;
        case Offer::E_HOMELAND_BOSS: PetHomelandBossWindow::Create(); break;
        default:
            if (object && *object) Messenger::Broadcast(XwMacro::ON_CLICK_TARGET, **object);
    }
}
