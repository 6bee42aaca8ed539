/*
 * Builds a small game as a scene file: slabs and blocks to roll over, a ball, coins, a number
 * board and a plane far below. The rules are no code of their own but sensors, controllers and
 * actuators, which `wire` hangs on the objects. Objects find each other through the names of
 * properties that `give` adds, such as `coin`, `player` and `abyss`, so a name has to change in
 * both places at once. The score is kept on the ball, and the board copies it from there.
 */
import { newCurveData } from '../curve/curve-data.ts';
import type { Main } from '../data/main.ts';
import type { ObjectData, SceneObject } from '../data/types.ts';
import {
  type Actuator,
  logicOf,
  newActuator,
  newController,
  newSensor,
  type Property,
  type Sensor,
} from '../game/bricks.ts';
import type { Vec3 } from '../math.ts';
import { sphere } from '../object/primitives.ts';
import { box, lathe, SceneBuilder } from './build.ts';

/** Every sensor of a list lets every actuator of the other one act. */
function wire(s: SceneBuilder, object: SceneObject, sensors: Sensor[], actuators: Actuator[]): void {
  // Each call makes one controller. A sensor may be passed to several calls: it gains a link each
  // time but is listed once. Actuators are added without such a check, so each belongs in one
  // call.
  const controller = newController(s.main);
  for (const sensor of sensors) sensor.links.push(controller.id);
  controller.links = actuators.map(({ id }) => id);
  const logic = logicOf(object);
  logic.sensors.push(...sensors.filter((sensor) => !logic.sensors.includes(sensor)));
  logic.controllers.push(controller);
  logic.actuators.push(...actuators);
  for (const brick of [...sensors, controller, ...actuators]) brick.show = false;
}
/**
 * The value is text for every type, so numbers and truth values are given as '0' or '1'.
 */
const give = (object: SceneObject, name: string, type: Property['type'], value: string) =>
  void logicOf(object).props.push({ name, type, value });

function text(s: SceneBuilder, name: string, str: string, place: { loc: Vec3; rot: Vec3; size: Vec3 }): SceneObject {
  const data = Object.assign(newCurveData(s.main, name, 'font'), {
    str,
    pos: str.length,
    ext1: 0.08,
    spacemode: 'middle',
  });
  data.mats = [s.material(name, { r: 1, g: 0.85, b: 0.3 })];
  return s.put('font', name, data as unknown as ObjectData, place);
}

/**
 * The slabs are 1 thick, so a centre at -0.5 puts the upper side at 0, and one at 1.1 puts it at
 * 1.6. The turned slab is the ramp between the two levels: over its length of 9, a tilt of 0.24
 * makes a rise of about 2.1.
 */
const way: [size: Vec3, at: Vec3, turn?: Vec3][] = [
  [
    [8, 8, 1],
    [0, 0, -0.5],
  ],
  [
    [2.4, 9, 1],
    [0, 8.5, -0.5],
  ],
  [
    [8, 8, 1],
    [0, 17, -0.5],
  ],
  [
    [9, 2.6, 1],
    [8.1, 17, 0.55],
    [0, -0.24, 0],
  ],
  [
    [8, 9, 1],
    [16.3, 17, 1.1],
  ],
  [
    [2.2, 9, 1],
    [16.3, 8, 1.1],
  ],
  [
    [8, 8, 1],
    [16.3, -0.5, 1.1],
  ],
];
/**
 * A centre lies half the block's height above the slab below it: 0.7 on the lower level, and 1.6 +
 * 0.7 = 2.3 on the upper one.
 */
const blocks: [size: Vec3, at: Vec3][] = [
  [
    [1.4, 1.4, 1.4],
    [-2, 2, 0.7],
  ],
  [
    [1.4, 1.4, 1.4],
    [2.2, -1.6, 0.7],
  ],
  [
    [3, 0.6, 1],
    [-1.8, 16, 0.5],
  ],
  [
    [3, 0.6, 1],
    [1.9, 18.6, 0.5],
  ],
  [
    [0.6, 5, 1],
    [14.2, 17.6, 2.1],
  ],
  [
    [1.4, 1.4, 1.4],
    [17.5, -2, 2.3],
  ],
];
/**
 * Coins hang 0.8 above the slabs, at 0.8 on the lower level and 2.4 on the upper. The length of
 * this list also sets the score at which the board celebrates.
 */
const coins: Vec3[] = [
  [2.6, 2.4, 0.8],
  [0, 7, 0.8],
  [0, 11, 0.8],
  [-2.6, 18.6, 0.8],
  [2.6, 15, 0.8],
  [16.3, 19.6, 2.4],
  [16.3, 9, 2.4],
  [14, 1.2, 2.4],
];

