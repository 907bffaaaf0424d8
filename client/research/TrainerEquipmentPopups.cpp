#include "TrainerEquipmentPopups.h"

#include "Limits.h"
#include "TrainerEquipment.h"
#include "UISoundEffectType.h"
#include "WindowKit.h"
#include "XwEndlessScrollView.h"
#include "XwItemDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwShowBoxReward.h"
#include "XwSoundMgr.h"
#include "XwUIBackpackSlot.h"
#include "item_tables.h"
#include "player_equipment.h"
#include "xwEquipmentRun.h"

XW_COMPONENT(WornLevelPopup)
XW_COMPONENT(WornChoicePopup)
XW_COMPONENT(WornMeltPopup)

using namespace TrainerEquipment;

// ---- Strengthening

void WornLevelPopup::Create(xwEquipmentRun& page, int itemId) {
    const Ref<Object> made = Make("Research/WornLevel");
    if (!made) return;
    const auto self = made->Get<WornLevelPopup>();
    self->m_page = &page;
    self->m_upEqId = itemId;
    self->Show();
}
void WornLevelPopup::Created() { OnReply(EquipmentSC::MESSAGE, &WornLevelPopup::Show, QUIET); }

void WornLevelPopup::Show() {
    const int lv = m_page->GetLevel(m_upEqId), before = std::exchange(m_shownLv, lv);
    if (before && lv > before)
        Destroy(Make(IsBreakthrough(before) ? "Effects/UI/Breakthrough" : "Effects/UI/Better", m_slot->GetObject()),
                1.5f);
    const bool isTop = lv >= GetMaxLv();
    m_slot->Create(m_upEqId);
    m_slot->SetBgSprite(GetFrame(lv));
    m_name->SetText(GetName(m_upEqId, lv));
    m_desc->SetText(GetDescription(m_upEqId));
    m_now->SetText(GetEffect(m_upEqId, lv));
    m_next->SetText(isTop ? Text("Wear_Top") : GetEffect(m_upEqId, lv + 1));
    m_btnLabel->SetText(Text(IsBreakthrough(lv) ? "Wear_New_Colour" : "IMPROVEMENT"));
    SetActive(m_equipLvTip, !isTop);
    SetActive(m_equipLvMaxTip, isTop);
    ShowCosts(m_costs, GetCosts(lv));
}

void WornLevelPopup::OnClickEqLvButton() {
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_EquipmentLv);
    m_page->Send(xwEquipmentRun::LEVEL_UP, m_upEqId);
}
void WornLevelPopup::CloseWindow() { Destroy(GetObject()); }

// ---- Putting on

void WornChoicePopup::Create(xwEquipmentRun& page, int itemId) {
    const Ref<Object> made = Make("Research/WornChoice");
    if (!made) return;
    const auto self = made->Get<WornChoicePopup>();
    const auto worn = page.GetWorn(GetBody(itemId));
    self->m_page = &page;
    self->m_upEqId = itemId;
    self->m_isTaken = worn && worn->equipmentId;
    std::vector<int> cards = {itemId};
    if (self->m_isTaken) cards.insert(cards.begin(), worn->equipmentId);
    const int lv = page.GetLevel(itemId);
    for (const int& shown : cards) {
        const Ref<Object> card = Make("Research/WornCard", self->m_cards);
        const auto set = [&](const char* name, const std::string& text) {
            card->Find(name)->Get<KitLabel>()->SetText(text);
        };
        card->GetBelow<XwUIItemBaseSlot>()->Create(shown);
        set("Title", Text(&shown == &cards.back() ? "Wear_New" : "Wear_Old"));
        set("Name", GetName(shown, lv));
        set("Value", GetEffect(shown, lv));
        set("Effect", GetDescription(shown));
        set("Text", XwItemDataMgr::GetLocalItemInfo(shown)->m_desc);
    }
}
void WornChoicePopup::OnClickEqUpButton() {
    const auto page = m_page;
    const int itemId = m_upEqId;
    if (m_isTaken)
        XwCommon::Ask(Text("Wear_Swap_Ask"),
                      Callback(page.get(), [page, itemId] { page->Send(xwEquipmentRun::REPLACE, itemId); }));
    else page->Send(xwEquipmentRun::PUT_ON, itemId);
    CloseWindow();
}
void WornChoicePopup::CloseWindow() { Destroy(GetObject()); }

// ---- Melting

