/*
 * Paints the outdoor scenes, in base coordinates of 1024 by 768 that `paintOn` has already scaled.
 * Each scene is built from back to front: first an opaque sky, then lights, land and water, and
 * last the things close by, so the order of the calls decides what hides what. Clouds and ridges
 * come from noise with fixed seeds, while grass, leaves, waves and trees draw on `random`; an
 * added or removed call to it shifts all that is drawn after it.
 */
import { clamp, mix, smooth } from '../../../lib/numbers.ts';
import type { Random } from '../../../lib/random.ts';
import {
  blend,
  type Colour,
  type Context,
  clouds,
  css,
  dot,
  fillPixels,
  glow,
  height,
  land,
  noise,
  ramp,
  type Stop,
  sky,
  stars,
  vignette,
  width,
} from '../brush.ts';

/** Heaps of cloud, lit from above on the left; `cover` is the share of the sky they take. */
function heaps(stops: readonly Stop[], seed: number, cover: number, horizon = height) {
  const white: Colour = [255, 254, 250];
  const shade: Colour = [142, 164, 196];
  return (x: number, y: number): Colour => {
    // Below the horizon the share passes 1, and `ramp` stays with its last colour.
    const blue = ramp(stops, y / horizon);
    // Clouds lie flatter and smaller towards the horizon.
    const far = 1 + 2.2 * (y / horizon) ** 2;
    // At the horizon `far` is 3.2, so a heap there is about a third as wide as at the top. The
    // widening starts from the middle of the picture, which keeps both sides alike.
    const [u, v] = [((x - width / 2) * far) / 260 + 40, (y * far) / 150];
    const thick = clouds(u, v, seed, 6);
    // With a cover of 0.52 the edges are 0.48 and 0.65. A larger cover lowers both, so more of the
    // noise counts as cloud.
    const density = smooth(1 - cover, 1 - cover + 0.17, thick);
    // Open sky needs no light, which spares it the second and costly noise below.
    if (density === 0) return blue;
    // The second sample lies up and to the left, towards the light. Where the cloud is thicker
    // here than there, it faces the sun: 0.05 more gives 0.62 + 0.21 = 0.83, nearly white. Where
    // it is thinner, the shade wins.
    const lit = clamp(0.62 + 4.2 * (thick - clouds(u - 0.12, v - 0.22, seed, 4)));
    return blend(blue, blend(shade, white, lit), density * 0.97);
  };
}

export function paintClouds(context: Context): void {
  const stops: Stop[] = [
    [0, [38, 96, 182]],
    [0.55, [92, 156, 222]],
    [1, [178, 212, 240]],
  ];
  fillPixels(context, heaps(stops, 11, 0.52));
}

export function paintMeadow(context: Context, random: Random): void {
  const stops: Stop[] = [
    [0, [52, 116, 200]],
    [1, [196, 222, 240]],
  ];
  const horizon = 470;
  // The first ridge can dip to 430 + 46 = 476, which is below the horizon; the sky goes on to 530
  // so that no gap opens between them.
  fillPixels(context, heaps(stops, 5, 0.47, horizon), { h: horizon + 60 });
  // Mean height, swing, and the colours at the top and further down. The farthest comes first,
  // since each ridge covers the one before.
  const ridges: [number, number, Colour, Colour][] = [
    [430, 46, [112, 150, 150], [124, 164, 130]],
    [478, 60, [96, 158, 84], [146, 190, 60]],
    [560, 90, [88, 156, 46], [38, 92, 22]],
  ];
  ridges.forEach(([top, swing, light, dark], index) => {
    const gradient = context.createLinearGradient(0, top - swing, 0, top + 260);
    gradient.addColorStop(0, css(light));
    gradient.addColorStop(1, css(dark));
    // The noise is turned into a swing from -1 to 1. The waves grow longer towards the viewer:
    // 210, 340 and 470 for the three ridges.
    land(context, gradient, (x) => top + swing * (noise(x / (210 + 130 * index), index, 3) - 0.5) * 2);
  });
  // The same curve as the third ridge, whose index is 2. If one changes, the other must too, or
  // grass and birches leave the ground.
  const ground = (x: number) => 560 + 90 * (noise(x / 470, 2, 3) - 0.5) * 2;
  paintGrass(context, random, ground);
  paintBirch(context, random, 770, ground(770) + 12, 300);
  paintBirch(context, random, 850, ground(850) + 30, 250);
}

