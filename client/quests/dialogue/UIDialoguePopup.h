// What somebody says, in a scripted dialogue or in the chat: a bubble over the head that goes by itself.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitSprite;
class XwCharacterControllerBase;

class UIDialoguePopup : public Component {
public:
    // None: there is nobody to say it. The callback comes at the end, unless it is destroyed before.
    static Ref<UIDialoguePopup> F_Create(const Ref<XwCharacterControllerBase>& who, const std::string& context,
                                         int showTime, Callback<> callback);  // milliseconds a line

private:
    Routine Show(float seconds, Callback<> callback);
    Ref<KitLabel> m_Context;
    Ref<KitSprite> m_BG;

    XW_TEMPLATE(UIDialoguePopup, Component, m_Context, m_BG)
};
