/*
 * Checks the warnings that the packer gives about tables, scripts, graphs, levels and templates
 * that contradict each other. _world is a complete small world in which the references agree, and
 * PackWorld writes and packs it and expects silence. The large theory then changes one text at a
 * time and packs again, so the warnings that follow come from that change. The other tests write a
 * few tables of their own instead, or take a file away. AssertWarnings does the packing and
 * compares the warnings, so sources must be written before it is called.
 */
using Sample.Tests.Tables;

namespace Sample.Tests.Packer;

/// <summary>The packer names what does not fit together in a world that can still be packed.</summary>
public sealed class WorldCheckTests : TableTest
{
    /// <summary>A small world without a mistake.</summary>
    private static readonly Dictionary<string, string> _world = new()
    {
        ["tables/references.txt"] = """
            # Comments are skipped.
            model.model > Assets/Res/{}.template
            data_actor.skills#0 > data_skill.id
            data_actor.mood > calm|cross
            data_task.goals{talk}#1 > const_text.id
            level.ExcelId(MonsterGroup) > data_monster.id
            data_hang.oid > zr.ui.wui.UIType
            data_task.goals(type=2)#0 > lv
            data_task.goals{kill_mon}#2 > number
            graph.ClassName > script
            rule_skill.power > 10..200
            rule_skill.buff needs seconds
            rule_skill.place once per race
            component.Key(KeyedText) > const_text.id
            script.Text > const_text.id
            ub_game.name > code
            ub_game.anchor > object
            data_actor.model_id > model.id with model
            data_task.submit_npc#0 > instance.id
            """,
        ["tables/ub_game.csv"] = "name:text:key,anchor:text\nGAME_BORN_DUNGEON,UIPot:Pot/Lid2\n",
        ["tables/model.csv"] = "id:int:key,model:text\n5,Frog\n",
        ["tables/data_actor.csv"] = "id:int:key,name:text,model_id:int,skill_count:int,skill_idx_0:int,skills:groups,mood:text\n"
            + "7,Frog,5,1,1,\"[{1,50},{ 2,50}]\",calm\n8,,,,,,\n",
        ["tables/data_monster.csv"] = "id:int:key,actor:int\n3,7\n",
        ["tables/data_skill.csv"] = "id:int:key,action_type:text,skip_effect_check:flag,skill_ani:text\n1,active,,walk\n2,active,1,\n3,passive,,\n",
        ["tables/data_battle_fx.csv"] = "id:int:key\n1\n",
        ["tables/rule_skill.csv"] = "id:int:key,power:int,buff:int,seconds:int,place:int,race:int\n1,200,4,6,1,1\n4,,,,2,1\n5,,,,1,2\n",
        ["tables/data_goods.csv"] = "id:int:key,equip_pos:int\n11,0\n12,3\n",
        ["tables/data_ep_base_attr.csv"] = "gid:int:key\n12\n",
        ["tables/rule_shop.csv"] = "id:int:key,gid:int,money:int,price:int\n1,12,11,30\n",
        ["tables/data_sale.csv"] = "id:int:key,price:int\n12,30\n",
        ["tables/level.csv"] = "id:int:key,experience:int\n1,100\n",
        // Another tool has made the level of map 1002.
        ["tables/instance.csv"] = "id:int:key,stages:list\n1001,[70]\n1002,[71]\n",
        ["tables/data_hang.csv"] = "oid:int:key,dungeon:int,pos:texts\n1,1001,\"[monster_100,map_mon_pos_100]\"\n2,1001,[]\n3,1002,[monster_200]\n",
        ["tables/data_ui_manager.csv"] = "name:text:key\nUIPot\n",
        ["tables/data_actor_tag.csv"] = "csv_id:text:key,actor_id:int\n100_1001,7\n",
        ["tables/instance_phase.csv"] = "csv_id:text:key,id:int,target:text\n1,1001,\"{kill,[1]}\"\n",
        ["tables/const_text.csv"] = "id:text:key,text:text\nHELLO,Hello {0}\n",
        ["tables/data_translate.csv"] = "text:text:key,korean:text,thai:text\nHello {0},안녕 {0},\n",
        ["tables/data_task.csv"] = """
            id:int:key,type:int,pre_id:int,next_id:int,goals:groups,steps:groups,navigation_points:groups,submit_npc:text
            101,1,0,102,"[{kill_mon,7,3},{talk,HELLO}]","[{1001,HELLO},{1001,4,HELLO}]","[{1001,100},{0,0}]","{1001,4}"
            102,1,101,0,"[{interact,9,1}]","[{1001,HELLO}]",,
            201,2,0,0,"[{lv,30}]","[{HELLO,55,1}]",,
            """,
        ["lua/Main.lua"] = "for _, name in ipairs { 'Kettle' } do require('Managers.' .. name) end",
        ["lua/Managers/Kettle.lua"] = "local Kettle = {}\nfunction Kettle.hideUI() end\nreturn Kettle",
        ["lua/newUI/UIPot.lua"] = "local Pot = {}\nfunction Pot.InitUI() Texts.Notify('A' .. 1) Texts.Get(\"HELLO\", 2) end\nreturn Pot",
        ["Assets/Res/Pot.template.json"] = """
            { "Kiln.KeyedText": { "Key": "HELLO" }, "children": [{ "name": "Lid", "Button": { }, "children": [{ "name": "Knob", "TouchArea": { } }] }] }
            """,
        ["Assets/Res/UIPot.template.json"] = "{ }",
        ["Assets/Res/AI/calm.json"] = """{ "type": "selector", "queue": [{ "type": "action", "action": "ActionIdle" }] }""",
        ["archive/Graphs/data_lom_tsl70.json"] = """
            { "StartNodes": [{ "Key": 2, "Value": { "NodeMode": "ONCE", "Action": { "$type": "Loom.Runtime.SetCameraFOVAction", "FOV": 5,
                "ChildAction": { "$type": "Loom.Runtime.LuaHotfixAction", "ClassName": "Kettle",
                    "ChildAction": { "$type": "Loom.Runtime.SendSpawnMonsterMessageAction", "id": 1 } } } } }] }
            """,
        ["levels/70.json"] = """
            { "nodes": [{ "Tag": 100, "at": [5, 5], "Type": "map_mon_pos" }, { "NPC": 4, "at": [5, 5] }, { "NPC": 5, "at": [5, 5], "ExcelId": 9 },
                { "MonsterGroup": 1, "at": [5, 5], "ExcelId": 3 },
                { "Collider": 1, "at": [5, 5], "Shape": { "SphereRadius": 2, "BoxSize": { "x": 1 } },
                    "BindEvent": { "$type": "Tessel.External.DummyEventCollider", "EnterEventId": 2, "ExitEventId": 0 } }] }
            """,
    };

