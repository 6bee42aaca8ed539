/**
 * People. A look is a record; a whole person comes out:
 *
 *     const anna = new Person(r, { size: 'woman', skin: 0xf0c2a4, hair: ['bob', 0x5a2c14], top: { colour: 0xd04a3a } });
 *     const bones = anna.solve({ p: [0, 1, 0], hR: [-0.2, 0.3, 0.4] });   // places that hands and feet reach for,
 *     const bones = anna.solve({ x: 1, ry: 0.4, shR: [1.2, 0, 0.2] });    // or angles of joints
 *     anna.draw(bones, { mood: 'happy', open: voice.open, wide: voice.wide, gaze: [0.3, 0], grips: { R: 'point' } });
 *
 * `bones.pts` tells where head, hands and feet are. Draw options (tint, alpha, flat, pre ...) reach all pieces.
 */
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { type Expression, Face, type FaceLook } from '../face.ts';
import { buildHand, type Grip } from '../hands.ts';
import type { HeadShape } from '../head.ts';
import type { Solved } from '../rig.ts';
import { buildBody, buildPrint } from './body.ts';
import { buildHeadMesh, buildHeadShadow, headOf } from './heads.ts';
import { type AnyPose, solvePose } from './joints.ts';
import type { PersonLook, Piece } from './look.ts';
import { type FaceName, faceOf } from './moods.ts';
import { type Size, sizeOf } from './sizes.ts';
import { Frames, Skin, SkinBuilder } from './skin.ts';

export type { Expression } from '../face.ts';
export type { Grip } from '../hands.ts';
export type { Solved } from '../rig.ts';
export type { AnyPose } from './joints.ts';
export type { PersonLook } from './look.ts';

/** What a face and the hands do. Numbers are laid over those of the mood. */
export interface Acting extends Expression {
  /** A name, or eyes and mouth apart: `angry|smile`. Nobody knows it: the resting face. */
  mood?: FaceName | Expression;
  /** 0 to 1: closes the eyes, whatever the mood does with them. */
  blink?: number;
  grips?: Grip | Partial<Record<'L' | 'R', Grip>>;
  /** Pieces that are not drawn now. */
  hide?: readonly Piece[];
}

const hands = new WeakMap<Renderer, Map<string, Mesh>>();
export function handMesh(r: Renderer, side: 'L' | 'R', grip: Grip, skin: Colour, size: number): Mesh {
  let kept = hands.get(r);
  if (!kept) hands.set(r, (kept = new Map()));
  const key = `${side} ${grip} ${skin} ${size}`;
  let mesh = kept.get(key);
  if (!mesh) kept.set(key, (mesh = r.build((b) => buildHand(b, side === 'L' ? -1 : 1, grip, skin, size))));
  return mesh;
}

const cloth: DrawOptions = { rim: 0.2, spec: [0.04, 10] };
const skinShine: DrawOptions = { rim: 0.18, spec: [0.06, 14] };

export class Person {
  readonly size: Size;
  readonly look: PersonLook;
  private readonly r: Renderer;
  private readonly frames: Frames;
  private readonly body: Skin;
  private readonly print?: { skin: Skin; texture: Texture };
  private readonly head: Mesh;
  private readonly shape: HeadShape;
  private readonly face?: Face;
  private posed?: Solved;
  private shades?: { head: Mesh; hand: Mesh };

  constructor(r: Renderer, look: PersonLook) {
    this.r = r;
    this.look = look;
    this.size = sizeOf(look.size);
    this.frames = new Frames(this.size);
    this.shape = headOf(look);
    const skin = new SkinBuilder(this.size);
    buildBody(skin, look, this.size, this.shape);
    this.body = new Skin(r, skin);
    if (look.top?.print) {
      const print = new SkinBuilder(this.size);
      buildPrint(print, look.top, this.size);
      this.print = { skin: new Skin(r, print), texture: r.texture(256, look.top.print, { clamp: true }) };
    }
    const face = faceLookOf(look);
    this.head = r.build((b) => buildHeadMesh(b, look, this.shape, face));
    if (look.pieces?.face !== null) this.face = new Face(r, this.shape, face);
  }

  /** All bones of a pose of either kind. */
  solve(pose: AnyPose): Solved {
    return solvePose(pose, this.size);
  }

