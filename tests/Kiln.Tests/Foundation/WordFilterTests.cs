/*
 * Checks the masking of forbidden words and the rules for player names. Both filters are shared
 * instances that tests fill through AddSensitiveWord before they ask. One compares letters
 * exactly, the other ignores case, and the name check depends on the region passed in.
 */
using zr;

namespace Kiln.Tests.Foundation;

/// <summary>What is masked or refused in the texts and names that players type.</summary>
public sealed class WordFilterTests : GameTest
{
    private readonly SensitiveWordsFilter _filter = SensitiveWordsFilter.Instance;

    /// <summary>
    /// At each position the longest word wins: "abcd" beats "ab", but in "xabcy" it breaks off at y
    /// and "ab" is masked instead. In "abce" the try from a fails, and the search goes on at b,
    /// where "bc" fits.
    /// </summary>
    [Theory]
    [InlineData("ab abcd", "xabcdy", "x****y")]
    [InlineData("ab abcd", "xabcy", "x**cy")]
    [InlineData("a", "aaa", "***")]
    [InlineData("bc abcd", "abce", "a**e")]
    [InlineData("ab", "AB b", "AB b")]
    public void The_longest_word_is_masked(string words, string text, string masked)
    {
        foreach (var word in words.Split(' '))
            _filter.AddSensitiveWord(word);
        Assert.Equal(masked, _filter.Filter(text));
        Assert.Equal(text != masked, _filter.IsHaveSensitiveWords(text));
        if (text == masked)
            Assert.Same(text, _filter.Filter(text));
    }

    [Fact]
    public void Names_are_compared_ignoring_case()
    {
        var names = SensitiveWordsFilterPlayerName.Instance;
        names.AddSensitiveWord("Boss");
        // The unmasked rest comes back in lower case too.
        Assert.Equal("the ****", names.GetFilterString("The BOSS"));
        Assert.True(names.IsHaveSensitiveWords("bOsS"));
    }

    /// <summary>
    /// The name must fit to its very end: a trailing line break is refused, though a pattern closed
    /// with $ would let it pass.
    /// </summary>
    [Theory]
    [InlineData("abc_12", true, true, true)]
    [InlineData("abc-12", false, false, false)]
    [InlineData("abc\n", false, false, false)]
    [InlineData("", false, false, false)]
    [InlineData("한글", false, true, false)]
    [InlineData("陶", true, false, true)]
    [InlineData("ดินเผา", false, false, true)]
    public void Each_region_allows_its_own_letters(string name, bool china, bool korea, bool southEastAsia)
    {
        Assert.Equal(china, _filter.IsInputUserNameLegal(name, RegionType.CHINA));
        Assert.Equal(korea, _filter.IsInputUserNameLegal(name, RegionType.KOREA));
        // This overload takes no region and answers as Korea does, so 陶 is refused.
        Assert.Equal(korea, SensitiveWordsFilterPlayerName.Instance.IsInputUserNameLegal(name));
        Assert.Equal(southEastAsia, _filter.IsInputUserNameLegal(name, RegionType.SEASIA));
    }

    /// <summary>
    /// The emoji is two UTF-16 units, and both must go.
    /// </summary>
    [Fact]
    public void Emoji_are_removed() => Assert.Equal("ab", _filter.ReplaceEmoji("a😀b"));
}
