/*
 * Paints the pictures for the surfaces and builds the two sets, bedroom and depot, as fixed
 * geometry. Painters draw from seeded chance, so a wall looks the same each time. build puts the
 * pictures into a texture table and returns it with both sets, whose set.on names such as wood or
 * marble are keys of textures. Walls go through panel and wallWith, while the exported window and
 * bed measures let other code place people and things to fit.
 */
import { K } from '#kits/films/kit.ts';
import { Batches, type TextureEntries, TextureTable } from '#kits/films/textures.ts';
import { block, cushion, lit, put, rod, turned } from '#kits/films/things/build.ts';
import { clock, lamp, picture } from '#kits/films/things/furniture.ts';
import { kettle, plate } from '#kits/films/things/household.ts';
import { bench } from '#kits/films/things/street.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { axesOf, type Camera } from '#lib/gpu/camera.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import type { Matrix } from '#lib/gpu/matrices.ts';
import type { Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage } from '#shell/texts.ts';
import { stripLines } from './lines.ts';

const { floor, PI } = Math;
type Point = readonly number[];

// ── Painters ──

export const drawWoodTex =
  (base: string, dark: string, seed: number): TexturePainter =>
  (pen, w, h) => {
    // All bands and marks draw from this one row of numbers, so an extra call to g anywhere
    // changes everything painted after it.
    const g = rand(seed);
    pen.fillStyle = base;
    pen.fillRect(0, 0, w, h);
    // Bands run the full width, so their left and right ends meet where the picture repeats.
    for (let band = 0; band < 48; band++) {
      pen.fillStyle = band % 2 ? dark : 'rgba(255,245,230,0.06)';
      pen.fillRect(0, floor(h * g()), w, 1 + floor(3 * g()));
    }
    for (let mark = 0; mark < 320; mark++) {
      pen.fillStyle = `rgba(0,0,0,${0.03 * g()})`;
      pen.fillRect(floor(w * g()), floor(h * g()), 2 + floor(6 * g()), 1);
    }
  };

export const drawDepotTileTex = (): TexturePainter => (pen, w, h) => {
  const g = rand(73);
  pen.fillStyle = '#2b3022';
  pen.fillRect(0, 0, w, h);
  for (let y = 0; y < h; y += 32)
    for (let x = 0; x < w; x += 32) {
      // From -7 to 6, and the same for all three colours: a tile gets lighter or darker but keeps
      // its hue. Red, for one, runs from 36 to 49.
      const d = floor(14 * (g() - 0.5));
      pen.fillStyle = `rgb(${43 + d},${48 + d},${34 + d})`;
      pen.fillRect(x + 2, y + 2, 29, 29);
    }
  pen.fillStyle = '#181b13';
  for (let at = 0; at < w; at += 32) pen.fillRect(at, 0, 2, h);
  for (let at = 0; at < h; at += 32) pen.fillRect(0, at, w, 2);
  // Painted after the joints, so the stains lie across them as well.
  for (let stain = 0; stain < 400; stain++) {
    pen.fillStyle = `rgba(15,12,8,${0.08 * g()})`;
    pen.fillRect(floor(w * g()), floor(h * g()), 2 + floor(6 * g()), 2 + floor(6 * g()));
  }
};

/**
 * The last argument is a least size and a spread for each radius, not a least and a greatest: 10
 * and 36 give radii from 10 to 46. Neither radius may come out negative, as the canvas throws on
 * that.
 */
const blotches = (
  pen: CanvasRenderingContext2D,
  [w, h]: Point,
  g: () => number,
  count: number,
  colourOf: (at: number) => string,
  [x0, x1, y0, y1]: Point,
) => {
  for (let blot = 0; blot < count; blot++) {
    pen.fillStyle = colourOf(blot);
    pen.beginPath();
    pen.ellipse(w! * g(), h! * g(), x0! + x1! * g(), y0! + y1! * g(), PI * g(), 0, 2 * PI);
    pen.fill();
  }
};
export const drawDepotPlasterTex = (): TexturePainter => (pen, w, h) => {
  const g = rand(89);
  pen.fillStyle = '#383826';
  pen.fillRect(0, 0, w, h);
  // Every third blotch is the lighter one, so 30 of the 90. The dots below go on with the same g,
  // so the count here also decides where they fall.
  blotches(pen, [w, h], g, 90, (at) => (at % 3 ? 'rgba(26,28,18,0.24)' : 'rgba(92,78,44,0.22)'), [10, 36, 8, 28]);
  for (let dot = 0; dot < 500; dot++) {
    pen.fillStyle = `rgba(0,0,0,${0.05 * g()})`;
    pen.fillRect(floor(w * g()), floor(h * g()), 2, 2);
  }
};
export const drawMarbleTex = (): TexturePainter => (pen, w, h) => {
  pen.fillStyle = '#684430';
  pen.fillRect(0, 0, w, h);
  blotches(
    pen,
    [w, h],
    rand(57),
    70,
    (at) => (at % 2 ? 'rgba(46,26,16,0.38)' : 'rgba(168,124,92,0.35)'),
    [6, 22, 4, 14],
  );
};

