using System.Numerics;
using Hearth;

namespace zr;

/// <remarks>Creates an actor immediately, and starts loading its model.</remarks>
public partial class ActorManager
{
    /// <summary>The ids of units that exist only on the client; the people of a map have lower ones.</summary>
    public const uint ClientModelStartId = 300, ClientModelIdCount = 9700;

    private static uint _nextModel;

    static ActorManager() => Kiln.Singletons.Register(() => _nextModel = 0);

    /// <summary>The next id not used by an existing actor. If all are taken, the creation will be refused.</summary>
    public static UnitID GetAvailableModelId(byte actor_type)
    {
        var id = new UnitID(actor_type, 0, 0);
        for (var tries = 0; tries <= ClientModelIdCount; tries++)
        {
            id.obj_idx = ClientModelStartId + _nextModel;
            _nextModel = (_nextModel + 1) % ClientModelIdCount;
            if (Instance?.GetActor(id) == null)
                break;
        }
        return id;
    }

    /// <param name="showFashion">Not used.</param>
    /// <returns>Null if the unit already exists.</returns>
    [ScriptHidden]
    public T? CreateActor<T>(
        UnitCacheInfo info, Quaternion rot, Monster.CreateParam? createParam = null, bool showFashion = false,
        Action<Actor>? cbResloaded = null) where T : Actor, new()
    {
        if (Register<T>(info, createParam) is not { mAvatarCtrl: { } avatar } actor)
            return null;

        var scale = RoleHelp.GetTemplateScale(info);
        if (info.AOIPlayer is not { } player)
        {
            var template = RoleHelp.GetTemplateName(info);
            StartRoutine(avatar.CreateModelFromTemplate(template, info.PosBorn, rot, scale, cbResloaded, HidesWhileLoading<T>()));
        }
        else
        {
            Dress(avatar, player);
            if (player.isHenshin)
                avatar.CreateMechaModelFromModleList(info.PosBorn, rot, scale, cbResloaded);
            else
                StartRoutine(avatar.CreateModelFromModleList(info.PosBorn, rot, scale, cbResloaded));
        }

        if (!actor.IsShapeShift)
            actor.AfterCreate();
        return actor;
    }

    /// <summary>Creates an actor with an empty parent instead of a model, so the callback never runs.</summary>
    [ScriptHidden]
    public T? CreateActorWithoutModel<T>(
        UnitCacheInfo info, Quaternion rot, Monster.CreateParam? createParam = null, bool showFashion = false,
        Action<Actor>? cbResloaded = null) where T : Actor, new()
    {
        if (Register<T>(info, createParam) is not { } actor)
            return null;

        if (info.AOIPlayer == null || RoleHelp.FindRow(actor.TypeIdx) != null)
            actor.mAvatarCtrl?.CreateEmptyParentModel(info.PosBorn, rot, RoleHelp.GetTemplateScale(info), HidesWhileLoading<T>());
        actor.AfterCreate();
        return actor;
    }

    /// <summary>True for monsters, which stay hidden until their entrance.</summary>
    private static bool HidesWhileLoading<T>() => typeof(T) == typeof(Monster);

    private static void Dress(AvatarCtrl avatar, UnitEnterAOI._Player player)
    {
        avatar.SetMechaProperty(player.cover_fashions, true);
        if (RoleHelp.FindRow(player.type_idx) is { } row)
        {
            var kind = new VocationGenderPair(row.vocation, row.gender);
            avatar.SetAvatarProperty(player.model_id_list, player.fashions, player.suit_effects, kind, false);
        }
        avatar.CurShowType = player.isHenshin ? AvatarShowType.MECHA : AvatarShowType.NORMAL;
    }

    private T? Register<T>(UnitCacheInfo info, Monster.CreateParam? param) where T : Actor, new()
    {
        if (ActorSet.ContainsKey(info.UnitID))
        {
            GameDebug.LogError("Actor's key conflict. " + info.UnitID);
            return null;
        }

        var actor = new T();
        try
        {
            actor.OnCreate(info, param);
        }
        catch
        {
            // The actor may already have added itself to the set of its kind.
            Forget(info.UnitID);
            End(actor);
            throw;
        }
        ActorSet.Add(info.UnitID, actor);
        _hasChanged = true;
        return actor;
    }
}
