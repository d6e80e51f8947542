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
            var (wasInList, type) = (inList, record.GetType().Name);
            var generic = type.IndexOf('`');
            text.Append(generic < 0 ? type : type[..generic]).Append('(');
            (inList, first) = (false, true);
            record.Describe(wire);
            text.Append(')');
            (inList, first) = (wasInList, false);
        }

        public void Open(string name)
        {
            Begin(name);
            text.Append('[');
            (inList, first) = (true, true);
        }

        public void Close()
        {
            text.Append(']');
            (inList, first) = (false, false);
        }

        public override string ToString() => text.ToString();

        private void Begin(string name)
        {
            if (!first)
                text.Append(", ");
            if (!inList)
                text.Append(name).Append(": ");
            first = false;
        }
    }
}
