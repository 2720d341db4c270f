/*
 * Keeps a workbook in memory as a list of sheets and moves it to and from xlsx, a zip archive of
 * XML parts. Read opens the archive and leaves the parsing to WorkbookReader, while Save passes
 * the sheets to WorkbookWriter. Both use the XML namespaces declared here.
 */
using System.IO.Compression;
using System.Xml.Linq;

namespace Kiln;

/// <summary>An xlsx workbook: the values of its sheets. Formats and formulas are neither read nor written.</summary>
public sealed class Workbook
{
    internal static readonly XNamespace Main = "http://schemas.openxmlformats.org/spreadsheetml/2006/main";
    internal static readonly XNamespace Links = "http://schemas.openxmlformats.org/officeDocument/2006/relationships";
    internal static readonly XNamespace Package = "http://schemas.openxmlformats.org/package/2006/relationships";

    public List<Worksheet> Sheets { get; } = [];

    public Worksheet AddSheet(string name)
    {
        var sheet = new Worksheet(name);
        Sheets.Add(sheet);
        return sheet;
    }

    /// <exception cref="InvalidDataException">The file is no workbook, or is damaged.</exception>
    public static Workbook Read(Stream file)
    {
        try
        {
            // The stream stays open afterwards, so closing it is up to the caller.
            using var archive = new ZipArchive(file, ZipArchiveMode.Read, leaveOpen: true);
            return new WorkbookReader(archive).Read();
        }
        catch (Exception e) when (e is not (IOException or InvalidDataException))
        {
            // A missing part or attribute shows up in the reader as a null reference, key or
            // format error; wrapping it here gives callers one exception type for damaged content.
            throw new InvalidDataException("The workbook is damaged: " + e.Message, e);
        }
    }

    public void Save(string path)
    {
        // Replaces an existing file. Disposing the archive writes the zip directory and closes the
        // file.
        using var archive = new ZipArchive(File.Create(path), ZipArchiveMode.Create);
        WorkbookWriter.Write(this, archive);
    }
}
