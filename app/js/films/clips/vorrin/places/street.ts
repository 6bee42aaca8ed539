/*
 * Makes the street at night, with a house whose three windows belong to the song, and with a tram,
 * a car and a traffic light that behave like sleepers. Houses and road stand still in batches or
 * ready-made things, while the drawing decides from the time who is lit, who breathes and who is
 * awake. One moment of the song wakes tram and car together: blanket, cap, mask and snores go, and
 * the breathing turns into jumping. What belongs to a vehicle is placed through the vehicle's own
 * matrix, so it moves along.
 */
import type { Batches } from '#kits/films/textures.ts';
import { block, cushion, put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { disc, stars } from '#kits/films/things/sky.ts';
import { street as buildStreet, house, lantern } from '#kits/films/things/street.ts';
import { car } from '#kits/films/things/vehicles.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { snores, wall } from '../../kit/places.ts';
import { dawnAt, signAt, townAt } from '../neon.ts';
import { song } from '../shots.ts';
import type { Place } from './place.ts';
import { sky } from './town.ts';

/** Fronts of the houses. */
const front = -5.4;
/**
 * The order matters: the index makes the name, `house0` and so on, and also picks the threshold in
 * `draw` at which the house lights up. A new neighbour needs a threshold there too, or it stays
 * dark.
 */
const neighbours = [
  { x: -13.4, floors: 4, colour: 0x8a7a9a, width: 8 },
  { x: -6.1, floors: 3, colour: 0xa88a78, width: 6.2 },
  { x: 7.2, floors: 3, colour: 0x7a8a9a, width: 7 },
  { x: 14.4, floors: 5, colour: 0x9a7a7a, width: 7 },
] as const;

/** Each of them with all its lights, and without any. */
const houses = Object.fromEntries(
  neighbours.flatMap(({ x, ...look }, at) =>
    [0, 0.85].map((lights) => [
      `house${at}${lights ? 'lit' : ''}`,
      (b: Builder) => put(b, [x, front], () => house(b, { ...look, lights, seed: at + 3 })),
    ]),
  ),
);

/** Our house: games in the cellar, somebody who would like to sleep, and above him the loft. */
function ours(room: Batches): void {
  const b = room.on('');
  // Half the width of the house and the height of its wall.
  const [half, top] = [2.95, 10.6];
  const brick = room.on('brick');
  // Full bands of brick, with holes left between them: the cellar from 1 to 1.7, the bedroom from
  // 4.1 to 5.7 and the loft from 7 to 9.7. `drawWindows` fills just these holes, so both must
  // change together.
  wall(brick, [-half, front], [half, front], 0, 1, 0xe8d0d8);
  wall(brick, [-half, front], [half, front], 1.7, 4.1, 0xe8d0d8);
  for (const side of [-1, 1]) {
    // Only the strips beside the window; for the right side both ends are chosen anew, so that
    // they still run from left to right.
    wall(brick, side < 0 ? [-half, front] : [2.5, front], side < 0 ? [-2.5, front] : [half, front], 1, 1.7, 0xe8d0d8);
    wall(
      brick,
      side < 0 ? [-half, front] : [0.75, front],
      side < 0 ? [-0.75, front] : [half, front],
      4.1,
      5.7,
      0xe8d0d8,
    );
    wall(brick, side < 0 ? [-half, front] : [2.4, front], side < 0 ? [-2.4, front] : [half, front], 7, 9.7, 0xe8d0d8);
  }
  wall(brick, [-half, front], [half, front], 5.7, 7, 0xe8d0d8);
  wall(brick, [-half, front], [half, front], 9.7, top, 0xe8d0d8);
  // Comes 0.3 out over the front, as the edge of a roof does.
  b.at(0, top, front - 1, () => b.box(half * 2 + 0.3, 0.3, 2.6, 0x5a3a3a, { base: true }));
  for (const y of [1.75, 6.35]) b.at(0, y, front + 0.04, () => b.box(half * 2 + 0.1, 0.16, 0.14, 0xc8b0a0));
  for (const [x, y, wide, high, bars] of [
    [0, 4.1, 1.5, 1.6, 2],
    [0, 7, 4.8, 2.7, 6],
  ] as const) {
    // One upright more than there are fields, so both edges of the window get one. `y` is the foot
    // of the window here, not its middle.
    for (let bar = 0; bar <= bars; bar++)
      b.at(x + (bar / bars - 0.5) * wide, y, front + 0.02, () => b.box(0.07, high, 0.09, 0x2a2a34, { base: true }));
    for (const edge of [0, 0.5, 1]) b.at(x, y + high * edge, front + 0.02, () => b.box(wide, 0.07, 0.09, 0x2a2a34));
  }
  for (let bar = 0; bar <= 6; bar++)
    b.at(-2.5 + (bar * 5) / 6, 1, front + 0.02, () => b.box(0.06, 0.7, 0.08, 0x2a2a34, { base: true }));
}

/**
 * These three are pairs of x and z; the height is added where they are used.
 */
export const tramAt = [-2.9, -0.9] as const;
export const carAt = [7.6, 1.5] as const;
export const lightAt = [-1.2, 3.7] as const;

/** It has a blanket of its own, made by somebody who likes trams. */
function quilt(b: Builder): void {
  const colours = [0xd8484a, 0xf0c050, 0x4a8ac8, 0xf4ece0, 0x5aa070, 0xe88aa8];
  const [long, wide, high] = [6.1, 2.5, 2.72];
  const [columns, rows] = [13, 12];
  // `u` goes along the tram and `v` across it. At `v` 0.5 the cloth lies on the roof at 2.72. From
  // a quarter of the way to each edge it begins to fall, and the hem ends near 0.85, waving by
  // 0.12.
  const point = (u: number, v: number) => {
    // Up one side, over the roof, and down the other one.
    const s = v * 2 - 1;
    const round = Math.sign(s) * Math.min(1, Math.abs(s) * 1.7) ** 0.8;
    const drop = Math.max(0, Math.abs(s) - 0.5) * 2;
    // Multiplied by `drop`, so the folds show only where the cloth hangs and the roof stays
    // smooth.
    const sag = 0.05 * Math.sin(u * 17 + v * 9) * drop;
    return [
      (u - 0.5) * long,
      high - drop * (1.75 + 0.12 * Math.sin(u * 23)) - 0.12 * Math.abs(round) ** 4,
      (round * wide) / 2 + sag,
    ];
  };
  for (let row = 0; row < rows; row++)
    for (let column = 0; column < columns; column++) {
      const [u0, u1, v0, v1] = [column / columns, (column + 1) / columns, row / rows, (row + 1) / rows];
      // Neighbours along a row differ by 5 and across rows by 3, and neither is a multiple of 6,
      // so two patches side by side have different colours. Column 4, row 1 gives 23 % 6 = 5, the
      // last one.
      b.quad(point(u0, v1), point(u1, v1), point(u1, v0), point(u0, v0), colours[(column * 5 + row * 3) % 6]!);
    }
}

function tram(b: Builder): void {
  block(b, 7.6, 0.5, 2.1, 0x3a3a44, 0.05);
  put(b, [0, 0, 0, 0.45], () => block(b, 7.7, 1.05, 2.25, 0xc8402c, 0.12));
  put(b, [0, 0, 0, 1.45], () => block(b, 7.5, 1.05, 2.2, 0xf4e4c0, 0.16));
  for (const side of [-1, 1]) {
    // The panes stand out of the side by about a hundredth, enough to be seen before the
    // cream-coloured body.
    for (let pane = 0; pane < 6; pane++)
      b.at(-2.9 + pane * 1.16, 1.98, side * 1.105, () => b.box(0.92, 0.7, 0.02, 0x2a3448));
    b.at(side * 3.76, 2, 0, () => b.box(0.02, 0.72, 1.8, 0x2a3448));
    for (const x of [-2.4, 2.4]) {
      // The prism stands upright by nature and is tipped to become a wheel.
      b.push(M4.translate(x, 0.32, side * 0.9), M4.rotX(Math.PI / 2));
      b.prism(18, 0.34, 0.34, -0.08, 0.34, 0.34, 0.08, 0x5a5a64);
      b.pop();
    }
  }
}

/** The front of the tram is a face. */
const eye = (isOpen: boolean) => (b: Builder) => {
  // Flat along x, since the tram looks that way.
  b.ellipsoid(0.05, 0.19, 0.19, 14, 10, isOpen ? [1, 0.95, 0.7, 1] : 0xe8d8b0);
  // The lid is a little thicker and sits further forward than the eye, so it covers it. It is also
  // set higher, which leaves a narrow rim of the eye below.
  if (!isOpen) b.at(0.012, 0.02, 0, () => b.ellipsoid(0.055, 0.18, 0.195, 14, 10, 0xa83424));
};

export const street: Place = {
  floor: -0.12,
  bloom: 0.7,
  build(room: Batches) {
    const b = room.on('');
    buildStreet(b, { length: 44, width: 6.4, asphalt: 0x4a4c5a });
    // The rails lie 0.6 to either side of -0.9, the z in `tramAt`. Whoever moves the tram must
    // move them too.
    for (const z of [-1.5, -0.3])
      for (const x of [0]) b.at(x, -0.1, z, () => b.box(44, 0.02, 0.06, [0.6, 0.62, 0.68, -0.5]));
    ours(room);
    // Two of the lamps in `light` hang by these lanterns and repeat their x; keep them together.
    put(b, [-3.6, -4.3], () => lantern(b, 3.4, true));
    put(b, [6.3, -4.3], () => lantern(b, 3.4, true));
  },
  things: {
    nightSky: sky(false),
    daySky: sky(true),
    stars: (b) => stars(b, 4, 160, 60),
    moon: (b) => disc(b, 'night', 2.2, 55),
    ...houses,
    quilt,
    tram,
    eyeOpen: eye(true),
    eyeShut: eye(false),
    cap: (b) => {
      turned(
        b,
        [
          [0.42, 0],
          [0.43, 0.12],
          [0.36, 0.2],
        ],
        0xf4f4f8,
        18,
      );
      K_tail(b);
    },
    car: (b) => car(b, { colour: 0x4a7ab0 }),
    // Whoever sleeps under a lantern wears one.
    mask: (b) => {
      // Both halves and the lashes are made in a frame laid back by 0.92 radians. The band below
      // is drawn after the `pop`, in the car's own space.
      b.push(M4.translate(0, 1.17, 0.7), M4.rotX(-0.92));
      for (const side of [-1, 1]) {
        b.at(side * 0.33, 0, 0, () => b.ellipsoid(0.36, 0.19, 0.05, 18, 8, 0xe86a9a));
        for (let lash = -2; lash <= 2; lash++)
          b.at(side * 0.33 + lash * 0.075, -0.03 - 0.012 * (4 - lash * lash), 0.052, () =>
            b.box(0.014, 0.07, 0.012, 0x24202c),
          );
      }
      b.pop();
      rod(
        b,
        [
          [-0.66, 1.18, 0.62],
          [-0.76, 1.16, -0.3],
          [0, 1.2, -1.4],
          [0.76, 1.16, -0.3],
          [0.66, 1.18, 0.62],
        ],
        0.022,
        0xf4a8c4,
      );
    },
    lidded: (b) => block(b, 0.5, 0.1, 0.3, 0x24282a, 0.02),
    head: trafficHead,
    // A little longer than the 2 at which the head is put on, so no gap opens when the head leans
    // back.
    post: (b) =>
      rod(
        b,
        [
          [0, 0, 0],
          [0, 2.05, 0],
        ],
        0.05,
        0x50565a,
      ),
    mouth: (b) => {
      b.ellipsoid(0.15, 0.15, 0.05, 18, 10, [1, 0.72, 0.1, 1]);
      b.at(0, 0, 0.035, () => b.ellipsoid(0.1, 0.11, 0.03, 16, 9, [0.3, 0.08, 0.02, 1]));
    },
    plate: (b) => sheet(b, 1, 1, 0xffffff, -0.5),
    cushion: (b) => cushion(b, 0.4, 0.1, 0.3, 0xffffff),
  },
  light({ t }) {
    // Dawn adds most to the red, less to the green and nothing to the blue, so the cold night
    // light turns warm.
    const dawn = dawnAt(t);
    return {
      sunDir: [0.35, -0.7, -0.62],
      sunColor: [0.42 + 0.4 * dawn, 0.48 + 0.16 * dawn, 0.72],
      ambTop: [0.3 + 0.2 * dawn, 0.32 + 0.1 * dawn, 0.5],
      ambBottom: [0.2, 0.19, 0.28],
      points: [
        { pos: [-3.6, 3, -4], color: [1, 0.76, 0.42], k: 1.5, fall: 0.22 },
        { pos: [6.3, 3, -4], color: [1, 0.76, 0.42], k: 1.3, fall: 0.22 },
        { pos: [0, 1.2, front + 0.9], color: [1, 0.3, 0.75], k: 1.2, fall: 0.5 },
        { pos: [0, 8.4, front + 1], color: [1, 0.6, 0.5], k: 1.1, fall: 0.35 },
        { pos: [-0.4, 2, 4.6], color: [0.9, 0.8, 0.8], k: 0.6, fall: 0.6 },
      ],
      fogColor: [0.1, 0.11, 0.22],
      fogNear: 18,
      fogFar: 60,
      clear: [0.04, 0.05, 0.12],
    };
  },
  draw({ t, shot, beat }, tools) {
    const { draw, T, fx } = tools;
    const dawn = dawnAt(t);
    const far = M4.translate(0, 2, -4);
    draw('nightSky', far, { glows: true, noFog: true });
    // The day is laid over the night by its share, so the night sky must be drawn first. Stars and
    // moon go as soon as dawn begins.
    if (dawn > 0) draw('daySky', far, { glows: true, noFog: true, blend: true, alpha: dawn });
    else {
      draw('stars', null, { glows: true, noFog: true });
      draw('moon', null, { noFog: true, glows: true });
    }
    const awake = townAt(t) * neighbours.length;
    // The thresholds let the houses light up one after another: the second, the third, the first,
    // the fourth. With `townAt` at 0.25, `awake` is 1, and the second and third are lit.
    for (const at of neighbours.keys()) draw(`house${at}${awake > [1.2, 0.4, 0.8, 1.7][at]! ? 'lit' : ''}`);
    drawWindows(t, draw, T);
    const wakes = t > song.timeOf(83 * 4);
    // Between 0 and 1, with one breath in about 4.2 seconds.
    const breath = 0.5 + 0.5 * Math.sin(t * 1.5);
    // The tram breathes under its blanket, and throws it off when the time has come.
    const jump = wakes ? 0.16 * song.punch(t) : 0;
    // Eyes, quilt and cap are chained to this matrix, so they jump and rock with the tram.
    const tramPlace = M4.chain(
      M4.translate(tramAt[0], -0.1 + jump, tramAt[1]),
      M4.rotY(0),
      M4.rotZ(wakes ? 0.03 * Math.sin(beat * Math.PI) : 0),
    );
    draw('tram', tramPlace, { spec: [0.3, 20] });
    for (const z of [-0.62, 0.62])
      draw(wakes ? 'eyeOpen' : 'eyeShut', M4.chain(tramPlace, M4.translate(3.87, 0.98, z)));
    if (!wakes) {
      // Set back by 0.75, the quilt leaves the face free. It swells from the tram's foot, by at
      // most 3.5 per cent upwards and 2 per cent sideways.
      draw('quilt', M4.chain(tramPlace, M4.translate(-0.75, 0, 0), M4.scale(1, 1 + 0.035 * breath, 1 + 0.02 * breath)));
      draw('cap', M4.chain(tramPlace, M4.translate(3.15, 2.48, 0), M4.rotZ(-0.2)));
    }
    const twitch = shot.cam === 'quilt' ? 0.03 * song.punch(t) : 0;
    // Only the height is stretched, and from the ground, so the wheels stay on the road. The mask
    // takes the same matrix and breathes along.
    const carPlace = M4.chain(
      M4.translate(carAt[0], -0.12, carAt[1]),
      M4.rotY(-Math.PI / 2),
      M4.scale(1, wakes ? 1 + 0.1 * song.punch(t) : 1 + 0.05 * breath + twitch, 1),
    );
    draw('car', carPlace, { spec: [0.5, 20] });
    if (!wakes) {
      draw('mask', carPlace);
      fx.smoke([carAt[0] - 2.2, 0.2, carAt[1] + 0.3], 0.28, {
        colour: [0.62, 0.66, 0.8],
        dense: 0.45,
        height: 3,
        puffs: 7,
      });
      snores(tools, t, [carAt[0] - 1.5, 1, carAt[1] + 0.4], 'ХР-Р', 0.62);
      // The 1.1 seconds put the tram's snores out of step with the car's.
      snores(tools, t + 1.1, [tramAt[0] + 3.6, 2.7, tramAt[1]], 'ПШШ', 0.8);
    }
    yawn(t, draw);
  },
};

/** What shines through the windows of our house. */
function drawWindows(
  t: number,
  draw: Parameters<NonNullable<Place['draw']>>[1]['draw'],
  T: Parameters<NonNullable<Place['draw']>>[1]['T'],
): void {
  // The panes hang 0.06 behind the bricks and are a little larger than the holes, so the wall
  // hides their edges. Without a texture nothing is spread in, and the pane is a plain field of
  // its colour.
  const pane = (x: number, y: number, w: number, h: number, colour: readonly number[], texture?: string) =>
    draw('plate', M4.chain(M4.translate(x, y, front - 0.06), M4.scale(w, h, 1)), {
      glows: true,
      tint: colour,
      ...(texture && { texture: T.get(texture), additive: true }),
    });
  const k = song.punch(t);
  const { no, sleep } = signAt(t);
  pane(0, 1.35, 5, 0.72, [0.55 + 0.35 * k, 0.16, 0.5 + 0.2 * k]);
  // The bedroom is almost dark until its time in the song, then somebody has put on the light.
  pane(0, 4.9, 1.52, 1.62, t > song.timeOf(50 * 4) ? [0.8, 0.6, 0.34] : [0.07, 0.08, 0.15]);
  pane(0, 8.35, 4.82, 2.72, [0.42, 0.2 + 0.06 * k, 0.3]);
  for (const [word, x, wide, bright] of [
    ['НЕ', -1.3, 1.5, no],
    ['СПИ', 0.85, 2.2, sleep],
  ] as const)
    if (bright > 0)
      draw('plate', M4.chain(M4.translate(x, 8.7, front - 0.03), M4.scale(wide, 1.1, 1)), {
        texture: T.get(`neon:${word}`),
        additive: true,
        glows: true,
        tint: [bright, bright, bright],
      });
}

const lamps = { red: 0.72, yellow: 0.44, green: 0.16 };
function trafficHead(b: Builder): void {
  block(b, 0.42, 1, 0.26, 0x2a3034, 0.05);
  // Yellow is left out because the mouth is drawn in its place by `yawn`.
  for (const [y, colour] of [
    [lamps.red, [0.34, 0.08, 0.07, 0]],
    [lamps.green, [0.08, 0.26, 0.16, 0]],
  ] as const) {
    b.at(0, y + 0.06, 0.14, () => b.ellipsoid(0.12, 0.12, 0.03, 16, 9, colour));
    b.at(0, y + 0.17, 0.19, () => b.box(0.3, 0.02, 0.14, 0x1c2022));
  }
}

/** Its yellow lamp opens slowly, as a mouth does; the whole of it leans back. */
function yawn(t: number, draw: Parameters<NonNullable<Place['draw']>>[1]['draw']): void {
  // Starts 0.2 seconds before its beat and comes again every six seconds: four of yawning, widest
  // at 2, and two of rest. Earlier than that the remainder is not above zero, and the mouth stays
  // shut.
  const since = (t - song.timeOf(16) + 0.2) % 6;
  const wide = since > 0 && since < 4 ? Math.sin((Math.PI * since) / 4) ** 1.5 : 0;
  const [x, z] = lightAt;
  draw('post', M4.translate(x, 0, z));
  // It leans and stretches about its foot at height 2, on top of the post.
  const head = M4.chain(
    M4.translate(x, 2, z),
    M4.rotX(-0.3 * wide),
    M4.rotZ(0.05 * Math.sin(t * 1.3)),
    M4.scale(1, 1 + 0.18 * wide, 1),
  );
  draw('head', head);
  // Chained to the head, so it leans along. Shut, it is a dim slit of 0.12 of its height; wide
  // open it grows to 1.37 and shines fully.
  draw(
    'mouth',
    M4.chain(head, M4.translate(0, lamps.yellow + 0.04, 0.14), M4.scale(0.85 + 0.25 * wide, 0.12 + 1.25 * wide, 1)),
    { glows: true, tint: [0.5 + 0.5 * wide, 0.5 + 0.5 * wide, 0.5 + 0.5 * wide] },
  );
}

/** The tail of the night cap, with its ball. */
function K_tail(b: Builder): void {
  // Starts at 0.36, the radius of the cap's upper edge, so the two join without a step, then bends
  // over to one side, where the ball hides its end.
  rod(
    b,
    [
      [0, 0.15, 0],
      [0.1, 0.62, 0.05],
      [0.42, 0.72, 0.12],
      [0.62, 0.42, 0.18],
    ],
    0.36,
    0x5a7ac8,
    0.05,
    14,
  );
  b.at(0.64, 0.34, 0.19, () => b.ellipsoid(0.12, 0.12, 0.12, 12, 8, 0xffffff));
}
