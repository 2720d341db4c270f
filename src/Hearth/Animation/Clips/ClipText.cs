/*
 * Builds clips with value tracks and events, but no bones, from JSON. The public Read parses the
 * text and the private one assembles the clip: AddCourse files each entry of "tracks" under a
 * ValueTrack, and ReadCurve turns its pairs into keys with slopes. Entries for parts of one value
 * meet in the same track through the dictionary that Read passes along.
 */
using System.Text.Json;

namespace Hearth;

/// <summary>Reads clips written by hand, for the interface and plain objects.</summary>
/// <remarks>
/// { "length": 0.2, "loop": false,
///   "tracks": { "Panel:AnchoredPosition.y": [[0, -12], [0.16, 0]], "Panel:Alpha": [[0, 0], [0.16, 1]], ":Active": [[0, 1]] },
///   "events": [[0.16, "OnShown", "argument"]] }
/// Keys are pairs of time and value, joined smoothly without overshoot. "Icon:Enabled.Image" switches a component.
/// A value may be a list of all its parts. "Lamp:Field.Light.Color" drives a stored number or colour.
/// </remarks>
internal static class ClipText
{
    /// <summary>
    /// The index of a string is the index of the curve, and either letter selects it: "Color.g" and
    /// "LocalScale.y" both lead to curve 1.
    /// </summary>
    private static readonly string[] _parts = ["xr", "yg", "zb", "wa"];

    public static AnimationClip Read(ReadOnlyMemory<byte> bytes)
    {
        try
        {
            // The elements are views into this document, so the clip must be complete before it is
            // disposed; the ToArray calls below see to that.
            using var document = JsonDocument.Parse(bytes, new JsonDocumentOptions
            {
                AllowTrailingCommas = true,
                CommentHandling = JsonCommentHandling.Skip,
            });
            return Read(document.RootElement);
        }
        catch (Exception failure) when (failure is not InvalidDataException)
        {
            // Wrong JSON, unknown value names and missing items all reach the caller as one
            // exception type, with the cause kept inside.
            throw new InvalidDataException(failure.Message, failure);
        }
    }

    private static AnimationClip Read(JsonElement json)
    {
        var tracks = new Dictionary<string, ValueTrack>();
        if (json.TryGetProperty("tracks", out var courses))
        {
            foreach (var course in courses.EnumerateObject())
                AddCourse(tracks, course.Name, course.Value);
        }
        var events = json.TryGetProperty("events", out var list) ? list.EnumerateArray().Select(ReadEvent).ToArray() : [];
        // Fallback for a missing "length": the latest end of any curve or event. With curves up to
        // 0.16 and an event at 0.2 it is 0.2; with neither, DefaultIfEmpty makes it 0.
        var end = tracks.Values.SelectMany(track => track.Curves).Select(curve => curve.Length)
            .Concat(events.Select(e => e.Time)).DefaultIfEmpty().Max();
        return new AnimationClip
        {
            Length = json.TryGetProperty("length", out var length) ? Math.Max(length.GetSingle(), 0) : end,
            Loop = json.TryGetProperty("loop", out var loop) && loop.GetBoolean(),
            Values = [.. tracks.Values],
            Events = events,
        };
    }

    /// <param name="name">"path:Value", "path:Value.part", "path:Enabled.Class" or "path:Field.Class.Field".</param>
    private static void AddCourse(Dictionary<string, ValueTrack> tracks, string name, JsonElement keys)
    {
        // The last colon ends the path, and the first dot after it ends the value, so paths may
        // contain both signs. "Lamp:Field.Light.Color" gives path "Lamp", value Field and part
        // "Light.Color". Without a colon the index is -1, and the slice below starts at 0.
        var colon = name.LastIndexOf(':');
        var dot = name.IndexOf('.', colon + 1);
        var value = Enum.Parse<AnimatedValue>(name[(colon + 1)..(dot < 0 ? name.Length : dot)]);
        var part = dot < 0 ? "" : name[(dot + 1)..];
        var namesClass = value is AnimatedValue.Enabled or AnimatedValue.Field;
        // "Panel:AnchoredPosition.x" and "Panel:AnchoredPosition.y" share the key
        // "Panel:AnchoredPosition" and so one track. For Enabled and Field the rest names a
        // component, so the full name is the key.
        var key = namesClass || dot < 0 ? name : name[..dot];
        if (!tracks.TryGetValue(key, out var track))
        {
            tracks[key] = track = new ValueTrack
            {
                Path = colon < 0 ? "" : name[..colon],
                Value = value,
                Curves = [new(), new(), new(), new()],
                Component = namesClass ? part : "",
            };
        }
        // The first key decides the form for all. [[0, [1, 2]], [1, [3, 4]]] gives curve 0 the
        // values 1 and 3, and curve 1 the values 2 and 4. A fifth part, or a later key with fewer
        // parts, throws.
        if (keys.GetArrayLength() > 0 && keys[0][1].ValueKind == JsonValueKind.Array)
        {
            foreach (var each in Enumerable.Range(0, keys[0][1].GetArrayLength()))
                track.Curves[each] = ReadCurve(keys, parts => parts[each]);
            return;
        }
        // A plain number without a named part drives the first curve alone.
        var index = namesClass || part.Length == 0 ? 0 : Array.FindIndex(_parts, p => p.Contains(part));
        track.Curves[index >= 0 ? index : throw new InvalidDataException($"\"{name}\" names no part of {value}")] = ReadCurve(keys, whole => whole);
    }

    private static Curve ReadCurve(JsonElement json, Func<JsonElement, JsonElement> numberOf)
    {
        var points = json.EnumerateArray().Select(pair => (Time: pair[0].GetSingle(), Value: numberOf(pair[1]).GetSingle())).ToArray();
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var slope = Slope(points, i);
            keys[i] = new CurveKey(points[i].Time, points[i].Value, slope, slope);
        }
        return new Curve(keys);
    }

    /// <summary>Slope at a key: level at the ends and at turning points, else the gentler of the slopes to its neighbours.</summary>
    private static float Slope((float Time, float Value)[] points, int index)
    {
        if (index == 0 || index == points.Length - 1)
            return 0;
        var before = Slope(points[index - 1], points[index]);
        var after = Slope(points[index], points[index + 1]);
        // Slopes of opposite sign, or a level side, make the key level, so the curve turns there
        // without passing it. For (0, 0), (1, 1), (2, 4) the slopes are 1 and 3, and the middle
        // key gets 1.
        return before * after <= 0 ? 0 : Math.Abs(before) < Math.Abs(after) ? before : after;
    }

    /// <summary>
    /// Two keys at the same time count as level, which avoids a division by zero.
    /// </summary>
    private static float Slope((float Time, float Value) a, (float Time, float Value) b) =>
        b.Time > a.Time ? (b.Value - a.Value) / (b.Time - a.Time) : 0;

    /// <summary>
    /// An event is [time, method] with an optional third item; true, false, null and nested items
    /// give no argument.
    /// </summary>
    private static ClipEvent ReadEvent(JsonElement json)
    {
        object? argument = json.GetArrayLength() < 3 ? null : json[2].ValueKind switch
        {
            JsonValueKind.String => json[2].GetString(),
            JsonValueKind.Number => json[2].TryGetInt32(out var whole) ? whole : json[2].GetSingle(),
            _ => null,
        };
        return new ClipEvent(json[0].GetSingle(), json[1].GetString()!, argument);
    }
}
