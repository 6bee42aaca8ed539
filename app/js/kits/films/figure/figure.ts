/*
 * Draws a posed figure by way of a `Person`. The constructor translates the look and the lengths
 * once and builds a mesh for each extra. For each drawing, `solve` turns the pose into bones,
 * `personBones` turns those into the joints of the person, and the extras are then drawn on the
 * bones themselves. The person gets lengths already multiplied by the scale, while extras are
 * built unscaled and take the scale from their bone. The last converted bones are kept for drawing
 * them again.
 */
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { rigid, withPoints } from '../person/joints.ts';
import type { PersonLook } from '../person/look.ts';
import { Person } from '../person/person.ts';
import { type Size as PersonSize, sizes } from '../person/sizes.ts';
import type { Solved } from '../rig.ts';
import { type Bone, type Bones, DIM, type Pose, type Size, shoulderAt, solve } from './bones.ts';
import type { Look } from './look.ts';

export { type Bones, DIM, type Pose, restPose } from './bones.ts';
export type { Look } from './look.ts';

/** The chest of a person, seen from the torso of a figure. */
const chestAt = 0.07;

/** A figure's lengths as those of a person. */
function personSize(d: Size, scale: number): PersonSize {
  // The base supplies whatever is not overridden below. Of the sizes in `DIM`, s has a chest of
  // 0.142 and gets `woman`, l has a waist of 0.17 and gets `big`, and m gets `man`.
  const isSmall = d.chest < 0.15;
  const base = isSmall ? sizes.woman : d.waist > 0.15 ? sizes.big : sizes.man;
  // Heights above the torso's joint become heights above the chest, which lies 0.07 higher: a
  // torso of 0.47 gives 0.40. `personBones` moves the chest by the same `chestAt`, so the two must
  // change together.
  const neckY = d.torso - chestAt;
  const own: PersonSize = {
    ...base,
    upper: d.upper,
    fore: d.fore,
    thigh: d.thigh,
    shin: d.shin - 0.04,
    hipX: d.hipX,
    hipY: -0.02,
    chestY: 0.08 + chestAt,
    shX: d.shoulder,
    shY: shoulderAt * d.torso - chestAt,
    neckY,
    hips: d.waist * 1.14,
    waist: d.waist,
    chest: d.chest,
    depth: d.depth * 1.06,
    headScale: d.headScale,
  };
  // Multiplies each entry, `headScale` and those of the base included, so `PersonSize` may hold
  // nothing but numbers here.
  if (scale === 1) return own;
  return Object.fromEntries(
    Object.entries(own).map(([name, length]) => [name, length * scale]),
  ) as unknown as PersonSize;
}

function personLook(look: Look, size: PersonSize): PersonLook {
  const { skin, top, sleeves, shortSleeves, coat, dress, cuffs, pants = 0x2a3450, belt, shoes = 0x202024 } = look;
  const { hair = 'short', hairColour = 0x3a2a1e, lips, brows, eyes, isMasked } = look;
  // Only a cast: a colour in another form than a number passes through unchanged.
  const colour = (paint: typeof skin) => paint as number;
  // Follows from the base that `personSize` chose, and so from the width of the chest, not from
  // the look.
  const isWoman = size.bust > 0;
  // Optional keys are left out rather than set to undefined. `look.more` comes last and replaces
  // whole entries: a `top` in it drops the sleeves and cuffs set here.
  return {
    size,
    skin: colour(skin),
    hair: [hair, colour(hairColour)],
    face: {
      iris: colour(eyes ?? 0x3a5a78),
      brows: colour(brows ?? shade(hairColour, 0.72)),
      ...(lips !== undefined && { lips: colour(lips) }),
      ...(isWoman && { lashes: true, browSize: 0.8, nose: 0.8 }),
    },
    top: {
      colour: top,
      sleeves: shortSleeves ? 0.32 : 1,
      sleeveColour: sleeves ?? top,
      ...(cuffs !== undefined && !shortSleeves && { cuffs }),
    },
    ...(coat !== undefined && { over: { kind: 'coat', colour: coat } }),
    legs:
      dress === undefined
        ? { colour: pants, belt: belt ?? shade(pants, 0.6) }
        : { kind: 'skirt', colour: dress, length: 0.6, flare: 0.1 },
    shoes: { colour: shoes, kind: 'sneakers', sole: shade(shoes, 1.9) },
    ...(isMasked && { pieces: { head: null, hair: null } }),
    ...look.more,
  };
}

