/*
 * Checks the static text helpers: numbered tags, number formats, nested terms with plurals,
 * brackets, effects, player and inventory tags, and the choice of the system language. The
 * constructor builds a small set of texts in three languages and places it in the host, from where
 * the helpers get it. Tests that depend on a language call Speak first, which switches that same
 * set.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Story;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class LocalizationHelperTests : IDisposable
{
    private readonly TestGame game = new();
    /// <summary>
    /// The same object is stored in the host, so choosing a language here changes what the static
    /// helpers return.
    /// </summary>
    private readonly Texts texts;

    public LocalizationHelperTests()
    {
        texts = new Texts(
            [new Language("en", "English"), new Language("de", "German"), new Language("ru", "Russian")],
            new Dictionary<string, IReadOnlyDictionary<string, string>>
            {
                ["en"] = new Dictionary<string, string>
                {
                    ["NESTS"] = "VALUE nest|VALUE nests",
                    ["QUOTE"] = "deep **NAME**",
                    ["NAME"] = "water",
                    ["LOOP"] = "a **LOOP** **LOOP**",
                    ["COMMON/MEASURE/SEPARATOR"] = ".",
                },
                ["de"] = new Dictionary<string, string>
                {
                    ["NESTS"] = "VALUE Nest|VALUE Nester",
                    ["COMMON/MEASURE/SEPARATOR"] = ",",
                },
                ["ru"] = new Dictionary<string, string> { ["NESTS"] = "VALUE гнездо|VALUE гнезда|VALUE гнёзд" },
            });
        game.Host.KeptOnRestart[typeof(Texts)] = texts;
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Tag 0 must not touch #10, nor the #0 at the start of a colour code in either notation. The
    /// last case has a lone &lt; that opens no markup, so the tag after it is still replaced.
    /// </summary>
    [Theory]
    [InlineData("#0 of #1", "5 of #1")]
    [InlineData("#10 and #0", "#10 and 5")]
    [InlineData("<color=#0A0B0C>#0</color>", "<color=#0A0B0C>5</color>")]
    [InlineData("<#012345>#0</color> < #0", "<#012345>5</color> < 5")]
    public void Value_replaces_its_tag_but_not_colour_codes(string text, string expected) =>
        Assert.Equal(expected, LocalizationHelper.ReplaceTag(text, 0, "5"));

    /// <summary>
    /// The decimal sign comes from the separator term. Whole numbers get no decimals, and 0.125
    /// becomes 0.13, so two places are kept and the half is rounded up.
    /// </summary>
    [Theory]
    [InlineData("en", 2.5f, "2.5")]
    [InlineData("de", 2.5f, "2,5")]
    [InlineData("de", 1f, "1")]
    [InlineData("en", 0.125f, "0.13")]
    public void Numbers_are_formatted_for_the_language(string code, float value, string expected)
    {
        Speak(code);

        Assert.Equal(expected, LocalizationHelper.ReplaceTag("#0", 0, value));
    }

    /// <summary>
    /// A value that reaches max is shown as max - 1 with a plus sign, so 100,000 gives 99.999+ in
    /// German. Below max it is written in full.
    /// </summary>
    [Theory]
    [InlineData("en", 1500, 100_000, "1,500")]
    [InlineData("de", 1500, 100_000, "1.500")]
    [InlineData("de", 100_000, 100_000, "99.999+")]
    [InlineData("de", 1500, 1000, "999+")]
    public void Quantities_have_the_separators_of_the_language(string code, int value, int max, string expected)
    {
        Speak(code);

        Assert.Equal(expected, GUIUtilities.GetQuantity(value, max));
    }

    /// <summary>
    /// The number in {[ ]} selects one of the forms divided by a bar and replaces VALUE, keeping
    /// markup around it. In Russian 21 takes the first form, 3 the second, and 12 the third
    /// although it ends in 2. QUOTE contains another term, so translation has to continue inside
    /// the result.
    /// </summary>
    [Theory]
    [InlineData("en", "{[1 **NESTS**]}!", "1 nest!")]
    [InlineData("en", "{[<b>12</b> **NESTS**]}. Done.", "<b>12</b> nests. Done.")]
    [InlineData("de", "{[2.5 **NESTS**]}. Fertig.", "2,5 Nester. Fertig.")]
    [InlineData("ru", "{[21 **NESTS**]}", "21 гнездо")]
    [InlineData("ru", "{[3 **NESTS**]}", "3 гнезда")]
    [InlineData("ru", "{[12 **NESTS**]}", "12 гнёзд")]
    [InlineData("en", "**QUOTE** and {[0 **NESTS**]}", "deep water and 0 nests")]
    public void Nested_terms_and_plurals_are_translated(string code, string text, string expected)
    {
        Speak(code);

        Assert.Equal(expected, LocalizationHelper.TranslateNestedTerms(text, resolvePlurals: true));
    }

    /// <summary>
    /// Covers an empty term, a missing end of a term and of a bracket, and a bracket without a
    /// number. LOOP contains itself twice and would grow without end if nothing stopped it. In each
    /// case some text must come back and the log must tell of the abort.
    /// </summary>
    [Theory]
    [InlineData("**** x")]
    [InlineData("open **NAME")]
    [InlineData("{[3 **NESTS**")]
    [InlineData("{[many **NESTS**]}")]
    [InlineData("**LOOP**")]
    public void Invalid_template_is_translated_as_far_as_possible(string text)
    {
        Assert.NotEmpty(LocalizationHelper.TranslateNestedTerms(text, resolvePlurals: true));
        Assert.Contains(game.Log, entry => entry.Message.Contains("Translation aborted."));
    }

    [Fact]
    public void Bracketed_parts_get_a_colour_or_custom_markup()
    {
        // The number stands at both ends of a bracket, and only the part with the formatter's
        // number is replaced. The text around it stays as it is.
        Assert.Equal("<color=#E07A3A>hot</color> tea", LocalizationHelper.ReplaceFormatters(
            "[0{hot}0] tea", [new BracketFormatter(0, Color.FromHex("E07A3A"))]));
        Assert.Equal("a <link=1>b</link>", LocalizationHelper.ReplaceBrackets("a [1{b}1]", 1, "<link=1>", "</link>"));
        Assert.Null(LocalizationHelper.ReplaceBrackets(null, 0, "", ""));
    }

    [Fact]
    public void Combat_effects_are_inserted_before_utility_effects()
    {
        // The numbering runs on from the first list into the second, so #0 is the heal and #1 and
        // #2 are the utility effects. The heal's 250 is shown as 25, and OverrideTag replaces the
        // value 7.
        var text = EffectDescriptions.ReplaceEffects("#0 #1 #2", [new Heal(250, ApplyTime.None)],
            [new UtilityDummy(7, ApplyTime.None) { OverrideTag = "seven" }, new UtilityDummy(8, ApplyTime.None)]);

        Assert.Equal("25 seven 8", text);
    }

    [Fact]
    public void Markup_in_player_names_is_escaped()
    {
        // Replacing the opening < is enough to keep the name from being read as markup, so the >
        // stays.
        Assert.Equal("Hello ‹b>Bo", LocalizationHelper.ReplacePlayerTag("Hello <<player>>", "<b>Bo"));
        var owned = new CountableItem<Item>(new Lure { Id = 12, Name = "Ham" }, 3);
        // Item 13 is not in the list, so its tag becomes empty text and the comma remains.
        Assert.Equal("Ham 3, ", StoryTextTags.ReplaceInventory("<<invCnt:12>>, <<invCnt:13>>", [owned]));
    }

    [Fact]
    public void Localization_helpers_return_the_expected_texts()
    {
        // The first tag in the text counts, not the lowest one, and the colour code is passed
        // over.
        Assert.Equal(3, LocalizationHelper.GetNextTag("<#123456>#3 #1"));
        Assert.Equal(-1, LocalizationHelper.GetNextTag("none"));
        Assert.Equal("LINE_F", LocalizationHelper.TransformTermForGender("LINE_M", Gender.Female));
        Assert.Equal("dd.MM.yyyy", LocalizationHelper.ConvertToDateTimeFormat("#0.#1.#2"));
        Assert.Equal("", LocalizationHelper.GetRankName(MorvaneRankType.Zero));
        Assert.Equal("s01", LocalizationTags.GetSeasonSlug("s01_orvik"));
        Assert.Null(LocalizationTags.GetSeasonSlug("s"));
        Assert.Equal("<sprite name=\"inventory_light\" tint=1>", InlineIconTags.InventoryTintedTag);
    }

    private void Speak(string code) => texts.Choose(texts.Languages.First(language => language.Code == code));

    /// <summary>
    /// A language reported by the system wins over the variables. For iv, LC_ALL is read before
    /// LANG, and null or empty text moves on to the next. A name is cut at _ or @, so pt@euro gives
    /// pt. C is a value like others and hides LANG, and with nothing set iv remains.
    /// </summary>
    [Theory]
    [InlineData("de", "fr_FR.UTF-8", "fr_FR.UTF-8", "de")]
    [InlineData("iv", "", "de_DE.UTF-8", "de")]
    [InlineData("iv", null, "pt@euro", "pt")]
    [InlineData("iv", "C", "de_DE.UTF-8", "C")]
    [InlineData("iv", "", "", "iv")]
    public void Empty_variable_does_not_hide_the_systems_language(string reported, string? all, string lang, string expected) =>
        Assert.Equal(expected, SystemLanguage.Find(reported, name => name == "LC_ALL" ? all : name == "LANG" ? lang : null));
}