/** Lines of a dialogue, outlined, on a clear ground. */
export const drawSubtitleTex = (lines: readonly string[]): TexturePainter =>
  K.textCanvas(640, 96, (pen) => {
    pen.font = 'bold 23px Arial, sans-serif';
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    // Without round joins the wide outline would grow spikes at the sharp corners of letters.
    pen.lineJoin = 'round';
    pen.lineWidth = 5;
    pen.strokeStyle = 'rgba(0,0,0,0.92)';
    pen.fillStyle = '#f4f4f0';
    // Rows are centred at 30 and 62 on a canvas 96 high, so there is room for two; a third at 94
    // would be cut through. The outline goes first, or it would cover the edges of the letters.
    for (const [at, line] of lines.entries()) {
      pen.strokeText(line, 320, 30 + 32 * at);
      pen.fillText(line, 320, 30 + 32 * at);
    }
  });

/** Somebody is calling; nobody of that year would know what he sees. */
export const drawPhoneScreenTex = (): TexturePainter =>
  K.textCanvas(256, 512, (pen) => {
    const ground = pen.createLinearGradient(0, 0, 0, 512);
    ground.addColorStop(0, '#2a5a9a');
    ground.addColorStop(1, '#8ac0e8');
    pen.fillStyle = ground;
    pen.fillRect(0, 0, 256, 512);
    pen.textAlign = 'center';
    pen.fillStyle = '#ffffff';
    pen.font = '300 58px Arial, sans-serif';
    pen.fillText('6:02', 128, 84);
    pen.font = 'bold 34px Arial, sans-serif';
    pen.fillText(inLanguage(['ДЕПО', 'DEPOT']), 128, 196);
    pen.font = '22px Arial, sans-serif';
    pen.fillText(inLanguage(['звонит 14-й раз', 'calling, 14th time']), 128, 232);
    // Both buttons carry the same white arc; the red one turns it by 2.3 radians, about 132
    // degrees. save and restore keep one button's shift and turn from adding to the next.
    for (const [x, colour, turn] of [
      [68, '#e0403a', 2.3],
      [188, '#3ab85a', 0],
    ] as const) {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.arc(x, 412, 42, 0, 2 * PI);
      pen.fill();
      pen.save();
      pen.translate(x, 412);
      pen.rotate(turn);
      pen.strokeStyle = '#ffffff';
      pen.lineWidth = 11;
      pen.beginPath();
      pen.arc(14, -14, 26, 0.55 * PI, 0.95 * PI);
      pen.stroke();
      pen.restore();
    }
  });

/** Departures, by hand. */
const drawBoardTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#16281e';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#e8c45a';
  pen.font = `bold ${h * 0.15}px Arial, sans-serif`;
  pen.textAlign = 'left';
  const rows = inLanguage([
    '№ 1   РЫНОК      6:00\n№ 1   РЫНОК      6:40\n№ 2   ПОЧТА       7:10\nВОДИТЕЛЬ: Белвик',
    'No 1  MARKET    6:00\nNo 1  MARKET    6:40\nNo 2  POST          7:10\nDRIVER: Belvik',
  ]).split('\n');
  // Four rows fill the board, the last at 0.91 of its height. A fifth would fall below the edge.
  for (const [at, row] of rows.entries()) pen.fillText(row, w * 0.06, h * (0.22 + at * 0.23));
};
const drawSkyTex: TexturePainter = (pen, w, h) => {
  const sky = pen.createLinearGradient(0, 0, 0, h);
  sky.addColorStop(0, '#3a4a78');
  sky.addColorStop(0.55, '#c88a84');
  sky.addColorStop(0.75, '#f4bc80');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, w, h);
  const g = rand(4);
  // The step is taken at the end of the body. Each house is at least 0.06 of the width, so the
  // loop ends after 17 at most.
  for (let x = 0; x < w; ) {
    const wide = w * (0.06 + g() * 0.08);
    const high = h * (0.16 + g() * 0.2);
    pen.fillStyle = '#4a4460';
    // One pixel wider than its step, to close the seam to the next house, and tall enough to run
    // off the bottom, so no sky shows beneath.
    pen.fillRect(x, h * 0.84 - high, wide + 1, high + h);
    pen.fillStyle = '#ffd88a';
    for (let pane = 0; pane < 5; pane++)
      if (g() < 0.5) pen.fillRect(x + wide * (0.15 + 0.6 * g()), h * 0.84 - high * (0.2 + 0.7 * g()), 3, 4);
    x += wide;
  }
};

