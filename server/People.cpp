#include "People.h"

#include "Creatures.h"

namespace {

constexpr int FIRST_ID = 900001, SPECIES = 170100000;

}  // namespace

std::span<const Person> People() {
    static const std::vector<Person> s_people = [] {
        std::vector<Person> people = {{0, "一勺糖", "VN2_Hero_Du", 12, 0, 1051, {1051, 1041, 1081}},
                                      {0, "晚点回家", "VN2_Hero_He", 8, 1, 1031, {1031, 1061}},
                                      {0, "风很大", "VN2_Hero_Shi", 21, 3, 1073, {1072, 1062, 1022, 1092}},
                                      {0, "别踩麦子", "VN2_Hero_Yan", 5, 0, 0, {1041, 1051}},
                                      {0, "三更的灯", "VN2_Hero_Geng", 17, 0, 1011, {1012, 1111, 1121}},
                                      {0, "云里有面", "VN2_Hero_Yun", 9, 0, 1021, {1021, 1041, 1061}},
                                      {0, "阿麦二号", "VN2_Hero_Mai", 3, 0, 0, {1011}},
                                      {0, "石头说话", "VN2_Hero_Shi", 14, 0, 1033, {1031, 1091, 1042}},
                                      {0, "钓自己", "VN2_Hero_Du", 19, 2, 1051, {1082, 1102, 1052}},
                                      {0, "铃不离手", "VN2_Hero_He", 26, 5, 1073, {1012, 1022, 1032, 1072, 1082, 1112}},
                                      {0, "走累了", "VN2_Hero_Yan", 6, 0, 1011, {1011, 1071}},
                                      {0, "忘了什么", "VN2_Hero_Geng", 11, 0, 0, {1111, 1081}}};
        for (size_t i = 0; i < people.size(); ++i) {
            people[i].id = FIRST_ID + int(i);
            if (people[i].follows) people[i].follows += SPECIES;
            for (int& species : people[i].team) species += SPECIES;
        }
        return people;
    }();
    return s_people;
}

const Person* FindPerson(int id) {
    const auto found = std::ranges::find(People(), id, &Person::id);
    return found == People().end() ? nullptr : &*found;
}

PlayerInfo Summary(const Person& person) {
    return {.id = person.id,
            .name = person.name,
            .lv = person.level,
            .vipLv = person.vipLv,
            .iconUrl = person.model,
            .iconFrame = 1,
            .fightingCapacity = person.power(),
            .modelName = person.model,
            .followedId = person.follows};
}

rec::List<Card> TeamOf(Server& server, const Person& person) {
    rec::List<Card> cards;
    for (int species : person.team) {
        cards.push_back(MakeCreature(server, species, person.level));
        cards.back().id = person.id * 10LL + int(cards.size());
    }
    return cards;
}

PlayerInfo SummaryOf(Server& server, int playerId) {
    if (const Person* person = FindPerson(playerId)) return Summary(*person);
    Player* player = server.FindPlayer(playerId);
    return player ? player->Summary() : PlayerInfo();
}

ChallengeTarget DescribeAnybody(Server& server, int playerId) {
    const PlayerInfo info = SummaryOf(server, playerId);
    ChallengeTarget target{.playerId = info.id,
                           .name = info.name,
                           .level = info.lv,
                           .iconUrl = info.iconUrl,
                           .iconFrame = info.iconFrame,
                           .fightingCapacity = info.fightingCapacity,
                           .vipLevel = info.vipLv,
                           .allianceId = info.allianceId,
                           .allianceName = info.allianceName,
                           .modelName = info.modelName};
    if (const Person* person = FindPerson(playerId)) {
        target.arenaScore = 800 + person->level * 20;
        target.petsGetCount = 4 + person->level;
        target.defCards = TeamOf(server, *person);
    } else if (const Player* player = server.FindPlayer(playerId)) {
        constexpr size_t TEAM = 6;
        target.petsGetCount = int(player->cards.size());
        target.defCards.assign(player->cards.begin(),
                               player->cards.begin() + int64_t(std::min(player->cards.size(), TEAM)));
    }
    return target;
}
