// Handles replies even if no window of the feature is open. To be used in the feature's replies.cpp, which the build
// finds. OnReply and OnReplyFirst work as in a window.
//
//     REPLIES(social) {
//         OnReplyFirst(&XwChattingDataMgr::UpdateChattingMsgList);
//     }
//     REPLIES_OF(RingEntry)      // the same with a component of your own, which lives as long as the game
#pragma once
#include "Component.h"
#include "OnReply.h"

namespace Replies {

struct Feature {
    Feature(const char* name, void (*add)(Object& game));
};
void AddFeatures(Object& game);  // in alphabetical order

}  // namespace Replies

#define REPLIES_OF(T) \
    XW_COMPONENT(T)   \
    static const Replies::Feature s_replies##T(#T, [](Object& game) { game.Add<T>(); });
#define REPLIES(name)                          \
    class Replies_##name : public Component {  \
        void Created() override;               \
        XW_TEMPLATE(Replies_##name, Component) \
    };                                         \
    REPLIES_OF(Replies_##name)                 \
    void Replies_##name::Created()
