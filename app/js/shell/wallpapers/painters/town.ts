/*
 * Paints outdoor scenes as stacked layers: a backdrop over the whole canvas, then the things in
 * front of it, from far to near. Small helpers place houses, cottages, firs and drops at positions
 * the scenes hand them, and use canvas y, which grows downwards, so a higher roof has a smaller
 * top. In the winter scene one height function both shapes a slope and gives the cottages and firs
 * their footing. Random numbers are used up in drawing order, so a change in an early layer alters
 * the later ones too.
 */
import { mix } from '../../../lib/numbers.ts';
import { pick, type Random } from '../../../lib/random.ts';
import {
  type Colour,
  type Context,
  css,
  dot,
  fillPixels,
  glow,
  height,
  land,
  noise,
  sky,
  stars,
  vignette,
  width,
} from '../brush.ts';

const lamps: readonly Colour[] = [
  [255, 214, 130],
  [255, 190, 96],
  [255, 232, 178],
  [190, 220, 255],
  [255, 170, 150],
];

/** A block of flats: rows of windows, some lit, each with the room behind it hinted at. */
function paintHouse(context: Context, random: Random, x: number, top: number, wide: number, floors: number): void {
  const [cell, storey] = [22, 27];
  // Only whole columns get windows: a house 236 wide has ten and leaves the rest as wall. The body
  // itself runs to the bottom of the canvas whatever the number of floors.
  const columns = Math.floor(wide / cell);
  context.fillStyle = css([26, 30, 52]);
  context.fillRect(x, top, wide, height - top);
  context.fillStyle = 'rgb(255 255 255 / 0.05)';
  for (let floor = 0; floor <= floors; floor++) context.fillRect(x, top + floor * storey, wide, 1);
  context.fillRect(x, top, 3, height - top);
  for (let floor = 0; floor < floors; floor++) {
    for (let column = 0; column < columns; column++) {
      const [left, upper] = [x + 6 + column * cell, top + 9 + floor * storey];
      if (random() < 0.4) {
        const lamp = pick(random, lamps);
        // The glow goes down before its own pane, and windows painted later cover what spills onto
        // them.
        glow(context, left + 5, upper + 6, 19, lamp, 0.2);
        context.fillStyle = css(lamp, 0.82 + 0.18 * random());
        context.fillRect(left, upper, 11, 13);
        context.fillStyle = css([120, 60, 40], 0.5);
        // One draw decides what is in the window: three in ten have a strip at the side, two in
        // ten one along the top, one in ten a small block near the sill, and the rest are plain.
        const habit = random();
        if (habit < 0.3) context.fillRect(left, upper, 3, 13);
        else if (habit < 0.5) context.fillRect(left, upper, 11, 4);
        else if (habit < 0.6) context.fillRect(left + 3, upper + 8, 4, 5);
      } else {
        context.fillStyle = css([44, 54, 88]);
        context.fillRect(left, upper, 11, 13);
      }
      // The bar goes over lit and dark panes alike, so it has to come after both branches.
      context.fillStyle = css([18, 20, 38]);
      context.fillRect(left + 5, upper, 1, 13);
    }
  }
  context.fillStyle = css([18, 20, 38]);
  for (let mast = 0; mast < 2; mast++) {
    // Stays 14 pixels from either end, so the widest crossbar, 8 to the left and 9 to the right,
    // does not stick out past the roof.
    const at = x + 14 + random() * (wide - 28);
    context.fillRect(at, top - 24, 1.5, 24);
    context.fillRect(at - 8, top - 22, 17, 1.5);
    context.fillRect(at - 5, top - 17, 11, 1.5);
  }
}

export function paintFlats(context: Context, random: Random): void {
  sky(context, [
    [0, [14, 18, 58]],
    [0.45, [52, 46, 104]],
    [0.75, [150, 80, 112]],
    [1, [226, 134, 104]],
  ]);
  stars(context, random, 190, 300);
  glow(context, 190, 130, 120, [255, 250, 220], 0.45);
  context.fillStyle = '#fdf8dc';
  context.beginPath();
  // The crescent is one closed shape: the first arc follows the left side of the disc, the second
  // runs back against the clock along a disc of the same size, 13 to the right and 10 higher. Only
  // the sliver between them is filled.
  context.arc(190, 130, 26, 0.9, -1.9);
  context.arc(203, 120, 26, -2.35, 1.35, true);
  context.fill();
  context.fillStyle = 'rgb(54 42 88)';
  // A plain far row behind the lit houses. It shows in the gaps between them, which are 12 to 24
  // pixels wide.
  for (let house = 0; house < 16; house++) {
    const x = house * 70 - 20 * random();
    context.fillRect(x, 400 - 90 * random(), 44 + 30 * random(), height);
  }
  // Position, roof height, width and number of floors, in the order paintHouse takes them.
  const houses: [number, number, number, number][] = [
    [-12, 372, 236, 16],
    [236, 454, 178, 13],
    [436, 300, 128, 19],
    [586, 426, 252, 14],
    [862, 346, 190, 17],
  ];
  for (const [x, top, wide, floors] of houses) paintHouse(context, random, x, top, wide, floors);
  // Comes after the houses to cover their feet. The lamp posts below share its colour, so their
  // lower ends merge with the ground.
  land(context, '#0d0f22', (x) => 704 + 8 * noise(x / 90, 1, 2));
  for (const x of [80, 330, 570, 820]) {
    context.fillStyle = '#0d0f22';
    context.fillRect(x, 628, 3, 90);
    context.fillRect(x, 628, 20, 3);
    glow(context, x + 20, 634, 92, [255, 196, 110], 0.55);
    dot(context, x + 20, 633, 4, '#fff2cf');
  }
  vignette(context, 0.35);
}

