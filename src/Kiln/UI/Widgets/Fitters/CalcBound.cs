using System.Numerics;
using Hearth;

/// <summary>A debugging aid: shows the box around its rectangle, and logs it each frame.</summary>
[ScriptVisible]
public class CalcBound : Behaviour
{
    [Stored] public SceneObject? m_BoxObect;

    protected override void OnUpdate()
    {
        if (!m_BoxObect.IsAlive() || Transform is not { Rect: { } rect, Parent: { } parent })
            return;
        var box = m_BoxObect.Transform;
        box.Position = Transform.Position;
        box.LocalScale = Vector3.Abs(parent.VectorToWorld(new Vector3(rect.Rect.Width, rect.Rect.Height, 0)));
        Log.Info($"{box.Position} {box.LocalScale}");
    }
}
