// Puts people down: every mesh on its bone, every thing in its hand.

import { headPt } from '#kits/films/head.ts';
import { buildGlasses, headOf } from '#kits/films/person/heads.ts';
import { type Acting, type Grip, Person } from '#kits/films/person/person.ts';
import { skinOver } from '#kits/films/person/surface.ts';
import { basisM, type Solved, solve, turnM } from '#kits/films/rig.ts';
import type { TextureTable } from '#kits/films/textures.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import * as cast from './cast.ts';
import {
  type GuardPose,
  type HandKind,
  keeperSize,
  type Point,
  type Prop,
  type SabrelPose,
  solveGuard,
  solveSabrel,
} from './poses.ts';
import type { Scene } from './shots.ts';

/**
 * Turns the hand kinds a pose speaks of into the grips `Person` draws. Only `grip` changes its
 * word, to `hold`; the record is keyed by `HandKind`, so a new kind won't compile until it has an
 * entry here.
 */
const grips: Record<HandKind, Grip> = { open: 'open', grip: 'hold', point: 'point', relax: 'relax' };
/** She is never as astonished as a face at rest. */
const gaze: Record<NonNullable<SabrelPose['eyes']>, Acting> = {
  open: { lids: 0.12, worry: -0.2, blush: 0.3 },
  half: { lids: 0.4, worry: -0.15, blush: 0.3 },
  shut: { blush: 0.3 },
  wide: { blush: 0.3 },
};
/** Her mouth is small, and says more with its corners. */
const lips: Record<string, Acting> = {
  flat: { wide: -0.7, smile: 0.12 },
  smile: { wide: -0.5, smile: 0.62, blush: 0.5 },
  smirk: { wide: -0.6, smile: 0.36, smirk: 0.7 },
  frown: { wide: -0.6, smile: -0.7 },
  e: { wide: -0.3, open: 0.26, smile: 0.1 },
  talk: { wide: -0.45, open: 0.46, smile: 0.1 },
};
const sides = ['L', 'R'] as const;
type Side = (typeof sides)[number];

/** The middle of a closed hand. */
const fistOf = (m: Solved, side: Side) => M4.point(m[`hand${side}`], [0, -0.078, 0.012]);

/** A thing along z that keeps its upper side up. */
export function along(origin: Point, dir: Point, up: Point = [0, 1, 0]): Matrix {
  // `x` is square to `up` and the direction, and `z × x` then gives the upper side. Since `z` and
  // `x` are unit vectors at right angles, that last product needs no `norm`.
  const z = V3.norm(dir);
  let x = V3.cross(up, z);
  // When the direction is within about three degrees of a unit `up`, the cross product is almost
  // nothing and its direction is noise. The world's -z stands in for `up` then: a thing pointing
  // along [0, 1, 0] gets `x` = [1, 0, 0] and its upper side towards [0, 0, -1].
  if (V3.len(x) < 0.05) x = V3.cross([0, 0, -1], z);
  x = V3.norm(x);
  return basisM(origin, x, V3.cross(z, x), z);
}

/**
 * Meshes are built once in the constructor and used again for each pose; a pose is solved anew on
 * each call. Calls without `options` paint the full figure. Calls with them repaint it as
 * something else, a shadow or a ghost, and leave out what shines, such as visors, eye glow and the
 * rifle's lights.
 */
export class Figures {
  private readonly r: Renderer;
  private readonly T: TextureTable;
  private readonly sabrel: Person;
  private readonly keeper: Person;
  /**
   * Filled on first use and kept by index, so the same index must mean the same man within a
   * frame. Guards in the foreground are numbered after those of the scene for that reason.
   */
  private readonly guards: Person[] = [];
  private readonly M: Record<string, Mesh>;

  constructor(r: Renderer, T: TextureTable) {
    this.r = r;
    this.T = T;
    this.sabrel = new Person(r, cast.sabrelLook);
    this.keeper = new Person(r, cast.keeperLook);
    // The glow and the glasses are both shaped from this one head, so they follow if her look
    // changes. The glow is a patch of the face's own surface at 1.05 of its size, which holds it
    // just clear of the skin.
    const shape = headOf(cast.sabrelLook);
    this.M = {
      tail: r.build(cast.sabrelTail),
      coat: r.build(cast.sabrelCoatPlain),
      web: r.build(cast.sabrelCoatWeb),
      thigh: r.build(cast.sabrelThigh),
      shin: r.build(cast.sabrelShin),
      glow: r.build((b) =>
        skinOver(b, (yaw, pitch) => headPt(shape, yaw, pitch), {
          yaw: [-1, 1],
          pitch: [-0.51, 0.49],
          cells: [12, 8],
          scale: 1.05,
          colour: [1, 1, 1, 1],
        }),
      ),
      glasses: r.build((b) => buildGlasses(b, shape, 'round', 0xe0b45a)),
      handle: r.build(cast.katana),
      blade: r.build(cast.katanaMetal),
      sheath: r.build(cast.sheath),
      smg: r.build(cast.smg),
      stick: r.build(cast.umbrellaStick),
      canopy: r.build(cast.umbrellaCanopy),
      coinEdge: r.build(cast.coinEdge),
      coinSide: r.build(cast.coinSide),
      rifle: r.build(cast.rifle),
      rifleGlow: r.build(cast.rifleGlow),
      pane: r.build(cast.visorPane),
    };
  }

