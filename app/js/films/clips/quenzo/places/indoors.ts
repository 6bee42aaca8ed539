/*
 * Builds and lights three indoor sets: a hotel room, a lift and a laboratory. In each, build lays
 * the fixed geometry into batches picked by key, light returns the colours for the moment, and
 * glow ends with drawAfterCast, after any see-through or shining parts of the set. What moves or
 * changes stays out of build: roomThings and labThings model such pieces around their own origin,
 * and draw and glow place them by name from the world state. Shared positions such as GORILLA,
 * HOOK and TUBE keep models, glows and geometry on the same spots.
 */
import type { Batches } from '#kits/films/textures.ts';
import { put } from '#kits/films/things/build.ts';
import { bed, lamp } from '#kits/films/things/furniture.ts';
import { telephone } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import type { CastPlace } from '../../kit/cast/stage.ts';
import { sheet } from '../../kit/pieces.ts';
import { drawAfterCast, drawGorilla } from '../after.ts';
import { gorilla } from '../cast.ts';
import type { World } from '../views/view.ts';

/**
 * Half the width, the z of the back and front walls, and the height. The room is 2.4 + 2.2 = 4.6
 * deep, and build writes that 4.6 as a plain number for the room behind the mirror, so a new BACK
 * or FRONT needs it changed too.
 */
const [HALF, BACK, FRONT, HIGH] = [2.3, -2.2, 2.4, 2.6];
/** Over the bed: from there one sees everything. */
export const GORILLA = [1.32, 1.4, -2.02] as const;
/**
 * The shelf's top lies at 1.385 + 0.015 = 1.4 and the photo reaches 0.07 below its middle, so at
 * 1.465 its lower edge about meets the board.
 */
export const POLAROID = [1.62, 1.465, -2.1] as const;
/** Where one stands before the mirror. */
export const MIRROR = [-1.55, BACK] as const;
/**
 * The helmet hangs turned by a quarter, with its half depth of 0.13 towards the wall: it reaches x
 * = -2.25 and stays clear of the wall at -2.3.
 */
export const HOOK = [-2.12, 1.6, -0.75] as const;

/**
 * lamp is a strength and a switch at once: at 0 neither the lamp's point light nor its glow is
 * added. Of sky, the window takes the first three numbers as its tint.
 */
const moods = {
  morning: { sun: [0.75, 0.66, 0.5], top: [0.62, 0.6, 0.62], lamp: 0, sky: [1, 0.92, 0.78, 1] },
  day: { sun: [0.6, 0.6, 0.56], top: [0.66, 0.66, 0.7], lamp: 0, sky: [0.86, 0.94, 1, 1] },
  evening: { sun: [0.46, 0.3, 0.26], top: [0.5, 0.42, 0.5], lamp: 1.1, sky: [0.9, 0.5, 0.42, 1] },
  night: { sun: [0.2, 0.22, 0.34], top: [0.36, 0.37, 0.52], lamp: 0.55, sky: [0.1, 0.13, 0.3, 1] },
} as const;

/** A costume that waits for its evening. */
function hanging(b: Builder, z: number, top: number, low: number, long: number): void {
  // This push holds for the whole costume, so all heights below count from 1.62. The top ends at
  // -0.42 and the lower part runs on from there by long: 0.38 puts the hem at 1.62 - 0.8 = 0.82,
  // and more than 1.2 would sink it into the floor.
  b.push(M4.translate(-2.02, 1.62, z), M4.rotY(0.25));
  b.at(0, 0.02, 0, () => b.box(0.36, 0.02, 0.02, 0xc8a878));
  b.prism(10, 0.13, 0.05, -0.42, 0.17, 0.045, 0, top, { capBottom: false });
  b.prism(14, 0.2, 0.07, -0.42 - long, 0.12, 0.05, -0.42, low, { capBottom: false });
  for (const side of [-1, 1]) {
    // The sleeve's frame is stacked on the costume's and must be popped before the other side, or
    // the second sleeve would hang from the first.
    b.push(M4.translate(0.17 * side, -0.02, 0), M4.rotZ(0.2 * side));
    b.prism(8, 0.03, 0.03, -0.42, 0.045, 0.04, 0, top, { capTop: false });
    b.pop();
  }
  b.pop();
}

