/*
 * Turns the raw table texts of a task into its list of steps. CreateStepsByRawString splits the
 * texts into groups, pairs the server's and the client's groups by index and lets each new step
 * read its own pair. The step's Read looks up its goal in _forms, or takes _unknown, and the form
 * found there computes the aim and fills the fields which that goal uses. Index 0 of a server
 * group is the goal itself, so its numbers begin at index 1. The forms are shared by all steps and
 * hold no state; whatever is read goes into the step passed to them.
 */
using static zr.GameConst;

namespace zr;

public partial class TaskDefine
{
    public partial class TaskStep
    {
        /// <summary>What the groups of each goal hold. The groups of goals that are not listed are kept for the scripts.</summary>
        private static readonly Dictionary<string, GoalForm> _forms = new()
        {
            // Goals that are done in a scene. The client's group begins with the scene's number.
            [GOAL_TALK] = new(Once, (step, server, client) =>
            {
                step.DialogId = Number(server[1]);
                // Replaces the description that Read took from client[0], which is the scene's
                // number for this goal. The client's group needs three entries.
                step.ReadPlace(client);
            }),
            [GOAL_KILL_MON] = new(At(2), (step, server, client) =>
            {
                step.MonsterId = Number(server[1]);
                // The server's group is {goal,monster,count}: {goal,15,3} gives MonsterId 15 here
                // and ExpectResult 3 through At(2).
                step.ReadScene(client);
            }),
            [GOAL_INTERACT] = new(At(2), (step, server, client) =>
            {
                // This number is looked up without a scene, through NpcHelper.MakeNpcDefine,
                // whereas the NpcId of a talk is looked up together with its scene.
                step.NpcId = Number(server[1]);
                step.ReadScene(client);
            }),
            [GOAL_KILL_COLLECT] = new(At(4), (step, server, client) =>
            {
                (step.MonsterId, step.GoodsId) = (Number(server[1]), Number(server[3]));
                // A server group {goal,7,0,9,5} has given monster 7 and goods 9 by now, and At(4)
                // has set the aim to 5. Index 2 is not read.
                step.ReadScene(client);
            }),
            [GOAL_WAR_ENTER] = new(server => server.Count > 2 ? Number(server[2]) : 1, ReadDungeon),
            [GOAL_WAR_WIN] = new(Once, ReadDungeon),
            [GOAL_WAR_GRADE] = new(Once, ReadDungeon),

            // The client's group of nearly all others begins with the description.
            [GOAL_AUTO] = new(Once),
            [GOAL_KILL_GROUP_MON] = new(At(3), (step, server, _) => (step.InstanceId, step.MonsterId) = (Number(server[1]), Number(server[2]))),
            [GOAL_KILL_BOSS] = new(At(3), (step, server, _) =>
                (step.WarTag, step.MonsterLevel) = (DBTextResource.ParseBT_s(server[1], 0), Number(server[2]))),
            [GOAL_ANY_MON] = new(At(4), KeepGroups),
            [GOAL_AFFILIED_ANY_BOSS] = new(At(1)),
            [GOAL_TRIAL_BOSS] = new(Uncounted, (step, server, _) => step.InstanceLv = Short(server[1])),
            [GOAL_SECRET_AREA] = new(Uncounted, (step, server, _) => step.SecretAreaId = Number(server[1])),
            [GOAL_DUNGEON_WIN_TRUE] = new(server => server.Count > 2 ? Number(server[2]) : 1, (step, server, client) =>
                (step.InstanceId2, step.InstanceId, step.SysId) =
                    (Number(server[1]), Number(server.ElementAtOrDefault(2)), Number(client.ElementAtOrDefault(3)))),
            [DUNGEON_WIN] = new(At(2), KeepGroups),

            [GOAL_COLLECT_GOODS] = new(At(4), ReadHunt),
            [GOAL_GOODS_COMPOSE] = new(At(2), (step, server, _) => step.GoodsId = Number(server[1])),
            [GOAL_FASHION_COMPOSE] = new(At(2), KeepGroups),
            [GOAL_OUTFIT_COMPOSE] = new(At(3), KeepGroups),

            [GOAL_EQUIP_SUBMIT] = new(Uncounted, ReadEquipment),
            [GOAL_EQUIP_WEAR] = new(server => Number(server.Count > 5 ? server[5] : server[3]), ReadEquipment),
            [GOAL_EQUIP_WEAR_SCORE] = new(At(1), KeepGroups),
            [GOAL_EQUIP_STRENGTH] = new(At(2), (step, server, _) => step.EquipStrenghtLv = Number(server[1])),
            [GOAL_EQUIP_STRENGTH_TLV] = new(At(1), (step, server, _) => step.EquipStrenghtLv = Number(server[1])),
            [GOAL_EQUIP_GEM] = new(At(3), (step, server, _) => (step.GemType, step.GemLv) = (Number(server[1]), Number(server[2]))),
            [GOAL_LIGHT_EQUIP] = new(Uncounted, (step, server, _) => step.LightEquipLv = Short(server[1])),
            [GOAL_GEM_LV] = new(At(1)),
            [GOAL_STAR_LV] = new(At(1)),
            [GOAL_BAPTIZE_NUM] = new(At(1)),
            [GOAL_RIDE_EQ_NUM] = new(At(2)),

            [GOAL_LV] = new(At(1), KeepGroups),
            [GOAL_PET_LV] = new(Uncounted, (step, server, _) => step.PetLv = Number(server[1])),
            [GOAL_PET_LOTTERY] = new(At(1), KeepGroups),
            [GOAL_MERCENARY_ID] = new(At(2), KeepGroups),
            [GOAL_GROW_LV] = new(Uncounted, (step, server, _) => (step.GrowType, step.GrowLv) = (Number(server[1]), Number(server[2]))),
            [GOAL_STIGMA_LV] = new(Uncounted, (step, server, _) => (step.StigmaId, step.StigmaLv) = (Number(server[1]), Number(server[2]))),
            [GOAL_TRANSFER] = new(At(1), (step, _, client) => step.ClientParamStrings = client),
            [GOAL_SHOW_LV] = new(At(2)),
            [GOAL_DRAGON_SOUL] = new(At(1)),
            [GOAL_EXP_JADE] = new(At(1)),
            [GOAL_HONOR] = new(At(1)),

            [GOAL_ACT_FINISH] = new(At(2), (step, _, client) => step.SysId = Number(client.ElementAtOrDefault(1))),
            [GOAL_QUEST_MAIN] = new(Once, (step, server, client) =>
            {
                // ElementAtOrDefault hands on null when the client's group holds only the
                // description, where an index would throw.
                step.SysId = Number(client.ElementAtOrDefault(1));
                KeepGroups(step, server, client);
            }),
            [GET_TASK] = new(Once, (step, server, client) =>
            {
                (step.Description, step.SysId) = (client[2], Number(client[3]));
                // The description stands at index 2 here and replaces client[0]. Unlike
                // GOAL_QUEST_MAIN, this goal needs all four client entries.
                KeepGroups(step, server, client);
            }),
            [GOAL_CONTRACT_INHERIT] = new(Uncounted),
            [GOAL_CONTRACT_REWARDED] = new(At(2), KeepGroups),
            [GOAL_LIVENESS] = new(At(1)),
            [GOAL_PAY_ANY_OR_LOGIN_ACC] = new(At(1)),
            [GOAL_PAY_ANY_OR_LOGIN_ACC_SQ] = new(At(1)),
        };

