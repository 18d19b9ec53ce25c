using TolmCommon.Core;

namespace ZarnClient;

/// <summary>
/// Lets the desktop remind the player as soon as he has signed in, and tells the game which notification has brought him here and which he
/// has missed.
/// </summary>
public sealed class NotificationManager : IGameComponent
{
    public static NotificationManager? Instance { get; private set; }

    public bool Initialized { get; private set; }

    public void Create()
    {
        Instance = this;
        EnableNotifications.AddListener(this, Enable);
        EventManager.Instance.AddListener<AuthenticationCompleted>(this, answer =>
        {
            if (answer.Succeeded) Enable();
        });
        EventManager.Instance.AddListener<OnAppResumed>(this, TellPressed);
    }

    public void Destroy() => Instance = null;

    void Enable()
    {
        if (Initialized) return;
        Initialized = true;
        Preferences.SetInt("NotificationsEnabled", 1);
        PushNotifcationEnabled.SendMessage(true);
        TellPressed();
        var missed = Reminders.Current.TakeMissed();
        if (missed.Count > 0)
            PushNotificationsReceived.SendMessage([.. missed.Select(one => new ReceivedNotification(one.Id, one.Title, one.Text))]);
        LocalNotifications.Instance!.CancelAllNotifications();
    }

    void TellPressed()
    {
        if (Initialized && Reminders.Current.TakePressed() is { } id) PushNotificationClicked.SendMessage(new(id, "", ""));
    }
}
