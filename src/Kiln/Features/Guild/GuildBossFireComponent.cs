using Hearth;
using Net;
using zr;
using Timer = Utils.Timer;

/// <summary>An object to gather at the guild boss: while the server says that it burns, it shows its fire and cannot be touched.</summary>
[ScriptVisible]
public class GuildBossFireComponent : Behaviour
{
    private const float MillisecondsInSecond = 1000;

    /// <summary>The last list of fires, kept for objects that appear later: the id of each, and the server time at which it goes out.</summary>
    private static List<PkgKvMin> _fires = [];

    private uint _id;
    private SceneObject? _fire;
    private Collider? _collider;
    private Timer? _timer;

    static GuildBossFireComponent() => Kiln.Singletons.Register(() => _fires = []);

    public void Init(uint id) => _id = id;

    /// <summary>Called once the first child, the model, is loaded.</summary>
    public void OnResLoaded()
    {
        if (!_fire.IsAlive() && Transform.ChildCount > 0)
            _fire = Transform.GetChild(0).Find("Fire")?.SceneObject;
        if (!_collider.IsAlive())
            _collider = SceneObject.GetComponentInChildren<Collider>();
        FollowFires();
    }

    public void ShowFire(bool isShow)
    {
        if (_fire.IsAlive())
            _fire.SetActive(isShow);
        if (_collider.IsAlive())
            _collider.Enabled = !isShow;
    }

    /// <param name="remainTime">Milliseconds.</param>
    public void UpdateTimer(float remainTime)
    {
        if (remainTime > 0)
            return;
        StopTimer();
        ShowFire(false);
    }

    protected override void OnStart() => Game.Instance.On<S2CDungeonGuildBossFire>(OnFires);

    protected override void OnDestroyed()
    {
        StopTimer();
        Game.Instance.Off<S2CDungeonGuildBossFire>(OnFires);
    }

    private void OnFires(S2CDungeonGuildBossFire message)
    {
        _fires = message.fires;
        FollowFires();
    }

    /// <summary>An object that is not in the list stays as it is.</summary>
    private void FollowFires()
    {
        if (_fires.FindLast(fire => fire.k == _id) is not { } own)
            return;

        StopTimer();
        var seconds = (long)own.v - Game.Instance.ServerTime;
        ShowFire(seconds > 0);
        if (seconds > 0)
            _timer = new Timer(seconds * MillisecondsInSecond, false, MillisecondsInSecond, UpdateTimer);
    }

    private void StopTimer()
    {
        _timer?.Destroy();
        _timer = null;
    }
}
