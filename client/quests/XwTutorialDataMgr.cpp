#include "XwTutorialDataMgr.h"

#include "tutorial_table.h"

const XwConfig<XwTutoriaContext> XwTutorialDataMgr::m_data("/Xml/RC2/guide.pb");
