#include "Fuzzer.h"

#include <limits>

namespace {

void Add(std::string& out, uint64_t number) {
    for (; number >= 0x80; number >>= 7) out += char(number | 0x80);
    out += char(number);
}
std::string Bytes(const std::string& text) {
    std::string out;
    Add(out, text.size());
    return out += text;
}
bool Take(std::string_view& bytes, uint64_t& number) {
    number = 0;
    for (int shift = 0; !bytes.empty() && shift < 64; shift += 7) {
        const auto letter = uint8_t(bytes[0]);
        bytes.remove_prefix(1);
        number |= uint64_t(letter & 0x7F) << shift;
        if (letter < 0x80) return true;
    }
    return false;
}
// Takes the encoded value that follows a tag. Empty if the bytes aren't a valid record.
std::string_view TakeValue(std::string_view& bytes, uint64_t tag, uint64_t& number) {
    enum { NUMBER, LONG, BYTES, SHORT = 5 };
    const std::string_view all = bytes;
    size_t length = 0;
    number = 0;
    switch (tag & 7) {
        case NUMBER: break;
        case LONG: length = 8; break;
        case SHORT: length = 4; break;
        case BYTES: break;
        default: return {};
    }
    if ((tag & 7) == NUMBER && !Take(bytes, number)) return {};
    if ((tag & 7) == BYTES && !Take(bytes, length)) return {};
    if (length > bytes.size()) return {};
    bytes.remove_prefix(length);
    return all.substr(0, all.size() - bytes.size());
}
bool IsList(const rec::Field& field) { return field.kind >= rec::Kind::Int32List; }
bool IsText(const rec::Field& field) {
    return field.kind == rec::Kind::String || field.kind == rec::Kind::Text || field.kind == rec::Kind::StringList;
}
bool IsId(const rec::Field& field) {
    const std::string_view name = field.name;
    return name == "id" || name.ends_with("Id") || name.ends_with("url") || name.ends_with("Url");
}
std::string KeepIds(const rec::Type& type, std::string_view record) {
    std::string ids;
    for (uint64_t tag, number; Take(record, tag);) {
        const std::string_view value = TakeValue(record, tag, number);
        if (value.empty()) break;
        if (tag / 8 > type.last || type.fields[tag / 8].tag != tag || !IsId(type.fields[tag / 8])) continue;
        Add(ids, tag);
        ids += value;
    }
    return ids;
}

// Letters that have a meaning somewhere: in names of pictures, markup, lists, formats...
constexpr const char* SPECIAL_LETTERS[] = {"_",   "{",   "\\n", "[", ",", "0,", ";", "/",
                                           "{0}", "[u]", "%s",  ".", " ", "\n", "麦"};
constexpr size_t LONG_TEXT = 100'000;  // the game cuts off longer texts
std::string Repeat(const char* letters, size_t size) {
    std::string text;
    while (text.size() < size) text += letters;
    return text;
}

}  // namespace

static int Read(const char* name) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : 1;
}
int Fuzzer::GetLength() { return Read("FUZZ"); }
uint64_t Fuzzer::GetSeed() { return uint64_t(Read("SEED")); }

