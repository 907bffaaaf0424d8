// Plays four weeks of one player, from the first creature on. Every day the player does all that the valley offers and
// spends what they earn. `./test weeks` prints a line per day, and at the end how each feature went. DAYS=3 makes it
// shorter, SEED=9 changes the random values.
//
// A chore is what the player does with one feature on each day. It doesn't check prices or conditions: the server
// refuses what isn't possible.
#include <cstdio>
#include <ctime>
#include <filesystem>

#include "Days.h"
#include "ItemType.h"
#include "NpcType.h"
#include "PlayerLevels.h"
#include "Shops.h"
#include "Weeks.h"
#include "XwInstanceItem.h"
#include "abilities.h"
#include "activity.h"
#include "arena.h"
#include "backpack.h"
#include "badge_tables.h"
#include "badges.h"
#include "battle_pass.h"
#include "bench_tables.h"
#include "benches.h"
#include "bonds.h"
#include "chat.h"
#include "closeness.h"
#include "closeness_tables.h"
#include "creature_awakening.h"
#include "creature_comments.h"
#include "creature_growth.h"
#include "creature_moves.h"
#include "creature_personality.h"
#include "creature_pieces.h"
#include "creature_resets.h"
#include "creature_stones.h"
#include "daily_sign_in.h"
#include "deposit_treasure_lottery.h"
#include "effort_values.h"
#include "elf_center_root.h"
#include "equipment.h"
#include "evolution.h"
#include "feature_opening.h"
#include "feature_opening_tables.h"
#include "friends.h"
#include "guild.h"
#include "guild_boss.h"
#include "guild_prayer.h"
#include "guild_rankings.h"
#include "guild_shop.h"
#include "guild_skills.h"
#include "guild_tree.h"
#include "guild_war.h"
#include "handbook.h"
#include "home_land_boss.h"
#include "home_land_houses.h"
#include "home_land_training.h"
#include "home_land_well.h"
#include "home_land_workshop.h"
#include "individual_values.h"
#include "knacks.h"
#include "merging.h"
#include "merging_tables.h"
#include "miracle_store.h"
#include "mount_tables.h"
#include "mounts.h"
#include "move_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_tasks.h"
#include "nap_pavilions.h"
#include "online_gifts.h"
#include "patches.h"
#include "peak_level.h"
#include "personality_root.h"
#include "player_equipment.h"
#include "player_talents.h"
#include "point_shops.h"
#include "prize_wheels.h"
#include "property_root.h"
#include "rankings.h"
#include "releasing.h"
#include "seven_day_targets.h"
#include "skill_root.h"
#include "skins.h"
#include "stage_activity.h"
#include "summon_hall.h"
#include "treasure_boxes.h"
#include "tutorials.h"

