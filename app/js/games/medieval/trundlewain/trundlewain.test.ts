/*
 * Tries the rules on small, arranged scenes, and the whole program by playing it. Most tests take
 * a new game from `newGame`, set people, goods or the clock by hand, and step the game or call one
 * rule directly. The games share one world, which is renewed for each of them, so a test should go
 * on only with the game it made last. The page is driven by clicks and keys, and a bot plays the
 * orders through to their endings. Many checks compare lists of offenders with an empty list, so
 * that a failure names them.
 */
import { expect, test, vi } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { profits } from '../../../testing/profits.ts';
import { unasked } from '../../../testing/unasked.ts';
import { Bot } from './bot/bot.ts';
import { settleWheel, store } from './front/controls.ts';
import { Guide } from './front/guide.ts';
import { UI } from './front/ui.ts';
import { reveal, spawnSpy } from './minds/spies.ts';
import { escort, launchCaravan, rob, wagonSkip } from './minds/wagons.ts';
import { HALF, NN } from './places/map.ts';
import { densify, World } from './places/world.ts';
import { give, has, take, usePotion } from './rules/bag.ts';
import { frustumPlanes, hash2, noise2, rng } from './rules/core.ts';
import { canTravel, dailies, passTime, wakeUp } from './rules/days.ts';
import { Game } from './rules/game.ts';
import { aggro, hostile, isOutcast } from './rules/hostility.ts';
import { ITEMS } from './rules/items.ts';
import { fullName, spawn } from './rules/people.ts';
import { swapWeapon } from './rules/player.ts';
import { isSavedGame, serialize } from './rules/saves.ts';
import { ik } from './rules/skeleton.ts';
import { xp } from './rules/skills.ts';
import { shoot, sightline, stepMissiles, turnTo } from './rules/strike.ts';
import { GARRISON, KINDS, SHOPS, STARTS } from './rules/tables.ts';
import { buy, buyPrice, fitPros, healCost, sell, sellPrice, shopBuys, tryHaggle } from './rules/trade.ts';
import { interactTarget } from './rules/use.ts';
import { damagePart } from './rules/wounds.ts';
import { SOUNDS } from './sound/recipes.ts';
import { breach, buyPardon, daysToForget, resolveArrest } from './story/discipline.ts';
import { GUESTS } from './story/guests.ts';
import { answersOf, greeting, MEETINGS } from './story/meetings.ts';
import { watchAway } from './story/order.ts';
import { accept, cur, goalText, list, marker, orders } from './story/quests.ts';
import { markGeom, shieldGeom, weaponGeom } from './view/gear.ts';
import { Mesh } from './view/mesh.ts';
import { TEXTURES } from './view/tex.ts';

/**
 * Built once for the whole file. `renew` in `newGame` is what keeps burned houses and emptied
 * chests of one test out of the next.
 */
const world = new World();
const newGame = (faction: 'elf' | 'emp' | 'evil' = 'emp') => {
  world.renew();
  const game = new Game({ faction, name: 'Проба', world, hardness: 1 });
  game.orders = orders;
  game.messages = [];
  return game;
};

/**
 * Time passes in pieces of at most 480 minutes: 3.1 days are 4464 minutes, nine full pieces and
 * one of 144. With 0 days the loop does nothing and only the single step at the end is made.
 */
const passDays = (game: Game, days: number) => {
  for (let part = 0; part < days * 3; part++) passTime(game, Math.min(480, days * 1440 - part * 480), true);
  game.step(1 / 20);
};

// ── The valley ──

test('a road of two points becomes four, closer together at its ends', () => {
  const road = densify([
    [0, 0],
    [10, 0],
  ]);
  // For a road of 10 m the points lie at 0, 2.96, 7.04 and 10, so the gaps are 2.96, 4.07 and
  // 2.96.
  const shares = [0, 8 / 27, 19 / 27, 1];
  road.forEach(([x, z], at) => {
    expect([x / 10, z]).toEqual([expect.closeTo(shares[at]!, 10), 0]);
  });
});

test('chance, noise and view are those that saved games rely on', () => {
  // The seed is taken as 32 bits, so 2 ** 32 + 5 is the same as 5, and 0 counts as 1. After that,
  // putting back a remembered state must repeat the very next number.
  expect([rng(0)(), rng(2 ** 32 + 5)()]).toEqual([rng(1)(), rng(5)()]);
  const chance = rng(7);
  chance();
  const { state } = chance;
  const next = chance();
  chance.setState(state);
  expect(chance()).toBe(next);
  // At whole coordinates the noise is the plain hash, with nothing blended in from the neighbours.
  expect(noise2(4, -3, 9)).toBe(hash2(4, -3, 9));
  const planes = frustumPlanes([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1]);
  expect(planes[0]).toEqual([1, 0, 0, 1]);
  // Adding 0 turns -0 into 0, which `toEqual` would otherwise tell apart.
  expect(planes[5]!.map((part) => part + 0)).toEqual([0, 0, -1, 1]);
});

test('one steps on a box of 0.6 m, and a chest of 0.7 is a wall', () => {
  const chest = world.containers.find(({ id }) => id === 'mill_chest')!;
  const { x, z, y } = chest;
  // From the foot of the chest its top is 0.7 up, too high for the usual step, so the floor is the
  // ground. A step of 0.8 reaches it. From 0.1 higher only 0.6 are left to climb, and that is just
  // allowed.
  expect(world.floorAt(x, z, y)).toBeCloseTo(world.height(x, z));
  expect(world.floorAt(x, z, y, 0.8)).toBeCloseTo(y + 0.7);
  expect(world.floorAt(x, z, y + 0.1)).toBeCloseTo(y + 0.7);
});

