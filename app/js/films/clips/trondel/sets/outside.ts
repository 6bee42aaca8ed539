/*
 * Four scenes of an animated film clip: a title melon that opens, a path of gates, a stage and a
 * street. In each, build lays down the geometry that stays put, things names the meshes that draw
 * places anew every frame, and envAt and bloomAt derive light and glow from the extras of the
 * moment. Motion is computed from t and those extras rather than stored. What lasts between frames
 * is the meshes and copy lists kept per renderer, and the table of falling bowls made at load.
 * Positions are repeated between build, draw and envAt, so they have to be changed together.
 */
import { block, put, rod, sheet } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Copies } from '#lib/gpu/copies.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { discoMesh } from '../../kit/mirror-ball.ts';
import { level, wall } from '../../kit/places.ts';
import {
  bowlStep,
  crowdSpots,
  domeStem,
  drawCrowd,
  drawDrone,
  type GatePart,
  gateParts,
  skyBox,
  spherePatch,
  starFan,
  toro,
} from '../meshes.ts';
import { bang } from '../shots.ts';
import { HOUSE_Z, LANTERN_X, STAGE_Y, TOWER_X } from '../world.ts';
import { decks, dressOf, hearts, pileUp, record, spinRecords } from './inside.ts';
import { light, partyColour, type Shared, type TrondelSet } from './set.ts';

const { cos, floor, max, min, PI, sin } = Math;

// ── Title ──

/** Half a melon: its skin, and the flesh with the seeds where it was cut. */
const melonHalf = (side: 1 | -1) => (b: Builder) => {
  // The two sides sweep neighbouring half turns, 0 to PI and -PI to 0, so together they close into
  // one skin without overlap.
  const [from, to] = side > 0 ? [0, PI] : [-PI, 0];
  spherePatch(b, 1.3, 1.2, 1.3, from, to, -PI / 2, PI / 2, 14, 12, [0.9, 0.96, 0.84, 0.04], [2, 1.5]);
};
const melonCut = (side: 1 | -1) => (b: Builder) => {
  // A quarter turn, opposite for each side, brings the flat face from the z axis onto the plane
  // where that half was cut. This push stays open for all rings and seeds until the last pop.
  b.push(M4.rotY((-side * PI) / 2));
  // The disc is stood upright first and then stretched by 1.3 and 1.2, the radii of the skin, so
  // that a ring of radius 1 exactly fills the cut.
  const ring = (radius: number, z: number, colour: readonly number[]) => {
    b.push(M4.translate(0, 0, z), M4.scale(radius * 1.3, radius * 1.2, 1), M4.rotX(PI / 2));
    b.disc(1, 32, colour);
    b.pop();
  };
  // Each smaller ring lies 0.004 in front of the one before. At equal depth the three would fight
  // for the same pixels.
  ring(1, 0, [0.5, 0.74, 0.34, 0.1]);
  ring(0.92, 0.004, [0.98, 0.6, 0.26, 0.12]);
  ring(0.45, 0.008, [0.86, 0.42, 0.16, 0.12]);
  for (let seed = 0; seed < 34; seed++) {
    // Steps of 2.4 radians, close to the golden angle, keep the seeds from lining up in spokes.
    // The distance runs from 0.12 to just under 0.48: seed 1 gets 0.12 + 0.36 * 0.618 = 0.34, seed
    // 2 gets 0.12 + 0.36 * 0.236 = 0.2.
    const [angle, far] = [seed * 2.4, 0.12 + 0.36 * ((seed * 0.618) % 1)];
    // At z 0.02 with a half thickness of 0.012, a seed just touches the innermost ring at 0.008.
    // The turn by angle points its long axis outwards.
    b.push(
      M4.translate(cos(angle) * far * 1.3, sin(angle) * far * 1.2, 0.02),
      M4.rotZ(angle),
      M4.scale(0.055, 0.024, 0.012),
    );
    b.ellipsoid(1, 1, 1, 7, 5, [1, 0.93, 0.74, 0.4]);
    b.pop();
  }
  b.pop();
};

