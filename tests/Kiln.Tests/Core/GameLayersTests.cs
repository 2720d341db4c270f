using System.Reflection;
using Hearth;

namespace Kiln.Tests.Core;

/// <summary>The game's layers, which data refers to by name and code by number.</summary>
public sealed class GameLayersTests
{
    [Fact]
    public void Each_layer_has_the_same_name_in_data_and_code()
    {
        ClassRegistry.AddAssembly(typeof(GameLayers).Assembly);
        var numbers = typeof(GameLayers).GetMethods(BindingFlags.Public | BindingFlags.Static).Where(method => method.Name.StartsWith("get_", StringComparison.Ordinal));
        Assert.NotEmpty(numbers);
        Assert.All(numbers, number => Assert.Equal(number.Invoke(null, null), Layers.IndexOf(number.Name["get_".Length..])));
    }
}
