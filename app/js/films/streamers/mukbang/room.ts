/*
 * Holds the measures of a room and builds, paints and draws it. `SET`, `guests` and `alongWall`
 * fix where things stand, and other modules read the same places. `build` runs the mesh builders
 * and texture painters once and returns a `Room`; `draw` then needs just that room, the place of
 * the armchair and how far the door is open. Fixed pieces are built in world coordinates, while
 * chairs and the door are built around their own origin and placed by a matrix.
 */
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { gradient, soft } from '#kits/films/painters.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';

/** A room that is far too large for one. Places of the floor are [x, z]. */
export type Spot = readonly [x: number, z: number];

export const LOOK = {
  floor: 0x6a4630,
  floorHi: 0xe8b878,
  wall: 0xa88e6c,
  wood: 0x7a4a2a,
  woodHi: 0x96602f,
  woodDk: 0x4a2c1a,
  lightWood: 0xcfa068,
  table: 0x8a5430,
  tableHi: 0xa86c40,
  seat: 0x4a3020,
  jacket: 0x2c4a6e,
  cable: 0x1c1a1a,
  white: 0xf0ece0,
  blue: 0x8aa8c8,
  green: 0x9ab888,
  rose: 0xd8a098,
  yellow: 0xe0c880,
  grey: 0xc8c8c0,
};
type Paint = keyof typeof LOOK;

/** A piece of furniture: where it stands, and where it looks. */
export interface Placed {
  at: Spot;
  yaw: number;
}
/**
 * The turn applies first, about the piece's own origin, and then the piece is moved; the other
 * order would swing it around the room.
 */
export const placeM = ({ at, yaw }: Placed): Matrix => M4.mul(M4.translate(at[0], 0, at[1]), M4.rotY(yaw));

/**
 * The height is that of the table's surface, and the dishes use it too.
 */
const centre: V = [0, 0.8, -3];
/** At the table, so far around from the camera; it looks at the dishes. */
const seatAt = (degrees: number, far = 1.36): Placed => {
  // Zero degrees lies towards +z and positive angles towards +x. At 60 degrees and 1.36 away the
  // seat is at [1.18, -2.32]; adding π makes it look back at the centre.
  const a = (degrees * Math.PI) / 180;
  return { at: [centre[0] + Math.sin(a) * far, centre[2] + Math.cos(a) * far], yaw: a + Math.PI };
};

export const guests = {
  professor: seatAt(-112),
  masha: seatAt(112),
  pavel: seatAt(-58),
  svetlana: seatAt(60),
  kolya: seatAt(8, 1.42),
} as const;
export type Guest = keyof typeof guests;

/**
 * For sideboard and wardrobe, `a` to `b` is the front edge on the floor, seen from left to right;
 * `d` goes back from it.
 */
export const SET = {
  sideboard: { a: [-4.2, -6] as Spot, b: [-1.4, -7.03] as Spot, d: 0.5, h: 0.92 },
  wardrobe: { a: [-1.3, -7.07] as Spot, b: [1.7, -8.17] as Spot, d: 0.6, h: 2.25 },
  table: { c: centre, r: 0.95, h: 0.04 },
  plates: (
    [
      [180, 'white'],
      [-112, 'blue'],
      [112, 'rose'],
      [-58, 'green'],
      [60, 'yellow'],
      [8, 'grey'],
    ] as const
  ).map(([degrees, col]) => {
    // Angles match the seats of `guests`, so each plate lies in front of its guest. The first, at
    // 180 degrees, comes out at [0, -3.72]. The food counts on it staying first: it fills that
    // plate and puts napkins on the others.
    const a = (degrees * Math.PI) / 180;
    return { c: [centre[0] + Math.sin(a) * 0.72, centre[2] + Math.cos(a) * 0.72] as Spot, r: 0.13, col };
  }),
  chair: { back: -0.28, front: 0.28, recline: 0.14, seatY: 0.38, top: 1.04, half: 0.34, arm: 0.36 },
  armchair: { at: [0, -4.38], yaw: 0 } as Placed,
  cable: [
    [2.6, -8.4],
    [2.3, -7.2],
    [2.5, -6.1],
    [2.1, -5.2],
    [1.9, -4.6],
    [2.2, -3.9],
  ] as Spot[],
};

/** What lies on the wall at whose end the door is: how far from its corner. */
const corner: Spot = [-4.37, -6.47];
/**
 * `s` runs along the wall from its corner, and `off` at a right angle to it: positive into the
 * room, negative out to the stairs. Both directions have length one to within a thousandth, so the
 * values are true distances.
 */
export const alongWall = (s: number, off = 0): Spot => [
  corner[0] + 0.345 * s + 0.939 * off,
  corner[1] + 0.939 * s - 0.345 * off,
];
/**
 * Local +z points into the room and local +x back towards the corner. The door leaf and its frame
 * are built on this.
 */
const wallYaw = Math.atan2(0.939, -0.345);
export const door = { from: 4.3, to: 5.25, high: 2.1 };
export const clockPlace = { at: alongWall(3.35, 0.05), y: 1.62, yaw: wallYaw };

