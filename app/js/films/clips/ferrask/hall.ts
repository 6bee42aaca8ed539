/*
 * Builds a school hall with a stage in it, and lights and moves it for each frame. build puts the
 * fixed pieces into batches by name, and surface answers for some of those names. What moves, such
 * as cymbals, clock hands, lever and sticks, is drawn separately from the time. light, surface,
 * draw and glow all read powerAt, so they agree on when the current is off. The stage floor is y 0
 * with its edge at z 0.4; the hall floor lies at FLOOR, and the hall runs towards +z.
 */
import type { Batches } from '#kits/films/textures.ts';
import { put } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import type { CastPlace } from '../kit/cast/stage.ts';
import { buildCrowd, type CrowdRow, drawCrowd } from '../kit/crowd.ts';
import { sheet, stripe, strut } from '../kit/pieces.ts';
import { type Drummer, isDark, KIT, MIC, powerAt, RISER, SEAT, SINGER, stickPlace } from './band.ts';
import { BLAZER, UNI_WHITE } from './makers.ts';
import { PANEL, WALL } from './panel.ts';
import { FLOOR } from './people.ts';
import { bar, DARK, music, song } from './shots.ts';
import type { World } from './views/view.ts';

// ── Stage and gear ──

export function tiles(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  nx: number,
  nz: number,
  y: number,
  colA: Colour,
  colB: Colour,
): void {
  // From x 0 to 4 with nx 2 a tile is 2 wide; tile (0, 0) gets colB and its neighbour (1, 0) colA.
  // The tiles face up only as long as x0 < x1 and z0 < z1.
  const [w, d] = [(x1 - x0) / nx, (z1 - z0) / nz];
  for (let i = 0; i < nx; i++)
    for (let j = 0; j < nz; j++) {
      const [x, z] = [x0 + i * w, z0 + j * d];
      b.quad([x, y, z + d], [x + w, y, z + d], [x + w, y, z], [x, y, z], (i + j) % 2 ? colA : colB);
    }
}

export function curtain(
  b: Builder,
  x0: number,
  x1: number,
  z: number,
  y0: number,
  y1: number,
  folds: number,
  col: number,
): void {
  const wide = (x1 - x0) / folds;
  // The left valley of a fold is a little darker than its crest and the right one much darker, so
  // the cloth looks deep though a fold stands out by just 0.09.
  const tones = [shade(col, 0.85), col, shade(col, 0.62)];
  for (let fold = 0; fold < folds; fold++) {
    const x = x0 + fold * wide;
    const crest = z + 0.09;
    b.quad(
      [x, y0, z],
      [x + wide / 2, y0, crest],
      [x + wide / 2, y1, crest],
      [x, y1, z],
      [tones[0]!, col, col, tones[0]!],
    );
    b.quad(
      [x + wide / 2, y0, crest],
      [x + wide, y0, z],
      [x + wide, y1, z],
      [x + wide / 2, y1, crest],
      [col, tones[2]!, tones[2]!, col],
    );
  }
}

export function amp(b: Builder, x: number, z: number, ry: number): void {
  // The front looks to +z before the turn by ry. The body ends at 0.135, the panels at 0.139 and
  // the knobs at 0.144, so no two faces share a plane and flicker.
  b.push(M4.translate(x, 0, z), M4.rotY(ry));
  b.at(0, 0.21, 0, () => b.box(0.52, 0.42, 0.27, 0x26262a));
  b.at(0, 0.18, 0.137, () => b.box(0.46, 0.3, 0.004, 0x141416));
  b.at(0, 0.38, 0.137, () => b.box(0.46, 0.05, 0.004, 0x3a3a3e));
  for (let k = 0; k < 5; k++) b.at(-0.16 + 0.08 * k, 0.38, 0.141, () => b.box(0.014, 0.014, 0.006, 0xd8d8d0));
  b.pop();
}

