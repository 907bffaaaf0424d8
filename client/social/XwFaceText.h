// Lets a label show faces: a text says {微笑}; the keys FACE_0 to FACE_23 hold these words, and Common/face_0 to
// face_23 the pictures.
//
//     <Text ref="m_text"><XwFaceText/></Text>
//     m_text->Get<XwFaceText>()->SetText(line.chatStr, 600);
#pragma once
#include <string>

#include "Component.h"

class XwFaceText : public Component {
public:
    static constexpr int FACES = 24;
    // Wider texts are wrapped. With `markup` colours count as KitLabel tells; what players type has none.
    void SetText(const std::string& text, int maxWidth, bool markup = false);

    XW_TEMPLATE(XwFaceText, Component)
};
