#include "PetHomeLandDataMgr.h"

#include "home_land.h"

const XwConfig<HomeLandData> PetHomeLandDataMgr::m_data("/Xml/RC2/homeland.pb");
