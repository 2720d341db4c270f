using System.Text;
using zr;

namespace Packer;

/// <summary>Gives each unit a text that changes when its sources, or the code that builds content, have changed.</summary>
internal sealed class UnitStamps
{
    /// <summary>One type of each assembly that has a say in what is packed.</summary>
    private static readonly Type[] _makers = [typeof(UnitStamps), typeof(Hearth.BundleFormat), typeof(Workshop.IRecipeBook), typeof(CommonTool)];

    private readonly string _code = string.Join('|', _makers.Select(type => type.Module.ModuleVersionId));

    public string Of(PackUnit unit)
    {
        var text = new StringBuilder(_code).Append(unit.Extra);
        foreach (var source in unit.Sources)
        {
            var file = new FileInfo(source);
            text.Append('|').Append(source).Append('|').Append(file.Exists ? $"{file.Length}|{file.LastWriteTimeUtc.Ticks}" : "none");
        }
        return CommonTool.GetMD5(text.ToString());
    }
}
