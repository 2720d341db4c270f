/*
 * Shows the pick-up of a boss's remains through two effects that are delivered by callback.
 * StartPickUpBossChipEffect raises IsShowPickUpBossChip and requests them; each one delivered
 * joins _chipEffects, unless the pick-up has ended by then. FinishPickUpEffect lowers the flag,
 * destroys what has been collected and makes the player stand. Destroy calls it too, so it must
 * also work when no pick-up is running.
 */
using System.Numerics;
using Hearth;
using zr;

/// <remarks>Picking up a boss's remains: a trail runs between them and the player, and his hand glows.</remarks>
public partial class Player
{
    private const string ChipTrailPath = "L_Effects/Templates/Skill/Boss/EF_boss_hunpo_guiji_2.template";
    private const string ChipHandPath = "L_Effects/Templates/Skill/Boss/Ani_BOSS_shiqu.template";
    private const int MostChipEffects = 5;
    private const float ChipTrailLength = 10;
    private const float ChipEffectSeconds = 10;

    private readonly List<SceneObject> _chipEffects = [];

    public bool IsShowPickUpBossChip { get; private set; }

    public virtual void StartPickUpBossChipEffect(Vector3 drop_dest_world_pos)
    {
        if (IsShowPickUpBossChip || transform is not { } place)
            return;

        GameDebug.Log("StartPickUpBossChipEffect");
        TurnDir(drop_dest_world_pos - place.Position);
        BeginInteraction("action_3");
        // Must be set before the requests, since the callback destroys an effect that arrives
        // while this is false.
        IsShowPickUpBossChip = true;
        // The player's position is read when the trail is delivered, not now, so the trail starts
        // where he stands at that moment.
        ShowChipEffect(ChipTrailPath, trail => StretchChipTrail(trail, place.Position, drop_dest_world_pos));
        ShowChipEffect(ChipHandPath, PutInHand);
    }

    public virtual void FinishPickUpEffect()
    {
        IsShowPickUpBossChip = false;
        foreach (var effect in _chipEffects)
            EngineObject.Destroy(effect);
        _chipEffects.Clear();
        if (IsInInteraction())
            Stand();
    }

    private void ShowChipEffect(string path, Action<Transform> place) =>
        EffectManager.Instance.GetEffectEmitter(path, MostChipEffects).CreateInstance(effect =>
        {
            if (!effect.IsAlive() || !IsShowPickUpBossChip || IsDestroy)
            {
                // Not yet in the list, so FinishPickUpEffect would not find it; it has to be
                // destroyed here.
                EngineObject.Destroy(effect);
                return;
            }

            _chipEffects.Add(effect);
            place(effect.Transform);
            effect.SetActive(true);
            effect.SetLayerOfTree(Layers.Player);

            // In case nobody finishes the pick-up.
            var end = effect.GetOrAddComponent<DelayDestroyComponent>();
            end.DelayTime = ChipEffectSeconds;
            end.Start();
        });

    private void StretchChipTrail(Transform trail, Vector3 feet, Vector3 chip)
    {
        trail.SetParent(null);
        trail.Position = feet + new Vector3(0, Height / 2, 0);
        // The scale is uniform, so a longer trail is also thicker: remains 5 units away give 5 /
        // 10 = 0.5. The position must be set first, as the distance is measured from it.
        trail.LocalScale = new Vector3(Vector3.Distance(trail.Position, chip) / ChipTrailLength);
        trail.LookAt(chip);
    }

    private void PutInHand(Transform glow)
    {
        // The slot comes from the vocation and sex; an empty or missing name falls back to the
        // common hand slot. If the model lacks the slot, the glow stays unattached but is still
        // activated.
        var slot = DBVocationInfo.Instance?.GetVocationInfo((uint)VocationID, SexType)?.boss_chip_slot_name;
        if (GetSlotTransform(string.IsNullOrEmpty(slot) ? AvatarCtrl.BOSS_CHIP_HAND_NAME : slot) is not { } hand)
            return;

        glow.SetParent(hand);
        glow.LocalPosition = Vector3.Zero;
        glow.LocalRotation = Quaternion.Identity;
        glow.LocalScale = Vector3.One;
    }
}
