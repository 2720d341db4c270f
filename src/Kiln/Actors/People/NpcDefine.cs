using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The definition of a person or thing on a map: a row of the npc table, shared and never changed.</summary>
[ScriptVisible]
public class NpcDefine
{
    /// <summary>Whether the person is lit like a figure or like the scenery.</summary>
    [ScriptVisible]
    public enum ELightMode
    {
        ROLE = 0,
        SCENE = 1,
    }

    /// <summary>What the person does for the player.</summary>
    [ScriptVisible]
    public enum EFunction
    {
        EMPTY = 0,
        TRANSFER = 1,
        EXCHANGE = 2,
        DIALOG = 3,
        EVENT = 4,
        INTERACTION = 5,
        ESCORT = 6,
    }

    /// <summary>The row's id, which level nodes call ExcelId.</summary>
    public uint NpcId;

    public uint ActorId;
    public string IdleAni = "";
    public ELightMode LightMode;

    /// <summary>Distance within which the player touches the person.</summary>
    public float Radius;

    public string ConstTitle = "";
    public string ConstText = "";

    /// <summary>Caption and sprite, both of the person's button and of the progress bar.</summary>
    public string ConstBtnText = "";

    public string ConstBtnPic = "";
    public EFunction Function;
    public List<string> FunctionParams = [];
    public List<uint> VoiceIds = [];
    public string CreateAni = "";
    public string DelAni = "";
    public string RelaxAni = "";

    /// <summary>Seconds from one relaxing animation to the next; 0 for none.</summary>
    public float RelaxIntervalTime;

    /// <summary>Where the thing goes and faces after it has been used; zero for no change.</summary>
    public Vector3 PosAfterInteraction;

    public Vector3 OriAfterInteraction;
    public string IdleAfterInteraction = "";

    /// <summary>Whether the person activates triggers.</summary>
    public bool CollisionCheck;

    /// <summary>A parameter of the function; empty if the table has none.</summary>
    public string GetParam(int index) => index >= 0 && index < FunctionParams.Count ? FunctionParams[index] : "";

    /// <summary>Reads a row; null if it names no known function.</summary>
    internal static NpcDefine? Read(uint excelId, Dictionary<string, string> row)
    {
        if (!Enum.TryParse<EFunction>(Cell("function"), out var function) || !Enum.IsDefined(function))
            return null;

        var define = new NpcDefine
        {
            NpcId = excelId,
            ActorId = DBTextResource.ParseUI(Cell("actor_id")),
            IdleAni = Cell("idle_ani"),
            LightMode = (ELightMode)DBTextResource.ParseUI(Cell("light_mode")),
            Radius = DBTextResource.ParseF_s(Cell("radius"), 0),
            ConstTitle = Cell("const_title"),
            ConstText = Cell("const_text"),
            ConstBtnText = Cell("const_btn_text"),
            ConstBtnPic = Cell("const_btn_pic"),
            Function = function,
            VoiceIds = DBTextResource.ParseArrayUint(Cell("voice"), ",", true),
            CreateAni = Cell("create_ani"),
            DelAni = Cell("del_ani"),
            RelaxAni = Cell("relax_ani"),
            RelaxIntervalTime = DBTextResource.ParseF_s(Cell("relax_interval_time"), 0),
            PosAfterInteraction = DBTextResource.ParseVector3(Cell("pos_after_interaction")),
            OriAfterInteraction = DBTextResource.ParseVector3(Cell("ori_after_interaction")),
            IdleAfterInteraction = Cell("idle_after_interaction"),
            CollisionCheck = Cell("collision_check") == "1",
        };
        while (row.TryGetValue($"param{define.FunctionParams.Count + 1}", out var parameter))
            define.FunctionParams.Add(parameter);
        return define;

        string Cell(string column) => row.GetValueOrDefault(column, "");
    }
}
