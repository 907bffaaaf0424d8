#include "XwPatrolNpc.h"

#include "KitMotion.h"
#include "RandomStream.h"
#include "Template.h"
#include "Texts.h"
#include "VnMapDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwShowNameController.h"
#include "XwTeamsData.h"
#include "XwUtils.h"
#include "editor_map.h"

XW_COMPONENT(XwPatrolNpc)

std::vector<Rect> XwPatrolNpc::s_areas;

static RandomStream& Dice() {
    static RandomStream dice(int(Time::Real() * 1000));
    return dice;
}

void XwPatrolNpc::Populate() {
    constexpr size_t MAX_CREATURES = 3;
    static Refs<XwPatrolNpc> s_present;
    for (const auto& each : std::exchange(s_present, {})) Destroy(each);
    s_areas.clear();
    const auto marks = VnMapDataMgr::ReadBpMapInfo(std::to_string(XwSceneDataMgr::Instance->m_CurrentSceneId));
    if (!marks) return;
    for (const VnMapPatrolPointInfo& area : marks->m_patrolList) {
        const Vec2 middle = XwUtils::ParseVector3(*area.m_localPosition).Flat(),
                   size = XwUtils::ParseVector3(*area.m_colliderSize).Flat();
        s_areas.push_back({middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y});
    }
    for (const CardPtr& card : XwCharacterDataMgr::Instance->m_pbCharacterList) {
        const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
        if (!species || !IsAtLeisure(card->id)) continue;
        const Ref<Object> object =
            s_present.size() < MAX_CREATURES ? Make("Prefabs/Player/CommonEntity") : Ref<Object>();
        if (!object) return;
        s_present.push_back(object->Add<XwPatrolNpc>());
        s_present.back()->Init(*species, XwPlayer::Instance->m_name);
        s_present.back()->m_creature = card->id;
    }
}

bool XwPatrolNpc::IsAtLeisure(CreatureId id) {
    return XwCharacterDataMgr::GetPbCard(id) && !XwTeamsData::Instance->m_pveTeamInfo.Contains(id);
}
void XwPatrolNpc::FollowChanges() {
    if (!IsAtLeisure(m_creature)) return Destroy(GetObject());
    ChangeName(Text("PATROL_NAME", XwPlayer::Instance->m_name));
    const SpeciesId species = XwCharacterDataMgr::GetPbCard(m_creature)->cardId;
    if (std::exchange(m_species, species) != species)
        CreateAvatar(XwCharacterDataMgr::GetLocalCharacter(species)->m_modelName + "_follow", ResFrameType::E_4_FPS);
}

// Returns a random tile in one of the areas that can be reached on foot, or else the map's arrival point.
TilePos XwPatrolNpc::GetPatrolPoint() {
    const auto& map = PixelSceneDataMgr::Instance->GetCurrMapContext();
    if (!map || !map->m_bornPoint) return {};
    const TilePos home{map->m_bornPoint->m_row, map->m_bornPoint->m_col};
    for (int tries = 0; tries < 20 && !s_areas.empty(); ++tries) {
        const Rect& area = s_areas[size_t(Dice().Range(0, int(s_areas.size())))];
        const TilePos at = PixelSceneDataMgr::GetTileRowCol(
            {Dice().Range(area.x, area.x + area.width), Dice().Range(area.y, area.y + area.height)});
        if (!GridManager::FindPathByIndex(home.row, home.col, at.row, at.col, Ignore::E_MAIN_PLAYER, {}).empty())
            return at;
    }
    return home;
}

void XwPatrolNpc::Init(const XwLocalCharacterInfo& species, const std::string& playerName) {
    const TilePos at = GetPatrolPoint();
    m_playerName = playerName;
    m_species = species.m_id;
    GetObject().SetPosition(PixelSceneDataMgr::GetTilePosition(at.row, at.col));
    InitData(at.row, at.col, PXDirection(Dice().Range(0, 4)), species.m_modelName + "_follow", ResFrameType::E_4_FPS);
}

void XwPatrolNpc::OnStart() {
    m_titleController = XwShowNameController::ShowNpcName(Text("PATROL_NAME", m_playerName), m_topShowPoint, 0, true);
    StartRoutine(&XwPatrolNpc::Patrol);
    Invoke(&XwPatrolNpc::FollowChanges, 1, 1);
}

void XwPatrolNpc::Speact() { KitMotion::ScaleFrom(GetObject(), 1.15f, 0.4f); }

Routine XwPatrolNpc::Patrol() {
    constexpr float SPEACT = 2.333f, NEAR = 2.5f, SLOW = 1.5f;
    for (;;) {
        co_await Seconds(float(Dice().Range(5, 15)));
        const int what = Dice().Range(0, 10);
        if (what <= 2) {
            Speact();
            co_await Seconds(SPEACT);
        } else if (what <= 5) {
            TilePos to = GetPatrolPoint();
            for (; std::hypot(float(to.row - m_currRow), float(to.col - m_currCol)) < NEAR; to = GetPatrolPoint()) {
                Speact();
                co_await Seconds(SPEACT);
            }
            m_moveSpeed = SLOW;
            MoveToTarget(to.row, to.col);
            while (!CheckState(CharacterState::IDLE)) co_await NextFrame();
        } else {
            SetCurrDirection(PXDirection(Dice().Range(0, 4)));
            PlayIdleAnimation();
        }
    }
}
