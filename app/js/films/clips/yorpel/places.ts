/*
 * Furnishes the places where the film is shot and draws them for the current moment. A place
 * builds its fixed scenery, then takes light from the shot and draws whatever the world holds just
 * now, such as a car, a lamp or the luggage. See-through and glowing things go into glow, apart
 * from the solid ones in draw. Movable meshes are fetched by name from THINGS, so a name used in a
 * draw call needs its entry there. The car, the wheel and the driver share measurements with
 * people.ts.
 */
import { ease } from '#kits/films/frame.ts';
import { buildHand } from '#kits/films/hands.ts';
import { bush, stone, tree } from '#kits/films/things/nature.ts';
import { hills } from '#kits/films/things/sky.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { axesOf } from '#lib/gpu/camera.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { glow } from '../kit/cast/head.ts';
import type { CastMoment, CastPlace, CastTools } from '../kit/cast/stage.ts';
import { keyDir } from '../kit/key-light.ts';
import { LETTER_FONT } from '../kit/letters.ts';
import { strut } from '../kit/pieces.ts';
import { body, CAR, carWheel, door, glass, HINGE, steering } from './car.ts';
import {
  canyonPiece,
  farGround,
  flowerClumps,
  groundTiles,
  PERIOD,
  quadsZ,
  roadMatrix,
  roadMesh,
  skyDome,
} from './land.ts';
import { SINGER } from './paint.ts';
import { wheelSetup } from './people.ts';
import { bob, type Daylight, soloist, type Take } from './shots.ts';
import type { World } from './world.ts';

const { sin, cos, PI } = Math;
type Moment = CastMoment<World>;
type Place = CastPlace<World>;
const lightKind = ({ shot }: Moment): Daylight => (shot as Take).light;

// ── Light ──

interface Light {
  sun: V;
  top: V;
  bottom: V;
  haze: V;
  fog: readonly [near: number, far: number];
  bloom: number;
  shade: number;
}
export const LIGHTS: Readonly<Record<Daylight, Light>> = {
  day: {
    sun: [0.6, 0.57, 0.48],
    top: [0.52, 0.56, 0.62],
    bottom: [0.42, 0.38, 0.32],
    haze: [0.82, 0.88, 0.9],
    fog: [90, 1100],
    bloom: 0.3,
    shade: 0.38,
  },
  back: {
    sun: [0.9, 0.72, 0.46],
    top: [0.56, 0.52, 0.52],
    bottom: [0.52, 0.42, 0.34],
    haze: [1, 0.84, 0.6],
    fog: [18, 420],
    bloom: 0.8,
    shade: 0.32,
  },
  golden: {
    sun: [0.72, 0.52, 0.32],
    top: [0.54, 0.47, 0.46],
    bottom: [0.48, 0.36, 0.28],
    haze: [1, 0.74, 0.5],
    fog: [22, 480],
    bloom: 0.6,
    shade: 0.25,
  },
  sunset: {
    sun: [0.8, 0.46, 0.3],
    top: [0.46, 0.4, 0.5],
    bottom: [0.44, 0.3, 0.28],
    haze: [0.96, 0.56, 0.38],
    fog: [25, 520],
    bloom: 0.7,
    shade: 0.32,
  },
  night: {
    sun: [0.24, 0.28, 0.44],
    top: [0.2, 0.24, 0.4],
    bottom: [0.13, 0.15, 0.24],
    haze: [0.1, 0.13, 0.27],
    fog: [14, 260],
    bloom: 0.6,
    shade: 0.3,
  },
};
const envFor = (now: Moment): Lighting => {
  const { sun, top, bottom, haze, fog } = LIGHTS[lightKind(now)];
  const isBack = ['back', 'sunset'].includes(lightKind(now));
  // Shots whose camera name starts with 'air' get a fixed sun slanting downwards, while the others
  // take its direction from the camera through keyDir. The same test in drawCar leaves out the
  // car's thrown shadow.
  const isHigh = now.shot.cam.startsWith('air');
  const lamp = now.world.lamp;
  return {
    sunDir: isHigh ? V3.norm([0.62, -0.48, 0.3]) : keyDir(now.camera, isBack),
    sunColor: sun,
    ambTop: top,
    ambBottom: bottom,
    fogColor: haze,
    clear: haze,
    fogNear: fog[0],
    fogFar: fog[1],
    ...(lamp && { points: [{ pos: V3.add(lamp, [-0.2, 1.5, 0.5]), color: [0.5, 0.36, 0.18], fall: 0.8 }] }),
  };
};
/** Everybody before the sun. */
const SIL = [0.2, 0.07, 0.13, 1];

