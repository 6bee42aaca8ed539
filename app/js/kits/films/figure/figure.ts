import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import {
  buildFoot,
  buildForeArm,
  buildHips,
  buildShin,
  buildSkirt,
  buildThigh,
  buildTorso,
  buildUpperArm,
} from './body.ts';
import { type Bone, type Bones, DIM, type Mood, type Pose, type Size, solve } from './bones.ts';
import { buildBrows, buildEyes, buildHead, buildLids, buildMouth, moods, mouthSteps } from './face.ts';
import { buildHair } from './hair.ts';
import type { Look } from './look.ts';

export { type Bones, DIM, type Pose, restPose } from './bones.ts';
export type { Look } from './look.ts';

type BodyPart = [Bone, (b: Builder, look: Look, d: Size) => void];
const body: readonly BodyPart[] = [
  [
    'hips',
    (b, look, d) => {
      buildHips(b, look, d);
      buildSkirt(b, look, d);
    },
  ],
  ['torso', buildTorso],
  [
    'head',
    (b, look, d) => {
      buildHead(b, look, d);
      if (!look.isMasked) buildEyes(b, look, d);
      buildHair(b, look.hair ?? 'short', look.hairColour ?? 0x3a2a1e, d);
      look.extras?.head?.(b, d);
    },
  ],
  ...(['L', 'R'] as const).flatMap((side): BodyPart[] => [
    [`upper${side}`, buildUpperArm],
    [
      `fore${side}`,
      (b, look, d) => {
        buildForeArm(b, look, d);
        look.extras?.[`fore${side}`]?.(b, d);
      },
    ],
    [`thigh${side}`, buildThigh],
    [`shin${side}`, buildShin],
    [`foot${side}`, buildFoot],
  ]),
];

/** A jointed figure of few polygons: made once for a look, then drawn in any pose. */
export class Figure {
  readonly d: Size;
  readonly scale: number;
  private readonly r: Renderer;
  private readonly look: Look;
  private readonly parts: [Bone, Mesh][];
  private readonly lids?: Mesh;
  private readonly faces = new Map<string, Mesh>();

  constructor(r: Renderer, look: Look) {
    this.r = r;
    this.look = look;
    this.d = DIM[look.size ?? 'm'] ?? DIM.m!;
    this.scale = look.scale ?? 1;
    this.parts = body.map(([bone, build]) => [bone, this.mesh((b) => build(b, look, this.d))]);
    if (!look.isMasked) this.lids = this.mesh((b) => buildLids(b, look, this.d));
  }

  private mesh(build: (b: Builder) => void): Mesh {
    const builder = new Builder();
    build(builder);
    return this.r.mesh(builder);
  }

  /** The matrices of all bones; works on any record with `d` and `scale`. */
  solve(pose: Pose): Bones {
    return solve(this, pose);
  }

  draw(pose: Pose, bones: Bones = this.solve(pose), options?: DrawOptions): void {
    const { r, look } = this;
    for (const [bone, mesh] of this.parts) r.draw(mesh, bones[bone], options);
    if (look.isMasked || options?.flat) return;
    const mood = moods[pose.mood];
    r.draw(this.brows(pose.mood), bones.head, options);
    r.draw(this.mouth(pose, mood.smile), bones.head, options);
    const shut = Math.max(pose.blink, mood.lids);
    if (shut > 0.01 && this.lids) {
      const top = 0.2 * this.d.headR + 0.0145;
      const height = 0.004 + 0.026 * shut;
      r.draw(this.lids, M4.chain(bones.head, M4.translate(0, top - height / 2, 0), M4.scale(1, height, 1)), options);
    }
  }

  private brows(mood: Mood): Mesh {
    return this.face(mood, (b) => {
      const colour: Colour = this.look.brows ?? shade(this.look.hairColour ?? 0x3a2a1e, 0.75);
      buildBrows(b, colour, this.d, mood);
    });
  }

  private mouth(pose: Pose, smile: number): Mesh {
    const open = Math.round(pose.mouth * mouthSteps.open) / mouthSteps.open;
    const wide = Math.round(pose.wide * mouthSteps.wide) / mouthSteps.wide;
    return this.face(`${open} ${wide} ${smile}`, (b) => buildMouth(b, this.look, this.d, open, wide, smile));
  }

  private face(key: string, build: (b: Builder) => void): Mesh {
    let mesh = this.faces.get(key);
    if (!mesh) {
      mesh = this.mesh(build);
      this.faces.set(key, mesh);
    }
    return mesh;
  }

  /** Builds every mouth and brow beforehand. */
  warm(used: readonly Mood[] = ['calm']): void {
    for (const mood of used) {
      this.brows(mood);
      for (let open = 0; open <= mouthSteps.open; open++) {
        for (let wide = -mouthSteps.wide; wide <= mouthSteps.wide; wide++)
          this.mouth({ mouth: open / mouthSteps.open, wide: wide / mouthSteps.wide } as Pose, moods[mood].smile);
      }
    }
  }
}

/** Throws whatever is drawn meanwhile onto the floor as one even shadow, however many parts lie over each other. */
export function castShadows(
  r: Renderer,
  light: readonly number[],
  floor: number,
  draw: (options: DrawOptions) => void,
  dark = 0.4,
): void {
  const { gl } = r;
  const [x, y, z] = [light[0]!, Math.min(-0.15, light[1]!), light[2]!];
  const height = floor + 0.004;
  // A point moves along the light until it is on the floor.
  const pre = new Float32Array([
    1,
    0,
    0,
    0,
    -x / y,
    0,
    -z / y,
    0,
    0,
    0,
    1,
    0,
    (height * x) / y,
    height,
    (height * z) / y,
    1,
  ]);
  gl.enable(gl.STENCIL_TEST);
  gl.stencilFunc(gl.EQUAL, 0, 255);
  gl.stencilOp(gl.KEEP, gl.KEEP, gl.INCR);
  draw({ pre, flat: [0.01, 0.01, 0.04, dark], blend: true, noFog: true });
  gl.disable(gl.STENCIL_TEST);
}
