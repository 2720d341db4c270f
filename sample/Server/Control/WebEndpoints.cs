namespace Kiln.Sample.Server;

/// <summary>A group of the web server's addresses. Every subclass is found and created at startup.</summary>
/// <remarks>Constructors may ask for any service of the server.</remarks>
public abstract class WebEndpoints
{
    public abstract void Map(IEndpointRouteBuilder routes);
}
