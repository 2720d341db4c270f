using System.Diagnostics.CodeAnalysis;
using Hearth;

namespace zr;

/// <summary>An attribute, with the score and texts that the battle-power table gives for its value.</summary>
/// <remarks>Values change all the time, so each text is created only when it is read.</remarks>
[ScriptVisible]
public class DefaultActorAttribute : IActorAttribute
{
    private string? _nameShow;

    public DefaultActorAttribute(uint key, long ori_value, uint sort_id)
    {
        Id = key;
        Value = ori_value;
        SortId = sort_id;
    }

    public uint Id { get; set; }

    public long Value
    {
        get;
        set
        {
            field = value;
            Score = ScoreAt(Row?.equip_val);
            OrigName = ValuesFormat = Name = Desc = null;
        }
    }

    /// <summary>The name alone, without the value.</summary>
    [AllowNull]
    public string OrigName
    {
        get => field ??= Row?.name ?? "";
        set;
    }

    /// <summary>The value as displayed.</summary>
    [AllowNull]
    public string ValuesFormat
    {
        get => field ??= ((AttributeShowType?)Row?.show_type)?.Format(Value) ?? "";
        set;
    }

    /// <summary>Name and value in one line.</summary>
    [AllowNull]
    public string Name
    {
        get => field ??= ValuesFormat.Length == 0 ? "" : Row?.desc.Replace("{0}", ": " + ValuesFormat) ?? "";
        set;
    }

    [AllowNull]
    public string Desc
    {
        get => field ??= Row?.tips_desc ?? "";
        set;
    }

    /// <summary>The attribute's contribution to the battle power.</summary>
    public uint Score { get; set; }

    public uint SortId { get; set; }

    /// <summary>Whether the description goes on after the value.</summary>
    public bool IsMiddleDes => Desc.Length > 0 && !Desc.EndsWith('}');

    /// <summary>The text to show. Once read, it ignores later changes of the value.</summary>
    public string NameShow => _nameShow ??= Desc.Length == 0 ? "" : IsMiddleDes ? Name.Replace(":", "") : Name;

    private DBBattlePower.BattlePowerInfo? Row => DBBattlePower.Instance?.GetBattlePowerInfo(Id);

    public uint GetEquipScore() => GetOtherScore("equip_val");

    public uint GetEquipStrengthScore() => GetOtherScore("equip_strength_val");

    public uint GetEquipBaptizeScore() => GetOtherScore("equip_baptize_val");

    /// <param name="key">The column of the battle-power table that holds the factor.</param>
    public uint GetOtherScore(string key) => ScoreAt(key switch
    {
        "equip_val" => Row?.equip_val,
        "equip_strength_val" => Row?.equip_strength_val,
        "equip_baptize_val" => Row?.equip_baptize_val,
        _ => null,
    });

    private uint ScoreAt(float? factor) => (uint)MathF.Ceiling((factor ?? 0) * Value);
}
