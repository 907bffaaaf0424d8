#include "XwBuffers.h"

XW_COMPONENT(XwPoisonBuffer)
XW_COMPONENT(XwWishBuffer)
XW_COMPONENT(XwEncoreBuffer)
XW_COMPONENT(XwDisableBuffer)

XwCharacterBuffer& XwCharacterBuffer::Make(Object& on, int type) {
    switch (type) {
        case BuffType::Poison: return on.Add<XwPoisonBuffer>();
        case BuffType::Wish: return on.Add<XwWishBuffer>();
        case BuffType::Encore: return on.Add<XwEncoreBuffer>();
        case BuffType::Disable: return on.Add<XwDisableBuffer>();
        default: return on.Add<XwCharacterBuffer>();
    }
}
