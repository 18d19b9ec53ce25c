namespace Workbench;

/// <summary>Lets one process at a time do something; the others wait until the holder closes the file.</summary>
static class Turn
{
    public static FileStream Wait(string path)
    {
        while (true)
        {
            try
            {
                return new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (File.Exists(path))
            {
                Thread.Sleep(50);
            }
        }
    }
}
