using System.Numerics;
using Hearth;

/// <summary>Changes the scene's fog as the main camera moves from one marker to another; a third marker can have its own fog.</summary>
public class FogTransition : Behaviour
{
    [Stored] public SceneObject? StartPoint;
    [Stored] public float StartRadius;
    [Stored] public float StartFogMinDis;
    [Stored] public float StartFogMaxDis;
    [Stored] public SceneObject? SpecialPoint;
    [Stored] public float SpecialRadius;
    [Stored] public float SpecialFogMinDis;
    [Stored] public float SpecialFogMaxDis;
    [Stored] public SceneObject? EndPoint;
    [Stored] public float EndRadius;
    [Stored] public float EndFogMinDis;
    [Stored] public float EndFogMaxDis;
    [Stored] public Color StartColor;
    [Stored] public Color SpecialColor;
    [Stored] public Color EndColor;

    private Vector3 _start;
    private Vector3 _special;

    /// <summary>The blend runs from the edge of the start zone to that of the end zone.</summary>
    private (Vector3 From, Vector3 Way) _blend;

    private bool _isInSpecialZone;
    private bool _hasPlaces;

    /// <summary>Reads the markers' positions, once there is a main camera.</summary>
    public void Init()
    {
        if (_hasPlaces)
            return;
        if (!StartPoint.IsAlive() || !EndPoint.IsAlive())
        {
            Log.Error(StartPoint.IsAlive() ? "EndPoint is null" : "StartPoint is null");
            return;
        }
        _start = StartPoint.Transform.Position;
        if (SpecialPoint.IsAlive())
            _special = SpecialPoint.Transform.Position;
        var way = EndPoint.Transform.Position - _start;
        var direction = Vectors.Normalize(way);
        _blend = (_start + direction * StartRadius, way - direction * (StartRadius + EndRadius));
        _hasPlaces = Camera.Main is not null;
    }

    protected override void OnStart() => Init();

    protected override void OnUpdate()
    {
        if (Camera.Main is not { } camera || !StartPoint.IsAlive() || !EndPoint.IsAlive())
            return;
        Init();
        var place = camera.Transform.Position;
        var hasSpecial = SpecialPoint.IsAlive();
        if (hasSpecial)
            _isInSpecialZone = Vector3.Distance(place, _special) < SpecialRadius;
        else if (_isInSpecialZone)
            return;

        // All three radii are measured from the start marker here.
        var distance = Vector3.Distance(place, _start);
        if (_isInSpecialZone || (hasSpecial && distance >= StartRadius && distance < SpecialRadius))
            SetFog(SpecialColor, SpecialFogMinDis, SpecialFogMaxDis);
        else
            Blend(distance < StartRadius ? 0 : distance < EndRadius ? 1 : PartOfTheWay(place));
    }

    private static void SetFog(Color color, float start, float end)
    {
        var around = Application.Scenes.Active.Surroundings;
        (around.FogColor, around.FogStart, around.FogEnd) = (color, start, end);
    }

    private void Blend(float part) =>
        SetFog(Color.Lerp(StartColor, EndColor, part), float.Lerp(StartFogMinDis, EndFogMinDis, part),
            float.Lerp(StartFogMaxDis, EndFogMaxDis, part));

    /// <summary>Progress of the blend from 0 to 1; 0 if the path has no length.</summary>
    private float PartOfTheWay(Vector3 place)
    {
        var along = Vector3.Dot(place - _blend.From, _blend.Way);
        return along > 0 ? Math.Min(along / _blend.Way.LengthSquared(), 1) : 0;
    }
}