// ── What is everywhere ──

function drawFar(now: Moment, { draw, T }: CastTools, ground: V): void {
  // Sky and far ground travel with the camera in x and z, so no ride gets closer to their rim. The
  // ground lies at -0.1, where a place's own floor covers it, and its mesh is white so that the
  // tint alone gives the colour.
  const [x = 0, , z = 0] = now.camera.eye ?? [];
  draw('sky', M4.chain(M4.translate(x, 0, z), M4.rotY(2.2)), {
    texture: T.get(`sky:${lightKind(now)}`),
    glows: true,
    noFog: true,
  });
  draw('far', M4.translate(x, -0.1, z), { tint: ground });
}
function drawCar(now: Moment, { draw, r }: CastTools): void {
  const { car } = now.world;
  if (!car) return;
  const { m, spin, door: open } = car;
  // Used once for the shadow and once for the car itself, so an open door shows the same in both.
  // Wheels and steering are drawn apart and throw no shadow here.
  const parts = (options = {}) => {
    draw('car', m, options);
    draw('door', M4.chain(m, M4.translate(...HINGE), M4.rotY(-open)), options);
  };
  if (!now.shot.cam.startsWith('air')) throwShadows(r, floorAt(0.025), { dir: keyDir(now.camera) }, parts, 0.36);
  parts({ spec: [0.5, 30] });
  const turned = M4.rotX(spin);
  for (const z of [CAR.front, CAR.back]) {
    // The right wheel is the left one turned by half a turn, which reverses its axle; the negative
    // spin makes both roll the same way.
    draw('wheel', M4.chain(m, M4.translate(-0.82, CAR.wheelR, z), turned));
    draw('wheel', M4.chain(m, M4.translate(0.82, CAR.wheelR, z), M4.rotY(PI), M4.rotX(-spin)));
  }
  // In the hands of whoever sits there, as it was measured.
  const { frame } = wheelSetup();
  // Rebuilds the driver's chest from his seat at 0.37, 0.53, -0.1 and his lean of -0.18, because
  // the wheel's frame was measured from there. Changing the seat or the lean means changing this
  // too.
  const chest = M4.chain(M4.translate(0.37, 0.53 + 0.06, -0.1), M4.rotX(-0.18));
  draw('steering', M4.chain(m, chest, frame, M4.rotZ(0.12 * sin(now.t * 1.7))));
}
const drawGlass = ({ world }: Moment, { draw }: CastTools) => {
  if (world.car) draw('glass', world.car.m, { blend: true, alpha: 0.2, tint: [0.8, 0.92, 1], spec: [1, 40] });
};
function drawSun(now: Moment, { lights }: CastTools): void {
  const { sun } = now.world;
  if (!sun) return;
  const { eye, forward, right, up } = axesOf(now.camera);
  const far = 60;
  // Dividing by 360 gives half the angle in radians: a fov of 40 makes half about 21.8 at a
  // distance of 60. Place and size both grow with it, so the sun keeps its spot and its size in
  // the picture when the lens changes.
  const half = far * Math.tan(((now.camera.fov ?? 40) * PI) / 360);
  const at = V3.add(
    V3.add(eye, V3.mul(forward, far)),
    V3.add(V3.mul(right, sun[0] * half * 2), V3.mul(up, sun[1] * half * 2)),
  );
  lights.glow(at, half * 0.5, [1, 0.96, 0.82], 1);
  lights.glow(at, half * 1.9, [1, 0.7, 0.36], 0.45);
}
/**
 * Spread first into the three outdoor places, so what a place sets afterwards wins.
 */