export function paintWinter(context: Context, random: Random): void {
  sky(context, [
    [0, [12, 22, 62]],
    [0.5, [40, 74, 132]],
    [0.75, [120, 152, 196]],
  ]);
  stars(context, random, 330, 380);
  glow(context, 770, 130, 190, [226, 236, 255], 0.5);
  dot(context, 770, 130, 32, '#f4f6ff');
  // The gradient covers 260 pixels from the given height; below that the bottom colour simply goes
  // on.
  const snow = (top: string, bottom: string, from: number) => {
    const gradient = context.createLinearGradient(0, from, 0, from + 260);
    gradient.addColorStop(0, top);
    gradient.addColorStop(1, bottom);
    return gradient;
  };
  land(context, '#35578f', (x) => 400 - 70 * noise(x / 120, 4, 8) - 60 * noise(x / 330, 1, 8));
  land(context, snow('#8fb0de', '#5c80b8', 440), (x) => 470 - 60 * noise(x / 260, 2, 8));
  // Kept as a function because the cottages and the firs need the same slope to stand on.
  const hill = (x: number) => 560 - 74 * noise(x / 330 + 0.3, 3, 8);
  land(context, snow('#c6daf6', '#7e9fd2', 500), hill);
  for (const [x, size] of [
    [150, 1],
    [318, 0.8],
    [520, 1.1],
    [700, 0.86],
    [880, 1],
  ] as const) {
    // The foot is set 26 pixels below the crest, so the cottage stands on the slope and not on its
    // edge.
    paintCottage(context, x, hill(x) + 26, size);
  }
  snowyFirs(context, random, hill);
  // The nearest slope comes after the firs, so it hides the feet of those that reach down into it.
  land(context, snow('#dce9fc', '#8aa8d8', 680), (x) => 720 - 52 * noise(x / 300, 6, 8));
  for (let flake = 0; flake < 420; flake++) {
    dot(
      context,
      random() * width,
      random() * height,
      0.7 + 2.3 * random() ** 3,
      css([255, 255, 255], 0.35 + 0.6 * random()),
    );
  }
}

function paintCottage(context: Context, x: number, foot: number, size: number): void {
  const [wide, tall] = [74 * size, 40 * size];
  glow(context, x, foot - tall / 2, 116 * size, [255, 190, 90], 0.42);
  context.fillStyle = '#4a3226';
  context.fillRect(x - wide / 2, foot - tall, wide, tall);
  context.fillStyle = 'rgb(0 0 0 / 0.25)';
  for (let log = 0; log < 6; log++) context.fillRect(x - wide / 2, foot - tall + log * 7 * size, wide, 1.5);
  context.fillStyle = '#6a4a36';
  // The chimney goes before the roof, which then covers its lower end: at size 1 it reaches down
  // to 10 above the wall, while the roof there rises 15 to 23.
  context.fillRect(x + wide * 0.22, foot - tall - 44 * size, 9 * size, 34 * size);
  context.fillStyle = '#eef5ff';
  context.beginPath();
  context.moveTo(x - wide * 0.64, foot - tall + 5 * size);
  context.lineTo(x, foot - tall - 38 * size);
  context.lineTo(x + wide * 0.64, foot - tall + 5 * size);
  context.fill();
  for (const at of [-0.28, 0.06]) {
    context.fillStyle = '#ffd780';
    context.fillRect(x + wide * at, foot - tall * 0.72, 14 * size, 15 * size);
    context.fillStyle = '#6a4a36';
    context.fillRect(x + wide * at + 6.4 * size, foot - tall * 0.72, 1.4 * size, 15 * size);
    context.fillRect(x + wide * at, foot - tall * 0.72 + 6 * size, 14 * size, 1.4 * size);
  }
  for (let puff = 0; puff < 12; puff++) {
    // Puffs rise evenly but drift with the square of their age, so the smoke leaves the chimney
    // straight and bends to the right while it widens and fades.
    const at = puff / 12;
    const drift = x + wide * 0.28 + 60 * at * at * size;
    dot(
      context,
      drift,
      foot - tall - (50 + 120 * at) * size,
      (5 + 13 * at) * size,
      css([214, 224, 244], 0.2 * (1 - at)),
    );
  }
}

