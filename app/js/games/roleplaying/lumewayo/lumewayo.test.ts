/*
 * Checks the game's rules, land, tables and player-side helpers without a page. Most tests build a
 * World of their own, set heroes and foes where they want them by writing to their fields, send
 * commands through world.apply and let time pass with world.step, then read the state and the last
 * events. The long ones at the top let a Player walk through the errands instead. Worlds, sheets
 * and stores are made anew in each test, so the tests do not depend on their order.
 */
import { expect, test } from 'vitest';
import { Dice } from '#lib/dice.ts';
import { abilitySigns } from './front/ability-signs.ts';
import { compareLines } from './front/hud.ts';
import { keyOf, loadHeroUi, placeOnBar, rebind } from './front/keys.ts';
import { type Lead, leadTo, leadUp } from './front/lead.ts';
import { rayBoxes } from './front/pick.ts';
import { HeroStore, type Store, safeStorage } from './front/storage.ts';
import { isCovered } from './land/plan.ts';
import { Player } from './player.ts';
import { addAura, stat } from './rules/auras.ts';
import { bagAdd } from './rules/bag.ts';
import { DT, flat, MOVE, sec } from './rules/base.ts';
import { compGear } from './rules/companion-sheet.ts';
import { addFoe, evade } from './rules/foe-minds.ts';
import { damage, heal, taunt, trouble } from './rules/harm.ts';
import { Nav } from './rules/nav.ts';
import type { Box, Command } from './rules/records.ts';
import { enterZone, restOffline, safeSpot } from './rules/session.ts';
import { inPrep } from './rules/shapes.ts';
import { newSheet, normSheet, xpNeed } from './rules/sheet.ts';
import { los } from './rules/sight.ts';
import { World } from './rules/world.ts';
import { ABILITIES } from './tables/abilities.ts';
import { COMPANIONS } from './tables/companions.ts';
import { FOES } from './tables/foes.ts';
import { ITEMS } from './tables/items.ts';
import { LOOK, PATH_IDS, RACE_IDS } from './tables/paths.ts';
import { isPerson, npcSpec } from './tables/people.ts';
import { QUESTS } from './tables/quests.ts';
import { ZONES } from './tables/zones.ts';
import { standBehind } from './view/eye.ts';
import { blendPose, heroParts } from './view/models.ts';
import { MODEL_IDS } from './view/stand.ts';

/**
 * An empty world unless asked otherwise: options are spread last, so a test may still pass foes:
 * true. Foes that a fight needs are put in with addFoe.
 */
const room = (options: ConstructorParameters<typeof World>[0] = {}) => new World({ foes: false, ...options });
const memory = (most = Infinity): Store & { map: Map<string, string> } => {
  const map = new Map<string, string>();
  return {
    map,
    // Web Storage answers null for a missing key; ?? keeps an empty text as it is.
    getItem: (key) => map.get(key) ?? null,
    setItem: (key, value) => {
      // The sum starts with the new text and adds every text already held, the old one under the
      // same key included, while keys count nothing. With a limit of 9000, replacing 5000
      // characters by another 5000 makes 10000 and throws. The throw comes before the write, so
      // the old value survives.
      if ([...map].reduce((sum, [, text]) => sum + text.length, value.length) > most) throw new Error('full');
      map.set(key, value);
    },
    removeItem: (key) => void map.delete(key),
  };
};

// The whole game, without a page

test('a hero who reads the tracker gets from the first tea to the store', () => {
  const player = new Player('bulwark');
  // The bounds are loose so that a change of balance does not break the test: more than 13 errands
  // may be done, and three deaths still pass.
  player.playAll(13);
  expect(Object.keys(player.sheet.done).length).toBeGreaterThanOrEqual(13);
  expect(player.deaths).toBeLessThan(4);
});

test('every errand of the land is given, done and thanked for', () => {
  const player = new Player('bulwark');
  // Runs as the player goes along. Returning undefined keeps the present world; the restless test
  // below returns a new one to go on in.
  player.onStep = (world) => {
    // Fights are fought above.
    for (const foe of world.foes()) if (foe.state === 'fight') foe.hp = Math.min(foe.hp, 40);
    // Health is lifted to at least 60 for the living alone; raising it on a dead hero would leave
    // him dead with health.
    for (const hero of world.heroes()) if (!hero.dead) hero.hp = Math.max(hero.hp, 60);
    return undefined;
  };
  player.playAll();
  // Comparing the list of what is left, not a count, makes a failure name the errands that were
  // missed.
  expect(Object.keys(QUESTS).filter((id) => !player.sheet.done[id])).toEqual([]);
});

test('a restless hero leaves at chance moments, in fights, too, and gets as far', () => {
  const player = new Player('bulwark');
  // A fixed seed, so the chance moments fall alike in every run.
  const chance = new Dice(5);
  const left: string[] = [];
  player.onStep = (world) => {
    const { hero } = player;
    // The dead and the ghosts are turned away before the dice are thrown, so time spent dead uses
    // up no throws.
    if (hero.dead || hero.ghost || !chance.chance(1 / 2500)) return undefined;
    left.push(hero.inCombat ? 'fight' : 'peace');
    // The trip through JSON does what a save does: shared references are cut and whatever JSON
    // cannot hold is lost. normSheet then has to make a usable sheet of the rest.
    const sheet = normSheet(JSON.parse(JSON.stringify(hero.sheet)));
    // The place is taken from the old world before it is given up. left.length as seed gives each
    // new world a different one: 1, 2, 3 and on.
    return enterZone(sheet, safeSpot(world, hero), { seed: left.length, day: 1 });
  };
  player.playAll(13);
  expect(Object.keys(player.sheet.done).length).toBeGreaterThanOrEqual(13);
  expect(left.length).toBeGreaterThan(9);
  // Without this, a run that happened to leave in peace each time would pass and prove nothing
  // about fights.
  expect(new Set(left)).toEqual(new Set(['fight', 'peace']));
});

