/*
 * Builds jointed figures and the meshes that bend with them. A RigDef turns a list of resting
 * bones into numbered ones, a Pose keeps a turn for each and works out their places when asked,
 * and write lays them out for the skinning program. SkinBuilder gives each corner its bone numbers
 * as it is added, so bindTo must come before the corners it is meant for. The loft, tube and blob
 * builders all rest on that, and they share face, which settles which way a triangle looks. The
 * leg helpers at the end add bones to a list before the rig is made and swing them by name
 * afterwards.
 */
import type { Triple3 } from '../rules/records.ts';
import { eulerMat, M4, type Matrix, vec } from './m4.ts';
import { MeshBuilder, type Packed, type Span, type UV } from './mesh.ts';

/**
 * The place is measured in the space of the whole resting figure, not from the parent; RigDef
 * works out the difference.
 */
export interface BoneSpec {
  name: string;
  parent?: string;
  pos: Triple3;
}
/**
 * Adds the bone's own number, its parent's number or -1 for none, and the step from the parent's
 * resting place to its own.
 */
export interface Bone extends BoneSpec {
  i: number;
  pi: number;
  off: Triple3;
}

/** Bones by name; parents come before their children. */
export class RigDef {
  readonly bones: Bone[];
  readonly index: Record<string, number> = {};

  constructor(list: readonly BoneSpec[]) {
    this.bones = list.map((bone, i) => {
      // The index fills up during this same pass, so a parent listed after its child is not found
      // and the child becomes a root with its full place as offset. With a parent at [0, 1, 0], a
      // child at [0, 1.5, 0.2] gets the offset [0, 0.5, 0.2].
      const parent = bone.parent === undefined ? -1 : (this.index[bone.parent] ?? -1);
      this.index[bone.name] = i;
      const off = parent < 0 ? bone.pos : vec.sub(bone.pos, list[parent]!.pos);
      return { ...bone, i, pi: parent, off };
    });
  }
  get n(): number {
    return this.bones.length;
  }
  bi(name: string): number | undefined {
    return this.index[name];
  }
}

/** How the bones of one figure are turned. */
export class Pose {
  readonly rig: RigDef;
  /** What a bone adds to its parent's place. */
  private readonly turns: Matrix[];
  /**
   * Places in the figure's space, valid only while isStale is false.
   */
  private readonly posed: Matrix[];
  private isStale = true;

  constructor(rig: RigDef) {
    this.rig = rig;
    this.turns = rig.bones.map(() => M4.ident());
    this.posed = rig.bones.map(() => M4.ident());
  }
  set(name: string, rx: number, ry: number, rz: number): void {
    const i = this.rig.bi(name);
    // The turn is written into the stored matrix; a name the rig does not know is passed over.
    if (i !== undefined) eulerMat(rx, ry, rz, this.turns[i]);
    this.isStale = true;
  }
  /** Turns a bone by a matrix of its own. */
  turn(name: string, m: Matrix): void {
    const i = this.rig.bi(name);
    // The sixteen numbers are copied, so the caller may go on using m. A shift in m counts too,
    // because compute adds it to the bone's offset.
    if (i !== undefined) this.turns[i]!.set(m);
    this.isStale = true;
  }
  /** Moves the whole figure in its own space. */
  shift(x: number, y: number, z: number): void {
    const root = this.turns[0]!;
    // In these column-by-column matrices, 12 to 14 hold the shift. Turning the first bone by a
    // matrix afterwards overwrites it, so shift comes after such a turn.
    [root[12], root[13], root[14]] = [x, y, z];
    this.isStale = true;
  }
  private compute(): void {
    this.isStale = false;
    const place = M4.ident();
    // Going through the list in order is enough, since a parent's number is lower than its child's
    // and its place is therefore ready. One scratch matrix serves all bones.
    for (const { i, pi, off } of this.rig.bones) {
      const turn = this.turns[i]!;
      place.set(turn);
      place[12] = off[0] + turn[12]!;
      place[13] = off[1] + turn[13]!;
      place[14] = off[2] + turn[14]!;
      if (pi < 0) this.posed[i]!.set(place);
      else M4.mul(this.posed[pi]!, place, this.posed[i]);
    }
  }
  /**
   * Hands out the stored matrix itself, not a copy: it must not be written to, and it changes with
   * the next computation. An unknown name gives the first bone.
   */
  boneMat(name: string): Matrix {
    if (this.isStale) this.compute();
    return this.posed[this.rig.bi(name) ?? 0]!;
  }
  /** Three rows for each bone, as the skin program wants them. */
  write(out: Float32Array): void {
    if (this.isStale) this.compute();
    for (const { i, pos } of this.rig.bones) {
      const m = this.posed[i]!;
      for (let r = 0; r < 3; r++) {
        const at = i * 12 + r * 4;
        const [a, b, c] = [m[r]!, m[4 + r]!, m[8 + r]!];
        out[at] = a;
        out[at + 1] = b;
        out[at + 2] = c;
        // Takes the resting place away before the turn, so that corners can be stored where they
        // rest. An unturned bone at height 1 gets 1 - 1 * 1 = 0 and leaves its corners where they
        // are. The array needs twelve numbers for each bone.
        out[at + 3] = m[12 + r]! - a * pos[0] - b * pos[1] - c * pos[2];
      }
    }
  }
}

