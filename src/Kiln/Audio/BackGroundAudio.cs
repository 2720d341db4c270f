using Hearth;

namespace zr;

/// <summary>The sources of the scene's and the fight's music. Not built yet.</summary>
public partial class BackGroundAudio : Behaviour
{
    public void Init()
    {
    }
}
