#include "xwEquipmentRun.h"

#include <numeric>

#include "HasRoom.h"
#include "RedPointKind.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "TrainerEquipment.h"
#include "TrainerEquipmentPopups.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwEndlessScrollView.h"
#include "XwGlobalConst.h"
#include "XwItemDataMgr.h"
#include "XwLearningMachine.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwSetRedPoint.h"
#include "XwTeamsData.h"
#include "XwUIBackpackSlot.h"
#include "XwUIResearch.h"
#include "elf_center_root.h"
#include "player_equipment_tables.h"
#include "skin_tables.h"

XW_COMPONENT(xwEquipmentRun)

using Self = xwEquipmentRun;
using namespace TrainerEquipment;

static constexpr int SETS = 3, SECONDS_BETWEEN_SETS = 3;

void Self::Created() {
    OnReply(&Self::OnEquipmentResp);
    OnReply(&Self::OnSmelted);
    OnReply(&Self::OnPage);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::ShowAll);
    for (const auto& slot : m_EquipmentBtn) {
        slot->m_OnClickCallback = Callback<XwUIItemBaseSlot&>(
            this, [this](XwUIItemBaseSlot& worn) { WornLevelPopup::Create(*this, worn.GetItemSerId()); });
        KitBox::On(slot->GetObject()).onClick = [slot](Object&) {
            if (slot->IsEmpty()) XwPopupWindow::ShowPopupWindow(Text("Wear_Choose_Right"));
        };
    }
    m_bag = XwEndlessScrollView::Create(
        {.m_maxColShow = 5,
         .m_itemHeight = 104,
         .m_subItemWidth = 100,
         .m_clipRegion = {3, 0, 506, 464},
         .m_onSubItemUpate = [this](Object& row, int index) { return MakePiece(row, m_owned[size_t(index)]); }},
        m_equipmentTran);
    Send(FETCH, 0);
}

void Self::F_Open() {
    XwUIResearchBase::F_Open();
    XwAvatarMgr::CreateHeroUiAvatar(XwPlayer::Instance->m_avatarName, m_playerTexture);
    m_playerName->SetText(XwPlayer::Instance->m_name);
    m_asked = int(XwUIResearch::TakeAskedId());
    OfferRequestedPiece();
}
void Self::OfferRequestedPiece() {
    if (m_asked && m_data.page) WornChoicePopup::Create(*this, std::exchange(m_asked, 0));
}

// Instead of showing a text with rules, opens the signpost about materials.
void Self::ShowRule() {
    XwUISystem::Instance->DelUI(XwGlobalConst::UI_NAME_RESEARCH);
    XwLearningMachine::OpenFor(XwLearningMachine::MATERIALS);
}

// ---- Requests and replies

void Self::Send(int type, int itemId) const {
    EquipmentCS request{.type = type, .equipmentId = itemId};
    if (type != FETCH) request.page = GetPage();
    HttpMgr::HttpCmdWaitingRequest(request);
}

void Self::OnEquipmentResp(const EquipmentSC& reply) {
    for (const PlayerEquipment& changed : reply.equipments) {
        const auto known = std::ranges::find(m_data.equipments, changed.pos, &PlayerEquipment::pos);
        if (known != m_data.equipments.end()) *known = changed;
        else if (HasRoom(m_data.equipments)) m_data.equipments.push_back(changed);
    }
    m_data.page = std::max(1, reply.page);
    m_data.luck = reply.luck;
    m_data.pages = reply.pages;
    SetLuckEqiumentUI();
    ShowAll();
    UpdataPlayerFright();
    OfferRequestedPiece();
}

RowPtr<PlayerEquipment> Self::GetWorn(int place) const {
    return FindRow(m_data.equipments, &PlayerEquipment::pos, place + PLACES * (GetPage() - 1));
}
int Self::GetLevel(int itemId) const {
    const auto worn = GetWorn(GetBody(itemId));
    return worn ? worn->posGrade : 1;
}

// ---- Worn pieces and the bag

void Self::ShowAll() {
    if (!GetObject().IsActive()) return;
    ShowWorn();
    SetEqBackPack();
    m_fright->SetText(std::to_string(XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE)));
    if (m_data.page) XwSetRedPoint::Correct(WAITS_CLOTHES, CanImprove());
}
bool Self::IsWanted(int itemId) const {
    const auto worn = GetWorn(GetBody(itemId));
    return !worn || !worn->equipmentId;
}
bool Self::CanImprove() const {
    for (int place = 1; place <= PLACES; ++place)
        if (const auto worn = GetWorn(place); worn && worn->equipmentId && CanLevel(worn->posGrade)) return true;
    return std::ranges::any_of(m_owned, [this](int itemId) { return IsWanted(itemId); });
}

void Self::ShowWorn() {
    for (int place = 1; place <= PLACES; ++place) {
        XwUIItemBaseSlot& slot = *m_EquipmentBtn[size_t(place - 1)];
        const auto worn = GetWorn(place);
        const int itemId = worn ? worn->equipmentId : 0;
        if (itemId) {
            slot.Create(itemId);
            slot.SetBgSprite(GetFrame(worn->posGrade));
            slot.SetAmountLabelText("+" + std::to_string(worn->posGrade));
        } else slot.Clear();
        const bool canLevel = itemId && CanLevel(worn->posGrade);
        slot.GetObject().GetParent()->Find("RedTip")->SetActive(canLevel);
        m_eqDataShow[size_t(place - 1)]->SetText(itemId ? GetEffect(itemId, worn->posGrade)
                                                        : Text("Wear_Place_" + std::to_string(place)));
    }
}

