using static zr.GameConst;

namespace zr;

public partial class TaskDefine
{
    public partial class TaskStep
    {
        /// <summary>What to read from both groups, for goals whose client group begins with the description.</summary>
        private static readonly Dictionary<string, Action<TaskStep, List<string>, List<string>>> _readers = new()
        {
            [GOAL_KILL_GROUP_MON] = (step, server, _) => (step.InstanceId, step.MonsterId) = (Number(server[1]), Number(server[2])),
            [GOAL_COLLECT_GOODS] = (step, server, client) => step.ReadHunt(server, client),
            [GOAL_EQUIP_SUBMIT] = (step, server, _) => (step.EquipColor, step.EquipLvStep) = (Number(server[1]), Number(server[2])),
            [GOAL_EQUIP_WEAR] = (step, server, _) => (step.EquipColor, step.EquipLvStep) = (Number(server[1]), Number(server[2])),
            [GOAL_SECRET_AREA] = (step, server, _) => step.SecretAreaId = Number(server[1]),
            [GOAL_EQUIP_STRENGTH] = (step, server, _) => step.EquipStrenghtLv = Number(server[1]),
            [GOAL_EQUIP_STRENGTH_TLV] = (step, server, _) => step.EquipStrenghtLv = Number(server[1]),
            [GOAL_EQUIP_GEM] = (step, server, _) => (step.GemType, step.GemLv) = (Number(server[1]), Number(server[2])),
            [GOAL_PET_LV] = (step, server, _) => step.PetLv = Number(server[1]),
            [GOAL_GROW_LV] = (step, server, _) => (step.GrowType, step.GrowLv) = (Number(server[1]), Number(server[2])),
            [GOAL_GOODS_COMPOSE] = (step, server, _) => step.GoodsId = Number(server[1]),
            [GOAL_STIGMA_LV] = (step, server, _) => (step.StigmaId, step.StigmaLv) = (Number(server[1]), Number(server[2])),
            [GOAL_TRIAL_BOSS] = (step, server, _) => step.InstanceLv = Short(server[1]),
            [GOAL_KILL_BOSS] = (step, server, _) => (step.WarTag, step.MonsterLevel) = (DBTextResource.ParseBT_s(server[1], 0), Number(server[2])),
            [GOAL_LIGHT_EQUIP] = (step, server, _) => step.LightEquipLv = Short(server[1]),
            [GOAL_ACT_FINISH] = (step, _, client) => step.SysId = Number(client.ElementAtOrDefault(1)),
            [GOAL_DUNGEON_WIN_TRUE] = (step, server, client) => (step.InstanceId2, step.InstanceId, step.SysId) =
                (Number(server[1]), Number(server.ElementAtOrDefault(2)), Number(client.ElementAtOrDefault(3))),
            [GOAL_TRANSFER] = (step, _, client) => step.ClientParamStrings = client,
            [GOAL_QUEST_MAIN] = (step, server, client) =>
            {
                step.SysId = Number(client.ElementAtOrDefault(1));
                step.KeepGroups(server, client);
            },
        };

        /// <summary>Goals that need only description and expected result. Scripts read the groups of all others.</summary>
        private static readonly HashSet<string> _countOnly =
        [
            GOAL_AUTO, GOAL_CONTRACT_INHERIT, GOAL_STAR_LV, GOAL_GEM_LV, GOAL_LIVENESS, GOAL_EXP_JADE, GOAL_AFFILIED_ANY_BOSS, GOAL_DRAGON_SOUL,
            GOAL_HONOR, GOAL_PAY_ANY_OR_LOGIN_ACC, GOAL_PAY_ANY_OR_LOGIN_ACC_SQ, GOAL_BAPTIZE_NUM, GOAL_RIDE_EQ_NUM, GOAL_SHOW_LV,
        ];

        /// <summary>Makes the steps from the groups of three texts: [{goal,numbers}], [{what the client needs}], [{scene,tag}].</summary>
        /// <returns>Null if one of the first two texts is empty, an empty list if they differ in length. Throws if a group is too short.</returns>
        public static List<TaskStep>? CreateStepsByRawString(
            string serverRawString, string clientRawString, string navigationPointsRawsString)
        {
            if (serverRawString.Length == 0 || clientRawString.Length == 0)
                return null;

            var server = DBTextResource.ParseArrayStringString(serverRawString);
            var client = DBTextResource.ParseArrayStringString(clientRawString);
            if (server.Count != client.Count)
                return [];

            var points = DBTextResource.ParseArrayUintUint(navigationPointsRawsString);
            var steps = new List<TaskStep>();
            for (var i = 0; i < server.Count; i++)
            {
                var step = new TaskStep { Goal = server[i][0] };
                step.Read(server[i], client[i]);
                if (i < points.Count)
                {
                    step.NavigationInstanceId = points[i].ElementAtOrDefault(0);
                    step.NavigationTagId = points[i].ElementAtOrDefault(1);
                }
                steps.Add(step);
            }
            return steps;
        }