// ── Walls ──

export const wallQuad = (
  b: Builder,
  from: Spot,
  to: Spot,
  y0: number,
  y1: number,
  colour: Colour | readonly Colour[],
  uvs: readonly (readonly number[])[] | null = null,
): unknown =>
  b.quad([from[0], y0, from[1]], [to[0], y0, to[1]], [to[0], y1, to[1]], [from[0], y1, from[1]], colour, uvs);

/** Moves a line so far back, away from whoever looks at it. */
export const behind = ([ax, az]: Spot, [bx, bz]: Spot, depth: number): Spot => {
  // Returns an offset, to be added with `shifted`, and not a place. For a line towards +x it
  // points to -z; a negative depth comes forward instead. The two ends must differ, as their
  // distance is the divisor.
  const long = Math.hypot(bx - ax, bz - az);
  return [((bz - az) / long) * depth, (-(bx - ax) / long) * depth];
};
export const shifted = ([x, z]: Spot, [dx, dz]: Spot): Spot => [x + dx, z + dz];
export const along = (a: Spot, b: Spot, u: number): Spot => [lerp(a[0], b[0], u), lerp(a[1], b[1], u)];

/** How much of the street lamp reaches a place of the floor. */
export function glareAt(x: number, z: number): number {
  // Light is measured from a point at [3.2, -9.6]: `far` along the beam, `across` beside it. The
  // streak widens and fades until 9 away, and a round pool is added. At [2.2, -4.6] the streak
  // gives 0.43 and the pool 0.96, together 0.95 * 0.43 + 0.45 * 0.96 = 0.84.
  const [dx, dz] = [x - 3.2, z + 9.6];
  const far = -0.2 * dx + 0.98 * dz;
  const across = 0.98 * dx + 0.2 * dz;
  const streak = Math.exp(-(across ** 2) / (2 * (0.55 + 0.16 * far) ** 2)) * clamp(1 - far / 9);
  const pool = Math.exp(-((x - 2.1) ** 2 / 2.4 + (z + 5.2) ** 2 / 9));
  return clamp(0.95 * streak + 0.45 * pool);
}

export function buildFloor(b: Builder): void {
  const [low, high] = [readColour(LOOK.floor), readColour(LOOK.floorHi)];
  // The light is stored in the vertices, so the grid sets how fine it can be: 0.5 in x and about
  // 0.41 in z. A coarser grid would blur the streak.
  b.grid(30, 40, (u, v) => {
    const [x, z] = [lerp(-7, 8, u), lerp(1.5, -15, v)];
    const glare = glareAt(x, z);
    return b.vertex([x, 0, z], [0, 1, 0], [...V3.lerp(low, high, glare), 0.55 * glare], u, v);
  });
}

// ── Pictures ──

export const upholsteryTex: TexturePainter = (pen, w, h) => {
  // The sequence starts from a fixed number, so the picture comes out alike each time. Adding or
  // reordering calls of `g` moves whatever is drawn after them.
  const g = rand(12);
  pen.fillStyle = '#8a6a50';
  pen.fillRect(0, 0, w, h);
  for (let flower = 0; flower < 40; flower++) {
    const [x, y, r] = [g() * w, g() * h, 4 + 6 * g()];
    pen.fillStyle = g() < 0.5 ? '#5a3a2a' : '#b08a64';
    for (let petal = 0; petal < 5; petal++) {
      const a = (2 * Math.PI * petal) / 5;
      pen.beginPath();
      // The ellipse is turned by the petal's own angle, so its long axis points away from the
      // middle of the flower.
      pen.ellipse(x + r * Math.cos(a), y + r * Math.sin(a), 0.6 * r, 0.35 * r, a, 0, 2 * Math.PI);
      pen.fill();
    }
  }
};

export const seatTex: TexturePainter = (pen, w, h) => {
  const g = rand(21);
  pen.fillStyle = '#2e1e16';
  pen.fillRect(0, 0, w, h);
  for (let at = 0; at < 90; at++) {
    pen.fillStyle = g() < 0.5 ? 'rgba(20,12,8,0.5)' : 'rgba(96,72,52,0.5)';
    const [x, y] = [g() * w, g() * h];
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + 10, y + 6);
    pen.lineTo(x + 3, y + 14);
    // Filling closes the open path, so two lines are enough for a triangle.
    pen.fill();
  }
};

const grain = (pen: CanvasRenderingContext2D, w: number, h: number, base: string, seed: number) => {
  const g = rand(seed);
  pen.fillStyle = base;
  pen.fillRect(0, 0, w, h);
  for (let at = 0; at < 70; at++) {
    pen.strokeStyle = g() < 0.5 ? 'rgba(40,20,8,0.14)' : 'rgba(230,180,120,0.09)';
    const y = g() * h;
    pen.beginPath();
    pen.moveTo(0, y);
    // A line leaves and arrives at the same height, so the grain continues without a step where
    // the picture repeats sideways.
    pen.bezierCurveTo(w * 0.3, y + 8 * (g() - 0.5), w * 0.7, y + 8 * (g() - 0.5), w, y);
    pen.stroke();
  }
};
/**
 * Order matters here: a dark edge two pixels wide on each side, the lighter face over it, then a
 * highlight along the top. The colours are translucent, so the grain shows through.
 */
