#include "XwCityMainUICtrl.h"

#include "HttpMgr.h"
#include "KitCamera.h"
#include "KitTween.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandFarmWindow.h"
#include "PetHomeLandSelectUI.h"
#include "PetHomeLandSysMgr.h"
#include "PetHomeLandWorkShop.h"
#include "PetHomeTender.h"
#include "PetHomeTrainCabinWindow.h"
#include "PetHomeWishingPool.h"
#include "PetHomelandBossWindow.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwCityLastChat.h"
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
#include "XwSingleton.h"
#include "XwSoundMgr.h"
#include "XwTimerMgr.h"
#include "XwTopDialog.h"
#include "XwUISystem.h"
#include "XwUnasked.h"
#include "XwUserAccountUpgradeWindow.h"
#include "XwUtils.h"
#include "home_land_farm.h"
#include "world_encounters.h"

static const Singletons::Fresh s_fresh(XwCityMainUICtrl::m_isHaveTeamInvite), s_calm(XwCityMainUICtrl::m_waiting);

XW_COMPONENT(XwCityMainUICtrl)

using Self = XwCityMainUICtrl;
using Offer = SceneObjInteractType;

namespace {

// For their red dots, once they are there.
constexpr std::pair<ActivityType, ProtocolId> ASKS[] = {
    {ActivityType::E_SEVEN_TARGET, ProtocolId::E_SEVEN_TARGET_MAIN_RED_251106},
    {ActivityType::E_STAGE_ACTIVITY, ProtocolId::E_STAGE_MAIN_RED_251118},
    {ActivityType::E_GROUDBUYING, ProtocolId::E_GROUP_BUY_7167},
    {ActivityType::E_INVITE_REWARD_TYPE, ProtocolId::E_INVITE_REWARD_252082}};
constexpr const char* NOT_IN_REVIEW[] = {
    "TopBtnsHideBtn", "GuildBtn",       "FetterBtn",    "StudyBtn",         "TaskBtn",     "EgeBtn",
    "MountBtn",       "ShopBtn",        "ActivityBtn",  "WearBtn",          "PointBtn",    "MiracleStoreBtn",
    "VipGiftBtn",     "MysticgGiftBtn", "VIPCentreBtn", "QuarterlyPassBtn", "HomeLandBtn", "InviteRewardBtn"};

bool IsDungeon() { return XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate); }

constexpr size_t IN_A_ROW = 7;  // activities

}  // namespace

// ---- Its life

void Self::Created() {
    m_self = this;
    m_hudButtons = GetObject().GetAllBelow<XwHudButton>(true);
    XwAppManager::SetCameraViewportRect(&GetObject(), true);
    InitButton();
    if (m_beiJingTimeLab) StartRoutine(&Self::BeiJingTimeRun);
    ListenToReplies();
    Messenger::AddListener(XwMacro::CST_SHOW_TASK_RED_POINT, Callback<bool>(this, [this](bool on) {
                               SetRed("TaskBtn", on);
                               SetFoldBtnRedPoint();
                           }));
    Messenger::AddListener(XwMacro::CAST_SHOW_QUARTERLY_RED,
                           Callback<bool>(this, [this](bool on) { SetRed("QuarterlyPassBtn", on); }));
    Messenger::AddListener(XwMacro::SOCIAL_RED_POINT, Callback<int>(this, [this](int state) {
                               if (state) SetRed("FriendBtn", true), SetFoldBtnRedPoint();
                           }));
    Messenger::AddListener(XwMacro::Msg_Update_RedPoint, this, &Self::UpdateUnionRedPoint);
    Messenger::AddListener(XwMacro::CST_START_TUTORIAL, this, &Self::HideCityFoldBtn);
    Messenger::AddListener(XwMacro::SHOW_TOP_DIALOG, this, &Self::HideForTalk);
    Messenger::AddListener(XwMacro::Main_Interaction_Btn, this, &Self::UpdateInteractionBtn);
    Messenger::AddListener(XwMacro::CAST_CITY_SHOW_HOMELAND, this, &Self::HomeLandShowUI);
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &Self::UpdatePlayerData);
    Messenger::AddListener(XwMacro::CST_UPDATE_PLAYER_DATA, this, &Self::UpdatePlayerData);
    Messenger::AddListener(XwMacro::CST_UPDATE_TIRED, this, &Self::UpdateTired);
    Messenger::AddListener(XwMacro::CST_PLAYER_LEVEL_UP, Callback<int>(this, [](int) {
                               XwUnasked::Open(XwUnasked::LEVEL, &XwUserAccountUpgradeWindow::TellRest);
                           }));
    Messenger::AddListener(XwMacro::CST_FRIEND_FIGHT_UPDATE, this, &Self::ShowTeamInviteFlag);
    Messenger::AddListener(XwMacro::CST_UPDATE_TEAM_FORMATION, this, &Self::UpdatePowerNumPve);
    Messenger::AddListener(XwMacro::CST_CHARACTER_UPDATE_RED_POINT, this, &Self::UpdatePowerNumPve);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &Self::UpdatePowerNumPve);
    const auto show = [this](bool on) {
        return Callback<>(this, [this, on] { GetObject().GetBelow<KitCamera>()->SetEnabled(on); });
    };
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, show(false));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, show(true));
    Messenger::AddListener(XwMacro::CST_UIWINDOW_EMPTY_BY_CLOSE, this, &Self::UIWindowEmpty);
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &Self::SetUiBySceneType);
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE, Callback<>(this, [this] { SetActive(m_InteractionBtn, false); }));
    Messenger::AddListener(XwMacro::CST_RESET_CAMERA,
                           Callback<bool>(this, [this](bool isReset) { Show("StretchBtn", !isReset); }));
    ShowTeamInviteFlag();
    if (PetHomeLandSysMgr::m_inHomeLandSys) HomeLandShowUI(true);
}

