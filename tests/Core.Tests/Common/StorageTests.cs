/*
 * Checks that saved settings and files survive damage, locks and missing folders. Preferences lie
 * in preferences.json in the folder that UserData uses, and the tests switch to another folder and
 * back so that the values have to come from the file again. PersistentDataStore is checked for
 * answering with false or an empty text where something can't be done.
 */
using TolmCommon.Core;

namespace Core.Tests.Common;

public class StorageTests : CoreTest
{
    [Fact]
    public void ADamagedFileCountsAsMissingAndIsKeptAside()
    {
        ExpectError("preferences.json is damaged");
        var path = UserData.PathOf("preferences.json");
        Preferences.SetInt("HasPlayed", 1);
        // 200 zero bytes are no JSON. The length is found again below in the copy set aside.
        File.WriteAllBytes(path, new byte[200]);
        UserData.UseFolder(Path.Combine(DataFolder, "elsewhere"));
        Assert.False(Preferences.HasKey("HasPlayed"));
        UserData.UseFolder(DataFolder);

        Assert.Equal(0, Preferences.GetInt("HasPlayed"));
        Assert.Equal(200, new FileInfo(path + ".damaged").Length);

        // After the damage a new file can be written. The other folder knows nothing of it and
        // gives the default 1.
        Preferences.SetFloat("MusicVolumePrefsKey", 0.3f);
        UserData.UseFolder(Path.Combine(DataFolder, "elsewhere"));
        Assert.Equal(1, Preferences.GetFloat("MusicVolumePrefsKey", 1));
        UserData.UseFolder(DataFolder);
        Assert.Equal(0.3f, Preferences.GetFloat("MusicVolumePrefsKey"));
    }

    [Fact]
    public void SettingsThatCantBeReadForAMomentAreThereAfterwards()
    {
        ExpectError("Reading the preferences");
        Preferences.SetInt("HasPlayed", 1);
        UserData.UseFolder(Path.Combine(DataFolder, "elsewhere"));
        Assert.False(Preferences.HasKey("HasPlayed"));
        UserData.UseFolder(DataFolder);
        // FileShare.None keeps the file from being opened a second time, so Volume is set while
        // the stored settings can't be read. Writing it must not wipe out HasPlayed: both values
        // are there at once, and again after a reload.
        using (new FileStream(UserData.PathOf("preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Preferences.SetInt("Volume", 3);
        Assert.Equal((1, 3), (Preferences.GetInt("HasPlayed"), Preferences.GetInt("Volume")));
        UserData.UseFolder(Path.Combine(DataFolder, "elsewhere"));
        Assert.False(Preferences.HasKey("HasPlayed"));
        UserData.UseFolder(DataFolder);
        Assert.Equal((1, 3), (Preferences.GetInt("HasPlayed"), Preferences.GetInt("Volume")));
    }

    [Fact]
    public void ANewUsersThingsLieWhereTheyAreFoundAgain()
    {
        const string place = "XDG_DATA_HOME";
        var before = Environment.GetEnvironmentVariable(place);
        // The folder doesn't exist, yet its path must be given. The variable belongs to the whole
        // process, so it is put back even if the check fails.
        Environment.SetEnvironmentVariable(place, Path.Combine(DataFolder, "not made yet"));
        try
        {
            Assert.Equal(Path.Combine(DataFolder, "not made yet", "Halvane"), UserData.FolderOfThisUser());
        }
        finally
        {
            Environment.SetEnvironmentVariable(place, before);
        }
    }

    [Fact]
    public void TheStoreAnswersInsteadOfFailing()
    {
        ExpectError("Failed to write store directory");
        var store = GameComponentFactory.Instance.CreateComponent<PersistentDataStore>();
        // Write doesn't make the missing folder; it returns false until CreateDir has been called.
        Assert.False(store.Write("Seasons/1", "early"));
        store.CreateDir("Seasons");
        Assert.True(store.Write("Seasons/1", "Größe"));
        // An empty text is refused and the earlier content stays.
        Assert.False(store.Write("Seasons/1", ""));
        Assert.Equal("Größe", store.Read("Seasons/1"));
        Assert.Equal("", store.Read("Seasons/2"));
        Assert.Equal(1, store.CountFiles());

        store.DeleteAll("Seasons");
        Assert.False(store.FileExists("Seasons/1"));
        // DeleteAll removes the files but leaves the folder usable, so no CreateDir is needed
        // here.
        Assert.True(store.Write("Seasons/1", "again"));
        GameComponentFactory.Instance.DestroyComponent<PersistentDataStore>();
    }
}
