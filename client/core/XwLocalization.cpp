#include "XwLocalization.h"

#include "Texts.h"
#include "XwFileUtils.h"

void XwLocalization::UpdateLanguage() {
    const std::string table = XwFileUtils::ReadXmlFile("/Xml/RC2/Chinese.rc2", false);
    if (!table.empty()) Texts::Replace(table);
}
