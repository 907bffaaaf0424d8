#include "XwPersonalityDataMgr.h"

#include "personality_badges_system_activation.h"

const XwConfig<XwPersonalityInfo> XwPersonalityDataMgr::m_data("/Xml/RC2/Personality.pb");
