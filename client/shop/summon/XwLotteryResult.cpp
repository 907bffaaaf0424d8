#include "XwLotteryResult.h"

#include <ranges>

#include "Engine.h"
#include "RarityColor.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwGetCharacterWindow.h"
#include "XwItemDataMgr.h"
#include "XwLightTemple.h"
#include "XwLightTempleMgr.h"
#include "XwSoundMgr.h"
#include "XwUICharacterSlots.h"
#include "XwUIItemBaseSlot.h"
#include "XwUtils.h"
#include "item_tables.h"

XW_COMPONENT(XwLotteryResult)
XW_COMPONENT(XwLotteryResultIcon)

static XwLightTempleMgr& Summons() { return XwUISystem::Mgr<XwLightTempleMgr>(); }

static std::string NameOf(const LotteryMsg& result) {
    if (const auto species = XwCharacterDataMgr::GetLocalCharacter(result.cardId)) return species->m_name;
    const auto item = XwItemDataMgr::GetLocalItemInfo(result.itemId);
    return item ? item->m_name : "";
}

static void Put(const LotteryMsg& result, const Ref<Object>& place) {
    if (result.cardId) {
        const auto slot = XwUICharacterReviewSlot::CreateByCardInfo(result.cardId, true, place);
        slot->HideLvLabel(true);
        slot->HideStars(true);
        XwUtils::SetBoxColliderUsable(slot->GetObject(), false);  // so that taps reach the icon
    } else if (result.itemId) {
        const auto slot = XwUIItemBaseSlot::Create({.itemId = result.itemId, .itemCount = result.count}, place);
        slot->HideNameLabel(true);
    }
}

// Shows creatures as large figures, and items at double size.
static void PutLarge(const LotteryMsg& result, const Ref<Object>& place) {
    constexpr float SIZE = 256;
    const Ref<Object> figure = result.cardId ? XwAvatarMgr::CreateUiAvatar(result.cardId, place) : Ref<Object>();
    if (!figure) {
        place->SetLocalScale(2);
        return Put(result, place);
    }
    figure->SetLocalPosition({0, -SIZE / 2});
    figure->SetLocalScale(SIZE);
}

static void NoteClosed() { Summons().m_lastClosed = Time::Real(); }

static bool Present(CreatureId petId) {
    const CardPtr card = XwCharacterDataMgr::GetPbCard(petId);
    if (card) XwGetCharacterWindow::Create(*card, "", Callback<>(&NoteClosed));
    return card != nullptr;
}

// ---- One of ten results

void XwLotteryResultIcon::Show(const LotteryMsg& result) {
    m_result = result;
    Put(result, m_place);
    m_name->SetText(NameOf(result));
}
void XwLotteryResultIcon::ShowLarge(const LotteryMsg& result) {
    m_result = result;
    PutLarge(result, m_place);
    m_name->SetText(NameOf(result));
}
void XwLotteryResultIcon::OnLook() {
    if (!m_result.cardId) return;
    if (m_isSeen) return XwPopupWindow::ShowPopupWindow(Text("SUMMON_SEEN"));
    m_isSeen = Present(m_result.petId);
    if (!m_isSeen) XwPopupWindow::ShowPopupWindow(Text("SUMMON_RESTS_IN_SHED"));
}

// ---- The window

void XwLotteryResult::Enabled() { StartRoutine(&XwLotteryResult::Play); }
void XwLotteryResult::Disabled() { Messenger::Broadcast(XwMacro::CAST_SHOW_INTEGRAL_AND_QUAN, false); }
void XwLotteryResult::Destroyed() { Messenger::Broadcast(XwMacro::CST_FINISHED_TUTORIAL, nullptr); }

