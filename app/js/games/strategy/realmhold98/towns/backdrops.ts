/*
 * Paints the scenery behind a town in two layers. The still layer holds sky, light, ridges,
 * ground, water, paths and plants; it is painted from back to front on a canvas of its own, once
 * for each faction, and then kept. The moving layer draws clouds, birds and the like straight onto
 * the caller's pen from a clock value and keeps no state. Both read the same table of colours and
 * share the W by HT pixel space. The scattered details rest on the noise helpers giving the same
 * number for the same arguments, or they would jump between frames.
 */
import { createSurface } from '#lib/canvas.ts';
import { clouds, speck } from '#lib/noise.ts';
import type { FactionId } from '../rules/types.ts';
import { faint, line, oval, type Pen, poly } from './brush.ts';
import { HT, LOOKS, W } from './layouts.ts';

interface Sky {
  /** From above to the horizon. */
  sky: readonly string[];
  /** Ridges, the farthest first: colour, height over the horizon, how rugged. */
  ridges: readonly (readonly [string, number, number])[];
  /**
   * The colour must be six hex digits, because two digits of opacity are appended to it for the
   * halo.
   */
  light: readonly [x: number, y: number, r: number, colour: string];
  cloud: string;
  /**
   * Earlier colours turn up more often, since the index comes from a squared number.
   */
  tufts: readonly string[];
}
/**
 * The ground, the ridges and the tufts are measured from this height. The bay, the streets, the
 * woods and the moving things use fixed heights, so they do not follow when it changes.
 */
const horizon = 176;

const skies: Readonly<Record<FactionId, Sky>> = {
  league: {
    sky: ['#4c88cc', '#90bce4', '#f4e4bc'],
    ridges: [
      ['#90a8c4', 62, 2],
      ['#88a878', 40, 1],
      ['#78a454', 20, 0.7],
    ],
    light: [652, 52, 24, '#fff4c0'],
    cloud: '#ffffff',
    tufts: ['#9cc460', '#5c8834', '#f0d060', '#f4f0ff'],
  },
  barrows: {
    sky: ['#28345c', '#5c7098', '#c8ccb8'],
    ridges: [
      ['#5c6c84', 46, 1],
      ['#5c7460', 34, 0.6],
      ['#6c845c', 18, 0.5],
    ],
    light: [166, 56, 26, '#f0f0e0'],
    cloud: '#b8c0d0',
    tufts: ['#a4b074', '#56683c', '#c8ccb0', '#8ca0c8'],
  },
  thicket: {
    sky: ['#3c8490', '#8cc4a0', '#f0f0b0'],
    ridges: [
      ['#6ca48c', 78, 2.6],
      ['#4c8c5c', 58, 3],
      ['#3c7840', 34, 3.4],
    ],
    light: [560, 60, 28, '#fff8c0'],
    cloud: '#e8fff0',
    tufts: ['#7cb84c', '#37682a', '#d84838', '#f0e070'],
  },
  forge: {
    sky: ['#34202c', '#80402c', '#f08c3c'],
    ridges: [
      ['#5c3438', 92, 4],
      ['#4a2e34', 62, 3],
      ['#4c4044', 26, 1.4],
    ],
    light: [600, 96, 20, '#ffc868'],
    cloud: '#6c5458',
    tufts: ['#8c8084', '#3c363c', '#f08030', '#a89ca0'],
  },
  tide: {
    sky: ['#2c88b4', '#80ccd4', '#f8e8c8'],
    ridges: [
      ['#88b8c4', 40, 1.6],
      ['#60a890', 18, 1],
    ],
    light: [180, 48, 26, '#fffbe0'],
    cloud: '#ffffff',
    tufts: ['#f4e4b4', '#b49860', '#e87868', '#5cac80'],
  },
  throne: {
    sky: ['#5c58a8', '#b0a0d4', '#fce0d8'],
    ridges: [
      ['#a8a0cc', 84, 3.6],
      ['#9098b8', 48, 1.6],
      ['#84a48c', 20, 0.7],
    ],
    light: [610, 62, 27, '#ffffff'],
    cloud: '#fff0fa',
    tufts: ['#a4c498', '#5c7c58', '#f0c8e0', '#ffffff'],
  },
};

/**
 * The outline stands between 0.35 and 1 times the given height as long as the noise stays within 0
 * and 1: a height of 62 gives 21.7 to 62 pixels. Ruggedness squeezes the noise sideways, so 2
 * doubles its frequency and 4 triples it.
 */
