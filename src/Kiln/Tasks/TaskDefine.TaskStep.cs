using Hearth;

namespace zr;

public partial class TaskDefine
{
    /// <summary>One thing to do. The goal decides which numbers are used.</summary>
    [ScriptVisible]
    public partial class TaskStep
    {
        public string Goal = "";

        /// <summary>Progress at which the step is done.</summary>
        public uint ExpectResult;

        public uint DialogId;

        /// <summary>The scene in which the step is done.</summary>
        public uint InstanceId;

        /// <summary>The dungeon that the player must enter or win.</summary>
        public uint InstanceId2;

        public uint NpcId;
        public uint MonsterId;
        public uint MonsterLevel;
        public uint GoodsId;
        public uint EquipColor;
        public uint EquipLvStep;
        public uint SecretAreaId;
        public uint EquipStrenghtLv;
        public uint GemType;
        public uint GemLv;
        public uint PetLv;
        public uint GrowType;
        public uint GrowLv;
        public uint StigmaId;
        public uint StigmaLv;
        public uint SysId;
        public ushort MinWorldBossSpecialMonId;
        public ushort MaxWorldBossSpecialMonId;
        public ushort InstanceLv;
        public byte WarTag;
        public ushort LightEquipLv;

        /// <summary>Key of the text that says what to do.</summary>
        public string? Description;

        /// <summary>The step's groups as they stand in the table, for goals that scripts handle.</summary>
        public List<string>? ServerParamStrings;

        public List<string>? ClientParamStrings;

        /// <summary>Where the player is led.</summary>
        public uint NavigationInstanceId;

        public uint NavigationTagId;

        public bool HasNavigationTag => NavigationInstanceId != 0 && NavigationTagId != 0;

        /// <summary>Whether the step's goods come from world bosses.</summary>
        public bool NeedsWorldBoss => MinWorldBossSpecialMonId != 0 && MaxWorldBossSpecialMonId != 0;

        /// <summary>Whether the step is done by beating beasts on field maps.</summary>
        public bool IsFight =>
            Goal is GameConst.GOAL_KILL_MON or GameConst.GOAL_KILL_GROUP_MON or GameConst.GOAL_KILL_COLLECT or GameConst.GOAL_COLLECT_GOODS;
    }
}
