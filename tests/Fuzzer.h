// Makes records that no good program would send: well formed, with whatever their fields can carry.
//     Fuzzer dice(seed);
//     dice.known["card"] = {card.id};   // for fields whose name has this word, sometimes for others
//     dice.Learn(MAIL, reply.body);     // its numbers come back while
//     dice.about = MAIL;                // it is about the same
//     std::string body = dice.Make(LoginCS::TYPE);
//
// `./test fuzz` plays a short round of each kind, always the same. FUZZ=100 ./test fuzz takes a hundred times as long,
// SEED=7 throws other dice; what fails tells its seed.
#pragma once
#include <map>
#include <random>

#include "rec_table.h"

class Fuzzer {
public:
    explicit Fuzzer(uint64_t seed) : m_dice(seed) {}
    static int GetLength();     // 1, or how many times as long as usual
    static uint64_t GetSeed();  // of the first round
    std::map<std::string, std::vector<int64_t>> known;
    int about = 0;

    int Roll(int sides) { return int(m_dice() % uint64_t(sides)); }
    template <class List>
    const auto& Pick(const List& list) {
        return list[size_t(Roll(int(std::size(list))))];
    }

    std::string Make(const rec::Type& type) { return Record(type, 0); }
    std::string Change(const rec::Type& type, std::string_view good);  // the same with a few other values
    std::string Damage(std::string bytes);                             // cut off, or some letters wrong
    void Learn(int what, std::string_view record);

private:
    std::string Record(const rec::Type& type, int depth);
    std::string Value(const rec::Field& field, int depth);
    int64_t Number(const char* name);
    std::string Text(const char* name);

    std::mt19937_64 m_dice;
    std::map<int, std::vector<int64_t>> m_learnt;
};
