#include "UICreateRolePanel.h"

#include "CameraMgr.h"
#include "HttpMgr.h"
#include "KitWidgets.h"
#include "Limits.h"
#include "OnReply.h"
#include "PixelSceneDataMgr.h"
#include "Template.h"
#include "Texts.h"
#include "Travel.h"
#include "Utf.h"
#include "XwAppManager.h"
#include "XwCharacterControllerMgr.h"
#include "XwLockScreenWindow.h"
#include "XwNameRandom.h"
#include "XwNpcControllerBase.h"
#include "XwPlatformDataMgr.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "game_session.h"
#include "named_places.h"
#include "skin_tables.h"

XW_COMPONENT(UIRoleInfoPanel)
XW_COMPONENT(UICreateRolePanel)

namespace {

constexpr Vec3 PLACES[] = {{6.5f, -3.5f, 0}, {18.5f, -3.5f, 0}, {6.5f, -11.5f, 0}, {18.5f, -11.5f, 0}};
constexpr Vec3 MIDDLE{12, -7.5f, 0}, EXIT{12, -15, 0};
constexpr int FIGURE_ID = 110300001, HIDDEN_IN_REVIEW = 2;  // store-review mode hides the first two avatars
constexpr size_t ROLES = std::size(PLACES);
constexpr float WALK_OUT_TIME = 1.5f;  // seconds until the world is loaded

}  // namespace

// ---- Cards
void UIRoleInfoPanel::F_SetMode(UICreateRolePanel& panel, int role, const XwLocalCreateRole& info) {
    m_panel = &panel;
    m_role = role;
    m_characterName->SetText(info.m_skinName);
    m_Info->SetText(info.m_skinDescribe);
}
void UIRoleInfoPanel::F_SetSelectState(bool selected) {
    SetActive(m_chosen, selected);
    // Green marks the chosen avatar, although the button then cancels the choice.
    m_button->GetBelow<KitSprite>()->SetSpriteName(selected ? "btn_bg_green" : "btn_bg_blue");
    m_button->GetBelow<KitLabel>()->SetText(Text(selected ? "CANCEL" : "ROLE_CHOOSE"));
}
void UIRoleInfoPanel::OnClickBtn() { m_panel->OnClickSelectRole(m_role); }

// ---- The panel
void UICreateRolePanel::Created() {
    v_Instance = this;
    XwAppManager::SetCameraViewportRect(&GetObject(), true);
    if (const auto eye = CameraMgr::SharedInstance()) eye->ActiveSceneCamera(false);
    for (const auto& card : m_cards) card->F_SetSelectState(false);
    OnReply(
        PlayerSC::MESSAGE, [] {}, &UICreateRolePanel::OnRefused);
}
void UICreateRolePanel::Destroyed() { v_Instance = {}; }

void UICreateRolePanel::Started() {
    OnClickRandPlayerName();
    if (XwPlatformDataMgr::AutoLoginGSForAppView()) {
        SetActive(m_RootObj, false);
        m_selected = 0;
        return OnClickMakeOKBtn();
    }
    XwSoundMgr::PlayBgMsc(BgMusicType::E_CREATE_CHARACTER);
    LoadMap();
    CreateRole();
}

void UICreateRolePanel::LoadMap() {
    const std::string name = std::to_string(Named::OUTSIDE_THE_DOOR);
    // Store-review mode has another map that looks the same.
    if (const auto map = PixelSceneDataMgr::LoadPixelMapData(XwAppManager::IsApCheck() ? name + "_1" : name))
        PixelSceneDataMgr::Instance->SetCurrEnterMapData(map);
    if (const Ref<Object> ground = Make("Maps/" + name, m_Parent)) SetLayer(ground, m_Parent->GetLayer());
}

void UICreateRolePanel::CreateRole() {
    const auto& roles = XwSceneDataMgr::GetLocalCreateRoleList();
    for (size_t i = 0; i < ROLES && i < roles.size() && i < m_cards.size(); ++i) {
        PixelMapNpcInfo place;
        place.m_npcInfo = PixelMapObjectInfo{.m_id = FIGURE_ID,
                                             .m_x = PLACES[i].x,
                                             .m_y = PLACES[i].y,
                                             .m_row = int(-PLACES[i].y),
                                             .m_col = int(PLACES[i].x)};
        m_figures.push_back({XwCharacterControllerMgr::CreateRoleEntity(place, m_Parent, roles[i].m_skinResource)});
        m_cards[i]->F_SetMode(*this, int(i), roles[i]);
        const bool isHidden = XwAppManager::IsApCheck() && int(i) < HIDDEN_IN_REVIEW;
        SetActive(m_cards[i], !isHidden);
        SetActive(m_figures[i].figure, !isHidden);
    }
    constexpr float LOCK = 0.3f, FIRST = 0.2f;  // seconds
    XwLockScreenWindow::Create(LOCK);
    Invoke(&UICreateRolePanel::OnClickFirstRole, FIRST);
}

