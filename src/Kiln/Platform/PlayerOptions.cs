using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Window size and language as the player chose them, kept for every later start.</summary>
[ScriptVisible]
public static class PlayerOptions
{
    public const string FullScreen = "full";

    private const string SizeKey = "WindowSize";
    private const string LanguageKey = "PlayerLanguage";

    /// <summary>A size such as "1600x900", or <see cref="FullScreen"/>; empty until the player chooses.</summary>
    /// <remarks>On a smaller screen the window takes what there is, and the choice is kept for a larger one.</remarks>
    public static string WindowSize
    {
        get => Application.Preferences.GetText(SizeKey);
        set
        {
            Keep(SizeKey, value);
            ApplyWindowSize();
        }
    }

    /// <summary>The window's present size, written like <see cref="WindowSize"/>. The player may have resized the window.</summary>
    public static string PresentSize
    {
        get
        {
            var (width, height) = Application.Screen.WindowSize;
            return Application.Screen.FullScreen ? FullScreen : $"{width}x{height}";
        }
    }

    /// <summary>Name of a <see cref="LanguageType"/>; empty until the player chooses. It takes effect with the next start.</summary>
    public static string Language
    {
        get => Application.Preferences.GetText(LanguageKey);
        set => Keep(LanguageKey, value);
    }

    public static void ApplyWindowSize()
    {
        var screen = Application.Screen;
        screen.FullScreen = WindowSize == FullScreen;
        if (ReadSize(WindowSize) is { } size)
            screen.WantedWindow = Cut(size);
    }

    /// <summary>Whether the desktop has room for a window of this size.</summary>
    public static bool Fits(string size) => ReadSize(size) is not { } wanted || Cut(wanted) == wanted;

    /// <summary>Reads a size such as "1600x900"; null for any other text.</summary>
    [ScriptHidden]
    public static (int Width, int Height)? ReadSize(string text) =>
        text.Split('x') is [var width, var height] && TryRead(width, out var across) && TryRead(height, out var down)
            ? (across, down)
            : null;

    public static void ApplyLanguage()
    {
        if (!Enum.TryParse<LanguageType>(Language, out var language))
            return;
        Const.SetLanguage(language);
        LocalizeManager.Instance.Init();
    }

    private static (int Width, int Height) Cut((int Width, int Height) size) =>
        Application.Screen.Room?.Invoke() is var (width, height) ? (Math.Min(size.Width, width), Math.Min(size.Height, height)) : size;

    private static void Keep(string key, string value)
    {
        Application.Preferences.SetText(key, value);
        Application.Preferences.Save();
    }

    private static bool TryRead(string side, out ushort pixels) =>
        ushort.TryParse(side, NumberStyles.None, CultureInfo.InvariantCulture, out pixels) && pixels > 0;
}