test('from the town’s gate one can walk to every place, chest, bed, post and giver', () => {
  world.renew();
  const cell = (x: number, z: number) => world.navCell(x, z);
  const { x, z } = world.spots.town_gate!;
  // A flood from the gate over the grid on which people find their ways. A cell is one number, so
  // its neighbours are 1 and `NN` away. It is marked when it is pushed, not when it is taken out,
  // so none is pushed twice.
  const reached = new Uint8Array(NN * NN);
  const open = [cell(x, z)];
  reached[open[0]!] = 1;
  while (open.length > 0) {
    const at = open.pop()!;
    for (const next of [at - 1, at + 1, at - NN, at + NN])
      if (reached[next] === 0 && world.blocked[next] === 0) {
        reached[next] = 1;
        open.push(next);
      }
  }
  // It is enough that some reached cell lies within `r` metres, tried in whole metres, because a
  // chest or a bed itself stands on blocked ground.
  const isNear = (px: number, pz: number, r: number) => {
    for (let dx = -r; dx <= r; dx++)
      for (let dz = -r; dz <= r; dz++)
        if (Math.hypot(dx, dz) <= r && Math.abs(px + dx) < HALF && reached[cell(px + dx, pz + dz)]) return true;
    return false;
  };
  // The landing in the oak, the stump and the lake's middle are reached by stairs, or only by eye.
  const above = ['oak_chest', 'stump_chest', 'crown', 'lake'];
  // The last number is how near one has to come: 6 m for a place, 2 for a spot or a chest, 3 for a
  // thing to be used. Uses have no id of their own here, so their index tells them apart when one
  // fails.
  const targets = [
    ...Object.entries(world.places).map(([id, at]) => [id, at, 6] as const),
    ...Object.entries(world.spots).map(([id, at]) => [id, at, 2] as const),
    ...world.containers.map((at) => [at.id, at, 2] as const),
    ...world.uses.map((at, index) => [`${at.kind} ${index}`, at, 3] as const),
  ];
  expect(
    targets
      .filter(([id, at, r]) => !above.includes(id) && !isNear(at.x, at.z, r))
      .map(([id, at]) => `${id} ${at.x.toFixed(0)} ${at.z.toFixed(0)}`),
  ).toEqual([]);
});

test('nothing is named that is not there', () => {
  // Every id that is sold, worn, carried, hidden or given as a reward. The rewards need a game of
  // each side, as `list` goes by the side of the game it is given.
  const items = [
    ...world.containers.flatMap((one) => one.items.map(([id]) => id)),
    ...Object.values(SHOPS).flatMap(({ stock }) => stock),
    ...Object.values(STARTS).flatMap((start) => start.items.map(([id]) => id)),
    ...Object.values(KINDS).flatMap(({ equip = {}, loot = [] }) => [
      ...Object.values(equip),
      ...loot.map(([id]) => id),
    ]),
    ...(['elf', 'emp', 'evil'] as const).flatMap((side) =>
      list(newGame(side)).flatMap(({ reward }) => (reward?.items ?? []).map(([id]) => id)),
    ),
  ];
  // An empty slot of the equipment is no mistake, so empty ids are passed over.
  expect(items.filter((id) => id && !ITEMS[id])).toEqual([]);
  expect(
    Object.values(GARRISON)
      .flat()
      .filter(({ kind, route }) => !KINDS[kind] || (route && !world.routes[route])),
  ).toEqual([]);
  // A post in a garrison is either the name of a spot or something else; only the names can be
  // looked up.
  const spots = Object.values(GARRISON).flatMap((defs) =>
    defs.flatMap(({ at = [] }) => at.filter((one) => typeof one === 'string')),
  );
  expect(spots.filter((id) => !world.spots[id as string])).toEqual([]);
  expect(Object.keys(SOUNDS).length).toBeGreaterThanOrEqual(60);
  // Every wall has its surface, and every weapon and shield its shape.
  expect([...new Set(world.parts.map(({ mat }) => mat))].filter((mat) => !TEXTURES[mat])).toEqual([]);
  const bare = ['fists', 'kick', 'teeth', 'horns', 'claws'];
  // The shape is built for real, and a mesh without a single index counts as missing. Fists, teeth
  // and the like are allowed to have none.
  const shapeless = Object.entries(ITEMS).filter(([id, { type }]) => {
    const mesh = new Mesh();
    if (type === 'weapon') weaponGeom(mesh, id, [0, 1, 0], [0, 1, 0], [1, 0, 0]);
    else if (type === 'shield') shieldGeom(mesh, [0, 1, 0], [0, 0, 1], [0, 1, 0], id);
    else return false;
    return mesh.ni === 0 && !bare.includes(id);
  });
  expect(shapeless).toEqual([]);
});

test('blood on the ground is drawn in quads, as all that moves: else nothing after it keeps its shape', () => {
  const mesh = new Mesh();
  markGeom(mesh, { x: 1, z: 2, r: 0.4, t: 0 }, () => 0);
  // A quad has four corners and is drawn as two triangles of three indices each, so the ratio must
  // be 1.5.
  expect(mesh.ni / mesh.nv).toBe(6 / 4);
});

