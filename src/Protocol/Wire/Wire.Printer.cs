/*
 * Builds one line of text while a record's Describe runs against a printing Wire, which hands its
 * values here instead of to its buffer. Begin picks separators and names from two shared flags, so
 * each Open needs its Close before the next field.
 */
using System.Globalization;
using System.Text;

namespace MorvaneWorld.Protocol;

public sealed partial class Wire
{
    /// <summary>Formats records for logs: "Name(Field: value, List: [1, 2])".</summary>
    private sealed class Printer
    {
        private readonly StringBuilder text = new();
        private bool inList;
        private bool first = true;

        public void Value<T>(string name, T value)
        {
            Begin(name);
            text.Append(CultureInfo.InvariantCulture, $"{value}");
        }

        public void Record(Wire wire, WireRecord record, string name = "")
        {
            if (name != "")
                Begin(name);
            // Lists inside the record reset this flag, so it is restored for the elements that
            // follow.
            var wasInList = inList;
            var type = record.GetType().Name;
            // Reflection names a generic type like "Page`1"; only "Page" is printed.
            var generic = type.IndexOf('`');
            text.Append(generic < 0 ? type : type[..generic]).Append('(');
            inList = false;
            first = true;
            record.Describe(wire);
            text.Append(')');
            inList = wasInList;
            first = false;
        }

        public void Open(string name)
        {
            Begin(name);
            text.Append('[');
            inList = true;
            first = true;
        }

        public void Close()
        {
            text.Append(']');
            inList = false;
            first = false;
        }

        public override string ToString() => text.ToString();

        private void Begin(string name)
        {
            if (!first)
                text.Append(", ");
            // List elements have no names: 1 and 2 give "[1, 2]".
            if (!inList)
                text.Append(name).Append(": ");
            first = false;
        }
    }
}