test('the same seed and commands make the same evening, also when it went through a save half-way', () => {
  const play = (isSaved: boolean) => {
    let world = new World({ zone: 'base', seed: 5 });
    // The uid is kept, not the hero: when the world is replaced half-way, the old object no longer
    // belongs to it.
    const { uid } = world.addHero(0, { path: 'sparkwright', level: 2 });
    Object.assign(world.byUid(uid)!, { x: -52, z: 0 });
    const log: unknown[] = [];
    for (let tick = 0; tick < 1500; tick++) {
      // By now 700 steps are done. The new world gets nothing but the state, so anything that
      // matters and is held outside it shows up as a difference.
      if (isSaved && tick === 700) world = new World({ state: JSON.parse(JSON.stringify(world.state)) });
      // Looked up anew each tick, because the foe may have died and the swap at 700 makes all old
      // objects stale. One living dash_pup must be left throughout.
      const foe = world.foes().find(({ id, dead }) => id === 'dash_pup' && !dead)!;
      const commands: Command[] = [
        { t: 'target', seat: 0, uid: foe.uid },
        { t: 'attack', seat: 0, on: true },
        { t: 'cast', seat: 0, ab: tick % 3 ? 's_bolt' : 's_snap', uid: foe.uid },
        { t: 'face', seat: 0, yaw: Math.atan2(foe.x + 52, -foe.z) },
      ];
      // One command every ninth tick, in turn: tick 0 sends target, 9 attack, 18 cast, 27 face, 36
      // target again. They go through the queue and are taken up by the step that follows.
      if (tick % 9 === 0) world.queue.push(commands[(tick / 9) % 4]!);
      world.step();
      // splice empties the list while copying it, so each event is logged once.
      log.push(...world.events.splice(0));
    }
    // The state passes through JSON in both runs; otherwise fields that are undefined could tell
    // the saved run from the other.
    return [JSON.parse(JSON.stringify(world.state)), log.length, log.at(-1)];
  };
  expect(play(true)).toEqual(play(false));
});

test.each(Object.keys(ZONES).filter((id) => id !== 'showroom'))(
  'everybody and everything in %s can be reached on foot',
  (id) => {
    const zone = ZONES[id]!;
    const nav = new Nav(zone);
    const reached = nav.reachable(zone.spawn.x, zone.spawn.z);
    // True if any cell that can be walked to from the spawn is within the given distance, measured
    // flat, without height.
    const isClose = ({ x, z }: { x: number; z: number }, room: number) =>
      [...reached].some((cell) => flat(nav.pointOf(cell), { x, z }) <= room);
    const middle = (area: (typeof zone.areas)[number]) => ({ x: (area.x0 + area.x1) / 2, z: (area.z0 + area.z1) / 2 });
    // How near is near enough depends on the kind: 3 for people, 2.4 plus its own r for a thing,
    // so 4.2 for a lift with r 1.8. Foes are held to more: their very cell must be reachable.
    // Areas are measured from their middle and may be 12 away, since shelves or walls can stand
    // there.
    const lost = [
      ...zone.npcs.filter((npc) => !isClose(npc, 3)),
      ...zone.objects.filter((object) => !isClose(object, 2.4 + (object.r ?? 0.7))),
      ...zone.foes.filter((foe) => !reached.has(nav.cellOf(foe.x, foe.z))),
      ...zone.medpoints.filter((point) => !isClose(point, 1)),
      ...zone.areas.filter((area) => !isClose(middle(area), 12)),
    ];
    expect(lost).toEqual([]);
    // Nothing may be put inside a wall or a shelf, with 0.3 to spare around it.
    const covered = [zone.spawn, ...zone.npcs, ...zone.objects, ...zone.foes, ...zone.medpoints].filter((place) =>
      isCovered(zone.boxes, place, 0.3),
    );
    expect(covered).toEqual([]);
    // For greybox the distance is 0, and as nothing is less than 0 apart, the rule is off in that
    // small room.
    const unsafe = [zone.spawn, ...zone.medpoints, ...zone.npcs].filter((place) =>
      zone.foes.some((foe) => foe.id !== 'kettle_tin' && flat(foe, place) < (id === 'greybox' ? 0 : 8)),
    );
    expect(unsafe).toEqual([]);
  },
);