function ridge(pen: Pen, [colour, high, rugged]: readonly [string, number, number], seed: number): void {
  const top = (x: number) =>
    horizon - high * (0.35 + 0.65 * clouds(x * 0.006 * (1 + rugged * 0.5), seed, seed, { count: 3 }));
  const fill = pen.createLinearGradient(0, horizon - high, 0, horizon + 30);
  fill.addColorStop(0, colour);
  // Appending c0 leaves the foot about three quarters opaque, so what lies behind shines through
  // there. This works for six-digit hex colours.
  fill.addColorStop(1, `${colour}c0`);
  pen.fillStyle = fill;
  pen.beginPath();
  // The shape closes well under the horizon, where the ground painted later covers its straight
  // lower edge.
  pen.moveTo(0, horizon + 40);
  // The width divides by 4, so the last step lands exactly on the right edge.
  for (let x = 0; x <= W; x += 4) pen.lineTo(x, top(x));
  pen.lineTo(W, horizon + 40);
  pen.fill();
  pen.fillStyle = 'rgba(255,255,255,0.1)';
  // A larger y lies lower, so this brightens the slopes that fall to the right. Higher ridges get
  // deeper strips, about 8 pixels at a height of 62.
  for (let x = 0; x < W; x += 3) if (top(x + 6) > top(x)) pen.fillRect(x, top(x), 3, 3 + high * 0.08);
}

function paintBackdrop(faction: FactionId): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(W, HT);
  const { sky, ridges, light, tufts } = skies[faction];
  const look = LOOKS[faction];
  const fill = pen.createLinearGradient(0, 0, 0, horizon + 10);
  sky.forEach((colour, at) => {
    // Spreads the colours evenly, at 0, 0.5 and 1 for three of them. A single colour would divide
    // by zero, so a sky needs at least two.
    fill.addColorStop(at / (sky.length - 1), colour);
  });
  pen.fillStyle = fill;
  pen.fillRect(0, 0, W, HT);
  const [lx, ly, lr, lc] = light;
  // For a light of radius 24 the halo fades from 12 to 120 pixels. It ends in the same colour at
  // zero opacity, which keeps the hue to the edge.
  const halo = pen.createRadialGradient(lx, ly, lr * 0.5, lx, ly, lr * 5);
  halo.addColorStop(0, `${lc}b0`);
  halo.addColorStop(1, `${lc}00`);
  pen.fillStyle = halo;
  pen.fillRect(0, 0, W, horizon);
  oval(pen, lx, ly, lr, lr, lc, { rim: false });
  ridges.forEach((one, at) => {
    // The seed comes from the length of the faction's name, 6, 13 and 20 for league. Names of
    // equal length, such as league and throne, therefore share their noise and differ by height
    // and ruggedness.
    ridge(pen, one, at * 7 + faction.length);
  });
  // The ground, brighter where the light falls.
  const ground = pen.createLinearGradient(0, horizon, 0, HT);
  ground.addColorStop(0, look.ground[0]);
  ground.addColorStop(1, look.ground[1]);
  pen.fillStyle = ground;
  pen.fillRect(0, horizon + 6, W, HT);
  // Some 17,200 cells of 4 by 3 pixels each ask for noise, which is a reason to paint this once.
  // Noise moves faster down than across, so the patches come out wide and flat.
  for (let y = horizon + 8; y < HT; y += 3)
    for (let x = 0; x < W; x += 4) {
      const spot = clouds(x * 0.012, y * 0.03, faction.length, { count: 3 });
      if (spot > 0.56) pen.fillStyle = 'rgba(255,250,210,0.13)';
      else if (spot < 0.42) pen.fillStyle = 'rgba(20,30,20,0.12)';
      else continue;
      pen.fillRect(x, y, 4, 3);
    }
  // Water goes under the streets and tufts, so it has to be painted before them.
  if (faction === 'tide' || faction === 'forge') bay(pen, look.water, faction === 'forge');
  street(pen, look.path);
  for (let at = 0; at < 420; at++) {
    // The power of 0.8 pushes tufts towards the front: 0.5 becomes 0.574, which puts y near 333
    // instead of 314.
    const y = horizon + 12 + speck(at, 1, 9) ** 0.8 * (HT - horizon - 12);
    const x = speck(at, 2, 9) * W;
    // Tufts grow with nearness, from about 1.1 at y 188 to 3.4 at the lower edge.
    const size = 1 + (y - horizon) / 110;
    // With four colours the first covers numbers under 0.5 and the last those from about 0.87. The
    // index stays in the list as long as the number is below 1.
    pen.fillStyle = tufts[Math.floor(speck(at, 3, 9) ** 2 * tufts.length)]!;
    pen.fillRect(x, y, size, size * 1.6);
    pen.fillRect(x + size * 1.5, y + size * 0.6, size, size);
  }
  if (faction === 'thicket') woods(pen);
  return canvas;
}

