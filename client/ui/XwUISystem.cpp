#include "XwUISystem.h"

#include "Engine.h"
#include "KitRoot.h"
#include "KitTexture.h"
#include "Log.h"
#include "Messenger.h"
#include "Template.h"
#include "XwFileUtils.h"
#include "XwPopupWindow.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwUISystem)
using enum XwWindowID;

namespace {

// The named UIs that are part of the window stack, with their ids. All others are above the stack.
const std::map<std::string, XwWindowID> WINDOWS = {
    {"XwArena", E_WINDOW_ID_ARENA},
    {"XwStarLv", E_WINDOW_ID_STAR_LEVEL},
    {"XwMailbox", E_WINDOW_ID_MAILBOXMGR},
    {"XwArenaChart", E_WINDOW_ID_ARENACHART},
    {"XwShop", E_WINDOW_ID_SHOP},
    {"XwLightTemple", E_WINDOW_ID_LIGHTTEMPLE},
    {"XwLotteryResult", E_WINDOW_ID_LOTTERYRESULT},
    {"XwActivityIng", E_WINDOW_ID_ACTIVITYING},
    {"XwRegn", E_WINDOW_ID_REGNMGR},
    {"XwEnterWinPVE", E_WINDOW_ID_ACTIVITY},
    {"XwLightTower", E_WINDOW_ID_LIGHTTOWER},
    {"ElfCenter", E_WINDOW_ID_ELFCENTER},
    {"XwFourkings", E_WINDOW_ID_FOURKINGS},
    {"XwHunt", E_WINDOW_ID_HUNTWIN},
    {"XwBeastDetect", E_WINDOW_ID_BEASTFINDWIN},
    {"XwBeastCompound", E_WINDOW_ID_BEASTCOMPOUND},
    {"XwEnterGameUI", E_WINDOW_ID_ENTERGAMEUI},
    {"XwArenaReward", E_WINDOW_ID_REALPVPREWARD},
    {"XwGuild", E_WINDOW_ID_GUILD},
    {"XwGuildRank", E_WINDOW_ID_GUILDRank},
    {"XwluckWheel", E_WINDOW_ID_LUCKWHEEL},
    {"XwShowElf", E_WINDOW_ID_SHOWELF},
    {"XwGuildFruittree", E_WINDOW_ID_GUILD_FRUITTER},
    {"XwGuildGxRank", E_WINDOW_ID_GUILD_FRUITTER},  // the same id, so that each closes the other
    {"XwGuildPutPet", E_WINDOW_ID_GUILD_PUTPET},
    {"XwGuildTask", E_WINDOW_ID_GUILD_TASK},
    {"XwFetters", E_WINDOW_ID_ROAD_FETTERS},
    {"XwLearningMachine", E_WINDOW_ID_ROAD_LEARNMACHINE},
    {"XwRechargeRank", E_WINDOW_ID_RECHARGERANK},
    {"XwRoyalMatch", E_WINDOW_ID_ROYALMATCH},
    {"XwPvpExplain", E_WINDOW_ID_PVPEXPLAIN},
    {"XwEnterWinPVP", E_WINDOW_ID_PVPENTER},
    {"XwResearch", E_WINDOW_ID_RESEARCH},
    {"XwRechargeShop", E_WINDOW_ID_RECHARGESHOP},
};
// UIs that the main screen opens, in the order in which they are closed.
constexpr const char* FROM_MAIN_SCREEN[] = {"XwShop",        "XwLotteryResult", "XwLightTemple", "XwMailbox",
                                            "XwActivityIng", "XwRegn",          "XwEnterWinPVE", "XwArena"};

std::map<std::string, std::string (*)()>& Gates() {
    static std::map<std::string, std::string (*)()> gates;
    return gates;
}
bool MayOpen(const std::string& uiName) {
    const auto gate = Gates().find(uiName);
    const std::string refusal = gate == Gates().end() ? "" : gate->second();
    if (!refusal.empty()) XwPopupWindow::ShowPopupWindow(refusal);
    return refusal.empty();
}

}  // namespace

XwUISystem::Gate::Gate(const char* uiName, std::string (*refuse)()) { Gates()[uiName] = refuse; }

std::vector<XwUIManagerMaker>& XwUIManagerMaker::All() {
    static std::vector<XwUIManagerMaker> all;
    return all;
}

void XwBaseUIMgr::CloseUI() { XwUISystem::Instance->DelUI(m_uiName); }

void XwUISystem::Created() {
    Instance = this;
    parentTran = GetObject().GetParent();
    for (const XwUIManagerMaker& maker : XwUIManagerMaker::All()) GetMgr(maker);
    Messenger::AddListener(XwMacro::CST_UIWINDOW_CLOSE_ALL, this, &XwUISystem::CloseAllUI);
}

XwBaseUIMgr& XwUISystem::GetMgr(const XwUIManagerMaker& maker) {
    auto& manager = uiMgrs[maker.type];
    if (!manager) manager.reset(maker.make());
    return *manager;
}