test('the arrow of an errand leads round walls, up to a gallery by its stairs, and down again', () => {
  const world = room({ zone: 'base' });
  const hero = world.addHero(0, {});
  const view = world.zone.areas.find(({ climb }) => climb)!;
  // Walks a hero after the arrow. The lead is asked for again at each tick, as it changes while he
  // moves, and the walk ends within 5 of the goal or after 40 seconds, so a hero who is stuck
  // fails the checks below instead of hanging the test.
  const follow = (lead: () => Lead | undefined) => {
    for (let tick = 0; tick < sec(40) && lead()!.away > 5; tick++) {
      const { next } = lead()!;
      // Yaw 0 looks along −z, which is why the z difference is negated: a point straight to the
      // east, 3 and 0 away, gives π/2.
      world.apply({ t: 'face', seat: 0, yaw: Math.atan2(next.x - hero.x, -(next.z - hero.z)) });
      world.apply({ t: 'move', seat: 0, f: 1, s: 0, r: 0 });
      world.step();
    }
  };
  follow(() => leadUp(world, hero, view.climb!));
  expect(flat(hero, view.climb!.at(-1)!)).toBeLessThan(5);
  // The flat distance would also be small for a hero standing under the gallery, so his height is
  // checked too.
  expect(hero.y).toBeGreaterThan(view.y!);
  const friend = world.npcs().find(({ id }) => id === 'tasya')!;
  // Starts from where the first walk ended, up on the gallery, so this lead has to find the way
  // down.
  follow(() => leadTo(world, hero, [friend]));
  // Being near is not enough: a friend behind a wall would be near as well, hence the line of
  // sight.
  expect([flat(hero, friend) < 5, los(world, hero, friend)]).toEqual([true, true]);
});

test('every errand has its people, things and prizes', () => {
  const npcs = new Set(Object.values(ZONES).flatMap(({ npcs: all }) => all.map(({ id }) => id)));
  const areas = new Set(Object.values(ZONES).flatMap(({ areas: all }) => all.map(({ id }) => id)));
  const objects = Object.values(ZONES).flatMap(({ objects: all }) => all);
  const drops = Object.values(FOES).flatMap(({ drops: all }) => all.map(({ item }) => item));
  for (const { id, giver, turnIn, goals, rewards = [], give = [], req } of Object.values(QUESTS)) {
    expect(
      [giver, turnIn].filter((who) => !npcs.has(who)),
      id,
    ).toEqual([]);
    expect(
      req.filter((before) => !QUESTS[before]),
      id,
    ).toEqual([]);
    // A star in a reward stands for the first letter of the path, so for 'bulwark' it becomes 'b'.
    // Every path is tried, as one missing variant would fail its heroes alone.
    for (const path of PATH_IDS)
      expect(
        rewards.filter((item) => !ITEMS[item.replace('*', path[0]!)]),
        id,
      ).toEqual([]);
    expect(
      give.filter(([item]) => !ITEMS[item]),
      id,
    ).toEqual([]);
    for (const goal of goals) {
      // An item that is asked for must exist and must come from somewhere: dropped by a foe or
      // given by a thing in some zone.
      if (goal.item)
        expect(
          ITEMS[goal.item] && (drops.includes(goal.item) || objects.some(({ give: item }) => item === goal.item)),
          goal.item,
        ).toBe(true);
      // The incubator's chest is not among the things laid out in a zone; it appears once the boss
      // has fallen, as a later test shows.
      if (goal.obj && goal.obj !== 'incubator_chest')
        expect(
          objects.some((object) => object.id === goal.obj),
          goal.obj,
        ).toBe(true);
      if (goal.area) expect(areas.has(goal.area), goal.area).toBe(true);
    }
  }
  // Junk that no foe drops could never be found this way.
  const isLost = ({ id, kind }: (typeof ITEMS)[string]) => kind === 'junk' && !drops.includes(id);
  expect(Object.values(ITEMS).filter(isLost)).toEqual([]);
  for (const item of [
    ...drops,
    ...Object.values(ZONES).flatMap(({ npcs: all }) => all.flatMap(({ stock = [] }) => stock)),
  ])
    expect(ITEMS[item], item).toBeDefined();
});

test('no two abilities have the same sign', () => {
  // An ability without a sign becomes an empty text, is left out of the set, but still counts in
  // the length. Signs 'ab', 'cd' and '' give 2 against 3, so a missing sign fails just as a
  // doubled one does.
  const signs = Object.keys(ABILITIES).map((id) => abilitySigns[id]?.join('') ?? '');
  expect(new Set(signs.filter(Boolean)).size).toBe(signs.length);
});

/**
 * Vite fills this in when it builds, which is why the pattern must be written out as plain text.
 * The files are not loaded here: each value is a function that loads one.
 */
const files = import.meta.glob<{ clips: object }>('../../../../content/lumewayo/mesh/*.json', { import: 'default' });

test('there is a file behind every look', async () => {
  // The keys are the paths as the pattern spells them, so the prefix here must match it letter for
  // letter.
  const file = (id: string) => files[`../../../../content/lumewayo/mesh/${id}.json`];
  const looks = Object.values(ZONES).flatMap(({ npcs, objects }) =>
    [...npcs, ...objects].map(({ look = 'terminal' }) => look),
  );
  // Every part a figure may need: heroes of each race and path in three qualities, all hairs, and
  // the extras of people and companions.
  const parts = [
    ...RACE_IDS.flatMap((race) =>
      PATH_IDS.flatMap((path) => [1, 3, 4].flatMap((quality) => heroParts(race, path, {}, quality))),
    ),
    ...Array.from({ length: LOOK.hairs }, (_, hair) => ({ id: `part_hair${hair}` })),
    ...[...looks.filter(isPerson), ...Object.keys(COMPANIONS)].flatMap((id) =>
      npcSpec(id).extras.map((extra) => ({ id: `part_${extra}` })),
    ),
  ].map(({ id }) => id);
  // Looks that are not people may go by another file name in MODEL_IDS; without an entry the look
  // is the name.
  const things = looks.filter((look) => !isPerson(look)).map((look) => MODEL_IDS[look] ?? look);
  const ids = new Set([
    ...parts,
    ...things,
    ...Object.values(FOES).map(({ shape }) => shape),
    'npc_coat_f',
    'npc_coat_m',
    'hero_kitsel_m',
  ]);
  // Here it is enough that a file exists; one single model is loaded below to check its clips and
  // their order.
  expect([...ids].filter((id) => !file(id))).toEqual([]);
  const { clips } = await file('hero_human_f')!();
  expect(Object.keys(clips)).toEqual(['stand', 'walk', 'run', 'fall', 'sit', 'cast', 'strike', 'hit', 'die']);
});

