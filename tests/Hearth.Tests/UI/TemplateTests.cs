/*
 * Sends a window described in JSON through a bundle, clones it into the canvas and operates it
 * with clicks. The checks cover plain values, references between objects, layout and callbacks
 * named by target and method. Click positions are worked out from the template's sizes, padding
 * and spacing, so they must change along with `Shop`.
 */
using System.Numerics;
using System.Text;

namespace Hearth.Tests.UI;

/// <summary>A window from a template works like one made by code.</summary>
public sealed class TemplateTests : UiTest
{
    /// <summary>
    /// Paths such as "Price" start at the window's root, "/" is the root itself and "./Mark" starts
    /// at the object that holds the reference. A name after a colon selects a component, and
    /// `set_Value` calls a property's setter. `AllowsAllOff` lets the only toggle of the group be
    /// switched off.
    /// </summary>
    private const string Shop = """
        {
          "rect": { "anchor": "left bottom", "size": [400, 300] },
          "VerticalLayoutGroup": {
            "Padding": { "Left": 10, "Right": 10, "Top": 20, "Bottom": 5 }, "Spacing": 8, "ControlsChildWidth": true,
            "StretchesWidth": true, "ChildAlignment": "UpperCenter"
          },
          "ToggleGroup": { "AllowsAllOff": true },
          "children": [
            { "name": "Buy", "rect": { "size": [100, 40] },
              "Image": { "Kind": "Sliced", "Color": "#C7633B" },
              "Button": { "PressedOffset": [0, -3], "Clicked": [
                { "Target": "Price", "Method": "SetActive", "Constant": false }, { "Target": "Amount:Slider", "Method": "set_Value", "Constant": 7 }] } },
            { "name": "Price", "rect": { "size": [100, 30] }, "Label": { "Text": "12", "FontSize": 20, "FontStyle": "Bold", "Anchor": "MiddleRight" } },
            { "name": "Amount", "rect": { "size": [100, 20] }, "Slider": { "Value": 30, "MaxValue": 99, "WholeNumbers": true } },
            { "name": "Kind", "rect": { "size": [100, 20] }, "Image": { },
              "Toggle": { "IsOn": true, "Group": "/", "CheckMark": "./Mark" },
              "EventTrigger": { "Entries": [{ "Kind": "Down", "Callbacks": [{ "Target": "Price:Label", "Method": "set_Text", "Constant": "down" }] }] },
              "children": [{ "name": "Mark", "Image": { } }] },
            { "name": "Glaze", "rect": { "size": [100, 20] }, "Dropdown": { "Options": [{ "Text": "Ash" }, { "Text": "Celadon" }], "Value": 1 } }
          ]
        }
        """;

    [Fact]
    public void All_parts_of_a_window_are_in_place_and_react()
    {
        var member = new BundleMember(Bundle.MainMember, AssetKind.Template, Encoding.UTF8.GetBytes(Shop));
        var template = Bundle.Open(BundleFormat.Write("Assets/Res/Shop.template", [member]))!.Load<SceneObject>()!;
        var shop = EngineObject.Clone(template, Canvas.Transform);
        Step(2);
        T Find<T>(string path) where T : class => shop.Transform.Find(path)!.GetComponent<T>()!;

        Assert.Equal((30, 1), (Find<Slider>("Amount").Value, Find<Dropdown>("Glaze").Value));
        // The column stretches the button from 100 to 400 - 10 - 10 = 380.
        Assert.Equal(new Vector2(380, 40), shop.Transform.Find("Buy")!.Rect!.Rect.Size);
        Assert.Equal((true, Color.White), (Find<Toggle>("Kind").IsOn, Find<Image>("Kind/Mark").StateTint));

        // Buy's middle: down from the top at 300 by the padding of 20 and half the height of 40.
        Click(200, 300 - 20 - 20);
        Assert.Equal((false, 7), (Find<Label>("Price").SceneObject.ActiveSelf, Find<Slider>("Amount").Value));
        // Price is now inactive, and the layout needs a frame to close its gap before the next
        // click.
        Step();
        // Kind's middle: below the padding, Buy (40) and Amount (20), with a gap of 8 after each,
        // plus half of its own 20, which gives 194.
        Click(200, 300 - 20 - 40 - 8 - 20 - 8 - 10);
        // The press sets Price's text although that object is inactive.
        Assert.Equal((false, "down"), (Find<Toggle>("Kind").IsOn, Find<Label>("Price").Text));
    }
}
