namespace Orvane.Zarkona.Model;

/// <summary>Something that happened on the board.</summary>
public interface IModelEvent;
