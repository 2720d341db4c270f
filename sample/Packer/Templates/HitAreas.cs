using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Templates;

/// <summary>Finds buttons that no finger can hit, since nothing of them takes hits.</summary>
internal static class HitAreas
{
    /// <remarks>A button whose own picture takes no hits is only there to be seen.</remarks>
    public static bool IsMissing(JsonObject node) =>
        Has(node, type => type.IsAssignableTo(typeof(Selectable)) && type.IsAssignableTo(typeof(IPointerClickHandler)))
        && !Has(node, IsGraphic) && !ChildrenTakeHits(node);

    private static bool ChildrenTakeHits(JsonObject node) => node["children"]?.AsArray().Any(child => TakesHits(child!.AsObject())) == true;

    private static bool TakesHits(JsonObject node) =>
        Has(node, IsGraphic, fields => (bool?)fields[nameof(Graphic.RaycastTarget)] != false) || ChildrenTakeHits(node);

    private static bool IsGraphic(Type type) => type.IsAssignableTo(typeof(Graphic));

    private static bool Has(JsonObject node, Predicate<Type> isWanted, Predicate<JsonObject>? isOn = null) => node.Any(part =>
        part.Value is JsonObject fields && ClassRegistry.Find(part.Key.Split(" #")[0]) is { } type && isWanted(type) && isOn?.Invoke(fields) != false);
}
