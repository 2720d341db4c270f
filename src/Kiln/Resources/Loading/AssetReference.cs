using Hearth;

/// <summary>Keeps assets referenced while its object lives.</summary>
public class AssetReference : Behaviour
{
    [Stored] public EngineObject[] ReferenceAssets = [];
}
