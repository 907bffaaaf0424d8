#include "XwCommon.h"

#include "KitWidgets.h"
#include "Log.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwQueryWindow.h"

namespace {

constexpr int LOWEST_OVERLAY_DEPTH = 96;  // lowest camera depth of fades, loading screens, messages and questions

struct ButtonLook {
    const char* sprite;
    Color letters, outline;  // transparent: no outline
};
const ButtonLook s_buttons[] = {{"btn_bg_red", Color::Rgb(0x4A2E10), {0, 0, 0, 0}},  // gold
                                {"btn_bg_blue", {}, Color::Rgb(0x2C4F8C)},
                                {"", {}, Color::Rgb(0x5C4A42)}};  // in the order of BtnState

}  // namespace

void XwCommon::ShowPrice(const Ref<KitLabel>& label, int64_t price, int64_t owned) {
    if (label) label->SetText(Format(price > owned ? "[e03c31]{0}[-]" : "{0}", price));
}

void XwCommon::Ask(const std::string& question, Callback<> yes) {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), question, "", "", std::move(yes), {});
}
void XwCommon::AskWithTouch(const std::string& question, Callback<> yes) {
    Ask(question, std::move(yes));
    XwQueryWindow::NeedsTouch();
}

void XwCommon::SetButtonState(const Ref<KitSprite>& btn, BtnState btnState, const std::string& btnContent,
                              bool isActiveRedPoint) {
    if (!btn) return;
    SetActive(btn->GetObject().Find("RedPoint"), isActiveRedPoint);
    const auto label = btn->GetObject().GetBelow<KitLabel>(true);
    if (label) {
        SetActive(label, true);
        label->SetText(btnContent);
    }
    const ButtonLook& look = s_buttons[btnState];
    btn->SetGray(btnState == BTN_STATE_GRAY);
    if (btnState != BTN_STATE_GRAY) btn->SetSpriteName(look.sprite);
    if (!label) return;
    label->SetColor(look.letters);
    label->SetEffect(look.outline.a > 0 ? KitLabel::Outline : KitLabel::None, look.outline, {2, 2});
}

void XwCommon::SetGray(const Ref<Object>& object, const std::string& exclude, bool gray) {
    if (!object) return;
    for (const auto& sprite : object->GetAllBelow<KitSprite>())
        if (exclude.empty() || sprite->GetObject().GetName() != exclude) sprite->SetGray(gray);
}

int XwCommon::DestroyAllChildren(const Ref<Object>& object) {
    const int count = object ? object->GetChildCount() : 0;
    if (object) object->DestroyChildren();
    return count;
}

void XwCommon::ChangedAllChildrenLayer(const Ref<Object>& root, int layer, const std::string& tag,
                                       const std::string& exception) {
    if (!root) return;
    if (exception.empty() || root->GetName() != exception) {
        root->SetLayer(layer);
        root->SetTag(tag);
    }
    for (Object* child : root->GetChildren()) ChangedAllChildrenLayer(child, layer, tag, exception);
}

void XwCommon::F_SetCameraDepthToMax(const Ref<Object>& window) {
    const auto own = window ? window->GetBelow<KitCamera>(true) : nullptr;
    if (!own) return;
    int depth = 0;
    for (const auto& camera : KitCamera::All())
        if (camera->GetDepth() < LOWEST_OVERLAY_DEPTH) depth = std::max(depth, camera->GetDepth());
    own->SetDepth(depth);  // of cameras with the same depth, the one set last is on top
}

void XwCommon::CloseAfterFight(Component& window) {
    const auto close = [&window] { Destroy(window.GetObject()); };
    Messenger::AddListener(XwMacro::CST_BATTLE_FINISHED, &window, close);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, &window, close);
}

void XwCommon::F_SetColliderState(const Ref<Object>& object, bool enable) {
    if (!object) return;
    for (const auto& box : object->GetAllBelow<KitBox>()) box->SetEnabled(enable);
}

void XwCommon::DebugForEditor(const std::string& info) { Log::Error(info); }
