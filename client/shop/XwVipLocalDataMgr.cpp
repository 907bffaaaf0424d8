#include "XwVipLocalDataMgr.h"

#include "vip_levels_privileges.h"

const XwConfig<XwlocalVipdataInfo> XwVipLocalDataMgr::m_data("/Xml/RC2/vipPrivilege.pb");