    [Theory]
    [InlineData("references.txt", "#0 > data_skill", "#1 > data_skill", "data_actor.csv:2: skills '50' is no data_skill.id")]
    [InlineData("references.txt", "data_actor.mood", "data_actor.mod", "references.txt:4: ")]
    [InlineData("model.csv", "Frog", "Toad", "model.csv:2: model 'Toad' is no Assets/Res/Toad.template")]
    [InlineData("data_actor.csv", "calm", "clam", "data_actor.csv:2: mood 'clam' is none of calm, cross")]
    [InlineData("data_skill.csv", "walk", "wlk", "data_actor.csv:2: Frog has a skill with the movement 'wlk'")]
    [InlineData("data_actor.csv", "5,1,1,", "5,0,1,", "data_actor.csv:2: skill_count 0 leaves out skill_idx_0")]
    [InlineData("rule_skill.csv", "1,200", "1,2", "rule_skill.csv:2: power '2' is no number within 10..200")]
    [InlineData("rule_skill.csv", "1,200", "1,2000", "rule_skill.csv:2: power '2000' is no number within 10..200")]
    [InlineData("rule_skill.csv", "4,6", "4,", "rule_skill.csv:2: buff '4' needs seconds")]
    [InlineData("rule_skill.csv", "2,1", "1,1", "rule_skill.csv:3: place '1' stands already in ")]
    [InlineData("ub_game.csv", "BORN", "BRON", "ub_game.csv:2: name 'GAME_BRON_DUNGEON' is no name in the client's code or a script")]
    [InlineData("ub_game.csv", "Lid", "Ldi", "ub_game.csv:2: anchor 'UIPot:Pot/Ldi2' is no object")]
    [InlineData("model.csv", "Frog", "", "data_actor.csv:2: model_id '5' is no model.id with model")]
    [InlineData("data_task.csv", "\"{1001,4}\"", "\"[1001,4]\"", "data_task.csv:2: submit_npc '[1001,4] without braces' is no instance.id")]
    [InlineData("data_task.csv", "{1001,HELLO},{1001,4,HELLO}", "{1001,4,HELLO},{1001,HELLO}",
        "data_task.csv:2: steps: {1001,4,HELLO} does not fit the goal kill_mon", "data_task.csv:2: steps: {1001,HELLO} does not fit the goal talk")]
    [InlineData("data_sale.csv", "30", "31", "data_sale.csv:2: price 31 is more than the 30 for which a shop sells it")]
    [InlineData("calm.json", "queue", "queu", "Assets/Res/AI/calm.json: no node has a field queu")]
    [InlineData("data_translate.csv", "안녕 {0}", "", "const_text.csv:2: text 'Hello {0}' has no Korean translation")]
    [InlineData("UIPot.lua", "HELLO", "HALLO", "UIPot.lua:2: Text 'HALLO' is no const_text.id")]
    [InlineData("Pot.template.json", "HELLO", "HALLO", "Pot.template.json: Key 'HALLO' is no const_text.id")]
    [InlineData("Pot.template.json", "TouchArea", "RectMask", "Pot.template: Lid: no finger can hit this button")]
    [InlineData("Pot.template.json", "\"children\": [{ \"name\": \"Lid\"",
        "\"children\": [{ \"name\": \"Lid\", \"Button\": { }, \"TouchArea\": { } }, { \"name\": \"Lid\"", "Pot.template: the root: several buttons are named Lid")]
    [InlineData("data_lom_tsl70.json", "\"id\": 1", "\"id\": 2", "start node 2: id '2' is no Monster or MonsterGroup of level 70")]
    [InlineData("data_skill.csv", "2,active,1", "2,active,", "data_skill.csv:3: skill 2 has no row in data_battle_fx", "skill 2 has no row in rule_skill")]
    [InlineData("data_goods.csv", "11,0", "11,2", "data_goods.csv:2: equipment 11 has no row in data_ep_base_attr")]
    [InlineData("data_goods.csv", "12,3", "12,", "data_goods.csv:3: goods 12 have a row in data_ep_base_attr, but no equip_pos")]
    [InlineData("Main.lua", "Kettle", "Pot", "lua/Managers/Kettle.lua: no script loads this manager")]
    [InlineData("const_text.csv", "Hello {0}", "Hello {1}", "const_text.csv:2: text 'Hello {1}' has no row in data_translate")]
    [InlineData("data_translate.csv", "안녕 {0}", "안녕", "const_text.csv:2: text 'Hello {0}' has other placeholders than its translation")]
    [InlineData("data_task.csv", "{talk,HELLO}", "{talk}", "data_task.csv:2: goals '{talk}' is no const_text.id")]
    [InlineData("data_task.csv", "{kill_mon,7,3}", "{kill_mon,8,3}", "data_task.csv:2: steps: map 1001 has no beast 8")]
    [InlineData("data_task.csv", "{interact,9,1}", "{interact,4,1},{auto}", "data_task.csv:3: goals has 2 groups, and steps 1")]
    [InlineData("data_task.csv", "{1001,100}", "{1001,101}", "data_task.csv:2: navigation_points: map 1001 has no tag 101")]
    [InlineData("data_task.csv", "\"{1001,4}\"", "\"{1001,9}\"", "data_task.csv:2: submit_npc: map 1001 has no person 9")]
    [InlineData("data_task.csv", "101,0,", "0,0,", "data_task.csv:3: pre_id is not 101, though task 101 leads here")]
    [InlineData("data_hang.csv", "map_mon_pos", "boss_pos", "data_hang.csv:2: pos: map 1001 has no boss_pos 100")]
    [InlineData("data_actor_tag.csv", "100_", "101_", "data_actor_tag.csv:2: csv_id: map 1001 has no map_mon_pos 101")]
    [InlineData("data_hang.csv", "100]", "300]", "data_hang.csv:2: pos: map 1001 has no map_mon_pos 300")]
    [InlineData("data_actor_tag.csv", ",7", ",8", "data_actor_tag.csv:2: actor_id: map 1001 has no beast 8")]
    [InlineData("instance_phase.csv", "[1]", "[1,2]", "instance_phase.csv:2: target: map 1001 has no node of beasts 2")]
    [InlineData("UIPot.lua", "InitUI", "InitUi", "lua/newUI/UIPot.lua:2: the game calls Pot.InitUI, not Pot.InitUi")]
    [InlineData("UIPot.lua", "Pot.InitUI", "Pot:InitUI", "lua/newUI/UIPot.lua:2: the game calls Pot.InitUI, not Pot:InitUI")]
    [InlineData("UIPot.lua", "return Pot", "", "lua/newUI/UIPot.lua: the script returns nothing")]
    [InlineData("70.json", "{ \"NPC\": 4", "{ \"Tag\": 101, \"at\": [5, 5], \"Type\": \"boss_pos\" }, { \"NPC\": 4",
        "levels/70.json, Tag 101: no table says who lives at this boss_pos")]
    [InlineData("data_hang.csv", "1,1001", "7,1001", "data_hang.csv:2: oid '7' is none of Normal, Hud")]
    [InlineData("data_lom_tsl70.json", "}", "", "data_lom_tsl70.json: ")]
    [InlineData("data_lom_tsl70.json", "ONCE", "ONE", "data_lom_tsl70.json, start node 2: \"ONE\" is none of ONCE, CONTINUOUS")]
    [InlineData("data_lom_tsl70.json", "SetCamera", "TurnCamera", "start node 2: there is no class Loom.Runtime.TurnCameraFOVAction")]
    [InlineData("data_lom_tsl70.json", "\"FOV\"", "\"Fov\"", "start node 2: SetCameraFOVAction has no field Fov")]
    [InlineData("data_task.csv", "7,3}", "7}", "data_task.csv:2: goals '{kill_mon,7}' is no number")]
    [InlineData("data_task.csv", "{lv,30}", "{level,30}", "data_task.csv:4: goals 'level' is no lv")]
    [InlineData("data_lom_tsl70.json", "Kettle", "Pan", "data_lom_tsl70.json, start node 2: ClassName 'Pan' is no script")]
    [InlineData("70.json", "SphereRadius", "Radius", "levels/70.json, Collider 1: ShapeInfo has no field Radius")]
    [InlineData("70.json", "EventId\": 2", "EventId\": 7", "levels/70.json, Collider 1: event 7 is no start node of data_lom_tsl70")]
    [InlineData("70.json", "\"ExcelId\": 3", "\"ExcelId\": 88", "levels/70.json, MonsterGroup 1: ExcelId '88' is no data_monster.id",
        "data_task.csv:2: steps: map 1001 has no beast 7", "data_actor_tag.csv:2: actor_id: map 1001 has no beast 7")]
    public void A_mistake_is_named_with_its_place(string file, string before, string after, params string[] warnings)
    {
        // The faultless world is packed first, which proves that it has no warnings of its own. It
        // also makes the next run one with little to build, so the checks have to notice a change
        // although most packs are kept.
        PackWorld();
        // The slash makes the short name match a whole file name: "70.json" finds levels/70.json
        // and not data_lom_tsl70.json, and "Pot.template.json" does not find UIPot.template.json.
        // Single throws if a new entry of _world makes a name ambiguous, or if none fits.
        var changed = _world.Keys.Single(name => name.EndsWith("/" + file));
        // Replace changes each occurrence and heeds upper and lower case, so the text of a case
        // must be long enough to hit just the place it means. The case that removes "}" from the
        // graph uses this to drop all its closing braces. A text that does not occur leaves the
        // world faultless, and the case then fails for want of a warning.
        Write(changed, _world[changed].Replace(before, after));
        // A case with two warnings must give both. When the two steps of task 101 change places,
        // for instance, {1001,4,HELLO} meets the goal kill_mon and {1001,HELLO} the goal talk, and
        // neither fits.
        AssertWarnings(warnings);
    }

