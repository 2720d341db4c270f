namespace Kiln.Sample.Server;

/// <summary>The random numbers of the world. The seed is fixed, so that the same play in lockstep has the same outcome.</summary>
[Service]
public sealed class Dice() : Random(Seed)
{
    private const int Seed = 1001;

    public float Between(float least, float most) => least + NextSingle() * (most - least);
}
