using Hearth;

/// <summary>Keeps its object facing a target, or else the main camera at the time of its creation.</summary>
public class LookAtCamera : Behaviour
{
    [Stored] public Transform? TargetTrans;

    protected override void OnCreated()
    {
        if (!TargetTrans.IsAlive())
            TargetTrans = Camera.Main?.Transform;
    }

    protected override void OnUpdate()
    {
        if (TargetTrans.IsAlive())
            Transform.LookAt(TargetTrans.Position);
    }
}
