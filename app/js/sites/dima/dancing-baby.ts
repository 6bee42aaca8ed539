/** A ball of the figure: place (x right, y down, z towards the viewer), radius and colour, in tenths of its height. */
type Ball = readonly [x: number, y: number, z: number, radius: number, colour: 'skin' | 'diaper' | 'eye' | 'hair'];

/**
 * Four shades for each material, dark to light. paintBaby picks them by a step from 0 to 3, so
 * each list needs all four.
 */
const colours = {
  skin: [
    [120, 60, 40],
    [190, 110, 80],
    [235, 165, 125],
    [255, 205, 170],
  ],
  diaper: [
    [110, 120, 140],
    [180, 190, 205],
    [225, 230, 240],
    [255, 255, 255],
  ],
  eye: [
    [0, 0, 0],
    [20, 20, 30],
    [40, 40, 60],
    [200, 220, 255],
  ],
  hair: [
    [60, 30, 10],
    [90, 50, 20],
    [130, 80, 30],
    [170, 110, 50],
  ],
} as const;

/**
 * Factors on the pace of the dance: site.ts makes 1.9 steps a second at normal, so turbo gives 1.9
 * × 3.2 = 6.08.
 */
export const babySpeeds = { normal: 1, chacha: 1.7, turbo: 3.2 } as const;
export type BabySpeed = keyof typeof babySpeeds;

/** The baby at a moment of its dance: hips lead, arms follow, knees give way. `beat` counts steps. */
export function pose(beat: number): Ball[] {
  // A full sway takes two beats. At beat 0.5 swing is 1 and bounce about 0, so hip is 0.55 and
  // chest -0.3; at whole beats the body is lowest, by 0.25.
  const swing = Math.sin(beat * Math.PI);
  const bounce = Math.abs(Math.cos(beat * Math.PI)) * 0.25;
  const hip = swing * 0.55;
  const chest = -swing * 0.3;
  const balls: Ball[] = [
    [hip, 6 + bounce, 0, 1.25, 'diaper'],
    [(hip + chest) / 2, 5.1 + bounce, 0.1, 1.15, 'skin'],
    [chest, 4.1 + bounce, 0, 1.05, 'skin'],
    [chest * 1.4, 2 + bounce, 0, 1.5, 'skin'],
    [chest * 1.4, 0.75 + bounce, 0.1, 0.5, 'hair'],
    [chest * 1.4 - 0.5, 1.9 + bounce, 1.3, 0.26, 'eye'],
    [chest * 1.4 + 0.5, 1.9 + bounce, 1.3, 0.26, 'eye'],
    [chest * 1.4, 2.3 + bounce, 1.45, 0.2, 'skin'],
  ];
  // lift has opposite signs on the two sides, so one arm and foot rise while the others do not.
  // The foot that stays keeps its centre at 9.3.
  for (const side of [-1, 1]) {
    const lift = side * swing;
    balls.push(
      [chest + side * 1.25, 3.9 + bounce, 0, 0.5, 'skin'],
      [chest + side * 1.9, 4.3 + bounce - lift * 0.5, 0.5, 0.42, 'skin'],
      [chest + side * 1.75, 4.2 + bounce - lift * 0.9, 0.9, 0.38, 'skin'],
      [chest + side * 1.5, 4.1 + bounce - lift * 1.3, 1.3, 0.45, 'skin'],
      [hip + side * 0.75, 7.2 + bounce, 0.2 + lift * 0.2, 0.72, 'skin'],
      [hip * 0.6 + side * 0.95, 8.3 + bounce / 2, 0.5 + lift * 0.4, 0.55, 'skin'],
      [side * 1, 9.3 - Math.max(0, lift) * 0.5, 0.7, 0.55, 'skin'],
    );
  }
  return balls;
}

/** Draws the baby turned by an angle. Each ball is lit from the upper left in four steps, as a cheap card would do it. */
export function paintBaby(context: CanvasRenderingContext2D, beat: number, turn: number): void {
  const { width, height } = context.canvas;
  const unit = height / 10;
  const image = context.createImageData(width, height);
  // Nearness of the point drawn at each pixel, larger being nearer. The start value has to lie
  // behind every ball.
  const depths = new Float32Array(width * height).fill(-99);
  const [cosine, sine] = [Math.cos(turn), Math.sin(turn)];
  for (const [x, y, z, radius, colour] of pose(beat)) {
    const [across, towards] = [(x * cosine + z * sine) * unit + width / 2, (z * cosine - x * sine) * unit];
    const [down, size] = [y * unit, radius * unit];
    for (let row = Math.floor(down - size); row <= down + size; row++) {
      for (let column = Math.floor(across - size); column <= across + size; column++) {
        const [dx, dy] = [(column + 0.5 - across) / size, (row + 0.5 - down) / size];
        // The square of the sphere's height above this pixel, in radii; below zero the pixel is
        // outside the ball.
        const rest = 1 - dx * dx - dy * dy;
        if (rest < 0 || row < 0 || row >= height || column < 0 || column >= width) continue;
        const depth = towards + Math.sqrt(rest) * size;
        const at = row * width + column;
        // The nearer point wins, so the order of the balls does not matter.
        if (depth <= depths[at]!) continue;
        depths[at] = depth;
        const light = Math.sqrt(rest) * 0.7 - dx * 0.4 - dy * 0.5;
        // At dx = dy = -0.5 light is about 0.945, and 0.945 × 3 + 0.9 = 3.73 gives step 3.
        const step = Math.max(0, Math.min(3, Math.floor(light * 3 + 0.9)));
        image.data.set([...colours[colour][step]!, 255], at * 4);
      }
    }
  }
  context.putImageData(image, 0, 0);
}
