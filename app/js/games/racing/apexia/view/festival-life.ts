/*
 * Builds simple meshes of people, a radar dish, a balloon, a turntable and a screen, and places
 * them at the festival, the stalls and the radar. The meshes themselves are rigid: movement comes
 * from the matrix that draw works out from the time. draw goes through stalls and radars, then the
 * festival ground, then the boards still to be broken, and skips what is far off or out of view.
 * They share one shader and a white texture, which party swaps for the screen and must put back
 * before the boards are drawn.
 */
import { PLAIN } from '../cars/skin-layout.ts';
import { hexRgb, rng } from '../core/math.ts';
import { M4 } from '../core/matrices.ts';
import type { Game } from '../drive/game.ts';
import { Batch, type Colour, col, MAT, shade } from '../scene/batch.ts';
import { type BoardKind, boardMesh } from '../scene/board.ts';
import { CYAN, ORANGE, PAPER, PINK, YELLOW } from '../scene/letters.ts';
import { FS } from '../scene/pieces.ts';
import { oq, vq } from '../scene/props.ts';
import type { Piece } from '../world/records.ts';
import type { World } from '../world/world.ts';
import type { CarState } from './car-drawing.ts';
import type { Environment } from './light.ts';
import type { CameraInput, CameraMatrices, Renderer } from './renderer.ts';

const shirts = [PINK, ORANGE, YELLOW, CYAN, PAPER, col('#3a5a8a'), col('#4a7a4a'), col('#5a4a6a'), col('#c84a3a')];
const skins = [col('#e8b890'), col('#d8a078'), col('#f0c8a4')];
const hairs = [col('#3a2a20'), col('#8a6a3a'), col('#d8b060'), col('#5a5a5a')];

/** Somebody seen from the street: no face, but shoulders and a colour. He looks to −z. */
function person(b: Batch, tall: number, hasArms: boolean, pick: (list: readonly Colour[]) => Colour): void {
  // Heights scale with tall, widths do not. Boxes take a centre and half sizes, so at tall = 1 the
  // legs fill 0 to 0.84 and the body 0.84 to 1.44. The hair sits slightly towards +z, at the back
  // of the head.
  const shirt = pick(shirts);
  const skin = pick(skins);
  b.box(0, 0.42 * tall, 0, 0.15, 0.42 * tall, 0.11, col('#34405a'));
  b.box(0, 1.14 * tall, 0, 0.22, 0.3 * tall, 0.13, shirt);
  b.box(0, 1.58 * tall, 0, 0.1, 0.13, 0.11, skin);
  b.box(0, 1.7 * tall, 0.02, 0.115, 0.06, 0.125, pick(hairs));
  for (const side of [-1, 1])
    if (hasArms) b.beam([0.24 * side, 1.36 * tall, 0], [0.34 * side, 1.95 * tall, -0.1], 0.09, skin);
    else b.box(0.27 * side, 1.12 * tall, 0, 0.05, 0.3 * tall, 0.07, shade(shirt, 0.9));
}
type Rect = readonly [x0: number, z0: number, x1: number, z1: number];
/** So many people in a rectangle, who all look the same way, more or less. */
export function crowdGroup(seed: number, [x0, z0, x1, z1]: Rect, count: number, yaw: number, wild = 0): Batch {
  const b = new Batch(4096);
  b.uvw = PLAIN;
  // The seed fixes places, heights, colours and raised arms, but only while the random calls keep
  // their order; one more call in between changes everybody after it.
  const random = rng(seed);
  for (let k = 0; k < count; k++) {
    b.setM(random.range(x0, x1), 0, random.range(z0, z1), yaw + random.range(-0.35, 0.35));
    // wild is the share of people with their arms up: none at 0, a little under half at 0.45.
    person(b, random.range(0.9, 1.08), random() < wild, (list) => random.pick(list));
  }
  // Without this, anything added to the batch later would still be placed by the matrix of the
  // last person.
  b.clearM();
  return b;
}

