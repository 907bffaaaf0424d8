// Changes the player's creatures and teams as the player's own requests have. No server sends which creatures a request
// has used up. Other servers also leave simple changes to the client, such as experience from food or a saved team.
// These are passed on as if the server had sent them. This can't be left to the window that sent the request, as it may
// be closed by then.
#include "OwnChanges.h"

#include "CreatureFood.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "ProtocolId.h"
#include "Replies.h"
#include "XwCharacterDataMgr.h"
#include "XwProtocol.h"
#include "XwSingleton.h"
#include "XwTeamsData.h"
#include "XwUIExpPotionSlot.h"
#include "closeness.h"
#include "creature_awakening.h"
#include "creature_growth.h"
#include "creature_moves.h"
#include "creature_personality.h"
#include "creature_stones.h"
#include "equipment.h"
#include "formations.h"
#include "guild_science.h"
#include "guild_skills.h"
#include "guild_task.h"
#include "home_land_well.h"
#include "merging.h"
#include "releasing.h"

namespace {

using Mgr = XwCharacterDataMgr;

std::vector<CardPtr> s_usedUp;  // by the latest request that has used up any
Card s_dressed;                 // as the latest RequestDressing() has described it; empty once the server has answered
const Singletons::ResetAtLogin s_reset(s_usedUp, s_dressed);

template <class T>
void PassOn(int msgId, const T& record) {
    const RspMsgCntx message{.msgType = msgId, .cmd = rec::Encode(record)};
    for (const auto channel : {Replies::HTTP_FIRST, Replies::HTTP}) Replies::Dispatch(channel, message);
}

// Whether the server has sent the creature with the reply that is being handled.
bool IsSent(CreatureId id) {
    return std::ranges::any_of(HttpMgr::GetReply(), [=](const RspMsgCntx& record) {
        const bool isList = record.msgType == ProtocolId::E_GET_CHARACTER_LIST_1401 ||
                            record.msgType == ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108;
        return isList && !record.code && FindRow(record.Read<GetCardsSC>().cards, &Card::id, id);
    });
}
bool AreTeamsSent() {
    return std::ranges::count(HttpMgr::GetReply(), int(GetFormationsSC::MESSAGE), &RspMsgCntx::msgType) > 0;
}

// Calls `change` with a copy of the creature, and passes on the copy. No-op if the server has sent the creature.
template <class F>
void Edit(CreatureId id, const F& change) {
    const CardPtr card = Mgr::GetPbCard(id);
    if (!card || IsSent(id)) return;
    GetCardsSC changed{.cards = {*card}};
    change(changed.cards[0]);
    PassOn(ProtocolId::E_GET_CHARACTER_LIST_1401, changed);
}

class OwnChanges : public Component {
    void Created() override {
        Messenger::AddListener(XwMacro::CST_NETWORK_CMD_GLOBAL, this, &OwnChanges::OnRecord);
        OnReply(&OwnChanges::OnAwaken, QUIET);
        Follow<CardUpgradeCS>();
        Follow<CardStrengthenCS>();
        Follow<CardUpSkillsCS>();
        Follow<SwapSkillOrderCS>();
        Follow<VorlCharachterClearCS>();
        Follow<VorlLaidUpCS>();
        Follow<UpdateFormationCS>();
        for (const int request : {PutOnEquipmentCS::MESSAGE, PutOnEquipmentsCS::MESSAGE,
                                  EquipmentOneKeyStrengthenCS::MESSAGE, SetPStoneSC::MESSAGE})
            OnReply(request, &OwnChanges::OnDressed, QUIET);
    }

    // ---- Creatures that a request has used up

