/*
 * Measures how long a new client takes to load its tables, and what a repeated look-up of a row
 * costs. The sample's tables are copied to a temporary folder, packed and loaded, then many
 * generated rows are added and the whole is packed and loaded again. Load replaces the running
 * client each time. The row look-ups use the client that the last load left behind, so they have
 * to come after it.
 */
using System.Collections;
using System.Diagnostics;
using System.Text;
using Hearth;
using Kiln.Protocol;
using Packer;
using zr;

namespace Kiln.Bench;

/// <summary>Measures loading the tables when the game starts, and reading their rows.</summary>
internal sealed class TablesBench : BenchGroup
{
    private const int Skills = 20_000;
    private const int Goods = 20_000;
    private const int Tasks = 5_000;
    private const int Calls = 1_000_000;

    private readonly string _root = Directory.CreateTempSubdirectory("bench").FullName;
    private Application? _app;

    public override void Run()
    {
        try
        {
            CopySample();
            Pack();
            // Must be the first load in this process, since it is meant to include the compiling
            // of the readers' code.
            TimeAtMost(300, Load(), "ms", "all readers at a start from the sample archive, with nothing compiled yet");
            TimeAtMost(300, BestOf(5), "ms", "the same once more in the same process");

            WriteMany();
            Pack();
            TimeAtMost(2000, BestOf(3), "ms", $"with {Skills:N0} skills, {Goods:N0} goods and {Tasks:N0} tasks");
            AskForRows();
        }
        finally
        {
            // The client is closed before the folder is deleted, because its program and storage
            // folders are the same one.
            Stop();
            Directory.Delete(_root, recursive: true);
        }
    }

    private void AskForRows()
    {
        var skills = DBManager.Instance.GetDB<DBSkillSev>()!;
        var seconds = BestSeconds(5, () =>
        {
            // The mask keeps the index between 0 and 63, so the million calls ask for the same 64
            // rows again and again, and only the first call for each can be its first read.
            for (var i = 0; i < Calls; i++)
                skills.GetSkillInfo(1_000_000 + (uint)(i & 63));
        });
        // Seconds per call are turned into nanoseconds: 0.05 s for a million calls is 50 ns.
        TimeAtMost(100, seconds / Calls * 1e9, "ns", "a row that its reader has read before");

        seconds = BestSeconds(5, () =>
        {
            for (var i = 0; i < Calls; i++)
                DBManager.Instance.QuerySqliteRow<string>("data", "data_skill", "id", 1_000_000 + (uint)(i & 63));
        });
        TimeAtMost(100, seconds / Calls * 1e9, "ns", "a query that was made before");
    }

    private double BestOf(int rounds) => Enumerable.Range(0, rounds).Min(_ => Load());

    /// <summary>Starts a new client and returns the milliseconds until its tables are loaded.</summary>
    private double Load()
    {
        // The previous client has to go first, as the table managers are singletons and would
        // otherwise keep their loaded state.
        Stop();
        _app = new Application(new ApplicationOptions { ProgramFolder = _root, StorageFolder = _root });
        // Later starts find the archive in place.
        ((ComputerBridge)PQOSManager.getOSBridge()).InstallTables();

        // The clock starts after the archive is installed, so copying it is not part of the
        // result.
        var start = Stopwatch.GetTimestamp();
        DBTableManager.Instance.Init();
        Run(DBManager.Instance.Load());
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private void Stop()
    {
        // Also works before the first load, when there is no application yet and only the
        // singletons are reset.
        Singletons.ResetAll();
        _app?.Dispose();
        _app = null;
    }

    /// <summary>
    /// Runs a coroutine to its end without frames. A yielded routine is finished before its parent
    /// goes on, and any other yielded value is ignored, so no waiting is added to the time.
    /// </summary>
    private static void Run(IEnumerator routine)
    {
        while (routine.MoveNext())
        {
            if (routine.Current is IEnumerator inner)
                Run(inner);
        }
    }

    private void Pack()
    {
        var log = new StringWriter();
        // The packer's log is kept only to explain a failure, in the exception.
        if (!new PackRun(Path.Join(_root, "content"), _root, log).Run())
            throw new InvalidOperationException(log.ToString());
    }

    private void CopySample()
    {
        var content = new ContentFolder(SampleWorld.Content);
        // Takes only the table files and keeps their relative paths, so the archive holds no other
        // content of the sample.
        foreach (var file in content.Files.Where(file => file.StartsWith("tables/", StringComparison.Ordinal)))
            Write(file, File.ReadAllText(content.FullPath(file)));
        Write(KilnSettings.FileName, File.ReadAllText(SampleWorld.SettingsFile));
        KilnSettings.Current = KilnSettings.Load(SampleWorld.SettingsFile);
    }

    private void WriteMany()
    {
        // Values vary with the id: 1,000,003 gets type 2, icon Skill@13 and race 3. The attributes
        // contain commas, so they stand in quotes to remain one column.
        WriteRows("data_all_skill", "id,type,name,desc,icon,require_race,set_slot_type,level,attrs", Skills, id =>
            $"{id},{id % 2 + 1},Skill {id},Throws a pot of glowing embers at everybody who stands in the way,Skill@{id % 90},{id % 5},1,1,\"[{{1,{id}}},{{2,50}}]\"");
        WriteRows("data_skill", "id,action_type,range,cost,skill_ani,cd", Skills, id =>
            $"{id},passive,250,10,attack_{id % 4},1500");
        WriteRows("goods_name_index", "name,gid", Goods, id => $"Goods {id},{id}");
        WriteRows("data_task", "id,type,name,description,lv_min,pre_id,next_id,goals,steps,reward_ids,receive_npc", Tasks, id =>
            $"{id},1,TASK_{id},TASK_DESC_{id},10,{id - 1},{id + 1},\"[{{kill_mon,31,8}},{{talk,5}}]\",\"[{{4,KILL_{id}}},{{4,77,TALK_{id}}}]\",\"[{id}]\",\"{{4,77}}\"");
    }

    private void WriteRows(string table, string header, int count, Func<int, string> row)
    {
        var text = new StringBuilder(header).Append('\n');
        // Ids begin at 1,000,000 and have no gaps. AskForRows relies on this for the first 64
        // skills.
        for (var i = 0; i < count; i++)
            text.Append(row(1_000_000 + i)).Append('\n');
        Write($"tables/{table}.bench.csv", text.ToString());
    }

    private void Write(string file, string text)
    {
        var path = Path.Join(_root, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
