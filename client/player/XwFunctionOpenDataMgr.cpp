#include "XwFunctionOpenDataMgr.h"

bool XwFunctionOpenDataMgr::IsFuncOpen(int type) { return std::ranges::count(m_unopenBtnList, type) == 0; }
