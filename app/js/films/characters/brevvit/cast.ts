// The dancer and the two who have been sent to ask him why.

import { type Grip, handMesh } from '#kits/films/person/person.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { frame } from '#kits/films/portrait/details.ts';
import {
  type EyeName,
  eyeRegion,
  eyeStates,
  eyesPainter,
  facePainter,
  type PortraitFace,
} from '#kits/films/portrait/face.ts';
import { buildEars, buildHair, buildMouth, buildPatch, type PortraitHair } from '#kits/films/portrait/parts.ts';
import { buildHeadMesh, gauss, smooth } from '#kits/films/portrait/shape.ts';
import { type Pose, type Solved, ZevvoRig } from '#kits/films/rig.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import {
  type Body,
  buildCigarette,
  buildFoot,
  buildFore,
  buildFrontLocks,
  buildHat,
  buildHips,
  buildNeck,
  buildNotebook,
  buildShin,
  buildTails,
  buildThigh,
  buildTorso,
  buildUpper,
  type Head,
  hangMatrix,
  type Outfit,
} from './body.ts';
import { hairStrands, line } from './paint.ts';

export type LookId = 'plindor' | 'gramsel' | 'otvik';
/**
 * A hand without a grip is drawn relaxed, and a missing mess or flare counts as 0.
 */
export interface CastPose extends Pose {
  gL?: Grip;
  gR?: Grip;
  /** How wildly the hair flies, and how far the jacket does; 0 to 1. */
  mess?: number;
  flare?: number;
}
/**
 * Jaw and smile go from 0 to 1. They are rounded to a few steps before a head is built for them.
 */
export interface FaceState {
  jaw: number;
  smile: number;
  eyes: EyeName;
}

interface FaceSpec extends PortraitFace {
  /**
   * The share of hairs drawn grey, from 0 to 1.
   */
  mustache?: { col: string; grey: number };
}
/**
 * The body is a key of BODIES and is looked up without a check, so a name that is not there fails
 * as soon as an actor is made.
 */
interface Look {
  body: string;
  outfit: Outfit;
  skin: number;
  head: Head;
  face: FaceSpec;
  hair: PortraitHair;
  locks?: Colour;
  hat?: readonly [felt: Colour, ribbon: Colour];
}

/**
 * What a man has of his own is spread last and wins over the common measures.
 */
const man = (own: Partial<Size>): Size =>
  sizeOf({ base: 'man', thigh: 0.455, shin: 0.455, headY: 0.15, headScale: 1.2, ...own });
export const BODIES: Record<string, Body> = {
  dancer: { D: man({ waist: 0.116 }), k: 0.88 },
  broad: { D: man({ belly: 0.03, waist: 0.146, chest: 0.18, hips: 0.156, shX: 0.172 }), k: 1.08 },
  slight: { D: man({ waist: 0.112, chest: 0.158, shX: 0.148 }), k: 0.88 },
};

/**
 * Gives the hairline as a pitch for each yaw, the same on both sides. With 0.74 and 0.66 it is
 * 0.74 at the front, 0.66 at yaw 1, 0.04 beside the ear from 1.45 to 1.75, and −0.6 at the nape
 * from 2.4 on.
 */
const edgeOf =
  (front: number, temple: number) =>
  (yaw: number): number => {
    const a = Math.abs(yaw);
    const high = front + (temple - front) * smooth(0.4, 1, a);
    const side = high + (0.04 - high) * smooth(1, 1.45, a);
    return side + (-0.6 - side) * smooth(1.75, 2.4, a);
  };
/**
 * Padding keeps leading zeros: 0x0a1b2c would otherwise become five digits and no valid colour.
 */
const css = (colour: number): string => `#${colour.toString(16).padStart(6, '0')}`;
const nose = { top: 0.1, tip: -0.25, base: -0.33, root: 0.006, len: 0.025, bw: 0.08, w: 0.165, wing: 0.004 };

/**
 * One function goes to both the painted face and the hair mesh, so that the painted hairline lies
 * where the hair begins.
 */
const dancerEdge = edgeOf(0.74, 0.66);
const broadEdge = edgeOf(0.9, 0.86);
const slightEdge = edgeOf(0.66, 0.56);

/**
 * The skin is given twice, as a number for neck, ears and hands and as a CSS colour for the
 * painted face. Both have to be changed together, or the head stops matching the neck.
 */
