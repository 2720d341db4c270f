/*
 * Runs the desktop program with a request for help or a mistaken option, and checks its exit code,
 * its first line and that the list of options is printed either way.
 */
namespace Kiln.Play.Tests.Startup;

/// <summary>What the program prints about its options, right or wrong.</summary>
public class StartOptionsTests
{
    [Theory]
    [InlineData("--help", 0, "--settings FILE")]
    [InlineData("--world anywhere -h", 0, "--settings FILE")]
    [InlineData("--word anywhere", 1, "unknown option --word")]
    [InlineData("--fullscreen", 1, "unknown option --fullscreen")]
    [InlineData("--world anywhere --size", 1, "--size needs a value")]
    [InlineData("--size=800x600", 1, "unknown option --size=800x600")]
    [InlineData("--after soon", 1, "soon is not a number of seconds")]
    public void The_list_of_options_follows_what_is_wrong_with_them(string arguments, int exitCode, string firstLine)
    {
        // Arguments are split at each space, so no value in the cases can contain one.
        using var program = new ScreenProgram("Kiln.Desktop", arguments.Split(' '), []);
        Assert.Equal(exitCode, program.WaitForEnd());
        // After a mistake the message comes first; for help the list itself does, beginning with
        // --settings.
        Assert.StartsWith(firstLine, program.Lines[0]);
        Assert.Contains(program.Lines, line => line.StartsWith("--world FOLDER"));
    }
}