/**
 * Pictures shown once are clamped at their edges. The others may repeat: panel counts past 1
 * across floors and walls, and passedAt runs past one width of the town. The strip's language is
 * chosen here, when build runs, and does not change later.
 */
const textures = (): TextureEntries => ({
  wood: [128, 128, drawWoodTex('#6b4d35', 'rgba(42,26,14,0.35)', 12)],
  phoneScreen: [256, 512, drawPhoneScreenTex(), { clamp: true }],
  depotTile: [128, 128, drawDepotTileTex()],
  depotPlaster: [128, 128, drawDepotPlasterTex()],
  marble: [128, 128, drawMarbleTex()],
  sub1: [512, 96, drawSubtitleTex(inLanguage(stripLines).split('\n')), { clamp: true }],
  board: [384, 192, drawBoardTex, { clamp: true }],
  sky: [512, 256, drawSkyTex],
});

// ── The telephone ──

export function buildPhoneBody(b: Builder): void {
  const side = 0xc8ced8;
  b.box(0.078, 0.154, 0.008, side, { faces: { front: 0xf4f6fa, back: 0xeaeef4 } });
  b.at(0, 0.066, 0.0043, () => b.box(0.016, 0.0025, 0.001, 0x262a34));
  b.at(-0.016, 0.066, 0.0043, () => b.ellipsoid(0.0022, 0.0022, 0.001, 6, 4, 0x262a34));
  // The smaller, lighter disc covers all but a rim 0.0013 wide. It lies 0.0002 further out, as two
  // surfaces at one depth would flicker; the screen is further out still, at 0.0046.
  K.discXY(b, 0, -0.066, 0.0043, 0.0055, 10, 0xc8ced8);
  K.discXY(b, 0, -0.066, 0.0045, 0.0042, 10, 0xf4f6fa);
}
export const buildPhoneScreen = (b: Builder): void => {
  b.quad(
    [-0.034, -0.057, 0.0046],
    [0.034, -0.057, 0.0046],
    [0.034, 0.059, 0.0046],
    [-0.034, 0.059, 0.0046],
    [1, 1, 1, 1],
  );
};

/** What is modelled as the camera sees it (x right, y up, z forward) stands before it with `basis`. */
export function camFrame(cam: Camera): { basis: Matrix; f: Point; rgt: Point; up: Point } {
  const { eye, forward, right, up } = axesOf(cam);
  // Four columns: right, up, forward, and the eye as the shift. The point 0, 0, 1 of a model thus
  // lands one unit straight ahead of the camera.
  const basis = new Float32Array([...right, 0, ...up, 0, ...forward, 0, ...eye, 1]);
  return { basis, f: forward, rgt: right, up };
}

// ── Sets ──