export const hud: TrondelSet = {
  // Nothing in this scene stands still, so there is no fixed geometry; draw places everything from
  // things.
  build() {},
  things: {
    halfL: melonHalf(-1),
    halfR: melonHalf(1),
    cutL: melonCut(-1),
    cutR: melonCut(1),
    stem: (b) => domeStem(b, 1.3, 1.2, [0.6, 0.7, 0.42, 0.05]),
    word: (b) => sheet(b, 3.2, 1.2, [1, 1, 1, 1], -0.6),
    name: (b) => sheet(b, 4.2, 0.52, [1, 1, 1, 1], -0.26),
    rays: (b) => starFan(b, 16, 7, 1.4, 0, [0.75, 1, 0.5, 1], [0.04, 0.1, 0.08, 1]),
    ball: () => discoMesh(0.16),
  },
  envAt: (_t, { extras: { light: k = 1 } }) =>
    light(
      [0.35, -0.45, -0.82],
      [0.95 * k, 0.92 * k, 0.8 * k],
      [0.3 * k, 0.4 * k, 0.36 * k],
      [0.16 * k, 0.2 * k, 0.18 * k],
      [0.01, 0.03, 0.03],
      [{ pos: [-2.4, 1.4, 1.6], color: [1, 0.5, 0.2], k: 0.8 * k, fall: 0.3 }],
    ),
  draw({ draw, T }, t, { extras }) {
    const { light: k = 1, open = 0, fly = 0, spin = 0, split } = extras;
    // Brightness of the rays: 0.44 with the defaults, 0.94 when fully open, and still 0.1 when
    // light is 0.
    const burst = 0.1 + 0.34 * k + 0.5 * open;
    draw('rays', M4.chain(M4.translate(0, 0, -3), M4.rotZ(spin * 0.4)), {
      glows: true,
      tint: [burst * 0.7, burst, burst * 0.6],
    });
    // Squaring fly makes the approach start slowly: 0.5 gives 1.8 and 1 gives the full 7.2.
    const near = M4.translate(0, 0, fly * fly * 7.2);
    // Smoothstep, so the halves start and stop gently: open 0.25 gives 0.16, 0.5 gives 0.5. It
    // holds for open from 0 to 1; beyond 1 the value falls again and the halves would swing back.
    const wide = open * open * (3 - 2 * open);
    // Once split is set the melon ignores spin and stands at turn 0, so the halves part to left
    // and right whatever spin holds. The rays go on turning with it.
    const turn = split ? 0 : spin;
    for (const [side, half, cut] of [
      [-1, 'halfL', 'cutL'],
      [1, 'halfR', 'cutR'],
    ] as const) {
      // The halves swing open to the front, as the doors of a cupboard do.
      const place = M4.chain(
        near,
        M4.rotZ(0.05 * sin(t)),
        M4.translate(side * 1.95 * wide, 0, -0.6 * wide),
        M4.rotY(turn + side * 1.15 * wide),
      );
      draw(half, place, { texture: T.get('net'), rim: 0.35 });
      // The cut faces are hidden inside a closed melon and are left out until it opens. While it
      // is closed, wide is 0 and both halves share one place, so the stem is drawn once, with the
      // right half; it goes as soon as open exceeds 0.
      if (open > 0) draw(cut, place);
      else if (side > 0) draw('stem', place);
    }
    if (!split) {
      // The name fades in over the last part of the light: nothing up to 0.55, half at 0.775, full
      // at 1. Only the lower end is clamped, so light is expected not to exceed 1.
      const shown = max(0, (k - 0.55) / 0.45);
      draw('name', M4.translate(0, -1.72, 0.6), { texture: T.get('name'), blend: true, glows: true, alpha: shown });
    }
    if (open > 0) {
      // Until open reaches 0.7, one in every three slices of 1/22 second is dimmed to 0.3, like a
      // tube that has yet to catch. At open 0.5 the glow thus jumps between 0.5 and 0.15.
      const flicker = open < 0.7 && floor(t * 22) % 3 === 0 ? 0.3 : 1;
      const glow = wide * flicker;
      draw('word', M4.chain(near, M4.translate(0, 0, 0.4), M4.scale(0.5 + 0.5 * wide)), {
        texture: T.get('neon'),
        additive: true,
        glows: true,
        tint: [glow, glow, glow],
      });
    }
  },
  bloomAt: ({ extras: { light: k = 1, open = 0 } }) => 0.14 + 0.1 * k + 0.16 * open,
};

// ── Gates ──

const red = [0.86, 0.2, 0.12];
/**
 * Keyed weakly by renderer, so that meshes built for one are not used with another, and the entry
 * does not keep a discarded renderer alive.
 */
