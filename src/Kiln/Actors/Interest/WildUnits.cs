namespace zr;

/// <summary>The records of one kind of unit: those in view, and those that have left it, which are kept for their briefs.</summary>
internal sealed class WildUnits<TRecord, TBrief>
    where TRecord : WildAoiInfo<TBrief>, new()
    where TBrief : class
{
    private readonly Dictionary<uint, TRecord> _inView = [];
    private readonly Dictionary<uint, TRecord> _gone = [];

    public int Count => _inView.Count;

    public TRecord? Find(uint uuid) => _inView.GetValueOrDefault(uuid);

    /// <summary>The unit's own record if there is one, else that of any unit no longer in view, else a new one.</summary>
    public TRecord Take(uint uuid)
    {
        if (_inView.TryGetValue(uuid, out var record))
            return record;
        if (!_gone.Remove(uuid, out record))
            record = TakeAnyGone() ?? new TRecord();
        record.Reset(uuid);
        return _inView[uuid] = record;
    }

    public void Leave(uint uuid)
    {
        if (Find(uuid) is not { } record)
            return;
        record.HandleDisappear();
        _inView.Remove(uuid);
        _gone[uuid] = record;
    }

    public void Drop(uint uuid) => _inView.Remove(uuid);

    public void LeaveAll()
    {
        foreach (var record in _inView.Values.ToArray())
            record.HandleDisappear();
        Forget();
    }

    /// <summary>Drops all records, without affecting any actor.</summary>
    public void Forget()
    {
        _inView.Clear();
        _gone.Clear();
        WildAoiInfo<TBrief>.WaittingLookList.Clear();
    }

    private TRecord? TakeAnyGone()
    {
        foreach (var (uuid, record) in _gone)
        {
            _gone.Remove(uuid);
            return record;
        }

        return null;
    }
}