function build(room: Batches): void {
  const walls = room.on('wallpaper');
  const wall = (from: readonly number[], across: readonly number[], up: readonly number[]) => {
    // Three cells to the metre, and at least one: the 0.35 strip beside the mirror gets
    // round(1.05) = 1. Without the lower bound, a strip under a sixth of a metre would round to
    // none.
    const [wide, high] = [V3.len(across), V3.len(up)];
    sheet(
      walls,
      from,
      across,
      up,
      [Math.max(1, Math.round(wide * 3)), Math.max(1, Math.round(high * 3))],
      [1, 1, 1, 0],
      [wide, high],
    );
  };
  // The order of the corners decides which way a wall faces: across × up points into the room. The
  // left wall therefore runs towards the back and the right one towards the front.
  wall([-HALF, 0, FRONT], [0, 0, BACK - FRONT], [0, HIGH, 0]);
  wall([HALF, 0, BACK], [0, 0, FRONT - BACK], [0, HIGH, 0]);
  // Around the mirror, behind which lies the same room once more.
  wall([-HALF, 0, BACK], [0.35, 0, 0], [0, HIGH, 0]);
  // Together with the strip before it, this leaves x from -1.95 to -1.15 open. The next two close
  // it below 0.3 and above 2.0, and what remains is the mirror, centred on MIRROR's -1.55.
  wall([-1.15, 0, BACK], [HALF + 1.15, 0, 0], [0, HIGH, 0]);
  wall([-1.95, 0, BACK], [0.8, 0, 0], [0, 0.3, 0]);
  wall([-1.95, 2.0, BACK], [0.8, 0, 0], [0, 0.6, 0]);
  // The room behind the mirror is real geometry, as deep as the first. Its own door stands at x =
  // -0.75 near the far wall, just where the true doorway has its middle, so the two views agree.
  wall([-3.4, 0, BACK], [0, 0, -4.6], [0, HIGH, 0]);
  wall([0.9, 0, BACK - 4.6], [0, 0, 4.6], [0, HIGH, 0]);
  wall([-3.4, 0, BACK - 4.6], [4.3, 0, 0], [0, HIGH, 0]);
  // Around the door.
  wall([HALF, 0, FRONT], [-2.6, 0, 0], [0, HIGH, 0]);
  // The doorway stays open from x = -1.2 to -0.3 and up to 2.05. The door leaf is 0.9 wide to fit
  // it, so the two must change together.
  wall([-1.2, 0, FRONT], [-1.1, 0, 0], [0, HIGH, 0]);
  wall([-0.3, 2.05, FRONT], [-0.9, 0, 0], [0, 0.55, 0]);
  const corridor = room.on('');
  const dim = [0.56, 0.44, 0.56, 0];
  sheet(corridor, [-2.2, 0, 4.9], [0, 0, -2.5], [0, HIGH, 0], [4, 4], dim);
  sheet(corridor, [1, 0, 2.45], [0, 0, 2.4], [0, HIGH, 0], [4, 4], dim);
  sheet(corridor, [1, 0, 4.85], [-3.2, 0, 0], [0, HIGH, 0], [5, 4], dim);
  for (const x of [-1.24, -0.26]) corridor.at(x, 1.04, FRONT, () => corridor.box(0.09, 2.08, 0.14, 0x6a4a36));
  corridor.at(-0.75, 2.1, FRONT, () => corridor.box(1.07, 0.1, 0.14, 0x6a4a36));
  const floor = room.on('carpet');
  // One carpet serves the corridor, the room and the room behind the mirror: from z = 4.9 over
  // 11.7 metres to -6.8. The ceiling spans the same stretch from the other end, which turns it to
  // face down.
  sheet(floor, [-3.4, 0, 4.9], [HALF + 3.4, 0, 0], [0, 0, BACK - 4.6 - 4.9], [20, 36], [1, 1, 1, 0], [5, 9]);
  const b = room.on('');
  sheet(b, [-3.4, HIGH, BACK - 4.6], [HALF + 3.4, 0, 0], [0, 0, 11.7], [12, 20], [0.86, 0.84, 0.88, 0]);
  for (const [x, y, w, h] of [
    [-1.95, 1.15, 0.05, 1.75],
    [-1.15, 1.15, 0.05, 1.75],
    [-1.55, 0.3, 0.85, 0.05],
    [-1.55, 2, 0.85, 0.05],
  ] as const)
    b.at(x, y, BACK + 0.01, () => b.box(w, h, 0.05, 0xd8b060));
  b.at(-0.75, 1.02, BACK - 4.55, () => b.box(0.9, 2.04, 0.06, 0x6a4a34));
  put(b, [1.35, -1.02], () => bed(b, { width: 1.5, depth: 2.05, colour: 0x7a5aa8 }));
  b.at(1.42, 1.385, -2.08, () => b.box(1.5, 0.03, 0.24, 0xb8885c));
  put(b, [2.02, -2.07, 0, 1.4], () => lamp(b, { height: 0.3 }), 0.9);
  // The desk under the window: everything that will fall out of his hands.
  b.at(-0.2, 0.72, -1.93, () => b.box(1.25, 0.04, 0.5, 0xb8885c));
  for (const x of [-0.76, 0.36]) b.at(x, 0.36, -1.93, () => b.box(0.05, 0.7, 0.45, 0x9a6c44));
  // The last number is the height of the desk's top: 0.72 plus half of its 0.04.
  put(b, [0.2, -1.95, -0.2, 0.74], () => telephone(b), 0.85);
  // A dark pane just before the wall. The bright window is drawn 0.004 in front of it and the
  // frame stands out further still; equal depths would make them flicker.
  sheet(b, [-0.7, 0.95, BACK + 0.012], [1.05, 0, 0], [0, 1.15, 0], [1, 1], [0.3, 0.3, 0.3, 1]);
  for (const x of [-0.72, -0.17, 0.37]) b.at(x, 1.52, BACK + 0.03, () => b.box(0.05, 1.2, 0.04, 0xf6f2ea));
  for (const y of [0.93, 2.1]) b.at(-0.17, y, BACK + 0.03, () => b.box(1.15, 0.05, 0.05, 0xf6f2ea));
  // The rack with everything that one can be.
  b.at(-2.05, 1.66, 0.15, () => b.box(0.03, 0.03, 1.7, 0x9aa0ac));
  for (const z of [-0.68, 0.98]) b.at(-2.05, 0.84, z, () => b.box(0.03, 1.66, 0.03, 0x9aa0ac));
  hanging(b, -0.35, 0xf48ab8, 0xf48ab8, 0.38);
  hanging(b, -0.02, 0x51192e, 0x2c1a28, 0.62);
  hanging(b, 0.32, 0x2a6a8a, 0x213659, 0.66);
  hanging(b, 0.68, 0x3a2a5a, 0x8a4ab0, 0.5);
  sheet(room.on('knights'), [HALF - 0.02, 1.05, 0.3], [0, 0, 0.72], [0, 1.0, 0], [2, 2]);
}

