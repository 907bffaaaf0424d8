// An amount, next to a title or to an item's picture.
//     <NumberBadge ref="m_left"/>
//     m_left->InitByTile(Text("TREASURE_LEFT"), 3);
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class HaveNumItem : public Component {
public:
    void InitByTile(const std::string& title, int num);
    void InitBtyIcon(int itemId, int num);

private:
    void Show(int num, bool isTitled);

    Ref<KitSprite> Icon;
    Ref<KitLabel> Title, Num;
    XW_TEMPLATE(HaveNumItem, Component, Icon, Title, Num)
};
