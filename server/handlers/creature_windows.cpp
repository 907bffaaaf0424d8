// Requests from the windows of creatures: names, locks, rests, summoning, bonds, and room for more creatures.
#include "AwakeningLevels.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Names.h"
#include "Privileges.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "backpack.h"
#include "bond_tables.h"
#include "bonds.h"
#include "creature.h"
#include "creature_pieces.h"
#include "formations.h"
#include "property_root.h"
#include "species_tables.h"

namespace {

constexpr int MAX_NAME_LENGTH = 8;

struct Rests {
    int taken = 0;  // today
    SAVED("rests", taken)
};

int& RestsToday(Player& player) { return player.Get<Rests>().taken; }

// Returns the price of the next rest in dew; 0 if it's free, -1 if there is none left today.
int GetRestPrice(Player& player) {
    const XwLocalVipPrivilegeData& allowed = GetPrivileges(player);
    const int paid = RestsToday(player) - allowed.m_vnRecoveryTimes + 1;
    if (paid <= 0) return 0;
    const auto price = FindPrices(paid);
    return price && paid <= allowed.m_vnExtraRecoveryTimes ? price->m_vnExtendRecoveryPrice : -1;
}

// Extends the shed, which limits how many creatures the player can own.
void ExtendShed(Session& session, const ExtendBakcsackCS& request) {
    enum { CREATURES = 1, FOR_GOLD = 1, FOR_CRYSTAL };
    static const auto s_steps = ReadXmlTable("vnStore");
    const int has = session.player.CountItem(Player::CAPACITY);
    const auto next = std::ranges::find_if(s_steps, [=](const auto& step) { return step.at("storeContent") > has; });
    const bool isKnown = request.type == CREATURES && (request.costType == FOR_GOLD || request.costType == FOR_CRYSTAL);
    if (next == s_steps.end() || !isKnown) return session.Error("铃棚挨着山，再搭就搭进石头里了。");
    const bool isForGold = request.costType == FOR_GOLD;
    if (!session.Trade({{isForGold ? Player::GOLD : Player::CRYSTAL,
                         next->at(isForGold ? "unlockGoldCost" : "unlockCrystalCost")}},
                       {{Player::CAPACITY, next->at("storeContent") - has}}, 1))
        return;
    session.Reply();
}

// ---- Bonds: bonuses for players who own all creatures of a group. The least developed creature determines the level.
using Bond = XwPetdexFettersData;
constexpr SpeciesId Bond::*MEMBERS[] = {&Bond::m_fettersPet_1, &Bond::m_fettersPet_2, &Bond::m_fettersPet_3,
                                        &Bond::m_fettersPet_4, &Bond::m_fettersPet_5};

// Returns what a bond level asks for: quality, stars or level. After the second awakening, creatures start again with
// few stars; the stars that they had before count if there were more.
int Measure(Player& player, const Card& card, int kind) {
    enum { QUALITY = 1, STARS };
    if (kind == QUALITY) return card.quality;
    if (kind != STARS) return card.level;
    const auto& first = player.Get<FirstStars>().cards;
    const auto noted = card.awakenAgain ? first.find(card.id) : first.end();
    return noted == first.end() ? card.star : std::max(card.star, noted->second.star);
}

const XwPropertyInfo& Property() { return GetTable<XwPropertyInfo>("Property"); }

using Species = XwLocalCharacterInfo;
// Whether a creature is of a species or has evolved from it. Both count for bonds.
bool IsOrWas(RowPtr<Species> is, RowPtr<Species> was) {
    return is && was && (is == was || (is->m_serise == was->m_serise && is->m_petRank > was->m_petRank));
}
std::vector<RowPtr<Species>> GetSpecies(const Player& player) {  // one per creature, in their order
    std::vector<RowPtr<Species>> all;
    for (const Card& card : player.cards) all.push_back(FindSpecies(card.cardId));
    return all;
}

FettersInfo GetBond(Player& player, const std::vector<RowPtr<Species>>& species, const Bond& bond) {
    FettersInfo info{.fettersId = bond.m_fettersId};
    int kind = 0;  // of the last level, since the first one may ask for nothing
    for (const auto& level : Property().m_PetdexFettersSysList)
        if (level.m_fettersId == bond.m_fettersId) kind = level.m_fettersType;
    const auto getWorth = [&](const Card& card) { return std::pair(Measure(player, card, kind), card.level); };
    std::vector<const Card*> members;
    for (const auto member : MEMBERS) {
        if (bond.*member <= 0) continue;
        const auto wanted = FindSpecies(bond.*member);
        const Card* best = nullptr;
        for (size_t i = 0; const Card& card : std::as_const(player).cards)
            if (IsOrWas(species[i++], wanted) && (!best || getWorth(card) > getWorth(*best))) best = &card;
        members.push_back(best);
        info.cardIds.push_back(best ? best->id : CreatureId());
    }
    if (std::ranges::count(members, nullptr)) return info;
    for (const auto& level : Property().m_PetdexFettersSysList)
        if (level.m_fettersId == bond.m_fettersId && level.m_fettersLv == info.fettersLv + 1 &&
            std::ranges::all_of(members, [&](const Card* card) {
                return Measure(player, *card, level.m_fettersType) >= level.m_fettersNumber;
            }))
            info.fettersLv = level.m_fettersLv;
    return info;
}

// Calls back for each active bond, with the row of its current level.
void ForEachBond(Player& player, const std::function<void(const FettersInfo&, const XwPetdexFettersSysData&)>& call) {
    const auto species = GetSpecies(player);
    for (const Bond& bond : Property().m_PetdexFettersList) {
        const FettersInfo info = player.info.level >= bond.m_uclockLv ? GetBond(player, species, bond) : FettersInfo{};
        for (const auto& level : Property().m_PetdexFettersSysList)
            if (info.fettersLv && level.m_fettersId == info.fettersId && level.m_fettersLv == info.fettersLv)
                call(info, level);
    }
}
bool IsPercent(const XwPetdexFettersSysData& level) { return level.m_fettersEffectCondition < 1; }

void AddBonds(Session& session, std::vector<Bonus>& all) {
    ForEachBond(session.player, [&](const FettersInfo&, const XwPetdexFettersSysData& level) {
        const float number = level.m_fettersEffectNumber;
        all.push_back({level.m_fettersEffectType, IsPercent(level) ? number / 100 : number, IsPercent(level),
                       level.m_petElement});
    });
}
const Bonuses s_bonds(&AddBonds);

void LetRest(Session& session, const CardResumeCS& request) {
    const int price = GetRestPrice(session.player);
    if (price < 0) return session.Error("今天歇够了。");
    if (price > 0 && !session.Pay(Player::CRYSTAL, price)) return;
    for (const CreatureId id : request.cardId)
        if (Card* card = session.player.FindCard(id)) Recover(*card);
    ++RestsToday(session.player);
    session.Reply();
}
void Rename(Session& session, const CardChangeNameCS& request) {
    Card* card = FindOwnCard(session, request.cardId);
    if (!card) return;
    const std::string& name = request.newName;
    if (!IsName(name) || Utf::Length(name) > MAX_NAME_LENGTH) return session.Error("这名字它听不懂。");
    const auto species = FindSpecies(card->cardId);
    card->name = species && species->m_name == name ? "" : name;  // empty: named after its species
    session.Reply(CardChangeNameSC{.cardId = card->id, .isChange = true, .name = card->name});
}
// Locks all of these creatures, or unlocks them if all are locked. Other clients show the same without waiting for the
// reply.
void LockOrUnlock(Session& session, const CardLockCS& request) {
    std::vector<Card*> cards;
    for (const CreatureId id : request.cardId)
        if (Card* card = session.player.FindCard(id)) cards.push_back(card);
    const bool areLocked = std::ranges::all_of(cards, &Card::locked);
    for (Card* card : cards) card->locked = !areLocked;
    session.Reply();
}
void Summon(Session& session, const SummonCardCS& request) {
    const auto species = FindSpecies(request.cardModelId);
    if (!species || species->m_summonItemId <= 0) return session.Error("它听不见。");
    if (!HasRoom(session) || !session.Pay(species->m_summonItemId, species->m_summonItemCount)) return;
    Card card = MakeCreature(session.server, species->m_id, 1);
    card.star = std::max(1, species->m_summonStar);
    GiveCreature(session, card);
    session.Reply();
}

void SendBonds(Session& session) {
    VorldexFettersInfoSC info;
    const auto species = GetSpecies(session.player);
    for (const Bond& bond : Property().m_PetdexFettersList) {
        auto& groups = info.vorldexFettersInfoList;
        auto group = std::ranges::find(groups, bond.m_petdexFettersId, &VorldexFettersInfoList::vorldexFettersId);
        if (group == groups.end()) {
            groups.push_back({.vorldexFettersId = bond.m_petdexFettersId,
                              .lock = session.player.info.level >= bond.m_uclockLv ? 1 : 0});
            group = groups.end() - 1;
        }
        group->FettersInfos.push_back(GetBond(session.player, species, bond));
    }
    session.Reply(info);
}
void SendBondEffects(Session& session) {
    VorldexFettersAttrSC sum;
    ForEachBond(session.player, [&](const FettersInfo&, const XwPetdexFettersSysData& level) {
        const float more = level.m_fettersEffectNumber - (IsPercent(level) ? 100 : 0);
        auto& gains = sum.vorldexFettersAttr;
        const auto same = std::ranges::find_if(gains, [&](const VorldexFettersAttr& gain) {
            return gain.addType == level.m_fettersEffectType && gain.vorlElement == level.m_petElement;
        });
        if (same != gains.end()) same->addValue += more;
        else
            gains.push_back(
                {.addType = level.m_fettersEffectType, .vorlElement = level.m_petElement, .addValue = more});
    });
    std::vector<Bonus> bonds;
    AddBonds(session, bonds);
    for (const Card* card : session.player.GetTeam()) sum.FightingCapacity += float(GetBonusPower(bonds, *card));
    session.Reply(sum);
}

}  // namespace

SERVER_HANDLERS(creature_windows) {
    router.OnNewDay([](Session& session, int) { RestsToday(session.player) = 0; });
    router.PushOnChange<CardDataSC>([](Session& session) {
        CardDataSC& today = session.player.Get<CardDataSC>();
        today.resumeTimes = RestsToday(session.player);
        return today;
    });
    router.On(&LetRest);
    router.On(&Rename);
    router.On(&LockOrUnlock);
    router.On(&Summon);
    router.On(&ExtendShed);
    router.On<EasyShuttleOfExitFormationCS>([](Session& session, const EasyShuttleOfExitFormationCS& request) {
        if (CallBack(session, request.petId)) session.Reply();
    });

    router.PushOnChange<VorldexAllCardIdSC>([](Session& session) {
        VorldexAllCardIdSC members;
        ForEachBond(session.player, [&](const FettersInfo& bond, const XwPetdexFettersSysData&) {
            members.cardIds.insert(members.cardIds.end(), bond.cardIds.begin(), bond.cardIds.end());
        });
        return members;
    });
    router.On<VorldexFettersInfoCS>(&SendBonds);
    router.On<VorldexFettersAttrCS>(&SendBondEffects);
}