  /**
   * The mesh table is keyed by plain strings, so a misspelt name compiles and fails only when it
   * is drawn.
   */
  private draw(name: string, place: Matrix, options?: DrawOptions): void {
    this.r.draw(this.M[name]!, place, options);
  }

  // ── Things ──

  drawKatana(place: Matrix, options?: DrawOptions): void {
    // The caller's options are spread last, so they win over the texture and shine given here. The
    // same holds for the other things and for her clothes.
    this.draw('handle', place, { texture: this.T.get('wrap'), ...options });
    this.draw('blade', place, { spec: [0.9, 24], ...options });
  }

  drawSheath(place: Matrix): void {
    this.draw('sheath', place, { spec: [0.5, 20] });
  }

  drawUmbrella(place: Matrix, open: number, options?: DrawOptions): void {
    this.draw('stick', place, options);
    // Closed, the canopy is a tenth as wide and 2.2 times as tall; fully open it has the size it
    // was built with. Half open gives 0.55 and 1.6.
    const [wide, tall] = [0.1 + 0.9 * open, 2.2 - 1.2 * open];
    // Scaling happens about the height 0.97 on the stick: that point is moved to the origin,
    // scaled and moved back. Without the two moves the canopy would slide along the stick as it
    // opens.
    const folded = M4.chain(place, M4.translate(0, 0.97, 0), M4.scale(wide, tall, wide), M4.translate(0, -0.97, 0));
    this.draw('canopy', folded, { rim: 0.5, tint: [1.3, 1.3, 1.3], ...options });
  }

  drawCoin({ p, rx, ry, rz, s }: NonNullable<Scene['coin']>): void {
    const place = M4.chain(M4.translate(p[0]!, p[1]!, p[2]!), M4.rotX(rx), M4.rotY(ry), M4.rotZ(rz), M4.scale(s));
    this.draw('coinEdge', place, { spec: [0.8, 20] });
    const metal = { tint: [0.7, 0.68, 0.74], spec: [0.1, 20] };
    this.draw('coinSide', place, { texture: this.T.get('coinFace'), ...metal });
    // Both faces are one mesh; the back is the same disc turned half round inside the coin's own
    // frame, so it follows each toss and spin.
    this.draw('coinSide', M4.mul(place, M4.rotY(Math.PI)), { texture: this.T.get('coinBack'), ...metal });
  }

  private drawProp(m: Solved, side: Side, prop: Prop, pose: SabrelPose, options?: DrawOptions): void {
    const fist = fistOf(m, side);
    const arm = V3.norm(V3.sub(m.pts[`wrist${side}`], m.pts[`elbow${side}`]));
    // `dirR` is given relative to the pelvis and counts for the right hand alone. Without it a
    // thing carries on the line of the forearm, from elbow to wrist.
    const dir = side === 'R' && pose.dirR ? M4.dir(m.pelvis, pose.dirR) : arm;
    if (prop === 'umbrella') {
      // An umbrella's stick runs along y, while the other props run along z, so it needs a frame
      // of its own. The shaft must not lie along the pelvis's z axis, where the cross product has
      // no length.
      const y = V3.norm(dir);
      const x = V3.norm(V3.cross(y, M4.dir(m.pelvis, [0, 0, 1])));
      this.drawUmbrella(basisM(fist, x, y, V3.cross(x, y)), pose.canopy ?? 0, options);
      return;
    }
    const place = along(fist, dir);
    if (prop === 'smg') this.draw('smg', place, options);
    else if (prop === 'katana') this.drawKatana(place, options);
  }

  // ── People ──