/** A game: a ball is steered over bridges with the arrow keys and gathers eight coins. P plays it. */
export function ballRun(): Main {
  const s = new SceneBuilder(
    { xsch: 320, ysch: 240 },
    { horr: 0.62, horg: 0.78, horb: 0.92, zenr: 0.16, zeng: 0.34, zenb: 0.66, ambr: 0.25, ambg: 0.27, ambb: 0.32 },
  );
  s.scene.world!.skytype.blend = true;
  const stone = [
    s.material('Sand', { r: 0.82, g: 0.72, b: 0.52, spec: 0.1 }),
    s.material('Moss', { r: 0.45, g: 0.66, b: 0.4, spec: 0.1 }),
  ];
  way.forEach(([size, loc, rot], at) => {
    // `rot` is passed on just where a slab has one; an undefined value would overwrite the
    // object's default turn.
    s.mesh('Way', box(...size), stone[at % 2]!, { loc, ...(rot && { rot }) });
  });
  const wood = s.material('Wood', { r: 0.62, g: 0.38, b: 0.22, spec: 0.2 });
  for (const [size, loc] of blocks) s.mesh('Block', box(...size), wood, { loc });

  const ball = s.mesh('Ball', sphere(16, 10), s.material('Ball', { r: 0.9, g: 0.2, b: 0.12, spec: 0.9 }), {
    loc: [-1.5, -2.6, 1.5],
    size: [0.6, 0.6, 0.6],
  });
  for (const face of ball.data!.faces) face.smooth = true;
  ball.gameflag = { actor: true, dynamic: true };
  give(ball, 'player', 'bool', '1');
  give(ball, 'score', 'int', '0');
  // The ball counts a coin and the coin removes itself, through two separate sensors. Both use the
  // same distances, so that a coin does not vanish uncounted or stay after it was counted; change
  // them together.
  const coinNear = Object.assign(newSensor(s.main, 'near'), { prop: 'coin', dist: 1.1, reset: 1.1 });
  const count = Object.assign(newActuator(s.main, 'property'), { act: 'add', prop: 'score', value: '1' } as const);
  wire(s, ball, [coinNear], [count]);
  // The property `abyss` is on the wide plane below the course, so a ball that falls off sets off
  // the scene actuator when it lands there.
  const fallen = Object.assign(newSensor(s.main, 'collision'), { prop: 'abyss' });
  wire(s, ball, [fallen], [newActuator(s.main, 'scene')]);

  const gold = s.material('Gold', { r: 1, g: 0.78, b: 0.12, spec: 1, hard: 80, emit: 0.2 });
  const disc = lathe(
    [
      [0, -0.07],
      [0.4, -0.07],
      [0.4, 0.07],
      [0, 0.07],
    ],
    14,
  );
  for (const loc of coins) {
    const coin = s.mesh('Coin', disc, gold, { loc, rot: [Math.PI / 2, 0, 0] });
    // The faces of a coin do not collide, so the ball rolls through it. `mesh` makes new face
    // objects for each coin, although all coins are built from one disc.
    for (const face of coin.data!.faces) face.tf = { mode: { collision: false }, transp: 'opaque', image: null };
    give(coin, 'coin', 'bool', '1');
    // The coin is tipped up by a quarter turn, so it spins about the upright axis of the world and
    // not about its own.
    const turn = Object.assign(newActuator(s.main, 'motion'), { drot: [0, 0, 3], local: false });
    wire(s, coin, [newSensor(s.main, 'always')], [turn]);
    const near = Object.assign(newSensor(s.main, 'near'), { prop: 'player', dist: 1.1, reset: 1.1 });
    const ring = Object.assign(newActuator(s.main, 'sound'), { wave: 'coin' } as const);
    wire(s, coin, [near], [ring, Object.assign(newActuator(s.main, 'object'), { act: 'end' } as const)]);
  }

  // The number over the start shows how many coins there are.
  const board = text(s, 'Score', '0', { loc: [-4.5, 5, 1.2], rot: [Math.PI / 2, 0, 0.5], size: [2.4, 2.4, 2.4] });
  give(board, 'Text', 'int', '0');
  // The score changes during play, so the copy has to be repeated; a single one at the start would
  // leave the board at 0. `Ball.score` names the object and its property.
  const always = Object.assign(newSensor(s.main, 'always'), { pulse: true });
  const copy = Object.assign(newActuator(s.main, 'property'), {
    act: 'copy',
    prop: 'Text',
    value: 'Ball.score',
  } as const);
  wire(s, board, [always], [copy]);
  // The goal follows the length of the list, so a coin more or less needs no change here.
  const all = Object.assign(newSensor(s.main, 'property'), { prop: 'Text', value: String(coins.length) });
  const cheer = Object.assign(newActuator(s.main, 'sound'), { wave: 'jump', pitch: 2 } as const);
  const grow = Object.assign(newActuator(s.main, 'motion'), { drot: [0, 0, 2] });
  wire(s, board, [all], [cheer, grow]);

  const abyss = s.mesh(
    'Abyss',
    box(200, 200, 1),
    s.material('Haze', { r: 0.5, g: 0.66, b: 0.82, modes: ['shadeless'] }),
    {
      loc: [8, 8, -14],
    },
  );
  give(abyss, 'abyss', 'bool', '1');
  s.lamp('Sun', { type: 'sun', energy: 0.9 }, [-6, -9, 16], [0, 0, 0]);
  s.camera([-1.5, -11.5, 7], [0, 1.5, 0], { lens: 30 });
  return s.file(ball);
}
