#include "XwFlickerThemeWindow.h"

#include "ActivityType.h"
#include "ProtocolId.h"
#include "RedPointKind.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCheckActivityPanelMgr.h"
#include "XwComePetShow.h"
#include "XwCountdown.h"
#include "XwGetCharacterWindow.h"
#include "XwGift.h"
#include "XwMoney.h"
#include "XwSetRedPoint.h"
#include "XwStringUtils.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "payment_orders.h"

XW_COMPONENT(XwFlickerThemeWindow)
XW_COMPONENT(XwThemeCreature)

namespace {

enum Status { CLOSED, REACHED, TOO_LITTLE, TAKEN };
enum EventType { ONE_OF_THEM = 1, SECOND_ENDS_IT, FIRST_COSTS };

std::string NameOf(SpeciesId petId) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    return species ? species->m_name : "";
}

}  // namespace

RED_POINT(ThemeBtn) { return XwSetRedPoint::IsSetByServer(WAITS_COMPANION); }

void XwThemeCreature::Show(const Themesprite& creature) {
    m_petId = creature.petId;
    m_name->SetText(NameOf(m_petId));
    XwCommon::ShowCreature(m_portrait, m_petId);
    SetActive(m_redPoint, creature.status == REACHED);
}

void XwFlickerThemeWindow::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_FLICKER_THEME_WINDOW, Make("Windows/XwFlickerThemeWindow"));
}

void XwFlickerThemeWindow::Created() {
    OnReply(&XwFlickerThemeWindow::OnEvent);
    OnReply(&XwFlickerThemeWindow::OnClaimed);
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &XwFlickerThemeWindow::OnNewCreatures);
    OnReply(OrderFinishSC::MESSAGE, &XwFlickerThemeWindow::Ask);  // a smaller amount is missing now
    OnNextDay(&XwFlickerThemeWindow::Ask);                        // a new week may have begun
    Ask();
    XwCheckActivityPanelMgr::Instance->RemoveActvityId(ActivityType::E_FLASH_THEME);  // don't open it automatically
}
void XwFlickerThemeWindow::Ask() { HttpMgr::HttpCmdWaitingRequest(ThemespriteInfoCS{}); }

void XwFlickerThemeWindow::OnEvent(const ThemespriteInfoSC& event) {
    m_event = event;
    m_time->SetLeft(event.surplusTime);
    m_text->SetText(event.description);
    XwUISystem::SetAbTxture(m_banner, event.actBanner);
    if (event.themesprites.empty()) return;
    if (!FindRow(event.themesprites, &Themesprite::petId, m_shown)) m_shown = event.themesprites[0].petId;
    ShowCreature();
}

void XwFlickerThemeWindow::OnCreature(Object& row) {
    const SpeciesId chosen = row.Get<XwThemeCreature>()->m_petId;
    if (std::exchange(m_shown, chosen) != chosen) ShowCreature();
}

void XwFlickerThemeWindow::ShowCreature() {
    const auto& creatures = m_event.themesprites;
    const auto shown = FindRow(creatures, &Themesprite::petId, m_shown);
    m_creatures->Fill<XwThemeCreature>("Shop/ThemeCreature", creatures, [&](auto& row, const Themesprite& creature) {
        row.Show(creature);
        if (shown == &creature) row.m_toggle->SetStartsOn(true);
    });
    if (!shown) return;
    m_pet->InitPetData(m_shown);
    Gift gift{.title = shown->status == CLOSED
                           ? Text("THEME_GONE")
                           : Text("THEME_NEEDS", XwStringUtils::GetRealCurrencyVal(shown->totalNeedNum)),
              .state = shown->status == REACHED      ? enBtnState::CanGet
                       : shown->status == TOO_LITTLE ? enBtnState::DontGet
                                                     : enBtnState::HaveGet,
              .isLink = shown->status == TOO_LITTLE};
    if (shown->dropItems) gift.items = shown->dropItems->rewardItems;
    if (shown->status == CLOSED) gift.button = Text("ACTIVITY_END");
    if (gift.isLink)
        gift.button =
            XwStringUtils::CentReplaceToUsd(Text("PROMPTLY_PAY", XwStringUtils::GetRealCurrencyVal(shown->needNum)));
    gift.onClick = gift.isLink ? Callback<>(&XwMoney::GoToShopDiamond) : Callback<>(this, &XwFlickerThemeWindow::Claim);
    m_gift->Show(gift);
}

// Getting one creature may exclude the others, or raise their price. In these cases the player has to confirm.
void XwFlickerThemeWindow::Claim() {
    const auto taken = std::ranges::count(m_event.themesprites, int(TAKEN), &Themesprite::status);
    const auto shown = std::ranges::find(m_event.themesprites, m_shown, &Themesprite::petId);
    if (shown == m_event.themesprites.end()) return;
    const double total = XwStringUtils::GetRealCurrencyVal(shown->totalNeedNum);
    std::string question;
    switch (m_event.actType) {
        case ONE_OF_THEM: question = Text("THEME_ONLY_ONE_ASK", NameOf(m_shown)); break;
        case SECOND_ENDS_IT:
            if (taken == 0) question = Text("THEME_SOME_MORE_ASK", NameOf(m_shown), 1, total);
            if (taken == 1) question = Text("THEME_ONLY_ONE_ASK", NameOf(m_shown));
            break;
        case FIRST_COSTS:
            if (taken < 2) question = Text("THEME_EACH_COSTS_ASK", NameOf(m_shown), total);
            break;
        default: break;
    }
    if (question.empty()) Send();
    else XwCommon::Ask(question, Callback<>(this, &XwFlickerThemeWindow::Send));
}
void XwFlickerThemeWindow::Send() { HttpMgr::HttpCmdWaitingRequest(GetThemespriteCS{.petIndex = m_shown}); }

void XwFlickerThemeWindow::OnClaimed(const GetThemespriteSC& reply) {
    m_event.themesprites = reply.themesprites;
    ShowCreature();
}
void XwFlickerThemeWindow::OnNewCreatures(const GetCardsSC& reply) {
    const auto card = std::ranges::find(reply.cards, m_shown, &Card::cardId);
    if (GetObject().IsActive() && reply.isAdd && card != reply.cards.end())
        XwGetCharacterWindow::CreateAndHideFreeBtn(*card, "", {});
}

UI_ROUTE(OPENUI_THEME) { XwFlickerThemeWindow::Create(); }
