/** A point of a model: forward, to the right, up. */
export type P3 = readonly [a: number, b: number, z: number];
export type Group = string;

/** How a group of parts is moved: turned around its pivot, and then shifted. */
export interface Joint {
  pivot?: P3;
  /** Bends what is above the pivot forward. */
  rot?: number;
  /** Bends what is above the pivot to the left. */
  roll?: number;
  /** Turns to the right. */
  yaw?: number;
  /** Shifts up and forward. */
  dz?: number;
  da?: number;
}
/** By group; `all` moves everything but the group `shadow`. */
export type Pose = Readonly<Record<Group, Joint>>;

export type Part =
  | readonly [kind: 'ell', centre: P3, radii: P3, colour: string, group?: Group]
  | readonly [kind: 'ball', centre: P3, radius: number, colour: string, group?: Group]
  | readonly [kind: 'cap', from: P3, to: P3, radius: number, colour: string, group?: Group]
  | readonly [kind: 'box', centre: P3, size: P3, colour: string, group?: Group, yaw?: number, pitch?: number]
  | readonly [
      kind: 'cone',
      foot: P3,
      radius: number,
      height: number,
      colour: string,
      group?: Group,
      sides?: number,
      radiusAbove?: number,
    ]
  | readonly [kind: 'poly', corners: readonly P3[], colour: string, group?: Group, behind?: number]
  | readonly [kind: 'glow', centre: P3, radius: number, colour: string, group?: Group];

const origin: P3 = [0, 0, 0];

/** Moves a point as the joint of its group says. */
export function rotGroup([a, b, z]: P3, group: Group | undefined, pose: Pose): P3 {
  const joint = group === undefined ? undefined : pose[group];
  if (!joint) return [a, b, z];
  const [pa, pb, pz] = joint.pivot ?? origin;
  const { rot = 0, roll = 0, yaw = 0, dz = 0, da = 0 } = joint;
  let [x, y, up] = [a, b, z];
  if (rot) {
    const dx = x - pa;
    const dup = up - pz;
    const cos = Math.cos(rot);
    const sin = Math.sin(rot);
    x = pa + dx * cos + dup * sin;
    up = pz - dx * sin + dup * cos;
  }
  if (roll) {
    const dy = y - pb;
    const dup = up - pz;
    const cos = Math.cos(roll);
    const sin = Math.sin(roll);
    y = pb + dy * cos - dup * sin;
    up = pz + dy * sin + dup * cos;
  }
  if (yaw) {
    const [dx, dy, cos, sin] = [x - pa, y - pb, Math.cos(yaw), Math.sin(yaw)];
    x = pa + dx * cos - dy * sin;
    y = pb + dx * sin + dy * cos;
  }
  return [x + da, y, up + dz];
}

/** Turns a posed model to a facing. */
export class Poser {
  private readonly cos: number;
  private readonly sin: number;
  private readonly scale: number;
  private readonly pose: Pose;

  constructor(face: number, scale = 1, pose: Pose = {}) {
    this.cos = Math.cos(face);
    this.sin = Math.sin(face);
    this.scale = scale;
    this.pose = pose;
  }

  w(p: P3, group?: Group): P3 {
    let point = rotGroup(p, group, this.pose);
    if (group !== 'shadow') point = rotGroup(point, 'all', this.pose);
    const [a, b, z] = point;
    const { cos, sin, scale } = this;
    return [(a * cos - b * sin) * scale, (a * sin + b * cos) * scale, z * scale];
  }

  dir(v: P3, group?: Group): P3 {
    const [x, y, z] = this.w(v, group);
    const [ox, oy, oz] = this.w(origin, group);
    return [x - ox, y - oy, z - oz];
  }
}

export type Face = P3[];

export function prismFaces(
  poser: Poser,
  [a, b, z]: P3,
  r: number,
  h: number,
  n = 8,
  rTop = r,
  group?: Group,
  yaw = 0,
): Face[] {
  const ring = (radius: number, up: number) =>
    Array.from({ length: n }, (_, i) => {
      const angle = yaw + (2 * Math.PI * i) / n + Math.PI / n;
      return poser.w([a + radius * Math.cos(angle), b + radius * Math.sin(angle), z + up], group);
    });
  const base = ring(r, 0);
  const top = ring(rTop, h);
  const isPointed = rTop <= 0.01;
  const faces: Face[] = base.map((point, i) => {
    const next = (i + 1) % n;
    return isPointed ? [point, base[next]!, top[i]!] : [point, base[next]!, top[next]!, top[i]!];
  });
  if (!isPointed) faces.push(top);
  faces.push([...base].reverse());
  return h < 0 ? faces.map((face) => [...face].reverse()) : faces;
}

const corners = [
  ['nnp', 'pnp', 'ppp', 'npp'],
  ['nnn', 'npn', 'ppn', 'pnn'],
  ['pnn', 'ppn', 'ppp', 'pnp'],
  ['nnn', 'nnp', 'npp', 'npn'],
  ['npn', 'npp', 'ppp', 'ppn'],
  ['nnn', 'pnn', 'pnp', 'nnp'],
];

export function boxFaces(poser: Poser, [a, b, z]: P3, size: P3, group?: Group, yaw = 0, pitch = 0): Face[] {
  const [la, lb, lz] = size.map((side) => side / 2) as [number, number, number];
  const corner = (name: string) => {
    const [i, j, k] = [...name].map((sign) => (sign === 'p' ? 1 : -1)) as [number, number, number];
    const along = i * la * Math.cos(pitch) + k * lz * Math.sin(pitch);
    const up = k * lz * Math.cos(pitch) - i * la * Math.sin(pitch);
    const across = j * lb;
    return poser.w(
      [a + along * Math.cos(yaw) - across * Math.sin(yaw), b + along * Math.sin(yaw) + across * Math.cos(yaw), z + up],
      group,
    );
  };
  return corners.map((face) => face.map(corner));
}
