using System.Numerics;
using Hearth;

/// <summary>What the game's scripts may reach: the game's classes that are marked for them, and these of the engine.</summary>
internal static class ScriptTypes
{
    public static ScriptClasses Classes { get; } = Collect();

    private static ScriptClasses Collect()
    {
        var classes = new ScriptClasses().AddAssembly(typeof(ScriptTypes).Assembly);
        Type[] values = [typeof(Vector2), typeof(Vector3), typeof(Quaternion), typeof(Color), typeof(Color32), typeof(Rect), typeof(DateTime)];
        foreach (var value in values)
            classes.Add(value, "Hearth." + value.Name);

        Type[] objects =
        [
            typeof(EngineObject), typeof(SceneObject), typeof(Component), typeof(Transform), typeof(RectTransform),
            typeof(Canvas), typeof(CanvasGroup), typeof(Graphic), typeof(Image), typeof(RawImage), typeof(Label),
            typeof(Selectable), typeof(Button), typeof(Toggle), typeof(Slider), typeof(Scrollbar), typeof(ScrollView),
            typeof(Dropdown), typeof(InputField), typeof(UiEvent), typeof(UiEvent<>), typeof(PointerEvent),
            typeof(Animator), typeof(AudioSource), typeof(Texture), typeof(Sprite), typeof(TextAsset),
        ];
        foreach (var type in objects)
            classes.Add(type);
        return classes;
    }
}
