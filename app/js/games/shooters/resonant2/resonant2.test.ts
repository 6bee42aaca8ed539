/*
 * Exercises the game from four sides. A bot plays whole chapters by feeding one command into each
 * step; the chapter data is searched for names that lead nowhere or things never used; single
 * rules are tried in a small hall; and the user interface is opened, clicked and closed as on a
 * page. The rule tests set state by hand and then call one function or run a few steps, so each
 * builds its own game. Storage is emptied before each test, so no record reaches the next one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { Bot, still } from './bot/bot.ts';
import { onlyStool, routes } from './bot/routes.ts';
import { emptyHud, tellHint, titleAlpha } from './front/hud.ts';
import { Progress } from './front/progress.ts';
import { SAVE_KEY, SaveStore } from './front/saves.ts';
import { UI } from './front/ui.ts';
import { chapters, maps } from './maps/index.ts';
import { dispensers, grid, wallX } from './maps/util.ts';
import { placeInFan } from './minds/company.ts';
import { canSee } from './minds/moves.ts';
import { throwGrenadeAt } from './minds/soldiers.ts';
import { damageNpc, damagePlayer, killNpc } from './rules/damage.ts';
import { updateDoorBox } from './rules/furniture.ts';
import { Game, type Kit, type SavedGame } from './rules/game.ts';
import { forward, rightOf, vadd, vec, vscale } from './rules/math.ts';
import { breakProp, collide, damageProp, light, makeProp, stepSeesaw } from './rules/phys.ts';
import { auxPower, giveWeapon } from './rules/player.ts';
import type { Npc } from './rules/records.ts';
import { conditions, holds, steps } from './rules/scripts.ts';
import { ITEMS, type ItemType, NPCS, PROPS, type PropType, WEAPONS } from './rules/tables.ts';
import { finishReload, hold, puntNpc, startReload, switchTo } from './rules/weapons.ts';
import { hasSound, hasTitle } from './sound/audio.ts';
import { LINES } from './texts/barks.ts';
import { decorModels, npcModels, propModels } from './view/models.ts';
import { hasTexture } from './view/textures.ts';

/**
 * One step is a thirtieth of a second, which loops further down rely on when they count 30 steps
 * to the second.
 */
const dt = 1 / 30;
const hall = (seed = 1) => new Game('hall', 1, seed);

/** A restless player: four times a minute he leaves, and goes on from what was kept, on lifts and in fights, too. */
function play(
  id: string,
  { kit, heard = new Set<string>(), seed = 1 }: { kit?: Kit; heard?: Set<string>; seed?: number } = {},
): Game {
  const game = new Game(id, 0, seed, kit);
  const bot = new Bot(game, dt);
  let leavesAt = 15;
  // The route is consumed lazily: its next command is asked for after the step before it, so the
  // bot decides on the state as it is then. It keeps the same game object throughout, which is why
  // loading has to restore that object in place.
  for (const command of routes[id]!(bot)) {
    game.step(dt, command);
    // Emptying the queue here means that an event is looked at once and the list does not grow
    // over a whole chapter.
    for (const event of game.events.splice(0)) {
      // Unknown names are gathered instead of thrown, so that one run reports them together.
      if (event.type === 'sound' && !hasSound(event.name)) heard.add(`sound ${event.name}`);
      if (event.type === 'music' && !hasTitle(event.title)) heard.add(`music ${event.title}`);
    }
    if (game.over) break;
    const { held, onGround, vehicle } = game.player;
    // While something is held, or in mid-air outside a vehicle, leaving is put off. The due time
    // stays as it was, so it happens at the first step that allows it.
    if (game.time < leavesAt || held || !(onGround || vehicle)) continue;
    leavesAt = game.time + 15;
    // The trip through JSON gives what storage would give back: undefined fields vanish and shared
    // references become separate copies.
    const saved = JSON.parse(JSON.stringify(game.serialize())) as SavedGame;
    game.load(saved);
    // Saving again right after loading must yield the same record. A field that is written but not
    // restored would show up here if its value differed.
    expect(JSON.parse(JSON.stringify(game.serialize()))).toEqual(saved);
  }
  return game;
}

