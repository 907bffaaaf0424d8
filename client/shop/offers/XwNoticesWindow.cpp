#include "XwNoticesWindow.h"

#include "Engine.h"
#include "Format.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitTexture.h"
#include "KitTween.h"
#include "Messenger.h"
#include "Template.h"
#include "Texts.h"
#include "XwActiveRechargeData.h"
#include "XwBattleManager.h"
#include "XwCheckActivityPanelMgr.h"
#include "XwComeResourceWindow.h"
#include "XwFileUtils.h"
#include "XwFirstRechargeData.h"
#include "XwFirstRechargeWindow.h"
#include "XwItem.h"
#include "XwNoticeWindowData.h"
#include "XwUnasked.h"

XW_COMPONENT(XwNoticesWindow)

constexpr int WIDTH = 1000, HEIGHT = 600;  // of a notice

void XwNoticesWindow::Create() {
    constexpr int SHOWN = 1;  // value of desplayType
    if (XwBattleManager::IsContinueFieldBattle()) return;
    if (!XwNoticeWindowData::IsExistNoctice()) return XwCheckActivityPanelMgr::OpenNextActivityPanel();
    if (m_self || !Make("Windows/NoticeWindow_UI_Root")) return;
    XwActiveRechargeData::Instance->m_isShowActive = true;
    for (const Advertisement& notice : XwNoticeWindowData::Instance->m_noticeList)
        if (notice.desplayType == SHOWN) m_self->m_noticeList.push_back(notice);
    m_self->ShowNoticeItem();
}

void XwNoticesWindow::Created() {
    m_self = this;
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, this, &XwNoticesWindow::HideForBattle);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &XwNoticesWindow::ShowAfterBattle);
}
void XwNoticesWindow::Destroyed() { XwNoticeWindowData::Instance->m_noticeList.clear(); }
void XwNoticesWindow::HideForBattle() { m_camera->SetEnabled(false); }
void XwNoticesWindow::ShowAfterBattle() { m_camera->SetEnabled(true); }

void XwNoticesWindow::ShowNoticeItem() {
    if (m_noticeList.empty()) return CloseNotice();
    const std::string url = m_noticeList.front().url;
    m_noticeList.erase(m_noticeList.begin());
    const ImagePtr picture = XwFileUtils::CreateTextureFromFile(url + ".png");
    if (!picture) {
        XwComeResourceWindow::AddTipContent(Format("No pic: {0}", url), XwItem::ID::E_GOLD);
        return CloseNotice();
    }
    m_noticeTexture->SetMainTexture(picture);
    m_caption->SetText(Texts::Has(url) ? Text(url) : "");
    const Size size = picture->GetSize();
    const int scale = std::max(1, std::min(WIDTH / size.width, HEIGHT / size.height));  // small pictures are enlarged
    m_noticeTexture->SetSize(size.width * scale, size.height * scale);
    KitTweenScale::Start(m_noticeItem, {0.2f, 0.2f, 1}, {1, 1, 1}, 0.2f);
}

void XwNoticesWindow::CloseItem() { ShowNoticeItem(); }

void XwNoticesWindow::CloseNotice() {
    CloseNitoceWindow();
    if (XwFirstRechargeData::CanBuyOrCollect()) XwUnasked::Open(XwUnasked::OFFER, &XwFirstRechargeWindow::Create);
    else XwCheckActivityPanelMgr::OpenNextActivityPanel();
}

void XwNoticesWindow::CloseNitoceWindow() {
    if (m_self) Destroy(m_self->GetObject());
}
