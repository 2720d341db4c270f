namespace Hearth;

/// <summary>Mixes all sources by real time, also when nobody hears them.</summary>
internal sealed partial class AudioSystem
{
    public void Advance(float realSeconds)
    {
    }
}
