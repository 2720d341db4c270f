using Hearth;
using Kiln.Protocol;

/// <summary>Writes a script for a text editor that changes how templates refer to the interface's components.</summary>
/// <remarks>The developer's settings name the file; without a name, nothing is written.</remarks>
public class ReplaceDll : Behaviour
{
    private static readonly Type[] _components =
    [
        typeof(Image), typeof(RawImage), typeof(Label), typeof(Outline), typeof(Button), typeof(Toggle), typeof(ToggleGroup),
        typeof(Dropdown), typeof(InputField), typeof(ShapeMask), typeof(RectMask), typeof(Scrollbar), typeof(ScrollView), typeof(Slider),
        typeof(CanvasScaler), typeof(EventSystem), typeof(InputModule), typeof(Graphic), typeof(GraphicRaycaster),
    ];

    /// <summary>Null in the game: only an editor knows the old and the new reference.</summary>
    protected virtual (string Old, string New)? GetReplaceString(Type type, string fileName) => null;

    protected override void OnStart()
    {
        if (KilnSettings.Current.Developer.ReplaceScriptFile is not { Length: > 0 } file)
            return;

        var pairs = _components.Select(type => GetReplaceString(type, type.Name)).OfType<(string Old, string New)>();
        File.WriteAllText(file, string.Concat(pairs.Select(pair => $"UltraEdit.frInFiles.replace(\"{pair.Old}\", \"{pair.New}\");\n")));
    }
}
