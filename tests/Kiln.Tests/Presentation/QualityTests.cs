/*
 * Checks how a device's model, chip and hardware figures lead to a graphics level, and how that
 * level and the saved options limit the players and the drawing size. Most tests load the small
 * tables below, describe a device and call DeviceAdaptation, which leaves its result in static
 * settings. The device and saved options must therefore be in place before that call.
 */
using Hearth;
using Kiln.Tests.Config;
using zr;

namespace Kiln.Tests.Presentation;

/// <summary>Which level of graphics a device gets, and what follows from it.</summary>
public sealed class QualityTests
{
    /// <summary>
    /// The phone has level 2 and the chip level 3, so a result shows which list decided.
    /// </summary>
    private const string Lists = """
        device_list(device TEXT, gl_level INT)
        Known Phone|2

        chip_list(chip_type TEXT, gl_level INT)
        Known Chip|3

        chip_limit_list(chip_type TEXT, gl_max_level INT)
        Mali-G72|3

        ub_game(name TEXT, cvalue TEXT)
        GAME_MAX_PLAYER_MID|15
        """;

    /// <summary>
    /// The model goes before the chip, and the chip before the hardware. The fourth and fifth rows
    /// differ only in the chip: it starts with a name on the limit list, which lowers 4 to 3. In
    /// the next two, 1024 against 768 of graphics memory separates level 2 from 1.
    /// </summary>
    [Theory]
    [InlineData("Known Phone", "Known Chip", 8, 2400, 2048, 2, 1)]
    [InlineData("", "Known Chip", 2, 2400, 2048, 3, 2)]
    [InlineData("", "", 2, 2400, 2048, 1, 3)]
    [InlineData("", "", 8, 2400, 2048, 4, 0)]
    [InlineData("", "Mali-G72 MP12", 8, 2400, 2048, 3, 0)]
    [InlineData("", "", 4, 1500, 1024, 2, 0)]
    [InlineData("", "", 4, 1500, 768, 1, 0)]
    [InlineData("", "software", 16, 4000, 128, 1, 0)]
    public void A_device_is_graded_by_the_lists_or_else_by_its_hardware(
        string model, string chip, int cores, int speed, int memory, int level, int source)
    {
        using var world = new TableWorld(Lists);
        var device = Application.Device;
        (device.Model, device.ProcessorCount, device.ProcessorMegahertz, device.MemoryMegabytes) = (model, cores, speed, 4096);
        device.Graphics = new GraphicsFacts(chip, MemoryMegabytes: memory);

        QualitySetting.DeviceAdaptation();

        Assert.Equal((level, level, source), (QualitySetting.GraphicLevel, Application.Rendering.Quality.Level, QualitySetting.UseScore));
    }

    /// <summary>
    /// The phone is advised level 2. A saved 4 is cut to 2, and the table's 15 players replace the
    /// saved 40; a saved 1 stays and shows none.
    /// </summary>
    [Theory]
    [InlineData(4, 2, 15)]
    [InlineData(1, 1, 0)]
    public void A_saved_level_counts_up_to_the_advised_one_and_limits_the_players_shown(int saved, int level, int players)
    {
        using var world = new TableWorld(Lists);
        Application.Device.Model = "Known Phone";
        (GlobalSettings.Instance.GraphicLevel, GlobalSettings.Instance.MaxPlayerCount) = (saved, 40);
        GlobalSettings.Instance.Save();

        QualitySetting.DeviceAdaptation();

        Assert.Equal((level, players), (QualitySetting.GraphicLevel, QualitySetting.MaxPlayerCount));
    }

    [Fact]
    public void After_a_damaged_file_the_options_adapt_to_the_device_again()
    {
        using var world = new TableWorld(Lists);
        Application.Device.Model = "Known Phone";
        // Must be written before Init, which reads the options from it.
        File.WriteAllText(PQOSManager.getOSBridge().getGameResPath() + "player_config.json", "[damaged");
        GlobalSettings.Instance.Init();

        QualitySetting.DeviceAdaptation();

        Assert.Equal(15, QualitySetting.MaxPlayerCount);
    }

    /// <summary>
    /// The larger of the two ratios sets the scale: for 1920 by 1200, 1280 / 1920 beats 720 / 1200
    /// and gives 1280 by 800. A window smaller than the request is not enlarged.
    /// </summary>
    [Theory]
    [InlineData(2340, 1080, 1560, 720)]
    [InlineData(1920, 1200, 1280, 800)]
    [InlineData(640, 360, 640, 360)]
    public void The_drawing_size_keeps_the_windows_shape_and_comes_back_with_the_highest_level(int width, int height, int drawnWidth, int drawnHeight)
    {
        using var app = new Application(new ApplicationOptions { Width = width, Height = height });

        QualitySetting.SetScreenResolution(1280, 720);
        Assert.Equal((drawnWidth, drawnHeight), (Application.Screen.Width, Application.Screen.Height));
        QualitySetting.SetScreenResolution(1920, 1080);
        Assert.Equal((width, height), (Application.Screen.Width, Application.Screen.Height));
    }
}