    template <rec::Message T>
    void RemoveUsedUp(const RspMsgCntx& answer, rec::List<CreatureId> T::*who) {
        const auto asked = answer.msgType == T::MESSAGE ? GetAccepted<T>(answer) : std::nullopt;
        if (!asked) return;
        s_usedUp.clear();
        for (const CreatureId id : (*asked).*who) {
            if (const CardPtr card = Mgr::GetPbCard(id)) s_usedUp.push_back(card);
            Mgr::RemovePbCard(id);
        }
    }
    void OnRecord(const RspMsgCntx& answer) {
        RemoveUsedUp(answer, &CardDecomposeCS::usingCardIds);
        RemoveUsedUp(answer, &CardStrengthenCS::usingCardIds);
        RemoveUsedUp(answer, &CardAwakenCS::usingCardIds);
        RemoveUsedUp(answer, &FragmentConvertCS::cardPIds);
        RemoveUsedUp(answer, &PetMeltOpCS::cardPIds);
        RemoveUsedUp(answer, &VorlCharachterCS::vnCostIds);
        RemoveUsedUp(answer, &GuildPetDonateCS::pIds);
        RemoveUsedUp(answer, &SubmitAllianceTaskCS::usingIds);
        RemoveUsedUp(answer, &UpgradeAllianceResearchAttrCS::usingIds);
        RemoveUsedUp(answer, &WishingWellDonateCS::petIds);
    }

    // ---- Changes that other servers don't send

    template <rec::Message T>
    void Follow() {
        OnReply(T::MESSAGE, &OwnChanges::OnAnswer<T>, QUIET);
    }
    template <rec::Message T>
    void OnAnswer(const RspMsgCntx& answer) {
        if (const auto asked = GetAccepted<T>(answer)) Apply(*asked);
    }

    void Apply(const CardUpgradeCS& meals) {
        std::map<CreatureId, int> experience;  // by creature
        for (const CardUpgradeData& meal : meals.datalist)
            for (const CardUpgradeUsingItem& food : meal.usingItems)
                experience[meal.cardId] += XwUIExpPotionSlot::GetExperience(food.itemId) * food.num;
        for (const auto& [id, gained] : experience) Edit(id, [&](Card& card) { Mgr::LevelUp(card, gained); });
    }
    void Apply(const CardStrengthenCS& meal) {
        int experience = 0;
        for (const CardPtr& eaten : s_usedUp) experience += CreatureFood{*Mgr::m_data}.GetImproveExp(*eaten);
        Edit(meal.cardId, [=](Card& card) { Mgr::ImproveLvUp(card, experience); });
    }
    void OnAwaken(const CardAwakenSC& reply) {
        Edit(reply.awakenCardId, [&](Card& card) {
            card.awakenLevel = reply.awakenLv;
            card.awakenExp = reply.awakenExp;
        });
    }
    void Apply(const CardUpSkillsCS& practised) {
        Edit(practised.cardId, [&](Card& card) {
            for (Skill& move : card.skills)
                if (std::ranges::count(practised.skillIds, move.skillId)) move.level = std::max(1, int(move.level)) + 1;
        });
    }
    void Apply(const SwapSkillOrderCS& sorted) {
        Edit(sorted.cardId, [&](Card& card) {
            for (Skill& skill : card.skills) {
                const auto place = std::ranges::find(sorted.skillId, skill.skillId);
                if (place != sorted.skillId.end()) skill.order = int(place - sorted.skillId.begin()) + 1;
            }
        });
    }

    void Apply(const VorlCharachterClearCS& accepted) {
        Edit(accepted.petId, [](Card& card) { card.personalityId = std::exchange(card.personalityFlushId, 0); });
    }
    void Apply(const VorlLaidUpCS& declined) {
        Edit(declined.petId, [](Card& card) { card.personalityFlushId = 0; });
    }
    void OnDressed(const RspMsgCntx& answer) {
        const Card dressed = std::exchange(s_dressed, {});
        if (answer.code || (answer.msgType == SetPStoneCS::MESSAGE && answer.Read<SetPStoneCS>().state)) return;
        Edit(dressed.id, [&](Card& card) {
            card.equipments = dressed.equipments;
            card.pStones = dressed.pStones;
        });
    }

    void Apply(const UpdateFormationCS& saved) {
        if (AreTeamsSent()) return;
        const bool isArena = FindRow(saved.formations, &Formation::type, int(TeamType::E_TYPE_PVP)) != nullptr;
        PassOn(GetFormationsSC::MESSAGE,
               GetFormationsSC{
                   .formations = saved.formations,
                   .usePVEFormation = isArena ? saved.usePVEFormation : XwTeamsData::Instance->m_isUsePveFormation});
    }

    XW_TEMPLATE(OwnChanges, Component)
};
REPLIES_OF(OwnChanges)

}  // namespace

void RequestDressing(const AnyRequest& request, const Card& dressed) {
    s_dressed = dressed;
    HttpMgr::HttpCmdWaitingRequest(request);
}