function micStand(b: Builder): void {
  const base = [0.0, 0, SINGER[1] + 0.52] as const;
  b.at(...base, () => {
    for (const yaw of [0, 2.1, 4.2]) {
      b.push(M4.translate(0, 0.05, 0), M4.rotY(yaw), M4.rotZ(-1.1));
      b.at(0, 0.12, 0, () => b.box(0.012, 0.24, 0.012, 0x18181a));
      b.pop();
    }
    b.prism(8, 0.012, 0.012, 0.1, 0.012, 0.012, 0.97, 0x1e1e20);
  });
  // The boom joins the top of the pole at 0.97 to MIC, so moving MIC takes the boom along.
  strut(b, [base[0], 0.97, base[2]], MIC, 0.014, 0x1e1e20);
  // MIC is the point between the grip and the head. The turn leans the head up and towards -z,
  // back from the pole to the singer.
  b.push(M4.translate(...MIC), M4.rotX(-0.95));
  b.prism(8, 0.014, 0.014, -0.13, 0.018, 0.018, 0, 0x2a2a2e);
  b.at(0, 0.028, 0, () => b.ellipsoid(0.026, 0.03, 0.026, 10, 6, 0xb8bcc4));
  b.pop();
}

function musicStand(b: Builder, page: Builder): void {
  b.push(M4.translate(-0.62, 0, -1.02), M4.rotY(0.55));
  for (const yaw of [0, 2.1, 4.2]) {
    b.push(M4.translate(0, 0.04, 0), M4.rotY(yaw), M4.rotZ(-1.15));
    b.at(0, 0.11, 0, () => b.box(0.01, 0.22, 0.01, 0x18181a));
    b.pop();
  }
  b.at(0, 0.5, 0, () => b.box(0.014, 0.95, 0.014, 0x1e1e20));
  b.push(M4.translate(0, 1.02, 0.02), M4.rotX(-0.95));
  b.box(0.46, 0.3, 0.012, 0x1a1a1c);
  b.at(0, 0, 0.008, () => b.box(0.38, 0.26, 0.004, [0.96, 0.96, 0.94, 0.3]));
  b.pop();
  b.pop();
  // The same chain of turns as for the desk above; change both together, or the page leaves its
  // stand. It lies at 0.0115, just before the paper block, which ends at 0.010.
  page.push(M4.translate(-0.62, 0, -1.02), M4.rotY(0.55), M4.translate(0, 1.02, 0.02), M4.rotX(-0.95));
  sheet(page, [-0.19, -0.13, 0.0115], [0.38, 0, 0], [0, 0.26, 0], [1, 1], [0.8, 0.8, 0.78, 0.2]);
  page.pop();
}

export function drum(
  b: Builder,
  x: number,
  y: number,
  z: number,
  r: number,
  h: number,
  tiltX: number,
  tiltZ: number,
  shell: number,
): void {
  b.push(M4.translate(x, y, z), M4.rotX(tiltX), M4.rotZ(tiltZ));
  // y is the middle of the shell, which runs half of h up and half down before the tilt. The upper
  // cap is left out because the disc covers it.
  b.prism(16, r, r, -h / 2, r, r, h / 2, shell, { capTop: false });
  b.disc(0.98 * r, 16, 0xd6d2c6, h / 2 + 0.002);
  // The hoops are 3 percent wider than the shell and reach 0.006 past its ends, so the upper one
  // stands slightly above the skin.
  for (const [low, high] of [
    [h / 2 - 0.018, h / 2 + 0.006],
    [-h / 2 - 0.006, -h / 2 + 0.018],
  ] as const)
    b.prism(16, 1.03 * r, 1.03 * r, low, 1.03 * r, 1.03 * r, high, 0xc8c8cc, { capTop: false, capBottom: false });
  b.pop();
}

