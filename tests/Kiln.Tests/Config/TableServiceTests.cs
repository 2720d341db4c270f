/*
 * Checks DBManager, the single service behind the game tables, against small archives that
 * TableWorld writes and loads. A test builds its world first, since that sets the region, language
 * and passwords and loads the archive, and then queries through Service. Query results are cached
 * and shared, so some tests must evict or clear them to reach the database again. Failures mostly
 * show as empty results plus log lines, which TakeErrors returns and clears; the singleton and the
 * static Const values are shared state that a new world sets up again.
 */
using zr;

namespace Kiln.Tests.Config;

/// <summary>The table service: archive, databases, cached queries and what goes wrong with them.</summary>
public class TableServiceTests
{
    /// <summary>
    /// Cells are stored through the column types, so 1.5 and 2 become numbers in size, while the
    /// blank size of row 2 stays an empty text.
    /// </summary>
    private const string Words = """
        words(id INT, text TEXT, size FLOAT)
        1|clay|1.5
        2|fire|
        3|clay|2
        """;

    private static DBManager Service => DBManager.Instance;

    [Fact]
    public void Rows_come_as_texts_and_are_shared_until_they_are_evicted()
    {
        using var world = new TableWorld(Words);
        var rows = Service.QuerySqliteRow<string>("data", "words", "text", "clay");
        Assert.Equal(["1", "3"], rows.Select(row => row["id"]));
        // The FLOAT value 2 comes back as "2", without a decimal part.
        Assert.Equal(["1.5", "2"], rows.Select(row => row["size"]));
        Assert.Same(rows, Service.QuerySqliteRow<string>("data", "words", "text", "clay"));
        Assert.Equal(["clay"], Service.QuerySqliteField<string>("data", "words", "id", 1, "text"));
        Assert.Empty(Service.QuerySqliteField<string>("data", "words", "id", 9, "text"));

        // These ids run from 10 to 1009 and match no row, but each makes a new cache entry, enough
        // to push out the first query.
        for (var i = 0; i < 1000; i++)
            Service.QuerySqliteRow<string>("data", "words", "id", $"{i + 10}");
        // Eviction empties the list itself, so a caller that kept it loses its rows. The same
        // query then builds a new list.
        Assert.Empty(rows);
        Assert.Equal(2, Service.QuerySqliteRow<string>("data", "words", "text", "clay").Count);
        Assert.Empty(world.TakeErrors());
    }

    [Fact]
    public void Values_are_never_part_of_a_statement()
    {
        using var world = new TableWorld(Words);
        // As a bound value this matches no text. Pasted into the statement, it would make the
        // condition true for all three rows.
        Assert.Empty(Service.QuerySqliteRow<string>("data", "words", "text", "x' OR '1'='1"));
        // The text is searched for inside the value: "la" finds both rows with "clay".
        Assert.Equal(2, Service.QuerySqliteLikeKeyRow<string>("data", "words", "text", "la").Count);
        Assert.Equal("3", Assert.Single(Service.QuerySqliteRowWithMaxValue<string>("data", "words", "text", "clay", "id"))["id"]);
        // Row 2 does hold "fire", but its id 2 is below the table's highest id, 3, so nothing
        // comes back. The "clay" query above succeeds because row 3 has that highest id.
        Assert.Empty(Service.QuerySqliteRowWithMaxValue<string>("data", "words", "text", "fire", "id"));
        // A table name cannot be bound as a parameter, so an unfit one is refused with an
        // exception before it can reach a statement.
        Assert.Throws<ArgumentException>(() => Service.QuerySqliteTable<string>("data", "words; DROP TABLE words"));
    }

    [Fact]
    public void A_query_runs_while_the_rows_of_another_are_being_read()
    {
        using var world = new TableWorld(Words);
        using var outer = Service.ExecuteSqliteQueryToReader("data", "words", "SELECT * FROM words", 0);
        var found = new List<string>();
        while (outer!.Read())
        {
            using var inner = Service.ExecuteSqliteQueryToReader("data", "words", "SELECT text FROM words WHERE id = @1", 0, outer.Int("id"));
            Assert.True(inner!.Read());
            found.Add(inner.Text("text"));
        }
        Assert.Equal(["clay", "fire", "clay"], found);
    }

    [Fact]
    public void A_database_with_a_password_opens_only_with_it()
    {
        // This password equals the one TableWorld puts in the settings, so the service can open
        // the file.
        using (new TableWorld(Words, password: "secret000001"))
            Assert.Equal(3, Service.QuerySqliteTable<string>("data", "words").Count);

        // The file is now encrypted with a password that differs from the settings, which stay the
        // same. The query gives no rows and logs one error that names the table.
        using var world = new TableWorld(Words, password: "another00002");
        Assert.Empty(Service.QuerySqliteTable<string>("data", "words"));
        Assert.Contains("words", Assert.Single(world.TakeErrors()));
    }

