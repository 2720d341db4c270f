namespace Kiln.Sample.Server;

/// <summary>Some addresses of the web server. Every class of this kind is found and made at the start.</summary>
/// <remarks>Constructors may ask for any service of the server.</remarks>
public abstract class WebEndpoints
{
    public abstract void Map(IEndpointRouteBuilder routes);
}
