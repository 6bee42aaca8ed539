import { expect, test, vi } from 'vitest';
import { Dice } from '#lib/dice.ts';
import { mulberry32, pick } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { GameUI } from './game-ui.ts';
import {
  estimateTownDefensePower,
  runAllAITurnsUntilHuman,
  simulateFullGameWithBots,
  stepAIHero,
  threatsTo,
} from './rules/ai.ts';
import { startBattle } from './rules/battles.ts';
import { Combat, type CombatStack } from './rules/combat.ts';
import { newGame } from './rules/new-game.ts';
import { carveLine, clearPatch, findGuardMonsterAtOrAdjacent, Reach, stepCost } from './rules/path.ts';
import { answersOf } from './rules/places.ts';
import * as rules from './rules/rules.ts';
import type { GameMap, Hero, Stack, TerrainId } from './rules/types.ts';
import { World } from './rules/world.ts';
import { wrapText } from './screens/wrap.ts';
import { ARTIFACT_LIST } from './tables/artifacts.ts';
import { FACTION_ORDER, FACTIONS } from './tables/factions.ts';
import { HERO_PROFILE_LIST } from './tables/heroes.ts';
import { CAMPAIGN, MAPS } from './tables/maps.ts';
import { RIDDLES } from './tables/riddles.ts';
import { SPELL_LIST } from './tables/spells.ts';
import { RANKS, UNIT_LIST, UNITS } from './tables/units.ts';
import { UI } from './ui.ts';
import { hasPicture } from './view/creatures.ts';

const meadow = (w = 8, h = 8): GameMap => ({
  id: 'meadow',
  name: '',
  w,
  h,
  tiles: Array<TerrainId>(w * h).fill('grass'),
  blocked: Array<number>(w * h).fill(0),
  objects: [],
  boats: [],
});

const duel = (seed = 1) => newGame({ mapId: 'duel', seed });
const chiefOf = (world: World) => world.getPlayerHeroes('blue')[0]!;

// ── Tables ──

test('every table is whole: nothing names what does not exist', () => {
  expect([
    SPELL_LIST.length,
    ARTIFACT_LIST.length,
    HERO_PROFILE_LIST.length,
    RIDDLES.length,
    RANKS.length,
    MAPS.length,
  ]).toEqual([36, 40, 60, 40, 18, 12]);
  expect(ARTIFACT_LIST.filter(({ cursed }) => cursed)).toHaveLength(5);
  expect(UNIT_LIST.filter(({ id }) => !hasPicture(id))).toEqual([]);
  expect(RANKS.filter(([, unit]) => !UNITS[unit])).toEqual([]);
  for (const faction of FACTION_ORDER) {
    expect(HERO_PROFILE_LIST.filter((profile) => profile.faction === faction)).toHaveLength(10);
    const buildings = rules.listTownBuildings(faction, true);
    const ids = new Set(buildings.map(({ id }) => id));
    expect([buildings.length, buildings.flatMap(({ needs = [] }) => needs).filter((id) => !ids.has(id))]).toEqual([
      16,
      [],
    ]);
  }
  expect([1, 2, 3, 4].map((level) => rules.spellsByLevel(level, 'adventure').length)).toEqual([3, 3, 3, 3]);
  for (const [question, ...answers] of RIDDLES) expect(new Set(answers).size, question).toBe(3);
});