interface Crowd {
  key: string;
  build: () => Batch;
  phase: number;
  slow?: boolean;
}
function crowds(): Crowd[] {
  const { pit, zones } = FS;
  // The pit is cut into three strips with 1 left free on either side: a width of 30 gives 1 to 9,
  // 11 to 19 and 21 to 29. As separate meshes the strips can jump out of step.
  const w = (pit.x1 - pit.x0) / 3;
  const [shown, idle] = zones;
  const fans = [0, 1, 2].map((k): Crowd => {
    const rect: Rect = [pit.x0 + 1 + k * w, pit.z0 + 3, pit.x0 + (k + 1) * w - 1, pit.z1 - 1.5];
    return { key: `fans${k}`, build: () => crowdGroup(91 + k, rect, 70, Math.PI, 0.45), phase: 2.1 * k };
  });
  const around: Rect = [shown.x0 + 16, shown.z0 + 2, shown.x1 - 2, shown.z1 - 2];
  const about: Rect = [idle.x0 + 2, idle.z0 + 2, idle.x1 - 2, idle.z1 - 9];
  return [
    ...fans,
    { key: 'idle', build: () => crowdGroup(97, about, 34, 0), phase: 0.4, slow: true },
    { key: 'shown', build: () => crowdGroup(99, around, 30, Math.PI / 2), phase: 2.2, slow: true },
  ];
}

/** Hollow towards −z, and leaning back a little. */
function radarDish(): Batch {
  const b = new Batch(256);
  b.uvw = PLAIN;
  const [white, dark] = [col('#f0f0ea'), col('#5a5e62')];
  b.box(0, 0.25, 0, 0.3, 0.25, 0.3, dark);
  // Depth of the bowl: 0.5 in the middle and 0 at x = ±3.2, which leaves the outer edges nearer to
  // −z than the middle.
  const bow = (x: number) => 0.5 * (1 - (x / 3.2) ** 2);
  const plain = [...PLAIN, ...PLAIN, ...PLAIN, ...PLAIN];
  for (let k = 0; k < 8; k++) {
    const [x0, x1] = [-3.2 + 0.8 * k, -2.4 + 0.8 * k];
    // Two skins 0.02 apart with opposite normals, since the hollow and the back are seen from
    // different sides; the back is darker.
    for (const [z, colour, way] of [
      [0, white, -1],
      [0.02, shade(white, 0.75), 1],
    ] as const) {
      const at = (x: number, y: number, back: number): [number, number, number] => [x, y, z - back + bow(x)];
      oq(b, [at(x0, 0.4, 0.4), at(x1, 0.4, 0.4), at(x1, 1.7, 0.1), at(x0, 1.7, 0.1)], colour, 0, plain, [0, 0, way]);
    }
  }
  b.beam([0, 0.5, 0], [0, 1.05, -1.6], 0.05, dark);
  b.box(0, 1.1, -1.65, 0.15, 0.15, 0.15, dark);
  return b;
}
/** A car stands on it, for whoever wants to walk round one. */
function turntable(): Batch {
  const b = new Batch(256);
  b.uvw = PLAIN;
  b.cyl(0, 0.32, 0, 4.2, 0.12, 24, col('#38383e'), 0, { topCol: col('#46464e') });
  // Every second of the 24 steps carries a lamp, twelve in all, just inside the rim.
  for (let k = 0; k < 24; k += 2) {
    const a = (k / 24) * 2 * Math.PI;
    b.box(3.9 * Math.cos(a), 0.46, 3.9 * Math.sin(a), 0.12, 0.02, 0.12, col('#fff4d0'), MAT.LAMP);
  }
  return b;
}
const screenQuad = (w: number, h: number): Batch => {
  const b = new Batch(8);
  // Seen from −z, +x is on the left, so the quad starts there with u = 0 and writing reads the
  // right way round. v is 1 along the bottom, as a canvas counts down from its top.
  vq(b, [w / 2, 0], [-w / 2, 0], [0, h], [0, 0, -1], [255, 255, 255, 255], MAT.AD, [0, 1, 1, 1, 1, 0, 0, 0]);
  return b;
};

/** A balloon over the meadow, in the colours of the festival. */
function balloon(): Batch {
  const b = new Batch(2048);
  b.uvw = PLAIN;
  const [rows, sides] = [10, 16];
  const ring = (k: number): readonly [r: number, y: number] => {
    const t = (k / rows) * Math.PI;
    // Row 0 is the top, with radius 0 at y = 23. At row 10 the sine gives nothing and the added 1
    // leaves an open mouth at y = 5. Past row 6 each row is narrowed by another 7%: row 8 has 4.7
    // * 0.86, about 4.
    return [Math.sin(t) * 8 * (k > 6 ? 1 - (k - 6) * 0.07 : 1) + (k === rows ? 1 : 0), 14 + Math.cos(t) * 9];
  };
  for (let k = 0; k < rows; k++)
    for (let i = 0; i < sides; i++) {
      const at = (row: number, side: number): [number, number, number] => {
        const [r, y] = ring(row);
        return [Math.cos((side / sides) * 2 * Math.PI) * r, y, Math.sin((side / sides) * 2 * Math.PI) * r];
      };
      // Sixteen sides divide evenly by four colours, so the stripes close without two alike side
      // by side.
      const colour = [PINK, ORANGE, YELLOW, PAPER][i % 4]!;
      b.quad(at(k + 1, i), at(k, i), at(k, i + 1), at(k + 1, i + 1), colour, MAT.LAMP);
    }
  for (const [x, z] of [
    [-0.7, -0.7],
    [0.7, -0.7],
    [0.7, 0.7],
    [-0.7, 0.7],
  ] as const)
    b.beam([x, 1.1, z], [x * 1.3, 5.2, z * 1.3], 0.05, col('#3a3a3a'));
  b.box(0, 0.55, 0, 0.85, 0.55, 0.85, col('#9a7040'));
  return b;
}

