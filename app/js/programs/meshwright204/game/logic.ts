/*
 * Evaluates the logic bricks of the entities and carries out what they order. `runLogic` asks the
 * sensors, wakes the controllers they are linked to and switches actuators on or off;
 * `runActuators` does the work that lasts, from the `active` and `plays` that the first has left.
 * What must outlive a tick is kept on the entity under the brick's own record: `on`, `since` and
 * `known` for sensors, `active` and `plays` for actuators. Orders that concern the whole game are
 * left on the world, in `wants`, `camera` and `sounds`.
 */
import { evalIpoFor } from '../anim/evaluate.ts';
import type { SceneObject } from '../data/types.ts';
import {
  add,
  copy,
  cross,
  distance,
  dot,
  fromEuler,
  multiply,
  placeOf,
  scale,
  sub,
  toEuler,
  type Vec3,
} from '../math.ts';
import type { Actuator, ActuatorOf, ActuatorType, Sensor, SensorOf, SensorType } from './bricks.ts';
import type { Contact } from './physics.ts';
import { type Entity, lookAt, TICK, turnOf, type World } from './world.ts';

/**
 * With no property named, any entity will do. A contact that belongs to no entity arrives as
 * undefined and does not count.
 */
const has = (entity: Entity | undefined, prop: string) => Boolean(entity && (prop === '' || entity.props.has(prop)));
const place = ({ object }: Entity) => placeOf(object.obmat);

/** Whom an entity touches: what moves keeps a list of its contacts. */
function contacts(world: World, entity: Entity): { other: Entity | undefined; material: Contact['material'] }[] {
  // A contact may name an entity's own object or the one it was modelled on, `like`. If several
  // entities share that `like`, the first in the list is reported.
  const entityOf = (object: SceneObject) =>
    world.entities.find(({ object: own, like }) => own === object || like === object);
  const own = entity.mover?.contacts.map(({ with: object, material }) => ({ other: entityOf(object), material })) ?? [];
  if (entity.mover) return own;
  // An entity without a mover has no list, so the lists of the movers are searched for it. The
  // material is then the first one of the mover that touches it.
  return world.entities.flatMap((other) =>
    other.mover?.contacts.some((contact) => contact.with === entity.like || contact.with === entity.object)
      ? [{ other, material: (other.object.data?.mats?.[0] as Contact['material']) ?? null }]
      : [],
  );
}

const isMaterial = (material: Contact['material'], name: string) => name === '' || material?.name === name;

type Sense<T extends SensorType> = (world: World, entity: Entity, sensor: SensorOf<T>) => boolean;
const senses: { [T in SensorType]: Sense<T> } = {
  always: () => true,
  keyboard({ input: { keys } }, entity, sensor) {
    const { key, mod1, mod2, allkeys, hold } = sensor;
    const pressed = allkeys ? keys.size > 0 : keys.has(key);
    const now = pressed && [mod1, mod2].every((other) => other === '' || keys.has(other));
    if (!hold) return now;
    // Stays on when the key is released, until it is pressed once more.
    const [before, on] = (entity.known.get(sensor) as [boolean, boolean] | undefined) ?? [false, false];
    // Only the step from up to down flips the switch: down, down, up, down gives on, on, on, off.
    // That is why the last state of the key is remembered too.
    const next = now && !before ? !on : on;
    entity.known.set(sensor, [now, next]);
    return next;
  },
  touch: (world, entity, { material }) =>
    contacts(world, entity).some((contact) => isMaterial(contact.material, material)),
  collision: (world, entity, { prop, usemat, material }) =>
    contacts(world, entity).some((contact) =>
      usemat ? isMaterial(contact.material, material) : has(contact.other, prop),
    ),
  near(world, entity, sensor) {
    // What has come near is only far again beyond the larger distance.
    const reach = entity.on.get(sensor) ? Math.max(sensor.dist, sensor.reset) : sensor.dist;
    const here = place(entity);
    return world.entities.some(
      (other) => other !== entity && has(other, sensor.prop) && distance(place(other), here) <= reach,
    );
  },
  radar(world, entity, { prop, axis, angle, dist }) {
    // The last letter picks the axis, so '-Y' gives position 1, and its sign turns the direction
    // round on the next line.
    const way = turnOf(entity.object)['XYZ'.indexOf(axis.slice(-1))]!;
    const ahead = axis.startsWith('-') ? scale(way, -1) : way;
    // `angle` is the whole opening of the cone, and dividing by 360 halves it: 30 lets through
    // what lies within 15 degrees of the axis, a cosine of about 0.966.
    const narrow = Math.cos((angle * Math.PI) / 360);
    return world.entities.some((other) => {
      const to = sub(place(other), place(entity));
      const far = Math.hypot(...to);
      // Multiplying by `far` instead of dividing the product by it avoids 0 / 0 for an entity at
      // the same place, which counts as seen.
      return other !== entity && has(other, prop) && far <= dist && dot(to, ahead) >= far * narrow;
    });
  },
  property(_world, entity, sensor) {
    const { ptype, prop, value, min, max } = sensor;
    const now = entity.props.get(prop);
    // An object without the property gives false for each kind of test, 'notequal' included.
    if (now === undefined) return false;
    if (ptype === 'interval') return Number(now) >= Number(min) && Number(now) <= Number(max);
    if (ptype === 'changed') {
      // The first look only records the value, so the start of the game is not taken for a change.
      const before = entity.known.get(sensor);
      entity.known.set(sensor, now);
      return before !== undefined && before !== now;
    }
    // Numbers are compared as numbers, so "1.0" equals 1; anything else is compared as text, so a
    // boolean matches "true" or "false".
    const same = typeof now === 'number' ? now === Number(value) : String(now) === value.trim();
    return same === (ptype === 'equal');
  },
  mouse: ({ input }, _entity, { button }) => (button === 'movement' ? input.moved : input.buttons.has(button)),
};