/**
 * The three axes become the columns of a turn without any shift.
 */
const basis = (x: Triple3, y: Triple3, z: Triple3): Matrix => new Float32Array([...x, 0, ...y, 0, ...z, 0, 0, 0, 0, 1]);
/** Turned back: the transpose of a turn. */
const unturned = (m: Matrix): Matrix =>
  new Float32Array([m[0]!, m[4]!, m[8]!, 0, m[1]!, m[5]!, m[9]!, 0, m[2]!, m[6]!, m[10]!, 0, 0, 0, 0, 1]);

/** Bends two bones that hang downward at rest, so that the end of the second comes to a place; `pole` draws the joint. */
export function solveIK2(
  pose: Pose,
  [upper, lower, end]: readonly [string, string, string],
  target: Triple3,
  pole: Triple3,
): Matrix {
  const { rig } = pose;
  const bone = (name: string) => rig.bones[rig.bi(name)!]!;
  // The upper bone needs a parent, and the bones above it must have their final turns by now,
  // because the result is worked out against this matrix.
  const parent = pose.boneMat(rig.bones[bone(upper).pi]!.name);
  const start = M4.transform(parent, bone(upper).off);
  const [l1, l2] = [vec.len(bone(lower).off), vec.len(bone(end).off)];
  const way = vec.sub(target, start);
  // Keeps the distance within what the two lengths can form. With lengths 0.5 and 0.4 it stays
  // between 0.11 and 0.898, so a target 2 away leaves the limb almost straight and short of the
  // target.
  const d = Math.min(Math.max(vec.len(way), Math.abs(l1 - l2) + 0.01), l1 + l2 - 0.002);
  const along = vec.norm(way);
  // The pole is a direction, and just its part square to the way counts; one that runs along the
  // way gives the joint no side to bend to.
  const out = vec.norm(vec.sub(pole, vec.mul(along, vec.dot(pole, along))));
  // The law of cosines at the upper joint. Two lengths of 0.5 and a distance of 0.6 give 0.6, with
  // a sine of 0.8, so the joint lies 0.3 along the way and 0.4 out from it.
  const cos = (l1 * l1 + d * d - l2 * l2) / (2 * l1 * d);
  const elbow = vec.add(
    start,
    vec.add(vec.mul(along, l1 * cos), vec.mul(out, l1 * Math.sqrt(Math.max(0, 1 - cos * cos)))),
  );
  const hinge = vec.norm(vec.cross(along, out));
  // Bones hang along minus y at rest, so y is set against the wanted direction. Sharing one hinge
  // keeps both bones from twisting against each other.
  const frame = (down: Triple3) => {
    const y = vec.mul(down, -1);
    const z = vec.norm(vec.cross(hinge, y));
    return basis(vec.norm(vec.cross(y, z)), y, z);
  };
  const first = frame(vec.norm(vec.sub(elbow, start)));
  // Aims at the point at the clamped distance rather than at the target, which may be out of
  // reach.
  const second = frame(vec.norm(vec.sub(vec.add(start, vec.mul(along, d)), elbow)));
  // Turns are kept relative to the parent, so the parent's turn is undone first. The transpose
  // does that as long as the matrices carry no scale. The next line does the same, which needs the
  // lower bone to be a child of the upper.
  pose.turn(upper, M4.mul(unturned(parent), first));
  pose.turn(lower, M4.mul(unturned(first), second));
  // The lower bone's turn in the figure's space, not relative to its parent.
  return second;
}
export { basis, unturned };

