// Places its children one after the other, according to their actual sizes, and updates this whenever they change:
//
//     <Column gap="12"> ... </Column>      downwards from its position
//     <Row gap="20" align="1"> ... </Row>  to the right, here centred
//
// Positions in the other direction don't change. Hidden children are skipped.
#pragma once
#include "Component.h"

class KitStack : public Component {
public:
    void Layout();  // immediately; required before reading positions after a change
    int GetLength() const { return m_length; }

protected:
    void Enabled() override { Layout(); }
    void LateUpdate() override { Layout(); }
    virtual bool IsAcross() const = 0;

    int gap = 0, align = 0;  // align: 0 starts at its position, 1 is centred on it, 2 ends there

private:
    // Children with their start and length, without scale: a pressed button doesn't move the others.
    std::vector<std::pair<Ref<Object>, Vec2>> m_last;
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