const panel = (pen: CanvasRenderingContext2D, x: number, y: number, w: number, h: number) => {
  pen.fillStyle = 'rgba(30,14,6,0.55)';
  pen.fillRect(x - 2, y - 2, w + 4, h + 4);
  pen.fillStyle = 'rgba(190,126,72,0.32)';
  pen.fillRect(x, y, w, h);
  pen.fillStyle = 'rgba(255,210,150,0.22)';
  pen.fillRect(x, y, w, 2);
};
const knob = (pen: CanvasRenderingContext2D, x: number, y: number) => {
  // The shadow comes first and sits three pixels lower, so the knob covers its upper part.
  soft(pen, x, y + 3, 8, 6, '20,10,4', 0.6);
  pen.fillStyle = '#d8b060';
  pen.beginPath();
  pen.arc(x, y, 4, 0, 2 * Math.PI);
  pen.fill();
};
export const drawersTex: TexturePainter = (pen, w, h) => {
  grain(pen, w, h, '#7a4a2a', 5);
  // Top and height as shares of the picture. Knobs sit halfway down a drawer, for the first at
  // 0.08 + 0.11 = 0.19.
  for (const [y, high] of [
    [0.08, 0.22],
    [0.36, 0.22],
    [0.64, 0.26],
  ] as const) {
    panel(pen, w * 0.06, h * y, w * 0.88, h * high);
    for (const x of [0.28, 0.72]) knob(pen, w * x, h * (y + high / 2));
  }
};
export const doorsTex: TexturePainter = (pen, w, h) => {
  grain(pen, w, h, '#6c4026', 8);
  panel(pen, w * 0.1, h * 0.05, w * 0.8, h * 0.5);
  panel(pen, w * 0.1, h * 0.6, w * 0.8, h * 0.33);
  // The knob sits in the strip between the two panels, which end at 0.55 and begin at 0.6.
  knob(pen, w * 0.92, h * 0.57);
};
/** An evening with a street lamp, seen through an old window. */
export const windowTex: TexturePainter = (pen, w, h) => {
  // Painted from far to near: sky, houses, lamp, snow, and the frame last, so that it covers
  // flakes and glow.
  gradient(pen, w, h, [
    [0, '#16223e'],
    [0.7, '#3a4664'],
    [1, '#8a6a58'],
  ]);
  const g = rand(9);
  pen.fillStyle = '#141828';
  for (let house = 0; house < 5; house++) {
    const [x, top] = [(house * w) / 5, h * (0.5 + 0.14 * g())];
    pen.fillRect(x, top, w / 5 - 3, h - top);
    for (let light = 0; light < 7; light++) {
      // Seven lights in rows of three, so the third row has just one.
      pen.fillStyle = g() < 0.45 ? '#f0c060' : '#242c44';
      pen.fillRect(x + 6 + (light % 3) * 11, top + 10 + Math.floor(light / 3) * 16, 6, 8);
    }
    // The lights have changed the fill colour, and the next house needs the dark one again.
    pen.fillStyle = '#141828';
  }
  soft(pen, w * 0.56, h * 0.42, w * 0.6, h * 0.36, '255,214,140', 0.85);
  pen.fillStyle = '#fff4d0';
  pen.beginPath();
  pen.arc(w * 0.56, h * 0.42, w * 0.045, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = 'rgba(255,255,255,0.85)';
  for (let flake = 0; flake < 90; flake++) pen.fillRect(g() * w, g() * h, 2, 2);
  pen.fillStyle = '#e8e2d2';
  for (const x of [0, 0.47, 0.94]) pen.fillRect(x * w, 0, w * 0.06, h);
  for (const y of [0, 0.28, 0.97]) pen.fillRect(0, y * h, w, h * 0.03);
};
export const weaveTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#6a4424';
  pen.fillRect(0, 0, w, h);
  // Both counts are even, so the over-and-under pattern carries on across the edge when the
  // picture repeats.
  const [columns, rows] = [12, 14];
  for (let column = 0; column < columns; column++)
    for (let row = 0; row < rows; row++) {
      const [cw, ch] = [w / columns, h / rows];
      // A strip on top runs sideways and keeps its gap above and below; the others run upright
      // with the gap at their sides.
      const over = (column + row) % 2 === 0;
      pen.fillStyle = over ? '#c8945a' : '#a87440';
      if (over) pen.fillRect(column * cw, row * ch + 1, cw, ch - 3);
      else pen.fillRect(column * cw + 1, row * ch, cw - 3, ch);
    }
};
const paperTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#a88e6c';
  pen.fillRect(0, 0, w, h);
  for (let x = 0; x < 8; x++) {
    pen.fillStyle = x % 2 ? 'rgba(90,60,36,0.12)' : 'rgba(255,236,196,0.1)';
    pen.fillRect((x * w) / 8, 0, w / 8, h);
    for (let y = 0; y < 6; y++)
      soft(pen, ((x + 0.5) * w) / 8, ((y + (x % 2) / 2 + 0.3) * h) / 6, 5, 9, '110,70,44', 0.35);
  }
};