const common = {
  light: envFor,
  people: ({ world }: Moment) => (world.silhouette ? { flat: SIL } : undefined),
  shadows: (now: Moment) => [[floorAt(0.02), LIGHTS[lightKind(now)].shade] as const],
} as const;

// ── The canyon ──

const PIECES = 8;
const canyon: Place = {
  ...common,
  build(room) {
    const signs = room.on('chevron');
    const b = room.on('');
    const g = rand(8);
    for (let s = 30; s < 600; s += 26) {
      const m = roadMatrix(s);
      const x = s % 52 ? -4.1 : 4.1;
      // Posts and signs are then placed relative to the road at s. Both builders need the same
      // push, and a pop at the end of the round, or the next post would start from this one's
      // place.
      for (const each of [signs, b]) each.push(m);
      if (s % 3 === 0)
        signs.quad([x - 0.6, 0.7, 0], [x + 0.6, 0.7, 0], [x + 0.6, 1, 0], [x - 0.6, 1, 0], [1, 1, 1, 0.2]);
      b.at(x, 0, -0.02, () => b.box(0.06, 1, 0.04, 0xe8e4dc, { base: true }));
      b.at(-x * (1 + 0.3 * g()), 0, 8 * g(), () =>
        g() < 0.5 ? stone(b, 0.5 + 0.7 * g(), 0xa86848, s) : bush(b, 0.5 + 0.4 * g(), 0x8a9a50, s),
      );
      for (const each of [signs, b]) each.pop();
    }
  },
  draw(now, tools) {
    drawFar(now, tools, [0.62, 0.42, 0.3]);
    for (let piece = 0; piece < PIECES; piece++) tools.draw(`canyon${piece}`);
    tools.draw('road');
    drawCar(now, tools);
  },
  glow: drawGlass,
  // Switches off the floor shadows that common would give; the car still throws its own in
  // drawCar.
  shadows: () => [],
  bloom: 0.3,
};

// ── The steppe ──

const steppe: Place = {
  ...common,
  build(room) {
    groundTiles(room.on('steppe'), 128, 8, -0.01);
    const b = room.on('');
    hills(b, 9, 0xb09a6a, 190, 16);
    const g = rand(14);
    for (let at = 0; at < 70; at++) {
      const [x, z] = [(g() - 0.5) * 90, -60 + 70 * g()];
      // Keeps the middle clear near the front: draws of 0.5 and 0.8 give x 0 and z -4, and that
      // bush is dropped.
      if (Math.abs(x) < 16 && z > -14) continue;
      b.at(x, 0, z, () => bush(b, 0.35 + 0.5 * g(), g() < 0.5 ? 0x8a9450 : 0xa89a58, at));
    }
  },
  draw(now, tools) {
    const { world } = now;
    drawFar(now, tools, [0.66, 0.58, 0.41]);
    tools.draw('straight', M4.translate(world.road, 0, 0));
    drawCar(now, tools);
    if (world.lamp) tools.r.draw(tools.parts.prop('yorpelFloorLamp'), M4.translate(...world.lamp));
  },
  glow(now, tools) {
    drawGlass(now, tools);
    drawSun(now, tools);
    const { lamp } = now.world;
    if (lamp) tools.lights.glow(V3.add(lamp, [0, 1.55, 0]), 1.9, [1, 0.8, 0.45], 0.5);
  },
  bloom: 0.35,
};

// ── The field ──

