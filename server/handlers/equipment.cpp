// Pieces of equipment. They strengthen the creature that wears them, and can be improved.
#include "equipment.h"

#include <sstream>

#include "CreatureRemoval.h"
#include "Creatures.h"
#include "ItemType.h"
#include "Pieces.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "equipment_tables.h"
#include "items_root.h"
#include "named_currencies.h"
#include "pets_root.h"

namespace {

const XwLocalItemList& Items() { return GetTable<XwLocalItemList>("items"); }

// Returns the IDs of the pieces that a creature can wear, by place.
std::vector<int> GetWearablePieces(const Card& card) {
    const auto& pets = GetTable<XwLocalCharacterList>("pets");
    const auto species = FindSpecies(card.cardId);
    const auto group =
        species ? FindRow(pets.m_upgradeCondList, &XwLocalCharacterUpgradeCond::m_conditionId, species->m_upgradeCond)
                : nullptr;
    std::vector<int> wanted;
    if (group)
        for (const auto& piece : group->m_equipmentList) wanted.push_back(piece.m_id);
    return wanted;
}
bool IsWorn(const Card& card, int itemId, size_t place) {
    return std::ranges::any_of(
        card.equipments, [=](const Equipment& worn) { return worn.itemId == itemId && worn.pos == int(place) + 1; });
}

// Puts on pieces from the bag: an item ID for each place, 0 where nothing changes.
void PutOn(Session& session, Card& card, const std::vector<int>& pieces) {
    const std::vector<int> wanted = GetWearablePieces(card);
    rec::List<ItemMsg> price;
    for (size_t place = 0; place < pieces.size(); ++place) {
        if (!pieces[place]) continue;
        const auto item = FindItem(pieces[place]);
        if (!item || place >= wanted.size() || wanted[place] != item->m_id || IsWorn(card, item->m_id, place))
            return session.Error("它穿不了这个。");
        if (card.level < item->m_requireLv) return session.Error("它还小，撑不起来。");
        card.equipments.push_back({.itemId = item->m_id, .pos = int(place) + 1});
        price.push_back({item->m_id, 1});
    }
    if (price.empty()) return session.Error("没什么可穿的。");
    if (!session.Pay(price)) return;
    Strengthen(session, card);
    session.Reply();
}

// Returns the cost of the next level, null at the highest one.
RowPtr<XwEquipmentImproveCond::LvInfo> GetNextLevel(const Equipment& worn) {
    const auto smith = FindRow(Items().m_blackSmithImproveInfoList, &XwBlackSmithImproveInfo::m_buidingLv, 1);
    const auto item = FindItem(worn.itemId);
    if (!smith || !item || item->m_type != ItemType::E_EQUIPMENT || worn.strengthenLevel >= smith->m_maxImproveLv)
        return nullptr;
    const size_t quality = size_t(item->m_qulity) - 1, level = size_t(worn.strengthenLevel);
    const auto steps = quality < smith->m_condIdList.size()
                           ? FindRow(Items().m_equipmentImproveCondList, &XwEquipmentImproveCond::m_improveCondId,
                                     smith->m_condIdList[quality])
                           : nullptr;
    return steps && level < steps->m_lvInfoList.size() ? &steps->m_lvInfoList[level] : nullptr;
}

void AddPieces(Player&, const Card& card, Strength::Sum& sum) {
    using Info = XwLocalEquipmentInfo;
    static constexpr struct {
        int Info::*base;
        float Info::*rate;
    } STATS[] = {{&Info::m_hp, &Info::m_hpUpgradeRate},
                 {&Info::m_physicalDamage, &Info::m_physicalDmgUpgradeRate},
                 {&Info::m_physicalDefence, &Info::m_physicalDefUpgradeRate},
                 {&Info::m_magicalDamage, &Info::m_magicalDmgUpgradeRate},
                 {&Info::m_magicalDefence, &Info::m_magicalDefUpgradeRate},
                 {&Info::m_speed, &Info::m_speedUpgradeRate}};
    for (const Equipment& worn : card.equipments) {
        const auto item = IsPiece(worn) ? FindItem(worn.itemId) : nullptr;
        if (!item || !item->m_equipmentProperty) continue;
        const Info& info = *item->m_equipmentProperty;
        for (size_t i = 0; i < std::size(STATS); ++i)
            sum.Add(int(i) + 1,
                    std::trunc(float(info.*STATS[i].base) + float(worn.strengthenLevel) * info.*STATS[i].rate), false);
        sum.critical += info.m_criticalRate + float(worn.strengthenLevel) * info.m_criticalUpgradeRate;
    }
}
const Strength s_pieces(&AddPieces);

// The pieces of a creature that leaves return to the bag unimproved. This refunds their improvements.
const RemovalHook s_improved([](Session& session, const Card& gone) {
    rec::List<ItemMsg> spent = {{Player::GOLD, 0}, {Named::ORE, 0}};
    for (Equipment worn : gone.equipments)
        while (worn.strengthenLevel-- > 0)
            if (const auto step = GetNextLevel(worn)) {
                spent[0].itemCount += step->m_goldCost;
                spent[1].itemCount += step->m_oreCost;
            }
    std::erase_if(spent, [](const ItemMsg& item) { return !item.itemCount; });
    if (!spent.empty()) session.Give(spent);
});

}  // namespace

bool IsPiece(const Equipment& worn) {
    const auto item = FindItem(worn.itemId);
    return item && item->m_type == ItemType::E_EQUIPMENT;
}

bool WearsAllPieces(const Card& card) {
    const std::vector<int> wanted = GetWearablePieces(card);
    for (size_t place = 0; place < wanted.size(); ++place)
        if (!IsWorn(card, wanted[place], place)) return false;
    return true;
}

void PutOnPiece(Session& session, Card& card, int itemId) {
    std::vector<int> pieces = GetWearablePieces(card);
    for (size_t place = 0; place < pieces.size(); ++place)
        if (pieces[place] != itemId || IsWorn(card, itemId, place)) pieces[place] = 0;
        else itemId = 0;  // only one piece, in the first free place
    PutOn(session, card, pieces);
}

SERVER_HANDLERS(equipment) {
    // "0,100610002,0,0,0,0": an item ID for each place.
    router.On<PutOnEquipmentsCS>([](Session& session, const PutOnEquipmentsCS& request) {
        Card* card = FindOwnCard(session, request.cardId);
        if (!card) return;
        std::vector<int> pieces;
        std::istringstream info(request.info);
        for (std::string piece; std::getline(info, piece, ',');) pieces.push_back(std::atoi(piece.c_str()));
        PutOn(session, *card, pieces);
    });

    // Improves all pieces that the creature wears by one level.
    router.On<EquipmentOneKeyStrengthenCS>([](Session& session, const EquipmentOneKeyStrengthenCS& request) {
        Card* card = FindOwnCard(session, request.cardId);
        if (!card) return;
        rec::List<ItemMsg> price;
        for (Equipment& worn : card->equipments)
            if (const auto step = GetNextLevel(worn)) {
                price.push_back({Player::GOLD, step->m_goldCost});
                price.push_back({Named::ORE, step->m_oreCost});
                ++worn.strengthenLevel;
            }
        if (price.empty()) return session.Error("没有能再缝的了。");
        if (!session.Pay(price)) return;
        Strengthen(session, *card);
        session.Reply();
    });
}
