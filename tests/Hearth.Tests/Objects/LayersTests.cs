namespace Hearth.Tests;

/// <summary>Stored masks rely on the numbers behind the layers' names.</summary>
public class LayersTests
{
    [Theory]
    [InlineData("Default", 0)]
    [InlineData("SplitSceneFar", 26)]
    [InlineData("", -1)]
    [InlineData("nowhere", -1)]
    public void Names_have_their_numbers(string name, int index) => Assert.Equal(index, Layers.IndexOf(name));

    [Fact]
    public void An_unknown_layer_selects_the_empty_bit() => Assert.Equal(1 << 31, Layers.MaskOf("nowhere"));
}
