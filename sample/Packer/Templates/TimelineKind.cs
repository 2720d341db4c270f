/*
 * Spreads the tracks before links are visited, so that each copy is visited with its own single
 * name, then wraps the timeline in an object keyed by its class name.
 */
using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Templates;

/// <summary>Timelines. A track with a list of names becomes one track for each name.</summary>
public sealed class TimelineKind : JsonKind
{
    protected override string[] Endings => [".timeline"];

    private protected override AssetKind Member => AssetKind.Data;

    private protected override JsonObject Resolve(JsonObject json, LinkResolver links)
    {
        json[nameof(Timeline.Tracks)] = new JsonArray([.. (json[nameof(Timeline.Tracks)]?.AsArray() ?? []).SelectMany(Spread)]);
        links.VisitClass(nameof(Timeline), json, "the timeline");
        return new JsonObject { [nameof(Timeline)] = json };
    }

    private static IEnumerable<JsonNode> Spread(JsonNode? track)
    {
        if (track is not JsonObject { Count: 1 } one)
            throw new PackMistake("a track is written { \"Class\": { fields } }");
        // A track without a list of names stays one track; it is cloned because a node that still
        // has a parent cannot join the new array.
        if (one[0]?[nameof(TimelineTrack.Name)] is not JsonArray names)
            return [one.DeepClone()];
        // Names ["A", "B"] give two tracks that differ only in their name; an empty list gives
        // none.
        return names.Select(name =>
        {
            var copy = one.DeepClone().AsObject();
            copy[0]![nameof(TimelineTrack.Name)] = (string?)name;
            return copy;
        });
    }
}