function paintGrass(context: Context, random: Random, ground: (x: number) => number): void {
  context.lineWidth = 1.3;
  for (let blade = 0; blade < 5200; blade++) {
    // An exponent below 1 crowds the blades towards the front: 0.5 becomes about 0.62.
    const depth = random() ** 0.7;
    const x = random() * width;
    // The nearest blades are rooted below the lower edge, so the grass does not end in a row of
    // feet.
    const y = mix(ground(x) + 4, height + 10, depth);
    const size = 5 + 30 * depth;
    context.strokeStyle = css([60 + 90 * random(), 120 + 80 * random(), 26 + 30 * random()], 0.55);
    context.beginPath();
    context.moveTo(x, y);
    // The tip moves by -0.3 to 0.7 of its range, so more blades lean to the right than to the
    // left.
    context.quadraticCurveTo(x + 2, y - size / 2, x + (random() - 0.3) * size * 0.7, y - size);
    context.stroke();
  }
  for (let flower = 0; flower < 210; flower++) {
    const depth = random();
    const x = random() * width;
    const y = mix(ground(x) + 8, height, depth);
    // One flower in three is white, the others are yellow.
    dot(context, x, y, 0.9 + 2.6 * depth, flower % 3 ? '#ffe23c' : '#fdfdf4');
  }
}

/** A white trunk with dark marks, and leaves that hang in strands. */
function paintBirch(context: Context, random: Random, x: number, foot: number, tall: number): void {
  // The middle of the trunk at a height from 0 at the foot to 1 at the top. Marks and leaves use
  // it as well, so they follow the bend.
  const trunk = (at: number) => x + 9 * Math.sin(at * 2.6) - 10 * at;
  for (let step = 0; step <= 60; step++) {
    const at = step / 60;
    const half = mix(7, 1.6, at);
    context.fillStyle = css([238 - 18 * at, 236 - 16 * at, 226 - 20 * at]);
    // The slabs are 8 high but at most 5 apart, as 300 / 60 shows for the taller tree; the overlap
    // closes the trunk.
    context.fillRect(trunk(at) - half, foot - tall * at - 6, 2 * half, 8);
    context.fillStyle = 'rgb(60 56 60 / 0.28)';
    // A shadow over the right part of the slab makes the trunk look round.
    context.fillRect(trunk(at) + half * 0.3, foot - tall * at - 6, half * 0.7, 8);
    if (random() < 0.4) {
      context.fillStyle = 'rgb(40 36 40 / 0.8)';
      context.fillRect(trunk(at) - half + random() * half, foot - tall * at, half * (0.4 + random()), 2);
    }
  }
  for (let strand = 0; strand < 150; strand++) {
    // From 0.32 to 1.04: the lower trunk stays bare, and some strands begin just above its tip.
    const at = 0.32 + 0.72 * random();
    // Up to about half the height the crown is at its widest, 0.36 of the tree to either side.
    // Above that the sine falls, and at 1.04 only a fifth of this is left.
    const reach = (random() - 0.5) * 2 * tall * 0.36 * Math.sin(Math.min(1, (1.12 - at) * 1.6) * 1.6);
    const [top, left] = [foot - tall * at - 12 * random(), trunk(at) + reach];
    for (let leaf = 0; leaf < 16; leaf++) {
      const light = random();
      const colour = css([70 + 100 * light, 128 + 80 * light, 30 + 40 * light], 0.85);
      dot(context, left + (random() - 0.5) * 11, top + leaf * 3.4 * (0.6 + random()), 1.3 + 1.4 * random(), colour);
    }
  }
}

