/*
 * Holds the values that a UIMaterialModifier blends between. Numbers, vectors and colours share
 * one pair of Vector4 fields, and type decides how ApplyTo reads them; textures have a pair of
 * their own. The constructors fill both ends, while the setters go through Set, which changes the
 * end and raises onDirty. The modifier listens to that signal and has its targets ask for their
 * materials again.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

public sealed partial class UIMaterialModifier
{
    public enum PropertyType
    {
        Float = 0,
        Int = 1,
        Vector = 2,
        Color = 3,
        Texture = 4,
    }

    /// <summary>One property of a shader with its start and its end. The setters change the end.</summary>
    public sealed class MaterialProperty
    {
        string? m_property;

        // Numbers use the first part, vectors three, colours all four.
        Vector4 start, end;
        Texture? startTexture, endTexture;

        /// <summary>
        /// Starts as a Float without a name, which ApplyTo skips until a setter has named it.
        /// </summary>
        public MaterialProperty() { }

        public MaterialProperty(string name, float from, float to) : this(PropertyType.Float, name, new(from), new(to)) { }

        /// <summary>
        /// Whole-number arguments choose this constructor: 0 and 1 make an Int property, 0f and 1f
        /// a Float one.
        /// </summary>
        public MaterialProperty(string name, int from, int to) : this(PropertyType.Int, name, new(from), new(to)) { }

        public MaterialProperty(string name, Vector3 from, Vector3 to) : this(PropertyType.Vector, name, new(from, 0), new(to, 0)) { }

        public MaterialProperty(string name, Color from, Color to) : this(PropertyType.Color, name, Parts(from), Parts(to)) { }

        public MaterialProperty(string name, Texture? from, Texture? to) : this(PropertyType.Texture, name, default, default) =>
            (startTexture, endTexture) = (from, to);

        MaterialProperty(PropertyType type, string name, Vector4 from, Vector4 to) => (this.type, m_property, start, end) = (type, name, from, to);

        public Signal onDirty { get; } = new();

        public PropertyType type { get; private set; }

        public string? GetPropertyName() => m_property;

        public float GetFloat() => end.X;

        /// <summary>
        /// Keeps the name but makes the property a Float, whatever kind it was before.
        /// </summary>
        public void SetFloat(float value) => SetFloat(m_property, value);

        public void SetFloat(string? name, float value) => Set(PropertyType.Float, name, new(value));

        public void SetInt(string name, int value) => Set(PropertyType.Int, name, new(value));

        public void SetVector(string name, Vector3 value) => Set(PropertyType.Vector, name, new(value, 0));

        public void SetColor(string name, Color value) => Set(PropertyType.Color, name, Parts(value));

        public void SetTexture(string name, Texture? value) => Set(PropertyType.Texture, name, default, value);

        public void SetDirty() => onDirty.Raise();

        public void ApplyTo(Material? material, float blend = 1)
        {
            if (material == null || string.IsNullOrEmpty(m_property))
                return;
            // Blend is held to 0 to 1, so a value outside cannot overshoot: from 0 to 10, a blend
            // of 0.25 gives 2.5 and a blend of 2 gives 10.
            var value = Vector4.Lerp(start, end, Math.Clamp(blend, 0, 1));
            switch (type)
            {
                case PropertyType.Float:
                    material.SetFloat(m_property, value.X);
                    break;
                case PropertyType.Int:
                    // Round takes halves to the even neighbour, so 2.5 becomes 2 and 3.5 becomes
                    // 4.
                    material.SetInt(m_property, (int)MathF.Round(value.X));
                    break;
                case PropertyType.Vector:
                    material.SetVector(m_property, value);
                    break;
                case PropertyType.Color:
                    material.SetColor(m_property, new(value.X, value.Y, value.Z, value.W));
                    break;
                case PropertyType.Texture:
                    // Textures cannot be mixed here, so they switch over at the middle, where
                    // exactly 0.5 already shows the end.
                    material.SetTexture(m_property, blend < 0.5f ? startTexture : endTexture);
                    break;
            }
        }

        static Vector4 Parts(Color color) => new(color.r, color.g, color.b, color.a);

        /// <summary>
        /// The setters meet here. Equal values return early, so setting the same value each frame
        /// causes no redraw. A change of kind resets the start, to ones for a colour and to zeros
        /// otherwise; a change of name or value alone keeps it.
        /// </summary>
        void Set(PropertyType kind, string? name, Vector4 value, Texture? texture = null)
        {
            if (type == kind && m_property == name && end == value && endTexture == texture)
                return;
            // The start of another kind would mean nothing here.
            if (type != kind)
                start = kind == PropertyType.Color ? Vector4.One : Vector4.Zero;
            (type, m_property, end, endTexture) = (kind, name, value, texture);
            SetDirty();
        }
    }
}
