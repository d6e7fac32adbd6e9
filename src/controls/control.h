#pragma once
#include "display/sized.h"

inline constexpr EventType<> CHANGE{"change"}; // a control's value or selection, by a finger or by code
inline constexpr EventType<> CLOSE{"close"}; // the control has closed, or its owner shall remove it

class Control : public Sized<Node> { };
