/*
 * Checks the record codec in two ways: against protobuf as a reference, and against byte strings
 * written by hand. For the first, random messages are built from the schema's descriptors,
 * serialized by protobuf, read by the codec and written again, and the bytes are compared. The
 * same random messages are then damaged to see that reading either throws or gives something
 * stable. The handwritten cases pin down single rules, such as limits, error texts, merging and
 * deep copies. Random data comes from one shared generator, so it depends on which tests ran
 * before.
 */
#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>
#include <google/protobuf/text_format.h>

#include <filesystem>
#include <fstream>
#include <random>

#include "Format.h"
#include "Serialize.h"
#include "Test.h"
#include "backpack.h"
#include "creature.h"
#include "creature_comments.h"
#include "game_session.h"
#include "rec_strict.h"
#include "rec_table.h"
#include "rec_walk.h"
#include "story_chat_tables.h"

using namespace std::string_literals;
namespace pb = google::protobuf;

namespace {

// The seed is fixed, so a failure comes back on the next run. One more draw anywhere shifts all
// values that follow it.
std::mt19937 s_random(7);
// Gives 0 to below - 1. The argument must not be 0, as it is a divisor.
uint32_t Random(uint32_t below) { return s_random() % below; }

// The reference for our codec: protobuf itself makes the messages, from the descriptors that protoc writes for the
// schema.
class ProtobufReference {
public:
    ProtobufReference() {
        // The link /proc/self/exe leads to the running program, so records.set is looked up beside
        // it, whatever the working directory is.
        std::ifstream in(std::filesystem::read_symlink("/proc/self/exe").replace_filename("records.set"),
                         std::ios::binary);
        pb::FileDescriptorSet files;
        CHECK(files.ParseFromIstream(&in));
        // BuildFile returns null if a file imports one that the pool doesn't have yet, so the set
        // must list imported files first, as protoc does.
        for (const auto& file : files.file()) CHECK(m_pool.BuildFile(file));
    }

    std::unique_ptr<pb::Message> New(const std::string& name) {
        const auto* descriptor = m_pool.FindMessageTypeByName(name);
        if (!descriptor) throw std::runtime_error("no message " + name);
        // The prototype stays with the factory, while the new message belongs to the caller. It
        // must be destroyed before this object, because it depends on the factory and the pool.
        return std::unique_ptr<pb::Message>(m_factory.GetPrototype(descriptor)->New());
    }

    // Hides the free function of the same name inside this class, which is why the draws below are
    // written ::Random.
    std::unique_ptr<pb::Message> Random(const std::string& name) {
        auto message = New(name);
        Fill(*message, 0);
        return message;
    }

private:
    // Walks the fields in the order of the descriptor and calls itself through Put for
    // sub-records, with depth counting the levels.
    static void Fill(pb::Message& message, int depth) {
        for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
            const auto* field = message.GetDescriptor()->field(i);
            // Required fields are never skipped here. Others are left out in about one of three
            // cases, so that absent fields are tested, too.
            if (!field->is_required() && ::Random(3) == 0) continue;
            // A list gets 0 to 3 entries, and a single field is put once.
            for (int count = field->is_repeated() ? ::Random(4) : 1; count--;) Put(message, field, depth);
        }
    }

