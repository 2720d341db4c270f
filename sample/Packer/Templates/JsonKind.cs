using System.Text;
using System.Text.Json.Nodes;
using Hearth;
using Packer.Kinds;

namespace Packer.Templates;

/// <summary>Base of the kinds that are written as JSON with short names, which it replaces with full ones.</summary>
public abstract class JsonKind : FileKind
{
    private ContentNames? _names;

    private protected abstract AssetKind Member { get; }

    private protected ContentNames Names => _names!;

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        _names = content.Names;
        return base.FindUnits(content)
            .Select(unit => new PackUnit(unit.Name, TemplateTree.SourcesOf(unit.Sources[0], _names), _names.Stamp));
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        var links = new LinkResolver(Names);
        var json = TryResolve(unit, links);
        foreach (var warning in links.Warnings)
            output.Warn($"{unit.Name}: {warning}");
        var others = TakeMembers(json);
        output.AddBundle(
            unit.Name,
            [new BundleMember(Bundle.MainMember, Member, ToBytes(json)) { References = links.References }, .. others]);
    }

    /// <summary>Takes out the data assets beside the main one: "members": { "name": { "Class": { fields } } }.</summary>
    private static BundleMember[] TakeMembers(JsonObject json)
    {
        var members = json["members"]?.AsObject();
        json.Remove("members");
        return [.. (members ?? []).Select(member => new BundleMember(member.Key, AssetKind.Data, ToBytes(member.Value!)))];
    }

    private static byte[] ToBytes(JsonNode json) => Encoding.UTF8.GetBytes(json.ToJsonString());

    /// <summary>Reports a value of the wrong shape, such as a list in place of an object, as a mistake in the source.</summary>
    private JsonObject TryResolve(PackUnit unit, LinkResolver links)
    {
        try
        {
            return Resolve(JsonSource.Read(unit.Sources[0]), links);
        }
        catch (Exception failure) when (failure is InvalidOperationException or FormatException)
        {
            throw new PackMistake(failure.Message);
        }
    }

    /// <summary>Turns the JSON into what the client reads.</summary>
    private protected abstract JsonObject Resolve(JsonObject json, LinkResolver links);
}
