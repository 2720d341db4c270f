/*
 * Builds the registry of classes that scripts can reach, once, at the latest when Classes is first
 * read. Collect adds whole assemblies first and then single types from two lists: value types
 * under a name made here, the others without one. A new engine type that its assembly does not
 * bring in by the attribute has to be added to one of these lists.
 */
using System.Numerics;
using Hearth;

/// <summary>The classes that scripts may use: those marked with <see cref="ScriptVisibleAttribute"/>, and those listed here.</summary>
/// <remarks>Of the other public classes, scripts can only read the values.</remarks>
internal static class ScriptTypes
{
    public static ScriptClasses Classes { get; } = Collect();

    private static ScriptClasses Collect()
    {
        // Scripts that ask for "Utils.ZipClass" get ScriptZip, so they can call only what it
        // offers.
        var classes = new ScriptClasses()
            .AddAssembly(typeof(ScriptTypes).Assembly)
            .AddAssembly(typeof(Application).Assembly)
            .AddReadable(typeof(Kiln.Protocol.IRecord).Assembly)
            .Add(typeof(ScriptZip), "Utils.ZipClass");
        Type[] values =
        [
            typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion), typeof(Matrix4x4), typeof(Bounds), typeof(Ray),
            typeof(Color), typeof(Color32), typeof(Rect), typeof(DateTime), typeof(TimeSpan),
        ];
        // The prefix does not follow the real namespace: System.DateTime becomes
        // "Hearth.DateTime", and scripts must use that name.
        foreach (var value in values)
            classes.Add(value, "Hearth." + value.Name);

        Type[] objects =
        [
            typeof(EngineObject), typeof(SceneObject), typeof(Component), typeof(Transform), typeof(RectTransform),
            typeof(Canvas), typeof(CanvasGroup), typeof(Graphic), typeof(Image), typeof(RawImage), typeof(Label),
            typeof(Selectable), typeof(Button), typeof(Toggle), typeof(Slider), typeof(Scrollbar), typeof(ScrollView),
            typeof(Dropdown), typeof(InputField), typeof(UiEvent), typeof(UiEvent<>), typeof(PointerEvent),
            typeof(Animator), typeof(AudioSource), typeof(Texture), typeof(Sprite), typeof(TextAsset),
            typeof(Camera), typeof(RenderTexture), typeof(ClipAnimation), typeof(LayoutElement), typeof(GridLayoutGroup),
            typeof(HorizontalLayoutGroup), typeof(VerticalLayoutGroup),
        ];
        foreach (var type in objects)
            classes.Add(type);
        return classes;
    }
}