    // Only fields that are always written get a 0 or an empty text. In all others, protobuf would write such values,
    // but our codec leaves them out.
    static void Put(pb::Message& message, const pb::FieldDescriptor* field, int depth) {
        static const char* const texts[] = {"x", "火焰", "longer than what fits into a string",
                                            "\U0001F409 \"quoted\"\n\\"};
        const auto* values = message.GetReflection();
        // About one in five values of a required field or a list becomes 0.
        const bool list = field->is_repeated(), zero = !field->is_optional() && ::Random(5) == 0;
        // Two of three numbers are small, from 1 to 20000. The rest are 32 random bits shifted by
        // up to 31, which still fits into 63 bits. The lowest bit is set, so the number stays
        // other than 0 even when it is cut to 32 bits.
        int64_t number = ::Random(3) ? 1 + ::Random(20000) : int64_t(s_random()) << ::Random(32) | 1;
        if (::Random(4) == 0) number = -number;
        // Levels are limited when they are read.
        if (rec::Find(field->containing_type()->full_name())->fields[field->number()].isLevel)
            number = std::abs(number) % rec::MAX_LEVEL + 1;
        // Must come after the step for levels, which would turn 0 into 1.
        if (zero) number = 0;
        // Reflection insists on the Add functions for lists and the Set functions for single
        // fields, so each case passes both.
        const auto put = [&](auto set, auto add, auto value) {
            list ? (values->*add)(&message, field, std::move(value))
                 : (values->*set)(&message, field, std::move(value));
        };
        using Values = pb::Reflection;
        switch (field->cpp_type()) {
            case pb::FieldDescriptor::CPPTYPE_INT32: put(&Values::SetInt32, &Values::AddInt32, int32_t(number)); break;
            case pb::FieldDescriptor::CPPTYPE_INT64: put(&Values::SetInt64, &Values::AddInt64, number); break;
            case pb::FieldDescriptor::CPPTYPE_UINT64:
                put(&Values::SetUInt64, &Values::AddUInt64, uint64_t(number));
                break;
            case pb::FieldDescriptor::CPPTYPE_FLOAT:
                // Eighths are exact in binary: 3 becomes 0.375, and numbers up to 20000 lose
                // nothing.
                put(&Values::SetFloat, &Values::AddFloat, float(number) / 8);
                break;
            case pb::FieldDescriptor::CPPTYPE_BOOL: put(&Values::SetBool, &Values::AddBool, !zero); break;
            case pb::FieldDescriptor::CPPTYPE_ENUM:
                put(&Values::SetEnumValue, &Values::AddEnumValue, int(::Random(4)));
                break;
            case pb::FieldDescriptor::CPPTYPE_STRING:
                put(&Values::SetString, &Values::AddString, std::string(zero ? "" : texts[::Random(4)]));
                break;
            // Taken for a sub-record. A scalar type without a case above, such as double, needs
            // its own before the schema can use it.
            default:
                // Ends the recursion for records that contain themselves. A required sub-record
                // may be missing at the deepest level, hence the partial serialization and parsing
                // in the tests.
                if (depth < 6)
                    Fill(list ? *values->AddMessage(&message, field) : *values->MutableMessage(&message, field),
                         depth + 1);
        }
    }

    // Declared before the factory, which points to it and so has to be destroyed first.
    pb::DescriptorPool m_pool;
    pb::DynamicMessageFactory m_factory{&m_pool};
};

// Fields that no record has: a number, a text, numbers of fixed size and a group.
const std::string UNKNOWN =
    "\xC0\x3E\x07\xC2\x3E\x02hi\xC5\x3E\x01\x02\x03\x04\xC1\x3E\x01\x02\x03\x04\x05\x06\x07\x08\xC3\x3E\x08\x01\xC4\x3E"s;

}  // namespace

TEST("Every record reads and writes the same bytes as protobuf") {
    ProtobufReference judge;
    // Keeps the loop from passing with an empty or incomplete table.
    CHECK(rec::All().size() > 1500);
    for (const rec::Type* type : rec::All()) {
        const std::string name = rec::NameOf(*type);
        CHECK(rec::Find(name) == type);
        for (int round = 0; round < 4; ++round) {
            const auto message = judge.Random(name);
            // Every second round appends unknown fields. The codec has to keep them and write them
            // after the known ones, or the bytes differ.
            const std::string bytes = message->SerializePartialAsString() + (round % 2 ? UNKNOWN : "");
            const rec::Any record(*type, bytes);
            if (rec::Encode(record) != bytes) test::Fail(__FILE__, __LINE__, name + " differs: " + rec::ToText(record));

            // The text is checked by having protobuf parse it into a fresh message. The comparison
            // is with the message without the unknown fields, so these don't belong in the text.
            const auto read = judge.New(name);
            pb::TextFormat::Parser parser;
            parser.AllowPartialMessage(true);
            if (!parser.ParseFromString(rec::ToText(record), read.get()) ||
                read->SerializePartialAsString() != message->SerializePartialAsString())
                test::Fail(__FILE__, __LINE__, name + " is converted to a wrong text: " + rec::ToText(record));
        }
    }
}

