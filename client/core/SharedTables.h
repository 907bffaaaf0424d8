// Config files whose lists belong to many features. A file of one feature stands in that feature's store.
//
//     for (const XwSendData& errand : SharedTables::SendTask->m_SendList) ...
#pragma once
#include "XwConfig.h"

namespace SharedTables {

extern const XwConfig<XwElfCenterInfo> ElfCenter;
extern const XwConfig<XwPropertyInfo> Property;
extern const XwConfig<XwSendInfo> SendTask;

}  // namespace SharedTables
