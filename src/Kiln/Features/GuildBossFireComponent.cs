using Hearth;

/// <summary>Shows whether a fire of the guild boss burns. Not built yet.</summary>
public class GuildBossFireComponent : Behaviour
{
    public void Init(uint id)
    {
    }

    public void OnResLoaded()
    {
    }
}