// ── Furniture ──

const plain = [1, 1, 1, 0] as const;
/**
 * Corners go in the order that `wallQuad` uses: low start, low end, high end, high start.
 */
const rect = (u0: number, v0: number, u1: number, v1: number) => [
  [u0, v0],
  [u1, v0],
  [u1, v1],
  [u0, v1],
];

export function buildSideboard(b: Builder): void {
  const { a, b: end, d, h } = SET.sideboard;
  // The drawers picture is repeated three times across the front.
  wallQuad(b, a, end, 0, h, plain, rect(0, 0, 3, 1));
  // The side takes a narrow strip from the picture's margin. Up to 0.05 there is bare wood; the
  // drawers' dark edge begins just beyond.
  wallQuad(b, end, shifted(end, behind(a, end, d)), 0, h, plain, rect(0, 0.5, 0.05, 0.6));
}
export function buildSideboardTop(b: Builder): void {
  const { a, b: end, d, h } = SET.sideboard;
  const back = behind(a, end, d);
  const [c, e] = [shifted(end, back), shifted(a, back)];
  const up = [0, 1, 0];
  // The corners have to go around the edge: along the front, then back from the far end. Swapping
  // the last two would fold the quad across itself.
  const corners = [a, end, c, e].map(([x, z]) => [x, h, z]) as [V, V, V, V];
  b.quad(...corners, plain, rect(0, 0.5, 0.02, 0.52), [up, up, up, up]);
}

export function buildWardrobe(b: Builder): void {
  const { a, b: end, h } = SET.wardrobe;
  // The front is about 3.2 long, which makes each door 0.53 wide.
  for (let door = 0; door < 6; door++) wallQuad(b, along(a, end, door / 6), along(a, end, (door + 1) / 6), 0, h, plain);
}
/** What of it has no doors, and the walls above both. */
export function buildCornice(b: Builder): void {
  const { a, b: end, d, h } = SET.wardrobe;
  const ahead = behind(a, end, -0.06);
  const [p, q] = [shifted(a, ahead), shifted(end, ahead)];
  wallQuad(b, p, q, h - 0.06, h + 0.04, LOOK.woodDk);
  b.quad([p[0], h + 0.04, p[1]], [q[0], h + 0.04, q[1]], [end[0], h + 0.04, end[1]], [a[0], h + 0.04, a[1]], LOOK.wood);
  // The wall above each piece stands at its back edge and goes from its top up to the ceiling at
  // 3.
  for (const piece of [SET.wardrobe, SET.sideboard]) {
    const back = behind(piece.a, piece.b, piece.d);
    wallQuad(b, shifted(piece.a, back), shifted(piece.b, back), piece.h, 3, LOOK.wall);
  }
  wallQuad(b, end, shifted(end, behind(a, end, d)), 0, h, LOOK.woodDk);
  wallQuad(b, shifted(a, behind(a, end, d)), a, 0, h, LOOK.woodDk);
  // Between the two there is no door to nowhere.
  const { sideboard } = SET;
  // Fills the gap between the back corners of the two pieces, from floor to ceiling.
  const from = shifted(sideboard.b, behind(sideboard.a, sideboard.b, sideboard.d));
  wallQuad(b, from, shifted(a, behind(a, end, d)), 0, 3, LOOK.wall);
}

/**
 * Walls, glass, sill and radiator all read these ends and heights, so the opening and what fills
 * it stay together.
 */
const sill = { from: [2.25, -9.01] as Spot, to: [4.1, -9.69] as Spot, low: 0.72, high: 2.62 };
export const buildWindow = (b: Builder): unknown =>
  wallQuad(b, sill.from, sill.to, sill.low, sill.high, [1, 1, 1, 0.9], rect(0, 0, 1, 1));

