// What requests take from the player and give to them. Each handler that takes or gives something has a row in DEALS.
// To add one, name the request and bring about the state in which the server accepts it:
//     {"a knack", PAYS, [](Owner& o) { return PetTalentUnlockCS{.cardId = o.creature, .pos = 1}; }},
// The tests find out the price by themselves.
#include <filesystem>
#include <fstream>
#include <regex>

#include "ActivityType.h"
#include "Battles.h"
#include "Bots.h"
#include "Chapters.h"
#include "ChatType.h"
#include "Creatures.h"
#include "Drops.h"
#include "FakeClock.h"
#include "Game.h"
#include "Guilds.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "ItemType.h"
#include "Limits.h"
#include "Lures.h"
#include "OldDoor.h"
#include "Payments.h"
#include "ProtocolId.h"
#include "Roof.h"
#include "SampleHouse.h"
#include "Tables.h"
#include "Tasks.h"
#include "TeamType.h"
#include "Test.h"
#include "TestClient.h"
#include "Trips.h"
#include "World.h"
#include "XwInstanceType.h"
#include "abilities.h"
#include "action_points.h"
#include "activity.h"
#include "areas.h"
#include "arena.h"
#include "backpack.h"
#include "balance_battle.h"
#include "battle_pass.h"
#include "catching_zone.h"
#include "chat.h"
#include "chests.h"
#include "closeness.h"
#include "closeness_tables.h"
#include "combined_moves.h"
#include "creature.h"
#include "creature_awakening.h"
#include "creature_growth.h"
#include "creature_moves.h"
#include "creature_personality.h"
#include "creature_pieces.h"
#include "creature_resets.h"
#include "creature_stones.h"
#include "daily_packs.h"
#include "daily_sign_in.h"
#include "deposit_treasure_lottery.h"
#include "effort_values.h"
#include "elf_center_root.h"
#include "equipment.h"
#include "errand.h"
#include "evolution.h"
#include "exchanges.h"
#include "four_masters.h"
#include "friends.h"
#include "game_session.h"
#include "gold.h"
#include "group_purchase.h"
#include "guild.h"
#include "guild_boss.h"
#include "guild_prayer.h"
#include "guild_shop.h"
#include "guild_skills.h"
#include "guild_tree.h"
#include "guild_war.h"
#include "handbook.h"
#include "home_land_boss.h"
#include "home_land_decoration.h"
#include "home_land_farm.h"
#include "home_land_houses.h"
#include "home_land_training.h"
#include "home_land_well.h"
#include "home_land_workshop.h"
#include "incense_lures.h"
#include "individual_values.h"
#include "invitations.h"
#include "item_shops.h"
#include "item_tables.h"
#include "items.h"
#include "items_root.h"
#include "knacks.h"
#include "legend_wishes.h"
#include "light_tower.h"
#include "long_stairs.h"
#include "mail.h"
#include "mall_catalogue.h"
#include "masters.h"
#include "merging.h"
#include "mines.h"
#include "miracle_store.h"
#include "mounts.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "nap_pavilions.h"
#include "npc_tables.h"
#include "old_door.h"
#include "online_gifts.h"
#include "patches.h"
#include "payment_orders.h"
#include "payment_rewards.h"
#include "peak_level.h"
#include "personality_root.h"
#include "pets_root.h"
#include "player_account.h"
#include "player_equipment.h"
#include "player_talents.h"
#include "point_shops.h"
#include "privilege_gifts.h"
#include "prize_wheels.h"
#include "property_root.h"
#include "rec_table.h"
#include "releasing.h"
#include "scene_players.h"
#include "scene_root.h"
#include "send_task_root.h"
#include "set_dew.h"
#include "seven_day_targets.h"
#include "skill_root.h"
#include "skins.h"
#include "species_tables.h"
#include "stage_activity.h"
#include "stamina.h"
#include "summon_hall.h"
#include "task.h"
#include "theme_creatures.h"
#include "tile_map.h"
#include "treasure_boxes.h"
#include "treasure_hunt.h"
#include "valley_for_two.h"
#include "vip.h"
#include "wild_encounters.h"

namespace {

struct Requests : std::vector<AnyRequest> {
    Requests() = default;
    template <class T>
    Requests(const T& request) : std::vector<AnyRequest>{request} {}
};
// Makes requests for each element of a list.
template <class List, class Make>
Requests Each(const List& list, const Make& make) {
    Requests all;
    for (const auto& element : list)
        for (const AnyRequest& request : Requests(make(element))) all.push_back(request);
    return all;
}
std::vector<int> UpTo(int last) {
    std::vector<int> numbers;
    for (int i = 1; i <= last; ++i) numbers.push_back(i);
    return numbers;
}
// For requests that are free at first.
Requests Repeat(int times, const AnyRequest& request) {
    return Each(UpTo(times), [&](int) { return request; });
}

const auto& Items() { return GetTable<XwLocalItemList>("items"); }
const auto& Pets() { return GetTable<XwLocalCharacterList>("pets"); }
const auto& Property() { return GetTable<XwPropertyInfo>("Property"); }
const auto& Scene() { return GetTable<XwLocalSceneInfo>("scene"); }
const auto& Center() { return GetTable<XwElfCenterInfo>("ElfCenter"); }
const auto& Rules() { return GetTable<XwPersonalityInfo>("Personality"); }
const auto& Errands() { return GetTable<XwSendInfo>("SendTask"); }

// What a player owns: amounts by item id. Creatures, and items with an id of their own, are listed by that id.
using Belongings = std::map<int64_t, int>;

Belongings Subtract(const Belongings& all, const Belongings& others) {  // only what remains
    Belongings rest;
    for (const auto& [what, count] : all) {
        const auto other = others.find(what);
        const int more = count - (other == others.end() ? 0 : other->second);
        if (more > 0) rest[what] = more;
    }
    return rest;
}

struct Outcome {
    Belongings paid, gained;
    std::string refusal;      // empty if the server accepted the request
    bool isAnswered = false;  // by a record with the request's id
    std::vector<int> messages;
};

// An advanced player who owns a lot of every item and a creature of each species.
struct Owner {
    Owner(TestServer& server, int seed) : server(server) {
        player.info.level = 60;
        player.vipLv = 5;
        player.items.clear();
        for (const XwLocalItemInfo& item : Items().m_itemList) {
            constexpr int SINGLE[] = {ItemType::E_BATTLE_EQUIPMENT, ItemType::E_P_STONE, ItemType::E_SUPER_PSTONE};
            if (item.m_type == ItemType::E_CARD || item.m_id == Player::EXPERIENCE) continue;
            if (std::ranges::count(SINGLE, int(item.m_type)))
                for (int i = 0; i < 3; ++i)
                    player.items.push_back({.itemId = item.m_id, .itemCount = 1, .id = server.NewId()});
            else player.items.push_back({.itemId = item.m_id, .itemCount = GetAmount(item)});
        }
        for (const XwLocalCharacterInfo& species : Pets().m_characterList) {
            player.cards.push_back(MakeCreature(server, species.m_id, 60));
            player.cards.back().awakenLevel = 6;
            if (species.m_id == Named::LEAFWRAP) creature = player.cards.back().id;
        }
        player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(creature) + ",0,0,0,0,0"}};
        player.Get<World>().area = Named::SOFT_SLOPE;
        EndStory(player);
        client.LogIn();
        GetDice(server).Seed(seed);
    }
    static int GetAmount(const XwLocalItemInfo& item) {  // leaves room for more
        constexpr int PLACES_FOR_CREATURES = 150;
        if (item.m_id == Player::CAPACITY) return PLACES_FOR_CREATURES;
        return item.m_maxAmount ? std::max(1, item.m_maxAmount / 2) : 50'000;
    }
    Card& GetCreature() { return *player.FindCard(creature); }

    std::vector<Frames::Record> Ask(const AnyRequest& request) { return client.Ask(request); }
    template <class T>
    T Get(const AnyRequest& request) {
        for (const Frames::Record& reply : Ask(request))
            if (reply.msgId == request.msgId && !reply.code) return rec::Decode<T>(reply.body);
        return {};
    }
    void Wait(double hours) { FakeClock::Set(time = time.AddSeconds(3600 * hours)); }
    void BeginFight(int kind, int opponent = 1) {
        BeginBattle(player, {.kind = kind, .opponent = opponent, .reward = {{.itemId = Player::GOLD, .itemCount = 5}}});
    }

    Belongings Count() const {
        Belongings all;
        for (const ItemMsg& item : std::as_const(player.items))
            if (item.itemId != Player::EXPERIENCE)
                all[GetId(item)] += item.itemCount + (item.stone ? item.stone->level : 0);
        for (const Card& card : std::as_const(player.cards)) all[card.id] = 1;
        return all;
    }
    void Limit(int64_t what, int count) {  // takes away what the player has beyond that
        for (ItemMsg& item : player.items)
            if (GetId(item) == what) item.itemCount = count;
        std::erase_if(player.items.Own(), [](const ItemMsg& item) { return item.itemCount < 1; });
        rec::List<Card> creatures = player.cards;
        if (!count && std::erase_if(creatures, [=](const Card& card) { return card.id == what; }))
            player.cards = Cards(creatures);
    }
    static int64_t GetId(const ItemMsg& item) { return item.id ? int64_t(item.id) : item.itemId; }

    Outcome Send(const AnyRequest& request) {
        Outcome outcome;
        const Belongings before = Count();
        for (const Frames::Record& reply : Ask(request)) {
            outcome.isAnswered |= reply.msgId == request.msgId;
            outcome.messages.push_back(reply.msgId);
            if (reply.code && outcome.refusal.empty()) outcome.refusal = rec::Decode<ErrSC>(reply.body).msg;
        }
        const Belongings after = Count();
        outcome.paid = Subtract(before, after);
        outcome.gained = Subtract(after, before);
        return outcome;
    }

    TestServer& server;
    DateTime time{2026, 5, 1, 12};
    FakeClock clock{time};
    Player& player = server.player;
    TestClient client{server, player};
    CreatureId creature;
};

