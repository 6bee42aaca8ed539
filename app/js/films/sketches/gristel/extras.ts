// What moves in a place and is nobody: doors, a wheel, a tractor, a lid, a bill.
import { ease, lerp } from '#kits/films/frame.ts';
import { headPatch } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { headOf } from '#kits/films/person/heads.ts';
import type { Solved } from '#kits/films/rig.ts';
import type { Effects } from '#kits/films/sprites.ts';
import { Batches, type TextureTable } from '#kits/films/textures.ts';
import { block, lit, rod, sheet } from '#kits/films/things/build.ts';
import { microphone } from '#kits/films/things/instruments.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { barrel, bush, deadTree, flat, oak, poplar } from '../kit/village.ts';
import { looks } from './cast.ts';
import { isDark } from './people.ts';
import { wordsLeft } from './script.ts';
import { bigWheel, wheelRadius } from './sets.ts';
import type { Stage } from './stage.ts';
import { moments } from './track.ts';
import { type SetName, tractor } from './world.ts';

/**
 * These are times on the film's clock, in the same seconds as the `t` of a stage. `pops` is the
 * exception: it is a list, with one time for each entry of `deliveries`.
 */
const { opens, pops, closes, rolls, bumps, passes, sags, lands, rouble } = moments;

/** What the world is delivered in: a tree, another one, a house. */
const deliveries: readonly ((B: Batches) => void)[] = [
  (B) => poplar(B, -2.4, -15, 12, 4),
  (B) => oak(B, 2.6, -13, 8, 5),
  (B) => {
    // The walls stand 3 high around x -4.6 and z -17. The roof comes as a delivery of its own with
    // the same numbers, so moving or raising the house means changing both.
    const b = B.on('bricks');
    b.at(-4.6, 0, -17, () => b.box(5, 3, 4, 0xffffff, { base: true, uvScale: 0.4 }));
  },
  (B) => bush(B, 1.5, -6.4, 1.3, 6),
  (B) => {
    // A box stood on its edge makes the gable. A side of 4.1 gives a diagonal of about 5.8, so the
    // lower half sinks into the walls, which are 5 wide, and the corners stick out as eaves.
    const b = B.on('slate');
    b.push(M4.translate(-4.6, 3, -17), M4.rotZ(Math.PI / 4));
    b.box(4.1, 4.1, 4.4, 0xffffff).pop();
  },
  (B) => deadTree(B, 5.4, -16, 11, 8),
  (B) => oak(B, -7, -22, 12, 9, 'leavesBrown'),
  (B) => {
    for (let at = 0; at < 9; at++) poplar(B, -14 + at * 3.9, -30 - (at % 3), 13, at + 20);
  },
];

/** Where the wheel is: its middle, and how far it has turned. It has not come far, but it keeps going. */
export function wheelAt(set: SetName, t: number): { at: V; turn: number } | null {
  // Rolls without slipping: the angle comes from x alone, one radian for each radius travelled, so
  // wheel and ground agree at whatever moment is asked for. It is negative because a wheel moving
  // towards +x turns clockwise about z.
  const rolling = (x: number, y: number, z: number): { at: V; turn: number } => ({
    at: [x, y, z],
    turn: -x / wheelRadius,
  });
  if (set === 'wheel') {
    // Held at zero until `rolls`, so the fall, the bounce and the run below all wait for the same
    // moment. Until then the wheel only sways a little on its axle.
    const since = Math.max(0, t - rolls);
    // Falling 1.6 at 9 times the square of the time takes about 0.42 seconds. The bounce starts at
    // that number, so a change to the drop has to be carried over to it.
    const dropped = Math.min(1.6, 9 * since * since);
    const bounce = since > 0.42 ? 0.35 * Math.abs(Math.sin((since - 0.42) * 8)) * Math.exp(-(since - 0.42) * 4) : 0;
    // It starts to creep sideways at 0.3 seconds, shortly before it touches down, and gathers
    // speed: one second after `rolls` it has come 4.4 * 0.49, about 2.2.
    const far = 4.4 * Math.max(0, since - 0.3) ** 2;
    return {
      at: [far, 9.2 - dropped + bounce, -22],
      turn: -far / wheelRadius + 0.12 * Math.sin(t * 0.8) * (since ? 0 : 1),
    };
  }
  // Enters 0.4 seconds early at x -37.8, is at -27 when `passes` strikes and crosses the middle
  // one second later. Before that there is no wheel at all.
  if (set === 'plant') return t > passes - 0.4 ? rolling(-27 + (t - passes) * 27, wheelRadius, -24) : null;
  if (set === 'monument') {
    const [edge, top] = [-7.2, 2.95];
    // The leap takes 0.75 seconds and is counted back from the landing. The run-up and the leap
    // both give `edge` at ground height at this moment, so the path has no gap.
    const jump = lands - 0.75;
    if (t < jump) return rolling(edge - (jump - t) * 17, wheelRadius, -8);
    const k = clamp((t - jump) / 0.75);
    const rock = t > lands ? 0.7 * Math.sin((t - lands) * 7) * Math.exp(-(t - lands) * 2.6) : 0;
    // The height is the climb to `top` plus an arc that is zero at both ends. Halfway it is 1.475
    // + 2.2, about 3.7 above the run-up. Rocking begins at zero on landing and moves x, so the
    // turn follows it.
    return rolling(lerp(edge, 0, k) + rock, wheelRadius + top * k + 4 * k * (1 - k) * 2.2, -8);
  }
  return set === 'hill' ? { at: [-9.4, wheelRadius + 2.95, -38], turn: 0 } : null;
}

