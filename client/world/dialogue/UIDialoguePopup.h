// A speech bubble above a figure's head, for scripted dialogues and for the chat. It disappears by itself.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitSprite;
class XwCharacterControllerBase;

class UIDialoguePopup : public Component {
public:
    // `showTime` is in milliseconds per line. Returns null if there is no place for the bubble. The callback runs when
    // the bubble disappears, but not if it is destroyed earlier.
    static Ref<UIDialoguePopup> F_Create(const Ref<XwCharacterControllerBase>& who, const std::string& context,
                                         int showTime, Callback<> callback);

private:
    void End();
    Callback<> m_callback;
    Ref<KitLabel> m_Context;
    Ref<KitSprite> m_BG;

    XW_TEMPLATE(UIDialoguePopup, Component, m_Context, m_BG)
};