export const LOOKS: Record<LookId, Look> = {
  plindor: {
    body: 'dancer',
    skin: 0xeab694,
    outfit: {
      jacket: 0x1f8f92,
      shirt: 0xfff2d8,
      pants: 0x1b7e84,
      vest: 0xf0b428,
      sock: 0xf07a4a,
      shoe: 0x7a3a1e,
      tie: 0xe4573a,
      peak: true,
    },
    head: {
      size: 1024,
      rx: 0.077,
      ry: 0.119,
      rz: 0.097,
      eyeX: 0.41,
      eyeY: 0.08,
      mouth: -0.53,
      corner: 0.35,
      narrow: 0.2,
      chin: 1.1,
      nose: { ...nose, len: 0.029 },
    },
    face: {
      skin: css(0xeab694),
      dark: false,
      iris: '#3f8a6a',
      eyes: 1.16,
      lips: '#c2685c',
      brow: '#3a3018',
      browArch: 6,
      browW: 4.6,
      age: 0.3,
      wrinkles: 0,
      hair: '#2c2616',
      edge: dancerEdge,
      flush: 1,
    },
    hair: {
      colour: 0xffffff,
      edge: dancerEdge,
      locks: 1,
      count: 56,
      seed: 8,
      // The hair is at least 0.014 thick and fullest around yaw 0.2, off the middle, which gives
      // it a side. The sine adds waves.
      thick: (yaw, pitch) =>
        0.014 + 0.026 * gauss(yaw - 0.2, 0.8) * gauss(pitch - 1.1, 0.4) + 0.01 * Math.sin(yaw * 5) ** 2,
    },
    locks: 0x3a3220,
  },
  gramsel: {
    body: 'broad',
    skin: 0xe0a684,
    outfit: {
      jacket: 0x8c7350,
      shirt: 0xe6e2d6,
      pants: 0x4c453a,
      sock: 0x7a3038,
      shoe: 0x2c211a,
      tie: 0x5a2430,
      coat: 0.42,
    },
    head: {
      size: 1024,
      rx: 0.084,
      ry: 0.117,
      rz: 0.1,
      eyeX: 0.4,
      eyeY: 0.07,
      mouth: -0.55,
      corner: 0.32,
      narrow: 0.08,
      chin: 1.2,
      cheeks: 0.3,
      ridge: 1.4,
      nose: { ...nose, w: 0.2, len: 0.028 },
    },
    face: {
      skin: css(0xe0a684),
      dark: false,
      iris: '#5a4a36',
      lips: '#a8604e',
      brow: '#4a3c30',
      browArch: 2,
      browW: 6.4,
      age: 0.9,
      wrinkles: 2,
      hair: '#4a3e34',
      edge: broadEdge,
      flush: 0.8,
      bags: 0.8,
      mustache: { col: '#4a3626', grey: 0.35 },
    },
    hair: { colour: 0x5a4c3e, edge: broadEdge, locks: 0.3, seed: 4, thick: () => 0.006 },
    hat: [0x6e5a3e, 0x2c241c],
  },
  otvik: {
    body: 'slight',
    skin: 0xf0c4a6,
    outfit: {
      jacket: 0x6c7484,
      shirt: 0xf4f6f8,
      pants: 0x3c4352,
      shoe: 0x1e1c20,
      sock: 0xd8d8d0,
      tie: 0x2c5a8a,
      coat: 0.36,
    },
    head: {
      size: 1024,
      rx: 0.074,
      ry: 0.12,
      rz: 0.096,
      eyeX: 0.42,
      eyeY: 0.09,
      mouth: -0.52,
      corner: 0.29,
      narrow: 0.24,
      chin: 0.7,
      ridge: 0.6,
      nose: { ...nose, len: 0.023, w: 0.14 },
    },
    face: {
      skin: css(0xf0c4a6),
      dark: false,
      iris: '#4a7ab0',
      eyes: 1.18,
      lips: '#c07868',
      brow: '#8a5a2c',
      browArch: 5,
      browW: 3.4,
      age: 0.1,
      hair: '#a86a34',
      edge: slightEdge,
      freckles: 60,
      flush: 0.9,
    },
    hair: {
      colour: 0xb4743a,
      edge: slightEdge,
      locks: 0.8,
      seed: 6,
      thick: (yaw, pitch) => 0.01 + 0.018 * gauss(yaw + 0.4, 0.5) * gauss(pitch - 0.9, 0.3),
    },
  },
};

/** The face of a look, and the moustache of whoever has one. */
export function detectiveFace(id: LookId, head: Head): TexturePainter {
  const { face } = LOOKS[id];
  const plain = facePainter(head, face);
  return (pen, w, h) => {
    // The plain face has to come first, as the moustache is painted over it.
    plain(pen, w, h);
    const { mustache } = face;
    if (!mustache) return;
    const M = frame(head, w, h);
    M.apply(pen);
    const g = rand(77);
    for (let hair = 0; hair < 1500; hair++) {
      const u = g() * 2 - 1;
      const x = u * 31;
      // The moustache is an arch: its middle lies 11 above the mouth and its tips, 7 lower, only 4
      // above. The scatter shrinks from 4 either way in the middle to 1.6 at the tips, so the ends
      // come out thin.
      const y = M.mouthY - 11 + 7 * u * u + (g() - 0.5) * 8 * (1 - 0.6 * u * u);
      const colour = g() < mustache.grey ? '#a89a88' : mustache.col;
      const points = [
        [x, y],
        [x + u * 3 + (g() - 0.5), y + 3.4],
      ] as const;
      line(pen, points, 0.8, colour);
    }
    // The painter leaves the pen without the face's transform, which apply had set.
    pen.resetTransform();
  };
}

