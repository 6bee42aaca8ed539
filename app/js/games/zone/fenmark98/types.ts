/**
 * What the land, its picture and the rules tell each other. Metres; x and y on the ground, z up; yaw 0 along +x, turning
 * to +y; the clock in minutes. Items, people, stashes and errands stand in `records.ts`.
 */

export type Vec = readonly [x: number, y: number, z: number];

/** A named point: `world.markers.player_start`. */
export interface Marker {
  x: number;
  y: number;
  z: number;
  yaw?: number;
}

/** A place of the map with its anchor: `world.places.stoyanka`. */
export interface Place {
  id: string;
  /** As the card of the land names it; nothing for what is not written on it. */
  name?: string;
  x: number;
  y: number;
  /** How far its yard reaches. */
  r: number;
  /** Nobody who lives there lets others shoot in it. */
  isCamp?: boolean;
}

/** A room, tent or hull: `world.zoneAt(x, y, z)`. */
export interface Zone {
  x: number;
  y: number;
  z0: number;
  z1: number;
  hx: number;
  hy: number;
  c: number;
  s: number;
  indoor: boolean;
  corners: [number, number][];
  name?: string;
  /** Safe from the emission. */
  shelter?: boolean;
  /** How dark it is inside, from 0 to 1. */
  dark?: number;
}

export interface Collider {
  x: number;
  y: number;
  hx: number;
  hy: number;
  c: number;
  s: number;
  /** Of the circle around it. */
  r: number;
  /** Its foot and top. A slope rises from `z1` to `z2` along its own x. */
  z0: number;
  z1: number;
  z2?: number;
  /** It can be stood on. */
  walk: boolean;
  mat: string;
}

export interface Light {
  x: number;
  y: number;
  z: number;
  /** Factors of red, green and blue. */
  color: readonly [number, number, number];
  size: number;
  flicker: boolean;
  indoor: boolean;
  beacon: boolean;
}

export interface Tree {
  x: number;
  y: number;
  z: number;
  /** Height in metres. */
  h: number;
  /** Which of the tree pictures. */
  kind: number;
  /** Of its trunk, which stops people and bullets. */
  r: number;
}

export interface Ground {
  h: number;
  /** Of a structure; nothing on open ground. */
  mat?: string;
}

export interface RayHit {
  /** Metres from the start. */
  t: number;
  x: number;
  y: number;
  z: number;
  what: 'ground' | 'water' | 'tree' | 'structure';
  mat: string;
}

/** What `move` shifts: whoever walks. */
export interface Walker {
  x: number;
  y: number;
  z: number;
  /** Half his width; 0.35 if left out. */
  r?: number;
  /** His height; 1.75 if left out. */
  height?: number;
}

/** The land as the rules see it. Nothing of it changes after it was built. */
export interface Land {
  readonly seed: number;
  /** Metres along a side: 1024. */
  readonly size: number;
  readonly markers: Record<string, Marker>;
  readonly places: Record<string, Place>;
  readonly zones: readonly Zone[];
  readonly lights: readonly Light[];
  /** Terrain alone, without structures. */
  heightAt(x: number, y: number): number;
  /** Depth of the water over the ground, or 0. */
  waterAt(x: number, y: number): number;
  /** What lies underfoot: 'grass', 'mud', 'road', 'sand', 'water' …, for steps and dust. */
  surfaceAt(x: number, y: number): string;
  /** Where the feet of somebody at height `z` stand; he steps up by `step` at most. */
  groundAt(x: number, y: number, z: number, step?: number): Ground;
  zoneAt(x: number, y: number, z: number): Zone | undefined;
  walkable(x: number, y: number): boolean;
  nearestWalkable(x: number, y: number, most?: number): [number, number] | undefined;
  blockedByStructure(x: number, y: number, margin: number): boolean;
  /** Whether nothing stands between two eyes. */
  lineOfSight(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): boolean;
  /** The first thing that a bullet meets. The direction has length 1. */
  ray(x: number, y: number, z: number, dx: number, dy: number, dz: number, most: number): RayHit | undefined;
  /** Shifts him along the ground, past walls, trunks and deep water; his height is left to the caller, by `groundAt`. */
  move(walker: Walker, dx: number, dy: number): void;
  /** A way around water and walls through points some metres apart; empty when there is none. */
  path(x0: number, y0: number, x1: number, y1: number): [number, number][];
  treesNear(x: number, y: number, r: number): readonly Tree[];
}

/* ---- What is drawn ---- */

export interface Camera {
  x: number;
  y: number;
  z: number;
  yaw: number;
  /** Positive looks up. */
  pitch: number;
  /** Horizontal, in radians. */
  fov: number;
}