namespace {

// Makes and puts on all six pieces of equipment, as far as there is cloth. The quality can only rise with all six.
void Equip(Weeks& w, CreatureId id) {
    for (const XwLocalItemInfo& piece : Weeks::Items()) {
        const Card* card = w.server.player.FindCard(id);
        if (!card || piece.m_type != ItemType::E_EQUIPMENT ||
            std::ranges::count(card->equipments, piece.m_id, &Equipment::itemId))
            continue;
        if (w.me.CountItem(piece.m_id) || w.Ask(StartForgingCS{piece.m_id}))
            w.Ask(PutOnEquipmentCS{.cardId = id, .medicineItemId = piece.m_id});
    }
}

constexpr int FREE_PLACES = 15;  // places for creatures that are kept free for new ones

template <class Request>
void ForTeam(Weeks& w, Request request = {}) {
    for (const CreatureId card : w.Team()) {
        request.cardId = card;
        w.Use(request);
    }
}

const Chore HOME_CHORES[] = {
    // ---- From the start
    {ALWAYS, "letters",
     [](Weeks& w) {
         if (std::ranges::any_of(w.me.mails, [](const MailMsg& mail) { return !mail.award_list.empty(); }))
             w.Use(GetAllMainExtCS{});
     }},
    {ALWAYS, "sign-in", [](Weeks& w) { w.Use(GetLoginAwardCS{}); }, true},
    {ALWAYS, "story",
     [](Weeks& w) {
         constexpr int STEPS_PER_DAY = 8;
         for (int i = 0; i < STEPS_PER_DAY; ++i) {
             w.Follow({Weeks::MAIN});
             w.LineUp();
         }
     }},
    {ALWAYS, "grass",
     [](Weeks& w) {
         w.LookInGrass(20);
         w.LineUp();
     },
     true},
    {ALWAYS, "side tasks", [](Weeks& w) { w.Follow({Weeks::SIDE}); }},
    {ALWAYS, "food",
     [](Weeks& w) {
         const int kept = w.records["重来"].times ? 0 : 1;
         for (const auto& item : Weeks::Items())
             for (const CreatureId card : w.Team())
                 if (const int count = item.m_type == ItemType::E_EXP_POTION ? w.me.CountItem(item.m_id) - kept : 0;
                     count > 0)
                     w.Use(CardUpgradeCS{
                         .datalist = {{.cardId = card, .usingItems = {{.itemId = item.m_id, .num = count}}}}});
     }},
    {ALWAYS, "nap",
     [](Weeks& w) {  // gives an item or a buff; Use() wouldn't notice a buff
         if (w.Ask(ReceiveVorlCenterRewardCS{})) w.CountSuccess();
     }},
    {ALWAYS, "staying",
     [](Weeks& w) {
         constexpr int SILENCE = 50;  // seconds; the server takes players who are silent for longer as offline
         auto gift = w.Get<OnlineGiftInfoSC>(OnlineGiftInfoCS{});
         for (int i = 0; i < 2 && !gift.isOverToday; ++i) {
             for (int left = gift.timeRemaining; left > 0; left -= SILENCE) {
                 w.Pass(SILENCE / 3600.);
                 w.Poll();
             }
             if (!w.Use(GetOnlineGiftCS{.progress = gift.progress})) return;
             gift = *w.answer.Read<GetOnlineGiftSC>().next;
         }
     },
     true},
    {SystemType::E_PACKSACK, "",
     [](Weeks& w) {
         for (const ItemMsg& item : rec::List<ItemMsg>(w.me.items)) {
             const auto row = Weeks::Item(item.itemId);
             if (row && (row->m_type == ItemType::E_CHEST || row->m_type == ItemType::E_CONSUMABLE_ITEM) &&
                 item.itemCount > 0)
                 w.Use(OpenItemMsgCS{.itemId = item.itemId, .itemCount = 1});
             if (row && row->m_type == ItemType::E_EFFORT_VALUE)
                 w.Use(OpenItemBatchCS{.openItems = {{item.itemId, item.itemCount}}});
         }
     }},
    // ---- Tasks
    {SystemType::E_BOUNTY_MISSION, "",
     [](Weeks& w) {
         for (const TaskData& task : w.Tasks({Weeks::BOUNTY}))
             if (!Weeks::IsInGrass(task)) return void(w.Ask(AcquireOptionalTaskCS{.index = task.id}));
     }},
    {SystemType::E_AREA_TASKS, "",
     [](Weeks& w) {
         w.Follow({Weeks::WORLD, Weeks::AREA});
     }},
    {SystemType::E_ULTRA_SYNTHESIS, "",
     [](Weeks& w) {  // chooses the merge that lacks least, raises its creatures and searches for a missing one
         RowPtr<PetMeltInfo> recipe;
         std::pair<int, size_t> closest;  // number of members in the right stage; number of members at all
         PetMeltOpCS melt;
         int missing = 0;  // area where a missing member lives
         for (const PetMeltInfo& other : Weeks::Pets().m_petmeltSys->m_meltInfoList) {
             PetMeltOpCS members{.targetId = other.m_petId, .confirm = true};
             int grown = 0, home = 0;
             for (const SpeciesId species : other.m_meltPetMatList) {
                 const int family =
                     FindRow(Weeks::Pets().m_characterList, &XwLocalCharacterInfo::m_id, species)->m_serise;
                 const Card* best = nullptr;
                 for (const Card& card : w.me.cards)
                     if (w.Species(card).m_serise == family &&
                         (card.cardId == species || (card.cardId < species && w.Count(card.cardId) > 1)) &&
                         (!best || std::pair(card.cardId, card.level) > std::pair(best->cardId, best->level)))
                         best = &card;
                 if (best) {
                     members.cardPIds.push_back(best->id);
                     grown += best->cardId == species;
                 } else home = w.FindHome(family);
             }
             if (const std::pair has(grown, members.cardPIds.size()); !recipe || has > closest) {
                 recipe = &other;
                 closest = has;
                 melt = members;
                 missing = home;
             }
         }
         w.reservedForMelting = {melt.cardPIds.begin(), melt.cardPIds.end()};
         w.creatureToTrain = 0;
         const auto& needs =
             *FindRow(Weeks::Pets().m_petmeltSys->m_condInfoList, &PetMeltConditionInfo::m_condId, recipe->m_condId);
         for (const CreatureId id : melt.cardPIds) {
             const auto card = [&]() -> const Card& { return *w.server.player.FindCard(id); };
             if (!std::ranges::count(recipe->m_meltPetMatList, card().cardId)) {
                 w.creatureToTrain = id;
                 w.Ask(CardEvolutionCS{.cardId = id});
                 continue;
             }
             while (card().star < needs.m_starNum && w.Ask(CardUpStarCS{.cardId = id})) {}
             while (card().quality < needs.m_upgradeNum) {
                 Equip(w, id);
                 if (!w.Ask(CardUpQualityCS{.cardId = id})) break;
             }
         }
         w.Use(melt);
         if (missing) {  // counts for the chore "grass"
             w.record = &w.records["grass"];
             w.LookInGrass(20, missing);
         }
     }},
    {SystemType::E_CHARACTER_BREAK_BTN, "",
     [](Weeks& w) {  // only the strongest one, as cloth is scarce and needed for others, too
         Equip(w, w.Team()[0]);
         w.Use(CardUpQualityCS{.cardId = w.Team()[0]});
     }},
    {SystemType::E_CHARACTER_UPGRADE_BTN, "", [](Weeks& w) { ForTeam<CardUpStarCS>(w); }},
    {SystemType::E_System_Evolution, "",
     [](Weeks& w) {  // except creatures that are needed in their present stage
         for (const CreatureId card : w.Team())
             if (!w.reservedForMelting.contains(card)) w.Use(CardEvolutionCS{.cardId = card});
     }},
    {SystemType::E_CHARACTER_ABILITY_BTN, "",
     [](Weeks& w) { w.Use(CardResetIndividualAbilityCS{.cardId = w.Team()[0]}); }},
    {SystemType::E_System_EffortValue, "",
     [](Weeks& w) {
         for (const CreatureId card : w.Team()) w.Use(AddBaseStatCS{.cardId = card, .add = {{1 + w.day % 6, 10}}});
     }},
    {SystemType::E_INTIMACY, "",
     [](Weeks& w) {
         for (const CreatureId id : w.Team()) {
             const Card& card = *w.server.player.FindCard(id);
             for (const XwLocalIntimacy& node : GetTable<XwLocalIntimacyInfo>("intimacy").m_intimacy)
                 if (node.m_petRankShow == w.Species(card).m_rare &&
                     !std::ranges::count(card.intimacyNodes, node.m_nodeId)) {
                     w.Use(AddIntimacyCS{.petId = id, .nodeId = node.m_nodeId});
                     break;
                 }
         }
     }},
    {SystemType::E_CHARACTER_SKILL_BTN, "",
     [](Weeks& w) {  // replaces the weakest move by a stronger one that the creature can learn
         const auto find = [](int id) {
             return FindRow(GetTable<XwLocalSkillList>("skill").m_activeSkillList, &XwLocalActiveSkillInfo::m_id, id);
         };
         for (const CreatureId id : w.Team()) {
             const Card card = *w.server.player.FindCard(id);
             const Skill* weakest = nullptr;
             for (const Skill& skill : card.skills)
                 if (skill.using_ && (!weakest || find(skill.skillId)->m_power < find(weakest->skillId)->m_power))
                     weakest = &skill;
             const auto wants = [&](int move) {
                 return find(move)->m_power > find(weakest->skillId)->m_power &&
                        !std::ranges::count_if(
                            card.skills, [&](const Skill& skill) { return skill.skillId == move && skill.using_; });
             };
             int best = 0;
             for (const auto& row : Weeks::Pets().m_characterGrowSkillList)
                 if (row.m_growSkillId == w.Species(card).m_growSkillReference && row.m_demandLevel <= card.level &&
                     wants(row.m_skillId))
                     best = row.m_skillId;
             for (const auto& row : Weeks::Pets().m_characterStudySkillList)
                 if (row.m_studySkillId == w.Species(card).m_studySkillReference && row.m_demandLevel <= card.level &&
                     w.me.CountItem(find(row.m_skillId)->m_studyMachine) && wants(row.m_skillId))
                     best = row.m_skillId;
             if (best) w.Use(CardStudySkillCS{.cardId = id, .studySkillId = best, .replaceSkillId = weakest->skillId});
         }
     }},
    {SystemType::E_System_CarryEquipment, "",
     [](Weeks& w) {
         for (const CreatureId id : w.Team()) {
             for (const ItemMsg& item : rec::List<ItemMsg>(w.me.items)) {
                 const auto& worn = w.server.player.FindCard(id)->equipments;
                 const auto row = Weeks::Item(item.itemId);
                 const int place = row && row->m_type == ItemType::E_FRUIT              ? 1
                                   : row && row->m_type == ItemType::E_BATTLE_EQUIPMENT ? 2
                                                                                        : 0;
                 if (place && item.itemCount && !std::ranges::count(worn, place, &Equipment::pos))
                     w.Use(PutOnEquipmentCS{.cardId = id, .medicineItemId = item.itemId, .equipmentItemPid = item.id});
             }
         }
     }},
    {SystemType::E_CHARACTER_AWAKE_BTN, "",
     [](Weeks& w) {  // creatures that are released leave food, which awakens others
         const bool isFull = w.CountFreeStorage() < FREE_PLACES;
         const auto isLiked = [&](const XwLocalCharacterInfo& species) {  // a team member eats what it leaves
             return isFull || std::ranges::any_of(w.Team(), [&](CreatureId id) {
                        const auto& eater = w.Species(*w.server.player.FindCard(id));
                        return eater.m_elementType1 == species.m_elementType1 && eater.m_rare <= species.m_rare;
                    });
         };
         if (const auto spare = w.FindSpareCreatures(isFull ? FREE_PLACES : 3, isLiked); !spare.empty())
             w.Ask(CardDecomposeCS{.usingCardIds = {spare.begin(), spare.end()}});
         for (const auto& food : Weeks::Pets().m_awakenCrytalExpList) {
             const auto item = Weeks::Item(food.m_awakenCrystalExpId);
             for (const CreatureId id : w.Team()) {
                 const auto& species = w.Species(*w.server.player.FindCard(id));
                 const int has = w.me.CountItem(item->m_id);
                 if (has && item->m_itemCrystalType == species.m_elementType1 + 1 && item->m_qulity > species.m_rare)
                     w.Use(CardAwakenCS{.awakenCardId = id, .items = {{item->m_id, has}}});
             }
         }
     }},
    {SystemType::E_EMBLEMS, "",
     [](Weeks& w) {
         const CreatureId id = w.Team()[0];
         const auto bag = w.Get<EmblemListSC>(EmblemListCS{}).emblems;
         w.Ask(PetEmblemUpgradeCS{.cardId = id});
         for (const PetEmblem& place : w.Get<PetEmblemInfoSC>(PetEmblemInfoCS{.cardId = id}).petEmblem)
             for (size_t i = 0; !place.id && i < bag.size(); ++i)
                 if (w.Use(PetEmblemInlayCS{.id = bag[i].id, .position = place.position, .cardId = id})) break;
     }},
    {SystemType::E_KNACKS, "",
     [](Weeks& w) {
         for (const CreatureId id : w.Team())
             for (const PetTalent& knack : w.Get<PetTalentInfoSC>(PetTalentInfoCS{.cardId = id}).petTalent)
                 if (!knack.locked && !w.Use(PetTalentUnlockCS{.cardId = id, .pos = knack.pos})) break;
     }},
    {ALWAYS, "workbench",
     [](Weeks& w) {
         for (const int place : {1, 2}) {
             w.Use(GetFeatureStoneCS{.itemId = place});
             for (const int stone : {100430003, 100430002, 100430001})
                 if (w.me.CountItem(stone) && w.Ask(StartRoughTrainingCS{.roughId = stone, .itemId = place})) break;
         }
     }},
    {ALWAYS, "abilities",
     [](Weeks& w) {
         const auto& rows = GetTable<XwPropertyInfo>("Property");
         for (const auto& ability : rows.m_VnAbilityList)
             for (const Card& card : w.Strongest())
                 if (w.me.CountItem(ability.m_vnAbilityStoneId) &&
                     std::ranges::any_of(rows.m_XwVnCharacteristicList, [&](const auto& row) {
                         return row.m_petId == w.Species(card).m_characteristic &&
                                row.m_characteristicId == ability.m_vnAbilityId;
                     }))
                     w.Use(ActivateFeatureCS{.petId = card.id, .featureId = ability.m_vnAbilityId});
     }},
    {SystemType::E_System_PetStone, "",
     [](Weeks& w) {
         for (const ItemMsg& item : rec::List<ItemMsg>(w.me.items)) {
             const auto row = Weeks::Item(item.itemId);
             if (!row || !item.id || (row->m_type != ItemType::E_P_STONE && row->m_type != ItemType::E_SUPER_PSTONE))
                 continue;
             for (const CreatureId id : w.Team())
                 if (w.server.player.FindCard(id)->pStones.empty() &&
                     w.Use(SetPStoneSC{.petId = id, .itemId = item.id, .index = row->m_type == ItemType::E_P_STONE}))
                     break;
         }
     }},
    {SystemType::E_System_Personality, "",
     [](Weeks& w) {
         const auto company =
             w.FindSpareCreatures(1, [](const XwLocalCharacterInfo& species) { return species.m_rare == 1; });
         if (company.empty() ||
             !w.Ask(VorlCharachterCS{.petId = w.Team()[0], .vnCostIds = {company.begin(), company.end()}}))
             return;
         w.Use(VorlCharachterClearCS{.petId = w.Team()[0]});
     }},
    {SystemType::E_System_Reset, "",
     [](Weeks& w) {  // only once, as a reset is expensive. It needs a creature that was fed, so this feeds one first.
         const auto bun = std::ranges::find_if(Weeks::Items(), [&](const auto& item) {
             return item.m_type == ItemType::E_EXP_POTION && w.me.CountItem(item.m_id);
         });
         for (const Card& card : w.Strongest()) {
             if (w.record->times || !w.IsIdle(card) || bun == Weeks::Items().end()) continue;
             const CreatureId id = card.id;
             w.Ask(CardUpgradeCS{.datalist = {{.cardId = id, .usingItems = {{.itemId = bun->m_id, .num = 1}}}}});
             w.Use(CardResetCS{.cardPId = id, .confirm = true});
         }
     }},
    {SystemType::E_System_Handbook, "",
     [](Weeks& w) {
         for (const auto& species : Weeks::Pets().m_characterList)
             if (species.m_synthesisPropId &&
                 w.me.CountItem(species.m_synthesisPropId) >= species.m_synthesisPropNumber)
                 w.Use(FragmentSynthesisCS{.itemId = species.m_synthesisPropId});
         for (const Illustrations& chest : w.Get<GetIllustrationsRewardSC>(GetIllustrationsRewardCS{}).illustrations)
             if (chest.reward == 1) w.Use(ReceiveIllustrationsRewardCS{.collectId = chest.collectId});
     }},
    {SystemType::E_FETTER, "",
     [](Weeks& w) {
         using Set = XwVnGroupSetData;
         const auto& rows = GetTable<XwPropertyInfo>("Property");
         for (const Group& bench : rec::List<Group>(w.server.player.Get<GroupsInfoSC>().groups)) {
             const auto set = FindRow(rows.m_VnGroupSetList, &Set::m_setId,
                                      FindRow(rows.m_VnGroupList, &XwVnGroupData::m_groupId, bench.groupId)->m_setId);
             const SpeciesId species[] = {set->m_vnId_1, set->m_vnId_2, set->m_vnId_3, set->m_vnId_4, set->m_vnId_5};
             std::string seats;
             for (int i = 0; i < set->m_setNum; ++i) {
                 const auto card = std::ranges::find(w.me.cards, species[i], &Card::cardId);
                 seats += (i ? "," : "") + std::to_string(card == w.me.cards.end() ? CreatureId() : card->id);
             }
             if (seats != bench.info) w.Use(UpdateGroupCS{.groupId = bench.groupId, .info = seats});
         }
     }},
    {SystemType::E_FETTER_NEW, "",
     [](Weeks& w) {
         for (const auto& group : w.Get<VorldexFettersInfoSC>(VorldexFettersInfoCS{}).vorldexFettersInfoList)
             for (const FettersInfo& bond : group.FettersInfos)
                 if (bond.fettersLv > 0) return w.CountSuccess();
     }},
    {SystemType::E_FRIEND, "",
     [](Weeks& w) {
         const SpeciesId species = w.Strongest()[0].cardId;
         if (w.Ask(CommentCardCS{.cardId = species, .describe = "第" + std::to_string(w.day) + "天，它还在睡。"}) &&
             w.Get<GetCardCommentInfosSC>(GetCardCommentInfosCS{.cardId = species}).infos.at(0).isSelf)
             w.CountSuccess();
     }},
    {SystemType::E_SHARE_CREATURE, "",
     [](Weeks& w) {
         constexpr int MIN_RARITY = 3, CREATURE = 2;
         for (const Card& card : w.me.cards)
             if (w.Species(card).m_rare >= MIN_RARITY)
                 return w.Ask(ItemExhibitionCS{.itemType = CREATURE, .petId = card.id}) ? w.CountSuccess() : void();
     }},
    // ---- The player
    {SystemType::E_System_Role, "", [](Weeks& w) { w.Use(ChangeSkinIdCS{.skinId = 1 + w.day % 4}); }},
    {SystemType::E_System_Badge, "",
     [](Weeks& w) {
         for (const XwBadgeInfo& badge : GetTable<XwPersonalityInfo>("Personality").m_badgeInfoList)
             w.Use(ChooseBadgeIdCS{.badgeId = badge.m_badgeId});
     }},
    {SystemType::E_System_Potency, "",
     [](Weeks& w) {
         for (const auto& skill : GetTable<XwPropertyInfo>("Property").m_PlayerSkillSysList)
             w.Use(TalentsCS{.skillId = skill.m_playerSkillId});
     }},
    {SystemType::E_System_Equipment, "",
     [](Weeks& w) {
         enum { PUT_ON = 1, LEVEL_UP = 3 };
         for (const auto& kind : GetTable<XwElfCenterInfo>("ElfCenter").m_XwEquipmentSysData) {
             const auto& worn = w.server.player.Get<EquipmentSC>().equipments;
             const auto place = std::ranges::find(worn, kind.m_equipmentPosition, &PlayerEquipment::pos);
             if (place == worn.end() && w.me.CountItem(kind.m_equipmentId))
                 w.Use(EquipmentCS{.type = PUT_ON, .equipmentId = kind.m_equipmentId});
             else if (place != worn.end() && place->equipmentId == kind.m_equipmentId)
                 w.Use(EquipmentCS{.type = LEVEL_UP, .equipmentId = kind.m_equipmentId});
         }
     }},
    {SystemType::E_ROOF, "",
     [](Weeks& w) {
         for (const auto& item : Weeks::Items())
             if (const int has = item.m_type == ItemType::E_TOP_GRADE_EXP ? w.me.CountItem(item.m_id) : 0)
                 w.Ask(PeakUpCS{.usingItems = {{.itemId = item.m_id, .num = has}}});
         w.Use(AddPointCS{.peakElement = {{1 + w.day % 6, 1}}});
     }},
    {SystemType::E_System_Mount, "",
     [](Weeks& w) {
         for (const XwMountInfo& mount : GetTable<XwPersonalityInfo>("Personality").m_MountList) {
             const auto& own = w.server.player.Get<MountListSC>().mounts;
             if (std::ranges::count(own, mount.m_mountId, &Mount::mountId))
                 w.Use(MountUpgradeCS{.mountId = mount.m_mountId});
             else if (std::ranges::count(w.GetLatest<MountRedPointSC>().mountId, mount.m_mountId))
                 for (const Card& card : w.Strongest())
                     if (w.Use(MountUnlockCS{.mountId = mount.m_mountId, .cardId = card.id})) break;
         }
     }},
    {SystemType::E_System_RankList, "",
     [](Weeks& w) {
         const auto boards = w.Get<RankingsSC>(RankingsCS{}).typeItems;
         if (!boards.empty() && boards[0].rankingItems.at(0).pinfo->id == w.me.info.id &&
             boards[0].rankingItems[0].ranking > 0)
             w.CountSuccess();
     }},
    // ---- Fights
    {SystemType::E_TRAINING, "",
     [](Weeks& w) {
         int best = 0;
         for (const auto& [id, times] : w.server.player.Get<Battles>().wins)
             if (const auto person = w.FindPerson(id); person && person->m_type == NpcType::NpcType_Battle) best = id;
         if (best) w.Use(StartWipeCS{.levelId = best, .n = 3});
     },
     true},
    {SystemType::E_BATTLE_CENTER, "",
     [](Weeks& w) {
         for (int i = 0; i < 5; ++i, w.Pass(0.1)) {
             const auto rivals = w.Get<ChallengeTargetsSC>(ChallengeTargetsCS{}).targets;
             if (!w.Ask(StartChallengeCS{.targetId = rivals.at(0).id})) continue;
             XwInstanceItem::Info info{.m_id = XwInstanceItem::Info::NO_LEVEL, .m_type = XwInstanceType::E_PVP};
             info.m_isFullHpAndState = true;
             for (const Card& card : rivals[0].defCards) info.AddEnemy(card);
             ++w.duels;
             w.duelsWon += w.Win(std::move(info));
             w.CountSuccess();
         }
     },
     true},
    {SystemType::E_KING, "",
     [](Weeks& w) {  // two of the four masters a day: the next opponent of each, or the last one again
         const auto& masters = GetTable<XwPersonalityInfo>("Personality").m_localFourKingInfoList;
         for (size_t i = size_t(Days::Today()) % 2; i < masters.size(); i += 2) {
             const auto& levels = masters[i].m_levelList;
             const auto& wins = w.server.player.Get<Battles>().wins;
             size_t next = 0;
             while (next < levels.size() && wins.contains(levels[next])) ++next;
             const bool again = next == levels.size() || (next > 0 && w.day % 3 == 0);
             if (w.Beat(*w.FindPerson(levels[next - again])) ||
                 (next > 0 && !again && w.Beat(*w.FindPerson(levels[next - 1]))))
                 w.CountSuccess();
         }
     },
     true},
    // ---- Friends and the guild
    {SystemType::E_VNFRIEND, "",
     [](Weeks& w) {
         for (const FriendMsg& asks : rec::List<FriendMsg>(w.server.player.Get<GetFriendMsgSC>().msgList))
             w.Ask(ConfirmFriendMsgCS{.msgId = asks.msgId, .friendId = asks.friendId});
         const auto friends = w.Get<GetFriendListSC>(GetFriendListCS{}).friendList;
         if (friends.size() < 5)
             for (const FriendData& one : w.Get<FindFriendSC>(FindFriendCS{}).friendList)
                 w.Ask(ApplyFriendCS{.friendId = one.friendId});
         for (const FriendData& one : friends) w.Use(FriendGiveCS{.friendId = one.friendId});
         w.Ask(FriendVitGiveOneKeyCS{});
         w.Use(FriendVitGainOneKeyCS{});
     },
     true},
    {SystemType::E_GUILD, "",
     [](Weeks& w) {
         if (!FindGuild(w.server, w.me.info.id))
             for (const AllianceRanking& guild : w.Get<AllianceJoinListSC>(AllianceJoinListCS{.reqPage = 1}).alliances)
                 if (w.Ask(ApplyForAllianceCS{.allianceId = guild.id}) && FindGuild(w.server, w.me.info.id)) break;
         for (int i = 0; i < 3; ++i) w.Use(AllianceBlessOnceCS{.type = 1});
         for (const auto& basket : w.Get<AllianceBlessOnceSC>(AllianceBlessInfoCS{}).allianceBlessAward)
             if (!basket.isGetAward) w.Use(AllianceBlessGetAwardCS{.awardId = basket.awardId});
     },
     true},
    {SystemType::E_GUILD, "guild's tree",
     [](Weeks& w) {
         constexpr int RIPE = 3;  // ripe since yesterday; on the first day the player waits up to an hour
         for (int i = 0;
              i < 4 && w.IsDay(0) && w.Get<PlayerAllianceTreeInfoSC>(PlayerAllianceTreeInfoCS{}).curTreeStatus != RIPE;
              ++i)
             w.Pass(0.25);
         w.Use(AllianceTreePickCS{});
         CHECK(w.Ask(AllianceWateringCS{.useType = 1}), w.day, w.why);
     },
     true},
    {SystemType::E_GUILD, "guild's skills",
     [](Weeks& w) {
         for (int skill = 1; skill <= 6; ++skill) w.Use(GuildTrickUpgradeCS{.guildTrickId = skill});
     }},
    {SystemType::E_GUILD, "creatures for the guild",
     [](Weeks& w) {
         const auto wanted = w.Get<GuildPetElementSC>(GuildPetElementCS{}).petElement;
         const auto spare = w.FindSpareCreatures(2, [&](const XwLocalCharacterInfo& species) {
             return std::ranges::count(wanted, species.m_elementType1) ||
                    std::ranges::count(wanted, species.m_elementType2);
         });
         if (!spare.empty()) w.Use(GuildPetDonateCS{.pIds = {spare.begin(), spare.end()}});
     }},
    {SystemType::E_GUILD, "guild's boss",
     [](Weeks& w) {
         constexpr int AWAKE = 1;
         for (const auto& boss : w.Get<AllianceDungeonOpenSC>(AllianceDungeonOpenCS{}).allianceDungeonInfo)
             if (boss.type == AWAKE)
                 return void(
                     w.Use(endAllianceFightCS{.dungeonId = boss.dungeonId, .dmgCount = 20 * w.Strongest()[0].level}));
     },
     true},
    {SystemType::E_GUILD, "guild's shop",
     [](Weeks& w) { w.Shop<AllianceShopCS, AllianceShopSC, AllianceShopBuyItemCS>(MERIT); }},
    {SystemType::E_GUILD, "guild's war",
     [](Weeks& w) {
         if (w.now.Minute() >= 40) w.Pass(0.4);
         const auto places = w.Get<GuildWarPointInfoSC>(GuildWarPointInfoCS{}).info;
         const auto& place = places.at(size_t(w.day) % places.size());
         while (w.Ask(StartGuildWarCS{.checkPointId = place.checkPointId})) {
             XwInstanceItem::Info info{.m_id = place.checkPointId, .m_type = XwInstanceType::E_TYPE_GUILD};
             info.m_isFullHpAndState = true;
             const auto row = XwCharacterDataMgr::GetLocalEnemyInfo(place.enemy.at(0).enemyId);
             info.AddEnemy(XwCharacterDataMgr::CreateAniamlTrialCardInfo(place.enemy[0], row), row);
             w.Win(std::move(info));
         }
         for (const auto& list : w.Get<GuildWarRankInfoSC>(GuildWarRankInfoCS{}).list)
             if (list.checkPointId == place.checkPointId) {
                 ++w.wars;
                 w.warsWon += list.info.at(1).allianceId == list.info[0].allianceId;
             }
         w.Pass((41 - w.now.Minute()) / 60.);
         w.Use(GetGuildWarRewardCS{.checkPointId = place.checkPointId});
     }},
    // ---- Mines, shops and games of chance
    {SystemType::E_SHAFTS, "",
     [](Weeks& w) {
         for (const Mine& mine : w.Get<GetMinesSC>(GetMinesCS{}).mine) {
             if (mine.openLv > w.me.info.level) continue;
             if (mine.state) w.Use(StopMinerCS{.id = mine.id, .isGetAward = true});
             for (const Card& card : w.me.cards)
                 if (w.IsIdle(card)) {
                     w.Ask(BeginMinerCS{.id = mine.id,
                                        .mineCardsList = {card.id},
                                        .itemId = mine.itemIdList[size_t(w.day) % mine.itemIdList.size()]});
                     break;
                 }
         }
     }},
    {SystemType::E_System_StudyMachine, "",
     [](Weeks& w) {
         for (const auto& box : GetTable<XwLocalItemList>("items").m_TreasureSys)
             if (w.me.CountItem(box.m_itemId) >= 4 * box.m_itemCost_1)
                 w.Use(BuyTreasureCS{.treasureId = box.m_treasureId, .count = 1});
     }},
    {SystemType::E_VN_CAPSULE_EGG, "",
     [](Weeks& w) {
         enum { FAR = 1, NEAR };
         if (w.CountFreeStorage() < FREE_PLACES) w.Ask(ExtendBakcsackCS{.type = 1, .costType = 1});
         w.Use(SummonHeroCS{.mode = NEAR});
         w.Use(SummonHeroCS{.mode = FAR});
     },
     true},
    {SystemType::E_VN_CAPSULE_EGG, "ten bells",
     [](Weeks& w) {
         enum { FAR = 1, NEAR };
         if (w.me.CountItem(Player::CRYSTAL) > 1200) w.Use(SummonHeroTenCS{.mode = FAR});
         if (w.me.CountItem(Player::GOLD) > 6000) w.Use(SummonHeroTenCS{.mode = NEAR});
         w.Shop<PointShopCS, VipShopSC, PointShopBuyCS>(Named::SUMMON_POINTS);
     }},
    {SystemType::E_VNSHOP, "", [](Weeks& w) { w.Shop<AdventurerShopCS, AdventurerShopSC, BuyItemCS>(0, 4); }},
    {SystemType::E_BATTLE_CENTER, "arena's shop",
     [](Weeks& w) { w.Shop<ArenaShopCS, ArenaShopSC, ArenaShopBuyItemCS>(Named::ARENA_PASS); }},
    {SystemType::E_CHARACTER_UPGRADE_BTN, "filings' shop",
     [](Weeks& w) { w.Shop<ZodiacShopCS, ZodiacShopSC, ZodiacShopBuyItemCS>(Named::BELL_CHIPS); }},
    {SystemType::E_System_HomeLand, "tiles' shop",
     [](Weeks& w) {
         if (!w.Get<HomelandMyHouseSC>(HomelandMyHouseCS{}).myHouses.empty())  // saved for a house first
             w.Shop<HomesteadShopCS, HomesteadShopSC, HomesteadShopBuyItemCS>(TILES);
     }},
    {ALWAYS, "lamp shop",
     [](Weeks& w) {
         w.Use(MiracleLotteryCS{});
         const auto shop = w.Get<MiracleShopInfoSC>(MiracleShopInfoCS{});
         for (size_t i = 0; i < shop.items.size(); ++i)
             if (shop.unlockLevel[i] <= shop.shopLevel &&
                 shop.items[i].discountPrice * 3 <
                     w.me.CountItem(shop.items[i].pType == PriceType::GOLD ? Player::GOLD : Player::CRYSTAL))
                 return void(w.Use(MiracleShopBuyItemCS{.itemId = shop.items[i].itemId, .index = int(i) + 1}));
     },
     true},
    {SystemType::E_PET_COMING_ID, "",
     [](Weeks& w) {
         if (w.me.CountItem(Player::CRYSTAL) > 100) w.Use(TurntableCS{});
     }},
    {ALWAYS, "ring of boxes",
     [](Weeks& w) {
         if (w.me.info.level >= 16 && w.me.CountItem(Player::CRYSTAL) > 100) w.Use(DepTreasureLotteryCS{.type = 1});
     }},
    {ALWAYS, "census",
     [](Weeks& w) {
         const auto steps = w.Get<StageActivityInfoSC>(StageActivityInfoCS{}).activitys;
         for (size_t i = 0; i < steps.size(); ++i)
             for (const StageItemInfo& gift : steps[i].staItems)
                 if (gift.isCanGet == 1) w.Use(GetStageRewardCS{.index = int(i), .type = gift.type});
     }},
    // ---- The player's house
    {SystemType::E_System_HomeLand, "",
     [](Weeks& w) {
         const auto areas = w.Get<GetHomelandAreasSC>(GetHomelandAreasCS{}).areas;
         if (!w.Get<HomelandMyHouseSC>(HomelandMyHouseCS{}).myHouses.empty()) return w.CountSuccess();
         for (const HomelandArea& area : areas)
             for (const auto& house :
                  w.Get<GetHomelandHouseBidInfoSC>(GetHomelandHouseBidInfoCS{.areaId = area.areaId}).infos)
                 if ((house.playerName.empty() || house.remainingTime > 0) &&
                     w.Ask(HomelandHouseBidCS{
                         .areaId = house.areaId, .houseId = house.houseId, .price = house.currPrice + 50}))
                     return;
     }},
    {SystemType::E_System_HomeLand, "fields",
     [](Weeks& w) {
         enum { EMPTY = 1, GROWING, RIPE, LOCKED };
         for (const auto& house : w.Get<HomelandMyHouseSC>(HomelandMyHouseCS{}).myHouses)
             for (const Farm& field : w.Get<GetFarmInfoSC>(GetFarmInfoCS{house.areaId, house.houseId}).farm) {
                 if (field.farmState == RIPE) w.Use(GainAwardCS{house.areaId, house.houseId, field.farmId});
                 if (field.farmState == RIPE || field.farmState == EMPTY)
                     w.Ask(BeginPlantCS{house.areaId, house.houseId, field.farmId, 1});
             }
     }},
    {SystemType::E_System_HomeLand, "cushions",
     [](Weeks& w) {
         for (const TrainingInfo& house : w.Get<GetAllTrainingListInfoSC>(GetAllTrainingListInfoCS{}).infos)
             for (const FosterInfo& seat : house.fosterInfos) {
                 if (seat.cardId) w.Use(TrainingCardFosterCS{.id = house.id, .saleState = {{seat.seatId, 0}}});
                 if (const auto pupil = w.FindSpareCreatures(1); !pupil.empty())
                     w.Ask(TrainingCardFosterCS{.id = house.id, .saleState = {{seat.seatId, pupil[0]}}});
             }
     }},
    {SystemType::E_System_HomeLand, "workshop",
     [](Weeks& w) {
         for (const auto& house : w.Get<HomelandMyHouseSC>(HomelandMyHouseCS{}).myHouses) {
             const auto job = w.Get<WorkShopInfoSC>(WorkShopInfoCS{house.areaId, house.houseId}).info;
             if (job->state) w.Use(WorkShopGetRewardCS{.id = job->id});
             w.Ask(WorkShopHandleCS{.id = job->id, .petIds = {w.Strongest().back().id}});
         }
     }},
    {SystemType::E_System_HomeLand, "well",
     [](Weeks& w) {
         for (const auto& house : w.Get<HomelandMyHouseSC>(HomelandMyHouseCS{}).myHouses) {
             const int id = house.areaId * 100 + house.houseId;
             if (const auto spare = w.FindSpareCreatures(4); !spare.empty())
                 w.Ask(WishingWellDonateCS{.id = id, .petIds = {spare.begin(), spare.end()}});
             w.Use(WishingWellLotteryCS{.id = id});
         }
     }},
    {SystemType::E_System_HomeLand, "home's boss",
     [](Weeks& w) {
         if (w.Ask(StartHomelandBossFightCS{.bossLevel = 1}))
             w.Use(EndHomelandBossFightCS{.damageCount = 20 * w.Strongest()[0].level});
     }},
    // ---- In the evening
    {SystemType::E_BOUNTY_MISSION, "",
     [](Weeks& w) {
         w.Use(CompleteOptionalTaskCS{});  // accepted in the morning
         for (const TaskData& task : w.Tasks({Weeks::BOUNTY})) {
             const XwLocalTaskInfo& row = *Weeks::Row(task);
             const bool isTalk = row.conditionType == "QuestType_03";
             if ((!isTalk && !Weeks::IsInGrass(task)) || !w.Ask(AcquireOptionalTaskCS{.index = task.id})) continue;
             if (isTalk) {
                 w.Go(row.questBlockId);
                 w.Ask(VisitNPCCS{.npcId = row.conditionArgs});
             } else w.LookInGrass(task.target, row.questBlockId);
             w.Use(CompleteOptionalTaskCS{});
         }
     },
     true},
    {SystemType::E_DAYTASK, "",
     [](Weeks& w) {
         w.Follow({Weeks::DAY});
         while (w.Use(GetTaskTotalAwardCS{})) {}
     },
     true},
    {SystemType::E_ACHTASK, "",
     [](Weeks& w) {
         w.HandIn({Weeks::ACHIEVEMENT});
         while (w.Use(GetAchTotalAwardCS{})) {}
     }},
    {ALWAYS, "pass",
     [](Weeks& w) {
         const auto pass = w.Get<BattlePassInfoSC>(BattlePassInfoCS{});
         for (const auto& tasks : pass.taskInfos)
             for (const TaskData& task : tasks.tasks)
                 if (tasks.missionDate <= pass.missionDate && !task.state && task.progress >= task.target)
                     w.Ask(CompleteTaskCS{.id = task.id});
         w.Use(GetBattlePassRewardsCS{});
     }},
    {ALWAYS, "first week",
     [](Weeks& w) {
         const auto week = w.Get<TargetActivityInfoSC>(TargetActivityInfoCS{});
         for (const auto& tasks : week.tasks)
             for (const TaskData& task : tasks.tasks)
                 if (tasks.day <= week.date && !task.state && task.progress >= task.target)
                     w.Use(TargetActivityGetTaskRewardCS{.taskId = task.id});
         if (week.date == 8) w.Use(TargetActivityGetRewardCS{});
     }},
    {ALWAYS, "activities",
     [](Weeks& w) {
         w.WaitUntil(18.5);
         for (const ActivityState& state : w.Get<GetActivityStateSC>(GetActivityStateCS{}).activityState) {
             for (size_t i = 0; i < state.awardState.size(); ++i)
                 if (state.awardState[i])
                     w.Use(GetActivityAwardCS{.activityId = state.activityId, .awardIndex = int(i) + 1});
         }
     },
     true},
    {ALWAYS, "pedlar",
     [](Weeks& w) {
         if (w.me.info.level >= 12) w.Shop<BlackShopCS, BlackShopSC, BlackShopBuyItemCS>(0);
     }},
};

std::vector<Chore> GetChores() {
    auto all = GetChoresAwayFromHome();
    all.insert(all.end(), std::begin(HOME_CHORES), std::end(HOME_CHORES));
    return all;
}

// Features without requests of their own.
constexpr int WITHOUT_CHORE[] = {SystemType::E_System_Guide, SystemType::E_RINGS, SystemType::E_SHOP,
                                 SystemType::E_TASK};

using Feature = XwLocalSystemActiveInfo;
const rec::List<Feature>& Features() { return GetTable<XwPersonalityInfo>("Personality").m_localSystemActiveInfoList; }
std::string NameOf(const Chore& chore) {
    return *chore.name ? chore.name
                       : std::string(FindRow(Features(), &Feature::m_systemType, chore.feature)->m_systemName);
}

// Checks that every feature has a chore or is named above, and that CURRENCIES contains the currencies of all shops.
void CheckCompleteness() {
    constexpr int NEVER = 101, BARTER = 13, SHOPS = 15;
    std::set<int> known, money;
    for (const Chore& chore : GetChores()) known.insert(chore.feature);
    known.insert(std::begin(WITHOUT_CHORE), std::end(WITHOUT_CHORE));
    for (const Feature& feature : Features())
        CHECK(feature.m_activeAccountLv >= NEVER || known.contains(feature.m_systemType), feature.m_systemName);
    for (const Money& one : CURRENCIES) money.insert(one.id);
    for (int shop = 1; shop <= SHOPS; ++shop)
        for (const Shop::Ware& ware : GetShop(shop).wares)
            CHECK(shop == BARTER || money.contains(ware.prices.at(0).itemId), shop, ware.prices[0].itemId);
}

// Factor for waiting times that depend on luck. The random values that SEED chooses may be worse than the usual ones.
const double LUCK = std::getenv("SEED") ? 1.5 : 1;

// The file that KEEP names, in which a test saves its player for a person who continues; null if there is none.
const char* KeptFile() {
    const char* const file = std::getenv("KEEP");
    if (file && std::filesystem::exists(file))
        throw std::runtime_error(file + std::string(" exists. Choose another name."));
    return file;
}
DateTime Today() { return DateTime::FromUnixMs(1000 * int64_t(std::time(nullptr))).Date(); }
void Keep(Weeks& w) {
    const char* const file = KeptFile();
    if (!file) return;
    w.Ask(GuideCompleteCS{.guideId = -1});     // no tutorials
    for (const Feature& feature : Features())  // has seen the announcements
        w.Ask(CompleteModuleCS{.moduleId = feature.m_systemType});
    // The first guest of a machine continues with this account.
    w.server.GetPlayer("guest:abc...").Load(w.server.player.Save());
    w.server.player.info.id = 0;
    w.server.player.cards = {};
    std::filesystem::create_directories(std::filesystem::absolute(file).parent_path());
    w.server.SetSaveFile(file);
    w.skipsSyncCheck = true;
}

}  // namespace

