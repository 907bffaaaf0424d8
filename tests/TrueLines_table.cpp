// What must be true when a line of the battle report appears, by text key. Lines that claim nothing have no entry.
// Tests fail if a text with one of the words at the end of this file has none.
#include "BattleRules.h"
#include "TrueLines.h"

using enum BattleRules::Stat;
using enum BattleRules::Status;
using enum WeatherMgr::BattleWeatherType;

namespace {

// About the first creature in the line:
constexpr Fact Heals{Fact::HEALS}, HealsAsTold{.what = Fact::HEALS, .matchesNumber = true}, Full{Fact::FULL};
constexpr Fact Loses{Fact::LOSES}, LosesAsTold{.what = Fact::LOSES, .matchesNumber = true}, Down{Fact::DOWN};
constexpr Fact Learns{Fact::LEARNS}, IsIll{Fact::HAS}, IsCured{Fact::LOST};
constexpr Fact Rises(int stat) { return {Fact::RISES, stat}; }
constexpr Fact Falls(int stat) { return {Fact::FALLS, stat}; }
constexpr Fact Has(int status) { return {Fact::HAS, status}; }
constexpr Fact Lost(int status) { return {Fact::LOST, status}; }
constexpr Fact Under(int weather) { return {Fact::WEATHER, weather}; }

constexpr Fact Second(Fact fact) {
    fact.whom = Fact::SECOND;
    return fact;
}
constexpr Fact Other(Fact fact) {  // any creature but the first
    fact.whom = Fact::OTHER;
    return fact;
}
constexpr Fact Late(Fact fact) {  // it appears half a second after the event
    fact.isLate = true;
    return fact;
}
constexpr Fact AsTold(Fact fact) {  // and states the amount
    fact.isLate = fact.matchesNumber = true;
    return fact;
}

}  // namespace

