#include "display/halo.h"

const Halo Halo::NONE{};