StartRoughTrainingCS PutOnWorkbench() {
    return {.roughId = Property().m_RoughResearchList.at(0).m_roughId, .itemId = 1};
}
Player& MakeNeighbour(Owner& owner) {
    Player& neighbour = owner.server.GetPlayer("neighbour");
    owner.server.CreateAvatar(neighbour, "石榴", "VN2_Hero_Du");
    return neighbour;
}
void MakeFriend(Owner& owner) {
    owner.Ask(GetFriendListCS{});
    owner.player.Get<GetFriendListSC>().friendList = {
        {.friendId = Bots()[0].id, .friendInfo = Summary(Bots()[0]), .vitGainSurplus = 1}};
}
Guild& Join(Owner& owner) {
    Guild& guild = GetGuilds(owner.server).front();
    JoinGuild(owner.server, guild, owner.player.info.id);
    return guild;
}
void ClimbStairs(Owner& owner, int flights) {
    for (int i = 0; i < flights; ++i) {
        owner.BeginFight(XwInstanceType::E_CHAMPION, 110390015);
        owner.Ask(EndChampionBattleCS{.isWin = true});
    }
}
void Attract(Owner& owner) {
    owner.player.Get<Lure>() = {
        .grass = {301},
        .enemies = {{.id = 1, .enemyId = 120104103, .personalityId = 1, .petId = Named::BURRBALL, .level = 3}}};
}
rec::List<TaskData> GetTasks(Owner& owner) { return owner.Get<GetTaskListSC>(GetTaskListCS{}).taskList; }
rec::List<TaskData> FinishTasks(Owner& owner) {
    for (int kind = 0; kind < 200; ++kind) CountTask(owner.player, kind, 0, 1000);
    return GetTasks(owner);
}
// Sends a creature on each errand, and waits until all are back.
rec::List<SendTaskInfo> DoErrands(Owner& owner) {
    const auto errands = owner.Get<requestSendTaskInfoSC>(requestSendTaskInfoCS{}).sendTaskInfos;
    for (size_t i = 0; i < errands.size(); ++i)
        owner.Ask(startSendTaskCS{.sendTaskId = errands[i].sendTaskId, .cardIdList = {owner.player.cards[i].id}});
    owner.Wait(20);
    return errands;
}
void GoToTreasure(Owner& owner) {
    const UseTreasureInfoCS bean{.itemId = Errands().m_TreasureLevelList.at(1).m_itemId};  // always leads to a chest
    const int point = owner.Get<UseTreasureInfoSC>(bean).treasurePointPosId;
    for (const auto& place : Scene().m_treasureCntx->m_areaInfoList)
        if (place.m_pointId == point) owner.player.Get<World>().area = place.m_mapId;
}
void GrowPlants(Owner& owner, const Player& farmer) {
    GiveHouse(owner.server, 3, 1, farmer);
    for (House& house : AdvanceHouses(owner.server))
        if (house.GetId() == 301)
            for (House::Plot& plot : house.plots) {
                plot.open = true;
                plot.Sow(1, 1);
            }
}
ActivityState& GetState(Owner& owner, ActivityType type) {
    const auto activity =
        FindRow(owner.player.Get<GetActivityListSC>().activityList, &Activity::activityType, int(type));
    return *FindRow(owner.player.Get<GetActivityStateSC>().activityState, &ActivityState::activityId,
                    int(activity->activityId));
}
// Orders goods for real money, which the operator confirms.
VerifyOrderCS Order(Owner& owner, int goods) {
    const int64_t order = owner.Get<CreateOrderSC>(CreateOrderCS{.goodsId = goods}).orderId;
    owner.server.Get<Payments>().paid.insert(order);
    return {.orderId = order};
}

enum Kind {
    PAYS = 1,
    GETS = 2,
    TRADES = PAYS | GETS,
    AGAIN = 4,   // the same reward can be claimed several times
    PARTLY = 8,  // players who have less pay less
};
struct Deal {
    const char* name;
    int kind;
    // Brings about a state in which the server accepts at least one of the returned requests. The first one that takes
    // and gives what the row says is tested.
    std::function<Requests(Owner& o)> prepare;
    std::vector<int> including = {};  // items that must be among what is taken or given
    // Messages that the server must send in this order, since other clients don't ask for them as ours does.
    std::vector<int> messages = {};

    bool IsMet(const Outcome& outcome) const {
        const auto& [paid, gained, refusal, isAnswered, messages] = outcome;
        return !paid.empty() == bool(kind & PAYS) && !gained.empty() == bool(kind & GETS) &&
               std::ranges::all_of(including, [&](int item) { return paid.contains(item) || gained.contains(item); });
    }
};

