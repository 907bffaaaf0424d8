#include "XwFaceText.h"

#include "Engine.h"
#include "KitWidgets.h"
#include "Template.h"
#include "TextLayout.h"
#include "Texts.h"
#include "Utf.h"

XW_COMPONENT(XwFaceText)

static int FindFace(const std::string& word) {  // FACES if it isn't one
    int face = 0;
    while (face < XwFaceText::FACES && word != Text("FACE_" + std::to_string(face))) ++face;
    return face;
}

// The label contains a wide space in place of each face, and the sprite is put on top.
void XwFaceText::SetText(const std::string& text, int maxWidth, bool markup) {
    const Ref<KitLabel> label = Get<KitLabel>();
    constexpr size_t MAX_FACES = 100;  // more than a message has room for; each one lays out the text again
    label->SetMarkup(markup);
    label->SetSize(0, 0);
    std::vector<std::pair<int, int>> faces;  // index of the letter, number of the face
    std::string shown;
    for (size_t at = 0; at < text.size();) {
        const bool mayBeFace = text[at] == '{' && faces.size() < MAX_FACES;
        const size_t end = mayBeFace ? text.find('}', at) : std::string::npos;
        const int face = end == std::string::npos ? FACES : FindFace(text.substr(at, end + 1 - at));
        if (face == FACES) {
            shown += text[at++];
            continue;
        }
        label->SetText(shown);
        faces.push_back({label->GetLetterCount(), face});
        shown += "　";
        at = end + 1;
    }
    label->SetText(shown);
    if (label->GetWidth() > maxWidth) label->SetSize(maxWidth, 0);

    GetObject().DestroyChildren();
    const auto half = float(label->GetFontSize()) / 2;
    for (const auto& [letter, face] : faces) {
        const Ref<Object> picture = Make("Chat/Face", &GetObject());
        picture->Get<KitSprite>()->SetSpriteName("face_" + std::to_string(face));
        picture->SetLocalPosition(label->GetLetterPosition(letter) + Vec2{half, half});
    }
}

std::string XwFaceText::Shorten(std::string_view text, int font, int maxWidth) {
    int width = 0;
    for (std::string_view rest = text; !rest.empty();) {
        const std::string_view before = rest;
        const size_t end = Utf::Next(rest) == '{' ? before.find('}') : std::string_view::npos;
        const bool isFace = end != std::string_view::npos && FindFace(std::string(before.substr(0, end + 1))) < FACES;
        if (isFace) rest = before.substr(end + 1);
        const std::string shown(before.substr(0, before.size() - rest.size()));
        width += isFace ? font : TextLayout::Make(shown, {.size = font, .markup = false})->size.width;
        if (width > maxWidth) return std::string(text.substr(0, text.size() - before.size())) + "…";
    }
    return std::string(text);
}
