#include "XwGulidWarGo.h"

#include "ResourceMgr.h"
#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwGuild.h"
#include "XwGulidWarHall.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwShowElfRun.h"

XW_COMPONENT(XwGulidWarGo)

static std::string GetName(const Enemy& defender) {  // in the colour of its rarity
    const auto species = XwCharacterDataMgr::GetLocalCharacter(defender.petId);
    return species ? XwItemDataMgr::GetItemNameByQuality(species->m_name, species->m_rare + 1) : "";
}

void XwGulidWarGo::CreatWindow(const Ref<Object>& parent, int pointId) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwGulidWarGo", parent);
    if (!made) return;
    const auto panel = made->Get<XwGulidWarGo>();
    panel->m_mapPointId = pointId;
    panel->Show();
}
void XwGulidWarGo::CloseWindow() { Destroy(GetObject()); }
void XwGulidWarGo::Created() {
    OnReply(GuildWarRankInfoSC::MESSAGE, &XwGulidWarGo::Show);
    OnReply(GetGuildWarRemainSC::MESSAGE, &XwGulidWarGo::Show);
    SetActive(m_guildWarGoBtn, UnionDataLogic::IsJoinUnion());
    SetActive(m_goGuildBtn, !UnionDataLogic::IsJoinUnion());
    InvokeReal(&XwGulidWarGo::ShowTime, 0, 1);
}
void XwGulidWarGo::Enabled() { UnionWar::Request(); }

void XwGulidWarGo::Show() {
    const Enemy* defender = UnionWar::GetDefender(m_mapPointId);
    m_petName->SetText(defender ? Text("GUILD_WAR_HOLDS", UnionWar::GetPlaceName(m_mapPointId), GetName(*defender))
                                : UnionWar::GetPlaceName(m_mapPointId));
    m_chances->SetText(UnionWar::GetChances());
    m_ranks->Show(m_mapPointId);
}
void XwGulidWarGo::ShowTime() { m_timeOver->SetText(UnionWar::GetTimeLeft()); }
void XwGulidWarGo::OnShowPet() {
    if (const Enemy* defender = UnionWar::GetDefender(m_mapPointId))
        XwShowElfRun::ShowElf(UnionWar::MakeDefender(*defender), Text("NONE"));
}
void XwGulidWarGo::OnFight() {
    const Enemy* defender = UnionWar::GetDefender(m_mapPointId);
    if (!defender) return;
    const std::string place = UnionWar::GetPlaceName(m_mapPointId);
    const bool canWalk = XwMainPlayerController::m_self && XwSceneDataMgr::GetLockPoint(m_mapPointId);
    if (!canWalk)
        return UnionWar::Ask(m_mapPointId, Text("GUILD_WAR_FIGHT_AT_ASK", place),
                             Callback<>(this, [this] { UnionWar::Fight(m_mapPointId); }));
    UnionWar::Ask(m_mapPointId, Text("GUILD_WAR_WALK_ASK", place), Callback<>(this, [this, enemy = *defender] {
                      XwMainPlayerController::m_self->MoveToGuildWarTarget(enemy, m_mapPointId);
                  }));
}
void XwGulidWarGo::OnGoGuild() { XwGuild::Go(); }
