namespace Workbench;

/// <summary>
/// Marks a static method that is a command of the workbench. It takes the words after the command's name and returns the exit code.
/// </summary>
/// <param name="purpose">What it does, for the list of all commands.</param>
/// <param name="takes">The words and options that it understands. Others are refused.</param>
[AttributeUsage(AttributeTargets.Method)]
sealed class CommandAttribute(string name, string purpose, string takes = "") : Attribute
{
    public string Name => name;
    public string Purpose => purpose;

    /// <summary>What its options mean, where their names don't tell it.</summary>
    public string Notes { get; init; } = "";

    public string Usage => $"./workbench {name} {takes}".TrimEnd();

    public bool Understands(string option) => takes.Split(' ', '[', ']', '|').Contains(option);
}
