import { trackAxes, whereIs } from '../data/data.ts';
import type { Scene, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { add, axisOf, copy, fromEuler, normalize, placeOf, sub, toEuler, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { reparentKeep } from '../object/parent.ts';
import { decompose } from '../transform/items.ts';
import { type Actuator, bodyOf, type Controller, type Logic, type Sensor } from './bricks.ts';
import { runActuators, runLogic } from './logic.ts';
import { ballsOf, type Mover, stepPhysics } from './physics.ts';
import { steer } from './steer.ts';
import { isDynamic, type StaticTri, staticTris } from './triangles.ts';

export const TICK = 1 / 60;

/** What the player does right now. */
export interface Input {
  keys: Set<string>;
  buttons: Set<string>;
  /** The pointer has moved since the last tick. */
  moved: boolean;
}

/** A running IPO, and what an actuator remembers. */
interface Play {
  frame: number;
  way: 1 | -1;
}

/** An object while the game runs: a copy, so that the scene stays as it was. */
export interface Entity {
  object: SceneObject;
  /** The object of the scene that it is like. */
  like: SceneObject;
  logic: Logic;
  props: Map<string, number | string | boolean>;
  mover: Mover | null;
  on: Map<Sensor, boolean>;
  /** Ticks since the sensor last told its controllers. */
  since: Map<Sensor, number>;
  result: Map<Controller, boolean>;
  active: Set<Actuator>;
  plays: Map<Actuator, Play>;
  known: Map<Sensor, unknown>;
  /** Ticks until it disappears. */
  left: number;
}

const readProperty = ({ type, value }: Logic['props'][number]): number | string | boolean => {
  if (type === 'string') return value;
  if (type === 'bool') return !['', '0', 'false'].includes(value.trim().toLowerCase());
  const number = Number(value) || 0;
  return type === 'int' ? Math.trunc(number) : number;
};

export class World {
  readonly ctx: Ctx;
  readonly input: Input;
  entities: Entity[] = [];
  tris: StaticTri[];
  camera: SceneObject | null;
  ticks = 0;
  /** What the game asks for: an end, a new beginning, or another scene. */
  wants: 'quit' | 'restart' | { scene: Scene } | null = null;
  sounds: { wave: string; pitch: number; volume: number }[] = [];
  /** The object that the arrow keys move where the scene has no keys of its own. */
  readonly steered: Entity | null;
  /** How far the camera stands from it. */
  private behind: Vec3 = [0, 0, 0];
  private watched: Vec3 | null = null;

  constructor(ctx: Ctx, input: Input) {
    this.ctx = ctx;
    this.input = input;
    const { scene } = ctx;
    this.tris = staticTris(ctx);
    const shown = scene.bases.filter(({ object }) => object.lay & scene.lay).map(({ object }) => object);
    for (const object of scene.bases.map((base) => base.object)) whereIs(object);
    this.entities = shown.map((object) => this.enter(object));
    const copies = new Map(this.entities.map(({ like, object }) => [like, object]));
    for (const { object } of this.entities) {
      object.parent = (object.parent && copies.get(object.parent)) ?? object.parent;
      object.track = (object.track && copies.get(object.track)) ?? object.track;
    }
    for (const entity of this.entities) if (isDynamic(entity.like)) entity.mover = this.freeBody(entity);
    this.camera = (scene.camera && copies.get(scene.camera)) ?? scene.camera;
    const hasKeys = this.entities.some(({ logic }) =>
      logic.sensors.some(({ type }) => type === 'keyboard' || type === 'mouse'),
    );
    const actors = hasKeys ? [] : this.entities.filter(({ mover }) => mover);
    this.steered = actors.find(({ like }) => like === scene.basact?.object) ?? actors[0] ?? null;
    if (this.steered && this.camera) {
      this.camera.parent = null;
      this.camera.track = null;
      const [from, to] = [placeOf(this.camera.obmat), this.steered.mover!.place];
      this.behind = from.map((part, axis) => part - to[axis]!) as Vec3;
      this.behind[2] = Math.max(this.behind[2], 0.35 * Math.hypot(this.behind[0], this.behind[1]));
    }
  }

  private enter(like: SceneObject): Entity {
    const object: SceneObject = { ...like, obmat: [...like.obmat], parentInv: [...like.parentInv], ipo: like.ipo };
    for (const field of ['loc', 'rot', 'size', 'dloc', 'drot', 'dsize'] as const) object[field] = copy(like[field]);
    const logic = like.logic ?? { sensors: [], controllers: [], actuators: [], props: [] };
    return {
      object,
      like,
      logic,
      props: new Map(logic.props.map((property) => [property.name, readProperty(property)])),
      mover: null,
      on: new Map(),
      since: new Map(),
      result: new Map(),
      active: new Set(),
      plays: new Map(),
      known: new Map(),
      left: Number.POSITIVE_INFINITY,
    };
  }

  /** A dynamic object hangs on nothing: it falls, rolls and bumps into things. */
  private freeBody({ object, like }: Entity): Mover {
    reparentKeep(object, null);
    object.track = null;
    const { size } = object;
    const { balls, round } = ballsOf(MW204.displayMesh(like, this.ctx), size);
    return {
      object,
      body: bodyOf(like),
      place: copy(object.loc),
      speed: [0, 0, 0],
      turned: fromEuler(object.rot),
      spin: [0, 0, 0],
      balls,
      rolls: round,
      contacts: [],
      grounded: false,
    };
  }

  /** One more object like another one, at the place of a third. */
  add(like: SceneObject, at: SceneObject, speed: Vec3, ticks: number): void {
    if (this.entities.length > 600) return; // A game that forgets to end what it adds must not stop the machine.
    const entity = this.enter(like);
    entity.object.parent = null;
    entity.object.loc = placeOf(at.obmat);
    entity.object.rot = decompose(at.obmat).rot;
    whereIs(entity.object);
    if (isDynamic(like)) {
      entity.mover = this.freeBody(entity);
      entity.mover.speed = speed;
    }
    entity.left = ticks;
    this.entities.push(entity);
  }

  named(name: string): Entity | undefined {
    return this.entities.find(({ object }) => object.name === name);
  }

  /** A sixtieth of a second. */
  tick(): void {
    this.ticks++;
    for (const { logic, props } of this.entities)
      for (const { name, type } of logic.props) if (type === 'timer') props.set(name, Number(props.get(name)) + TICK);
    runLogic(this);
    if (this.steered) steer(this, this.steered);
    runActuators(this);
    const movers = this.entities.flatMap(({ mover }) => (mover ? [mover] : []));
    stepPhysics(movers, this.tris, TICK, this.ctx.scene.world?.grav ?? 9.8);
    for (const { object, place, turned } of movers) {
      object.loc = copy(place);
      object.rot = toEuler(turned);
    }
    this.entities = this.entities.filter((entity) => --entity.left > 0);
    for (const { object } of this.entities) whereIs(object);
    if (this.steered && this.camera) this.follow(this.steered.mover!.place);
    this.input.moved = false;
  }

  /** The camera goes along, at the distance from which the scene was set up, and looks at what is steered. */
  private follow(place: Vec3): void {
    const camera = this.camera!;
    const nearer = (from: Vec3, to: Vec3) => from.map((part, axis) => part + (to[axis]! - part) * 0.08) as Vec3;
    camera.loc = nearer(camera.loc, add(place, this.behind));
    this.watched = nearer(this.watched ?? place, place);
    lookAt(camera, this.watched);
  }
}

/** Turns a camera, or anything else, towards a place. */
export function lookAt(object: SceneObject, to: Vec3): void {
  const axes = trackAxes(sub(to, object.loc), object.trackaxis, object.upaxis);
  object.rot = toEuler([...axes.flatMap((axis) => [...axis, 0]), 0, 0, 0, 1]);
  whereIs(object);
}

/** Axes of an object without its size. */
export const turnOf = (object: SceneObject): Vec3[] => [0, 1, 2].map((axis) => normalize(axisOf(object.obmat, axis)));
