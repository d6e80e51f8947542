/*
 * Replaces numbered bracket marks and the player tag in texts, and escapes names that come from
 * outside. ReplaceFormatters runs each formatter through ReplaceBrackets, which turns a colour
 * into markup with Hex.
 */
namespace MorvaneWorld.Ui;

public static partial class LocalizationHelper
{
    /// <summary>
    /// With index 2, "[2{" and "}2]" are replaced wherever they occur, independently of each other.
    /// A null replacement just removes the mark.
    /// </summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(text))]
    public static string? ReplaceBrackets(string? text, int index, string? startingBracketReplacement, string? endingBracketReplacement) =>
        text?.Replace($"[{index}{{", startingBracketReplacement ?? "").Replace($"}}{index}]", endingBracketReplacement ?? "");

    /// <summary>
    /// The colour encloses Open and Close too, so these take on the same colour as the marked part.
    /// </summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(text))]
    public static string? ReplaceBrackets(string? text, BracketFormatter formatter) => formatter.Color is { } color
        ? ReplaceBrackets(text, formatter.ID, $"<color=#{Hex(color)}>{formatter.Open}", $"{formatter.Close}</color>")
        : ReplaceBrackets(text, formatter.ID, formatter.Open, formatter.Close);

    /// <summary>
    /// Each formatter works on the result of the one before, so marks inside an inserted Open or
    /// Close are replaced only by later formatters.
    /// </summary>
    public static string ReplaceFormatters(string text, IEnumerable<BracketFormatter> formatters) =>
        formatters.Aggregate(text, (marked, formatter) => ReplaceBrackets(marked, formatter));

    public static bool ContainsGlobalTag(string? text) =>
        !string.IsNullOrEmpty(text) && (text.Contains("<<") || text.Contains(">>"));

    public static string ReplacePlayerTag(string text, string playerName) => text.Replace("<<player>>", WithoutMarks(NameOrSubstitute(playerName)));

    /// <summary>Players who have not chosen a name yet are called travellers.</summary>
    public static string NameOrSubstitute(string playerName) => playerName.Length > 0 ? playerName : Texts.Translate("UI/MAP/NAMELESS");

    /// <summary>Escapes markup in names and texts from outside.</summary>
    public static string WithoutMarks(string outside) => outside.Replace('<', '‹');

    /// <summary>Six hexadecimal digits, without alpha.</summary>
    public static string Hex(Engine.Drawing.Color color) => $"{Byte(color.R):X2}{Byte(color.G):X2}{Byte(color.B):X2}";

    /// <summary>
    /// Clamping first keeps the result within 0 to 255, hence two hexadecimal digits; 0.5 becomes
    /// 128, or 80.
    /// </summary>
    private static byte Byte(float channel) => (byte)Math.Round(Math.Clamp(channel, 0, 1) * 255);
}