    [Fact]
    public void A_row_that_loses_its_model_is_named_though_no_table_has_changed()
    {
        // The model table names Frog, and references.txt turns that into Assets/Res/Frog.template,
        // which is made from Frog.glb. The table must agree with the figure before the figure is
        // taken away.
        PackWorld();
        File.Delete(SourcePath("Assets/Res/Frog.glb"));
        // The tables are the same as in the run before, so the check may not be skipped on their
        // account; its result also depends on which assets exist.
        AssertWarnings("model.csv:2: model 'Frog' is no Assets/Res/Frog.template");
    }

    [Fact]
    public void A_main_task_between_two_others_needs_a_number_between_theirs()
    {
        // The main tasks run 101, 103, 102, and their links agree in both directions, so the order
        // of the numbers is the one mistake. The chain of type 2 from 200 down to 104 falls as
        // well, but gets no warning because the rule holds for main tasks.
        Write("tables/data_task.csv", "id:int:key,type:int,pre_id:int,next_id:int\n101,1,0,103\n102,1,103,0\n103,1,101,102\n200,2,0,104\n104,2,200,0\n");
        AssertWarnings("data_task.csv:4: next_id 102 is lower than 103");
    }

    [Fact]
    public void Tables_that_a_world_does_without_are_not_missed()
    {
        // An active skill without rows in data_battle_fx and rule_skill is a mistake in _world,
        // where those tables exist. Here they do not, so there is nothing to compare the skill
        // with.
        Write("tables/data_skill.csv", "id:int:key,action_type:text\n1,active\n");
        // The same holds for equipment: without data_ep_base_attr, goods 11 can lack no row in it.
        Write("tables/data_goods.csv", "id:int:key,equip_pos:int\n11,3\n");
        // With no arguments this demands a run without a single warning.
        AssertWarnings();
    }

