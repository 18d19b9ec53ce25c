/*
 * Builds the alerts for missing content, a damaged bundle and a full disk from texts compiled into
 * the program, so that showing one reads no file. Each Show method picks its texts through
 * InThisLanguage and hands them to the current Machine, which decides how an alert appears; the
 * base Machine only logs it, and then no button's action runs. Every alert offers Quit, and only
 * the one for a full disk also lets the player go on. Nothing is kept between calls.
 */
namespace TolmCommon.Core;

/// <summary>
/// Tells the player why the game can't go on. It may be needed before the game has its own texts.
/// </summary>
static class LastAlert
{
    /// <summary>
    /// All five are strings and are passed by position, so two swapped texts still compile. Damage
    /// alone goes through string.Format and needs its {0}; braces in the others would be shown as
    /// they are.
    /// </summary>
    sealed record Texts(string Quit, string NoContent, string Damage, string TryAgain, string FullDisk);

    /// <summary>
    /// Serves English systems too, as "en" has no entry in ByLanguage, and every language that is
    /// missing there.
    /// </summary>
    static readonly Texts English = new(
        "Exit", "Device storage could not be accessed.  Please try again and accept permission to play the game.",
        "{0} is damaged. Start the game again, and it will be replaced.",
        "Try again",
        "Insufficient Device Storage Space: Halvane can't save at the moment. Nothing is lost. Make some room on the disk, then try "
        + "again.");

    /// <summary>
    /// The keys must be lower-case two-letter ISO codes, because they are compared exactly with
    /// TwoLetterISOLanguageName. A new language needs only an entry here, with all five texts.
    /// </summary>
    static readonly Dictionary<string, Texts> ByLanguage = new()
    {
        ["fr"] = new(
            "Quitter",
            "Pour fonctionner, Halvane a besoin d'une autorisation pour accéder à votre stockage. Veuillez relancer le jeu et appuyer sur "
            + "« Autoriser » lorsque l'accès au stockage est demandé.",
            "{0} est endommagé. Relancez le jeu pour le remplacer.",
            "Réessayer",
            "Espace de stockage insuffisant : Halvane ne peut rien enregistrer pour l'instant. Rien n'est perdu. Libère de la place sur le "
            + "disque, puis réessaie."),
        ["de"] = new(
            "Verlassen",
            "Für Halvane wird eine Berechtigung zum Speichern benötigt. Bitte starte das Spiel erneut und tippe auf „Erlauben“, wenn du um "
            + "die Berechtigung zum Speichern gebeten wirst.",
            "{0} ist beschädigt. Starte das Spiel neu, dann wird es ersetzt.",
            "Noch einmal",
            "Der Speicherplatz reicht nicht: Halvane kann gerade nichts speichern. Verloren ist nichts. Schaff etwas Platz auf der "
            + "Festplatte und versuch es noch einmal."),
        ["it"] = new(
            "Esci",
            "Halvane richiede il permesso di accedere allo spazio di archiviazione per poter essere avviato. Riavvia il gioco e premi "
            + "\"Permetti\" quando viene chiesto il permesso.",
            "{0} è danneggiato. Riavvia il gioco per sostituirlo.",
            "Riprova",
            "Spazio di archiviazione insufficiente: al momento Halvane non può salvare. Non hai perso nulla. Libera un po' di spazio sul "
            + "disco, poi riprova."),
        ["pt"] = new(
            "Sair",
            "O Halvane requer permissão de armazenamento. Reinicie o jogo e toque em \"Permitir\" quando a permissão for solicitada.",
            "{0} está danificado. Reinicie o jogo para substituí-lo.",
            "Tentar de novo",
            "Espaço de armazenamento insuficiente: o Halvane não consegue salvar agora. Nada se perdeu. Libere espaço no disco e tente de "
            + "novo."),
        ["ru"] = new(
            "Выход",
            "Игре Halvane требуется разрешение на использование памяти. Перезапустите игру и коснитесь «Разрешить» в ответ на вопрос о "
            + "разрешении на использовании",
            "Файл {0} повреждён. Перезапустите игру, и он будет заменён.",
            "Ещё раз",
            "Недостаточно места на диске: Halvane сейчас не может ничего сохранить. Ничего не потеряно. Освободи место и попробуй "
            + "ещё раз."),
        ["es"] = new(
            "Salir",
            "Halvane requiere permiso de almacenamiento para ejecutarse. Vuelve a iniciar el juego y toca \"Permitir\" cuando se te "
            + "solicite permiso de almacenamiento.",
            "{0} está dañado. Vuelve a iniciar el juego para reemplazarlo.",
            "Reintentar",
            "Espacio de almacenamiento insuficiente: ahora mismo Halvane no puede guardar. No se ha perdido nada. Libera espacio en el "
            + "disco y vuelve a intentarlo."),
        ["tr"] = new(
            "Çık",
            "Halvane'ın çalışmak için depolama iznine ihtiyacı vardır. Lütfen oyunu yeniden başlat ve depolama izni istendiğinde "
            + "\"İzin Ver\" düğmesine dokun.",
            "{0} hasarlı. Oyunu yeniden başlatınca yenilenecek.",
            "Yeniden dene",
            "Depolama alanı yetersiz: Halvane şu anda kayıt yapamıyor. Hiçbir şey kaybolmadı. Diskte yer aç, sonra yeniden dene."),
        ["zh"] = new(
            "退出", "Halvane 需要存储权限才能运行。请重新启动游戏，并在询问存储权限时选择“允许”。", "{0} 已损坏。重新启动游戏后会自动替换。",
            "再试一次", "存储空间不足：Halvane 暂时无法保存。没有任何东西丢失。请在磁盘上腾出一些空间，然后再试一次。"),
    };

    public static void ShowNoContent() => Show("Halvane", InThisLanguage.NoContent);

    /// <summary>
    /// Puts the bundle's name in place of {0}: "maps" gives "maps is damaged. Start the game again,
    /// and it will be replaced." in English.
    /// </summary>
    public static void ShowDamage(string bundle) => Show("Halvane", string.Format(null, InThisLanguage.Damage, bundle));

    /// <summary>
    /// Alert returns nothing, so the caller learns only through tryAgain that the player wants
    /// another attempt; repeating the failed save is up to that action. The title is empty, as the
    /// text itself begins with a heading.
    /// </summary>
    public static void ShowFullDisk(Action tryAgain) => Machine.Current.Alert(
        "", InThisLanguage.FullDisk, new AlertButton(InThisLanguage.TryAgain, tryAgain), Quit);

    static void Show(string title, string message) => Machine.Current.Alert(title, message, Quit);

    /// <summary>
    /// Made anew for each alert, so that its label is in the same language as the message.
    /// </summary>
    static AlertButton Quit => new(InThisLanguage.Quit, AppState.ApplicationQuit);

    /// <summary>
    /// Looked up at each use, so it follows a Machine that is set later. The region doesn't count:
    /// pt-BR and pt-PT both give "pt", while "ja" finds no entry and gets English.
    /// </summary>
    static Texts InThisLanguage => ByLanguage.GetValueOrDefault(Machine.Current.Device.Language.TwoLetterISOLanguageName, English);
}
