namespace Hearth;

/// <summary>The drawing surface inside the window: size in drawing pixels, safe area, orientation.</summary>
public sealed class Screen
{
    private (int Width, int Height)? _design;

    public int Width { get; internal set; } = 1280;

    public int Height { get; internal set; } = 720;

    /// <summary>The pixels that the window has; a game may draw fewer, which are stretched over it.</summary>
    public (int Width, int Height) Native { get; private set; } = (1280, 720);

    /// <summary>The size of the drawn picture. In a larger window it keeps about as many pixels, takes the window's shape, and is stretched.</summary>
    /// <remarks>Without a design size, and in a smaller window, every pixel is drawn.</remarks>
    public (int Width, int Height)? Design
    {
        get => _design;
        set
        {
            _design = value;
            FitToWindow();
        }
    }

    /// <summary>From the lower left.</summary>
    public Rect SafeArea { get; set; } = new(0, 0, 1280, 720);

    public bool FullScreen { get; set; }

    /// <summary>Asks for another size of the window, in the units of its desktop; the drawing size follows.</summary>
    public (int Width, int Height)? WantedWindow { get; set; }

    /// <summary>0 none, 3 landscape left, 4 landscape right.</summary>
    public int Orientation { get; set; } = 3;

    /// <summary>Changes the drawing size inside the window, never the monitor's mode.</summary>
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

    /// <summary>The window has got another size.</summary>
    internal void FollowWindow(int width, int height)
    {
        Native = (width, height);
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
