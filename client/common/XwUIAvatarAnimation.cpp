#include "XwUIAvatarAnimation.h"

#include "Engine.h"
#include "KitClips.h"
#include "RandomStream.h"

XW_COMPONENT(XwUIAvatarAnimation)
XW_COMPONENT(XwUIOpenAni)

static RandomStream& Dice() {  // only for the looks
    static RandomStream dice(int(Time::Real() * 1000));
    return dice;
}

void XwUIAvatarAnimation::Enabled() { StartRoutine(&XwUIAvatarAnimation::Live); }
Routine XwUIAvatarAnimation::Live() {
    const Ref<KitClips> clips = GetObject().GetBelow<KitClips>(true);
    while (clips) {
        co_await Seconds(Dice().Range(6.0f, 10.0f));
        clips->CrossFade("speact", 0.2f);
        co_await Until([&] { return !clips || !clips->IsPlaying("speact"); });
        if (clips) clips->Play("idle", true);
    }
}

void XwUIOpenAni::Started() { StartRoutine(&XwUIOpenAni::ShowAni); }
Routine XwUIOpenAni::ShowAni() {
    const Ref<KitClips> clips = GetObject().GetBelow<KitClips>(true);
    if (!clips) co_return;
    clips->Play(m_startAni);
    co_await Until([&] { return !clips || !clips->IsPlaying(m_startAni); });
    if (clips) clips->Play("idle", true);
}
