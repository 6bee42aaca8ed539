import type { Camera, Key, Lamp, Material, MTex, SceneObject, World } from '../data/types.ts';

export type IpoType = 'OB' | 'MA' | 'WO' | 'LA' | 'CA' | 'KE';

export interface Channel<T> {
  get(owner: T): number;
  set(owner: T, value: number): void;
}
type Channels<T> = Record<string, Channel<T>>;

/** The numbers of a record by the names of their channels: `numbers('R r, G g')`. */
function numbers<T extends object>(list: string): Channels<T> {
  const pairs = list.split(', ').map((pair) => pair.split(' ') as [string, keyof T]);
  return Object.fromEntries(
    pairs.map(([name, field]) => [
      name,
      {
        get: (owner: T) => Number(owner[field] ?? 0),
        set(owner: T, value: number) {
          owner[field] = value as T[keyof T];
        },
      },
    ]),
  );
}

/** One channel for each axis of a triple. */
function triple<T>(name: string, of: (owner: T) => number[] | undefined, unit = 1): Channels<T> {
  return Object.fromEntries(
    [0, 1, 2].map((axis) => [
      `${name}${'XYZ'[axis]}`,
      {
        get: (owner: T) => (of(owner)?.[axis] ?? 0) * unit,
        set(owner: T, value: number) {
          const values = of(owner);
          if (values) values[axis] = value / unit;
        },
      },
    ]),
  );
}

/** Angles are kept in radians; a curve shows tens of degrees. */
const TENS = 18 / Math.PI;

const object: Channels<SceneObject> = {
  ...triple<SceneObject>('Loc', ({ loc }) => loc),
  ...triple<SceneObject>('dLoc', ({ dloc }) => dloc),
  ...triple<SceneObject>('Rot', ({ rot }) => rot, TENS),
  ...triple<SceneObject>('dRot', ({ drot }) => drot, TENS),
  ...triple<SceneObject>('Size', ({ size }) => size),
  ...triple<SceneObject>('dSize', ({ dsize }) => dsize),
  Layer: {
    get: ({ lay }) => lay,
    set(owner, value) {
      owner.lay = Math.round(value) || 1;
    },
  },
  ...numbers<SceneObject>('Time ctime'),
};

/** Textures are animated through the first channel. */
const first = ({ mtex }: { mtex: (MTex | null)[] }) => mtex[0] ?? undefined;

const material: Channels<Material> = {
  ...numbers<Material>('R r, G g, B b, SpecR specr, SpecG specg, SpecB specb, MirR mirr, MirG mirg, MirB mirb'),
  ...numbers<Material>('Ref ref, Alpha alpha, Emit emit, Amb amb, Spec spec, Hard hard, HaSize haloSize'),
  ...triple<Material>('Ofs', (owner) => first(owner)?.ofs),
  ...triple<Material>('Size', (owner) => first(owner)?.size),
};
const world: Channels<World> = {
  ...numbers<World>('HorR horr, HorG horg, HorB horb, ZenR zenr, ZenG zeng, ZenB zenb, Expos exposure'),
  ...Object.fromEntries(
    (
      [
        ['Misi', 'intensity'],
        ['MisSta', 'sta'],
        ['MisDi', 'dist'],
        ['MisHi', 'height'],
      ] as const
    ).map(([name, field]) => [
      name,
      {
        get: ({ mist }: World) => mist[field],
        set({ mist }: World, value: number) {
          mist[field] = value;
        },
      },
    ]),
  ),
  ...triple<World>('Ofs', (owner) => first(owner)?.ofs),
};

// biome-ignore lint/suspicious/noExplicitAny: each type has owners of its own
export const channels: Record<IpoType, Channels<any>> = {
  OB: object,
  MA: material,
  WO: world,
  LA: numbers<Lamp>('Energ energy, R r, G g, B b, Dist dist, SpoSi spotsize, SpoBl spotblend, HaInt haint'),
  CA: numbers<Camera>('Lens lens, ClSta clipsta, ClEnd clipend'),
  KE: numbers<Key>('Speed ctime, Slurph slurph'),
};

/** The value of an object's channel as its curve would show it; 0 for a name that is none. */
export const obChannelValue = (owner: SceneObject, name: string): number => object[name]?.get(owner) ?? 0;