const SHELL = 0xd84a78;
function drums(b: Builder): void {
  const top = (name: keyof typeof KIT, r: number, h: number, tiltX = 0, tiltZ = 0) => {
    // KIT gives the height of the skin that is struck, while drum wants the middle. The snare with
    // its height of 0.15 therefore goes 0.075 lower.
    const [x, y, z] = KIT[name];
    drum(b, x, y - h / 2, z, r, h, tiltX, tiltZ, SHELL);
  };
  top('snare', 0.17, 0.15, 0.1);
  top('highTom', 0.15, 0.2, -0.3);
  // The second high tom has no place in KIT, so it is set from the seat and given directly by its
  // middle.
  drum(b, SEAT[0] - 0.2, RISER + 0.73, SEAT[1] + 0.64, 0.16, 0.22, -0.3, 0, SHELL);
  top('tom', 0.21, 0.4);
  // The large one lies, with the band's name where everybody looks.
  b.push(M4.translate(SEAT[0], RISER + 0.3, SEAT[1] + 0.78), M4.rotX(Math.PI / 2));
  b.prism(20, 0.29, 0.29, -0.2, 0.29, 0.29, 0.2, SHELL, { topColor: 0xf4f0e4 });
  b.prism(20, 0.3, 0.3, 0.17, 0.3, 0.3, 0.206, 0xc8c8cc, { capTop: false, capBottom: false });
  // After the quarter turn local +y looks into the hall and local +z points down, so the ovals at
  // z 0.13 are the lowest. Those inside the white one reach further out than it, 0.212 and more
  // against 0.208, or it would hide them.
  for (const side of [-1, 1]) b.at(0.1 * side, 0.203, 0.13, () => b.ellipsoid(0.05, 0.006, 0.05, 12, 4, 0x1c1a20));
  b.at(0, 0.203, -0.01, () => b.ellipsoid(0.13, 0.005, 0.12, 16, 4, 0xffffff));
  for (const side of [-1, 1]) b.at(0.05 * side, 0.208, 0, () => b.ellipsoid(0.028, 0.004, 0.034, 12, 4, 0x1c1a20));
  b.at(0, 0.209, -0.05, () => b.ellipsoid(0.016, 0.004, 0.011, 8, 4, 0x1c1a20));
  b.pop();
  for (const name of ['hat', 'ride', 'crash'] as const) {
    const [x, y, z] = KIT[name];
    // Only the stands are built here, up to the height in KIT; the cymbals shake and are drawn
    // anew in every frame.
    b.at(x, RISER, z, () => b.prism(6, 0.012, 0.012, 0, 0.01, 0.01, y - RISER, 0xa8aab4));
    for (const yaw of [0, 2.1, 4.2])
      strut(
        b,
        [x, RISER + 0.25, z],
        [x + 0.18 * Math.sin(yaw), RISER + 0.01, z + 0.18 * Math.cos(yaw)],
        0.012,
        0xa8aab4,
      );
  }
  b.at(SEAT[0], RISER, SEAT[1] - 0.04, () => {
    b.prism(12, 0.16, 0.15, 0.38, 0.17, 0.16, 0.45, 0x2a2a32);
    b.prism(8, 0.02, 0.02, 0, 0.02, 0.02, 0.38, 0x8a8c94);
  });
  b.at(SEAT[0] - 0.09, RISER + 0.012, SEAT[1] + 0.42, () => b.box(0.09, 0.014, 0.26, 0xa8aab4));
}

/** Tilts a little when it is struck. */
export const cymbal = (b: Builder): void => {
  // The origin is the hub, so the turns in draw tilt the cymbal about the top of its stand.
  b.prism(20, 0.2, 0.2, -0.012, 0.05, 0.05, 0.004, [0.6, 0.45, 0.16, -0.5]);
  b.at(0, 0.006, 0, () => b.ellipsoid(0.045, 0.02, 0.045, 10, 6, [0.66, 0.5, 0.2, -0.5]));
};

const cableLines = [
  [
    [-3.6, -1.6],
    [-3.2, -1.2],
    [-2.7, -1.0],
  ],
  [
    [3.5, -1.6],
    [3.0, -1.2],
    [2.5, -1.0],
  ],
  [
    [-0.1, -1.6],
    [-0.6, -1.4],
    [-1.2, -1.0],
  ],
  [
    [0, -1.2],
    [0.3, -0.6],
    [1.6, -0.3],
    [3.0, -0.3],
  ],
] as const;
export function cables(b: Builder): void {
  // Each line is a row of points as x and z. The last point starts no stripe, so four points give
  // three stripes, and line[at + 1] is there each time. They lie 0.006 above the boards, or the
  // two would flicker.
  for (const line of cableLines)
    for (const [at, [x0, z0]] of line.slice(0, -1).entries()) {
      const [x1, z1] = line[at + 1]!;
      stripe(b, [x0, 0.006, z0], [x1, 0.006, z1], 0.024, 0x141414);
    }
}

// ── The school ──

const BACK = 13;
const TOP = 5.4;
/**
 * The index in this row is the lamp number that gelAt takes.
 */
