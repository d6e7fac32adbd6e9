#pragma once
#include "controls/control.h"
#include "display/label.h"
#include <array>
#include <limits>

enum class ButtonState { Up, Down, Hover, Disabled };

// What a button shows: the first look that fits its state and is set, in the order Disabled, SelectedDown, Selected, Down,
// Hover, Up.
enum class Look { Up, Down, Hover, Disabled, Selected, SelectedDown };

inline constexpr EventType<> TRIGGERED{"triggered"}; // the finger was lifted from the button
inline constexpr EventType<> LONG_PRESS{"longPress"}; // held for as long as setLongPress() says; TRIGGERED does not follow
inline constexpr EventType<> REFRESH_SKIN{"eventRefreshSkin"}; // the button has chosen the look for its state

enum class IconPlace { Left, Top, Free }; // Free: the icons stay where their owner has put them

struct ButtonLayout {
    float left = 0, top = 0, right = 0, bottom = 0; // paddings
    float gap = 0; // between icon and label; infinity pushes them apart as far as the paddings allow
    Align align = Align::Center;
    VerticalAlign verticalAlign = VerticalAlign::Middle;
    IconPlace icon = IconPlace::Left;
};

// A button has skins, icons and label formats for its states. It is as large as its skin and contents need, unless it is
// given a size; then a longer label shrinks. A derived class that listens to TRIGGERED in build() hears it before the owner
// does.
class Button : public Control {
public:
    static constexpr float DOWN_SKIN_SCALE = 1.1f;
    Button();
    ~Button() override;

    template <class T> T& setSkin(Look look, std::unique_ptr<T> skin)
    {
        T& set = insert(std::move(skin), 0);
        replace(m_skins, look, set);
        return set;
    }
    template <class T> T& setIcon(Look look, std::unique_ptr<T> icon)
    {
        T& set = add(std::move(icon));
        replace(m_icons, look, set);
        return set;
    }
    Label& setLabel(std::unique_ptr<Label> label); // its format is that of the Up look
    void setLabelFormat(Look look, TextFormat format);
    void setLayout(const ButtonLayout& layout);
    Node* skin(Look look) const { return m_skins[int(look)]; }
    Node* icon(Look look) const { return m_icons[int(look)]; }
    Label* label() const { return m_label; }

    void setWidth(float width) override;
    void setHeight(float height) override;
    void setMinSize(Size size);
    void setMaxSize(Size size);

    ButtonState state() const { return m_state; }
    bool isEnabled() const { return m_state != ButtonState::Disabled; }
    void setEnabled(bool enabled);
    bool isSelected() const { return m_selected; }
    void setSelected(bool selected); // a press never changes it
    void setLongPress(double seconds) { m_longPress = seconds; } // 0: never
    void setStaysDown(bool stays) { m_staysDown = stays; } // also while the finger is outside

    // Drives the button by its own touches, or by those of a node that holds it, such as a slider.
    void shareTouch(const TouchEvent& event, Node& source);

protected:
    void build() override;
    void measure() override;
    // Where a skin lies, in own coordinates: the pressed ones are 1.1 times larger and centred, all others fill the button.
    virtual Rectangle skinBox(Look look) const;

private:
    static constexpr int LOOKS = 6;
    using Nodes = std::array<Node*, LOOKS>;

    void replace(Nodes& nodes, Look look, Node& node);
    template <class T> const T* current(const std::array<T, LOOKS>& all) const;
    void refresh();
    void placeSkin();
    void setState(ButtonState state);
    void press(const Touch& touch);
    void release();
    Size contentSize(const Node* icon) const;
    void placeContents(Node* icon);
    void shrinkLabel(float room);

    Nodes m_skins{}, m_icons{};
    std::array<std::optional<TextFormat>, LOOKS> m_formats;
    Label* m_label = nullptr;
    ButtonLayout m_layout;
    std::optional<float> m_fixedWidth, m_fixedHeight;
    Size m_skinSize; // the Up skin's own
    Size m_min, m_max{std::numeric_limits<float>::infinity(), std::numeric_limits<float>::infinity()};
    ButtonState m_state = ButtonState::Up;
    bool m_selected = false, m_staysDown = false;
    double m_longPress = 0;
    std::optional<int> m_touch; // the touch that presses the button
    std::optional<Lifetime> m_untilLong; // ends when the press becomes a long one, or before that with the release
};
