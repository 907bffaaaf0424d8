#include "SharedTables.h"

#include "elf_center_root.h"
#include "property_root.h"
#include "send_task_root.h"

const XwConfig<XwElfCenterInfo> SharedTables::ElfCenter("/Xml/RC2/ElfCenter.pb");
const XwConfig<XwPropertyInfo> SharedTables::Property("/Xml/RC2/Property.pb");
const XwConfig<XwSendInfo> SharedTables::SendTask("/Xml/RC2/SendTask.pb");
