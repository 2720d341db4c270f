/*
 * Packs each ".json" file below one folder, templates excepted, into a bundle named by the file's
 * full path, with its bytes unchanged once they have parsed as a JSON object.
 */
using System.Text;
using Hearth;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Packer.Kinds;

/// <summary>Behaviour trees of people and beasts: JSON that the game reads as text, under its full file name.</summary>
public sealed class BehaviourTreeKind : ContentKind
{
    private const string Folder = "Assets/Res/AI/";

    public static IEnumerable<string> FindSources(ContentFolder content) => content
        .FindAssets(".json")
        .Where(file => file.StartsWith(Folder, StringComparison.Ordinal) && !file.EndsWith(".template.json", StringComparison.Ordinal));

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content) =>
        FindSources(content).Select(file => new PackUnit(file, [content.FullPath(file)]));

    public override void Build(PackUnit unit, PackOutput output)
    {
        var bytes = File.ReadAllBytes(unit.Sources[0]);
        try
        {
            // The parsed object is dropped, since the call only proves the syntax. A broken file,
            // or one whose root is an array, ends as a PackMistake here.
            JObject.Parse(Encoding.UTF8.GetString(bytes));
        }
        catch (JsonException e)
        {
            throw new PackMistake(e.Message);
        }

        output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Text, bytes));
    }
}
