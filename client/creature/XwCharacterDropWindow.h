// Shows a creature that has just been called with fragments.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;
class XwCharacterModelPanel;

class XwCharacterDropWindow : public Component {
public:
    static void Create(SpeciesId petId, Callback<> closed = {});

private:
    void Close();

    Callback<> m_closeWindowCB;
    Ref<XwCharacterModelPanel> m_model;
    Ref<KitLabel> m_tipLabel;
    XW_TEMPLATE(XwCharacterDropWindow, Component, m_model, m_tipLabel, Close)
};