// ---- Choosing
void UICreateRolePanel::OnClickSelectRole(int role) {
    if (m_IsSceneReady) return;  // the avatar is already leaving
    const int before = m_selected;
    m_selected = role == before ? NOBODY : role;
    m_IsMoveToMiddle = false;
    if (before != NOBODY) WalkTo(before, PLACES[before]);
    if (m_selected != NOBODY) WalkTo(role, MIDDLE);
    for (size_t i = 0; i < m_cards.size(); ++i) m_cards[i]->F_SetSelectState(int(i) == m_selected);
}

void UICreateRolePanel::WalkTo(int role, Vec3 place) {
    Figure& who = m_figures[size_t(role)];
    const int walk = ++who.walks;  // the callback also runs when another walk replaces this one
    const auto arrived = [this, role, walk] {
        if (m_figures[size_t(role)].walks == walk) OnArrived(role);
    };
    if (!who.figure) return arrived();  // picture missing; continue without it
    who.figure->StopMove();
    who.figure->MoveToTarget(place, PixelSceneDataMgr::BlockRangeType::E_NONE, Callback<>(this, arrived));
}

void UICreateRolePanel::OnArrived(int role) {
    if (const auto& figure = m_figures[size_t(role)].figure) {
        figure->SetCurrDirection(PXDirection::E_DOWN);
        figure->PlayIdleAnimation();
    }
    if (role != m_selected) return;
    m_IsMoveToMiddle = true;
    WalkOut();
}

void UICreateRolePanel::OnClickFirstRole() { OnClickSelectRole(XwAppManager::IsApCheck() ? HIDDEN_IN_REVIEW : 0); }

void UICreateRolePanel::OnClickRandPlayerName() {
    const std::string name = XwNameRandom::GetRandName(m_playerCInput->GetText());
    if (!name.empty()) m_playerCInput->SetText(name);
}

void UICreateRolePanel::OnClickMakeOKBtn() {
    const auto refuse = [](const char* key) { XwPopupWindow::ShowPopupWindow(Text(key)); };
    const std::string& name = m_playerCInput->GetText();
    if (m_selected == NOBODY) return refuse("Please_Select_Role");
    if (name.empty() || Utf::Weight(name) > Limits::NAME) {
        m_playerCInput->Focus();
        return refuse(name.empty() ? "ROLE_NAME_EMPTY" : "NAME_TOO_LONG");
    }
    const XwLocalCreateRole& role = XwSceneDataMgr::GetLocalCreateRoleList()[size_t(m_selected)];
    v_IsCraeteRole = true;
    HttpMgr::HttpCmdRequest(CreatePlayerCS{.name = name, .gender = role.m_skinSex, .modelName = role.m_skinResource},
                            true);
}

void UICreateRolePanel::OnRefused() {
    v_IsCraeteRole = false;
    if (!XwPlatformDataMgr::AutoLoginGSForAppView()) return m_playerCInput->SelectAll();  // to type another name
    OnClickRandPlayerName();
    OnClickMakeOKBtn();
}

// ---- Entering the world
void UICreateRolePanel::F_RoleWalkToStart(const SceneSC& sceneMsg) {
    constexpr float ZOOM = 4, ZOOM_TIME = 0.5f;
    v_IsCraeteRole = false;
    m_SceneSC = sceneMsg;
    m_IsSceneReady = true;
    if (XwPlatformDataMgr::AutoLoginGSForAppView() || m_selected == NOBODY) return WalkToDown();
    KitTweenScale::Start(m_RootObj, {1, 1, 1}, {ZOOM, ZOOM, ZOOM}, ZOOM_TIME);
    WalkOut();
}

void UICreateRolePanel::WalkOut() {
    if (!m_IsMoveToMiddle || !m_IsSceneReady) return;
    m_IsMoveToMiddle = m_IsSceneReady = false;
    SetActive(m_EffectObj, !XwAppManager::IsApCheck());
    Invoke(&UICreateRolePanel::WalkToDown, WALK_OUT_TIME);
    WalkTo(m_selected, EXIT);
}

void UICreateRolePanel::WalkToDown() {
    Travel::SendInfo(m_SceneSC);
    if (const auto eye = CameraMgr::SharedInstance()) eye->ActiveSceneCamera(true);
}
