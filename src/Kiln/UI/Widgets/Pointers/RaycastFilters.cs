using System.Numerics;
using Hearth;

/// <summary>Takes presses only within a circle around its pivot.</summary>
[ScriptVisible]
public class CircleRaycastFilter : Behaviour, IRaycastFilter
{
    [Stored] public float Radius = 1;

    public bool AcceptsPoint(Vector2 screenPoint, Camera? camera) =>
        Transform.Rect is { } rect && rect.ScreenToLocal(screenPoint, camera, out var point) && point.Length() <= Radius;
}

/// <summary>Lets all presses pass through to objects behind.</summary>
[ScriptVisible]
public class IgnoreClickEvent : Behaviour, IRaycastFilter
{
    public bool AcceptsPoint(Vector2 screenPoint, Camera? camera) => false;
}
