#include "CreatureRemoval.h"

#include "Creatures.h"
#include "Tasks.h"

namespace {

constexpr const char* NOBODY_LEFT = "总得有一只跟着你。";

struct Place {
    const char* why;
    BusyCheck::Test isThere;
    BusyCheck::End end;
};
std::vector<Place>& Places() {
    static std::vector<Place> places;
    return places;
}
std::vector<RemovalHook::Follow>& RemovalHooks() {
    static std::vector<RemovalHook::Follow> hooks;
    return hooks;
}

bool Refuse(Session& session, const char* why) {
    session.Error(why);
    return false;
}
// Whether the ids are all different and the player's own. Otherwise refuses the request.
bool AreHis(Session& session, const rec::List<CreatureId>& ids) {
    const std::set<CreatureId> known(ids.begin(), ids.end());
    if (known.empty() || known.size() < ids.size()) return Refuse(session, "没挑好。");
    return std::ranges::all_of(ids, [&](CreatureId id) { return session.player.FindCard(id); }) ||
           Refuse(session, "它不在这儿。");
}
bool IsInTeam(Player& player, CreatureId id) {
    return std::ranges::any_of(player.formations, [&](const Formation& team) {
        return std::ranges::count(player.GetTeam(team.type), id, &Card::id) > 0;
    });
}

}  // namespace

BusyCheck::BusyCheck(const char* why, Test isThere, End end) { Places().push_back({why, isThere, end}); }
RemovalHook::RemovalHook(Follow follow) { RemovalHooks().push_back(follow); }

bool RemoveCreatures(Session& session, const rec::List<CreatureId>& ids, FromTeams teams) {
    Player& player = session.player;
    const std::set<CreatureId> going(ids.begin(), ids.end());
    if (!AreHis(session, ids)) return false;
    for (const CreatureId id : going) {
        if (player.FindCard(id)->locked) return Refuse(session, "锁着的走不开。");
        for (const Place& place : Places())
            if (place.isThere(session, id)) return Refuse(session, place.why);
        if (teams == STAY_IN_TEAMS && IsInTeam(player, id)) return Refuse(session, "队里的走不开，先让它下来。");
    }
    if (going.size() >= player.cards.size() || !LeaveTeams(session, going)) return Refuse(session, NOBODY_LEFT);

    GetKnownSpecies(player);
    rec::List<ItemMsg> worn;
    for (const CreatureId id : going) {
        const Card gone = *player.FindCard(id);
        std::erase_if(player.cards.Own(), [id](const Card& card) { return card.id == id; });
        for (const Equipment& piece : gone.equipments)
            if (piece.itemId) worn.push_back(AsItem(piece));
        for (const pStone& stone : gone.pStones)
            if (stone.itemid) worn.push_back(AsItem(stone));
        for (const RemovalHook::Follow follow : RemovalHooks()) follow(session, gone);
    }
    if (!worn.empty()) session.Give(worn);
    RecountCreatures(player);
    return true;
}

bool MaySend(Session& session, const rec::List<CreatureId>& ids, size_t most) {
    if (!AreHis(session, ids)) return false;
    if (ids.size() > most) return Refuse(session, "去不了这么多。");
    for (const CreatureId id : ids)
        for (const Place& place : Places())
            if (!place.end && place.isThere(session, id)) return Refuse(session, place.why);
    return true;
}

bool CallBack(Session& session, CreatureId creature) {
    if (!session.player.FindCard(creature)) return Refuse(session, "它不在这儿。");
    for (const Place& place : Places()) {
        if (!place.isThere(session, creature)) continue;
        if (!place.end) return Refuse(session, place.why);
        place.end(session, creature);
    }
    return LeaveTeams(session, {creature}) || Refuse(session, NOBODY_LEFT);
}

ItemMsg AsItem(const Equipment& worn) {
    ItemMsg item{.itemId = worn.itemId, .itemCount = 1};
    if (worn.strengthenExp) item.eqAttr = EquipmentAttribute{.strengthenValue = worn.strengthenExp};
    return item;
}
ItemMsg AsItem(const pStone& worn) {
    ItemMsg item{.itemId = worn.itemid, .itemCount = 1};
    if (worn.lv) item.stone = PstoneAttribute{.level = worn.lv};
    return item;
}
