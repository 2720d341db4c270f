/*
 * Copies finished bundle files from the output folder into size-limited packs, then reads each
 * pack back to describe it for the pack list. On-demand patches are always packed, the base only
 * if the plan asks for it. The base also gets a file that records its bundles' names and digests,
 * listed like a pack.
 */
using zpatch;
using zr;

namespace Packer;

/// <summary>Joins the bundles of patches into packs, each of which clients download as one file and unpack.</summary>
internal static class PackWriter
{
    private const string Folder = "packs";
    private const string InstalledFiles = "install_dl_files.data";

    /// <summary>Rewrites all packs and returns their entries for the pack list.</summary>
    public static List<BinItemInfo> Write(string output, IReadOnlyList<PackedBundle> bundles, PatchPlan plan)
    {
        var folder = Path.Join(output, Folder);
        Directory.CreateDirectory(folder);
        // Fewer packs may be made than last time, so old ones must go first. The pattern spares
        // the pack list, which lies in the same folder.
        foreach (var old in Directory.EnumerateFiles(folder, "*.bin"))
            File.Delete(old);

        var files = new List<string>();
        foreach (var patch in plan.Patches)
            files.AddRange(WritePatch(output, Of(patch.Id), part => $"{patch.Id}_{part}.bin", ZPatchConfig.GetExtendBinFileSize()));
        if (plan.BasePacks)
        {
            files.AddRange(WritePatch(output, Of(0), part => $"{part}.bin", ZPatchConfig.GetBinFileSize()));
            files.Add(WriteInstalledFiles(folder, Of(0)));
        }
        // Describe reads whole files, so each must be finished and closed by now.
        return files.ConvertAll(Describe);

        PackedBundle[] Of(int patch) => [.. bundles.Where(bundle => plan.PatchOf(bundle.AssetPath) == patch)];
    }

    private static List<string> WritePatch(string output, PackedBundle[] bundles, Func<int, string> name, int mostBytes)
    {
        var packs = new List<string>();
        ResPacker? pack = null;
        foreach (var bundle in bundles)
        {
            // A bundle is never split: with a limit of 100 and the position at 90, one of 20
            // starts the next pack. One above the limit still gets a pack, alone. Without bundles
            // no pack is made.
            if (pack is null || pack.Position + bundle.Size > mostBytes)
            {
                pack?.Finish();
                // The count is taken before adding, so parts start at 1: patch 2 gives "2_1.bin",
                // then "2_2.bin".
                packs.Add(Path.Join(output, Folder, name(packs.Count + 1)));
                pack = new ResPacker(packs[^1]);
                pack.Init();
            }
            pack.AddFile(Path.GetFileName(bundle.File), File.ReadAllBytes(Path.Join(output, bundle.File)));
        }
        pack?.Finish();
        return packs;
    }

    /// <summary>Writes the list that clients record after unpacking the base.</summary>
    private static string WriteInstalledFiles(string folder, PackedBundle[] bundles)
    {
        var path = Path.Join(folder, InstalledFiles);
        using var records = new BinaryWriter(File.Create(path));
        foreach (var bundle in bundles)
            DownloadedFilesInfo.WriteRecord(records, Path.GetFileName(bundle.File), bundle.Md5);
        return path;
    }

    private static BinItemInfo Describe(string path)
    {
        var bytes = File.ReadAllBytes(path);
        return new BinItemInfo
        {
            FileName = Path.GetFileName(path),
            FileMd5 = CommonTool.GetMD5(bytes),
            FileCRC = HashHelper.ComputeCRC32(bytes),
            FileSizeInBytes = bytes.Length,
        };
    }
}
