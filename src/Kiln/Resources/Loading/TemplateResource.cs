using Hearth;

namespace KilnEngine;

/// <summary>Holds the object that a load has created from a template.</summary>
[ScriptVisible]
public class TemplateResource
{
    /// <summary>Null if the template could not be loaded.</summary>
    public SceneObject? obj_;
}