/** A pose that says where it faces is taken as it is; any other one by its three angles. */
export function solve(id: LookId, pose: Pose): Solved {
  const { D } = BODIES[LOOKS[id].body]!;
  // All three are needed for the short way; a pose with only some of them is worked out from its
  // angles, and its own up and fwd are then replaced.
  if (pose.up && pose.fwd && pose.p) return ZevvoRig.solve(pose, D);
  const { yaw = 0, lean = 0, roll = 0, pos = [0, 1, 0] } = pose;
  const [sy, cy] = [Math.sin(yaw), Math.cos(yaw)];
  // Lean tips him the way he faces and roll to the side, whatever the yaw. With yaw 0 and lean
  // 0.2, up is about (0, 0.98, 0.2), towards +z. With lean and roll together the length is no
  // longer 1, hence the norm.
  const up = V3.norm([
    sy * Math.sin(lean) + cy * Math.sin(roll),
    Math.cos(lean) * Math.cos(roll),
    cy * Math.sin(lean) - sy * Math.sin(roll),
  ]);
  return ZevvoRig.solve({ ...pose, p: pos, fwd: [sy, 0, cy], up }, D);
}

/**
 * Five steps are six positions of the jaw. With three smiles that makes at most 18 pairs of meshes
 * for each actor.
 */
const jawSteps = 5;
const sides = ['L', 'R'] as const;

/** What somebody is drawn with. Pieces that only some moments need are made when they come. */
export class Actor {
  readonly id: LookId;
  private readonly r: Renderer;
  private readonly look: Look;
  private readonly body: Body;
  /**
   * There is one mesh for each kind of limb, drawn once with the left matrix and once with the
   * right, so limbs cannot differ from side to side.
   */
  private readonly meshes: Readonly<
    Record<
      'torso' | 'neck' | 'hips' | 'tails' | 'upper' | 'fore' | 'thigh' | 'shin' | 'foot' | 'around' | 'patch',
      Mesh
    >
  >;
  private readonly hair: Mesh;
  private readonly hairPicture: Texture | null;
  private readonly locks: readonly (readonly [Mesh, 1 | -1])[];
  private readonly face: Texture;
  /**
   * Eye textures and head meshes by key. Nothing is removed, so keys must come from a small set of
   * values.
   */
  private readonly kept = new Map<string, unknown>();

  constructor(r: Renderer, id: LookId) {
    this.r = r;
    this.id = id;
    const look = LOOKS[id];
    this.look = look;
    const body = BODIES[look.body]!;
    this.body = body;
    const { outfit, head, skin } = look;
    const { yaws, pitches } = eyeRegion(head);
    this.meshes = {
      torso: r.build((b) => buildTorso(b, body, outfit)),
      neck: r.build((b) => buildNeck(b, body, skin)),
      hips: r.build((b) => buildHips(b, body, outfit)),
      tails: r.build((b) => buildTails(b, body, outfit)),
      upper: r.build((b) => buildUpper(b, body, outfit)),
      fore: r.build((b) => buildFore(b, body, outfit)),
      thigh: r.build((b) => buildThigh(b, body, outfit)),
      shin: r.build((b) => buildShin(b, body, outfit)),
      foot: r.build((b) => buildFoot(b, outfit)),
      around: r.build((b) => {
        buildEars(b, head, skin);
        if (look.hat) buildHat(b, head, ...look.hat);
      }),
      patch: r.build((b) => buildPatch(b, head, yaws, pitches)),
    };
    this.hair = r.build((b) => buildHair(b, head, look.hair));
    // Only a look with locks gets the strands as a picture; the hair of the others keeps its plain
    // colour.
    this.hairPicture = look.locks === undefined ? null : r.texture(256, hairStrands, { height: 256 });
    // Each lock keeps its side, because draw pushes the two apart in opposite directions.
    this.locks =
      look.locks === undefined
        ? []
        : ([1, -1] as const).map((side) => [r.build((b) => buildFrontLocks(b, head, look.locks!, side)), side]);
    this.face = r.texture(head.size, detectiveFace(id, head), { height: head.size / 2 });
  }

