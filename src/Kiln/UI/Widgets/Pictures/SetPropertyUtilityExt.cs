using Hearth;

/// <summary>Writes values only when they change.</summary>
public static class SetPropertyUtilityExt
{
    /// <summary>False if the colour is already exactly the same.</summary>
    public static bool SetColor(ref Color currentValue, Color newValue)
    {
        if (currentValue == newValue)
            return false;
        currentValue = newValue;
        return true;
    }
}
