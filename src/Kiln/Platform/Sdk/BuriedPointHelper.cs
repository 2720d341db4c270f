namespace zr;

/// <summary>Events for advertising trackers.</summary>
public static partial class BuriedPointHelper
{
    public static void ReportTapjoyEvnet(string value, string category)
    {
    }
}
