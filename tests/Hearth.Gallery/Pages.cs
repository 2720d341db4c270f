/*
 * Gives the gallery's pages their behaviour: when a page is created, it finds its controls by name
 * and adds handlers to them. The names of buttons carry meaning, as they choose the animation
 * state or the sound file. Figures and music live outside the page and come from Reactions.Find.
 * Renaming an object in a page therefore means changing the matching path, state or asset too.
 */
using System.Numerics;

namespace Hearth.Gallery;

/// <summary>Each button makes all figures of the row play the movement of its name.</summary>
internal sealed class MovementPage : Behaviour
{
    protected override void OnCreated()
    {
        var row = Reactions.Find("Figures/Movement");
        foreach (var button in GetComponentsInChildren<Button>(includeInactive: true))
            button.Clicked.Add(() => Play(row, button.Name));
    }

    /// <summary>
    /// The row is searched at each click, so figures added after the page was created join in. The
    /// state is the button's name and must exist in their animators.
    /// </summary>
    private static void Play(SceneObject row, string state)
    {
        foreach (var figure in row.GetComponentsInChildren<Animator>())
            figure.CrossFade(state, 0.12f);
    }
}

/// <summary>Says what each control was set to, and fills the list.</summary>
internal sealed class ControlsPage : Behaviour
{
    private const int Rows = 200;

    /// <summary>
    /// The lookups take the objects for granted: a missing name or component throws here, before
    /// the remaining controls are connected.
    /// </summary>
    protected override void OnCreated()
    {
        var panel = Transform.Find("Panel")!;
        var reading = panel.Find("Sheet/Reading")!.GetComponent<Label>()!;
        void Tell(string text) => reading.Text = text;

        foreach (var button in panel.GetComponentsInChildren<Button>(includeInactive: true))
            button.Clicked.Add(() => Tell($"You pressed <b>{button.Name}</b>."));
        panel.Find("Mute")!.GetComponent<Toggle>()!.Changed.Add(on => Tell(on ? "Fired." : "Not fired yet."));
        // A toggle that goes off clears the reading, and one that goes on names itself. Each
        // message replaces the one before it.
        foreach (var kind in panel.Find("Kinds")!.GetComponentsInChildren<Toggle>())
            kind.Changed.Add(on => Tell(on ? $"It becomes a <b>{kind.Name}</b>." : ""));
        var fire = panel.Find("Fire")!.GetComponent<Slider>()!;
        // Heat drives the Fire slider as well as the text. The format rounds to whole degrees, so
        // 850.4 reads as 850.
        panel.Find("Heat")!.GetComponent<Slider>()!.Changed.Add(heat =>
        {
            fire.Value = heat;
            Tell($"The kiln has <color=#C7633B>{heat:0}</color> degrees.");
        });
        panel.Find("Name")!.GetComponent<InputField>()!.Changed.Add(name => Tell($"Its name is {name}."));
        var glaze = panel.Find("Glaze")!.GetComponent<Dropdown>()!;
        // The choice is an index into Options, and its text is read when the choice changes.
        glaze.Changed.Add(choice => Tell($"It is glazed in {glaze.Options[choice].Text}."));
        FillList(panel.Find("List/Viewport/Content/Row")!.SceneObject);
    }

    private static void FillList(SceneObject row)
    {
        for (var i = 1; i <= Rows; i++)
        {
            // The row from the page becomes number 1 and serves as the pattern for the other 199.
            // Clones start with its text, "Pot number 1", until the next line gives them their
            // own.
            var copy = i == 1 ? row : EngineObject.Clone(row, row.Transform.Parent);
            copy.GetComponentInChildren<Label>()!.Text = $"Pot number {i}";
        }
    }
}

/// <summary>A figure inside a window, which turns while it is dragged.</summary>
internal sealed class FigurePage : Behaviour
{
    /// <summary>
    /// Joins three things: the preview camera draws into a texture, the picture shows that texture,
    /// and a Turntable on the picture turns the figure that the camera sees.
    /// </summary>
    protected override void OnCreated()
    {
        var camera = Reactions.Find("Preview/Camera").GetComponent<Camera>()!;
        camera.Target = RenderTexture.GetTemporary(640, 840, 16);
        var picture = Transform.Find("Figure/Picture")!;
        picture.GetComponent<RawImage>()!.Texture = camera.Target;
        picture.SceneObject.AddComponent<Turntable>().Figure = Reactions.Find("Preview/Figure").Transform;
    }

    private sealed class Turntable : Behaviour, IDragHandler
    {
        public Transform? Figure { get; set; }

        /// <summary>
        /// Only sideways movement counts, and the sign is reversed: a Delta.X of 10 turns the
        /// figure by -6 about the y axis. Without a figure, dragging does nothing.
        /// </summary>
        public void OnDrag(PointerEvent pointer) => Figure?.Turn(new Vector3(0, -pointer.Delta.X * 0.6f, 0));
    }
}

/// <summary>Each button plays the sound of its name; the toggle plays and pauses the music.</summary>
internal sealed class SoundsPage : Behaviour
{
    protected override void OnCreated()
    {
        var source = SceneObject.AddComponent<AudioSource>();
        // All buttons share one source. The file is looked up at the click, and the cast gives
        // null if what is found is not a Sound.
        foreach (var button in GetComponentsInChildren<Button>(includeInactive: true))
            button.Clicked.Add(() => source.PlayOnce(Application.Assets.Find($"Assets/Res/Sound/{button.Name}.ogg", typeof(Sound)) as Sound));
        var music = Reactions.Find("Music").GetComponent<AudioSource>()!;
        Transform.Find("Panel/Music")!.GetComponent<Toggle>()!.Changed.Add(on =>
        {
            if (on)
                music.Play();
            else
                music.Pause();
        });
    }
}