const white: Colour = [1, 1, 1, 0.04];
/** An upright or lying rectangle whose picture repeats every metre or so. */
function panel(b: Builder, from: Point, across: Point, up: Point, colour: Colour = white, size = 1): void {
  const add = (a: Point, c: Point) => a.map((part, at) => part + c[at]!);
  // How often the picture repeats, from the length of each side. The bedroom floor, 4.8 by 3.8 at
  // a size of 1.2, gets 4 by about 3.2 repeats.
  const [u, v] = [Math.hypot(...across) / size, Math.hypot(...up) / size];
  // In pieces, so that lamps are seen on them.
  const [columns, rows] = [Math.max(1, Math.round(Math.hypot(...across))), Math.max(1, Math.round(Math.hypot(...up)))];
  const at = (i: number, j: number) =>
    add(
      from,
      add(
        across.map((part) => (part * i) / columns),
        up.map((part) => (part * j) / rows),
      ),
    );
  // The corners go round from across to up, so the order of these two decides which way a panel
  // faces. In both rooms the cross product of across and up points inwards; swapping them would
  // turn the panel round.
  for (let i = 0; i < columns; i++)
    for (let j = 0; j < rows; j++)
      b.quad(at(i, j), at(i + 1, j), at(i + 1, j + 1), at(i, j + 1), colour, [
        [(u * i) / columns, (v * j) / rows],
        [(u * (i + 1)) / columns, (v * j) / rows],
        [(u * (i + 1)) / columns, (v * (j + 1)) / rows],
        [(u * i) / columns, (v * (j + 1)) / rows],
      ]);
}
/** A back wall at `z` with a hole in it. */
function wallWith(
  b: Builder,
  [x0, x1, z, height]: Point,
  holes: readonly (readonly [x0: number, x1: number, y0: number, y1: number])[],
  colour: Colour = white,
  size = 1,
  y = 0,
): void {
  // Goes from left to right, so the holes have to be sorted and must not overlap. The height is
  // that of the top edge above the floor, not of the strip: from 0.95 to 3 the plaster is 2.05
  // high. Each piece starts its picture afresh.
  let from = x0!;
  for (const [left, right, low, high] of holes) {
    panel(b, [from, y, z!], [left - from, 0, 0], [0, height! - y, 0], colour, size);
    // A hole that reaches down to the start of the wall, such as a door, has nothing under it.
    if (low > y) panel(b, [left, y, z!], [right - left, 0, 0], [0, low - y, 0], colour, size);
    panel(b, [left, high, z!], [right - left, 0, 0], [0, height! - high, 0], colour, size);
    from = right;
  }
  panel(b, [from, y, z!], [x1! - from, 0, 0], [0, height! - y, 0], colour, size);
}
const frameOf = (b: Builder, [x0, x1, y0, y1]: Point, z: number, colour: Colour, bars = 1) => {
  const [w, h] = [x1! - x0!, y1! - y0!];
  // The 0.1 of extra width lets the top and bottom cover the ends of the outer posts.
  for (const y of [y0!, y1!]) b.at(x0! + w / 2, y, z, () => b.box(w + 0.1, 0.08, 0.12, colour));
  // Counts the two outer posts as well as the bars between. The depot window is 3.45 wide with 2
  // bars, so its four posts stand 1.15 apart.
  for (let bar = 0; bar <= bars + 1; bar++)
    b.at(x0! + (w * bar) / (bars + 1), y0! + h / 2, z, () => b.box(0.07, h, 0.1, colour));
};

/** Where he sleeps: he faces the camera as soon as he sits up. */
export const BED_Y = 0.46;
/**
 * Left, right, bottom, top. The hole and its frame both use it, but the curtains and the places of
 * those who look in are written as numbers of their own and have to be moved by hand.
 */
