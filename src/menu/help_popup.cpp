#include "menu/help_popup.h"
#include "core/addresses.h"
#include "core/texts.h"
#include "kit/addresses.h"
#include "kit/corner_text.h"
#include "kit/measures.h"
#include "kit/option_list.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"
#include "model/model.h"
#include "services/config.h"
#include "sound/sounds.h"

namespace {
struct Contact {
    std::string_view art, title, text; // `title` and `text` are keys of texts
    std::function<void(Resources&)> open;
};

const std::vector<Contact>& contacts()
{
    using namespace ContactUsMessage;
    static const std::vector<Contact> all{
        {Art::CONTACTUS_EMAIL, EMAIL_TITLE, EMAIL_TEXT,
            [](Resources& resources) {
                const auto subject = "User ID: " + std::to_string(resources.model.player.userId);
                openAddress(resources, mailAddress(resources.config.current().supportEmail, subject));
            }},
        {Art::CONTACTUS_FACEBOOK, ASK_TITLE, ASK_TEXT,
            [](Resources& resources) { openAddress(resources, resources.config.current().fanPageUrl); }},
    };
    return all;
}

// The tile opens its contact at each tap, and is never selected.
class ContactTile final : public OptionTile {
public:
    using OptionTile::OptionTile;
    void show(std::size_t index) override
    {
        m_index = index;
        m_text->setText(m_resources.texts.get(contacts()[index].text));
        OptionTile::show(index);
    }
    bool tapped() override
    {
        contacts()[m_index].open(m_resources);
        return false;
    }

private:
    void build() override
    {
        OptionTile::build();
        m_text = &add<Label>(m_resources.fonts, plainText(18));
        m_text->setWidth(m_size.width - 2 * PADDING);
        m_text->setX(PADDING);
        m_text->on(RESIZE, lifetime(), [this] { invalidate(); });
    }
    void measure() override
    {
        constexpr float LeastY = 40;
        m_text->setY(std::max(LeastY, OptionTile::textEnd() + PADDING));
        OptionTile::measure();
    }
    float textEnd() const override
    {
        constexpr float TwoLines = 44; // all tiles keep room for two lines, so that their pictures stand at the same height
        return m_text->y() + std::max(m_text->height(), TwoLines);
    }

    std::size_t m_index = 0;
    Label* m_text = nullptr;
};

class ContactList final : public OptionList {
public:
    explicit ContactList(Resources& resources)
        : OptionList(resources, {}, resources.texts.get(ContactUsMessage::SUBTITLE))
    {
        for (const auto& contact : contacts())
            m_options.push_back({resources.texts.get(contact.title), resources.assets.texture(contact.art)});
    }

private:
    std::unique_ptr<ListItem> makeTile() override { return make<ContactTile>(m_resources, m_options); }
};
}

HelpPopup::HelpPopup(Resources& resources)
    : BandPopup(resources, resources.texts.get(ContactUsMessage::TITLE), {.sound = AppSound::TO_MENU})
{
}

void HelpPopup::build()
{
    BandPopup::build();
    auto& list = contents().add<ContactList>(m_resources);
    list.setPosition(band().x(), band().y());
    list.setSize(band().width(), band().height());
    if (const auto& version = m_resources.app.version; !version.empty())
        addCornerText(m_resources, contents(), size(),
            m_resources.texts.get(ContactUsMessage::VERSION, {{std::string(Placeholder::APP_VERSION_NUMBER), version}}));
}
