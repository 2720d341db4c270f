using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>One release channel. Operations that a channel does not support do nothing and call no callback.</summary>
public abstract class SDKInterface
{
    protected SDKInterface() => Debug.Log(GetType().Name + ".ctor");

    public virtual void Init(Action? success, Action? fail) => Debug.Log(GetType().Name + " no need to init!!!");

    /// <param name="success">Gets the account's data, if the reply had any.</param>
    /// <param name="fail">Gets the reason, which may be empty.</param>
    public virtual void Login(Action<JObject?> success, Action<string> fail) { }

    /// <inheritdoc cref="Login"/>
    public virtual void LoginRenewal(Action<JObject?> success, Action<string> fail) { }

    /// <param name="payInfo">The game's request, a JSON object.</param>
    public virtual void Pay(string payInfo) { }

    /// <summary>Offers the hall's membership.</summary>
    public virtual void OpenBlueDiamond(string info) { }

    /// <summary>A store's answer to a purchase; 1 grants it.</summary>
    public virtual void PurchaseAuthorized(ulong orderID, int authorized) { }
}