test('every thing is to be had somewhere', () => {
  // The sources are read as plain text. The table of things itself is left out, since being listed
  // there does not mean that one can get a thing.
  const givers = import.meta.glob<string>(['./{minds,places,rules,story}/*.ts', '!./rules/items.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  expect(unasked(Object.keys(ITEMS), givers)).toEqual([]);
});

// ── On the road ──

test('whoever is met by the road, or sent for, has something to say to every answer, and only once', () => {
  for (const [id, { kind, start }] of Object.entries({ ...MEETINGS, ...GUESTS })) {
    // An answer changes the game, so each one is tried in a new one, with the same goods, the same
    // purse and the same person.
    const meet = () => {
      const g = newGame('elf');
      for (const thing of ['bread', 'nails', 'bandage', 'soap']) give(g, g.player, thing, 1, true);
      g.player.gold = 50;
      const a = spawn(g, typeof kind === 'string' ? kind : kind(g), g.player.x + 2, g.player.z, {
        tags: ['meet', `met_${id}`],
      });
      start?.(g, a);
      // Foes that come with the meeting are put down at once, so the talk is the one that follows
      // the fight.
      for (const foe of g.actors) if (foe.tags.has('meet_foe')) foe.dead = true;
      return { g, a };
    };
    const { g, a } = meet();
    const asks = answersOf(g, a).map(({ ask }) => ask);
    // More than one answer, and no two alike. The id stands in the list only so that a failure
    // says who it was.
    expect([id, asks.length > 1, new Set(asks).size]).toEqual([id, true, asks.length]);
    for (const chosen of asks) {
      const again = meet();
      const before = greeting(again.g, again.a);
      answersOf(again.g, again.a).find(({ ask }) => ask === chosen)!.act!();
      const isOver = answersOf(again.g, again.a).length === 0;
      // Both must go together: either no answers are left and he greets with other words, or the
      // talk goes on and the greeting stays as it was.
      expect([id, chosen, greeting(again.g, again.a) !== before]).toEqual([id, chosen, isOver]);
      // A second and a half, so that what an answer sets going has time to happen before the bag
      // is looked at.
      for (let step = 0; step < 30; step++) again.g.step(1 / 20);
      expect(again.g.player.inv.filter(({ id: thing }) => !ITEMS[thing])).toEqual([]);
    }
  }
});

test('whoever is saved from robbers does not take their side', () => {
  const g = newGame('elf');
  const a = spawn(g, 'peasantwoman', g.player.x + 4, g.player.z, { tags: ['meet', 'met_rescue'] });
  MEETINGS.rescue!.start!(g, a);
  g.refresh();
  // The hero picks a quarrel with each robber. The woman stands by, and must not become his enemy
  // through it.
  for (const foe of g.actors.filter(({ tags }) => tags.has('meet_foe'))) aggro(g, g.player, foe);
  expect(hostile(g, a, g.player)).toBe(false);
});

test('on a long way one meets somebody, who is gone once he is far behind', () => {
  const g = newGame('emp');
  const road = world.roadPaths.palace!.dense;
  const [x, z] = road[Math.floor(road.length / 2)]!;
  Object.assign(g.player, { x, z, yaw: 0.1 });
  g.time = 600;
  g.player.anim.speed = 4;
  g.tick = 20;
  // Called directly, without a step of the game, so nobody walks in between. Meetings are handled
  // before the order is looked at, so it does not matter that none has been accepted.
  orders.update(g, 0.05);
  const [one] = g.actors.filter((a) => a.tags.has('meet'));
  // Whoever comes must appear at a distance, not out of thin air beside the hero. Then the hero is
  // moved far off, and a single update has to remove him.
  expect(Math.hypot(one!.x - x, one!.z - z)).toBeGreaterThan(60);
  Object.assign(g.player, { x: -380, z: 40 });
  orders.update(g, 0.05);
  expect(g.actors.some((a) => a.tags.has('meet'))).toBe(false);
});

test('neighbours do not shout the same at the same moment, nor greet with the same words', () => {
  const g = newGame('evil');
  const { x, z } = world.spots.fort_yard!;
  const all = Array.from({ length: 12 }, (_, at) => spawn(g, 'blackguard', x + at, z));
  for (const a of all) g.cry(a, 'evil');
  // Whoever kept silent adds nothing to the list. More than five of the twelve must have cried, or
  // the check for different words would prove little.
  const cries = all.flatMap(({ cry }) => cry?.text ?? []);
  expect([cries.length > 5, new Set(cries).size]).toEqual([true, cries.length]);
  const hello = ['а', 'б', 'в'];
  expect(new Set([0, 1, 2].map(() => g.unheard(hello))).size).toBe(3);
});

test('the first one by the road wants to be saved, the second one wants an answer', () => {
  const g = newGame('evil');
  const road = world.roadPaths.palace!.dense;
  const [x, z] = road[Math.floor(road.length / 2)]!;
  const met = ['rescue', 'toll'].map(() => {
    // The first one is taken away and the clock moved on by 400, so that the second round starts
    // from an empty road.
    g.actors = g.actors.filter((a) => a.player);
    Object.assign(g.player, { x, z, yaw: 0.1 });
    g.player.anim.speed = 4;
    Object.assign(g, { tick: 20, time: g.time + 400 });
    orders.update(g, 0.05);
    const one = g.actors.find((a) => a.tags.has('meet'))!;
    const id = [...one.tags].find((tag) => tag.startsWith('met_'))!;
    // Entered by hand, in place of a talk, so that the second round knows the first one as met.
    g.stats[id] = 1;
    return id;
  });
  expect(met).toEqual(['met_rescue', 'met_toll']);
});

test('the diamond stays with one village until it has paid, and its man stands still for whoever looks at him', () => {
  const g = newGame('evil');
  // The second order is set without `accept`, so the notes are empty. It is `marker` that chooses
  // the village and writes the payer into them, which is why he can be looked up below.
  Object.assign(g.quest, { step: 1, state: 'active', d: {} });
  // Each pair of steps cancels out, so the hero stands 60 and then 200 off and comes back each
  // time. A choice made afresh by distance could change on the way.
  const labels = [0, 60, -60, 200, -200].map((away) => {
    g.player.x += away;
    return marker(g)!.label;
  });
  expect(new Set(labels).size).toBe(1);
  const a = g.byId.get(g.quest.d.payer)!;
  // He is on his way to a point 30 m off when the hero stands 3 m from him and looks at him. In
  // the two seconds that follow he may move less than half a metre.
  Object.assign(a.ai, { mode: 'wander', dest: [a.x + 30, a.z], t: 0 });
  Object.assign(g.player, { x: a.x, z: a.z + 3, y: a.y, yaw: 0 });
  const from = { x: a.x, z: a.z };
  for (let step = 0; step < 60; step++) g.step(1 / 30);
  expect(Math.hypot(a.x - from.x, a.z - from.z)).toBeLessThan(0.5);
});

test('whoever follows the diamond comes out by gates and doors, and into no wall', () => {
  const { fort_yard: yard } = world.spots;
  const { smoke } = world.places;
  const walks = [
    { side: 'evil', from: yard!, to: { ...smoke!, label: 'Дымки' }, near: 13 },
    // Out of the palace's hall, and round the corner to the armourer behind his counter.
    { side: 'emp', from: { x: 8, z: -444 }, to: { x: 7, z: -412, label: 'Груздь' }, near: 3 },
    { side: 'emp', from: { x: 25.8, z: -420.2 }, to: { x: 32.9, z: -424, label: 'Оружейник' }, near: 3 },
  ] as const;
  const rest = { right: 0, pitch: 0, runs: false, jump: false, attack: false, block: false, kick: false };
  for (const { side, from, to, near } of walks) {
    const g = newGame(side);
    const guide = new Guide();
    const { player } = g;
    // Everybody else is taken out, so nobody can stand in the way and only walls, gates and doors
    // are tried.
    g.actors = [player];
    Object.assign(player, { x: from.x, z: from.z, y: world.groundAt(from.x, from.z) });
    const left = () => Math.hypot(to.x - player.x, to.z - player.z);
    // Thirty steps a second, for ten seconds and half a second more for each metre. For the 32 m
    // out of the palace's hall that is 26 seconds, or about 780 steps.
    const most = 30 * (10 + left() / 2);
    // The direction is asked for again at every step, and the hero simply walks ahead; no key but
    // that one is held.
    for (let step = 0; step < most && left() > near; step++)
      g.step(1 / 30, { ...rest, ahead: 1, yaw: turnTo(player, guide.lead(g, to)) });
    // The position is compared with itself. It can't fail, but it shows where he got stuck when
    // the last part does.
    expect([to.label, player.x, player.z, left() <= near]).toEqual([to.label, player.x, player.z, true]);
  }
});

test('[E] offers what one was sent to, and nobody behind one’s back', () => {
  const g = newGame('evil');
  const { x, z } = world.spots.wartable!;
  const table = world.uses.find(({ kind }) => kind === 'wartable')!;
  // The way from the spot to the table, shortened. Taken away from the spot it gives a point at
  // the hero's back, added to it one before his face.
  const [ahead, on] = [(table.x - x) / 1.6, (table.z - z) / 1.6];
  g.actors = [g.player];
  Object.assign(g.player, { x, z, y: world.groundAt(x, z), yaw: turnTo({ x, z }, table) });
  const behind = spawn(g, 'herald', x - ahead, z - on);
  g.refresh();
  expect(interactTarget(g, g.player)?.obj).toBe(table);
  behind.dead = true;
  const beside = spawn(g, 'herald', x + ahead, z + on);
  g.refresh();
  expect(interactTarget(g, g.player)?.obj).toBe(beside);
  // The herald is still there and was chosen a moment ago; given the marker, the table is chosen
  // instead.
  expect(interactTarget(g, g.player, marker(g))?.kind).toBe('use');
  expect(fullName({ name: 'Федя', title: 'Слышал от Жоры' })).toBe('Федя, слышал от Жоры');
});

test.each([-30, -34, -55])('whoever is an outcast at %i comes home on the day that he is told', (rep) => {
  const g = newGame('elf');
  g.rep.elf = rep;
  const days = daysToForget(g);
  const isOut = Array.from({ length: days }, (_, night) => {
    // The last day is set to the one before and the clock to one minute past midnight, so
    // `dailies` has exactly one night to work off in each round.
    g.lastDay = 5 + night;
    g.time = (6 + night) * 1440 + 1;
    dailies(g);
    return isOutcast(g);
  });
  // The number of days told must be exact: an outcast after every night but the last.
  expect(isOut).toEqual([...Array.from({ length: days - 1 }, () => true), false]);
});

// ── Who fights whom ──

test('nobody is an enemy of a hidden spy, nor a wolf of a cow', () => {
  const g = newGame('evil');
  const [spy, guard, wolf, other, cow] = ['spy', 'guard', 'wolf', 'oldwolf', 'cow'].map((kind) =>
    spawn(g, kind, 300, 0),
  ) as [never, never, never, never, never];
  expect([hostile(g, spy, guard), hostile(g, wolf, other), hostile(g, wolf, cow), hostile(g, wolf, guard)]).toEqual([
    false,
    false,
    false,
    true,
  ]);
  reveal(g, spy, undefined);
  // The same two people as above. What changes is only that the spy is unmasked, which also takes
  // the covering from his head.
  expect([hostile(g, spy, guard), (spy as { equip: { head: string | null } }).equip.head]).toEqual([true, null]);
});

test('wolves keep one from travelling, seen or not; blood does, too', () => {
  const g = newGame();
  expect(canTravel(g)).toBe('ok');
  spawn(g, 'wolf', g.player.x + 20, g.player.z);
  g.refresh();
  expect(canTravel(g)).toBe('enemies');
  g.player.bleed = 0.1;
  // The wolf is still near, so this also fixes the order of reasons: bleeding is named first.
  expect(canTravel(g)).toBe('bleed');
});

test('three at once leave the hero time to answer', () => {
  const g = newGame('elf');
  const { player } = g;
  Object.assign(player, { x: -215, z: 72, y: world.groundAt(-215, 72) });
  // Three fighters of different sides in a row, 4 m from the hero and 2 m apart.
  const three = ['veteran', 'blackguard', 'recruit'].map((kind, at) => spawn(g, kind, -211, 70 + at * 2));
  const begun: number[] = [];
  for (let step = 0; step < 600; step++) {
    // He is healed before every step, otherwise he might fall and the blows would end before there
    // are enough to measure.
    player.hp = player.maxHp;
    player.bleed = 0;
    const before = three.map(({ atk }) => atk);
    g.step(1 / 30);
    // A new blow is a new object in `atk`, so it is compared by identity; a blow that is still
    // going on is not counted again. Only those aimed at the hero matter.
    for (const [at, { atk, ai }] of three.entries())
      if (atk && atk !== before[at] && ai.target === player.id) begun.push(g.time);
  }
  // The time between one blow and the next, whoever strikes, so two people who begin together
  // would show up as a pause of 0.
  const pauses = begun.slice(1).map((time, at) => time - begun[at]!);
  expect(begun.length).toBeGreaterThan(4);
  expect(Math.min(...pauses)).toBeGreaterThan(1.9);
});

// ── Days and bags ──

test('the escorted wagon waits for whoever sleeps, and the wheel passes over a bow that one does not have', () => {
  const g = newGame();
  const wagon = launchCaravan(g, 'supply', { tag: 'q_escort' });
  const { x, z } = wagon;
  // Eight hours pass at once. A wagon on its way would be moved along for such a time, but this
  // one carries the escort's tag.
  passTime(g, 480, true);
  expect([wagon.x, wagon.z]).toEqual([x, z]);
  const { player } = g;
  const held = [0, 1, 2].map(() => {
    swapWeapon(g, player);
    return `${player.slot} ${player.drawn}`;
  });
  // After each of three turns of the wheel the same weapon must be in hand, and drawn.
  expect(new Set(held)).toEqual(new Set(['melee true']));
});

test('from behind a wagon one calls its driver, and does not put a hand into the load', () => {
  const g = newGame();
  const wagon = launchCaravan(g, 'supply', { tag: 'q_escort' });
  g.step(1 / 30);
  const { x, z, yaw } = wagon;
  // At yaw 0 one looks towards smaller z, so minus sine and plus cosine lead 2.5 m backwards. The
  // hero turns the same way as the wagon and so has it before him.
  Object.assign(g.player, { x: x - Math.sin(yaw) * 2.5, z: z + Math.cos(yaw) * 2.5, y: world.groundAt(x, z), yaw });
  // Fallen guards can't be spoken to, which leaves the choice between the driver and the load.
  for (const id of wagon.guards) g.byId.get(id)!.dead = true;
  g.refresh();
  expect(interactTarget(g, g.player)?.obj).toBe(g.byId.get(wagon.driver!));
});

test('a new day brings tribute once, and raises ruins after two whole days', () => {
  const g = newGame('evil');
  const { gold } = g.player;
  const house = world.burn.elf_1!;
  Object.assign(house, { state: 'ruin', t: 2 * 1440 + 600 });
  const goldAt = (day: number) => {
    g.time = day * 1440 + 1;
    dailies(g);
    return [g.player.gold - gold, house.state];
  };
  // Without a last day there is nothing to count from, so the first call pays nothing. Going from
  // day 2 to day 4 pays 40 once, not for each day passed, and the second call on day 4 adds
  // nothing. The house fell on day 2 at ten in the morning: at the start of day 4 that is one day
  // and 14 hours ago, at the start of day 5 two days and 14 hours, and then it stands again.
  g.lastDay = undefined;
  expect([2, 4, 4, 5].map(goldAt)).toEqual([
    [0, 'ruin'],
    [40, 'ruin'],
    [40, 'ruin'],
    [80, 'ok'],
  ]);
});

test('what is used up leaves the hand, and what is not there changes nothing', () => {
  const g = newGame();
  const { player } = g;
  player.inv = [];
  give(g, player, 'arrows', 2);
  // Three are asked for and two are there: the answer is no, and the two stay where they are.
  expect([take(player, 'arrows', 3), player.inv]).toEqual([false, [{ id: 'arrows', n: 2 }]]);
  give(g, player, 'torch');
  player.torch = true;
  expect([take(player, 'torch'), player.torch]).toEqual([true, false]);
  give(g, player, 'herbs');
  expect([usePotion(g, player), usePotion(g, player), player.inv.some(({ id }) => id === 'herbs')]).toEqual([
    true,
    false,
    true,
  ]);
  player.skills.melee = 0;
  player.skillXp.melee = 7.5;
  // 7.5 and 2.5 make 10. The first level costs 8 of them, and the remaining 2 count towards the
  // next.
  xp(g, player, 'melee', 2.5);
  expect([player.skills.melee, player.skillXp.melee]).toEqual([1, 2]);
});

// ── Trade ──

test('prices are those of the counter', () => {
  const g = newGame('elf');
  g.rep.folk = 0;
  Object.assign(g.player, { hp: 70, bleed: 1, gold: 0 });
  g.player.limbs.armL.state = g.player.limbs.legR.state = 'broken';
  // The list is worked out from top to bottom. The last line tries to buy without a coin, and the
  // answer names what is wanting.
  expect([
    buyPrice(g, 'market', 'candles'),
    healCost(g, 'healer'),
    healCost(g, 'elfhealer'),
    buy(g, 'market', 'bread'),
  ]).toEqual([6, 98, 0, 'gold']);
  expect([shopBuys('market', 'letter'), shopBuys('armoury', 'hook'), shopBuys('forge', 'hook')]).toEqual([
    false,
    false,
    true,
  ]);
  const first = tryHaggle(g, 'market');
  const { state } = g.R;
  // The second attempt gives the first answer again and draws no new number, so one can't go on
  // haggling until it succeeds.
  expect([tryHaggle(g, 'market'), g.R.state]).toEqual([first, state]);
  g.player.inv = [{ id: 'arrows', n: 25 }];
  // Arrows are sold by tens, so of 25 there are 15 left.
  expect([sell(g, 'market', 'arrows'), g.player.inv[0]!.n]).toEqual(['ok', 15]);
});

test.each(['elf', 'emp', 'evil'] as const)('no round of trade earns %s anything, however well he haggles', (side) => {
  const g = newGame(side);
  // Everything that moves a price is set in the hero's favour: full skill, full standing with all
  // four sides, a cut of a quarter, and every keeper merry and already talked round. If nothing
  // can be earned here, milder terms are no better.
  Object.assign(g.player.skills, { trade: 100 });
  for (const fac of ['elf', 'emp', 'evil', 'folk'] as const) g.rep[fac] = 100;
  g.haggleCut = 0.25;
  for (const shop of Object.keys(SHOPS)) {
    g.haggle[shop] = 'ok';
    g.shopMood[shop] = 'merry';
  }
  // Each purchase and each sale becomes an exchange of one pile for another, across all shops, so
  // that a thing bought in one and sold in the next is found too. One price buys ten arrows.
  const deals = Object.entries(SHOPS).flatMap(([shop, { stock }]) => [
    ...stock.map((id) => ({
      name: `buy ${id} at ${shop}`,
      give: { gold: buyPrice(g, shop, id) },
      get: { [id]: id === 'arrows' ? 10 : 1 },
    })),
    ...Object.keys(ITEMS)
      .filter((id) => shopBuys(shop, id) && sellPrice(g, shop, id) > 0)
      .map((id) => ({ name: `sell ${id} at ${shop}`, give: { [id]: 1 }, get: { gold: sellPrice(g, shop, id) } })),
  ]);
  expect(profits(deals, 'gold')).toEqual([]);
});

// ── Wagons, spies, reprimands ──

test('guards walk in pairs, the first ahead; a robbed wagon goes nowhere', () => {
  const g = newGame();
  const w = launchCaravan(g, 'supply', { guards: 3 });
  Object.assign(w, { x: 200, z: -100, yaw: 0 });
  const places = w.guards.map((id) => {
    const a = g.byId.get(id)!;
    Object.assign(a, { x: 200, z: -100 });
    escort(g, a, w);
    // Rounded to a tenth, because sums of fractions would not match exactly. At yaw 0 smaller z is
    // ahead, so the first pair walks 1 m before the wagon's middle, and the third guard on the
    // left, 1.4 m behind it.
    return [Math.round((a.ai.goal![0] - 200) * 10) / 10, Math.round((a.ai.goal![1] + 100) * 10) / 10];
  });
  expect(places).toEqual([
    [-2.2, -1],
    [2.2, -1],
    [-2.2, 1.4],
  ]);
  rob(g, w);
  const { x, z } = w;
  wagonSkip(g, w, 30);
  expect([w.x, w.z]).toEqual([x, z]);
});

test('seventy seconds away from the escort cost two reprimands, twenty-nine none', () => {
  const g = newGame();
  const away = (seconds: number) => {
    for (let second = 0; second < seconds; second++) watchAway(g, g.quest, true, { dt: 1, limit: 30, kind: 'escort' });
    // One second back at the wagon sets the count to 0, so the 29 seconds are not added to the 70
    // that follow.
    watchAway(g, g.quest, false, { dt: 1, limit: 30, kind: 'escort' });
    return g.reprimands;
  };
  // The limit must be passed, not just reached: the 31st second brings the first reprimand and
  // starts the count again, the 62nd the second, and 8 seconds are left over. The 29 never get
  // that far.
  expect([away(29), away(70)]).toEqual([0, 2]);
  // The third reprimand is the one that brings the arrest, and there must be only one such
  // happening.
  breach(g, 'folk');
  expect(g.events.filter(({ type }) => type === 'arrest')).toHaveLength(1);
  g.player.gold = 149;
  // With 149 the fine can't be paid, and the three reprimands stay. The cell wipes them out.
  expect([resolveArrest(g, 'fine'), g.reprimands, resolveArrest(g, 'cell'), g.reprimands]).toEqual([
    'gold',
    3,
    'ok',
    0,
  ]);
  resolveArrest(g, 'fight');
  breach(g, 'rob');
  // For an outlaw a breach no longer adds to the reprimands.
  expect([g.flags.outlaw, g.reprimands]).toEqual([true, 0]);
});

test.each<[string, (g: Game) => void]>([
  [
    'the crier’s pardon',
    (g) => {
      g.player.gold = 100;
      buyPardon(g);
    },
  ],
  ['three quiet days', (g) => passDays(g, 3.1)],
  ['a fall, and a day in the cold room', (g) => void wakeUp(g)],
])('an outlaw comes home again by %s', (_, pay) => {
  const g = newGame();
  g.reprimands = 3;
  resolveArrest(g, 'fight');
  const chief = g.actors.find(({ kind }) => kind === 'commander')!;
  aggro(g, g.player, chief);
  // No time passes; the single step is made so that the game takes in the quarrel before it is
  // asked about.
  passDays(g, 0);
  expect([hostile(g, chief, g.player), marker(g)?.label, goalText(g)]).toEqual([
    true,
    'Глашатай: прощение',
    expect.stringContaining('глашатай в Развилках'),
  ]);
  pay(g);
  // Peace must return everywhere at once: the chief is no enemy, nothing is held against the hero,
  // and the marker leads to the chief again instead of the crier.
  expect([hostile(g, chief, g.player), g.reprimands, marker(g)?.label]).toEqual([false, 0, chief.name]);
});

test('a better arm takes the place of the hook, which goes into the bag', () => {
  const g = newGame();
  const { player } = g;
  player.limbs.armL.state = 'lost';
  for (const id of ['hook', 'ironarm']) give(g, player, id, 1, true);
  // The calls run in this order: the hook is fitted to the lost arm first, and the iron arm then
  // pushes it back into the bag.
  expect([fitPros(g, 'hook'), fitPros(g, 'ironarm'), player.pros.armL, has(player, 'hook')]).toEqual([
    true,
    true,
    'ironarm',
    true,
  ]);
});

test('a fallen voivode has a successor by next morning', () => {
  const g = newGame();
  const chief = g.actors.find(({ kind }) => kind === 'commander')!;
  chief.dead = true;
  g.lastDay = 0;
  // One minute into the next day, with the last day set to 0, so `dailies` sees a morning that it
  // has not yet dealt with.
  g.time = 1441;
  dailies(g);
  expect(g.actors.filter((a) => a.tags.has('giver')).map(({ title }) => title)).toEqual(['Воевода поневоле']);
  expect(spawnSpy(g, 'palace').disguised).toBe(true);
});

test('an arrow hits what stands in the middle of the picture', () => {
  const g = newGame('elf');
  const { player: p } = g;
  Object.assign(p, { x: 40, z: -20, y: world.height(40, -20), yaw: 0, slot: 'ranged' });
  const hits = [8, 20, 38].map((away) => {
    const target = spawn(g, 'cow', 40, -20 - away);
    // Turned by a quarter, the cow shows its side to the archer.
    Object.assign(target, { x: 40, yaw: 1.57 });
    g.refresh();
    // What the picture's middle shows is seen from over his right shoulder.
    p.yaw = Math.atan2(-sightline.aside, away);
    // One looks from a point beside and above the archer, so both angles are corrected by that
    // offset. The nearer the target, the larger the correction, which is why 8, 20 and 38 m are
    // tried.
    p.pitch = Math.atan2(target.y + 0.95 - p.y - sightline.up, away);
    shoot(g, p);
    for (let step = 0; step < 40; step++) stepMissiles(g, 1 / 30);
    const isHit = target.hp < target.maxHp;
    target.dead = true;
    return isHit;
  });
  expect(hits).toEqual([true, true, true]);
});

test('an arm that reaches too far is straight', () => {
  const out: number[] = [];
  // Two bones of 1 are asked to reach 10. The hand ends at 1.998, a little short of the full 2,
  // and the elbow lies halfway at 0.999. The first three numbers are the elbow, the next three the
  // hand.
  ik({ from: [0, 0, 0], to: [10, 0, 0], l1: 1, l2: 1, pole: [0, 1, 0] }, out, 0);
  expect(out[3]).toBeCloseTo(1.998);
  expect(out[0]).toBeCloseTo(0.999);
});

// ── On a page ──

test('from the title one comes into the valley, talks, looks into the bag, and leaves no trace', async () => {
  const { game: ui, root, run, press, type, click, end } = openGame(UI, { width: 320, height: 240 });
  click('Новая игра');
  click('Дворцовая стража');
  type('<b>Я</b>');
  press('Enter');
  // Getting ready takes both time on the page and promises that have to settle, so each turn runs
  // a little and then gives way. After 40 turns it goes on regardless, and the next click would
  // fail.
  for (let turn = 0; turn < 40 && ui.state !== 'play'; turn++) {
    run(0.1);
    await null;
  }
  click('Ясно');
  const { player } = ui.game!;
  const { x, z } = player;
  const focused = document.activeElement!;
  // Sent from whatever has the focus after the click, as a real key would be, so that a button
  // left in focus can't keep the hero from walking.
  focused.dispatchEvent(new KeyboardEvent('keydown', { code: 'KeyW', bubbles: true }));
  run(0.8);
  focused.dispatchEvent(new KeyboardEvent('keyup', { code: 'KeyW', bubbles: true }));
  expect(Math.hypot(player.x - x, player.z - z)).toBeGreaterThan(1.5);
  press('KeyI');
  // The name was typed with tags in it. It must appear letter for letter, and no element may have
  // been made of it.
  expect([root.textContent, root.querySelector('b b')]).toEqual([expect.stringContaining('<b>Я</b>'), null]);
  press('Escape');
  const chief = ui.game!.actors.find(({ kind }) => kind === 'commander')!;
  ui.S.talk.with(chief);
  click('Какой приказ? «Правый сапог короля»');
  expect([ui.game!.quest.state, root.textContent]).toEqual(['active', expect.stringContaining('Пропал сапог')]);
  press('Escape');
  const trader = ui.game!.actors.find(({ kind }) => kind === 'trader')!;
  ui.S.talk.with(trader);
  click('Показывайте товар!');
  click('Назад');
  expect(root.textContent).toContain(trader.name);
  press('Escape', 'Escape');
  expect(root.textContent).toContain('Привал');
  press('Escape');
  ui.game!.emit('ending', { fac: 'emp' });
  run(0.2);
  expect(root.textContent).toContain('КОНЕЦ! УРА!');
  click('Ясно');
  run(0.1);
  expect(ui.panels.isOpen).toBe(false);
  end();
});

test('keys that were chosen before the wheel changed weapons leave it free for that', () => {
  // A choice of keys that knows nothing of `swap`. Both turns of the wheel must move there, the
  // other keys stay, and an action that never used the wheel is untouched.
  const kept = { melee: ['KeyX', 'WheelUp'], ranged: ['Digit2', 'WheelDown'], jump: ['Space'] };
  localStorage.setItem(store, JSON.stringify({ keys: kept }));
  settleWheel();
  expect(JSON.parse(localStorage.getItem(store)!).keys).toEqual({
    melee: ['KeyX'],
    ranged: ['Digit2'],
    jump: ['Space'],
    swap: ['WheelUp', 'WheelDown'],
  });
  // The storage outlives the test, and the pages opened later would read these keys.
  localStorage.removeItem(store);
});

// ── Whole games ──

test('what cannot be a saved game is refused', () => {
  // Through JSON and back, so that it is the plain data which a stored game would be. Each of the
  // broken ones below differs from it in one point.
  const saved = JSON.parse(JSON.stringify(serialize(newGame())));
  expect([
    isSavedGame(saved),
    isSavedGame({ ...saved, actors: [{ kind: '<b>' }] }),
    isSavedGame({ ...saved, pf: 'x' }),
    isSavedGame(null),
  ]).toEqual([true, false, false, false]);
});

test.each(['elf', 'emp', 'evil'] as const)(
  'the first wolf of %s is left to the hero, though he sleeps for three days before and after the fight',
  (side) => {
    const g = newGame(side);
    accept(g);
    const wolf = g.actors.find((a) => a.tags.has('q_wolf'))!;
    // A minute of play at twenty steps a second, then three days at once, because people near the
    // hero and time that is skipped are handled by different code.
    const sleep = () => {
      for (let second = 0; second < 60; second++) for (let step = 0; step < 20; step++) g.step(1 / 20);
      passDays(g, 3);
    };
    sleep();
    expect([wolf.dead, wolf.hp]).toEqual([false, wolf.maxHp]);
    damagePart(g, wolf, g.player, 'torso', true, 99);
    const home = { ...g.world.spots.town_square! };
    // The hero leaves the body alone in another place. It has to last through three more days,
    // since the wolf carries the thing that the order is about.
    Object.assign(g.player, { x: home.x, z: home.z });
    sleep();
    expect([wolf.dead, g.actors.includes(wolf)]).toEqual([true, true]);
    const bot = new Bot(g);
    // At most 9000 steps, or seven and a half minutes of play, to search the body, report and be
    // offered the second order.
    for (let step = 0; step < 9000 && g.quest.step === 0; step++) {
      bot.step(1 / 20);
      if (step % 60 === 0) bot.hurry();
    }
    expect([g.quest.step, g.quest.state]).toEqual([1, 'offer']);
  },
);

test.each(['elf', 'emp', 'evil'] as const)(
  'the eight orders of %s lead to an ending, though the player leaves and comes back at any moment',
  async (side) => {
    const { game: ui, run } = openGame(UI, { width: 160, height: 120 });
    vi.setSystemTime(98); // The seed of a new game.
    // Leaving and coming back makes a new game object, so waiting means waiting until `ui.game` is
    // another one than before.
    const arrival = async () => {
      const before = ui.game;
      for (let turn = 0; turn < 40 && ui.game === before; turn++) {
        if (ui.state !== 'play') run(0.1);
        await null;
      }
      return ui.game!;
    };
    ui.newGame(side, 'Проба');
    let game = await arrival();
    let bot = new Bot(game);
    let last = '';
    let since = 0;
    let leaves = 0;
    const chance = rng(98);
    const heard = new Set<string>();
    for (let step = 0; game.quest.state !== 'finished'; step++) {
      bot.step(1 / 20);
      if (step % 60 === 0) bot.hurry();
      ui.bookmark.step(1 / 20);
      // The happenings are taken out as they are read; otherwise they would be counted again at
      // the next step.
      for (const { type, d } of game.events.splice(0)) {
        if (type === 'sfx') heard.add(d.s);
        if (type === 'quest') ui.bookmark.keep();
      }
      const now = `${game.quest.step} ${game.quest.state}`;
      if (now !== last) since = step;
      last = now;
      // 25 minutes of play without a change of step or state. The message tells where it stopped,
      // instead of leaving the test to run on for ever.
      if (step - since > 30_000)
        throw new Error(`Stuck at ${cur(game)?.title}: ${JSON.stringify([game.quest, game.player.x, game.player.z])}`);
      if (step < leaves) continue;
      // The next break comes after 500 to 3500 steps, that is 25 to 175 seconds. The numbers come
      // from a fixed seed, so a failure can be repeated.
      leaves = step + 500 + chance() * 3000;
      // He may lie dead just now: then he goes on from where he still stood.
      ui.bookmark.keep();
      ui.bookmark.goOn();
      game = await arrival();
      // The old bot still holds the game that was left, so the new game needs a new one.
      bot = new Bot(game);
    }
    expect([game.quest.step, game.quest.ended]).toEqual([8, side]);
    // Whoever was at a concert, at lunch or at a fire is on guard again.
    expect(game.actors.filter((a) => a.garrison && a.arrested && !a.dead).map(({ name }) => name)).toEqual([]);
    expect([...heard].filter((name) => !SOUNDS[name])).toEqual([]);
  },
);

test('the same seed and the same deeds lead to the same end', () => {
  const play = () => {
    const game = newGame('elf');
    const bot = new Bot(game);
    // A little over two minutes of play by the bot. Both runs are compared as saved text, so any
    // chance taken from outside the game's own seed would show as a difference.
    for (let step = 0; step < 2500; step++) bot.step(1 / 20);
    return JSON.stringify(serialize(game));
  };
  expect(play()).toBe(play());
});
