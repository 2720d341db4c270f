namespace Hearth;

public sealed partial class Application
{
    /// <summary>Runs one whole frame, in an order that all game code relies on.</summary>
    public void Step(float seconds)
    {
        if (HasEnded)
            return;
        _clock.Advance(seconds);

        // 1: input, posted work and scene changes since the last frame
        Run(static app => app._input.NextFrame());
        _mainThread.RunPosted();
        _scenes.RunChanges();

        // 2: physics, in steps of fixed length
        while (_clock.TakeFixedStep())
        {
            Run(static app => app._physics.Step());
            _routines.RunFixedStep();
        }

        // 3: start callbacks
        _callbacks.RunStarts();

        // 4: per-frame callbacks, which can still see what an ended touch was on
        _callbacks.BeginUpdates();
        Run(static app => app._ui.PressesAndMoves());
        _callbacks.RunUpdates();
        Run(static app => app._ui.Releases());

        // 5: timed calls and routines
        _calls.Run();
        _routines.RunFrame();

        // 6: animation and sound; objects made since step 4 start before they move or are drawn
        _callbacks.RunStarts();
        Run(static app => app._animations.Advance(app._clock.Delta));
        Run(static app => app._audio.Advance(app._clock.UnscaledDelta));

        // 7: late callbacks
        _callbacks.RunStarts();
        _callbacks.RunLateUpdates();

        // 8: the interface
        _callbacks.RunStarts();
        _callbacks.RunGuis();
        Run(static app => app._ui.Gui.EndFrame());
        Run(static app => app._ui.LayoutAndMeshes());

        // 9 and 10: drawing
        Run(static app => app._rendering.Collect());
        Run(static app => app._rendering.Draw());

        // 11: routines that wait for the end of the frame
        _routines.RunEndOfFrame();

        // 12: objects to be destroyed, then the end of the program
        _destroys.Run();
        if (_quitRequested)
            End();
    }

    /// <summary>A fault in one part of the engine must not stop the others.</summary>
    private void Run(Action<Application> part) => Guard.Run(part, this);
}
