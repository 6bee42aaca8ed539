// Bodies lofted from rings, dressed by an outfit, under a sculpted head; and how a shot's pose becomes one of the rig.

import {
  type EyeName,
  eyeRegion,
  eyeStates,
  eyesInTheDark,
  eyesPainter,
  facePainter,
} from '#kits/films/portrait/face.ts';
import {
  buildEars,
  buildHair,
  buildLenses,
  buildMask,
  buildMouth,
  buildPatch,
  buildRims,
} from '#kits/films/portrait/parts.ts';
import { buildHeadMesh } from '#kits/films/portrait/shape.ts';
import { basisM, boneM, type Pose, type Solved, solve as solveRig } from '#kits/films/rig.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import {
  buildBandage,
  buildChalk,
  buildFore,
  buildGrip,
  buildLegs,
  buildUpper,
  type Grip,
  type Side,
} from './limbs.ts';
import { BODIES, type Body, HEADS, LOOKS, type Look, type LookId } from './people.ts';
import { band, buildPelvis, buildTie, buildTorso, white } from './torso.ts';

/** Sixteen turns and places at most; what a shot leaves out stays at rest. */
export interface ShotPose extends Omit<Pose, 'fwd' | 'up' | 'p'> {
  /**
   * A hand without a grip is relaxed; `prepare` and `drawArm` both fill that in and have to agree.
   */
  gL?: Grip;
  gR?: Grip;
}