const Deal DEALS[] = {
    // ---- Creatures
    {"an ability for a creature", PAYS,
     [](Owner& o) {
         return Each(Property().m_VnAbilityList, [&](const auto& ability) {
             return ActivateFeatureCS{.petId = o.creature, .featureId = ability.m_vnAbilityId};
         });
     }},
    {"room for a second ability", PAYS,
     [](Owner& o) {
         return Each(o.player.cards, [](const Card& card) { return UnlockSecondCharacteristicCS{.petId = card.id}; });
     }},
    {"a creature's next form", PAYS, [](Owner& o) { return CardEvolutionCS{.cardId = o.creature}; },
     {}, {CardEvolutionCS::MESSAGE, ProtocolId::E_GET_CHARACTER_LIST_1401}},
    {"power for a creature's last form", PAYS | PARTLY,
     [](Owner& o) {
         for (Card& card : o.player.cards) card.level = 100, card.star = 6, card.quality = 15;
         return Each(o.player.cards, [](const Card& card) {
             return EvolutionNodeUpgradeCS{.cardId = card.id, .nodeId = 1};
         });
     }},
    {"a step to a creature's next star", PAYS, [](Owner& o) { return CardUpStarCS{.cardId = o.creature}; }},
    {"equipment for a creature", PAYS,
     [](Owner& o) {
         return Each(Items().m_itemList, [&](const auto& item) {
             return PutOnEquipmentsCS{.cardId = o.creature, .info = std::to_string(item.m_id)};
         });
     }},
    {"a creature's next quality", PAYS,
     [](Owner& o) {
         for (int place = 0; place < 6; ++place)
             for (const XwLocalItemInfo& item : Items().m_itemList)
                 if (item.m_type == ItemType::E_EQUIPMENT)
                     o.Ask(PutOnEquipmentsCS{.cardId = o.creature,
                                             .info = std::string("0,0,0,0,0,").substr(0, size_t(2 * place)) +
                                                     std::to_string(item.m_id)});
         return CardUpQualityCS{.cardId = o.creature};
     }},
    {"stronger equipment", PAYS,
     [](Owner& o) {
         for (const XwLocalItemInfo& item : Items().m_itemList)
             if (item.m_type == ItemType::E_EQUIPMENT)
                 o.Ask(PutOnEquipmentsCS{.cardId = o.creature, .info = std::to_string(item.m_id)});
         return EquipmentOneKeyStrengthenCS{.cardId = o.creature};
     }},
    {"other talents of a creature", PAYS, [](Owner& o) { return CardResetIndividualAbilityCS{.cardId = o.creature}; }},
    {"a forgotten move", PAYS,
     [](Owner& o) {
         Card& card = o.GetCreature();
         card.skills.at(0).using_ = false;
         return CardStudySkillCS{.cardId = card.id, .studySkillId = card.skills[0].skillId};
     }},
    {"a move from a book", PAYS,
     [](Owner& o) {
         const int former = FindRow(o.GetCreature().skills, &Skill::using_, true)->skillId;
         return Each(Pets().m_characterStudySkillList, [&](const auto& book) {
             if (FindRow(Pets().m_characterGrowSkillList, &XwLocalCharacterGrowSkillInfo::m_skillId, book.m_skillId))
                 return Requests();  // some creatures learn it without a book
             return Requests(
                 CardStudySkillCS{.cardId = o.creature, .studySkillId = book.m_skillId, .replaceSkillId = former});
         });
     }},
    {"a stronger move", PAYS,
     [](Owner& o) {
         return Each(o.GetCreature().skills, [&](const Skill& move) {
             return CardUpSkillsCS{.cardId = o.creature, .skillIds = {move.skillId}};
         });
     }},
    {"training", PAYS,
     [](Owner& o) {
         o.Limit(Named::MIXED_RICE, 0);  // it replaces missing food
         return AddBaseStatCS{.cardId = o.creature, .add = {{.abilityType = 1, .value = 1}}};
     }},
    {"more training", PAYS,
     [](Owner& o) {
         o.Ask(AddBaseStatCS{.cardId = o.creature, .add = {{.abilityType = 1, .value = 1}}});
         for (Ability& effort : o.GetCreature().hardAbility) effort.value = 1000;
         return UnlockBaseStatCS{.cardId = o.creature, .abilityType = 1};
     }},
    {"forgetting a creature's training", TRADES,
     [](Owner& o) {
         o.Ask(AddBaseStatCS{.cardId = o.creature, .add = {{.abilityType = 1, .value = 9}}});
         return ResetBaseStatCS{.cardId = o.creature};
     }},
    {"taking back added stats", PAYS,
     [](Owner& o) {
         o.GetCreature().remainAbilityNum = 5;
         o.Ask(requestAbilityCS{.cardId = o.creature, .type = 1});
         return resetAbilityCS{.cardId = o.creature};
     }},
    {"a better great move", PAYS,
     [](Owner& o) {
         return Each(o.player.cards, [](const Card& card) { return ZSkillUpgradeCS{.petId = card.id}; });
     }},
    {"another effect of a great move", PAYS,
     [](Owner& o) {
         for (Card& card : o.player.cards) card.zSkillGrade = 100;
         return Each(GetTable<XwLocalSkillList>("skill").m_zMoveInfoList, [&](const auto& move) {
             return Each(move.m_buff, [&](int buff) {
                 return Each(o.player.cards, [&](const Card& card) {
                     return ZSkillChooseBuffCS{.petId = card.id, .skillGrade = move.m_skillGrade, .buffId = buff};
                 });
             });
         });
     }},
    {"a granted wish", GETS,
     [](Owner& o) {
         constexpr int GRANTED = 2;
         for (Card& card : o.player.cards) card.legendQuest = {{.questId = 1, .questStatu = GRANTED}};
         return getLegendQuestRewardCS{.cardId = o.creature, .legendQuestId = 1};
     }},
    {"food for a creature", PAYS,
     [](Owner& o) {
         o.GetCreature().level = 5;
         return Each(Items().m_itemList, [&](const auto& item) {
             return CardUpgradeCS{
                 .datalist = {{.cardId = o.creature, .usingItems = {{.itemId = item.m_id, .num = 1}}}}};
         });
     },
     {}, {ProtocolId::E_GET_CHARACTER_LIST_1401, CardUpgradeCS::MESSAGE}},
    {"medicine", PAYS,
     [](Owner& o) {
         o.GetCreature().hp = 1;
         return OpenItemMsgCS{.itemId = Named::DEWBERRY_JUICE, .itemCount = 1, .cardPId = o.creature};
     }},
    {"a fruit to carry", PAYS,
     [](Owner& o) {
         return Each(Items().m_itemList, [&](const auto& item) {
             if (item.m_type != ItemType::E_FRUIT) return Requests();
             return Requests(PutOnEquipmentCS{.cardId = o.creature, .medicineItemId = item.m_id});
         });
     }},
    {"a stone for a creature", PAYS,
     [](Owner& o) {
         return Each(o.player.items, [&](const ItemMsg& item) {
             return item.id ? Requests(SetPStoneSC{.petId = o.creature, .itemId = item.id, .index = 1}) : Requests();
         });
     }},
    {"breakfast", PAYS,
     [](Owner& o) {
         o.GetCreature().awakenLevel = 0;
         return Each(Items().m_itemList, [&](const auto& item) {
             return CardAwakenCS{.awakenCardId = o.creature, .items = {{item.m_id, 1}}};
         });
     }},
    {"a second awakening", PAYS,
     [](Owner& o) {
         for (Card& card : o.player.cards) card.level = 100, card.star = 6;
         return Each(o.player.cards, [](const Card& card) { return CardAwakenAgainCS{.cardId = card.id}; });
     }},
    {"another kind of breakfast", TRADES,
     [](Owner&) {
         return Each(Pets().m_awakenCrytalExpList, [](const auto& one) {
             return Each(Pets().m_awakenCrytalExpList, [&](const auto& other) {
                 return AwakenItemConversionCS{.awakenItemId = one.m_awakenCrystalExpId,
                                               .awakenItemNum = 1,
                                               .costItemId = other.m_awakenCrystalExpId};
             });
         });
     }},
    {"closeness", PAYS,
     [](Owner& o) {
         return Each(GetTable<XwLocalIntimacyInfo>("intimacy").m_intimacy, [&](const auto& node) {
             return AddIntimacyCS{.petId = o.creature, .nodeId = node.m_nodeId};
         });
     }},
    {"a place on a creature's scarf", PAYS, [](Owner& o) { return PetEmblemUpgradeCS{.cardId = o.creature}; }},
    {"thread for a grown creature", GETS,
     [](Owner& o) {
         o.GetCreature().level = 100;
         return EmblemListCS{};
     }},
    {"melted patches", GETS,
     [](Owner& o) {
         return Each(o.Get<EmblemListSC>(EmblemListCS{}).emblems, [](const Emblem& patch) {
             return PetEmblemSmeltCS{.items = {{.itemId = patch.itemId, .itemCount = 1, .id = patch.id}}};
         });
     }},
    {"a knack", PAYS, [](Owner& o) { return PetTalentUnlockCS{.cardId = o.creature, .pos = 1}; }},
    {"another knack", PAYS,
     [](Owner& o) {
         o.Ask(PetTalentUnlockCS{.cardId = o.creature, .pos = 1});
         return PetTalentRefineCS{.cardId = o.creature};
     }},
    {"a stronger combined move", PAYS,
     [](Owner&) {
         return Each(GetTable<XwLocalSkillList>("skill").m_combineSkillList,
                     [](const auto& pair) { return UpCombineSkillCS{.groupId = pair.m_groupId}; });
     }},
    {"another personality", PAYS,
     [](Owner& o) {
         return Each(o.player.cards, [&](const Card& card) {
             return VorlCharachterCS{.petId = o.creature, .vnCostIds = {card.id}};
         });
     },
     {Player::GOLD}},
    {"a merged creature", TRADES,
     [](Owner& o) {
         for (Card& card : o.player.cards) card.star = 6, card.quality = 15, card.awakenAgain = true;
         return Each(Pets().m_petmeltSys->m_meltInfoList, [&](const auto& recipe) {
             PetMeltOpCS request{.targetId = recipe.m_petId, .confirm = true};
             for (const SpeciesId species : recipe.m_meltPetMatList)
                 request.cardPIds.push_back(std::ranges::find(o.player.cards, species, &Card::cardId)->id);
             return request;
         });
     },
     {Player::GOLD}},
    {"a creature made of pieces", TRADES,
     [](Owner&) {
         return Each(Pets().m_characterList, [](const auto& species) {
             return FragmentSynthesisCS{.itemId = species.m_synthesisPropId};
         });
     }},
    {"a creature that is summoned", TRADES,
     [](Owner&) {
         return Each(Pets().m_characterList,
                     [](const auto& species) { return SummonCardCS{.cardModelId = species.m_id}; });
     }},
    {"a creature's new start", TRADES,
     [](Owner& o) {
         GetArrival(o.player, o.GetCreature()).level = 5;
         return CardResetCS{.cardPId = o.creature, .confirm = true};
     }},
    {"gifts of a released creature", TRADES,
     [](Owner& o) { return CardDecomposeCS{.usingCardIds = {o.player.cards.back().id}}; }},
    {"keepsakes of a released creature", TRADES,
     [](Owner& o) { return FragmentConvertCS{.cardPIds = {o.player.cards.back().id}}; }},
    {"what a creature has worn that was used up", TRADES,
     [](Owner& o) {
         for (Card& card : o.player.cards) card.equipments = {{.itemId = Named::MULBERRY, .pos = 1}};
         return Each(o.player.cards, [&](const Card& card) {
             return CardStrengthenCS{.cardId = o.creature, .usingCardIds = {card.id}};
         });
     }},
    {"the improvements of a used up creature's equipment", TRADES,
     [](Owner& o) {
         const auto piece = FindRow(Items().m_itemList, &XwLocalItemInfo::m_type, int(ItemType::E_EQUIPMENT));
         for (Card& card : o.player.cards)
             card.equipments = {{.itemId = piece->m_id, .strengthenLevel = 3, .pos = 1}};
         return Each(o.player.cards, [&](const Card& card) {
             return CardStrengthenCS{.cardId = o.creature, .usingCardIds = {card.id}};
         });
     },
     {Named::ORE}},
    {"rest for creatures", PAYS,
     [](Owner& o) {
         const AnyRequest rest(CardResumeCS{.cardId = {o.creature}});
         for (int i = 0; i < 5; ++i) o.Ask(rest);
         return rest;
     }},
    {"a bigger shed for gold", TRADES, [](Owner&) { return ExtendBakcsackCS{.type = 1, .costType = 1}; }},
    {"a bigger shed for dew", TRADES, [](Owner&) { return ExtendBakcsackCS{.type = 1, .costType = 2}; }},

    // ---- Items
    {"a stone taken apart", TRADES,
     [](Owner&) {
         return Each(Property().m_VnAbilityList, [](const auto& ability) {
             return DecomposeFeatureCS{.stoneItemId = ability.m_vnAbilityStoneId, .num = 1};
         });
     }},
    {"a stone put together", TRADES,
     [](Owner&) {
         return Each(Property().m_VnAbilityList, [](const auto& ability) {
             return SyntheticFeaturnCS{.stoneItemId = ability.m_vnAbilityStoneId};
         });
     }},
    {"a refined stone", TRADES,
     [](Owner&) {
         return ExtractFeatureStoneCS{
             .roughItemId = Property().m_RoughResearchList.at(0).m_roughId,
             .items = {{.itemId = Property().m_VnAbilityList.at(0).m_vnAbilityStoneId, .itemCount = 100}}};
     }},
    {"another place on the workbench", PAYS,
     [](Owner&) { return Each(UpTo(5), [](int place) { return UnlockRoughTrainingColumnCS{.itemId = place}; }); }},
    {"a stone to open", PAYS, [](Owner&) { return PutOnWorkbench(); }},
    {"opening a stone at once", PAYS,
     [](Owner& o) {
         o.Ask(PutOnWorkbench());
         return TrainingByTakeAShortcutCS{.itemId = 1};
     }},
    {"what was in a stone", GETS,
     [](Owner& o) {
         o.Ask(PutOnWorkbench());
         o.Wait(24);
         return GetFeatureStoneCS{.itemId = 1};
     }},
    {"tickets for the catching zone", TRADES,
     [](Owner&) { return AnyRequest(HuntingTicketBuyCS{.num = 1}); }},
    {"an opened item", TRADES,
     [](Owner&) {
         return Each(Items().m_itemList,
                     [](const auto& item) { return OpenItemMsgCS{.itemId = item.m_id, .itemCount = 1}; });
     }},
    {"a sack of training food", TRADES,
     [](Owner&) {
         return Each(Items().m_itemList, [](const auto& item) {
             return OpenItemBatchCS{.openItems = {{.itemId = item.m_id, .itemCount = 1}}};
         });
     }},
    {"a sold item", TRADES,
     [](Owner&) {
         return Each(Items().m_itemList,
                     [](const auto& item) { return SellItemCS{.itemId = item.m_id, .itemCount = 1}; });
     }},
    {"a sold piece", TRADES,
     [](Owner& o) {
         return Each(o.player.items, [](const ItemMsg& item) {
             return item.id ? Requests(SellItemCS{.itemPids = {item.id}}) : Requests();
         });
     }},
    {"a chest", TRADES,
     [](Owner&) {
         return Each(Items().m_itemList, [](const auto& item) { return OpenChest2CS{.chestId = item.m_id, .num = 1}; });
     }},
    {"a choice from a chest", TRADES,
     [](Owner& o) {
         return Each(Items().m_itemList, [&](const auto& item) {
             const bool isRandom = o.Send(OpenChest2CS{.chestId = item.m_id, .num = 1}).refusal.empty();
             return isRandom ? Requests()
                             : Each(UpTo(3), [&](int choices) {
                                   OpenChest2CS request{.chestId = item.m_id, .num = 1};
                                   for (int i = 0; i < choices; ++i) request.selectIndex.push_back(i);
                                   return request;
                               });
         });
     }},
    {"a forged item", TRADES,
     [](Owner&) {
         return Each(Items().m_forgingList,
                     [](const auto& recipe) { return StartForgingCS{.itemId = recipe.m_equipmentId}; });
     }},
    {"melted stones", TRADES,
     [](Owner& o) {
         MeltingPSC request;
         for (const ItemMsg& item : std::as_const(o.player.items))
             if (item.id && FindItem(item.itemId)->m_type == ItemType::E_P_STONE &&
                 int(request.itemid.size()) < Limits::STONES_TO_MELT)
                 request.itemid.push_back(item.id);
         return request;
     },
     {Player::GOLD}},
    {"a ground stone", TRADES,
     [](Owner& o) {
         return Each(o.player.items, [](const ItemMsg& item) {
             return item.id ? Requests(StrengthenPSC{.itemId = item.id}) : Requests();
         });
     }},
    {"moves from the study box", TRADES,
     [](Owner&) {
         return Each(Items().m_TreasureSys,
                     [](const auto& box) { return BuyTreasureCS{.treasureId = box.m_treasureId, .count = 1}; });
     },
     {}, {BuyTreasureCS::MESSAGE, GetPledgeMinCS::MESSAGE}},
    {"a smith's work", TRADES,
     [](Owner&) {
         return Each(Items().m_equipmentDecomposeList,
                     [](const auto& recipe) { return EquipmentForgingCS{.itemId = recipe.m_synthesisId}; });
     }},
    {"a smith's work that can fail", TRADES,
     [](Owner&) {
         return Each(Items().m_XwLocalForging,
                     [](const auto& recipe) { return EquipmentForgingCS{.itemId = recipe.m_forgingSuccess}; });
     }},
    {"a piece taken apart", TRADES,
     [](Owner& o) {
         return Each(o.player.items, [](const ItemMsg& item) {
             return item.id ? Requests(EquipmentDisComposCS{.itemPids = {item.id}}) : Requests();
         });
     }},
    {"a stronger piece", PAYS,
     [](Owner& o) {
         std::vector<ItemMsg> pieces;
         for (const ItemMsg& item : std::as_const(o.player.items))
             if (item.id && FindItem(item.itemId)->m_type == ItemType::E_BATTLE_EQUIPMENT) pieces.push_back(item);
         return Each(pieces, [&](const ItemMsg& one) {
             return Each(pieces, [&](const ItemMsg& other) {
                 return EquipmentStrengthen1CS{.itemPid = one.id, .materialItemPids = {other.id}};
             });
         });
     }},
    {"a book taken apart", TRADES,
     [](Owner&) {
         return Each(Items().m_itemList, [](const auto& item) {
             return TreasureDecomposeCS{.itemList = {{.itemId = item.m_id, .itemCount = 1}}};
         });
     }},
    {"a book for scraps", TRADES,
     [](Owner&) {
         return Each(Items().m_TreasureExchange,
                     [](const auto& rate) { return TreasureExchangeCS{.itemId = rate.m_exchangeItemId, .count = 1}; });
     }},
    {"other coins", TRADES,
     [](Owner&) {
         std::vector<XwLocalItemInfo> coins;
         for (const XwLocalItemInfo& item : Items().m_itemList)
             if (item.m_exchangeType) coins.push_back(item);
         return Each(coins, [&](const auto& one) {
             return Each(coins, [&](const auto& other) {
                 return CoinExchangeInfoCS{.exchangeType = one.m_exchangeType,
                                           .itemId = one.m_id,
                                           .targetItemId = other.m_id,
                                           .exchangeNum = 10};
             });
         });
     }},
    {"other pieces of creatures", TRADES,
     [](Owner&) {
         std::vector<int> pieces;
         for (const XwLocalItemInfo& item : Items().m_itemList)
             if (item.m_petFragmentType) pieces.push_back(item.m_id);
         return Each(pieces, [&](int piece) {
             return ItemRequestExchangeCS{.sItemId = pieces.at(0), .tItemId = piece};
         });
     },
     {}, {ProtocolId::E_UPDATE_BACKPACK_7002, ItemRequestExchangeCS::MESSAGE}},
    {"set dew in a tray", PAYS,
     [](Owner&) {
         return Each(Items().m_itemList,
                     [](const auto& item) { return ZCrystalPutOnCS{.itemId = item.m_id, .index = 1}; });
     }},
    {"set dew out of a tray", GETS,
     [](Owner& o) {
         for (const XwLocalItemInfo& item : Items().m_itemList)
             o.Ask(ZCrystalPutOnCS{.itemId = item.m_id, .index = 1});
         return ZCrystalUnloadCS{.type = 1, .index = 1};
     }},
    {"set dew made of splinters", TRADES,
     [](Owner&) {
         return Each(Items().m_itemList,
                     [](const auto& item) { return ZCrystalCompositeCS{.item = item.m_id, .num = 1}; });
     }},
    {"splinters of set dew", TRADES,
     [](Owner&) {
         return Each(Items().m_itemList,
                     [](const auto& item) { return ZCrystalResolveCS{.item = item.m_id, .num = 1}; });
     }},
    {"splinters of all small set dew", TRADES | PARTLY, [](Owner&) { return ZCrystalSmeltCS{.level = {1}}; }},
    {"a better bean", TRADES,
     [](Owner&) {
         return Each(Errands().m_TreasureLevelList,
                     [](const auto& bean) { return TreasureUpgradeCS{.itemId = bean.m_itemId}; });
     }},

    // ---- The player
    {"clothes", PAYS,
     [](Owner&) {
         return Each(Center().m_XwEquipmentSysData, [](const auto& piece) {
             return EquipmentCS{.type = 1, .equipmentId = piece.m_equipmentId};
         });
     }},
    {"better sewn clothes", PAYS,
     [](Owner& o) {
         const int piece = Center().m_XwEquipmentSysData.at(0).m_equipmentId;
         o.Ask(EquipmentCS{.type = 1, .equipmentId = piece});
         return EquipmentCS{.type = 3, .equipmentId = piece};
     }},
    {"other clothes, which return the former ones", TRADES,
     [](Owner& o) {
         const auto& pieces = Center().m_XwEquipmentSysData;
         o.Ask(EquipmentCS{.type = 1, .equipmentId = pieces.at(0).m_equipmentId});
         return Each(pieces,
                     [](const auto& piece) { return EquipmentCS{.type = 1, .equipmentId = piece.m_equipmentId}; });
     }},
    {"clothes made of others", TRADES,
     [](Owner&) {
         const auto& pieces = Center().m_XwEquipmentSysData;
         return Each(pieces, [](const auto& piece) {
             const int id = piece.m_equipmentId;
             return EquipmentExchangeCS{.equipmentIds = {id, id, id}};
         });
     }},
    {"another set of clothes", PAYS, [](Owner&) { return EquipmentPageCS{.page = 3}; }},
    {"another look", PAYS,
     [](Owner&) {
         return Each(Center().m_CharacterSkinList,
                     [](const auto& skin) { return ChangeSkinIdCS{.skinId = skin.m_SkinId}; });
     }},
    {"a talent of the player", PAYS,
     [](Owner&) {
         return Each(Property().m_PlayerSkillSysList, [](const auto& talent) {
             return Each(UpTo(2), [&](int) { return TalentsCS{.skillId = talent.m_playerSkillId}; });
         });
     }},
    {"a step up the roof", PAYS,
     [](Owner&) {
         return Each(Items().m_itemList, [](const auto& item) {
             return PeakUpCS{.usingItems = {{.itemId = item.m_id, .num = 1}}};
         });
     }},
    {"a reward on the roof", GETS,
     [](Owner& o) {
         o.player.Get<Roof>().level = 100;
         return PeakRewardCS{.index = 0};
     }},
    {"other points on the roof", PAYS, [](Owner&) { return PeakRestCS{}; }},
    {"another name", PAYS,
     [](Owner& o) {
         o.Ask(ResetNameCS{.resetName = "小满"});
         return ResetNameCS{.resetName = "小寒"};
     }},
    {"stamina", TRADES, [](Owner&) { return BugFatigueCS{}; }},
    {"action points", TRADES, [](Owner&) { return BugPowerCS{}; }, {}, {BugPowerCS::MESSAGE, GetBugPowerInfoSC::MESSAGE}},
    {"stamina that returns by itself", GETS,
     [](Owner& o) {
         o.Limit(Player::TIRED, 0);
         o.Ask(RecoverFatigueCS{});
         o.Wait(1);
         return RecoverFatigueCS{};
     }},
    {"a gift for a code", GETS, [](Owner&) { return SendCDKeyCS{.cdkey = "晚饭见"}; }},
    {"a mount", PAYS,
     [](Owner& o) {
         return Each(Rules().m_MountList, [&](const auto& mount) {
             return Each(o.player.cards, [&](const Card& card) {
                 return MountUnlockCS{.mountId = mount.m_mountId, .cardId = card.id};
             });
         });
     }},
    {"a grown mount", PAYS,
     [](Owner& o) {
         const int mount = Rules().m_MountList.at(0).m_mountId;
         o.player.Get<MountListSC>().mounts = {{.mountId = mount}};
         return MountUpgradeCS{.mountId = mount};
     },
     {}, {ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108}},
    {"light in the tower", PAYS,
     [](Owner&) { return AnyRequest(SetLightTowerCS{.buffId = 1}); }},
    {"a message to all servers, once the free ones are used up", PAYS,
     [](Owner& o) {
         const SendChatCS message{.chatStr = "喂", .chatType = ChatType::TO_ALL};
         for (int i = 0; i < 10; ++i) o.Ask(message);
         return message;
     }},
    {"a mail", GETS,
     [](Owner& o) {
         o.player.mails.push_back({.msgId = 7, .award_list = {{.itemId = Player::GOLD, .itemCount = 5}}});
         return GetMailExtCS{.msgId = 7};
     }},
    {"all mails", GETS,
     [](Owner& o) {
         o.player.mails.push_back({.msgId = 7, .award_list = {{.itemId = Player::GOLD, .itemCount = 5}}});
         return GetAllMainExtCS{};
     }},

    // ---- Friends
    {"stamina from a friend", GETS,
     [](Owner& o) {
         MakeFriend(o);
         return FriendVitGainCS{.friendId = Bots()[0].id};
     }},
    {"stamina from all friends", GETS,
     [](Owner& o) {
         MakeFriend(o);
         return FriendVitGainOneKeyCS{};
     }},
    {"favour for a greeting", GETS,
     [](Owner& o) {
         MakeFriend(o);
         return FriendGiveCS{.friendId = Bots()[0].id};
     }},
    {"a gift for a friend's code", GETS,
     [](Owner& o) {
         return InCodeCS{.code = "BELL" + std::to_string(MakeNeighbour(o).info.id)};
     }},
    {"a reward for an invited friend", GETS,
     [](Owner& o) {
         o.Ask(InvCodeCS{});
         InvReward& reward = o.player.Get<InvCodeSC>().info2.at(0);
         reward.state = 1;
         return GetInvRewardCS{.id = reward.id};
     }},

    // ---- Fights
    {"a bell for a wild creature", PAYS,
     [](Owner& o) {
         o.player.Get<Battles>().now = {.kind = XwInstanceType::E_TYPE_NORMAL,
                                        .enemies = {{.enemyId = 120104103, .petId = Named::BELLWHALE, .level = 90}}};
         return CatchPetCS{.itemId = Named::GRASS_BELL, .petId = Named::BELLWHALE, .hp = 9999};
     }},
    {"a look into the grass", PAYS, [](Owner&) { return EnemyAppearedCS{.grassId = 301}; }},
    {"a won fight in the grass", TRADES | PARTLY,
     [](Owner& o) {
         o.Ask(EnemyAppearedCS{.grassId = 301});
         return PassLevelCS{};
     },
     {}, {PassLevelCS::MESSAGE, UpdataItemMsgSC::MESSAGE}},
    {"another fight on the way", PAYS,
     [](Owner& o) {
         o.player.Get<Battles>().wins[Named::XIAO_MAN] = 1;
         return StartLevelCS{.levelId = Named::XIAO_MAN};
     }},
    {"a won fight on the way", GETS,
     [](Owner& o) {
         o.Ask(StartLevelCS{.levelId = Named::XIAO_MAN});
         return PassLevelCS{};
     }},
    {"a sweep along the way", TRADES,
     [](Owner& o) {
         o.player.Get<Battles>().wins[Named::XIAO_MAN] = 1;
         return StartWipeCS{.levelId = Named::XIAO_MAN, .n = 2};
     }},
    {"more fights on one day", PAYS,
     [](Owner&) {
         return Each(Scene().m_NpcList,
                     [](const auto& person) { return BuyLevelAttackTimesCS{.levelId = person.m_id}; });
     }},
    {"a chest for stars", GETS,
     [](Owner& o) {
         for (const XwLocalNpc& person : Scene().m_NpcList) Chapters::RecordWin(o.player, person, 3);
         return Each(Scene().m_VNAreaInfoList,
                     [](const auto& area) { return ReceiveChapterRewardCS{.chapterId = area.m_id, .step = 1}; });
     }},
    {"another fight with a master", PAYS,
     [](Owner& o) {
         const auto& masters = Rules().m_localFourKingInfoList;
         const auto fight = [](const auto& master) { return StartLevelCS{.levelId = master.m_levelList.at(0)}; };
         for (int free = 0; free < 2; ++free)
             for (const AnyRequest& request : Each(masters, fight)) o.Ask(request);
         return Each(masters, fight);
     },
     {Player::CRYSTAL, Player::ACTION_POINTS}},
    {"another master", PAYS, [](Owner&) { return Repeat(5, RefreshQuadrelRaidCS{}); }},
    {"a fight in the arena", GETS,
     [](Owner& o) {
         o.BeginFight(XwInstanceType::E_PVP, 5);
         return EndChallengeCS{.isWin = true};
     },
     {Named::ARENA_PASS, Player::GOLD}},
    {"the next arena fight without waiting", PAYS,
     [](Owner& o) {
         for (const auto& rival : o.Get<ChallengeTargetsSC>(ChallengeTargetsCS{}).targets) {
             o.Ask(StartChallengeCS{.targetId = rival.id});
             o.Ask(EndChallengeCS{.isWin = true});
         }
         return EndArenaRestCS{};
     }},
    {"a fight on the long stairs", GETS,
     [](Owner& o) {
         o.BeginFight(XwInstanceType::E_CHAMPION, 110390015);
         return EndChampionBattleCS{.isWin = true};
     }},
    {"a chest on the long stairs", GETS,
     [](Owner& o) {
         ClimbStairs(o, 15);
         return GetChampionChestsCS{.chestId = 1};
     }},
    {"a box on the long stairs", GETS,
     [](Owner& o) {
         ClimbStairs(o, 1);
         return ChampionOpenBoxCS{.boxId = 1};
     }},
    {"a sweep up the long stairs", TRADES, [](Owner&) { return ChampionSweepCS{}; }},
    {"the old door", PAYS,
     [](Owner&) {
         return Each(Property().m_KeyUpgradeList,
                     [](const auto& key) { return DogzTrialStartBattleCS{.itemId = key.m_keyId}; });
     }},
    {"a reward behind the old door", GETS,
     [](Owner& o) {
         o.player.Get<OldDoor>() = {.hasReward = true, .reward = {{.itemId = Player::GOLD, .itemCount = 5}}};
         return DogzTrialAwardCS{.type = 1};
     }},
    {"a better key for the old door", TRADES,
     [](Owner& o) {
         o.player.Get<OldDoor>().best = 100;
         return Each(UpTo(100), [](int floor) {
             return DogzTrialKeyCS{.itemId = Property().m_KeyUpgradeList.at(0).m_keyId, .floor = floor, .num = 1};
         });
     }},
    {"borrowed creatures", PAYS, [](Owner&) { return BuyBalanceBattleCS{}; }},
    {"other borrowed creatures", PAYS, [](Owner&) { return RefreshRandomCardListInfoCS{}; }},
    {"fights with borrowed creatures", GETS,
     [](Owner& o) {
         o.Ask(BuyBalanceBattleCS{});
         o.player.Get<BalanceBattleInfoSC>().info->winNum = 3;
         o.Ask(EndBalanceBattleCS{});
         return GetBalanceBattleRewardCS{};
     }},
    {"the catching zone", TRADES, [](Owner&) { return EnterSceneCS{.sceneId = Named::CATCHING_ZONE}; }},
    {"a whistle in the catching zone", PAYS,
     [](Owner& o) {
         o.player.Get<World>().area = Named::CATCHING_ZONE;
         return HuntingCallCS{};
     }},
    {"a won fight in the catching zone", GETS,
     [](Owner& o) {
         o.BeginFight(XwInstanceType::E_SAFARI_TYPE);
         return EndHuntingBattleCS{.isWin = true};
     }},
    {"incense", PAYS,
     [](Owner& o) {
         o.Ask(IncenseInfoCS{.infos = {{.grassId = 301}}});
         return IncenseUsingItemCS{.itemId = Named::LURE_INCENSE};
     }},
    {"driving away all attracted creatures", PAYS,
     [](Owner& o) {
         Attract(o);
         return IncenseKillAllCS{};
     }},
    {"catching all attracted creatures", TRADES,
     [](Owner& o) {
         Attract(o);
         o.Limit(Player::CRYSTAL, 0);  // players without a whistle pay with dew
         return IncenseCatchAllCS{};
     },
     {Named::GATHERING_WHISTLE, Named::GRASS_BELL}},
    {"a won fight in the valley for two", GETS,
     [](Owner& o) {
         o.BeginFight(XwInstanceType::E_PVE_DOUBLE, 110380001);
         return DoubleZoneChallengeFinishCS{.win = true};
     }},
    {"starting the valley for two again", PAYS, [](Owner&) { return Repeat(5, DoubleZoneRefreshCS{}); },
     {}, {DoubleZoneRefreshCS::MESSAGE, DoubleZoneInfoSC::MESSAGE}},
    {"a sweep through the valley for two", GETS,
     [](Owner& o) {
         o.player.Get<Valley>().maxDifficulty = 2;
         return DoubleZoneSweepCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1};
     }},
    {"the last chest in the valley for two", GETS,
     [](Owner& o) {
         o.player.Get<Valley>().passed = Valley::ALL_BEATEN;
         return DoubleZoneBoxRewardCS{.id = Named::VALLEY_FOR_TWO};
     }},

    // ---- Tasks and errands
    {"a finished task", GETS,
     [](Owner& o) {
         return Each(FinishTasks(o), [](const TaskData& task) { return CompleteTaskCS{.id = task.id}; });
     }},
    {"a reward for the day's tasks", GETS | AGAIN,
     [](Owner& o) {
         for (const TaskData& task : FinishTasks(o)) o.Ask(CompleteTaskCS{.id = task.id});
         return GetTaskTotalAwardCS{};
     }},
    {"a reward for achievements", GETS | AGAIN,
     [](Owner& o) {
         for (const TaskData& task : FinishTasks(o)) o.Ask(CompleteTaskCS{.id = task.id});
         return GetAchTotalAwardCS{};
     }},
    {"other notices", PAYS, [](Owner&) { return Repeat(9, RefreshOptionalTasksCS{}); }},
    {"a notice finished at once", TRADES,
     [](Owner& o) {
         for (const TaskData& task : GetTasks(o)) o.Ask(AcquireOptionalTaskCS{.index = task.id});
         return FastFinishOptionalTaskCS{};
     }},
    {"a finished notice", GETS,
     [](Owner& o) {
         for (const TaskData& task : GetTasks(o)) o.Ask(AcquireOptionalTaskCS{.index = task.id});
         FinishTasks(o);
         return CompleteOptionalTaskCS{};
     }},
    {"an errand", GETS,
     [](Owner& o) {
         return Each(DoErrands(o), [](const auto& errand) { return getSendTaskRewardCS{errand.sendTaskId}; });
     },
     {}, {getSendTaskRewardCS::MESSAGE, requestSendTaskInfoSC::MESSAGE}},
    {"another errand", PAYS,
     [](Owner& o) {
         o.Wait(12);  // until midnight
         const auto errands = DoErrands(o);
         for (const SendTaskInfo& errand : errands) o.Ask(getSendTaskRewardCS{errand.sendTaskId});
         return Each(errands, [](const auto& errand) { return refreshSendTaskCS{errand.sendTaskId}; });
     },
     {}, {refreshSendTaskCS::MESSAGE, requestSendTaskInfoSC::MESSAGE}},
    {"a bean that shows a treasure", PAYS, [](Owner&) { return UseTreasureInfoCS{.itemId = Named::TREASURE_BEAN}; }},
    {"finding a treasure at once", PAYS,
     [](Owner& o) {
         o.Ask(UseTreasureInfoCS{.itemId = Named::TREASURE_BEAN});
         return TreasureQuickCS{};
     }},
    {"a treasure", GETS,
     [](Owner& o) {
         GoToTreasure(o);
         return TreasureEventCS{};
     }},
    {"a box for several treasures", GETS,
     [](Owner& o) {
         for (int i = 0; i < Limits::FINDS_PER_BOX; ++i) {
             GoToTreasure(o);
             o.Ask(TreasureEventCS{});
             o.Wait(24);
         }
         return TreasureRewardBoxCS{};
     }},
    {"a robber at a treasure", GETS,
     [](Owner& o) {
         o.BeginFight(XwInstanceType::E_TREASURE_BATTLE);
         return TreasureFightResultCS{.isWin = true};
     }},
    {"a thing on the map", GETS,
     [](Owner& o) {
         for (const auto& area : Scene().m_VNAreaInfoList)
             if (const auto& things = GetMap(area.m_id).m_PickUpItemInfoList; !things.empty()) {
                 o.player.Get<World>().area = area.m_id;
                 return PickupItemCS{.id = things[0].m_id};
             }
         return PickupItemCS{};
     }},
    {"meeting all creatures of an area", GETS,
     [](Owner&) {
         return Each(Scene().m_VNAreaInfoList,
                     [](const auto& area) { return ReceiveAreaRewardCS{.sceneId = area.m_id}; });
     }},
    {"a collection of creatures", GETS,
     [](Owner&) {
         return Each(Pets().m_collectionSysList,
                     [](const auto& one) { return ReceiveIllustrationsRewardCS{.collectId = one.m_collectId}; });
     }},
    {"a nap", GETS, [](Owner&) { return ReceiveVorlCenterRewardCS{}; }},

    // ---- The mine
    {"another mineral", PAYS,
     [](Owner& o) {
         o.Ask(GetMinesCS{});
         return Repeat(5, RefreshMineralCS{.id = 1});
     }},
    {"other finds in a mine", PAYS,
     [](Owner& o) {
         o.Ask(GetMinesCS{});
         return Repeat(3, refreshMineItemCS{.id = 1});
     }},
    {"the yield of a mine", GETS,
     [](Owner& o) {
         const Mine mine = o.Get<GetMinesSC>(GetMinesCS{}).mine.at(0);
         o.Ask(BeginMinerCS{
             .id = mine.id, .mineCardsList = {o.player.cards.back().id}, .itemId = mine.itemIdList.at(0)});
         o.Wait(24);
         return StopMinerCS{.id = mine.id, .isGetAward = true};
     }},
    {"a raided mine", GETS,
     [](Owner& o) {
         o.Ask(MineLuckPlayerCS{});
         o.Ask(BobMineCS{.id = 1, .mainCardPIds = {o.creature}});
         return endMineChallengeCS{.isWin = true};
     },
     {}, {PassLevelSC::MESSAGE, endMineChallengeCS::MESSAGE}},

    // ---- The guild
    {"a guild", PAYS, [](Owner&) { return CreateAllianceCS{.name = "麦田", .notice = "来", .iconIndex = 1}; }},
    {"a lantern of the guild", TRADES,
     [](Owner& o) {
         Join(o);
         return AllianceBlessOnceCS{.type = 1};
     },
     {Named::JAM, MERIT}},
    {"a basket for lanterns", GETS,
     [](Owner& o) {
         Join(o).lanterns = 1000;
         return Each(Center().m_guildBuildingRewardData,
                     [](const auto& basket) { return AllianceBlessGetAwardCS{.awardId = basket.m_rewardId}; });
     }},
    {"water for the guild's tree", TRADES,
     [](Owner& o) {
         Join(o);
         return AllianceWateringCS{.useType = 1};
     }},
    {"manure for the guild's tree", TRADES,
     [](Owner& o) {
         Join(o);
         return AllianceWateringCS{.useType = 2};
     }},
    {"a fruit of the guild's tree", GETS,
     [](Owner& o) {
         constexpr int RIPE = 3;
         Guild& guild = Join(o);
         guild.treeStage = RIPE;
         guild.fruit = 5;
         return AllianceTreePickCS{};
     }},
    {"a skill of the guild", PAYS,
     [](Owner& o) {
         Join(o).level = 10;
         return GuildTrickUpgradeCS{.guildTrickId = 1};
     },
     {Named::JAM, Player::GOLD}},
    {"creatures for the guild", TRADES,
     [](Owner& o) {
         Join(o);
         return Each(o.player.cards, [](const Card& card) { return GuildPetDonateCS{.pIds = {card.id}}; });
     },
     {Named::JAM, MERIT},
     {GuildPetDonateCS::MESSAGE, GuildPetElementSC::MESSAGE}},
    {"creatures for the guild's notes", TRADES,
     [](Owner& o) {
         Join(o);
         o.Ask(HeartBeatCS{});  // brings the present notes
         return Each(o.player.cards, [](const Card& card) {
             return UpgradeAllianceResearchAttrCS{.attrId = 500400001, .usingIds = {card.id}};
         });
     },
     {MERIT}, {UpgradeAllianceResearchAttrCS::MESSAGE, AllianceResearchInfoSC::MESSAGE}},
    {"new goods in the guild's shop", PAYS,
     [](Owner& o) {
         Join(o);
         return RefreshAllianceShopCS{};
     },
     {}, {RefreshAllianceShopCS::MESSAGE, AllianceShopSC::MESSAGE}},
    {"a fight with a guild's boss", GETS | AGAIN,
     [](Owner& o) {
         Join(o).level = 10;
         return endAllianceFightCS{.dungeonId = Center().m_guildPveDataList.at(0).m_guildBossId, .isWin = true};
     },
     {Named::BELL_CHIPS, MERIT}},
    {"another fight with a guild's boss", PAYS,
     [](Owner& o) {
         Join(o).level = 10;
         return AllianceDungeonAddNumCS{.dungeonId = Center().m_guildPveDataList.at(0).m_guildBossId};
     }},
    {"a reward for the guild's war", GETS,
     [](Owner& o) {
         Join(o);
         o.Ask(StartGuildWarCS{.checkPointId = Named::SOFT_SLOPE});
         o.Ask(AddGuildWarRankInfoCS{.hurtNum = 1'000'000'000});
         o.Wait(0.75);
         return GetGuildWarRewardCS{.checkPointId = Named::SOFT_SLOPE};
     },
     {Player::GOLD, MERIT}},

    // ---- The home land
    {"tiles for a first visit in the home land", GETS, [](Owner&) { return GetHomelandAreasCS{}; }},
    {"a bid for a house", PAYS,
     [](Owner& o) {
         Resident& here = GetResident(o.player);
         here.areaId = 1;
         here.seen = Clock::UnixMs() + 1;  // later than in the valley
         return Each(UpTo(5), [](int house) {
             return HomelandHouseBidCS{.areaId = 1, .houseId = house, .price = 5000};
         });
     },
     {}, {HomelandHouseBidCS::MESSAGE, GetHomelandHouseBidInfoSC::MESSAGE}},
    {"a fight with the home land's boss", GETS,
     [](Owner& o) {
         o.BeginFight(XwInstanceType::E_HOMELAND_BOSS);
         return EndHomelandBossFightCS{.damageCount = 5};
     }},
    {"seeds", PAYS,
     [](Owner&) {
         return Each(Land().m_FarmPlantList,
                     [](const auto& plant) { return UnlockPlantCS{.plantId = plant.m_plantId}; });
     }},
    {"sowing", PAYS,
     [](Owner& o) {
         GiveHouse(o.server, 3, 1, o.player);
         return Each(UpTo(6), [](int field) { return BeginPlantCS{3, 1, field, 1}; });
     }},
    {"another field", PAYS,
     [](Owner& o) {
         GiveHouse(o.server, 3, 1, o.player);
         return Each(UpTo(9), [](int field) { return ExpandCS{3, 1, field}; });
     }},
    {"a harvest", GETS,
     [](Owner& o) {
         GrowPlants(o, o.player);
         return Each(UpTo(6), [](int field) { return GainAwardCS{3, 1, field}; });
     }},
    {"a taste of a neighbour's harvest", GETS,
     [](Owner& o) {
         GrowPlants(o, MakeNeighbour(o));
         return Each(UpTo(6), [](int field) { return StealVegCS{3, 1, field}; });
     },
     {}, {StealVegCS::MESSAGE, FarmOperateInfoSC::MESSAGE}},
    {"a cushion", PAYS,
     [](Owner& o) {
         GiveHouse(o.server, 3, 1, o.player);
         return Each(Land().m_TrainingRoomList, [](const auto& seat) {
             return UnLockTrainingSeatCS{.id = 301, .seatId = seat.m_trainingRoomId};
         });
     }},
    {"company for a neighbour's well", TRADES,
     [](Owner& o) {
         GiveHouse(o.server, 3, 1, MakeNeighbour(o));
         return WishingWellDonateCS{.id = 301, .petIds = {o.player.cards.back().id}};
     }},
    {"a draw from a well", GETS,
     [](Owner& o) {
         GiveHouse(o.server, 3, 1, o.player);
         GetResident(o.player).draws[301] = 1;
         return WishingWellLotteryCS{.id = 301};
     }},
    {"another job in the workshop", PAYS,
     [](Owner& o) {
         GiveHouse(o.server, 3, 1, o.player);
         return Repeat(5, WorkShopRefreshCS{.id = 301});
     },
     {}, {WorkShopRefreshCS::MESSAGE, WorkShopInfoSC::MESSAGE}},
    {"wages", GETS,
     [](Owner& o) {
         GiveHouse(o.server, 3, 1, o.player);
         o.Ask(WorkShopRefreshCS{.id = 301});
         o.Ask(AnyRequest(WorkShopHandleCS{.id = 301, .petIds = {o.player.cards.back().id}}));
         o.Wait(24);
         return WorkShopGetRewardCS{.id = 301};
     },
     {}, {WorkShopGetRewardCS::MESSAGE, UpdataItemMsgSC::MESSAGE, WorkShopInfoSC::MESSAGE}},
    {"furniture", PAYS,
     [](Owner&) {
         return Each(Land().m_homelandFurnitureData,
                     [](const auto& piece) { return UnlockDecorateCS{.decorateId = piece.furnitureId}; });
     }},

    // ---- Shops. Prices that change are tested in test_prices.cpp.
    {"goods of the traveller", TRADES,
     [](Owner& o) {
         return Each(o.Get<AdventurerShopSC>(AdventurerShopCS{}).itmes, [](const ShopItem& goods) {
             return AnyRequest(BuyItemCS{.id = goods.id, .num = 1});
         });
     }},
    {"goods of the pedlar", TRADES,
     [](Owner& o) {
         return Each(o.Get<BlackShopSC>(BlackShopCS{}).itmes,
                     [](const ShopItem& goods) { return BlackShopBuyItemCS{.id = goods.id}; });
     },
     {}, {BlackShopBuyItemCS::MESSAGE, BlackShopCS::MESSAGE}},
    {"goods of the champions' market", TRADES,
     [](Owner& o) {
         return Each(o.Get<ChampionShopSC>(ChampionShopCS{}).itmes,
                     [](const ShopItem& goods) { return ChampionShopBuyItemCS{.id = goods.id}; });
     },
     {}, {ChampionShopBuyItemCS::MESSAGE, ChampionShopCS::MESSAGE}},
    {"goods of the home land's shop", TRADES,
     [](Owner& o) {
         return Each(o.Get<HomesteadShopSC>(HomesteadShopCS{}).itmes,
                     [](const ShopItem& goods) { return HomesteadShopBuyItemCS{.itemId = goods.itemId, .num = 1}; });
     },
     {}, {HomesteadShopBuyItemCS::MESSAGE, HomesteadShopCS::MESSAGE}},
    {"goods of the guild's shop", TRADES,
     [](Owner& o) {
         Join(o);
         return Each(o.Get<AllianceShopSC>(AllianceShopCS{}).itmes,
                     [](const ShopItem& goods) { return AllianceShopBuyItemCS{.itemId = goods.itemId}; });
     }},
    {"goods of the lamp shop", TRADES,
     [](Owner& o) {
         const auto goods = o.Get<MiracleShopInfoSC>(MiracleShopInfoCS{}).items;
         return Each(UpTo(int(goods.size())), [&](int place) {
             return MiracleShopBuyItemCS{.itemId = goods[size_t(place - 1)].itemId, .index = place};
         });
     }},
    {"goods for summon points", TRADES,
     [](Owner& o) {
         return Each(o.Get<VipShopSC>(PointShopCS{}).itmes, [](const ShopItem& goods) {
             return AnyRequest(PointShopBuyCS{.id = goods.id, .num = 1});
         });
     }},
    {"rare goods for summon points", TRADES,
     [](Owner& o) {
         return Each(o.Get<VipShopSC>(RarePointShopCS{}).itmes, [](const ShopItem& goods) {
             return AnyRequest(RarePointShopBuyCS{.id = goods.id, .num = 1});
         });
     }},
    {"the creature for summon points", TRADES,
     [](Owner& o) {
         o.Ask(PointCreatureCS{});
         return AnyRequest(PointCreatureBuyCS{});
     }},
    {"new goods of the traveller", PAYS, [](Owner&) { return Repeat(2, RefreshAdventurerShopCS{}); }},
    {"new goods for VIPs", PAYS, [](Owner&) { return Repeat(2, RefreshVipShopCS{}); }},
    {"new goods for scrap", PAYS, [](Owner&) { return Repeat(2, RefreshZodiacShopCS{}); }},
    {"new goods in the arena", PAYS, [](Owner&) { return Repeat(2, RefreshArenaShopCS{}); }},
    {"new goods for sparring", PAYS, [](Owner&) { return Repeat(2, RefreshPvpShopCS{}); }},
    {"new goods in the home land", PAYS, [](Owner&) { return Repeat(2, RefreshHomesteadShopCS{}); }},
    {"new goods in the catching zone", PAYS, [](Owner&) { return Repeat(2, RefreshHuntingShopCS{}); }},
    {"gold", TRADES, [](Owner&) { return BuyGoldCS{}; }},
    {"more gold", TRADES,
     [](Owner& o) {
         return Each(o.player.Get<MallInfoSC>().pageList,
                     [](const auto& goods) { return BuyMoneyCS{.goodsId = goods.mallGoodsId}; });
     }},
    {"a bag for VIPs", TRADES,
     [](Owner& o) {
         return Each(o.player.Get<MallInfoSC>().vipGift,
                     [](const auto& bag) { return BuyVipGiftCS{.giftId = bag.vipGiftOrder}; });
     }},
    {"a present for VIPs", GETS, [](Owner&) { return VipGetAwardCS{.vipId = 1}; }},
    {"a spin at the lamp", GETS | AGAIN, [](Owner&) { return MiracleLotteryCS{}; }},
    {"dew for money", GETS,
     [](Owner& o) {
         o.server.Get<Payments>().isOpen = true;
         o.Ask(MallInfoCS{});
         constexpr int DEW = 2;
         return Order(o, FindRow(o.player.Get<MallInfoSC>().pageList, &MallPageModel::displayPage, DEW)->mallGoodsId);
     }},
    {"a secret box for money", GETS, [](Owner& o) { return Order(o, 200100061); },
     {}, {OrderFinishSC::MESSAGE, PrepaidSC::MESSAGE}},
    {"a group's bag", GETS,
     [](Owner& o) {
         o.Ask(Order(o, 200100041));
         return GetGroupGiftCS{};
     },
     {}, {GetGroupGiftCS::MESSAGE, ServerGiftInfoSC::MESSAGE}},
    {"a group's box", GETS,
     [](Owner& o) {
         o.Ask(Order(o, 200100041));
         return GetStageGiftSC{.index = 1};
     },
     {}, {GetStageGiftSC::MESSAGE, ServerGiftInfoSC::MESSAGE}},
    {"the newcomers' bag", GETS,
     [](Owner& o) {
         o.Ask(Order(o, 200100042));
         return GetPrivilegeGiftCS{};
     }},
    {"a gift for the first purchase", GETS,
     [](Owner& o) {
         o.player.Get<FristPayEventSC>().fristpay.at(0) = 0;
         return FristPayGetAwardCS{.index = 0};
     }},
    {"a gift for the week's purchases", GETS,
     [](Owner& o) {
         o.Ask(Order(o, 200100041));
         return AccPayGetAwardCS{.index = 0};
     }},
    {"a bag for a day's purchase", GETS,
     [](Owner& o) {
         o.Ask(Order(o, 200100041));
         return DdGiftPackCollectCS{.index = 0};
     }},
    {"a creature that passes through", GETS,
     [](Owner& o) {
         o.Ask(ThemespriteInfoCS{});
         Themesprite& chosen = o.player.Get<ThemespriteInfoSC>().themesprites.at(0);
         chosen.status = 1;
         return GetThemespriteCS{.petIndex = chosen.petId};
     }},
    {"a turn of the rebate wheel", GETS,
     [](Owner& o) {
         o.player.Get<RebatingRotaryTableSC>().items = {
             {.recharge = 600, .num = 1, .ratios = {{.index = 1, .rate = 2}}, .getIndex = 1}};
         return TurnRebatingRotaryTableCS{.recharge = 600};
     }},

    // ---- Bells
    {"a near creature", TRADES, [](Owner&) { return Repeat(9, SummonHeroCS{.mode = 2}); }},
    {"a far creature", TRADES,
     [](Owner& o) {
         o.Limit(Player::CRYSTAL, 0);  // players without a ticket pay with dew
         return Repeat(9, SummonHeroCS{.mode = 1});
     }},
    {"a far creature for dew", TRADES,
     [](Owner& o) {
         o.Limit(Named::SUMMON_TICKET, 0);
         return Repeat(9, SummonHeroCS{.mode = 1});
     }},
    {"ten far creatures", TRADES,
     [](Owner& o) {
         o.Limit(Player::CRYSTAL, 0);
         return SummonHeroTenCS{.mode = 1};
     },
     {Named::SUMMON_POINTS}},
    {"ten far creatures for dew", TRADES,
     [](Owner& o) {
         o.Limit(Named::SUMMON_TICKET, 0);
         return SummonHeroTenCS{.mode = 1};
     }},
    {"ten near creatures", TRADES, [](Owner&) { return SummonHeroTenCS{.mode = 2}; }},
    {"a thing that comes to a bell", TRADES,
     [](Owner&) { return Each(UpTo(9), [](int i) { return ItemLotteryCS{.mode = 1 + i % 3}; }); }},
    {"ten things that come to a bell", TRADES,
     [](Owner&) { return Each(UpTo(9), [](int i) { return ItemLotteryTenCS{.mode = 1 + i % 3}; }); }},

    // ---- Events
    {"the daily sign-in", GETS, [](Owner&) { return GetLoginAwardCS{}; }},
    {"a meal", GETS, [](Owner&) { return GetActivityAwardCS{.activityId = 4}; }},
    {"a reward for the player's level", GETS,
     [](Owner&) { return GetActivityAwardCS{.activityId = 2, .awardIndex = 1}; }},
    {"a month card's gift", GETS,
     [](Owner& o) {
         o.player.Get<MallInfoSC>().monthcard = 30;
         o.Ask(HeartBeatCS{});
         return GetActivityAwardCS{.activityId = GetState(o, ActivityType::E_MONTH_CARD).activityId};
     }},
    {"a gift for points", GETS,
     [](Owner& o) {
         ActivityState& state = GetState(o, ActivityType::E_RECHARGE_SCORE_EXCHANGE);
         state.ext = 6;
         return IntegrationExchangeCS{.activityId = state.activityId, .awardIndex = 1};
     }},
    {"a bag for VIPs that was bought", GETS,
     [](Owner& o) {
         GetState(o, ActivityType::E_VIP_CENTRE).awardState.at(0) = 1;
         return ReceiveVipGiftCS{.index = 1};
     }},
    {"a gift for staying", GETS,
     [](Owner& o) {
         for (int i = 0; i < 200; ++i) {
             o.Wait(20 / 3600.);
             o.Ask(HeartBeatCS{});
         }
         return GetOnlineGiftCS{.progress = o.Get<OnlineGiftInfoSC>(OnlineGiftInfoCS{}).progress};
     }},
    {"a reward for all players' creatures", GETS, [](Owner&) { return GetStageRewardCS{.index = 0, .type = 1}; }},
    {"a step of the season pass", GETS,
     [](Owner& o) {
         o.Ask(BattlePassInfoCS{});
         o.player.Get<BattlePassInfoSC>().info->rewards.at(0).state = 1;
         return GetBattlePassRewardsCS{};
     }},
    {"a draw from the ring", TRADES, [](Owner&) { return DepTreasureLotteryCS{.type = 1}; }},
    {"a turn of the lucky wheel", TRADES,
     [](Owner&) { return AnyRequest(TurntableCS{}); }},
    {"a task of the first week", GETS,
     [](Owner& o) {
         TaskData& task = o.player.Get<TargetActivityInfoSC>().tasks.at(0).tasks.at(0);
         task.progress = task.target;
         return TargetActivityGetTaskRewardCS{.taskId = task.id};
     }},
    {"the rewards of the first week", GETS,
     [](Owner& o) {
         TargetActivityInfoSC& info = o.player.Get<TargetActivityInfoSC>();
         info.date = 8;
         info.topRewardInfo->rewards.at(0).state = 1;
         return AnyRequest(TargetActivityGetRewardCS{});
     }},

    // Tested elsewhere: VisitNPCCS in test_quests.cpp, SelectRoleCS in test_creatures.cpp, TreasureShopCS in
    // test_prices.cpp
};

// Whether the list has all of these elements in this order, possibly with others between them.
bool Includes(const std::vector<int>& list, const std::vector<int>& elements) {
    auto next = elements.begin();
    for (const int element : list)
        if (next != elements.end() && *next == element) ++next;
    return next == elements.end();
}

std::string Describe(const Outcome& outcome) {
    if (!outcome.refusal.empty()) return "was refused: " + outcome.refusal;
    std::string all;
    for (const Belongings* const things : {&outcome.paid, &outcome.gained})
        for (const auto& [id, count] : *things) {
            const auto item = FindItem(int(id));
            all += (things == &outcome.paid ? ", -" : ", +") + std::to_string(count) + " " +
                   (item ? std::string(item->m_name) : "creature or piece");
        }
    return all.empty() ? "took and gave nothing" : "changed " + all.substr(2);
}

}  // namespace

