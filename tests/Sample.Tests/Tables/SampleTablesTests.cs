namespace Sample.Tests.Tables;

/// <summary>The sample world's tables as the game reads them.</summary>
public sealed class SampleTablesTests : TableTest
{
    /// <remarks>Any error line fails a test of this kind.</remarks>
    [Fact]
    public void All_readers_load_without_an_error_line()
    {
        CopySample();
        Assert.True(Pack(), Told);
        Load();
    }
}
