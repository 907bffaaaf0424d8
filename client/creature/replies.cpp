#include "Replies.h"

#include "Formationinfo.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRecoverData.h"
#include "XwFetterDataMgr.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwTeamsData.h"
#include "battle_common.h"
#include "creature.h"
#include "creature_growth.h"
#include "game_session.h"

// clang-format off
REPLIES(creature) {
    OnReplyFirst(ProtocolId::E_GET_CHARACTER_LIST_1401, [](const GetCardsSC& reply) {
        XwCharacterDataMgr::Instance->SetPbCharacterList(reply.cards);
    });
    OnReplyFirst(ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108, [](const GetCardsSC& reply) {
        XwCharacterDataMgr::Instance->UpdateCardByFetter(reply.cards);
    });
    OnReplyFirst(&XwCharacterDataMgr::UpdateFetterIntimacyList, QUIET);
    OnReplyFirst([](const CardChangeNameSC& reply) {
        const CardPtr card = XwCharacterDataMgr::GetPbCard(reply.cardId);
        if (!card) return;
        card->name = reply.name;
        Messenger::Broadcast(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, *card);
    });
    OnReplyFirst(&XwCharacterRecoverData::SetUseReciverTimes);
    OnReplyFirst([](VorldexAllCardIdSC cards) {
        XwFetterDataMgr::Instance->m_allFetterCards = std::move(cards);
    }, QUIET);
    OnReplyFirst(&XwTaskBadgeDataMgr::GetBadgeDataInfo);
    OnReply([](const GroupsInfoSC& reply) {
        XwFetterDataMgr::UpdateFetters(reply.groups);
    });

    OnReplyFirst(&XwTeamsData::SetTeams, QUIET);
    OnReplyFirst(ProtocolId::E_UPDATE_FORMATION_1502, &XwTeamsData::UpdateAllRealData, &XwTeamsData::ForgetCacheData);
}
// clang-format on

namespace {

// The line-ups that are kept as texts.
class Formations : public Component {
    void Created() override { OnReply(&Formations::OnFormations); }

    void OnFormations(const GetFormationsSC& reply) {
        for (const Formation& formation : reply.formations) {
            const Formationtype type = Formationinfo::FromServer(formation.type);
            if (type == Formationtype::MAX) continue;
            XwTeamsData::SetFormation(type, formation.info);
            if (type == Formationtype::FORMATION_PVE) Messenger::Broadcast(XwMacro::CST_UPDATE_TEAM_FORMATION);
            if (type == Formationtype::FORMATION_PVP_GULIDWAR) DefendGuild(formation);
        }
    }
    // Who has never chosen a defender for the guild gets one, once a run.
    void DefendGuild(Formation formation) {
        const std::vector<CardPtr> able = XwTeamsData::GetCardsPVEWar();
        if (m_defended || formation.info != "0,0,0,0,0,0" || able.empty()) return;
        m_defended = true;
        formation.info = std::to_string(able[0]->id) + ",0,0,0,0,0";
        HttpMgr::HttpCmdRequest(UpdateFormationCS{.formations = {formation}});
    }

    bool m_defended = false;
    XW_TEMPLATE(Formations, Component)
};
REPLIES_OF(Formations)

}  // namespace
