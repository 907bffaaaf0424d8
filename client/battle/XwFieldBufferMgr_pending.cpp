#include "Pending.h"
#include "XwFieldBufferMgr.h"

// clang-format off
[[gnu::weak]] void XwFieldBuffer::ResetDuration(int, int) { PENDING(); }
[[gnu::weak]] void XwFieldBufferMgr::Init() { PENDING(); }
[[gnu::weak]] void XwFieldBufferMgr::CreateBufferDict() { PENDING(); }
[[gnu::weak]] XwFieldBuffer* XwFieldBufferMgr::CreateFieldBuffer(int, int, int, int, const Ref<XwCharacterEntity>&) { return PENDING(); }
[[gnu::weak]] XwFieldBuffer* XwFieldBufferMgr::GetFieldBuffer(int, int) { return PENDING(); }
[[gnu::weak]] bool XwFieldBufferMgr::IsExistBuffer(int) { return PENDING(); }
[[gnu::weak]] void XwFieldBufferMgr::RemoveFieldBuffer(int, int) { PENDING(); }
[[gnu::weak]] void XwFieldBufferMgr::ClearBufferAllSide(int) { PENDING(); }
[[gnu::weak]] void XwFieldBufferMgr::DoAppearProc(XwCharacterEntity&, bool) { PENDING(); }
[[gnu::weak]] void XwFieldBufferMgr::TurnEnd(int) { PENDING(); }
[[gnu::weak]] void XwFieldBufferMgr::BattleEndFieldBufferClose() { PENDING(); }
