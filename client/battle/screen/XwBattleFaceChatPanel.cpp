/*
 * Sends a chosen chat phrase to the server and shows the phrases that come back. OnClickPhrase
 * sends the phrase's id with the player's index in the battle. Incoming messages are passed on by
 * OnChat as a broadcast, and the HP panel with the matching index calls Init of its bubble. The
 * fan opens and closes with OnClickBase, and after a phrase m_canOpt blocks the next one for a
 * while.
 */
#include "XwBattleFaceChatPanel.h"

#include "HttpMgr.h"
#include "KitAtlas.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "OnReply.h"
#include "TcpLcMgr.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwPopupWindow.h"
#include "XwUtils.h"
#include "live_fight.h"
#include "live_fight_tables.h"
#include "personality_root.h"

XW_COMPONENT(XwBattleFaceChatPanel)
XW_COMPONENT(XwBattleSeleFaceMgr)

void XwBattleFaceChatPanel::Init(const PVPChatSC& chat) {
    const auto phrase =
        FindRow(XwPersonalityDataMgr::m_data->m_fightChatIdList, &XwFightChatIdInfo::m_fightchatId, chat.type);
    if (!phrase) return;
    GetObject().SetActive(true);
    const std::string face = "face_" + std::to_string(phrase->m_fightchatEmoji);
    const KitAtlas* faces = KitAtlas::Find("Common");
    // A face that the atlas lacks hides the icon only; the text still appears.
    SetActive(FaceUIIcon, faces && faces->Has(face));
    FaceUIIcon->SetSpriteName(face);
    ChatContent->SetText(phrase->m_fightchatContent);
    ChatAlpha->SetEnabled(true);
    // Starts the fading over, so a phrase that arrives while the last one is still shown gets its
    // full time.
    ChatAlpha->Reset();
    ChatAlpha->PlayForward();
}

void XwBattleSeleFaceMgr::Created() {
    OnReply(&XwBattleSeleFaceMgr::OnChat);
    OnFightMessage(&XwBattleSeleFaceMgr::OnChat);
    // A text that doesn't yield a positive number leaves the default of 3 seconds.
    if (const int time = XwUtils::ParseInt(Text("BATTLE_CHAT_TIME_LIMIT")); time > 0) m_time = time;
    // The first button's tween speaks for the whole fan, so there has to be at least one button.
    FaceTweenPositions[0]->onFinished = [this] { HideWhenClosed(); };
}

void XwBattleSeleFaceMgr::OnChat(const PVPChatSC& chat) { Messenger::Broadcast(XwMacro::E_BATTLE_CHAT_SHOW, chat); }

void XwBattleSeleFaceMgr::Init(const std::vector<const XwFightChatIdInfo*>& phrases) {
    constexpr size_t MIN_PHRASES = 5;
    if (phrases.size() < MIN_PHRASES) return;
    // Surplus phrases are left out, and surplus buttons keep what they have.
    for (size_t i = 0; i < std::min(phrases.size(), FaceTweenPositions.size()); ++i) {
        Object& button = FaceTweenPositions[i]->GetObject();
        button.GetBelow<KitLabel>(true)->SetText(phrases[i]->m_fightchatOpen);
        button.SetId(phrases[i]->m_fightchatId);
    }
}

void XwBattleSeleFaceMgr::OnClickBase() {
    m_isOpen = !m_isOpen;
    for (const auto& button : FaceTweenPositions) {
        // HideWhenClosed has deactivated the buttons, so they must be active again before they can
        // move.
        SetActive(button, true);
        button->Play(m_isOpen);
    }
    SetActive(FaceMainBg, true);
    FaceMainBg->Play(m_isOpen);
}

void XwBattleSeleFaceMgr::HideWhenClosed() {
    // The tween also finishes after opening, and the fan may have been opened again while it was
    // closing. In both cases it has to stay.
    if (m_isOpen) return;
    for (const auto& button : FaceTweenPositions) SetActive(button, false);
    SetActive(FaceMainBg, false);
}

void XwBattleSeleFaceMgr::OnClickPhrase(int phraseId) {
    if (!m_canOpt) return XwPopupWindow::ShowPopupWindow(Text("BATTLE_CHAT_ITME_TIP"));
    const PVPChatCS request{.type = phraseId, .index = XwBattleDataMgr::F_GetSelfBattleIndex()};
    if (XwBattleDataMgr::IsTeamPve()) HttpMgr::HttpCmdWaitingRequest(request);
    else TcpLcMgr::SendCmdWaitingRequest(request);
    // This toggles, so it closes the fan, which is open when a phrase is tapped.
    OnClickBase();
    m_canOpt = false;
    Invoke(&XwBattleSeleFaceMgr::AllowAgain, float(m_time));
}
