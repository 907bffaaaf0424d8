// What the windows of creatures ask for: names, locks, farewells, places in the team.
#include "Creatures.h"
#include "Table.h"
#include "creature_growth.h"

namespace {

constexpr size_t LONGEST_NAME = 8;

size_t CountLetters(const std::string& text) {
    return size_t(std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; }));
}

bool IsInTeam(const Player& player, int64_t id) {
    return std::ranges::any_of(player.formations, [&](const Formation& team) {
        return ("," + team.info + ",").find("," + std::to_string(id) + ",") != std::string::npos;
    });
}

}  // namespace

SERVER_ROWS(creature_windows) {
    table.On<CardChangeNameCS>(
        ProtocolId::E_CHARACTER_RENAME_1424, [](Session& session, const CardChangeNameCS& request) {
            Card* card = session.player.FindCard(request.cardId);
            if (!card) return session.Error("它不在这儿。");
            if (request.newName.empty() || CountLetters(request.newName) > LONGEST_NAME)
                return session.Error("这名字它听不懂。");
            card->name = request.newName;
            session.Reply(CardChangeNameSC{.cardId = card->id, .isChange = true, .name = card->name});
        });
    table.On<CardLockCS>(ProtocolId::E_ELF_CENTER_1421, [](Session& session, const CardLockCS& request) {  // or unlock
        for (const int64_t id : request.cardId)
            if (Card* card = session.player.FindCard(id)) card->locked = !card->locked;
        session.Reply();
    });
    table.On<CardDecomposeCS>(
        ProtocolId::E_RECHARGE_LIGHTTEMPLE_MSG_1406, [](Session& session, const CardDecomposeCS& request) {
            for (const int64_t id : request.usingCardIds) {
                const Card* card = session.player.FindCard(id);
                if (!card || card->locked || IsInTeam(session.player, id)) return session.Error("它现在走不开。");
            }
            std::erase_if(session.player.cards,
                          [&](const Card& card) { return std::ranges::count(request.usingCardIds, card.id) > 0; });
            session.Reply();
        });
}
