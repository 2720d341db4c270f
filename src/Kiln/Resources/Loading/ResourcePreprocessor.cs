namespace zr;

/// <summary>Loads once what many windows and scenes share.</summary>
public partial class ResourcePreprocessor : Singleton<ResourcePreprocessor>
{
    public void Reset()
    {
    }
}