test('a bot plays all fourteen chapters, each from its start, and goes on after loading', () => {
  const unknown = new Set<string>();
  const untouched: string[] = [];
  for (const { map } of chapters) {
    const game = play(map, { heard: unknown });
    // The map name stands on both sides so that a failure tells which chapter it was.
    expect([map, game.over]).toEqual([map, map === 'c14' ? 'credits' : 'next']);
    // Scripts that neither ran nor are running are listed, except repeating ones. The list below
    // is exact: a new script that the bot misses fails the test, and so does a listed one that it
    // begins to trigger.
    untouched.push(
      ...game.scripts
        .filter(({ fired, running, def }) => !fired && !running && !def.repeat)
        .map(({ def }) => `${map} ${def.name}`),
    );
  }
  expect([...unknown]).toEqual([]);
  // These are for those who make noise, press everything, or talk to everybody.
  expect(untouched).toEqual([
    'c01 first button',
    'c01 third button',
    'c01 silent melon',
    'c03 floated away',
    'c04 over the rail',
    'c06 line',
    'c09 too loud',
    'c09 guard',
    'c11 fooled',
    'c11 marksman',
    'c12 woken',
  ]);
});

test('the first chapter can be played with nothing but a stool', () => {
  const game = new Game('c01', 0, 1);
  for (const command of onlyStool(new Bot(game, dt))) {
    game.step(dt, command);
    if (game.over) break;
  }
  // An empty weapons object shows that the route ended the chapter without picking up a weapon on
  // its way.
  expect([game.over, game.player.weapons]).toEqual(['next', {}]);
});

test('all of them in a row, with what one carries out of each; who falls begins the chapter again', () => {
  let kit: Kit | undefined;
  const falls: string[] = [];
  for (const { map } of chapters)
    for (let seed = 1; ; seed++) {
      try {
        // The kit is replaced only when a chapter returns normally, so a repeated try starts with
        // what the chapter before it handed over. Spreading an undefined kit adds no key at all.
        kit = play(map, { seed, ...(kit && { kit }) }).kit;
        break;
      } catch (error) {
        // Only an error that mentions "dead" earns another try, with the next seed. Seeds 1 to 3
        // may fail so; a failure with seed 4 is thrown on, as is any other error at once.
        if (seed > 3 || !String(error).includes('dead')) throw error;
        falls.push(map);
      }
    }
  // The limit is for the whole row of chapters, not for each: four falls pass, five do not.
  expect(falls.length).toBeLessThan(5);
  expect(kit?.weapons).toEqual({ gravgun: true });
});

test('every name in a chapter leads somewhere', () => {
  const lost: string[] = [];
  for (const { map } of chapters) {
    const def = maps[map]!();
    // A script may name a thing by its id or by a tag that several things share, so either match
    // will do.
    const has = (list: readonly { id?: string; tag?: string }[], name: unknown) =>
      list.some(({ id, tag }) => id === name || tag === name);
    // Faults are collected, not thrown, so one run lists every dangling name with its chapter.
    const check = (isThere: boolean, what: string) => isThere || lost.push(`${map}: ${what}`);
    for (const { steps, name } of def.scripts)
      for (const [step, ...rest] of steps) {
        const [first, second] = rest as readonly unknown[];
        if (['open', 'close', 'lock', 'unlock'].includes(step))
          check(has(def.doors, first), `door ${first} in ${name}`);
        if (step === 'group')
          check(
            def.npcs.some(({ dropGroup }) => dropGroup === first),
            `group ${first}`,
          );
        // A drop needs two things: a path of that name for the flight, and at least one NPC whose
        // group it brings.
        if (step === 'drop')
          check(String(first) in def.paths && def.npcs.some(({ dropGroup }) => dropGroup === second), `drop ${first}`);
        if (step === 'press') check(has(def.buttons, first), `button ${first}`);
        if (step === 'hazard') check(has(def.hazards, first), `hazard ${first}`);
        if (step === 'sound') check(hasSound(String(first)), `sound ${first}`);
        if (step === 'music') check(hasTitle(String(first)), `music ${first}`);
      }
    for (const { model } of def.decor) check(model in decorModels, `model ${model}`);
    // Legend entries may leave some surfaces out, and a box may name several textures joined by a
    // bar. Hence the split here and the skipping of empty names below.
    const textures = [
      ...Object.values(def.legend).flatMap(({ t, w, ct, rt }) => [t, w, ct, rt]),
      ...def.boxes.flatMap(({ tex }) => tex.split('|')),
      ...def.ramps.map(({ tex }) => tex),
      ...def.doors.map(({ tex }) => tex),
    ];
    for (const name of new Set(textures)) if (name) check(hasTexture(name), `texture ${name}`);
    expect([map, def.caches.length]).toEqual([map, 3]);
  }
  expect(lost).toEqual([]);
  for (const type of Object.keys(PROPS)) expect(type in propModels).toBe(true);
  // A type may do without a model for its category if its own row names one.
  for (const { cat, model } of Object.values(NPCS)) expect(cat in npcModels || model !== undefined).toBe(true);
});