XwBaseUIMgr* XwUISystem::FindMgr(const std::string& uiName) const {
    for (const auto& [type, manager] : uiMgrs)
        if (manager->GetUIName() == uiName) return manager.get();
    return nullptr;
}

// ---- Named UIs

Ref<Object> XwUISystem::GetUI(const std::string& uiName) const {
    const auto found = uiObjs.find(uiName);
    return found == uiObjs.end() ? nullptr : found->second.object;
}

bool XwUISystem::IsOpen(const std::string& uiName) const { return GetUI(uiName) && uiObjs.at(uiName).open; }

void XwUISystem::ShowUI(const std::string& uiName) {
    if (!MayOpen(uiName)) return;
    if (IsOpen(uiName)) {
        if (GetUI(uiName)->IsSelfActive()) return;
        DelUI(uiName);  // another window covers it
    }
    if (GetUI(uiName)) return OpenUI(uiName);
    if (uiObjs.contains(uiName)) DelUI(uiName);  // its window was destroyed without closing it
    const Ref<Object> ui = Make("Windows/" + uiName, parentTran);
    if (!ui) return;
    if (ui->Get<KitRoot>())
        Log::Error("Windows/" + uiName +
                   ".xml is a Dialog, which doesn't receive touches when opened by name: make it a Window");
    ui->SetName(uiName);
    uiObjs[uiName] = {ui, true};
    if (const auto id = WINDOWS.find(uiName); id != WINDOWS.end()) XwUIWindowMgr::CreateWindow(id->second, ui);
    if (XwBaseUIMgr* manager = FindMgr(uiName)) {
        manager->Init();
        manager->Open();
    }
}

void XwUISystem::OpenUI(const std::string& uiName) {
    const Ref<Object> ui = GetUI(uiName);
    if (!ui) return;
    ui->SetActive(true);
    uiObjs[uiName].open = true;
    if (XwBaseUIMgr* manager = FindMgr(uiName)) manager->Open();
}

void XwUISystem::CloseUI(const std::string& uiName) {
    const Ref<Object> ui = GetUI(uiName);
    if (!ui) return;
    ui->SetActive(false);
    uiObjs[uiName].open = false;
    if (XwBaseUIMgr* manager = FindMgr(uiName)) manager->Close();
}

void XwUISystem::DelUI(const std::string& uiName) {
    const Ref<Object> ui = GetUI(uiName);
    uiObjs.erase(uiName);
    if (ui) {
        if (uiName == "XwGuild") DelUI("XwGuildTask");
        if (const auto id = WINDOWS.find(uiName); id != WINDOWS.end()) XwUIWindowMgr::CloseWindow(id->second);
        Destroy(ui);
    }
    if (XwBaseUIMgr* manager = FindMgr(uiName)) manager->Close();
}

void XwUISystem::BackStart() {
    for (const char* uiName : FROM_MAIN_SCREEN) {
        if (XwBaseUIMgr* manager = FindMgr(uiName)) manager->CloseUI();
        else DelUI(uiName);
    }
}

// The window stack has destroyed its windows. Their managers are notified here.
void XwUISystem::CloseAllUI() {
    BackStart();
    for (const auto& [uiName, ui] : std::map(uiObjs))
        if (!ui.object) DelUI(uiName);
}

void XwUISystem::ClearSystemData() {
    for (const auto& [uiName, ui] : std::map(uiObjs)) DelUI(uiName);
    for (const PopUp& popup : std::exchange(m_popups, {})) Destroy(popup.object);
}

void XwUISystem::ResetData() {
    uiMgrs.clear();
    for (const XwUIManagerMaker& maker : XwUIManagerMaker::All()) GetMgr(maker);
}

// ---- Popups

Ref<Object> XwUISystem::GetPopUpObj(const std::string& name) const {
    const auto found = std::ranges::find(m_popups, name, &PopUp::name);
    return found == m_popups.end() ? nullptr : found->object;
}

Ref<Object> XwUISystem::ShowPopUpWindow(const std::string& name, const Ref<Object>& parent) {
    std::erase_if(m_popups, [](const PopUp& popup) { return !popup.object; });  // destroyed with their parents
    if (const Ref<Object> open = GetPopUpObj(name)) return open;
    const Ref<Object> made = Make("Windows/" + name, parent);
    if (!made) return {};
    made->SetName(name);  // needed for closing it
    made->SetLocalPosition({0, 0, -1000});
    if (!m_popups.empty()) m_popups.back().object->SetActive(false);
    m_popups.push_back({name, made});
    return made;
}

void XwUISystem::ClosePopUpWindow(const std::string& name) {
    Destroy(GetPopUpObj(name));
    std::erase_if(m_popups, [](const PopUp& popup) { return !popup.object; });
    if (!m_popups.empty()) m_popups.back().object->SetActive(true);
}

void XwUISystem::SetAbTxture(const Ref<KitTexture>& texture, const std::string& name) {
    if (!texture) return;
    const ImagePtr image = name.empty() ? nullptr : XwFileUtils::CreateTextureFromFile(name);
    texture->SetMainTexture(image ? image : XwFileUtils::CreateTextureFromFile("activity_banner_01"));
}
