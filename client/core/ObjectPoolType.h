// The kinds of objects in the pool.
#pragma once

enum class ObjectPoolType { Character, Pet, TaskItem, Grass1, Grass2, NormalNpc, BlockNpc, TaskMapShowItem };
