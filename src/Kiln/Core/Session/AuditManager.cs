namespace zr;

/// <summary>The store-review mode, which hides some systems and widgets.</summary>
public partial class AuditManager : Singleton<AuditManager>
{
    public bool Open;
}
