namespace Korvessa.Engine.Desktop;

/// <summary>
/// The places in which pictures lie while shaders look at them. A shader's sampler bears the name of its place, so
/// nothing has to be connected by hand.
/// </summary>
enum Slot { Picture, Lit, Depth, Shadows, Grain, Soft, Glow }
