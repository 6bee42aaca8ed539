/*
 * Defines the records that make up an object's game logic and builds new ones with their starting
 * values. Two tables, one for sensors and one for actuators, pair each type name with its fields,
 * and a second pair of tables supplies the defaults that the `new...` functions spread into a
 * fresh brick. All bricks draw their numbers from the one counter `main.uidCounter`. `logicOf` and
 * `bodyOf` hang the logic and the body on an object when they are first asked for.
 */
import type { Main } from '../data/main.ts';
import type { SceneObject } from '../data/types.ts';

/** What all logic bricks have. Sensors feed controllers, and controllers actuators, by their numbers. */
interface Brick {
  /**
   * Links hold this number, so it has to stay the same when a brick is exchanged for one of
   * another type.
   */
  id: number;
  type: string;
  name: string;
  /** Unfolded in the panel. */
  show: boolean;
}

interface SensorFields {
  always: Record<never, never>;
  keyboard: { key: string; mod1: string; mod2: string; allkeys: boolean; hold: boolean };
  touch: { material: string };
  collision: { prop: string; usemat: boolean; material: string };
  near: { prop: string; dist: number; reset: number };
  radar: { prop: string; axis: 'X' | 'Y' | 'Z' | '-X' | '-Y' | '-Z'; angle: number; dist: number };
  property: {
    ptype: 'equal' | 'notequal' | 'interval' | 'changed';
    prop: string;
    /**
     * Text even where a number is meant; the sensor converts it when it compares.
     */
    value: string;
    min: string;
    max: string;
  };
  mouse: { button: 'left' | 'middle' | 'right' | 'movement' };
}
export type SensorType = keyof SensorFields;

interface SensorBase extends Brick {
  kind: 'sensor';
  /** Tells its controllers again and again while it is on, or while it is off; in between `freq` ticks pass. */
  pulse: boolean;
  pulseOff: boolean;
  freq: number;
  links: number[];
}
export type SensorOf<T extends SensorType> = SensorBase & { type: T } & SensorFields[T];
/**
 * Builds one member for each type and joins them, so that a test of `type` also settles which
 * fields exist.
 */
export type Sensor = { [T in SensorType]: SensorOf<T> }[SensorType];

const sensorFields: { [T in SensorType]: () => SensorFields[T] } = {
  always: () => ({}),
  keyboard: () => ({ key: '', mod1: '', mod2: '', allkeys: false, hold: false }),
  touch: () => ({ material: '' }),
  collision: () => ({ prop: '', usemat: false, material: '' }),
  near: () => ({ prop: '', dist: 1, reset: 2 }),
  radar: () => ({ prop: '', axis: 'Y', angle: 30, dist: 10 }),
  property: () => ({ ptype: 'equal', prop: '', value: '', min: '', max: '' }),
  mouse: () => ({ button: 'left' }),
};

/**
 * The counter is raised before it is read, so two bricks made from the same `main` do not share a
 * number. The cast is there because TypeScript cannot tie the spread fields to the generic `T`.
 */
export const newSensor = <T extends SensorType>(main: Main, type: T): SensorOf<T> =>
  ({
    id: ++main.uidCounter,
    kind: 'sensor',
    type,
    name: 'sensor',
    show: true,
    pulse: false,
    pulseOff: false,
    freq: 0,
    links: [],
    ...sensorFields[type](),
  }) as unknown as SensorOf<T>;

export interface Controller extends Brick {
  kind: 'controller';
  type: 'and' | 'or' | 'not';
  links: number[];
}

export const newController = (main: Main, type: Controller['type'] = 'and'): Controller => ({
  id: ++main.uidCounter,
  kind: 'controller',
  type,
  name: 'cont',
  show: true,
  links: [],
});

interface ActuatorFields {
  /** For each tick: force, torque, steps and turns, and a speed that is set or added. */
  motion: {
    force: number[];
    torque: number[];
    dloc: number[];
    drot: number[];
    linV: number[];
    add: boolean;
    local: boolean;
    /** Only while the object stands on something: jumps. */
    grounded: boolean;
  };
  /**
   * Frames: `back` begins at `end` and runs down to `sta`, the others begin at `sta`.
   */
  ipo: { play: 'once' | 'loop' | 'pingpong' | 'back'; sta: number; end: number };
  property: { act: 'assign' | 'add' | 'toggle' | 'copy'; prop: string; value: string };
  /**
   * A `time` of 0 sets no limit to the life of what is added. `speed` is measured along the axes
   * of the object that adds it.
   */
  object: { act: 'add' | 'end' | 'track'; target: string; time: number; speed: number[] };
  camera: { target: string; height: number; min: number; max: number };
  scene: { act: 'restart' | 'quit' | 'camera' | 'scene'; target: string };
  sound: { wave: 'beep' | 'jump' | 'hit' | 'coin' | 'engine'; pitch: number; volume: number };
}
export type ActuatorType = keyof ActuatorFields;
export type ActuatorOf<T extends ActuatorType> = Brick & { kind: 'actuator'; type: T } & ActuatorFields[T];
export type Actuator = { [T in ActuatorType]: ActuatorOf<T> }[ActuatorType];

/**
 * Makes a new array on each call. The panel writes into these vectors in place, so a shared one
 * would change several actuators at once.
 */
const zero = () => [0, 0, 0];
const actuatorFields: { [T in ActuatorType]: () => ActuatorFields[T] } = {
  motion: () => ({
    force: zero(),
    torque: zero(),
    dloc: zero(),
    drot: zero(),
    linV: zero(),
    add: true,
    local: true,
    grounded: false,
  }),
  ipo: () => ({ play: 'once', sta: 1, end: 50 }),
  property: () => ({ act: 'assign', prop: '', value: '' }),
  object: () => ({ act: 'add', target: '', time: 0, speed: zero() }),
  camera: () => ({ target: '', height: 3, min: 5, max: 9 }),
  scene: () => ({ act: 'restart', target: '' }),
  sound: () => ({ wave: 'beep', pitch: 1, volume: 0.5 }),
};

export const newActuator = <T extends ActuatorType>(main: Main, type: T): ActuatorOf<T> =>
  ({
    id: ++main.uidCounter,
    kind: 'actuator',
    type,
    name: 'act',
    show: true,
    ...actuatorFields[type](),
  }) as unknown as ActuatorOf<T>;

export interface Property {
  name: string;
  type: 'bool' | 'int' | 'float' | 'string' | 'timer';
  value: string;
}

/** The logic of an object. */
export interface Logic {
  sensors: Sensor[];
  controllers: Controller[];
  actuators: Actuator[];
  props: Property[];
}

/** How a dynamic actor moves. */
export interface Body {
  mass: number;
  /** Share of the speed that is lost in a second. */
  damp: number;
  rotdamp: number;
  bounce: number;
  friction: number;
}

/**
 * Merges two optional fields into the shared type. Both can be absent, so code that needs them
 * goes through the two functions below.
 */
declare module '../data/types.ts' {
  interface SceneObject {
    logic?: Logic;
    body?: Body;
  }
}

/**
 * Returns the stored lists themselves: pushing into them changes the object. Even a mere look
 * through this function leaves an empty logic on an object that had none.
 */
export const logicOf = (object: SceneObject): Logic =>
  (object.logic ??= { sensors: [], controllers: [], actuators: [], props: [] });
export const bodyOf = (object: SceneObject): Body =>
  (object.body ??= { mass: 1, damp: 0.1, rotdamp: 0.3, bounce: 0.3, friction: 0.5 });
