#pragma once
#include "core/resources.h"
#include "services/rest/store_records.h"

// Describes the player who is logged in, for requests to the store service.
StoreCustomer storeCustomer(const Resources& resources);
