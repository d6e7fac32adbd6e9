#pragma once
#include "core/resources.h"
#include "services/rest/store_records.h"

// For whom the store is asked: the player who is in.
StoreCustomer storeCustomer(const Resources& resources);
