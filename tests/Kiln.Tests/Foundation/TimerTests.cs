/*
 * Checks when timers call back and how much time they have left. Timers made with new register
 * themselves with TimerManager, and Run moves the clock and then updates the manager; DecimalTimer
 * is updated directly. Callbacks write to _calls, whose order and values are compared. Timer
 * lengths are in milliseconds, steps in seconds.
 */
using Utils;
using Timer = Utils.Timer;

namespace Kiln.Tests.Foundation;

/// <summary>When timers call back, even if they are paused, destroyed or failing.</summary>
public sealed class TimerTests : GameTest
{
    private readonly List<string> _calls = [];

    /// <summary>
    /// A frame makes one interval call at most, even if 250 ms span two intervals. In the first row
    /// the interval and the end both fall on 0, hence two zeros. In the last, 600 ms pass for a
    /// timer of 500, and the excess is reported as 0.
    /// </summary>
    [Theory]
    [InlineData(1000, false, 100, 0.25f, 5, "750 500 250 0 0")]
    [InlineData(1000, false, 300, 0.25f, 5, "750 250 0")]
    [InlineData(500, true, 10000, 0.2f, 6, "0 0")]
    public void A_timer_calls_back_at_each_interval_and_at_its_end(float time, bool loop, float interval, float step, int steps, string expected)
    {
        _ = new Timer(time, loop, interval, (float remain) => _calls.Add(MathF.Round(remain).ToString()));
        Run(steps, step);
        Assert.Equal(expected, string.Join(' ', _calls));
    }

    [Theory]
    [InlineData(false, "600 200 0")]
    [InlineData(true, "600 200 0 600")]
    public void A_decimal_timer_calls_back_at_each_interval_and_at_its_end(bool loop, string expected)
    {
        var timer = new DecimalTimer(1000, loop, 300) { CallBackFunc = remain => _calls.Add($"{remain:0}") };
        // Time left runs 800, 600, 400, 200, 0. Calls come once 300 ms have passed since the last,
        // at 600 and 200, then at the end. A loop counts its interval afresh, so the seventh step
        // reports 600 and not the sixth 800.
        for (var i = 0; i < 7; i++)
            timer.Update(0.2m);
        Assert.Equal(expected, string.Join(' ', _calls));
    }

    [Fact]
    public void A_paused_timer_loses_no_time_and_a_dead_one_never_comes_back()
    {
        var timer = new Timer(1000, false);
        Run(1, 0.3f);
        timer.Pause = true;
        Run(5, 0.3f);
        Assert.Equal(700, timer.Remain, 0.1f);
        timer.Pause = false;
        Run(3, 0.3f);
        Assert.True(timer.IsDead);

        // Reset restores the time left, but a timer that has ended is no longer updated, so it
        // stays at 1000.
        timer.Reset(1000);
        Run(1, 0.3f);
        Assert.Equal(1000, timer.Remain);
    }

    [Fact]
    public void Timers_may_destroy_themselves_and_make_others_in_their_callback()
    {
        Timer? second = null;
        _ = new Timer(1000, false, 0, (remain, timer) =>
        {
            _calls.Add("first");
            timer.Destroy();
            second = new Timer(1000, false);
        }, null);

        Run(1, 0.1f);
        // A timer made during an update is first counted in the next one, so it has lost nothing
        // yet.
        Assert.Equal(1000, second!.Remain);
        Run(3, 0.1f);
        Assert.Equal(["first"], _calls);
        Assert.Equal(700, second.Remain, 0.1f);
    }

    [Fact]
    public void A_callback_that_fails_holds_up_no_other_timer()
    {
        var before = new Timer(1000, false);
        // With interval 0 it throws in each frame, between two neighbours that must both keep
        // their time.
        _ = new Timer(1000, true, 0, (float _) => throw new InvalidOperationException("broken"));
        var after = new Timer(1000, false);
        Run(4, 0.2f);
        Assert.Equal(200, before.Remain, 0.1f);
        Assert.Equal(200, after.Remain, 0.1f);
        Run(2, 0.2f);
        Assert.True(before.IsDead && after.IsDead);
    }

    /// <summary>Callers rely on this: in its first step, a timer made right after a reset loses the time since the program's start.</summary>
    [Fact]
    public void After_a_reset_the_first_step_counts_from_the_start_of_the_program()
    {
        // Puts the clock at 20 s. The single step of 0.01 s then costs the new timer over 20000
        // ms, far more than its 5000.
        Run(2, 10);
        TimerManager.GetInstance().Reset();
        var timer = new Timer(5000, false);
        Run(1, 0.01f);
        Assert.True(timer.IsDead);
    }

    /// <summary>
    /// Hours are left out while they are zero, and parts of a second are cut off, not rounded:
    /// 3725999 ms count as 3725 s.
    /// </summary>
    [Theory]
    [InlineData(9000, "00分09秒", "00:09")]
    [InlineData(65000, "01分05秒", "01:05")]
    [InlineData(3725999, "01时02分05秒", "01:02:05")]
    public void The_remaining_time_is_written_in_words_or_digits(float milliseconds, string words, string digits)
    {
        Assert.Equal(words, Timer.GetFMTTime(milliseconds));
        Assert.Equal(digits, Timer.GetFMTTime2(milliseconds));
    }

    private void Run(int frames, float seconds)
    {
        for (var i = 0; i < frames; i++)
        {
            App.Step(seconds);
            TimerManager.GetInstance().Update();
        }
    }
}
