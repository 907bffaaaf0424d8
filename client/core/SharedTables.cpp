#include "SharedTables.h"

#include "elf_center_skins_resets_body_effects.h"
#include "property_characteristics.h"
#include "send_task_emblems_talents.h"

const XwConfig<XwElfCenterInfo> SharedTables::ElfCenter("/Xml/RC2/ElfCenter.pb");
const XwConfig<XwPropertyInfo> SharedTables::Property("/Xml/RC2/Property.pb");
const XwConfig<XwSendInfo> SharedTables::SendTask("/Xml/RC2/SendTask.pb");
