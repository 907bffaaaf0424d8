// Effects that make creatures stronger. Each applies at once, and ends together with its cause.
#include "Clock.h"
#include "Game.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "SampleCreatures.h"
#include "XwCharacterDataMgr.h"
#include "XwFetterDataMgr.h"
#include "benches.h"
#include "guild.h"
#include "guild_skills.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "player_equipment.h"
#include "skins.h"
#include "stamina.h"

namespace {

constexpr SpeciesId SPECIES[] = {Named::LEAFWRAP, Named::SAILEAR,  Named::RINGSTONE,
                                 Named::BURRBALL, Named::CONE_FOX, Named::FULL_FIELD};
constexpr int SHOES = 103000001;

struct Fixture : Game {
    Fixture() {
        Clock::Set(DateTime(2026, 5, 1, 9, 50));  // between two guild wars, when members may leave
        Player& me = server.player;
        me.info.level = 40;
        for (const SpeciesId species : SPECIES) {
            me.cards.push_back(SampleCreature(species, 5));
            me.cards.back().id = CreatureId(std::ssize(me.cards));
        }
        me.items = {{.itemId = Player::GOLD, .itemCount = 9000}, {.itemId = Named::JAM, .itemCount = 900}};
        me.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,2,3,0,0,0"}};
        me.Get<EquipmentSC>() = {
            .equipments = {{.pos = 7, .equipmentId = SHOES, .posGrade = 1}}, .page = 1, .pages = {2}};
        LogIn();
    }
    Guild& Join() {
        JoinGuild(server, GetGuilds(server).front(), server.player.info.id);
        return GetGuilds(server).front();
    }
    void Ask(const AnyRequest& request) {
        HttpMgr::HttpCmdRequest(request);
        Settle();
    }
    void Leave() { Ask(AllianceOperationCS{.operType = 3}); }
    void SetMainTeam(const std::string& team) { Ask(UpdateFormationCS{.formations = {{TeamType::E_TYPE_PVE, team}}}); }
    // Any request makes the server send what has changed.
    void FetchChanges() { Ask(GetBuyFatigueInfoCS{}); }
};

}  // namespace

TEST("Every effect that makes creatures stronger applies at once and ends with its cause") {
    Fixture game;
    const struct {
        const char* what;
        CreatureId who;
        float (*read)(const Card&);
        void (*on)(Fixture&);
        void (*off)(Fixture&);
    } EFFECTS[] = {
        {"a bench", 4, [](const Card& card) { return card.hpMaxAdd; },
         [](Fixture& game) {
             game.SetMainTeam("4");
             game.Ask(UpdateGroupCS{.groupId = 1, .info = "1,2,3"});
         },
         [](Fixture& game) { game.SetMainTeam("1,2,3"); }},  // creatures of the main team leave the bench
        {"a bond", 2, [](const Card& card) { return card.hpMaxAdd; },
         [](Fixture& game) {
             for (const int id : {1, 4, 5}) game.server.player.FindCard(CreatureId(id))->level = 10;
             game.FetchChanges();
             CHECK(XwFetterDataMgr::Instance->PetInAllFetterList(4));
         },
         [](Fixture& game) {
             game.server.player.FindCard(4)->level = 9;
             game.FetchChanges();
             CHECK(!XwFetterDataMgr::Instance->PetInAllFetterList(4));
         }},
        {"a guild's skill", 1, [](const Card& card) { return card.speedAdd; },
         [](Fixture& game) {
             game.Join();
             game.Ask(GuildTrickUpgradeCS{.guildTrickId = 6});
         },
         [](Fixture& game) { game.Leave(); }},
        {"a guild's studies", 1, [](const Card& card) { return card.physicalDefenceAdd; },
         [](Fixture& game) {
             game.Join().studies.attrs = {{.attrId = 500400002, .level = 2}};
             game.FetchChanges();
         },
         [](Fixture& game) { game.Leave(); }},
        {"another set of the player's clothes", 1, [](const Card& card) { return float(card.hpAddValue); },
         [](Fixture& game) { game.Ask(EquipmentPageCS{.page = 2}); },
         [](Fixture& game) { game.Ask(EquipmentPageCS{.page = 1}); }},
        {"the avatar's look", 1, [](const Card& card) { return card.speedAdd; },
         [](Fixture& game) { game.Ask(ChangeSkinIdCS{.skinId = 2}); },
         [](Fixture& game) { game.Ask(ChangeSkinIdCS{.skinId = 1}); }},
        {"the second awakening", 6, [](const Card& card) { return card.speedAdd; },
         [](Fixture& game) {
             game.server.player.FindCard(6)->awakenAgain = true;
             game.FetchChanges();
         },
         [](Fixture& game) {
             game.server.player.FindCard(6)->awakenAgain = false;
             game.FetchChanges();
         }},
    };
    for (const auto& effect : EFFECTS) {
        const auto read = [&] { return effect.read(*XwCharacterDataMgr::GetPbCard(effect.who)); };
        const float before = read();
        effect.on(game);
        CHECK(read() > std::max(before, 1.0f), effect.what);
        effect.off(game);
        CHECK_EQ(read(), before, effect.what);
    }
}
