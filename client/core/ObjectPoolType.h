// What the object pool keeps apart.
#pragma once

enum class ObjectPoolType { Character, Pet, TaskItem, Grass1, Grass2, NormalNpc, BlockNpc, TaskMapShowItem };