  /**
   * Makes a thing at the first request and hands out the same one afterwards. The type rests on
   * the key alone, so two kinds of things must not share one.
   */
  private once<T>(key: string, make: () => T): T {
    if (!this.kept.has(key)) this.kept.set(key, make());
    return this.kept.get(key) as T;
  }
  private eyes(name: EyeName): Texture {
    const { head, face } = this.look;
    return this.once(`eyes ${name}`, () =>
      this.r.texture(384, eyesPainter(head, face, eyeStates[name]), { height: 144, clamp: true }),
    );
  }
  private skin(jaw: number, smile: number): readonly [Mesh, Mesh] {
    const { head } = this.look;
    // Rounding keeps the number of meshes small: a jaw of 0.47 becomes 0.4 and a smile of 0.3
    // becomes 0.5. The rounded values are also the key, so nearby faces share their meshes.
    const [open, wide] = [Math.round(clamp(jaw) * jawSteps) / jawSteps, Math.round(clamp(smile) * 2) / 2];
    return this.once(`skin ${open} ${wide}`, () => [
      this.r.build((b) => buildHeadMesh(b, head, open, wide)),
      this.r.build((b) => buildMouth(b, head, open, wide)),
    ]);
  }
  /** All that faces need, before the film begins. */
  *prepare(names: readonly EyeName[], smiles: readonly number[]): Generator<void> {
    for (const name of names) {
      this.eyes(name);
      // A pause after each piece lets the caller spread the work; nothing is made unless the
      // generator is run.
      yield;
    }
    for (const smile of smiles)
      for (let jaw = 0; jaw <= jawSteps; jaw++) {
        // These are exactly the values that rounding yields, so for the smiles given no jaw
        // position is left to be built in the middle of the film.
        this.skin(jaw / jawSteps, smile);
        yield;
      }
  }

  /**
   * Draws the whole figure from solved bone matrices. The time t moves only the locks, and no
   * motion is remembered between calls, so the same arguments give the same picture in any order.
   */
  draw(m: Solved, pose: CastPose, face: FaceState, t: number, options: DrawOptions = {}): void {
    const { r, meshes, look, body } = this;
    const cloth: DrawOptions = { rim: 0.2, ...options };
    const { flare = 0, mess = 0 } = pose;
    r.draw(meshes.torso, m.chest, cloth);
    r.draw(meshes.neck, m.neck, cloth);
    r.draw(meshes.hips, m.pelvis, cloth);
    // The scale acts in the pelvis's own frame, before the bone's matrix. At full flare the skirt
    // is 1.3 times as wide, 1.45 times as deep and a fifth shorter.
    r.draw(meshes.tails, M4.chain(m.pelvis, M4.scale(1 + 0.3 * flare, 1 - 0.2 * flare, 1 + 0.45 * flare)), cloth);
    for (const side of sides) {
      for (const limb of ['upper', 'fore', 'thigh', 'shin', 'foot'] as const)
        r.draw(meshes[limb], m[`${limb}${side}`], cloth);
      const grip = pose[`g${side}`] ?? 'relax';
      r.draw(handMesh(r, side, grip, look.skin, body.D.hands), m[`hand${side}`], cloth);
    }
    const k = body.D.headScale;
    // The head is modelled at its own size and enlarged here; everything that sits on it has to
    // use this matrix and not m.head.
    const head = M4.chain(m.head, M4.scale(k));
    const [skin, mouth] = this.skin(face.jaw, face.smile);
    r.draw(skin, head, { ...cloth, texture: this.face });
    // A mouth that is all but shut hides its inside, so that mesh is left out.
    if (face.jaw > 0.08) r.draw(mouth, head, options);
    // The patch only carries the picture of the eyes, so a depth pass goes without it.
    if (!r.isDepthPass) r.draw(meshes.patch, head, { ...cloth, texture: this.eyes(face.eyes) });
    r.draw(meshes.around, head, cloth);
    r.draw(this.hair, head, this.hairPicture ? { ...cloth, texture: this.hairPicture, tint: [1.5, 1.5, 1.5] } : cloth);
    for (const [lock, side] of this.locks) {
      // Hair hangs down while he stands, and flies outwards when he turns.
      const out = M4.dir(m.head, [side * (0.1 + 0.9 * mess), 0.12 * mess, 0]);
      // The side shifts the phase of the sine, so the two locks do not sway in step. One sway
      // takes about a second.
      const swing = V3.add(out, [0.12 * Math.sin(t * 6.2 + side), 0, 0.1 * Math.sin(t * 5.1)]);
      const root = [side * 0.07, 0.05, 0.03] as const;
      const hang = hangMatrix(head, root, swing, 0.6);
      // The lock is modelled in the head's frame, while hang has its origin at the root. Moving
      // the root to the origin first makes the lock turn about the place where it grows.
      r.draw(lock, M4.chain(hang, M4.translate(-root[0], -root[1], -root[2])), cloth);
    }
  }
}

export const makeProps = (r: Renderer) => ({ cigarette: r.build(buildCigarette), notebook: r.build(buildNotebook) });
