namespace ZarnCore;

/// <summary>
/// The tables of the rules. <c>Tables.Cards.Find(id)</c> gives a row or null, <c>Tables.Cards[id]</c> one that must be there.
/// </summary>
public static class Tables
{
    public static CardSimDataFacade Cards => CardSimDataFacade.Instance;
    public static CardRenderingDataFacade CardLooks => CardRenderingDataFacade.Instance;
}