/** What the renderer is told of air and light, once a frame. */
export interface Environment {
  fogStart: number;
  fogEnd: number;
  fogMax: number;
  /** A packed colour, red in the lowest byte. */
  fogColor: number;
  light: readonly [number, number, number];
  wet?: number;
}

/** The fields of the weather record that one can see. */
export interface Sky {
  /** Shares from 0 to 1. */
  cloud: number;
  dark: number;
  cirrus: number;
  rain: number;
  fogK: number;
  wind: number;
  windDir: number;
  wet: number;
  cloudX: number;
  cloudY: number;
}

export type BodyKind =
  'loner' | 'blightrun' | 'bandit' | 'merc' | 'military' | 'scientist' | 'trader' | 'barkeep' | 'woman' | 'zombie';
export type MutantKind = 'dog' | 'boar' | 'flesh' | 'chimera' | 'bloodsucker' | 'rat' | 'heron' | 'toad' | 'wader';
export type Anim =
  'idle' | 'talk' | 'walk' | 'run' | 'aim' | 'hurt' | 'sit' | 'sleep' | 'attack' | 'dead' | 'guitar' | 'wave';

/** Somebody in the picture. */
export interface ActorPose {
  id: number;
  kind: BodyKind | MutantKind;
  x: number;
  y: number;
  /** Of the feet. */
  z: number;
  yaw: number;
  anim: Anim;
  /** Metres walked, or seconds since the movement began. */
  phase: number;
  /** 0 is not to be seen at all. */
  visible?: number;
  /** The weapon in his hands, an item's id. */
  weapon?: string;
  /** People of one kind differ by it. */
  look?: number;
}

export type AnomalyLook = 'fire' | 'electric' | 'gravity' | 'acid' | 'spring' | 'frost' | 'whisper';

export interface AnomalyPose {
  look: AnomalyLook;
  x: number;
  y: number;
  z: number;
  isActive: boolean;
  /** Seconds in this state. */
  t: number;
}

/** A thing on the ground, an artifact, a bolt in flight. */
export interface ThingPose {
  /** An item's id, 'bolt', 'campfire', 'corpse_bag', 'stash'. */
  id: string;
  x: number;
  y: number;
  z: number;
}

export interface ParticlePose {
  x: number;
  y: number;
  z: number;
  size: number;
  life: number;
  /** A packed colour. */
  color: number;
  /** It shines by itself. */
  isGlow?: boolean;
}

export interface Tracer {
  ax: number;
  ay: number;
  az: number;
  bx: number;
  by: number;
  bz: number;
  /** Seconds left. */
  t: number;
  life?: number;
  core?: Vec;
  halo?: Vec;
}

/** Somebody's muzzle, seen from elsewhere; his feet. */
export interface Flash {
  x: number;
  y: number;
  z: number;
  yaw: number;
}

/** The hero's own arms. */
export interface HandsPose {
  /** An item's id, or nothing. */
  weapon?: string;
  detector?: string;
  /** Packed colour of the sleeve. */
  sleeve: number;
  /** 0 to 1: raised to the eye. */
  aim: number;
  /** 0 to 1: how far the weapon is raised after a change. */
  raised: number;
  /** 0 to 1: how far the detector is raised. */
  detK?: number;
  sprint?: number;
  bobX?: number;
  bobY?: number;
  /** Seconds since the last shot, blow or throw. */
  sinceShot: number;
  /** 0 to 1 through the reload, or nothing. */
  reload?: number;
  /** What the detector shows, from 0 to 1. */
  signal?: number;
  melee?: boolean;
}

export interface Lightning {
  az: number;
  dist: number;
  seed: number;
  /** Seconds left of 0.5. */
  t: number;
}

/** One picture. Drawing changes nothing in it. */
export interface Scene {
  camera: Camera;
  /** Minutes of the game's clock, since the first midnight. */
  time: number;
  /** Seconds, for all that waves and flickers. */
  seconds: number;
  sky: Sky;
  actors: readonly ActorPose[];
  things: readonly ThingPose[];
  anomalies: readonly AnomalyPose[];
  particles: readonly ParticlePose[];
  tracers: readonly Tracer[];
  flashes: readonly Flash[];
  hands?: HandsPose;
  /** The lamp on his forehead. */
  torch?: boolean;
  bolt?: Lightning;
  /** 0 to 1: the whole sky is lit. */
  lightning?: number;
  /** 0 to 1: the emission's red. */
  emission?: number;
  /** The indoor zone of the eye, for its darkness. */
  zone?: Zone;
}
