namespace Hearth;

/// <summary>The size and state of the window, and of the picture drawn in it.</summary>
public sealed class Screen
{
    private (int Width, int Height)? _design;

    public int Width { get; internal set; } = 1280;

    public int Height { get; internal set; } = 720;

    /// <summary>The window's size in the desktop's units, which are larger than pixels on some displays.</summary>
    public (int Width, int Height) WindowSize { get; private set; } = (1280, 720);

    /// <summary>The window's size in pixels; a game may draw fewer, which are stretched.</summary>
    public (int Width, int Height) Native { get; private set; } = (1280, 720);

    /// <summary>The preferred size of the drawn picture. In a larger window, the smallest picture of the window's
    /// shape that holds this size is drawn, and stretched.</summary>
    /// <remarks>Without a design size, or in a smaller window, every pixel is drawn.</remarks>
    public (int Width, int Height)? Design
    {
        get => _design;
        set
        {
            _design = value;
            FitToWindow();
        }
    }

    /// <summary>Area free of notches and rounded corners, from the lower left.</summary>
    public Rect SafeArea { get; set; } = new(0, 0, 1280, 720);

    public bool FullScreen { get; set; }

    /// <summary>Finds the size of the largest window that the desktop has room for, in its units. Null where any size will do.</summary>
    public Func<(int Width, int Height)?>? Room { get; set; }

    /// <summary>Requests another window size, in the desktop's units; the drawing size follows.</summary>
    public (int Width, int Height)? WantedWindow { get; set; }

    /// <summary>Screen orientation: 0 none, 3 landscape left, 4 landscape right.</summary>
    public int Orientation { get; set; } = 3;

    /// <summary>Changes the drawing size, but not the window or the monitor's mode.</summary>
    public void SetResolution(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width == Width && height == Height))
            return;
        Width = width;
        Height = height;
        SafeArea = new Rect(0, 0, width, height);
        Resized?.Invoke();
    }

    public event Action? Resized;

    /// <summary>Called when the window has a new size.</summary>
    internal void FollowWindow((int Width, int Height) size, (int Width, int Height) pixels)
    {
        WindowSize = size;
        Native = pixels;
        FitToWindow();
    }

    private void FitToWindow()
    {
        var (width, height) = Native;
        var (wide, high) = Design ?? Native;
        if (width * high > wide * height)
            wide = width * high / height;
        else
            high = height * wide / width;
        if (wide < width)
            SetResolution(wide & ~1, high & ~1);
        else
            SetResolution(width, height);
    }
}
