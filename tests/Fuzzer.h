// Makes records that are well formed but have random values, valid or not, in their fields.
//     Fuzzer dice(seed);
//     dice.known["card"] = {card.id};   // preferred for fields whose name contains "card", sometimes used for others
//     dice.Learn(MAIL, reply.body);     // remembers the record's numbers under this topic...
//     dice.about = MAIL;                // ...and reuses them while the topic is set
//     std::string body = dice.Make(LoginCS::TYPE);
//
// `./test fuzz` runs a short round of each kind, the same each time. FUZZ=100 makes the rounds 100 times as long, and
// SEED=7 gives other random values. Failures print their seed. While a Fuzzer exists, the game sends its requests one
// after the other, so that each run is the same.
#pragma once
#include <climits>
#include <map>
#include <random>

#include "Transfer.h"
#include "rec_table.h"

class Fuzzer {
public:
    explicit Fuzzer(uint64_t seed) : m_dice(seed) { Transfer::startsManually = true; }
    ~Fuzzer() { Transfer::startsManually = false; }
    static int GetLength();     // factor for the number of rounds, 1 by default
    static uint64_t GetSeed();  // seed of the first round, 1 by default
    std::map<std::string, std::vector<int64_t>> known;
    int topic = 0;

    int Roll(int sides) { return int(m_dice() % uint64_t(sides)); }
    template <class List>
    const auto& Pick(const List& list) {
        return list[size_t(Roll(int(std::size(list))))];
    }

    std::string Make(const rec::Type& type) { return Record(type, 0); }
    std::string Change(const rec::Type& type, std::string_view good);  // the same record with a few values replaced
    std::string Damage(std::string bytes);                             // truncated, or with some bytes changed
    std::string Lengthen(std::string record);  // with a field repeated, as in a long list, and one that no record has
    void Learn(int what, std::string_view record);

private:
    std::string Record(const rec::Type& type, int depth);
    std::string Value(const rec::Field& field, int depth);
    int64_t Number(const char* name);
    std::string Text(const char* name);

    std::mt19937_64 m_dice;
    std::map<int, std::vector<int64_t>> m_learnt;
};

// Changes replies as a modified server could: some fields have an extreme value wherever they occur, such as the
// largest number, and some lists have thousands of rows. Ids and addresses stay valid, since the client ignores most
// records without them.
class Exaggerator {
public:
    explicit Exaggerator(Fuzzer& dice) : m_seed(std::to_string(dice.Roll(INT_MAX))) {}
    std::string Change(const rec::Type& type, std::string_view good);

private:
    size_t Choose(const rec::Type& type, const rec::Field& field) const;
    std::string Record(const rec::Type& type, std::string_view good);
    std::string Extreme(const rec::Field& field, size_t choice);

    const std::string m_seed;
    size_t m_room = 0;  // bytes that may still be added to the present record
};