  drawSabrel(pose: SabrelPose, options?: DrawOptions, hasSword = true): void {
    const { T } = this;
    const m = solveSabrel(pose);
    // A hand with a prop in it closes, whatever the pose says of that hand.
    const hand = (side: Side) => (pose[`prop${side}`] ? 'hold' : grips[pose[`hand${side}`] ?? 'relax']);
    // Later spreads win: a smile's blush of 0.5 replaces the 0.3 of the eyes, and a frown replaces
    // their worry. A mouth without an entry in `lips`, such as `o`, adds nothing here but is still
    // named in `mood`.
    const acting: Acting = {
      mood: `${pose.eyes ?? 'open'}|${pose.mouth ?? 'flat'}`,
      ...gaze[pose.eyes ?? 'open'],
      ...lips[pose.mouth ?? 'flat'],
      ...(pose.mouth === 'frown' && { worry: 0.9, brows: 0.3 }),
      grips: { L: hand('L'), R: hand('R') },
    };
    this.sabrel.draw(m, acting, options);
    for (const side of sides) {
      this.draw('thigh', m[`thigh${side}`], { texture: T.get('tights'), ...options });
      this.draw('shin', m[`shin${side}`], { texture: T.get('tights'), ...options });
    }
    this.draw('coat', m.chest, options);
    this.draw('web', m.chest, { texture: T.get('webCoat'), ...options });
    this.draw('tail', m.chest, { rim: 0.3, ...options });
    if (!pose.isUnarmed) this.drawSheathed(m, pose, options, hasSword);
    for (const side of sides) {
      const prop = pose[`prop${side}`];
      if (prop) this.drawProp(m, side, prop, pose, options);
    }
    if (options) return;
    const head = this.sabrel.headFrame(m);
    if (pose.glasses) this.draw('glasses', head, { spec: [0.6, 20] });
    if (pose.glow)
      this.draw('glow', head, {
        texture: T.get('eyeGlow'),
        additive: true,
        glows: true,
        alpha: pose.glow,
        noFog: true,
      });
  }

  /** At her left side; of a sword in its sheath only the handle is seen. */
  private drawSheathed(m: Solved, pose: SabrelPose, options: DrawOptions | undefined, hasSword: boolean): void {
    const hip = along(M4.point(m.pelvis, [0.165, 0.06, 0.12]), M4.dir(m.pelvis, [0.12, -0.5, -0.86]));
    this.draw('sheath', hip, options);
    // The sword is moved 0.14 back along the sheath's axis, so the handle stands out at the top.
    // It is skipped when she has it in her right hand, when it flies free in the scene, and in
    // passes with options.
    if (hasSword && pose.propR !== 'katana' && !options) this.drawKatana(M4.mul(hip, M4.translate(0, 0, -0.14)));
  }

  drawGuard(pose: GuardPose, index: number, options?: DrawOptions): void {
    const { r, T } = this;
    const person = (this.guards[index] ??= new Person(r, cast.guardLook));
    const m = solveGuard(pose);
    // A guard has a rifle unless the pose says `false`; leaving the field out means armed.
    const hasRifle = pose.rifle !== false;
    const free = grips[pose.free ?? 'relax'];
    // With free hands both take the same grip, except for pointing: the left hand points only if
    // the pose gives `hLw`, a place for it to reach, and otherwise hangs relaxed.
    person.draw(
      m,
      { grips: hasRifle ? 'hold' : { L: pose.free === 'point' && !pose.hLw ? 'relax' : free, R: free } },
      options,
    );
    if (hasRifle) {
      // It lies in both hands, wherever these are.
      const [back, fore] = [fistOf(m, 'R'), fistOf(m, 'L')];
      const dir = V3.norm(V3.sub(fore, back));
      const place = M4.mul(along(back, dir), M4.translate(0, 0.05, 0.02));
      this.draw('rifle', place, options);
      if (!options) this.draw('rifleGlow', place, { glows: true });
    }
    if (options) return;
    this.draw('pane', person.headFrame(m), {
      texture: T.get(`visor:${pose.visor ?? 'open'}`),
      additive: true,
      glows: true,
      noFog: true,
    });
  }

  drawKeeper({ pose, acting }: NonNullable<Scene['keeper']>, options?: DrawOptions): void {
    this.keeper.draw(solve(pose, keeperSize), acting, options);
  }

  /** Everybody who is there; with options it is their shadow. */
  drawAll(st: Scene, options?: DrawOptions): void {
    st.guards.forEach((pose, index) => {
      this.drawGuard(pose, index, options);
    });
    // A katana that the scene places by itself is the same sword, so her sheath is drawn empty
    // while there is one.
    if (st.sabrel) this.drawSabrel(st.sabrel, options, !st.katana);
    if (st.keeper) this.drawKeeper(st.keeper, options);
    for (const { p, turn, open, s = 1 } of st.umbrellas)
      this.drawUmbrella(M4.chain(M4.translate(p[0]!, p[1]!, p[2]!), turnM(turn), M4.scale(s)), open, options);
  }
}
