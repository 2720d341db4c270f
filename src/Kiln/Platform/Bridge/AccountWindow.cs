using Hearth;

namespace Kiln;

/// <summary>Asks for the name of the player's account. It belongs to the platform, so it covers whatever the game shows.</summary>
public sealed class AccountWindow : Behaviour
{
    private const string TemplatePath = "Platform/AccountWindow";
    private const int LongestName = 20;

    [Stored] public InputField Field = null!;
    [Stored] public Button ContinueButton = null!;
    [Stored] public Button CloseButton = null!;

    private Action<string?>? _answered;

    /// <param name="name">The name in the field at first.</param>
    /// <param name="answered">Gets the name, or null if the player closes the window.</param>
    public static void Ask(string name, Action<string?> answered)
    {
        if (SceneObject.FindFirst<AccountWindow>() != null)
            return;

        var template = Application.Assets.LoadBuiltIn<SceneObject>(TemplatePath)
            ?? throw new FileNotFoundException($"the built-in template \"{TemplatePath}\" is missing");
        var window = Clone(template);
        window.KeptAcrossScenes = true;
        window.GetComponent<AccountWindow>()!.Begin(name, answered);
    }

    /// <summary>Allows what is safe in addresses: letters of any alphabet, digits, "-", "_" and ".".</summary>
    private static bool IsName(string text) =>
        text.Length is > 0 and <= LongestName && text.All(c => char.IsLetterOrDigit(c) || c is '-' or '_' or '.');

    /// <summary>Obeys Return and Escape, and gives the keyboard back to the field after a press beside it.</summary>
    /// <remarks>Runs after the field, which may have received letters in the same frame.</remarks>
    protected override void OnLateUpdate()
    {
        if (Application.Input.KeyWentDown(KeyCode.Return))
            Confirm();
        else if (Application.Input.KeyWentDown(KeyCode.Escape))
            Answer(null);
        else if (EventSystem.Current is { Selected: null })
            Field.Focus();
    }

    private void Begin(string name, Action<string?> answered)
    {
        _answered = answered;
        Field.Changed.Add(_ => ContinueButton.Interactable = IsName(Typed));
        Field.Text = name;
        ContinueButton.Interactable = IsName(name);
        ContinueButton.Clicked.Add(Confirm);
        CloseButton.Clicked.Add(() => Answer(null));
        Field.Focus();
    }

    private string Typed => Field.Text.Trim();

    private void Confirm()
    {
        if (IsName(Typed))
            Answer(Typed);
        else
            Field.Focus();
    }

    private void Answer(string? name)
    {
        Destroy(SceneObject);
        _answered?.Invoke(name);
        _answered = null;
    }
}
