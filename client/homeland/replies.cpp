#include "Replies.h"

#include "HttpMgr.h"
#include "PetHomeLandDataMgr.h"
#include "home_land_login_boss.h"

REPLIES(homeland) {
    OnReplyFirst(ProtocolId::E_HOMELAND_GET_SERVERADDRESS_5270,
                 [](const HomelandServerAddressSC& address) { HttpMgr::m_homaLandServerInfo = address; });
    OnReplyFirst(ProtocolId::E_HOMELAND_BOSS_INFO_5271, &PetHomeLandDataMgr::SetHomelandBossInfo, QUIET);
}
