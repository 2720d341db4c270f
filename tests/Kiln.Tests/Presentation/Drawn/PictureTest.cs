using System.Numerics;
using Hearth;

namespace Kiln.Tests.Presentation;

/// <summary>Gives tests a small picture that is really drawn, looking down at (0, 0, 5); machines without OpenGL skip them.</summary>
public abstract class PictureTest : IDisposable
{
    protected const int Side = 80;

    protected static readonly Color Red = new(1, 0, 0);

    private readonly Window _window;

    protected PictureTest()
    {
        try
        {
            _window = new Window("Picture test", Side, Side, hidden: true);
        }
        catch (NoWindowException failure)
        {
            Assert.Skip(failure.Message);
            throw;
        }
        Singletons.ResetAll();
        App = new Application(new ApplicationOptions { Graphics = _window.Graphics, Width = Side, Height = Side });
        (Application.Rendering.Quality.Level, Application.Rendering.Quality.Multisampling) = (2, 1);
        Log.Written += Note;
        Lens = new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        Lens.Transform.Position = new Vector3(0, 2, 0);
        Lens.Transform.LookAt(new Vector3(0, 0, 5));
        Lens.Clear = CameraClear.Color;
    }

    protected Application App { get; }

    protected Camera Lens { get; }

    protected List<string> Errors { get; } = [];

    public void Dispose()
    {
        Log.Written -= Note;
        App.Dispose();
        Singletons.ResetAll();
        Shader.Find("Hearth/Water")!.DetailLimit = int.MaxValue;
        _window.Dispose();
        Assert.Empty(Errors);
        GC.SuppressFinalize(this);
    }

    /// <summary>Adds an upright square of size 1.</summary>
    protected static MeshRenderer Square(Vector3 place, Color color, string shader = "Hearth/Unlit")
    {
        var square = new SceneObject("Square");
        square.Transform.Position = place;
        square.AddComponent<MeshHolder>().Mesh = Mesh.Quad();
        var renderer = square.AddComponent<MeshRenderer>();
        renderer.SharedMaterial = new Material(shader) { Color = color };
        return renderer;
    }

    /// <summary>Adds a level floor, 8 units wide, around the point that the camera looks at.</summary>
    protected static MeshRenderer Floor(string shader)
    {
        var floor = Square(new Vector3(0, 0, 5), Color.White, shader);
        floor.SharedMaterial = new Material(shader);
        var mesh = floor.GetComponent<MeshHolder>()!.Mesh!;
        mesh.Positions = [.. mesh.Positions.Select(corner => new Vector3(corner.X * 8, 0, corner.Y * 8))];
        mesh.ComputeNormals();
        mesh.Apply();
        return floor;
    }

    /// <summary>Adds a component as a template does: its values are set before it wakes.</summary>
    protected static T Add<T>(SceneObject owner, Action<T>? fill = null) where T : Component, new()
    {
        owner.SetActive(false);
        var component = owner.AddComponent<T>();
        fill?.Invoke(component);
        owner.SetActive(true);
        return component;
    }

    /// <summary>Draws a frame. By default, no time passes in it.</summary>
    protected Color32[] Picture(float seconds = 0)
    {
        App.Step(seconds);
        return Application.Rendering.Capture().Pixels;
    }

    /// <summary>Colour that a new picture shows at a point in the world.</summary>
    protected Color32 ColorAt(Vector3 place)
    {
        var pixel = Lens.WorldToScreen(place);
        return Picture()[(int)pixel.Y * Side + (int)pixel.X];
    }

    protected void AssertChanges(Action change)
    {
        var before = Picture();
        Assert.Equal(before, Picture());
        change();
        Assert.NotEqual(before, Picture());
    }

    private void Note(string message, string stack, LogKind kind, bool fromMainThread)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            Errors.Add(message);
    }
}
