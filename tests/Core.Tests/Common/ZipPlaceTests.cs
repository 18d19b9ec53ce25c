/*
 * Checks that ZipPlace finds and reads the files in a zip archive and refuses damaged ones. Each
 * test writes an archive to its own temporary file, lists it with AllIn and reads the places it
 * gets. The only permitted failure is InvalidDataException.
 */
using System.IO.Compression;
using System.Text;
using TolmCommon.Core;

namespace Core.Tests.Common;

public sealed class ZipPlaceTests : IDisposable
{
    const string Song = "la la la la la la la la la";

    readonly string path = Path.GetTempFileName();

    public void Dispose() => File.Delete(path);

    [Fact]
    public void AFileThatClaimsToBeHugeFillsNoMemory()
    {
        using (var zip = new ZipArchive(File.Create(path), ZipArchiveMode.Create)) zip.CreateEntry("bomb").Open().Dispose();
        // An empty entry is made to claim over two billion bytes. Read must refuse it having
        // allocated at most 1 MiB on this thread, so the claimed size can't be used to reserve a
        // buffer up front.
        var bomb = ZipPlace.AllIn(path)[0].Place with { Size = Array.MaxLength, IsDeflated = true };
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => bomb.Read(path));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }

    [Theory]
    [InlineData(CompressionLevel.NoCompression)]
    [InlineData(CompressionLevel.Optimal)]
    public void FilesAreFoundAndReadAndDamageIsNeverReadAsContent(CompressionLevel level)
    {
        using (var zip = new ZipArchive(File.Create(path), ZipArchiveMode.Create))
            foreach (var (name, text) in new[] { ("empty", ""), ("songs/ärger.txt", Song) })
                using (var writer = new StreamWriter(zip.CreateEntry(name, level).Open())) writer.Write(text);
        Assert.Equal([("empty", ""), ("songs/ärger.txt", Song)], Read());

        var whole = File.ReadAllBytes(path);
        for (var at = 0; at < whole.Length; at++)
        {
            var damaged = whole.ToArray();
            // Flips four bits, so the byte is sure to change: 0x50 becomes 0x05. The second round
            // cuts the file off before the same byte, beginning with an empty file.
            damaged[at] ^= 0x55;
            File.WriteAllBytes(path, damaged);
            ReadOrRefuse();
            File.WriteAllBytes(path, whole[..at]);
            ReadOrRefuse();
        }

        List<(string, string)> Read() =>
            [.. ZipPlace.AllIn(path).Select(file => (file.Name, Encoding.UTF8.GetString(file.Place.Read(path))))];

        void ReadOrRefuse()
        {
            try
            {
                // Names may be damaged and entries may be missing, but what is read has to be one
                // of the two texts. A failed assertion isn't caught below.
                Assert.All(Read(), file => Assert.Contains(file.Item2, new[] { "", Song }));
            }
            catch (InvalidDataException)
            {
                // as it should be
            }
        }
    }
}
