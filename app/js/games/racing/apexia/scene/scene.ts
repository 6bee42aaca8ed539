/*
 * Divides the world into square chunks and files everything in it, so that each chunk can later be
 * built alone. Scene makes the city's chunks first, then those of the land around, and only then
 * files, because chunkAt needs both sets. Most things go to the chunk of one point, while roads
 * and rails are cut into runs. A Chunk holds these lists and, while it is being built, its
 * batches; mesh code fetches them with g, widens the height range with grow, and finish turns it
 * all into a ChunkMesh.
 */
import { clamp, Grid, lerp } from '../core/math.ts';
import { surfaceLayer } from '../pictures/surfaces.ts';
import type {
  Building,
  Edge,
  Flora,
  Landmark,
  NamePlate,
  Paint,
  Patch,
  Piece,
  Prop,
  RoadNode,
  Signpost,
  Struct,
  Tree,
} from '../world/records.ts';
import type { World } from '../world/world.ts';
import { Batch, type Colour, type MeshPart } from './batch.ts';

/** The side of a chunk, and of a cell with things that are only seen from near. */
export const CHUNK = 250;
export const CELL = 62.5;

/** What a chunk is drawn from, each with one picture. */
export type Group =
  'surf' | 'walls' | 'water' | 'trees' | 'rocks' | 'street' | 'dirboards' | 'posters' | 'marks' | 'mkt';
export interface ChunkMesh {
  y0: number;
  y1: number;
  groups: Partial<Record<Group, MeshPart[]>>;
}

/** A piece of a street that lies in one chunk. */
export interface RoadRun {
  e: Edge;
  from: number;
  to: number;
}
export class Chunk {
  readonly ix: number;
  readonly iz: number;
  readonly x0: number;
  readonly z0: number;
  readonly x1: number;
  readonly z1: number;
  /**
   * The range before anything is built. grow can only widen it, and sightsOf relies on y1 starting
   * below its limit of 42.
   */
  y0 = -3;
  y1 = 12;
  readonly runs: RoadRun[] = [];
  readonly nodes: RoadNode[] = [];
  readonly buildings: Building[] = [];
  readonly trees: Tree[] = [];
  readonly flora: Flora[] = [];
  readonly props: Prop[] = [];
  readonly patches: Patch[] = [];
  readonly paint: Paint[] = [];
  readonly landmarks: Landmark[] = [];
  readonly structs: Struct[] = [];
  readonly pieces: Piece[] = [];
  readonly posts: Signpost[] = [];
  readonly plates: NamePlate[] = [];
  readonly rails: [from: number, to: number][] = [];
  readonly batches = new Map<Group, Batch>();

  constructor(ix: number, iz: number, x0: number, z0: number) {
    this.ix = ix;
    this.iz = iz;
    this.x0 = x0;
    this.z0 = z0;
    this.x1 = x0 + CHUNK;
    this.z1 = z0 + CHUNK;
  }

  g(group: Group): Batch {
    let batch = this.batches.get(group);
    if (!batch) this.batches.set(group, (batch = new Batch(group === 'surf' ? 4096 : 512)));
    return batch;
  }
  grow(y0: number, y1: number): void {
    this.y0 = Math.min(this.y0, y0);
    this.y1 = Math.max(this.y1, y1);
  }
  /**
   * Hands over the batches that hold something and forgets them all, so a later build starts with
   * new ones. The lists and the height range stay. A Batch fetched before this call no longer
   * belongs to the chunk.
   */
  finish(): ChunkMesh {
    const groups: ChunkMesh['groups'] = {};
    for (const [group, batch] of this.batches) if (!batch.empty) groups[group] = batch.finish();
    this.batches.clear();
    return { y0: this.y0, y1: this.y1, groups };
  }
}

/** All that stands still, filed by chunks; a chunk is built when somebody comes near. */
export class Scene {
  readonly w: World;
  readonly nx: number;
  readonly nz: number;
  readonly chunks: Chunk[] = [];
  readonly outer = new Map<number, Chunk>();
  readonly bushes = new Grid<Flora>(CELL);
  readonly nearTrees = new Grid<Tree>(CELL);

  constructor(world: World) {
    this.w = world;
    const { b } = world;
    this.nx = Math.round((b.x1 - b.x0) / CHUNK);
    this.nz = Math.round((b.z1 - b.z0) / CHUNK);
    // Row by row, since chunkAt computes the index as iz * nx + ix. The outer chunks are appended
    // afterwards and so leave these indices alone.
    for (let iz = 0; iz < this.nz; iz++)
      for (let ix = 0; ix < this.nx; ix++) this.chunks.push(new Chunk(ix, iz, b.x0 + ix * CHUNK, b.z0 + iz * CHUNK));
    if (world.out) this.addOuter(world.out);
    this.file();
  }

