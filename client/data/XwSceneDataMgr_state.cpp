// What the server has sent about the current scene, and settings.
#include "FindRow.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Settings.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwUtils.h"
#include "areas.h"
#include "home_land_scene.h"

namespace {

constexpr int OLD_FIRST_SCENES[] = {110000001, 110000002, 110000003, 110000004};  // merged into CST_FIRST_SCENE_ID

std::vector<int> ReadIds(const std::string& text) {
    std::vector<int> ids;
    for (const std::string& word : SplitText(text, "_"))
        if (const int id = XwUtils::ParseInt(word)) ids.push_back(id);
    return ids;
}

Vec3 FirstPlace(float x, float y, float dir) { return x < 0 || y < 0 ? Vec3() : Vec3(x, y, dir); }
constexpr const char* HIDES_TIPS = "";  // key of a setting; Settings adds the player's id, which is the whole key then

}  // namespace

XW_EARLY(XwSceneDataMgr)
XwSceneDataMgr::XwSceneDataMgr() {
    OnReply([](const ReceiveAreaRewardSC& reply) { Instance->GetAreaRewardList(reply.areaReceivedRewards); });
    OnReply([](const RankingTitleListSC& reply) {
        Instance->rangKingList = reply.titles;
        Messenger::Broadcast(XwMacro::CST_UPDATE_TITLE);
    });
}

void XwSceneDataMgr::SetScene(const SceneSC& scene) {
    const bool old = std::ranges::count(OLD_FIRST_SCENES, scene.sceneId);
    m_CurrentSceneId = old ? CST_FIRST_SCENE_ID : scene.sceneId;
    m_PlayerInfoList = scene.playerSceneInfo;
    m_PickUpList = scene.pickupItem;
    m_barrierUnlockList = scene.areaBarrier;
    const auto self = FindRow(m_PlayerInfoList, &PlayerSceneInfo::id, XwPlayer::Instance->GetId());
    if (self) {
        m_currentCheckPointId = self->checkPointId ? self->checkPointId : CST_FIRST_SCENE_ID;
        m_firstEnterScenePos = FirstPlace(self->x, self->y, self->dir);
    }
    GetAreaRewardList(scene.areaReceivedRewards);
    GetRecordSceneIdList(scene.recordSceneIds);
}
void XwSceneDataMgr::SetScene(const HomelandEnterSceneSC& scene) {
    m_CurrentSceneId = m_currentCheckPointId = scene.checkPointId;
    m_firstEnterScenePos = FirstPlace(scene.x, scene.y, scene.dir);
}

void XwSceneDataMgr::GetAreaRewardList(const std::string& ids) { m_AreaRewardIdList = ReadIds(ids); }
void XwSceneDataMgr::GetRecordSceneIdList(const std::string& ids) { m_RecordSceneIdList = ReadIds(ids); }
bool XwSceneDataMgr::CheckReceiveAreaReward(int sceneId) const {
    return std::ranges::count(m_AreaRewardIdList, sceneId);
}
bool XwSceneDataMgr::CheckRecordScene(int checkPointId) const {
    return std::ranges::count(m_RecordSceneIdList, checkPointId);
}
bool XwSceneDataMgr::IsBarrierUnlock(int barrierId) const { return std::ranges::count(m_barrierUnlockList, barrierId); }
void XwSceneDataMgr::AddUnlockBarrier(int barrierId) { m_barrierUnlockList.push_back(barrierId); }
bool XwSceneDataMgr::IsInMythicalAppearList(int enemyId) { return std::ranges::count(MythicalAppearList, enemyId); }

void XwSceneDataMgr::SendVisitNpcMessage(int npcId, bool isGatherItem) {
    Instance->m_isCurrGatherTaskReq = isGatherItem;
    HttpMgr::HttpCmdWaitingRequest(VisitNPCCS{.npcId = npcId});
}

// ---- Settings
void XwSceneDataMgr::SetTransmitTipsShow() { m_isShowTransmitTips = Settings::GetInt(HIDES_TIPS) == 0; }
void XwSceneDataMgr::CheckNoLongerDisplay(bool neverAgain) {
    Settings::SetInt(HIDES_TIPS, int(neverAgain));
    m_isShowTransmitTips = !neverAgain;
}
