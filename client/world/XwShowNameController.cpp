#include "XwShowNameController.h"

#include "CameraMgr.h"
#include "DialogueMgr.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitTween.h"
#include "KitWidgets.h"
#include "LoginServer.h"
#include "SceneView.h"
#include "TaskKind.h"
#include "Template.h"
#include "Texts.h"
#include "XwBadgeDataMgr.h"
#include "XwFaceText.h"
#include "XwSceneDataMgr.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwUIFlash.h"

XW_COMPONENT(XwShowNameController)

namespace {

constexpr float SCALE = 0.01f;  // size of an interface unit in the world
constexpr float BESIDE = 6;     // distance between the name and the icon on its left
enum { SELF_RANK, OTHERS_RANK, NPC_RANK };
// Height of emoticons and buttons above the name; additional height if there is a badge.
constexpr float ABOVE_NAME = 40, BADGE_ROOM = 28;

struct Look {
    Color name, outline;
};
constexpr Color Rgb(int r, int g, int b) { return {float(r) / 255, float(g) / 255, float(b) / 255, 1}; }
constexpr Look SELF{Rgb(255, 255, 255), Rgb(0, 0, 0)}, OTHERS{Rgb(191, 255, 226), Rgb(4, 101, 38)},
    FRIEND{Rgb(255, 245, 161), Rgb(105, 50, 3)}, FOE{Rgb(255, 216, 216), Rgb(175, 21, 21)},
    GOLDEN{Rgb(253, 221, 141), Rgb(79, 55, 0)};

}  // namespace

// ---- Name and badge
Ref<XwShowNameController> XwShowNameController::_Create(const Ref<Object>& showPoint) {
    const Ref<Object> bar = Make("Prefabs/Player/PlayerName", showPoint);
    if (!bar) return {};
    bar->SetLocalPosition({});
    bar->SetLocalScale(SCALE);
    return bar->Get<XwShowNameController>();
}
Ref<XwShowNameController> XwShowNameController::ShowPlayerName(const std::string& name, const Ref<Object>& showPoint,
                                                               int badgeId, bool isSelf, int playerType) {
    const auto bar = _Create(showPoint);
    if (bar) bar->InitPlayerName(name, badgeId, isSelf, playerType);
    return bar;
}
Ref<XwShowNameController> XwShowNameController::ShowNpcName(const std::string& name, const Ref<Object>& showPoint,
                                                            int funcType, bool isPass) {
    const auto bar = _Create(showPoint);
    if (bar) bar->InitNpcName(name, isPass, funcType);
    return bar;
}

void XwShowNameController::InitPlayerName(const std::string& name, int badgeId, bool isSelf, int playerType) {
    ChangeName(name);
    const Look& look = isSelf ? SELF : OTHERS;
    ChangeNameColor(look.name, look.outline);
    SetMark(isSelf ? 0 : playerType);
    ShowPlayerHeadTitle(badgeId);
    m_rank = isSelf ? SELF_RANK : OTHERS_RANK;
    if (isSelf && !IsInvoking(&XwShowNameController::HideOverlappingNames))
        Invoke(&XwShowNameController::HideOverlappingNames, 0, 0.2f);
}
void XwShowNameController::InitNpcName(const std::string& name, bool isPass, int /*funcType*/) {
    ChangeName(name);
    const Look& look = isPass ? FRIEND : FOE;
    ChangeNameColor(look.name, look.outline);
    m_rank = NPC_RANK;
}

