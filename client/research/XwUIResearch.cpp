#include "XwUIResearch.h"

#include "Engine.h"
#include "KnownSpecies.h"
#include "ProtocolId.h"
#include "RedPointKind.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGlobalConst.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwRedDot.h"
#include "XwSetRedPoint.h"
#include "XwSingleton.h"
#include "XwSmallWindow.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIResearchBase.h"
#include "XwUtils.h"
#include "benches.h"
#include "equipment_tables.h"
#include "handbook.h"
#include "item_tables.h"
#include "items_root.h"

static const Singletons::ResetAtLogin s_reset(XwUIResearch::m_OpenPage, XwUIResearch::m_askedId);

XW_COMPONENT(XwUIResearch)
XW_COMPONENT(XwUIResearchBase)

using Self = XwUIResearch;
using enum SystemType;

namespace {

struct PageInfo {
    int page;
    const char *name, *text;  // name of the template; key of the title
    int system;               // the feature that the player's level must have unlocked; 0 if none
    enum Group : int { CREATURES, WORKSHOP, PLAYER } group;
    RedPointKind redPoint{};
    bool IsOpen() const {
        return Templates::Exists(GetPath()) && (!system || XwFunctionOpen::IsLevelReached(system)) &&
               (page != Self::SYNTHESIS || IsHandbookOpen());
    }
    std::string GetPath() const { return std::string("Research/Pages/") + name; }
    static bool IsHandbookOpen() { return XwPlayer::Instance->m_lv >= XwUtils::ParseInt(Text("HANDBOOK_OPEN_LV")); }
};
constexpr PageInfo PAGES[] = {
    {Self::SYNTHESIS, "Synthesis", "RESEARCH_PAGE_SYNTHESIS", E_System_Handbook, PageInfo::CREATURES, WAITS_COLLECTION},
    {Self::RESET, "Reset", "RESEARCH_PAGE_RESET", E_System_Reset, PageInfo::CREATURES},
    {Self::RELEASE, "Release", "RESEARCH_PAGE_RELEASE", 0, PageInfo::CREATURES},
    {Self::PERSONALITY, "Personality", "RESEARCH_PAGE_PERSONALITY", E_System_Personality, PageInfo::CREATURES},
    {Self::ULTRA_SYNTHESIS, "UltraSynthesis", "RESEARCH_PAGE_ULTRA", E_ULTRA_SYNTHESIS, PageInfo::CREATURES},
    {Self::TAKE_ITEM, "Smith", "RESEARCH_PAGE_SMITH", E_System_CarryEquipment, PageInfo::WORKSHOP},
    {Self::STUDY, "Study", "RESEARCH_PAGE_STUDY", E_System_StudyMachine, PageInfo::WORKSHOP},
    {Self::EQUIPMENT, "Equipment", "RESEARCH_PAGE_EQUIPMENT", E_System_Equipment, PageInfo::PLAYER, WAITS_CLOTHES},
    {Self::TALENTS, "Talents", "RESEARCH_PAGE_TALENTS", E_System_Potency, PageInfo::PLAYER, WAITS_KNACK},
    {Self::PEAK, "Peak", "RESEARCH_PAGE_PEAK", E_ROOF, PageInfo::PLAYER, WAITS_ROOF},
    {Self::FIGURES, "Figures", "RESEARCH_PAGE_FIGURES", E_System_Role, PageInfo::PLAYER},
};
const PageInfo* FindPage(int page) {
    const auto found = std::ranges::find(PAGES, page, &PageInfo::page);
    return found == std::end(PAGES) ? nullptr : found;
}
bool MayOpen(const PageInfo* info) {  // if not, shows the reason
    if (info && info->IsOpen()) return true;
    const std::string refusal = info ? XwFunctionOpenDataMgr::GetLevelHint(info->system) : "";
    XwPopupWindow::ShowPopupWindow(refusal.empty() ? Text("FUNCTION_NOTOPEN") : refusal);
    return false;
}

}  // namespace

// ---- A page

void XwUIResearchBase::F_Open() {
    GetObject().SetActive(true);
    UpdataPlayerFright(false);
}
void XwUIResearchBase::F_Close() { GetObject().SetActive(false); }
void XwUIResearchBase::ShowRule() { XwTeamRuleWin::CreateWin(GetRuleKey()); }