/** What one puts down in order to dance. */
const LEFT = [
  ['yorpelFloorLamp', 'yorpelLamp', 2.9, 0, -3.4, 0],
  ['yorpelAquarium', 'yorpelFish', -3.4, 0.13, -3.1, 0.4],
  ['yorpelSuitcase', 'yorpelPink', -4.3, 0.44, -2.6, 1.2],
  ['yorpelBarbell', 'yorpelAthlete', 4.3, 0.17, -2.9, 0.3],
  ['yorpelDrum', 'yorpelFlippers', -2.6, 0.2, -3.7, 0],
  ['yorpelPot', 'yorpelCactus', 3.6, 0.07, -2.7, 0],
] as const;
const field: Place = {
  ...common,
  // Brightens the textured ground alone; the key of untextured scenery is the empty string and
  // gets no tint.
  surface: (key) => (key ? { tint: [1.22, 1.18, 0.95] } : {}),
  build(room) {
    groundTiles(room.on('field'), 128, 8, 0);
    const b = room.on('');
    hills(b, 3, 0x7f9a4e, 110, 11);
    const g = rand(6);
    // Sixteen trees on an arc of 1.3 radians to either side of -z, between 38 and 60 away, so the
    // field is closed off at the back and open at the front.
    for (let at = 0; at < 16; at++) {
      const angle = PI + (at / 15 - 0.5) * 2.6;
      const far = 38 + 22 * g();
      b.at(far * sin(angle), 0, far * cos(angle), () => tree(b, { seed: at, height: 5 + 4 * g() }));
    }
  },
  draw(now, tools) {
    const { world } = now;
    drawFar(now, tools, [0.5, 0.54, 0.28]);
    // The soloist holds their own piece in dancer(), so it is left out here; otherwise it would be
    // seen twice.
    if (world.luggage)
      for (const [id, owner, x, y, z, turn] of LEFT)
        if (owner !== soloist(now.t))
          tools.r.draw(tools.parts.prop(id), M4.chain(M4.translate(x, y, z), M4.rotY(turn)));
    if (world.frame) tools.draw('frame', M4.translate(...world.frame));
    if (world.keys) tools.draw('keys', M4.chain(M4.translate(...world.keys), M4.rotZ(0.3 * sin(now.t * 6))));
    if (world.hands) drawHands(now.t, tools);
  },
  glow(now, tools) {
    const isFar = now.world.hands;
    if (!isFar && !now.world.silhouette)
      for (const place of [null, M4.chain(M4.translate(0.7, 0, 9.6), M4.rotY(PI))])
        tools.draw('clumps', place, { texture: tools.T.get('clump'), blend: true, tint: [1.35, 1.3, 1.2] });
    drawSun(now, tools);
    const { lamp } = now.world;
    if (lamp) tools.lights.glow(V3.add(lamp, [0, 1.55, 0]), 1.9, [1, 0.8, 0.45], 0.5);
    // Seeds in the low light.
    if (lightKind(now) !== 'day')
      for (let at = 0; at < 26; at++) {
        // The remainder brings a seed that drifts out at the right back in at the left, within -3
        // and 3. With both hashes at 0.5 and t at 100, 3 + 20 = 23 leaves 5, which is x 2.
        const x = -3 + ((6 * hash(at, 1) + 0.2 * now.t * (0.5 + hash(at, 2))) % 6);
        const place = [x, 0.5 + 1.8 * hash(at, 3) + 0.1 * sin(now.t + at), -2 + 5 * hash(at, 4)];
        tools.lights.glow(place, 0.05, [1, 0.9, 0.66], 0.5);
      }
  },
  bloom: 0.6,
};

/** His from the right, hers a little later from the left. */
function drawHands(t: number, { draw }: CastTools): void {
  // Progress of three overlapping movements: at 127 his arm is well on its way and hers just sets
  // out. Time also runs outside these spans, so ease has to stay within 0 and 1. The arms end at
  // about 0.17 and -0.17; once hold passes 0.5, the meshes with closed fingers take over.
  const [his, hers, hold] = [
    [126.3, 127.6],
    [127, 128.1],
    [128, 128.7],
  ].map(([from, to]) => ease((t - from!) / (to! - from!))) as [number, number, number];
  draw(
    hold > 0.5 ? 'armHisHolds' : 'armHis',
    M4.chain(
      M4.translate(1.15 - 0.98 * his + 0.02 * hold, 0.5 + 0.01 * sin(2 * t), 0),
      M4.rotZ(0.05),
      M4.scale(-1, 1, 1),
      M4.rotX(-0.25 - 0.9 * hold),
    ),
  );
  draw(
    hold > 0.5 ? 'armHersHolds' : 'armHers',
    M4.chain(M4.translate(-1.2 + 1.03 * hers, 0.49, 0.02), M4.rotZ(-0.04), M4.rotX(1 - 0.6 * hold)),
  );
}
/** The wrist lies a hand's breadth before the origin, so that the palms meet. */
const armMesh = (skin: number, band: number, size: number, grip: 'open' | 'hold') => (b: Builder) => {
  const tube = (r0: number, y0: number, r1: number, y1: number, colour: number) =>
    b.prism(16, r0 * size, r0 * 0.88 * size, y0, r1 * size, r1 * 0.92 * size, y1, colour, {
      capTop: false,
      capBottom: false,
    });
  b.push(M4.translate(0.06, 0, 0), M4.rotZ(PI / 2));
  buildHand(b, 1, grip, skin, size * 1.1);
  tube(0.027, -0.004, 0.042, 0.24, skin);
  tube(0.042, 0.24, 0.047, 0.9, skin);
  // The band has to be wider than the arm beneath it: the skin measures about 0.029 to 0.031 here,
  // the band 0.032 to 0.034.
  tube(0.032, 0.03, 0.034, 0.055, band);
  b.pop();
};