// Hides names that would overlap others. Names of NPCs have priority, and that of the local player comes last. During a
// scene, only NPCs have names.
void XwShowNameController::HideOverlappingNames() {
    constexpr float HEIGHT = 0.45f;  // tiles
    struct Name {
        XwShowNameController* bar;
        Vec3 place;
        float width, mark;  // of the name; of the icon on its left
        auto Order() const { return std::tuple(-bar->m_rank, place.y, place.x); }
    };
    std::vector<Name> names;
    for (const auto& bar : s_shown) {
        const float unit = bar->m_NameLabel->GetObject().GetScale().x;
        const float mark = IsActive(bar->m_iconSprite) ? SCALE * (float(bar->m_iconSprite->GetWidth()) + BESIDE) : 0;
        names.push_back({bar.get(), bar->GetObject().GetPosition(), unit * float(bar->m_NameLabel->GetWidth()), mark});
    }
    std::ranges::sort(names, {}, &Name::Order);
    std::vector<Name> seen;
    for (const Name& name : names) {
        const bool isPart = !DialogueMgr::IsPlaying() || name.bar->m_rank == NPC_RANK;
        const bool isFree = isPart && std::ranges::none_of(seen, [&](const Name& other) {
                                const bool isLeft = name.bar->m_rank == SELF_RANK && name.place.x < other.place.x;
                                return std::abs(name.place.x - other.place.x) <
                                           (name.width + other.width) / 2 + (isLeft ? other.mark : 0) &&
                                       std::abs(name.place.y - other.place.y) < HEIGHT;
                            });
        SetActive(name.bar->m_who, isPart);
        SetActive(name.bar->m_NameLabel, isFree);
        if (isFree) seen.push_back(name);
    }
}
void XwShowNameController::ChangeName(const std::string& name) {
    m_NameLabel->SetText(name);
    PlaceIcon();
}
void XwShowNameController::ChangeNameColor() { ChangeNameColor(GOLDEN.name, GOLDEN.outline); }
void XwShowNameController::ChangeNameColor(Color name, Color outline) {
    m_NameLabel->SetColor(name);
    m_NameLabel->SetEffect(KitLabel::Outline8, outline, {2, 2});
}

void XwShowNameController::SetIcon(const std::string& spriteName) {
    SetActive(m_iconSprite, !spriteName.empty());
    if (spriteName.empty()) return;
    m_iconSprite->SetSpriteName(spriteName);
    PlaceIcon();
}
void XwShowNameController::PlaceIcon() {
    const float name = float(m_NameLabel->GetWidth()) * m_NameLabel->GetObject().GetLocalScale().x;
    const float left = (name + float(m_iconSprite->GetWidth())) / 2 + BESIDE;
    m_iconSprite->GetObject().SetLocalPosition({-left, m_NameLabel->GetObject().GetLocalPosition().y});
}
void XwShowNameController::SetMark(int type) { SetIcon(type ? "marking_" + std::to_string(type) : ""); }
void XwShowNameController::ShowTeamFlag() { SetIcon("teamFlag1"); }

void XwShowNameController::ShowPlayerHeadTitle(int badgeId) {
    if (badgeId == m_badgeId) return;
    m_badgeId = badgeId;
    const auto badge = XwBadgeDataMgr::GetLocalBadgeInfo(badgeId);
    SetActive(m_TitleSprite, bool(badge));
    if (badge) m_TitleSprite->SetSpriteName("Badge_" + std::to_string(badge->m_titleResource));
}
void XwShowNameController::ChangeTitle(int titleType) {
    if (titleType == 0) ShowPlayerHeadTitle(0);
}

void XwShowNameController::SetXOSeverName(bool show, int serverId) {
    if (show) m_xoShow->SetText(Text("PLAYER_FROM_SERVER", LoginServer::GetShortServerName(serverId)));
    SetActive(m_xoShow, show);
}

// ---- Speech
void XwShowNameController::ShowTopChat(const std::string& text) {
    constexpr int MAX_WIDTH = 380, PADDING = 18;
    constexpr float HEIGHT = 14;  // above the name
    const auto words = m_chatAlpha->GetObject().GetBelow<KitLabel>(true);
    words->Get<XwFaceText>()->SetText(text, MAX_WIDTH);
    m_chatAlpha->SetSize(words->GetWidth() + 2 * PADDING, words->GetHeight() + 2 * PADDING);
    m_chatAlpha->GetObject().SetLocalPosition({0, HEIGHT + (IsActive(m_TitleSprite) ? BADGE_ROOM : 0)});
    SetActive(m_chatAlpha, true);
    const auto fading = m_chatAlpha->Get<KitTweenAlpha>();
    fading->Reset();
    fading->PlayForward();
}

