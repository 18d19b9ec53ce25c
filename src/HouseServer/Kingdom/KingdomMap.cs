namespace HouseServer;

/// <summary>The computed part of the kingdom map: places, neighbours, their flights and their raids on the player.</summary>
sealed class KingdomMap
{
    public KingdomMap(Chance chance, Rivals rivals)
    {
        Places = new(chance);
        Neighbours = new(chance, rivals, Places);
        Flights = new(chance, Places);
        Picture = new();
    }

    public Places Places { get; }
    public Neighbours Neighbours { get; }
    public Flights Flights { get; }
    public MapPicture Picture { get; }
    public Siege Siege { get; } = new();
}