/**
 * TypeScript cannot see that the table entry and the sensor have the same type, hence the casts.
 */
const isPositive = (world: World, entity: Entity, sensor: Sensor): boolean =>
  (senses[sensor.type] as Sense<SensorType>)(world, entity, sensor as SensorOf<SensorType>);

/** Asks every sensor, and hands on what has changed or is to be said again. */
export function runLogic(world: World): void {
  for (const entity of world.entities) {
    const { sensors, controllers, actuators } = entity.logic;
    const told = new Set<number>();
    for (const sensor of sensors) {
      const before = entity.on.get(sensor);
      const now = isPositive(world, entity, sensor);
      entity.on.set(sensor, now);
      const since = (entity.since.get(sensor) ?? 0) + 1;
      // With `freq` 2 the count runs 1, 2, 3 after the sensor has spoken, and it speaks again on
      // the third tick; with 0 it speaks on each one.
      const again = (now ? sensor.pulse : sensor.pulseOff) && since > sensor.freq;
      // A sensor counts as off before its first tick, so one that starts on speaks at once and one
      // that starts off stays silent.
      const says = now !== (before ?? false) || again;
      entity.since.set(sensor, says ? 0 : since);
      if (says) for (const link of sensor.links) told.add(link);
    }
    for (const controller of controllers) {
      // A controller that no sensor has spoken to is passed over, and its actuators stay as they
      // are. All sensors have been asked by now, so the states below belong to the same tick.
      if (!told.has(controller.id)) continue;
      const states = sensors
        .filter(({ links }) => links.includes(controller.id))
        .map((sensor) => entity.on.get(sensor));
      // There is at least one state, since a sensor linked here has just spoken; 'and' therefore
      // cannot be true for want of sensors.
      const result = {
        and: states.every(Boolean),
        or: states.some(Boolean),
        not: !states.some(Boolean),
      }[controller.type];
      for (const actuator of actuators) {
        if (!controller.links.includes(actuator.id)) continue;
        // Stops what lasts, but leaves `plays` alone, so a curve that has begun runs on. If two
        // controllers share an actuator, the later one told in a tick decides.
        if (!result) entity.active.delete(actuator);
        else {
          entity.active.add(actuator);
          // Called even if the actuator is already active, so a repeating sensor makes 'add' count
          // again each time it speaks.
          begin(world, entity, actuator);
        }
      }
    }
  }
}

type Act<T extends ActuatorType> = (world: World, entity: Entity, actuator: ActuatorOf<T>) => void;

