/*
 * Creates a MercenarySkillItem for each mercenary button found under this object, passes updates
 * on to them and releases them on destruction. The items are plain objects, so they depend on
 * these calls.
 */
using Hearth;
using zr.ui.wui;

/// <summary>Holds the buttons that make the player's two mercenaries spend their fury.</summary>
[ScriptVisible]
public partial class MercenarySkill : Behaviour
{
    private const string FullFuryEffect = "EF_ui_qiannengjihuo_group";

    /// <summary>
    /// Paired with the buttons by position: slot 9 belongs to MercenarySkillButton1 and slot 10 to
    /// MercenarySkillButton2.
    /// </summary>
    private static readonly uint[] _slots = [9, 10];

    public MercenarySkillItem[]? SkillItemArray;

    public void DestroyAllSkillItem()
    {
        foreach (var item in SkillItemArray ?? [])
            item.OnItemDestroy();
        // Makes a second call do nothing, as the loops treat null as empty.
        SkillItemArray = null;
    }

    /// <summary>Does nothing: each button subscribes by itself.</summary>
    public void RegistClientEvent()
    {
    }

    /// <inheritdoc cref="RegistClientEvent"/>
    public void UnRegistClientEvent()
    {
    }

    protected override void OnCreated()
    {
        var items = new List<MercenarySkillItem>();
        for (var i = 0; i < _slots.Length; i++)
        {
            // A missing button is skipped, so the array can be shorter than _slots.
            if (UIHelper.FindChild(SceneObject, $"MercenarySkillButton{i + 1}") is { } root)
                items.Add(new MercenarySkillItem(_slots[i], 0, FullFuryEffect, root));
        }
        SkillItemArray = [.. items];
    }

    protected override void OnUpdate()
    {
        foreach (var item in SkillItemArray ?? [])
            item.OnItemUpdate();
    }

    protected override void OnDestroyed() => DestroyAllSkillItem();
}