TEST_MANY("Players pay the price of a request once, are refused without it, and get each reward once", DEALS,
          const Deal& deal) {
    constexpr int MAX_SEEDS = 10;      // some rewards are a matter of luck
    constexpr size_t MAX_OTHERS = 10;  // are printed
    int seed = 0;
    size_t choice = 0;
    Outcome rich;
    std::set<std::string> others;
    const auto isMet = [&] {
        TestServer server;
        Owner owner(server, seed);
        const Requests requests = deal.prepare(owner);
        for (choice = 0; choice < requests.size(); ++choice) {
            rich = owner.Send(requests[choice]);
            if (!deal.IsMet(rich)) {
                if (others.size() < MAX_OTHERS) others.insert(Describe(rich));
                continue;
            }
            CHECK(rich.isAnswered);  // or the window wouldn't show what has changed
            CHECK(Includes(rich.messages, deal.messages), rich.messages);
            if (!(deal.kind & (PAYS | AGAIN)))
                CHECK(owner.Send(requests[choice]).gained.empty(), "the reward can be claimed twice");
            return true;
        }
        return false;
    };
    while (!isMet())
        if (++seed == MAX_SEEDS) return CHECK(!"a request takes and gives what the row in DEALS says", others);
    const auto prepareAgain = [&](Owner& owner) {  // returns the request that was accepted
        const Requests requests = deal.prepare(owner);
        for (size_t i = 0; i < choice; ++i) owner.Ask(requests.at(i));
        owner.Ask(GetActionPowerCS{});
        owner.Ask(RecoverFatigueCS{});
        return requests.at(choice);
    };
    {  // The game must learn from the reply what has changed, wherever the reply contains it. Its destructor compares
       // it with the server.
        Game game;
        Owner owner(game.server, seed);
        const AnyRequest request = prepareAgain(owner);
        game.LogIn();
        game.server.movesReplies = true;
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
    }
    const auto sendWith = [&](const auto& limit) {  // in the same state, after taking something away
        TestServer server;
        Owner owner(server, seed);
        const AnyRequest request = prepareAgain(owner);
        limit(owner);
        return owner.Send(request);
    };
    if (!(deal.kind & PARTLY))
        for (const auto& [what, count] : rich.paid) {
            const Outcome poor = sendWith([&](Owner& owner) { owner.Limit(what, count - 1); });
            CHECK(!poor.refusal.empty() && poor.paid.empty() && poor.gained.empty(), Describe(poor), "without", what);
        }
    if (!(deal.kind & PAYS)) return;
    const Outcome exact = sendWith([&](Owner& owner) {
        for (const auto& [what, count] : rich.paid) owner.Limit(what, count);
    });
    CHECK(exact.paid == rich.paid, "with exactly the price, the request", Describe(exact));
}