// Walking

test('seeds, seats and commands for nobody', () => {
  const world = room({ seed: 0 });
  // A seed of 0 is replaced by 1, in the seed and in the running state of the dice alike.
  expect([world.state.seed, world.state.rng]).toEqual([1, 1]);
  const heroes = [0, 1, 2].map((seat) => world.addHero(seat, {}));
  // Heroes come in 1.2 apart by seat, so they do not stand in one another. The tenfold rounding
  // hides tiny errors of floating point.
  expect(heroes.map(({ x }) => Math.round((x - heroes[0]!.x) * 10))).toEqual([0, 12, 24]);
  // apply changes the state in place, so a true copy is needed to compare with.
  const before = structuredClone(world.state);
  world.apply({ t: 'jump', seat: 7 });
  expect(world.state).toEqual(before);
});

test('forward is −z at yaw 0, right is +x, and back ends running by oneself', () => {
  const world = room();
  const hero = world.addHero(0, {});
  const start = { x: hero.x, z: hero.z };
  // Sends one move command from the same start and tells the direction as signs. Position is put
  // back before each walk, but yaw and autorun carry over, which the steps below make use of.
  const walk = (command: Partial<Command>) => {
    Object.assign(hero, start);
    world.apply({ seat: 0, t: 'move', f: 0, s: 0, r: 0, ...command } as Command);
    for (let step = 0; step < 6; step++) world.step();
    // Less than half a unit rounds to 0, so a small drift does not count as a direction.
    return [Math.sign(Math.round(hero.x - start.x)), Math.sign(Math.round(hero.z - start.z))];
  };
  expect(walk({ f: 1 })).toEqual([0, -1]);
  expect(walk({ s: 1 })).toEqual([1, 0]);
  world.apply({ seat: 0, t: 'autorun', on: true });
  // With nothing pressed he still goes forward, so zeros in a move command do not end autorun; the
  // step back after it does.
  expect(walk({})).toEqual([0, -1]);
  expect(walk({ f: -1 })[1]).toBe(1);
  expect(hero.auto).toBe(false);
  world.apply({ seat: 0, t: 'move', f: 0, s: 0, r: 1 });
  const { yaw } = hero;
  world.step();
  expect(hero.yaw).toBeGreaterThan(yaw);
});

test('walls hold, low steps do not, and a high ledge is fallen from at once', () => {
  const world = room();
  const hero = world.addHero(0, {});
  // Swaps in a floor whose top is at 0 and the given boxes. near is emptied together with them, so
  // nothing found among the old boxes is used for the new. A box lists its low corner first, then
  // its high one.
  const lay = (...boxes: Box[]) => {
    world.boxes = [[-50, -1, -50, 50, 0, 50, 'floor'], ...boxes];
    Object.assign(world, { near: new Map() });
  };
  Object.assign(hero, { x: 0, y: 0, z: 0 });
  lay([1, 0, -5, 2, 3, 5]);
  // slide returns the new coordinate, not the way covered. The wall begins at 1, and the hero
  // stops short by his radius and a hair more.
  expect(world.slide(hero, 'x', 1, MOVE.step)).toBeCloseTo(1 - MOVE.radius - MOVE.eps, 5);
  Object.assign(hero, { x: 1.5 });
  // From inside the wall he moves freely, 1.5 + 0.2, so somebody who got stuck in a box can walk
  // out.
  expect(world.slide(hero, 'x', 0.2, 0)).toBeCloseTo(1.7);
  lay([-1, 0, -1, 1, 0.5, 1]);
  // He has just stepped off a box 0.5 high: that little drop sets him down on the floor in one go,
  // still grounded.
  Object.assign(hero, { x: 2, y: 0.5, ground: true });
  world.settle(hero, DT);
  expect([hero.ground, hero.y]).toEqual([true, 0]);
  // From 2 there is no such help. After one tick he is in the air with the speed of a single tick
  // of gravity.
  Object.assign(hero, { y: 2, ground: true });
  world.settle(hero, DT);
  expect(hero.ground).toBe(false);
  expect(hero.vy).toBeCloseTo(-MOVE.gravity * DT);
});

