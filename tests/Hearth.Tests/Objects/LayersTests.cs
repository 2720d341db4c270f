/*
 * Checks that layer names map to fixed numbers, and what unknown names give.
 */
namespace Hearth.Tests;

/// <summary>Layer numbers, on which stored masks rely.</summary>
public class LayersTests
{
    static LayersTests() => ClassRegistry.AddAssembly(typeof(LayersTests).Assembly);

    [Theory]
    [InlineData("Default", 0)]
    [InlineData("Wall", 12)]
    [InlineData("", -1)]
    [InlineData("nowhere", -1)]
    public void Names_have_their_numbers(string name, int index) => Assert.Equal(index, Layers.IndexOf(name));

    /// <summary>
    /// An unknown name has index -1, and C# takes 1 &lt;&lt; -1 for an int as 1 &lt;&lt; 31.
    /// </summary>
    [Fact]
    public void An_unknown_layer_selects_the_empty_bit() => Assert.Equal(1 << 31, Layers.MaskOf("nowhere"));
}
