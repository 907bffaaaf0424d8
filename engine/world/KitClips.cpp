#include "KitClips.h"

#include <sstream>

#include "Engine.h"
#include "Files.h"
#include "KitQuad.h"
#include "Log.h"

XW_COMPONENT(KitClips)

struct ClipSet {
    struct Key {
        float time;
        Vec3 value;
        float alpha = 1;
    };
    struct Track {
        std::string what;
        std::vector<Key> keys;
    };
    struct Clip {
        std::string name;
        float seconds = 1;
        bool loop = false;
        std::vector<Track> tracks;
    };
    std::vector<Clip> clips;

    int Find(const std::string& name) const {
        for (size_t i = 0; i < clips.size(); ++i)
            if (clips[i].name == name) return int(i);
        return -1;
    }
    static std::shared_ptr<const ClipSet> Load(const std::string& name);
};

std::shared_ptr<const ClipSet> ClipSet::Load(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const ClipSet>> sets;
    if (const auto known = sets.find(name); known != sets.end()) return known->second;
    auto set = std::make_shared<ClipSet>();
    const auto text = Files::Read("/Clips/" + name + ".txt");
    if (!text) Log::Error("no clips called " + name);
    std::istringstream lines(text.value_or(""));
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        const auto bad = [&] { Log::Error("Clips/" + name + ".txt:" + std::to_string(number) + ": can't be read"); };
        std::istringstream words(line.substr(0, line.find("//")));
        std::string what;
        if (!(words >> what)) continue;
        if (what == "clip") {
            Clip& clip = set->clips.emplace_back();
            std::string loop;
            if (!(words >> clip.name >> clip.seconds)) bad();
            clip.loop = words >> loop && loop == "loop";
            continue;
        }
        if (set->clips.empty()) {
            bad();
            continue;
        }
        Track track{what, {}};
        for (std::string key; std::getline(words, key, ',');) {
            const size_t colon = key.find(':');
            const auto numbers = SplitText(colon == std::string::npos ? "" : key.substr(colon + 1), " ");
            Key k{};
            float* const fields[] = {&k.value.x, &k.value.y, &k.value.z, &k.alpha};
            if (what == "scale") k.value = {1, 1, 1};
            bool good = colon != std::string::npos && !numbers.empty() && numbers.size() <= 4 &&
                        FromText(SplitText(key.substr(0, colon), " ").at(0), k.time);
            for (size_t i = 0; good && i < numbers.size(); ++i) good = FromText(numbers[i], *fields[i]);
            if (!good) bad();
            else track.keys.push_back(k);
        }
        if (!track.keys.empty()) set->clips.back().tracks.push_back(track);
    }
    return sets[name] = set;
}

const ClipSet& KitClips::Set() const {
    if (!m_set) m_set = ClipSet::Load(set);
    return *m_set;
}

bool KitClips::Has(const std::string& name) const { return Set().Find(name) >= 0; }
bool KitClips::IsPlaying(const std::string& name) const { return m_clip >= 0 && m_clip == Set().Find(name); }
float KitClips::GetLength(const std::string& name) const {
    const int found = Set().Find(name);
    return found < 0 ? 0 : Set().clips[size_t(found)].seconds;
}
std::vector<std::string> KitClips::GetNames() const {
    std::vector<std::string> names;
    for (const auto& c : Set().clips) names.push_back(c.name);
    return names;
}
const std::string& KitClips::GetClip() const {
    static const std::string none;
    return m_clip < 0 ? none : Set().clips[size_t(m_clip)].name;
}

void KitClips::Play(const std::string& name, bool loop) { CrossFade(name, 0, loop); }

void KitClips::CrossFade(const std::string& name, float seconds, bool loop) {
    const int found = Set().Find(name);
    if (found < 0) return;
    Object& object = GetObject();
    if (!m_rested) {
        m_rested = true;
        m_at = object.GetLocalPosition();
        m_scale = object.GetLocalScale();
        m_angle = object.GetLocalAngles();
        if (const Ref<KitQuad> quad = object.GetBelow<KitQuad>(true)) m_color = quad->GetColor();
        m_last = {};
    }
    m_from = m_last;
    m_fade = m_fadeLeft = seconds;
    m_clip = found;
    m_time = 0;
    m_loop = loop || Set().clips[size_t(found)].loop;
    Show(Sample(m_clip, 0));
}

void KitClips::Stop() {
    m_fade = 0;
    if (m_rested) Show({});  // also after a clip has ended, because its last pose stays
    m_clip = -1;
    m_rested = false;
}

void KitClips::SetTime(float time) {
    m_time = time;
    if (m_clip >= 0) Show(Sample(m_clip, time));
}

void KitClips::Enabled() {
    if (!clip.empty()) Play(clip);
}
void KitClips::Disabled() { Stop(); }

KitClips::Pose KitClips::Sample(int index, float time) const {
    Pose pose;
    const auto& playing = Set().clips[size_t(index)];
    const float t = m_loop ? time - std::floor(time) : Clamp01(time);
    for (const auto& track : playing.tracks) {
        size_t next = 0;
        while (next < track.keys.size() && track.keys[next].time <= t) ++next;
        const ClipSet::Key& a = track.keys[next ? next - 1 : 0];
        const ClipSet::Key& b = track.keys[std::min(next, track.keys.size() - 1)];
        const float part = b.time > a.time ? (t - a.time) / (b.time - a.time) : 0;
        const Vec3 v = Lerp(a.value, b.value, part);
        if (track.what == "at") pose.at = v;
        else if (track.what == "scale") pose.scale = v;
        else if (track.what == "angle") pose.angle = v;
        else if (track.what == "color") pose.color = {v.x, v.y, v.z, Lerp(a.alpha, b.alpha, part)};
        else if (track.what == "frame") pose.frame = a.value.x;
    }
    return pose;
}

void KitClips::Show(const Pose& to) {
    const float f = m_fade > 0 ? 1 - m_fadeLeft / m_fade : 1, side = mirrored ? -1.0f : 1.0f;
    m_last = {Lerp(m_from.at, to.at, f), Lerp(m_from.scale, to.scale, f), Lerp(m_from.angle, to.angle, f),
              Lerp(m_from.color, to.color, f), to.frame};
    Object& object = GetObject();
    object.SetLocalPosition(m_at + m_last.at * m_scale * Vec3(side, 1, 1));
    object.SetLocalScale(m_scale * m_last.scale);
    object.SetLocalAngles(m_angle + m_last.angle * side);
    for (const auto& quad : object.GetAllBelow<KitQuad>(true)) {
        quad->SetColor(m_color * m_last.color);
        if (m_last.frame >= 0) quad->SetOffset({m_last.frame * 0.25f, quad->GetOffset().y});
    }
}

void KitClips::Update() {
    if (m_clip < 0 || speed == 0) return;
    const float seconds = Set().clips[size_t(m_clip)].seconds;
    m_time += seconds > 0 ? Time::Delta() * speed / seconds : 1;
    if (m_loop) m_time -= std::floor(m_time);
    m_fadeLeft = std::max(0.0f, m_fadeLeft - Time::Delta());
    Show(Sample(m_clip, m_time));
    if (m_time >= 1 && !m_loop) m_clip = -1;  // the object keeps the last pose
}

void Play(const Ref<Object>& object, const std::string& clip, bool loop) {
    if (!object) return;
    if (const Ref<KitClips> player = object->GetBelow<KitClips>(true)) player->Play(clip, loop);
}