let gateMeshes: WeakMap<Renderer, readonly GatePart[]> | undefined;
/** Pillars, and halves of the beams above them that are mirrored. */
function partsOf(r: Renderer): readonly GatePart[] {
  gateMeshes ??= new WeakMap();
  let parts = gateMeshes.get(r);
  if (!parts) {
    const pillar = r.build((b) => {
      b.prism(12, 0.15, 0.15, 0, 0.125, 0.125, 3, red);
      b.prism(12, 0.19, 0.19, 0, 0.18, 0.18, 0.32, 0x1c1a22);
    });
    const beam = r.build((b) => {
      // Five short boxes make half a beam from x 0 to 2. Their height grows with the square of the
      // index, 0, 0.03, 0.12, 0.27, 0.48, which gives the upward sweep. Each is 0.42 long on a
      // pitch of 0.4, and the overlap closes the joints.
      for (let at = 0; at < 5; at++) {
        const [x0, x1] = [at * 0.4, (at + 1) * 0.4];
        const y = 0.03 * at * at;
        b.at((x0 + x1) / 2, y, 0, () => {
          b.push(M4.rotZ(0.06 * at));
          b.box(0.42, 0.2, 0.3, red);
          b.at(0, 0.14, 0, () => b.box(0.43, 0.09, 0.42, 0x1c1a22));
          b.pop();
        });
      }
    });
    // Centred at half its length, the box starts at x 0, where its mirrored twin meets it.
    const tie = r.build((b) => b.at(0.76, 0, 0, () => b.box(1.52, 0.16, 0.16, red)));
    const plaque = r.build((b) => {
      b.box(0.62, 0.34, 0.06, 0x1c1a22);
      b.at(0, 0, 0.034, () => b.box(0.56, 0.28, 0.01, 0x1c1a22));
    });
    // The order matters: drawGate matches places to parts by index and takes entry 6 for the
    // plaque. A true in third position marks the mirrored half.
    parts = [
      [pillar, [1.25, 0, 0]],
      [pillar, [-1.25, 0, 0]],
      [beam, [0, 3.05, 0]],
      [beam, [0, 3.05, 0], true],
      [tie, [0, 2.5, 0]],
      [tie, [0, 2.5, 0], true],
      [plaque, [0, 2.78, 0.1]],
    ];
    gateMeshes.set(r, parts);
  }
  return parts;
}
/**
 * The signs start at 140 on gate 0 and rise by 20, so fifteen gates end at 420.
 */
const gateCount = 15;

function drawGate(rr: Shared, i: number, t: number, E: { wobble: number; crack: number }): void {
  const parts = partsOf(rr.r);
  // This relies on gateParts returning one place per part, in the order of the list, since j
  // indexes both. The number takes its place from the plaque, whose front lies at 0.034 + 0.005 =
  // 0.039, so an offset of 0.042 sets it just before that face and lets it move along with a
  // wobbling gate.
  gateParts(parts, i, t, E).forEach((place, j) => {
    rr.r.draw(parts[j]![0], place, { rim: 0.2 });
    // How far it still is: honestly measured at each gate.
    if (j === 6)
      rr.draw('number', M4.mul(place, M4.translate(0, 0, 0.042)), {
        texture: rr.T.get(`sign:ЛАПША ${140 + i * 20} М`),
        glows: true,
      });
  });
}

