#include "UsedUp.h"

#include <nlohmann/json.hpp>

#include "Battles.h"
#include "FakeClock.h"
#include "Pvp.h"
#include "Serialize.h"
#include "TestClient.h"
#include "TestServer.h"
#include "World.h"
#include "rec_table.h"
#include "rec_walk.h"

namespace {

// Visits every number in saved data, with its path, and replaces it by the returned one.
struct Numbers {
    std::function<int64_t(const std::string& place, int64_t number)> visit;

    template <class T>
    void Member(const std::string& place, void* member) const {
        T& value = rec::As<T>(member);
        value = T(visit(place, int64_t(value)));
    }
    void Record(const std::string& place, const rec::Type& type, char* record) const {
        for (const rec::Field& field : std::span(type.fields + 1, type.last)) {
            if (!field.name || std::string_view(field.name).ends_with("Id")) continue;
            const std::string own = place + "." + field.name;
            void* const member = record + field.offset;
            switch (field.kind) {
                case rec::Kind::Int32: Member<int32_t>(own, member); break;
                case rec::Kind::Int64:
                case rec::Kind::UInt64: Member<int64_t>(own, member); break;
                case rec::Kind::Bool: Member<bool>(own, member); break;
                case rec::Kind::Int32List: {
                    auto& list = rec::As<rec::List<int32_t>>(member);
                    for (size_t i = 0; i < list.size(); ++i) Member<int32_t>(own + std::to_string(i), &list[i]);
                    break;
                }
                case rec::Kind::Record:
                    if (char* inner = rec::As<char*>(member)) Record(own, *field.record, inner);
                    break;
                case rec::Kind::RecordList: {
                    const auto [begin, end] = rec::ElementsOf(member);
                    for (const char* one = begin; one != end; one += field.record->size)
                        Record(own + std::to_string((one - begin) / field.record->size), *field.record,
                               const_cast<char*>(one));
                    break;
                }
                default: break;
            }
        }
    }
    void Json(const std::string& place, nlohmann::json& json) const {
        if (json.is_number_integer()) json = visit(place, json);
        // In a map's entry, the first value is the key, which isn't a counter.
        const bool hasKey = json.is_array() && json.size() == 2 && json[0].is_primitive();
        if (json.is_array())
            for (size_t i = hasKey; i < json.size(); ++i) Json(place + "/" + std::to_string(i), json[i]);
        if (json.is_object())
            for (auto& [name, value] : json.items()) Json(place + "/" + name, value);
    }
    FeatureData::Parts All(FeatureData::Parts parts) const {
        for (auto& [name, bytes] : parts) {
            if (name == "player" || name.starts_with("creatures ")) continue;
            const rec::Type* type = rec::Find(name);
            if (!type) {
                nlohmann::json json = nlohmann::json::parse(bytes);
                Json(name, json);
                bytes = json.dump();
                continue;
            }
            const rec::Any record(*type, bytes);
            Record(name + "/", *type, static_cast<char*>(const_cast<void*>(rec::View(record).record)));
            bytes = rec::Encode(rec::View(record));
        }
        return parts;
    }
};

using Places = std::map<std::string, int64_t>;
Places Read(const FeatureData::Parts& saved) {
    Places places;
    Numbers{[&](const std::string& place, int64_t number) { return places[place] = number; }}.All(saved);
    return places;
}

}  // namespace

void UseUpDailyAllowances(TestServer& server, DateTime midnight) {
    constexpr int64_t MAX_COUNTER = 50;  // larger numbers are ids or times
    const DateTime evening = Clock::UtcNow();
    const bool isAway = server.player.Get<World>().isAway;  // not in the saved data
    const FeatureData::Parts parts = server.player.Save();
    const auto spendNight = [&](const FeatureData::Parts& before) {  // on a copy of the server
        TestServer copy;
        copy.FeatureData::Load(server.FeatureData::Save());
        copy.player.Load(before);
        FakeClock::Set(midnight);
        TestClient{copy, copy.player}.LogIn();
        Clock::Set(evening);
        return Read(copy.player.Save());
    };
    const FeatureData::Parts other =
        Numbers{[](const std::string&, int64_t number) {
            return number >= 0 && number < MAX_COUNTER ? number ^ 1 : number;  // inverts flags
        }}.All(parts);
    const Places after = spendNight(parts), afterOther = spendNight(other);
    const auto isRenewed = [&](const std::string& place) {
        const auto one = after.find(place), same = afterOther.find(place);
        return one != after.end() && same != afterOther.end() && one->second == same->second;
    };
    // Parts that are completely recreated from the tables have no daily allowance.
    const auto getPart = [](const std::string& place) { return place.substr(0, place.find('/')); };
    std::set<std::string> made, others;
    for (const auto& [place, number] : after) {
        if (number) made.insert(getPart(place));
        if (!isRenewed(place)) others.insert(getPart(place));
    }
    const auto useUp = [&](const std::string& place, int64_t number) -> int64_t {
        const std::string part = getPart(place);
        const bool isMade = made.contains(part) && !others.contains(part);
        if (number < 0 || number >= MAX_COUNTER || !isRenewed(place) || isMade) return number;
        const bool isInRecord = place.find('.') != place.npos;  // records count either what is left or what is used
        constexpr int USED_AMOUNT = 2;
        if (after.at(place) == 0) return isInRecord ? USED_AMOUNT : MAX_COUNTER;
        return isInRecord ? 0 : number;
    };
    server.player.Load(Numbers{useUp}.All(parts));
    server.player.Get<World>().isAway = isAway;
    // A season can't have more wins than there are in total.
    for (auto& [kind, season] : server.player.Get<PvpSeasons>().kinds)
        season.wins = std::min(season.wins, server.player.Get<Battles>().wins[kind]);
}
