using Hearth;
using zr;

/// <remarks>The enumerations of monsters, and the parameters for creating one.</remarks>
public partial class Monster
{
    /// <summary>Who decides what a monster does: nobody, the server, or this client for its player's summons.</summary>
    public enum MonsterType : byte { None, LocalMonster, RemoterMonster, SummonLocalMonster, SummonRemoteMonster }

    /// <summary>How its position was chosen.</summary>
    public enum MonsterSpawnType : byte { ST_Normal, ST_Random }

    /// <summary>Rank of a monster.</summary>
    public enum QualityColor : byte { COMMON, ELITE, BOSS }

    /// <summary>Who summoned it; the player is the local one, and all others count as robots.</summary>
    public enum BeSummonType : byte { NULL, BE_SUMMON_BY_MONSTER, BE_SUMMON_BY_PLAYER, BE_SUMMON_BY_ROBOT }

    /// <summary>The registry's information about a monster besides its record.</summary>
    [ScriptVisible]
    public class CreateParam
    {
        public bool is_pet;
        public bool is_mercenary;
        public bool summon;

        /// <summary>Its summoner or owner.</summary>
        public UnitID? master;

        public float time;
        public MonsterType summonType;
        public bool hasAI;
        public bool summonByMonster;
    }
}
