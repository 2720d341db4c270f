/*
 * Builds doors, volumes and other objects from nodes of the shared level and checks when they
 * exist. A test adds its nodes to Level first and then lets the manager of that kind create the
 * objects, which are found by id. Firing CE_START_SWITCHSCENE makes the managers forget what was
 * used or built. The TableWorld is made anew for each test and disposed after it.
 */
using System.Numerics;
using Hearth;
using Kiln.Tests.Config;
using Tessel;
using Tessel.External;
using zr;
using zr.Dungeon;
using Volume = Tessel.Collider;

namespace Kiln.Tests.Scenes;

/// <summary>Doors, volumes and the other objects that are built from level data.</summary>
public sealed class LevelObjectTests : IDisposable
{
    private readonly TableWorld _world = new("data_door(id INT, res_path TEXT)");

    private static Data Level => DataManager.Instance.Data;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_door_closes_its_area_while_it_stands_and_one_removed_for_good_is_not_built()
    {
        var doors = DoorObjectManager.Instance;
        // Door 1 closes bit 1 of AreaExclude and door 2, with Flag 2, bit 3. At the start door 2
        // is left out because it is listed as removed, and door 3 because SpawnDirectly is false.
        foreach (var door in new Door[] { new() { Id = 1 }, new() { Id = 2, Flag = 2 }, new() { Id = 3, Flag = 4, SpawnDirectly = false } })
            Level.AddNode<Door>(door);
        CustomDataMgr.Instance.AddSceneObjectData(CustomDataType.SceneRemovedDoors, 2, false);
        doors.CreateAllDoorObjects();
        Assert.Equal(0b10, LevelManager.Instance.AreaExclude);

        var old = doors.GetDoorObject(1);
        // Creating a standing door again replaces its object and leaves its area closed.
        Assert.NotSame(old, doors.CreateDoorObject(1));
        // Asked for by id, door 2 is built although it is listed as removed.
        doors.CreateDoorObject(2);
        Assert.Equal(0b1010, LevelManager.Instance.AreaExclude);
        doors.RemoveDoorObject(1);
        Assert.Equal(0b1000, LevelManager.Instance.AreaExclude);
    }

    /// <summary>
    /// A ONCE volume with an event node disappears when entered. With node 0 it stays, but once
    /// removed it cannot be created again in this scene, while an INFINITY volume can.
    /// </summary>
    [Theory]
    [InlineData(Volume.ETypeLifeTime.ONCE, 5, false, false)]
    [InlineData(Volume.ETypeLifeTime.ONCE, 0, true, false)]
    [InlineData(Volume.ETypeLifeTime.INFINITY, 5, true, true)]
    public void A_volume_for_one_use_is_gone_until_the_next_scene(Volume.ETypeLifeTime life, int startNode, bool stays, bool comesAgain)
    {
        var volumes = ColliderObjectManager.Instance;
        Level.AddNode<Volume>(new Volume { LifeTime = life, EventInfo = new DummyEventCollider { EnterEventId = startNode } });
        volumes.CreateAllColliderObjects();
        volumes.GetColliderObjectBehaviour(1)!.OnColliderEnter();
        Assert.Equal(stays, volumes.GetColliderObject(1) != null);

        volumes.RemoveAllColliderObjects();
        Assert.Equal(comesAgain, volumes.CreateColliderObject(1) != null);
        ClientEventMgr.Fire(ClientEvent.CE_START_SWITCHSCENE);
        Assert.NotNull(volumes.CreateColliderObject(1));
    }

    [Fact]
    public void A_volume_has_the_trigger_of_its_shape()
    {
        static ColliderObject Build(ShapeInfo shape) => new(new Volume { Shape = shape });
        var (sphere, box) = (Build(new() { SphereRadius = 3 }), Build(new() { Type = ShapeType.BOX, BoxSize = new Vector3(4) }));
        sphere.SetLocalPlayerRadius(1);
        // The radius is worked out anew from the shape's 3: 3 - 0.5 = 2.5. Subtracting from the
        // last result, 2, would give 1.5. The box keeps its size of 4.
        sphere.SetLocalPlayerRadius(0.5f);
        box.SetLocalPlayerRadius(1);

        Assert.True(sphere.BindSceneObject.GetComponent<SphereCollider>() is
        {
            IsTrigger: true,
            Radius: 2.5f, SceneObject.Layer: Layers.IgnoreRaycast
        });
        Assert.True(box.BindSceneObject.GetComponent<BoxCollider>() is { IsTrigger: true, Size.X: 4 });
        Assert.Null(Build(new() { IsTrigger = false }).BindSceneObject.GetComponent<Hearth.Collider>());
    }

    [Fact]
    public void An_id_is_used_only_once_in_a_scene()
    {
        // Nodes without an Id are found under 1, and ids count separately for each kind, so these
        // four do not collide.
        Level.AddNode<Volume>(new Volume());
        Level.AddNode<Door>(new Door());
        Level.AddNode<Interaction>(new Interaction());
        Level.AddNode<OrdinaryObject>(new OrdinaryObject { InitHideNode = true });
        BuildAll();
        var hidden = OrdinaryObjectManager.Instance.GetOrdinaryObject(1)!;
        // A second request returns the same object, still hidden, and logs nothing, as the exact
        // list of errors below shows.
        Assert.Same(hidden, OrdinaryObjectManager.Instance.CreateOrdinaryObject(1));
        Assert.False(hidden.BindSceneObject.ActiveSelf);

        BuildAll();
        Assert.Equal(
            "collider door interaction ordinary".Split(' ').Select(kind => $"Create {kind} object error, id 1 has already exist!!!"),
            _world.TakeErrors());

        ClientEventMgr.Fire(ClientEvent.CE_START_SWITCHSCENE);
        BuildAll();
        Assert.Empty(_world.TakeErrors());

        static void BuildAll()
        {
            // The order of these calls is the order of the expected messages.
            ColliderObjectManager.Instance.CreateAllColliderObjects();
            DoorObjectManager.Instance.CreateAllDoorObjects();
            InteractionObjectManager.Instance.CreateAllInteractionObjects();
            OrdinaryObjectManager.Instance.CreateAllOrdinaryObjects();
        }
    }
}