/** A property of this object, or of another one: "Ball.score". */
function valueOf(world: World, entity: Entity, name: string): number | string | boolean {
  const dot = name.indexOf('.');
  // If no entity has the name before the dot, the whole text is looked up among this entity's own
  // properties; what is not found counts as 0.
  const other = dot > 0 ? world.named(name.slice(0, dot)) : undefined;
  return (other ? other.props.get(name.slice(dot + 1)) : entity.props.get(name)) ?? 0;
}

/**
 * Adding treats a missing property and an unreadable value as 0. Assigning keeps the kind of what
 * was there: a boolean is read from the text, a string stays a string, and otherwise the value
 * becomes a number if it can be read as one.
 */
function setProperty(world: World, entity: Entity, { act, prop, value }: ActuatorOf<'property'>): void {
  const before = entity.props.get(prop);
  const number = Number(value);
  if (act === 'toggle') entity.props.set(prop, !before);
  else if (act === 'add') entity.props.set(prop, Number(before ?? 0) + (number || 0));
  else if (act === 'copy') entity.props.set(prop, valueOf(world, entity, value));
  else if (typeof before === 'boolean') entity.props.set(prop, !['', '0', 'false'].includes(value.toLowerCase()));
  else entity.props.set(prop, typeof before === 'string' || !Number.isFinite(number) ? value : number);
}

/** What happens once, whenever an actuator is told to act. */
const beginnings: { [T in ActuatorType]?: Act<T> } = {
  ipo(_world, entity, actuator) {
    // A curve that is still playing goes on from its frame and is not started afresh.
    if (!entity.plays.has(actuator))
      entity.plays.set(actuator, {
        frame: actuator.play === 'back' ? actuator.end : actuator.sta,
        way: actuator.play === 'back' ? -1 : 1,
      });
  },
  property: setProperty,
  object(world, entity, { act, target, time, speed }) {
    if (act === 'end') entity.left = 0;
    const like = act === 'add' ? world.ctx.main.list('OB').find((object) => object.name === target) : null;
    const [right, ahead, up] = turnOf(entity.object) as [Vec3, Vec3, Vec3];
    // The speed is given along the adding object's own axes, so [0, 5, 0] flies off along its Y
    // axis wherever it is turned.
    const flight = add(add(scale(right, speed[0]!), scale(ahead, speed[1]!)), scale(up, speed[2]!));
    if (like) world.add(like, entity.object, flight, time > 0 ? time : Number.POSITIVE_INFINITY);
  },
  scene(world, _entity, { act, target }) {
    if (act === 'restart' || act === 'quit') world.wants = act;
    // A name that is not found leaves the camera as it was.
    if (act === 'camera') world.camera = world.named(target)?.object ?? world.camera;
    const scene = act === 'scene' ? world.ctx.main.list('SC').find((other) => other.name === target) : null;
    if (scene) world.wants = { scene };
  },
  sound: (world, _entity, { wave, pitch, volume }) => void world.sounds.push({ wave, pitch, volume }),
};

function begin(world: World, entity: Entity, actuator: Actuator): void {
  // Motion and camera have no entry in the table; they act only while active.
  (beginnings[actuator.type] as Act<ActuatorType> | undefined)?.(world, entity, actuator as ActuatorOf<ActuatorType>);
}

const asVector = (values: readonly number[]): Vec3 => [values[0]!, values[1]!, values[2]!];