export const bedroomWindow = [-1.95, -0.75, 0.95, 2.1] as const;
export function buildBedroom(): Batches {
  const set = new Batches();
  const plain = set.on('');
  const wall: Colour = [0.42, 0.5, 0.56, 0];
  wallWith(plain, [-2.5, 2.3, -2, 2.7], [bedroomWindow], wall);
  panel(plain, [-2.5, 0, 1.6], [0, 0, -3.6], [0, 2.7, 0], wall);
  panel(plain, [2.3, 0, -2], [0, 0, 3.6], [0, 2.7, 0], wall);
  panel(plain, [-2.5, 2.7, -2], [4.8, 0, 0], [0, 0, 3.6], [0.7, 0.72, 0.74, 0]);
  frameOf(plain, bedroomWindow, -1.98, 0xd8d4cc);
  // The places given to put read across, depth, turn, height, unlike the across, height, depth of
  // at and panel.
  for (const x of [-2.08, -0.64]) put(plain, [x, -1.9], () => cushion(plain, 0.24, 1.6, 0.09, 0x6a4a6a, 0.5));
  const wood = set.on('wood');
  panel(wood, [-2.5, 0, 1.8], [4.8, 0, 0], [0, 0, -3.8], white, 1.2);
  put(wood, [0, -1.92], () => block(wood, 1.66, 1.12, 0.08, white, 0.03));
  put(wood, [0, -0.87, 0, 0.08], () => block(wood, 1.62, 0.22, 2.06, white, 0.02));
  put(wood, [0, 0.2], () => block(wood, 1.66, 0.6, 0.07, white, 0.03));
  put(wood, [1.14, -1.66], () => {
    block(wood, 0.5, 0.56, 0.44, white, 0.015);
    // The drawer fronts are 0.012 thick and centred at 0.226, so their backs just touch the chest,
    // whose front is at 0.22.
    for (const y of [0.16, 0.4]) wood.at(0, y, 0.226, () => wood.box(0.42, 0.2, 0.012, [0.85, 0.85, 0.85, 0]));
  });
  // From 0.28 to 0.48, with its underside a little within the wooden frame. BED_Y lies 0.02 below
  // the top, so what is placed by it sinks in slightly.
  put(plain, [0, -0.87, 0, 0.28], () => cushion(plain, 1.52, 0.2, 1.98, 0xe8e4da, 0.16));
  for (const [x, z, y, turn] of [
    [-0.05, -1.6, 0, 0.06],
    [0.02, -1.72, 0.13, -0.05],
  ] as const)
    put(plain, [x, z, turn, BED_Y - 0.02 + y], () => cushion(plain, 0.74, 0.2, 0.42, 0xf4f0e6, 0.5));
  // The blanket lies over his legs.
  put(plain, [0, -0.3, 0, BED_Y - 0.1], () => cushion(plain, 1.56, 0.26, 1.06, 0x5a6a9a, 0.3));
  put(plain, [0, -0.36, 0, BED_Y - 0.02], () => cushion(plain, 0.66, 0.3, 0.96, 0x5a6a9a, 0.7));
  put(plain, [0, -0.8, 0, BED_Y + 0.02], () => cushion(plain, 1.5, 0.15, 0.16, 0xe8e4da, 0.5));
  // It stands 7 behind the wall and reaches far past the window on every side, so a moving camera
  // does not find its edge.
  set.on('sky').quad([-9, -1.2, -9], [7, -1.2, -9], [7, 5.5, -9], [-9, 5.5, -9], [0.75, 0.75, 0.85, 1]);
  put(plain, [1.3, -1.97, 0, 1.55], () => picture(plain));
  put(plain, [0.2, -1.96, 0, 1.75], () => clock(plain, 0.16, 6.03));
  put(plain, [1.28, -1.72, 0, 0.56], () => lamp(plain, { height: 0.46, isOn: false }));
  return set;
}

