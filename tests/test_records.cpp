#include "Test.h"
#include "creature.h"
#include "game_session.h"
#include "rec_walk.h"

using namespace std::string_literals;

TEST("records go to bytes and back") {
    CHECK_EQ(rec::Encode(LoginSC{.userState = -1}), "\x08\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x01"s);
    CHECK(rec::Find("protocol.Card") == &Card::TYPE);
}

TEST("a creature comes back whole") {
    Card card{.id = -5,
              .level = 7,
              .skills = {{.skillId = 1}, {.skillId = 300}},
              .name = "火",
              .abilityFix = AbilityFix{.totalHpFix = 1}};
    const auto bytes = rec::Encode(card);
    CHECK(rec::Decode<Card>(bytes) == card);
    CHECK_EQ(rec::Encode(rec::Decode<Card>(bytes + "\x9A\x7D\x02hi")), bytes + "\x9A\x7D\x02hi");
}
