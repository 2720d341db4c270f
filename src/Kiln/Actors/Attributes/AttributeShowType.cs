namespace zr;

/// <summary>The unit of an attribute's value.</summary>
internal enum AttributeShowType
{
    Whole = 0,
    TenThousandths = 1,

    /// <summary>Hundredths of a percent.</summary>
    Percent = 2,
}