test('everything that exists is met somewhere', () => {
  const defs = chapters.map(({ map }) => maps[map]!());
  // As text, the steps can be searched for a quoted name at any depth, which finds things that a
  // script creates and no map places.
  const told = JSON.stringify(defs.map(({ scripts }) => scripts.map(({ steps }) => steps)));
  const npcs = new Set(defs.flatMap((def) => def.npcs.map(({ type }) => type)));
  const props = new Set(defs.flatMap((def) => def.props.map(({ type }) => type)));
  const items = new Set(
    defs.flatMap((def) => [
      ...def.items.map(({ type }) => type),
      ...def.props.flatMap(({ contains = [] }) => contains),
    ]),
  );
  const missing = (names: object, met: ReadonlySet<string>) =>
    Object.keys(names).filter((name) => !met.has(name) && !told.includes(`"${name}"`));
  // A troop ship comes with each "drop", and balls come by themselves.
  expect([missing(NPCS, npcs), missing(PROPS, props), missing(ITEMS, items)]).toEqual([
    ['dropship'],
    ['dominion_ball'],
    [],
  ]);
  const scripts = JSON.stringify(defs.map((def) => def.scripts));
  const decor = new Set(defs.flatMap((def) => def.decor.map(({ model }) => model)));
  // The opening bracket in the search makes a name count only as the first entry of an array,
  // where steps and conditions have theirs. The same word as a mere argument does not count.
  expect([
    Object.keys({ ...steps, ...conditions }).filter((name) => !scripts.includes(`["${name}"`)),
    Object.keys(decorModels).filter((model) => !decor.has(model)),
  ]).toEqual([[], []]);
});

