/*
 * Checks easing curves, tweens and a slider that wraps round. Begin starts a tween on an object,
 * Step plays a span of time in a number of frames, and the tests read the value together with the
 * callbacks that came. Cases without a duration are read with no step at all or followed by a
 * timed move, as they must neither wait nor spoil the next one.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace Kiln.Tests.UI;

/// <summary>Values that move over time: their curves, ends and repeats.</summary>
public sealed class TweenTests : WidgetTest
{
    /// <summary>
    /// EaseIn at 0.5 is 1 - sin(45°) = 0.2929, and the steeper form squares it to 0.0858. The last
    /// two rows hold the ends of a bounce at exactly 0 and 1.
    /// </summary>
    [Theory]
    [InlineData(UITweener.Method.EaseIn, false, 0.5f, 0.29289323f)]
    [InlineData(UITweener.Method.EaseIn, true, 0.5f, 0.085786447f)]
    [InlineData(UITweener.Method.BounceIn, false, 0.5f, 0.76562464f)]
    [InlineData(UITweener.Method.BounceIn, false, 0.3f, 0.68116504f)]
    [InlineData(UITweener.Method.BounceOut, false, 0, 0)]
    [InlineData(UITweener.Method.BounceOut, false, 1, 1)]
    public void Easings_follow_their_curves(UITweener.Method method, bool steeper, float value, float eased) =>
        Assert.Equal(eased, Easing.Apply(method, value, steeper), 1e-5f);

    [Fact]
    public void A_tween_ends_once_at_its_end_and_runs_back()
    {
        var moved = Add<Image>(10, 10).SceneObject;
        var ends = 0;
        var tween = TweenPosition.Begin(moved, 1, new Vector3(100, 0, 0));
        tween.onFinished = _ => ends++;
        Step(0.5f, 10);
        // Half of the time has passed; the wide range leaves room for the curve.
        Assert.InRange(moved.Transform.LocalPosition.X, 30, 70);
        Step(1, 10);
        // The steps run past the end, yet the callback came once and the tween switched itself
        // off.
        Assert.Equal((100, 1, false), (moved.Transform.LocalPosition.X, ends, tween.Enabled));

        tween.PlayReverse();
        Step(1.5f, 10);
        // Playing back switches the tween on again and reports its end a second time.
        Assert.Equal((0, 2), (moved.Transform.LocalPosition.X, ends));
    }

    [Fact]
    public void Without_a_duration_the_end_is_reached_at_once()
    {
        var panel = Add<Image>(10, 10);
        var text = Add<Label>(10, 10, panel);
        var tween = TweenAlpha.Begin(panel.SceneObject, 0, 0.25f);
        // No frame has passed, so Begin itself sets the end value, on the panel and on the label
        // below it.
        Assert.Equal((0.25f, 0.25f, false), (panel.Color.A, text.Color.A, tween.Enabled));
    }

    [Fact]
    public void A_move_after_one_without_duration_takes_its_full_time()
    {
        var moved = Add<Image>(10, 10).SceneObject;
        // The middle call jumps back to 0 at once. If its zero duration lingered, the last move
        // would already be at 100 after half a second.
        foreach (var (duration, x) in new[] { (1, 50), (0, 0), (1, 100) })
            TweenPosition.Begin(moved, duration, new Vector3(x, 0, 0));
        Step(0.5f, 10);
        Assert.InRange(moved.Transform.LocalPosition.X, 30, 70);
    }

    /// <summary>A slider that passes its maximum starts again, as experience bars do, even if a script fails there.</summary>
    [Theory]
    [InlineData(1, false, 0.5f, 2.3f, 1, "1 2 end", 0.8f)]
    [InlineData(1, false, 0.5f, -1.2f, 1, "1 end", 0.3f)]
    [InlineData(10, true, 3, 25, 2, "1 2 end", 8)]
    [InlineData(1, false, 0.5f, 0.7f, 0, "", 0.2f)]
    public void A_slider_starts_again_beyond_its_maximum(float maximum, bool whole, float start, float way, float time, string expected, float end)
    {
        // The way is added to the start and wrapped: 0.5 + 2.3 = 2.8 passes 1 twice and ends at
        // 0.8. Backwards, 0.5 - 1.2 = -0.7 passes the lower end once and ends at 0.3.
        var slider = Add<SliderEx>(100, 10);
        (slider.MaxValue, slider.WholeNumbers, slider.Value) = (maximum, whole, start);
        var calls = new List<string>();
        slider.onOneFinished = times =>
        {
            calls.Add(times.ToString());
            // Failing at each pass shows that neither the movement nor the final callback depends
            // on the script.
            throw new InvalidOperationException("a script failed");
        };
        slider.onFinished = () => calls.Add("end");
        // With a time of 0 the value is wrapped at once, 0.5 + 0.7 to 0.2, and no callback comes.
        slider.SetValue(way, time);
        Step(time + 0.5f, 20);
        Assert.Equal(expected, string.Join(" ", calls));
        Assert.Equal(end, slider.Value, 1e-4f);
    }
}
