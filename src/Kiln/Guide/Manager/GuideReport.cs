namespace zr;

/// <summary>What the publisher's analytics hear of a guide's step.</summary>
internal enum GuideReport : uint
{
    Started = 0,
    Skipped = 1,
    Finished = 2,
}
