using Net;

namespace Kiln.Sample.Server;

/// <summary>A role of an account, as it is stored.</summary>
public sealed record Role(uint Uuid, long Account, uint Server, long Created, long LastLogin, long DeleteAt, PkgPlayerBrief Brief);