TEST("Damaged records are either refused, or read so that they can be written again") {
    ProtobufReference judge;
    int refused = 0, taken = 0;
    for (const rec::Type* type : rec::All()) {
        // The unknown fields also ensure that the bytes are never empty, as Random(0) would divide
        // by zero.
        const std::string whole = judge.Random(rec::NameOf(*type))->SerializePartialAsString() + UNKNOWN;
        for (int round = 0; round < 20; ++round) {
            std::string bytes = whole;
            // Overwrites up to three bytes. Then half of the samples are cut at a random place,
            // possibly down to nothing.
            for (int i = Random(4); i--;) bytes[Random(bytes.size())] = char(s_random());
            if (Random(2)) bytes.resize(Random(bytes.size()));
            try {
                const std::string written = rec::Encode(rec::Any(*type, bytes));
                // Damaged bytes may be a valid but unusual encoding, so the first output can
                // differ from them. Reading and writing that output once more must change nothing.
                CHECK_EQ(rec::Encode(rec::Any(*type, written)), written, rec::NameOf(*type));
                ++taken;
            } catch (const rec::Error&) { ++refused; }
        }
    }
    // Both outcomes have to be frequent, otherwise the damage would be too heavy or too light to
    // test anything.
    CHECK(refused > 1000 && taken > 1000);
}

