/*
 * Turns an animator's JSON into AnimatorStates: each clip reference that resolves becomes a state,
 * in the listed order, with its speed parameter looked up by clip name. If the default is absent
 * or matches no state, the first state takes its place.
 */
using System.Text.Json;

namespace Hearth;

/// <summary>Reads animators from bundles. Every state is named after its clip.</summary>
/// <remarks>{ "clips": [references], "default": name, "parameters": { name: number }, "speeds": { state: parameter } }</remarks>
internal sealed class AnimatorStatesFormat : JsonFormat<AnimatorStates>
{
    public override AssetKind Kind => AssetKind.Animator;

    protected override AnimatorStates Create(JsonDocument decoded, IAssetReferences references)
    {
        using (decoded)
        {
            var json = decoded.RootElement;
            var speeds = json.TryGetProperty("speeds", out var named) ? named : default;
            var states = new List<AnimatorState>();
            foreach (var reference in json.GetProperty("clips").EnumerateArray())
            {
                // A reference that finds no clip is skipped, so the animator lacks that state.
                if (references.Find<AnimationClip>(reference.GetString()!) is { } clip)
                    states.Add(new AnimatorState(clip.Name, clip, SpeedOf(speeds, clip.Name)));
            }
            var parameters = json.TryGetProperty("parameters", out var numbers)
                ? numbers.EnumerateObject().ToDictionary(entry => entry.Name, entry => entry.Value.GetSingle())
                : null;
            return new AnimatorStates(states, json.TryGetProperty("default", out var name) ? name.GetString() : null, parameters);
        }
    }

    /// <summary>
    /// Without "speeds" the element is undefined and TryGetProperty would throw, hence the test of
    /// its kind. An empty result makes the state play at factor 1.
    /// </summary>
    private static string SpeedOf(JsonElement speeds, string state) =>
        speeds.ValueKind == JsonValueKind.Object && speeds.TryGetProperty(state, out var parameter) ? parameter.GetString()! : "";
}
