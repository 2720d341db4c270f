using Kiln.Protocol;
using Microsoft.Data.Sqlite;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Accounts, their roles and what each role has gathered.</summary>
public sealed class AccountStore(Database database, GameClock clock)
{
    /// <summary>A role's number tells its home server: the millions are the server's.</summary>
    private const uint RolesPerServer = 1_000_000;

    private const string RoleColumns = "SELECT uuid, account, server, created, last_login, delete_at, brief FROM roles ";

    private long Now => clock.Seconds;

    /// <summary>The account of a passport, made when it is new.</summary>
    public long AccountOf(string passport)
    {
        database.Change("INSERT OR IGNORE INTO accounts (passport) VALUES (@0)", passport);
        return FindAccount(passport);
    }

    /// <summary>0 when there is none.</summary>
    public long FindAccount(string passport) =>
        database.Read("SELECT id FROM accounts WHERE passport = @0", row => row.GetInt64(0), passport).FirstOrDefault();

    public uint LastServerOf(long account) =>
        database.Read("SELECT last_server FROM accounts WHERE id = @0", row => (uint)row.GetInt64(0), account).FirstOrDefault();

    public void RememberServer(long account, uint server) =>
        database.Change("UPDATE accounts SET last_server = @0 WHERE id = @1", server, account);

    public List<Role> RolesOf(long account)
    {
        List<Role> roles = database.Read(RoleColumns + "WHERE account = @0 ORDER BY uuid", ReadRole, account);
        foreach (Role role in roles.Where(role => role.DeleteAt > 0 && role.DeleteAt <= Now))
            DeleteRole(role.Uuid);
        return roles.FindAll(role => role.DeleteAt == 0 || role.DeleteAt > Now);
    }

    public Role? FindRole(uint uuid) => database.Read(RoleColumns + "WHERE uuid = @0", ReadRole, uuid).FirstOrDefault();

    public bool IsNameFree(uint server, string name) =>
        database.Read("SELECT 1 FROM roles WHERE server = @0 AND name = @1", row => row.GetInt32(0), server, name).Count == 0;

    /// <summary>Null when the server has a role of that name already.</summary>
    public Role? CreateRole(long account, uint server, string name, PkgPlayerBrief brief)
    {
        brief.uuid = server * RolesPerServer + NextNumber(server);
        brief.real_uuid = brief.uuid;
        var role = new Role(brief.uuid, account, server, Now, 0, 0, brief);
        var added = database.Change("INSERT OR IGNORE INTO roles (uuid, account, server, name, created, brief) VALUES (@0, @1, @2, @3, @4, @5)",
            role.Uuid, account, server, name, role.Created, Encode(brief));
        return added == 1 ? role : null;
    }

    public void SaveRole(Role role) =>
        database.Change("UPDATE roles SET last_login = @0, delete_at = @1, brief = @2 WHERE uuid = @3",
            role.LastLogin, role.DeleteAt, Encode(role.Brief), role.Uuid);

    public void DeleteRole(uint uuid)
    {
        database.Change("DELETE FROM roles WHERE uuid = @0", uuid);
        database.Change("DELETE FROM role_state WHERE uuid = @0", uuid);
    }

    /// <summary>The record of this kind that the role has stored, or a new one.</summary>
    public T LoadState<T>(uint uuid) where T : IRecord, new() =>
        database.Read("SELECT body FROM role_state WHERE uuid = @0 AND record = @1",
            row => S2CPackBase.DeserializePack<T>(row.GetFieldValue<byte[]>(0)), uuid, typeof(T).Name) is [T state, ..] ? state : new T();

    public void SaveState<T>(uint uuid, T state) where T : IRecord =>
        database.Change("INSERT OR REPLACE INTO role_state VALUES (@0, @1, @2)", uuid, typeof(T).Name, Encode(state));

    /// <summary>Numbers of deleted roles are not used again.</summary>
    private uint NextNumber(uint server) =>
        database.Read("INSERT INTO role_numbers VALUES (@0, 1) ON CONFLICT DO UPDATE SET last = last + 1 RETURNING last",
            row => (uint)row.GetInt64(0), server).Single();

    private static Role ReadRole(SqliteDataReader row) => new((uint)row.GetInt64(0), row.GetInt64(1), (uint)row.GetInt64(2),
        row.GetInt64(3), row.GetInt64(4), row.GetInt64(5), S2CPackBase.DeserializePack<PkgPlayerBrief>(row.GetFieldValue<byte[]>(6)));

    private static byte[] Encode(IRecord record)
    {
        var writer = new RecordWriter();
        record.Write(writer);
        return writer.Written.ToArray();
    }
}