/** Whatever encloses the room beside its furniture; a door leads to the stairs. */
function buildWalls(b: Builder): void {
  const white = [1, 1, 1, 0.05];
  // Picture coordinates follow real size: one repeat is 1.2 wide and 1.5 high. Counting upwards
  // from the floor lets the pattern above and below an opening line up in height.
  const papered = (from: Spot, to: Spot, y0: number, y1: number) => {
    const long = Math.hypot(to[0] - from[0], to[1] - from[1]);
    wallQuad(b, from, to, y0, y1, white, rect(0, y0 / 1.5, long / 1.2, y1 / 1.5));
  };
  const left: Spot = [1.49, -8.73];
  const right: Spot = [5.8, -10.31];
  papered(left, sill.from, 0, 3);
  papered(sill.to, right, 0, 3);
  papered(sill.from, sill.to, 0, sill.low);
  papered(sill.from, sill.to, sill.high, 3);
  papered(right, [9.6, 0.04], 0, 3);
  // These run towards the corner, so that `behind` would point out of the room, as it does for the
  // other walls.
  papered(alongWall(9), alongWall(door.to), 0, 3);
  papered(alongWall(door.to), alongWall(door.from), door.high, 3);
  papered(alongWall(door.from), alongWall(0), 0, 3);
}
function buildTrim(b: Builder): void {
  b.quad([-9, 3, -14], [10, 3, -14], [10, 3, 3], [-9, 3, 3], [0.34, 0.29, 0.24, 0]);
  // Radiator and sill below the window.
  const mid = along(sill.from, sill.to, 0.5);
  // The angle is that of the window line, atan(0.68 / 1.85) = 0.352. It is written as a number, so
  // it must be changed by hand if the window turns.
  b.push(M4.translate(mid[0] + 0.03, 0, mid[1] + 0.09), M4.rotY(0.352));
  b.at(0, sill.low - 0.02, 0.06, () => b.box(2.2, 0.04, 0.26, 0xd8d0bc));
  // Eleven ribs from -0.75 to 0.75, each 0.11 wide, with gaps of 0.04. With `base` a box stands on
  // its y; without it, the box is centred there.
  for (let rib = 0; rib < 11; rib++)
    b.at(-0.75 + rib * 0.15, 0.12, 0, () => b.box(0.11, 0.5, 0.1, 0xcfc8b6, { base: true }));
  b.pop();
  // The frame of the door.
  const [p, q] = [alongWall(door.from), alongWall(door.to)];
  const m = M4.mul(M4.translate((p[0] + q[0]) / 2, 0, (p[1] + q[1]) / 2), M4.rotY(wallYaw));
  b.push(m);
  const wide = door.to - door.from;
  for (const side of [-1, 1])
    b.at((side * wide) / 2, 0, 0, () => b.box(0.1, door.high, 0.12, LOOK.lightWood, { base: true }));
  // The extra 0.1 makes the lintel end flush with the outer sides of both posts, which are centred
  // on the edges of the opening.
  b.at(0, door.high, 0, () => b.box(wide + 0.1, 0.1, 0.12, LOOK.lightWood, { base: true }));
  b.pop();
  // The stairs behind it are lit.
  const out = alongWall((door.from + door.to) / 2, -2.4);
  b.push(M4.translate(out[0], 0, out[1]), M4.rotY(wallYaw));
  b.quad([-2.4, -0.5, 0], [2.4, -0.5, 0], [2.4, 3, 0], [-2.4, 3, 0], [0.7, 0.74, 0.62, 0.7]);
  b.pop();
  // A shade over the table, with a fringe.
  b.at(centre[0], 0, centre[2], () => {
    b.prism(8, 0.008, 0.008, 2.22, 0.008, 0.008, 3, LOOK.cable);
    // Without caps the shade is open above and below, and the bulb can be seen from underneath.
    b.prism(20, 0.36, 0.36, 1.94, 0.14, 0.14, 2.24, [1, 0.62, 0.28, 0.85], { capTop: false, capBottom: false });
    for (let thread = 0; thread < 36; thread++) {
      const a = (thread / 36) * 2 * Math.PI;
      // Threads are centred at 1.9 and 0.08 long, so their upper ends meet the shade's rim at
      // 1.94.
      b.at(0.36 * Math.sin(a), 1.9, 0.36 * Math.cos(a), () => b.box(0.012, 0.08, 0.004, [0.94, 0.7, 0.36, 0.5]));
    }
    b.at(0, 2.0, 0, () => b.ellipsoid(0.055, 0.07, 0.055, 10, 7, [1, 0.95, 0.8, 1]));
  });
}

/** The door of the flat, hung at its edge; outside it has a bell, a number and a mat before it. */
export function buildLeaf(b: Builder): void {
  // The leaf is 0.04 narrower than the opening, which leaves 0.02 free on both sides. Its hinge
  // edge lies near x = 0, because `leafM` turns it about the origin.
  const wide = door.to - door.from - 0.04;
  b.at(wide / 2 + 0.02, 0.01, 0, () => {
    b.box(wide, door.high - 0.02, 0.05, 0x6a3c22, { base: true });
    for (const [y, h] of [
      [0.14, 0.74],
      [1.0, 0.92],
    ] as const)
      for (const z of [-0.027, 0.027]) b.at(0, y, z, () => b.box(wide - 0.2, h, 0.01, 0x7c4a2a, { base: true }));
    for (const z of [-0.06, 0.06])
      b.at(wide / 2 - 0.07, 1.0, z, () => b.ellipsoid(0.025, 0.025, 0.03, 10, 7, [0.86, 0.72, 0.4, -0.6]));
    b.at(0, 1.55, -0.034, () => b.ellipsoid(0.014, 0.014, 0.006, 10, 6, [0.9, 0.8, 0.5, -0.6]));
    // Number six, of course.
    b.push(M4.translate(0, 1.72, -0.036));
    b.box(0.12, 0.09, 0.006, [0.84, 0.7, 0.38, -0.5]);
    // Seen from the stairs +x lies on the left. The left side thus has both upright bars and the
    // right one just the lower, which reads as a six; from inside it would be mirrored.
    for (const [x, y, w, h] of [
      [0, 0.026, 0.034, 0.008],
      [0, 0, 0.034, 0.008],
      [0, -0.026, 0.034, 0.008],
      [0.014, 0.013, 0.008, 0.034],
      [0.014, -0.013, 0.008, 0.034],
      [-0.014, -0.013, 0.008, 0.034],
    ] as const)
      b.at(x, y, -0.005, () => b.box(w, h, 0.003, 0x2a1c10));
    b.pop();
  });
}
/**
 * Zero closes the door, and a positive angle in radians swings it into the room. The hinge is at
 * `door.to`, the end farther from the corner. The opening turn must come last in the chain, so
 * that it happens about the hinge.
 */
