using Hearth;

/// <summary>Keeps its object turned towards a target: without one, towards the main camera that there is at its creation.</summary>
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
