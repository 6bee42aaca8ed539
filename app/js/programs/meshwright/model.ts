import { readMesh, readObjects, writeMesh, writeObjects } from './mesh-file.ts';
import { type Mesh, primitives } from './primitives.ts';
import { add, around, cross, mean, mix, normalize, subtract, turned, turnedBack, type Vector } from './vectors.ts';

export interface ModelObject {
  type: 'mesh' | 'camera';
  name: string;
  loc: Vector;
  rot: Vector;
  size: Vector;
  mesh?: Mesh;
  /** Numbers of the selected vertices. */
  selected: Set<number>;
}

/** Which way a camera is turned that stands at (6, −8, 5) and looks at the middle. */
export const LOOKING: Vector = [-Math.atan2(5, 10), 0, Math.atan2(6, 8)];

/** How everything was at some moment; `shape` alone tells whether anything has changed. */
interface Moment {
  shape: string;
  active: number;
  selected: Set<number>;
}
const STEPS = 200;

const sideKey = (a: number, b: number) => (a < b ? `${a} ${b}` : `${b} ${a}`);

const firstCamera = (): ModelObject => ({
  type: 'camera',
  name: 'Camera',
  loc: [6, -8, 5],
  rot: LOOKING,
  size: [1, 1, 1],
  selected: new Set(),
});

/** The objects, and everything that changes them. It outlives the window. */
export class MeshModeler {
  objects: ModelObject[] = [];
  active: ModelObject | null = null;
  edit = false;
  /** New objects stand here. */
  cursor: Vector = [0, 0, 0];

  /** What was last written to the disk, or is there from the start. */
  private kept: string;
  private now: Moment;
  /** What can be taken back, the latest last. */
  private readonly past: Moment[] = [];

  constructor() {
    this.objects.push(firstCamera());
    this.addPrimitive('Cube');
    this.edit = false;
    this.kept = this.exportText();
    this.now = this.moment();
  }

  get isUnsaved(): boolean {
    return this.exportText() !== this.kept;
  }

  markSaved(): void {
    this.kept = this.exportText();
  }

  get mesh(): Mesh | null {
    return this.active?.mesh ?? null;
  }

  /** Adds to the mesh that is being edited, else as an object of its own. */
  addPrimitive(name: string): void {
    const made = primitives[name]?.();
    if (!made) return;
    const { active, mesh } = this;
    if (this.edit && active && mesh) {
      const first = mesh.vertices.length;
      mesh.vertices.push(...made.vertices.map((point) => this.toObject(active, add(point, this.cursor))));
      mesh.faces.push(...made.faces.map((face) => face.map((at) => at + first)));
      active.selected = new Set(made.vertices.map((_, at) => at + first));
      return;
    }
    const taken = new Set(this.objects.map((object) => object.name));
    let own = name;
    for (let number = 1; taken.has(own); number++) own = `${name}.${String(number).padStart(3, '0')}`;
    const selected = new Set(made.vertices.keys());
    this.active = { type: 'mesh', name: own, loc: this.cursor, rot: [0, 0, 0], size: [1, 1, 1], mesh: made, selected };
    this.objects.push(this.active);
  }

  /** Whether there is anything that a tool could change. */
  get hasChosen(): boolean {
    return this.active !== null && (!this.edit || this.active.selected.size > 0);
  }

  toWorld({ loc, rot, size }: ModelObject, point: Vector): Vector {
    return add(loc, turned([point[0] * size[0], point[1] * size[1], point[2] * size[2]], rot));
  }

  toObject({ loc, rot, size }: ModelObject, point: Vector): Vector {
    const [x, y, z] = turnedBack(subtract(point, loc), rot);
    return [x / (size[0] || 1), y / (size[1] || 1), z / (size[2] || 1)];
  }

  toggleEdit(): void {
    this.edit = !this.edit && this.mesh !== null;
  }

  /** Everything, or nothing if anything was selected. */
  selectAll(): void {
    const { active, mesh } = this;
    if (!active || !mesh) return;
    active.selected = new Set(active.selected.size > 0 ? [] : mesh.vertices.keys());
  }

  /** The faces whose corners are all selected. */
  selectedFaces(): number[][] {
    const { active, mesh } = this;
    return mesh?.faces.filter((face) => face.every((at) => active!.selected.has(at))) ?? [];
  }

