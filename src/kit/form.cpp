#include "kit/form.h"
#include "assets/skin.h"
#include "display/filters.h"
#include "display/stage.h"
#include "kit/pictures.h"

std::unique_ptr<TextInput> textField(
    Resources& resources, TextFormat format, TextInputKind kind, std::string_view art, float edge, Colour tint)
{
    auto field = Node::make<TextInput>(resources.fonts, std::move(format), kind);
    auto& back = field->setBackground(panel(resources, art, Insets{edge, edge, edge, edge}, tint));
    const auto lightUp
        = [&input = *field, &back, tint](bool isHeld) { back.setTint(isHeld || input.isFocused() ? 0xFFFFFF : tint); };
    field->on(TOUCH, field->lifetime(), [lightUp](const TouchEvent& event) { lightUp(event.held()); });
    field->on(TextInput::FOCUSED, field->lifetime(), [lightUp, &back, light = resources.skin.colour("PopupHighlight")] {
        lightUp(true);
        back.setEffect(glow(light, 0.4f, 10));
    });
    field->on(TextInput::UNFOCUSED, field->lifetime(), [lightUp, &back] {
        lightUp(false);
        back.setEffect(nullptr);
    });
    return field;
}

void connectForm(Button& submit, std::vector<FormEntry> entries, std::function<void(const std::string& fault)> tell)
{
    const auto all = std::make_shared<const std::vector<FormEntry>>(std::move(entries));
    const auto update = [&submit, all] {
        submit.setEnabled(std::all_of(all->begin(), all->end(), [](const FormEntry& entry) { return entry.isValid(); }));
    };
    const auto told = std::make_shared<const FormEntry*>(); // whose fault the player reads
    const auto tellUpTo = [all, tell, told](std::vector<FormEntry>::const_iterator end) {
        const auto wrong = std::find_if(all->begin(), end, [](const FormEntry& entry) { return !entry.isValid(); });
        if (wrong == end)
            return;
        *told = &*wrong;
        tell(wrong->fault);
    };
    update();
    submit.on(TOUCH, submit.lifetime(), [&submit, all, tellUpTo](const TouchEvent& event) {
        if (!submit.isEnabled() && event.find(TouchPhase::Ended))
            tellUpTo(all->end());
    });
    for (const auto& entry : *all) {
        entry.field.on(CHANGE, submit.lifetime(), [update, tell, told] {
            update();
            if (*told && (*told)->isValid())
                tell({});
        });
        entry.field.on(TextInput::UNFOCUSED, submit.lifetime(), [all, tellUpTo] {
            const auto isFilled = [](const FormEntry& other) { return !other.field.text().empty(); };
            tellUpTo(std::find_if(all->rbegin(), all->rend(), isFilled).base());
        });
        entry.field.on(TextInput::DONE, submit.lifetime(), [&submit, all, &entry, tellUpTo](TextInput::Next next) {
            const auto count = all->size(), index = std::size_t(&entry - all->data());
            const bool isLast = index + 1 == count;
            if (next != TextInput::Next::Submit || !isLast) {
                const auto steps = next == TextInput::Next::Back ? count - 1 : 1; // all but one forward is one back
                return (*all)[(index + steps) % count].field.focus();
            }
            entry.field.blur();
            if (!submit.isEnabled())
                tellUpTo(all->end());
            else if (submit.stage()->takesKey(submit, KeyCode::ENTER))
                submit.dispatch(TRIGGERED);
        });
    }
}
