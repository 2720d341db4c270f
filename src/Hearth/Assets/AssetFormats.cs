/*
 * Creates one instance of each concrete format class by reflection, for lookup by kind.
 */
using System.Reflection;

namespace Hearth;

/// <summary>All asset formats of the engine, by kind.</summary>
internal static class AssetFormats
{
    /// <summary>
    /// Throws if two formats share a kind or one lacks a parameterless constructor.
    /// </summary>
    private static readonly Dictionary<AssetKind, IAssetFormat> _formats = Assembly.GetExecutingAssembly().GetTypes()
        .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IAssetFormat)))
        .Select(type => (IAssetFormat)Activator.CreateInstance(type, nonPublic: true)!)
        .ToDictionary(format => format.Kind);

    /// <summary>
    /// Null for an unregistered kind, which makes AssetSlot.Fits reject the member.
    /// </summary>
    public static IAssetFormat? Find(AssetKind kind) => _formats.GetValueOrDefault(kind);
}
