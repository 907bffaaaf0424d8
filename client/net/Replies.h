// What a feature does with replies though none of its windows is open. It stands in the replies.cpp of the feature,
// where OnReply and OnReplyFirst mean the same as in a window; the build finds it.
//
//     REPLIES(social) {
//         OnReplyFirst(&XwChattingDataMgr::UpdateChattingMsgList);
//     }
//     REPLIES_OF(RingEntry)      // the same for a component of one's own, which lives as long as the game
#pragma once
#include "Component.h"
#include "OnReply.h"

namespace Replies {

struct Feature {
    Feature(const char* name, void (*add)(Object& game));
};
void AddFeatures(Object& game);  // in the order of their names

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