type Put = (key: string, build: () => Batch, x: number, y: number, z: number, yaw: number) => void;
type IsSeen = (x: number, y: number, z: number, size: number, most: number) => boolean;

/** What moves where nobody drives: people, a radar, a balloon, and boards that wait to be broken. */
export class FestivalLife {
  private readonly places: Piece[];
  private readonly site: Piece | undefined;
  private readonly world: World;
  private readonly crowds = crowds();
  private readonly screen = Object.assign(document.createElement('canvas'), { width: 256, height: 128 });
  /**
   * Time of the last painting. At -1 even a first frame at time 0 counts as stale and gets a
   * picture.
   */
  private shownAt = -1;

  constructor(world: World) {
    this.world = world;
    this.places = world.pieces.filter(({ kind }) => kind === 'stalls' || kind === 'radar');
    this.site = world.pieces.find(({ kind }) => kind === 'festival');
  }

  draw(r: Renderer, game: Game, { time, night }: Environment, cam: CameraInput, C: CameraMatrices): void {
    const { gl, gpu } = r;
    const { u } = r.use('thing');
    gpu.bind(0, r.tex('white'));
    const put: Put = (key, build, x, y, z, yaw) => {
      gl.uniformMatrix4fv(u.uModel!, false, M4.pose([x, y, z], yaw));
      gpu.draw(r.mesh(key, build));
    };
    // size is half the edge of the box tested against the view, and most is a distance on the
    // ground that ignores height.
    const isSeen: IsSeen = (x, y, z, size, most) =>
      Math.hypot(x - cam.x, z - cam.z) < most &&
      M4.boxVisible(C.planes, x - size, y - size, z - size, x + size, y + size, z + size);
    for (const { kind, x, y, z, yaw, seed } of this.places) {
      if (kind === 'radar') {
        if (isSeen(x, y + 12, z, 4, 1400)) put('dish', radarDish, x, y + 12.65, z, time * 1.3);
        continue;
      }
      if (night > 0.6 || !isSeen(x, y, z, 16, 260)) continue;
      // Three variants serve all the stalls. Key and seed both follow from k, so one key stands
      // for one and the same crowd.
      const k = seed % 3;
      const bob = Math.sin(time * 0.9 + k) * 0.015;
      // Buyers stand at negative z and are turned half round, sellers stand at positive z, so the
      // two rows face each other. Only the buyers bob.
      put(`buyers${k}`, () => crowdGroup(k + 3, [-12, -3, 12, -1.4], 9, Math.PI), x, y + bob, z, yaw);
      put(`sellers${k}`, () => crowdGroup(k + 9, [-12, 0.8, 12, 1.1], 4, 0), x, y, z, yaw);
    }
    if (this.site) this.party(r, this.site, time, isSeen, put);
    for (const { id, prop } of this.world.boards) {
      // Boards already listed in the profile are left out. The first two characters of an id are
      // the kind, and boards of one kind share a mesh.
      if (game.profile.boards.includes(id) || !isSeen(prop.x, prop.y + 1, prop.z, 2, 260)) continue;
      const kind = id.slice(0, 2) as BoardKind;
      put(`board-${kind}`, () => boardMesh(kind), prop.x, prop.y, prop.z, prop.yaw);
    }
  }

