#include "XwUserDataMgr.h"

#include "formula_constants_starters_centre_buffs.h"
#include "player_level_table.h"

const XwConfig<XwLocalUserData> XwUserDataMgr::m_data("/Xml/RC2/userData.pb");

const XwGameDataValue* XwUserDataMgr::GetGameDataValueInfo(int id) {
    return FindRow(m_data->m_gameDataValueList, &XwGameDataValue::m_id, id);
}
