#include "Replies.h"

#include "Formationinfo.h"
#include "HttpMgr.h"
#include "KnownSpecies.h"
#include "Messenger.h"
#include "ProtocolId.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRecoverData.h"
#include "XwFetterDataMgr.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwTeamsData.h"
#include "XwUtils.h"
#include "benches.h"
#include "bonds.h"
#include "creature.h"
#include "formations.h"
#include "handbook.h"

static void AddKnownSpecies(SpeciesId id) {
    if (XwCharacterDataMgr::GetLocalCharacter(id)) KnownSpecies::Instance->ids.insert(id);
}

// clang-format off
REPLIES(creature) {
    OnReplyFirst(ProtocolId::E_GET_CHARACTER_LIST_1401, [](const GetCardsSC& reply) {
        XwCharacterDataMgr::Instance->SetPbCharacterList(reply.cards);
        for (const Card& card : reply.cards) AddKnownSpecies(card.cardId);
    });
    OnReplyFirst([](const GetPetIllustrationsSC& reply) {
        for (const std::string& id : reply.petIds) AddKnownSpecies(SpeciesId(XwUtils::ParseInt(id)));
        for (const SpeciesId id : reply.caughtPetIds) AddKnownSpecies(id);  // other servers send these only for one area
    }, QUIET);
    // Not before the windows hear of a fight's end: its result, which opens then, shows what the team has learned.
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, [](const GetCardsSC& reply) {
        Messenger::Broadcast(XwMacro::PetTeam_ExpUpdate, reply.cards);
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
    OnReplyFirst(UpdateFormationCS::MESSAGE, &XwTeamsData::UpdateAllRealData, &XwTeamsData::ForgetCacheData);
}
// clang-format on

namespace {

// Receives the line-ups, which are texts with the ids of the creatures.
class Formations : public Component {
    void Created() override { OnReply(&Formations::OnFormations); }

    void OnFormations(const GetFormationsSC& reply) {
        for (const Formation& formation : reply.formations) {
            const Formationtype type = Formationinfo::FromServer(formation.type);
            if (type == Formationtype::MAX) continue;
            XwTeamsData::SetFormation(type, formation.info);
            if (type == Formationtype::FORMATION_PVE) Messenger::Broadcast(XwMacro::CST_UPDATE_TEAM_FORMATION);
            if (type == Formationtype::FORMATION_PVP_GULIDWAR) ChooseGuildDefender(formation);
        }
    }
    // If the player has never chosen a defender for the guild war, chooses one. At most once per run of the program.
    void ChooseGuildDefender(Formation formation) {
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
