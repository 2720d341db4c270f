using Hearth;

/// <summary>Base of the clips that change the game's speed, and show or hide two buttons. The end of the cut-scene restores the speed.</summary>
public abstract class TimeScaleBehaviour : ClipBehaviour
{
    protected const bool Left = true;
    protected const bool Right = false;

    public override void OnDestroyed() => Application.Clock.Scale = 1;

    protected static void ShowButton(bool side, bool isShown) =>
        AssemblyBridge.Instance.ComponentEmployer?.SendMessageToTimeLineManeger(side, isShown);

    protected static void AskFor(bool side, float timeScale)
    {
        ShowButton(side, true);
        ShowButton(!side, false);
        Application.Clock.Scale = timeScale;
    }
}

/// <summary>Slows time and shows the left button.</summary>
public class SlowDownTimeScaleLeftBtnAsset : ClipAsset
{
    [Stored] public float Timescale = 0.3f;

    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) =>
        new SlowDownTimeScaleLeftBtnBehaviour { Timescale = Timescale };
}

/// <inheritdoc cref="SlowDownTimeScaleLeftBtnAsset"/>
public class SlowDownTimeScaleLeftBtnBehaviour : TimeScaleBehaviour
{
    public float Timescale = 0.3f;

    public override void OnStarted() => AskFor(Left, Timescale);
}

/// <summary>Slows time and shows the right button.</summary>
public class SlowDownTimeScaleRightBtnAsset : ClipAsset
{
    [Stored] public float Timescale = 0.3f;

    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) =>
        new SlowDownTimeScaleRightBtnBehaviour { Timescale = Timescale };
}

/// <inheritdoc cref="SlowDownTimeScaleRightBtnAsset"/>
public class SlowDownTimeScaleRightBtnBehaviour : TimeScaleBehaviour
{
    public float Timescale = 0.3f;

    public override void OnStarted() => AskFor(Right, Timescale);
}

/// <summary>Restores normal speed and hides the left and the right button.</summary>
public class RecoveryTimeScaleAsset : ClipAsset
{
    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) => new RecoveryTimeScaleBehaviour();
}

/// <inheritdoc cref="RecoveryTimeScaleAsset"/>
public class RecoveryTimeScaleBehaviour : TimeScaleBehaviour
{
    public override void OnStarted()
    {
        ShowButton(Right, false);
        ShowButton(Left, false);
        Application.Clock.Scale = 1;
    }
}
