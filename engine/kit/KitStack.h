// Places its children one behind the other, each with the room that it really takes, and again whenever that changes:
//
//     <Column gap="12"> ... </Column>      downwards from where it stands
//     <Row gap="20" align="1"> ... </Row>  to the right, here centred
//
// The other direction stays as the children say. Hidden children take no room.
#pragma once
#include "Component.h"

class KitStack : public Component {
public:
    void Layout();  // at once, for who reads places on the next line
    int GetLength() const { return m_length; }

protected:
    void Enabled() override { Layout(); }
    void LateUpdate() override { Layout(); }
    virtual bool IsAcross() const = 0;

    int gap = 0, align = 0;  // 0 begins at its place, 1 is centred on it, 2 ends there

private:
    std::vector<std::pair<Ref<Object>, Vec2>> m_last;  // with their rooms, unscaled: a pressed button moves nobody
    int m_length = 0;
    XW_TEMPLATE(KitStack, Component, gap, align)
};

class KitColumn : public KitStack {
    bool IsAcross() const override { return false; }
    XW_TEMPLATE(KitColumn, KitStack)
};

class KitRow : public KitStack {
    bool IsAcross() const override { return true; }
    XW_TEMPLATE(KitRow, KitStack)
};
