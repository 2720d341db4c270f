namespace Packer.Models;

/// <summary>Models: "Warden.glb", or a recipe of the workshop, becomes "Warden.model", which templates use.</summary>
/// <remarks>Below "Assets", a model without a hand-written "Warden.template.json" also becomes the template "Warden.template".</remarks>
public sealed class ModelKind : ContentKind
{
    private ModelSources? _models;

    public override int Turn => 1;

    public override IEnumerable<PackUnit> FindUnits(ContentFolder content)
    {
        _models = content.Names.Models;
        return _models.Paths.Select(path =>
        {
            var template = Path.ChangeExtension(path, ".template");
            // Built-in resources lose their endings, so there the template would take the model's file.
            var plain = !content.Files.Contains(template + ".json") && !path.StartsWith(ContentFolder.Resources + "/", StringComparison.Ordinal);
            return new PackUnit(path, [_models.SourceOf(path)], plain ? template : "");
        });
    }

    public override void Build(PackUnit unit, PackOutput output)
    {
        var model = _models!.Get(unit.Name);
        output.AddBundle(unit.Name, [.. model.Members()]);
        if (unit.Extra.Length > 0)
            output.AddBundle(unit.Extra, model.Template());
    }
}
