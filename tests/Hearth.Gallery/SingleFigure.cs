using System.Numerics;

namespace Hearth.Gallery;

/// <summary>A figure that has the page "Movement" for itself, with a button for each of its movements.</summary>
internal sealed class SingleFigure : Behaviour
{
    private const int ButtonsInRow = 8;
    private const float RowHeight = 56;

    /// <exception cref="IOException">There is no figure of this name that moves.</exception>
    public static SceneObject Load(string name)
    {
        // The engine alone does not know the game's components, and would report each of them.
        var errors = Console.Error;
        Console.SetError(TextWriter.Null);
        var template = Application.Assets.Find($"Assets/Res/{name}.template", typeof(SceneObject)) as SceneObject;
        Console.SetError(errors);
        return template?.GetComponent<Animator>() is not null ? template : throw new IOException($"There is no figure \"{name}\" that moves.");
    }

    public static void Show(SceneObject template, Transform row, Transform buttons)
    {
        foreach (var other in row.SceneObject.GetComponentsInChildren<Animator>(includeInactive: true))
            DestroyNow(other.SceneObject);
        Clone(template, row).AddComponent<SingleFigure>();

        var states = template.GetComponent<Animator>()!.States!.States;
        for (var i = buttons.ChildCount - 1; i > 0; i--)
            DestroyNow(buttons.GetChild(i).SceneObject);
        var button = buttons.GetChild(0).SceneObject;
        foreach (var state in states)
        {
            var copy = state == states[0] ? button : Clone(button, buttons);
            copy.Name = copy.GetComponentInChildren<Label>(includeInactive: true)!.Text = state.Name;
        }
        buttons.GetComponent<RectTransform>()!.SetSize(1, RowHeight * (1 + (states.Count - 1) / ButtonsInRow));
    }

    /// <summary>Puts the camera where the whole figure is seen above the buttons, whatever its size.</summary>
    protected override void OnStart()
    {
        GetComponent<Animator>()!.Advance(0);
        // The boxes of meshes stay on the ground when a flier's bones rise.
        var whole = Bounds.Around([.. GetComponentsInChildren<Transform>().Select(bone => bone.Position)]);
        var view = Transform.Parent!.Find("View")!;
        view.Position = whole.Center - 3.3f * whole.Size.Length() * (view.Forward + 0.1f * Vector3.UnitY);
    }
}
