/*
 * Holds the channel's implementation, its config and the component that runs coroutines, and
 * forwards the game's requests to the channel. PcEdition sets the runner, then calls Init, then
 * InitSDK. KestrelSDKCommon comes back here for the config and to start its requests.
 */
using System.Collections;
using Hearth;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>Passes the game's requests to the publisher, whichever channel it was released through.</summary>
public class SDKManager : zr.Singleton<SDKManager>
{
    private SDKInterface? _sdk;
    private SDKConfig? _config;
    private Behaviour? _runner;

    /// <summary>Sets the component that runs the requests; without one, none is sent.</summary>
    public void SetCompBehaviour(Behaviour behaviour) => _runner = behaviour;

    /// <summary>
    /// Null means that the routine was not started, so callbacks inside it will not run.
    /// </summary>
    public Routine? StartCoroutine(IEnumerator routine) => _runner.IsAlive() ? _runner.StartRoutine(routine) : null;

    public void Init(SDKInterface impl, SDKConfig config)
    {
        Debug.Log("SDKManager.Init");
        (_sdk, _config) = (impl, config);
    }

    public SDKConfig? GetConfig() => _config;

    /// <summary>
    /// Null before Init, and also when the config is of another type.
    /// </summary>
    public T? GetConfig<T>() where T : SDKConfig => _config as T;

    public T? GetSDKImpl<T>() where T : SDKInterface => _sdk as T;

    public void InitSDK(Action? success, Action? fail) => SdkFor("Init sdk")?.Init(success, fail);

    public void LoginSDK(Action<JObject?> success, Action<string> fail) => SdkFor("Login sdk")?.Login(success, fail);

    public void LoginSDKRenewal(Action<JObject?> success, Action<string> fail) => SdkFor("Login sdk renewal")?.LoginRenewal(success, fail);

    public void Pay(string payInfo) => SdkFor("Pay")?.Pay(payInfo);

    public void OpenBlueDiamond(string info) => SdkFor("OpenBlueDiamond")?.OpenBlueDiamond(info);

    public void PurchaseAuthorized(ulong orderID, int authorized) => SdkFor("PurchaseAuthorized")?.PurchaseAuthorized(orderID, authorized);

    /// <summary>
    /// Before Init this logs the operation and returns null; the caller's "?." then drops the
    /// request without calling its callbacks.
    /// </summary>
    private SDKInterface? SdkFor(string operation)
    {
        if (_sdk is null)
            Debug.LogError(operation + " error, impl is null!!!");
        return _sdk;
    }
}
