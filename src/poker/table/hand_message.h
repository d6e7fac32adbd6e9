#pragma once
#include "poker/table/table_look.h"

enum class PillType { Win, Lose, Push };

inline constexpr EventType<> COMPLETE{"complete"}; // what was asked for has come to rest