/**
 * The meshes are built once, and no field changes after that: what is seen follows from the
 * stage's set, time and actors. The actors have to be posed before `draw`, because the mask, the
 * microphone, the badge and the lid are placed from their `m`.
 */
export class Extras {
  private readonly r: Renderer;
  private readonly T: TextureTable;
  private readonly wheel: Mesh;
  private readonly leaf: Mesh;
  private readonly world: readonly Batches[];
  private readonly tractor: Batches;
  private readonly plates: Mesh;
  private readonly eyes: Mesh;
  private readonly bulb: Mesh;
  private readonly lid: Mesh;
  private readonly drum: Mesh;
  private readonly mask: Mesh;
  private readonly snout: Mesh;
  private readonly mic: Mesh;
  private readonly badge: Mesh;
  private readonly armour: readonly (readonly [
    bone: 'chest' | 'pelvis' | 'thighL' | 'thighR' | 'shinL' | 'shinR',
    mesh: Mesh,
  ])[];

  constructor(r: Renderer, T: TextureTable) {
    this.r = r;
    this.T = T;
    this.wheel = r.build(bigWheel);
    this.leaf = r.build((b) => {
      // Moved by half its width so that the hinge lies on x 0. `draw` can then swing the door with
      // a plain turn about y.
      b.at(1.05, 0, 0, () => {
        block(b, 2.1, 2.24, 0.14, 0x6a7a60, 0.03);
        for (const y of [0.5, 1.7]) b.at(0, y, 0.09, () => b.box(1.9, 0.16, 0.05, 0x4c5a46));
        b.push(M4.translate(0, 1.12, 0.1), M4.rotX(Math.PI / 2));
        b.prism(18, 0.24, 0.24, 0, 0.24, 0.24, 0.04, 0xa8463a);
        b.prism(18, 0.17, 0.17, 0.03, 0.17, 0.17, 0.05, 0x5e6c56).pop();
      });
    });
    // Each delivery keeps batches of its own, in the order of `deliveries`, because each one
    // appears at its own time and with its own scale.
    this.world = deliveries.map((build) => {
      const B = new Batches();
      build(B);
      return B;
    });
    this.tractor = new Batches();
    tractor(this.tractor.on('yellow'));
    const rear = this.tractor.on(flat);
    rear.at(0, 2.1, -1.31, () => rear.box(1.2, 0.7, 0.03, 0x26303a));
    for (const x of [-0.6, 0.6]) rear.at(x, 1.1, -1.31, () => rear.box(0.16, 0.1, 0.04, lit(0xff4a30)));
    // The board looks backwards, so it is turned half round and set a little behind the cab's rear
    // pane. The push stays on this builder until the pop below; without that, later shapes on it
    // would be turned as well.
    this.tractor.on('slow').push(M4.translate(0, 1.22, -1.325), M4.rotY(Math.PI));
    sheet(this.tractor.on('slow'), 0.92, 0.46, 0xffffff);
    this.tractor.on('slow').pop();
    rod(
      rear,
      [
        [0.36, 1.8, 1.3],
        [0.36, 2.6, 1.3],
      ],
      0.05,
      0x2a2a28,
    );
    // One unit square serves the boards, the signs and the bill. Size and texture are given with
    // each draw.
    this.plates = r.build((b) => sheet(b, 1, 1, 0xffffff));
    this.eyes = r.build((b) => {
      for (const x of [-0.07, 0.07]) b.at(x, 0, 0, () => b.ellipsoid(0.035, 0.045, 0.02, 10, 7, lit(0xfff2a0)));
    });
    this.bulb = r.build((b) => {
      b.ellipsoid(0.055, 0.065, 0.055, 12, 8, lit(0xfff0b8));
      b.at(0, 0.08, 0, () => b.prism(10, 0.025, 0.025, 0, 0.025, 0.025, 0.05, 0x2a2622));
    });
    this.lid = r.build((b) => {
      b.prism(20, 0.47, 0.47, 0, 0.46, 0.46, 0.05, 0x3f7a86);
      b.at(0, 0.05, 0, () => b.prism(12, 0.06, 0.06, 0, 0.05, 0.05, 0.05, 0xd8a83a));
    });
    this.drum = r.build(barrel);
    // The mask is cut from the inspector's own head, so a change to that look reshapes the mask
    // too.
    const head = headOf(looks.inspector);
    this.mask = r.build((b) => headPatch(b, head, 1.09, -1.25, 1.25, -1.3, 0.62, 18, 14, 0xffffff, [1, 1]));
    this.snout = r.build((b) => {
      b.push(M4.translate(0, -0.052, 0.096), M4.rotX(Math.PI / 2 + 0.3));
      b.prism(14, 0.03, 0.03, -0.01, 0.034, 0.034, 0.045, 0x565c58).pop();
    });
    this.mic = r.build((b) => microphone(b));
    this.badge = r.build((b) => sheet(b, 0.3, 0.15, 0xffffff));
    // Plates for whatever is turned to the enemy.
    const shell = (y: number, rx: number, ry: number, rz: number, wide = 1.35) =>
      r.build((b) => b.at(0, y, 0, () => K.spherePatch(b, rx, ry, rz, -wide, wide, -1.1, 1.1, 14, 10, 0xffffff)));
    // Left and right share a mesh, because the shells are built around the joint and the bone's
    // matrix puts them in place.
    const [thigh, shin] = [shell(-0.2, 0.1, 0.2, 0.115), shell(-0.2, 0.075, 0.2, 0.1)];
    this.armour = [
      ['chest', shell(0.12, 0.225, 0.24, 0.185)],
      ['pelvis', shell(0.02, 0.185, 0.15, 0.16)],
      ['thighL', thigh],
      ['thighR', thigh],
      ['shinL', shin],
      ['shinR', shin],
    ];
  }

