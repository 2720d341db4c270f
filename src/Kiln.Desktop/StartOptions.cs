using System.Globalization;
using Kiln.Protocol;

namespace Kiln.Desktop;

/// <summary>The options that the program was started with. Each has a default.</summary>
internal sealed class StartOptions
{
    public const string Usage = """
        --settings FILE   addresses, ports and keys (settings.json)
        --world FOLDER    the packed world (the program's folder)
        --player FOLDER   downloads and preferences (in your home)
        --size 1280x720   size of the window (as you left it)
        --shot FILE.png   saves a picture of the game without showing a window, and exits
        --after SECONDS   when to take the picture (5)
        --until WINDOW    draws nothing, and exits as soon as the game opens that window
        NAME=VALUE        what a game hall or a launcher tells the edition for computers
        """;

    public string SettingsFile { get; private set; } = KilnSettings.FileName;

    public string? WorldFolder { get; private set; }

    public string? PlayerFolder { get; private set; }

    /// <summary>Whether the options name a size for the window.</summary>
    public bool HasSize { get; private set; }

    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    public string? PictureFile { get; private set; }

    public float PictureSeconds { get; private set; } = 5;

    public string? LastWindow { get; private set; }

    /// <summary>Whether somebody plays; other runs only take a picture, or end at a window.</summary>
    public bool IsPlayed => PictureFile is null && LastWindow is null;

    /// <summary>Options that say where things are, with their values. A restart keeps them.</summary>
    public List<string> Lasting { get; } = [];

    /// <summary>Arguments that a game hall or a launcher has added.</summary>
    public List<string> LaunchArguments { get; } = [];

    /// <exception cref="FormatException">An option is unknown, or its value is missing or wrong.</exception>
    public static StartOptions Read(string[] arguments)
    {
        var options = new StartOptions();
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            if (IsLaunchArgument(name))
                options.LaunchArguments.Add(name);
            else if (!IsListed(name))
                throw new FormatException($"unknown option {name}");
            else
                options.Take(name, ++i < arguments.Length ? arguments[i] : throw new FormatException($"{name} needs a value"));
        }
        return options;
    }

    /// <summary>"--size=800x600" is not a launch argument, but a slip.</summary>
    private static bool IsLaunchArgument(string argument) => argument.Split('=') is [var name, _, ..] && !IsListed(name);

    private static bool IsListed(string option) => option.StartsWith("--", StringComparison.Ordinal) && Usage.Contains(option + " ");

    private void Take(string name, string value)
    {
        if (name is "--settings" or "--world" or "--player")
            Lasting.AddRange(name, value);
        switch (name)
        {
            case "--settings": SettingsFile = value; break;
            case "--world": WorldFolder = value; break;
            case "--player": PlayerFolder = value; break;
            case "--shot": PictureFile = value; break;
            case "--after":
                PictureSeconds = float.TryParse(value, CultureInfo.InvariantCulture, out var seconds)
                    ? seconds
                    : throw new FormatException($"{value} is not a number of seconds");
                break;
            case "--until": LastWindow = value; break;
            case "--size":
                HasSize = true;
                (Width, Height) = zr.PlayerOptions.ReadSize(value) ?? throw new FormatException($"{value} is not a size like 1280x720");
                break;
        }
    }
}
