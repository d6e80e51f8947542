/*
 * Enumeration walks the backing list by index, so entries must not shift while a walk is open.
 * Remove and Clear therefore overwrite entries with null during a walk, and the last walk to be
 * disposed deletes these gaps. Without an open walk they delete at once.
 */
namespace MorvaneWorld.Engine;

/// <summary>
/// A list that may be modified while it is enumerated: removed items are skipped, added ones appear in the next enumeration. Keeps the
/// order of insertion.
/// </summary>
public sealed class LiveList<T>
    where T : class
{
    private readonly List<T?> items = [];
    private int walkers;
    private bool hasGaps;

    /// <summary>
    /// Differs from items.Count during a walk, since that still includes the gaps.
    /// </summary>
    public int Count { get; private set; }

    public void Add(T item)
    {
        items.Add(item);
        Count++;
    }

    public bool Remove(T item)
    {
        var index = items.IndexOf(item);
        if (index < 0)
            return false;
        Count--;
        if (walkers == 0)
        {
            items.RemoveAt(index);
        }
        else
        {
            items[index] = null;
            hasGaps = true;
        }

        return true;
    }

    public void Clear()
    {
        Count = 0;
        if (walkers == 0)
        {
            items.Clear();
            return;
        }

        for (var i = 0; i < items.Count; i++)
            items[i] = null;
        hasGaps = true;
    }

    public Walk GetEnumerator() => new(this);

    public struct Walk : IDisposable
    {
        private readonly LiveList<T> list;
        private readonly int end;
        private int next;

        internal Walk(LiveList<T> list)
        {
            this.list = list;
            // Items added later lie beyond this index, so this walk doesn't reach them.
            end = list.items.Count;
            list.walkers++;
        }

        public T Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (next < end)
            {
                if (list.items[next++] is not { } item)
                    continue;
                Current = item;
                return true;
            }

            return false;
        }

        /// <summary>
        /// Must run once per walk, as foreach ensures; a missed call would leave the gaps for good.
        /// </summary>
        public void Dispose()
        {
            // With two nested walks, the inner one leaves walkers at 1 and keeps the gaps, because
            // compacting would shift the outer one's position.
            if (--list.walkers > 0 || !list.hasGaps)
                return;
            list.items.RemoveAll(item => item is null);
            list.hasGaps = false;
        }
    }
}