  /** Pulls the selected faces out: they move to new vertices, and walls stand around them. Without faces, edges grow. */
  extrude(): boolean {
    const { active, mesh } = this;
    if (!active || !mesh || active.selected.size === 0) return false;
    const faces = this.selectedFaces();
    const copies = new Map<number, number>();
    for (const at of active.selected) copies.set(at, mesh.vertices.push(mesh.vertices[at]!) - 1);
    const top = (at: number) => copies.get(at)!;
    const sides = new Map<string, [number, number][]>();
    for (const face of faces)
      for (const [i, a] of face.entries()) {
        const b = face[(i + 1) % face.length]!;
        sides.set(sideKey(a, b), [...(sides.get(sideKey(a, b)) ?? []), [a, b]]);
      }
    const rims = [...sides.values()].flatMap((users) => (users.length === 1 ? users : []));
    if (faces.length === 0) {
      for (const face of [...mesh.faces])
        for (const [i, a] of face.entries()) {
          const b = face[(i + 1) % face.length]!;
          if (!copies.has(a) || !copies.has(b) || sides.has(sideKey(a, b))) continue;
          sides.set(sideKey(a, b), []);
          rims.push([b, a]);
        }
    }
    for (const face of faces) face.splice(0, face.length, ...face.map(top));
    for (const [a, b] of rims) mesh.faces.push([a, b, top(b), top(a)]);
    active.selected = new Set(copies.values());
    this.dropLoose(new Set(copies.keys()));
    return true;
  }

  /** Takes out those of some vertices that no face uses any more. */
  private dropLoose(some: ReadonlySet<number>): void {
    const used = new Set(this.mesh?.faces.flat());
    this.dropVertices((at) => some.has(at) && !used.has(at));
  }

  private dropVertices(gone: (at: number) => boolean): void {
    const { active, mesh } = this;
    if (!active || !mesh) return;
    let next = 0;
    const numbers = mesh.vertices.map((_, at) => (gone(at) ? -1 : next++));
    mesh.vertices = mesh.vertices.filter((_, at) => numbers[at]! >= 0);
    mesh.faces = mesh.faces
      .filter((face) => face.every((at) => numbers[at]! >= 0))
      .map((face) => face.map((at) => numbers[at]!));
    active.selected = new Set([...active.selected].map((at) => numbers[at]!).filter((at) => at >= 0));
  }

  /** Erases the selected vertices with their faces, or outside of edit mode the active object; answers whether there was one. */
  erase(): boolean {
    const { active } = this;
    if (!active || !this.hasChosen) return false;
    if (this.edit) {
      this.dropVertices((at) => active.selected.has(at));
      return true;
    }
    this.objects = this.objects.filter((object) => object !== active);
    this.active = this.objects.findLast(({ type }) => type === 'mesh') ?? this.objects[0] ?? null;
    return true;
  }

  duplicate(): void {
    const { active, mesh } = this;
    if (!active) return;
    if (this.edit && mesh) {
      const copies = new Map([...active.selected].map((at) => [at, mesh.vertices.push(mesh.vertices[at]!) - 1]));
      mesh.faces.push(...this.selectedFaces().map((face) => face.map((at) => copies.get(at)!)));
      active.selected = new Set(copies.values());
      return;
    }
    const made: ModelObject = {
      ...active,
      name: `${active.name.replace(/\.\d+$/, '')}.${String(this.objects.length).padStart(3, '0')}`,
    };
    made.selected = new Set(active.selected);
    if (mesh) made.mesh = { vertices: [...mesh.vertices], faces: mesh.faces.map((face) => [...face]) };
    this.objects.push(made);
    this.active = made;
  }

  /** Two, three or more selected vertices become a face, in their order around the middle. */
  makeFace(): boolean {
    const { active, mesh } = this;
    const chosen = [...(active?.selected ?? [])];
    if (!mesh || chosen.length < 3 || chosen.length > 12) return false;
    const points = chosen.map((at) => mesh.vertices[at]!);
    const middle = mean(points);
    const normal = normalize(cross(subtract(points[1]!, points[0]!), subtract(points[2]!, points[0]!)));
    const right = normalize(subtract(points[0]!, middle));
    const up = cross(normal, right);
    const angle = (at: number) => {
      const from = subtract(mesh.vertices[at]!, middle);
      const along = (axis: Vector) => from[0] * axis[0] + from[1] * axis[1] + from[2] * axis[2];
      return Math.atan2(along(up), along(right));
    };
    mesh.faces.push(chosen.sort((a, b) => angle(a) - angle(b)));
    return true;
  }

