/*
 * Stress-tests how actors load, change and drop their models when orders for them overlap. Each
 * round adds a batch of seeded players, lets them do random deeds for some frames, and then waits
 * until what is drawn matches what was asked for. Shuffled does every deed twice, once on the real
 * Actor and once in its own fields, from which Expected derives the names that Figures.On should
 * read from the scene. At the end of a round the players are destroyed, and the pools must hold
 * nothing but the game's own figure.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Net;
using zr;
using static Kiln.Play.Tests.Looks.Figures;

namespace Kiln.Play.Tests.Looks;

/// <summary>Mounts, shapes, clothes, deaths and leaving, in any order and while models still load.</summary>
public sealed class ShuffleTests
{
    /// <summary>
    /// Twenty rounds of fifty give the thousand seeds, 0 to 999; round 3, for example, uses 150 to
    /// 199.
    /// </summary>
    private const int Rounds = 20, AtOnce = 50, BusyFrames = 45;

    [Fact]
    public void A_thousand_sequences_end_in_the_last_state_sent_and_leave_nothing_behind()
    {
        using var game = WorldGame.Enter();
        game.Step(1);
        for (var round = 0; round < Rounds; round++)
        {
            var players = Enumerable.Range(round * AtOnce, AtOnce).Select(seed => new Shuffled(game, seed)).ToList();
            for (var frame = 0; frame < BusyFrames; frame++)
            {
                players.ForEach(player => player.Act());
                game.Step();
            }

            // Rounds 9 and 19 change the scene straight after the busy frames, while models may
            // still be loading.
            if (round % 10 == 9)
                game.GoTo(SceneHelp.Instance.CurSceneID == 1001 ? 1002u : 1001);
            // This follows the change of scene, so an actor destroyed by then for whatever reason
            // is no longer compared.
            players.RemoveAll(player => player.Actor.IsDestroy);
            // Hide may have left a player invisible, and On lists only models whose renderer is
            // enabled.
            players.ForEach(player => player.Actor.mVisibleCtrl!.SetActorVisible(true, VisiblePriority.EXCEPT));
            // At least 31 frames pass before a match may end the wait, because an early match
            // could still be undone by a late load; after 200 frames the assertion below decides.
            for (var frame = 0; frame < 200 && !(frame > 30 && players.TrueForAll(player => player.IsAsSaid)); frame++)
                game.Step();
            game.Step(0.5f);

            Assert.All(players, player => Assert.True(player.IsAsSaid, player.ToString()));
            // A player in another shape keeps the companion that he had when he changed shape.
            Assert.InRange(Rented().Count(marker => NameOf(marker) == "LittleMoth"),
                players.Count(player => player.WantsMoth && !player.IsShifted), players.Count(player => player.WantsMoth || player.IsShifted));
            players.ForEach(player => ActorManager.Instance!.DestroyActor(player.Actor.UID));
            game.Step(0.5f);
            // The one dressed figure left over is the game's own player, who is not in the list.
            Assert.Equal(["avatar"], Rented().Where(marker => marker.poolType == ObjCachePoolType.ACTOR).Select(NameOf));
            Assert.Empty(ActorManager.Instance!.ClientModelSet);
        }
    }

    /// <summary>A Warden to whom random things happen, and the state that a server would have sent last.</summary>
    private sealed class Shuffled
    {
        private const uint PlainHammer = 2101;

        private static readonly VocationGenderPair _warden = new(1, 1);

        private readonly int _seed;
        private readonly Random _chance;
        private readonly List<string> _story = [];
        /// <summary>
        /// These fields hold the last state asked for; each deed must change them together with the
        /// actor, or Expected goes wrong.
        /// </summary>
        private uint _mount, _weapon = PlainHammer, _wing, _pet;
        private bool _isMecha, _isLumped;

        public Shuffled(WorldGame game, int seed)
        {
            (_seed, _chance) = (seed, new Random(seed));
            _isMecha = _chance.Next(5) == 0;
            _mount = _isMecha ? 0 : (uint)_chance.Next(3);
            // A mount of 2 becomes skin 2 with ride 1, while no mount becomes skin 1 with ride 0,
            // so the skin is at least 1 even on foot.
            var brief = new PkgPlayerBrief
            {
                rid = 1,
                gender = 1,
                ride_skin = Math.Max(1, _mount),
                ride = Math.Min(1, _mount),
                war = new() { hp = 1, is_henshin = _isMecha ? 1u : 0 },
            };
            // Everyone gets the kiln parts, since a player who starts out normal may become a
            // mecha later.
            brief.henshin_shows.AddRange(KilnParts.Select(part => new PkgKv { k = part, v = 1 }));
            // Seeds spread over a grid of 7 by 7 around the centre: seed 50 lands on (-2, -3), and
            // seeds 49 apart share a spot.
            Actor = game.AddExtra(brief, new Vector2(seed % 7 - 3, seed / 7 % 7 - 3));
            _story.Add($"mount {_mount}, mecha {_isMecha}");
        }

        public Actor Actor { get; }

        public bool WantsMoth => _pet != 0;

        public bool IsShifted => _isLumped || _isMecha;

        /// <summary>
        /// The moth is cut out because the test counts companions separately. Ordinal order puts
        /// capitals before "avatar", so a space follows the moth's name in each expected set.
        /// </summary>
        public bool IsAsSaid => IsSettled(Actor) && On(Actor).Replace("LittleMoth ", "") == Expected && (IsShifted || HoldsWeapon);

        private bool HoldsWeapon => Part(Actor.Trans!.SceneObject, AvatarCtrl.WEAPON_NAME).SharedMesh == MeshOf(_weapon);

        /// <summary>
        /// The lump hides the mecha, and either hides wings and mount. The names must stand in
        /// ordinal order, as On sorts them.
        /// </summary>
        private string Expected => _isLumped ? "PlayerClodling" : _isMecha ? "Flues Kiln Teapot"
            : $"{_wing switch { Kite => "Kite ", Basket => "Basket ", _ => "" }}{_mount switch { 1 => "RockingRam ", 2 => "RollingJar ", _ => "" }}avatar";

        public override string ToString() =>
            $"seed {_seed} shows '{On(Actor)}' for '{Expected}', settled {IsSettled(Actor)}, after {string.Join("; ", _story)}";

        public void Act()
        {
            // The seed sets the pace: seed 0 acts in about every second frame, seed 8 in one of
            // ten.
            if (Actor.IsDestroy || _chance.Next(2 + _seed % 9) > 0)
                return;
            // Ride and Dress stand here twice to be drawn twice as often as the others.
            Action[] deeds = [Ride, Ride, SwitchMecha, SwitchLump, Dress, Dress, DieOrRise, Hide];
            var deed = _chance.Next(80) == 0 ? Leave : deeds[_chance.Next(deeds.Length)];
            _story.Add($"{Application.Clock.FrameCount % 100} {deed.Method.Name}");
            deed();
        }

        private void Ride() => Seat(IsShifted || Actor.IsDead() ? 0 : (uint)_chance.Next(3));

        private void Seat(uint mount)
        {
            _mount = mount;
            // Dismounting keeps the old skin id and only clears the riding flag.
            Actor.mRideCtrl!.PlayerUsingMountSkinId = mount == 0 ? Actor.mRideCtrl.PlayerUsingMountSkinId : mount;
            Actor.mRideCtrl.IsPlayerRiding = mount != 0;
        }

        private void SwitchMecha()
        {
            // A shifted player has no mount in Expected, so he gets off before the change.
            Seat(0);
            _isMecha = !_isMecha;
            Actor.mAvatarCtrl!.CurShowType = _isMecha ? AvatarShowType.MECHA : AvatarShowType.NORMAL;
        }

        private void SwitchLump()
        {
            Seat(0);
            // A dead player cannot turn into a lump; for him the result is false and the buff is
            // removed instead.
            _isLumped = !_isLumped && !Actor.IsDead();
            if (_isLumped)
                Actor.BuffCtrl!.AddBuff(Lumped, 1000);
            else
                Actor.BuffCtrl!.DelBuff(Lumped);
        }

        private void Dress()
        {
            (_weapon, _wing, _pet) = (Pick(PlainHammer, BridgeHammer), Pick(0, Kite, Basket), Pick(0, Moth));
            Actor.mAvatarCtrl!.ChangeFacade([_weapon], [_wing, _pet], _weapon == BridgeHammer ? [_weapon] : [], _warden);
        }

        private void DieOrRise()
        {
            if (Actor.IsDead())
            {
                Actor.Relive();
                return;
            }
            // Mount and lump end before the death, so rising needs no change to the fields; the
            // mecha shape is kept.
            Seat(0);
            _isLumped = false;
            Actor.BuffCtrl!.DelBuff(Lumped);
            Actor.Kill();
        }

        private void Hide() => Actor.mVisibleCtrl!.SetActorVisible(_chance.Next(2) == 0, VisiblePriority.EXCEPT);

        private void Leave() => ActorManager.Instance!.DestroyActor(Actor.UID);

        private uint Pick(params uint[] ids) => ids[_chance.Next(ids.Length)];
    }
}