void XwShowNameController::ShowEmoticon(const std::string& resource) {
    constexpr int ROUNDS = 5;
    const float seconds = m_ExpressionSprite->Get<XwUIFlash>()->Play(resource, ROUNDS);
    m_ExpressionSprite->MakePixelPerfect();
    m_ExpressionSprite->GetObject().SetLocalPosition({0, ABOVE_NAME + (IsActive(m_TitleSprite) ? BADGE_ROOM : 0)});
    SetActive(m_ExpressionSprite, false);
    SetActive(m_ExpressionSprite, true);
    CancelInvoke(&XwShowNameController::HideExpression);
    Invoke(&XwShowNameController::HideExpression, seconds);
}
void XwShowNameController::HideExpression() { SetActive(m_ExpressionSprite, false); }

// ---- Buttons and marks
std::string XwShowNameController::GetInteractionSpriteName(int type) {
    constexpr const char* NAMES[] = {
        "",      "dialog_bg",  "pickup_bg",     "exclamation_bg", "fishing_bg",  "addfriend_bg", "checkplayer_bg",
        "vs_bg", "make_point", "main_unfinish", "side_finish",    "main_finish", "side_receive"};
    return type >= 0 && type < int(std::size(NAMES)) ? NAMES[type] : "";
}

XwShowNameController::InteractionType XwShowNameController::GetInteractionType(const TaskData* task) {
    if (!task || task->state == XwTaskItem::TASK_STATE_COMPLETE || task->state == XwTaskItem::TASK_STATE_LOCK)
        return InteractionType::None;
    if (task->state == XwTaskItem::TASK_STATE_NOTRECEIVE) return InteractionType::TaskSideReceive;
    const bool isMain = task->type == XwTaskItem::TASK_TYPE_MAIN;
    if (XwTaskItem::CheckTaskComponent(*task))
        return isMain ? InteractionType::TaskMainFinish : InteractionType::TaskSideFinish;
    const auto row = isMain ? XwTaskDataMgr::GetTaskItemInfo(task->taskId) : nullptr;
    const bool gathers = row && XwTaskDataMgr::GetConditionType(*row) == TaskKind::GATHER;
    return gathers ? InteractionType::TaskMainFinish : InteractionType::TaskUnFinish;
}

// Returns the areas where the main screen receives taps, in pixels.
static std::vector<Rect> GetPanels() {
    std::vector<Rect> panels;
    if (!XwShowNameController::m_mainScreen) return panels;
    const SceneView view(*XwShowNameController::m_mainScreen, SceneView::Touchable);
    for (const SceneItem& item : view.GetItems()) {
        const Rect area = static_cast<const KitBox&>(*item.component).GetArea();
        const Vec3 low = view.ToPixels(item.frame * Vec3(area.x, area.y)),
                   high = view.ToPixels(item.frame * Vec3(area.x + area.width, area.y + area.height));
        panels.push_back({low.x, low.y, high.x - low.x, high.y - low.y});
    }
    return panels;
}

// Moves the buttons to the place above the name. If they would leave the screen or lie under a panel of the main
// screen, they take the nearest place where they don't.
void XwShowNameController::LateUpdate() {
    constexpr Vec3 HALF_SIZE{1.6f, 0.5f};  // of the three buttons, in tiles
    constexpr Vec3 FIGURE{0.5f, 2.25f};    // half its width, and the height of the buttons above its feet, in tiles
    if (!IsActive(IntercationBtn1) && !IsActive(IntercationBtn2) && !IsActive(IntercationBtn3)) return;
    const KitCamera& eye = *CameraMgr::SharedInstance()->Camera();
    const Rect shown = eye.GetPixels();
    const float right = shown.x + shown.width, top = shown.y + shown.height;
    const Vec3 aboveName = GetObject().GetPosition() + Vec3{0, ABOVE_NAME * GetObject().GetScale().y};
    const Vec3 wanted = eye.WorldToScreen(aboveName), half = eye.WorldToScreen(aboveName + HALF_SIZE) - wanted;
    const Vec3 figure = wanted - eye.WorldToScreen(aboveName - FIGURE);
    if (wanted.x + figure.x < shown.x || wanted.x - figure.x > right || wanted.y < shown.y || wanted.y - figure.y > top)
        return m_buttons->SetLocalPosition({0, ABOVE_NAME});  // the figure isn't on the screen
    const std::vector<Rect> panels = GetPanels();
    const auto isFree = [&](const Vec3& place) {
        return std::ranges::none_of(panels, [&](const Rect& panel) {
            return place.x + half.x > panel.x && place.x - half.x < panel.x + panel.width &&
                   place.y + half.y > panel.y && place.y - half.y < panel.y + panel.height;
        });
    };
    // The nearest place is next to a panel, above or below one, or at a corner of two.
    std::vector<float> columns{wanted.x}, rows{wanted.y};
    for (const Rect& panel : panels) {
        constexpr float GAP = 2;
        columns.push_back(panel.x - half.x - GAP);
        columns.push_back(panel.x + panel.width + half.x + GAP);
        rows.push_back(panel.y - half.y - GAP);
        rows.push_back(panel.y + panel.height + half.y + GAP);
    }
    std::optional<Vec3> nearest;
    for (const float x : columns)
        for (const float y : rows) {
            const Vec3 place{std::clamp(x, shown.x + half.x, right - half.x),
                             std::clamp(y, shown.y + half.y, top - half.y), wanted.z};
            const bool isNearer = !nearest || (place - wanted).Length() < (*nearest - wanted).Length();
            if (isNearer && isFree(place)) nearest = place;
        }
    if (nearest) m_buttons->SetPosition(eye.ScreenToWorld(*nearest));  // otherwise the foldout panel covers everything
}

