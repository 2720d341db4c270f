using Hearth;

/// <summary>Switches a <see cref="FogTransition"/> of the scene; the end of the cut-scene does not undo it.</summary>
public class EnableFogTransitionPlayableAsset : ClipAsset
{
    [Stored] public bool Enabled;

    /// <summary>Name of the active object with the transition.</summary>
    [Stored] public override string Name { get; set; } = "";

    public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) =>
        new EnableFogTransitionPlayableBehaviour { Name = Name, Enabled = Enabled };
}

/// <inheritdoc cref="EnableFogTransitionPlayableAsset"/>
public class EnableFogTransitionPlayableBehaviour : ClipBehaviour
{
    public string Name = "";
    public bool Enabled;

    public override void OnStarted()
    {
        if (SceneObject.Find(Name) is not { } found)
            Log.Error("Enable FogTransition error, can not find SceneObject: " + Name);
        else if (found.GetComponent<FogTransition>() is not { } fog)
            Log.Error("Enable FogTransition error, can not find FogTransition component: " + Name);
        else
            fog.Enabled = Enabled;
    }
}