const LAMPS = [-3.2, -1.6, 0, 1.6, 3.2].map((x) => [x, 4.15, -0.15] as const);
/** White, rose, yellow, blue: a new one with every two bars. */
const gels = [
  [1, 0.9, 0.75],
  [1, 0.45, 0.7],
  [1, 0.8, 0.35],
  [0.45, 0.65, 1],
] as const;
const gelAt = (t: number, lamp: number): readonly number[] => {
  // Eight beats make one turn. Times before the first beat count as 0, or the remainder below
  // could be negative and find no colour.
  const turn = Math.floor(Math.max(0, song.beatAt(t)) / 8);
  // Lamps 0 and 4 take the colour of the turn, 1 and 3 the one two further on, and 2 the next. At
  // beat 20 the turn is 2: lamp 0 is yellow, lamp 1 white and lamp 2 blue.
  return gels[(turn + (lamp % 2) * 2 + (lamp === 2 ? 1 : 0)) % gels.length]!;
};

function build(room: Batches): void {
  const floor = room.on('boards');
  // A sheet is a corner and two edges, and the order of the edges decides which side it shows.
  // Here x and then -z makes it look up; the ceiling takes x and then +z to look down.
  sheet(floor, [-4.3, 0, 0.4], [8.6, 0, 0], [0, 0, -4.1], [22, 11], undefined, [5, 2.4]);
  const court = room.on('court');
  sheet(court, [-WALL, FLOOR, BACK], [2 * WALL, 0, 0], [0, 0, 0.4 - BACK], [16, 16]);
  const walls = room.on('wall');
  for (const side of [-1, 1]) {
    // The left wall runs from the far end to the stage and the right one the other way, so that
    // both look inwards.
    const from = side < 0 ? [-WALL, FLOOR, BACK] : [WALL, FLOOR, 0.4];
    sheet(walls, from, [0, 0, side < 0 ? 0.4 - BACK : BACK - 0.4], [0, TOP - FLOOR, 0], [14, 6]);
    // Beside the stage.
    sheet(walls, side < 0 ? [-WALL, FLOOR, 0.4] : [4.3, FLOOR, 0.4], [WALL - 4.3, 0, 0], [0, TOP - FLOOR, 0], [3, 6]);
  }
  sheet(walls, [WALL, FLOOR, BACK], [-2 * WALL, 0, 0], [0, TOP - FLOOR, 0], [10, 6]);
  const b = room.on('');
  sheet(b, [-4.3, FLOOR, 0.4], [8.6, 0, 0], [0, -FLOOR, 0], [16, 2], [0.36, 0.2, 0.11, 0]);
  // Nine uprights, 0.975 apart, go from -3.9 to 3.9.
  for (let at = 0; at < 9; at++) b.at(-3.9 + at * 0.975, FLOOR / 2, 0.41, () => b.box(0.03, 1.0, 0.02, 0x3a2010));
  b.at(0, -0.02, 0.42, () => b.box(8.6, 0.07, 0.05, 0x9a6a38));
  sheet(b, [-4.3, 3.35, 0.4], [8.6, 0, 0], [0, TOP - 3.35, 0], [10, 2], [0.5, 0.47, 0.4, 0]);
  sheet(b, [-WALL, TOP, 0.4], [2 * WALL, 0, 0], [0, 0, BACK - 0.4], [8, 8], [0.3, 0.3, 0.3, 0]);
  // Curtains: one behind, two aside, and the short one above that nobody has ever seen closed.
  curtain(b, -4.3, 4.3, -3.6, 0, 4.4, 22, 0x6a1c2c);
  curtain(b, -4.3, -3.35, 0.1, 0, 4.4, 5, 0xa82c3c);
  curtain(b, 3.35, 4.3, 0.1, 0, 4.4, 5, 0xa82c3c);
  // It reaches up to 3.4, a bit past the lower edge of the wall above at 3.35, so no gap opens
  // between them.
  curtain(b, -4.3, 4.3, 0.18, 2.95, 3.4, 24, 0xa82c3c);
  amp(b, -2.75, -1.55, 0.25);
  amp(b, 2.75, -1.6, -0.25);
  // A second amplifier on top of the left one: 0.42 is the height of the first.
  put(b, [-2.75, -1.55, 0.25, 0.42], () => amp(b, 0, 0, 0));
  const knobs = room.on('knobs');
  // Place and turn repeat those of the upper amplifier. The sheet covers its control strip, from
  // 0.355 to 0.405, at 0.1395: before the strip but behind the fronts of the knobs.
  knobs.push(M4.translate(-2.75, 0.42, -1.55), M4.rotY(0.25));
  sheet(knobs, [-0.23, 0.355, 0.1395], [0.46, 0, 0], [0, 0.05, 0], [1, 1], [1, 1, 1, 0.4]);
  knobs.pop();
  micStand(b);
  musicStand(b, room.on('notes'));
  cables(b);
  b.at(SEAT[0], RISER / 2, SEAT[1] + 0.2, () => b.box(2, RISER, 1.9, 0x2c2a34));
  // The edge sits just before the front of the riser, which ends 1.15 from the seat.
  b.at(SEAT[0], RISER - 0.02, SEAT[1] + 1.16, () => b.box(2, 0.03, 0.02, 0xe8c050));
  drums(b);
  // Loudspeakers stand on what a gymnasium has.
  for (const side of [-1, 1]) {
    b.at(side * 5.2, FLOOR, 0.95, () => {
      b.box(1.3, 0.2, 0.5, 0x8a5a34, { base: true });
      for (const x of [-0.5, 0.5]) b.at(x, 0, 0, () => b.box(0.08, 0.8, 0.4, 0xb07a44, { base: true }));
      b.at(0, 0.85, 0, () => b.ellipsoid(0.75, 0.16, 0.24, 14, 8, 0xa8683c));
      // The box rests at 1.02 on the padded top, whose highest point is 1.01.
      b.at(0, 1.02, 0, () => b.box(0.62, 1.15, 0.42, 0x1c1c22, { base: true }));
      for (const [y, r] of [
        [1.35, 0.2],
        [1.85, 0.13],
      ] as const) {
        // The quarter turn makes the prisms grow towards the hall, from a plane just before the
        // front of the box at 0.21.
        b.push(M4.translate(0, y, 0.212), M4.rotX(Math.PI / 2));
        b.prism(16, r, r, 0, r * 0.9, r * 0.9, 0.012, 0x4a4c56, { topColor: 0x303038 });
        b.pop();
      }
    });
  }
  // Wall bars at the left, where some hang up their jackets.
  for (const z of [3.2, 4.4, 5.6, 6.8]) {
    for (const end of [-0.5, 0.5])
      b.at(-WALL + 0.16, FLOOR, z + end, () => b.box(0.06, 2.6, 0.05, 0xb88448, { base: true }));
    // Eleven rungs, the highest at 0.25 + 10 * 0.22 = 2.45, stay below the ends of the posts at
    // 2.6.
    for (let step = 0; step < 11; step++)
      b.at(-WALL + 0.18, FLOOR + 0.25 + step * 0.22, z, () => b.box(0.035, 0.035, 1, 0xd0a060));
  }
  b.at(-WALL + 0.24, 0.1, 4.7, () => b.box(0.1, 0.75, 0.42, 0x2c3a5c));
  // A basket at the far end, and one in which a ball has stuck since September.
  for (const [x, z] of [
    [0, BACK - 0.5],
    [WALL - 0.5, 8.4],
  ] as const) {
    // Tells the two places apart by depth: BACK - 0.5 is 12.5, the other 8.4. The far board turns
    // half round to look at the stage, the one on the right wall a quarter to look across the
    // hall.
    const isBack = z > 10;
    b.push(M4.translate(x, 2.1, z), M4.rotY(isBack ? Math.PI : -Math.PI / 2));
    b.box(1.6, 1, 0.05, 0xf4f4f0);
    b.at(0, -0.12, 0.03, () => b.box(0.5, 0.36, 0.012, 0xd03a2c));
    b.at(0, -0.12, 0.034, () => b.box(0.42, 0.28, 0.012, 0xf4f4f0));
    b.prism(14, 0.22, 0.22, -0.36, 0.23, 0.23, -0.33, 0xe0502c, { capTop: false, capBottom: false });
    b.at(0, 0, 0.26, () => {
      b.prism(14, 0.13, 0.13, -0.72, 0.22, 0.22, -0.34, [0.9, 0.9, 0.9, 0.1], { capTop: false, capBottom: false });
      if (!isBack) b.at(0, -0.4, 0, () => b.ellipsoid(0.13, 0.13, 0.13, 14, 10, 0xd8742c));
    });
    b.pop();
  }
  for (const z of [2.6, 5.4, 8.2, 11]) {
    // As with the walls, the panes at the left run towards -z and those at the right towards +z,
    // so that they look inwards, 0.03 before the wall.
    sheet(room.on('pane'), [-WALL + 0.03, 2.4, z + 0.8], [0, 0, -1.6], [0, 2.2, 0], [2, 2]);
    sheet(room.on('pane'), [WALL - 0.03, 2.4, z - 0.8], [0, 0, 1.6], [0, 2.2, 0], [2, 2]);
  }
  // It starts at the greater x and runs back, because who looks at the far wall from the stage has
  // +x at the left.
  sheet(room.on('honour'), [5.9, 0.9, BACK - 0.05], [-1.8, 0, 0], [0, 1.35, 0], [2, 2]);
  sheet(room.on('exit'), [-3.6, 1.35, BACK - 0.06], [-0.9, 0, 0], [0, 0.34, 0], [1, 1], [1, 1, 1, 1]);
  b.at(-4.05, FLOOR, BACK - 0.05, () => b.box(1.5, 2.2, 0.08, 0x6a4a30, { base: true }));
  sheet(room.on('banner'), [-2.9, 3.42, 0.5], [5.8, 0, 0], [0, 0.82, 0], [12, 2], [1, 1, 1, 0.25]);
  // The clock on the wall beside the stage, and the fuses.
  b.push(M4.translate(5.35, 2.2, 0.44), M4.rotX(Math.PI / 2));
  b.prism(24, 0.36, 0.36, 0, 0.36, 0.36, 0.05, 0x3a2a20);
  b.pop();
  // The face is centred on the case at (5.35, 2.2) and lies at 0.5, between the front of the case
  // at 0.49 and the hour hand, which draw puts at 0.51. Move all three together.
  sheet(room.on('face'), [5.03, 1.88, 0.5], [0.64, 0, 0], [0, 0.64, 0], [1, 1], [1, 1, 1, 0.2]);
  const [px, py, pz] = PANEL;
  b.at(px + 0.02, py, pz, () => b.box(0.08, 0.64, 0.48, 0x8a9296));
  // The housing begins at px - 0.02, so the printed front stands 0.004 before it, towards the
  // room.
  sheet(room.on('panel'), [px - 0.024, py - 0.3, pz - 0.22], [0, 0, 0.44], [0, 0.6, 0], [2, 2], [1, 1, 1, 0.1]);
  strut(b, [px + 0.02, py + 0.32, pz], [px + 0.02, TOP, pz], 0.03, 0x70787c);
  // The lamps over the stage.
  strut(b, [-4.2, 4.3, -0.15], [4.2, 4.3, -0.15], 0.06, 0x80848c);
  for (const [x, y, z] of LAMPS) {
    b.push(M4.translate(x, y, z), M4.rotX(0.5));
    // The wide end is the lower one, and the tilt turns it back towards the stage.
    b.prism(12, 0.11, 0.11, -0.16, 0.08, 0.08, 0.12, 0x1a1a20);
    b.pop();
  }
}

