namespace TolmCommon.Core;

/// <summary>
/// Tells the player why the game can't go on. Its only button ends the program. It may be needed before the game has its own texts.
/// </summary>
static class LastAlert
{
    sealed record Texts(string Quit, string NoContent, string Damage);

    static readonly Texts English = new(
        "Exit", "Device storage could not be accessed.  Please try again and accept permission to play the game.",
        "{0} is damaged. Start the game again, and it will be replaced.");

    static readonly Dictionary<string, Texts> ByLanguage = new()
    {
        ["fr"] = new(
            "Quitter",
            "Pour fonctionner, Halvane a besoin d'une autorisation pour accéder à votre stockage. Veuillez relancer le jeu et appuyer sur "
            + "« Autoriser » lorsque l'accès au stockage est demandé.",
            "{0} est endommagé. Relancez le jeu pour le remplacer."),
        ["de"] = new(
            "Verlassen",
            "Für Halvane wird eine Berechtigung zum Speichern benötigt. Bitte starte das Spiel erneut und tippe auf „Erlauben“, wenn du um "
            + "die Berechtigung zum Speichern gebeten wirst.",
            "{0} ist beschädigt. Starte das Spiel neu, dann wird es ersetzt."),
        ["it"] = new(
            "Esci",
            "Halvane richiede il permesso di accedere allo spazio di archiviazione per poter essere avviato. Riavvia il gioco e premi "
            + "\"Permetti\" quando viene chiesto il permesso.",
            "{0} è danneggiato. Riavvia il gioco per sostituirlo."),
        ["pt"] = new(
            "Sair",
            "O Halvane requer permissão de armazenamento. Reinicie o jogo e toque em \"Permitir\" quando a permissão for solicitada.",
            "{0} está danificado. Reinicie o jogo para substituí-lo."),
        ["ru"] = new(
            "Выход",
            "Игре Halvane требуется разрешение на использование памяти. Перезапустите игру и коснитесь «Разрешить» в ответ на вопрос о "
            + "разрешении на использовании",
            "Файл {0} повреждён. Перезапустите игру, и он будет заменён."),
        ["es"] = new(
            "Salir",
            "Halvane requiere permiso de almacenamiento para ejecutarse. Vuelve a iniciar el juego y toca \"Permitir\" cuando se te "
            + "solicite permiso de almacenamiento.",
            "{0} está dañado. Vuelve a iniciar el juego para reemplazarlo."),
        ["tr"] = new(
            "Çık",
            "Halvane'ın çalışmak için depolama iznine ihtiyacı vardır. Lütfen oyunu yeniden başlat ve depolama izni istendiğinde "
            + "\"İzin Ver\" düğmesine dokun.",
            "{0} hasarlı. Oyunu yeniden başlatınca yenilenecek."),
        ["zh"] = new("退出", "Halvane 需要存储权限才能运行。请重新启动游戏，并在询问存储权限时选择“允许”。", "{0} 已损坏。重新启动游戏后会自动替换。"),
    };

    public static void ShowNoContent() => Show("Halvane", InThisLanguage.NoContent);

    public static void ShowDamage(string bundle) => Show("Halvane", string.Format(null, InThisLanguage.Damage, bundle));

    public static void Show(string title, string message) =>
        Machine.Current.Alert(title, message, new AlertButton(InThisLanguage.Quit, AppState.ApplicationQuit));

    static Texts InThisLanguage => ByLanguage.GetValueOrDefault(Machine.Current.Device.Language.TwoLetterISOLanguageName, English);
}