export const torii: TrondelSet = {
  floor: 0.01,
  build(all) {
    const b = all.on('');
    skyBox(b, [0.98, 0.5, 0.42, 1], [0.62, 0.3, 0.5, 1], [0.12, 0.1, 0.34, 1], 110);
    level(b, [-40, -80], [40, 12], -0.01, 0x3a4a3a);
    // Stones and then trunks and leaves draw on this one sequence, so an extra call to g anywhere
    // shifts everything placed after it.
    const g = rand(19);
    for (let stone = 0; stone < 64; stone++) {
      // Slabs 0.62 deep on a pitch of 0.78 leave gaps of 0.16; the last lies at z -45.14.
      const z = 4 - stone * 0.78;
      const tone = 0.42 + 0.14 * g();
      b.at((g() - 0.5) * 0.25, 0, z, () =>
        b.box(1.35 + 0.3 * g(), 0.03, 0.62, [tone, tone, tone * 1.06], { base: true }),
      );
    }
    for (const side of [-1, 1]) {
      const x = side * 2.15;
      const brick = all.on('brick');
      // The ends are swapped between the sides, so that going from first to second end keeps the
      // path on the right hand along both walls.
      wall(brick, side < 0 ? [x, 8] : [x, HOUSE_Z + 6], side < 0 ? [x, HOUSE_Z + 6] : [x, 8], 0, 0.62, 0xd8c8d0, 1.2);
      // The coping must span the same stretch as the wall, from z 8 to HOUSE_Z + 6: hence the
      // midpoint of the two and the length 8 - (HOUSE_Z + 6) = 2 - HOUSE_Z.
      b.at(x + side * 0.12, 0.62, (8 + HOUSE_Z + 6) / 2, () => b.box(0.34, 0.07, 2 - HOUSE_Z, 0x7a7484));
      // The right-hand row is set back 2.6, half the pitch of 5.2, so the lanterns alternate along
      // the path.
      for (let at = 0; at < 8; at++) toro(b, side * 1.75, -3.3 - at * 5.2 - (side > 0 ? 2.6 : 0), 0.62, 0x8a8890);
      for (let trunk = 0; trunk < 70; trunk++) {
        // Trunks begin 2.8 from the middle, beyond the walls at 2.15, which keeps the path clear.
        const [tx, tz, lean] = [side * (2.8 + g() * 7), 6 - g() * 54, (g() - 0.5) * 0.5];
        const tall = 5 + g() * 4;
        rod(
          b,
          [
            [tx, 0, tz],
            [tx + lean, tall, tz],
          ],
          0.05 + g() * 0.03,
          [0.24 + 0.1 * g(), 0.4 + 0.1 * g(), 0.24],
          0.02,
          5,
        );
        for (let leaf = 0; leaf < 3; leaf++)
          b.at(tx + lean * 0.9, tall * (0.66 + leaf * 0.15), tz, () =>
            b.ellipsoid(0.7 - leaf * 0.14, 0.3, 0.7 - leaf * 0.14, 7, 4, [0.2, 0.34 + 0.1 * g(), 0.22]),
          );
      }
    }
    // The house that keeps its distance.
    put(b, [0, HOUSE_Z - 1.6], () => {
      // The block is 2.6 deep, so its front lies at 1.3. The windows at 1.32 and the door at 1.33
      // stand just clear of it and would vanish into the wall if the depth grew.
      block(b, 5.4, 2.7, 2.6, 0x5a3a2c, 0.03);
      for (const x of [-1.75, 1.75])
        put(b, [x, 1.32, 0, 0.5], () => b.box(1.5, 1.5, 0.02, [1, 0.86, 0.6, 0.95], { base: true }));
      put(b, [0, 1.33], () => b.box(1.3, 2.1, 0.02, [1, 0.78, 0.46, 0.9], { base: true }));
      b.push(M4.translate(0, 2.7, 0));
      // The phase turns the four corners onto the diagonals, so the roof's sides run parallel to
      // the walls. A radius of 4.6 then reaches about 3.25 sideways, past the 2.7 of the house,
      // and forms the eaves.
      b.prism(4, 4.6, 2.9, 0, 2.2, 0.3, 1.7, 0x2a2c3a, { phase: PI / 4 });
      b.pop();
      for (const x of [-2.4, 2.4]) b.at(x, 2.1, 1.6, () => b.ellipsoid(0.2, 0.27, 0.2, 12, 8, [1, 0.36, 0.22, 1]));
    });
  },
  things: {
    number: (b) => sheet(b, 0.56, 0.28, [1, 1, 1, 1], -0.14),
    cloth: (b) => sheet(b, 2.2, 0.55, 0xffffff, -0.275),
  },
  envAt: (_t, { extras: { door } }) => ({
    ...light(
      [0.4, -0.45, -0.8],
      [0.98, 0.7, 0.56],
      [0.46, 0.38, 0.52],
      [0.36, 0.28, 0.34],
      [0.6, 0.3, 0.4],
      [{ pos: [0, 1.8, HOUSE_Z + 0.4], color: [1, 0.72, 0.4], k: door ? 2.2 : 1.2, fall: 0.14 }],
    ),
    fogColor: [0.66, 0.36, 0.44],
    fogNear: 14,
    fogFar: 85,
  }),
  // Every begun six of pile puts a full stack of six on the path, on alternating sides: a pile of
  // 13 gives three stacks, 0 gives none.
  draw(tools, t, { extras: { wobble = 0, crack = 0, beat = 0, door, pile = 0 } }) {
    for (let i = 0; i < gateCount; i++) drawGate(tools, i, t, { wobble, crack });
    // The house front stands at HOUSE_Z - 0.3, so the cloth hangs 0.08 before it.
    tools.draw('cloth', M4.translate(0, 2.14, HOUSE_Z - 0.22), { texture: tools.T.get('sign:ЛАПША'), tint: [1, 1, 1] });
    // Somebody has left his plates on the way.
    for (let stack = 0; stack * 6 < pile; stack++)
      pileUp(tools, [stack % 2 ? -1.1 : 1.1, 0.03, -4 - stack * 4.1], 6, 1.5);
    // These glows sit on the two lanterns built at the house, 0.1 in front of them, and have to
    // move with them.
    if (door)
      for (const x of [-1, 1])
        tools.lights.glow([x * 2.4, 2.1, HOUSE_Z + 0.1], 1.6 + 0.3 * bang(beat), [1, 0.5, 0.3], 0.5);
  },
  bloomAt: () => 0.22,
};

// ── Stage ──

const listeners = crowdSpots(
  5,
  [1.3, 2.25, 3.2, 4.15, 5.1, 6.05, 7],
  5.2,
  0.3,
  0.46,
  ({ x, z }) => z > 6.5 && Math.abs(x) < 1.2,
);
const towerScale = 7;
/**
 * One list of copies per kind of bowl for each renderer, made once and refilled on every draw.
 */
const towerCopies = new WeakMap<Renderer, Copies[]>();

/** The bowls under the stage, so many metres of them; they bend before they fall. */
function drawTower({ r, bowls }: Shared, height: number, lean: number): void {
  let copies = towerCopies.get(r);
  if (!copies) towerCopies.set(r, (copies = bowls.map(() => r.copies())));
  // The lists outlive the frame, so without clearing them the bowls of earlier frames would pile
  // up in them.
  for (const list of copies) list.clear();
  const step = bowlStep * towerScale;
  // Only whole steps count, and at most 170 bowls are placed. They are laid from the top down, so
  // beyond that limit it is the foot that is missing.
  const count = min(170, floor(height / step));
  for (let at = 0; at < count; at++) {
    const down = at * step;
    // The bend grows with the square of the depth, so the top stays under the stage while the foot
    // swings out: with lean 0.2 it is 0.25 at a depth of 5 and 1 at 10. The sine adds a fixed
    // unevenness of up to 0.05.
    const bend = lean * (down * down) * 0.05 + 0.05 * sin(at * 1.9);
    const place = M4.chain(
      M4.translate(bend, STAGE_Y - 0.35 - down - 0.08 * towerScale, -1.6 + 0.04 * cos(at * 2.7)),
      M4.rotY(at),
      M4.scale(towerScale),
    );
    // The index cycles through 0, 1, 2, 3, so bowls must hold at least four kinds.
    copies[(at * 5) & 3]!.add(place);
  }
  for (const [kind, list] of copies.entries()) r.drawMany(bowls[kind]!, list, { spec: [0.3, 20], rim: 0.25 });
}