  /** What lies over the sky and the set. */
  draw({ set, t, actors }: Stage, fx: Effects): void {
    const { r, T } = this;
    const rolling = wheelAt(set, t);
    if (rolling) r.draw(this.wheel, M4.chain(M4.translate(...rolling.at), M4.rotZ(rolling.turn)));
    const plate = (key: string, x: number, y: number, z: number, w: number, h: number, glows = false) =>
      r.draw(this.plates, M4.chain(M4.translate(x, y, z), M4.scale(w, h, 1)), { texture: T.get(key), glows });
    if (set === 'bunker') {
      // The leaf swings 1.75 radians, about 100 degrees, in 1.2 seconds. Nothing here limits the
      // time, so `ease` has to hold its ends before and after.
      r.draw(this.leaf, M4.chain(M4.translate(-1.05, 0, 0), M4.rotY(1.75 * ease((t - opens) / 1.2))));
      this.world.forEach((part, at) => {
        // Each piece arrives a little too large.
        const since = t - pops[at]!;
        // The scale works from the middle of the set, not of the piece: one at z -17 starts near
        // -19.7 and springs back. A delivery without a time gives NaN here, fails the test and
        // stays away.
        if (since >= 0) part.draw(r, T, M4.scale(1 + 0.16 * Math.exp(-since * 12) * Math.cos(since * 30)));
      });
    }
    if (set === 'road' && t >= closes) {
      plate('shut', 2.3, 0.66, 0.02, 1.5, 0.54, true);
      // The eyes blink: with 1.7 rounds a second they are shut for 0.12 of each, about 0.07
      // seconds. The other pair has a different rate, so the two do not blink in step.
      if (t > closes + 0.9 && (t * 1.7) % 1 > 0.12) r.draw(this.eyes, M4.translate(0.1, 0.7, -1.6));
      if (t > closes + 1.3 && (t * 1.3) % 1 > 0.1) r.draw(this.eyes, M4.translate(4.1, 1.2, -2.2));
    }
    if (set === 'ctrlOut') {
      const z = 2.6 - (t - 32.6) * 1.45;
      const shake = 0.012 * Math.sin(40 * t);
      this.tractor.draw(r, T, M4.chain(M4.translate(-1.2, shake, z), M4.rotY(Math.PI)));
      // The smoke has to follow the exhaust pipe by hand. The pipe's top is at 0.36, 2.6, 1.3 in
      // the tractor, which the half turn makes -0.36, 2.6, -1.3. Adding the tractor's place gives
      // x -1.56 and z - 1.3.
      fx.smoke([-1.56, 2.7, z - 1.3], 0.3, { height: 2.4, dense: 0.6, wind: [0.2, 0, 1.2], puffs: 9 });
    }
    if (set === 'army') {
      fx.fire([-3.9, 0.74, 0.6], 0.6);
      fx.smoke([-3.9, 1.2, 0.6], 0.45, { height: 2.4, dense: 0.4 });
    }
    if (set === 'gate') fx.fire([4.7, 0.74, 0.6], 0.55, { seed: 2 });
    if (set === 'barrel') {
      // He wears his roof.
      const head = actors[0]!.m!.pts.head;
      // The lid rests at 1.01 until the head comes above 0.855, and from there it rides on the
      // head.
      const high = Math.max(1.01, head[1] + 0.155);
      // Slipping and tilting grow over the first quarter of a unit: a head at 0.98 lifts the lid
      // to 1.135 and gives half the tilt.
      const k = clamp((high - 1.01) * 4);
      r.draw(this.lid, M4.chain(M4.translate(-0.05 * k, high, -0.6 + 0.04 * k), M4.rotZ(0.13 * k), M4.rotX(-0.1 * k)));
    }
    if (set === 'factory') {
      // One on the other. He cannot see them: they are behind him.
      const k = clamp((t - bumps) / 0.55);
      r.draw(this.drum, M4.translate(0.78, 0, -5));
      // The upper drum goes over in 0.55 seconds, from 0.9 down to 0.33, and then rolls on by 0.5
      // during the next second.
      const way = M4.translate(0.78 + 1.25 * k + 0.5 * clamp(t - bumps - 0.55), 0.9 - 0.57 * k * k, -5);
      // The last shift moves the pivot from the drum's foot to its middle, half of 0.9, while it
      // tips. Without it the lying drum would turn about its bottom end.
      r.draw(this.drum, k > 0 ? M4.chain(way, M4.rotZ(-ease(k) * 1.57), M4.translate(0, -0.45 * ease(k), 0)) : way);
    }
    if (set === 'cellar' && !isDark(t)) r.draw(this.bulb, M4.translate(0, 2.05, -1.4));
    if (set === 'sign') {
      const since = Math.max(0, t - sags);
      // Starts at zero, swings past and settles at -0.34 radians, about 19 degrees down on the
      // right.
      const hangs = -0.34 * (1 - Math.exp(-since * 3.4) * Math.cos(since * 11));
      // The board is moved 2.25, half its width, away from the pivot before it is turned, so its
      // left end holds and the right one sags.
      const place = M4.chain(
        M4.translate(-1.1, 3.06, -2.93),
        M4.rotZ(hangs),
        M4.translate(2.25, -1.12, 0),
        M4.scale(4.5, 1.15, 1),
      );
      r.draw(this.plates, place, { texture: T.get('letters') });
    }
    if (set === 'ctrlIn') plate(`ammo:${wordsLeft(t)}`, 0.32, 1.72, -3.5, 1.5, 0.75, true);
    if (set === 'hill') plate(`title:${t < rouble + 0.35 ? 'noPrice' : 'price'}`, 2.5, 1.94, -2.56, 3, 1.7);
    for (const { outfit, m, kind } of actors) {
      if (!m) continue;
      if (outfit === 'inspector') this.drawMask(m.head, kind === 'bill' ? m.handR : undefined);
      if (outfit === 'palych') {
        const grip = M4.chain(m.handR, M4.translate(0.02, -0.085, 0.02), M4.rotX(Math.PI / 2 - 0.5), M4.scale(1.5));
        r.draw(this.mic, grip);
      }
      if (outfit === 'ogre')
        r.draw(this.badge, M4.chain(m.chest, M4.translate(0.15, 0.12, 0.312), M4.rotX(-0.1), M4.rotY(0.24)), {
          texture: T.get('badge'),
        });
    }
  }

