/*
 * Builds the XML parts of an xlsx archive from a Workbook's sheets. Write numbers the sheets from
 * 1 and uses that number in the content types, relationships, sheet list and file names, so these
 * four must stay in step. MakeSheet and MakeCell turn the used cells into rows, and Add stores
 * each finished part. Texts are written inside their cells, so no shared text part is needed.
 */
using System.IO.Compression;
using System.Xml.Linq;

namespace Kiln;

/// <summary>Writes a minimal xlsx file with the values.</summary>
internal static class WorkbookWriter
{
    private const string Relation = "http://schemas.openxmlformats.org/officeDocument/2006/relationships/";
    private const string ContentType = "application/vnd.openxmlformats-officedocument.spreadsheetml.";

    private static readonly XNamespace _types = "http://schemas.openxmlformats.org/package/2006/content-types";

    public static void Write(Workbook workbook, ZipArchive archive)
    {
        // Sheet n is Sheets[n - 1], is stored in sheet{n}.xml and has the relationship id rId{n}.
        var numbers = Enumerable.Range(1, workbook.Sheets.Count).ToList();
        Add(archive, "[Content_Types].xml", new XElement(
            _types + "Types",
            new XElement(_types + "Default", new XAttribute("Extension", "rels"),
                new XAttribute("ContentType", "application/vnd.openxmlformats-package.relationships+xml")),
            TypeOf("/xl/workbook.xml", "sheet.main+xml"),
            numbers.Select(n => TypeOf($"/xl/worksheets/sheet{n}.xml", "worksheet+xml"))));
        Add(archive, "_rels/.rels", new XElement(Workbook.Package + "Relationships", Link(1, "officeDocument", "xl/workbook.xml")));
        Add(archive, "xl/_rels/workbook.xml.rels", new XElement(
            Workbook.Package + "Relationships", numbers.Select(n => Link(n, "worksheet", $"worksheets/sheet{n}.xml"))));
        // The id attribute must equal the one that Link wrote to the workbook's relationships, or
        // the sheet's file can't be found.
        Add(archive, "xl/workbook.xml", new XElement(
            Workbook.Main + "workbook",
            new XElement(Workbook.Main + "sheets", numbers.Select(n => new XElement(
                Workbook.Main + "sheet",
                new XAttribute("name", workbook.Sheets[n - 1].Name),
                new XAttribute("sheetId", n),
                new XAttribute(Workbook.Links + "id", $"rId{n}"))))));
        foreach (var n in numbers)
            Add(archive, $"xl/worksheets/sheet{n}.xml", MakeSheet(workbook.Sheets[n - 1]));
    }

    /// <summary>
    /// Used is sorted by row, then column, and GroupBy keeps that order, so rows and cells come out
    /// ascending as the format expects. Cells without a value are not written.
    /// </summary>
    private static XElement MakeSheet(Worksheet sheet) => new(
        Workbook.Main + "worksheet",
        new XElement(Workbook.Main + "sheetData", sheet.Used.GroupBy(cell => cell.Row).Select(row => new XElement(
            Workbook.Main + "row",
            new XAttribute("r", row.Key),
            row.Select(cell => MakeCell(ColumnName(cell.Column) + cell.Row, cell.Value))))));

    private static XElement MakeCell(string place, object value)
    {
        var cell = new XElement(Workbook.Main + "c", new XAttribute("r", place));
        if (value is string text)
        {
            // The space attribute tells readers to keep leading and trailing spaces in the text.
            cell.Add(new XAttribute("t", "inlineStr"), new XElement(Workbook.Main + "is", new XElement(
                Workbook.Main + "t", new XAttribute(XNamespace.Xml + "space", "preserve"), text)));
            return cell;
        }

        if (value is bool)
            cell.Add(new XAttribute("t", "b"));
        // Truth values are stored as 1 or 0, which WorkbookReader compares with "1"; XElement
        // would write "true" or "false". Numbers are formatted by XElement, independent of the
        // culture.
        cell.Add(new XElement(Workbook.Main + "v", value is bool flag ? (flag ? 1 : 0) : value));
        return cell;
    }

    private static string ColumnName(int column)
    {
        var name = "";
        // Works from the last letter to the first, subtracting 1 because there is no zero digit.
        // Column 28 gives 27 % 26 = 1, so B, then 27 / 26 = 1, so A: "AB". Column 26 gives Z and
        // stops, as 25 / 26 is 0.
        for (; column > 0; column = (column - 1) / 26)
            name = (char)('A' + (column - 1) % 26) + name;
        return name;
    }

    private static XElement TypeOf(string part, string type) => new(
        _types + "Override", new XAttribute("PartName", part), new XAttribute("ContentType", ContentType + type));

    private static XElement Link(int number, string kind, string target) => new(
        Workbook.Package + "Relationship",
        new XAttribute("Id", $"rId{number}"), new XAttribute("Type", Relation + kind), new XAttribute("Target", target));

    private static void Add(ZipArchive archive, string part, XElement content)
    {
        // An archive in Create mode allows one open entry at a time, so the stream must be closed
        // before the next part is added.
        using var stream = archive.CreateEntry(part).Open();
        content.Save(stream, SaveOptions.DisableFormatting);
    }
}
