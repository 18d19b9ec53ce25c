namespace ZarnCore;

/// <summary>Marks texts that are keys of the string tables.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LocalizeAttribute : Attribute;
