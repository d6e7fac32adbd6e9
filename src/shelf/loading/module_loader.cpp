#include "shelf/loading/module_loader.h"
#include "core/log.h"
#include "core/texts.h"
#include "shelf/core/properties.h"

void ModuleLoader::load(
    const std::string& moduleUrl, const std::string& resourceBundleUrl, InitCallback initCallback, std::any initParams)
{
    release();
    m_initCallback = std::move(initCallback);
    m_parameters = std::move(initParams);
    m_moduleFile = std::make_shared<AssetFile>(m_services, moduleUrl, AssetType::Movie); // the type of a file that names a module
    m_moduleFile->on(ASSET_PROGRESS, m_lifetime, [this](const AssetProgress& progress) {
        if (progress.total > 0)
            tell(LOAD_PROGRESS, static_cast<double>(progress.loaded) / static_cast<double>(progress.total));
    });
    m_moduleFile->on(ASSET_COMPLETE, m_lifetime, [this] { goOn(); });
    m_moduleFile->on(ASSET_FAILED, m_lifetime, [this](const AssetFilePtr& file) { tell(FAILED, file->errors().front()); });
    m_moduleFile->load();
    if (resourceBundleUrl.empty())
        return;
    m_bundle = std::make_shared<AssetFile>(m_services, resourceBundleUrl, AssetType::Text);
    m_bundle->on(ASSET_COMPLETE, m_lifetime, [this](const AssetFilePtr& file) {
        for (const auto& [key, text] : Properties(*file->data<Bytes>()).all())
            m_texts.set(key, text);
        goOn();
    });
    m_bundle->on(ASSET_FAILED, m_lifetime, [this](const AssetFilePtr& file) {
        Logger("ModuleLoader").debug("FAIL Load Resources : {e}", {{"e", file->errors().front()}});
        goOn();
    });
    m_bundle->load();
}

void ModuleLoader::goOn()
{
    const auto* factory = m_moduleFile->data<Modules::Make>();
    if (!factory || (m_bundle && m_bundle->isLoading()))
        return;
    m_factory = *factory;
    tell(LOADED, std::string(m_moduleFile->url())); // a copy, since a listener may call release()
}

std::unique_ptr<Module> ModuleLoader::create()
{
    if (!m_factory)
        return nullptr;
    auto module = m_factory();
    if (m_initCallback)
        module->on(Module::INITIALIZED, m_lifetime, [callback = m_initCallback, made = module.get()]() mutable {
            if (const auto first = std::exchange(callback, nullptr))
                first(*made);
        });
    module->initialize(m_context, m_parameters);
    return module;
}

void ModuleLoader::release()
{
    m_moduleFile.reset();
    m_bundle.reset();
    m_factory = nullptr;
    m_initCallback = nullptr;
}