test('whatever a thing, a hero, a creature, a spell or a building promises is asked for by a rule', () => {
  const sources = import.meta.glob<string>(['./rules/*.ts', '!./rules/types.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  const text = Object.values(sources).join();
  const promised = new Set([
    ...[...UNIT_LIST, ...SPELL_LIST].flatMap((one) => Object.keys(one)),
    ...ARTIFACT_LIST.flatMap(({ gives }) => Object.keys(gives)),
    ...HERO_PROFILE_LIST.flatMap(({ gift }) => Object.keys(gift)),
    ...SPELL_LIST.flatMap(({ id, category, effect }) => (category === 'adventure' ? id : (effect ?? []))),
    ...FACTION_ORDER.map((faction) => FACTIONS[faction]!.specialBuilding),
  ]);
  expect([...promised].filter((id) => !new RegExp(`\\b${id}\\b`).test(text))).toEqual([]);
});

test('powers, spells, guilds and growth follow their rules', () => {
  const plain = { ...UNITS.pike!, hp: 10, atk: 5, def: 5, dmg: [2, 4] as const };
  const units = UNITS as Record<string, typeof plain>;
  Object.assign(units, {
    plain,
    winged: { ...plain, flying: true },
    keen: { ...plain, doubleStrike: true, doubleShot: true },
  });
  expect([
    rules.unitPower('plain'),
    rules.unitPower('winged'),
    rules.unitPower('keen'),
    rules.unitPower('nobody'),
  ]).toEqual([30, 37, 49, 1]);
  for (const id of ['plain', 'winged', 'keen']) delete units[id];
  expect([
    rules.spellEffectValue('spark', 0),
    rules.spellEffectValue('spark', 3.7),
    rules.spellEffectValue('nothing', 3),
  ]).toEqual([10, 30, 0]);
  expect(rules.rollMageGuildSpells()).toEqual(rules.rollMageGuildSpells());
  expect(Object.values(rules.rollMageGuildSpells()).map((spells) => spells.length)).toEqual([3, 3, 2, 2]);
  const rolls = [0.1, 0.36, 0.76, 0.9].map((roll) => rules.rollLevelUpStat('knight', { next: () => roll }));
  expect(rolls).toEqual(['atk', 'def', 'power', 'knowledge']);
  const town = duel().getPlayerTowns('blue')[0]!;
  town.buildings.well = true;
  expect([1, 3].map((tier) => rules.townWeeklyGrowth(town, tier))).toEqual([
    UNITS[FACTIONS[town.faction]!.dwellings.dwell_1!.unit]!.growth + 2,
    0,
  ]);
  expect(rules.unitCostText('lion', 2)).toBe('2600 зол., 2 янт.');
  expect([rules.rankForScore(0).name, rules.rankForScore(9999).name]).toEqual(['Квакша', 'Сонный великан']);
});

test('experience brings one statistic a level', () => {
  const hero = chiefOf(duel());
  const before = Object.values(hero.baseStats).reduce((sum, value) => sum + value, 0);
  expect(rules.grantHeroXp(hero, 0, new Dice(1))).toEqual([]);
  expect(rules.grantHeroXp(hero, rules.xpForLevel(3), new Dice(1)).map(({ level }) => level)).toEqual([2, 3]);
  expect(Object.values(hero.baseStats).reduce((sum, value) => sum + value, 0)).toBe(before + 2);
});

// ── The map ──

test('steps cost what the ground, the boat and the people make of them', () => {
  const map = meadow();
  const cost = (hero: Partial<Hero> | null, terrain: TerrainId, x = 1, y = 0) => {
    map.tiles[y * 8 + x] = terrain;
    return stepCost({ map }, hero as Hero, 0, 0, x, y);
  };
  const knight = { faction: 'knight', move: 800, inBoat: false } as const;
  const steppe = { ...knight, faction: 'steppe' } as const;
  expect([cost(knight, 'sand'), cost(knight, 'sand', 1, 1), cost(steppe, 'sand'), cost(steppe, 'sand', 1, 1)]).toEqual([
    150, 211, 100, 141,
  ]);
  expect([cost({ ...knight, move: 40 }, 'water'), cost({ ...knight, move: 350 }, 'water')]).toEqual([100, 350]);
  expect([
    cost({ ...knight, move: 0, inBoat: true }, 'grass'),
    cost({ ...knight, inBoat: true }, 'water', 1, 1),
    cost(null, 'water'),
  ]).toEqual([100, 141, 100]);
});

test('paths are carved straight, and nobody carves beyond the map', () => {
  const map = meadow();
  map.blocked.fill(1);
  map.tiles.fill('water');
  carveLine(map, 0, 0, 3, 1, 'road');
  const roads = map.tiles.flatMap((terrain, cell) => (terrain === 'road' ? [[cell % 8, Math.floor(cell / 8)]] : []));
  expect(roads).toEqual([
    [0, 0],
    [1, 0],
    [2, 0],
    [3, 0],
    [3, 1],
  ]);
  const corner = meadow();
  corner.blocked.fill(1);
  clearPatch(corner, 7, 7, 1);
  expect(corner.blocked.filter((blocked) => !blocked)).toHaveLength(4);
});

test('the guard on a tile comes before those beside it', () => {
  const map = meadow();
  const monster = (id: string, x: number, y: number) => ({
    id,
    type: 'monster' as const,
    x,
    y,
    unit: 'goose',
    count: 5,
  });
  map.objects.push(monster('beside', 2, 2), monster('also', 4, 2), monster('there', 3, 3));
  const at = (x: number, y: number) => findGuardMonsterAtOrAdjacent({ map }, 'blue', x, y)?.id;
  expect([at(3, 3), at(3, 2), at(7, 7)]).toEqual(['there', 'beside', undefined]);
});

test('on every map every town, mine and thing can be reached', () => {
  for (const { id, islands } of MAPS) {
    const world = newGame({ mapId: id, seed: 3 });
    const hero = chiefOf(world);
    for (const object of world.map.objects) object.removed = object.type === 'monster';
    const reach = new Reach(world, hero);
    const places = [
      ...world.towns,
      ...(islands ? [] : [...world.mines, ...world.map.objects.filter(({ removed }) => !removed)]),
    ];
    const lost = places.filter(
      (place) => (place.x !== hero.x || place.y !== hero.y) && !Number.isFinite(reach.costTo(place.x, place.y)),
    );
    expect(
      lost.map((place) => place.id),
      id,
    ).toEqual([]);
  }
});

// ── The world ──

test('armies join, split and refuse', () => {
  const full: (Stack | null)[] = ['pike', 'fox', 'bat', 'frog', 'goose'].map((unit) => ({ unit, count: 5 }));
  expect([
    rules.addStackToArmy(full, 'frog', 5),
    full[3]!.count,
    rules.addStackToArmy(full, 'lion', 1),
    rules.addStackToArmy(full, 'frog', 0),
  ]).toEqual([true, 10, false, false]);
  const world = duel();
  const hero = chiefOf(world);
  hero.army = [{ unit: 'pike', count: 10 }, null, { unit: 'fox', count: 1 }, null, null];
  const split = (from: number, to: number, count: number) => world.splitArmyStack(hero, from, hero, to, count);
  expect([split(0, 1, 0).ok, hero.army[1]!.count, split(0, 1, 99).ok, hero.army[0]!.count]).toEqual([true, 1, true, 1]);
  expect([split(2, 3, 1).reason, split(1, 2, 1).reason, world.splitArmyStack(hero, 1, null, 0, 1).reason]).toEqual([
    'cannot_split',
    'slot_occupied',
    'invalid_holder',
  ]);
});

test('the day advances when the list of players begins anew, also without one of them', () => {
  const world = newGame({ mapId: 'bells', seed: 1 });
  const days = () => [1, 2, 3].map(() => (world.endTurn(), `${world.totalDays} ${world.currentPlayer}`));
  expect(days()).toEqual(['1 red', '1 green', '2 blue']);
  world.eliminatePlayer('red');
  expect(days()).toEqual(['2 green', '3 blue', '3 green']);
});

test('a book, a boat, a garrison and a rating', () => {
  const world = duel();
  const hero = chiefOf(world);
  const town = world.getPlayerTowns('blue')[0]!;
  const { resources } = world.getPlayer('blue')!;
  hero.hasSpellbook = false;
  expect(world.buySpellbookInTown(town.id).reason).toBe('no_mage_guild');
  town.buildings.mage_guild_1 = true;
  resources.gold = 500;
  expect([
    world.buySpellbookInTown(town.id).ok,
    resources.gold,
    Object.keys(hero.spells).length >= 3,
    world.buySpellbookInTown(town.id).reason,
  ]).toEqual([true, 0, true, 'already_has_book']);
  hero.army = rules.emptyArmy();
  hero.army[0] = { unit: 'pike', count: 1 };
  town.garrison = [{ unit: 'pike', count: 3 }, { unit: 'fox', count: 2 }, null, null, null];
  expect([world.transferAllGarrisonToHero(town.id).moved, hero.army[0].count]).toEqual([2, 4]);
  hero.faction = 'guild';
  Object.assign(hero, { inBoat: true, moveSeaBonus: 50 });
  for (const id of ['one', 'two']) world.map.objects.push({ id, type: 'lighthouse', x: 0, y: 0, owner: 'blue' });
  world.recalcHeroMaxMove(hero);
  expect(hero.maxMove).toBe(2850);
  world.map.parDays = 30;
  world.towns.forEach((one, index) => {
    one.owner = index < 2 ? 'blue' : null;
  });
  const scores = [40, 100].map((days) => ((world.totalDays = days), world.calculateRating().score));
  expect(scores).toEqual([1500, 400]);
});

test('fog lifts in a disc, at least around oneself', () => {
  const world = duel();
  const player = world.getPlayer('blue')!;
  const seen = (radius: number) => {
    player.fog!.fill(0);
    world.revealFog('blue', 9, 9, radius);
    return player.fog!.reduce((sum, cell) => sum + cell, 0);
  };
  expect([seen(0), seen(1), seen(2.9)]).toEqual([9, 9, 21]);
});

test('when all heroes are in play, one who comes a second time has an id of his own', () => {
  const world = duel();
  for (let week = 0; week < 40; week++) world.refreshTavernForPlayer(world.players[week % 2]!);
  for (let count = 0; count < 8; count++) world.spawnNextHeroForPlayer('blue', 'knight', count, 0);
  const ids = [...world.heroes, ...world.players.flatMap(({ tavernHeroes }) => tavernHeroes)].map(({ id }) => id);
  expect(new Set(ids).size).toBe(ids.length);
});

test('who retreats waits in the tavern, if there is a chair', () => {
  const world = duel();
  const player = world.getPlayer('blue')!;
  const hero = chiefOf(world);
  player.tavernHeroes.pop();
  world.removeHero(hero, true);
  expect([player.tavernHeroes.at(-1)!.profileId, world.usedHeroIds.has(hero.profileId), world.selectedHeroId]).toEqual([
    hero.profileId,
    true,
    null,
  ]);
});

test('a sphinx who is believed takes everything; the right answer is paid for', () => {
  for (const isRight of [true, false]) {
    const world = duel();
    const hero = chiefOf(world);
    const sphinx = { id: 'it', type: 'sphinx' as const, x: 5, y: 5, riddle: 7 };
    const { answers, right } = answersOf(sphinx);
    expect(answers[right]).toBe(RIDDLES[7]![1]);
    const { gold } = world.getPlayer('blue')!.resources;
    const { event } = world.interactWithObject(hero, sphinx, isRight ? right : (right + 1) % 3);
    expect([event, world.heroes.includes(hero), world.getPlayer('blue')!.resources.gold - gold]).toEqual(
      isRight ? ['sphinx_correct', true, 3000] : ['sphinx_wrong', false, 0],
    );
  }
});

// ── Battles ──

const army = (...stacks: readonly (readonly [unit: string, count: number])[]) =>
  rules.emptyArmy().map((_, slot) => (stacks[slot] ? { unit: stacks[slot][0], count: stacks[slot][1] } : null));
const fight = (own: ReturnType<typeof army>, other: ReturnType<typeof army>, more = {}) =>
  new Combat({ rng: new Dice(5), attacker: { army: own }, defender: { army: other }, ...more });
const stackOf = (combat: Combat, unit: string) => combat.stacks.find((stack) => stack.unit === unit)!;

test('blessed and cursed hands, and ten rolls for any crowd', () => {
  const combat = fight(army(['pike', 25]), army(['goose', 1]));
  const base = (more: Partial<CombatStack>) =>
    combat.rollStackBaseDamage({ ...stackOf(combat, 'pike'), minDmg: 2, maxDmg: 4, ...more });
  expect([base({ buffs: { bless: 1 }, debuffs: { curse: 1 } }), base({ debuffs: { curse: 1 } })]).toEqual([100, 50]);
  const int = vi.spyOn(combat.rng, 'int').mockReturnValue(3);
  expect([base({ minDmg: 1, maxDmg: 3 }), int.mock.calls.length]).toEqual([75, 10]);
});

test('the fast act first, then lower places, then the attacker; who waits is last', () => {
  const combat = fight(army(['pike', 5], ['fox', 5]), army(['mail', 5], ['goose', 5]));
  const next = () => combat.activeStack!.unit;
  const order = [next()];
  combat.waitStack();
  for (let turn = 0; turn < 4; turn++) {
    order.push(next());
    combat.defendStack();
  }
  expect(order).toEqual(['fox', 'goose', 'pike', 'mail', 'fox']);
});

test('a castle: defenders lower the bridge, walls halve arrows, the turret hates archers', () => {
  const combat = fight(army(['oak', 1], ['cone', 2]), army(['hound', 9]), { siege: true, turretPower: 1 });
  const hound = stackOf(combat, 'hound');
  const oak = stackOf(combat, 'oak');
  combat.walls = [0, 0, 0, 0, 0];
  expect([combat.isObstacle(5, 2), combat.isObstacle(5, 1), combat.hasIntactWallsBetween(oak, hound)]).toEqual([
    true,
    false,
    true,
  ]);
  combat.activeStack = hound;
  Object.assign(hound, { headCol: 6, tailCol: 6, row: 2 });
  expect(combat.moveStackTo(hound, 5, 2)).toBe(true);
  expect([combat.bridgeDown, combat.isObstacle(5, 2), combat.hasIntactWallsBetween(oak, hound)]).toEqual([
    true,
    false,
    false,
  ]);
  combat.log = [];
  combat.fireTurret();
  expect(combat.log[0]).toMatch(/^Башня замка обстреливает отряд \(Шишкобои\): \d+ урона, погибло \d+\.$/);
});

test('retaliation ends, oaths do not; smashers break gates; magic is not for everybody', () => {
  const combat = fight(army(['ram', 9], ['fox', 30]), army(['oath', 9], ['clock', 2]), { siege: true });
  const [ram, oath, clock] = ['ram', 'oath', 'clock'].map((unit) => stackOf(combat, unit)) as [
    CombatStack,
    CombatStack,
    CombatStack,
  ];
  expect([oath.retaliationsLeft, clock.retaliationsLeft]).toEqual([999, 1]);
  combat.activeStack = ram;
  expect([combat.attackWallSegment(2), combat.bridgeDown, combat.log.at(-1)]).toEqual([
    true,
    true,
    'Бараны-тараны сокрушают ворота замка!',
  ]);
  const spark = SPELL_LIST.find(({ id }) => id === 'spark')!;
  expect([combat.isTargetSpellImmune(clock, spark), combat.isTargetSpellImmune(oath, spark)]).toEqual([true, false]);
});

test('who loses his last stack together with the other has lost; after too long the defender holds', () => {
  const combat = fight(army(['pike', 1]), army(['goose', 1]));
  for (const stack of combat.stacks) stack.count = 0;
  expect([combat.checkBattleEnd(), combat.winner]).toEqual([true, 'defender']);
  expect(fight(army(['oak', 90]), army(['oak', 90])).runAutoCombat(3)).toMatchObject({
    winner: 'defender',
    outcome: 'stalemate',
  });
});

test('a stronger army wins, in the open and under walls, and survivors go home', () => {
  for (const siege of [false, true]) {
    const own = army(['rider', 20], ['crossbow', 40], ['pike', 60]);
    const { winner } = fight(own, army(['goose', 20], ['cone', 10]), { siege, turretPower: 4 }).runAutoCombat();
    expect([winner, own[0]!.count > 10]).toEqual(['attacker', true]);
  }
});

// ── Computer players ──

test('the computer reckons with walls, and tired heroes rest', () => {
  const world = duel();
  const town = world.getPlayerTowns('blue')[0]!;
  const hero = chiefOf(world);
  const pikes = (count: number) => army(['pike', count]);
  town.garrison = pikes(10);
  hero.army = pikes(15);
  expect(estimateTownDefensePower(world, town)).toBe(Math.round(15 * rules.unitPower('pike') * 1.25) + 150);
  const place = { x: hero.x, y: hero.y };
  hero.move = 74;
  stepAIHero(world, hero);
  expect({ x: hero.x, y: hero.y }).toEqual(place);
});

test('bots end their wars, and a game that was saved on the way ends the same', () => {
  for (const [id, savedAt] of [
    ['neighbour', 8],
    ['isles', 20],
  ] as const) {
    const world = newGame({ mapId: id, seed: 2 });
    simulateFullGameWithBots(world, savedAt);
    const text = world.serialize();
    expect(text.length).toBeLessThan(60_000);
    const { gameOver, winner, totalDays } = simulateFullGameWithBots(world);
    expect([gameOver, winner !== null], `${id}, day ${totalDays}`).toEqual([true, true]);
    expect(totalDays).toBeGreaterThan(savedAt);
    expect(simulateFullGameWithBots(World.deserialize(text))).toMatchObject({ winner, totalDays });
  }
});

test('one call plays at most sixteen turns of computers', () => {
  const world = duel();
  for (const player of world.players) player.isHuman = false;
  runAllAITurnsUntilHuman(world);
  expect([world.totalDays, world.currentPlayer]).toEqual([9, 'blue']);
});

// ── The screen ──

const saveKey = 'orvane_realmhold1_save';
/** Nobody lets time pass here: everything happens at once. */
const mount = () => {
  const root = document.body.appendChild(document.createElement('div'));
  Object.assign(root.style, { width: '640px', height: '480px' });
  const ui = new GameUI(root);
  return { ui, end: () => (ui.destroy(), root.remove()) };
};

test('saved, changed and loaded again; a broken or refused save leaves all as it was', async () => {
  localStorage.removeItem(saveKey);
  const { ui, end } = mount();
  ui.loadByKey();
  expect([await ui.saveGame(), ui.world, localStorage.getItem(saveKey)]).toEqual([false, null, null]);
  ui.startGame({ mapId: 'neighbour', seed: 4 });
  const { resources } = ui.world!.getPlayer('blue')!;
  const { gold } = resources;
  expect([await ui.saveGame(), ui.status.text]).toEqual([true, 'Игра успешно сохранена (F5).']);
  resources.gold = 1;
  ui.screen = 'town';
  ui.loadByKey();
  expect([ui.world!.getPlayer('blue')!.resources.gold, ui.screen, ui.status.text]).toEqual([
    gold,
    'adventure',
    'Сохранённая кампания загружена.',
  ]);
  const kept = localStorage.getItem(saveKey);
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  document.dispatchEvent(new KeyboardEvent('keydown', { code: 'F5' }));
  await vi.waitFor(() => expect(ui.modal?.lines[0]).toContain('нет места'));
  refuse.mockRestore();
  expect(localStorage.getItem(saveKey) === kept).toBe(true);
  const { world } = ui;
  localStorage.setItem(saveKey, '{"version":1}');
  ui.modal = null;
  ui.loadByKey();
  expect([ui.modal!.lines[0], ui.world]).toEqual(['Эту запись игра прочитать не смогла.', world]);
  expect([await ui.saveGame(), localStorage.getItem(`${saveKey}_unreadable`)]).toEqual([true, '{"version":1}']);
  localStorage.removeItem(saveKey);
  end();
});

test('whoever closes the machine goes on where he was, and what he saved himself is still there', async () => {
  localStorage.clear();
  const first = mount();
  first.ui.startGame({ mapId: 'neighbour', seed: 4 });
  await first.ui.saveGame();
  first.ui.endPlayerTurn();
  const { totalDays } = first.ui.world!;
  first.end();
  const { ui, end } = mount();
  ui.goOn();
  expect([ui.world!.totalDays, ui.hasNews]).toEqual([totalDays, true]);
  ui.loadByKey();
  expect(ui.world!.totalDays).toBe(totalDays - 1);
  end();
  localStorage.clear();
});

test('a war that is on waits in the list when another begins, and when an older one is taken up', () => {
  localStorage.clear();
  const first = mount();
  first.ui.startGame({ mapId: 'neighbour', seed: 4 });
  first.ui.bookmark.step(7200);
  first.ui.endPlayerTurn();
  first.end();
  const { ui, end } = mount();
  ui.beginWar({ mapId: 'duel', seed: 4 });
  ui.bookmark.step(600);
  ui.endPlayerTurn();
  ui.loadByKey(); // Nothing of the other war.
  expect(ui.world!.map.id).toBe('duel');
  ui.load();
  ui.modal!.buttons.find(({ label }) => label.startsWith('Отложена'))!.onClick();
  expect([ui.world!.map.id, ui.world!.totalDays]).toEqual(['neighbour', 2]);
  ui.bookmark.step(120);
  ui.endPlayerTurn();
  expect(ui.wars.list.map(({ slot }) => ui.wars.read(slot)!.map.id).sort()).toEqual(['duel', 'neighbour', 'neighbour']);
  end();
  localStorage.clear();
});

test.each([false, true])(
  'a won map stays won, and its hero goes on with his own things; disk full: %s',
  async (isFull) => {
    localStorage.clear();
    const { ui, end } = mount();
    const [map, next] = CAMPAIGN as unknown as [{ id: string }, { id: string }];
    ui.startGame({ mapId: map.id, seed: 4 });
    const hero = ui.selectedHero!;
    const own = hero.dailyGold;
    const things = ARTIFACT_LIST.filter(({ gives, cursed, isUltimate }) => gives.gold && !cursed && !isUltimate).map(
      ({ id }) => id,
    );
    const others = ARTIFACT_LIST.filter(({ gives, cursed, isUltimate }) => !gives.gold && !cursed && !isUltimate).map(
      ({ id }) => id,
    );
    for (const id of [things[0]!, ...others.slice(0, 3)]) rules.addArtifact(hero, id);
    hero.level = 9;
    Object.assign(ui.world!, { gameOver: true, winner: 'blue', winReason: 'last_lord' });
    const refuse = vi.spyOn(Storage.prototype, 'setItem');
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    if (isFull)
      refuse.mockImplementation(() => {
        throw new Error('full');
      });
    ui.checkWorldEndState();
    await Promise.resolve();
    ui.modal!.buttons.find(({ label }) => label === 'В меню')!.onClick();
    expect([ui.modal?.title, ui.canGoOn]).toEqual([isFull ? 'Писарь докладывает' : undefined, true]);
    refuse.mockRestore();
    end(); // There is room again.
    const later = mount();
    expect(later.ui.chronicle.opened).toBe(2);
    later.ui.startGame({ mapId: next.id, seed: 4 });
    const { level, name, dailyGold, artifacts } = later.ui.selectedHero!;
    expect([level, name, dailyGold, artifacts]).toEqual([9, hero.name, own, others.slice(0, 3)]);
    later.end();
    localStorage.clear();
  },
);

test('a restless lord leaves in the middle of everything, and his campaign comes to its end', () => {
  localStorage.clear();
  const random = mulberry32(98);
  let now = mount();
  const leave = () => {
    now.end();
    now = mount();
    now.ui.goOn();
  };
  const moments = {
    morning: () => now.ui.endPlayerTurn(),
    town: () => now.ui.enterTown(now.ui.world!.getPlayerTowns('blue')[0]!.id),
    battle() {
      const hero = now.ui.selectedHero!;
      const { map } = now.ui.world!;
      const foe = map.objects.find(({ type, removed, x }) => type === 'monster' && !removed && x > 2)!;
      Object.assign(hero, { x: foe.x - 2, y: foe.y, inBoat: false });
      map.blocked[foe.y * map.w + foe.x - 1] = 0;
      map.tiles[foe.y * map.w + foe.x - 1] = 'grass';
      now.ui.journey.plan(foe.x - 1, foe.y);
      now.ui.journey.begin();
      expect(now.ui.screen).toBe('combat');
    },
  };
  const left = new Set<string>();
  for (const [at, { id }] of CAMPAIGN.entries()) {
    now.ui.startGame({ mapId: id, seed: at + 1 });
    const unmet = Object.keys(moments).filter((one) => !left.has(one));
    const moment = pick(random, unmet.length > 0 ? unmet : Object.keys(moments)) as keyof typeof moments;
    moments[moment]();
    const { totalDays, players } = now.ui.world!;
    leave();
    left.add(moment);
    const { world } = now.ui;
    expect([world!.map.id, world!.totalDays, world!.players[0]!.resources], moment).toEqual([
      id,
      totalDays,
      players[0]!.resources,
    ]);
    if (moment === 'battle') {
      now.ui.modal!.buttons[0]!.onClick();
      expect(now.ui.screen).toBe('combat');
    }
    Object.assign(world!, { gameOver: true, winner: 'blue', winReason: 'last_lord' });
    now.ui.modal = null;
    now.ui.checkWorldEndState();
    leave(); // On the last page.
    expect([now.ui.world!.winner, now.ui.modal !== null, now.ui.chronicle.opened]).toEqual([
      'blue',
      true,
      Math.min(at + 2, CAMPAIGN.length),
    ]);
  }
  expect(left.size).toBe(3);
  now.end();
  localStorage.clear();
});

test('a battle that was saved in the middle begins anew with everybody in his place', async () => {
  localStorage.removeItem(saveKey);
  const { ui, end } = mount();
  ui.startGame({ mapId: 'neighbour', seed: 4 });
  const hero = ui.selectedHero!;
  hero.army = army(['rider', 40], ['crossbow', 60]);
  hero.spells = { spark: 2 };
  hero.hasSpellbook = true;
  const foe = ui.world!.map.objects.find(({ type }) => type === 'monster')!;
  Object.assign(hero, { x: foe.x - 2, y: foe.y });
  ui.world!.map.blocked[foe.y * 36 + foe.x - 1] = 0;
  ui.journey.plan(foe.x - 1, foe.y);
  ui.journey.begin();
  const combat = ui.combat!;
  combat.castSpell('attacker', 'spark', combat.aliveStacks('defender')[0]);
  combat.applyDamageToStack(combat.aliveStacks('attacker')[0]!, 100);
  expect([ui.screen, await ui.saveGame()]).toEqual(['combat', true]);
  ui.loadByKey();
  expect(ui.screen).toBe('adventure');
  ui.modal!.buttons[0]!.onClick();
  const { army: own, spells } = ui.combat!.parties.attacker.hero!;
  expect([ui.screen, own[0]!.count, spells]).toEqual(['combat', 40, { spark: 2 }]);
  localStorage.removeItem(saveKey);
  end();
});

test('words wrap, boxes grow, and a tired hero says so', () => {
  const { ui, end } = mount();
  expect([wrapText('x'.repeat(53), 52).length, wrapText('a b', 1), wrapText('', 52)]).toEqual([1, ['a', 'b'], []]);
  const heights = [3, 10, 20].map((count) => {
    ui.modal = null;
    ui.showInfoModal('', Array<string>(count).fill(''));
    return ui.modal!.h;
  });
  expect(heights).toEqual([240, 320, 420]);
  expect(
    ui.formatLevelUpLines({ name: 'Удо' }, [
      { level: 2, stat: 'atk' },
      { level: 3, stat: 'luck' },
    ]),
  ).toEqual(['Удо достигает 2-го уровня (+1 Атака)!', 'Удо достигает 3-го уровня (+1 luck)!']);
  ui.modal = null;
  ui.startGame({ mapId: 'neighbour', seed: 4 });
  const hero = ui.selectedHero!;
  ui.journey.plan(hero.x, hero.y + 2);
  hero.move = 0;
  ui.journey.begin();
  expect([ui.status.text, hero.y]).toEqual([
    'У героя закончились очки движения на сегодня. Завершите ход (E).',
    ui.selectedHero!.y,
  ]);
  end();
});

test('played in its window: a walk, a battle, a day, and gone without a trace', () => {
  localStorage.removeItem(saveKey);
  const { game, run, press, end } = openGame(UI, { width: 640, height: 480 });
  /** Lets time pass as long as something lasts. Only its last frames are drawn: thousands of pictures would take minutes. */
  const runWhile = (lasts: () => boolean, seconds: number) => {
    const draw = vi.spyOn(game, 'render').mockImplementation(() => {});
    for (let time = 0; time < seconds && lasts(); time += 0.25) run(0.25);
    draw.mockRestore();
    run(0.05);
  };
  press('Enter', 'Enter', 'Enter');
  expect([game.screen, game.world!.map.id]).toEqual(['adventure', 'neighbour']);
  const hero = game.selectedHero!;
  const [x, y] = [hero.x, hero.y];
  game.journey.plan(x, y + 1);
  press('Space');
  run(0.1);
  expect([hero.x, hero.y]).toEqual([x, y + 1]);
  hero.army[0]!.count = 400;
  const near = ({ x: toX, y: toY }: { x: number; y: number }) => Math.hypot(toX - hero.x, toY - hero.y);
  const foe = game
    .world!.map.objects.filter(({ type }) => type === 'monster')
    .sort((one, other) => near(one) - near(other))[0]!;
  game.journey.plan(foe.x, foe.y);
  press('Space');
  runWhile(() => game.journey.isWalking, 5);
  expect(game.screen).toBe('combat');
  press('KeyA');
  runWhile(() => game.screen === 'combat', 120);
  expect([game.modal?.title, foe.removed], JSON.stringify([foe, game.modal])).toEqual(['Победа!', true]);
  for (let boxes = 0; game.modal && boxes < 5; boxes++) press('Enter');
  press('KeyE');
  runWhile(() => game.isThinking, 10);
  expect(game.world!.totalDays).toBe(2);
  game.goToMenu();
  press('Enter');
  expect([game.screen, game.world!.totalDays]).toEqual(['adventure', 2]); // Although nothing was saved.
  press('Escape', 'F5');
  expect([game.modal, game.wars.isKept('quick')]).toEqual([null, true]); // The menu names this key.
  game.wars.remove('quick');
  game.goToMenu();
  game.menu.page = 'story';
  press('Enter');
  expect([game.screen, game.world!.totalDays]).toEqual(['adventure', 1]);
  const beast = game.world!.map.objects.find(({ type }) => type === 'monster')!;
  const [{ count }] = game.selectedHero!.army as [Stack];
  startBattle(game.world!, game.selectedHero!, { x: beast.x, y: beast.y, objectId: beast.id });
  game.enterCombat();
  const fight = game.combat;
  press('Escape');
  game.modal!.buttons.find(({ label }) => label === 'В главное меню')!.onClick();
  run(1);
  press('Enter');
  expect([game.screen, game.combat === fight]).toEqual(['combat', true]); // Whoever looks into the menu finds his battle.
  game.combat!.retreat();
  game.battleView!.skip();
  game.concludeCombatIfFinished();
  expect(game.modal!.lines.join()).toContain(`−${count}`); // Whoever flees leaves everybody behind,
  press('Enter', 'Enter');
  expect(game.screen).toBe('town'); // and is led to where the next hero waits.
  end();
});

test('on the easiest level nobody takes a newcomer’s town in two weeks, and who comes later is talked about', () => {
  const warned: number[] = [];
  for (const seed of [1, 2, 3]) {
    const world = newGame({ mapId: 'neighbour', seed, difficulty: 'easy' });
    while (world.totalDays <= 14) {
      expect(world.getPlayerTowns('blue')).toHaveLength(1);
      world.endTurn();
      runAllAITurnsUntilHuman(world);
    }
    for (let day = 0; day < 60 && !world.gameOver && world.getPlayerTowns('blue').length > 0; day++) {
      if (threatsTo(world, 'blue').length > 0) warned.push(seed);
      world.endTurn();
      runAllAITurnsUntilHuman(world);
    }
  }
  expect(new Set(warned).size).toBeGreaterThan(0);
});
