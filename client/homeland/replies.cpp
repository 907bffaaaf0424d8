#include "Replies.h"

#include "HttpMgr.h"
#include "PetHomeLandDataMgr.h"
#include "home_land_login_boss.h"

REPLIES(homeland) {
    OnReplyFirst([](const HomelandServerAddressSC& address) { HttpMgr::m_homaLandServerInfo = address; });
    OnReplyFirst(&PetHomeLandDataMgr::SetHomelandBossInfo, QUIET);
}
