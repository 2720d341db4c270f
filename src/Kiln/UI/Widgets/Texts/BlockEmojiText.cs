using System.Text.RegularExpressions;
using Hearth;

/// <summary>Keeps emoji and unsupported characters out of an input field.</summary>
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
