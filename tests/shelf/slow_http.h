#pragma once
#include "shelf/loading/asset_file.h"
#include "testing/slow_http.h"

struct Loading {
    SlowHttp http;
    Modules modules;
    LoadingServices services{http, modules};
    Lifetime lifetime;
    std::vector<std::string> heard;
};