  /** Bones count as unchanged while the same record is handed in. */
  draw(bones: Solved, acting: Acting = {}, options?: DrawOptions): void {
    const { r, size, look } = this;
    const { hide = [], grips } = acting;
    // A shadow shows no fingers and no strands of hair, and without a graphics card each of them would cost as much again.
    const isShadow = r.isDepthPass || (options?.pre !== undefined && options.flat !== undefined);
    if (this.posed !== bones) {
      this.posed = bones;
      this.frames.update(bones);
      this.body.update(this.frames);
      this.print?.skin.update(this.frames);
    }
    if (!hide.includes('torso')) {
      r.draw(this.body.mesh, null, { ...cloth, ...options });
      if (this.print && !options?.flat)
        r.draw(this.print.skin.mesh, null, { ...cloth, ...options, texture: this.print.texture });
    }
    if (!hide.includes('hands') && look.pieces?.hands !== null) {
      for (const side of ['L', 'R'] as const) {
        const grip = typeof grips === 'string' ? grips : (grips?.[side] ?? 'relax');
        const mesh = isShadow ? this.shadow.hand : handMesh(r, side, grip, look.gloves ?? look.skin, size.hands);
        r.draw(mesh, bones[`hand${side}`], { ...skinShine, ...options });
      }
    }
    if (hide.includes('head') || look.pieces?.head === null) return;
    const expression = expressionOf(acting);
    const head = this.headFrame(bones, expression.open ?? 0);
    if (isShadow && look.pieces?.head === undefined) {
      r.draw(this.shadow.head, head, options);
      return;
    }
    r.draw(this.head, head, { ...skinShine, ...options });
    if (!options?.flat && !hide.includes('face')) this.face?.draw(head, expression, { ...skinShine, ...options });
  }

  /** Simple shapes with the same outline. */
  private get shadow(): { head: Mesh; hand: Mesh } {
    const { r, look, shape, size } = this;
    this.shades ??= {
      head: r.build((b) => buildHeadShadow(b, look, shape)),
      hand: r.build((b) => b.at(0, -0.075 * size.hands, 0, () => b.ellipsoid(0.018, 0.08 * size.hands, 0.04, 6, 4, 0))),
    };
    return this.shades;
  }

  /** Where the head is drawn, its size and the stretch of an open mouth included. */
  headFrame(bones: Solved, open = 0): Float32Array {
    const k = this.size.headScale;
    return M4.chain(
      bones.head,
      M4.translate(0, -0.012 * open, 0.008),
      M4.scale(k * (1 - 0.035 * open), k * (1 + 0.07 * open), k),
    );
  }
}

function expressionOf({ mood, blink = 0, grips: _grips, hide: _hide, ...own }: Acting): Expression {
  const base = typeof mood === 'object' ? mood : faceOf(mood);
  const face: Expression = { ...base, ...own };
  // Whoever speaks with a mood keeps it around the mouth, but not between the teeth.
  if (own.open !== undefined) {
    face.open = Math.max(own.open, (base.open ?? 0) * (1 - own.open * 0.5));
    if (own.open > 0.14) Object.assign(face, { teeth: own.teeth ?? 0, tongue: own.tongue ?? 0 });
  }
  if (own.wide !== undefined) face.wide = (base.wide ?? 0) * 0.6 + own.wide;
  if (blink > 0) face.lids = Math.max(face.lids ?? 0, blink);
  return face;
}

function faceLookOf({ skin, face, hair, size }: PersonLook): FaceLook {
  const hairColour = typeof hair === 'object' ? (hair[1] as number) : 0x3a2a1e;
  const [r, g, b] = readColour(skin);
  const isWoman = size === 'woman' || size === 'girl';
  return {
    skin,
    lips: isWoman ? mix([r, g, b], [0.78, 0.2, 0.26], 0.55) : mix([r, g, b], [0.62, 0.24, 0.2], 0.38),
    brows: shade(hairColour, 0.72),
    iris: 0x4a7a9c,
    lashes: isWoman,
    browSize: isWoman ? 0.75 : 1,
    nose: isWoman ? 0.8 : 1,
    ...face,
  };
}

const mix = (a: readonly number[], b: readonly number[], k: number): number =>
  a.reduce((sum, part, at) => (sum << 8) | Math.round((part + (b[at]! - part) * k) * 255), 0);
