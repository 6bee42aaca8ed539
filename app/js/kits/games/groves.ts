import type { Copies } from '#lib/gpu/copies.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Tree } from './level-builder.ts';
import { farTreeMeshes, treeMeshes } from './tree-meshes.ts';

export interface GroveLook {
  texture(name: string): Texture;
  /** The texture of a bush without leaves. */
  dead?: string;
  /** How bright a tree is, and of what colour: `texture` is that of its trunk or its crown. */
  tint(tree: Tree, texture: string): readonly number[];
  /** Metres of a grove's side: smaller ones leave out more, larger ones are drawn in fewer goes. */
  side?: number;
}

interface Model {
  mesh: Mesh;
  texture: string;
  isShade: boolean;
}
interface Part extends Omit<Model, 'texture'> {
  texture: Texture;
  copies: Copies;
}
interface Grove {
  near: readonly Part[];
  far: readonly Part[];
  middle: readonly number[];
  radius: number;
}

const tallest = 10;
/** From here on a tree is drawn with fewer cards. */
const afar = 32;

/** Trees stand in groves: what nobody sees is left out, and what is near hides what is far. */
export class Groves {
  private readonly r: Renderer;
  private readonly look: GroveLook;
  private readonly models = new Map<string, { near: Model[]; far: Model[] }>();
  private groves: Grove[] = [];

  constructor(r: Renderer, look: GroveLook) {
    this.r = r;
    this.look = look;
  }

  /** A step for each grove; those that stand there already stay. */
  *plant(trees: readonly Tree[]): Generator<void> {
    const { side = 30 } = this.look;
    const groups = new Map<string, Tree[]>();
    for (const tree of trees) {
      const key = `${tree.kind} ${Math.floor(tree.x / side)} ${Math.floor(tree.z / side)}`;
      const group = groups.get(key);
      if (group) group.push(tree);
      else groups.set(key, [tree]);
    }
    for (const group of groups.values()) {
      this.groves.push(this.groveOf(group));
      yield;
    }
  }

  private groveOf(trees: readonly Tree[]): Grove {
    const placed = new Map<string, Copies>();
    const partOf = ({ mesh, texture, isShade }: Model): Part => {
      let copies = placed.get(texture);
      if (!copies) placed.set(texture, (copies = this.placesOf(trees, texture)));
      return { mesh, copies, texture: this.look.texture(texture), isShade };
    };
    const { near, far } = this.modelsOf(trees[0]!.kind);
    const middle = (['x', 'y', 'z'] as const).map((axis) => {
      const places = trees.map((tree) => tree[axis]);
      return (Math.min(...places) + Math.max(...places)) / 2;
    });
    middle[1]! += tallest / 2;
    const reach = ({ x, y, z, s }: Tree) =>
      Math.hypot(x - middle[0]!, y + tallest / 2 - middle[1]!, z - middle[2]!) + 0.6 * tallest * s;
    return { near: near.map(partOf), far: far.map(partOf), middle, radius: Math.max(...trees.map(reach)) };
  }

  private placesOf(trees: readonly Tree[], texture: string): Copies {
    const copies = this.r.copies();
    for (const tree of trees) {
      const place = M4.chain(M4.translate(tree.x, tree.y - 0.1, tree.z), M4.rotY(tree.rot), M4.scale(tree.s));
      copies.add(place, this.look.tint(tree, texture));
    }
    return copies;
  }

  private modelsOf(kind: string): { near: Model[]; far: Model[] } {
    let made = this.models.get(kind);
    if (!made) {
      const build = (parts: ReturnType<typeof treeMeshes>) =>
        parts.map(({ fill, texture, isShade }) => ({ mesh: this.r.build(fill), texture, isShade }));
      const { dead } = this.look;
      this.models.set(kind, (made = { near: build(treeMeshes(kind, dead)), far: build(farTreeMeshes(kind, dead)) }));
    }
    return made;
  }

  /** After what is solid: `sees` is the camera's `frustum`, and nothing beyond `farthest` is told from the fog. */
  draw(sees: (at: readonly number[], radius: number) => boolean, eye: readonly number[], farthest: number): void {
    const awayOf = ({ middle: [x, , z], radius }: Grove) => Math.hypot(x! - eye[0]!, z! - eye[2]!) - radius;
    const seen = this.groves
      .filter(({ middle, radius }) => sees(middle, radius))
      .map((grove) => ({ grove, away: awayOf(grove) }))
      .filter(({ away }) => away < farthest)
      .sort((one, other) => one.away - other.away);
    for (const { grove, away } of seen)
      for (const { mesh, copies, texture, isShade } of away < afar ? grove.near : grove.far)
        if (!isShade) this.r.drawMany(mesh, copies, { texture, rim: 0 });
  }

  /** Plain bodies that know no leaves throw the shadows, within so many metres of a place. */
  drawShades([x, , z]: readonly number[], half: number): void {
    for (const { near, middle, radius } of this.groves) {
      if (Math.max(Math.abs(middle[0]! - x!), Math.abs(middle[2]! - z!)) > half + radius) continue;
      for (const { mesh, copies, isShade } of near) if (isShade) this.r.drawMany(mesh, copies);
    }
  }

  /** When the land is left, but not the game. */
  clear(): void {
    for (const { near } of this.groves) for (const { copies } of near) this.r.freeCopies(copies);
    this.groves = [];
  }
}