        /// <summary>
        /// Stands in for a goal without an entry in _forms: the aim is 1, the description is
        /// client[0], and both groups stay with the step.
        /// </summary>
        private static readonly GoalForm _unknown = new(Once, KeepGroups);

        /// <summary>What the two groups of a goal hold.</summary>
        /// <param name="Aim">Finds, in the server's group, the number at which the step is done.</param>
        /// <param name="Read">Reads what else the two groups hold.</param>
        private sealed record GoalForm(Func<List<string>, uint> Aim, Action<TaskStep, List<string>, List<string>>? Read = null);

        /// <summary>Makes the steps from the groups of three texts: [{goal,numbers}], [{what the client needs}], [{scene,tag}].</summary>
        /// <returns>Null if one of the first two texts is empty, an empty list if they differ in length. Throws if a group is too short.</returns>
        public static List<TaskStep>? CreateStepsByRawString(
            string serverRawString, string clientRawString, string navigationPointsRawsString)
        {
            // Callers can tell null from an empty list, but GetStep answers null for both.
            if (serverRawString.Length == 0 || clientRawString.Length == 0)
                return null;

            var server = DBTextResource.ParseArrayStringString(serverRawString);
            var client = DBTextResource.ParseArrayStringString(clientRawString);
            // Groups belong together only by their index, so with unequal counts no pair can be
            // relied on and the task gets no steps at all.
            if (server.Count != client.Count)
                return [];

            // The count of points is not compared with the other two, because a step may do
            // without one.
            var points = DBTextResource.ParseArrayUintUint(navigationPointsRawsString);
            var steps = new List<TaskStep>();
            for (var i = 0; i < server.Count; i++)
            {
                // The goal must be set before Read runs, since Read chooses the form by it.
                var step = new TaskStep { Goal = server[i][0] };
                step.Read(server[i], client[i]);
                // With three steps and one point, only the first step gets a place; the others
                // keep 0 and their HasNavigationTag is false.
                if (i < points.Count)
                {
                    step.NavigationInstanceId = points[i].ElementAtOrDefault(0);
                    step.NavigationTagId = points[i].ElementAtOrDefault(1);
                }
                steps.Add(step);
            }
            return steps;
        }

