/*
 * Measures whole frames drawn into a virtual screen, first in the village and then at the lake,
 * and finally what mirror, grass and shadows cost there. Measure lets a place settle before it
 * takes the frame rate. MeasureFinery comes last, since it raises the graphics level and leaves it
 * raised.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests;
using zr;

namespace Kiln.Bench;

/// <summary>Measures drawing the village and the lake without a graphics chip.</summary>
internal sealed partial class WorldDrawingBench : BenchGroup
{
    private const int Frames = 50;

    /// <summary>Time for all people to arrive and all shaders to compile.</summary>
    private const float SecondsToSettle = 6;

    private const uint Slipmere = 1002;

    private static readonly Vector2 _jetty = new(1, -27);

    public override void Run()
    {
        var options = new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null, DrawsEveryFrame = true, GraphicLevel = 1 };
        using var screen = new VirtualScreen(options.Size.Width, options.Size.Height);
        // Both variables must be set before the game is entered, as the native libraries look them
        // up when they open the window.
        SetNativeVariable("DISPLAY", screen.Display);
        SetNativeVariable("SDL_VIDEO_DRIVER", "x11");
        using var game = WorldGame.Enter(options);
        Measure(game, "the whole village square from the start");
        game.OnServer((master, player) => master.Put(player, Slipmere, _jetty));
        // The move happens on the server, so the client needs some frames until it is in play on
        // the new map.
        game.StepUntilInPlay(Slipmere);
        Measure(game, "the shore of Slipmere");
        MeasureFinery(game);
    }

    private void Measure(WorldGame game, string place)
    {
        game.Step(SecondsToSettle);
        // The rate is the inverse of the frame time: 0.04 seconds a frame gives exactly the
        // required 25.
        RateAtLeast(25, 1 / SecondsOfFrame(game, Frames), "frames a second",
            $"{place}, with people, main display and server; level 1, 1280 x 720, {Application.Rendering.Device.Facts.Name}");
    }

    /// <summary>Measures what the higher graphics levels add, on the shore of Slipmere.</summary>
    private void MeasureFinery(WorldGame game)
    {
        const int FewFrames = 5;
        QualitySetting.GraphicLevel = QualitySetting.High;
        var finery = SceneObject.FindFirst<NodeGLAdapter>()!;
        // Turned off and on after the level has changed, so that its enabling runs under the new
        // level.
        finery.Enabled = false;
        finery.Enabled = true;
        game.Step(SecondsToSettle / 2);

        // The frame with the mirror has to be timed first, because the lower water quality set
        // below takes the mirror away.
        var mirrored = SecondsOfFrame(game, FewFrames);
        AtMost(0, Allocations.Allocated(Application.Rendering.Collect), "bytes", "collecting a frame of Slipmere with mirror, grass and shadows; level 3");
        var water = SceneObject.FindFirst<OrvWaterFunction>()!;
        water._WaterQuality = OrvWaterFunction.QUALITY.Medium;
        AtMost(2, mirrored / SecondsOfFrame(game, FewFrames), "times as long", "a frame of Slipmere with its mirror, against one without; level 3");
    }

    /// <summary>
    /// Step takes game time, so the number of frames is turned into seconds and the result divided
    /// by it again. If the best run of 50 frames lasts 2 seconds, a frame takes 0.04.
    /// </summary>
    private static double SecondsOfFrame(WorldGame game, int frames) => BestSeconds(5, () => game.Step(frames * WorldGame.Frame)) / frames;

    /// <summary>Sets a variable for native libraries, which do not see those that .NET keeps.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetNativeVariable(string name, string value, int overwrites = 1);
}