void XwUIResearchBase::UpdataPlayerFright(bool tell) {
    const int now = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE), old = std::exchange(m_oldFight, now);
    if (tell) XwCombatPowerUpdateWindow::Create(old, now);
}

// ---- The window

bool Self::OpenPage(int openPage, int64_t id, const Species& list) {
    if (!MayOpen(FindPage(openPage))) return false;
    m_OpenPage = openPage;
    m_askedId = id;
    const bool isSeen = m_self && IsActive(m_self) && XwUISystem::Instance->IsOpen(XwGlobalConst::UI_NAME_RESEARCH);
    if (!isSeen) XwUISystem::Instance->ShowUI(XwGlobalConst::UI_NAME_RESEARCH);
    m_self->m_synthesisCharacterList = list;
    if (!isSeen) return true;
    // The request may come from a small window above the research window, which would cover the page.
    for (const auto& above : Engine::FindAll<XwSmallWindow>(false)) Destroy(above->GetObject());
    m_self->OnClickTitle(openPage);
    return true;
}

void Self::Created() {
    m_self = this;
    OnReply(GetPetIllustrationsSC::MESSAGE, &Self::ShowNewSpecies);
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &Self::ShowNewSpecies, QUIET);
    HttpMgr::HttpCmdRequest(GetPetIllustrationsCS{});
}
void Self::Enabled() {  // the player may have reached a new level
    std::vector<PageInfo> pages;
    std::ranges::copy_if(PAGES, std::back_inserter(pages), &PageInfo::IsOpen);
    m_Grid->Fill<KitToggle>("Research/PageTab", pages, [this](KitToggle& tab, const PageInfo& info) {
        tab.GetObject().SetId(info.page);
        tab.GetObject().SetName(info.name);
        tab.GetObject().GetBelow<KitLabel>()->SetText(Text(info.text));
        tab.GetObject().Find("Icon")->Get<KitSprite>()->SetSpriteName(
            info.system ? XwFunctionOpenDataMgr::GetPicture(info.system) : "release");
        tab.SetValue(m_LastClickUI && info.page == m_OpenPage);
        if (info.redPoint) tab.GetObject().GetBelow<XwRedDot>(true)->when.name = EnumName(info.redPoint);
    });
    constexpr float BETWEEN_GROUPS = 12;
    for (size_t i = 0; i < pages.size(); ++i) {
        Object& tab = *m_Grid->GetObject().GetChildren()[i];
        tab.SetLocalPosition(tab.GetLocalPosition() - Vec3(0, float(pages[i].group) * BETWEEN_GROUPS));
    }
    SetActive(m_nothing, pages.empty());
}
void Self::Started() {
    // Not in Created(): m_content isn't active yet, so a new page's Created() would only run after its F_Open().
    const PageInfo* last = FindPage(m_OpenPage);
    if (last && last->IsOpen()) OnClickTitle(m_OpenPage);
    for (const PageInfo& info : PAGES)
        if (!m_LastClickUI && info.IsOpen()) OnClickTitle(info.page);
}

void Self::OnClickTitle(int page) {
    const PageInfo* info = FindPage(page);
    if (!MayOpen(info)) return;
    Ref<Object> object = m_content->Find(info->name);
    if (!object && (object = Make(info->GetPath(), m_content))) object->SetName(info->name);
    const Ref<XwUIResearchBase> opened = object ? object->Get<XwUIResearchBase>() : nullptr;
    if (!opened || (opened == m_LastClickUI && !m_askedId)) return;
    if (m_LastClickUI && m_LastClickUI != opened) m_LastClickUI->F_Close();
    m_LastClickUI = opened;
    m_OpenPage = page;
    opened->F_Open();
    m_askedId = 0;
    SetActive(m_ruleBtn, *opened->GetRuleKey());
    for (const auto& tab : m_Grid->GetObject().GetOfChildren<KitToggle>())
        tab->SetValue(tab->GetObject().GetId() == page);
}
void Self::OnRule() { m_LastClickUI->ShowRule(); }
void Self::OnClickCloseButton() { XwUISystem::Instance->DelUI(XwGlobalConst::UI_NAME_RESEARCH); }

void Self::ShowNewSpecies() {
    const size_t known = KnownSpecies::Instance->ids.size();
    if (std::exchange(m_shownSpecies, known) != known && m_LastClickUI) m_LastClickUI->OnSpeciesFound();
}