/** Water, or what flows where iron is made. */
function bay(pen: Pen, colour: string, isHot: boolean): void {
  poly(
    pen,
    [
      [0, 188],
      [W, 188],
      [W, 204],
      [560, 210],
      [300, 202],
      [0, 212],
    ],
    colour,
    false,
  );
  pen.fillStyle = isHot ? '#ffc050' : 'rgba(240,255,255,0.7)';
  for (let at = 0; at < 60; at++) pen.fillRect(speck(at, 5, 3) * W, 190 + speck(at, 6, 3) * 14, 10, 1);
}
function street(pen: Pen, colour: string): void {
  const ways: readonly (readonly (readonly [number, number])[])[] = [
    [
      [392, 272],
      [400, 320],
      [428, 372],
      [420, 440],
    ],
    [
      [410, 300],
      [300, 292],
      [160, 300],
      [30, 296],
    ],
    [
      [412, 306],
      [540, 290],
      [680, 296],
      [790, 290],
    ],
    [
      [424, 366],
      [300, 356],
      [150, 362],
      [10, 372],
    ],
    [
      [430, 370],
      [560, 362],
      [700, 370],
      [800, 366],
    ],
  ];
  // The dark, wider pass runs over all ways before the coloured one. Drawn way by way, the edge of
  // one street would cut across another where they meet.
  for (const [extra, ink] of [
    [5, 'rgba(50,36,24,0.2)'],
    [0, colour],
  ] as const)
    ways.forEach((way, at) => {
      line(pen, way, ink, (at === 0 ? 26 : 13) + extra);
    });
  for (let at = 0; at < 130; at++) {
    // Each way has four points and so three stretches. As 5 and 3 share no factor, the pebbles
    // reach all 15 stretches; a way with fewer points would break the lookup.
    const [from, to] = [ways[at % 5]![at % 3]!, ways[at % 5]![(at % 3) + 1]!];
    const share = speck(at, 8, 4);
    pen.fillStyle = at % 2 ? 'rgba(255,255,255,0.25)' : 'rgba(60,40,30,0.22)';
    pen.fillRect(
      from[0] + (to[0] - from[0]) * share + speck(at, 9, 4) * 12 - 6,
      from[1] + (to[1] - from[1]) * share + speck(at, 7, 4) * 8 - 4,
      4,
      2,
    );
  }
}
function woods(pen: Pen): void {
  for (let at = 0; at < 46; at++) {
    // Steps of 18.3 are narrower than the 26 pixel crowns, so the trees overlap into a hedge. The
    // last two pass the right edge and start again at the left.
    const x = (at * 18.3) % W;
    const high = 40 + speck(at, 4, 2) * 34;
    const foot = 196 + speck(at, 5, 2) * 14;
    oval(pen, x, foot - high * 0.5, 13, high * 0.52, at % 3 ? '#3c7834' : '#4c8c3c', { rim: false });
    pen.fillStyle = 'rgba(200,240,140,0.2)';
    pen.fillRect(x - 7, foot - high * 0.8, 6, high * 0.4);
  }
}

/**
 * Callers share the kept canvas, so drawing on it would change the backdrop for everybody after.
 * Nothing is ever removed, and later changes to the colour tables do not reach a canvas already
 * painted.
 */
const kept = new Map<FactionId, HTMLCanvasElement>();
/** Sky, hills and ground of a people, painted once. */
export function backdrop(faction: FactionId): HTMLCanvasElement {
  let canvas = kept.get(faction);
  if (!canvas) kept.set(faction, (canvas = paintBackdrop(faction)));
  return canvas;
}