/**
 * One cross-section of a loft: centre c and half-width rx. Depth is rz for both halves if given,
 * else f towards minus V and bk towards plus V, else rx. The bones b and b2 share the ring by the
 * weight w, which is the part of b2.
 */
export interface Ring {
  c: Triple3;
  rx: number;
  f?: number;
  bk?: number;
  rz?: number;
  b?: string;
  b2?: string | null;
  w?: number;
  y?: number;
}
/**
 * A bone given here overrides those of the rings. U and V span the plane of the rings, n is the
 * number of steps between two of them, and shape adds to the radius at an angle.
 */
interface LoftOptions {
  b?: string;
  sides?: number;
  U?: Triple3;
  V?: Triple3;
  n?: number;
  capA?: boolean;
  capB?: boolean;
  double?: boolean;
  uv?: number;
  shape?: (ph: number, ring: Ring, k: number) => number;
}

/** A mesh whose corners hang on one bone or two. */
export class SkinBuilder extends MeshBuilder {
  readonly rig: RigDef;
  readonly bone: number[] = [];
  /**
   * First bone, second bone and the second one's share in 255ths, stamped on each new corner.
   */
  private bound: [number, number, number] = [0, 0, 0];

  constructor(rig: RigDef) {
    super();
    this.rig = rig;
  }
  bindTo(b = 'root', b2?: string | null, w = 0): void {
    // A missing second bone repeats the first, and an unknown name falls back to bone 0. A weight
    // of 0.25 is stored as 64.
    this.bound = [this.rig.bi(b) ?? 0, this.rig.bi(b2 ?? b) ?? 0, Math.round(w * 255)];
  }
  override v(at: Triple3, normal: Triple3, uv: UV): number {
    // Four numbers for each corner keep this list in step with the positions; a corner added past
    // this method would shift the bones of those after it.
    this.bone.push(...this.bound, 0);
    return super.v(at, normal, uv);
  }
  override append(other: MeshBuilder): void {
    // A plain mesh hangs on bone 0. Numbers from another SkinBuilder are taken as they stand, so
    // both must count their bones alike.
    const bones = other instanceof SkinBuilder ? other.bone : new Array<number>(other.n * 4).fill(0);
    for (const value of bones) this.bone.push(value);
    super.append(other);
  }
  override pack(): Packed {
    // Bytes wrap past 255, so bone numbers must stay below 256.
    return { ...super.pack(), bones: Uint8Array.from(this.bone) };
  }
  boneBox(bone: string, [x, y, z]: Triple3, size: Triple3): void {
    this.bindTo(bone);
    this.box([x, y - size[1] / 2, z], size, 0, 2);
  }