export const roomThings = {
  gorilla,
  // The hinge is at x = 0 and the leaf reaches to 0.9, so a plain turn about y opens it. Centred
  // on its origin, it would swing around its middle.
  door: (b: Builder) => {
    b.at(0.45, 1.02, 0, () => b.box(0.9, 2.04, 0.045, 0x7a5640));
    for (const y of [0.6, 1.5]) b.at(0.45, y, 0, () => b.box(0.62, 0.66, 0.056, 0x6a4a36));
    for (const side of [-1, 1])
      b.at(0.82, 1, 0.05 * side, () => b.ellipsoid(0.025, 0.025, 0.025, 10, 8, [0.86, 0.72, 0.36, -0.7]));
  },
  eyeBall: (b: Builder) => b.ellipsoid(0.0155, 0.018, 0.008, 12, 8, 0xffffff),
  pupil: (b: Builder) => b.ellipsoid(0.0075, 0.0095, 0.004, 10, 7, 0x14100c),
  // Slightly larger than the eyeball on all three axes, so around the same middle it covers the
  // ball.
  lid: (b: Builder) => b.ellipsoid(0.0175, 0.02, 0.0105, 12, 8, 0x9a7058),
  helmet: (b: Builder) => {
    b.ellipsoid(0.125, 0.15, 0.13, 18, 12, [0.75, 0.77, 0.8, -0.6]);
    b.at(0, 0.015, 0.115, () => b.box(0.16, 0.02, 0.03, 0x2a2a30));
    b.at(0, 0.15, -0.01, () => b.ellipsoid(0.012, 0.05, 0.11, 8, 8, 0xd02030));
  },
  photo: (b: Builder) => sheet(b, [-0.06, -0.07, 0], [0.12, 0, 0], [0, 0.14, 0], [1, 1], [1, 1, 1, 0.25]),
  window: (b: Builder) => sheet(b, [-0.69, 0.96, 0], [1.04, 0, 0], [0, 1.12, 0], [1, 1], [1, 1, 1, 1]),
} satisfies Record<string, (b: Builder) => unknown>;