void Self::Destroyed() {
    ClearSelectBall();
    ClearPetCenterBall();
}

// ---- The buttons, by their names

Ref<Object> Self::Button(std::string_view name) const { return GetObject().FindDeep(name); }
void Self::Show(std::string_view button, bool on) const { SetActive(Button(button), on); }
void Self::SetRed(std::string_view button, bool on) const {
    if (const Ref<Object> found = Button(button)) SetActive(found->Find("RedPoint"), on);
}

void Self::InitButton() {
    const bool review = XwAppManager::IsApCheck();
    constexpr int NEVER = 999;  // the level of what isn't to open at all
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
        const auto* info = FindRow(switches.actSwitchInfo, &ActSwitchInfo::type, int(button->m_activity));
        if (!button->m_activity || !info) continue;
        const bool open = info->isOpen &&
                          !(review && std::ranges::count(NOT_IN_REVIEW, button->GetObject().GetName())) &&
                          !(button->m_activity == ActivityType::E_VIP_GIFT && XwShopMgr::GetVipGiftIsOver());
        button->GetObject().SetActive(open);
        for (const auto& [activity, question] : ASKS)
            if (open && activity == button->m_activity) HttpMgr::HttpCmdWaitingRequest(question, 0);
    }
    LayOutSoon();
}

// ---- The rows of activities

std::vector<Object*> Self::GetShownActivities() const {
    std::vector<Object*> shown;
    for (const Ref<Object>& button : m_topDownBtnsList)
        if (button && button->IsSelfActive()) shown.push_back(button.get());
    return shown;
}

void Self::LayOutSoon() {
    XwTimerMgr::StartTimer(XwTimerID::E_UNKOWN_2, 0.5f, Callback<>(this, [this] {
                               XwLockScreenWindow::Hide();
                               upDataCityBtnPos();
                           }));
}

void Self::upDataCityBtnPos() { LayOutActivities(true); }

void Self::TopBtnsHideListen() {
    m_topFoldBtnIsOn = !m_topFoldBtnIsOn;
    LayOutActivities(false);
}

// A dot of its own, or one that XwSetRedPoint has hung there.
bool Self::IsLit(const Object& button) {
    return IsActive(button.Find("RedPoint")) || button.FindDeep("XwRedTip(Clone)");
}

// Folded, only those that have something new are there; one that has been looked at stays until he sets out, so that no
// other slides under the finger.
void Self::LayOutActivities(bool atOnce) {
    constexpr float WIDE = 90, HIGH = 85, SECONDS = 0.2f;
    m_topBtnsHideBtn->SetLocalAngles({0, 0, m_topFoldBtnIsOn ? 0.0f : 180.0f});
    const Refs<Object> before = std::exchange(m_newActivities, {});
    size_t i = 0;
    for (Object* button : GetShownActivities()) {
        const bool isNew = IsLit(*button) || (atOnce && std::ranges::count(before, button));
        if (isNew) m_newActivities.push_back(button);
        const bool seen = m_topFoldBtnIsOn || isNew;
        const Vec3 scale = seen ? Vec3(1, 1, 1) : Vec3(0, 0, 0);
        XwUtils::SetBoxColliderUsable(button, seen);
        if (atOnce) button->SetLocalScale(scale);
        else KitTweenScale::Start(button, button->GetLocalScale(), scale, SECONDS);
        if (!seen) continue;
        button->SetLocalPosition({-WIDE * float(i % IN_A_ROW), -HIGH * float(i / IN_A_ROW)});
        ++i;
    }
}

