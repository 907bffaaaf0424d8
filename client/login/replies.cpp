#include "Replies.h"

#include "XwNoticeWindowData.h"
#include "sign_in_online_gifts_notices.h"

REPLIES(login) {
    OnReplyFirst([](const OpenAdvertisementSC& reply) { XwNoticeWindowData::SetNoticeList(reply.adtList); });
}