void WornMeltPopup::Create(xwEquipmentRun& page) {
    const Ref<Object> made = Make("Research/WornMelt");
    if (!made) return;
    const auto self = made->Get<WornMeltPopup>();
    self->m_page = &page;
    self->SetEqSmeltData();
}
void WornMeltPopup::Created() {
    OnReply(&WornMeltPopup::OnSmelted, QUIET);
    m_list = XwEndlessScrollView::Create(
        {.m_maxColShow = 4,
         .m_itemHeight = 108,
         .m_subItemWidth = 114,
         .m_clipRegion = {0, 0, 456, 496},
         .m_onSubItemUpate = [this](Object& row, int piece) { return MakePiece(row, piece); }},
        m_listRoot);
    for (size_t i = 0; i < m_eqSmeltObj.size(); ++i)
        m_eqSmeltObj[i]->m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this, i] {
            m_inputs[i] = -1;
            Refresh();
        });
}

void WornMeltPopup::SetEqSmeltData() {
    m_pieces = GetOwned();
    m_inputs.fill(-1);
    m_luckBar->SetValue(float(m_page->GetLuck()) / Limits::MAX_CLOTHES_LUCK);
    m_luckShow->SetText(Format("{0}/{1}", m_page->GetLuck(), Limits::MAX_CLOTHES_LUCK));
    SetActive(m_noEquipmenSmentTip, m_pieces.empty());
    Refresh();
}
Ref<Object> WornMeltPopup::MakePiece(Object& row, int piece) {
    const Ref<Object> made = Make("Research/WornPiece", row);
    const auto slot = made->GetBelow<XwUIItemBaseSlot>();
    slot->Create(m_pieces[size_t(piece)]);
    slot->m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this, piece] { OnClickSmeltRightBtn(piece); });
    made->Find("Select")->SetActive(std::ranges::count(m_inputs, piece) > 0);
    return made;
}

void WornMeltPopup::Refresh() {
    for (size_t i = 0; i < m_inputs.size(); ++i)
        if (m_inputs[i] < 0) m_eqSmeltObj[i]->Clear();
        else m_eqSmeltObj[i]->Create(m_pieces[size_t(m_inputs[i])]);
    m_list->Refresh(int(m_pieces.size()));
}

void WornMeltPopup::OnClickSmeltRightBtn(int piece) {
    const auto taken = std::ranges::find(m_inputs, piece), free = std::ranges::find(m_inputs, -1);
    if (taken != m_inputs.end()) *taken = -1;
    else if (free != m_inputs.end()) *free = piece;
    else return XwPopupWindow::ShowPopupWindow(Text("Wear_Melt_Full"));
    Refresh();
}
void WornMeltPopup::OnClickSmeltUpButton() {
    if (!std::ranges::count(m_inputs, -1)) return XwPopupWindow::ShowPopupWindow(Text("Wear_Melt_Full"));
    const auto before = m_inputs;
    for (int piece = 0; piece < std::ssize(m_pieces); ++piece)
        if (const auto free = std::ranges::find(m_inputs, -1);
            free != m_inputs.end() && !std::ranges::count(m_inputs, piece))
            *free = piece;
    if (m_inputs == before) XwPopupWindow::ShowPopupWindow(Text("Wear_Fill_Nothing"));
    Refresh();
}
void WornMeltPopup::OnClickSmeltButton() {
    if (std::ranges::count(m_inputs, -1)) return XwPopupWindow::ShowPopupWindow(Text("Wear_Melt_Needs_Three"));
    EquipmentExchangeCS request;
    for (const int piece : m_inputs) request.equipmentIds.push_back(m_pieces[size_t(piece)]);
    HttpMgr::HttpCmdWaitingRequest(request);
}
void WornMeltPopup::OnSmelted(const EquipmentExchangeSC& reply) { StartRoutine(&WornMeltPopup::Melt, reply); }

// Animation: the three pieces shrink, there is a flash, then the new piece is shown.
Routine WornMeltPopup::Melt(EquipmentExchangeSC reply) {
    constexpr float SHRINKS = 0.5f, FLASHES = 0.4f;
    XwLockScreenWindow::Create(SHRINKS + FLASHES);
    for (const auto& slot : m_eqSmeltObj) KitTweenScale::Start(slot->GetObject(), {1, 1}, {0, 0}, SHRINKS);
    co_await Seconds(SHRINKS);
    Destroy(Make("Effects/UI/Breakthrough", m_eqSmeltObj[1]->GetObject().GetParent()), 1.5f);
    co_await Seconds(FLASHES);
    for (const auto& slot : m_eqSmeltObj) slot->GetObject().SetLocalScale(1);
    XwShowBoxReward::CreatWindow({{.itemId = reply.equipmentId, .itemCount = 1}});
    XwPopupWindow::ShowPopupWindow(
        Text("Wear_Melt_Result", GetEffect(reply.equipmentId, 0), GetDescription(reply.equipmentId)));
    SetEqSmeltData();
}
void WornMeltPopup::CloseWindow() { Destroy(GetObject()); }
