#pragma once
#include "shelf/loading/asset_file.h"
#include "shelf/loading/reporter.h"

class Texts;

// Makes modules of the class that a file names, as soon as the file and the texts of the modules are loaded. After each load(),
// either LOADED or FAILED is raised, unless another load() or a release() comes first.
class ModuleLoader : public Reporter {
public:
    static constexpr EventType<std::string> LOADED{"loaded"}; // with the file's address
    static constexpr EventType<std::string> FAILED{"failed"}; // with the reason
    static constexpr EventType<double> LOAD_PROGRESS{"loadProgress"}; // the part of the file that has come, up to 1

    ModuleLoader(LoadingServices services, Texts& texts, std::any context)
        : m_services(services)
        , m_texts(texts)
        , m_context(std::move(context))
    {
    }
    using InitCallback = std::function<void(Module&)>; // once for each module, when it is ready
    // The resource bundle is a file with the modules' texts, which Properties reads. If it cannot be loaded, the modules are made
    // without texts.
    void load(const std::string& moduleUrl, const std::string& resourceBundleUrl = {}, InitCallback initCallback = {},
        std::any initParams = {});
    std::unique_ptr<Module> create(); // none unless it is loaded
    void release(); // after this, create() makes nothing

    std::string url() const { return m_moduleFile ? m_moduleFile->url() : ""; }
    const std::any& context() const { return m_context; }

private:
    void goOn();

    LoadingServices m_services;
    Texts& m_texts;
    std::any m_context, m_parameters;
    InitCallback m_initCallback;
    std::shared_ptr<AssetFile> m_moduleFile, m_bundle;
    Modules::Make m_factory;
};