  /** A closed skin around rings. */
  loft(rings: readonly Ring[], opts: LoftOptions = {}): void {
    const { sides = 12, U = [1, 0, 0], V = [0, 0, 1], n = 1, capA, capB, double, shape, uv = 3 } = opts;
    const all = n > 1 ? subdivide(rings, n) : rings;
    const at = all.map((ring, k) =>
      Array.from({ length: sides + 1 }, (_, i): Triple3 => {
        // The angle runs from -π to π, which puts the seam on the plus V side. The last corner
        // lies on the first but is separate, so the texture can run to its end there.
        const ph = (i / sides) * 2 * Math.PI - Math.PI;
        const [s, c] = [Math.sin(ph), Math.cos(ph)];
        const more = shape?.(ph, ring, k) ?? 0;
        const deep = (ring.rz ?? (c >= 0 ? ring.f : ring.bk) ?? ring.rx) + more;
        return vec.add(ring.c, vec.add(vec.mul(U, s * (ring.rx + more)), vec.mul(V, -c * deep)));
      }),
    );
    const [first, start] = [this.idx.length, this.n];
    let length = 0;
    // One count for all rings: a pattern that changed it half-way would swirl.
    const round = Math.max(1, Math.round(Math.max(...all.map(({ rx }) => rx)) * 5.6 * uv));
    for (const [k, ring] of all.entries()) {
      if (k > 0) length += vec.len(vec.sub(ring.c, all[k - 1]!.c));
      this.bindTo(opts.b ?? ring.b, opts.b ? undefined : ring.b2, opts.b ? 0 : (ring.w ?? 0));
      for (let i = 0; i <= sides; i++) {
        const here = at[k]![i]!;
        // At the seam both twins use corners 1 and sides - 1 as neighbours. They get the same
        // normal, and no crease shows.
        const around = vec.sub(at[k]![(i % sides) + 1]!, at[k]![(i - 1 + sides) % sides]!);
        const up = vec.sub(at[Math.min(all.length - 1, k + 1)]![i]!, at[Math.max(0, k - 1)]![i]!);
        let normal = vec.cross(around, up);
        // A ring shrunk to a point has no way around, so the normal comes from the centre
        // outwards. If the corner is the centre itself, the next line points it away from the
        // neighbouring ring.
        if (vec.len(normal) < 1e-12) normal = vec.sub(here, ring.c);
        if (vec.len(normal) < 1e-9) normal = vec.sub(ring.c, all[k === 0 ? 1 : k - 1]?.c ?? [0, 0, 0]);
        const out = vec.sub(here, ring.c);
        if (vec.dot(normal, out) < -1e-9) normal = vec.mul(normal, -1);
        // The pattern repeats a whole number of times around, so it meets itself at the seam, and
        // runs on by the length between centres.
        this.v(here, vec.norm(normal), [(i / sides) * round, length * uv]);
      }
    }
    for (let k = 1; k < all.length; k++)
      for (let i = 0; i < sides; i++) {
        const [a, b] = [start + (k - 1) * (sides + 1) + i, start + k * (sides + 1) + i];
        this.face(a, b, b + 1);
        this.face(a, b + 1, a + 1);
      }
    // Comes before the caps, so those are not doubled.
    if (double) this.backfaces(start, first);
    if (capA) this.cap(at[0]!, all[0]!, all[1] ?? all[0]!, opts.b);
    if (capB) this.cap(at.at(-1)!, all.at(-1)!, all.at(-2) ?? all[0]!, opts.b);
  }
  /** A triangle that looks where its corners' normals look. */
  face(a: number, b: number, c: number): void {
    const p = (i: number): Triple3 => [this.pos[i * 3]!, this.pos[i * 3 + 1]!, this.pos[i * 3 + 2]!];
    const n = (i: number): Triple3 => [this.nrm[i * 3]!, this.nrm[i * 3 + 1]!, this.nrm[i * 3 + 2]!];
    // The cross product shows which way the order a, b, c looks; if that is against the corners'
    // normals, two of them change places. Callers need not care about the order, but the normals
    // must be right first.
    const way = vec.cross(vec.sub(p(b), p(a)), vec.sub(p(c), p(a)));
    if (vec.dot(way, vec.add(n(a), vec.add(n(b), n(c)))) >= 0) this.tri(a, b, c);
    else this.tri(a, c, b);
  }
  private cap(edge: readonly Triple3[], ring: Ring, next: Ring, bone?: string): void {
    // Points away from the neighbouring ring. The edge gets new corners with this flat normal,
    // since sharing those of the side would round off the rim.
    const normal = vec.norm(vec.sub(ring.c, next.c));
    this.bindTo(bone ?? ring.b, bone ? undefined : ring.b2, bone ? 0 : (ring.w ?? 0));
    const middle = this.v(ring.c, normal, [0.5, 0.5]);
    const ids = edge.map((at) => this.v(at, normal, [0.5 + (at[0] - ring.c[0]) * 3, 0.5 + (at[2] - ring.c[2]) * 3]));
    for (let i = 1; i < ids.length; i++) this.face(middle, ids[i - 1]!, ids[i]!);
  }

  /** Everything built since a mark is seen from both sides. */
  backfaces(firstVertex: number, firstIndex: number): void {
    // Both ends are fixed before anything is added, or the loops would go on into their own
    // copies. With a mark at 100 and 130 corners the step is 30, so corner 105 has its twin at
    // 135. Triangles since the mark must not use corners from before it.
    const [end, off] = [this.idx.length, this.n - firstVertex];
    const until = this.n;
    const tint = [...this.tint] as [number, number, number, number];
    for (let i = firstVertex; i < until; i++) {
      // Copies the raw values instead of calling v, so that each twin keeps its own colour,
      // material and bones.
      for (const [key, size] of [
        ['pos', 3],
        ['uv', 2],
        ['col', 4],
        ['mat', 4],
        ['bone', 4],
      ] as const)
        for (let k = 0; k < size; k++) this[key].push(this[key][i * size + k]!);
      for (let k = 0; k < 3; k++) this.nrm.push(-this.nrm[i * 3 + k]!);
      this.n++;
    }
    this.tint = tint;
    // Swapping the last two corners turns the triangle around to match the reversed normals.
    for (let i = firstIndex; i < end; i += 3)
      this.tri(this.idx[i]! + off, this.idx[i + 2]! + off, this.idx[i + 1]! + off);
  }
}