// Runs again if another window has interrupted it. The buttons appear later than the results, so that players who keep
// clicking during the animation or from one new species to the next neither close the window nor summon again.
Routine XwLotteryResult::Play() {
    constexpr float BELL_TIME = 1.8f, BUTTON_DELAY = 0.8f, DELAY_AFTER_INTRODUCTIONS = 2;  // seconds
    if (m_bell->IsSelfActive()) {
        XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_LOTTERY);
        co_await Seconds(BELL_TIME);
        SetActive(m_bell, false);
    }
    float delay = BUTTON_DELAY;
    for (; m_isIntroducing || IntroduceNext(); delay = DELAY_AFTER_INTRODUCTIONS)
        co_await Until([this] { return !m_isIntroducing; });
    if (!m_results->IsSelfActive()) ShowResults();
    Messenger::Broadcast(XwMacro::CAST_SHOW_INTEGRAL_AND_QUAN, true);
    co_await Seconds(delay);
    SetActive(m_one, !XwLightTempleMgr::IsTen(Summons().GetStyle()));
    SetActive(m_ways, true);
}

// Presents the next new species among ten results. Returns false if there are no more.
bool XwLotteryResult::IntroduceNext() {
    const std::vector<LotteryMsg>& results = Summons().GetResults();
    if (!XwLightTempleMgr::IsTen(Summons().GetStyle())) return false;
    while (m_introduced < results.size()) {
        const LotteryMsg& result = results[m_introduced++];
        if (!result.isNew) continue;
        m_isIntroducing = true;
        XwCharacterGetPetEffWindow::Create(result.cardId, Callback<>(this, [this] { m_isIntroducing = false; }), false,
                                           true);
        return true;
    }
    return false;
}

void XwLotteryResult::ShowResults() {
    SetActive(m_results, true);
    Messenger::Broadcast(XwMacro::CST_HIDE_CURRENCY_PANEL, false);
    const int score = Summons().GetScore();
    m_score->SetText(score ? Text("SUMMON_POINTS_GAINED", score) : "");
    const std::vector<LotteryMsg> results = Summons().GetResults();
    const bool isOne = !XwLightTempleMgr::IsTen(Summons().GetStyle());
    SetActive(m_one, isOne);
    SetActive(m_ten, !isOne);
    m_again->style = Summons().GetStyle();
    if (!isOne) return ShowTen(results);
    if (results.empty()) return;
    ShowOne(results[0]);
    // A new creature is first presented by another window: hide it here until then.
    if (results[0].cardId && Present(results[0].petId)) SetActive(m_one, false);
}

// The eleventh result is the best one, and is shown separately.
void XwLotteryResult::ShowTen(const std::vector<LotteryMsg>& results) {
    constexpr size_t TEN = 10;
    m_ten->Fill<XwLotteryResultIcon>("Windows/XwLotteryResultIcon", results | std::views::take(TEN),
                                     [](XwLotteryResultIcon& icon, const LotteryMsg& result) { icon.Show(result); });
    SetActive(m_best, results.size() > TEN);
    if (results.size() <= TEN) return;
    m_best->ShowLarge(results[TEN]);
    Shine(results[TEN]);
    m_ten->GetObject().SetLocalPosition({-190, 70});
}

void XwLotteryResult::Shine(const LotteryMsg& result) {
    if (const auto species = XwCharacterDataMgr::GetLocalCharacter(result.cardId))
        m_rays->SetColor(GetRarityColor(species->m_rare));
}

void XwLotteryResult::ShowOne(const LotteryMsg& result) {
    PutLarge(result, m_onePlace);
    Shine(result);
    const auto species = XwCharacterDataMgr::GetLocalCharacter(result.cardId);
    const auto item = species ? nullptr : XwItemDataMgr::GetLocalItemInfo(result.itemId);
    m_name->SetText(NameOf(result));
    m_text->SetText(species ? species->m_desc : item ? item->m_desc : "");
}

void XwLotteryResult::OnClickCloseButton() {
    XwUISystem::Instance->DelUI("XwLotteryResult");
    NoteClosed();
}
