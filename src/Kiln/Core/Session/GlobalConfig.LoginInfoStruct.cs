namespace zr;

public partial class GlobalConfig
{
    /// <summary>The current account, its server and its role.</summary>
    public class LoginInfoStruct
    {
        public ServerInfo? ServerInfo;
        public string AccName = "";

        /// <summary>Proves the login to the game server; never logged.</summary>
        public string Ticket = "";
        public string Status = "";
        public string Name = "";
        public string Level = "";
        public string RId = "";
        public string Job = "";
        public string Gender = "";
        public string ProviderPassport = "";
        public string CreateRoleTime = "";
        public string LastLoginTime = "";
        public uint RollServer;

        /// <summary>Clears everything except the last login time and the roll server.</summary>
        internal void Clear()
        {
            ServerInfo = null;
            AccName = Ticket = Status = Name = Level = RId = Job = Gender = ProviderPassport = CreateRoleTime = "";
        }
    }
}
