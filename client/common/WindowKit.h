// Includes what the source of almost every window needs: widgets, texts, requests and replies, events, common helpers.
#pragma once
#include "HttpMgr.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Template.h"
#include "Texts.h"
#include "XwCommon.h"
#include "XwPopupWindow.h"
#include "XwUISystem.h"
