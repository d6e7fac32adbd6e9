#pragma once
#include "core/result.h"
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

// Classes that can be asked for by name, such as one that a file names. All are compiled into the program.
template <class Base> class Factories {
public:
    using Make = std::function<std::unique_ptr<Base>()>;
    void add(std::string name, Make make) { m_makers.insert_or_assign(std::move(name), std::move(make)); }
    template <class Class> void add(std::string name)
    {
        add(std::move(name), [] { return std::make_unique<Class>(); });
    }
    Result<Make> find(std::string_view name) const
    {
        const auto maker = m_makers.find(name);
        if (maker == m_makers.end())
            return Failure{"Required class not found: " + std::string(name)};
        return maker->second;
    }

private:
    std::map<std::string, Make, std::less<>> m_makers;
};