test('the studio has told the truth: forty-one refrigerators, six with light, one with Pippet, and its numbers', () => {
  const defs = chapters.map(({ map }) => maps[map]!());
  const fridges = defs.flatMap(({ props }) => props.filter(({ type }) => type === 'fridge'));
  const thinker = defs.flatMap(({ scripts }) =>
    scripts.flatMap(({ steps }) => steps.filter(([name, type]) => name === 'prop' && type === 'fridge')),
  );
  // Forty refrigerators stand in the maps and one is put there by a script step, which makes 41.
  // The six with light are counted among the forty alone.
  expect([fridges.length + thinker.length, fridges.filter(({ light }) => light).length, thinker.length]).toEqual([
    41, 6, 1,
  ]);
  expect([
    PROPS.saw.hit,
    PROPS.fridge.hit,
    WEAPONS.crowbar.damage,
    WEAPONS.pistol.damage,
    WEAPONS.shotgun.damage * 7,
    WEAPONS.pulsar.damage,
    WEAPONS.rpg.damage,
  ]).toEqual([300, 120, 25, 8, 56, 11, 150]);
  // The gunship's 5 points are rockets, not damage: each rocket blast takes exactly one, whatever
  // its strength.
  expect([
    NPCS.fastzombie.hp,
    NPCS.zombie.hp,
    NPCS.soldier.hp,
    NPCS.sandguard.hp,
    NPCS.sandguard.bulletMult,
    NPCS.barnacle.hp,
    NPCS.gunship.hp,
  ]).toEqual([50, 100, 70, 500, 0.35, 35, 5]);
  // Counts the arrays that begin with a string. An outer list of pairs begins with two brackets,
  // so a pair of translations counts once and its list not at all.
  const barks = JSON.stringify(LINES).match(/\["/g)!.length;
  const told = defs.flatMap(({ scripts, npcs }) => [
    ...scripts.flatMap(({ steps }) => steps.filter(([name]) => name === 'say')),
    ...npcs.flatMap(({ lines = [] }) => lines),
  ]).length;
  expect(barks + told).toBeGreaterThan(250);
});

// ── Single rules ──

test.each([
  ['swing', 0.34, true],
  ['swing', 0.35, false],
  ['field', 0.49, true],
  ['field', 0.5, false],
] as const)('a door, %s, open by %f', (type, t, isSolid) => {
  const door = hall().doors.find((one) => one.type === type)!;
  // The opening is set directly, without moving the door through time; the update then derives
  // from it whether the door still blocks. A swinging door lets go at 0.35, a field at 0.5.
  door.t = t;
  updateDoorBox(door);
  expect(door.solid).toBe(isSolid);
});

test('the twenty-fifth corpse removes the first one', () => {
  const game = hall();
  const dead = Array.from({ length: 25 }, () => game.spawnNpc('leapmite', 20, 20));
  for (const [at, npc] of dead.entries()) {
    // The clock is moved so that times of death run from 0 to 24. Otherwise all would have died at
    // once and "oldest" would mean nothing.
    game.time = at;
    killNpc(game, npc);
  }
  expect([game.npcs.includes(dead[0]!), game.npcs.includes(dead[1]!), game.npcs.length]).toEqual([false, true, 24]);
});

test('three followers stand in a fan behind the player, whose right hand points to −x', () => {
  const game = hall();
  game.player.yaw = 0;
  const angles = [0, 1, 2].map((index) => {
    const { x, z } = placeInFan(game, index);
    // With x before z the angle is 0 straight ahead at yaw 0, and π behind. Past π the function
    // turns negative: π + 0.7 arrives as about −2.44, and adding 2π makes it 3.84, comparable with
    // the others.
    const angle = Math.atan2(x - game.player.pos.x, z - game.player.pos.z);
    return +(angle < 0 ? angle + 2 * Math.PI : angle).toFixed(3);
  });
  expect(angles).toEqual([Math.PI - 0.7, Math.PI, Math.PI + 0.7].map((angle) => +angle.toFixed(3)));
  expect([Math.round(rightOf(0).x), Math.round(rightOf(0).z), forward(0).z]).toEqual([-1, 0, 1]);
});

test.each([
  [24, 2],
  [3, 0.6],
])('a grenade for somebody %i m away flies %f s', (far, time) => {
  const game = hall();
  const npc = game.spawnNpc('soldier', 10, 10);
  throwGrenadeAt(game, npc, vadd(npc.pos, vec(far, 0, 0)));
  // Level speed is distance over time: 24 m in 2 s gives 12 m/s, and 3 m in 0.6 s gives 5 m/s.
  expect(game.projectiles[0]!.vel.x).toBeCloseTo(far / time, 5);
});

test('a door blocks sight, a force field does not', () => {
  const game = hall();
  const [door, field] = ['swing', 'field'].map((type) => game.doors.find((one) => one.type === type)!);
  const sees = ({ base }: NonNullable<typeof door>) => {
    // The longer side of the closed box tells which way the door runs. The soldier is set 1.5 m
    // off it on one side and the player 1.5 m off on the other, so the line between them crosses
    // the door.
    const isX = base[3] - base[0] > base[5] - base[2];
    const middle = vec((base[0] + base[3]) / 2, 0, (base[2] + base[5]) / 2);
    const off = isX ? vec(0, 0, 1.5) : vec(1.5, 0, 0);
    const npc = game.spawnNpc('soldier', middle.x + off.x, middle.z + off.z);
    game.player.pos = vadd(middle, off, -1);
    return canSee(game, npc, game.player);
  };
  expect([sees(door!), sees(field!)]).toEqual([false, true]);
});

test('things collide, burn, break and tip as they should', () => {
  const game = hall();
  const [one, other] = [0, 2].map((x) => makeProp(game, 'barrel', 10 + x, 0.01, 10, {}));
  one!.vel.x = 4;
  collide(game, one!, other!.box, 'x', 4, 0.1);
  // The speeds add up to the 4 that came in: two equal barrels share it 1.6 to 2.4, and the one
  // that was hit leaves faster.
  expect([one!.vel.x, other!.vel.x].map((v) => +v.toFixed(3))).toEqual([1.6, 2.4]);

  const gas = makeProp(game, 'canister', 30, 0.01, 30, {});
  damageProp(game, gas, 10, { type: 'bullet' });
  expect([gas.burning, gas.dead]).toEqual([1, false]);
  damageProp(game, gas, 30, { type: 'blast' });
  // The fuse drawn at the first blast is kept for comparison. A second blast must neither draw it
  // anew nor set the canister off at once.
  const { ignite } = gas;
  damageProp(game, gas, 30, { type: 'blast' });
  expect([ignite >= 0.15 && ignite <= 0.4, gas.ignite === ignite, gas.dead]).toEqual([true, true, false]);

  const crate = makeProp(game, 'crate', 20, 0.01, 20, { contains: ['vial', 'medkit'] });
  breakProp(game, crate);
  const [first, second] = game.items.slice(-2);
  // Contents are laid out 0.3 m apart, so that two items from one crate do not cover each other.
  expect(second!.pos.x - first!.pos.x).toBeCloseTo(0.3, 5);

  const board = game.surfaces[0]!;
  // Standing 2 m to one side of the pivot for 90 steps, or 3 s, must tip the board to its limit
  // and leave it at rest there, without swinging on.
  game.player.pos = vec(board.x + 2, board.yPivot, board.z);
  for (let step = 0; step < 90; step++) stepSeesaw(game, board, dt);
  expect([board.angle, board.avel]).toEqual([-board.maxAngle, 0]);
});

test('wood lights what it touches and burns down; towers count, and fall when their foot is taken', () => {
  const game = hall();
  const run = (seconds: number) => {
    for (let at = 0; at < seconds * 30; at++) game.step(dt, still);
  };
  // The player is moved well away from the things set up at z 20, so that he does not push them.
  game.player.pos = vec(6, 0, 6);
  const put = (type: PropType, x: number, y: number) => makeProp(game, type, x, y, 20, {});
  const [foot, top, stool, bucket] = [
    put('barrel', 24, 0),
    put('crate', 24, 0.9),
    put('stool', 30, 0),
    put('bucket', 30.5, 0),
  ];
  const neighbour = put('chair', 29.4, 0);
  // A second of rest lets the crate settle on the barrel before the tower is asked about.
  run(1);
  const stands = () => holds(game, ['tower', 22, 18, 26, 22, 1.7]);
  expect(stands()).toBe(true);
  hold(game, foot, 'use');
  // Once held, the foot is also carried 12 m aside, so the crate above has nothing left to stand
  // on and must reach the floor.
  foot.pos.x = 12;
  run(1);
  expect([stands(), top.pos.y < 0.1]).toEqual([false, true]);
  light(game, stool);
  light(game, bucket);
  run(1);
  // The chair was never lit itself; it caught fire from the stool 0.6 m away. The bucket, just as
  // near and lit directly, does not burn.
  expect([neighbour.burning > 0, bucket.burning]).toEqual([true, 0]);
  run(17);
  expect([stool.dead, bucket.dead]).toEqual([true, false]);
});

test('magazines and single shells, and power that runs out', () => {
  const game = hall();
  const { player } = game;
  Object.assign(player, {
    cur: 'pulsar',
    clip: { pulsar: 12, shotgun: 4, rpg: 0 },
    ammo: { cells: 10, shells: 1, rockets: 2 },
  });
  // The rpg refuses to start a reload although its clip is empty and two rockets are carried.
  expect([startReload(game, 'pulsar'), startReload(game, 'rpg')]).toEqual([true, false]);
  finishReload(game, 'pulsar');
  startReload(game, 'shotgun');
  finishReload(game, 'shotgun');
  // The pulsar takes all ten cells, 12 + 10 = 22. The shotgun takes its one shell, 4 + 1 = 5, and
  // stops since none is left. A partial match is used because the rpg and its rockets are in these
  // objects, too.
  expect([player.clip, player.ammo, player.shellReload]).toMatchObject([
    { pulsar: 22, shotgun: 5 },
    { cells: 0, shells: 0 },
    false,
  ]);
  Object.assign(player, { suit: true, aux: 100, sprinting: true, flashlight: true });
  auxPower(game, 1, true);
  // One second of sprinting with the torch on costs 20.2 of the 100 points.
  expect(player.aux).toBeCloseTo(79.8, 5);
});

test('the grip pulls as long as its trigger is held, catches what comes, and throws it by the other one', () => {
  const game = hall();
  const { player } = game;
  giveWeapon(player, 'gravgun');
  switchTo(game, 'gravgun');
  const { x, z } = vadd(player.pos, vscale(forward(player.yaw), 7));
  const stool = makeProp(game, 'stool', x, 0.01, z, {});
  const press = (command: object, seconds: number) => {
    // The given command is laid over the idle one, so keys that are not named are released. A
    // duration of exactly dt makes a single step.
    for (let left = seconds; left > 0; left -= dt) game.step(dt, { ...still, ...command });
  };
  press({}, 1);
  // The stool lies on the floor 7 m off and the eye is 1.62 m up, so the view has to tip down to
  // reach it.
  player.pitch = -0.2;
  press({ fire2: true }, 0.2);
  player.pitch = 0.3;
  // The trigger stays down from the step before while the view lifts, so the stool is drawn up to
  // the hand and caught without a second press.
  press({ fire2: true }, 2);
  expect(player.held?.ent).toBe(stool);
  // Both triggers are down here: throwing must win, and the pull that is still held must not catch
  // the stool again at once.
  press({ fire1: true, fire2: true }, 0.2);
  expect([player.held, stool.thrownBy]).toEqual([undefined, 'player']);

  // Somebody between the hand and what it holds does not let it pass.
  const ahead = (far: number) => vadd(player.pos, vscale(forward(player.yaw), far));
  player.pitch = 0;
  const crate = makeProp(game, 'crate', ahead(2.5).x, 1, ahead(2.5).z, {});
  hold(game, crate, 'gravgun');
  press({}, 0.5);
  const near = game.spawnNpc('zombie', ahead(0.8).x, ahead(0.8).z);
  // A single step is enough: the crate starts behind the zombie at 0.8 m and must hurt it on its
  // way out, not appear beyond it.
  press({ fire1: true }, dt);
  expect(near.hp).toBeLessThan(NPCS.zombie.hp);
});

test('the blue grip undoes a soldier, bullets do little to a sand guard, and only rockets count for a gunship', () => {
  const game = hall();
  const hurt = (type: Npc['type'], amount: number, info: Parameters<typeof damageNpc>[3]) => {
    // A fresh NPC for each case keeps earlier damage out of the result.
    const npc = game.spawnNpc(type, 20, 20);
    damageNpc(game, npc, amount, info);
    return +npc.hp.toFixed(2);
  };
  // The sand guard takes 100 × 0.35 = 35 of its 500 points. The gunship ignores 500 points of
  // bullets, and loses one for a rocket of 150.
  expect([
    hurt('soldier', 1000, { type: 'energy' }),
    hurt('sandguard', 100, { type: 'bullet' }),
    hurt('gunship', 500, { type: 'bullet' }),
    hurt('gunship', 150, { type: 'blast', weapon: 'rpg' }),
  ]).toEqual([0, 465, 5, 4]);
  game.player.superGG = true;
  const punted = (type: Npc['type']) => {
    const npc = game.spawnNpc(type, 20, 20);
    puntNpc(game, npc, vec(1, 0, 0));
    return [npc.alive, npc.vel.x];
  };
  // The soldier dies and flies off at 20, while the vehicle survives and is only shoved, at 9.
  expect([punted('soldier'), punted('apc')]).toEqual([
    [false, 20],
    [true, 9],
  ]);
});

test('walls with gaps, grids with edges, and never more than eleven balls', () => {
  const boxes: number[][] = [];
  // The first gap is open to the top, the second has wall left above 2.2. They overlap between 2.5
  // and 3, yet the piece above the second keeps its full width, and no sliver appears between
  // them.
  wallX({ box: (x1, y1, _z1, x2, y2) => void boxes.push([x1, x2, y1, y2]) }, 0, 10, 5, 0, 3, 'brick', [
    [2, 3],
    [2.5, 4, 2.2],
  ]);
  expect(boxes).toEqual([
    [0, 2, 0, 3],
    [2.5, 4, 2.2, 3],
    [4, 10, 0, 3],
  ]);
  // The rectangle reaches far beyond the 3 by 2 grid and must be cut at its edges without adding
  // rows or columns.
  expect(grid(3, 2, '.').rect('x', 1, 1, 9, 9).rows()).toEqual(['...', '.xx']);
  const game = hall();
  for (let at = 0; at < 11; at++) makeProp(game, 'dominion_ball', 5 + at * 3, 1, 5, {});
  // With eleven balls already there, the dispenser must add none.
  dispensers(game, 1, [{ x: 20, z: 40 }]);
  expect(game.props.filter(({ type }) => type === 'dominion_ball').length).toBe(11);
  expect(() => game.spawnItem('cheese' as ItemType, 1, 1)).toThrow('resonant2: unknown item cheese');
  expect([0, 1, 3, 4.5, 6].map(titleAlpha)).toEqual([0, 1, 1, 1, 0]);
});

test('a locked door answers at once and once; the hint under it is read afterwards', () => {
  const hud = emptyHud();
  const [keys, torch, locked] = [
    ['Идти', 'Walk'],
    ['Фонарь', 'Torch'],
    ['Заперто', 'Locked'],
  ] as const;
  for (const text of [keys, torch]) tellHint(hud, { text, time: 6 });
  for (let press = 0; press < 3; press++) tellHint(hud, { text: locked, time: 3, isAnswer: true });
  // The answer jumps ahead of hints that were already waiting, and these keep their order.
  // Pressing three times leaves one entry, not three.
  expect(hud.hints.map(({ text }) => text)).toEqual([locked, keys, torch]);
});

// ── On the page ──

beforeEach(() => localStorage.clear());

test('a second window loses no slot, and a refused write leaves all as it was', () => {
  const data = hall().serialize();
  const record = (when: number) => ({ when, map: 'hall', chapter: 0, data });
  // Both stores exist before either writes, like two open windows. The second must therefore merge
  // with what is stored by then, not write back what it knew at the start.
  const [one, other] = [new SaveStore(), new SaveStore()];
  expect([one.write('1', record(1)), other.write('2', record(2))]).toEqual([true, true]);
  expect([Object.keys(one.records), one.newest?.time]).toEqual([['1', '2'], 2]);
  const before = localStorage.getItem(SAVE_KEY);
  // The methods of localStorage live on the prototype, so the refusal is placed there.
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  expect([one.write('1', record(3)), one.records['1']?.when, localStorage.getItem(SAVE_KEY) === before]).toEqual([
    false,
    1,
    true,
  ]);
  refuse.mockRestore();
  localStorage.setItem(SAVE_KEY, JSON.stringify({ auto: { of: 'another release' } }));
  // An entry of unfamiliar shape sits in the slot. Saving over that slot must succeed and still
  // keep the old content somewhere in the stored text.
  expect([one.save('auto', '', data), localStorage.getItem(SAVE_KEY)?.includes('another release')]).toEqual([
    true,
    true,
  ]);
  const windows = [new Progress(), new Progress()];
  for (const [at, progress] of windows.entries()) progress.reach(at + 1);
  expect([1, 2].map((chapter) => new Progress().hasReached(chapter))).toEqual([true, true]);
});

test('in its window one starts, saves, is told so, and comes back to the same place', async () => {
  const { game: ui, run, press, host, end } = openGame(UI);
  expect(ui.saveTo('1')).toBe(false);
  ui.startChapter(0);
  run(1);
  expect([ui.mode, ui.game?.mapId]).toEqual(['play', 'c01']);
  // A step away from the starting point tells a loaded place from a chapter that was merely begun
  // again.
  ui.game!.player.pos.x += 1;
  const { x } = ui.game!.player.pos;
  // The name contains markup on purpose: the list of records has to show it as text, which the
  // search for a bold element checks further down.
  expect([ui.saveTo('<b>1</b>'), ui.hud.notice?.text]).toEqual([true, ['Игра сохранена', 'Game saved']]);
  ui.saveTo('1');
  const { time } = ui.saves.newest!;
  ui.menuAction('save');
  press('Enter', 'Enter'); // One too many: an older record is asked about.
  expect(ui.saves.newest?.time).toBe(time);
  ui.panels.close();
  ui.menuAction('load');
  expect(ui.stage.element.querySelector('.resonant2-win-body b')).toBeNull();
  ui.menuAction('continue');
  run(1);
  // The game runs on for a second after loading, hence a tolerance instead of an exact place.
  expect(Math.abs(ui.game!.player.pos.x - x)).toBeLessThan(0.2);
  press('F5');
  ui.game!.player.hp = 41;
  press('F9');
  await Promise.resolve(); // The record is read, and then opened.
  run(1);
  // The quick save was made before health was set to 41, so full health proves that the record was
  // loaded.
  expect(ui.game!.player.hp).toBe(100);
  host.isActive = false;
  run(0.1);
  expect(ui.mode).toBe('paused');
  ui.game!.player.dead = true;
  expect(ui.saveTo('auto')).toBe(false);
  end();
});

test('whoever leaves between two chapters goes on with the next, and nothing of the old game is lost', () => {
  const first = openGame(UI);
  first.game.startChapter(0);
  first.run(1);
  giveWeapon(first.game.game!.player, 'rpg');
  // The chapter is ended by hand: the state says so and the event announces it. Both are set
  // before the short run that lets the interface notice, and the window closes right after.
  Object.assign(first.game.game!, { over: 'next' }).emit({ type: 'next' });
  first.run(0.03);
  first.end();

  // The second window shares nothing with the first but the storage, so the next chapter and the
  // rpg must come from there.
  const { game: ui, run, press, click, end } = openGame(UI);
  const isArmed = () => [ui.game?.mapId, ui.game?.player.weapons.rpg];
  click('Продолжить');
  run(1);
  expect(isArmed()).toEqual(['c02', true]);
  // Even at the mildest factor, 0.36, this is 324 points before armour, enough to kill.
  damagePlayer(ui.game!, 900, { type: 'bullet' });
  run(2);
  click('Главу сначала');
  run(1);
  expect(isArmed()).toEqual(['c02', true]);
  ui.bookmark.step(600);
  press('Escape');
  click('Новая игра');
  click('1. Вахта');
  run(1);
  // Starting anew takes over the automatic slot, so the unfinished second chapter must have been
  // moved to a spare one first.
  expect([...isArmed(), ui.saves.list.map(({ slot, name }) => `${slot} ${name}`)]).toEqual([
    'c01',
    undefined,
    ['spared1 c02', 'auto c01'],
  ]);
  end();
});
