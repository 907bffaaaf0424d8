// Viewers for browsing all of the game's content: `./play --open check-people`.
#include "Engine.h"
#include "KitQuad.h"
#include "KitWidgets.h"
#include "Show.h"
#include "Showcase.h"
#include "XwAvatarMgr.h"
#include "XwCommon.h"
#include "XwItemDataMgr.h"
#include "XwNewCharacterChecker.h"
#include "XwSceneDataMgr.h"
#include "XwStoryChatDataMgr.h"
#include "XwUIItemRewardSlot.h"
#include "item_tables.h"
#include "npc_tables.h"

namespace {

class XwItemIconCheck : public XwContentChecker {
    std::vector<Entry> GetEntries() const override {
        std::vector<Entry> entries;
        for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
            entries.push_back({item.m_id, item.m_name, "", item.m_desc});
        return entries;
    }
    void FillCell(Object& cell, const Entry& entry) override {
        XwUIItemRewardSlot::Create({.itemId = entry.id, .itemCount = 1}, 0, cell);
        for (const auto& box : cell.GetAllBelow<KitBox>(true))
            if (&box->GetObject() != &cell) Object::Remove(box);
    }
    XW_TEMPLATE(XwItemIconCheck, XwContentChecker)
};
XW_COMPONENT(XwItemIconCheck)

class XwNpcCheck : public XwContentChecker {
    std::vector<Entry> GetEntries() const override {
        std::vector<Entry> entries;
        for (const XwLocalNpc& npc : XwSceneDataMgr::GetAllLocalNpcInfo())
            entries.push_back({npc.m_id, npc.m_name, npc.m_NpcResName, ""});
        return entries;
    }
    void FillCell(Object& cell, const Entry& entry) override {
        XwCommon::ShowPortrait(Make("Showcase/Portrait", cell)->Get<KitSprite>(), entry.model);
    }
    Ref<Object> MakeFigure(const Entry& entry, int quarterTurns, const Ref<Object>& stand) override {
        constexpr float ROWS[] = {0, 0.5f, 0, 0.25f};  // from the first quarter turn on: left, away, right
        const Ref<Object> figure = XwAvatarMgr::SetAvatarToUi(XwAvatarMgr::CreateAppearence(entry.model, stand));
        if (figure && quarterTurns) figure->GetBelow<KitQuad>(true)->SetOffset({0.25f, ROWS[quarterTurns]});
        return figure;
    }
    void Chosen(const Entry& entry) override {
        m_npc = XwSceneDataMgr::GetNpcInfo(entry.id);
        StopRoutine(&XwNpcCheck::PlayChat);
    }

    void OnClickChat(int which) {
        StopRoutine(&XwNpcCheck::PlayChat);
        StartRoutine(&XwNpcCheck::PlayChat, which);
    }
    Routine PlayChat(int which) {
        constexpr float LINE = 2;  // seconds
        const int chats[] = {m_npc->m_npcBarrierChatId, m_npc->m_battleChatId, m_npc->m_normalChatId,
                             m_npc->m_battleChatBefore, m_npc->m_battleChatAfter};
        const int chat = chats[which - 1];
        for (const auto& line :
             chat ? XwStoryChatDataMgr::GetDialogContent(chat) : std::vector<std::string>{"无聊天内容"}) {
            m_aboutLabel->SetText(m_npc->m_name + "：" + line);
            co_await Seconds(LINE);
        }
        m_aboutLabel->SetText("");
    }

    RowPtr<XwLocalNpc> m_npc;
    XW_TEMPLATE(XwNpcCheck, XwContentChecker, OnClickChat)
};
XW_COMPONENT(XwNpcCheck)

}  // namespace

SHOWCASE("check-creatures", "a viewer for all species, which can be turned and animated") {
    XwNewCharacterChecker::Create();
}
SHOWCASE("check-items", "a viewer for all items") { show.Window("Showcase/ItemCheck"); }
SHOWCASE("check-people", "a viewer for all NPCs and what they say") { show.Window("Showcase/NpcCheck"); }
