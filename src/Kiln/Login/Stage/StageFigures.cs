using System.Numerics;
using Hearth;
using zr;

/// <summary>Helpers for the figures on the stages where roles are chosen and created.</summary>
internal static class StageFigures
{
    public const string Facing = "loadidle_front";

    /// <summary>Flag with which a frozen actor still animates. Such a freeze ends with the actor's next update.</summary>
    public const uint OnlyAnimation = 2;

    /// <summary>Where figures are created, out of sight.</summary>
    public static readonly Vector3 FarPosition = new(10000, 0, 0);

    public static void Show(Actor? figure, bool shown) => figure?.mVisibleCtrl?.SetActorVisible(shown, VisiblePriority.EXCEPT);

    public static void PutUnder(Actor figure, Transform anchor)
    {
        if (figure.GetModelParent()?.Transform is not { } place)
            return;
        place.SetParent(anchor);
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        figure.mAvatarCtrl?.SetLayer(Layers.UIPreview);
    }

    public static (List<uint> Models, List<uint> Fashions) Split(List<uint> shows)
    {
        List<uint> models = [], fashions = [];
        ActorHelper.GetModelFashionList(shows, models, fashions);
        return (models, fashions);
    }

    /// <summary>Destroys the figures and empties the pools, which would keep the models for a world that does not need them.</summary>
    public static void Destroy(IEnumerable<Actor?> figures)
    {
        foreach (var figure in figures)
            ActorManager.Instance?.DestroyActor(figure?.UID);
        ObjCachePoolMgr.Instance?.OnDestroyScene(true);
    }
}
