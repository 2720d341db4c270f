using Hearth;

namespace Kiln;

/// <summary>Fills its object's label with an interface text in the player's language.</summary>
public sealed class KeyedText : Behaviour
{
    /// <summary>A key of the table "const_text".</summary>
    [Stored] public string Key = "";

    protected override void OnCreated() => GetComponent<Label>()?.Text = zr.TextHelper.GetConstText(Key);
}