TEST("A player who logs in every day can use all features within four weeks") {
    constexpr int WEEK = 7;
    // From this day on, the player stays logged in.
    const int awake = std::getenv("AWAKE") ? std::atoi(std::getenv("AWAKE")) : 20;
#ifdef __SANITIZE_ADDRESS__
    constexpr int DEFAULT_DAYS = WEEK;  // each day takes ten times as long
#else
    constexpr int DEFAULT_DAYS = 4 * WEEK;
#endif
    const int days = std::getenv("DAYS") ? std::atoi(std::getenv("DAYS")) : DEFAULT_DAYS;
    if (KeptFile()) {
        // Ends within the last week, so that a person can continue without a long gap.
        const DateTime latest = Today().AddDays(-days - 1);
        Weeks::start = latest.AddDays(-((latest.DayOfWeek() + 6) % WEEK)).AddSeconds(MORNING * 3600);
    }
    Weeks w;
    const auto chores = GetChores();
    CheckCompleteness();
    CHECK(w.Ask(SelectRoleCS{.selectedFormationIds = {Named::LEAFWRAP}}));
    for (; w.day <= days; ++w.day) {
        std::string opened, refused;
        int used = 0;
        const int fights = w.fights;
        for (const Chore& chore : chores) {
            if (chore.feature && w.me.info.level < GetOpeningLevel(chore.feature)) continue;
            const std::string name = NameOf(chore);
            Weeks::Record& record = *(w.record = &w.records[name]);
            if (!record.opened) {
                record.opened = w.day;
                opened += " " + name;
                if (chore.feature) w.Ask(CompleteModuleCS{.moduleId = chore.feature});
            }
            const int before = record.times;
            chore.run(w);
            used += record.times > before;
            if (!record.times && !record.why.empty()) refused += " " + name + ": " + record.why;
            if (chore.renews && w.day > record.opened) CHECK(record.times > before, w.day, name, record.why);
        }
        w.record = nullptr;
        CHECK(w.fights > fights, w.day);
        std::printf(
            "day %d: level %d, %d creatures up to level %d, won %d of %d fights, %d of %d duels, %d of %d wars;", w.day,
            int(w.me.info.level), int(w.me.cards.size()), int(w.Strongest()[0].level), w.won, w.fights, w.duelsWon,
            w.duels, w.warsWon, w.wars);
        for (const Money& money : CURRENCIES) std::printf(" %s %d", money.name, w.me.CountItem(money.id));
        for (const TaskData& task : w.Tasks({Weeks::MAIN}))
            std::printf("; story: %s", Weeks::Row(task)->questName.c_str());
        std::printf("; used %d%s%s%s%s\n", used, opened.empty() ? "" : "; new:", opened.c_str(),
                    refused.empty() ? "" : "; not yet:", refused.c_str());
        constexpr int VIP_LEVEL_FOR_TOP_SPEED = 3;
        if (w.day == 2 * WEEK) CHECK(w.me.info.level >= 40 && w.me.vipLv >= 1, w.me.info.level, w.me.vipLv);
        if (w.day == 4 * WEEK)
            CHECK(w.me.info.level >= 55 && w.me.vipLv >= VIP_LEVEL_FOR_TOP_SPEED, w.me.info.level, w.me.vipLv);
        w.RemoveMissingCreatures();
        w.Check(w);
        w.CheckOtherMessages(w);
        const double night = 24 + MORNING - w.now.Hour() - w.now.Minute() / 60.;
        if (w.day >= awake)
            for (int i = 0; i < 24; ++i) {  // the game stays open, and sends only heartbeats
                w.Pass(night / 24);
                w.Poll();
            }
        else {
            w.Pass(night);
            w.StartAgain(Weeks::IN_THE_GAME);
        }
    }
    for (const auto& [name, record] : w.records) {
        std::printf("%s: open on day %d, %d times from day %d to %d; %s\n", name.c_str(), record.opened, record.times,
                    record.first, record.last, record.why.c_str());
        const int usable = record.times ? record.first : days;
        CHECK(usable - record.opened < WEEK * LUCK, name, usable, record.why);
    }
    for (const Money& money : CURRENCIES)
        CHECK(w.purse[money.id].second > days - WEEK || days < 3 * WEEK, money.name, w.purse[money.id].second);
    // The arena is fair. Depending on SEED, the player wins 40 to 98 % of the duels.
    CHECK(days < WEEK || 3 * w.duelsWon > w.duels, w.duelsWon, w.duels);
    CHECK(days < 2 * WEEK || w.duelsWon < w.duels, w.duelsWon, w.duels);
    // The fights after supper can be lost, so the last ones may take longer than four weeks.
    const auto story = w.Tasks({Weeks::MAIN});
    CHECK(story.empty() || story[0].taskId > Named::HOME_FOR_SUPPER || days < 4 * WEEK,
          story.empty() ? 0 : int(story[0].taskId));
    Keep(w);
}

