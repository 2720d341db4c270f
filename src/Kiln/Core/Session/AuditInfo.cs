namespace zr;

/// <summary>A named switch that differs while the store-review mode is on.</summary>
public class AuditInfo
{
    public string key = "";
    public bool whenAuditOpen;
    public bool whenAuditClose;
}