// Ignores things that the player could improve; only their tabs show those.
RED_POINT(StudyBtn) { return XwSetRedPoint::IsSetByServer(WAITS_ROOF); }
RED_POINT(HandbookBtn) { return XwSetRedPoint::IsSetByServer(WAITS_COLLECTION); }

// Returns the drawing from which the item is forged, or the item itself if it needs none.
static int GetDrawing(int itemId) {
    const auto forging = FindRow(XwItemDataMgr::m_data->m_XwLocalForging, &XwLocalForging::m_forgingSuccess, itemId);
    const auto drawing =
        forging ? FindRow(XwItemDataMgr::GetLocalItemList(), &XwLocalItemInfo::m_forgingId, forging->m_forgingId)
                : nullptr;
    return drawing ? drawing->m_id : itemId;
}
// Opens the page that makes the item, or whose chests contain it.
UI_ROUTE(OPENUI_ELF_ELFGET, itemId) {
    using Kind = XwItem::ItemType;
    const auto item = XwItemDataMgr::GetLocalItemInfo(int(itemId));
    if (!item) XwUISystem::Instance->ShowUI(XwGlobalConst::UI_NAME_RESEARCH);
    else if (item->m_type == Kind::E_CHARACTER_PIECE && !item->m_compoundItemList.empty())
        XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, item->m_compoundItemList[0]);
    else if (item->m_type == Kind::E_BATTLE_EQUIPMENT)
        XwUIResearch::OpenPage(XwUIResearch::TAKE_ITEM, GetDrawing(item->m_id));
    else if (item->m_itemCrystalType) XwUIResearch::OpenPage(XwUIResearch::RELEASE);  // released creatures leave some
    else XwUIResearch::OpenPage(XwUIResearch::STUDY, item->m_id);
}
UI_ROUTE(OPENUI_ELF_STUDY) { XwUISystem::Instance->ShowUI(XwGlobalConst::UI_NAME_RESEARCH); }
UI_ROUTE(OPENUI_ELF_TUJIAN, speciesId) { XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, speciesId); }
UI_ROUTE(OPENUI_FAMILY, speciesId) {
    if (const auto species = XwCharacterDataMgr::GetLocalCharacter(SpeciesId(speciesId)))
        XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, speciesId,
                               XwCharacterDataMgr::GetLocalDatasBySerise(species->m_serise));
}
UI_ROUTE(OPENUI_ELF_JLCZ, creature) { XwUIResearch::OpenPage(XwUIResearch::RESET, creature); }
UI_ROUTE(OPENUI_RESEARCH_RELEASE, creature) { XwUIResearch::OpenPage(XwUIResearch::RELEASE, creature); }
UI_ROUTE(OPENUI_RESEARCH_ULTRA) { XwUIResearch::OpenPage(XwUIResearch::ULTRA_SYNTHESIS); }
UI_ROUTE(OPENUI_RESEARCH_SMITH, itemId) { XwUIResearch::OpenPage(XwUIResearch::TAKE_ITEM, itemId); }
UI_ROUTE(OPENUI_RESEARCH_STUDY, itemId) { XwUIResearch::OpenPage(XwUIResearch::STUDY, itemId); }
UI_ROUTE(OPENUI_ROLE_SELECT) { XwUIResearch::OpenPage(XwUIResearch::FIGURES); }
UI_ROUTE(OPENUI_ROLE_POTENCY) { XwUIResearch::OpenPage(XwUIResearch::TALENTS); }
UI_ROUTE(OPENUI_ROLE_EQUIP, itemId) { XwUIResearch::OpenPage(XwUIResearch::EQUIPMENT, itemId); }
UI_ROUTE(OPENUI_SECRET, itemId) { XwUIResearch::OpenPage(XwUIResearch::PEAK, itemId); }
UI_ROUTE(OPENUI_ELF_XGJS, creature) { XwUIResearch::OpenPage(XwUIResearch::PERSONALITY, creature); }
UI_ROUTE(OPENUI_ELF_XGCZ) {  // for the first creature of the team
    const auto team = XwTeamsData::GetPveTeamCardList();
    if (!team.empty()) XwUIResearch::OpenPage(XwUIResearch::PERSONALITY, team[0]->id);
}
