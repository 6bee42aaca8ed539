/*
 * Draws the trees of the land and the grass around the eye as crowds of copies, one mesh drawn
 * many times in a single call. `grow` has to come before the first `draw`, since drawing takes the
 * world for granted. Each `draw` empties the crowds, fills them again with what stands near enough
 * and in sight, then sends and draws those that are not empty. Trees are read from the tiles,
 * while grass is worked out square by square when first needed and remembered until the next
 * `grow`.
 */
import type { Input, Tool } from '#lib/gpu/tool.ts';
import { HALF, PLACES, SPECIES } from '../places/map.ts';
import type { World } from '../places/world.ts';
import { hash2, rng } from '../rules/core.ts';
import { Copies } from './copies.ts';
import { yards } from './ground.ts';
import type { Tile } from './land.ts';
import { FL, Mesh } from './mesh.ts';
import type { Pictures } from './pictures.ts';
import type { Sight } from './sight.ts';
import { farTree, treeMesh } from './trees.ts';

/**
 * Together five numbers a copy, as many as each `add` below passes: place, size and turn.
 */
const copies: readonly Input[] = [
  { name: 'aOff', size: 4 },
  { name: 'aRot', size: 1 },
];

/** Trees by the thousand, and grass around whoever looks. */
export class Woods {
  private readonly lit: Tool;
  private readonly pictures: Pictures;
  private readonly sight: Sight;
  private readonly isSlow: boolean;
  /** How far trees are drawn. */
  private readonly farthest: number;
  private readonly trees: { bark: Copies; leaf: Copies; far: Copies; barkTex: string; leafTex: string }[];
  private readonly tufts: Copies[];
  /**
   * By the key of a square. `null` means worked out and bare; a missing entry means not worked out
   * yet.
   */
  private readonly grass = new Map<number, Float32Array | null>();
  private world: World | undefined;
  private tiles: readonly Tile[] = [];

  constructor(
    lit: Tool,
    inputs: readonly Input[],
    { pictures, sight, isSlow }: { pictures: Pictures; sight: Sight; isSlow: boolean },
  ) {
    this.lit = lit;
    this.pictures = pictures;
    this.sight = sight;
    this.isSlow = isSlow;
    this.farthest = isSlow ? 250 : 480;
    // Only the filled part of the mesh is handed on: `nv` vertices of `FL` numbers each, and `ni`
    // indices.
    const many = (mesh: Mesh) =>
      new Copies(lit.mesh(inputs, mesh.v.subarray(0, mesh.nv * FL), mesh.i.slice(0, mesh.ni), copies));
    // The place in this list is the species number, and `drawTrees` looks it up with `W.ts`, so
    // the order must stay that of `SPECIES`.
    this.trees = SPECIES.map((_, s) => {
      const { bark, leaf } = treeMesh(s);
      return {
        bark: many(bark),
        leaf: many(leaf),
        far: many(farTree(s)),
        barkTex: s === 2 ? 'birch' : s === 4 ? 'barkdark' : 'bark',
        leafTex: s === 0 || s === 3 ? 'needles' : s === 2 ? 'leaves_birch' : 'leaves',
      };
    });
    // Two crowds of the same shape: the first is drawn with the tuft picture, the second with the
    // flower one.
    this.tufts = [0, 1].map(() => {
      const one = new Mesh(16);
      one.cross({ x: 0, y: -0.04, z: 0, w: 0.72, h: 0.42, rot: 0 }, [0.92, 0.9, 0.82, 1], 2);
      return many(one);
    });
  }

  /**
   * The remembered grass depends on the ground, roads and buildings of the old world, so it must
   * go with it.
   */
  grow(world: World, tiles: readonly Tile[]): void {
    this.world = world;
    this.tiles = tiles;
    this.grass.clear();
  }

  draw(plain: Record<string, number | ArrayLike<number>>): void {
    this.drawTrees(plain);
    this.drawGrass(plain);
  }

  private drawTrees(plain: Record<string, number | ArrayLike<number>>): void {
    const W = this.world!;
    const { lit, trees } = this;
    for (const { bark, leaf, far } of trees) bark.n = leaf.n = far.n = 0;
    // Nearer than this a tree has its full bark and leaves; from here on the single far mesh
    // stands for both.
    const close = this.isSlow ? 34 : 62;
    const heightOf = SPECIES.map(({ h }) => h);
    // The tile is measured from one point, and its trees may stand nearer than that. Hence the
    // margin: with a limit of 480, a tile is left out only beyond 560.
    for (const tile of this.tiles) {
      if (
        tile.trees.length === 0 ||
        this.sight.away(tile.x, tile.z) > this.farthest + 80 ||
        !this.sight.sees(tile.x, tile.y, tile.z, tile.r + 40)
      )
        continue;
      for (const tree of tile.trees) {
        const [x, y, z] = [W.tx[tree]!, W.ty[tree]!, W.tz[tree]!];
        const away = this.sight.away(x, z);
        if (away > this.farthest) continue;
        const s = W.ts[tree]!;
        const one = trees[s]!;
        // The mesh has the height of its species, so this is a scale: a tree of 12 in a species of
        // 10 gives 1.2.
        const size = W.th[tree]! / heightOf[s]!;
        if (away >= close) one.far.add(x, y, z, size, W.trot[tree]!);
        else if (this.sight.sees(x, y + 5, z, 9)) {
          one.bark.add(x, y, z, size, W.trot[tree]!);
          one.leaf.add(x, y, z, size, W.trot[tree]!);
        }
      }
    }
    const values = { ...plain, uInst: 1 };
    for (const { bark, leaf, far, barkTex, leafTex } of trees)
      for (const [crowd, texture, test] of [
        [bark, barkTex, 0],
        [leaf, leafTex, 0.5],
        [far, leafTex, 0.3],
      ] as const) {
        if (crowd.n === 0) continue;
        crowd.send(lit);
        lit.draw(
          crowd.mesh,
          { ...values, uTex: this.pictures.get(texture), uAlphaTest: test, uSway: crowd === leaf ? 1 : 0 },
          { copies: crowd.n },
        );
      }
  }

