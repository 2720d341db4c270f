namespace Kiln.Chance;

/// <summary>One deed of a story; the first of each sequence is its opening. Written as "sequence.number=deed".</summary>
internal readonly record struct Moment(int Sequence, int Number, string Deed)
{
    public static Moment Parse(string text)
    {
        var parts = text.Split('.', '=');
        return new Moment(int.Parse(parts[0]), int.Parse(parts[1]), parts[2]);
    }

    public override string ToString() => $"{Sequence}.{Number}={Deed}";
}
