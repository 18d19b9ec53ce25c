using System.Collections.Concurrent;
using Tmds.DBus.Protocol;
using TolmCommon.Core;

namespace Engine.Desktop;

/// <summary>Shows notifications through the desktop's own service, and hears which of them was pressed.</summary>
sealed class Notifier : IAsyncDisposable
{
    const string Service = "org.freedesktop.Notifications", Place = "/org/freedesktop/Notifications";

    readonly DBusConnection bus;
    readonly ConcurrentDictionary<uint, int> shown = [];
    readonly SemaphoreSlim heard = new(0);
    readonly List<IDisposable> watches = [];
    volatile int pressed = -1;

    Notifier(DBusConnection bus) => this.bus = bus;

    /// <summary>Whether the player can still press one.</summary>
    public bool IsShowing => !shown.IsEmpty;

    /// <returns>Null if this machine has no such service.</returns>
    public static async Task<Notifier?> Connect()
    {
        if (DBusAddress.Session is not { } address) return null;
        var notifier = new Notifier(new(address));
        try
        {
            await notifier.bus.ConnectAsync();
            await notifier.Watch("ActionInvoked", id => notifier.pressed = id);
            await notifier.Watch("NotificationClosed", _ => { });
            return notifier;
        }
        catch (DBusExceptionBase)
        {
            await notifier.DisposeAsync();
            return null;
        }
    }

    /// <returns>False if nobody shows notifications here.</returns>
    public async Task<bool> Show(Reminder reminder)
    {
        try
        {
            // known before the next message is read, which may tell already that it was pressed
            await bus.CallMethodAsync(
                Notify(reminder), (Message message, object? _) => shown[message.GetBodyReader().ReadUInt32()] = reminder.Id, null);
            return true;
        }
        catch (DBusExceptionBase)
        {
            return false;
        }
    }

    /// <summary>Until the time is over or something happens to a notification.</summary>
    public Task Wait(TimeSpan longest) => heard.WaitAsync(longest);

    public int? TakePressed() => pressed >= 0 ? pressed : null;

    public ValueTask DisposeAsync()
    {
        foreach (var watch in watches) watch.Dispose();
        bus.Dispose();
        heard.Dispose();
        return ValueTask.CompletedTask;
    }

    /// <summary>Both signals begin with the number of the notification, which is gone afterwards.</summary>
    async Task Watch(string signal, Action<int> happened) => watches.Add(await bus.WatchSignalAsync(
        Service, Place, Service, signal,
        static (Message message, object? _) => message.GetBodyReader().ReadUInt32(),
        (Notification<uint> sent) =>
        {
            if (!sent.HasValue || !shown.TryRemove(sent.Value, out var id)) return;
            happened(id);
            heard.Release();
        },
        ObserverFlags.None, emitOnCapturedContext: false));

    MessageBuffer Notify(Reminder reminder)
    {
        using var writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, "Notify", "susssasa{sv}i");
        writer.WriteString("Halvane");
        writer.WriteUInt32(0);
        writer.WriteString("");
        writer.WriteString(reminder.Title);
        writer.WriteString(reminder.Text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;"));
        // without an action, a press would tell nothing
        writer.WriteArray(new[] { "default", "Play" });
        writer.WriteDictionary(new Dictionary<string, VariantValue>());
        writer.WriteInt32(-1);
        return writer.CreateMessage();
    }
}
