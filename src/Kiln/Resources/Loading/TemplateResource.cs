using Hearth;

namespace KilnEngine;

/// <summary>Holds an object that was made from a template.</summary>
public partial class TemplateResource
{
    /// <summary>None when the template could not be loaded.</summary>
    public SceneObject? obj { get; protected set; }
}