// Estimates how long a person needs for what the player has done so far.
static double EstimateMinutes(const Weeks& w) {
    constexpr double PER_TURN = 6, PER_REQUEST = 1.5;  // seconds
    static const std::map<int, double> OTHERS = {{EnterSceneCS::MESSAGE, 7},
                                                 {VisitNPCCS::MESSAGE, 10},
                                                 {StartLevelCS::MESSAGE, 15},
                                                 {CompleteTaskCS::MESSAGE, 20},
                                                 {EnemyAppearedCS::MESSAGE, 25}};
    double seconds = PER_TURN * w.turns;
    for (const auto& [id, times] : w.accepted) seconds += times * (OTHERS.contains(id) ? OTHERS.at(id) : PER_REQUEST);
    return seconds / 60;
}

// A player who follows the story, tries out one new feature at a time, and looks for creatures and does small tasks in
// between.
struct Newcomer : Weeks {
    std::set<std::string> tried = {"四处的事"};  // the names of chores
    double breaks = 0;                           // minutes in which the player had nothing left to do

    Newcomer() {
        CHECK(Ask(SelectRoleCS{.selectedFormationIds = {Named::LEAFWRAP}}));
        record = &records[""];
    }
    double GetMinute() const { return EstimateMinutes(*this) + breaks; }
    void CareForTeam() {
        using enum SystemType;
        static const std::set<int> care = {
            E_PACKSACK,           E_CHARACTER_BREAK_BTN, E_CHARACTER_UPGRADE_BTN, E_System_Evolution,
            E_System_EffortValue, E_CHARACTER_SKILL_BTN, E_System_CarryEquipment, E_CHARACTER_AWAKE_BTN};
        for (const Chore& chore : GetChores())
            if (care.contains(chore.feature) && me.info.level >= GetOpeningLevel(chore.feature)) chore.run(*this);
    }
    void BuyBells() {
        constexpr int ENOUGH = 20;
        for (const ShopItem& item : Get<AdventurerShopSC>(AdventurerShopCS{}).itmes)
            if (item.itemId == Named::GRASS_BELL) Ask(BuyItemCS{.id = item.id, .num = ENOUGH});
    }
    void PlayRound(const std::function<void()>& look) {
        static const std::set<std::string> everyRound = {"letters", "food", "日常差事", "悬赏", "成就本"};
        const double before = GetMinute();
        lastDefeatDay = 0;
        Follow({MAIN});
        LineUp();
        look();
        bool isNew = false;
        for (const Chore& chore : GetChores()) {
            const std::string name = NameOf(chore);
            if (chore.feature && me.info.level < GetOpeningLevel(chore.feature)) continue;
            if (!everyRound.contains(name)) {
                if (isNew || !chore.feature || !tried.insert(name).second) continue;
                isNew = true;
            }
            chore.run(*this);
            look();
        }
        LookInGrass(2);
        Follow({SIDE, AREA}, 1);
        look();
        constexpr double BREAK = 5;
        if (GetMinute() - before < 1) breaks += BREAK;
        Pass((GetMinute() - before) / 60);
    }
};

