namespace Packer.Tables;

/// <summary>What the cells of a column hold, by the names used in the typed header.</summary>
/// <remarks>Cells may be empty, except where a column alone is the key.</remarks>
public enum ColumnType
{
    /// <summary>Any text.</summary>
    Text,
    /// <summary>A whole number of 32 bits, signed or unsigned.</summary>
    Int,
    /// <summary>A whole number of 64 bits.</summary>
    Long,
    /// <summary>A decimal number, with a point.</summary>
    Float,
    /// <summary>0 or 1.</summary>
    Flag,
    /// <summary>Whole numbers: [1,2,3].</summary>
    List,
    /// <summary>Texts without commas: [a,b].</summary>
    Texts,
    /// <summary>Decimal numbers, including vectors and points: [1.5,0,-2].</summary>
    Floats,
    /// <summary>One group: {1,2}.</summary>
    Group,
    /// <summary>Lists of groups: [{1,2},{3,4}].</summary>
    Groups,
}
