// Objects that are made often wait here, hidden, for their next use.
#pragma once
#include "Engine.h"
#include "ObjectPoolType.h"

class XwObjectPoolMgr {
public:
    static void SaveObject(ObjectPoolType poolType, const Ref<Object>& object);
    static void SaveObject(ObjectPoolType poolType, const Refs<Object>& objects);
    static Ref<Object> GetObject(ObjectPoolType poolType,
                                 std::string_view resName = {});               // shown again; none: make one
    static Refs<Object> GetObjectList(ObjectPoolType poolType, int getCount);  // fewer when it has fewer; hidden
    static void ClearPool(ObjectPoolType poolType, int count = 0);             // keeps so many
    static void ClearAllPool();
    static void CheckReachMax();  // keeps 20 of each kind
};