test('sight that only touches the edge of a wall passes', () => {
  const at = (x: number, z: number) => ({ x, y: 0, z });
  const boxes: Box[] = [[0, 0, 0, 2, 4, 2]];
  expect(los({ boxes }, at(-1, 1), at(3, 1))).toBe(false);
  // Both points lie at z 2, exactly on the face of the box, so the line touches it without going
  // through.
  expect(los({ boxes }, at(-1, 2), at(3, 2))).toBe(true);
  // A ray that starts inside a box is not stopped by it and gets the full 9. The next starts at -3
  // and meets the box at 0, after 3.
  expect(rayBoxes(boxes, [1, 1, 1], [1, 0, 0], 9)).toBe(9);
  expect(rayBoxes(boxes, [-3, 1, 1], [1, 0, 0], 9)).toBe(3);
});

// Fights

test('what holds, slows and burns is shaken off or washed off, and a fright breaks off a cast', () => {
  const world = room({ level: 7 });
  const [hero, healer] = [world.addHero(0, { path: 'sparkwright' }), world.addHero(1, { path: 'mendwell' })];
  const foe = addFoe(world, 'kettle_urn', 7, { x: hero.x, y: 0, z: hero.z - 5, yaw: 0 });
  const marks = () => hero.auras.map(({ key }) => key);
  world.apply({ t: 'cast', seat: 0, ab: 's_bolt', uid: foe.uid });
  expect(hero.cast?.ab).toBe('s_bolt');
  // Four troubles at once, so that the two cures below can be told apart by what each leaves
  // behind.
  for (const id of ['t_yawn', 't_hug', 't_garland', 't_steam'] as const) trouble(world, foe, hero, id);
  expect([hero.cast, world.canMove(hero), stat(hero, 'move')]).toEqual([null, false, 0.5]);
  // Clears the shared wait after the first cast; no time passes in this test, so the next would
  // otherwise be refused.
  hero.gcdUntil = 0;
  world.apply({ t: 'cast', seat: 0, ab: 'r_focus', uid: hero.uid });
  // The first cure frees the hero to move but leaves the steam, which the healer's wash then takes
  // off.
  expect([marks(), world.canMove(hero)]).toEqual([['t_steam'], true]);
  world.apply({ t: 'cast', seat: 1, ab: 'm_wash', uid: hero.uid });
  expect([marks(), healer.cast]).toEqual([[], null]);
});

test('behind a counter the eye rises until the hero is seen from the belt up', () => {
  const counter: Box = [-2, 0, 0.5, 2, 1.1, 1.5];
  // With nothing in the way the wished pitch of 0.1 comes back unchanged.
  expect(standBehind([], [0, 1.5, 0], 0, 0.1, 6).pitch).toBe(0.1);
  expect(standBehind([counter], [0, 1.5, 0], 0, 0.1, 6).pitch).toBeGreaterThan(0.3);
});

test('threat, taunts and healing', () => {
  const world = room({ level: 5 });
  const [tank, healer] = [world.addHero(0, {}), world.addHero(1, { path: 'mendwell' })];
  const foe = addFoe(world, 'clerk_punch', 5, { x: tank.x, y: 0, z: tank.z - 2, yaw: 0 });
  // Equal threat and no aim yet: the foe takes the tank.
  Object.assign(foe, { state: 'fight', threat: { [healer.uid]: 50, [tank.uid]: 50 } });
  world.step();
  expect(foe.aim).toBe(tank.uid);
  // 54 against 50 is more, but too little to turn the foe. This margin keeps it from swinging to
  // and fro between two heroes; 500 is clearly beyond it.
  foe.threat[healer.uid] = 54;
  world.step();
  expect(foe.aim).toBe(tank.uid);
  foe.threat[healer.uid] = 500;
  world.step();
  expect(foe.aim).toBe(healer.uid);
  taunt(world, foe, tank, 3);
  // While the taunt holds, even 9000 against it does not count.
  foe.threat[healer.uid] = 9000;
  world.step();
  expect(foe.aim).toBe(tank.uid);
  const { threat } = structuredClone(foe);
  healer.hp = stat(healer, 'maxHp');
  // The healer is at full health, so nothing is healed and nobody's threat grows; the event is
  // still sent, with 0.
  expect(heal(world, tank, healer, 40)).toBe(0);
  expect(foe.threat).toEqual(threat);
  expect(world.events.at(-1)).toMatchObject({ k: 'heal', v: 0 });
  // Minus 400 percent would turn the values negative. Instead they stop at a floor: defence at a
  // tenth of its base, speed at 0.2.
  addAura(world, tank, { k: 'stat', key: 'x', src: 1, until: 999, stat: 'defP', v: -4 });
  addAura(world, tank, { k: 'stat', key: 'y', src: 1, until: 999, stat: 'moveP', v: -4 });
  expect([stat(tank, 'def') / tank.base.def, stat(tank, 'move')].map((value) => Math.round(value * 10) / 10)).toEqual([
    0.1, 0.2,
  ]);
});

test('nobody falls upon a newcomer who looks for his way outside the first door', () => {
  // Foes are left in here, unlike in most tests, for their placing is what is being tried.
  const world = new World({ zone: 'supply', seed: 3 });
  const hero = world.addHero(0, { name: 'Проба', path: 'bulwark', race: 'human', level: 1 });
  // Three stops on the way from the north door of the sleeping corner down to the shelves. The
  // last is 17 from the middle of the pack at -30, 3; he waits 20 seconds at each.
  for (const [x, z] of [
    [-34, 33],
    [-30, 26],
    [-30, 20],
  ] as const) {
    Object.assign(hero, { x, z });
    for (let tick = 0; tick < sec(20); tick++) world.step();
    expect(hero.inCombat, `${x}, ${z}`).toBe(false);
  }
});