        /// <summary>Reads what the goal needs from the server's and the client's group of its row.</summary>
        private void Read(List<string> server, List<string> client)
        {
            ExpectResult = ReadExpectResult(server);
            switch (Goal)
            {
                case GOAL_TALK:
                    DialogId = Number(server[1]);
                    ReadPlace(client);
                    break;
                case GOAL_KILL_MON:
                    MonsterId = Number(server[1]);
                    ReadScene(client);
                    break;
                case GOAL_INTERACT:
                    NpcId = Number(server[1]);
                    ReadScene(client);
                    break;
                case GOAL_KILL_COLLECT:
                    MonsterId = Number(server[1]);
                    GoodsId = Number(server[3]);
                    ReadScene(client);
                    break;
                case GOAL_WAR_WIN or GOAL_WAR_GRADE or GOAL_WAR_ENTER:
                    InstanceId2 = Number(server[1]);
                    ReadPlace(client);
                    SysId = Number(client.ElementAtOrDefault(3));
                    break;
                case GET_TASK:
                    Description = client[2];
                    SysId = Number(client[3]);
                    KeepGroups(server, client);
                    break;
                default:
                    Description = client[0];
                    if (_readers.TryGetValue(Goal, out var read))
                        read(this, server, client);
                    else if (!_countOnly.Contains(Goal))
                        KeepGroups(server, client);
                    break;
            }
        }

        /// <summary>The number at which the step is done: 1 for a single action, 0 if nothing is counted.</summary>
        private uint ReadExpectResult(List<string> server) => Goal switch
        {
            GOAL_EQUIP_SUBMIT or GOAL_SECRET_AREA or GOAL_PET_LV or GOAL_GROW_LV or GOAL_STIGMA_LV or GOAL_CONTRACT_INHERIT
                or GOAL_TRIAL_BOSS or GOAL_LIGHT_EQUIP => 0,

            GOAL_EQUIP_STRENGTH_TLV or GOAL_STAR_LV or GOAL_GEM_LV or GOAL_LIVENESS or GOAL_EXP_JADE or GOAL_AFFILIED_ANY_BOSS
                or GOAL_DRAGON_SOUL or GOAL_HONOR or GOAL_PAY_ANY_OR_LOGIN_ACC or GOAL_PAY_ANY_OR_LOGIN_ACC_SQ or GOAL_BAPTIZE_NUM
                or GOAL_TRANSFER or GOAL_EQUIP_WEAR_SCORE or GOAL_PET_LOTTERY or GOAL_LV => Number(server[1]),

            GOAL_KILL_MON or GOAL_INTERACT or GOAL_EQUIP_STRENGTH or GOAL_GOODS_COMPOSE or GOAL_ACT_FINISH or GOAL_RIDE_EQ_NUM or GOAL_SHOW_LV
                or GOAL_CONTRACT_REWARDED or GOAL_FASHION_COMPOSE or GOAL_MERCENARY_ID or DUNGEON_WIN => Number(server[2]),
            GOAL_WAR_ENTER or GOAL_DUNGEON_WIN_TRUE when server.Count >= 3 => Number(server[2]),

            GOAL_KILL_GROUP_MON or GOAL_EQUIP_GEM or GOAL_KILL_BOSS or GOAL_OUTFIT_COMPOSE => Number(server[3]),
            GOAL_KILL_COLLECT or GOAL_COLLECT_GOODS or GOAL_ANY_MON => Number(server[4]),
            GOAL_EQUIP_WEAR => Number(server.Count > 5 ? server[5] : server[3]),
            _ => 1,
        };

        /// <summary>Goods that any beast of a level drops, or only certain world bosses.</summary>
        private void ReadHunt(List<string> server, List<string> client)
        {
            MonsterLevel = Number(server[1]);
            GoodsId = Number(server[3]);
            if (client.Count >= 3)
                (MinWorldBossSpecialMonId, MaxWorldBossSpecialMonId) = (Short(client[1]), Short(client[2]));
        }

        /// <summary>Reads scene and description.</summary>
        private void ReadScene(List<string> client)
        {
            InstanceId = Number(client[0]);
            Description = client[1];
        }

        /// <summary>Reads scene, person and description.</summary>
        private void ReadPlace(List<string> client)
        {
            InstanceId = Number(client[0]);
            NpcId = Number(client[1]);
            Description = client[2];
        }

        private void KeepGroups(List<string> server, List<string> client)
        {
            ServerParamStrings = server;
            ClientParamStrings = client;
        }

        private static uint Number(string? text) => DBTextResource.ParseUI(text);

        private static ushort Short(string text) => DBTextResource.ParseUS_s(text, 0);
    }
}
