namespace TolmCommon.Core;

/// <summary>
/// Tells the player why the game can't go on. Its only button ends the program. It may be needed before the game has its own texts.
/// </summary>
static class LastAlert
{
    sealed record Texts(string Quit, string NoContent);

    static readonly Texts English = new(
        "Exit", "Device storage could not be accessed.  Please try again and accept permission to play the game.");

    static readonly Dictionary<string, Texts> ByLanguage = new()
    {
        ["fr"] = new(
            "Quitter",
            "Pour fonctionner, Halvane a besoin d'une autorisation pour accéder à votre stockage. Veuillez relancer le jeu et appuyer sur "
            + "« Autoriser » lorsque l'accès au stockage est demandé."),
        ["de"] = new(
            "Verlassen",
            "Für Halvane wird eine Berechtigung zum Speichern benötigt. Bitte starte das Spiel erneut und tippe auf „Erlauben“, wenn du um "
            + "die Berechtigung zum Speichern gebeten wirst."),
        ["it"] = new(
            "Esci",
            "Halvane richiede il permesso di accedere allo spazio di archiviazione per poter essere avviato. Riavvia il gioco e premi "
            + "\"Permetti\" quando viene chiesto il permesso."),
        ["pt"] = new(
            "Sair",
            "O Halvane requer permissão de armazenamento. Reinicie o jogo e toque em \"Permitir\" quando a permissão for solicitada."),
        ["ru"] = new(
            "Выход",
            "Игре Halvane требуется разрешение на использование памяти. Перезапустите игру и коснитесь «Разрешить» в ответ на вопрос о "
            + "разрешении на использовании"),
        ["es"] = new(
            "Salir",
            "Halvane requiere permiso de almacenamiento para ejecutarse. Vuelve a iniciar el juego y toca \"Permitir\" cuando se te "
            + "solicite permiso de almacenamiento."),
        ["tr"] = new(
            "Çık",
            "Halvane'ın çalışmak için depolama iznine ihtiyacı vardır. Lütfen oyunu yeniden başlat ve depolama izni istendiğinde "
            + "\"İzin Ver\" düğmesine dokun."),
    };

    public static void ShowNoContent() => Show("Halvane", InThisLanguage.NoContent);

    public static void Show(string title, string message) =>
        Machine.Current.Alert(title, message, new AlertButton(InThisLanguage.Quit, AppState.ApplicationQuit));

    static Texts InThisLanguage => ByLanguage.GetValueOrDefault(Machine.Current.Device.Language.TwoLetterISOLanguageName, English);
}