function subdivide(rings: readonly Ring[], n: number): Ring[] {
  const list: Ring[] = [];
  const curve = (p: readonly (number | undefined)[], t: number) => {
    const [a, b, c, d] = p.map((value) => value ?? 0) as [number, number, number, number];
    // A Catmull-Rom curve from b to c, steered by a and d. For 1, 2, 2, 1 the midpoint is 2.125, a
    // slight bulge; where such a swing would go below zero, the radius stops at 0.
    return Math.max(0, b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))));
  };
  for (let i = 0; i < rings.length - 1; i++)
    for (let k = 0; k < n; k++) {
      const t = k / n;
      // At both ends the outermost ring stands in for the neighbour that is not there.
      const near = [i - 1, i, i + 1, i + 2].map((at) => rings[Math.min(rings.length - 1, Math.max(0, at))]!);
      const depth = (key: 'f' | 'bk') =>
        curve(
          near.map((ring) => ring.rz ?? ring[key] ?? ring.rx),
          t,
        );
      const [a, b] = [near[1]!, near[2]!];
      // Bones and weights come unmixed from the nearer ring, while centres run straight and radii
      // follow the curve. The depths already contain rz, which is cleared because loft would put
      // it before them.
      list.push({
        ...(t < 0.5 ? a : b),
        c: vec.lerp(a.c, b.c, t),
        ...(a.y !== undefined && b.y !== undefined && { y: a.y + (b.y - a.y) * t }),
        rx: curve(
          near.map(({ rx }) => rx),
          t,
        ),
        rz: undefined as never,
        f: depth('f'),
        bk: depth('bk'),
      });
    }
  // The steps stop short of the last ring, so it is added unchanged: 4 rings with n = 3 become 3 *
  // 3 + 1 = 10.
  list.push(rings.at(-1)!);
  return list.map((ring) => (ring.rz === undefined ? (({ rz, ...rest }) => rest)(ring) : ring));
}

interface TubeOptions {
  b?: string;
  sides?: number;
  capA?: boolean;
  capB?: boolean;
  ref?: Triple3;
  loft?: LoftOptions;
  double?: boolean;
  uv?: number;
}
/** A tube along a way; a single radius serves all of it. */
export function tubeAlong(
  mb: SkinBuilder,
  pts: readonly Triple3[],
  radii: readonly number[],
  opts: TubeOptions = {},
): void {
  const { b = 'root', sides = 8, capA = true, capB = true, ref = [0, 1, 0], double, uv = 3 } = opts;
  const [first, start] = [mb.idx.length, mb.n];
  let U: Triple3 | undefined;
  const rings = pts.map((at, i) => {
    const way = vec.norm(vec.sub(pts[Math.min(pts.length - 1, i + 1)]!, pts[Math.max(0, i - 1)]!));
    // Each ring starts from the U of the one before, made square to the new direction, which keeps
    // the tube from twisting at bends. The first takes ref, or the x axis when the tube runs
    // almost along ref.
    const base = U ?? (Math.abs(vec.dot(way, vec.norm(ref))) > 0.94 ? ([1, 0, 0] as Triple3) : ref);
    U = vec.norm(vec.sub(base, vec.mul(way, vec.dot(base, way))));
    // The last radius serves the points left over: radii 0.1 and 0.05 on four points give 0.1,
    // 0.05, 0.05, 0.05.
    return { at, U, V: vec.cross(way, U), r: radii[Math.min(i, radii.length - 1)]! };
  });
  mb.bindTo(b);
  let length = 0;
  for (const [k, { at, U: u, V: v, r }] of rings.entries()) {
    if (k > 0) length += vec.len(vec.sub(at, rings[k - 1]!.at));
    for (let i = 0; i <= sides; i++) {
      const a = (i / sides) * 2 * Math.PI;
      const out = vec.add(vec.mul(u, Math.cos(a)), vec.mul(v, Math.sin(a)));
      mb.v(vec.add(at, vec.mul(out, r)), out, [i / sides, length * uv]);
    }
  }
  for (let k = 1; k < rings.length; k++)
    for (let i = 0; i < sides; i++) {
      const [a, c] = [start + (k - 1) * (sides + 1) + i, start + k * (sides + 1) + i];
      mb.face(a, c, c + 1);
      mb.face(a, c + 1, a + 1);
    }
  if (double ?? opts.loft?.double) mb.backfaces(start, first);
  for (const [wanted, k, next] of [
    [capA, 0, 1],
    [capB, rings.length - 1, rings.length - 2],
  ] as const) {
    const ring = rings[k]!;
    // A tip that runs to a point needs no lid, and a tube of one point has no neighbour to tell
    // which way a lid would look.
    if (!wanted || ring.r < 1e-4 || !rings[next]) continue;
    const n = vec.norm(vec.sub(ring.at, rings[next]!.at));
    const middle = mb.v(ring.at, n, [0.5, 0.5]);
    const ids = Array.from({ length: sides + 1 }, (_, i) => {
      const a = (i / sides) * 2 * Math.PI;
      return mb.v(
        vec.add(ring.at, vec.add(vec.mul(ring.U, Math.cos(a) * ring.r), vec.mul(ring.V, Math.sin(a) * ring.r))),
        n,
        [0.5, 0.5],
      );
    });
    for (let i = 1; i <= sides; i++) mb.face(middle, ids[i - 1]!, ids[i]!);
  }
}

