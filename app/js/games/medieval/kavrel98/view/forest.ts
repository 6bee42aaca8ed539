/*
 * Sorts trees and undergrowth into square cells once, in the constructor, and then draws from
 * those cells. On each draw `choose` picks cells by distance and view: models close by, pictures
 * further off, and a quarter of the pictures beyond that. `coverGround` lays tufts around the eye
 * from cells that are made on demand and kept. Both return early while their result would hardly
 * differ, and the numbers sent last are then drawn again.
 */
import type { Tool } from '#lib/gpu/tool.ts';
import { LEVELS, sampler, CELL as TUFT_CELL, TUFTS, tuftsOf } from '../land/detail.ts';
import type { Flora } from '../land/flora.ts';
import { lattice } from '../land/noise.ts';
import type { Terrain } from '../land/terrain.ts';
import { type Device, Gathered } from './device.ts';
import { farVertex, treeFragment, treeVertex } from './shaders.ts';
import { REGIONS, region } from './tex.ts';
import { builder, elderModel, farRegions, farSizes, finish, type TreeModel, treeModels, undergrowth } from './trees.ts';

const vertex = [
  { name: 'position', size: 3 },
  { name: 'facing', size: 3 },
  { name: 'uv', size: 2 },
] as const;
const copy = [
  { name: 'spot', size: 4 },
  { name: 'whim', size: 4 },
] as const;
/**
 * The sum of the sizes in `copy`; both must change together.
 */
const perCopy = 8;

/** Copies in the order of their cells: those of cell c lie from `start[c]` on. */
interface Sorted {
  start: Uint32Array;
  numbers: Float32Array;
}

/**
 * A counting sort: count per cell, add up to starting places, then fill. Copies in cells 0, 2, 0
 * of three cells give `start` [0, 2, 2, 3], so cell 1 is empty. The extra last entry lets the last
 * cell find its end like the others.
 */
function sortInto(cells: number, list: readonly (readonly [cell: number, numbers: readonly number[]])[]): Sorted {
  const start = new Uint32Array(cells + 1);
  for (const [cell] of list) start[cell + 1]!++;
  for (let cell = 0; cell < cells; cell++) start[cell + 1]! += start[cell]!;
  // A copy, because these places move on while filling and `start` has to stay as it is.
  const next = start.slice();
  const numbers = new Float32Array(list.length * perCopy);
  for (const [cell, one] of list) numbers.set(one, next[cell]!++ * perCopy);
  return { start, numbers };
}
/**
 * A view into the sorted numbers and not a copy, so it must not be written to.
 */
const partOf = ({ start, numbers }: Sorted, cell: number) =>
  numbers.subarray(start[cell]! * perCopy, start[cell + 1]! * perCopy);

export type Sees = (x: number, y: number, z: number, r: number) => boolean;

/** All that grows: near trees as models, far ones as their pictures, and what covers the ground around the eye. */
export class Forest {
  private readonly T: Terrain;
  private readonly F: Flora;
  private readonly trees: Tool;
  private readonly far: Tool;
  private readonly atlas: WebGLTexture;
  private readonly kinds: { sorted: Sorted; copies: Gathered }[] = [];
  private readonly low: { sorted: Sorted; copies: Gathered }[] = [];
  private readonly all: Sorted;
  private readonly some: Sorted;
  private readonly pictures: Gathered;
  private readonly elder: Gathered;
  private readonly tufts: Gathered[];
  private readonly sample: ReturnType<typeof sampler>;
  private readonly tuftCells = new Map<string, Float32Array[]>();
  private tuftsFor = '';
  private seenFrom: readonly number[] = [];