// ── The name ──

interface Cube {
  to: V;
  from: V;
  start: number;
  spin: V;
  k: number;
}
export const NAME_CUBES: readonly Cube[] = (() => {
  const cubes: Cube[] = [];
  const letters = [...SINGER!];
  // Six cells per letter, five for the sign and one for the gap, less the gap after the last.
  // Seven letters give 41 cells, so the name runs from -2.05 to 2.05 around the middle.
  const left = (-(letters.length * 6 - 1) * 0.1) / 2;
  for (const [index, letter] of letters.entries())
    for (const [row, marks] of (LETTER_FONT[letter] ?? []).entries())
      for (const [column, mark] of [...marks].entries()) {
        if (mark !== '1') continue;
        // The running number seeds the hashes, so a cube has its own flight and the same one on
        // each load. Later letters may start later: the first by 1.66 at the latest, the last by
        // about 3.15.
        const i = cubes.length;
        const to: V = [left + (index * 6 + column + 0.5) * 0.1, (3 - row) * 0.1, 0];
        const [a, d] = [2 * PI * hash(i, 1), 2.5 + 4 * hash(i, 2)];
        cubes.push({
          to,
          from: [to[0] + cos(a) * d, to[1] + 0.6 * sin(a) * d, -3 - 6 * hash(i, 3)],
          start: 0.5 + 2.9 * hash(i, 4) * (0.4 + (0.6 * index) / letters.length),
          spin: [8 * hash(i, 5), 8 * hash(i, 6), 8 * hash(i, 7)],
          k: row / 6,
        });
      }
  return cubes;
})();
const ident: Place = {
  build: () => {},
  light: () => ({
    sunDir: V3.norm([-0.4, -0.6, -0.8]),
    sunColor: [0.7, 0.66, 0.6],
    ambTop: [0.6, 0.6, 0.6],
    ambBottom: [0.36, 0.32, 0.32],
    clear: [0, 0, 0],
  }),
  draw({ t }, { r }) {
    const copies = r.copies();
    for (const { to, from, start, spin, k } of NAME_CUBES) {
      const flies = ease((t - start) / 1.05);
      if (t < start) continue;
      // What is left of the spin shrinks to zero with the flight, so a cube lands upright. Only
      // then does it begin to hop, in a wave that runs along the name.
      const turn = V3.mul(spin, 1 - flies);
      const place = V3.lerp(from, to, flies);
      const hop = flies >= 1 ? 0.012 * bob(t) * sin(place[0] * 3 + t * 4) : 0;
      copies.add(
        M4.chain(
          M4.translate(place[0], place[1] + hop, place[2]),
          M4.rotY(turn[1]),
          M4.rotX(turn[0]),
          M4.rotZ(turn[2]),
        ),
        V3.lerp([1, 0.86, 0.26], [0.94, 0.34, 0.22], k),
      );
    }
    r.drawMany(cubeOf(r), copies);
  },
  bloom: 0.5,
};
const cubeMeshes = new WeakMap<object, ReturnType<CastTools['r']['build']>>();
/**
 * Built once per renderer and forgotten with it. The edge of 0.092 on a grid of 0.1 leaves a thin
 * gap between cubes.
 */
function cubeOf(r: CastTools['r']) {
  let mesh = cubeMeshes.get(r);
  if (!mesh) cubeMeshes.set(r, (mesh = r.build((b) => b.box(0.092, 0.092, 0.092, [1, 1, 1, 0.15]))));
  return mesh;
}