  private addOuter(out: { x0: number; z0: number; x1: number; z1: number }): void {
    const { b } = this.w;
    for (let iz = Math.floor((out.z0 - b.z0) / CHUNK); iz < Math.ceil((out.z1 - b.z0) / CHUNK); iz++) {
      for (let ix = Math.floor((out.x0 - b.x0) / CHUNK); ix < Math.ceil((out.x1 - b.x0) / CHUNK); ix++) {
        if (this.ring(ix, iz) === 0) continue;
        const chunk = new Chunk(ix, iz, b.x0 + ix * CHUNK, b.z0 + iz * CHUNK);
        // The key stays unique as long as the values of iz span fewer than 4096; chunkAt must
        // build it in the same way.
        this.outer.set(ix * 4096 + iz, chunk);
        this.chunks.push(chunk);
      }
    }
  }

  /** 0 in the city, then one for each chunk that one is away from it. */
  ring(ix: number, iz: number): number {
    // With nx at 10, the columns 0 to 9 give 0, column 12 gives 3 and column -2 gives 2; the
    // larger of both directions counts.
    return Math.max(0, -ix, ix - this.nx + 1, -iz, iz - this.nz + 1);
  }

  /**
   * Never fails for a finite place: outside the city it takes the outer chunk if there is one,
   * else the nearest chunk on the city's border. Things far out therefore may be filed in a chunk
   * that does not contain them.
   */
  chunkAt(x: number, z: number): Chunk {
    const { b } = this.w;
    const ix = Math.floor((x - b.x0) / CHUNK);
    const iz = Math.floor((z - b.z0) / CHUNK);
    const beyond = this.ring(ix, iz) > 0 && this.outer.get(ix * 4096 + iz);
    return beyond || this.chunks[clamp(iz, 0, this.nz - 1) * this.nx + clamp(ix, 0, this.nx - 1)]!;
  }

  private file(): void {
    const { w } = this;
    for (const e of [...w.edges, ...(w.out?.roads ?? [])]) this.fileRoad(e);
    for (const node of w.nodes) this.chunkAt(node.x, node.z).nodes.push(node);
    for (const building of w.buildings) this.chunkAt(building.x, building.z).buildings.push(building);
    for (const tree of [...w.trees, ...(w.out?.trees ?? [])]) {
      this.chunkAt(tree.x, tree.z).trees.push(tree);
      this.nearTrees.add(tree, tree.x, tree.z, tree.x, tree.z);
    }
    for (const item of w.flora) {
      this.chunkAt(item.x, item.z).flora.push(item);
      this.bushes.add(item, item.x, item.z, item.x, item.z);
    }
    for (const prop of [...w.props, ...(w.out?.lamps ?? [])]) this.chunkAt(prop.x, prop.z).props.push(prop);
    for (const landmark of w.landmarks) this.chunkAt(landmark.x, landmark.z).landmarks.push(landmark);
    for (const patch of w.patches) {
      const [x, z] = (patch.poly ?? patch.pts!)[0]!;
      this.chunkAt(x, z).patches.push(patch);
    }
    for (const struct of w.structs) this.chunkAt(struct.x, struct.z).structs.push(struct);
    for (const piece of w.pieces) this.chunkAt(piece.x, piece.z).pieces.push(piece);
    for (const post of w.signposts) this.chunkAt(post.x, post.z).posts.push(post);
    for (const plate of w.plates) this.chunkAt(plate.x, plate.z).plates.push(plate);
    for (const line of w.paint) this.chunkAt(...line.a).paint.push(line);
    const { rail } = w;
    // Runs share their end points, so the line has no gaps: 30 points give [0, 12], [12, 24] and
    // [24, 29]. The middle point decides the chunk, here point 26 for the last one.
    for (let at = 0; at + 1 < rail.pts.length; at += 12) {
      const to = Math.min(rail.pts.length - 1, at + 12);
      const [x, z] = rail.pts[(at + to) >> 1]!;
      this.chunkAt(x, z).rails.push([at, to]);
    }
  }

  /** A run belongs to the chunk in which it begins, and ends on the first point beyond it. */
  private fileRoad(e: Edge): void {
    for (let from = 0; from < e.pts.length - 1; ) {
      const chunk = this.chunkAt(...e.pts[from]!);
      let to = from + 1;
      // Compares the chunk objects themselves, which works because chunkAt hands out the same one
      // each time. At most 60 segments go into a run, and as the next begins on this run's last
      // point, no segment is lost.
      while (to < e.pts.length - 1 && to - from < 60 && this.chunkAt(...e.pts[to]!) === chunk) to++;
      chunk.runs.push({ e, from, to });
      from = to;
    }
  }
}

/** A colour of the stack of surfaces: its alpha says which picture. */
export const surf = (name: string, red = 255, green = red, blue = red): Colour => [
  red,
  green,
  blue,
  surfaceLayer(name),
];
/**
 * Gives whole numbers and no alpha, so the picture of a surf colour is lost and has to be added
 * again.
 */
export const mixed = (a: readonly number[], b: readonly number[], t: number): [number, number, number] => [
  Math.round(lerp(a[0]!, b[0]!, t)),
  Math.round(lerp(a[1]!, b[1]!, t)),
  Math.round(lerp(a[2]!, b[2]!, t)),
];
