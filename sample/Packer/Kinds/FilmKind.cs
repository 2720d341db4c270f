/*
 * Encodes one film with an external program and adds the same bytes to the output under two names.
 * FindUnits yields its single unit only when the content has the video player's template and the
 * encoder is found on the PATH. Build then writes the sound to a temporary folder, and TryEncode
 * pipes the drawn frames into the encoder, which writes the film beside the sound.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Hearth;
using Workshop;

namespace Packer.Kinds;

/// <summary>The film that ships with the program, under both names that the game looks for. It needs the program "ffmpeg".</summary>
public sealed class FilmKind : ContentKind
{
    private const string Encoder = "ffmpeg";

    private static readonly string[] _names = ["loading_movie.mp4", "video.mp4"];

    private static bool HasEncoder => (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator)
        .Any(folder => File.Exists(Path.Join(folder, OperatingSystem.IsWindows() ? Encoder + ".exe" : Encoder)));

    public override int Turn => 0;

    /// <summary>Finds the film only if the content has a video player for it, and the machine has the encoder.</summary>
    public override IEnumerable<PackUnit> FindUnits(ContentFolder content) =>
        content.Files.Contains($"{ContentFolder.Resources}/VideoMovie/VideoPlayer.template.json") && HasEncoder
            ? [new PackUnit("film", [PackUnit.Workshop])]
            : [];

    public override void Build(PackUnit unit, PackOutput output)
    {
        var folder = Directory.CreateTempSubdirectory("kiln-film-");
        try
        {
            var (sound, film) = (Path.Join(folder.FullName, "sound.wav"), Path.Join(folder.FullName, "film.mp4"));
            // The sound goes through a file because the encoder's standard input is taken by the
            // pixels.
            File.WriteAllBytes(sound, PotFilm.Sound());
            if (!TryEncode(sound, film))
            {
                // A failed encoding costs only the film: the build goes on with a warning, and the
                // finally block still removes the folder.
                output.Warn($"{Encoder} could not make the film");
                return;
            }
            foreach (var name in _names)
                output.AddFile($"{PackOutput.ProgramFolder}/Packaged/{name}", File.ReadAllBytes(film));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static bool TryEncode(string sound, string film)
    {
        // Raw pixels carry no header, so their format, size and rate must stand before the first
        // input, "pipe:0", and must match what the loop below writes.
        string[] arguments =
        [
            "-v", "error", "-f", "rawvideo", "-pix_fmt", "rgba", "-s", $"{PotFilm.Width}x{PotFilm.Height}", "-r", $"{PotFilm.FrameRate}",
            "-i", "pipe:0", "-i", sound, "-pix_fmt", "yuv420p", "-threads", "1", film,
        ];
        using var encoder = Process.Start(new ProcessStartInfo(Encoder, arguments) { RedirectStandardInput = true })!;
        try
        {
            // The pipe closes when the try block ends, before WaitForExit. That end of input tells
            // the encoder that no frame follows; without it both processes would wait for each
            // other.
            using var pipe = encoder.StandardInput.BaseStream;
            var pixels = new Color32[PotFilm.Width * PotFilm.Height];
            for (var frame = 0; frame < PotFilm.FrameCount; frame++)
            {
                PotFilm.Draw(frame, pixels);
                pipe.Write(MemoryMarshal.AsBytes(pixels.AsSpan()));
            }
        }
        catch (IOException)
        {
            // The encoder has given up, and has said why.
        }
        encoder.WaitForExit();
        return encoder.ExitCode == 0;
    }
}