  /** The best armour that can be seen from the front. */
  drawArmour(m: Solved): void {
    const options = { texture: this.T.get('exo'), tint: [2, 2, 2.1], spec: [0.5, 22] };
    // The bone names double as keys of the solved pose, so each shell follows its limb.
    for (const [bone, mesh] of this.armour) this.r.draw(mesh, m[bone], options);
  }

  private drawMask(head: Matrix, hand?: Matrix): void {
    const { r, T } = this;
    // Mask and snout share this enlarged head matrix, so the snout's measures are in the head's
    // units before the scaling.
    const face = M4.chain(head, M4.translate(0, 0, 0.008), M4.scale(1.36));
    r.draw(this.mask, face, { texture: T.get('gasmask'), spec: [0.3, 18] });
    r.draw(this.snout, face, { spec: [0.2, 14] });
    if (!hand) return;
    // Only the hand's position is taken, not its turn, so the bill stays upright and readable
    // however the wrist is bent.
    const [x, y, z] = M4.point(hand, [0, -0.09, 0.02]);
    const paper = M4.chain(
      M4.translate(x - 0.03, y - 0.03, z + 0.06),
      M4.rotY(0.06),
      M4.rotZ(-0.05),
      M4.scale(0.27, 0.4, 1),
    );
    r.draw(this.plates, paper, { texture: T.get('bill') });
  }
}
