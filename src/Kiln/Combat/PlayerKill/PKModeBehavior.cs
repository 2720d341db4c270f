using Hearth;

namespace zr;

/// <summary>A player's PvP mode.</summary>
[ScriptVisible]
public class PKModeBehavior : IActorBehavior
{
    /// <summary>The state bits that show another player's mode; the first bit set counts.</summary>
    private static readonly (ulong Bit, uint Mode)[] _modeBits =
    [
        (0x01, GameConst.PK_MODE_FRIENDLY),
        (0x02, GameConst.PK_MODE_KILLER),
        (0x04, GameConst.PK_MODE_DEFEND),
        (0x20, GameConst.PK_MODE_ATTACK),
        (0x40, GameConst.PK_MODE_SERVER),
    ];

    private uint _mode = GameConst.PK_MODE_PEACE;

    public PKModeBehavior(Actor owner) : base(owner) => UpdatePKMode(owner.BitStates);

    public uint PkModeType
    {
        get => _mode;
        set => SetPKMode(value);
    }

    /// <summary>Sets the mode from the state bits; the local player always takes the manager's mode.</summary>
    public void UpdatePKMode(ulong bitStates) => SetPKMode(mOwner is { IsLocalPlayer: true } ? PKModeManagerEx.Instance.PKMode : ModeOf(bitStates));

    public void SetPKMode(uint new_pk_mode)
    {
        if (_mode == new_pk_mode)
            return;

        _mode = new_pk_mode;
        if (mOwner is not { IsLocalPlayer: true })
            return;
        PKModeManagerEx.Instance.UpdatePkMode(_mode);
        PKModeManagerEx.Instance.UpdatePKIcons();
        ClientEventMgr.Fire(ClientEvent.CE_CHANGE_LOCALPLAYER_PKMODE);
    }

    private static uint ModeOf(ulong bitStates)
    {
        foreach (var (bit, mode) in _modeBits)
        {
            if ((bitStates & bit) != 0)
                return mode;
        }
        return GameConst.PK_MODE_PEACE;
    }
}
