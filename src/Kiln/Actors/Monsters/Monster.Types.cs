using Hearth;
using zr;

/// <remarks>The enumerations of monsters, and the parameters for creating one.</remarks>
public partial class Monster
{
    /// <summary>Whether this client or the server controls a monster, and whether the monster was summoned.</summary>
    public enum MonsterType : byte { None, LocalMonster, RemoterMonster, SummonLocalMonster, SummonRemoteMonster }

    /// <summary>How a monster's position was chosen.</summary>
    public enum MonsterSpawnType : byte { ST_Normal, ST_Random }

    /// <summary>Rank of a monster.</summary>
    public enum QualityColor : byte { COMMON, ELITE, BOSS }

    /// <summary>Who summoned a monster. BE_SUMMON_BY_PLAYER means the local player, and BE_SUMMON_BY_ROBOT any other player.</summary>
    public enum BeSummonType : byte { NULL, BE_SUMMON_BY_MONSTER, BE_SUMMON_BY_PLAYER, BE_SUMMON_BY_ROBOT }

    /// <summary>What the actor manager knows about a monster besides its record.</summary>
    [ScriptVisible]
    public class CreateParam
    {
        public bool is_pet;
        public bool is_mercenary;
        public bool summon;

        /// <summary>The monster's summoner or owner.</summary>
        public UnitID? master;

        public float time;
        public MonsterType summonType;
        public bool hasAI;
        public bool summonByMonster;
    }
}
