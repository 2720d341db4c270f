/// <summary>Lets components of the start-up scene and of templates reach the game's services.</summary>
public class AssemblyBridge
{
    private static AssemblyBridge? _instance;

    static AssemblyBridge() => Kiln.Singletons.Register(() => _instance = null);

    public static AssemblyBridge Instance => _instance ??= new AssemblyBridge();

    public IComponentEmployee? ComponentEmployer { get; set; }

    public ITimelinePlayableEmployee? TimelinePlayableEmployee { get; set; }
}
