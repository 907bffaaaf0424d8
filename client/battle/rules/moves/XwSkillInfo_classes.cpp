// Groups of moves to which rules refer.
#include <algorithm>

#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"

using enum XwSkillInfo::SkillId::Type;

#define KIND(NAME, ...)                                                              \
    bool XwSkillInfo::NAME(int id) {                                                 \
        static constexpr int moves[] = {__VA_ARGS__};                                \
        return std::find(std::begin(moves), std::end(moves), id) != std::end(moves); \
    }

KIND(IsPunchType, CometPunch, MegaPunch, FirePunch, IcePunch, ThunderPunch, DizzyPunch, MachPunch, DynamicPunch,
     FocusPunch, MeteorMash, ShadowPunch, SkyUppercut, HammerArm, DrainPunch, BulletPunch, PowerUpPunch)
KIND(IsCrushSkill, BodySlam, Stomp, DragonRush, FlyingPress)
KIND(IsBiteType, Bite, HyperFang, Crunch, PoisonFang, ThunderFang, IceFang, FireFang, BugBite, PsychicFangs)
KIND(IsPulseType, WaterPulse, AuraSphere, DarkPulse, DragonPulse, HealPulse)
KIND(IsBallorBombType, EggBomb, Barrage, SludgeBomb, Octazooka, ShadowBall, MistBall, IceBall, WeatherBall, BulletSeed,
     GyroBall, AuraSphere, SeedBomb, FocusBlast, EnergyBall, MagnetBomb, ElectroBall, AcidSpray, SearingShot,
     PollenPuff, BeakBlast)
KIND(IsPowderType, PoisonPowder, SleepPowder, StunSpore, Spore, CottonSpore, RagePowder, Powder)
KIND(IsContinuousSkill, Thrash, PetalDance, Outrage, Rollout, Uproar)
KIND(IsHurtAndEscapeSkill, CircleThrow, DragonTail)
KIND(IsIgnoreBeHitterCharacteristic, SunsteelStrike, MoongeistBeam)
KIND(IsLowestPrioritySkill, SelfDestruct, Explosion, PerishSong, Memento, HealingWish, LunarDance)
KIND(IsLimittheirType, Disable, Attract, Encore, Torment, Taunt, HealBlock)
KIND(IsAddHpTypeSkill, Synthesis, Recover, SoftBoiled, Rest, Swallow, SlackOff, SafariSweet)
KIND(IsCanIgnoreSubstitute, HyperspaceHole, DimensionAttack)
KIND(IsNotProtectByProtectSkill, Roar, Whirlwind, Haze, Transform, Curse, Spikes, PerishSong, PsychUp, FutureSight,
     HelpingHand, RolePlay, Imprison, DoomDesire, Feint, Acupressure, ToxicSpikes, StealthRock, ShadowForce,
     PhantomForce, PlayNice, Confide, HyperspaceHole, DimensionAttack, TearfulLook)
KIND(CanReboundByMagicCoat, Charm, TailWhip, ThunderWave, SweetKiss, Growl, Roar, SmokeScreen, ScaryFace, LeechSeed,
     PoisonPowder, SleepPowder, SweetScent, SandAttack, Whirlwind, StringShot, StunSpore, Supersonic, Leer, Sing,
     Disable, Toxic, Hypnosis, Screech, ConfuseRay, Kinesis, Glare, PoisonGas, LovelyKiss, Spore, Flash, CottonSpore,
     Spite, Spikes, Foresight, Swagger, Attract, Encore, Torment, Flatter, WillOWisp, Taunt, Yawn, ZCrystalDance,
     FakeTears, OdorSleuth, MetalSound, GrassWhistle, Tickle, Block, MiracleEye, Embargo, HealBlock, GastroAcid,
     WorrySeed, ToxicSpikes, Defog, Captivate, StealthRock, DarkVoid, Telekinesis, Soak, SimpleBeam, Entrainment,
     HealPulse)
KIND(ParentalBondNoEffect, SelfDestruct, Explosion, Fling, FinalGambit)
KIND(IsNotCopyByMetronome, Protect, MirrorMove, Counter, Mimic, Metronome, Struggle, NoPropertySkill, Snore,
     DestinyBond, Detect, Endure, SleepTalk, MirrorCoat, FakeOut, FocusPunch, FollowMe, HelpingHand, Trick, Assist,
     Snatch, Dive, Covet, MeFirst, Chatter, WideGuard, RagePowder, QuickGuard, CraftyShield, KingShield, SpikyShield)
KIND(SkillNotUseByMirrorMove, Counter, Mimic, Bide, Metronome, DreamEater, Transform, Struggle, NoPropertySkill,
     Conversion2, SleepTalk, MirrorCoat, PsychUp, FutureSight, SpitUp, FocusPunch, HelpingHand, RolePlay, Assist,
     Snatch, Dive, DoomDesire, MeFirst, Chatter)
KIND(SkillNotUseByMimic, Mimic, Metronome, Struggle, NoPropertySkill, HelpingHand, Assist, MeFirst, Chatter)
KIND(IsNotCopyBySleepTalk, SkullBash, SolarBeam, MirrorMove, Thrash, RazorWind, Fly, PetalDance, Dig, Bide, Metronome,
     SkyAttack, Rest, NoPropertySkill, Outrage, Rollout, SleepTalk, Encore, MirrorCoat, Uproar, FocusPunch, HelpingHand,
     Assist, Dive, Bounce, MeFirst)
KIND(SkillLoseBySkillEncore, SolarBeam, MirrorMove, Thrash, Fly, PetalDance, Dig, Mimic, Metronome, SkyAttack,
     Transform, Substitute, Struggle, NoPropertySkill, Outrage, Rollout, SleepTalk, Encore, MirrorCoat, Uproar, Assist,
     IceBall)
KIND(IsNotUseByAssist, Roar, Protect, SkullBash, SolarBeam, Whirlwind, MirrorMove, Thrash, RazorWind, Fly, Counter,
     PetalDance, Dig, Mimic, Bide, Metronome, SkyAttack, Transform, Rest, Struggle, NoPropertySkill, DestinyBond,
     Detect, Outrage, Endure, Rollout, SleepTalk, Encore, MirrorCoat, Uproar, FocusPunch, FollowMe, HelpingHand, Trick,
     Assist, Snatch, Dive, Bounce, Covet, Chatter, WideGuard, RagePowder, QuickGuard, CraftyShield, KingShield,
     SpikyShield)
