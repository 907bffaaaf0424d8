// Enough money, and the ways to more of it; small requests and texts.
#include "HttpMgr.h"
#include "Image.h"
#include "KitCamera.h"
#include "KitTexture.h"
#include "Texts.h"
#include "XwActivityMgr.h"
#include "XwAppManager.h"
#include "XwBuyGoldWindow.h"
#include "XwFileUtils.h"
#include "XwFunctionOpen.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwQueryWindow.h"
#include "XwShop.h"
#include "XwUISystem.h"
#include "XwVipLocalDataMgr.h"
#include "guild_membership.h"
#include "vip_levels_privileges.h"

namespace {

bool IsRechargeHidden() { return XwAppManager::IsApCheck() && !XwPlatformDataMgr::IsShowRechargeBtn(); }

void Ask(const std::string& question, Callback<> yes) {
    XwQueryWindow::ShowQueryWindow(Text("XwDRAGONCORRIDOR_TITLE_6"), question, Text("CONFIRM"), Text("CANCEL"), yes,
                                   {});
}

// The mall, unless the server keeps it closed.
void OpenMall(XwShop::Page page) {
    if (XwFunctionOpen::Instance->m_isOpenShop && !XwUISystem::Instance->IsOpen("XwShop"))
        return XwPopupWindow::ShowPopupWindow(Text("FUNCTION_NOTOPEN"));
    XwShop::Open(page);
}

}  // namespace

bool XwUISystem::OpenRechargeGold(int needGold) {
    if (XwPlayer::Instance->m_gold >= needGold) return true;
    XwBuyGoldWindow::Create();
    return false;
}

bool XwUISystem::OpenRechargeGoldNew(int needGold) {
    if (XwPlayer::Instance->m_gold >= needGold) return true;
    XwPopupWindow::ShowPopupWindow(Text("ACTIVITY_TITLE_36"));
    return false;
}

bool XwUISystem::OpenRechargeDiamond(int needDiamond) {
    if (XwPlayer::Instance->m_crystal >= needDiamond) return true;
    if (IsRechargeHidden()) XwPopupWindow::ShowPopupWindow(Text("MAT_NOT_ENOUGH"));
    else Ask(Text("ACTIVITY_TITLE_23"), {this, &XwUISystem::GoToShopDiamond});
    return false;
}

void XwUISystem::GetBuyDiamond(int needDiamond, const std::string& question, Callback<> bought) {
    Ask(question, [=] {
        if (Instance->OpenRechargeDiamond(needDiamond)) bought();
    });
}

void XwUISystem::GoToShopDiamond() {
    if (IsRechargeHidden()) XwPopupWindow::ShowPopupWindow(Text("FUNC_NOT_OPEN"));
    else OpenMall(XwShop::DIAMONDS);
}

void XwUISystem::GoToShopGold() { OpenMall(XwShop::GOLD); }

void XwUISystem::SetResp(int id) {
    if (id == 1) HttpMgr::HttpCmdRequest(ProtocolId::E_RECHARGE_REGN_MSG_6301, 0);
    if (id == 3) HttpMgr::HttpCmdRequest(ProtocolId::E_RECHARGE_Vip_MSG_7401, 0);
    if (id == 5) HttpMgr::HttpCmdRequest(ProtocolId::E_RECHARGE_LUCKWHEEL_MSG_7120, AllianceOperationCS{});
    if (id == 6) HttpMgr::HttpCmdRequest(ProtocolId::E_RECHARGE_ACTIVITY_MSG_1241, GetQuadrelRaidInfoSC{});
}

int XwUISystem::GetFourKingsRemainTimes() {
    const auto& tables = *XwVipLocalDataMgr::m_data;
    int allowed = 0, free = 0;
    for (const auto& level : tables.m_vipExpInfoList)
        if (level.m_vipLv == XwPlayer::Instance->GetVipLv())
            for (const auto& privilege : tables.m_vipPrivilegeList)
                if (privilege.m_privilegeId == level.m_vipPrivilegeId) allowed = privilege.m_quadrelRaidTimes;
    for (const auto& price : tables.m_vipTimeToPriceList) {
        if (price.m_quadrelRaidPrice > 0) break;
        ++free;
    }
    return std::max(0, std::min(free, allowed) - Mgr<XwActivityMgr>().m_DragonDate1.battleNum);
}

void XwUISystem::SetAbTxture(const Ref<KitTexture>& texture, const std::string& name) {
    if (!texture) return;
    const ImagePtr image = name.empty() ? nullptr : XwFileUtils::CreateTextureFromFile(name);
    texture->SetMainTexture(image ? image : XwFileUtils::CreateTextureFromFile("activity_banner_01"));
}

void XwUISystem::DelayShowTex(const Ref<KitTexture>& texture, const Ref<KitCamera>& camera, int width, int height) {
    const ImagePtr target = Image::Target({width, height});
    camera->SetTarget(target);
    camera->ResetAspect();
    texture->SetMainTexture(target);
}

std::string XwUISystem::GetStrings(const std::string& text, int part, int parts, char separator) {
    const std::vector<std::string> split = SplitText(text, std::string(1, separator).c_str());
    if (split.size() < 2) return "1";
    return part >= 1 && part <= parts && part <= int(split.size()) ? split[part - 1] : split[0];
}