export const leafM = (open: number): Matrix => {
  const [x, z] = alongWall(door.to);
  return M4.chain(M4.translate(x, 0, z), M4.rotY(wallYaw), M4.rotY(-open));
};

export function buildTable(b: Builder): void {
  const { c, r, h } = SET.table;
  const { table, tableHi, woodDk } = LOOK;
  // Heights count from the table's surface: the slab reaches down to -0.04, and -c[1] is the
  // floor.
  b.at(...c, () => {
    b.prism(40, r, r, -h, r, r, 0, table, { topColor: tableHi });
    b.prism(40, 0.97 * r, 0.97 * r, -h - 0.04, 0.97 * r, 0.97 * r, -h, woodDk, { capTop: false });
    b.prism(12, 0.05, 0.05, -c[1], 0.045, 0.045, -h - 0.04, table);
    for (let foot = 0; foot < 3; foot++) {
      // Three feet, a third of a turn apart. The turn stands before the shift, so each foot moves
      // outwards in its own direction.
      b.push(M4.rotY((2 * Math.PI * foot) / 3 + 0.3), M4.translate(0, -c[1] + 0.04, 0.16));
      b.box(0.05, 0.06, 0.34, woodDk).pop();
    }
  });
}

export function plateMesh(b: Builder, [x, z]: Spot, r: number, col: Paint): void {
  const colour = LOOK[col];
  b.at(x, SET.table.c[1], z, () => {
    // The sloping wall is left without caps, because a top cap would lie over the plate like a lid
    // and hide what is in it.
    b.prism(28, 0.62 * r, 0.62 * r, 0, r, r, 0.016, colour, { capTop: false, capBottom: false });
    b.prism(28, 0.62 * r, 0.62 * r, 0, 0.62 * r, 0.62 * r, 0.006, shade(colour, 0.92));
    b.prism(28, r, r, 0.014, 1.01 * r, 1.01 * r, 0.018, shade(colour, 1.12), { capTop: false });
  });
}

/** A leg from a lathe: narrow and wide by turns. */
export function turned(b: Builder, h0: number, h1: number, r: number, colour: Colour): void {
  for (let part = 0; part < 6; part++) {
    // Odd parts widen and even ones narrow, so neighbours share a radius where they meet, and both
    // ends have the full r. With r = 0.025 the waist is 0.01875.
    const [low, high] = part % 2 ? [0.75 * r, r] : [r, 0.75 * r];
    const [y0, y1] = [part, part + 1].map((at) => lerp(h0, h1, at / 6)) as [number, number];
    b.prism(8, low, low, y0, high, high, y1, colour, { capTop: false });
  }
}

export function buildSideChair(b: Builder): void {
  const { wood, woodHi } = LOOK;
  for (const x of [-0.22, 0.22]) {
    for (const z of [-0.2, 0.2]) b.at(x, 0, z, () => turned(b, 0, 0.46, 0.025, wood));
    // The posts of the back start at 0.5, inside the seat's top at 0.51, so no gap opens there.
    b.at(x, 0.5, -0.21, () => turned(b, 0, 0.62, 0.028, woodHi));
  }
  b.at(0, 0.48, 0, () => b.box(0.5, 0.06, 0.46, wood));
  b.at(0, 0.53, 0, () => b.box(0.46, 0.04, 0.42, 0x6a4a3a));
  b.at(0, 1.1, -0.21, () => b.box(0.5, 0.08, 0.05, woodHi));
}
/** Cloth on both sides. */
export function buildSideChairBack(b: Builder): void {
  for (const turn of [0, Math.PI]) {
    b.push(M4.translate(0, 0.66, -0.21), M4.rotY(turn));
    b.grid(6, 6, (u, v) => {
      // Still 0.014 at the edges, so the two cloths stay apart and do not share a plane; in the
      // middle it is 0.042.
      const bulge = 0.014 + 0.028 * Math.sin(Math.PI * u) * Math.sin(Math.PI * v);
      return b.vertex([lerp(-0.2, 0.2, u), 0.4 * v, bulge], [0.4 * (u - 0.5), 0.4 * (v - 0.5), 1], plain, u, v);
    });
    b.pop();
  }
}

