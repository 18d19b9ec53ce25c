namespace Content.World;

/// <summary>
/// A method that adds to a model what its owner has earned: look 2 to the plain model, look 3 to look 2. <typeparamref name="T"/>
/// is what builds the model. The joints stay as they are, so every motion fits all looks.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class LookAttribute<T>(string model, int look) : Attribute
{
    public string Model => model;
    public int Look => look;
}
