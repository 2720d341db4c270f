using Hearth;

namespace zr;

/// <summary>Registers the device for push messages.</summary>
public partial class PushManager : Behaviour
{
}
