using Microsoft.Data.Sqlite;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Accounts, their roles and what each role has gathered.</summary>
/// <remarks>Roles are read only after the queued writes, so a role that has just left is found as it left.</remarks>
[Service]
public sealed class AccountStore(Database database, SaveQueue queue, GameClock clock)
{
    /// <summary>A role's number contains its home server: the millions are the server's number.</summary>
    private const uint RolesPerServer = 1_000_000;

    private const string RoleColumns = "SELECT uuid, account, server, created, last_login, delete_at, brief FROM roles ";

    private long Now => clock.Seconds;

    /// <summary>The account of a passport; created if it is new.</summary>
    public long AccountOf(string passport)
    {
        database.Change("INSERT OR IGNORE INTO accounts (passport) VALUES (@0)", passport);
        return FindAccount(passport);
    }

    /// <summary>Returns 0 if the account does not exist.</summary>
    public long FindAccount(string passport) =>
        database.Read("SELECT id FROM accounts WHERE passport = @0", row => row.GetInt64(0), passport).FirstOrDefault();

    public uint LastServerOf(long account) =>
        database.Read("SELECT last_server FROM accounts WHERE id = @0", row => (uint)row.GetInt64(0), account).FirstOrDefault();

    public void RememberServer(long account, uint server) =>
        database.Change("UPDATE accounts SET last_server = @0 WHERE id = @1", server, account);

    public List<Role> RolesOf(long account)
    {
        var roles = ReadRoles("WHERE account = @0 ORDER BY uuid", account);
        foreach (var role in roles.Where(role => role.DeleteAt > 0 && role.DeleteAt <= Now))
            DeleteRole(role.Uuid);
        return roles.FindAll(role => role.DeleteAt == 0 || role.DeleteAt > Now);
    }

    /// <summary>Leaves out roles that wait to be deleted.</summary>
    public List<Role> RolesOn(uint server) => ReadRoles("WHERE server = @0 AND delete_at = 0", server);

    public Role? FindRole(uint uuid) => ReadRoles("WHERE uuid = @0", uuid).FirstOrDefault();

    public bool IsNameFree(uint server, string name) =>
        database.Read("SELECT 1 FROM roles WHERE server = @0 AND name = @1", row => row.GetInt32(0), server, name).Count == 0;

    /// <summary>Returns null if the server already has a role of that name.</summary>
    public Role? CreateRole(long account, uint server, string name, PkgPlayerBrief brief)
    {
        brief.uuid = server * RolesPerServer + NextNumber(server);
        brief.real_uuid = brief.uuid;
        var role = new Role(brief.uuid, account, server, Now, 0, 0, brief);
        var added = database.Change("INSERT OR IGNORE INTO roles (uuid, account, server, name, created, brief) VALUES (@0, @1, @2, @3, @4, @5)",
            role.Uuid, account, server, name, role.Created, SavedState.Encode(brief));
        return added == 1 ? role : null;
    }

    /// <summary>Saves a role that is not in the game.</summary>
    public void SaveRole(Role role) => SaveRole(role, SavedState.Encode(role.Brief));

    public void DeleteRole(uint uuid)
    {
        database.Change("DELETE FROM roles WHERE uuid = @0", uuid);
        database.Change("DELETE FROM role_state WHERE uuid = @0", uuid);
    }

    /// <summary>Everything that a role has gathered. While the role is in the game, only its player's copy is valid.</summary>
    public SavedState Load(Role role)
    {
        queue.Drain();
        var states = database.Read(
            "SELECT record, body FROM role_state WHERE uuid = @0", row => (row.GetString(0), row.GetFieldValue<byte[]>(1)), role.Uuid);
        return new SavedState(role, states.ToDictionary(), this, queue);
    }

    internal void SaveRole(Role role, byte[] brief) =>
        database.Change("UPDATE roles SET last_login = @0, delete_at = @1, brief = @2 WHERE uuid = @3",
            role.LastLogin, role.DeleteAt, brief, role.Uuid);

    internal void SaveState(uint uuid, string name, byte[] body) =>
        database.Change("INSERT OR REPLACE INTO role_state VALUES (@0, @1, @2)", uuid, name, body);

    private List<Role> ReadRoles(string condition, object value)
    {
        queue.Drain();
        return database.Read(RoleColumns + condition, ReadRole, value);
    }

    /// <summary>Numbers of deleted roles are never reused.</summary>
    private uint NextNumber(uint server) =>
        database.Read("INSERT INTO role_numbers VALUES (@0, 1) ON CONFLICT DO UPDATE SET last = last + 1 RETURNING last",
            row => (uint)row.GetInt64(0), server).Single();

    private static Role ReadRole(SqliteDataReader row) => new((uint)row.GetInt64(0), row.GetInt64(1), (uint)row.GetInt64(2),
        row.GetInt64(3), row.GetInt64(4), row.GetInt64(5), S2CPackBase.DeserializePack<PkgPlayerBrief>(row.GetFieldValue<byte[]>(6)));
}
