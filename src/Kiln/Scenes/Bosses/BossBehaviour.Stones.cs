/*
 * Takes one boss from the server's record to a finished tombstone, a step per frame. While
 * m_need_update_exchange_model is set, UpdateExchangeModel either removes the stone of a living
 * boss, or copies the pose of the dead figure, creates a hidden stone and shows it when the figure
 * lies still; then it clears the flag. Update runs that step first and then writes the countdown
 * on the label. The stone belongs to InterObjectManager and is looked up through m_uid each time,
 * so one destroyed elsewhere reads as null.
 */
using System.Numerics;
using Hearth;
using Net;

namespace zr.instance_behaviour;

public partial class BossBehaviour
{
    /// <summary>A boss of this scene. Once its body has come to rest, a stone copy replaces it and counts down to its return.</summary>
    [ScriptVisible]
    public class BossInfoItem
    {
        /// <summary>A figure below this height is parked, not placed.</summary>
        private const float LowestHeight = -500;

        public PkgBossInfo? m_pkgBossInfo;

        /// <summary>The scene does not yet show the record's state.</summary>
        public bool m_need_update_exchange_model;

        /// <summary>Id of the stone; null once the boss is known to be alive.</summary>
        public InterObjectUnitID? m_uid;
        public string m_monster_name = "";
        public Quaternion m_model_Quaternion = Quaternion.Identity;
        public Vector3 m_pos;
        public bool has_created_inter_object;

        /// <summary>
        /// Starts at -1, which the clamped countdown cannot reach, so the first value is written
        /// even if it is 0.
        /// </summary>
        private long _secondsShown = -1;

        public bool HasCreatedInterObject => has_created_inter_object;

        private InterObject? Stone => InterObjectManager.Instance.GetObject(m_uid);

        public void Update()
        {
            UpdateExchangeModel();
            if (m_pkgBossInfo is not { state: not Alive } record || Stone is not { } stone)
                return;

            // A return time in the past gives 0, and the upper bound keeps the later cast to int
            // from overflowing. With refresh_time 1000 and server time 940 the label shows 60
            // seconds, and it is not rewritten until the number changes.
            var secondsLeft = Math.Clamp((long)record.refresh_time - Game.Instance.ServerTime, 0, int.MaxValue);
            if (secondsLeft == _secondsShown || RowOf(record.id) is not { } row)
                return;
            _secondsShown = secondsLeft;
            stone.SetNameLabel(string.Format(CountdownText(row.ActorId), m_monster_name, CommonTool.SecondsToStr((int)secondsLeft)));
        }

        public void UpdateExchangeModel()
        {
            if (!m_need_update_exchange_model || m_pkgBossInfo is not { } record)
                return;
            if (record.state == Alive)
            {
                DestroyStone();
                (m_uid, m_need_update_exchange_model) = (null, false);
                return;
            }
            if (RowOf(record.id) is not { } row)
                return;

            // Comes before CreateStone, which uses the position and rotation found here. While the
            // figure moves the flag stays set, so the pose is copied again in the next frame.
            var isStillFalling = FollowBodies(row.ActorId);
            if (!has_created_inter_object)
                CreateStone(row);
            if (isStillFalling)
                return;

            Stone?.IsVisible = true;
            Stone?.SetPosAndQuaternion(m_pos, m_model_Quaternion);
            m_need_update_exchange_model = false;
        }

        internal void DestroyStone() => InterObjectManager.Instance.DestroyObject(m_uid);

        private static string CountdownText(uint actorId) =>
            ActorHelper.IsHomeBoss(actorId) || ActorHelper.IsSouthLandBoss(actorId) || ActorHelper.IsElementAreaBoss(actorId)
            || ActorHelper.IsServerBoss(actorId, isLocal: false)
                ? TextHelper.GetConstText("BOSS_REFRESH_TXT_NAME_2")
                : TextHelper.GetConstText("BOSS_REFRESH_TXT_NAME");

        /// <summary>Copies position and rotation from the boss's figure, if one is in view; true while the figure still moves.</summary>
        private bool FollowBodies(uint actorId)
        {
            var isMoving = false;
            // With no figure in view the loop is empty and the result false, so the stone goes
            // straight to the position from the record. With several figures, the last usable pose
            // wins, but one moving figure is enough to wait.
            foreach (var body in (ActorManager.Instance?.GetMonsterSetByActorId(actorId) ?? []).Values)
            {
                if (body.Trans is { Position: var place } pose)
                {
                    m_model_Quaternion = pose.Rotation;
                    if (place.Y < LowestHeight)
                        GameDebug.LogError($"boss_actor pos maybe is error new_pos = {place.X}, {place.Y}, {place.Z}");
                    else
                        m_pos = place;
                }
                isMoving = isMoving || (body.GetAnimationOptions(Actor.EAnimation.death) is not null && body.IsPlaying());
            }
            return isMoving;
        }

        private void CreateStone(DBSpecialMon.DBSpecialMonItem row)
        {
            // Set before the steps that can fail, so an item without a stone does not try again in
            // every frame.
            has_created_inter_object = true;
            m_monster_name = RoleHelp.GetActorName(row.ActorId);
            var path = $"Assets/Res/{RoleHelp.GetTemplateName(row.ActorId)}.template";
            if (m_uid is null || InterObjectManager.Instance.CreateObject<InterObject>(
                m_uid, path, m_pos, m_model_Quaternion, RoleHelp.GetTemplateScale(row.ActorId)) is not { } stone)
            {
                return;
            }

            stone.m_StyleInfo = new UI3DText.StyleInfo
            {
                Offset = new Vector3(0, 2.8f, 0),
                HeadOffset = new Vector3(0, 2, 0),
                ScreenOffset = UI3DText.NameTextScreenOffset,
            };
            // Matters if the model has already loaded; otherwise SetModel applies the style when
            // it creates the name plate.
            stone.mNameComponent?.ResetStyleInfo(stone.m_StyleInfo, null);
            // Hidden until the figure has come to rest, so that the two are not seen together.
            stone.IsVisible = false;
            if (DBManager.Instance.GetDB<DBWorldBoss>()?.GetData(row.Id) is { } worldBoss)
                stone.SetCollider(worldBoss.DeathModelCenter, worldBoss.DeathModelRadius);
        }
    }
}
