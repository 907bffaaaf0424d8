// Ids that the compiler tells apart. An id converts to its number by itself. A constant converts to an id, but a
// variable only explicitly, because its number could mean anything:
//
//     Card card{.id = 7, .cardId = Named::LEAFWRAP};
//     card.cardId = SpeciesId(number);
//     if (card.id == card.cardId)  // doesn't compile
#pragma once
#include <concepts>
#include <cstdint>
#include <functional>

template <class Kind, std::integral Number>
class Id {
public:
    constexpr Id() = default;
    template <std::integral Constant>
    consteval Id(Constant number) : m_number{number} {}  // braces reject constants that are too large
    template <std::signed_integral Variable>
    explicit constexpr Id(Variable number) : m_number(number) {}
    constexpr operator Number() const { return m_number; }

private:
    Number m_number = 0;
};

using SpeciesId = Id<struct SpeciesKind, int32_t>;    // XwLocalCharacterInfo::m_id
using CreatureId = Id<struct CreatureKind, int64_t>;  // Card::id
using PlayerId = Id<struct PlayerKind, int32_t>;      // PlayerInfo::id; also of bots. CommentInfo has 64 bits for it.
static_assert(sizeof(SpeciesId) == sizeof(int32_t));  // the codec reads and writes lists of ids as lists of numbers

// Ids of different kinds can't be compared.
template <class A, class NumberA, class B, class NumberB>
    requires(!std::same_as<A, B>)
bool operator==(Id<A, NumberA>, Id<B, NumberB>) = delete;
template <class A, class NumberA, class B, class NumberB>
    requires(!std::same_as<A, B>)
bool operator<=>(Id<A, NumberA>, Id<B, NumberB>) = delete;

// For algorithms like std::ranges::find that compare ids with numbers.
template <class Kind, class Number, std::integral Other>
struct std::common_type<Id<Kind, Number>, Other> : std::common_type<Number, Other> {};
template <class Kind, class Number, std::integral Other>
struct std::common_type<Other, Id<Kind, Number>> : std::common_type<Number, Other> {};

template <class Kind, class Number>
struct std::hash<Id<Kind, Number>> : std::hash<Number> {};