export const hotelRoom: CastPlace<World> = {
  build,
  bloom: 0.4,
  isBare: ({ world }) => world.light?.backdrop === true,
  surface: (key) => (key ? {} : { spec: [0.2, 18] }),
  // A backdrop returns early with fog and without point lights, whatever the mood. Otherwise the
  // mood sets sun and ambient, with the light from below at 0.8 of that from above. The lamp's
  // point light has 1.5 times the mood's value, 1.65 in the evening, and any holo in the cast adds
  // a blue one that flickers between 0.3 and 0.5 with t.
  light({ world, t }) {
    const mood = moods[world.room?.mood ?? 'day'];
    if (world.light?.backdrop)
      return {
        sunDir: [0.2, -0.8, -0.55],
        sunColor: [0.5, 0.46, 0.56],
        ambTop: [0.7, 0.66, 0.8],
        ambBottom: [0.6, 0.54, 0.7],
        clear: [0.86, 0.8, 0.96],
        fogColor: [0.86, 0.8, 0.96],
        fogNear: 3,
        fogFar: 15,
      };
    return {
      sunDir: V3.norm([0.35, -0.72, 0.35]),
      sunColor: mood.sun,
      ambTop: mood.top,
      ambBottom: V3.mul(mood.top, 0.8),
      clear: [0.05, 0.05, 0.08],
      points: [
        ...(mood.lamp
          ? [{ pos: [2.0, 1.85, -1.8], color: [1, 0.76, 0.46], k: mood.lamp * 1.5, fall: 0.5, radius: 5 }]
          : []),
        ...(world.cast.some(({ holo }) => holo)
          ? [{ pos: [-1.5, 1.4, -0.1], color: [0.4, 0.8, 1], k: 0.4 + 0.1 * Math.sin(t * 17), fall: 0.8, radius: 3 }]
          : []),
      ],
    };
  },
  shadows: () => [[floorAt(0), 0.2]],
  draw({ world }, { draw, T }) {
    const state = world.room ?? { mood: 'day' };
    // The defaults describe the untouched room: door shut, photo on the shelf, helmet on its hook.
    // The photo goes only when polaroid is set to false, while the helmet stays until helmetTaken
    // is set.
    const { door = 0, polaroid = true, helmetTaken, gorillaLook = [0, 0], gorillaBlink = 0 } = state;
    draw('window', M4.translate(0, 0, BACK + 0.016), { glows: true, tint: moods[state.mood].sky.slice(0, 3) });
    draw('door', M4.chain(M4.translate(-1.2, 0, FRONT), M4.rotY(door)));
    if (!helmetTaken) draw('helmet', M4.chain(M4.translate(...HOOK), M4.rotY(1.57)), { spec: [0.6, 24] });
    drawGorilla({ draw }, M4.chain(M4.translate(...GORILLA), M4.rotY(0.12)), gorillaLook, gorillaBlink);
    if (polaroid)
      draw('photo', M4.chain(M4.translate(...POLAROID), M4.rotX(-0.22), M4.rotZ(-0.06)), {
        texture: T.get('polaroid'),
      });
  },
  glow(now, tools) {
    const { world } = now;
    const glint = world.room?.gorillaGlint ?? 0;
    // One spark for each eye, growing in size and strength with the glint. The offsets are added
    // along the room's axes and know nothing of the 0.12 turn that draw gives the gorilla, so a
    // new turn needs new offsets.
    if (glint > 0.01)
      for (const side of [-1, 1])
        tools.lights.glow(
          [GORILLA[0] + 0.025 * side + 0.02, GORILLA[1] + 0.285, GORILLA[2] + 0.09],
          0.13 * glint,
          [1, 0.95, 0.8],
          glint,
        );
    if (moods[world.room?.mood ?? 'day'].lamp && !world.light?.backdrop)
      tools.lights.glow([2.02, 1.68, -1.98], 0.7, [1, 0.75, 0.45], 0.6);
    drawAfterCast(now, tools);
  },
};

