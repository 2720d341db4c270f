/*
 * Steers the hero through the same input a player has: keys, clicks on the ground, the stick, the
 * camera and the maps. The deeds look for a target first and return null if there is none, then
 * inject the input and describe it. Places on the server's map are flat, so they are turned into
 * world points by PhysicsHelp, or into points on the map sheet by ClickOnSheet. HoldKey is the one
 * deed that leaves a key down on purpose, which the deeds after it then have to live with.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;

namespace Kiln.Chance.Deeds;

/// <summary>Moves the hero in every way that there is: keys, clicks, the stick, the maps, and his mount.</summary>
internal sealed class Walking(Hands hands) : ITopic
{
    private static readonly KeyCode[] _ways = [KeyCode.W, KeyCode.A, KeyCode.S, KeyCode.D];
    private static readonly string[] _maps = ["PottersRest", "Slipmere", "Shardlands"];

    private WorldGame Game => hands.Game;

    public Deed[] Deeds =>
    [
        new("keys", 14, HoldTwoKeys),
        new("hold", 4, HoldKey),
        new("ground", 8, ClickAnywhere),
        new("near", 8, ClickNearby),
        new("spot", 12, ClickSpot),
        new("stick", 4, PushStick),
        new("look", 3, LookAbout),
        new("ride", 12, _ => hands.Click("MountButton/Button")),
        new("map", 14, UseMap),
        new("world", 5, UseWorldMap),
    ];

    private string HoldTwoKeys(Random chance)
    {
        var (first, second, seconds) = (chance.Pick(_ways), chance.Pick(_ways), chance.NextSingle() * 1.2f);
        // The first key is down for as long as the second is pressed, which makes him walk
        // diagonally or against himself. Both come from the same four keys, so in one case of four
        // they are equal.
        Application.Input.InjectKey(first, down: true);
        Game.Press(second, seconds);
        // Without this release the key would stay down during later deeds.
        Application.Input.InjectKey(first, down: false);
        Game.Step();
        return $"{first} {second} for {seconds:0.0} s";
    }

    /// <summary>A finger stays on a key during what comes next, or leaves it again.</summary>
    private static string HoldKey(Random chance)
    {
        var key = chance.Pick(_ways);
        // The input itself is asked, so a key pressed or released by another deed is judged
        // rightly.
        var isHeld = Application.Input.KeyIsHeld(key);
        Application.Input.InjectKey(key, down: !isHeld);
        return isHeld ? $"{key} no more" : $"{key}";
    }

    /// <summary>One click or a quick double one, anywhere beside the windows and buttons.</summary>
    private string? ClickAnywhere(Random chance)
    {
        if (Hands.FreePoint(chance) is not { } point)
            return null;
        for (var clicks = chance.OneIn(4) ? 2 : 1; clicks > 0; clicks--)
            Game.Click(point);
        return $"{point:0}";
    }

    private string? ClickNearby(Random chance)
    {
        if (Hands.Hero is not { } hero)
            return null;
        // Next leaves out its upper bound, so both offsets run from -8 to 8. The height comes from
        // the ground below and not from the hero.
        var place = hero.Position + new Vector3(chance.Next(-8, 9), 0, chance.Next(-8, 9));
        return hands.Click(PhysicsHelp.GetPosition(place.X, place.Z));
    }

    /// <summary>Clicks where the map has something: the ladder, a ferry, a door, a person, a statue.</summary>
    private string? ClickSpot(Random chance)
    {
        if (Hands.Hero is not { } hero || Game.ServerPlayer is not { Map: { } map })
            return null;
        // A node's Y is the world's Z. Spots 14 or more from the hero, or without a point to
        // click, drop out, and the list may end up empty, which Pick could not bear.
        var spots = map.Stage.Nodes.Select(node => PhysicsHelp.GetPosition(node.Position.X, node.Position.Y))
            .Where(spot => Vector3.Distance(spot, hero.Position) < 14 && Hands.PointOf(spot) is not null).ToArray();
        return spots.Length == 0 ? null : hands.Click(chance.Pick(spots));
    }

    private string PushStick(Random chance)
    {
        var (way, seconds) = (new Vector2(chance.Next(-70, 71), chance.Next(-70, 71)), chance.NextSingle() * 2);
        hands.Steer(way, seconds);
        return $"{way} for {seconds:0.0} s";
    }

    private string? LookAbout(Random chance)
    {
        if (Hands.FreePoint(chance) is not { } from)
            return null;
        Game.Drag(from, from + new Vector2(chance.Next(-300, 300), chance.Next(-100, 100)), 0.2f);
        // Zero is among the seven values, so now and then only the drag turns the view.
        Game.Wheel(from, chance.Next(-3, 4));
        return "";
    }

    /// <summary>Opens the map, and mostly clicks there on a mark, a name, a line, or the ground by a spot or anywhere.</summary>
    private string? UseMap(Random chance)
    {
        if (!OpensMap(chance))
            return null;
        // A spot on the sheet has two chances in seven and the other targets one each. The last
        // case clicks nothing, and a target that could not be clicked gives the same "only looks".
        var what = chance.Next(7) switch
        {
            0 => ClickOneOf("Mark", chance),
            1 => ClickOneOf("Entry", chance),
            2 => ClickOneOf("MapLine", chance),
            3 or 4 => ClickOnSheet(chance, atSpot: true),
            5 => ClickOnSheet(chance, atSpot: false),
            _ => null,
        };
        return what ?? "only looks";
    }

    private string? UseWorldMap(Random chance)
    {
        if (!OpensMap(chance))
            return null;
        if (hands.Click("UIMapWindow/WorldMapButton") is null)
            return "only the map";
        Game.Step(chance.NextSingle() * 0.7f);
        var map = chance.Pick(_maps);
        return hands.Click(map + "/BgImage") ?? "only looks";
    }

    /// <summary>The Kiln has no map.</summary>
    private bool OpensMap(Random chance)
    {
        // The instance is checked first, so there the small map is not even clicked.
        if (SceneHelp.Instance.IsInInstance || hands.Click("SmallMap") is null)
            return false;
        Game.Step(chance.NextSingle() * 0.7f);
        return true;
    }

    /// <summary>Clicks on one of a list, whose names end in their place.</summary>
    private string? ClickOneOf(string name, Random chance)
    {
        // The rest of the name must be a number: for "Mark", "Mark12" counts and "MarkIcon" does
        // not.
        var entry = chance.PickAny(hands.Controls(window => window == "UIMapWindow").Select(each => each.Control)
            .Where(control => control.Name.StartsWith(name) && int.TryParse(control.Name[name.Length..], out _)));
        // The entry is used only after a successful click, which is why it is taken as not null
        // here. Its label tells more than its name, which serves if there is no label.
        return hands.Click(entry) is null ? null : entry!.GetComponentInChildren<Label>()?.Text ?? entry.Name;
    }

    private string? ClickOnSheet(Random chance, bool atSpot)
    {
        if (Game.Find("UIMapWindow/Ground") is not { } sheet || SceneHelp.Instance.MapInfo is not { } map
            || Game.ServerPlayer is not { Map: { } land })
            return null;
        var middle = map.mMinPos + new Vector2(map.mMiniMapWidth, map.mMiniMapHeight) / 2;
        var aside = new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f);
        // At a spot, the click lands at most half a unit from the node on each axis. Otherwise the
        // same offset is stretched by the map's width: 0.3 on a map 100 wide is 30 from the
        // middle.
        var place = atSpot ? chance.Pick(land.Stage.Nodes).Position + aside : middle + aside * map.mMiniMapWidth;
        const float SheetSize = 552;
        // The longer side of the map fills the sheet, and distances count from its middle. On a
        // map of 200 by 100, a place 50 to the right of the middle is clicked 50 * 552 / 200 = 138
        // to the right of the sheet's point.
        Game.Click(Game.ScreenPointOf(sheet) + (place - middle) * SheetSize / Math.Max(map.mMiniMapWidth, map.mMiniMapHeight));
        return $"{place:0.0}";
    }
}
