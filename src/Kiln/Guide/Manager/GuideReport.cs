namespace zr;

/// <summary>What is reported to the publisher's analytics about a guide's step.</summary>
internal enum GuideReport : uint
{
    Started = 0,
    Skipped = 1,
    Finished = 2,
}
