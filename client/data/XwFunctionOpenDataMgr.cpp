#include "XwFunctionOpenDataMgr.h"

#include "Texts.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwSingleton.h"
#include "feature_opening_tables.h"
#include "personality_root.h"

using Feature = XwLocalSystemActiveInfo;
using Self = XwFunctionOpenDataMgr;

static const Singletons::ResetAtLogin s_reset(XwFunctionOpenDataMgr::m_kept);

static const rec::List<Feature>& Features() {  // sorted by level
    return XwPersonalityDataMgr::m_data->m_localSystemActiveInfoList;
}
static RowPtr<Feature> Find(int type) { return FindRow(Features(), &Feature::m_systemType, type); }
static RowPtr<Feature> FindById(int systemId) { return FindRow(Features(), &Feature::m_systemId, systemId); }

static int GetLevel(const Feature& feature) {  // at which it opens for this player
    return std::ranges::count(Self::m_kept, feature.m_systemType) ? 1 : int(feature.m_activeAccountLv);
}

// Why the player can't use a feature yet, or "". Some features have a text of their own.
static std::string Refuse(RowPtr<Feature> feature) {
    constexpr int NEVER = 101;
    const int level = feature ? GetLevel(*feature) : 0;
    if (XwPlayer::Instance->m_lv >= level) return "";
    const std::string own = "CLOSED_" + std::to_string(feature->m_systemId);
    return level >= NEVER    ? Text("FUNCTION_NOTOPEN")
           : Texts::Has(own) ? Text(own, level)
                             : Text("FUNCTION_OPEN", feature->m_systemName, level);
}
std::string XwFunctionOpenDataMgr::GetLevelHint(int type) { return Refuse(Find(type)); }
std::string XwFunctionOpenDataMgr::GetLevelHintById(int systemId) { return Refuse(FindById(systemId)); }

bool XwFunctionOpenDataMgr::IsFuncOpen(int type) { return std::ranges::count(m_unopenBtnList, type) == 0; }

int XwFunctionOpenDataMgr::GetOpenFunctionLv(int type) {
    const auto feature = Find(type);
    return feature ? GetLevel(*feature) : -1;
}
std::string XwFunctionOpenDataMgr::GetOpenBuildingName(int type) {
    const auto feature = Find(type);
    return feature ? feature->m_systemName : "";
}
std::string XwFunctionOpenDataMgr::GetPicture(int type) { return "function_open_" + std::to_string(type); }
int XwFunctionOpenDataMgr::GetSystemType(int systemId) {
    const auto feature = FindById(systemId);
    return feature ? feature->m_systemType : 0;
}
int XwFunctionOpenDataMgr::GetRequiredLevelById(int systemId, int unknown) {
    const auto feature = FindById(systemId);
    return feature ? GetLevel(*feature) : unknown;
}
bool XwFunctionOpenDataMgr::IsLevelReachedById(int systemId) {
    constexpr int FOR_EVERYONE = 200;  // this level means that a system is always open
    const int level = GetRequiredLevelById(systemId, FOR_EVERYONE);
    return level == FOR_EVERYONE || XwPlayer::Instance->m_lv >= level;
}

std::vector<int> XwFunctionOpenDataMgr::GetFunctionOpenTypeList(int lv) {
    std::vector<int> types;
    for (const Feature& feature : Features())
        if (GetLevel(feature) == lv) types.push_back(feature.m_systemType);
    return types;
}
RowPtr<Feature> XwFunctionOpenDataMgr::GetNextLvFunctionOpenTypeList(int lv) {
    constexpr int NEVER = 101;
    return FindRow(Features(),
                   [=](const Feature& feature) { return GetLevel(feature) > lv && GetLevel(feature) < NEVER; });
}
