/*
 * Answers false whenever asked whether wedding food or boxes can be collected; its methods do
 * nothing.
 */
using Hearth;

namespace zr;

/// <summary>Marriages and weddings. Not built yet.</summary>
[ScriptVisible]
public class MarryManager : Singleton<MarryManager>
{
    public bool WeddingFoodsCanBeCollected => false;

    public bool WeddingBoxCanBeCollected => false;

    public void RegisterAllMessage()
    {
    }

    public void Reset()
    {
    }
}