export const things = {
  cymbal,
  stick: (b: Builder) => {
    // The origin lies near the thick end; the tip is 0.36 below it. stickPlace has to count from
    // that point.
    b.prism(6, 0.005, 0.005, -0.36, 0.0075, 0.0075, 0.05, 0xe0bc84);
    b.at(0, -0.36, 0, () => b.ellipsoid(0.008, 0.013, 0.008, 8, 5, 0xf0d4a0));
  },
  lever: (b: Builder) => {
    b.at(-0.012, 0, 0, () => b.box(0.03, 0.05, 0.09, 0x24282c));
    b.at(-0.05, 0.035, 0, () => b.box(0.075, 0.024, 0.05, 0xd83028));
  },
  // The hands begin slightly below the origin, here at -0.015, so that they turn about a point
  // within themselves.
  hour: (b: Builder) => b.at(0, 0.07, 0, () => b.box(0.022, 0.17, 0.006, 0x181c24)),
  minute: (b: Builder) => b.at(0, 0.11, 0, () => b.box(0.014, 0.26, 0.006, 0x181c24)),
  second: (b: Builder) => b.at(0, 0.1, 0, () => b.box(0.006, 0.28, 0.004, 0xd03028)),
} satisfies Record<string, (b: Builder) => unknown>;

