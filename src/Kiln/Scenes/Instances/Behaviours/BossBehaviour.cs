using Hearth;

namespace zr.instance_behaviour;

/// <summary>Follows the bosses of a map and whose kill they are. Not built yet.</summary>
[ScriptVisible]
public class BossBehaviour : Behaviour
{
    public bool IsAffiliation(Actor actor) => false;

    public bool IsAffiliation(uint uuid, uint teamId) => false;

    public bool IsAffiliation(uint boss, uint uuid, uint teamId) => false;
}