/** Whoever is posed by the angles of `restPose`: a person in the frame of this kit. */
export class Figure {
  readonly d: Size;
  readonly scale: number;
  private readonly r: Renderer;
  private readonly person: Person;
  private readonly extras: [Bone, Mesh][];
  private last?: { bones: Bones; solved: Solved };

  constructor(r: Renderer, look: Look) {
    this.r = r;
    // A size that `DIM` does not know falls back to m.
    this.d = DIM[look.size ?? 'm'] ?? DIM.m!;
    this.scale = look.scale ?? 1;
    this.person = new Person(r, personLook(look, personSize(this.d, this.scale)));
    this.extras = Object.entries(look.extras ?? {}).map(([bone, build]) => [
      bone as Bone,
      r.build((b) => build(b, this.d)),
    ]);
  }

  /** The matrices of all bones; works on any record with `d` and `scale`. */
  solve(pose: Pose): Bones {
    // The bare name is the imported function, not this method, so nothing calls itself.
    return solve(this, pose);
  }

  draw(pose: Pose, bones: Bones = this.solve(pose), options?: DrawOptions): void {
    const { mouth, wide, blink, mood, grips } = pose;
    // Compares the object, not its contents. Drawing the same bones twice, as for a shadow and
    // then the figure, converts them once; bones changed in place would leave the person in the
    // old pose while the extras move.
    if (this.last?.bones !== bones) this.last = { bones, solved: this.personBones(bones) };
    // `wide` counts only while the mouth is open; at 0 neither key is passed.
    this.person.draw(
      this.last.solved,
      { mood, blink, ...(mouth > 0 && { open: mouth, wide }), ...(grips && { grips }) },
      options,
    );
    for (const [bone, mesh] of this.extras) this.r.draw(mesh, bones[bone], options);
  }

  /**
   * Offsets are applied within each bone's frame and so grow with its scale. Dividing by `scale`
   * cancels that for the head: at `headScale` 1.5 the shift is 0.018 for any scale.
   */
  private personBones(m: Bones): Solved {
    const { d, scale } = this;
    const move = (bone: Matrix, y: number) => rigid(M4.mul(bone, M4.translate(0, y, 0)));
    const chest = move(m.torso, chestAt);
    // Incomplete despite the cast until the loop has added the limbs, so `withPoints` has to come
    // last.
    const solved = {
      pelvis: rigid(m.hips),
      chest,
      neck: move(m.torso, d.torso),
      head: move(m.head, 0.012 / scale),
    } as Solved;
    for (const side of ['L', 'R'] as const) {
      solved[`upper${side}`] = rigid(m[`upper${side}`]);
      solved[`fore${side}`] = rigid(m[`fore${side}`]);
      solved[`hand${side}`] = move(m[`fore${side}`], -d.fore);
      solved[`thigh${side}`] = rigid(m[`thigh${side}`]);
      solved[`shin${side}`] = rigid(m[`shin${side}`]);
      solved[`foot${side}`] = rigid(m[`foot${side}`]);
    }
    return withPoints(solved);
  }

  /** Everything is built with the figure; kept for films that call it before they begin. */
  warm(_moods?: readonly string[]): void {}
}

/** Throws whatever is drawn meanwhile onto the floor as one even shadow. `throwShadows` does it on any plane. */
export const castShadows = (
  r: Renderer,
  light: readonly number[],
  floor: number,
  draw: (options: DrawOptions) => void,
  dark?: number,
): void => throwShadows(r, floorAt(floor), { dir: light }, draw, dark);
