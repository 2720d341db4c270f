/*
 * Checks when the slider takes over the device's charge, by stepping an application through
 * simulated time in tenths of a second.
 */
using Hearth;

namespace Kiln.Play.Tests.Display;

/// <summary>The battery's slider.</summary>
public sealed class BatteryTests
{
    [Fact]
    public void The_charge_is_read_at_the_start_and_every_eight_minutes()
    {
        using var app = new Application(new ApplicationOptions());
        var slider = new SceneObject("Battery").AddComponent<Slider>();
        slider.SceneObject.AddComponent<BatteryUpdate>();
        var shown = new List<float>();
        // The phases end at 1, 471, 491 and 951 seconds. Only the reading at 480 falls between
        // them, so 0.5 appears in the third and 0.2 not yet.
        foreach (var (charge, seconds) in new[] { (0.8f, 1), (0.5f, 470), (0.5f, 20), (0.2f, 460) })
        {
            Application.Device.BatteryLevel = charge;
            for (var i = 0; i < seconds * 10; i++)
                app.Step(0.1f);
            shown.Add(slider.Value);
        }

        // Runs before the assertion, so a failure leaves no singletons to other tests.
        Singletons.ResetAll();
        Assert.Equal([0.8f, 0.8f, 0.5f, 0.5f], shown);
    }
}
