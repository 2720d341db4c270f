namespace Kiln.Sample.Server;

/// <summary>Answers the messages of one module. Every class of this kind is found and made at the start.</summary>
/// <remarks>Constructors may ask for any service of the server and for other modules.</remarks>
public abstract class MessageModule
{
    /// <summary>Orders what a login is told: modules with low numbers run their <see cref="SendAll"/> first.</summary>
    public abstract int Number { get; }

    /// <summary>Names the messages that this module answers.</summary>
    public abstract void Register(MessageRouter router);

    /// <summary>Sends the module's part of everything that a role's player must know after entering.</summary>
    public virtual void SendAll(Player player)
    {
    }
}
