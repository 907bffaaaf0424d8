// Plays animation clips by name. They are defined in /Clips/<set>.txt, in one set for all creatures and one for all
// figures:
//
//     clip hurt 0.4                         name and seconds; add "loop" to repeat it
//       at 0: 0 0, 0.3: -0.2 0, 1: 0 0      tracks: at, scale, angle, color, frame (sheet column); times are 0 to 1
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Component.h"

struct ClipSet;

class KitClips : public Component {
public:
    void Play(const std::string& clip, bool loop = false);  // replaces the current clip
    void CrossFade(const std::string& clip, float seconds, bool loop = false);
    void Stop();  // returns to the original position
    bool IsPlaying() const { return m_clip >= 0; }
    bool IsPlaying(const std::string& clip) const;
    bool Has(const std::string& clip) const;
    std::vector<std::string> GetNames() const;           // in the order of the file
    const std::string& GetClip() const;                  // the current one, or empty
    float GetLength(const std::string& clip) const;      // in seconds; 0 if unknown
    void SetSpeed(float newSpeed) { speed = newSpeed; }  // 0 pauses
    void SetMirrored(bool on) { mirrored = on; }         // mirrors movements and rotations
    float GetTime() const { return m_time; }             // 0 to 1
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

    std::string set = "creature", clip;  // `clip` is played when the component is enabled
    float speed = 1;
    bool mirrored = false;
    int m_clip = -1;
    float m_time = 0, m_fade = 0, m_fadeLeft = 0;
    bool m_loop = false, m_rested = false;
    Vec3 m_at, m_scale, m_angle;  // original values, to which clips are relative
    Color m_color;
    Pose m_from, m_last;
    mutable std::shared_ptr<const ClipSet> m_set;
    XW_TEMPLATE(KitClips, Component, set, clip, speed, mirrored)
};

// Plays a clip with the first KitClips of an object or its descendants. Does nothing if there is none or the object is
// null.
void Play(const Ref<Object>& object, const std::string& clip, bool loop = false);