export function paintSunset(context: Context, random: Random): void {
  const horizon = 452;
  const stops: Stop[] = [
    [0, [34, 30, 82]],
    [0.35, [116, 52, 112]],
    [0.65, [224, 98, 78]],
    [0.86, [252, 168, 78]],
    [1, [255, 222, 138]],
  ];
  fillPixels(
    context,
    (x, y) => {
      const base = ramp(stops, y / horizon);
      // Dividing x by 420 and y by 38 draws the noise out into flat streaks; the small share of y
      // in the first term tilts them.
      const streak = clouds(x / 420 + y / 900, y / 38, 21, 5);
      const lit = blend([214, 96, 110], [128, 54, 84], smooth(0.35, 0.75, y / horizon));
      return blend(base, lit, 0.75 * smooth(0.52, 0.72, streak));
    },
    { h: horizon },
  );
  const sun = 640;
  glow(context, sun, horizon - 26, 330, [255, 226, 150], 0.85);
  // The disc reaches down to 452 - 26 + 34 = 460. The water is painted afterwards and hides the
  // lowest 8, so the sun seems to be setting.
  dot(context, sun, horizon - 26, 34, '#fff6cf');
  sky(
    context,
    [
      [0, [214, 122, 92]],
      [0.25, [128, 62, 102]],
      [1, [22, 20, 58]],
    ],
    horizon,
  );
  for (let wave = 0; wave < 2600; wave++) {
    // An exponent above 1 gathers the waves near the horizon, where they are also short and thin.
    const depth = random() ** 1.7;
    const y = horizon + 2 + depth * (height - horizon);
    const spread = 26 + 300 * depth;
    const onPath = random() < 0.55;
    // Three random numbers less 1.5 lie between -1.5 and 1.5, mostly near 0. The path of light is
    // thus dense in the middle and frays at the sides, and it widens from 26 to 326 towards the
    // viewer.
    const x = onPath ? sun + (random() + random() + random() - 1.5) * spread : random() * width;
    const long = (6 + 60 * depth) * (0.4 + random());
    context.fillStyle = onPath ? css([255, 206 - 60 * depth, 130], 0.62) : css([28, 22, 62], 0.2);
    context.fillRect(x - long / 2, y, long, 1 + 2.4 * depth);
  }
  context.fillStyle = '#1c1534';
  for (let x = 0; x < 340; x++) {
    // The edges are given in reverse, so the coast is high at the left and has sunk to nothing at
    // 340.
    const high = 62 * smooth(340, 0, x) * (0.4 + noise(x / 44, 1, 4));
    // Columns of 1.5 at steps of 1 overlap and leave no fine lines between them. The extra 0.15 of
    // height reaches down into the water.
    context.fillRect(x, horizon + 2 - high, 1.5, high * 1.15);
  }
  paintSail(context, 826, horizon + 34);
}

function paintSail(context: Context, x: number, y: number): void {
  context.fillStyle = '#171130';
  context.beginPath();
  context.moveTo(x - 34, y);
  context.quadraticCurveTo(x, y + 17, x + 36, y - 2);
  context.lineTo(x - 34, y);
  // Hull and sails are parts of one path; `fill` closes each of them with a straight line.
  context.moveTo(x + 2, y - 8);
  context.quadraticCurveTo(x + 26, y - 40, x + 3, y - 92);
  context.moveTo(x - 2, y - 8);
  context.lineTo(x - 2, y - 84);
  context.quadraticCurveTo(x - 12, y - 34, x - 28, y - 9);
  context.fill();
  context.fillRect(x, y - 94, 2, 94);
}

export function paintAurora(context: Context, random: Random): void {
  sky(context, [
    [0, [6, 10, 34]],
    [0.6, [14, 40, 72]],
    [1, [30, 70, 96]],
  ]);
  stars(context, random, 460, 560);
  // Light is added to what lies beneath, so crossing curtains brighten each other. The mode must
  // be set back before the land, which has to cover them.
  context.globalCompositeOperation = 'lighter';
  const curtains: [number, Colour, Colour, number][] = [
    [300, [40, 230, 130], [120, 60, 200], 3],
    [380, [60, 255, 170], [60, 130, 230], 8],
    [250, [20, 150, 120], [170, 40, 150], 14],
  ];
  for (const [level, low, high, seed] of curtains) {
    for (let x = 0; x < width; x += 3) {
      // The foot wanders by up to 75 in long waves and 20 in short ones. Neighbouring strips read
      // neighbouring noise, and so hang together as one curtain.
      const foot = level + 150 * (noise(x / 190, 0, seed) - 0.5) + 40 * (noise(x / 50, 5, seed) - 0.5);
      const tall = 120 + 210 * noise(x / 70, 9, seed);
      const strength = 0.1 + 0.5 * noise(x / 21, 3, seed) * noise(x / 210, 7, seed);
      const gradient = context.createLinearGradient(0, foot, 0, foot - tall);
      // The gradient runs upwards from the foot: a quick rise to full strength at a tenth of the
      // height, then a slow fading into the upper colour.
      gradient.addColorStop(0, css(low, 0));
      gradient.addColorStop(0.1, css(low, strength));
      gradient.addColorStop(0.45, css(blend(low, high, 0.5), strength * 0.5));
      gradient.addColorStop(1, css(high, 0));
      context.fillStyle = gradient;
      context.fillRect(x, foot - tall, 3, tall);
    }
  }
  context.globalCompositeOperation = 'source-over';
  land(context, '#16344c', (x) => 560 - 120 * clouds(x / 260, 1, 31, 5));
  land(context, '#0c2136', (x) => 620 - 110 * clouds(x / 190, 2, 32, 5));
  const lake = context.createLinearGradient(0, 600, 0, height);
  lake.addColorStop(0, '#2b7a78');
  lake.addColorStop(1, '#071426');
  context.fillStyle = lake;
  // Covers the lower part of both ridges, whose crests lie no deeper than 620.
  context.fillRect(0, 600, width, height - 600);
  for (let ripple = 0; ripple < 900; ripple++) {
    const depth = random();
    context.fillStyle = css([110, 230, 190], 0.1 * random());
    context.fillRect(random() * width, 602 + 160 * depth, 20 + 90 * depth * random(), 1 + depth);
  }
  firs(context, random, 700, 46, 130, '#040b14');
  vignette(context, 0.4);
}

