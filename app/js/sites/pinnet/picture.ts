const tallest = 88;

/** A drawing of pixels at twice its size, or at its own where that would be too tall for its place. */
export function enlarged(markup: string): string {
  const [, width = 16, height = 16] = /viewBox="[-\d.]+ [-\d.]+ ([\d.]+) ([\d.]+)"/.exec(markup) ?? [];
  const scale = Number(height) * 2 > tallest ? 1 : 2;
  const style = `width:${Number(width) * scale}px;height:${Number(height) * scale}px`;
  return `<span class="pinnetfans-picture" style="${style}">${markup}</span>`;
}
