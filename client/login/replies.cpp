#include "Replies.h"

#include "XwNoticeWindowData.h"
#include "advertisements.h"

REPLIES(login) {
    OnReplyFirst([](const OpenAdvertisementSC& reply) { XwNoticeWindowData::SetNoticeList(reply.adtList); });
}
