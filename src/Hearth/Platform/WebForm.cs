using System.Net.Http.Headers;
using System.Text;

namespace Hearth;

/// <summary>The fields and files that a web request posts, in the order in which they were added.</summary>
public sealed class WebForm
{
    private readonly List<(string Name, string? FileName, byte[] Content)> _parts = [];

    public bool IsEmpty => _parts.Count == 0;

    public void Add(string name, string value) => _parts.Add((name, null, Encoding.UTF8.GetBytes(value)));

    public void AddFile(string name, string fileName, byte[] content) => _parts.Add((name, fileName, content));

    /// <summary>Encodes the form: texts alone as one escaped line, forms with files in parts with headers.</summary>
    internal HttpContent ToContent() => _parts.Exists(part => part.FileName is not null) ? Multipart() : Line();

    private StringContent Line()
    {
        var fields = _parts.Select(part => UrlText.Escape(part.Name) + "=" + UrlText.Escape(Encoding.UTF8.GetString(part.Content)));
        return new StringContent(string.Join('&', fields), new MediaTypeHeaderValue("application/x-www-form-urlencoded"));
    }

    private MultipartFormDataContent Multipart()
    {
        var content = new MultipartFormDataContent();
        foreach (var (name, fileName, bytes) in _parts)
        {
            var part = new ByteArrayContent(bytes);
            if (fileName is null)
            {
                part.Headers.ContentType = new MediaTypeHeaderValue("text/plain", "utf-8");
                content.Add(part, Quoted(name));
            }
            else
            {
                part.Headers.ContentType = new MediaTypeHeaderValue("application/octet-stream");
                content.Add(part, Quoted(name), Quoted(fileName));
            }
        }
        return content;
    }

    /// <summary>Quotes a name, since many servers accept only quoted ones.</summary>
    private static string Quoted(string name) =>
        '"' + name.Replace("\"", "%22").Replace("\r", "%0D").Replace("\n", "%0A") + '"';
}
