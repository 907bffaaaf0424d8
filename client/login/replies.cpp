#include "Replies.h"

#include "ProtocolId.h"
#include "XwNoticeWindowData.h"
#include "sign_in_online_gifts_notices.h"

REPLIES(login) {
    OnReplyFirst(ProtocolId::E_GET_NOIICE_MSG_6507,
                 [](const OpenAdvertisementSC& reply) { XwNoticeWindowData::SetNoticeList(reply.adtList); });
}