// ── The lift ──

export const lift: CastPlace<World> = {
  build(room) {
    const b = room.on('');
    const steel = [0.66, 0.68, 0.74, -0.5];
    sheet(b, [-1, 0, 1.2], [0, 0, -2.2], [0, 2.4, 0], [5, 6], steel);
    sheet(b, [1, 0, -1], [0, 0, 2.2], [0, 2.4, 0], [5, 6], steel);
    // Two leaves of 0.7 leave a gap of 0.02 in the middle and end at 0.71, where the side posts
    // begin. Leaves, posts and the beam above are all that closes this end; there is no wall
    // behind them.
    for (const side of [-1, 1]) b.at(side * 0.36, 1.1, -1, () => b.box(0.7, 2.2, 0.05, [0.74, 0.76, 0.82, -0.7]));
    b.at(0, 2.3, -1, () => b.box(2, 0.24, 0.06, 0x8a8e98));
    for (const side of [-1, 1]) b.at(side * 0.86, 1.1, -0.98, () => b.box(0.3, 2.2, 0.08, 0x8a8e98));
    sheet(room.on('carpet'), [-1, 0, 1.2], [2, 0, 0], [0, 0, -2.3], [6, 6], [1, 1, 1, 0], [2, 2]);
    sheet(b, [-1, 2.4, -1], [2, 0, 0], [0, 0, 2.2], [3, 3], [1, 0.98, 0.92, 0.8]);
    b.at(0.86, 1.28, -0.93, () => b.box(0.2, 0.5, 0.02, 0x24262e));
    // Two columns, filled from the bottom row up. Button 5 is the lit one: column 5 % 2 = 1, row
    // floor(5 / 2) = 2, so x = 0.89 and y = 1.29.
    for (let button = 0; button < 8; button++)
      b.at(0.83 + 0.06 * (button % 2), 1.14 + 0.075 * Math.floor(button / 2), -0.918, () =>
        b.prism(10, 0.02, 0.02, -0.004, 0.02, 0.02, 0.004, button === 5 ? [1, 0.7, 0.3, 1] : 0xd8dce4),
      );
    b.at(0.86, 1.46, -0.918, () => b.box(0.1, 0.05, 0.004, [1, 0.3, 0.2, 1]));
    sheet(room.on('lift'), [-0.985, 1.0, 0.3], [0, 0, -0.6], [0, 0.85, 0], [2, 2]);
  },
  bloom: 0.4,
  light: () => ({
    sunDir: [0.1, -0.9, -0.4],
    sunColor: [0.42, 0.4, 0.38],
    ambTop: [0.66, 0.64, 0.68],
    ambBottom: [0.46, 0.44, 0.5],
    clear: [0.2, 0.2, 0.24],
  }),
  shadows: () => [[floorAt(0), 0.25]],
  glow: drawAfterCast,
};