export const stage: TrondelSet = {
  floor: STAGE_Y + 0.004,
  build(all) {
    const b = all.on('');
    // The platform is 0.4 thick and centred 0.2 below STAGE_Y, so its top is exactly the floor.
    // Its front edge is at z -0.4, and the row of lamps at -0.39 peeps out of it.
    b.at(0, STAGE_Y - 0.2, -1.7, () => b.box(4.4, 0.4, 2.6, 0x2a2634));
    for (let lamp = 0; lamp < 15; lamp++)
      b.at((lamp - 7) * 0.3, STAGE_Y - 0.08, -0.39, () => b.ellipsoid(0.03, 0.03, 0.02, 8, 5, [1, 0.86, 0.5, 1]));
    // The same spot is passed to spinRecords in draw; if only one of them moves, the records leave
    // the decks.
    b.at(0, STAGE_Y, -1.52, () => {
      decks(b, 0x3a3648);
      put(b, [0, 0.2], () => block(b, 1.3, 0.6, 0.4, 0x24212e, 0.02));
    });
  },
  things: {
    record,
    // The hall is a thing and not part of build because draw leaves it out when there is a tower.
    hall: (b) => {
      level(b, [-9, -5], [9, 10], 0, 0x1c1826);
      for (const x of [-3, 3])
        for (let box = 0; box < 3; box++)
          put(b, [x, -1.9, -0.12 * Math.sign(x), box * 0.98], () => {
            block(b, 1.1, 0.95, 0.8, 0x201e28, 0.03);
            // The cabinet front is at 0.4, so the speaker, turned to face forwards, starts just
            // before it.
            b.push(M4.translate(0, 0.47, 0.405), M4.rotX(PI / 2));
            b.prism(20, 0.36, 0.36, 0, 0.3, 0.3, 0.02, 0x5a5668, { topColor: 0x34323e });
            b.pop();
          });
      for (const z of [-2.9, 0.4])
        for (const y of [4, 4.3])
          rod(
            b,
            [
              [-5, y, z],
              [5, y, z],
            ],
            0.03,
            0x6a6876,
          );
    },
    led: (b) => sheet(b, 5.4, 2.7, [1, 1, 1, 1], 0),
    word: (b) => sheet(b, 3.2, 1.2, [1, 1, 1, 1], -0.6),
    sky: (b) => skyBox(b, [0.3, 0.24, 0.5, 1], [0.1, 0.1, 0.32, 1], [0.03, 0.03, 0.14, 1], 110),
    town: (b) => {
      const g = rand(88);
      for (let at = 0; at < 120; at++) {
        const [angle, far] = [g() * 2 * PI, 17 + g() * 66];
        const [w, h] = [3 + g() * 4, 3 + g() * 16];
        const tone = 0.1 + 0.1 * g();
        b.at(cos(angle) * far, 0, sin(angle) * far, () => {
          b.box(w, h, w, [tone, tone * 1.1, tone * 2.1, 0.3], { base: true });
          // Rows stop 1 below the roof, so the lowest houses get a single one. Each window is one
          // box 0.06 deeper than the house and therefore shows on both front and back.
          for (let row = 1; row < h - 1; row += 1.5)
            for (const x of [-0.3, 0.1, 0.35])
              if (g() < 0.5) b.at(x * w, row, 0, () => b.box(0.5, 0.7, w + 0.06, [1, 0.8, 0.46, 1]));
        });
      }
    },
    moon: (b) => spherePatch(b, 1, 0.92, 1, -PI, PI, -PI / 2, PI / 2, 20, 14, [1, 1, 0.88, 0.8], [3, 1.5]),
    moonStem: (b) => domeStem(b, 1, 0.92, [0.8, 0.86, 0.6, 0.6]),
    bow: (b) => {
      const colours = [
        [1, 0.3, 0.3],
        [1, 0.62, 0.2],
        [1, 0.95, 0.3],
        [0.35, 0.9, 0.4],
        [0.3, 0.6, 1],
        [0.65, 0.4, 1],
      ];
      const steps = 40;
      colours.forEach((colour, band) => {
        // Six bands of 0.17 share their edges, from radius 4.6 inwards to 3.58.
        const [outer, inner] = [4.6 - band * 0.17, 4.6 - (band + 1) * 0.17];
        for (let at = 0; at < steps; at++) {
          const [a, c] = [(PI * at) / steps, (PI * (at + 1)) / steps];
          const point = (angle: number, radius: number) => [cos(angle) * radius, sin(angle) * radius, 0];
          b.quad(point(a, inner), point(c, inner), point(c, outer), point(a, outer), [...colour, 1]);
        }
      });
    },
  },
  envAt(_t, { extras: { beat = 0, tower } }) {
    const k = bang(beat);
    // Compared with undefined, not tested for truth, so a tower of height 0 already belongs to the
    // open sky. The other methods of this set ask the same way.
    const isHigh = tower !== undefined;
    return light(
      [0.25, -0.5, -0.83],
      isHigh ? [0.86, 0.84, 0.98] : [0.92, 0.84, 0.92],
      isHigh ? [0.44, 0.42, 0.62] : [0.3, 0.25, 0.44],
      [0.36, 0.26, 0.44],
      [0.04, 0.03, 0.09],
      [
        { pos: [-2.2, 3.4, -0.2], color: partyColour(beat), k: 1 + 0.9 * k, fall: 0.22 },
        { pos: [2.2, 3.4, -0.2], color: partyColour(beat, 1), k: 1 + 0.9 * k, fall: 0.22 },
        { pos: [0, 2.2, 3.4], color: partyColour(beat, 2), k: 0.8 + 0.5 * k, fall: 0.2 },
        { pos: [0, 1.6, -2.7], color: [0.8, 0.85, 1], k: 0.8, fall: 0.6 },
      ],
    );
  },
  look(_t, { extras: { lean = 0 } }, camera) {
    // She stays where she is, and the world goes over.
    if (lean) camera.up = V3.add(camera.up ?? [0, 1, 0], [sin(lean) * 0.8, 0, 0]);
  },
  draw(tools, t, { extras }) {
    const { draw, T, r, fruit } = tools;
    const { beat = 0, rainbow, tower, lean = 0, pile = 0 } = extras;
    const k = bang(beat);
    spinRecords(tools, t, 0, STAGE_Y, -1.52);
    if (tower === undefined) {
      draw('hall');
      const colour = partyColour(beat, 1).map((part) => part * (0.2 + 0.3 * k));
      // The scroll advances in ten jumps of 0.02 a second, so the picture steps instead of
      // gliding: t 0.57 gives 0.1.
      draw('led', M4.translate(0, STAGE_Y + 0.2, -4.4), {
        texture: T.get('led'),
        glows: true,
        tint: colour,
        uvScroll: [0.02 * floor(t * 10), 0],
      });
      draw('word', M4.chain(M4.translate(0, STAGE_Y + 2.25, -4.35), M4.scale(1 + 0.05 * k)), {
        texture: T.get('neon'),
        additive: true,
        glows: true,
      });
      drawCrowd(r, fruit, dressOf(T), listeners, beat, [0.9, 0.95, 0.95]);
      // Every begun ten of pile brings a stack of twelve: 25 gives three. The limit of four
      // matches the table of x positions; the second pair stands 0.2 further back.
      for (let stack = 0; stack < min(4, pile / 10); stack++)
        pileUp(tools, [[-1.75, 1.75, -1.45, 1.45][stack]!, STAGE_Y, -1.2 - 0.2 * (stack >> 1)], 12, 1.2);
    } else {
      draw('sky', null, { glows: true, noFog: true });
      const moon = M4.chain(M4.translate(9, 9.5, -42), M4.rotY(0.4), M4.scale(7.5));
      draw('moon', moon, { texture: T.get('net'), noFog: true });
      draw('moonStem', moon, { noFog: true });
      // The town sinks by the height of the tower, so a growing tower lifts the stage without the
      // stage or camera having to move.
      draw('town', M4.translate(0, -tower - 1, -1.6));
      drawTower(tools, tower, lean);
    }
    if (rainbow) draw('bow', M4.translate(0, STAGE_Y - 0.2, -3.2), { glows: true, blend: true, alpha: 0.5 + 0.3 * k });
  },
  after(tools, t, { extras, people }, v) {
    const { beat = 0, drone, droneScale = 1, tower } = extras;
    const { lights, r, T, bowls } = tools;
    if (people[0] && v.cam !== 'tip') hearts(tools, beat, V3.add(people[0].m.pts.head, [0, -0.06, 0.15]));
    // Seven stand there already, and that would have been enough.
    const shelf = [0.62, STAGE_Y + 0.735, -1.24];
    // The seven bowls here set the height at which the drone's bowl lands below; the two numbers
    // belong together.
    if (tower !== undefined && v.cam !== 'tip') pileUp(tools, shelf, 7, 1);
    if (drone) {
      drawDrone(r, tools.drone, dressOf(T), drone, droneScale, t, -0.7);
      // From 2.2 seconds into the shot 'last' the bowl rests on top of seven others. Until then it
      // hangs 0.32 below the drone and follows it.
      const isDown = v.cam === 'last' && t > v.start + 2.2;
      const place = isDown
        ? [shelf[0]!, shelf[1]! + 7 * bowlStep, shelf[2]!]
        : [drone[0]!, drone[1]! - 0.32, drone[2]!];
      r.draw(bowls[2]!, M4.translate(place[0]!, place[1]!, place[2]!), { spec: [0.4, 20] });
    }
    // The light beams belong to the hall, so with a tower nothing further is drawn.
    if (tower !== undefined) return;
    for (const x of [-3.6, -1.2, 1.2, 3.6]) {
      // The offset from x puts each beam at another point of its swing, so they don't sweep in
      // step.
      const swing = sin(t * 0.9 + x * 2);
      const colour = partyColour(beat, x > 0 ? 0 : 2);
      lights.beam(
        [x, 4.1, 0.4],
        [x * 0.5 + 1.6 * swing, 0.2, 3 + sin(t * 0.7 + x)],
        2.2,
        colour,
        0.16 + 0.2 * bang(beat),
      );
    }
  },
  bloomAt: ({ extras: { tower } }) => (tower === undefined ? 0.36 : 0.26),
};

