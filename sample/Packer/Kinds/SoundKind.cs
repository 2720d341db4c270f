using Hearth;

namespace Packer.Kinds;

/// <summary>Sounds: Ogg Vorbis or WAV, whatever the file's ending.</summary>
public sealed class SoundKind : FileKind
{
    protected override string[] Endings => [".ogg", ".wav", ".mp3"];

    public override void Build(PackUnit unit, PackOutput output) =>
        output.AddBundle(unit.Name, new BundleMember(Bundle.MainMember, AssetKind.Sound, File.ReadAllBytes(unit.Sources[0])));
}
