/*
 * Adds up the bytes that the current thread allocates in named spans, without those of nested
 * spans: 100 outside with 30 inside book 70 and 30. Inner spans must be disposed first.
 */
namespace ZarnCore;
public static class ZProbe
{
    public static readonly Dictionary<string, long> Bytes = [];
    static readonly Stack<long> Inner = new();
    public struct Span(string name, long start, bool on) : IDisposable
    {
        public void Dispose()
        {
            if (!on) return;
            var total = GC.GetAllocatedBytesForCurrentThread() - start;
            var inner = Inner.Pop();
            if (total - inner > 0) Bytes[name] = Bytes.GetValueOrDefault(name) + total - inner;
            // Measured anew, so that what the booking above allocates isn't charged to the parent.
            if (Inner.Count > 0) { var t = Inner.Pop(); Inner.Push(t + (GC.GetAllocatedBytesForCurrentThread() - start)); }
        }
    }
    public static bool On;
    public static Span In(string name) { if (!On) return default; Inner.Push(0); return new(name, GC.GetAllocatedBytesForCurrentThread(), true); }
}