// ── Street ──

const fans = crowdSpots(9, [-1.9, -2.7, -3.5, -4.4, -5.3], 3.3, 0.4, 0.62);
/**
 * Worked out once, so each bowl keeps its place, time and spin from frame to frame and any moment
 * can be drawn on its own. The field at is the second of landing, and kind runs from 0 to 3.
 */
const bowlFalls = (() => {
  const g = rand(303);
  return Array.from({ length: 46 }, () => ({
    x: (g() - 0.5) * 9,
    z: -2 - g() * 7,
    at: g() * 2.8,
    spin: 3 + g() * 8,
    size: 2.2 + g() * 2.6,
    drift: (g() - 0.5) * 2.4,
    kind: floor(g() * 4),
  }));
})();

/** So that is where they all go: each takes one bowl over the street, puts it on the tower and is gone. */
function flyBowls({ r, T, drone, bowls }: Shared, t: number, since: number, x0: number): void {
  const count = 9;
  for (let at = 0; at < count; at++) {
    // Each drone repeats its trip about every 5.9 seconds, a ninth of a round apart from the next.
    // Up to 1 it is on the way to the tower; from 1 to 1.35 it is leaving.
    const way = ((since * 0.17 + at / count) % 1) * 1.35;
    const near = min(1, way);
    const gone = max(0, way - 1);
    // Gives the lanes -1, 1, 0 in turn. They narrow to nothing as near reaches 1, where all arrive
    // at x 4.1 and z -18, the foot of the tallest pile in draw.
    const aside = ((at * 5) % 3) - 1;
    const pos = [
      x0 + aside * 2.3 * (1 - near) + (4.1 - x0) * near * near,
      2.3 + 0.5 * sin(at * 2.3) + 5.2 * near * near + 40 * gone * gone + 0.12 * sin(2.4 * t + at),
      -3.6 - 14.4 * near - 12 * gone,
    ];
    drawDrone(r, drone, dressOf(T), pos, 2.4, t + at, 0.5 * sin(t + at));
    // The bowl is drawn only until arrival, so it seems to stay behind when the drone climbs away.
    if (gone === 0)
      r.draw(bowls[at & 3]!, M4.chain(M4.translate(pos[0]!, pos[1]! - 0.72, pos[2]!), M4.scale(3)), {
        spec: [0.5, 24],
        rim: 0.3,
      });
  }
}

