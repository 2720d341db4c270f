/*
 * Checks that red points pass their state up to the points above them and on to widgets. The
 * constructor registers a table and fills it with the graph before the manager is first used here.
 * The tests then switch the lowest points and read the result through Lit or from a widget's dot.
 */
using Hearth;
using zr;
using zr.ui;

namespace Kiln.Tests.UI;

/// <summary>Red points in a small graph: 11 and 12 lie below 1, and 12 below 2 as well.</summary>
public sealed class RedPointTests : WidgetTest
{

    public RedPointTests()
    {
        var table = new DBRedPoint("data", "data_red_point");
        DBManager.Instance.RegisterDB(table);
        AssemblyBridge.Instance.ComponentEmployer = new ZComponent();
        // The list holds the points directly above the new one; null makes it a top point.
        table.AddRedPointData(11, [1], 0);
        table.AddRedPointData(12, [1, 2], 0);
        table.AddRedPointData(1, null, 0);
        _ = Points;
    }

    private static RedPointDataMgr Points => RedPointDataMgr.Instance;

    [Fact]
    public void A_point_lights_all_above_it()
    {
        Points.EnableRedPoint(12, true);
        Points.EnableRedPoint(11, true);
        Assert.Equal([1, 2, 11, 12], Lit());
        // Point 2 goes dark with its only child, but 1 stays lit because 11 is still on.
        Points.EnableRedPoint(12, false);
        Assert.Equal([1, 11], Lit());
        Points.EnableRedPoint(11, false);
        Assert.Empty(Lit());

        // Only the lowest points can be switched.
        Points.SetRedPointVisible_out(1, true);
        Assert.Empty(Lit());
        Assert.NotEmpty(Errors);
    }

    [Fact]
    public void A_widget_shows_the_point_of_its_key()
    {
        var widget = Add<RedPoint>(48, 48);
        var dot = Add<Image>(18, 18, widget).SceneObject;
        widget.AssignRedPointObj = dot;
        widget.PointKey = 1;
        // The new key is taken over only with the next frame; until then the old one is read.
        Assert.Equal(0u, widget.PointKey);
        Step(0.1f);
        Assert.False(dot.ActiveSelf);
        Points.EnableRedPoint(11, true);
        Assert.True(dot.ActiveSelf);

        widget.PointKey = 2;
        Step(0.1f);
        Assert.False(dot.ActiveSelf);
        widget.SceneObject.SetActive(false);
        // An inactive widget leaves its dot alone and catches up once it is active again, without
        // waiting for a frame.
        Points.EnableRedPoint(12, true);
        Assert.False(dot.ActiveSelf);
        widget.SceneObject.SetActive(true);
        Assert.True(dot.ActiveSelf);
    }

    private static uint[] Lit() => [.. ((uint[])[1, 2, 11, 12]).Where(Points.GetRedPointVisible)];
}
