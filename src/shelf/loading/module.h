#pragma once
#include "core/events.h"
#include "shelf/core/factories.h"
#include <any>

// A part of the program that is made when a file names it. The file only names it: no code is ever loaded.
class Module : public EventDispatcher {
public:
    static constexpr EventType<> INITIALIZED{"initialized"}, DONE{"done"};
    virtual ~Module() = default;
    virtual std::string_view name() const = 0;
    virtual const std::any& context() const = 0;
    virtual bool isInitialized() const = 0;
    virtual void initialize(const std::any& context, const std::any& parameters) = 0; // raises INITIALIZED when it is ready
};
using Modules = Factories<Module>;
