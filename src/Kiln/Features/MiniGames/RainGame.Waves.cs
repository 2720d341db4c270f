using Hearth;

/// <summary>Decides when and where something drops.</summary>
public partial class RainGame
{
    /// <summary>Minimum seconds between two drops in one column.</summary>
    private const float ColumnRest = 0.5f;

    /// <summary>Limits of the wait for the next drop, as shares of the time left for each drop. The last drop must not miss its wave.</summary>
    private const float LeastWait = 0.1f, MostWait = 1, MostWaitForLast = 0.8f;

    private readonly List<ColumnData> _columns = [];
    private readonly List<ColumnData> _candidates = [];
    private readonly DropInfo[] _kinds = [new(DropType.BIG_PACKED, 20, 24), new(DropType.SMALL_PACKED, 45, 54), new(DropType.GLUE_PACKED, 45, 54)];

    /// <summary>Seconds since the wave began.</summary>
    private float _elapsed;

    /// <summary>The things that can drop in the mini game.</summary>
    public enum DropType
    {
        GLUE_PACKED = 1,
        SMALL_PACKED,
        BIG_PACKED,
    }

    /// <summary>A column in which things drop.</summary>
    public sealed class ColumnData
    {
        /// <summary>Number of drops that are falling or bursting in the column.</summary>
        public int num;

        public float posX;

        /// <summary>Real time of the column's last drop.</summary>
        public float lastTime;
    }

    /// <summary>What a wave holds of one type.</summary>
    public sealed record DropInfo(DropType Type, int LeastInWave, int MostInWave)
    {
        public int waveDropNum;
        public int hadDropNum;

        /// <summary>In seconds after the wave's start.</summary>
        public float nextDropTime;
    }

    private void StartWave()
    {
        _elapsed = 0;
        foreach (var kind in _kinds)
        {
            (kind.waveDropNum, kind.hadDropNum) = (Application.Random.Range(kind.LeastInWave, kind.MostInWave + 1), 0);
            PlanNext(kind);
        }
    }

    private void PlanNext(DropInfo kind)
    {
        var left = kind.waveDropNum - kind.hadDropNum;
        kind.nextDropTime = left < 1
            ? WAVE_TIME
            : _elapsed + Application.Random.Range(LeastWait, left == 1 ? MostWaitForLast : MostWait) * (WAVE_TIME - _elapsed) / left;
    }

    private void AdvanceWave()
    {
        _elapsed += Application.Clock.Delta;
        if (_elapsed >= WAVE_TIME + WAVE_INTERVAL)
            StartWave();
        else if (_elapsed < WAVE_TIME)
            DropWhatIsDue();
    }

    /// <summary>A type that finds no column tries again in the next frame.</summary>
    private void DropWhatIsDue()
    {
        foreach (var kind in _kinds)
        {
            if (kind.nextDropTime >= _elapsed || ChooseColumn() is not { } column)
                continue;
            kind.hadDropNum++;
            Drop(kind.Type, column);
            PlanNext(kind);
        }
    }

    /// <summary>A random rested column among the emptiest; null if there is none.</summary>
    private ColumnData? ChooseColumn()
    {
        var least = int.MaxValue;
        foreach (var column in _columns)
            least = Math.Min(least, column.num);

        _candidates.Clear();
        foreach (var column in _columns)
        {
            if (column.num == least && Now - column.lastTime > ColumnRest)
                _candidates.Add(column);
        }

        return _candidates.Count == 0 ? null : _candidates[Application.Random.Range(0, _candidates.Count)];
    }
}
