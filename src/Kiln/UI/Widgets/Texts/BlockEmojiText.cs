using System.Text.RegularExpressions;
using Hearth;

/// <summary>Keeps pictures and unknown signs out of a field that the player types in.</summary>
[ScriptVisible]
public partial class BlockEmojiText : Behaviour
{
    [Stored] public InputField? inputFieldCom;

    public void OnValueChanged(string text)
    {
        if (inputFieldCom.IsAlive())
            inputFieldCom.Text = Blocked().Replace(text, "");
    }

    protected override void OnStart()
    {
        if (inputFieldCom.IsAlive())
            inputFieldCom.Changed.Add(OnValueChanged);
    }

    [GeneratedRegex(@"\p{Cs}|\p{Co}|\p{Cn}")]
    private static partial Regex Blocked();
}
