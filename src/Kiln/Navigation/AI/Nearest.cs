using System.Numerics;

/// <summary>Keeps the nearest candidate offered, measured on the ground plane.</summary>
internal struct Nearest<T>(Vector3 center) where T : class
{
    private float _distanceSquared = float.MaxValue;

    public T? Found { get; private set; }

    public readonly T? Within(float range) => _distanceSquared > range * range ? null : Found;

    /// <summary>Call it before a costly test of a candidate.</summary>
    public readonly bool IsNearer(Vector3 position) => AIHelper.DistanceSquare(center, position) < _distanceSquared;

    public void Offer(T candidate, Vector3 position, bool winsTie = false)
    {
        var distance = AIHelper.DistanceSquare(center, position);
        if (distance < _distanceSquared || (winsTie && distance == _distanceSquared))
            (Found, _distanceSquared) = (candidate, distance);
    }
}