export const PLACES: Readonly<Record<string, Place>> = { canyon, steppe, field, ident, table: ident };

const pieces = Object.fromEntries(
  Array.from({ length: PIECES }, (_, at) => {
    // A piece ends exactly where the next begins: number 0 starts at -PERIOD / 2 and number 7 ends
    // at PERIOD / 2. Canyon draws them by these names, with the same PIECES.
    const long = PERIOD / PIECES;
    return [`canyon${at}`, (b: Builder) => canyonPiece(b, -PERIOD / 2 + at * long, -PERIOD / 2 + (at + 1) * long)];
  }),
);
export const THINGS: Readonly<Record<string, (b: Builder) => unknown>> = {
  sky: skyDome,
  far: (b) => farGround(b, [1, 1, 1, 0]),
  car: body,
  door,
  glass,
  wheel: carWheel,
  steering,
  road: roadMesh,
  straight(b) {
    quadsZ(b, -3.1, 3.1, -300, 60, 0.01, 0.01, [0.38, 0.37, 0.37, 0], 60, 0);
    // Lines lie at 0.018, above the road at 0.01 and below the floor shadows at 0.02, so the
    // layers do not fight for the same height.
    for (const x of [-2.85, 2.75]) quadsZ(b, x, x + 0.1, -300, 60, 0.018, 0.018, [0.86, 0.84, 0.78, 0], 60, 0);
    for (let z = -200; z < 40; z += 8) quadsZ(b, -0.06, 0.06, z, z + 4, 0.018, 0.018, [0.92, 0.88, 0.8, 0], 1, 0);
    // Wires that go where one would like to go.
    for (let z = -240; z < 20; z += 24) {
      b.at(5.2, 0, z, () => {
        b.prism(6, 0.09, 0.09, 0, 0.07, 0.07, 5.6, 0x6a4c34);
        b.at(0, 5.2, 0, () => b.box(1.3, 0.09, 0.09, 0x6a4c34));
      });
      // Wires run 0.55 to either side of the pole, inside the ends of the crossbar, and reach 24
      // on to the next pole.
      for (const x of [4.65, 5.75]) strut(b, [x, 5.25, z], [x, 5.25, z + 24], 0.02, 0x3a3230);
    }
  },
  clumps: (b) => flowerClumps(b, 5),
  frame(b) {
    for (const y of [-0.44, 0.44]) b.at(0, y, 0, () => b.box(1.42, 0.09, 0.06, [0.86, 0.64, 0.26, -0.5]));
    for (const x of [-0.66, 0.66]) b.at(x, 0, 0, () => b.box(0.09, 0.88, 0.06, [0.86, 0.64, 0.26, -0.5]));
    for (const x of [-0.66, 0.66])
      for (const y of [-0.44, 0.44])
        b.at(x, y, 0.02, () => b.ellipsoid(0.075, 0.075, 0.04, 10, 6, [0.94, 0.74, 0.34, -0.5]));
  },
  keys(b) {
    b.push(M4.rotX(PI / 2));
    b.prism(12, 0.022, 0.022, -0.002, 0.022, 0.022, 0.002, 0xe0e4ea).pop();
    for (const turn of [-0.25, 0.2]) {
      // Turning before moving down makes both keys hang from the centre of the ring, spread like a
      // fan.
      b.push(M4.rotZ(turn), M4.translate(0, -0.05, 0));
      b.box(0.016, 0.065, 0.004, glow(0xf0c850, 0.3)).pop();
    }
    b.at(0.03, -0.06, 0, () => b.ellipsoid(0.02, 0.02, 0.014, 8, 6, 0xe84a3a));
  },
  armHis: armMesh(0xecbc94, 0x5a3a22, 1.12, 'open'),
  armHisHolds: armMesh(0xecbc94, 0x5a3a22, 1.12, 'hold'),
  armHers: armMesh(0xf6ceb0, 0xe8384a, 0.95, 'open'),
  armHersHolds: armMesh(0xf6ceb0, 0xe8384a, 0.95, 'hold'),
  ...pieces,
};
