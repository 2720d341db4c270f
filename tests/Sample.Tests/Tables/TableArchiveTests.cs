/*
 * Writes small CSV and JSON sources, packs them and checks either what the client's readers return
 * or what the packer logs. The first test follows good input through to the readers, so it packs
 * and then loads. The others expect Pack to return false and look for the mistake in LogText, so
 * they load nothing.
 */
using zr;

namespace Sample.Tests.Tables;

/// <summary>CSV files become the rows that a client reads, and mistakes in them are reported.</summary>
public sealed class TableArchiveTests : TableTest
{
    [Fact]
    public void Tables_are_collected_from_all_features_and_spread_over_databases()
    {
        // This moves goods_name_index into the database goods_name; const_text is not listed and
        // is loaded from data.
        Write("tables/databases.json", """{ "goods_name": { "Tables": ["goods_name_index"], "Password": true } }""");
        // The quoted cell holds a comma, a line break and doubled quotes, which must come back as
        // single quotes, while the # line must not become a row.
        Write("tables/const_text.csv", "id:text:key,text:text\n# greetings\nHELLO,\"Hello,\n\"\"you\"\"\"\n");
        // The columns are in another order than in the declaring file, so cells must be matched by
        // column name.
        Write("tables/login/const_text.login.csv", "text,id\nWelcome,WELCOME\n");
        Write("tables/goods_name_index.csv", "name:text:key,gid:text\nJug,\"5,6\"\n");
        // An empty text may be part of a key, whereas an empty int key is a mistake.
        Write("tables/rule.csv", "type:text:key,sub_type:text:key\n,DUEL\n");
        Write("archive/version.json", """{ "version": "7" }""");
        Assert.True(Pack(), LogText);
        Load(new DBConstText("data", "const_text"), new DBGoodsName("goods_name", "goods_name_index"));

        Assert.Equal(("Hello,\n\"you\"", "Welcome"), (DBConstText.GetText("HELLO"), DBConstText.GetText("WELCOME")));
        Assert.Equal([5u, 6u], DBManager.Instance.GetDB<DBGoodsName>()!.GetGidArray("Jug")!);
        Assert.Equal("""{ "version": "7" }""", DBManager.Instance.LoadDBFile("version.json"));
    }

    [Theory]
    [InlineData("id:int:key,exp:int\n1,5\n2,many\n", "map.csv:3, column exp: 'many' is not a whole number of 32 bits")]
    [InlineData("id:int:key,exp:int\n1,5\n\n1,6\n", "map.csv:4, column id: '1' is already at * map.csv:2")]
    [InlineData("id:int:key,lv:int:key\n1,2\n1,\n", "map.csv:3, column lv: the key is empty")]
    [InlineData("id:int:key,exp:int\n1,6,7\n", "map.csv:2: 3 cells, but the header names 2 columns")]
    [InlineData("id:int:key,exp:groups\n1,\"[{1,2}{3}]\"\n", "map.csv:2, column exp: '[{1,2}{3}]' is not a list of groups such as [{1,2},{3,4}]")]
    [InlineData("id:int:key,exp:group\n1,\"{1,2}\"\n2,\"{1,2\"\n", "map.csv:3, column exp: '{1,2' is not a group such as {1,2}")]
    [InlineData("id:int:key,exp:number\n", "map.csv: column 'exp:number' is not declared as name:type or name:type:key")]
    [InlineData("id:int:key,text:text\n1,\"open\n", "map.csv: line 2: a quote is never closed")]
    [InlineData("id:int:key,id:int\n", "map.csv: the header names a column twice")]
    public void Mistakes_are_reported_with_file_line_and_column(string source, string mistake)
    {
        Write("tables/map.csv", source);
        Assert.False(Pack());
        // " * " separates parts that must each occur in the log, so the words between them are
        // left open.
        Assert.All(mistake.Split(" * "), part => Assert.Contains(part, LogText));
    }

    [Fact]
    public void The_archive_refuses_a_second_file_with_the_same_name()
    {
        // The two files differ in folder but not in name, and the archive finds a file by its name
        // alone.
        Write("archive/version.json", "{}");
        Write("archive/DB/Common/version.json", "{}");
        Assert.False(Pack());
        Assert.Contains("two files are called version", LogText);
    }

    [Fact]
    public void Features_may_add_rows_only_to_declared_tables()
    {
        // Two mistakes are made at once: map has no declaring file, and model is declared twice.
        // Both must be logged, so packing may not stop at the first.
        Write("tables/map.village.csv", "id\n1\n");
        Write("tables/model.csv", "id:int:key\n1\n");
        Write("tables/model.village.csv", "id,scale\n2,1\n");
        Write("tables/other/model.csv", "id:int:key\n");
        Assert.False(Pack());
        Assert.Contains("map.village.csv: no file map.csv declares the table", LogText);
        Assert.Contains("model.csv declares the table already", LogText);
    }
}
