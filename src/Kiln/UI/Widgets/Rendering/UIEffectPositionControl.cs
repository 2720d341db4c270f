using System.Numerics;
using Hearth;

/// <summary>Keeps an effect far away until it is clipped, so that it never appears outside its window.</summary>
[ScriptVisible]
public class UIEffectPositionControl : Behaviour
{
    [Stored] public Vector3 m_ScreenPos;
    [Stored] public Vector3 m_OutsideScreenPos = new(-100000, 0, 0);

    public bool isSuccessAvoid { get; private set; }

    public void EffectRootMoveOutsideScreen() => Transform.LocalPosition = m_OutsideScreenPos;

    public void EffectRootMoveScreen()
    {
        isSuccessAvoid = true;
        Transform.LocalPosition = m_ScreenPos;
    }

    protected override void OnStart()
    {
        if (!isSuccessAvoid)
            EffectRootMoveOutsideScreen();
    }
}