export const street: TrondelSet = {
  floor: 0.006,
  build(all) {
    const b = all.on('');
    skyBox(b, [0.34, 0.2, 0.5, 1], [0.13, 0.1, 0.32, 1], [0.04, 0.04, 0.15, 1], 115);
    level(b, [-30, -60], [30, 8], 0, 0x2a2a3a);
    // Dashes 1.6 long on a pitch of 3.4, raised 0.008 so that they don't flicker against the road.
    for (let dash = 0; dash < 14; dash++)
      level(b, [-0.9, -3 - dash * 3.4], [-0.75, -1.4 - dash * 3.4], 0.008, [0.8, 0.82, 0.9, 0.3]);
    const g = rand(7);
    const glass = all.on('glass');
    for (let at = 0; at < 16; at++) {
      const side = at % 2 ? 1 : -1;
      const x = side > 0 ? TOWER_X + 2.4 + g() * 9 : LANTERN_X - 3.6 - g() * 8;
      // Halving the index gives both towers of a pair, left and right, the same z; pairs follow
      // every 4.6.
      const [z, h] = [-7 - Math.floor(at / 2) * 4.6, 9 + g() * 15];
      glass.at(x, 0, z, () => glass.box(3.4, h, 3.4, [0.85 + 0.15 * g(), 0.9, 1, 0.25], { base: true, uvScale: 0.42 }));
      b.at(x, h, z, () => b.box(0.06, 1.8, 0.06, [1, 0.3, 0.3, 1], { base: true }));
    }
    for (let at = 0; at < 5; at++) toro(b, LANTERN_X + 1.05, -2.6 - at * 4, 0.72, 0x8a8898);
    for (let at = 0; at < 7; at++) {
      const z = -2.4 - at * 2.6;
      rod(
        b,
        [
          [LANTERN_X - 0.9, 0, z],
          [LANTERN_X - 0.9, 2.3, z],
          [LANTERN_X - 0.4, 2.42, z],
        ],
        0.03,
        0x34323e,
      );
      b.at(LANTERN_X - 0.4, 2.18, z, () => b.ellipsoid(0.17, 0.23, 0.17, 14, 9, [1, 0.36, 0.22, 1]));
    }
  },
  things: {
    dome: (b) => spherePatch(b, 9, 7.6, 9, -PI, PI, 0, PI / 2, 30, 14, [0.9, 0.96, 0.84, 0.12], [6, 2]),
    domeStem: (b) => domeStem(b, 9, 7.6, [0.6, 0.7, 0.42, 0.2]),
  },
  envAt: (_t, { extras: { dome, purple } }) => ({
    ...light(
      [0.3, -0.5, -0.82],
      purple ? [0.86, 0.6, 0.86] : [0.72, 0.74, 0.94],
      purple ? [0.42, 0.28, 0.56] : [0.32, 0.33, 0.52],
      [0.3, 0.22, 0.36],
      [0.1, 0.07, 0.2],
      [
        { pos: [LANTERN_X - 0.4, 2.1, -2.4], color: [1, 0.45, 0.25], k: 1.3, fall: 0.3 },
        { pos: [LANTERN_X + 1.05, 0.9, -2.4], color: [1, 0.85, 0.5], k: 0.8, fall: 0.8 },
        { pos: [0, 5, -19], color: [0.75, 1, 0.5], k: dome ? 2.6 : 0, fall: 0.012 },
        { pos: [0, 2.6, -1], color: [1, 0.9, 0.85], k: 0.8, fall: 0.3 },
      ],
    ),
    fogColor: purple ? [0.26, 0.13, 0.34] : [0.12, 0.1, 0.26],
    fogNear: 16,
    fogFar: 95,
  }),
  draw(tools, t, { extras: { dome, pile = 0, beat = 0, fall, convoy }, camera }) {
    const { draw, T, r, fruit, bowls } = tools;
    const k = bang(beat);
    const glow = dome ? 0.66 + 0.2 * k : 0.26;
    const place = M4.translate(-0.6, 0, -34);
    // When dome is not set, the spread adds nothing, so the shell is drawn without glows and with
    // the dim tint.
    draw('dome', place, { texture: T.get('net'), tint: [glow, glow, glow * 0.92], ...(dome && { glows: true }) });
    draw('domeStem', place);
    // Among towers of glass stand some of a kind that is not glass.
    const high = min(26, pile * 0.6);
    for (const [x, z, share] of [
      [4.1, -18, 1],
      [-5.2, -20, 0.75],
      [3.9, -11, 0.5],
    ] as const)
      pileUp(tools, [x, 0, z], floor(high * share), 9);
    if (convoy !== undefined) flyBowls(tools, t, convoy, camera.eye[0]!);
    // Crowd and falling bowls exist only once fall is given. Anything the street needs regardless
    // has to be drawn above this line.
    if (fall === undefined) return;
    drawCrowd(r, fruit, dressOf(T), fans, beat, [0.66, 0.72, 0.66]);
    for (const { x, z, at, spin, size, drift, kind } of bowlFalls) {
      // Seconds since this bowl landed, negative while it is still in the air; it first shows 1.2
      // seconds before landing, at a height of 12.96.
      const since = fall - at;
      if (since < -1.2) continue;
      const air = since < 0;
      // Both branches give 0 at the moment of landing, so the height has no jump there. After it
      // come ever lower bounces that die away.
      const y = air ? 9 * (since * since) : 0.35 * Math.abs(sin(since * 5)) * Math.exp(-since * 1.5);
      // Then each of them turns on its rim, as cymbals do that nobody catches.
      const tilt = air ? since * spin : 0.5 * max(0, 1 - since / 3.4);
      // Turning by angle, tilting and turning back moves the raised side round the rim without
      // spinning the bowl itself. On the ground the tilt fades from 0.5 to 0 within 3.4 seconds:
      // after 1.7 it is 0.25.
      const angle = since * spin;
      r.draw(
        bowls[kind]!,
        M4.chain(
          M4.translate(x + drift * max(0, since) * 0.4, y, z),
          M4.rotY(angle),
          M4.rotZ(tilt),
          M4.rotY(-angle),
          M4.scale(size),
        ),
        { spec: [0.5, 24], rim: 0.3 },
      );
    }
  },
  bloomAt: ({ extras: { dome } }) => (dome ? 0.4 : 0.26),
};