TEST("Records have the expected bytes, and other valid encodings are read, too") {
    // A negative number is extended to 64 bits, which takes ten bytes with 7 bits each. The suffix
    // s matters for the literals with \0, which would end at the zero without it.
    const auto minusOne = "\x08\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x01"s;
    CHECK_EQ(rec::Encode(LoginSC{}), "\x08\0"s);
    CHECK_EQ(rec::Encode(LoginSC{.userState = -1}), minusOne);
    CHECK_EQ(rec::Decode<LoginSC>(minusOne).userState, -1);
    // Here only the 32 bits themselves are sent: four times 7 bits and 4 more from 0x0F.
    CHECK_EQ(rec::Decode<LoginSC>("\x08\xFF\xFF\xFF\xFF\x0F").userState, -1);

    // A text field that is always written can also be absent, which differs from empty.
    CHECK_EQ(rec::Encode(LoginCS{}), "");
    CHECK_EQ(rec::Encode(LoginCS{.account = ""}), "\x0A\0"s);
    CHECK(rec::Decode<LoginCS>("").account.absent());
    CHECK(!rec::Decode<LoginCS>("\x0A\0"s).account.absent());

    // Lists of numbers may be packed or not, even mixed. A sub-record that comes twice is merged. -0 is 0.
    CHECK_EQ(rec::Decode<Card>("\x9A\x04\x02\x01\x02\x98\x04\x03\x98\x04\x04").zSkillBuffIds,
             (std::vector{1, 2, 3, 4}));
    const auto card = rec::Decode<Card>("\x8A\x02\x05\x0D\0\0\x80\x3F\x8A\x02\x05\x15\0\0\x80\x3F"s);
    // Each of the two parts sets another field, so both are 1 only if the second part didn't
    // replace the first.
    CHECK(card.abilityFix->totalDamageFix == 1 && card.abilityFix->totalDefenceFix == 1);
    CHECK_EQ(rec::Encode(AbilityFix{.totalHpFix = -0.0f}), "");

    // Numbers with a fixed size of 4 or 8 bytes are accepted, too.
    CHECK_EQ(rec::Decode<LoginSC>("\x0D\xFE\xFF\xFF\xFF").userState, -2);
    CHECK_EQ(rec::Decode<LoginSC>("\x09\x07\0\0\0\0\0\0\0"s).userState, 7);
    // An 8-byte double is converted for a float field.
    CHECK_EQ(rec::Decode<AbilityFix>("\x19\0\0\0\0\0\0\xF8\x3F"s).totalHpFix, 1.5f);

    // Other clients and servers send the number 0 as a request without content.
    CHECK_EQ(rec::Encode(GetPlayerDataCS{}), "\x08\0"s);
    // The empty second row is still written, with length 0, so the number of rows survives.
    CHECK_EQ(rec::Encode(StoryChatList{.m_list = {{.m_StoryChatId = 5}, {}}}), "\x0A\x02\x08\x05\x0A\0"s);

    // Invalid UTF-8 is replaced byte by byte: truncated, overlong, half a surrogate pair, beyond the last code point.
    for (const std::string bad : {"\xE7\x81", "\xC0\xAF", "\xE0\x9F\xBF", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xFF"}) {
        std::string expected = "火 and 12345678";
        for (size_t i = 0; i < bad.size(); ++i) expected += "\uFFFD";
        const std::string text = "火 and 12345678" + bad + "z";
        // The text has at most 21 bytes, so its length fits into one byte. The final z shows that
        // reading goes on properly after the bad bytes.
        CHECK_EQ(rec::Decode<LoginSC>("\x12"s + char(text.size()) + text).sessionId, expected + "z");
    }
}

TEST("Invalid records are refused, and the error names record, field and offset") {
    std::string many;
    // Two bytes of input turn into a whole record, so the size of the input alone can't limit the
    // memory.
    for (int i = 0; i < 1'000'000; ++i) many += "\x0A\0"s;  // each allocates a whole creature
    std::string deep;
    for (int i = 0; i < 100; ++i) deep += "\xC3\x3E";
    const auto reason = [](auto decode) -> std::string {
        try {
            decode();
        } catch (const rec::Error& error) { return error.what(); }
        return "taken";
    };
    // The offset in the messages is the one just after the field's tag. In the second case below,
    // the tag 0x12 is the third byte, hence 3.
    const auto login = [&](std::string_view bytes) { return reason([&] { rec::Decode<LoginSC>(bytes); }); };
    CHECK_EQ(login("\x08"), "LoginSC.userState at 1: cut off inside a number");
    CHECK_EQ(login("\x08\x01\x12\x09xyz"), "LoginSC.sessionId at 3: length beyond the body");
    // Five times 7 bits and one more make 36 bits set, which is neither a 32-bit number nor a
    // negative one extended to 64 bits.
    CHECK_EQ(login("\x08\xFF\xFF\xFF\xFF\xFF\x01"), "LoginSC.userState at 1: number beyond 32 bits");
    CHECK_EQ(login("\x0A\0"s), "LoginSC.userState at 1: wrong wire type for this field");
    CHECK_EQ(login("\0\x01"s), "LoginSC at 1: bad field number");
    CHECK_EQ(login("\x0C"), "LoginSC.userState at 1: wrong wire type for this field");  // ends a group that never began
    // Each tag that opens a group has two bytes, so 128 is the end of the 64th.
    CHECK_EQ(login(deep), "LoginSC at 128: nested too deeply");
    CHECK_EQ(reason([&] { rec::Decode<GetCardsSC>(many); }), "GetCardsSC.cards at 1: needs too much memory");
    CHECK_EQ(reason([&] { rec::Decode<GetBackpackSC>(many); }), "GetBackpackSC.itemList at 1: too many rows");
    CHECK_EQ(reason([&] { rec::Decode<Card>("\x90\x01\x02"); }), "Card.locked at 2: neither true nor false");
    CHECK_EQ(reason([&] { rec::Decode<CardCommentOperationCS>("\x20\x04"); }),
             "CardCommentOperationCS.opType at 1: unknown value of an enumeration");
    // Writing refuses the value as well, but has no offset to report.
    CHECK_EQ(reason([&] { rec::Encode(CardCommentOperationCS{.opType = EComOpType(4)}); }),
             "CardCommentOperationCS.opType: unknown value of an enumeration");

    // The same three numbers one by one, packed, and with a fixed size of 4 bytes. The limit on
    // rows must count them alike.
    for (const std::string& list : {"\x98\x04\x01\x98\x04\x02\x98\x04\x03"s, "\x9A\x04\x03\x01\x02\x03"s,
                                    "\x9D\x04\x01\0\0\0\x9D\x04\x02\0\0\0\x9D\x04\x03\0\0\0"s}) {
        // Exactly as many rows as allowed are accepted, and unknown fields don't count.
        CHECK_EQ(rec::DecodeStrictly<Card>(list + UNKNOWN, 3), (Card{.zSkillBuffIds = {1, 2, 3}}));
        CHECK(reason([&] { rec::DecodeStrictly<Card>(list, 2); }).ends_with(": too many rows"));
    }
    // The limit covers all levels together: two cards, two skills and one number make 5 rows.
    const std::string nested = rec::Encode(GetCardsSC{.cards = {{.skills = {{}, {}}}, {.zSkillBuffIds = {1}}}});
    CHECK_EQ(rec::DecodeStrictly<GetCardsSC>(nested, 5).cards.size(), 2U);
    CHECK(reason([&] { rec::DecodeStrictly<GetCardsSC>(nested, 4); }).ends_with(": too many rows"));

    Card card{.level = 5, .skills = {{.skillId = 1}}};
    // The level and the skill are complete before the error occurs, yet the card must stay as it
    // was: a merge happens entirely or not at all.
    CHECK_THROWS(rec::Merge(card, "\x20\x09\x52\x02\x08\x02\x08"));  // level 9, a skill, half a number
    CHECK_EQ(card, (Card{.level = 5, .skills = {{.skillId = 1}}}));
    rec::Merge(card, "\x20\x09\x52\x02\x08\x02");
    // Merging replaces a single number, but appends to a list.
    CHECK_EQ(card, (Card{.level = 9, .skills = {{.skillId = 1}, {.skillId = 2}}}));
}

TEST("Levels are limited to those of the game, and long texts from the network are cut off") {
    const auto read = [](const Card& card) { return rec::Decode<Card>(rec::Encode(card)); };
    // Negative levels come back as the default, and too high ones as the maximum.
    CHECK_EQ(read({.level = INT32_MIN, .awakenLevel = -1, .zSkillGrade = INT32_MAX}),
             (Card{.zSkillGrade = rec::MAX_LEVEL}));
    // A level within the range is kept, and the limit also holds inside sub-records.
    CHECK_EQ(read({.level = 150, .skills = {{.level = INT32_MAX}}}),
             (Card{.level = 150, .skills = {{.level = rec::MAX_LEVEL}}}));
    CHECK_EQ(rec::Decode<Card>("\x25\xFF\xFF\xFF\x7F").level, rec::MAX_LEVEL);  // encoded with a fixed size

    // Has to match the limit that decoding uses when none is passed.
    constexpr size_t MAX_TEXT = 100'000;
    const Card talkative{.name = std::string(MAX_TEXT + 5, 'x')};
    CHECK_EQ(read(talkative).name, std::string(MAX_TEXT, 'x'));
    Card file;
    // An explicit limit replaces the usual one, so the 5 extra characters survive.
    rec::Decode(Card::TYPE, &file, rec::Encode(talkative), MAX_TEXT + 100);
    CHECK_EQ(file, talkative);
}

TEST("Copies of records are deep") {
    Card card{.abilityFix = AbilityFix{.totalHpFix = 2}};
    Card copy = card;
    copy.abilityFix->totalHpFix = 3;
    CHECK_EQ(card.abilityFix->totalHpFix, 2.f);
    copy.abilityFix.reset();
    // Access to an absent sub-record throws, while make() creates one with default values.
    CHECK_THROWS(copy.abilityFix->totalHpFix);
    CHECK_EQ(copy.abilityFix.make().totalHpFix, 0.f);
}

// Either operator is enough, so the negated checks below prove that both are missing.
template <class A, class B>
concept Comparable = requires(A a, B b) { a == b; } || requires(A a, B b) { a < b; };

TEST("Ids of species and creatures can't be mixed up, and are formatted and saved like numbers") {
    static_assert(Comparable<SpeciesId, SpeciesId> && Comparable<SpeciesId, int> && Comparable<int, CreatureId>);
    // Checked in both orders, since operators may accept a pair in just one of them.
    static_assert(!Comparable<SpeciesId, CreatureId> && !Comparable<CreatureId, SpeciesId>);
    static_assert(!std::is_constructible_v<SpeciesId, CreatureId> && !std::is_constructible_v<CreatureId, SpeciesId>);

    // The first id needs more than 32 bits. The map sorts -1 before it, so rbegin() is the large
    // one.
    const std::map<CreatureId, SpeciesId> creatures = {{99'000'000'001, 1011}, {-1, 0}};
    // D6 pads with zeros to six digits: 1011 becomes 001011.
    CHECK_EQ(Format("{0} {1:D6}", creatures.rbegin()->first, creatures.rbegin()->second), "99000000001 001011");
    const std::string json = Serialize(creatures);
    // A map is saved as a list of pairs in the order of its keys, with ids as plain numbers.
    CHECK_EQ(json, "[[-1,0],[99000000001,1011]]");
    std::map<CreatureId, SpeciesId> loaded;
    Deserialize(json, loaded);
    CHECK_EQ(loaded, creatures);
}