    [Fact]
    public void Closing_deletes_the_copies_and_a_later_query_opens_them_again()
    {
        using var world = new TableWorld(Words);
        Service.QuerySqliteTable<string>("data", "words");
        var copy = Const.persistentDataPath + "/DB/data_android.txt";
        Assert.True(File.Exists(copy));
        Service.CloseAllSqliteDB();
        Assert.False(File.Exists(copy));
        // Without this the rows cached by the first query would be the answer, and the database
        // would not be opened again.
        Service.ClearCache();
        Assert.Equal(3, Service.QuerySqliteTable<string>("data", "words").Count);

        // Windows keeps the files of an open database.
        if (OperatingSystem.IsWindows())
            return;
        // The folder vanishes while the database is open, so closing must cope with a missing copy
        // and the next query must create the folder anew.
        Directory.Delete(Path.GetDirectoryName(copy)!, recursive: true);
        Service.CloseAllSqliteDB();
        Service.ClearCache();
        Assert.Equal(3, Service.QuerySqliteTable<string>("data", "words").Count);
    }

    [Fact]
    public void Files_in_the_archive_are_found_by_name_without_folder_or_extension()
    {
        // The first three bytes are a UTF-8 byte order mark. Reading as text drops them and gives
        // "42", while the stream keeps all 5 bytes.
        using var world = new TableWorld(files: ("version", [0xEF, 0xBB, 0xBF, (byte)'4', (byte)'2']));
        Assert.Equal("42", Service.LoadDBFile("DB/Common/version.json"));
        Assert.Equal("42", Service.LoadDBFile("version"));
        Assert.Equal(5, Service.LoadBinaryFileToStream("version.bin")!.Length);
        // An unknown name gives an empty text here but null for a stream, so callers have to test
        // for different things.
        Assert.Equal("", Service.LoadDBFile("other"));
        Assert.Null(Service.LoadBinaryFileToStream("other"));
    }

    [Fact]
    public void A_damaged_or_missing_archive_leaves_the_open_one_in_use()
    {
        using var world = new TableWorld(Words);
        var bytes = File.ReadAllBytes(TableWorld.ArchivePath);
        // An empty file, half an archive, one without its last byte, and 1000 zero bytes must each
        // be reported.
        foreach (var damaged in new[] { [], bytes[..(bytes.Length / 2)], bytes[..^1], new byte[1000] })
        {
            File.WriteAllBytes(TableWorld.ArchivePath, damaged);
            TableWorld.Run(Service.LoadAllDBAsset());
            Assert.Contains(world.TakeErrors(), error => error.Contains("[LoadAllDBAsset]"));
        }

        File.Delete(TableWorld.ArchivePath);
        TableWorld.Run(Service.LoadAllDBAsset());
        Assert.Equal($"[LoadAllDBAsset]{TableWorld.ArchivePath} is not exist.", Assert.Single(world.TakeErrors()));
        // No load since the world was built has succeeded, so these rows come from the archive
        // loaded then.
        Assert.Equal(3, Service.QuerySqliteTable<string>("data", "words").Count);
    }

    [Theory]
    [InlineData(RegionType.KOREA, true)]
    [InlineData(RegionType.CHINA, false)]
    public void All_readers_of_a_region_load_from_an_archive_without_tables(RegionType region, bool refunds)
    {
        using var world = new TableWorld();
        // This has to follow the constructor, which sets CHINA, and precede the registration,
        // which picks readers by region.
        Const.Region = region;
        DBRegister.RegisterAllDB();
        TableWorld.Run(Service.LoadAllDBAsset());
        // Subclasses are found by reflection, so a new reader is covered without a change here.
        // GetDB gives null for those the region does not register, and OfType drops them.
        var readers = typeof(DBManager).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(DBManager.DBBase)))
            .Select(type => Service.GetDB(type.Name)).OfType<DBManager.DBBase>().ToList();
        Assert.NotEmpty(readers);
        Assert.All(readers, reader => Assert.True(reader.IsLoaded, reader.GetType().Name));
        Assert.Equal(refunds ? 2 : 0, readers.Count(reader => reader is DBRefundBtn or DBSensitiveWordsPlayerName));
        // Reader names are looked up regardless of case.
        Assert.Same(Service.GetDB("DBSkillSev"), Service.GetDB("dbskillsev"));
    }

    [Fact]
    public void A_reader_that_fails_is_named_and_the_next_one_loads()
    {
        using var world = new TableWorld("""
            data_battle_state(state TEXT, value TEXT)
            dizzy|1
            blind|many

            data_buff_quality_color(quality INT, color TEXT)
            2|ember
            """);
        // The failing reader is registered first: "many" is no number, so its load stops at row
        // "blind". The second reader shows that loading went on.
        Service.RegisterDB(new DBBattleState("data", "data_battle_state"));
        Service.RegisterDB(new DBBuffQualityColor("data", "data_buff_quality_color"));
        TableWorld.Run(Service.LoadAllDBAsset());

        var error = Assert.Single(world.TakeErrors());
        Assert.Contains("dbbattlestate", error);
        Assert.Contains("data_battle_state, row state blind, column value", error);
        Assert.Equal("ember", DBBuffQualityColor.Instance!.GetBuffQualityColorInfo(2)!.color);
    }

    [Fact]
    public void A_missing_column_is_logged_at_every_read_and_reads_as_empty()
    {
        using var world = new TableWorld(Words);
        using var row = Service.ExecuteSqliteQueryToReader("data", "words", "SELECT * FROM words", 0)!;
        row.Read();
        Assert.Equal("", row.Text("colour"));
        // The second argument is what a column that cannot be found reads as.
        Assert.Equal(7u, row.Uint("colour", 7));
        Assert.Equal(0, row.RawFloat("colour"));
        Assert.Equal(3, world.TakeErrors().Length);
    }
}
