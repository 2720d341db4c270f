namespace Kiln.Sample.Server;

/// <summary>So many of one row of the goods table, which also has rows for money and for experience.</summary>
public readonly record struct Gift(uint Goods, long Count, bool IsBound = true);
