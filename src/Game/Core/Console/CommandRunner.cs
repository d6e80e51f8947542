/*
 * Turns a typed line into method calls and returns their results as text for the console.
 * Reflection collects the commands once; Run splits the line, converts the arguments and calls the
 * matching methods on instances from the container. A command's class must therefore be bound, or
 * the answer is an error.
 */
using System.Globalization;
using System.Reflection;

namespace MorvaneWorld.Core;

/// <summary>Finds all methods with a <see cref="CommandAttribute"/>, and runs lines such as "SetFact(3,1)".</summary>
public sealed class CommandRunner(Container container)
{
    /// <summary>
    /// Built on first use and then kept. Only public instance methods are found, and DeclaredOnly
    /// keeps an inherited command from being listed again for a subclass.
    /// </summary>
    private static readonly Lazy<(MethodInfo Method, CommandAttribute Command)[]> Known = new(() =>
    [
        .. typeof(CommandRunner).Assembly.GetTypes()
            .SelectMany(type => type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
            .Select(method => (Method: method, Command: method.GetCustomAttribute<CommandAttribute>()!))
            .Where(known => known.Command is not null)
            .OrderBy(known => known.Method.Name, StringComparer.OrdinalIgnoreCase),
    ]);

    public static IEnumerable<string> Help => Known.Value.Select(known => $"{known.Command.Name} {known.Command.Description}");

    /// <summary>Errors are returned as text.</summary>
    public string Run(string line)
    {
        // "SetFact(3,1)" gives "SetFact" and "3,1", then the numbers 3 and 1. Commas and
        // parentheses split the line even inside quotes. The name must match exactly, including
        // case.
        var parts = line.Split(['(', ')'], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0)
            return "";
        var arguments = parts.Length < 2 ? [] : parts[1].Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Read).ToArray();
        if (!Array.Exists(Known.Value, known => known.Command.Name == parts[0]))
            return Red($"There is no command {parts[0]}.");
        // If several methods share the name, they all run, and their non-empty answers are joined.
        var answers = Known.Value.Where(known => known.Command.Name == parts[0]).Select(known => Run(known.Method, arguments));
        return string.Join('\n', answers.Where(answer => answer.Length > 0));
    }

    private string Run(MethodInfo method, object[] arguments)
    {
        if (container.TryResolve(method.DeclaringType!) is not { } target)
            return Red($"Cannot resolve object of type {method.DeclaringType!.Name}");
        try
        {
            return method.Invoke(target, arguments)?.ToString() ?? "";
        }
        catch (TargetParameterCountException exception)
        {
            return Red("Invalid number of parameters!") + " " + exception.Message;
        }
        catch (ArgumentException exception)
        {
            return Red("Parameters does not match the method!") + " " + exception.Message;
        }
        catch (TargetInvocationException exception)
        {
            // Reflection wraps an exception thrown by the command, so the inner one is logged and
            // shown.
            Log.Exception(exception.InnerException!, $"the command {method.Name}");
            return Red(exception.InnerException!.GetType().Name) + " " + exception.InnerException.Message;
        }
    }

    /// <summary>
    /// Reads 2 as an int, 0.5 as a float and other input as text. Quotes force text: "5" stays a
    /// string.
    /// </summary>
    private static object Read(string piece) =>
        int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number
        : float.TryParse(piece, NumberStyles.Float, CultureInfo.InvariantCulture, out var fraction) ? fraction
        : piece.Trim('"');

    private static string Red(string text) => $"<color=red>{text}</color>";
}