void Self::SetEqBackPack() {
    m_owned = GetOwned();
    m_bag->Refresh(int(m_owned.size()));
    SetActive(m_noEquipmenTip, m_owned.empty());
}
Ref<Object> Self::MakePiece(Object& row, int itemId) {
    const Ref<Object> made = Make("Backpack/UIBackpackSlot", row);
    const auto slot = made->Get<XwUIBackpackSlot>();
    slot->Create(itemId);
    slot->HideIsNewSprite(!IsWanted(itemId));
    slot->m_OnClickCallback = Callback<XwUIItemBaseSlot&>(
        this, [this](XwUIItemBaseSlot& touched) { WornChoicePopup::Create(*this, touched.GetItemSerId()); });
    return made;
}

void Self::OnLook() {
    std::string all;
    for (int place = 1; place <= PLACES; ++place)
        if (const auto worn = GetWorn(place); worn && worn->equipmentId)
            all += Format("{0}  {1}\n{2}\n", XwItemDataMgr::GetItemName(worn->equipmentId),
                          GetEffect(worn->equipmentId, worn->posGrade), GetDescription(worn->equipmentId));
    if (all.empty()) XwPopupWindow::ShowPopupWindow(Text("Wear_Choose_Right"));
    else RuleWindow::Create(Text("Wear_Sum"), all);
}

// ---- Melting

void Self::OnSmelt() { WornMeltPopup::Create(*this); }
void Self::OnSmelted(const EquipmentExchangeSC& reply) { m_data.luck = reply.luck; }

// ---- Sets

void Self::SetLuckEqiumentUI() {
    std::vector<int> pages(SETS);
    std::iota(pages.begin(), pages.end(), 1);
    m_pages->Fill<KitToggle>("Research/WornSet", pages, [this](KitToggle& tab, int page) {
        const auto row = FindRow(SharedTables::ElfCenter->m_XwEquipmentSuitDataDatalist,
                                 &XwEquipmentSuitData::m_equipmentSuitId, page);
        const bool isOwned = page == 1 || std::ranges::count(m_data.pages, page) || !row;
        tab.GetObject().GetBelow<KitLabel>()->SetText(Text("Wear_Set", page));
        tab.SetValue(page == GetPage());
        tab.GetObject().Find("Lock")->SetActive(!isOwned);
        std::string price;
        if (!isOwned && row->m_vipCondition) price = Text("VIP_LV", row->m_vipCondition) + " ";
        if (!isOwned) price += Text("Wear_Price", row->m_crystalCost);
        tab.GetObject().Find("Price")->Get<KitLabel>()->SetText(price);
        KitBox::On(tab.GetObject()).onClick = [this, page](Object&) { OnClickPage(page); };
    });
}

void Self::OnClickPage(int page) {
    SetLuckEqiumentUI();  // undoes the change of the tabs by the click
    if (page == GetPage()) return;
    const auto send = [page] { HttpMgr::HttpCmdWaitingRequest(EquipmentPageCS{.page = page}); };
    m_lockpageNum = 0;
    if (page == 1 || std::ranges::count(m_data.pages, page)) {
        if (m_equipMentChangeNowTime > 0)
            return XwPopupWindow::ShowPopupWindow(Text("Wear_Set_Wait", m_equipMentChangeNowTime));
        return send();
    }
    const auto row =
        FindRow(SharedTables::ElfCenter->m_XwEquipmentSuitDataDatalist, &XwEquipmentSuitData::m_equipmentSuitId, page);
    if (!row) return;
    if (XwPlayer::Instance->GetVipLv() < row->m_vipCondition)
        return XwPopupWindow::ShowPopupWindow(Text("Wear_Set_Needs_Vip", row->m_vipCondition));
    XwMoney::AskForDiamond(row->m_crystalCost, Text("Wear_Set_Buy_Ask", row->m_crystalCost),
                           Callback(this, [this, page, send] {
                               m_lockpageNum = page;
                               send();
                           }));
}

void Self::OnPage(const EquipmentPageSC& reply) {
    if (const int bought = std::exchange(m_lockpageNum, 0)) m_data.pages.push_back(bought);
    else {
        m_data.page = std::max(1, reply.page);
        m_equipMentChangeNowTime = SECONDS_BETWEEN_SETS;
        CancelInvoke(&Self::skillTime);
        Invoke(&Self::skillTime, 1, 1);
        XwPopupWindow::ShowPopupWindow(Text("Wear_Set_Changed"));
        CancelInvoke(&Self::OnPowerChanged);
        Invoke(&Self::OnPowerChanged, 1.5f);
    }
    SetLuckEqiumentUI();
    ShowAll();
}
void Self::skillTime() {
    if (--m_equipMentChangeNowTime <= 0) CancelInvoke(&Self::skillTime);
}
