#include "HaveNumItem.h"

#include "KitWidgets.h"
#include "XwCommon.h"

XW_COMPONENT(HaveNumItem)

void HaveNumItem::Show(int num, bool isTitled) {
    Num->SetText(std::to_string(num));
    SetActive(Title, isTitled);
    SetActive(Icon, !isTitled);
}
void HaveNumItem::InitByTile(const std::string& title, int num) {
    Show(num, true);
    Title->SetText(title);
}
void HaveNumItem::InitBtyIcon(int itemId, int num) {
    Show(num, false);
    XwCommon::ShowItem(Icon, itemId);
}
