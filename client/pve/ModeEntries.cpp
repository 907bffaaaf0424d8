// Modes that begin where the player steps into them: a question, and he is there.
#include "SafariWin.h"
#include "Texts.h"
#include "XwCommon.h"
#include "XwSceneDataMgr.h"

static constexpr int CATCHING_ZONE = 110600096;

void SafariWin::Create() {
    XwCommon::Ask(Text("SAFARI_GO"), Callback<>([] { XwSceneDataMgr::TransmitToArea(CATCHING_ZONE); }));
}