  constructor(device: Device, T: Terrain, F: Flora, atlas: WebGLTexture) {
    this.T = T;
    this.F = F;
    this.atlas = atlas;
    this.trees = device.tool(treeVertex, treeFragment);
    this.far = device.tool(farVertex, treeFragment);
    this.sample = sampler(T);
    const { trees, under } = F;
    const { cols, size } = trees.cells;
    // Row by z, column by x, as `choose` counts them. A plant right on the far border falls into
    // the last cell; negative coordinates are not caught.
    const cellOf = (x: number, z: number) =>
      Math.min(cols - 1, Math.floor(z / size)) * cols + Math.min(cols - 1, Math.floor(x / size));
    const many = cols * cols;
    const lists: [number, number[]][][] = [[], [], [], [], []];
    const far: [number, number[]][] = [];
    const some: [number, number[]][] = [];
    for (let at = 0; at < trees.X.length; at++) {
      const [x, z, kind, s] = [trees.X[at]!, trees.Z[at]!, trees.KIND[at]!, trees.S[at]!];
      const cell = cellOf(x, z);
      const shade = 0.82 + 0.3 * lattice(at, 1, 5) - 0.1 * T.CANOPY[0]!;
      // Sunk by 0.1, so that a trunk does not hover where the ground slopes.
      const y = trees.Y[at]! - 0.1;
      lists[kind]!.push([cell, [x, y, z, s, lattice(at, 2, 5) * 6.28, shade, 1, 0]]);
      // Same layout as for the models, but the fifth number is the kind and not a turn, because
      // one mesh serves the pictures of all kinds.
      far.push([cell, [x, y, z, s, kind, shade * 0.96, 1, 0]]);
      // Trees 0, 4, 8 and so on form the thinner list for the far distance.
      if (at % 4 === 0) some.push([cell, [x, y, z, s, kind, shade * 0.94, 1.5, 0]]);
    }
    const gather = (model: TreeModel, room = 128) =>
      new Gathered(this.trees, this.trees.mesh(vertex, model.data, null, copy), perCopy, room);
    // The place of a model in `treeModels()` is the kind that trees refer to, so its order
    // matters.
    for (const [kind, model] of treeModels().entries())
      this.kinds.push({ sorted: sortInto(many, lists[kind]!), copies: gather(model) });
    for (const kind of [0, 1]) {
      const list: [number, number[]][] = [];
      for (let at = 0; at < under.X.length; at++) {
        if (under.KIND[at] !== kind) continue;
        const [x, z] = [under.X[at]!, under.Z[at]!];
        // The shade grid has a point every 3 units: x 10 and z 4 round to column 3 of row 1, which
        // is index N + 3.
        const shade = 0.62 + 0.4 * T.SHADE[Math.round(z / 3) * T.N + Math.round(x / 3)]!;
        list.push([
          cellOf(x, z),
          [x, T.meshHeightAt(x, z) - 0.04, z, under.S[at]!, lattice(at, 3, 5) * 3, shade, 0.6, 0],
        ]);
      }
      this.low.push({ sorted: sortInto(many, list), copies: gather(undergrowth(kind)) });
    }
    this.all = sortInto(many, far);
    this.some = sortInto(many, some);
    // Two triangles of a card that spans -1 to 1 across and 0 to 1 upwards.
    const square = new Float32Array([-1, 0, 1, 0, 1, 1, -1, 0, 1, 1, -1, 1]);
    this.pictures = new Gathered(
      this.far,
      this.far.mesh([{ name: 'corner', size: 2 }], square, null, copy),
      perCopy,
      2048,
    );
    this.elder = gather(elderModel(), 1);
    const { x, z } = F.elder;
    // Sent once here; `choose` does not clear it, so it needs no further upload.
    this.elder.addAll(new Float32Array([x, T.heightAt(x, z), z, 1, 0.4, 0.95, 0.3, 0]));
    this.elder.send();
    this.tufts = TUFTS.map((name) => gather(tuftModel(name), 512));
  }

  /** Chooses what is drawn; nothing changes while the eye hardly moves. */
  private choose(eye: readonly number[], yaw: number, radius: number, sees: Sees): void {
    const before = this.seenFrom;
    // Sine and cosine bring the difference to the shorter way round: yaw 3.1 after -3.1 counts as
    // about 0.08 and not 6.2. The 99 only fills in on the first call, which the length test below
    // lets through anyway.
    const turned = Math.abs(Math.atan2(Math.sin(yaw - (before[3] ?? 99)), Math.cos(yaw - (before[3] ?? 99))));
    if (
      before.length &&
      Math.hypot(eye[0]! - before[0]!, eye[2]! - before[2]!) < 2.5 &&
      turned < 0.1 &&
      radius === before[4]
    )
      return;
    // Yaw is read back from place 3 and radius from place 4, so `eye` must hold exactly three
    // numbers.
    this.seenFrom = [...eye, yaw, radius];
    for (const { copies } of [...this.kinds, ...this.low]) copies.clear();
    this.pictures.clear();
    const { cols, size } = this.F.trees.cells;
    const reach = 900;
    const cell = (value: number) => Math.max(0, Math.min(cols - 1, Math.floor(value / size)));
    for (let row = cell(eye[2]! - reach); row <= cell(eye[2]! + reach); row++) {
      for (let column = cell(eye[0]! - reach); column <= cell(eye[0]! + reach); column++) {
        const at = row * cols + column;
        // Cells where nothing grows are passed over before the height and view tests.
        if (
          this.all.start[at] === this.all.start[at + 1] &&
          this.low[0]!.sorted.start[at] === this.low[0]!.sorted.start[at + 1] &&
          this.low[1]!.sorted.start[at] === this.low[1]!.sorted.start[at + 1]
        )
          continue;
        const [x, z] = [(column + 0.5) * size, (row + 0.5) * size];
        const d = Math.hypot(x - eye[0]!, z - eye[2]!);
        // The whole cell is judged by one ball of radius 34, set 6 above the ground at its middle.
        if (d > reach || !sees(x, this.T.heightAt(x, z) + 6, z, 34)) continue;
        // Distance is taken to the cell's middle, so a cell changes as a whole and no tree is both
        // model and picture. With radius 150, a cell at 100 gets models, at 300 pictures, and at
        // 500 a quarter of them.
        if (d < radius) for (const { sorted, copies } of this.kinds) copies.addAll(partOf(sorted, at));
        else if (d < 400) this.pictures.addAll(partOf(this.all, at));
        else this.pictures.addAll(partOf(this.some, at));
        // A test of its own and not a further branch: undergrowth comes on top of whatever the
        // trees were drawn as.
        if (d < 62) for (const { sorted, copies } of this.low) copies.addAll(partOf(sorted, at));
      }
    }
    for (const { copies } of [...this.kinds, ...this.low]) copies.send();
    this.pictures.send();
  }