/**
 * A crowd is kept per renderer, since its meshes are made with that one, and the weak key lets it
 * go together with the renderer.
 */
const crowds = new WeakMap<object, CrowdRow[]>();
const rows = [1.3, 2.05, 2.8, 3.55, 4.3, 5.2, 6.0, 6.8, 7.6, 8.4];

/** Torches of those who have brought one: everybody lights the one who sings. */
const torches = [
  [-1.9, 0.35, 2.9],
  [1.7, 0.42, 2.6],
  [-0.7, 0.5, 4.6],
  [2.6, 0.4, 4.2],
] as const;

export const hall: CastPlace<World> = {
  build,
  bloom: 0.7,
  // At half power the banner has a tint of 0.35 + 0.65 * 0.5 = 0.675; without power it stays
  // readable at 0.35.
  surface: (key, { t }) =>
    key === 'banner' ? { tint: Array(3).fill(0.35 + 0.65 * powerAt(t)) } : key === 'face' ? { blend: true } : {},
  light({ t, world, camera }) {
    const power = powerAt(t);
    const e = music.energyAt(t);
    const punch = song.punch(t) * e;
    const glow = world.light?.stageGlow ? 0.1 : 0;
    // True when the camera looks towards +z, away from the stage and at the listeners, who then
    // get more light.
    const isBack = camera.at![2]! > camera.eye![2]!;
    const near = world.crowd && !isBack ? 0.9 : 1;
    // Without current the windows are left, and the rain lets in little.
    const room = (isBack ? 0.42 : 0.28) + glow + 0.1 * power + 0.14 * (1 - power);
    // Any power above 0 chooses the stage lamps, and each strength is multiplied by it, so they
    // come up gradually. At exactly 0 three fixed warm lights stand in for the torches.
    const points = power
      ? [
          {
            pos: [-1.9, 2.7, 1.5],
            color: [1, 0.86, 0.7],
            k: (2.1 + 0.5 * punch) * power * near,
            fall: 0.32,
            radius: 6.5,
          },
          {
            pos: [1.9, 2.7, 1.5],
            color: [1, 0.86, 0.74],
            k: (2.1 + 0.5 * punch) * power * near,
            fall: 0.32,
            radius: 6.5,
          },
          { pos: [0, 2.9, -1.1], color: gelAt(t, 1), k: 1.9 * power, fall: 0.4, radius: 5 },
          { pos: [-3.4, 2.2, -2.9], color: gelAt(t, 0), k: (1.3 + punch) * power, fall: 0.3, radius: 6 },
          { pos: [3.4, 2.2, -2.9], color: gelAt(t, 3), k: (1.3 + punch) * power, fall: 0.3, radius: 6 },
          // What the stage throws back on those before it.
          { pos: [-2.2, 1.9, 1.3], color: [1, 0.84, 0.8], k: (isBack ? 1.1 : 0.4) * power, fall: 0.16, radius: 9 },
          { pos: [3, 1.9, 1.2], color: gelAt(t, 2), k: (isBack ? 0.9 : 0.3) * power, fall: 0.16, radius: 9 },
        ]
      : [
          { pos: [0.7, 1.3, 1.5], color: [1, 0.9, 0.66], k: 2.2, fall: 0.7, radius: 3.6 },
          { pos: [-0.4, 0.55, 2.2], color: [1, 0.86, 0.6], k: 0.7, fall: 1.2, radius: 2.4 },
          { pos: [5.2, 0.7, 3.9], color: [1, 0.86, 0.6], k: 1.5, fall: 1.1, radius: 2.6 },
        ];
    return {
      sunDir: V3.norm(world.isAtWall ? [0.8, -0.42, -0.3] : [0.25, -0.82, -0.45]),
      sunColor: V3.mul([0.36, 0.34, 0.33], 0.25 + 0.75 * power),
      ambTop: V3.mul([0.9, 0.92, 1.1], room),
      ambBottom: V3.mul([0.8, 0.66, 0.6], room * 0.8),
      fogColor: [0.05, 0.05, 0.08],
      fogNear: 9,
      fogFar: 34,
      clear: [0.03, 0.03, 0.05],
      points,
    };
  },
  shadows: ({ world, t }) =>
    world.isAtWall
      ? [[{ at: [WALL - 0.01, 0, 0], facing: [-1, 0, 0] }, 0.42] as const, [floorAt(FLOOR), 0.3] as const]
      : world.hasShadows && !isDark(t)
        ? [[floorAt(0), 0.3] as const]
        : [],
  draw({ t, world }, { r, draw }) {
    if (world.crowd) {
      // The crowd is built when a world first needs it and then found again in each later frame.
      let crowd = crowds.get(r);
      if (!crowd) {
        const colours = [BLAZER, UNI_WHITE, BLAZER, UNI_WHITE, 0x24304c];
        crowd = buildCrowd(r, { seed: 5, rows, half: 5, gap: 0.74, colours });
        crowds.set(r, crowd);
      }
      // Only from far off is the light of the hall on them.
      const tint = world.light?.mode === 'hall' ? {} : { tint: [0.55, 0.52, 0.5] };
      // The world's own entries come last, so they win over the floor and the tint given here.
      drawCrowd(r, crowd, song, t, { floor: FLOOR, ...tint, ...world.crowd });
    }
    for (const name of ['hat', 'ride', 'crash'] as const) {
      const hits = song.hitsOf(name === 'hat' ? 'openHat' : name);
      // Takes the last stroke up to now, which needs the strokes in order of time. Before the
      // first one -9 stands in, so the shaking has long died away.
      const since = t - (hits.findLast((at) => at <= t) ?? -9);
      // About 0.07 seconds after a stroke the tilt peaks near 0.18; a second after it, less than
      // 0.005 is left.
      const shake = 0.24 * Math.sin(since * 24) * Math.exp(-since * 4);
      draw('cymbal', M4.chain(M4.translate(...KIT[name]), M4.rotX(0.16 + shake), M4.rotZ(shake * 0.4)), {
        spec: [0.4, 20],
      });
    }
    // The clock starts at 17:56:36, counted in minutes. That gives the hour hand 1076.6 / 720 =
    // 1.495 turns, so it stands just before the six.
    const minutes = 17 * 60 + 56.6 + t / 60;
    const clock = (turn: number, z: number) =>
      M4.chain(M4.translate(5.35, 2.2, 0.51 + z), M4.rotZ(-turn * 2 * Math.PI));
    draw('hour', clock(minutes / 720, 0));
    draw('minute', clock(minutes / 60, 0.006));
    // Rounded down, so this hand jumps once a second while the others creep.
    draw('second', clock(Math.floor(t) / 60, 0.012));
    const [px, py, pz] = PANEL;
    // Before DARK the lever is up whatever the power. After that it goes up only when the power is
    // back in full, not while it is still rising.
    const isOn = powerAt(t) === 1 || t < DARK;
    draw('lever', M4.chain(M4.translate(px - 0.03, py + 0.03, pz), M4.rotZ(isOn ? -0.35 : 0.5)));
  },
  glow({ t, world }, { lights, draw, fx }) {
    const power = powerAt(t);
    // The drummer is known by having sticks; a world without one draws none.
    const drummer = world.cast.find((one) => 'sticks' in one) as Drummer | undefined;
    if (drummer) for (const stick of drummer.sticks) draw('stick', stickPlace(drummer, stick));
    // In the dark the torches are all there is: the return below also skips the lamps and the
    // paper.
    if (power === 0) {
      for (const [at, from] of torches.entries()) {
        // shaded is the index of the torch that this world leaves out.
        if (world.shaded === at) continue;
        const shake = 0.05 * Math.sin(t * 1.3 + at * 2);
        const to: V = [0.28 + shake, 1.25 + 0.08 * Math.sin(t * 1.1 + at), 0];
        lights.beam(from, to, 0.9, [1, 0.88, 0.6], 0.13);
        lights.glow(from, 0.3, [1, 0.9, 0.65], 0.8);
      }
      return;
    }
    const e = music.energyAt(t);
    for (const [at, from] of LAMPS.entries()) {
      // The factor 1.7 sets the lamps out of step with each other. The outermost, at 3.2, aims at
      // 1.6 and sweeps from 0.7 to 2.5, so its beam stays on the stage.
      const swing = Math.sin(song.beatAt(t) * 0.4 + at * 1.7);
      const to: V = [from[0] * 0.5 + 0.9 * swing, 0, -0.9 + 0.5 * Math.sin(t * 0.7 + at)];
      const colour = gelAt(t, at);
      lights.beam(from, to, 2.2, colour, (0.07 + 0.08 * e * song.bob(t)) * power);
      lights.glow([from[0], from[1] - 0.17, from[2] + 0.08], 0.5, colour, 0.75 * power);
      lights.pool(to, 1.6, colour, 0.22 * power);
    }
    // Paper from the last refrain on, out of the punches of the whole school.
    for (const [from, z] of [
      [bar(99), 0.4],
      [bar(107), 1.6],
      [bar(115), 0],
    ] as const)
      fx.confetti([0, 0, z], from, { wide: 6, height: 4, count: 150, floor: z > 0.4 ? FLOOR : 0, seed: z * 10 });
  },
};