test('whoever walks up to strike can be struck back', () => {
  const world = room();
  const hero = world.addHero(0, { path: 'bulwark', level: 3 });
  const foe = addFoe(world, 'kettle_urn', 3, { x: hero.x, y: 0, z: hero.z - 7, yaw: 0 });
  // One point of damage is enough to bring the foe over from 7 away. The hero gets no order to
  // move, so both sides striking shows that they come within each other's reach.
  damage(world, hero, foe, 1);
  world.apply({ t: 'target', seat: 0, uid: foe.uid });
  world.apply({ t: 'attack', seat: 0, on: true });
  for (let tick = 0; tick < sec(12); tick++) world.step();
  expect(hero.hp).toBeLessThan(hero.base.hp);
  // The hero has to take off more than a tenth, with nothing but his attack switched on.
  expect(foe.hp).toBeLessThan(foe.base.hp * 0.9);
});

test('whoever has fallen finds his share of what friends have finished', () => {
  const world = room({ level: 5 });
  const hero = world.addHero(0, {});
  hero.sheet.quests.trolley = { prog: [0] };
  // The hired companion takes the next seat, which is why heroAt(1) finds him below.
  world.apply({ t: 'hire', seat: 0, ids: ['shkaf'] });
  const trolley = addFoe(world, 'trolley', 3, { x: hero.x, y: 0, z: hero.z - 3, yaw: 0 });
  // The order matters: the hero must be dead before the trolley falls, since the test is about his
  // share in a fight he did not see through.
  damage(world, trolley, hero, 1e9);
  damage(world, world.heroAt(1)!, trolley, 1e9);
  expect([hero.dead, trolley.dead]).toEqual([true, true]);
  expect(trolley.loot?.[hero.uid]?.map(({ id }) => id)).toContain('brake');
});

test('whoever stands beside a warning is not in it', () => {
  // At yaw 0 the cone opens towards −z. Of the four points the first is in it, the second behind,
  // the third too far to the side, and the fourth, at 6, beyond its reach of 5.
  const cone = { kind: 'cone', x: 0, z: 0, r: 5, yaw: 0, arc: 0.5 } as const;
  expect(
    [
      { x: 0, z: -4 },
      { x: 0, z: 4 },
      { x: 4, z: -1 },
      { x: 0, z: -6 },
    ].map((at) => inPrep(cone, at)),
  ).toEqual([true, false, false, false]);
  // For circles only the places in pts count, not the shape's own x and z: the point lies on the
  // latter, yet 3 away from the one circle of radius 1.
  expect(inPrep({ kind: 'circles', x: 0, z: 0, r: 1, pts: [{ x: 3, z: 0 }] }, { x: 0, z: 0 })).toBe(false);
});

test('companions dress by their level', () => {
  expect([5, 8, 9].map((level) => compGear(level, 'bulwark').head)).toEqual(['head2', 'head3', 'head3s']);
});

// Services

const trader = () => {
  const world = room();
  const hero = world.addHero(0, {});
  const npc = world.npcs().find(({ id }) => id === 'galdo')!;
  // He is put beside the trader, since services ask him to be near.
  Object.assign(hero, { x: npc.x, z: npc.z + 1.5 });
  hero.sheet.credits = 100;
  const send = (command: Record<string, unknown>) => world.apply({ seat: 0, uid: npc.uid, ...command } as Command);
  // why is a function, so it reads the last event at the time of asking and not the one from
  // before the command.
  return { world, hero, npc, send, why: () => world.events.at(-1)?.why };
};

test('what was sold comes back whole, or not at all', () => {
  const { hero, send, why } = trader();
  const { sheet } = hero;
  // Eleven sales of 1 to 11 pieces. The list holds ten, so the first one falls out and 2 to 11
  // remain, the newest last.
  for (let at = 0; at < 11; at++) {
    sheet.bag[5] = { id: 'handle', n: 1 + at };
    send({ t: 'sell', slot: 5 });
  }
  expect(sheet.buyback.map(({ n }) => n)).toEqual([2, 3, 4, 5, 6, 7, 8, 9, 10, 11]);
  sheet.bag = sheet.bag.map(() => ({ id: 'handle', n: 20 }));
  // Room is left for 5 pieces, but entry 9 has 11. The trader must refuse it whole: comparing the
  // entire sheet shows that no part was handed over and no credits were taken.
  sheet.bag[0] = { id: 'handle', n: 15 };
  const before = structuredClone(sheet);
  send({ t: 'buyback', i: 9 });
  expect([why(), sheet]).toEqual(['full', before]);
  // One free slot is enough for all 11, and the entry leaves the list.
  sheet.bag[1] = null;
  send({ t: 'buyback', i: 9 });
  expect(sheet.buyback).toHaveLength(9);
});

