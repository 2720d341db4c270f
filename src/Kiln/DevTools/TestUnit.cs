using System.Collections;
using Hearth;

namespace zr;

/// <summary>Holds the switch for the server's shapes, and adds test buffs when a key is released.</summary>
public class TestUnit : Singleton<TestUnit>
{
    private const float BuffSeconds = 3;
    private const uint FirstBuff = 20500, RemovedBuff = 20505;

    private static readonly uint[] _laterBuffs = [29203, FirstBuff, 20503, RemovedBuff, 20507, 20508];

    static TestUnit() => Kiln.Singletons.Register(() => DisplayDebugDraw = false);

    /// <summary>Whether the shapes that <see cref="DebugServer"/> receives are drawn.</summary>
    public static bool DisplayDebugDraw { get; set; }

    /// <summary>P switches the shapes, Y adds the buffs.</summary>
    public void Update()
    {
        var input = Application.Input;
        if (input.KeyWentUp(KeyCode.P))
            DisplayDebugDraw = !DisplayDebugDraw;
        else if (input.KeyWentUp(KeyCode.Y) && !input.KeyWentUp(KeyCode.R))
            MainGame.HeartBehavior!.StartRoutine(AddBuff());
    }

    public IEnumerator AddBuff()
    {
        yield return null;
        if (Game.Instance.GetLocalPlayer() is not { } player)
            yield break;

        player.BuffCtrl?.AddBuff(FirstBuff, BuffSeconds);
        yield return new WaitForSeconds(2);
        if (player.IsDestroy)
            yield break;

        foreach (var buff in _laterBuffs)
            player.BuffCtrl?.AddBuff(buff, BuffSeconds);
        yield return new WaitForSeconds(0.2f);
        player.BuffCtrl?.DelBuff(RemovedBuff);
    }
}
