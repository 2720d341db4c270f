using System.Runtime.InteropServices;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests;

namespace Kiln.Bench;

/// <summary>The village as it is seen without a graphics chip.</summary>
internal sealed partial class WorldDrawingBench : BenchGroup
{
    private const int Frames = 50;

    /// <summary>Long enough for all people to arrive and all shaders to be compiled.</summary>
    private const float SecondsToSettle = 6;

    public override void Run()
    {
        var options = new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null, DrawsEveryFrame = true, GraphicLevel = 1 };
        using var screen = new VirtualScreen(options.Size.Width, options.Size.Height);
        SetNativeVariable("DISPLAY", screen.Display);
        SetNativeVariable("SDL_VIDEO_DRIVER", "x11");
        using var game = WorldGame.Enter(options);
        game.Step(SecondsToSettle);

        var seconds = BestSeconds(5, () => game.Step(Frames * WorldGame.Frame));
        AtLeast(25, Frames / seconds, "frames a second",
            $"the whole village square from the start, with people, main display and server; level 1, 1280 x 720, {Application.Rendering.Device.Facts.Name}");
    }

    /// <summary>Native libraries do not see the variables that .NET keeps.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetNativeVariable(string name, string value, int overwrites = 1);
}