export function buildLightChair(b: Builder): void {
  const { lightWood, jacket } = LOOK;
  const post = (x: number, y: number, z: number, w: number, h: number, d: number, colour: Colour) =>
    b.at(x, y, z, () => b.box(w, h, d, colour, { base: true }));
  for (const x of [-0.2, 0.2]) {
    for (const z of [-0.2, 0.2]) post(x, 0, z, 0.035, 0.45, 0.035, lightWood);
    // The back posts begin where the back legs end and go on up to 0.95.
    post(x, 0.45, -0.2, 0.035, 0.5, 0.035, lightWood);
  }
  post(0, 0.45, 0, 0.46, 0.04, 0.44, lightWood);
  b.at(0, 0.88, -0.2, () => b.box(0.44, 0.08, 0.025, lightWood));
  b.at(0, 0.95, -0.24, () => {
    b.box(0.5, 0.05, 0.1, jacket);
    b.at(0, -0.35, 0.02, () => b.box(0.52, 0.7, 0.07, jacket));
    b.at(0.05, -0.62, 0.06, () => b.box(0.44, 0.3, 0.06, shade(jacket, 1.2)));
    // Its back is what one sees: quilted, with a stripe for dark streets, sleeves that hang, and a hood with fur.
    const puffs = 8;
    const rings = Array.from({ length: puffs * 2 + 1 }, (_, at) => {
      // Even rings are seams, drawn in and darker, and odd ones the puffs between. Ring 7 is a
      // puff, so the pale stripe covers its full swell; the rings above 0.9 are narrowed for the
      // shoulders.
      const [k, isSeam] = [at / (puffs * 2), at % 2 === 0];
      const wide = isSeam ? 0.285 : 0.305;
      const col = at === 7 ? 0xd8d4b8 : shade(jacket, isSeam ? 0.72 : 1.12);
      return { y: -0.74 + 0.78 * k, rx: wide * (k > 0.9 ? 0.9 : 1), rz: isSeam ? 0.072 : 0.092, cz: 0.02, col };
    });
    loft(b, rings, 22, { capTop: true, capBottom: true });
    for (const s of [-1, 1]) {
      const sleeve = Array.from({ length: 13 }, (_, at) => {
        const k = at / 12;
        return [s * (0.25 + 0.1 * Math.sin(k * 2.2)), -0.04 - 0.6 * k, 0.01 + 0.05 * k * k];
      });
      // Sleeves taper from 0.078 to 0.0588 before the quilting is applied, which makes every
      // second ring thicker.
      const radii = sleeve.map((_, at) => (0.078 - 0.0016 * at) * (at % 2 ? 1.06 : 0.9));
      K.tube(b, sleeve, radii, 11, shade(jacket, 1.02));
      const [x, y, z] = sleeve.at(-1) as V;
      b.at(x, y - 0.015, z, () => b.prism(10, 0.045, 0.045, -0.025, 0.05, 0.05, 0.02, shade(jacket, 0.55)));
    }
    b.at(0, -0.075, -0.085, () => b.ellipsoid(0.15, 0.135, 0.055, 16, 10, shade(jacket, 0.9)));
    const fur = Array.from({ length: 29 }, (_, at) => {
      // Point 28 falls on point 0 and closes the hood. Both are even and so have the same
      // thickness, which hides the join.
      const a = (at / 28) * 2 * Math.PI;
      return [0.14 * Math.sin(a), 0.045 - 0.02 * Math.cos(a), -0.045 - 0.065 * Math.cos(a)];
    });
    K.tube(
      b,
      fur,
      fur.map((_, at) => (at % 2 ? 0.032 : 0.024)),
      8,
      0xc8b48e,
    );
  });
}

export function buildChairFrame(b: Builder): void {
  const { back, front, recline, seatY, top, half, arm } = SET.chair;
  const bar = (points: readonly (readonly number[])[], radius: number) =>
    K.tube(
      b,
      points,
      points.map(() => radius),
      7,
      LOOK.woodHi,
    );
  // Where the leaning back is at a given height: at the top, 1.04, it is at -0.445. Arms and posts
  // both use it, so they meet.
  const high = (y: number) => back - 0.02 - Math.sin(recline) * y;
  for (const side of [-1, 1]) {
    bar(
      [
        [side * arm, 0, front],
        [side * arm, seatY + 0.22, front - 0.02],
        [side * arm, seatY + 0.25, 0],
        [side * half, seatY + 0.24, high(seatY + 0.24)],
      ],
      0.022,
    );
    bar(
      [
        [side * half, 0, back - 0.02],
        [side * half, seatY, high(seatY)],
        [side * half, top, high(top)],
      ],
      0.022,
    );
  }
  bar(
    [
      [-half, top, high(top)],
      [0, top + 0.03, high(top) - 0.01],
      [half, top, high(top)],
    ],
    0.024,
  );
  for (const z of [front, back])
    bar(
      [
        [-arm, seatY - 0.03, z],
        [arm, seatY - 0.03, z],
      ],
      0.018,
    );
}
export function buildChairWeave(b: Builder): void {
  const { back, recline, seatY, top, half } = SET.chair;
  // The same lean and starting line as the frame's posts, so frame and weave must change together
  // through `SET.chair`.
  b.push(M4.translate(0, 0, back - 0.02), M4.rotX(-recline));
  b.grid(8, 10, (u, v) => {
    const z = 0.012 + 0.03 * Math.sin(Math.PI * u) * (0.6 + 0.4 * Math.sin(Math.PI * v));
    // The cloth stays 0.02 inside the posts and covers heights from 0.48 to 0.98, measured along
    // the lean.
    const point = [lerp(-half + 0.02, half - 0.02, u), lerp(seatY + 0.1, top - 0.06, v), z];
    return b.vertex(point, [0, 0, 1], plain, u * 1.25, v * 1.15);
  });
  b.pop();
}
export function buildChairSeat(b: Builder): void {
  const { back, front, seatY, arm } = SET.chair;
  const wide = arm - 0.06;
  b.grid(6, 5, (u, v) => {
    const y = seatY + 0.02 + 0.04 * Math.sin(Math.PI * u) * Math.sin(Math.PI * v);
    return b.vertex([lerp(-wide, wide, u), y, lerp(front, back + 0.02, v)], [0, 1, 0], plain, 2 * u, 2 * v);
  });
  // The box's upper side is at `seatY` + 0.02, exactly where the edges of the cushion lie.
  b.at(0, seatY - 0.005, (front + back + 0.02) / 2, () =>
    b.box(2 * wide, 0.05, front - back - 0.02, shade(LOOK.seat, 0.8)),
  );
}

