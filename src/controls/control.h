#pragma once
#include "display/sized.h"

inline constexpr EventType<> CHANGE{"change"}; // a control's value or selection, by a finger or by code
inline constexpr EventType<> CLOSE{"close"}; // a drawer has closed; a popup or screen asks its owner to remove it

class Control : public Sized<Node> { };