/** The bus is seen through the window; one gets to it by the door. */
export const depotWindow = [-2.7, 0.75, 1, 2.35] as const;
const depotDoor = [1.55, 2.65, 0, 2.25] as const;
export function buildDepot(): Batches {
  const set = new Batches();
  const [left, right, back, high] = [-3.6, 3.4, -2.6, 3];
  // Above 1, because the plaster and tile pictures are painted very dark.
  const bright: Colour = [2.1, 2.1, 2, 0];
  panel(set.on('depotTile'), [left, 0, 3], [right - left, 0, 0], [0, 0, back - 3], [2, 2, 1.9, 0.05], 1.4);
  const plaster = set.on('depotPlaster');
  wallWith(
    plaster,
    [left, right, back, high],
    [depotWindow, [depotDoor[0], depotDoor[1], 1, depotDoor[3]]],
    bright,
    1.6,
    0.95,
  );
  panel(plaster, [left, 0.95, 3], [0, 0, back - 3], [0, high - 0.95, 0], bright, 1.6);
  panel(plaster, [right, 0.95, back], [0, 0, 3 - back], [0, high - 0.95, 0], bright, 1.6);
  const marble = set.on('marble');
  const stone: Colour = [1.3, 1.3, 1.3, 0.15];
  // Marble below 0.95, plaster above. The marble stands 0.03 further into the room, and so do its
  // side pieces, so the joint reads as a ledge. All the 0.95s have to change together.
  wallWith(marble, [left, right, back + 0.03, 0.95], [[depotDoor[0], depotDoor[1], 0, 0.95]], stone, 0.9);
  panel(marble, [left + 0.03, 0, 3], [0, 0, back - 3], [0, 0.95, 0], stone, 0.9);
  panel(marble, [right - 0.03, 0, back], [0, 0, 3 - back], [0, 0.95, 0], stone, 0.9);
  const b = set.on('');
  frameOf(b, depotWindow, back + 0.02, 0xb8b49c, 2);
  frameOf(b, depotDoor, back + 0.02, 0x8a3a2a, 0);
  for (const x of [-1.6, 1.4]) b.at(x, 2.95, 0, () => b.box(1.1, 0.05, 0.16, [1, 0.98, 0.88, 1]));
  panel(b, [left, high, back], [right - left, 0, 0], [0, 0, 3 - back], 0x8a8870);
  // The yard behind.
  panel(b, [-14, -0.15, back], [28, 0, 0], [0, 0, -8], 0x5a5a60);
  // Gavro's corner: a low bench, a low table, the telephone.
  put(b, [-0.62, 0.05, 0, 0], () => block(b, 0.46, 0.39, 0.62, 0x5a4630, 0.02));
  // Its top is at 0.56 + 0.045 = 0.605, the height at which the plate lies and at which teaAt in
  // script.ts puts the glass.
  put(b, [0.1, 0.28, 0, 0.56], () => block(b, 0.86, 0.045, 0.62, 0x9a7a4a, 0.01));
  for (const x of [-0.27, 0.47])
    for (const z of [0.03, 0.53]) put(b, [x, z], () => block(b, 0.045, 0.56, 0.045, 0x5a4630, 0.006));
  put(b, [0.38, 0.42, -0.3, 0.605], () => plate(b));
  for (const [x, z] of [
    [0.35, 0.4],
    [0.42, 0.45],
    [0.37, 0.47],
  ] as const)
    put(b, [x, z, 0, 0.622], () => cushion(b, 0.075, 0.05, 0.06, 0xd89a50, 0.8));
  // The buffet.
  put(b, [2.75, 0.2, -PI / 2], () => {
    // Everything in here is laid out along the counter, before the quarter turn that sets it
    // against the right wall.
    block(b, 2.2, 0.98, 0.55, 0x7a8a7a, 0.02);
    b.at(0, 1, 0, () => b.box(2.3, 0.05, 0.64, 0xd8d4c4));
    put(b, [-0.6, 0, 0.4, 1.03], () => kettle(b, 0xc8ccd4));
    for (let at = 0; at < 4; at++)
      put(b, [0.05 + at * 0.19, 0.02, 0, 1.03], () => cushion(b, 0.15, 0.08, 0.11, [0xd89a50, 0xc88440][at % 2]!, 0.8));
  });
  put(b, [-2.75, -2.1], () => bench(b, 1.5, 0x8a7a4a));
  // The outline is pairs of radius and height, turned about the middle. The last step inwards at
  // 0.4 makes the rim.
  put(b, [-3.2, 0.6], () =>
    turned(
      b,
      [
        [0.16, 0],
        [0.2, 0.4],
        [0.17, 0.4],
      ],
      0x8a5a3a,
      16,
    ),
  );
  // The stem starts at 0.36, below the rim of the pot, so its foot is hidden.
  rod(
    b,
    [
      [-3.2, 0.36, 0.6],
      [-3.16, 0.8, 0.62],
      [-3.3, 1.25, 0.7],
    ],
    0.02,
    0x5a7a3a,
    0.01,
  );
  // Each leaf turns 2.4 radians, about 137 degrees, from the one before, so none sits right above
  // another.
  for (let leaf = 0; leaf < 9; leaf++)
    b.at(-3.2 + Math.sin(leaf * 2.4) * 0.18, 0.75 + leaf * 0.07, 0.62 + Math.cos(leaf * 2.4) * 0.15, () =>
      b.ellipsoid(0.11, 0.025, 0.06, 9, 5, 0x4f7a3a),
    );
  const board = set.on('board');
  // Fits between the window, which ends at 0.75, and the door, which begins at 1.55, and stands
  // just clear of the plaster.
  board.quad(
    [0.82, 1.5, back + 0.04],
    [1.5, 1.5, back + 0.04],
    [1.5, 1.9, back + 0.04],
    [0.82, 1.9, back + 0.04],
    lit(0xffffff, 0.5),
  );
  const sky = set.on('sky');
  // The yard runs back to -10.6, so the sky at -10.5 stands on it and reaches below its ground,
  // which leaves no gap between them.
  sky.quad([-14, -1.5, -10.5], [14, -1.5, -10.5], [14, 7, -10.5], [-14, 7, -10.5], [1, 1, 1, 1]);
  return set;
}

export interface World {
  T: TextureTable;
  bedroom: Batches;
  depot: Batches;
}
/** Called once. */
export function build(r: Renderer): World {
  // Only the texture table needs the renderer; the sets are plain geometry and can be built
  // without it.
  const T = new TextureTable(r, textures());
  T.warm();
  return { T, bedroom: buildBedroom(), depot: buildDepot() };
}
