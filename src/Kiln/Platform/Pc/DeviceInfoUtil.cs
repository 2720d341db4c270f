namespace Corvid;

/// <summary>Window calls of the editions for computers; elsewhere they answer 0.</summary>
public static partial class DeviceInfoUtil
{
    public static void Init()
    {
    }

    /// <param name="index">16 for the width of the screen, 17 for its height.</param>
    public static int GetSystemResolution(int index) => 0;

    public static int ShowWindowEx(nint hWnd, int nCmdShow) => 0;
}

/// <summary>Makes the program's window ask for attention.</summary>
public static partial class FlashWin
{
    public static nint GetProcessWnd() => 0;
}
