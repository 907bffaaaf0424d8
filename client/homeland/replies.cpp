#include "Replies.h"

#include "HttpMgr.h"
#include "Messenger.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandScene.h"
#include "home_land_scene.h"

REPLIES(homeland) {
    OnReplyFirst([](const HomelandServerAddressSC& address) { HttpMgr::m_homaLandServerInfo = address; });
    OnReplyFirst(&PetHomeLandDataMgr::SetHomelandBossInfo, QUIET);
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, Callback<>(this, &PetHomeLandScene::Add));
}