function snowyFirs(context: Context, random: Random, ground: (x: number) => number): void {
  for (let tree = 0; tree < 26; tree++) {
    const x = random() * width;
    const tall = 66 + 66 * random();
    const foot = ground(x) + 34 + 66 * random();
    for (let bough = 0; bough < 5; bough++) {
      const at = bough / 5;
      // Boughs go from the top down, each wider and overlapping the last. For a fir 100 tall their
      // tips are 100, 84, 68, 52 and 36 above the foot, and each hangs 30 down.
      const [top, half] = [foot - tall * (1 - at * 0.8), tall * (0.12 + 0.2 * at)];
      for (const [colour, lift] of [
        ['#1d3b52', 0],
        ['#e6f0ff', 0.42],
      ] as const) {
        context.fillStyle = colour;
        context.beginPath();
        context.moveTo(x, top);
        context.lineTo(x + half * (1 - lift), top + tall * 0.3 * (1 - lift));
        // The snow is drawn in less on the left than on the right, so it hangs over the dark bough
        // on one side and shows more of it on the other.
        context.lineTo(x - half * (1 - lift * 0.6), top + tall * 0.3 * (1 - lift));
        context.fill();
      }
    }
  }
}

/** Lights of a street behind a wet pane. */
export function paintRain(context: Context, random: Random): void {
  fillPixels(
    context,
    (x, y) => {
      const glimmer = noise(x / 240, y / 320, 81);
      return [mix(10, 40, glimmer) + y / 40, mix(14, 40, glimmer), mix(34, 66, glimmer)];
    },
    { coarse: 8 },
  );
  // Overlapping lights now add up and grow brighter. The mode stays on the context, so it has to
  // go back to source-over before the trails and drops.
  context.globalCompositeOperation = 'lighter';
  const tints: readonly Colour[] = [
    [255, 150, 50],
    [255, 70, 50],
    [255, 210, 120],
    [60, 190, 200],
    [90, 110, 255],
    [120, 230, 120],
  ];
  for (let light = 0; light < 70; light++) {
    const y = 190 + 430 * random() ** 0.8;
    const [x, radius, tint] = [random() * width, 14 + 44 * random(), pick(random, tints)];
    dot(context, x, y, radius, css(tint, 0.13 + 0.2 * random()));
    context.strokeStyle = css(tint, 0.16);
    context.lineWidth = 2;
    // Strokes the path that is current after dot, so the ring depends on dot leaving its circle
    // there.
    context.stroke();
  }
  context.globalCompositeOperation = 'source-over';
  for (let trail = 0; trail < 34; trail++) {
    const x = random() * width;
    const end = 120 + random() * 640;
    // The streak is 300 long and strongest at its lower end, where the drop that left it hangs.
    const gradient = context.createLinearGradient(0, end - 300, 0, end);
    gradient.addColorStop(0, 'rgb(200 216 236 / 0)');
    gradient.addColorStop(1, 'rgb(200 216 236 / 0.13)');
    context.fillStyle = gradient;
    context.fillRect(x - 2.5, end - 300, 5, 300);
    paintDrop(context, x, end, 5 + 3 * random());
  }
  for (let each = 0; each < 1500; each++) {
    // The fourth power makes fine spray: half the drops have a radius under about 1.1, and the
    // largest come near 5.8.
    paintDrop(context, random() * width, random() * height, 0.8 + 5 * random() ** 4);
  }
  vignette(context, 0.4);
}

/** A drop turns what is behind it upside down: light below, dark above. */
function paintDrop(context: Context, x: number, y: number, radius: number): void {
  // Gradients are fixed to canvas coordinates and not to the shape, so each drop needs its own.
  const gradient = context.createLinearGradient(0, y - radius, 0, y + radius);
  gradient.addColorStop(0, 'rgb(10 14 30 / 0.7)');
  gradient.addColorStop(1, 'rgb(214 206 196 / 0.75)');
  context.fillStyle = gradient;
  context.beginPath();
  context.ellipse(x, y, radius * 0.88, radius, 0, 0, 2 * Math.PI);
  context.fill();
  dot(context, x - radius * 0.3, y - radius * 0.35, radius * 0.2, 'rgb(255 255 255 / 0.85)');
}