export function blob(mb: SkinBuilder, bone: string, centre: Triple3, radii: Triple3, around = 10, rings = 7): void {
  const start = mb.n;
  mb.bindTo(bone);
  for (let r = 0; r <= rings; r++) {
    const a = (r / rings) * Math.PI;
    for (let i = 0; i <= around; i++) {
      const ph = (i / around) * 2 * Math.PI;
      const n: Triple3 = [Math.sin(a) * Math.sin(ph), Math.cos(a), -Math.sin(a) * Math.cos(ph)];
      const at = n.map((value, k) => centre[k]! + value * radii[k]!) as unknown as Triple3;
      // Dividing by the radii gives the true normal of a stretched ball, so no radius may be zero.
      const normal = vec.norm(n.map((value, k) => value / radii[k]!));
      mb.v(at, normal, [(i / around) * 2, r / rings]);
    }
  }
  for (let r = 0; r < rings; r++)
    for (let i = 0; i < around; i++) {
      const [a, b] = [start + r * (around + 1) + i, start + (r + 1) * (around + 1) + i];
      // The first and last rings are single points, so one triangle of each square there would
      // have no area and is left out. Ten around and seven rings make 120 triangles.
      if (r > 0) mb.face(a, b, a + 1);
      if (r < rings - 1) mb.face(a + 1, b, b + 1);
    }
}
// ── Legs of those who have more than two ──

export function legBones(list: BoneSpec[], zs: readonly number[], hip: Span, knee: Span): void {
  for (const [i, z] of zs.entries())
    for (const [s, letter] of [
      [-1, 'l'],
      [1, 'r'],
    ] as const) {
      // Names run g0la, g0lb, g0ra and so on: pair, side, then upper or lower part. The list must
      // already hold a bone called body, or the upper parts become roots. Both sides mirror x, so
      // a hip at 0.2 stands at -0.2 on the left.
      const name = `g${i}${letter}`;
      list.push(
        { name: `${name}a`, parent: 'body', pos: [hip[0] * s, hip[1], z] },
        { name: `${name}b`, parent: `${name}a`, pos: [knee[0] * s, knee[1], z] },
      );
    }
}
export function legCycle(P: Pose, prefix: string, n: number, ph: number, amp: number, lift: number): void {
  for (let i = 0; i < n; i++)
    for (const [s, letter] of [
      [-1, 'l'],
      [1, 'r'],
    ] as const) {
      // Left legs of even pairs step with right legs of odd ones, and the others follow half a
      // cycle later, as in a trot. A full stride is 2π of ph.
      const at = ph + ((i % 2 === 0) === (s === -1) ? 0 : Math.PI);
      // The leg is raised for the half of the cycle where the cosine is positive and stays down
      // for the rest.
      const up = Math.max(0, Math.cos(at));
      P.set(`${prefix}${i}${letter}a`, 0, Math.sin(at) * amp * s, up * lift * s);
      // Bends the lower part back by 0.6 of the lift: at the top of a lift of 0.5 the upper part
      // turns by 0.5 and the lower by -0.3, mirrored on the left.
      P.set(`${prefix}${i}${letter}b`, 0, 0, -up * lift * 0.6 * s);
    }
}
