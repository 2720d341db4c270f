/*
 * Turns the XML parts of an xlsx archive into a Workbook holding values only. Read starts from the
 * workbook part, finds each sheet's file through the relationship part, and fills a Worksheet cell
 * by cell. The shared texts must be loaded before the first sheet, because cells refer to them by
 * index. Missing mandatory parts or attributes raise exceptions, which Workbook.Read converts.
 */
using System.Globalization;
using System.IO.Compression;
using System.Xml;
using System.Xml.Linq;

namespace Kiln;

/// <summary>Reads the parts of an xlsx file that hold values.</summary>
internal sealed class WorkbookReader(ZipArchive archive)
{
    private string[] _sharedTexts = [];

    public Workbook Read()
    {
        var workbook = new Workbook();
        var book = Open("xl/workbook.xml") ?? throw new InvalidDataException("The file does not contain a workbook.");
        // Sheets name their file only by relationship id, so this maps each id to its target path.
        var files = Open("xl/_rels/workbook.xml.rels")!.Elements()
            .ToDictionary(link => link.Attribute("Id")!.Value, link => link.Attribute("Target")!.Value);
        // The part is optional: a workbook without shared texts leaves the array empty.
        _sharedTexts = Open("xl/sharedStrings.xml")?.Elements(Workbook.Main + "si").Select(TextOf).ToArray() ?? [];

        foreach (var sheet in book.Element(Workbook.Main + "sheets")!.Elements())
        {
            var file = files[sheet.Attribute(Workbook.Links + "id")!.Value];
            // A target with a leading slash counts from the archive root, others from xl/:
            // "worksheets/sheet1.xml" becomes "xl/worksheets/sheet1.xml".
            var content = Open(file.StartsWith('/') ? file[1..] : "xl/" + file);
            Read(workbook.AddSheet(sheet.Attribute("name")!.Value), content!);
        }
        return workbook;
    }

    private void Read(Worksheet sheet, XElement content)
    {
        foreach (var cell in content.Descendants(Workbook.Main + "c"))
        {
            var (row, column) = PlaceOf(cell.Attribute("r")!.Value);
            // The indexer creates the cell even when the value is null; Worksheet.Used then leaves
            // it out.
            sheet[row, column].Value = ValueOf(cell);
        }
    }

    private object? ValueOf(XElement cell)
    {
        var type = cell.Attribute("t")?.Value;
        // Inline texts sit in an "is" element instead of "v", so they are handled before the check
        // for "v".
        if (type == "inlineStr")
            return TextOf(cell.Element(Workbook.Main + "is")!);
        if (cell.Element(Workbook.Main + "v")?.Value is not { } text)
            return null;

        // A cell without a type is a number. Types not listed, such as formula texts and errors,
        // keep their raw text.
        return type switch
        {
            "s" => _sharedTexts[int.Parse(text, CultureInfo.InvariantCulture)],
            "b" => text == "1",
            null or "n" => double.Parse(text, CultureInfo.InvariantCulture),
            _ => text,
        };
    }

    /// <summary>Row and column of a name such as AB12.</summary>
    private static (int Row, int Column) PlaceOf(string name)
    {
        var letters = name.TakeWhile(char.IsAsciiLetterUpper).Count();
        // Letters are digits in base 26 with A as 1 and no zero: AB gives 1 * 26 + 2 = 28, so AB12
        // is row 12, column 28.
        var column = name[..letters].Aggregate(0, (value, letter) => value * 26 + letter - 'A' + 1);
        return (int.Parse(name.AsSpan(letters), CultureInfo.InvariantCulture), column);
    }

    /// <summary>A text may consist of pieces in different formats; phonetic readings are left out.</summary>
    private static string TextOf(XElement text) => string.Concat(text.Descendants(Workbook.Main + "t")
        .Where(piece => piece.Parent!.Name != Workbook.Main + "rPh")
        .Select(piece => piece.Value));

    private XElement? Open(string part)
    {
        if (archive.GetEntry(part) is not { } entry)
            return null;

        // CloseInput makes the reader close the entry's stream when it is disposed.
        using var reader = XmlReader.Create(entry.Open(), new XmlReaderSettings { CloseInput = true });
        // Without PreserveWhitespace, a text made up only of spaces would be lost.
        return XElement.Load(reader, LoadOptions.PreserveWhitespace);
    }
}
