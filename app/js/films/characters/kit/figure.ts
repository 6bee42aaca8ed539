import { yoke } from '#kits/films/person/cloth.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { type Acting, Person } from '#kits/films/person/person.ts';
import type { Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';

const limbs = ['upper', 'fore', 'thigh', 'shin', 'foot'] as const;
const trunk = ['pelvis', 'chest'] as const;
type Limb = (typeof limbs)[number];
type Trunk = (typeof trunk)[number];

/** What a film builds: each piece lies in the frame of its bone and hangs down from the joint. Left is +1, right −1. */
export interface FigureParts {
  pieces: Partial<Record<Limb | Trunk, (b: Builder, side: 1 | -1) => unknown>>;
  /** Pieces that lie over those of the trunk and show a picture. Whoever hides `hips` takes off the lower one. */
  printed?: Partial<Record<Trunk, readonly [build: (b: Builder) => unknown, texture: Texture]>>;
  /** Cloth from the neck into the sleeves, over both joints: its colour, and its size beside a grown man's. */
  yoke?: readonly [colour: Colour, size: number];
  /** The kit's hands when left out. */
  hand?(mode: string, side: 1 | -1): (b: Builder) => unknown;
}

const sides = [
  ['L', 1],
  ['R', -1],
] as const;
const bare = { torso: null, arms: null, hips: null, legs: null, feet: null } as const;

/** Head, face, hair and neck of a kit's person on a body that the film builds bone by bone. */
export class Figure {
  readonly person: Person;
  private readonly r: Renderer;
  private readonly parts: FigureParts;
  private readonly meshes = new Map<string, Mesh>();
  private readonly yoke: Mesh | undefined;
  private readonly printed: readonly (readonly [Trunk, Mesh, Texture])[];

  constructor(r: Renderer, look: PersonLook, parts: FigureParts) {
    this.r = r;
    this.parts = parts;
    const hands = parts.hand ? { hands: null } : {};
    this.person = new Person(r, { ...look, pieces: { ...bare, ...hands, ...look.pieces } });
    for (const name of trunk) {
      const build = parts.pieces[name];
      if (build)
        this.meshes.set(
          name,
          r.build((b) => build(b, 1)),
        );
    }
    for (const limb of limbs) {
      const build = parts.pieces[limb];
      if (build)
        for (const [side, sign] of sides)
          this.meshes.set(
            `${limb}${side}`,
            r.build((b) => build(b, sign)),
          );
    }
    const { yoke: shoulders } = parts;
    if (shoulders) this.yoke = r.build((b) => yoke(b, this.person.size, ...shoulders));
    this.printed = trunk.flatMap((name) => {
      const piece = parts.printed?.[name];
      return piece ? [[name, r.build(piece[0]), piece[1]] as const] : [];
    });
  }

  /** `modes` name shapes of the film's own hands. */
  draw(bones: Solved, acting: Acting, options?: DrawOptions, modes?: Partial<Record<'L' | 'R', string>>): void {
    const { r } = this;
    const look = { rim: 0.18, ...options };
    const hidden = acting.hide ?? [];
    const hasArms = !hidden.includes('arms');
    for (const [name, mesh] of this.meshes)
      if (name in bones && (hasArms || !/^(upper|fore)/.test(name))) r.draw(mesh, bones[name as 'pelvis'], look);
    if (this.yoke) r.draw(this.yoke, bones.chest, look);
    for (const [name, mesh, texture] of this.printed)
      if (name !== 'pelvis' || !hidden.includes('hips'))
        r.draw(mesh, bones[name], options?.flat ? look : { ...look, texture });
    if (this.parts.hand && hasArms)
      for (const [side, sign] of sides) {
        const grip =
          modes?.[side] ?? (typeof acting.grips === 'string' ? acting.grips : (acting.grips?.[side] ?? 'relax'));
        r.draw(this.handMesh(grip, side, sign), bones[`hand${side}`], look);
      }
    this.person.draw(bones, acting, options);
  }

  private handMesh(grip: string, side: 'L' | 'R', sign: 1 | -1): Mesh {
    const key = `grip ${grip} ${side}`;
    let mesh = this.meshes.get(key);
    if (!mesh) this.meshes.set(key, (mesh = this.r.build(this.parts.hand!(grip, sign))));
    return mesh;
  }
}
