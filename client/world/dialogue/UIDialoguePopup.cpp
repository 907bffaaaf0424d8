#include "UIDialoguePopup.h"

#include "CameraMgr.h"
#include "KitCamera.h"
#include "KitWidgets.h"
#include "Template.h"
#include "UICinema.h"
#include "XwCharacterControllerBase.h"
#include "XwFaceText.h"
#include "XwShowNameController.h"

XW_COMPONENT(UIDialoguePopup)

static bool IsInSight(const XwCharacterControllerBase& who) {
    const Vec3 place = CameraMgr::SharedInstance()->Camera()->WorldToViewport(who.GetObject().GetPosition());
    return place.x > 0 && place.x < 1 && place.y > 0 && place.y < 0.8f;  // leaves room for the bubble
}

Ref<UIDialoguePopup> UIDialoguePopup::F_Create(const Ref<XwCharacterControllerBase>& who, const std::string& context,
                                               int showTime, Callback<> callback) {
    Ref<Object> head = UICinema::GetPlace();
    if (who && (!head || IsInSight(*who))) head = who->GetNameController();
    const Ref<Object> object = head ? Make("Windows/UIDialoguePopup", head) : Ref<Object>();
    if (!object) return {};
    constexpr int MAX_WIDTH = 300, PADDING = 18;  // units
    const auto popup = object->Get<UIDialoguePopup>();
    const Ref<KitLabel>& label = popup->m_Context;
    label->Get<XwFaceText>()->SetText(context, MAX_WIDTH);
    popup->m_BG->SetSize(label->GetWidth() + 2 * PADDING, label->GetHeight() + 2 * PADDING);
    popup->m_BG->GetObject().SetLocalPosition({0, 34 + float(label->GetHeight()) / 2 + PADDING});
    popup->m_callback = std::move(callback);
    popup->Invoke(&UIDialoguePopup::End, float(showTime * label->GetLineCount()) / 1000);
    return popup;
}

void UIDialoguePopup::End() {
    Destroy(GetObject());
    m_callback();
}
