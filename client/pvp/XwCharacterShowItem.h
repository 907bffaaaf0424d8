// A place of honour: who stands on it, and his name. A touch opens his card.
#pragma once
#include <string>

#include "Component.h"

class KitLabel;

class XwCharacterShowItem : public Component {
public:
    void Show(const std::string& name, const std::string& modelName, int playerId = 0, int serverId = 0);
    void Clear();

private:
    void OnClick();
    int m_PlayerId = 0, m_ServerId = 0;
    Ref<Object> avatarCreatePoint;
    Ref<KitLabel> nameLabel;
    XW_TEMPLATE(XwCharacterShowItem, Component, avatarCreatePoint, nameLabel, OnClick)
};
