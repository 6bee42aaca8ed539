/** Pictures of which sparks, dust and rings are made. */
type Pen = CanvasRenderingContext2D;
export function sparkTexture(pen: Pen): void {
  const glow = pen.createRadialGradient(64, 64, 0, 64, 64, 64);
  for (const [at, alpha] of [
    [0, 1],
    [0.2, 0.85],
    [0.5, 0.25],
    [1, 0],
  ] as const)
    glow.addColorStop(at, `rgba(255,255,255,${alpha})`);
  pen.fillStyle = glow;
  pen.fillRect(0, 0, 128, 128);
  // From here on light adds up where rays cross the glow. The mode and the moved origin outlast
  // the call, so a pen used again afterwards still has both.
  pen.globalCompositeOperation = 'lighter';
  pen.translate(64, 64);
  for (let i = 0; i < 8; i++) {
    // The turn comes before the drawing, so the first ray points along a diagonal: even rays, long
    // and thin, take the diagonals, and odd ones, short and wide, the axes.
    pen.rotate(Math.PI / 4);
    const [length, half] = i % 2 ? [44, 5] : [62, 3];
    const ray = pen.createLinearGradient(0, 0, 62, 0);
    ray.addColorStop(0, 'rgba(255,255,255,0.9)');
    ray.addColorStop(1, 'rgba(255,255,255,0)');
    pen.fillStyle = ray;
    pen.beginPath();
    pen.moveTo(0, -half);
    pen.lineTo(length, 0);
    pen.lineTo(0, half);
    pen.fill();
  }
}
export function softTexture(pen: Pen): void {
  const glow = pen.createRadialGradient(32, 32, 0, 32, 32, 32);
  for (const [at, alpha] of [
    [0, 1],
    [0.6, 0.45],
    [1, 0],
  ] as const)
    glow.addColorStop(at, `rgba(255,255,255,${alpha})`);
  pen.fillStyle = glow;
  pen.fillRect(0, 0, 64, 64);
}
export function ringTexture(pen: Pen): void {
  // Inside radius 34 the first stop holds, so the middle stays empty. The brightest place is at 34
  // + 0.7 * 28 = 53.6.
  const glow = pen.createRadialGradient(64, 64, 34, 64, 64, 62);
  for (const [at, alpha] of [
    [0, 0],
    [0.7, 0.95],
    [0.82, 0.5],
    [1, 0],
  ] as const)
    glow.addColorStop(at, `rgba(255,255,255,${alpha})`);
  pen.fillStyle = glow;
  pen.fillRect(0, 0, 128, 128);
}