  private coverGround(eye: readonly number[], level: number): void {
    const { radius } = LEVELS[level]!;
    const [column, row] = [Math.floor(eye[0]! / TUFT_CELL), Math.floor(eye[2]! / TUFT_CELL)];
    // The tufts depend on the eye's cell and the level alone, so they are gathered anew when one
    // of these changes.
    const key = `${column} ${row} ${level}`;
    if (key === this.tuftsFor) return;
    this.tuftsFor = key;
    for (const copies of this.tufts) copies.clear();
    const cells = Math.ceil(radius / TUFT_CELL);
    for (let j = row - cells; j <= row + cells; j++)
      for (let i = column - cells; i <= column + cells; i++) {
        if (Math.hypot(i - column, j - row) * TUFT_CELL > radius) continue;
        const parts = this.tuftsAt(i, j);
        parts.forEach((part, kind) => {
          this.tufts[kind]!.addAll(part);
        });
      }
    for (const copies of this.tufts) copies.send();
    // Emptying the store is harmless at this point, because `addAll` has already copied the
    // numbers. The limit keeps a long walk from filling the memory.
    if (this.tuftCells.size > 1200) this.tuftCells.clear();
  }

  private tuftsAt(column: number, row: number): Float32Array[] {
    const key = `${column} ${row}`;
    let parts = this.tuftCells.get(key);
    if (parts) return parts;
    const lists: number[][] = TUFTS.map(() => []);
    const most = this.T.SIZE / TUFT_CELL;
    // Cells beyond the land give empty lists, and these are stored too.
    if (column >= 0 && row >= 0 && column < most && row < most)
      for (const { kind, x, y, z, size, turn, shade } of tuftsOf(this.T, column, row, this.sample))
        lists[kind]!.push(x, y - 0.02, z, size, turn, shade, 1, 0);
    parts = lists.map((list) => new Float32Array(list));
    this.tuftCells.set(key, parts);
    return parts;
  }

  draw(eye: readonly number[], yaw: number, radius: number, detail: number, sees: Sees): void {
    this.choose(eye, yaw, radius, sees);
    this.coverGround(eye, detail);
    const { atlas } = this;
    // The order of `places` and `sizes` further down must match the kind that each picture
    // carries.
    for (const { copies } of [...this.kinds, ...this.low]) copies.draw({ atlas });
    this.elder.draw({ atlas });
    for (const copies of this.tufts) copies.draw({ atlas });
    this.pictures.draw({ atlas, places: farRegions.flat(), sizes: farSizes.flat() });
  }
}

/** Two cards that cross. */
function tuftModel(name: string): TreeModel {
  const b = builder();
  const place = REGIONS[name]!;
  // Half the width, and the height: a `tall` card reaches from -0.42 to 0.42 and is thus 0.84
  // wide.
  const [w, h] =
    name === 'tall' || name === 'reed'
      ? [0.42, 0.72]
      : name === 'stone' || name === 'twig'
        ? [0.24, 0.22]
        : name === 'mushroom'
          ? [0.16, 0.17]
          : [0.38, 0.34];
  // The angles lie 1.57 apart, about a right angle, so that one card shows its face when the other
  // is seen edge on.
  for (const a of [0.2, 1.77]) {
    const [c, s] = [Math.cos(a) * w, Math.sin(a) * w];
    // Normals point straight up and not out of the card, so both cards are lit alike, as level
    // ground would be.
    const up = [0, 1, 0] as const;
    b.quad(
      [
        [-c, 0, -s],
        [c, 0, s],
        [c, h, s],
        [-c, h, -s],
      ],
      [up, up, up, up],
      [region(place, 0, 1), region(place, 1, 1), region(place, 1, 0), region(place, 0, 0)],
    );
  }
  return finish(b);
}
