#include "display/halo.h"

const Halo Halo::ONLY_PICTURES{};
