#include "store/pre_store_popup.h"
#include "assets/skin.h"
#include "core/log.h"
#include "core/texts.h"
#include "display/fit_box.h"
#include "display/rich_text.h"
#include "display/stage.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "store/store_art.h"
#include <cmath>
#include <numbers>

namespace {
const Logger logger{"PreStorePopup"};
constexpr int TEMPLATE_ONE = 1;
constexpr std::string_view BACKGROUND = "background", TEXTS[]{"field1", "field2", "field3"}, TAG = "field4", BUTTON = "ok-button";

std::string contentAt(const Banner::Screen& screen, std::string_view position)
{
    const auto found = std::find_if(
        screen.items.begin(), screen.items.end(), [position](const auto& item) { return item.position == position; });
    return found == screen.items.end() ? std::string() : found->content;
}

// A picture that covers the stage or, in a page, a window. On it stand up to three texts from the top down, a text on a tag
// that hangs in the picture, and a button.
class TemplateOne final : public Popup {
public:
    TemplateOne(Resources& resources, const Banner::Screen& screen, const TextValues& prices, TexturePtr background)
        : Popup(resources)
        , m_screen(screen)
        , m_prices(prices)
        , m_background(std::move(background))
    {
    }

private:
    void build() override
    {
        Popup::build();
        const bool isWindow = m_resources.app.form == FormFactor::Web;
        const auto stage = m_resources.stage.stageSize(), picture = m_background->size;
        m_size = isWindow ? Size{picture.width - StoreArt::WINDOW_SHADOW.width, picture.height - StoreArt::WINDOW_SHADOW.height}
                          : stage;
        const float scale = isWindow ? 1 : std::max(stage.width / picture.width, stage.height / picture.height);
        const float left = isWindow ? 0 : roundHalfUp((stage.width - picture.width * scale) / 2);
        if (isWindow) {
            add(popupShade(m_resources));
            setLayoutWidth(m_size.width);
        }
        m_contents = &add<Node>();
        auto& background = m_contents->add<Image>(m_background);
        background.setScale(scale);
        background.setX(left); // the top of the picture, which is made for the texts, is always visible
        addTexts();
        addTag(left, scale);
        addButton();
        if (isWindow) {
            constexpr float Inset = 4;
            m_contents->setY(middleTop(m_resources, m_size.height));
            auto& cross = setCloser(m_contents->add(closeButton(m_resources)));
            cross.setPosition(m_size.width - cross.width() - Inset, Inset);
        }
    }

    // Makes a text that is as high as its lines.
    std::unique_ptr<RichText> text(std::string_view position, const TextFormat& format, float width)
    {
        const auto content = contentAt(m_screen, position);
        if (content.empty())
            return nullptr;
        auto made
            = make<RichText>(m_resources.fonts, width, 0.f, textRuns(m_resources.texts.getFormatted(content, m_prices), format));
        made->setHeight(made->textBounds().height);
        return made;
    }

    void addTexts()
    {
        const Colour highlight = m_resources.skin.colour("PopupHighlight");
        const float large = m_resources.pick(26.f, 26.f, 31.f), small = m_resources.pick(20.f, 16.f, 20.f);
        const float inset = m_resources.pick(PADDING, PADDING, 70.f), smallInset = m_resources.pick(PADDING, PADDING, 80.f);
        const struct {
            std::string_view position;
            float gap, inset;
            TextFormat format;
        } texts[]{{TEXTS[0], 0, inset, plainText(large, highlight)}, {TEXTS[1], 0, inset, plainText(large)},
            {TEXTS[2], 20, smallInset, plainText(small, highlight)}};
        float top = m_resources.pick(40.f, 60.f, 40.f);
        for (const auto& [position, gap, side, format] : texts) {
            top += gap;
            if (auto made = text(position, format, m_size.width - 2 * side)) {
                made->setPosition(side, top);
                top += made->height();
                m_contents->add(std::move(made));
            }
        }
    }

    void addTag(float left, float scale)
    {
        constexpr float Large = 36; // the box below makes the letters as small as needed
        auto made = text(TAG, boldText(Large * scale), m_background->size.width);
        if (!made)
            return;
        made->setWidth(std::ceil(made->textBounds().width) + 1); // a pixel more, so that no rounding breaks the line
        const Size size = m_resources.pick(Size{55, 45}, Size{75, 60}, Size{55, 45});
        auto& box = m_contents->add<FitBox>(scale * size.width, scale * size.height);
        box.fit<RichText>(std::move(made));
        box.setRotation(std::numbers::pi_v<float> / 2);
        const auto place = [this](const char* name) { return float(m_resources.skin.numberForForm(name)); };
        // After its quarter turn the box lies to the left of its position.
        box.setPosition(
            left + scale * (place("StorePopupTemplateOneTagX") + size.height), scale * place("StorePopupTemplateOneTagY"));
    }

    void addButton()
    {
        const auto key = contentAt(m_screen, BUTTON);
        auto& button = setCloser(m_contents->add(textButton(m_resources,
            m_resources.texts.get(key.empty() ? GeneralUIMessage::BUTTON_OK : key), m_resources.pick(24.f, 24.f, 15.f))));
        const Size size = m_resources.pick(Size{220, 50}, Size{264, 60}, Size{165, 30});
        button.setSize(size.width, size.height);
        const float below = m_resources.pick(40.f, 30.f, PopupStyle(m_resources).hasFooter ? 11.f : 30.f);
        button.setPosition(roundHalfUp((m_size.width - size.width) / 2), m_size.height - below - size.height);
    }

    const Banner::Screen m_screen;
    const TextValues m_prices;
    const TexturePtr m_background;
    Size m_size; // the visible size: that of the stage or of the window
    Node* m_contents = nullptr;
};
}

std::vector<ImageFile> preStoreFiles(const Resources& resources, const Banner::Screen& screen)
{
    const auto background = contentAt(screen, BACKGROUND);
    if (background.empty())
        return {};
    return {StoreArt::file(resources, background, StoreArt::Kind::Picture)};
}

std::unique_ptr<Popup> preStorePopup(Resources& resources, const Banner::Screen& screen, const TextValues& prices)
{
    if (screen.templateID != TEMPLATE_ONE) {
        logger.warn("Store popup template not found: {id}", {{"id", screen.templateID}});
        return nullptr;
    }
    const auto name = contentAt(screen, BACKGROUND);
    auto background = resources.assets.findTexture(name);
    if (!background) {
        logger.warn("Failed to load background: {bg}", {{"bg", name}});
        return nullptr;
    }
    for (const auto& [position, type, content] : screen.items)
        if (position != BACKGROUND && position != TAG && position != BUTTON
            && std::find(std::begin(TEXTS), std::end(TEXTS), position) == std::end(TEXTS))
            logger.warn("Unknown item position defined for TemplateOne: {position}", {{"position", position}});
    return Node::make<TemplateOne>(resources, screen, prices, std::move(background));
}