const birds = (pen: Pen, t: number, count: number, colour: string): void => {
  for (let at = 0; at < count; at++) {
    // The path is 80 pixels longer than the picture, so the jump back happens out of sight. For
    // the second bird at t 50: 990 wraps to 110 and gives x 70. A negative t would break the wrap.
    const x = ((t * (13 + at * 3) + at * 190) % (W + 80)) - 40;
    const y = 44 + at * 17 + Math.sin(t + at) * 8;
    const flap = Math.sin(t * 7 + at) * 4;
    line(
      pen,
      [
        [x - 6, y - flap],
        [x, y],
        [x + 6, y - flap],
      ],
      colour,
      1.6,
    );
  }
};
/** What lives in each sky, and over each ground. */
const lives: Readonly<Record<FactionId, (pen: Pen, t: number) => void>> = {
  league: (pen, t) => {
    const x = ((t * 7) % (W + 120)) - 60;
    const y = 74 + Math.sin(t * 0.4) * 9;
    oval(pen, x, y, 17, 20, '#d85040');
    oval(pen, x, y, 6, 20, '#f8e8c8', { rim: false });
    line(
      pen,
      [
        [x - 8, y + 17],
        [x - 4, y + 29],
      ],
      '#4a3020',
      1,
    );
    line(
      pen,
      [
        [x + 8, y + 17],
        [x + 4, y + 29],
      ],
      '#4a3020',
      1,
    );
    // The basket comes after the ropes and covers their lower ends.
    pen.fillStyle = '#8a5a30';
    pen.fillRect(x - 5, y + 28, 10, 7);
    birds(pen, t, 2, '#3c4c6c');
  },
  barrows: (pen, t) => {
    for (let at = 0; at < 4; at++)
      faint(pen, 0.2, () =>
        oval(pen, ((t * (5 + at) + at * 240) % (W + 300)) - 150, 206 + at * 16, 130, 9, '#e0e8f0', { rim: false }),
      );
    birds(pen, t, 3, '#20242c');
  },
  thicket: (pen, t) => {
    for (let at = 0; at < 18; at++) {
      // Adding W before the remainder keeps x from going negative when the sway pulls a light past
      // the left edge.
      const x = (speck(at, 1, 6) * W + Math.sin(t * 0.5 + at) * 26 + W) % W;
      const y = 190 + speck(at, 2, 6) * 230 + Math.cos(t * 0.7 + at) * 12;
      faint(pen, 0.45 + 0.45 * Math.sin(t * 2 + at * 2), () => oval(pen, x, y, 2, 2, '#f8ffa0', { rim: false }));
    }
    birds(pen, t, 1, '#2c4c34');
  },
  forge: (pen, t) => {
    for (let at = 0; at < 26; at++) {
      // Each spark has its own phase. It climbs from y 300 to 10 while it fades out, so its
      // restart at the bottom is not seen as a jump.
      const age = (t * 0.13 + speck(at, 1, 8)) % 1;
      const x = speck(at, 2, 8) * W + Math.sin(t + at) * 12;
      faint(pen, 1 - age, () => {
        pen.fillStyle = at % 3 ? '#ffa040' : '#ffe080';
        pen.fillRect(x, 300 - age * 290, 2, 2);
      });
    }
  },
  tide: (pen, t) => {
    // Sails from right to left, from x 860 to -80, and turns over outside the picture at both
    // ends.
    const x = W + 60 - ((t * 8) % (W + 140));
    poly(
      pen,
      [
        [x - 18, 186],
        [x + 18, 186],
        [x + 12, 194],
        [x - 12, 194],
      ],
      '#8a5a34',
    );
    poly(
      pen,
      [
        [x, 160],
        [x + 14, 184],
        [x, 184],
      ],
      '#fcf8ec',
    );
    poly(
      pen,
      [
        [x - 2, 164],
        [x - 13, 184],
        [x - 2, 184],
      ],
      '#e87868',
    );
    birds(pen, t, 3, '#f8fcff');
  },
  throne: (pen, t) => {
    for (let at = 0; at < 12; at++) {
      // Four falling speeds, 10 to 19, and a shifted start keep the petals from coming down in
      // rows.
      const y = (t * (10 + (at % 4) * 3) + at * 71) % HT;
      const x = speck(at, 3, 5) * W + Math.sin(t * 0.8 + at) * 22;
      pen.fillStyle = at % 2 ? '#fce8f4' : '#f4c8dc';
      pen.fillRect(x, y, 4, 2);
    }
    birds(pen, t, 2, '#6c5c94');
  },
};

/**
 * Draws over what is already there and clears nothing, so the backdrop has to be put down first.
 * Clouds come before the other moving things, which pass in front of them.
 */
export function moving(pen: Pen, faction: FactionId, t: number): void {
  const { cloud } = skies[faction];
  for (let at = 0; at < 5; at++) {
    const x = ((t * (2 + at * 0.7) + at * 211) % (W + 260)) - 130;
    const y = 26 + ((at * 37) % 76);
    faint(pen, 0.42, () => {
      for (const [dx, dy, rx, ry] of [
        [0, 0, 42, 9],
        [-18, -6, 20, 10],
        [12, -9, 24, 13],
        [34, -2, 20, 8],
      ] as const)
        oval(pen, x + dx, y + dy, rx, ry, cloud, { rim: false });
    });
  }
  lives[faction](pen, t);
}
