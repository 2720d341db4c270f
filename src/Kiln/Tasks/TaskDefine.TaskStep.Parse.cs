namespace zr;

public partial class TaskDefine
{
    public partial class TaskStep
    {
        /// <summary>Steps from the groups of three texts: [{goal,numbers}], [{what the client needs}], [{scene,tag}].</summary>
        /// <returns>Null without the first two texts, empty when these differ in length. A group that is too short fails.</returns>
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

        /// <summary>Reads what the goal needs from the server's group s and the client's group c.</summary>
        private void Read(List<string> s, List<string> c)
        {
            ExpectResult = 1;
            switch (Goal)
            {
                case "auto":
                    Description = c[0];
                    return;
                case "talk":
                    DialogId = Number(s[1]);
                    ReadPlace(c);
                    return;
                case "kill_mon":
                    MonsterId = Number(s[1]);
                    ExpectResult = Number(s[2]);
                    InstanceId = Number(c[0]);
                    Description = c[1];
                    return;
                case "interact":
                    NpcId = Number(s[1]);
                    ExpectResult = Number(s[2]);
                    InstanceId = Number(c[0]);
                    Description = c[1];
                    return;
                case "kill_collect":
                    MonsterId = Number(s[1]);
                    GoodsId = Number(s[3]);
                    ExpectResult = Number(s[4]);
                    InstanceId = Number(c[0]);
                    Description = c[1];
                    return;
                case "war_win" or "war_grade" or "war_enter":
                    InstanceId2 = Number(s[1]);
                    if (Goal == "war_enter" && s.Count >= 3)
                        ExpectResult = Number(s[2]);
                    ReadPlace(c);
                    SysId = Number(c.ElementAtOrDefault(3));
                    return;
                case "get_task":
                    Description = c[2];
                    SysId = Number(c[3]);
                    KeepGroups(s, c);
                    return;
            }

            Description = c[0];
            if (!ReadNumbers(s, c))
                ReadForScripts(s, c);
        }

        /// <summary>Goals whose client group begins with the description.</summary>
        private bool ReadNumbers(List<string> s, List<string> c)
        {
            switch (Goal)
            {
                case "kill_group_mon":
                    InstanceId = Number(s[1]);
                    MonsterId = Number(s[2]);
                    ExpectResult = Number(s[3]);
                    break;
                case "collect_goods":
                    MonsterLevel = Number(s[1]);
                    GoodsId = Number(s[3]);
                    ExpectResult = Number(s[4]);
                    if (c.Count >= 3)
                    {
                        MinWorldBossSpecialMonId = Short(c[1]);
                        MaxWorldBossSpecialMonId = Short(c[2]);
                    }
                    break;
                case "equip_submit":
                    EquipColor = Number(s[1]);
                    EquipLvStep = Number(s[2]);
                    ExpectResult = 0;
                    break;
                case "equip_wear":
                    EquipColor = Number(s[1]);
                    EquipLvStep = Number(s[2]);
                    ExpectResult = Number(s.Count > 5 ? s[5] : s[3]);
                    break;
                case "secret_area":
                    SecretAreaId = Number(s[1]);
                    ExpectResult = 0;
                    break;
                case "equip_strength":
                    EquipStrenghtLv = Number(s[1]);
                    ExpectResult = Number(s[2]);
                    break;
                case "equip_strength_tlv":
                    EquipStrenghtLv = Number(s[1]);
                    ExpectResult = EquipStrenghtLv;
                    break;
                case "equip_gem":
                    GemType = Number(s[1]);
                    GemLv = Number(s[2]);
                    ExpectResult = Number(s[3]);
                    break;
                case "pet_lv":
                    PetLv = Number(s[1]);
                    ExpectResult = 0;
                    break;
                case "grow_lv":
                    GrowType = Number(s[1]);
                    GrowLv = Number(s[2]);
                    ExpectResult = 0;
                    break;
                case "goods_compose":
                    GoodsId = Number(s[1]);
                    ExpectResult = Number(s[2]);
                    break;
                case "stigma_lv":
                    StigmaId = Number(s[1]);
                    StigmaLv = Number(s[2]);
                    ExpectResult = 0;
                    break;
                case "contract_inherit":
                    ExpectResult = 0;
                    break;
                case "trial_boss":
                    InstanceLv = Short(s[1]);
                    ExpectResult = 0;
                    break;
                case "kill_boss":
                    WarTag = DBTextResource.ParseBT_s(s[1], 0);
                    MonsterLevel = Number(s[2]);
                    ExpectResult = Number(s[3]);
                    break;
                case "light_equip":
                    LightEquipLv = Short(s[1]);
                    ExpectResult = 0;
                    break;
                case "act_finish":
                    SysId = Number(c.ElementAtOrDefault(1));
                    ExpectResult = Number(s[2]);
                    break;
                case "dungeon_win_true":
                    InstanceId2 = Number(s[1]);
                    if (s.Count >= 3)
                        InstanceId = ExpectResult = Number(s[2]);
                    SysId = Number(c.ElementAtOrDefault(3));
                    break;
                case "equip_star_lv" or "equip_gem_lv" or "liveness" or "exp_jade" or "affilied_any_boss" or "dragon_soul"
                    or "honor" or "pay_any_or_login_acc" or "pay_any_or_login_acc_sq" or "baptize_num":
                    ExpectResult = Number(s[1]);
                    break;
                case "ride_ep_num" or "show_lv":
                    ExpectResult = Number(s[2]);
                    break;
                case "transfer_lv":
                    ExpectResult = Number(s[1]);
                    ClientParamStrings = c;
                    break;
                default:
                    return false;
            }
            return true;
        }

        /// <summary>Goals that the scripts read further; any unknown goal is one of them.</summary>
        private void ReadForScripts(List<string> s, List<string> c)
        {
            KeepGroups(s, c);
            ExpectResult = Goal switch
            {
                "equip_wear_score" or "pet_lottery" or "lv" => Number(s[1]),
                "contract_rewarded" or "fashion_compose" or "mercenary_id" or "dungeon_win" => Number(s[2]),
                "outfit_compose" => Number(s[3]),
                "kill_any_mon" => Number(s[4]),
                _ => 1,
            };
            if (Goal == "quest_main")
                SysId = Number(c.ElementAtOrDefault(1));
        }

        /// <summary>Scene, person and description.</summary>
        private void ReadPlace(List<string> c)
        {
            InstanceId = Number(c[0]);
            NpcId = Number(c[1]);
            Description = c[2];
        }

        private void KeepGroups(List<string> s, List<string> c)
        {
            ServerParamStrings = s;
            ClientParamStrings = c;
        }

        private static uint Number(string? text) => DBTextResource.ParseUI(text);

        private static ushort Short(string text) => DBTextResource.ParseUS_s(text, 0);
    }
}
