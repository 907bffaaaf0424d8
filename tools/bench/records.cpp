// Our record codec compared with the classes that protobuf generates, on the same bytes. The ratios differ by up to 0.1
// between machines, so the aims leave room for that.
#include "Bench.h"
#include "creature.h"
#include "equipment_tables.h"
#include "item_tables.h"
#include "items_root.h"
#include "yardstick/config/items_root.pb.h"
#include "yardstick/messages/creature.pb.h"

using bench::Keep;

namespace {

std::string Creatures() {
    GetCardsSC list;
    for (int i = 0; i < 300; ++i) {
        Card card{.id = CreatureId(71'000'000'000 + i),
                  .cardId = SpeciesId(100'000 + i % 150),
                  .exp = i * 977,
                  .level = 1 + i % 100,
                  .star = i % 6};
        for (int k = 0; k < 4; ++k)
            card.skills.push_back({.skillId = 2000 + (i * 7 + k) % 500, .level = 1 + k, .pp = 10 + k, .order = k});
        for (int k = 0; k < 6; ++k) card.individualAbility.push_back({.type = k + 1, .value = (i * 13 + k) % 32});
        for (int k = 0; k < 6; ++k) card.hardAbility.push_back({.type = k + 1, .value = (i * 5 + k) % 253});
        for (int k = 0; k < i % 4; ++k)
            card.equipments.push_back({.itemId = 30'000 + k, .strengthenLevel = k, .pos = k});
        card.gender = 1 + i % 2;
        card.personalityId = 1 + i % 25;
        card.quality = 1 + i % 5;
        card.hp = 100 + i;
        card.name = i % 3 ? "" : "小火狐";
        card.characteristicId = 1 + i % 180;
        card.fightingCapacity = 1000 + i * 31;
        card.hpPercent = card.mpPercent = 100;
        card.physicalDamageAdd = 0.05f * float(i % 7);
        card.speedAdd = 0.01f * float(i % 5);
        card.extraPP = i % 4;
        card.intimacyNodes = {1, 2, 3};
        list.cards.push_back(std::move(card));
    }
    return rec::Encode(list);
}

std::string Items() {
    XwLocalItemList list;
    for (int i = 0; i < 2000; ++i) {
        XwLocalItemInfo item{.m_id = 20'000 + i,
                             .m_type = 1 + i % 12,
                             .m_name = "精灵球" + std::to_string(i),
                             .m_desc = "用来收服野外精灵的道具，等级越低的精灵越容易收服。",
                             .m_iconName = 5000 + i,
                             .m_maxAmount = 999,
                             .m_qulity = 1 + i % 5,
                             .m_sellPrice = i * 10,
                             .m_sellPriceType = 1,
                             .m_buyPrice = i * 25,
                             .m_buyPriceType = 1};
        if (i % 4 == 0)
            item.m_equipmentProperty =
                XwLocalEquipmentInfo{.m_propertyId = i, .m_strength = 12, .m_speed = 9, .m_hitRate = 0.95f};
        if (i % 3 == 0) item.m_droppingAreaList = {101, 102, 1103};
        item.m_requireLv = i % 100;
        item.m_useType = i % 7;
        list.m_itemList.push_back(std::move(item));
    }
    return rec::Encode(list);
}

template <class Ours, class Theirs>
bench::Pair Decoding(const std::string& bytes) {
    return {[=] { Keep(rec::Decode<Ours>(bytes)); },
            [=] {
                Theirs record;
                if (!record.ParseFromString(bytes)) std::abort();
                Keep(record);
            }};
}

template <class Ours, class Theirs>
bench::Pair Encoding(const std::string& bytes) {
    auto theirs = std::make_shared<Theirs>();
    theirs->ParseFromString(bytes);
    return {[ours = rec::Decode<Ours>(bytes)] { Keep(rec::Encode(ours)); }, [=] { Keep(theirs->SerializeAsString()); }};
}

}  // namespace

MEASURE("records: decoding 300 creatures", 0.7) {
    return Decoding<GetCardsSC, yardstick::protocol::GetCardsSC>(Creatures());
}
MEASURE("records: decoding 2,000 items", 0.8) {
    return Decoding<XwLocalItemList, yardstick::LocalDataProto::XwLocalItemList>(Items());
}
MEASURE("records: encoding 300 creatures", 1.05) {
    return Encoding<GetCardsSC, yardstick::protocol::GetCardsSC>(Creatures());
}
MEASURE("records: encoding 2,000 items", 1.05) {
    return Encoding<XwLocalItemList, yardstick::LocalDataProto::XwLocalItemList>(Items());
}
