#include "WorldMapWindow.h"

#include "world_map.h"

const XwConfig<XwWorldMapItemInfo> WorldMapWindow::m_staMapItemInfos("/Xml/MapsPb/WorldMap.pb");
