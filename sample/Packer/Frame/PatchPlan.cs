using System.Text.Json;

namespace Packer;

/// <summary>How players receive the world: as "patches.json" describes, or as single bundles if there is no such file.</summary>
/// <remarks>{ "basePacks": true, "patches": [{ "id": 2, "needs": [1], "assets": ["Assets/Res/Hill/"] }] }</remarks>
public sealed class PatchPlan
{
    public const string FileName = "patches.json";

    private static readonly JsonSerializerOptions _options = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    /// <summary>A patch that players fetch only when they need it, always in packs.</summary>
    /// <param name="Id">From 1 up; 0 is the base that everybody needs.</param>
    /// <param name="Needs">Other patches that this one requires.</param>
    /// <param name="Assets">Prefixes of asset paths.</param>
    public sealed record OnDemand(int Id, int[]? Needs, string[] Assets);

    /// <summary>Whether the base comes in packs as well, as in some regions.</summary>
    public bool BasePacks { get; set; }

    public List<OnDemand> Patches { get; set; } = [];

    /// <summary>Text of the plan, to notice changes.</summary>
    public string Stamp { get; private set; } = "";

    public static PatchPlan Read(string contentFolder)
    {
        var path = Path.Join(contentFolder, FileName);
        if (!File.Exists(path))
            return new PatchPlan();
        var text = File.ReadAllText(path);
        try
        {
            var plan = JsonSerializer.Deserialize<PatchPlan>(text, _options)!;
            plan.Stamp = text;
            return plan;
        }
        catch (JsonException failure)
        {
            throw new PackMistake($"{FileName}: {failure.Message}");
        }
    }

    public int PatchOf(string assetPath) =>
        Patches.Find(patch => patch.Assets.Any(start => assetPath.StartsWith(start, StringComparison.Ordinal)))?.Id ?? 0;
}
