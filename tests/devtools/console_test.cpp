#include "devtools/console_test.h"

#include "devtools/console/u_game_test_device.h"
#include "engine/device/device_info.h"
#include "engine/input/input.h"
#include "engine/scene/camera.h"

#include <algorithm>
#include <stdexcept>

namespace quarrytide {

namespace {
Vector2 screenPointOf(Vector2 guiPoint)
{
    return {guiPoint.x, static_cast<float>(Screen::height()) - guiPoint.y};
}

std::string captionOf(const GuiElement& control)
{
    return control.kind == GuiKind::Toggle ? control.text.substr(0, control.text.rfind(" (")) : control.text;
}

// The button of a dropdown stands beside its label.
bool isBeside(const GuiElement& label, const GuiElement& button)
{
    return label.kind == GuiKind::Label && button.kind == GuiKind::Button && label.place.y == button.place.y;
}

std::vector<GuiElement> plainControls()
{
    std::vector<GuiElement> controls;
    const auto all = ConsoleTest::front();
    for (size_t i = 0; i < all.size(); ++i)
        if ((all[i].kind == GuiKind::Button || all[i].kind == GuiKind::Toggle)
            && !(i > 0 && isBeside(all[i - 1], all[i])))
            controls.push_back(all[i]);
    return controls;
}
}

ConsoleTest::ConsoleTest()
{
    DeviceInfo::current().debugBuild = true;
}

// Setting a board up takes a restart, after which the run is a release build again.
void ConsoleTest::play(const Grid& grid, const PlayerDescription& description)
{
    BoardTest::play(grid, description);
    DeviceInfo::current().debugBuild = true;
    SceneTree::componentsInScenes<UGameTestDevice>(true).at(0)->refreshVisibility();
    step(2);
}

std::vector<GuiElement> ConsoleTest::front()
{
    const auto& shown = GuiElement::shown();
    const auto window = std::ranges::find(shown.rbegin(), shown.rend(), GuiKind::Window, &GuiElement::kind);
    return {window.base(), shown.end()};
}

ConsoleTest::Texts ConsoleTest::texts(GuiKind kind)
{
    Texts found;
    for (const GuiElement& element : front())
        if (element.kind == kind) found.push_back(element.text);
    return found;
}

std::string ConsoleTest::valueOf(const std::string& labelStart)
{
    for (const std::string& label : labels())
        if (label.starts_with(labelStart)) return label.substr(labelStart.size());
    return "(no such label)";
}

void ConsoleTest::clickOn(const std::function<GuiElement()>& find)
{
    using Kind = InputEvent::Kind;
    if (const GuiElement control = find(); !control.isAt(control.place.centre())) {
        const Vector2 middle = control.clip.centre();
        scroll(screenPointOf({control.clip.x + control.clip.width - 1, middle.y}), (middle.y - control.place.y) / 132);
    }
    const Vector2 point = screenPointOf(find().place.centre());
    for (const Kind kind : {Kind::MouseMoved, Kind::MouseDown, Kind::MouseUp}) Input::happened({kind, point});
    step(3); // One frame takes the click, the next one its consequences, and the third shows them.
}

void ConsoleTest::click(const std::string& caption)
{
    noteControls();
    clicked.insert(page + ": " + caption);
    clickOn([&] {
        for (const GuiElement& control : plainControls())
            if (captionOf(control) == caption) return control;
        throw std::runtime_error("The console shows no button \"" + caption + "\" on " + page);
    });
    noteControls();
}

void ConsoleTest::openDropdown(const std::string& label)
{
    clickOn([&] {
        const auto all = front();
        for (size_t i = 1; i < all.size(); ++i)
            if (all[i - 1].text == label && isBeside(all[i - 1], all[i])) return all[i];
        throw std::runtime_error("The console shows no dropdown \"" + label + "\" on " + page);
    });
}

void ConsoleTest::choose(const std::string& label, const Texts& path)
{
    openDropdown(label);
    for (const std::string& part : path) click(part);
}

std::string ConsoleTest::chooseAt(const std::string& label, size_t index)
{
    openDropdown(label);
    const std::string option = buttons().at(index + 1); // The first button closes the list.
    click(option);
    return option;
}

void ConsoleTest::openPage(const std::string& name)
{
    page.clear();
    if (buttons() == Texts{"Test"}) click("Test");
    choose("Active Widget", {name});
    page = name;
    noteControls();
}

void ConsoleTest::write(const std::string& text, size_t field)
{
    const auto find = [field] {
        auto fields = front();
        std::erase_if(fields, [](const GuiElement& element) { return !element.takesText(); });
        return fields.at(field);
    };
    clickOn(find);
    for (size_t i = find().text.size(); i > 0; --i) Input::happened({.kind = InputEvent::Kind::Text, .text = "\b"});
    type(text);
    step();
}

void ConsoleTest::waitForReload()
{
    wait(0.5);
    ASSERT_TRUE(waitForScene());
    wait(1);
}

void ConsoleTest::noteControls()
{
    const auto controls = plainControls();
    if (page.empty() || controls.front().text != "x") return;
    for (size_t i = 2; i < controls.size(); ++i) seen.insert(page + ": " + captionOf(controls[i])); // After "Hide me".
}

ConsoleTest::Texts ConsoleTest::neverClicked() const
{
    Texts rest;
    std::ranges::set_difference(seen, clicked, std::back_inserter(rest));
    return rest;
}

}