// Prints when which feature opens.
TEST("In a player's first evening, something new opens about every ten minutes") {
    constexpr double LENGTH = 120, LONGEST_WAIT = 25;  // minutes
    Newcomer w;
    int level = 1;
    double latest = 0;  // when something opened
    const auto look = [&] {
        const double minute = w.GetMinute();
        while (level < w.me.info.level) {
            std::string opened;
            ++level;
            for (const Feature& feature : Features())
                if (feature.m_activeAccountLv == level) opened += " " + std::string(feature.m_systemName);
            std::printf("minute %.0f: level %d%s\n", minute, level, opened.c_str());
            if (opened.empty()) continue;
            CHECK(minute - latest < LONGEST_WAIT * LUCK, level, minute, latest);
            latest = minute;
        }
    };
    while (w.GetMinute() < LENGTH) w.PlayRound(look);
    w.RemoveMissingCreatures();
}

// Prints on which day the player reaches each step of the story. DAYS=21 makes the test longer. With KEEP, the last day
// is yesterday, so a person can continue with the next evening.
TEST("A player who comes for 40 minutes a day finishes two story tasks on most evenings, later one") {
    constexpr double EVENING = 19, LENGTH = 24;  // people need longer than estimated: 40 minutes
    constexpr int TWO_WEEKS = 14;                // later, the story goes on every second or third evening
    const int days = std::getenv("DAYS") ? std::atoi(std::getenv("DAYS")) : TWO_WEEKS;
    if (KeptFile()) Weeks::start = Today().AddDays(-days).AddSeconds(MORNING * 3600);
    Newcomer w;
    int step = 0;   // the latest one that the player has reached
    int quiet = 0;  // evenings on which the story stood still
    int brief = 0;  // evenings of the first ten with fewer than two finished tasks
    const auto getPlace = [&] {
        const auto story = w.Tasks({Weeks::MAIN});
        return story.empty() ? 0 : int(story[0].taskId);
    };
    for (; w.day <= days; ++w.day) {
        std::string reached;
        const auto look = [&] {
            for (const TaskData& task : w.Tasks({Weeks::MAIN}))
                if (task.state != Weeks::LOCKED && task.taskId > step) {
                    step = task.taskId;
                    reached += " " + std::string(Weeks::Row(task)->questName);
                }
        };
        const int before = getPlace();
        const double start = w.GetMinute();
        w.WaitUntil(EVENING);
        w.CareForTeam();
        w.BuyBells();
        while (w.GetMinute() - start < LENGTH) w.PlayRound(look);
        std::printf("day %d: level %d;%s\n", w.day, int(w.me.info.level), reached.c_str());
        quiet += w.day <= TWO_WEEKS && getPlace() == before;
        brief += w.day <= 10 && getPlace() < before + 2;
        w.RemoveMissingCreatures();
        if (w.day == days) break;
        w.Pass(24 + MORNING - w.now.Hour() - w.now.Minute() / 60.);
        w.StartAgain(Weeks::IN_THE_GAME);
    }
    Keep(w);  // also if the check fails: the result depends a little on the weekday of the first evening
    CHECK(quiet <= 1 && brief <= 2, quiet, brief);
}

// Moves the test to the front: it takes longest, so it has to begin first.
static const auto s_first = std::ranges::rotate(test::Cases(), std::prev(test::Cases().end()));
