// Plays clips by name: movements of this object written down in /Clips/<set>.txt, the same for all creatures or
// figures.
//
//     clip hurt 0.4                         a name and its seconds; "loop" behind them repeats it by itself
//       at 0: 0 0, 0.3: -0.2 0, 1: 0 0      tracks: at, scale, angle, color, frame (column of a sheet); times from 0 to
//       1
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Component.h"

struct ClipSet;

class KitClips : public Component {
public:
    void Play(const std::string& clip, bool loop = false);  // ends the others
    void CrossFade(const std::string& clip, float seconds, bool loop = false);
    void Stop();  // back to the place before
    bool IsPlaying() const { return m_clip >= 0; }
    bool IsPlaying(const std::string& clip) const;
    bool Has(const std::string& clip) const;
    std::vector<std::string> GetNames() const;           // in the order of the file
    const std::string& GetClip() const;                  // the running one, or empty
    float GetLength(const std::string& clip) const;      // seconds; 0 for unknown ones
    void SetSpeed(float newSpeed) { speed = newSpeed; }  // 0 is a pause
    void SetMirrored(bool on) { mirrored = on; }         // moves and leans to the other side
    float GetTime() const { return m_time; }             // normalised: 0 to 1
    void SetTime(float time);

protected:
    void Enabled() override;
    void Update() override;
    void Disabled() override;

private:
    struct Pose {
        Vec3 at, scale{1, 1, 1}, angle;
        Color color;
        float frame = -1;
    };
    const ClipSet& Set() const;
    Pose Sample(int clip, float time) const;
    void Show(const Pose& pose);

    std::string set = "creature", clip;  // the clip that runs when enabled
    float speed = 1;
    bool mirrored = false;
    int m_clip = -1;
    float m_time = 0, m_fade = 0, m_fadeLeft = 0;
    bool m_loop = false, m_rested = false;
    Vec3 m_at, m_scale, m_angle;  // the place that clips move from
    Color m_color;
    Pose m_from, m_last;
    mutable std::shared_ptr<const ClipSet> m_set;
    XW_TEMPLATE(KitClips, Component, set, clip, speed, mirrored)
};

// The first clip player at or below the object; without one, or without object, nothing happens.
void Play(const Ref<Object>& object, const std::string& clip, bool loop = false);
