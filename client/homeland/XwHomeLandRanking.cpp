#include "XwHomeLandRanking.h"

#include "LoginServer.h"
#include "PetHomeLandDataMgr.h"
#include "ResourceMgr.h"
#include "WindowKit.h"
#include "home_land_tables.h"
#include "xwMyHomeWindow.h"

XW_COMPONENT(XwHomeLandRanking)

using Self = XwHomeLandRanking;

void Self::CreatHomeRankWindow() { ResourceMgr::CreateUiPrefab("HomeLandRankingWindow"); }
void Self::CloseWindow() { Destroy(GetObject()); }

void Self::Created() {
    OnReply(&Self::SetRankItem);
    HttpMgr::HttpHomaLandWaitRequest(HomelandRankingsCS{}, true);
}

// The first entry is the player's own.
void Self::SetRankItem(const GetHomelandRankingsSC& reply) {
    if (reply.infos.empty()) return;
    const HomeRankingsItem& own = reply.infos[0];
    m_myRank->SetText(own.ranking ? Text("HOMELAND_MY_PLACE", own.ranking)
                                  : Text("HOMELAND_MY_HOUSE") + Text("RANK_NOT_LISTED"));
    m_myGrade->SetText(Text("HOMELAND_WORKSHOP_MYGRADE", own.socre));
    const std::vector<HomeRankingsItem> others(reply.infos.begin() + 1, reply.infos.end());
    SetActive(m_nullTip, others.empty());
    m_rankItemGrid->Fill<Object>("HomeLand/RankRow", others, [](Object& row, const HomeRankingsItem& item) {
        constexpr int MEDALS = 3;
        const auto label = [&](const char* name) { return row.Find(name)->Get<KitLabel>(); };
        const bool hasMedal = item.ranking >= 1 && item.ranking <= MEDALS;
        SetActive(row.Find("Medal"), hasMedal);
        if (hasMedal) row.Find("Medal")->Get<KitSprite>()->SetSpriteName("medal_" + std::to_string(item.ranking));
        label("Ranking")->SetText(hasMedal ? "" : std::to_string(item.ranking));
        label("Fighting")->SetText(std::to_string(item.socre));
        if (!item.pInfo) return;
        XwCommon::ShowPortrait(row.Find("Portrait")->Get<KitSprite>(), item.pInfo->iconUrl);
        label("Name")->SetText(item.pInfo->name);
        std::string houses;
        for (const HomelandMyHouse& house : item.pInfo->houseList)
            houses += (houses.empty() ? "" : ";") + xwMyHomeWindow::GetAddress(house);
        label("Houses")->SetText(houses);
        label("Server")->SetText(LoginServer::GetShortServerName(item.pInfo->svId));
    });
}

void Self::AwardBtnClick() {
    m_awardPanel->SetActive(!m_awardPanel->IsActive());
    m_awardGrid->Fill<Object>("HomeLand/RankReward", PetHomeLandDataMgr::m_data->m_homelandRankingAwardList,
                              [](Object& row, const homelandRankingReward& reward) {
                                  const int first = reward.m_rankingMax, last = reward.m_rankingMin;
                                  row.Find("Rank")->Get<KitLabel>()->SetText(
                                      first == last ? Text("ARENA_PLACE", first) : Text("RANKING_STAGE", first, last));
                                  XwCommon::CreateRewardItem(reward.m_rankingDrop, row.GetBelow<KitGrid>(), 0.8f);
                              });
}