  /** Nothing grows where many feet go. */
  private isTrodden(x: number, z: number): boolean {
    // The edge of a yard is ragged, not a circle. With a hash of 0.5 the factor is 0.925, so a
    // yard of radius 20 is bare up to 18.5. Hashing the rounded place gives the same answer each
    // time.
    return yards.some(
      ([id, r]) =>
        Math.hypot(x - PLACES[id]!.x, z - PLACES[id]!.z) <
        r * (0.75 + 0.35 * hash2(Math.round(x * 3), Math.round(z * 3), 9)),
    );
  }

  /** Which tufts stand on one square of four metres. */
  private tuftsAt(a: number, b: number): Float32Array | null {
    // Distinct only while `b` lies between 0 and 999: (2, 1000) and (3, 0) would both give 3000.
    const key = a * 1000 + b;
    let known = this.grass.get(key);
    if (known !== undefined) return known;
    const W = this.world!;
    const numbers: number[] = [];
    // Seeded by the square, so that leaving and coming back, or growing the same world again,
    // gives the same tufts.
    const R = rng(key * 7919 + 5);
    for (let at = 0; at < 12; at++) {
      const x = (a + R()) * 4 - HALF;
      const z = (b + R()) * 4 - HALF;
      // Every number is drawn before the tests below, so a refused tuft does not shift those after
      // it.
      const chance = R();
      const size = R.range(0.6, 1.25);
      const turn = R.range(0, 3);
      const surface = W.surfaceAt(x, z);
      // Forest is the sparser ground: a chance of 0.3 grows on grass but not in the forest.
      if ((surface !== 'grass' && surface !== 'forest') || chance < (surface === 'forest' ? 0.4 : 0.1)) continue;
      if (this.isTrodden(x, z) || W.roadDist(x, z).d < 4 || W.nearBuilding(x, z, 0.3)) continue;
      numbers.push(x, W.height(x, z), z, size, turn);
    }
    known = numbers.length ? new Float32Array(numbers) : null;
    this.grass.set(key, known);
    return known;
  }

  private drawGrass(plain: Record<string, number | ArrayLike<number>>): void {
    const { eye } = this.sight;
    const reach = this.isSlow ? 4 : 8;
    // The reverse of the sum in `tuftsAt`: an eye 10 metres in from the edge at `-HALF` is in
    // square 2.
    const [a, b] = [Math.floor((eye[0]! + HALF) / 4), Math.floor((eye[2]! + HALF) / 4)];
    for (const crowd of this.tufts) crowd.n = 0;
    for (let i = a - reach; i <= a + reach; i++)
      for (let j = b - reach; j <= b + reach; j++) {
        // Makes a disc of the square block. With a reach of 8, the offset (5, 6) gives 61 and
        // stays, (6, 6) gives 72 and is left out.
        if ((i - a) ** 2 + (j - b) ** 2 > reach * reach) continue;
        const tufts = this.tuftsAt(i, j);
        // Tested at the middle of the square, at the height of its first tuft; a list that is not
        // `null` has at least one.
        if (!tufts || !this.sight.sees(i * 4 - HALF + 2, tufts[1]!, j * 4 - HALF + 2, 4)) continue;
        // The hash depends on square and position alone, so a flower stays a flower from frame to
        // frame.
        for (let at = 0; at < tufts.length; at += 5)
          this.tufts[hash2(i, j, at) > 0.88 ? 1 : 0]!.add(
            tufts[at]!,
            tufts[at + 1]!,
            tufts[at + 2]!,
            tufts[at + 3]!,
            tufts[at + 4]!,
          );
      }
    for (const [at, crowd] of this.tufts.entries()) {
      if (crowd.n === 0) continue;
      crowd.send(this.lit);
      this.lit.draw(
        crowd.mesh,
        { ...plain, uInst: 1, uFlat: 1, uSway: 6, uAlphaTest: 0.45, uTex: this.pictures.get(at ? 'flower' : 'tuft') },
        { copies: crowd.n },
      );
    }
  }
}