test('an errand that hands something out waits for room in the bag', () => {
  const world = new World({ zone: 'supply', foes: false });
  const hero = world.addHero(0, { level: 3 });
  const giver = world.npcs().find(({ id }) => id === 'pavrin')!;
  Object.assign(hero, { x: giver.x, z: giver.z + 1 });
  // Earlier errands are written down as done, so that a full bag is the one thing left to stop
  // him.
  hero.sheet.done = { bun: true, whistles: true, apron: true };
  hero.sheet.bag = hero.sheet.bag.map(() => ({ id: 'c_key', n: 1, dur: 100 }));
  world.apply({ t: 'accept', seat: 0, q: 'letter' });
  // A refusal must not leave the errand half taken: neither in the list nor with its item lost.
  expect([world.events.at(-1)?.why, hero.sheet.quests]).toEqual(['full', {}]);
  hero.sheet.bag[3] = null;
  world.apply({ t: 'accept', seat: 0, q: 'letter' });
  expect(hero.sheet.bag[3]).toEqual({ id: 'letter9', n: 1 });
});

test('steps that have an order begin again when they are muddled up', () => {
  const world = new World({ zone: 'supply', foes: false });
  const hero = world.addHero(0, { level: 3 });
  hero.sheet.quests.balance = { prog: [0, 0, 0] };
  // Stands the hero next to a load, uses it and returns the progress as a text such as '110'.
  const press = (id: string) => {
    const { x, z, uid } = world.things().find((thing) => thing.id === id)!;
    Object.assign(hero, { x: x + 1, z });
    world.apply({ t: 'use', seat: 0, uid });
    return hero.sheet.quests.balance!.prog.join('');
  };
  // The right order is down, nails, anchor. Anchor as second wipes the 1 already gained, 100 to
  // 000, and the series has to start over before it gets to 111.
  expect(['load_down', 'load_anchor', 'load_down', 'load_nails', 'load_anchor'].map(press)).toEqual([
    ...['100', '000', '100', '110', '111'],
  ]);
});

test('a stove calls others, who bring something and do not stay', () => {
  const world = new World({ zone: 'supply', foes: false });
  const hero = world.addHero(0, { level: 9 });
  hero.sheet.quests.stove = { prog: [0] };
  const stove = world.things().find(({ id }) => id === 'stove_supply')!;
  Object.assign(hero, { x: stove.x - 1, z: stove.z });
  const light = () => world.apply({ t: 'use', seat: 0, uid: stove.uid });
  light();
  const [coat, other] = world.foes();
  // Both are marked with the stove as their parent, which ties them to the one who called them.
  expect(world.foes().map(({ state, parent }) => [state, parent])).toEqual([
    ['raid', stove.uid],
    ['raid', stove.uid],
  ]);
  world.step();
  // Lighting it again during the fight is refused and adds nothing to the progress, so foes cannot
  // be piled up.
  light();
  expect([world.events.at(-1)?.why, hero.sheet.quests.stove.prog]).toEqual(['combat', [1]]);
  damage(world, hero, coat!, 1e9);
  expect(hero.sheet.kills).toBe(1);
  Object.assign(hero, { x: -60, z: 50 });
  // One caller is dead, the other gives up the chase; after 45 seconds both must be gone, and no
  // new ones may have come in their place.
  evade(world, other!);
  for (let step = 0; step < sec(45); step++) world.step();
  expect(world.foes()).toEqual([]);
});

test('somebody who was promised company comes along again the next day', () => {
  const world = new World({ zone: 'base', foes: false });
  const hero = world.addHero(0, { level: 2 });
  const ludvig = world.npcs().find(({ id }) => id === 'ludvig')!;
  hero.sheet.quests.pajama = { prog: [0] };
  Object.assign(hero, { x: ludvig.x + 2, z: ludvig.z });
  world.apply({ t: 'talk', seat: 0, uid: ludvig.uid });
  expect([ludvig.follow, ludvig.ward]).toEqual([hero.uid, true]);
  // With the goal reached, talking must not start the walk again. His follow and ward are cleared
  // by hand first, or the old values would hide the answer.
  hero.sheet.quests.pajama.prog[0] = 1;
  Object.assign(ludvig, { follow: 0, ward: false });
  world.apply({ t: 'talk', seat: 0, uid: ludvig.uid });
  expect(ludvig.follow).toBe(0);
});

test('a trip between anchors costs five for each level, and a second bonus chest of a day gives one relic', () => {
  const world = new World({ zone: 'base', foes: false, day: 4 });
  const hero = world.addHero(0, { level: 7 });
  Object.assign(hero, { x: 0, z: 7 });
  Object.assign(hero.sheet, { credits: 50, anchors: { a_clock: true, a_canteen: true }, chestDay: 4 });
  // Level 7 times 5 is 35, and 50 less 35 leaves 15.
  world.apply({ t: 'anchorGo', seat: 0, to: 'a_canteen' });
  expect(hero.sheet.credits).toBe(15);
  const hall = new World({ zone: 'incubator', day: 4 });
  // The same sheet goes along, with chestDay equal to the hall's day 4, so today's first bonus
  // chest counts as taken.
  const guest = hall.addHero(0, { sheet: hero.sheet });
  const boss = hall.foes().find(({ id }) => id === 'incubator')!;
  // The boss is marked dead by hand instead of being fought; a little more than a second of steps
  // is then needed before the chest is there.
  Object.assign(boss, { dead: true, state: 'dead', goneAt: 0 });
  for (let step = 0; step < sec(1.2); step++) hall.step();
  const chest = hall.things().find((thing) => thing.chest)!;
  Object.assign(guest, { x: chest.x, z: chest.z + 1.5 });
  hall.apply({ t: 'use', seat: 0, uid: chest.uid });
  // toMatchObject wants arrays of equal length, so this means one item and no second.
  expect(hall.events.find(({ k }) => k === 'chest')).toMatchObject({
    credits: 10,
    items: [expect.stringMatching('rel3_')],
  });
});

