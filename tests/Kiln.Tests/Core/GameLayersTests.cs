using System.Reflection;
using Hearth;

namespace Kiln.Tests.Core;

/// <summary>Data names the layers of the game, and code uses their numbers.</summary>
public sealed class GameLayersTests
{
    [Fact]
    public void Each_layer_is_found_by_the_name_that_code_has_for_it()
    {
        ClassRegistry.AddAssembly(typeof(GameLayers).Assembly);
        var numbers = typeof(GameLayers).GetMethods(BindingFlags.Public | BindingFlags.Static).Where(method => method.Name.StartsWith("get_", StringComparison.Ordinal));
        Assert.Equal(16, numbers.Count());
        Assert.All(numbers, number => Assert.Equal(number.Invoke(null, null), Layers.IndexOf(number.Name["get_".Length..])));
    }
}
