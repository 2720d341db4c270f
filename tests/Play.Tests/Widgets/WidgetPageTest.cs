using System.Numerics;
using Hearth;
using Kiln.Gallery;
using Kiln.Harness;

namespace Kiln.Play.Tests.Widgets;

/// <summary>Gives tests a page of the gallery, shown over the world. Paths begin with the name of a card.</summary>
public abstract class WidgetPageTest : IDisposable
{
    protected WidgetPageTest(string page, WorldOptions? options = null)
    {
        Game = WorldGame.Enter(options);
        var showing = zr.MainGame.GetGlobalComp()!.StartRoutine(WidgetPages.Show(page))!;
        Game.StepUntil(() => !showing.Running, "showed the page");
        Game.Step(0.5f);
    }

    protected WorldGame Game { get; }

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected T Get<T>(string path) where T : Component => Game.Find(path)!.GetComponent<T>()!;

    protected Vector2 PointOf(string path) => Game.ScreenPointOf(Game.Find(path)!);

    protected string? Report(string card) => Game.Read(card + "/Report");

    /// <summary>Drags through the middle of a card, by pixels to the right and upwards, and lets everything come to rest.</summary>
    protected void Drag(string card, float x, float y, bool letsGo = true)
    {
        var (middle, half) = (PointOf(card), new Vector2(x, y) / 2);
        Game.Drag(middle - half, middle + half, letsGo: false);
        Game.Step(0.5f);
        if (letsGo)
            LetGo();
    }

    protected void LetGo()
    {
        Game.LetGo();
        Game.Step(2);
    }

    /// <summary>The texts whose middles are visible in a card's list, from the top or the left.</summary>
    protected string Seen(string card)
    {
        var view = Get<ScrollView>(card + "/List").Viewport;
        return string.Join(", ", view.GetComponentsInChildren<Label>()
            .Select(label => (label.Text, Point: Game.ScreenPointOf(label.SceneObject) - Game.ScreenPointOf(view.SceneObject)))
            .Where(text => view.Rect.Contains(text.Point))
            .OrderByDescending(text => MathF.Round(text.Point.Y)).ThenBy(text => text.Point.X)
            .Select(text => text.Text.Trim()));
    }
}