  /** Cuts every selected face in four. */
  subdivide(): void {
    const { active, mesh } = this;
    if (!active || !mesh) return;
    const chosen = new Set(this.selectedFaces());
    const middles = new Map<string, number>();
    const middle = (a: number, b: number) => {
      const known = middles.get(sideKey(a, b));
      if (known !== undefined) return known;
      const made = mesh.vertices.push(mix(mesh.vertices[a]!, mesh.vertices[b]!, 0.5)) - 1;
      middles.set(sideKey(a, b), made);
      active.selected.add(made);
      return made;
    };
    mesh.faces = mesh.faces.flatMap((face) => {
      if (!chosen.has(face)) return [face];
      const centre = mesh.vertices.push(mean(face.map((at) => mesh.vertices[at]!))) - 1;
      active.selected.add(centre);
      return face.map((corner, at) => {
        const [after, before] = [face[(at + 1) % face.length]!, face[(at + face.length - 1) % face.length]!];
        return [corner, middle(corner, after), centre, middle(before, corner)];
      });
    });
    // Faces beside the cut ones take the new vertices along, so that no gap opens.
    mesh.faces = mesh.faces.map((face) =>
      face.flatMap((a, at) => {
        const between = middles.get(sideKey(a, face[(at + 1) % face.length]!));
        return between === undefined ? [a] : [a, between];
      }),
    );
  }

  /** Everything that copying and extruding change, to be put back by a call. */
  remember(): () => void {
    const { active, mesh, objects } = this;
    const before = [...objects];
    const selected = new Set(active?.selected);
    const vertices = [...(mesh?.vertices ?? [])];
    const faces = mesh?.faces.map((face) => [...face]) ?? [];
    return () => {
      this.objects = before;
      this.active = active;
      if (active) active.selected = selected;
      if (mesh) Object.assign(mesh, { vertices, faces });
    };
  }

  /** What a transform moves: the selected vertices in edit mode, else the active object. */
  snapshot(): () => void {
    const { active, mesh } = this;
    if (!active) return () => {};
    const { loc, rot, size } = active;
    const vertices = mesh && [...mesh.vertices];
    return () => {
      Object.assign(active, { loc, rot, size });
      if (mesh && vertices) mesh.vertices = [...vertices];
    };
  }

  /** The middle of what a transform moves. */
  pivot(): Vector {
    const { active, mesh } = this;
    if (!active) return [0, 0, 0];
    if (!this.edit || !mesh || active.selected.size === 0) return active.loc;
    return mean([...active.selected].map((at) => this.toWorld(active, mesh.vertices[at]!)));
  }

  /** Moves every selected vertex through the world. */
  private moveVertices(pivot: Vector, change: (from: Vector) => Vector): void {
    const { active, mesh } = this;
    if (!active || !mesh) return;
    for (const at of active.selected) {
      const world = this.toWorld(active, mesh.vertices[at]!);
      mesh.vertices[at] = this.toObject(active, add(pivot, change(subtract(world, pivot))));
    }
  }

  move(by: Vector): void {
    if (this.edit) this.moveVertices(this.pivot(), (from) => add(from, by));
    else if (this.active) this.active.loc = add(this.active.loc, by);
  }

  turn(axis: number, angle: number): void {
    if (this.edit) this.moveVertices(this.pivot(), (from) => around(from, axis, angle));
    else if (this.active)
      this.active.rot = this.active.rot.map((value, at) => value + (at === axis ? angle : 0)) as unknown as Vector;
  }

  resize(by: Vector): void {
    const sized = (point: Vector): Vector => [point[0] * by[0], point[1] * by[1], point[2] * by[2]];
    if (this.edit) this.moveVertices(this.pivot(), sized);
    else if (this.active) this.active.size = sized(this.active.size);
  }

  /** The file of the model: a Videoscape mesh, which the larger suite opens, too. */
  exportText(): string {
    return writeMesh(this.objects, this.toWorld);
  }

  /** Takes the place of the model; answers whether the text was one. */
  open(text: string, name: string): boolean {
    const objects = readMesh(text, name);
    if (!objects) return false;
    if (!objects.some(({ type }) => type === 'camera')) objects.unshift(firstCamera());
    this.objects = objects;
    this.active = objects.findLast(({ type }) => type === 'mesh') ?? objects[0]!;
    this.edit = false;
    this.cursor = [0, 0, 0];
    this.past.length = 0;
    this.now = this.moment();
    this.markSaved();
    return true;
  }

  private moment(): Moment {
    const { objects, active } = this;
    return {
      shape: writeObjects(objects),
      active: active ? objects.indexOf(active) : -1,
      selected: new Set(active?.selected),
    };
  }

  /** An action has ended: whatever it has changed can be taken back from now on. */
  settle(): void {
    const now = this.moment();
    if (now.shape !== this.now.shape) this.past.push(this.now);
    if (this.past.length > STEPS) this.past.shift();
    this.now = now;
  }

  /** Answers whether there was anything to take back. */
  undo(): boolean {
    const before = this.past.pop();
    if (!before) return false;
    this.objects = readObjects(before.shape) ?? this.objects;
    this.active = this.objects[before.active] ?? null;
    if (this.active) this.active.selected = new Set(before.selected);
    this.edit &&= this.mesh !== null;
    this.now = before;
    return true;
  }
}
