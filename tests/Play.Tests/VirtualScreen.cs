using System.Buffers.Binary;
using System.Diagnostics;
using Hearth;

namespace Kiln.Play.Tests;

/// <summary>An invisible screen with a real mouse and keyboard. Programs run on it and are used as by a player.</summary>
/// <remarks>Places count from the upper left of a window of 1280 x 720, whatever the screen's size, so that a picture
/// of the window shows where to click. The default size is half of that, since software draws slowly. The program must open a
/// window as large as the screen.</remarks>
public sealed class VirtualScreen : IDisposable
{
    private const float ReferenceWidth = 1280;

    /// <summary>Bytes of one pixel in the screen's file: blue, green, red, nothing.</summary>
    private const int PixelSize = 4;

    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(180);
    private static readonly TimeSpan _retry = TimeSpan.FromSeconds(3);

    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-screen").FullName;
    private readonly Process _server;
    private readonly string _display;
    private readonly float _scale;

    public VirtualScreen(int width = 640, int height = 360)
    {
        (Width, Height, _scale) = (width, height, width / ReferenceWidth);
        _server = Start("Xvfb", ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-fbdir", _folder, "-nolisten", "tcp"]);
        var number = _server.StandardOutput.ReadLine();
        if (string.IsNullOrEmpty(number))
            throw new InvalidOperationException("the virtual screen did not start: " + _server.StandardError.ReadToEnd());
        _display = ":" + number;
    }

    /// <summary>Value for the variable DISPLAY.</summary>
    public string Display => _display;

    public int Width { get; }

    public int Height { get; }

    /// <summary>Starts a program on this screen; dispose it before the screen.</summary>
    public ScreenProgram Run(string program, params string[] arguments) =>
        new(program, arguments, new Dictionary<string, string> { ["DISPLAY"] = _display, ["SDL_VIDEO_DRIVER"] = "x11" });

    public void Click(float x, float y)
    {
        MoveTo(x, y);
        Mouse("mousedown", "1");
        // As long as a player's finger stays down.
        Thread.Sleep(150);
        Mouse("mouseup", "1");
    }

    /// <summary>Presses at one place, moves to the other and lets go.</summary>
    public void Drag(float fromX, float fromY, float toX, float toY)
    {
        const int steps = 8;
        MoveTo(fromX, fromY);
        Mouse("mousedown", "1");
        for (var i = 0; i <= steps; i++)
        {
            Thread.Sleep(50);
            MoveTo(fromX + (toX - fromX) * i / steps, fromY + (toY - fromY) * i / steps);
        }
        Thread.Sleep(100);
        Mouse("mouseup", "1");
    }

    /// <summary>Turns the wheel by this many notches, downwards if positive.</summary>
    public void Wheel(int notches)
    {
        for (var i = 0; i < Math.Abs(notches); i++)
            Mouse("click", notches > 0 ? "5" : "4");
    }

    /// <summary>Types a text. For a single key, Press takes a name such as "Escape".</summary>
    public void Type(string text) => Mouse("type", text);

    public void Press(string key) => Mouse("key", key);

    public void MoveTo(float x, float y) =>
        Mouse("mousemove", ((int)(x * _scale)).ToString(), ((int)(y * _scale)).ToString());

    public Color32 ColorAt(float x, float y) => ColorAt(Picture(), x, y);

    public Color32 ColorAt(Texture picture, float x, float y) => picture.Pixels[(Height - 1 - (int)(y * _scale)) * Width + (int)(x * _scale)];

    /// <summary>The pixels of a rectangle around a place.</summary>
    public Color32[] Patch(float x, float y, float width, float height)
    {
        var picture = Picture();
        return [.. Span(y, height).SelectMany(row => Span(x, width).Select(column => picture.GetPixel(column, Height - 1 - row)))];

        IEnumerable<int> Span(float middle, float length) => Enumerable.Range((int)((middle - length / 2) * _scale), (int)(length * _scale));
    }

    /// <summary>What is on the screen now.</summary>
    public Texture Picture()
    {
        var file = File.ReadAllBytes(Path.Join(_folder, "Xvfb_screen0"));
        int Field(int index) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(index * 4));

        // A window dump: its header ends with a name, then come the colour map and the rows from the top.
        const int headerSize = 0, bytesPerLine = 12, colorCount = 19, colorSize = 12;
        var rows = file.AsSpan(Field(headerSize) + Field(colorCount) * colorSize);
        var picture = new Texture(Width, Height);
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                var pixel = rows.Slice(y * Field(bytesPerLine) + x * PixelSize, PixelSize);
                picture.Pixels[(Height - 1 - y) * Width + x] = new Color32(pixel[2], pixel[1], pixel[0]);
            }
        }
        return picture;
    }

    /// <summary>Repeats an action until it has worked, since the program may not be ready. Slow programs get more time after each try.</summary>
    /// <param name="retry">Time before the second try. Where a late second one would do harm, it is longer than the program ever takes.</param>
    public void Repeat(Action act, Func<bool> happened, string what, TimeSpan? retry = null)
    {
        var (tries, sinceLast) = (0, Stopwatch.StartNew());
        WaitFor(() =>
        {
            if (happened())
                return true;
            if (sinceLast.Elapsed >= (retry ?? _retry) * tries)
            {
                act();
                tries++;
                sinceLast.Restart();
            }
            return false;
        }, what);
    }

    /// <summary>Waits for something to happen on the screen. If it does not, a picture of the screen is saved.</summary>
    public void WaitFor(Func<bool> happened, string what, TimeSpan? patience = null)
    {
        var time = Stopwatch.StartNew();
        while (!happened())
        {
            if (time.Elapsed > (patience ?? _patience))
                throw new TimeoutException($"{what}; see {SavePicture()}");
            Thread.Sleep(50);
        }
    }

    public void Dispose()
    {
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private string SavePicture()
    {
        var file = Path.Join(Path.GetTempPath(), $"kiln-failed-{Environment.ProcessId}-{Environment.TickCount64}.png");
        File.WriteAllBytes(file, Picture().EncodePng());
        return file;
    }

    private void Mouse(params string[] command)
    {
        using var tool = Start("xdotool", command);
        tool.WaitForExit();
    }

    private Process Start(string program, string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DISPLAY"] = _display;
        return Process.Start(start)!;
    }
}