// Who talks is to be seen, and what he says.
void Self::HideForTalk(bool talking) {
    for (const char* part : {"Ways", "TaskColumn", "TeamBoard"}) Show(part, !talking);
    if (talking && IsActive(m_InteractionBtn)) m_isOfferHidden = true, SetActive(m_InteractionBtn, false);
    if (!talking) Invoke(&Self::OfferAgain, XwTopDialog::PAUSE);
}
void Self::OfferAgain() {
    if (XwTopDialog::IsInIdle() && std::exchange(m_isOfferHidden, false)) SetActive(m_InteractionBtn, true);
}

// ---- The buttons that unfold: at the right below, and at the left edge

void Self::FoldBtnOnClick() {
    bool& isOn = IsDungeon() ? m_isDupFormatOn : m_foldBtnIsOn;
    isOn = !isOn;
    ShowFoldBtnList(isOn);
    XwSoundMgr::PlayUiSeByAb(isOn ? UISoundEffectType::E_COMMON_MENU_OPEN : UISoundEffectType::E_COMMON_MENU_CLOSE);
}
void Self::HideCityFoldBtn() {
    if (m_foldBtnIsOn && !IsDungeon()) FoldBtnOnClick();
}
// Whoever sets out looks at the way.
void Self::Update() {
    const auto& own = XwMainPlayerController::m_self;
    const bool walked = std::exchange(m_isWalking, own && !own->IsMovedToCurrTargetPos());
    if (!m_isWalking || walked) return;
    m_topFoldBtnIsOn = false;
    LayOutActivities(false);
    if (m_foldBtnIsOn && !IsDungeon()) m_foldBtnIsOn = false, ShowFoldBtnList(false);
}
void Self::ShowFoldBtnSign(bool isOn) {
    m_foldBtnBgSprite->SetSpriteName(IsDungeon() ? isOn ? "dup_chat" : "dup_change"
                                                 : (isOn ? "show_btn_bg01" : "show_btn_bg02") +
                                                       XwAppManager::GetUISpriteNameAffix());
}

void Self::ShowFoldBtnList(bool show) {
    constexpr float FIRST = 0.4f, FASTER = 0.08f;  // seconds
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
                                    std::max(0.0f, FIRST - FASTER * float(i)));
        }
    };
    move(m_leftBtnList, [](Vec3 at, bool out) { return Vec3(at.x, out ? LEFT_OUT : LEFT_IN); });
    move(m_upBtnList, [](Vec3 at, bool out) { return Vec3(out ? UP_OUT : UP_IN, at.y); });
    if (!show) return;
    SetFoldBtnRedPoint();
    Messenger::Broadcast(XwMacro::CST_UPDATE_SPRITE_BTN_RED);
}

void Self::FoldLeftBtn() {
    constexpr float OUT = 10, IN = -276, SECONDS = 0.25f;
    m_isShowDefaultBottomRightBtn = !m_isShowDefaultBottomRightBtn;
    const float x = m_isShowDefaultBottomRightBtn ? OUT : IN;
    for (const Ref<Object>& button : m_dynamicBtnList) {
        const Vec3 at = button->GetLocalPosition();
        KitTweenPosition::Start(button, at, {x, at.y}, SECONDS);
    }
    m_leftFoldbtn->SetLocalAngles({0, 0, m_isShowDefaultBottomRightBtn ? 180.0f : 0.0f});
    XwSoundMgr::PlayUiSeByAb(m_isShowDefaultBottomRightBtn ? UISoundEffectType::E_COMMON_MENU_OPEN
                                                           : UISoundEffectType::E_COMMON_MENU_CLOSE);
}
void Self::HideFoldBtn() {
    if (m_isShowDefaultBottomRightBtn) FoldLeftBtn();
}

void Self::HidebuttonsNode(bool hide) { SetActive(m_buttonsNode, !hide); }

// ---- What a kind of place shows

void Self::SetUiBySceneType() {
    if (PetHomeLandSysMgr::m_inHomeLandSys) return;  // which hides more
    const bool dungeon = IsDungeon();
    if (!std::exchange(m_isDupFormatOn, true)) Messenger::Broadcast(XwMacro::E_DUP_FORMAT, true);  // as at first
    ShowFoldBtnSign(dungeon || m_foldBtnIsOn);
    for (const Ref<Object>& part : {m_rightFunsPanel, m_leftFunsPanel, m_topFunsPanel}) SetActive(part, !dungeon);
    Show("TaskBtn", !dungeon && !XwAppManager::IsApCheck());
    Show("PetMeetComPanel", !dungeon && !XwAppManager::IsApCheck());
}