        /// <summary>
        /// Expects Goal to be set. The form's own reader runs last so that it can overwrite the
        /// description.
        /// </summary>
        private void Read(List<string> server, List<string> client)
        {
            var form = _forms.GetValueOrDefault(Goal, _unknown);
            ExpectResult = form.Aim(server);
            // Only a first value: goals whose client group begins with a scene, and GET_TASK,
            // replace it in the next step.
            Description = client[0];
            // Read is null for goals such as GOAL_LV's neighbour GOAL_GEM_LV, where the aim and
            // the description are all there is.
            form.Read?.Invoke(this, server, client);
        }

        /// <summary>The aim of a step that takes a single action.</summary>
        private static uint Once(List<string> server) => 1;

        /// <summary>
        /// Leaves the aim at 0; for GOAL_PET_LV, for example, the level wanted goes into PetLv
        /// instead.
        /// </summary>
        private static uint Uncounted(List<string> server) => 0;

        /// <summary>
        /// Builds the reader once, when _forms is filled; the index is checked only when a step is
        /// read, and a shorter group then throws.
        /// </summary>
        private static Func<List<string>, uint> At(int index) => server => Number(server[index]);

        /// <summary>
        /// The client's group is {scene,person,description,system number}, of which the last may be
        /// missing. The dungeon goes into InstanceId2 because ReadPlace puts the scene of the
        /// person into InstanceId.
        /// </summary>
        private static void ReadDungeon(TaskStep step, List<string> server, List<string> client)
        {
            step.InstanceId2 = Number(server[1]);
            step.ReadPlace(client);
            step.SysId = Number(client.ElementAtOrDefault(3));
        }

        /// <summary>Reads a hunt for goods that any beast of a level drops, or only certain world bosses.</summary>
        private static void ReadHunt(TaskStep step, List<string> server, List<string> client)
        {
            (step.MonsterLevel, step.GoodsId) = (Number(server[1]), Number(server[3]));
            // Both bounds are read or neither. With a shorter group they stay 0, so NeedsWorldBoss
            // is false and the hunt is for beasts of MonsterLevel.
            if (client.Count >= 3)
                (step.MinWorldBossSpecialMonId, step.MaxWorldBossSpecialMonId) = (Short(client[1]), Short(client[2]));
        }

        /// <summary>
        /// The count is not read here: GOAL_EQUIP_WEAR takes it from index 5 if the group has six
        /// entries, otherwise from index 3.
        /// </summary>
        private static void ReadEquipment(TaskStep step, List<string> server, List<string> client) =>
            (step.EquipColor, step.EquipLvStep) = (Number(server[1]), Number(server[2]));

        /// <summary>
        /// The step holds the same list objects that were read, not copies.
        /// </summary>
        private static void KeepGroups(TaskStep step, List<string> server, List<string> client) =>
            (step.ServerParamStrings, step.ClientParamStrings) = (server, client);

        /// <summary>Reads scene and description.</summary>
        private void ReadScene(List<string> client) => (InstanceId, Description) = (Number(client[0]), client[1]);

        /// <summary>Reads scene, person and description.</summary>
        private void ReadPlace(List<string> client) => (InstanceId, NpcId, Description) = (Number(client[0]), Number(client[1]), client[2]);

        /// <summary>
        /// Accepts null because optional entries come through ElementAtOrDefault.
        /// </summary>
        private static uint Number(string? text) => DBTextResource.ParseUI(text);

        /// <summary>
        /// Does not accept null, so callers index the group directly, and ReadHunt checks the
        /// length first.
        /// </summary>
        private static ushort Short(string text) => DBTextResource.ParseUS_s(text, 0);
    }
}
