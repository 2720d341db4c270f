namespace Sample.Tests.Tables;

/// <summary>The sample world's tables as the game reads them.</summary>
public sealed class SampleTablesTests : IDisposable
{
    private readonly PackedTables _tables = new();

    public void Dispose() => _tables.Dispose();

    [Fact]
    public void All_readers_load_without_an_error_line()
    {
        _tables.CopySample();
        Assert.True(_tables.Pack(), _tables.Packed);
        _tables.Load();
        Assert.Empty(_tables.Errors);
    }
}
