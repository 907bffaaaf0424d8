// Pool of hidden objects for reuse, for objects that are created often.
#pragma once
#include "Engine.h"
#include "ObjectPoolType.h"

class XwObjectPoolMgr {
public:
    static void SaveObject(ObjectPoolType poolType, const Ref<Object>& object);
    static void SaveObject(ObjectPoolType poolType, const Refs<Object>& objects);
    // The object is active. Returns null if there is none.
    static Ref<Object> GetObject(ObjectPoolType poolType, std::string_view resName = {});
    static Refs<Object> GetObjectList(ObjectPoolType poolType, int getCount);  // hidden; may be fewer than `getCount`
    static void ClearPool(ObjectPoolType poolType, int count = 0);             // keeps `count` objects
    static void CheckReachMax();                                               // keeps at most 20 objects of each type

    // Unused: never called, but part of the game's design.
    static void ClearAllPool();
};