function move(
  _world: World,
  entity: Entity,
  { force, torque, dloc, drot, linV, add: adds, local, grounded }: ActuatorOf<'motion'>,
): void {
  const { mover, object } = entity;
  // Holds back a mover in the air; an entity without a mover moves regardless of `grounded`.
  if (grounded && mover && !mover.grounded) return;
  const axes = turnOf(object) as [Vec3, Vec3, Vec3];
  const inWorld = (values: readonly number[]) =>
    local ? axes.reduce((sum, axis, at) => add(sum, scale(axis, values[at]!)), [0, 0, 0] as Vec3) : asVector(values);
  const degrees = drot.map((value) => (value * Math.PI) / 180) as Vec3;
  // Without a mover only the steps and turns count; force, torque and speed have nothing to act
  // on.
  if (!mover) {
    object.loc = add(object.loc, inWorld(dloc));
    // The order of the product decides whose axes are meant: the new turn stands second for the
    // object's own and first for those of the world.
    const turned = local
      ? multiply(fromEuler(object.rot), fromEuler(degrees))
      : multiply(fromEuler(degrees), fromEuler(object.rot));
    object.rot = toEuler(turned);
    return;
  }
  // Turns a force into the speed gained in one tick. A mass of 0 counts as 1, so nothing is
  // divided by zero.
  const share = TICK / (mover.body.mass || 1);
  mover.place = add(mover.place, inWorld(dloc));
  mover.speed = add(mover.speed, scale(inWorld(force), share));
  // A ball rolls off where it is turned to.
  if (mover.rolls) mover.speed = add(mover.speed, scale(cross(inWorld(torque), [0, 0, 1]), share));
  else mover.spin = add(mover.spin, scale(inWorld(torque), share));
  mover.turned = local ? multiply(mover.turned, fromEuler(degrees)) : multiply(fromEuler(degrees), mover.turned);
  const wanted = inWorld(linV);
  if (adds) mover.speed = add(mover.speed, wanted);
  else if (linV.some((part) => part !== 0))
    mover.speed = mover.speed.map((part, axis) => (Math.abs(wanted[axis]!) > 1e-6 ? wanted[axis]! : part)) as Vec3;
}

function playIpo(_world: World, entity: Entity, actuator: ActuatorOf<'ipo'>): void {
  const play = entity.plays.get(actuator);
  const { ipo } = entity.like;
  if (!play || !ipo) return;
  const { sta, end, play: kind } = actuator;
  evalIpoFor(entity.object, ipo, 'OB', play.frame, entity.object);
  // The mover keeps a place of its own, so the one the curve has set must be copied there.
  if (entity.mover) entity.mover.place = copy(entity.object.loc);
  // Moved on after the evaluation, so the first tick shows the starting frame itself.
  play.frame += play.way * TICK * 25;
  const over = play.way > 0 ? play.frame > end : play.frame < sta;
  if (!over) return;
  if (kind === 'loop') play.frame = sta;
  else if (kind === 'pingpong') play.way = play.way > 0 ? -1 : 1;
  else entity.plays.delete(actuator);
}

/** A camera that keeps behind an object, neither too near nor too far. */
function chase(world: World, entity: Entity, { target: name, height, min, max }: ActuatorOf<'camera'>): void {
  const target = world.named(name);
  if (!target || target === entity) return;
  const { object } = entity;
  // Released from parent and tracking, because the new place and direction are worked out in the
  // world.
  object.parent = object.track = null;
  const [to, from] = [place(target), object.loc];
  const way: Vec3 = [from[0] - to[0], from[1] - to[1], 0];
  // Directly above the target the distance is 0; the 1 avoids 0 / 0, and the goal is then straight
  // above it.
  const far = Math.hypot(way[0], way[1]) || 1;
  const wanted = Math.min(max, Math.max(min, far));
  const goal = add(to, [(way[0] * wanted) / far, (way[1] * wanted) / far, height]);
  // Covers 6 hundredths of the remaining gap in each tick, so the camera glides. With `max` 9 and
  // a camera 12 away along x, it goes from 12 to 11.82.
  object.loc = from.map((part, axis) => part + (goal[axis]! - part) * 0.06) as Vec3;
  lookAt(object, to);
}

/** What goes on as long as an actuator is active. */
const running: { [T in ActuatorType]?: Act<T> } = {
  motion: move,
  camera: chase,
  object(world, entity, { act, target: name }) {
    const target = act === 'track' ? world.named(name) : undefined;
    // What has a mover is not turned here.
    if (!target || entity.mover) return;
    entity.object.track = null;
    lookAt(entity.object, place(target));
  },
};

/**
 * Needs no new word from a sensor: an actuator acts for as long as it stays in `active`, and
 * curves play on from `plays` even after their actuator was switched off.
 */
export function runActuators(world: World): void {
  for (const entity of world.entities) {
    for (const actuator of entity.active)
      (running[actuator.type] as Act<ActuatorType> | undefined)?.(world, entity, actuator as ActuatorOf<ActuatorType>);
    // `playIpo` may delete the entry at hand, which a Map allows while its keys are walked over.
    for (const actuator of entity.plays.keys()) playIpo(world, entity, actuator as ActuatorOf<'ipo'>);
  }
}
