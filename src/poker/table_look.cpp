#include "poker/table_look.h"
#include "model/model.h"

VPConfig& TableLook::choices() const
{
    return resources.model.player.vpConfig;
}
