using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;

namespace Hearth;

/// <summary>One run of the program "ffmpeg", which decodes a film's pictures or its sound into a pipe.</summary>
/// <remarks>Reading waits for the program, so it must not happen on the main thread. Any
/// thread may dispose it, which ends the program.</remarks>
internal sealed partial class FilmDecoder : IDisposable
{
    public const int FrameRate = 30;

    private const int Channels = 2;
    private const int SampleRate = 44100;
    private const int LongestSoundSeconds = 600;
    private const int LargestSide = 1920;
    private const int LongestHead = 256;

    private readonly Process _process;
    private readonly Stream _pipe;
    private byte[]? _head;
    private int _isDisposed;

    /// <exception cref="Win32Exception">The program is not installed.</exception>
    private FilmDecoder(string path, params string[] output)
    {
        // Other formats, such as playlists, could lead to other files or to the network.
        string[] input = ["-protocol_whitelist", "file", "-format_whitelist", "mov,matroska,ogg", "-i", "file:" + Path.GetFullPath(path)];
        _process = Process.Start(new ProcessStartInfo("ffmpeg", ["-nostdin", "-v", "quiet", .. input, .. output, "pipe:1"])
        {
            RedirectStandardOutput = true,
            CreateNoWindow = true,
        })!;
        _pipe = _process.StandardOutput.BaseStream;
    }

    /// <summary>Decodes pictures at an even rate, with rows from the bottom. A few
    /// lines of text with the size precede each picture.</summary>
    public static FilmDecoder OpenPictures(string path) => new(
        path, "-map", "0:v:0", "-pix_fmt", "rgba", "-c:v", "pam", "-f", "image2pipe", "-vf",
        $"fps={FrameRate},scale='min(iw,{LargestSide})':'min(ih,{LargestSide})':force_original_aspect_ratio=decrease,vflip");

    /// <summary>Decodes the first sound track, up to <see cref="LongestSoundSeconds"/>.</summary>
    public static FilmDecoder OpenSound(string path) =>
        new(path, "-map", "0:a:0", "-t", $"{LongestSoundSeconds}", "-ac", $"{Channels}", "-ar", $"{SampleRate}", "-f", "s16le");

    /// <summary>Reads the whole sound; null for a silent film.</summary>
    public Sound? ReadSound()
    {
        var bytes = new MemoryStream();
        _pipe.CopyTo(bytes);
        var samples = MemoryMarshal.Cast<byte, short>(bytes.GetBuffer().AsSpan(0, (int)bytes.Length));
        return samples.Length < Channels ? null : new Sound(samples.ToArray(), Channels, SampleRate);
    }

    /// <summary>Reads the size; call it once, before the first picture.</summary>
    /// <exception cref="InvalidDataException">The film has no picture.</exception>
    public (int Width, int Height) ReadSize()
    {
        var text = new StringBuilder();
        while (text.Length < LongestHead && _pipe.ReadByte() is >= 0 and var letter)
        {
            if (text.Append((char)letter)[^1] != '\n' || HeadPattern().Match(text.ToString()) is not { Success: true } head)
                continue;
            _head = new byte[text.Length];
            return (int.Parse(head.Groups[1].ValueSpan), int.Parse(head.Groups[2].ValueSpan));
        }
        throw new InvalidDataException("it holds no picture");
    }

    /// <returns>False after the last picture.</returns>
    public bool ReadPicture(Color32[] pixels)
    {
        var bytes = MemoryMarshal.AsBytes(pixels.AsSpan());
        if (_pipe.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) < bytes.Length)
            return false;
        _pipe.ReadAtLeast(_head, _head!.Length, throwOnEndOfStream: false);
        return true;
    }

    public void Dispose()
    {
        if (Interlocked.Exchange(ref _isDisposed, 1) != 0)
            return;
        _process.Kill();
        _process.Dispose();
        _pipe.Dispose();
    }

    [GeneratedRegex(@"WIDTH (\d{1,4})\nHEIGHT (\d{1,4})\n.*ENDHDR\n", RegexOptions.Singleline)]
    private static partial Regex HeadPattern();
}