// ── The laboratory ──

export const TUBE = [0, 0, -1.6] as const;
/** Place of a jar by its number, from 0. */
export const jarAt = (index: number): [number, number, number] => [
  -3.15 + 0.7 * (index % 10),
  0.62 + 0.56 * Math.floor(index / 10),
  -4.35,
];
/**
 * jarAt fills rows of ten from the left: jar 23 is column 3 of row 2, at x = -1.05 and y = 1.74.
 * The boards follow the same step of 0.56 and their tops lie at about jarAt's heights, so both
 * must change together. Four boards hold forty jars; jarAt itself sets no limit, and 40 would
 * already land above the last board.
 */
export const lab: CastPlace<World> = {
  build(room) {
    const b = room.on('');
    sheet(b, [-5, 0, 4], [10, 0, 0], [0, 0, -8.8], [20, 18], [0.66, 0.64, 0.76, -0.3]);
    // Glass is seen before a dark wall only.
    sheet(b, [-5, 0, -4.8], [10, 0, 0], [0, 3.6, 0], [20, 8], [0.34, 0.3, 0.5, 0]);
    sheet(b, [-5, 0, 4], [0, 0, -8.8], [0, 3.6, 0], [16, 6], [0.76, 0.76, 0.82, 0]);
    sheet(b, [5, 0, -4.8], [0, 0, 8.8], [0, 3.6, 0], [16, 6], [0.76, 0.76, 0.82, 0]);
    for (let row = 0; row < 4; row++) {
      b.at(0, 0.6 + 0.56 * row, -4.4, () => b.box(7.2, 0.035, 0.46, 0xe4e8f4));
      b.at(0, 0.575 + 0.56 * row, -4.18, () => b.box(7.2, 0.012, 0.01, [0.8, 0.5, 1, 1]));
    }
    for (const x of [-3.6, 3.6]) b.at(x, 1.4, -4.4, () => b.box(0.06, 2.8, 0.5, 0xc8cce0));
    const photos = room.on('polaroid');
    // The photos belong to the fixed set, while the jars around them are see-through and so are
    // drawn later, in glow.
    for (let index = 0; index < 40; index++) {
      const [x, y, z] = jarAt(index);
      sheet(photos, [x - 0.085, y + 0.045, z], [0.17, 0, 0.02], [0, 0.2, -0.02], [1, 1], [1, 1, 1, 0.3]);
    }
    // Foot and cap of the tube. The foot ends at 0.2 and the cap begins at 2.3, which leaves
    // exactly the 2.1 that the glass is long.
    for (const [x, z] of [[TUBE[0], TUBE[2]]] as const)
      for (const y of [0, 2.3]) b.at(x, y, z, () => b.prism(20, 0.62, 0.62, 0, 0.56, 0.56, 0.2, 0x5a6078));
    b.at(-2.2, 0.5, -0.9, () => b.box(1.2, 1, 0.6, 0xd4d8e8));
    for (let light = 0; light < 10; light++)
      b.at(-2.65 + 0.1 * light, 1.005, -0.75, () =>
        b.box(
          0.05,
          0.01,
          0.05,
          [
            [1, 0.3, 0.5, 1],
            [0.3, 1, 0.7, 1],
            [1, 0.85, 0.3, 1],
          ][light % 3]!,
        ),
      );
  },
  bloom: 0.4,
  light: () => ({
    sunDir: V3.norm([0.3, -0.75, -0.55]),
    sunColor: [0.36, 0.34, 0.46],
    ambTop: [0.52, 0.5, 0.6],
    ambBottom: [0.4, 0.38, 0.48],
    clear: [0.2, 0.16, 0.3],
    points: [
      { pos: [0, 1.4, -1.2], color: [0.4, 1, 0.8], k: 1.2, fall: 0.5, radius: 4 },
      { pos: [-2, 2.6, -3.4], color: [0.9, 0.6, 1], k: 0.9, fall: 0.35, radius: 5 },
      { pos: [2, 2.6, -3.4], color: [0.9, 0.6, 1], k: 0.9, fall: 0.35, radius: 5 },
    ],
  }),
  shadows: () => [[floorAt(0), 0.22]],
  glow(now, tools) {
    const { world, t } = now;
    const { draw, lights, T } = tools;
    const level = world.tube?.level ?? 0;
    const [x, , z] = TUBE;
    // Through the glass of one jar one sees the next.
    const count = world.jars ?? 40;
    // A count above forty adds no jar. It puts one more photo 0.05 before that of jar 35, enlarged
    // by 1.4 to about the size of the others.
    if (count > 40)
      draw('photo', M4.chain(M4.translate(0.35, 2.42, -4.3), M4.scale(1.4)), { texture: T.get('polaroid') });
    for (let index = 0; index < Math.min(40, count); index++) {
      const [jx, jy, jz] = jarAt(index);
      draw('jar', M4.translate(jx, jy, jz), { blend: true, spec: [0.8, 30] });
    }
    if (level > 0) {
      // The liquid is modelled one metre high, so the scale is its height: level 1 fills it from
      // 0.2 to the cap at 2.3, with an alpha of 0.5.
      draw('liquid', M4.chain(M4.translate(x, 0.2, z), M4.scale(1, 2.1 * level, 1)), {
        blend: true,
        alpha: level / 2,
        glows: true,
      });
      for (let bubble = 0; bubble < 16; bubble++) {
        // The remainder sends each bubble back to the bottom once it is up, and bubble / 16
        // spreads their starts. At t = 1, bubble 8 stands at 0.31 + 0.5 = 0.81 of the way. At
        // level 1 they stay below 2.25, under the surface.
        const rise = (t * (0.25 + 0.02 * (bubble % 5)) + bubble / 16) % 1;
        const angle = bubble * 2.4 + Math.sin(t * 2 + bubble) * 0.4;
        lights.glow(
          [x + 0.42 * Math.cos(angle), 0.25 + 2 * level * rise, z + 0.42 * Math.sin(angle)],
          0.09,
          [0.7, 1, 0.9],
          0.7,
        );
      }
    }
    // Without a tube in the world the glass hangs 2.6 higher, clear of the foot. It is drawn after
    // the liquid and the bubbles because it lies around them and blends over them.
    draw('tube', M4.translate(x, 0.2 + 2.6 * (world.tube ? 0 : 1), z), { blend: true, alpha: 0.22, spec: [1, 30] });
    drawAfterCast(now, tools);
  },
};
export const labThings = {
  jar: (b: Builder) => {
    b.prism(12, 0.14, 0.12, 0.02, 0.14, 0.12, 0.3, [0.8, 0.95, 1, 0.25, 0.26], { capTop: false });
    b.prism(12, 0.11, 0.095, 0.3, 0.11, 0.095, 0.345, [0.95, 0.8, 0.4, 0.2, 1]);
  },
  tube: (b: Builder) =>
    b.prism(20, 0.54, 0.54, 0, 0.54, 0.54, 2.1, [0.8, 1, 0.95, 0.5], { capTop: false, capBottom: false }),
  liquid: (b: Builder) => b.prism(20, 0.52, 0.52, 0, 0.52, 0.52, 1, [0.12, 0.5, 0.42, 1], { capBottom: false }),
  stick: (b: Builder) => b.prism(6, 0.022, 0.022, -0.32, 0.022, 0.022, -0.06, [1, 1, 1, 1]),
} satisfies Record<string, (b: Builder) => unknown>;
