// The player's pages of the research window: looks, clothes, talents, and the roof (levels after the last one).
#include <sstream>

#include "Bots.h"
#include "Drops.h"
#include "ItemType.h"
#include "Limits.h"
#include "PlayerLevels.h"
#include "RedPointKind.h"
#include "RedPoints.h"
#include "Roof.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "Titles.h"
#include "World.h"
#include "elf_center_root.h"
#include "item_tables.h"
#include "items_root.h"
#include "peak_level.h"
#include "peak_level_tables.h"
#include "player_equipment.h"
#include "player_equipment_tables.h"
#include "player_talent_tables.h"
#include "player_talents.h"
#include "property_root.h"
#include "skin_tables.h"
#include "skins.h"
#include "task_tables.h"

namespace {

const XwElfCenterInfo& Center() { return GetTable<XwElfCenterInfo>("ElfCenter"); }
const XwPropertyInfo& Property() { return GetTable<XwPropertyInfo>("Property"); }

// Reads parallel lists: "3;5" and "10;20" mean 10 of item 3 and 20 of item 5.
rec::List<ItemMsg> ReadPrice(const std::string& items, const std::string& amounts) {
    std::istringstream ids(items), counts(amounts);
    rec::List<ItemMsg> price;
    for (std::string id, count; std::getline(ids, id, ';') && std::getline(counts, count, ';');)
        price.push_back({std::stoi(id), std::stoi(count)});
    return price;
}

// ---- Looks

RowPtr<XwLocalTaskInfo> GetTask(RowPtr<XwSkinConditionData> condition) {  // task that unlocks the look; null if none
    return condition ? FindRow(GetTable<XwLocalQuestCntx>("allQuest").m_taskList, &XwLocalTaskInfo::questId,
                               condition->m_questUnlock)
                     : nullptr;
}

SkinInfoSyncS GetSkins(Player& player) {
    constexpr int FREE_LOOKS = 4;  // every player has these
    auto& bought = player.Get<SkinInfo>();
    SkinInfoSyncS reply{.skinInfo = SkinInfo{.titleId = 0}, .playerId = player.info.id};
    for (const auto& skin : Center().m_CharacterSkinList) {
        if (skin.m_SkinId <= FREE_LOOKS || std::ranges::count(bought.skinIds, skin.m_SkinId))
            reply.skinInfo->skinIds.push_back(skin.m_SkinId);
        else if (const auto task = GetTask(FindRow(Center().m_SkinConditionList, &XwSkinConditionData::m_actionTimes,
                                                   skin.m_SkinUnlockCodition)))
            reply.unlockInfo.push_back({skin.m_SkinId, CountDone(player, *task)});
        if (skin.m_SkinResource == player.model) reply.skinInfo->titleId = skin.m_SkinId;
    }
    return reply;
}

// Whether the player may have this look. Takes its price if there is one. Refuses the request if not.
bool MayHave(Session& session, const XwCharacterSkinData& skin) {
    const auto condition =
        FindRow(Center().m_SkinConditionList, &XwSkinConditionData::m_actionTimes, skin.m_SkinUnlockCodition);
    if (!condition) return true;
    if (session.player.vipLv < condition->m_aceTrainerRefreshPrice) {
        session.Error("她只和熟客换衣裳。");
        return false;
    }
    const auto task = GetTask(condition);
    if (task && CountDone(session.player, *task) >= task->conditionArgsNum) return true;
    const int price = condition->m_vnExtendRecoveryPrice;
    if (task && price < 1) {
        session.Error("还差一点。");
        return false;
    }
    return session.Pay(Player::CRYSTAL, price);
}

const Bonuses s_figure([](Session& session, std::vector<Bonus>& all) {
    for (const auto& skin : Center().m_CharacterSkinList)
        if (skin.m_SkinResource == session.player.model && !skin.m_skillEffectType.empty())
            all.push_back({std::stoi(skin.m_skillEffectType), std::stof(skin.m_passiveSkillEffect)});
});

// ---- Clothes

constexpr int PLACES = 6, LUCK_PER_MELT = 50, GOOD_STARS = 3;
enum WearRequest { FETCH, PUT_ON, REPLACE, LEVEL_UP };

EquipmentSC& GetWardrobe(Player& player) {
    auto& worn = player.Get<EquipmentSC>();
    worn.page = std::max(1, worn.page);
    worn.maxluck = Limits::MAX_CLOTHES_LUCK;
    return worn;
}

// The next level of a worn piece; null if it can't be strengthened any further for now.
RowPtr<XwEquipmentStrengData> FindStitch(Player& player, const XwEquipmentSysData& kind, const PlayerEquipment& place) {
    const bool isWorn = place.equipmentId == kind.m_equipmentId;
    return !isWorn || place.posGrade >= std::min(int(kind.m_equipmentMax), int(player.info.level))
               ? nullptr
               : FindRow(Center().m_EquipmentStrengDatalist, &XwEquipmentStrengData::m_equipmentStrengthenLv,
                         place.posGrade + 1);
}

void Wear(Session& session, const EquipmentCS& request) {
    EquipmentSC& worn = GetWardrobe(session.player);
    if (request.type == FETCH) return session.Reply(worn);
    const auto kind = FindRow(Center().m_XwEquipmentSysData, &XwEquipmentSysData::m_equipmentId, request.equipmentId);
    if (!kind) return session.Error("这个穿不了。");
    const int pos = kind->m_equipmentPosition + PLACES * (worn.page - 1);
    auto place = std::ranges::find(worn.equipments, pos, &PlayerEquipment::pos);
    if (request.type == LEVEL_UP) {
        if (place == worn.equipments.end() || !place->equipmentId) return session.Error("那儿还空着。");
        const auto step = FindRow(Center().m_EquipmentStrengDatalist, &XwEquipmentStrengData::m_equipmentStrengthenLv,
                                  place->posGrade + 1);
        if (!step || place->posGrade >= kind->m_equipmentMax) return session.Error("缝得不能再密了。");
        if (place->posGrade >= session.player.info.level) return session.Error("再长一级才缝得动。");
        if (!session.Pay(ReadPrice(step->m_strengthenNeed, step->m_strengthenNeedNum))) return;
        ++place->posGrade;
        CountTask(session.player, TaskKind::SEW);
    } else {
        if (!session.Pay(request.equipmentId, 1)) return;
        if (place == worn.equipments.end()) {
            worn.equipments.push_back({.pos = pos, .posGrade = 1});
            place = worn.equipments.end() - 1;
        }
        if (place->equipmentId) session.Give({{.itemId = place->equipmentId, .itemCount = 1}}, SHOWN_ELSEWHERE);
        place->equipmentId = request.equipmentId;
    }
    StrengthenAll(session);
    session.Reply(worn);
}

bool IsGood(int itemId) {
    const auto item = FindItem(itemId);
    return item && item->m_equipmentStar >= GOOD_STARS;
}

void Melt(Session& session, const EquipmentExchangeCS& request) {
    EquipmentSC& worn = GetWardrobe(session.player);
    std::map<int, int> paid;
    for (const int id : request.equipmentIds) ++paid[id];
    if (request.equipmentIds.size() != 3) return session.Error("要三件。");
    for (const auto& [id, count] : paid)
        if (!FindRow(Center().m_XwEquipmentSysData, &XwEquipmentSysData::m_equipmentId, id) ||
            session.player.CountItem(id) < count)
            return session.Error("箱子里没有这些。");
    // Three good pieces always make a good one. Otherwise the chance grows with the player's luck.
    const bool isSure = std::ranges::all_of(request.equipmentIds, &IsGood);
    const bool isGood = isSure || GetDice(session.server).Range(0, Limits::MAX_CLOTHES_LUCK) < worn.luck + 200;
    std::vector<int> results;
    for (const XwLocalItemInfo& item : GetTable<XwLocalItemList>("items").m_itemList)
        if (FindRow(Center().m_XwEquipmentSysData, &XwEquipmentSysData::m_equipmentId, item.m_id) &&
            IsGood(item.m_id) == isGood)
            results.push_back(item.m_id);
    const int made = results[size_t(GetDice(session.server).Range(0, int(results.size())))];
    if (!isSure) worn.luck = isGood ? 0 : std::min(Limits::MAX_CLOTHES_LUCK, worn.luck + LUCK_PER_MELT);
    rec::List<ItemMsg> changes;
    for (const auto& [id, count] : paid) changes.push_back({.itemId = id, .itemCount = -count});
    changes.push_back({.itemId = made, .itemCount = 1});
    if (!session.Trade({}, changes, 1, SHOWN_ELSEWHERE)) return;
    session.Reply(EquipmentExchangeSC{.equipmentId = made, .luck = worn.luck});
}

// Red dots for things that the player can improve now. Only the window shows them, not the main screen.
bool CanPay(Player& player, const std::string& items, const std::string& amounts) {
    return std::ranges::all_of(ReadPrice(items, amounts),
                               [&](const ItemMsg& cost) { return player.CountItem(cost.itemId) >= cost.itemCount; });
}
const RedPoint s_knack(WAITS_KNACK, [](Session& session) {
    Player& player = session.player;
    const int level = player.info.level;
    if (!HasFeature(player, SystemType::E_System_Potency)) return false;
    const auto& known = player.Get<TalentsSC>().talents;
    const auto gradeOf = [&](int skill) {
        const auto own = std::ranges::find(known, skill, &Talent::skillId);
        return own == known.end() ? 0 : int(own->grade);
    };
    return std::ranges::any_of(Property().m_PlayerSkillSysList, [&](const auto& skill) {
        const int grade = gradeOf(skill.m_playerSkillId);
        if (!grade)
            return level >= skill.m_SkillUnlockLv &&
                   (!skill.m_frontSkillId || gradeOf(skill.m_frontSkillId) >= skill.m_frontSkillLv);
        return grade < skill.m_playerSkillMax &&
               std::ranges::any_of(Property().m_PlayerSkillList, [&](const XwPlayerSkillData& step) {
                   return step.m_playerSkillId == skill.m_playerSkillId && step.m_playerSkillLv == grade &&
                          CanPay(player, step.m_consumePropId, step.m_consumePropNum);
               });
    });
});
const RedPoint s_clothes(WAITS_CLOTHES, [](Session& session) {
    Player& player = session.player;
    const EquipmentSC& worn = GetWardrobe(player);
    return HasFeature(player, SystemType::E_System_Equipment) &&
           std::ranges::any_of(Center().m_XwEquipmentSysData, [&](const XwEquipmentSysData& kind) {
               const auto place = std::ranges::find(
                   worn.equipments, kind.m_equipmentPosition + PLACES * (worn.page - 1), &PlayerEquipment::pos);
               if (place == worn.equipments.end() || !place->equipmentId)
                   return player.CountItem(kind.m_equipmentId) > 0;
               const auto step = FindStitch(player, kind, *place);
               return step && CanPay(player, step->m_strengthenNeed, step->m_strengthenNeedNum);
           });
});

// ---- The roof

int GetTitle(int level) {  // id of the best title for that level; 0 if there is none
    int best = 0;
    for (const auto& title : Property().m_XwTopTitleItem)
        if (title.m_unlockLevel <= level) best = title.m_id;
    return best;
}

constexpr int STATS = 6, TEAM = 6, SPECIAL = 1;
constexpr float STAT_PER_POINT[STATS] = {2, 1, 1, 1, 1, 1.25f};  // increase per point; worth the same for each stat
enum TierState { CLAIMED, CLAIMABLE, TOO_HIGH };

bool IsSpecial(int type) {
    const auto row = FindRow(Property().m_XwTopAttributeOnline, &XwTopAttributeOnline::m_typeNum, type);
    return row && row->m_valueType == SPECIAL;
}
PeakLevelChangeData Describe(const Roof& roof) {
    PeakLevelChangeData data{.level = roof.level, .exp = roof.exp};
    for (const auto& step : Property().m_XwTopUpgradeAttribute)
        if (step.m_level <= roof.level) {
            data.point += step.m_commonAttribute;
            if (step.m_level % 10 == 0) ++data.spoint;
        }
    for (const auto& [type, points] : roof.points) {
        const bool isSpecial = IsSpecial(type);
        (isSpecial ? data.spoint : data.point) -= points;
        data.addPower += points * TEAM * (isSpecial ? STATS : 1);
    }
    int tier = 0;
    for (const auto& reward : Property().m_XwTopLevelReward) {
        const bool isTaken = std::ranges::count(roof.rewards, tier++) > 0;
        data.rewardGetState.push_back(isTaken                                     ? CLAIMED
                                      : roof.level >= reward.m_correspondingLevel ? CLAIMABLE
                                                                                  : TOO_HIGH);
    }
    return data;
}
const RedPoint s_roof(WAITS_ROOF, [](Session& session) {
    return std::ranges::count(Describe(session.player.Get<Roof>()).rewardGetState, int(CLAIMABLE)) > 0;
});
PeakLevelSC DescribeAll(Session& session) {
    Player& player = session.player;
    const Roof& roof = player.Get<Roof>();
    PeakLevelSC all{.changeData = Describe(roof), .rankInfos = RankingsOneTypeListInfo{}};
    for (const auto& row : Property().m_XwTopAttributeOnline) {
        const auto points = roof.points.find(row.m_typeNum);
        all.peakElement.push_back(
            {.typeNum = row.m_typeNum, .pointNum = points == roof.points.end() ? 0 : points->second});
    }
    const auto describe = [](Player& climber) {
        const int worn = GetWornBadge(climber);  // may be a badge from elsewhere
        return RankingsItem{.pinfo = climber.Summary(),
                            .rankScore = climber.Get<Roof>().level,
                            .rankScore1 = FindRow(Property().m_XwTopTitleItem, &XwTopTitleItem::m_id, worn) ? worn : 0};
    };
    rec::List<RankingsItem> climbers = {describe(player)};
    for (const Bot& bot : Bots())
        if (const int level = int(std::ceil(GetDiligence(bot) * (bot.level - 10) / 2)); level > 0)
            climbers.push_back({.pinfo = Summary(bot), .rankScore = level, .rankScore1 = GetTitle(level)});
    for (Player* other : session.server.GetPlayers())
        if (other != &player && other->info.id && other->Get<Roof>().level > 1) climbers.push_back(describe(*other));
    std::ranges::stable_sort(climbers, std::greater(), &RankingsItem::rankScore);
    int rank = 0;
    for (RankingsItem& climber : climbers) climber.ranking = ++rank;
    const auto own =
        std::ranges::find(climbers, player.info.id, [](const RankingsItem& item) { return item.pinfo->id; });
    all.rankInfos->rankingItems = {*own};  // the player's own row comes first, and again in its place
    all.rankInfos->rankingItems.insert(all.rankInfos->rankingItems.end(), climbers.begin(), climbers.end());
    return all;
}

// ---- Effects on the player's creatures

// m_upAttribute is a list like "20;3|60;5": 3 per level up to level 20, then 5 per level up to level 60.
int GetValue(const XwEquipmentSysData& kind, int level) {
    int value = kind.m_baseEquipmentAttribute, from = 0, end = 0, each = 0;
    std::istringstream steps(kind.m_upAttribute);
    for (char mark; steps >> end >> mark >> each; steps >> mark) {
        value += each * std::max(0, std::min(level, end) - from);
        from = end;
    }
    return value;
}

const Strength s_ownThings([](Player& player, const Card&, Strength::Sum& sum) {
    const EquipmentSC& worn = GetWardrobe(player);
    for (const PlayerEquipment& piece : worn.equipments)
        if (const auto kind =
                FindRow(Center().m_XwEquipmentSysData, &XwEquipmentSysData::m_equipmentId, piece.equipmentId);
            kind && (piece.pos - 1) / PLACES + 1 == worn.page)
            sum.Add(kind->m_equipmentType, float(GetValue(*kind, piece.posGrade)), false);

    using enum BonusType;
    // By talent, as the table describes them.
    constexpr int STAT_OF_KNACK[] = {SPEED,   SPECIAL_DEFENCE, SPECIAL_ATTACK, SPEED, ATTACK,
                                     DEFENCE, HEALTH,          SPECIAL_ATTACK, HEALTH};
    for (const Talent& knack : player.Get<TalentsSC>().talents)
        if (knack.skillId <= std::ssize(STAT_OF_KNACK))
            sum.Add(STAT_OF_KNACK[knack.skillId - 1], float(3 * knack.grade), false);

    for (const auto& [type, points] : player.Get<Roof>().points)
        for (int stat = 1; stat <= STATS; ++stat)
            if (stat == type || IsSpecial(type)) sum.Add(stat, float(points) * STAT_PER_POINT[stat - 1], false);
});

void Dress(Session& session, const ChangeSkinIdCS& request) {
    const auto skin = FindRow(Center().m_CharacterSkinList, &XwCharacterSkinData::m_SkinId, request.skinId);
    if (!skin) return session.Error("没有这身衣裳。");
    if (!std::ranges::count(GetSkins(session.player).skinInfo->skinIds, request.skinId)) {
        if (!MayHave(session, *skin)) return;
        session.player.Get<SkinInfo>().skinIds.push_back(request.skinId);
    }
    session.player.model = skin->m_SkinResource;
    // Without this player's looks: other clients would add them to those that their own player has.
    SendToArea(session, ChangeSkinIdCS::MESSAGE,
               SkinInfoSyncS{.skinInfo = SkinInfo{.titleId = skin->m_SkinId}, .playerId = session.player.info.id});
    session.Reply(GetSkins(session.player));
}
void ChangeSet(Session& session, const EquipmentPageCS& request) {
    EquipmentSC& worn = GetWardrobe(session.player);
    const auto set =
        FindRow(Center().m_XwEquipmentSuitDataDatalist, &XwEquipmentSuitData::m_equipmentSuitId, request.page);
    if (!set) return session.Error("没有这一套。");
    if (request.page == 1 || std::ranges::count(worn.pages, request.page)) worn.page = request.page;
    else if (session.player.vipLv < set->m_vipCondition) return session.Error("这一套只给熟客。");
    else if (!session.Pay(Player::CRYSTAL, set->m_crystalCost)) return;
    else worn.pages.push_back(request.page);
    StrengthenAll(session);
    session.Reply(EquipmentPageSC{.page = worn.page});
}
void LearnTalent(Session& session, const TalentsCS& request) {
    auto& known = session.player.Get<TalentsSC>();
    if (request.skillId) {
        const auto skill =
            FindRow(Property().m_PlayerSkillSysList, &XwPlayerSkillSysData::m_playerSkillId, request.skillId);
        if (!skill || session.player.info.level < skill->m_SkillUnlockLv) return session.Error("还早着呢。");
        auto own = std::ranges::find(known.talents, request.skillId, &Talent::skillId);
        if (own == known.talents.end()) {
            const auto front = std::ranges::find(known.talents, skill->m_frontSkillId, &Talent::skillId);
            if (skill->m_frontSkillId && (front == known.talents.end() || front->grade < skill->m_frontSkillLv))
                return session.Error("前面那个还没学够。");
            known.talents.push_back({.skillId = request.skillId, .grade = 1});
        } else {
            const auto step = std::ranges::find_if(Property().m_PlayerSkillList, [&](const XwPlayerSkillData& row) {
                return row.m_playerSkillId == request.skillId && row.m_playerSkillLv == own->grade;
            });
            if (own->grade >= skill->m_playerSkillMax || step == Property().m_PlayerSkillList.end())
                return session.Error("没什么可练的了。");
            if (!session.Pay(ReadPrice(step->m_consumePropId, step->m_consumePropNum))) return;
            ++own->grade;
        }
        CountTask(session.player, TaskKind::LEARN);
        StrengthenAll(session);
    }
    session.Reply(known);
}

// ---- The roof

void TakeBackPoints(Session& session) {
    Roof& roof = session.player.Get<Roof>();
    for (const auto& band : Property().m_XwTopResetCrystalList)
        if (roof.level >= band.m_levelOffline && roof.level <= band.m_levelOnline &&
            !session.Pay(Player::CRYSTAL, band.m_consumeCrystal))
            return;
    roof.points.clear();
    StrengthenAll(session);
    session.Reply(PeakRestSC{.changeData = Describe(roof)});
}
void TakeReward(Session& session, const PeakRewardCS& request) {
    Roof& roof = session.player.Get<Roof>();
    const auto states = Describe(roof).rewardGetState;
    if (request.index < 0 || request.index >= std::ssize(states) || states[size_t(request.index)] != CLAIMABLE)
        return session.Error("还没爬到。");
    roof.rewards.push_back(request.index);
    session.Give(RollDrop(session.server, Property().m_XwTopLevelReward[size_t(request.index)].m_dropId));
    session.Reply(PeakRewardSC{.changeData = Describe(roof)});
}
void AddPoints(Session& session, const AddPointCS& request) {
    Roof changed = session.player.Get<Roof>();
    for (const PeakElement& element : request.peakElement) {
        const auto row = FindRow(Property().m_XwTopAttributeOnline, &XwTopAttributeOnline::m_typeNum, element.typeNum);
        int& points = changed.points[element.typeNum];
        if (!row || element.pointNum < 0 || element.pointNum > row->m_commonAttribute - points)
            return session.Error("这一样够了。");
        points += element.pointNum;
    }
    const PeakLevelChangeData data = Describe(changed);
    if (data.point < 0 || data.spoint < 0) return session.Error("没有这么多点数。");
    session.player.Get<Roof>() = changed;
    StrengthenAll(session);
    session.Reply(AddPointSC{.changeData = data});
}
void ClimbOn(Session& session, const PeakUpCS& request) {
    Roof& roof = session.player.Get<Roof>();
    const auto& steps = Property().m_XwTopUpgradeAttribute;
    for (const auto& food : request.usingItems) {
        const auto item = FindItem(food.itemId);
        const auto gives = item && item->m_type == ItemType::E_TOP_GRADE_EXP
                               ? RollDrop(session.server, item->m_packageReference)
                               : rec::List<ItemMsg>();
        if (gives.empty()) return session.Error("这个上不了屋顶。");
        if (!session.Pay({{food.itemId, 1}}, food.num)) return;
        roof.exp += gives[0].itemCount * food.num;
    }
    for (auto step = FindRow(steps, &XwTopUpgradeAttribute::m_level, roof.level);
         step && roof.exp >= step->m_requiredExperience;
         step = FindRow(steps, &XwTopUpgradeAttribute::m_level, roof.level)) {
        if (roof.level >= std::ssize(steps)) {
            roof.exp = step->m_requiredExperience;
            break;
        }
        roof.exp -= step->m_requiredExperience;
        ++roof.level;
    }
    session.Reply(PeakUpSC{.changeData = Describe(roof)});
}

}  // namespace

SERVER_HANDLERS(research_player) {
    router.On<SkinInfoCS>([](Session& session) { session.Reply(GetSkins(session.player)); });
    router.On(&Dress);

    router.On<EquipmentCS>(&Wear);
    router.On<EquipmentExchangeCS>(&Melt);
    router.On(&ChangeSet);

    router.On(&LearnTalent);

    // ---- The roof
    router.On<PeakLevelCS>([](Session& session) { session.Reply(DescribeAll(session)); });
    router.On<PeakRestCS>(&TakeBackPoints);
    router.On(&TakeReward);
    router.On(&AddPoints);
    router.On(&ClimbOn);
}