test('rest counts once, and never more than a level and a half', () => {
  // The second call, ages later, must add nothing, as the rest was already counted by the first.
  // The result is given in levels; at level 10 no more xp is needed, and the plain number is
  // returned to avoid dividing by zero.
  const rested = (hours: number, lvl = 3) => {
    const sheet = { ...newSheet({ level: lvl }), savedAt: 1, restOnSave: true };
    restOffline(sheet, xpNeed(lvl), 1 + hours * 3_600_000);
    restOffline(sheet, xpNeed(lvl), 1e15);
    return xpNeed(lvl) ? sheet.rested / xpNeed(lvl) : sheet.rested;
  };
  // 80 hours give half a level. 9000 would give more than 56 at that rate and are cut to 1.5.
  expect([rested(80), rested(9000), rested(80, 10)]).toEqual([0.5, 1.5, 0]);
});

// The player's side

test('keys swap, and an ability is never on the bar twice', () => {
  const settings = { keys: {} as Record<string, string> };
  expect(rebind(settings, 'fwd', 'F1')).toEqual({ ok: false, why: 'reserved' });
  expect(rebind(settings, 'fwd', 'KeyX')).toEqual({ ok: true, swapped: 'sit' });
  // The action that had the key receives the old one in return, so neither is left without a key.
  expect([keyOf(settings, 'fwd'), keyOf(settings, 'sit')]).toEqual(['KeyX', 'KeyW']);
  rebind(settings, 'fwd', 'KeyW');
  // Only differences from the usual keys are stored; swapped back, both entries disappear.
  expect(settings.keys).toEqual({});
  // A saved bar with one ability is filled up with the others of the path, and an errand that does
  // not exist is dropped from the list.
  const ui = loadHeroUi({ getItem: () => '{"bar":["b_shove"],"untracked":["nope","tea"]}' }, 'h1', 'bulwark', 'human');
  expect([ui.bar.slice(0, 3), ui.untracked]).toEqual([['b_shove', 'b_call', 'b_sweep'], ['tea']]);
  expect(placeOnBar(ui, 2, 'b_shove', -1)).toBe(true);
  // Moving an ability onto a taken slot makes the two change places, so it stays on the bar once.
  expect(ui.bar.slice(0, 3)).toEqual(['b_sweep', 'b_call', 'b_shove']);
  expect(placeOnBar(ui, 12, 'b_shove', -1)).toBe(false);
});

test('a full disk keeps the heroes that are there', () => {
  const page = memory(9000);
  const store = new HeroStore(safeStorage(page));
  expect(store.save({ ...newSheet({ name: 'Мирта' }), id: store.nextId() })).toBe(true);
  // Written straight into the map, past the limit, so that from now on every write to the page
  // fails.
  page.map.set('other', 'x'.repeat(9000));
  const troubles: string[] = [];
  const later = new HeroStore(safeStorage(page, () => troubles.push('full')));
  expect([troubles, later.list().map(({ name }) => name), later.nextId()]).toEqual([['full'], ['Мирта'], 'h2']);
  // Saving still succeeds on a full page: the second hero is held in memory, and the next line
  // shows that the page itself has just the first.
  expect(later.save({ ...newSheet({ name: 'Вафля' }), id: 'h2' })).toBe(true);
  expect([later.list().length, new HeroStore(page).list().length]).toEqual([2, 1]);
  page.map.delete('other');
  // Once there is room, the next write of any kind brings the held hero onto the page too.
  later.setLast('h2');
  expect(new HeroStore(page).list().length).toBe(2);
  // Damaged values are mended, not refused: level 77 is cut to 10 and a name that is no text
  // becomes the usual one.
  expect(
    normSheet({
      name: 5,
      bag: [
        { id: 'no', n: 1 },
        { id: 'bun', n: 99 },
      ],
      lvl: 77,
    }),
  ).toMatchObject({ lvl: 10, name: 'новенький' });
});

test('looks, poses and differences', () => {
  expect(heroParts('human', 'bulwark', { hair: 11 }, 5).map(({ id }) => id)).toEqual(['part_hair3', 'part_w_b3']);
  // The first four numbers are a rotation of length 1: 0.01 + 0.04 + 0.09 + 0.86. Negated they
  // mean the same rotation, yet a plain average of the two would be all zeros. The blend has to
  // turn one round first, and then gives back the pose it began with.
  const pose = [0.1, 0.2, 0.3, Math.sqrt(0.86), 1, 2, 3, 0];
  const turned = [...pose.slice(0, 4).map((value) => -value), ...pose.slice(4)];
  const half = blendPose(new Float32Array(pose), new Float32Array(turned), 0.5);
  expect([...half].map((value) => value.toFixed(4))).toEqual(pose.map((value) => value.toFixed(4)));
  const sheet = newSheet({});
  expect(compareLines(sheet, 'head1')[0]!.text).toBe('Ячейка «Голова» пуста');
  bagAdd(sheet, 'head1', 1);
  // It lands in slot 1, as a new sheet already has something in slot 0, and gear comes with a full
  // 100 of wear left.
  expect(sheet.bag[1]).toEqual({ id: 'head1', n: 1, dur: 100 });
});