const std::map<std::string_view, std::vector<Fact>> CLAIMS = {
    // ---- Healing
    {"BATTLE_BERRY_HEALS", {HealsAsTold}},
    {"BATTLE_BERRY_IN_ITS_CHEEK", {Heals}},
    {"BATTLE_CHARM_REVIVES", {Full}},
    {"BATTLE_COMES_RESTED", {HealsAsTold}},
    {"BATTLE_DLG_BUFFER_25", {Heals}},  // roots
    {"BATTLE_DLG_BUFFER_30", {HealsAsTold}},
    {"BATTLE_DLG_BUFFER_9002", {HealsAsTold}},  // a wish
    {"BATTLE_DLG_EQ_0020_NEW", {Other(Loses)}},
    {"BATTLE_DLG_RECOVER_HP", {Heals}},
    {"BATTLE_DRINKS_FROM_JUG", {Full}},
    {"BATTLE_DRINKS_RAIN", {Heals, Under(BWRain)}},
    {"BATTLE_DRINKS_WATER", {Heals}},
    {"BATTLE_EATS_LEFTOVERS", {HealsAsTold}},
    {"BATTLE_EATS_THUNDER", {Heals}},
    {"BATTLE_GOOD_DODGE_HEALS", {Heals}},
    {"BATTLE_GOOD_HIT_HEALS", {Heals}},
    {"BATTLE_HAD_ENOUGH", {HealsAsTold, Rises(SpD)}},
    {"BATTLE_HAIL_HEALS", {Heals, Under(BWHail)}},
    {"BATTLE_HEALED_BY_THE_HIT", {Heals}},
    {"BATTLE_HEALTH_IS_FULL", {Full}},
    {"BATTLE_HEARS_THE_SEA", {Heals}},
    {"BATTLE_HUGS_THE_GROUND", {Heals}},
    {"BATTLE_HUMS_AS_IT_HEALS", {Rises(SpA)}},
    {"BATTLE_ITEM_HEALS", {HealsAsTold}},
    {"BATTLE_ITEM_HEALS_FULLY", {Full}},
    {"BATTLE_LIKES_ITS_POISON", {Heals, Has(Poison)}},
    {"BATTLE_MOON_HEALS", {Heals}},
    {"BATTLE_OWN_LIGHT_HEALS", {Heals}},
    {"BATTLE_RAIN_HEALS", {Heals, Under(BWRain)}},
    {"BATTLE_SHADOW_GIVES_BACK", {HealsAsTold}},
    {"BATTLE_SHELL_SWELLS", {HealsAsTold, Rises(Def)}},
    {"BATTLE_STANDS_UP_FOR_OTHERS", {HealsAsTold}},
    {"BATTLE_SUN_HEALS", {Heals, Under(BWIntenseSunlight)}},
    {"BATTLE_WATER_HEALS", {HealsAsTold}},
    {"BATTLE_WIND_GOES_FIRST", {Full}},

    // ---- Damage
    {"BATTLE_CRITICAL_HIT", {Loses}},
    {"BATTLE_DLG_BUFFER_01", {Loses, Has(LeechSeed)}},
    {"BATTLE_DLG_BUFFER_02", {Loses, Has(Poison)}},
    {"BATTLE_DLG_BUFFER_04", {Loses, Has(Burn)}},
    {"BATTLE_DLG_BUFFER_10", {Loses, Has(PartiallyTrapped)}},
    {"BATTLE_DLG_BUFFER_14", {Loses, Has(BadDreams)}},
    {"BATTLE_DLG_BUFFER_17", {Loses, Has(Curse)}},
    {"BATTLE_DLG_BUFFER_26", {Loses, Has(Sleep)}},
    {"BATTLE_DLG_DECREASE_HP", {Loses}},
    {"BATTLE_DLG_EQ_0017_NEW", {Other(Loses)}},
    {"BATTLE_DLG_EQ_0019_NEW", {Other(Loses)}},
    {"BATTLE_DLG_FIELD_BUFF_SPIKES_HARM", {Loses}},
    {"BATTLE_DLG_FIELD_BUFF_STEALTH_ROCK", {Loses}},
    {"BATTLE_DRAGGED_ALONG", {LosesAsTold}},
    {"BATTLE_HITS_ITSELF", {Has(Confused)}},
    {"BATTLE_HIT_ONCE_MORE", {Loses}},
    {"BATTLE_IRON_THORNS", {Other(Loses)}},
    {"BATTLE_IS_DOWN", {Down}},
    {"BATTLE_LAST_BLOW_BACK", {Other(Loses)}},
    {"BATTLE_LIGHT_BENT_BACK", {LosesAsTold}},
    {"BATTLE_MOVE_HURTS_USER", {Loses}},
    {"BATTLE_PAIN_COMES_LATE", {Loses}},
    {"BATTLE_PAIN_GIVEN_BACK", {Other(Loses)}},
    {"BATTLE_POWDER_EXPLODES", {Loses}},
    {"BATTLE_PRICKLY", {Other(Loses)}},
    {"BATTLE_SHARES_ITS_PAIN", {Other(Loses)}},
    {"BATTLE_SHIELD_PUSHES_BACK", {Other(Loses)}},
    {"BATTLE_SHIVERS", {LosesAsTold}},
    {"BATTLE_SLEEPS_BADLY", {Loses, Has(Sleep)}},
    {"BATTLE_SORE_SPOT", {Loses}},
    {"BATTLE_SUN_DRIES_OUT", {Loses, Under(BWIntenseSunlight)}},
    {"BATTLE_THEIRS_IS_DOWN", {Down}},
    {"BATTLE_TOO_MUCH_SUN", {Loses, Under(BWIntenseSunlight)}},
    {"BATTLE_TRIPS_OVER_SHADOW", {LosesAsTold}},
    {"BATTLE_WILD_ONE_IS_DOWN", {Down}},
    {"WEATHER_HAIL_HURTS", {Loses, Under(BWHail)}},
    {"WEATHER_SAND_HURTS", {Loses, Under(BWSandstorm)}},

    // ---- Stat stages
    {"BATTLE_ACCURACY_DOWN", {AsTold(Falls(Acc))}},
    {"BATTLE_AIMS_BETTER", {Rises(Acc)}},
    {"BATTLE_ATTACK_DOWN", {AsTold(Falls(Atk))}},
    {"BATTLE_ATTACK_UP", {AsTold(Rises(Atk))}},
    {"BATTLE_BLADE_GLOWS", {Rises(Crit)}},
    {"BATTLE_CATCHES_WATER", {Rises(SpA)}},
    {"BATTLE_CHARGED_AND_FASTER", {Rises(Spe)}},
    {"BATTLE_CHEWS_LEAVES", {Rises(Atk)}},
    {"BATTLE_CLOSES_ITS_SHELL", {Rises(Def), Rises(SpD)}},
    {"BATTLE_CLOSES_RANKS", {Rises(Def)}},
    {"BATTLE_CRITICAL_DOWN", {Late(Falls(Crit))}},
    {"BATTLE_CRITICAL_UP", {Late(Rises(Crit))}},
    {"BATTLE_DEFENCE_DOWN", {AsTold(Falls(Def))}},
    {"BATTLE_DEFENCE_UP", {AsTold(Rises(Def))}},
    {"BATTLE_DLG_EQ_0016_NEW", {Rises(Eva)}},
    {"BATTLE_DODGE_DOWN", {AsTold(Falls(Eva))}},
    {"BATTLE_DODGE_UP", {AsTold(Rises(Eva))}},
    {"BATTLE_DRAWS_THUNDER", {Rises(SpA)}},
    {"BATTLE_DRUMS_ITS_BELLY", {Rises(Atk), Loses}},
    {"BATTLE_FELT_IT_COMING", {Rises(Eva)}},
    {"BATTLE_FIRE_IS_DAMPED", {Falls(Atk)}},
    {"BATTLE_FLAPS_ITS_WINGS", {Rises(Atk), Rises(SpA)}},
    {"BATTLE_FLINCHED_AND_FASTER", {Rises(Spe)}},
    {"BATTLE_FOG_BLINDS", {Other(Falls(Acc))}},
    {"BATTLE_FOG_SLOWS", {Falls(Spe)}},
    {"BATTLE_GETS_ANGRY", {Rises(Atk)}},
    {"BATTLE_GOOD_HIT_STRENGTHENS", {Rises(Atk)}},
    {"BATTLE_GRABS_BETTER", {Rises(Crit)}},
    {"BATTLE_HATES_NIGHT_TRICKS", {Rises(Atk)}},
    {"BATTLE_HITS_TOUGHEN", {Rises(Def)}},
    {"BATTLE_KNOWS_THE_WIND", {Rises(Crit)}},
    {"BATTLE_LOSES_ITS_TEMPER", {Rises(SpA)}},
    {"BATTLE_MELTS_AND_CALMS", {Rises(SpD)}},
    {"BATTLE_MELTS_AND_HARDENS", {Rises(Def)}},
    {"BATTLE_ONE_UP_ITS_SLEEVE", {Rises(Atk), Rises(SpA)}},
    {"BATTLE_SEEN_THROUGH", {Falls(Atk)}},
    {"BATTLE_SPECIAL_ATTACK_DOWN", {AsTold(Falls(SpA))}},
    {"BATTLE_SPECIAL_ATTACK_UP", {AsTold(Rises(SpA))}},
    {"BATTLE_SPECIAL_DEFENCE_DOWN", {AsTold(Falls(SpD))}},
    {"BATTLE_SPECIAL_DEFENCE_UP", {AsTold(Rises(SpD))}},
    {"BATTLE_SPEED_DOWN", {AsTold(Falls(Spe))}},
    {"BATTLE_SPEED_UP", {AsTold(Rises(Spe))}},
    {"BATTLE_STARTLED_AND_FASTER", {Rises(Spe)}},
    {"BATTLE_STICKY_AND_SLOW", {Second(Falls(Spe))}},
    {"BATTLE_WATER_TOUGHENS", {Rises(Def)}},
    {"BATTLE_WAY_IS_BLOCKED", {Falls(Spe)}},
    {"BATTLE_WIND_HELPS_DODGE", {Rises(Eva)}},
    {"BATTLE_WINS_OF_COURSE", {Rises(Atk), Rises(SpA)}},
    {"BATTLE_WIN_GOES_TO_ITS_HEAD", {Rises(Atk)}},
    {"BATTLE_WONT_GIVE_IN", {Rises(SpA)}},
    {"BATTLE_WONT_TAKE_IT", {Rises(Atk)}},

    // ---- Ailments
    {"BATTLE_BANG_CONFUSES", {Other(Has(Confused))}},
    {"BATTLE_BURNT_AND_STRONGER", {Has(Burn)}},
    {"BATTLE_CALMS_DOWN", {Lost(Taunt)}},
    {"BATTLE_CHARM_CURES", {IsCured}},
    {"BATTLE_CRYSTAL_LOCKS", {Other(Has(PartiallyTrapped))}},
    {"BATTLE_DIZZY_HARD_TO_HIT", {Has(Confused)}},
    {"BATTLE_DLG_BUFFER_03", {IsIll}},
    {"BATTLE_DLG_BUFFER_05", {Lost(Sleep)}},
    {"BATTLE_DLG_BUFFER_07", {Lost(Confused)}},
    {"BATTLE_DLG_BUFFER_08", {Has(Sleep)}},
    {"BATTLE_DLG_BUFFER_09", {Lost(Freeze)}},
    {"BATTLE_DLG_BUFFER_11", {IsIll}},
    {"BATTLE_DLG_BUFFER_12", {Lost(Poison)}},
    {"BATTLE_DLG_BUFFER_13", {Lost(PartiallyTrapped)}},
    {"BATTLE_DLG_BUFFER_21", {Has(PerishSong)}},
    {"BATTLE_DLG_BUFFER_24", {Lost(Paralysis)}},
    {"BATTLE_DLG_BUFFER_31", {Lost(Burn)}},
    {"BATTLE_ENCORE_IS_OVER", {Lost(Encore)}},
    {"BATTLE_ENTANGLES_OTHER", {Other(Has(PartiallyTrapped))}},
    {"BATTLE_FIRE_RING_BURNS", {Other(Has(Burn))}},
    {"BATTLE_FIRE_WITHIN", {Other(Has(Burn))}},
    {"BATTLE_HARDER_ON_BURNT", {Other(Has(Burn))}},
    {"BATTLE_HARDER_ON_CONFUSED", {Other(Has(Confused))}},
    {"BATTLE_HARDER_ON_LOCKED", {Other(Has(PartiallyTrapped))}},
    {"BATTLE_HARDER_ON_NUMB", {Other(Has(Paralysis))}},
    {"BATTLE_HARDER_ON_POISONED", {Other(Has(Poison))}},
    {"BATTLE_HOT_WIND_BURNS", {Other(Has(Burn))}},
    {"BATTLE_ILL_AND_FASTER", {IsIll}},
    {"BATTLE_ILL_AND_STRONGER", {IsIll}},
    {"BATTLE_ILL_AND_TOUGHER", {IsIll}},
    {"BATTLE_ILL_HITS_HARDER", {IsIll}},
    {"BATTLE_IS_ASLEEP", {Late(Has(Sleep))}},
    {"BATTLE_IS_BURNT", {Late(Has(Burn))}},
    {"BATTLE_IS_CONFUSED", {Late(Has(Confused))}},
    {"BATTLE_IS_FROZEN", {Late(Has(Freeze))}},
    {"BATTLE_IS_NUMB", {Late(Has(Paralysis))}},
    {"BATTLE_IS_POISONED", {Late(Has(Poison))}},
    {"BATTLE_IS_TRAPPED", {Late(Has(PartiallyTrapped))}},
    {"BATTLE_ITEM_CURES", {IsCured}},
    {"BATTLE_LAVA_BURNS", {Other(Has(Burn))}},
    {"BATTLE_MAY_REPEAT_MOVES", {Lost(Torment)}},
    {"BATTLE_NEEDLE_NUMBS", {Other(Has(Paralysis))}},
    {"BATTLE_NET_NUMBS", {Other(Has(Paralysis))}},
    {"BATTLE_OTHER_SLEEPS_INSTEAD", {Other(Has(Sleep))}},
    {"BATTLE_OTHER_SUFFERS_TOO", {IsIll, Other(IsIll)}},
    {"BATTLE_POISONED_AND_KEENER", {Has(Poison)}},
    {"BATTLE_POISONED_AND_STRONGER", {Has(Poison)}},
    {"BATTLE_POISONED_CLAWS", {Other(Has(Poison))}},
    {"BATTLE_RAIN_CURES", {IsCured, Under(BWRain)}},
    {"BATTLE_RECALLS_MOVE", {Lost(Disable)}},
    {"BATTLE_SPINS_OTHER_DIZZY", {Other(Has(Confused))}},
    {"BATTLE_STILL_ASLEEP", {Has(Sleep)}},
    {"BATTLE_STILL_FROZEN", {Has(Freeze)}},
    {"BATTLE_STILL_NUMB", {Has(Paralysis)}},
    {"BATTLE_TOUCH_FREEZES", {Other(Has(Freeze))}},
    {"BATTLE_VENOM_POISONS", {Other(Has(Poison))}},
    {"BATTLE_VINES_ENTANGLE", {Other(Has(PartiallyTrapped))}},
    {"BATTLE_WINGS_CLOSE_IN", {Other(Has(PartiallyTrapped))}},

    // ---- Abilities and the weather
    {"BATTLE_BELL_HAS_COME", {Other(Down)}},
    {"BATTLE_COPIES_ABILITY", {Learns}},
    {"BATTLE_FAST_IN_RAIN", {Under(BWRain)}},
    {"BATTLE_FAST_IN_SAND", {Under(BWSandstorm)}},
    {"BATTLE_FAST_IN_SNOW", {Under(BWHail)}},
    {"BATTLE_FAST_IN_SUN", {Under(BWIntenseSunlight)}},
    {"BATTLE_THINKS_SIMPLY", {Learns}},
    {"BATTLE_WORRIES_AWAKE", {Learns}},
    {"WEATHER_ALL_COMES", {Under(BWBigWeather)}},
    {"WEATHER_FOG_COMES", {Under(BWFog)}},
    {"WEATHER_HAIL_COMES", {Under(BWHail)}},
    {"WEATHER_HARSH_SUN_COMES", {Under(BWExtremelyHarshSunlight)}},
    {"WEATHER_HEAVY_RAIN_COMES", {Under(BWHeavyRain)}},
    {"WEATHER_RAIN_COMES", {Under(BWRain)}},
    {"WEATHER_SAND_COMES", {Under(BWSandstorm)}},
    {"WEATHER_STRONG_WIND_COMES", {Under(BWStrongWinds)}},
    {"WEATHER_SUN_COMES", {Under(BWIntenseSunlight)}},
};

const std::vector<std::string_view> CLAIM_WORDS = {"恢复了", "恢复一点", "恢复{",  "恢复体力", "点体力", "体力全满",
                                                   "上升",   "下降",     "烫着了", "冻住了",   "麻了",   "肚子了",
                                                   "睡着了", "晕了",     "缠住了", "困住了",   "学会了", "趴下了"};