void XwShowNameController::SetButton(const Ref<KitSprite>& button, int type) {
    SetActive(button, type != InteractionType::None);
    if (type == InteractionType::None) return;
    button->SetSpriteName(GetInteractionSpriteName(type));
}

void XwShowNameController::ShowInteractionBtn(int type2, Callback<> action2, int type1, Callback<> action1, int type3,
                                              Callback<> action3, bool isHide, bool isAutoHide) {
    CancelInvoke(&XwShowNameController::DelayHideIntercation);
    m_isHide = isHide;
    m_Interaction1 = std::move(action1);
    m_Interaction2 = std::move(action2);
    m_Interaction3 = std::move(action3);
    SetButton(IntercationBtn1, type1);
    if (IsTaskIntercation(type2)) {
        SetButton(m_intercationFlagBtn, type2);
    } else {
        SetButton(IntercationBtn2, type2);
        if (type2 == InteractionType::None) SetActive(m_intercationFlagBtn, false);
    }
    SetButton(IntercationBtn3, type3);
    if (isAutoHide) Invoke(&XwShowNameController::DelayHideIntercation, 1);
    if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari) ||
        XwSceneDataMgr::IsCurScene(XwSceneDataMgr::CST_CROSS_SERVER_SCENE_ID))
        for (const auto& button : {IntercationBtn1, IntercationBtn2, IntercationBtn3}) SetActive(button, false);
}
void XwShowNameController::ShowInteractionTwo(int type, Callback<> action, int type2, Callback<> action2, bool isHide,
                                              bool isAutoHide) {
    ShowInteractionBtn(type, std::move(action), InteractionType::None, {}, type2, std::move(action2), isHide,
                       isAutoHide);
}
void XwShowNameController::ShowInteractionOne(int type, Callback<> action, bool isHide, bool isAutoHide) {
    ShowInteractionBtn(type, std::move(action), InteractionType::None, {}, InteractionType::None, {}, isHide,
                       isAutoHide);
}

void XwShowNameController::HideInteractionBtn(bool close) {
    if (!close) return;
    for (const auto& button : {IntercationBtn1, IntercationBtn2, IntercationBtn3, m_intercationFlagBtn})
        SetActive(button, false);
}
void XwShowNameController::DelayHideIntercation() { HideInteractionBtn(true); }

void XwShowNameController::ClickIntercationBtn(Object& button) {
    const auto is = [&](const Ref<KitSprite>& sprite) { return &sprite->GetObject() == &button; };
    Callback<> action;
    if (is(IntercationBtn1)) action = m_Interaction1;
    else if (is(IntercationBtn2) || is(m_intercationFlagBtn)) action = m_Interaction2;
    else if (is(IntercationBtn3)) action = m_Interaction3;
    HideInteractionBtn(m_isHide);
    action();
}
