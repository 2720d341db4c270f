/*
 * Touches and keys are injected straight into the input, because Hands clicks with one finger at a
 * time. Each deed begins its touches or keys, lets the game step, and ends every one it began; a
 * finger left down would disturb the deeds that follow. The controls come from Browsing, so those
 * that leave the world are spared here too.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;

namespace Kiln.Chance.Deeds;

/// <summary>Several fingers at once, and keys at any time.</summary>
internal sealed class Fingers(Hands hands, Browsing browsing) : ITopic
{
    private static readonly KeyCode[] _keys =
    [
        KeyCode.Alpha1, KeyCode.Alpha2, KeyCode.Alpha3, KeyCode.Alpha4, KeyCode.B, KeyCode.C, KeyCode.M, KeyCode.G, KeyCode.Z,
        KeyCode.Space, KeyCode.Tab, KeyCode.Return, KeyCode.Escape, KeyCode.Backspace,
    ];

    private WorldGame Game => hands.Game;

    public Deed[] Deeds =>
    [
        new("together", 9, PressTogether),
        new("steer-and-tap", 8, SteerAndTap),
        new("pinch", 3, Pinch),
        new("key", 10, PressKeys),
    ];

    /// <summary>Two or three controls in the same frame; the fingers leave in any order.</summary>
    private string? PressTogether(Random chance)
    {
        var controls = Controls();
        if (controls.Count < 2)
            return null;
        // Two or three draws; a control drawn twice counts once, so a single one may remain.
        var chosen = Enumerable.Range(0, chance.Next(2, 4)).Select(_ => chance.Pick(controls)).Distinct().ToArray();
        // The points are fixed before the first touch, since a control may be gone when its finger
        // leaves.
        var (names, points) = (string.Join(" + ", chosen.Select(control => control.Name)), Array.ConvertAll(chosen, Game.ScreenPointOf));
        // No step between the touches, which puts them all into one frame.
        for (var finger = 0; finger < points.Length; finger++)
            Application.Input.InjectTouch(finger, TouchPhase.Began, points[finger]);
        Game.Step(chance.Pick(0.05f, 0.1f, 0.8f));
        foreach (var finger in Enumerable.Range(0, points.Length).OrderBy(_ => chance.Next()).ToArray())
        {
            Application.Input.InjectTouch(finger, TouchPhase.Ended, points[finger]);
            Game.Step();
        }
        return names;
    }

    /// <summary>The thumb steers while another finger taps on buttons or the world.</summary>
    private string? SteerAndTap(Random chance)
    {
        if (Hands.Hero is null)
            return null;
        var thumb = Hands.Stick + new Vector2(chance.Next(-90, 91), chance.Next(-90, 91));
        // The touch begins at the centre of the stick and moves a frame later, up to 90 to each
        // side, so that the game sees a drag.
        Application.Input.InjectTouch(0, TouchPhase.Began, Hands.Stick);
        Game.Step();
        Application.Input.InjectTouch(0, TouchPhase.Moved, thumb);
        Game.Step(0.2f + chance.NextSingle());
        var tapped = new List<string>();
        for (var taps = chance.Next(1, 5); taps > 0; taps--)
        {
            // Looked up anew for each tap, as the last one may have opened or closed a window. A
            // null, by choice or for want of controls, means the world.
            var control = chance.OneIn(4) ? null : chance.PickAny(Controls());
            // Without a free point this tap is skipped before finger 1 goes down, so nothing is
            // left to release.
            if ((control is null ? Hands.FreePoint(chance) : Game.ScreenPointOf(control)) is not { } point)
                continue;
            tapped.Add(control?.Name ?? "world");
            Application.Input.InjectTouch(1, TouchPhase.Began, point);
            Game.Step(chance.Pick(0.05f, 0.1f, 0.6f));
            Application.Input.InjectTouch(1, TouchPhase.Ended, point);
            Game.Step(0.05f + chance.NextSingle() * 0.3f);
        }
        Application.Input.InjectTouch(0, TouchPhase.Ended, thumb);
        Game.Step();
        return string.Join(' ', tapped);
    }

    private string? Pinch(Random chance)
    {
        // Both points must be found before either finger goes down.
        if (Hands.FreePoint(chance) is not { } first || Hands.FreePoint(chance) is not { } second)
            return null;
        Application.Input.InjectTouch(0, TouchPhase.Began, first);
        Application.Input.InjectTouch(1, TouchPhase.Began, second);
        // The fingers approach each other: at a share of 0.25 each has gone a quarter of the way,
        // and half the distance is left.
        for (var share = 0f; share < 0.4f; share += 0.05f)
        {
            Game.Step();
            Application.Input.InjectTouch(0, TouchPhase.Moved, Vector2.Lerp(first, second, share));
            Application.Input.InjectTouch(1, TouchPhase.Moved, Vector2.Lerp(second, first, share));
        }
        Application.Input.InjectTouch(1, TouchPhase.Ended, second);
        Game.Step();
        Application.Input.InjectTouch(0, TouchPhase.Ended, first);
        Game.Step();
        return "";
    }

    private string PressKeys(Random chance)
    {
        // One to three keys without repeats, so each goes down once and up once.
        var keys = Enumerable.Range(0, chance.Next(1, 4)).Select(_ => chance.Pick(_keys)).Distinct().ToArray();
        foreach (var key in keys)
            Application.Input.InjectKey(key, down: true);
        Game.Step(chance.Pick(0, 0, 0.5f));
        foreach (var key in keys)
            Application.Input.InjectKey(key, down: false);
        Game.Step();
        return string.Join(' ', keys);
    }

    /// <summary>
    /// Empty without a hero, which keeps PressTogether idle outside the world.
    /// </summary>
    private List<SceneObject> Controls() => Hands.Hero is null ? [] : [.. browsing.Controls(_ => true).Select(each => each.Control)];
}