/** Where a body faces: `lean` tilts it forwards, `roll` to its left. */
export function solve(id: LookId, pose: ShotPose): Solved {
  const { yaw = 0, lean = 0, roll = 0, pos = [0, 1, 0], ...rest } = pose;
  // Sine and cosine of the three angles, in the order of the list. The cast is needed because
  // `flatMap` yields an array of unknown length.
  const [sy, cy, sl, cl, sr, cr] = [yaw, lean, roll].flatMap((a) => [Math.sin(a), Math.cos(a)]) as [
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  // Without yaw this is [sin roll, cos lean · cos roll, sin lean]: a lean of 0.4 gives about [0,
  // 0.92, 0.39], so the body tips towards +z. Yaw turns that tilt along with the body. With lean
  // and roll together the vector is longer than 1, hence the norm.
  const up = V3.norm([sy * sl + cy * sr, cl * cr, cy * sl - sy * sr]);
  return solveRig({ ...rest, p: pos, fwd: [sy, 0, cy], up }, (BODIES[LOOKS[id].body] as Body).D);
}

/**
 * Arms are built together with the look, while a hand is built when its grip is first asked for.
 */
export interface BuiltLook {
  look: Look;
  upper: Mesh;
  fore: Mesh;
  hand(side: Side, grip: Grip, ring: boolean): Mesh;
}

/**
 * `Cast` rounds jaw and smile before it builds anything, so close values share a mesh.
 */
export interface FaceState {
  /** How far the mouth is open, and how much it smiles; 0 to 1. */
  jaw: number;
  smile: number;
  eyes: EyeName;
}

/**
 * Eighths give nine openings from 0 to 1, the closed mouth among them. More steps look smoother
 * but mean more meshes to build and keep.
 */
const jawSteps = 8;

/** Everybody of the film; what somebody needs is made when he is first seen. */
export class Cast {
  readonly r: Renderer;
  /**
   * One store for meshes, textures and whole bundles, told apart by their keys alone. Nothing is
   * removed from it.
   */
  private readonly looks = new Map<string, unknown>();

  constructor(r: Renderer) {
    this.r = r;
  }

  /**
   * Answers the value under a key and makes it the first time. It asks `has` and not for the
   * value, so a kept null or undefined is not made again. The cast trusts the key: two kinds of
   * value under one key would go unnoticed, so a new kind needs a key of its own form.
   */
  private kept<T>(key: string, make: () => T): T {
    if (!this.looks.has(key)) this.looks.set(key, make());
    return this.looks.get(key) as T;
  }

  lookFor(id: LookId): BuiltLook {
    return this.kept(id, () => {
      const look: Look = LOOKS[id];
      const body: Body = BODIES[look.body];
      const { r } = this;
      return {
        look,
        upper: r.build((b) => buildUpper(b, body, look.outfit)),
        fore: r.build((b) => buildFore(b, body, look.outfit)),
        // Keyed by the person and not by the look, so that changes of clothes share hands. The
        // skin is that of the look that asked first.
        hand: (side, grip, ring) =>
          this.kept(`${look.who} ${side} ${grip} ${ring}`, () =>
            r.build((b) => buildGrip(b, side, grip, look.outfit.skin, ring)),
          ),
      };
    });
  }

  /**
   * What depends on the outfit is kept by look. Tie, chalk and print are null where the outfit has
   * none, and `draw` skips them.
   */
  private bodyOf(id: LookId) {
    return this.kept(`${id} body`, () => {
      const { r } = this;
      const { body: name, outfit }: Look = LOOKS[id];
      const body: Body = BODIES[name];
      return {
        torso: r.build((b) => buildTorso(b, body, outfit)),
        tie: outfit.tie === undefined ? null : r.build((b) => buildTie(b, body, outfit)),
        pelvis: r.build((b) => buildPelvis(b, body, outfit)),
        chalk: outfit.chalk ? r.build((b) => buildChalk(b, body)) : null,
        // A print lies on the front of the chest.
        print: outfit.print
          ? r.build((b) => band(b, body.rings, [-0.17, 0.14], () => [-0.82, 0.82], 0.003, [10, 12], white))
          : null,
        ...buildLegs(r, body, outfit),
      };
    });
  }

  /**
   * Heads are kept by person and bruise, so looks that differ only in clothes share one. A bruise
   * changes the painted face, the eyes and what surrounds the head, but not the eye patch or the
   * lenses, whose keys leave it out.
   */
  private headOf(id: LookId) {
    const { who, isBruised = false }: Look = LOOKS[id];
    return this.kept(`${who} ${isBruised} head`, () => {
      const { r } = this;
      const { shape, face: plain, hair, glasses, mask } = HEADS[who];
      const face = { ...plain, isBruised };
      const skin = LOOKS[id].outfit.skin;
      const { yaws, pitches } = eyeRegion(shape);
      return {
        face: r.texture(shape.size, facePainter(shape, face), { height: shape.size / 2 }),
        patch: this.kept(`${who} patch`, () => r.build((b) => buildPatch(b, shape, yaws, pitches))),
        around: this.kept(`${who} ${isBruised} around`, () =>
          r.build((b) => {
            buildEars(b, shape, skin);
            if (hair) buildHair(b, shape, hair);
            if (glasses) buildRims(b, shape, glasses.lens, glasses.rims);
            if (mask) buildMask(b, shape);
            if (isBruised) buildBandage(b, shape);
          }),
        ),
        lenses: glasses && this.kept(`${who} lenses`, () => r.build((b) => buildLenses(b, shape, glasses.lens))),
        // Painted one by one when first asked for, since each name needs a texture of its own.
        eyes: (name: EyeName): Texture =>
          this.kept(`${who} ${isBruised} ${name}`, () =>
            r.texture(512, eyesPainter(shape, face, eyeStates[name]), { height: 192, clamp: true }),
          ),
      };
    });
  }

  /** The skin of a head and what is behind its lips: eight steps of the jaw and three of a smile are kept. */
  private skinOf(id: LookId, jaw: number, smile: number): { skin: Mesh; mouth: Mesh | null } {
    const { who }: Look = LOOKS[id];
    const { shape } = HEADS[who];
    // A jaw of 0.3 becomes 2.4 eighths, rounds to 2 and opens by 0.25; a smile of 0.7 becomes 0.5.
    // The rounded values go into the keys as well as into the meshes, so both must come from here.
    const [open, wide] = [Math.round(clamp(jaw) * jawSteps) / jawSteps, Math.round(clamp(smile) * 2) / 2];
    return {
      skin: this.kept(`${who} ${open} ${wide}`, () => this.r.build((b) => buildHeadMesh(b, shape, open, wide))),
      mouth:
        open > 0
          ? this.kept(`${who} ${open} ${wide} mouth`, () => this.r.build((b) => buildMouth(b, shape, open, wide)))
          : null,
    };
  }

  /** Makes what somebody is drawn with when he looks like this, unless it is there. */
  prepare(id: LookId, { gL = 'relax', gR = 'relax' }: ShotPose, { jaw, smile, eyes }: FaceState): void {
    // Has to ask for the same things as `draw`, ring on the right hand included; whatever is
    // missed here gets built in the middle of drawing. The textures that `draw` takes from `A` are
    // not covered.
    const { hand, look } = this.lookFor(id);
    hand('L', gL, false);
    hand('R', gR, !!look.outfit.ring);
    this.bodyOf(id);
    this.headOf(id).eyes(eyes);
    this.skinOf(id, jaw, smile);
  }

  /**
   * Draws a whole person from bones that `solve` worked out, and answers with the matrices of both
   * hands. Torso, tie and print share the chest's bone.
   */
  draw(
    id: LookId,
    bones: Solved,
    pose: ShotPose,
    face: FaceState,
    A: { tex(key: string, size: number): Texture },
    options: DrawOptions = {},
  ): Record<Side, Matrix> {
    const { r } = this;
    const { outfit }: Look = LOOKS[id];
    const body = this.bodyOf(id);
    r.draw(body.torso, bones.chest, options);
    if (body.tie) r.draw(body.tie, bones.chest, outfit.tieTex ? { ...options, texture: A.tex('tie', 128) } : options);
    if (body.print) r.draw(body.print, bones.chest, { ...options, texture: A.tex('chest', 256) });
    r.draw(body.pelvis, bones.pelvis, options);
    for (const side of ['L', 'R'] as const) {
      r.draw(body.thigh, bones[`thigh${side}`], options);
      r.draw(body.shin, bones[`shin${side}`], options);
      r.draw(body.foot, bones[`foot${side}`], options);
    }
    this.drawHead(id, bones.head, face, options);
    const hands = (['L', 'R'] as const).map((side) => {
      const [shoulder, elbow, wrist] = (['shoulder', 'elbow', 'wrist'] as const).map(
        (joint) => bones.pts[`${joint}${side}`],
      ) as [V, V, V];
      // Thumbs look where the elbow does not.
      const inside = V3.sub(V3.lerp(shoulder, wrist, 0.5), elbow);
      // For a bent arm `inside` runs from the elbow to the middle between shoulder and wrist. In a
      // stretched arm that shrinks to almost nothing and its direction means little, so the third
      // axis of the chest's matrix takes its place.
      const front = V3.len(inside) > 0.004 ? inside : ([bones.chest[8], bones.chest[9], bones.chest[10]] as V);
      const hand = drawArm(r, this, id, side, elbow, wrist, pose[`g${side}`], {
        front,
        upper: shoulder,
        w: pose[`w${side}`] as V | undefined,
        ring: !!outfit.ring && side === 'R',
        ...options,
      });
      // Uses the same bone matrix as the forearm, so the chalk stays on the sleeve however the arm
      // turns.
      if (body.chalk && side === 'R')
        r.draw(body.chalk, boneM(elbow, wrist, front), { ...options, texture: A.tex('sleeveChalk', 128), blend: true });
      return hand;
    });
    // The indices rely on the order L, R of the list mapped above.
    return { L: hands[0]!, R: hands[1]! };
  }

  /** Eyes that are all one sees of somebody in the dark. */
  drawEyes(id: LookId, head: Matrix, eyes: EyeName, k: number): void {
    // Closed eyes show nothing in the dark, and at zero opacity a draw would be wasted.
    if (eyes === 'blink' || k <= 0) return;
    const { patch } = this.headOf(id);
    const { who }: Look = LOOKS[id];
    const texture = this.kept(`${who} ${eyes} night`, () =>
      this.r.texture(256, eyesInTheDark(HEADS[who].shape, eyeStates[eyes]), { height: 96, clamp: true }),
    );
    // The scale applies in the head's own space and lifts the patch 1.2 per cent outwards, clear
    // of the surface where `drawHead` puts the same patch.
    this.r.draw(patch, M4.mul(head, M4.scale(1.012)), { texture, blend: true, glows: true, alpha: k });
  }

  private drawHead(id: LookId, place: Matrix, { jaw, smile, eyes }: FaceState, options: DrawOptions): void {
    const { r } = this;
    const head = this.headOf(id);
    const { skin, mouth } = this.skinOf(id, jaw, smile);
    r.draw(skin, place, { ...options, texture: head.face });
    if (mouth) r.draw(mouth, place, options);
    r.draw(head.patch, place, { ...options, texture: head.eyes(eyes) });
    r.draw(head.around, place, options);
    // Glass comes last because it blends with what is already drawn behind it. It takes none of
    // the caller's options.
    if (head.lenses) r.draw(head.lenses, place, { blend: true, alpha: 0.13 });
  }
}

/**
 * The fields declared here are for `drawArm` itself; the rest goes on to the renderer.
 */
export interface ArmOptions extends DrawOptions {
  /** Where the thumb's side looks. */
  front?: V;
  /** Further turns of the wrist. */
  w?: V | undefined;
  ring?: boolean;
  /** The shoulder; then the upper arm is drawn, too. */
  upper?: V;
}

/** One arm between its joints. Answers where the hand is. */
export function drawArm(
  r: Renderer,
  CST: Pick<Cast, 'lookFor'>,
  id: LookId,
  side: Side,
  elbow: V,
  wrist: V,
  grip: Grip = 'relax',
  { front = [0, 0, 1], w = [0, 0, 0], ring = false, upper, ...options }: ArmOptions = {},
): Matrix {
  const look = CST.lookFor(id);
  const fore = boneM(elbow, wrist, front);
  r.draw(look.fore, fore, options);
  // Three neighbouring numbers of the matrix are one axis, so 0, 4 and 8 fetch the forearm's x, y
  // and z.
  const axis = (at: number): V => [fore[at]!, fore[at + 1]!, fore[at + 2]!];
  // Mirrors the turns about y and z, so that the same `w` bends both wrists symmetrically: 0.2
  // about z stays 0.2 on the left and becomes -0.2 on the right.
  const k = side === 'L' ? 1 : -1;
  // The hand starts at the wrist with the forearm's directions and is then turned about its own
  // axes.
  const hand = M4.chain(basisM(wrist, axis(0), axis(4), axis(8)), M4.rotX(w[0]), M4.rotY(k * w[1]), M4.rotZ(k * w[2]));
  r.draw(look.hand(side, grip, ring), hand, options);
  if (upper) r.draw(look.upper, boneM(upper, elbow, front), options);
  return hand;
}
