namespace TolmCommon.Core;

/// <summary>Searches by a condition that .NET offers only for its own lists.</summary>
public static class ExtensionMethods
{
    extension<T>(IReadOnlyList<T> list)
    {
        /// <summary>The index of the first element that matches, or -1.</summary>
        public int IndexOf(Func<T, bool> matches)
        {
            for (var i = 0; i < list.Count; i++)
                if (matches(list[i])) return i;
            return -1;
        }

        public List<int> FindAllIndexOf(Func<T, bool> matches) => [.. Enumerable.Range(0, list.Count).Where(i => matches(list[i]))];
    }

    extension<T>(IEnumerable<T> sequence)
    {
        public T? Find(Func<T, bool> matches) => sequence.FirstOrDefault(matches);
        public List<T> FindAll(Func<T, bool> matches) => [.. sequence.Where(matches)];
        public bool Exists(Func<T, bool> matches) => sequence.Any(matches);
    }
}
