namespace Kiln.Sample.Server;

/// <summary>A number of goods, named by a row of the goods table, which also has rows for money and experience.</summary>
public readonly record struct Gift(uint Goods, long Count, bool IsBound = true);
