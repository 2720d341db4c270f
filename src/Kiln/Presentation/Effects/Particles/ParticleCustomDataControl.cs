using Hearth;

/// <summary>Writes one value into the custom data of several particle systems.</summary>
[ScriptVisible]
public class ParticleCustomDataControl : Behaviour
{
    [Stored] public List<ParticleSystem?>? Components;

    /// <param name="index">Component of the data, 0 to 3.</param>
    public void SetCustomDataValue(float value, int index)
    {
        foreach (var system in Components ?? [])
        {
            if (!system.IsAlive())
                continue;
            var data = system.CustomData;
            data[index] = value;
            system.CustomData = data;
        }
    }
}