    [Fact]
    public void A_check_that_fails_stops_nothing_else()
    {
        // The table has no key column, repeats its id and lacks the columns for links, goals and
        // steps.
        Write("tables/data_task.csv", "id:int,type:int\n1,1\n1,1\n");
        // The failure becomes one warning that begins with the check's name. AssertWarnings also
        // demands that the run succeeds, so the exception may not reach the packer's caller.
        AssertWarnings("TaskCheck: ");
    }

    /// <summary>
    /// Writes the faultless world and packs it. If this step fails, the mistake is in _world or in
    /// a check that complains too readily, not in the case that called it.
    /// </summary>
    private void PackWorld()
    {
        // The figure is binary and so is no entry of _world. It has to exist because the model
        // table names it, and its clip "walk" is the movement that skill 1 asks for.
        ModelTests.MakeFigure(SourcePath("Assets/Res/Frog.glb"));
        // The order of the entries does not matter, since packing starts after the last one is
        // written.
        foreach (var (name, text) in _world)
            Write(name, text);
        AssertWarnings();
    }

    /// <summary>Packs, and expects these warnings and no others.</summary>
    private void AssertWarnings(params string[] warnings)
    {
        // Warnings do not fail a run, so the packer must return true even for a world with
        // mistakes; an error would end the test here and show the log.
        Assert.True(Pack(), LogText);
        var lines = LogText.Split('\n').Where(line => line.StartsWith("warning: ")).ToList();
        // Comparing the counts first catches a warning that no case expects, which the search
        // below would not notice.
        Assert.Equal(warnings.Length, lines.Count);
        // An expected text may be any part of a line, so cases can leave out the folder in front
        // or the end of a long message. The order of the warnings is left open.
        Assert.All(warnings, warning => Assert.Contains(lines, line => line.Contains(warning)));
    }
}
