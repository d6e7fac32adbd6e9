#pragma once
#include "display/sized.h"

inline constexpr EventType<> CHANGE{"change"}; // a control's value or selection, by a finger or by code
inline constexpr EventType<> CLOSE{"close"}; // it has closed, or wishes that its owner removes it

class Control : public Sized<Node> { };
