using Hearth;

namespace KilnEngine;

/// <summary>Loads assets for callers that cannot wait in a routine.</summary>
public partial class ResourceUtilEx : Behaviour
{
}
