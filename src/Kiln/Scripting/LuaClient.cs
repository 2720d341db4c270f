using System.Collections;
using Hearth;

/// <summary>Loads the script archives and starts the scripts.</summary>
public partial class LuaClient : Behaviour
{
    public IEnumerator InitRoutine()
    {
        yield break;
    }
}