/** A row of firs along the bottom, each of a trunk with boughs that grow shorter. */
export function firs(
  context: Context,
  random: Random,
  ground: number,
  count: number,
  tall: number,
  style: string,
): void {
  context.fillStyle = style;
  for (let tree = 0; tree < count; tree++) {
    // Each tree has its own slot of `width / count` and moves only within it, so the row looks
    // uneven but has no large gaps.
    const x = (tree + random()) * (width / count);
    const size = tall * (0.55 + 0.65 * random());
    const foot = ground + 14 * random();
    context.beginPath();
    context.moveTo(x, foot - size);
    for (const side of [1, -1]) {
      const boughs = 9;
      for (let each = 0; each <= boughs; each++) {
        // One closed outline: from the tip down the right side, then from the foot up the left.
        // `at` is 0 at the tip and 1 at the foot on both sides.
        const at = side === 1 ? each / boughs : 1 - each / boughs;
        const reach = side * size * 0.2 * at * (0.85 + 0.3 * random());
        // Two points for each bough, one further in and higher, one further out and lower, give
        // the drooping teeth.
        context.lineTo(x + reach * 0.55, foot - size * (1 - at) - size * 0.03);
        context.lineTo(x + reach, foot - size * (1 - at) + size * 0.035);
      }
    }
    context.fill();
  }
  // Hides the feet, which stand up to 14 below `ground`, and closes the picture beneath them.
  context.fillRect(0, ground, width, height - ground);
}

export function paintFirs(context: Context, random: Random): void {
  sky(context, [
    [0, [126, 152, 168]],
    [0.5, [206, 214, 208]],
    [1, [226, 226, 212]],
  ]);
  glow(context, 320, 190, 300, [255, 246, 214], 0.8);
  land(context, 'rgb(150 170 178)', (x) => 330 - 190 * clouds(x / 330, 0, 6, 5) + 60);
  const layers: [number, number, number, Colour][] = [
    [360, 120, 60, [146, 168, 170]],
    [440, 84, 104, [108, 138, 142]],
    [540, 56, 164, [66, 98, 102]],
    [660, 34, 250, [28, 54, 58]],
  ];
  // From far to near the rows have fewer, taller and darker trees. Mist follows each row before
  // the next is drawn, so distant trees fade most.
  for (const [ground, count, tall, colour] of layers) {
    firs(context, random, ground, count, tall, css(colour));
    const mist = context.createLinearGradient(0, ground - tall * 0.4, 0, ground + 60);
    mist.addColorStop(0, 'rgb(222 226 216 / 0)');
    mist.addColorStop(1, 'rgb(222 226 216 / 0.78)');
    context.fillStyle = mist;
    context.fillRect(0, ground - tall * 0.4, width, height);
  }
  // This row stands below the lower edge at 768, so only the upper parts of its trees are seen.
  firs(context, random, 770, 11, 430, '#10262a');
  for (let bird = 0; bird < 9; bird++) {
    const [x, y, size] = [560 + 210 * random(), 110 + 90 * random(), 5 + 6 * random()];
    context.strokeStyle = '#44565c';
    context.lineWidth = 1.4;
    context.beginPath();
    // Negative angles lie above the centre, so each arc is a raised wing; the canvas joins the two
    // with a short line.
    context.arc(x - size, y, size, -2.6, -0.3);
    context.arc(x + size, y, size, -2.8, -0.5);
    context.stroke();
  }
}
