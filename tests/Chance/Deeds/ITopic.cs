namespace Kiln.Chance.Deeds;

/// <summary>A group of deeds, of which each kind of story has its own share.</summary>
internal interface ITopic
{
    Deed[] Deeds { get; }
}
