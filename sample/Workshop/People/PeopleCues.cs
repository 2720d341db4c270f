namespace Workshop;

/// <summary>The swings, rings and dust that go with each vocation's movements; the same for both genders.</summary>
internal static class PeopleCues
{
    public static readonly Cue[] Warden = [];

    public static readonly Cue[] Emberwright = [];

    public static readonly Cue[] Shard = [];
}
