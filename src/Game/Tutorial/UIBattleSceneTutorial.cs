using Orvane.Engine;

namespace Orvane.Zarkona;

/// <summary>The tutorial inside a battle.</summary>
public partial class UIBattleSceneTutorial : Component;
