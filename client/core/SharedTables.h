// Config files that several features use. A file that only one feature uses is declared in that feature's store.
//
//     for (const XwSendData& errand : SharedTables::SendTask->m_SendList) ...
#pragma once
#include "XwConfig.h"

namespace SharedTables {

extern const XwConfig<XwElfCenterInfo> ElfCenter;
extern const XwConfig<XwPropertyInfo> Property;
extern const XwConfig<XwSendInfo> SendTask;

}  // namespace SharedTables