int64_t Fuzzer::Number(const char* name) {
    static constexpr int64_t EXTREME[] = {-1,      INT_MIN,       INT_MAX,       INT_MIN + 1, INT_MAX - 1, 0x40000000,
                                          1 << 16, 1'000'000'000, 2'000'000'000, -1000,       100'000,     715827883};
    const int roll = Roll(100);
    if (roll < 10) return Pick(EXTREME);
    if (roll < 60) {
        std::string low = name;
        for (char& letter : low) letter = char(std::tolower(letter));
        const std::vector<int64_t>* fitting = nullptr;  // those of the longest word
        size_t length = 0;
        for (const auto& [word, ids] : known)
            if (word.size() > length && !ids.empty() && low.find(word) != low.npos) {
                fitting = &ids;
                length = word.size();
            }
        if (fitting) return Pick(*fitting);
        if (Roll(2)) return Roll(13);  // most other numbers are small
    }
    if (const auto& learnt = m_learnt[topic]; roll < 85 && !learnt.empty()) return Pick(learnt);
    if (roll < 90 && !known.empty())
        if (const auto& ids = std::next(known.begin(), Roll(int(known.size())))->second; !ids.empty()) return Pick(ids);
    return Roll(13);
}

std::string Fuzzer::Text(const char* name) {
    switch (Roll(12)) {
        case 0: return "";
        case 1: return Repeat(Pick(SPECIAL_LETTERS), Roll(20) ? 300 : LONG_TEXT);
        case 2: return "\xff\xfe\xc0\x80";
        case 3: return "[ff0000][u]{0}{99}{-1}%s%n[/u";
        case 4: return "../../etc/passwd";
        case 5: return std::string("\0\n\r\t", 4);
        case 6: return "-1,-1,,9999999999999999999999,x";
        case 7: return "麦";
        default: {  // most texts that are parsed are lists of ids
            std::string list;
            for (int i = Roll(7); i >= 0; --i) (list += std::to_string(Number(name))) += i ? Roll(4) ? "," : ";" : "";
            return list;
        }
    }
}

std::string Fuzzer::Value(const rec::Field& field, int depth) {
    std::string out;
    switch (field.kind) {
        case rec::Kind::Enum: Add(out, uint64_t(Roll(std::max<int>(1, field.values)))); break;
        case rec::Kind::Bool: Add(out, uint64_t(Roll(2))); break;
        case rec::Kind::Int32:
        case rec::Kind::Int32List: Add(out, uint64_t(int64_t(int32_t(Number(field.name))))); break;
        case rec::Kind::Int64:
        case rec::Kind::UInt64:
        case rec::Kind::Int64List:
            Add(out, uint64_t(Roll(20) ? Number(field.name) : Roll(2) ? INT64_MIN : INT64_MAX));
            break;
        case rec::Kind::Float:
        case rec::Kind::FloatList: {
            constexpr float INF = std::numeric_limits<float>::infinity();
            static constexpr float SPECIAL_VALUES[] = {
                std::numeric_limits<float>::quiet_NaN(), INF, -INF, 1e38f, -1e38f, 0, 1, -1, 0.5f, 1e-40f, 100};
            const float value = Pick(SPECIAL_VALUES);
            out.append(reinterpret_cast<const char*>(&value), sizeof value);
            break;
        }
        case rec::Kind::Record:
        case rec::Kind::RecordList: return Bytes(depth > 6 ? "" : Record(*field.record, depth + 1));
        default: return Bytes(Text(field.name));
    }
    return out;
}

std::string Fuzzer::Record(const rec::Type& type, int depth) {
    std::string out;
    for (const rec::Field& field : std::span(type.fields + 1, type.last)) {
        if (field.kind == rec::Kind::None || Roll(10) == 0) continue;
        const int most = depth > 2 ? 1 : Roll(30) ? 4 : 60;
        for (int i = IsList(field) ? Roll(most + 1) : 1; i > 0; --i) {
            Add(out, field.tag);
            out += Value(field, depth);
        }
    }
    return out;
}

std::string Fuzzer::Change(const rec::Type& type, std::string_view good) {
    std::string out;
    for (uint64_t tag, number; Take(good, tag);) {
        const std::string_view value = TakeValue(good, tag, number);
        if (value.empty()) break;
        const rec::Field* field = tag / 8 <= type.last ? type.fields + tag / 8 : type.fields;
        if (field->kind == rec::Kind::None || field->tag != tag) continue;
        if (IsList(*field) && Roll(20) == 0) continue;
        Add(out, tag);
        if (Roll(8) == 0) out += Value(*field, 3);
        else if (!field->record) out += value;
        else {
            std::string_view inner = value;
            Take(inner, number);
            out += Bytes(Change(*field->record, inner));
        }
    }
    return out;
}

std::string Fuzzer::Damage(std::string bytes) {
    if (bytes.empty()) return std::string(size_t(Roll(20)), char(Roll(256)));
    if (Roll(2)) bytes.resize(size_t(Roll(int(bytes.size()))));
    for (int i = Roll(4); i > 0 && !bytes.empty(); --i) bytes[size_t(Roll(int(bytes.size())))] = char(Roll(256));
    return bytes;
}

std::string Fuzzer::Lengthen(std::string record) {
    constexpr size_t MAX_REPEATS = 1500, MAX_SIZE = 100'000, UNKNOWN_FIELD = 1000 << 3 | 2;
    std::vector<std::string> fields;
    std::string_view rest = record;
    for (uint64_t tag, number; !rest.empty();) {
        const std::string_view before = rest;
        if (!Take(rest, tag) || TakeValue(rest, tag, number).empty()) break;
        fields.emplace_back(before.substr(0, before.size() - rest.size()));
    }
    if (!fields.empty()) {
        const std::string& field = Pick(fields);
        for (size_t i = std::min(MAX_REPEATS, MAX_SIZE / field.size()); i > 0; --i) record += field;
    }
    Add(record, UNKNOWN_FIELD);
    return record += Bytes(std::string(MAX_SIZE, 'x'));
}

void Fuzzer::Learn(int what, std::string_view record) {
    constexpr size_t MAX_LEARNT = 1000;
    auto& learnt = m_learnt[what];
    for (uint64_t tag, number; Take(record, tag);) {
        std::string_view value = TakeValue(record, tag, number);
        if (value.empty()) return;
        if ((tag & 7) == 2) {
            if (Take(value, number)) Learn(what, value);
        } else if (number > 12) {
            if (learnt.size() < MAX_LEARNT) learnt.push_back(int64_t(number));
            else learnt[size_t(Roll(MAX_LEARNT))] = int64_t(number);
        }
    }
}

// Returns 0 to leave the field as it is.
size_t Exaggerator::Choose(const rec::Type& type, const rec::Field& field) const {
    // Long texts and lists are rare, since they take much time.
    constexpr size_t RARE = 200, FREQUENT = 6;  // one of so many fields is changed
    const size_t choice = std::hash<std::string>()(m_seed + type.name + field.name);
    const size_t rarity = field.record || IsText(field) ? RARE : FREQUENT;
    return IsId(field) || choice % rarity ? 0 : choice / rarity + 1;
}

std::string Exaggerator::Change(const rec::Type& type, std::string_view good) {
    m_room = 300'000;
    return Record(type, good);
}

std::string Exaggerator::Record(const rec::Type& type, std::string_view good) {
    std::string out;
    for (uint64_t tag, number; Take(good, tag);) {
        const std::string_view value = TakeValue(good, tag, number);
        if (value.empty()) break;
        const rec::Field& field = type.fields[tag / 8 <= type.last ? tag / 8 : 0];
        if (!field.name || field.tag != tag || (!field.record && Choose(type, field))) continue;
        Add(out, tag);
        if (!field.record) {
            out += value;
            continue;
        }
        std::string_view inner = value;
        Take(inner, number);
        out += Bytes(Record(*field.record, inner));
        if (!IsList(field) || !Choose(type, field)) continue;
        const std::string row = Bytes(KeepIds(*field.record, inner));
        for (size_t cost = row.size() + 100; m_room > cost; m_room -= cost) {  // a row takes more than its bytes
            Add(out, tag);
            out += row;
        }
    }
    for (const rec::Field& field : std::span(type.fields + 1, type.last))
        if (const size_t choice = field.record || !field.name ? 0 : Choose(type, field)) {
            Add(out, field.tag);
            out += Extreme(field, choice);
        }
    return out;
}

std::string Exaggerator::Extreme(const rec::Field& field, size_t choice) {
    std::string out;
    if (IsText(field)) {
        const auto text = Repeat(SPECIAL_LETTERS[choice % std::size(SPECIAL_LETTERS)], std::min(m_room, LONG_TEXT));
        m_room -= std::min(m_room, text.size());
        return Bytes(text);
    }
    if (field.kind == rec::Kind::Float || field.kind == rec::Kind::FloatList) return "\xff\xff\x7f\x7f";
    constexpr int64_t EXTREME[] = {INT_MIN, INT_MAX, -1, 0};
    const bool isChoice = field.kind == rec::Kind::Enum || field.kind == rec::Kind::Bool;
    Add(out, isChoice ? choice % std::max<size_t>(2, field.values) : uint64_t(EXTREME[choice % std::size(EXTREME)]));
    return out;
}
