namespace zr;

/// <summary>How the value of an attribute is to be read.</summary>
internal enum AttributeShowType
{
    Whole = 0,
    TenThousandths = 1,

    /// <summary>In hundredths of a percent.</summary>
    Percent = 2,
}
