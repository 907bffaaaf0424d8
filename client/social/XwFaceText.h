// Shows faces in a label. Texts contain them as words such as {微笑}, which are the texts FACE_0 to FACE_23. Their
// sprites are Common/face_0 to face_23.
//
//     <Text ref="m_text"><XwFaceText/></Text>
//     m_text->Get<XwFaceText>()->SetText(line.chatStr, 600);
#pragma once
#include <string>
#include <string_view>

#include "Component.h"

class XwFaceText : public Component {
public:
    static constexpr int FACES = 24;
    // Wraps texts that are wider. `markup` enables KitLabel's markup; leave it off for texts that players have typed.
    void SetText(const std::string& text, int maxWidth, bool markup = false);
    // Replaces what is beyond the width by dots, but splits no face. `font` is the label's font size.
    static std::string Shorten(std::string_view text, int font, int maxWidth);

    XW_TEMPLATE(XwFaceText, Component)
};
