using Hearth;

/// <summary>Keeps name plates from lying over each other: of two, the nearer one is shown.</summary>
/// <remarks>It decides a few times a second. A hidden name comes back only when it has some room to spare, so that none flickers.</remarks>
internal sealed class PlateOrder
{
    /// <summary>Seconds from one decision to the next.</summary>
    private const float Gap = 0.2f;

    /// <summary>In units of the interface.</summary>
    private const float RoomToSpare = 6;

    private static readonly Comparison<UI3DText> _byRank = (a, b) => a.Rank.CompareTo(b.Rank);

    private readonly List<UI3DText> _plates = [];
    private readonly List<Rect> _taken = [];
    private float _next;

    public void Add(UI3DText plate) => _plates.Add(plate);

    public void Remove(UI3DText plate) => _plates.Remove(plate);

    public void Update()
    {
        if (Application.Clock.Time < _next)
            return;
        _next = Application.Clock.Time + Gap;
        _taken.Clear();
        foreach (var plate in _plates)
        {
            // Those behind others have not been placed since the last decision.
            plate.UpdatePosition();
            plate.DecideRank();
        }
        _plates.Sort(_byRank);
        foreach (var plate in _plates)
        {
            if (!plate.IsUsable || plate.Area is not { Width: > 0 } area)
                continue;
            plate.IsBehindName = plate.Rank > 0 && IsTaken(plate.IsBehindName ? area.Grown(RoomToSpare) : area);
            if (!plate.IsBehindName)
                _taken.Add(area);
        }
    }

    private bool IsTaken(Rect area)
    {
        foreach (var other in _taken)
            if (other.Overlaps(area))
                return true;
        return false;
    }
}
