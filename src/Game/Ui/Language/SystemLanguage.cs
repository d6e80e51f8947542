using System.Globalization;

namespace MorvaneWorld.Ui;

/// <summary>The language of the operating system.</summary>
public static class SystemLanguage
{
    private const string Unknown = "iv";
    private static readonly string[] Variables = ["LC_ALL", "LC_MESSAGES", "LANG"];

    /// <summary>Its code, such as "de".</summary>
    public static string Code => Find(CultureInfo.CurrentUICulture.TwoLetterISOLanguageName, Environment.GetEnvironmentVariable);

    /// <summary>
    /// Where environment variables tell the language, an empty one counts as not set. The runtime stops at it instead, and reports none.
    /// </summary>
    public static string Find(string reported, Func<string, string?> variable)
    {
        if (reported != Unknown)
            return reported;
        foreach (var name in Variables)
        {
            if (variable(name) is { Length: > 0 } locale)
                return locale.Split('_', '.', '@')[0];
        }

        return reported;
    }
}
