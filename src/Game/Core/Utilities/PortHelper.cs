/*
 * Builds port names from a prefix and an index, and reads the index back from output names, with
 * invariant formatting both ways.
 */
using System.Globalization;

namespace MorvaneWorld.Core;

/// <summary>Names of numbered ports of graph nodes, such as "Output_3".</summary>
public static class PortHelper
{
    public const string InputPrefix = "Input";
    public const string OutputPrefix = "Output";

    public static string GetInputPortName(int index) => GetPortName(InputPrefix, index);

    public static string GetOutputPortName(int index) => GetPortName(OutputPrefix, index);

    public static string GetPortName(string prefix, int index) => string.Create(CultureInfo.InvariantCulture, $"{prefix}_{index}");

    /// <summary>
    /// "Output_3" gives 3. "Input_3" keeps its prefix and throws a FormatException.
    /// </summary>
    public static int GetOutputPortIndex(string name) =>
        int.Parse(name.Replace(OutputPrefix + "_", ""), CultureInfo.InvariantCulture);
}