export function buildCable(b: Builder): void {
  // With a radius of 0.005 the cable's underside is 0.001 above the floor, so the two surfaces
  // don't flicker through each other.
  const points = SET.cable.map(([x, z]) => [x, 0.006, z]);
  K.tube(
    b,
    points,
    points.map(() => 0.005),
    5,
    LOOK.cable,
  );
  // The loop lies around the fifth point of the cable. Inserting a point before it in `SET.cable`
  // moves the loop.
  const [x, z] = SET.cable[4]!;
  const ring = Array.from({ length: 11 }, (_, at) => {
    const a = (at / 10) * 2 * Math.PI;
    return [x + 0.07 * Math.sin(a), 0.008, z + 0.05 * Math.cos(a)];
  });
  K.tube(
    b,
    ring,
    ring.map(() => 0.005),
    5,
    LOOK.cable,
  );
}

// ── All of it ──

export interface Room {
  meshes: Record<string, Mesh>;
  tex: Record<string, Texture>;
}

/**
 * The keys become the names of the meshes, and `draw` looks them up as plain strings, so a renamed
 * key is not caught by the compiler.
 */
const builders: Record<string, (b: Builder) => unknown> = {
  floor: buildFloor,
  walls: buildWalls,
  trim: buildTrim,
  sideboard: buildSideboard,
  sideboardTop: buildSideboardTop,
  wardrobe: buildWardrobe,
  cornice: buildCornice,
  window: buildWindow,
  cable: buildCable,
  leaf: buildLeaf,
  sideChair: buildSideChair,
  sideChairBack: buildSideChairBack,
  lightChair: buildLightChair,
  chairFrame: buildChairFrame,
  chairWeave: buildChairWeave,
  chairSeat: buildChairSeat,
  table: buildTable,
  plates: (b) => {
    for (const { c, r, col } of SET.plates) plateMesh(b, c, r, col);
  },
};

export const build = (r: Renderer): Room => ({
  meshes: Object.fromEntries(Object.entries(builders).map(([name, fill]) => [name, r.build(fill)])),
  tex: {
    paper: r.texture(256, paperTex),
    drawers: r.texture(256, drawersTex),
    doors: r.texture(128, doorsTex, { height: 256, clamp: true }),
    window: r.texture(256, windowTex, { clamp: true }),
    upholstery: r.texture(128, upholsteryTex),
    weave: r.texture(128, weaveTex),
    seat: r.texture(128, seatTex),
  },
});

/** `armchair` is where he has pushed it. */
export function draw(r: Renderer, { meshes, tex }: Room, armchair: Placed = SET.armchair, doorOpen = 0): void {
  // Without a place the mesh is drawn where it was built, in the room's own coordinates. Without a
  // picture the colours of its vertices are used.
  const piece = (name: string, place: Matrix | null = null, picture?: string) =>
    r.draw(meshes[name]!, place, picture ? { texture: tex[picture]! } : {});
  piece('floor');
  piece('walls', null, 'paper');
  piece('trim');
  piece('sideboard', null, 'drawers');
  piece('sideboardTop', null, 'drawers');
  piece('wardrobe', null, 'doors');
  piece('cornice');
  piece('window', null, 'window');
  piece('cable');
  piece('leaf', leafM(doorOpen));
  for (const [name, place] of Object.entries(guests)) {
    const m = placeM(place);
    // The chair is chosen by the guest's name, so renaming this key in `guests` would seat him on
    // an ordinary one.
    if (name === 'kolya') piece('lightChair', m);
    else {
      piece('sideChair', m);
      piece('sideChairBack', m, 'upholstery');
    }
  }
  // Frame, weave and seat share one matrix, so they move as a single chair.
  const m = placeM(armchair);
  piece('chairFrame', m);
  piece('chairWeave', m, 'weave');
  piece('chairSeat', m, 'seat');
  piece('table');
  piece('plates');
}