  /** They jump, but never all at once; the table turns, and the screen says what it is all about. */
  private party(r: Renderer, site: Piece, time: number, isSeen: IsSeen, put: Put): void {
    const { x, y, z, yaw } = site;
    // Tested on its own and up to 2400 away, since the balloon is to be seen long after the ground
    // below has been skipped. It goes round an oval of 50 by 40 in about 314 seconds.
    if (isSeen(x, y + 40, z, 30, 2400)) {
      const a = time * 0.02;
      put('balloon', balloon, x + Math.sin(a) * 50, y + 46 + Math.sin(time * 0.11) * 6, z + Math.cos(a) * 40, a);
    }
    if (!isSeen(x, y, z, 40, 320)) return;
    for (const { key, build, phase, slow } of this.crowds) {
      // The absolute value turns the sine into bounces, up to 0.16 high and about 0.8 seconds
      // each. Slow crowds only shift up and down by 0.012.
      const hop = slow ? Math.sin(time * 0.9 + phase) * 0.012 : Math.abs(Math.sin(time * 3.9 + phase)) * 0.16;
      put(key, build, x, y + 0.11 + hop, z, yaw);
    }
    const [tx, tz] = within(site, FS.table);
    put('turntable', turntable, tx, y - 0.1, tz, time * 0.4);
    // Limits painting to about eight times a second. The absolute difference also catches a clock
    // that has been set back.
    const isStale = Math.abs(time - this.shownAt) > 0.12;
    if (isStale) this.paintScreen(time);
    const { w, h, at } = FS.screen;
    const [sx, sz] = within(site, at);
    r.gpu.bind(0, r.canvasTex('festscreen', this.screen, isStale, false));
    put('festscreen', () => screenQuad(w, h), sx, y + 2.6, sz, yaw);
    r.gpu.bind(0, r.tex('white'));
  }

  /** The car that turns there. */
  onShow(time: number, cam: CameraInput): CarState | null {
    const { site } = this;
    if (!site || Math.hypot(site.x - cam.x, site.z - cam.z) > 200) return null;
    const [x, z] = within(site, FS.table);
    const [pink, yellow] = [hexRgb('#e6146e'), hexRgb('#ffd23a')];
    // The yaw has to follow the same time * 0.4 as the turntable in party, or the car would slide
    // round on it.
    return { id: 'perkons', x, y: site.y + 0.36, z, yaw: time * 0.4, paint1: pink, paint2: yellow };
  }

  private paintScreen(time: number): void {
    this.shownAt = time;
    const { width: w, height: h } = this.screen;
    const pen = this.screen.getContext('2d')!;
    const sky = pen.createLinearGradient(0, 0, w, h);
    // The hue goes round once in 15 seconds, with the far corner 70 degrees ahead.
    const turn = (time * 24) % 360;
    sky.addColorStop(0, `hsl(${turn} 80% 24%)`);
    sky.addColorStop(1, `hsl(${turn + 70} 90% 44%)`);
    pen.fillStyle = sky;
    pen.fillRect(0, 0, w, h);
    for (let k = 0; k < 16; k++) {
      // Bars stand between 0.1 and 0.5 of the height, about 13 to 64 of 128 pixels. k % 5 varies
      // their speed and k * 1.7 their start, so they do not move as one.
      const high = (0.2 + 0.8 * Math.abs(Math.sin(time * (2.2 + (k % 5) * 0.7) + k * 1.7))) * h * 0.5;
      pen.fillStyle = k % 2 ? '#ffd23a' : '#ffffff';
      pen.fillRect(k * 16 + 3, h - high, 10, high);
    }
    const lines = ['APEXIA', 'RĪGA 2001', 'VĒL VIENU APLI', 'LĪGO!'];
    // Each line stays for 2.4 seconds, and the four come round again after 9.6.
    const line = lines[Math.floor(time / 2.4) % lines.length]!;
    pen.font = 'italic 900 34px Arial';
    pen.textAlign = 'center';
    // The dark copy goes first, 2 pixels off, so the white one on top leaves it as a shadow. The
    // last argument of fillText squeezes a long line into 240 pixels.
    for (const [colour, by] of [
      ['#16121a', 2],
      ['#ffffff', 0],
    ] as const) {
      pen.fillStyle = colour;
      pen.fillText(line, w / 2 + by, 48 + by, w - 16);
    }
  }
}
/**
 * Turns an offset in a piece's own axes into world x and z: with a yaw of 90°, [2, 0] ends up 2
 * further along z. As a const below the class it can be used only once the module has loaded,
 * which holds for calls made from methods.
 */
const within = ({ x, z, yaw }: Piece, [lx, lz]: readonly [number, number]): [number, number] => [
  x + lx * Math.cos(yaw) - lz * Math.sin(yaw),
  z + lx * Math.sin(yaw) + lz * Math.cos(yaw),
];
