using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;
using zr.ui.wui;

namespace Kiln.Chance;

/// <summary>A player's eyes and hands: he clicks only on what he sees.</summary>
internal sealed class Hands(WorldGame game)
{
    private static readonly int _tappedLayers =
        Layers.MaskOf(Layers.Player, Layers.Npc, Layers.Chest, Layers.Monster, Layers.InterObject, Layers.Collision);

    /// <summary>The middle of the stick that steers the hero.</summary>
    public static readonly Vector2 Stick = new(208, 208);

    public WorldGame Game => game;

    /// <summary>Whether a deed since the last rest leads to the login, or may do so.</summary>
    public bool MayBeOut { get; set; } = game.IsAtLogin;

    /// <summary>The hero; null at the login and between two maps.</summary>
    public static Actor? Hero => zr.Game.Instance.GetLocalPlayer();

    /// <summary>The system and pop-up windows that are open, topmost first.</summary>
    public static List<UIBaseWindow> Windows => [.. UIManager.Instance.AllWindow.Values
        .Where(window => window is { IsShow: true, WindowType: UIType.Normal or UIType.Pop, mWndName: not "UIGuideWindow" })
        .Where(window => window.GetCanvasAlpha() > 0)
        .OrderByDescending(window => window.GetCanvas()?.SortingOrder)];

    private static Camera Lens => zr.Game.Instance.MainCamera!;

    /// <summary>Clicks on a widget if nothing covers it.</summary>
    /// <returns>The path, or null if there was nothing to click on.</returns>
    public string? Click(string path) => game.FindFree(path) is { } widget ? Click(widget) is null ? null : path : null;

    /// <param name="held">Seconds before the hand lets go.</param>
    public string? Click(SceneObject? widget, float held = 0)
    {
        if (widget is null || !game.IsFree(widget))
            return null;
        var point = game.ScreenPointOf(widget);
        if (held > 0)
            game.Drag(point, point, held);
        else
            game.Click(point);
        return widget.Name;
    }

    /// <summary>Clicks on a person, a beast or another player where he can be seen.</summary>
    public string? Click(Actor? figure)
    {
        if (figure is null || PointOf(figure) is not { } point)
            return null;
        game.Click(point);
        return figure.UserName is { Length: > 0 } name ? name : RoleHelp.GetActorName(figure.ActorId);
    }

    /// <summary>Clicks on the ground where it can be seen.</summary>
    public string? Click(Vector3 ground)
    {
        if (PointOf(ground) is not { } point)
            return null;
        game.Click(point);
        return $"{ground.X:0.0} {ground.Z:0.0}";
    }

    /// <summary>Has the server change something for a hero who stands on a map; null if he does not.</summary>
    public string? OnMap(Action<GameMaster, Sample.Server.Player> change)
    {
        if (game.Lockstep.Ask(() => game.ServerPlayer) is not { IsPresent: true, Map: not null })
            return null;
        game.OnServer(change);
        return "";
    }

    /// <summary>Pushes the stick from its middle.</summary>
    public void Steer(Vector2 way, float seconds) => game.Drag(Stick, Stick + way, seconds);

    /// <summary>The controls that a click would reach, each with the name of its window.</summary>
    public List<(SceneObject Control, string Window)> Controls(Func<string, bool> isWanted)
    {
        var all = WorldGame.Shown<Selectable>().Where(control => control.Interactable).Select(control => control.SceneObject)
            .Concat(WorldGame.Shown<EventTriggerListener>().Select(listener => listener.SceneObject)).Distinct();
        return [.. all.Select(control => (Control: control, Window: WindowOf(control)))
            .Where(each => isWanted(each.Window) && each.Control.Transform.Rect is not null && game.IsFree(each.Control))];
    }

    /// <summary>A point of the screen that belongs to the world, not to a window or a button.</summary>
    public static Vector2? FreePoint(Random chance)
    {
        for (var i = 0; i < 20; i++)
        {
            var point = new Vector2(chance.Next(20, 1260), chance.Next(20, 600));
            if (!IsCovered(point))
                return point;
        }
        return null;
    }

    /// <summary>Where the ground can be clicked on, with nothing before it; null if it cannot.</summary>
    public static Vector2? PointOf(Vector3 ground)
    {
        // A click on a wall that has faded leads to its house, and one on somebody's name to him.
        return OnScreen(ground) is { } point
            && NpcManager.Instance.FindByPlate(point) is null && FadingCover.WallBefore(Lens.Transform.Position, ground) is null
            && Tapped(point) is { } hit && hit.SceneObject.Layer == Layers.Collision
            && Vector3.Distance(hit.Point, ground) < 0.3f ? point : null;
    }

    /// <summary>Where a figure can be clicked on; null if it cannot.</summary>
    public static Vector2? PointOf(Actor figure) =>
        OnScreen(figure.Position + Vector3.UnitY * Math.Max(figure.Height, 1) / 2) is { } point
            && Tapped(point)?.SceneObject.GetComponentInParent<ActorComp>()?.BindActor == figure ? point : null;

    public static bool IsOnScreen(Actor figure) => OnScreen(figure.Position) is not null;

    private static string WindowOf(SceneObject control) => control.GetComponentInParent<Canvas>()?.Root.Name ?? "";

    private static Vector2? OnScreen(Vector3 place) => Hero is not null && zr.Game.Instance.MainCamera is { } lens && lens.WorldToScreen(place) is { Z: > 0 } point
        && point is { X: > 0 and < 1280, Y: > 0 and < 720 } ? point.AsVector2() : null;

    /// <summary>What a click on the world hits, if no widget takes it.</summary>
    private static RayHit? Tapped(Vector2 point) =>
        !IsCovered(point) && Application.Physics.Raycast(Lens.ScreenRay(point), Lens.Far, _tappedLayers, out var hit) ? hit : null;

    private static bool IsCovered(Vector2 point)
    {
        var hits = new List<UiHit>();
        EventSystem.Current?.Raycast(new PointerEvent { Position = point }, hits);
        return hits.Count > 0;
    }
}