// Finds the handlers in the sources: those that use a function that takes or gives something.
TEST("Every request that takes or gives something is in the list of costs and rewards") {
    namespace fs = std::filesystem;
    using Names = std::set<std::string>;
    const fs::path root = fs::read_symlink("/proc/self/exe").parent_path().parent_path();
    const auto read = [](const fs::path& path) {
        std::ifstream in(path);
        return std::string{std::istreambuf_iterator<char>(in), {}};
    };
    const auto find = [](const std::string& text, const std::string& pattern) {  // the first group of each match
        const std::regex regex(pattern);
        Names all;
        for (std::sregex_iterator match(text.begin(), text.end(), regex), end; match != end; ++match)
            all.insert((*match)[1]);
        return all;
    };
    constexpr const char* NAME = R"(\b([A-Za-z]\w*))";
    const Names listed = find(read(root / "tests/test_costs_and_rewards.cpp"), NAME);

    Names requests, found;
    for (const auto& [id, type] : TestServer().GetRequests()) requests.insert(ShortName(*type));

    for (const auto& file : fs::directory_iterator(root / "server/handlers")) {
        const std::string source = read(file.path());
        std::vector<std::pair<std::string, Names>> functions;  // first lines, and the names that the function uses
        for (size_t start = 0, end; start < source.size(); start = end) {
            for (end = source.find('\n', start); end < source.size(); end = source.find('\n', end + 1))
                if (std::isalpha(source[end + 1]) || source.compare(end + 1, 11, "    router.") == 0) break;
            end = std::min(end, source.size() - 1) + 1;
            const std::string function = source.substr(start, end - start);
            const size_t body = function.find("{\n");
            functions.emplace_back(function.substr(0, body),
                                   find(function.substr(body == function.npos ? 0 : body), NAME));
        }
        Names transfers{"Pay", "Trade", "Give", "Sell", "GiveCreature", "GiveWinReward"};
        const auto isTransfer = [&](const auto& function) {
            return std::ranges::any_of(function.second, [&](const auto& name) { return transfers.contains(name); });
        };
        for (size_t known = 0; std::exchange(known, transfers.size()) != transfers.size();)
            for (const auto& function : functions)
                if (isTransfer(function)) transfers.merge(find(function.first, R"(^\w.*\b(\w+)\(Session& session)"));
        for (const auto& function : functions)
            if (isTransfer(function)) found.merge(find(function.first, NAME));
    }
    for (const std::string& request : requests)
        CHECK(listed.contains(request) || !found.contains(request),
              request + " takes or gives something. Please add a row for it to DEALS");
    for (const char* const known : {"CardEvolutionCS", "BuyGoldCS"})
        CHECK(found.contains(known), known);  // otherwise this test doesn't find the handlers any more
}