void Self::HomeLandShowUI(bool enter) {
    for (const Ref<Object>& part : {m_rightFunsPanel, m_topFunsPanel, m_buttonsNode, m_topLeftObj, m_topRightObj})
        SetActive(part, !enter);
    m_foldBtnBgSprite->GetObject().SetActive(!enter);
    Show("PetMeetComPanel", !enter);
    XwCityLastChat::Create();
    Messenger::Broadcast(XwMacro::CST_HIDE_CURRENCY_PANEL, !enter);
}

// ---- The button for what lies at hand

void Self::UpdateInteractionBtn(Offer type, bool visible, const SceneObjInteractTarget& target) {
    const auto& player = XwMainPlayerController::m_self;
    // Of two that overlap, the one that the player has come to last keeps the button.
    const auto *left = std::get_if<Ref<Object>>(&target), *shown = std::get_if<Ref<Object>>(&m_iteratedObjItemInfo);
    if (!visible && IsActive(m_InteractionBtn) && (type != m_currInterateType || (left && shown && *left != *shown)))
        return;
    m_currInterateType = type;
    m_iteratedObjItemInfo = target;
    if (const auto* place = std::get_if<const PixelMapObjectInfo*>(&target); place && *place) m_pickUpPlace = **place;
    if (player && player->IsInTreasureArea() && type != Offer::E_TREASURE)
        m_currInterateType = Offer::E_TREASURE, visible = true;
    SetActive(m_InteractionBtn, visible);
    m_isOfferHidden = false;
    if (!visible) return;
    constexpr const char* ICONS[] = {"hud_touch",    "hud_touch", "hud_run",   "hud_touch", "hud_chat",
                                     "hud_treasure", "hud_home",  "hud_touch", "hud_touch", "hud_touch",
                                     "hud_touch",    "hud_touch", "hud_battle"};
    m_interactionIcon->SetSpriteName(ICONS[int(m_currInterateType)]);
    m_InteractionBtn->GetBelow<KitLabel>(true)->SetText(Text("HUD_DO_" + std::to_string(int(m_currInterateType))));
}

void Self::OnClickInteractionBtn() {
    const auto& player = XwMainPlayerController::m_self;
    const auto refused = [](const std::string& why) {
        if (!why.empty()) XwPopupWindow::ShowPopupWindow(why);
        return !why.empty();
    };
    const auto* object = std::get_if<Ref<Object>>(&m_iteratedObjItemInfo);
    switch (m_currInterateType) {
        case Offer::E_PICKUP_ITEM: HttpMgr::HttpCmdWaitingRequest(PickupItemCS{.id = m_pickUpPlace.m_id}); break;
        case Offer::E_BARRIER:
            if (const auto* barrier = std::get_if<const XwLocalBarrierInfo*>(&m_iteratedObjItemInfo);
                barrier && *barrier && !refused(XwSceneDataMgr::IsBarrierCanUnlocked((*barrier)->m_id))) {
                m_barrier = *barrier;
                HttpMgr::HttpCmdWaitingRequest(UnlockBarrierCS{.barrierId = m_barrier->m_id});
            }
            break;
        case Offer::E_SURFING:
            if (const auto* water = std::get_if<WaterTile>(&m_iteratedObjItemInfo); water && player)
                if (!refused(XwSceneDataMgr::IsCurrAreaSurfingUnlocked())) {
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
        default: UseHomeLand(object ? *object : Ref<Object>());
    }
}

void Self::UseHomeLand(const Ref<Object>& object) {
    using Home = PetHomeLandSysMgr;
    const int area = Home::m_homeLandAreaId, house = Home::m_homeLandHouseId;
    const int id = object ? XwUtils::ParseInt(object->GetName()) : 0;
    switch (m_currInterateType) {
        case Offer::E_HOUSE:
            if (PetHomeLandDataMgr::GetHouseOwnerId(area, house))
                XwPopupWindow::ShowPopupWindow(Text("HOMELAND_HOUSE_HAD_SELLED"));
            else PetHomeTender::CreatWindow(area, id);
            break;
        case Offer::E_FURNITURE: PetHomeLandSelectUI::Create(object); break;
        case Offer::E_FARM: HttpMgr::HttpHomaLandWaitRequest(GetFarmInfoCS{.areaId = area, .houseId = house}); break;
        case Offer::E_WISHINGWELL: PetHomeWishingPool::CreatWindow(area, house, id); break;
        case Offer::E_TRAININGROOM:
            if (Home::m_myHousesInfo.empty()) XwPopupWindow::ShowPopupWindow(Text("HOMELAND_HTEME_NO"));
            else PetHomeTrainCabinWindow::CreatWindow();
            break;
        case Offer::E_WORKSHOP: PetHomeLandWorkShop::PetWorkShopCreat(area, house); break;
        case Offer::E_HOMELAND_BOSS: PetHomelandBossWindow::Create(); break;
        default: break;
    }
}
