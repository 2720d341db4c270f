using System.Text.Json.Nodes;
using Hearth;

namespace Packer.Templates;

/// <summary>Finds buttons that no finger can hit, and those that no script can find.</summary>
internal static class ButtonCheck
{
    /// <remarks>A button whose own picture takes no hits is only there to be seen.</remarks>
    public static bool LacksHitArea(JsonObject node) => IsButton(node) && !Has(node, IsGraphic) && !ChildrenTakeHits(node);

    /// <summary>Names that several buttons side by side have. Scripts find only the first of them.</summary>
    public static IEnumerable<string> SharedNames(JsonObject parent) =>
        from child in parent["children"]?.AsArray() ?? []
        where child["name"] is not null && IsButton(child.AsObject())
        group child by (string)child["name"]! into buttons
        where buttons.Count() > 1
        select buttons.Key;

    private static bool IsButton(JsonObject node) =>
        Has(node, type => type.IsAssignableTo(typeof(Selectable)) && type.IsAssignableTo(typeof(IPointerClickHandler)));

    private static bool ChildrenTakeHits(JsonObject node) => node["children"]?.AsArray().Any(child => TakesHits(child!.AsObject())) == true;

    private static bool TakesHits(JsonObject node) =>
        Has(node, IsGraphic, fields => (bool?)fields[nameof(Graphic.RaycastTarget)] != false) || ChildrenTakeHits(node);

    private static bool IsGraphic(Type type) => type.IsAssignableTo(typeof(Graphic));

    private static bool Has(JsonObject node, Predicate<Type> isWanted, Predicate<JsonObject>? isOn = null) => node.Any(part =>
        part.Value is JsonObject fields && ClassRegistry.Find(part.Key.Split(" #")[0]) is { } type && isWanted(type)
            && isOn?.Invoke(fields) != false);
}
