// The statuses that are more than a number; what others need of them.
#pragma once
#include "XwCharacterBuffer.h"

class XwPoisonBuffer : public XwCharacterBuffer {
public:
    void ResetToxic() { m_toxicRatio = 1; }
    int m_toxicRatio = 1;  // grows while it lasts

    XW_TEMPLATE(XwPoisonBuffer, XwCharacterBuffer)
};

class XwWishBuffer : public XwCharacterBuffer {
public:
    bool m_isAddHp = true;  // it heals when it ends

    XW_TEMPLATE(XwWishBuffer, XwCharacterBuffer)
};

class XwEncoreBuffer : public XwCharacterBuffer {
public:
    int SkillId = 0;  // the move that it must repeat
    std::string SkillName;

    XW_TEMPLATE(XwEncoreBuffer, XwCharacterBuffer)
};

class XwDisableBuffer : public XwCharacterBuffer {
public:
    int LastSkillId = 0;  // the move that it can't use

    XW_TEMPLATE(XwDisableBuffer, XwCharacterBuffer)
};
