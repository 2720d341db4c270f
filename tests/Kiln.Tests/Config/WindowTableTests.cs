/*
 * Feeds small text tables to the readers of systems, red points, currency panels, quick jumps and
 * windows, and checks their answers. A test builds a TableWorld whose heading line gives a table's
 * name and typed columns and whose rows separate their cells with bars. It then loads a reader by
 * the table's name and queries it. Complaints made while loading are collected by the world and
 * fetched with TakeErrors. Several rows are broken or incomplete on purpose, because the fallbacks
 * for such cells are part of what is checked.
 */
using zr;

namespace Kiln.Tests.Config;

/// <summary>Windows, the main display's buttons and red points.</summary>
public class WindowTableTests
{
    [Fact]
    public void Systems_are_sorted_and_know_those_that_they_close()
    {
        using var world = new TableWorld("""
            sys_config(sys_id INT, position TEXT, fixed_pos TEXT, sort_order INT, is_need_anim INT, main_ui_btn_id INT, sys_id_close_present INT)
            1|SYS_TRBTN_POS|abc|5|0|9|5
            2|SYS_TRBTN_POS||1|0|9|5
            3|SYS_TRBTN_POS||3|0|0|5
            4|SYS_LBBTN_POS|||0|0|0
            5|SYS_LBBTN_POS|1|5|0|0|0
            12|||0|1|0|0
            434|||0|1|0|0
            """);
        var systems = world.Load<DBSysConfig>("sys_config");
        // Row 12 asks for an animation without a position or a button, so it is reported and its
        // NeedAnim reads false. Row 434 has the same cells but keeps its animation, so that id is
        // treated apart.
        Assert.Contains("sys:12 在主ui上没有图标, 却配置了开启动画", world.TakeErrors());
        // Systems without a position come first, then SYS_LBBTN_POS, then SYS_TRBTN_POS. The
        // sort_order does not decide alone: 3 (order 3) precedes 2 (order 1), yet 1 with order 5
        // and the fixed_pos "abc" comes last.
        Assert.Equal([12u, 434u, 5u, 4u, 3u, 2u, 1u], systems.GetAllSysConfig().Select(system => system.Id));
        Assert.True(!systems.GetConfigById(12)!.NeedAnim && systems.GetConfigById(434)!.NeedAnim);
        Assert.Equal([1u, 2u, 3u], systems.GetRelationSysById(5)!);
        // Button 9 belongs to systems 1 and 2, and 1 is returned although 2 is sorted before it.
        // No row has button 5, so the system whose own id is 5 is the answer.
        Assert.Equal((1u, 5u), (systems.GetFirstMainId(9)!.Id, systems.GetFirstMainId(5)!.Id));
    }

    [Theory]
    [InlineData("{open, 3 ,{10,0,0}}", 2, 10, 3)]
    [InlineData("{close,3,{10,0,0}}", null, 0, 0)]
    [InlineData("", null, 0, 0)]
    public void Systems_open_on_the_given_day_of_their_server(string rule, int? days, int hours, uint day)
    {
        using var world = new TableWorld($"sys_config(sys_id INT, time_limit TEXT)\n1|{rule}");
        var system = world.Load<DBSysConfig>("sys_config").GetConfigById(1)!;
        // Day 1 is the opening day itself, so day 3 at ten o'clock is the opening date, without
        // its time of day, plus 2 days and 10 hours. A closed or empty rule leaves the default
        // time and day 0.
        var opening = days is { } wait ? Game.Instance.ServerOpenDateTime.Date.AddDays(wait).AddHours(hours) : default;
        Assert.Equal((opening, day), (system.TimeLimit, system.TimeLimitDay));
    }

    [Fact]
    public void Red_points_form_a_graph_without_cycles()
    {
        // A link that would close a circle is refused and logged. Row 4 may name 5 before 5 has
        // its own row, so it is 5 naming 4 that fails. Later 1 cannot have the parent 3, since 1
        // leads to 2 and 2 to 3.
        using var world = new TableWorld("""
            data_red_point(id INT, parentIds TEXT, sysId INT)
            1||0
            2|[1]|0
            3|[2,1]|7
            4|[5]|0
            5|[4]|0
            1|[3]|0
            6|[6]|0
            3||9
            """);
        var points = world.Load<DBRedPoint>("data_red_point");
        Assert.Equal([2u], points.GetRedPointItem(1)!.ChildIds!);
        // Row 3 names 2 and 1, but 1 is already reached through 2 and is dropped. The second row
        // for 3 changes neither its parents nor its sysId 7.
        Assert.Equal([2u], points.GetRedPointItem(3)!.ParentIds!);
        Assert.Equal(7u, points.GetRedPointItem(3)!.sysId);
        Assert.Null(points.GetRedPointItem(5)!.ParentIds);
        Assert.Equal(
            ["[AddRedPointData]parent = 4 child = 5", "[AddRedPointData]parent = 3 child = 1", "[AddRedPointData]parent = 6 child = 6"],
            world.TakeErrors());
    }

    [Theory]
    [InlineData("A", "7", "b")]
    [InlineData("A", "9", "a")]
    [InlineData("A", null, "a")]
    [InlineData("B", "7", null)]
    public void Windows_use_the_row_of_their_parameter_or_else_the_general_one(string window, string? param, string? id)
    {
        using var world = new TableWorld("""
            data_currency_window_display(panel_name TEXT, money_type_list TEXT, panel_param1 TEXT, id TEXT)
            A|[1]||a
            A|[2]|7|b
            B|[2]|8|c

            data_quickjump_config(win_name TEXT, classfly TEXT, jump_id TEXT)
            A||a
            A|7|b
            """);
        Assert.Equal(id, world.Load<DBCurrencyPanel>("data_currency_window_display").GetSuitableInfo(window, param)?.id);
        // The quick jump for A is "a" with 7, 9 and null alike.
        Assert.Equal(window == "A" ? "a" : null, world.Load<DBQuickJump>("data_quickjump_config").GetQuickJumpInfo(window, param)?.jump_id);
    }

    /// <summary>
    /// An empty delay gives 10 seconds up to 1024 megabytes and 20 above that. The unreadable "abc"
    /// gives 10 even at 1025, and a written 30 stays as it is. A layer index that is empty or no
    /// number becomes -1.
    /// </summary>
    [Theory]
    [InlineData("", 1024, 10, "", -1)]
    [InlineData("", 1025, 20, "", -1)]
    [InlineData("abc", 1025, 10, "3", 3)]
    [InlineData("30", 1025, 30, "x", -1)]
    public void Closed_windows_are_kept_longer_if_there_is_plenty_of_memory(string delay, int memory, ushort seconds, string place, short index)
    {
        using var world = new TableWorld($"""
            data_ui_manager(name TEXT, support_back INT, destroy_delay_time TEXT, static_layer_index TEXT)
            LoginWindow|2|{delay}|{place}
            """);
        Hearth.Application.Device.MemoryMegabytes = memory;
        var windows = world.Load<DBUIManager>("data_ui_manager");
        var window = windows.GetData("LoginWindow")!;
        Assert.Equal((seconds, index, false), (window.destroy_delay_time, window.static_layer_index, window.support_back));
        Assert.Same(window, windows.GetData("LoginWindow"));
        Assert.Null(windows.GetData("NoWindow"));
    }
}
