/*
 * Turns a short JSON entry into the anchors, pivot, size and position of a RectTransform;
 * TreeReader calls Apply for an object's "rect" entry. All parts are read before the first is
 * assigned, so an entry that throws leaves the rectangle's values as they were. Parts left out get
 * defaults: centred anchors, position zero and a size of 100 by 100.
 */
using System.Numerics;
using System.Text.Json;

namespace Hearth;

/// <summary>Reads the short form of a rectangle: { "anchor": "top wide", "at": [0, -8], "size": [0, 40], "margin": 8 }.</summary>
internal static class RectPlacement
{
    public static void Apply(RectTransform rect, JsonElement json)
    {
        var (min, max) = json.TryGetProperty("anchor", out var anchor) ? ReadAnchor(anchor) : (new Vector2(0.5f), new Vector2(0.5f));
        // Without a value of its own, the pivot is the middle of the anchors: "top wide" spans (0,
        // 1) to (1, 1), which gives (0.5, 1).
        var pivot = json.TryGetProperty("pivot", out var own) ? StoredValues.ReadVector2(own) : (min + max) / 2;
        var at = json.TryGetProperty("at", out var point) ? StoredValues.ReadVector2(point) : Vector2.Zero;
        var size = json.TryGetProperty("size", out var extent) ? StoredValues.ReadVector2(extent) : new Vector2(100);
        // The order is left, bottom, right, top; a single number sets all four.
        var margin = json.TryGetProperty("margin", out var edges) ? StoredValues.ReadVector4(edges) : Vector4.Zero;

        // A stretched axis uses "margin", any other axis uses "at" and "size".
        if (min.X != max.X)
            (at.X, size.X) = Stretch(margin.X, margin.Z, pivot.X);
        if (min.Y != max.Y)
            (at.Y, size.Y) = Stretch(margin.Y, margin.W, pivot.Y);
        rect.AnchorMin = min;
        rect.AnchorMax = max;
        rect.Pivot = pivot;
        rect.SizeDelta = size;
        rect.AnchoredPosition = at;
    }

    /// <summary>
    /// With low 10, high 20 and pivot 0.5, the position is 10 - 30 * 0.5 = -5 and the size is -30.
    /// </summary>
    private static (float At, float Size) Stretch(float low, float high, float pivot) =>
        (low - (low + high) * pivot, -low - high);

    /// <summary>Reads words for sides, or [x, y] or [min x, min y, max x, max y] as fractions of the parent.</summary>
    private static (Vector2 Min, Vector2 Max) ReadAnchor(JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.Array)
        {
            var min = StoredValues.ReadVector2(json);
            return (min, json.GetArrayLength() == 4 ? new Vector2(json[2].GetSingle(), json[3].GetSingle()) : min);
        }
        // An axis that no word sets stays centred, so "left" alone gives (0, 0.5) for both
        // corners. If two words set the same axis, the later one wins.
        var (low, high) = (new Vector2(0.5f), new Vector2(0.5f));
        foreach (var word in json.GetString()!.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "left": low.X = high.X = 0; break;
                case "right": low.X = high.X = 1; break;
                case "wide": (low.X, high.X) = (0, 1); break;
                case "bottom": low.Y = high.Y = 0; break;
                case "top": low.Y = high.Y = 1; break;
                case "tall": (low.Y, high.Y) = (0, 1); break;
                case "fill": (low, high) = (Vector2.Zero, Vector2.One); break;
                case "center": break;
                default: throw new InvalidDataException($"\"{word}\" is no side of a rectangle");
            }
        }
        return (low, high);
    }
}
