import { expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { Collection } from './front/collection.ts';
import { surrender } from './front/ending.ts';
import { startLesson, startMatch } from './front/match.ts';
import { playOut } from './matches.ts';
import { creature, creatureNames } from './picture/creatures.ts';
import { glyphs } from './picture/glyphs.ts';
import { itemIcon, itemsWithPicture } from './picture/icons.ts';
import { ik } from './picture/kit.ts';
import { bbox, icon, lookOf, splash, sprites } from './picture/looks.ts';
import { advantage, makeRoom, retreatPoint, spellDmg } from './rules/bots/blocks.ts';
import { cast, spellCheck, updateTrap } from './rules/casting.ts';
import { damage, killUnit, respawn, shareXp, towerHit } from './rules/fights.ts';
import { Game, type Seat } from './rules/game.ts';
import { SpireMap, sharedMap } from './rules/map.ts';
import { updateDash } from './rules/moving.ts';
import { buy, buyPlan, canBuy, command, sell, spawnWard, undoBuy, useItem } from './rules/shop.ts';
import { addStatus, recalcSimple } from './rules/statuses.ts';
import { layTrap } from './rules/summons.ts';
import type { Unit } from './rules/types.ts';
import { mkUnit } from './rules/units.ts';
import { CHAMP_ORDER, CHAMPS } from './tables/champions.ts';
import { DATA } from './tables/data.ts';
import { ITEMS, SHOP_TABS } from './tables/items.ts';
import { ALL_SKINS, SKINS } from './tables/skins.ts';
import { MINIONS, SPELLS } from './tables/units.ts';
import { UI } from './ui.ts';
import { Renderer } from './view/renderer.ts';

const seat = (cid: string, team: number, more: Partial<Seat> = {}): Seat => ({
  cid,
  team,
  name: cid,
  isPlayer: true,
  ...more,
});
/** A match in which nobody thinks, with champions on open ground in the middle. */
function stageFor(...seats: Seat[]): { game: Game; units: Unit[] } {
  const game = new Game({ seats, random: mulberry32(5) });
  const units = game.champs;
  for (const [index, unit] of units.entries()) place(game, unit, 6500 + index * 200, 7500 - index * 200);
  return { game, units };
}
function place(game: Game, unit: Unit, x: number, y: number): void {
  Object.assign(unit, { x, y, px: x, py: y });
  unit.vis = [true, true];
  for (const bucket of game.hash) bucket.splice(0, bucket.length, ...bucket.filter((one) => one !== unit));
  game.hash[Math.floor(y / DATA.HASH) * DATA.HASH_N + Math.floor(x / DATA.HASH)]!.push(unit);
}
const learnAll = (...units: Unit[]) => {
  for (const unit of units) Object.assign(unit, { ranks: [1, 1, 1, 1], level: 18, mp: 9999, maxMp: 9999 });
};

test('tables: experience, recipes, builds and shops hold together', () => {
  const { XP_TABLE } = DATA;
  expect(XP_TABLE.slice(1).map((xp, index) => xp - XP_TABLE[index]!)).toEqual(
    Array.from({ length: 17 }, (_, index) => 280 + 100 * index),
  );
  for (const [id, { from = [], cost }] of Object.entries(ITEMS)) {
    const parts = from.reduce((sum, part) => sum + ITEMS[part]!.cost, 0);
    expect(parts <= cost, `${id} costs less than its parts`).toBe(true);
  }
  expect(SHOP_TABS.flatMap(({ items }) => items).filter((id) => !ITEMS[id])).toEqual([]);
  expect(Object.keys(ITEMS).filter((id) => !SHOP_TABS.some(({ items }) => items.includes(id)))).toEqual([]);
  for (const { build, abilities, learn } of Object.values(CHAMPS)) {
    expect([build.filter((id) => !ITEMS[id]), abilities.length, learn.length]).toEqual([[], 4, 18]);
    for (const slot of [0, 1, 2, 3]) expect(learn.filter((one) => one === slot).length).toBe(slot === 3 ? 3 : 5);
  }
});

test('the ground: rings, clear lines, ways through points', () => {
  const map = sharedMap();
  const bare = new SpireMap();
  bare.t.fill(0);
  bare.t[52 * DATA.GRID + 50] = 1;
  expect([bare.nearestWalkable(5050, 5050), bare.nearestWalkable(13000, 13000)]).toEqual([
    [5050, 5250],
    [13000, 13000],
  ]);
  expect([bare.clearLine(10, 10, 10, 10), bare.clearLine(10, 10, 90, 10)]).toEqual([true, false]);
  const line = [
    [0, 0],
    [100, 0],
    [100, 50],
  ];
  expect([
    map.project(line, 120, 90).s,
    map.pointAt(line, 100),
    map.pointAt(line, 999),
    map.project([[3, 3]], 9, 9),
  ]).toEqual([150, [100, 0], [100, 50], { s: 0, d: 0 }]);
  for (const from of [
    [700, 13300],
    [5050, 3900],
    [8950, 10100],
    [3700, 7300],
  ] as const) {
    const way = map.way(from[0], from[1], 13300, 700);
    expect(way.at(-1)).toEqual([13300, 700]);
  }
});

test('statuses: the strongest slow counts, tags refresh, tenacity shortens, traps wait', () => {
  const { game, units } = stageFor(seat('hollund', 0), seat('ozmer', 1));
  const [, victim] = units as [Unit, Unit];
  const minion = mkUnit(game, 'minion', 1, 7000, 7000, { baseMs: 100, baseAs: 1, baseAd: 10 });
  for (const amt of [0.3, 0.5]) addStatus(game, minion, { type: 'slow', amt, t: 2 });
  expect(minion.st.ms).toBe(50);
  addStatus(game, minion, { type: 'buff', t: 2, stats: { ad: 5 } });
  recalcSimple(minion);
  expect([minion.st.ms, minion.st.ad]).toEqual([50, 15]);
  victim.st.ten = 0.5;
  expect(addStatus(game, victim, { type: 'stun', t: 2, tag: 'x' })!.t).toBe(1);
  victim.st.ten = 0.5;
  expect(addStatus(game, victim, { type: 'knockup', t: 2 })!.t).toBe(2);
  const again = addStatus(game, victim, { type: 'stun', t: 0.2, tag: 'x' })!;
  expect([again.t, again.max]).toEqual([1, 1]);
  const hit: string[] = [];
  const trap = layTrap(game, units[0]!, victim, {
    mtype: 'box',
    life: 5,
    armT: 0.1,
    trigger: 100,
    onTrigger: ({ cid }) => hit.push(cid),
  });
  updateTrap(game, trap);
  expect(hit).toEqual([]);
  for (let step = 0; step < 5; step++) updateTrap(game, trap);
  expect([hit, trap.dead]).toEqual([['ozmer'], true]);
});

test('towers heat up and forget; structures fall in their order; experience is shared by distance', () => {
  const { game, units } = stageFor(seat('hollund', 0), seat('grolith', 0), seat('kelvor', 0), seat('ozmer', 1));
  const [one, other, far, dead] = units as [Unit, Unit, Unit, Unit];
  const tower = game.structs.find(
    ({ kind, team, lane, tier }) => kind === 'tower' && team === 1 && lane === 'mid' && tier === 'outer',
  )!;
  const hits = [one, one, one, one, one, other, one].map((target) => {
    Object.assign(target, { hp: 5000, maxHp: 5000, shields: [] });
    target.st.armor = 0;
    towerHit(game, tower, target);
    return Math.round(((5000 - target.hp) / tower.st.ad) * 10) / 10;
  });
  expect(hits).toEqual([1, 1.4, 1.8, 2.2, 2.2, 1, 1]);
  const inner = game.structs.find(({ team, lane, tier }) => team === 1 && lane === 'mid' && tier === 'inner')!;
  expect([game.isStructureVulnerable(tower), game.isStructureVulnerable(inner)]).toEqual([true, false]);
  killUnit(game, tower);
  expect(game.isStructureVulnerable(inner)).toBe(true);
  for (const unit of units) unit.xp = 0;
  place(game, far, dead.x - 2000, dead.y + 2000);
  shareXp(game, dead, 90, far);
  expect([one, other, far].map(({ xp }) => Math.round((xp / 90) * 1000) / 10)).toEqual([53.3, 53.3, 53.3]);
});

test('casting: near enough at once, else on foot; spells refuse what is unseemly', () => {
  const { game, units } = stageFor(seat('ozmer', 0, { spells: ['smite', 'ignite'] }), seat('hollund', 1));
  const [caster, victim] = units as [Unit, Unit];
  learnAll(caster);
  expect(cast(game, caster, 0, { x: caster.x, y: caster.y - 905 })).toBeUndefined();
  expect([game.projectiles.length, caster.order]).toEqual([1, undefined]);
  caster.cds[0] = 0;
  expect(cast(game, caster, 0, { x: caster.x, y: caster.y - 950 })).toBeUndefined();
  expect([game.projectiles.length, caster.order?.type]).toEqual([1, 'cast']);
  expect(spellCheck(game, caster, 0, { unit: victim })).toBe('target');
  expect(spellCheck(game, caster, 1, { unit: victim })).toBeUndefined();
  const there = { x: caster.x + 100, y: caster.y };
  game.channel(caster, 'travel', 3, () => {});
  const channels = (['attackMove', 'move'] as const).map((type) => {
    game.order(caster, { type, ...there });
    return !!caster.k.channel;
  });
  expect(channels).toEqual([true, false]);
  // A spell that splashes does so once.
  const [hit, beside] = [0, 60].map((aside) => {
    const given = { hp: 1000, maxHp: 1000, vis: [true, true] };
    return mkUnit(game, 'minion', 1, caster.x + 300 + aside, caster.y, given);
  }) as [Unit, Unit];
  addStatus(game, caster, { type: 'buff', t: 5, tag: 'fenlash' });
  learnAll(caster);
  cast(game, caster, 1, { unit: hit });
  expect((1000 - beside.hp) / (1000 - hit.hp)).toBeCloseTo(0.5);
});

test('a dash through a wall never ends in it', () => {
  const { game, units } = stageFor(seat('quillon', 0));
  const [unit] = units as [Unit];
  const wall = [2200, 5700] as const;
  expect(game.map.walkable(...wall)).toBe(false);
  place(game, unit, 1700, 5700);
  unit.dash = { tx: wall[0], ty: wall[1], speed: 900, passWalls: true };
  for (let step = 0; step < 60 && unit.dash; step++) updateDash(game, unit);
  expect([unit.dash, game.map.walkable(unit.x, unit.y)]).toEqual([undefined, true]);
});

test('the shop: parts are credited at any depth, shoes come in one pair, undo puts all back, but not what is drunk', () => {
  const { game, units } = stageFor(seat('hollund', 0));
  const [unit] = units as [Unit];
  respawn(game, unit);
  unit.gold = 20000;
  expect([buy(game, unit, 'longSword'), buyPlan(unit, 'cleaver').price, buyPlan(unit, 'cleaver').used]).toEqual([
    undefined,
    2590,
    [0],
  ]);
  expect([buy(game, unit, 'boots'), canBuy(game, unit, 'boots'), canBuy(game, unit, 'bootsArmor')]).toEqual([
    undefined,
    'boots',
    undefined,
  ]);
  const before = [unit.gold, JSON.stringify(unit.items)];
  buy(game, unit, 'cleaver');
  buy(game, unit, 'ruby');
  expect([undoBuy(game, unit), undoBuy(game, unit), unit.gold, JSON.stringify(unit.items)]).toEqual([
    true,
    true,
    ...before,
  ]);
  buy(game, unit, 'hpPot');
  useItem(
    game,
    unit,
    unit.items.findIndex((item) => item?.id === 'hpPot'),
  );
  const { gold } = unit;
  expect([undoBuy(game, unit), unit.gold]).toEqual([false, gold]);
  for (let count = 0; count < 5; count++) buy(game, unit, 'hpPot');
  const slot = unit.items.findIndex((item) => item?.id === 'hpPot');
  const rich = unit.gold;
  sell(game, unit, slot);
  expect([unit.gold - rich, unit.items[slot]!.n, undoBuy(game, unit)]).toEqual([24, 4, false]);
  expect([
    command(game, unit, '/cash 500000'),
    Math.round(unit.gold - rich - 24),
    command(game, unit, 'hello'),
  ]).toEqual([true, 100000, false]);
  for (let count = 0; count < 4; count++) spawnWard(game, unit, 7000 + count * 100, 7000);
  expect(game.units.filter(({ kind, dead }) => kind === 'ward' && !dead).map(({ x }) => x)).toEqual([7100, 7200, 7300]);
});

test('what bots reckon with', () => {
  const { game, units } = stageFor(seat('hollund', 0, { isPlayer: false, lane: 'top' }), seat('ozmer', 1));
  const [bot, enemy] = units as [Unit, Unit];
  place(game, enemy, 13000, 1000);
  expect(advantage(game, bot, 7000, 4000)).toBe(99);
  const outer = game.structs.find(({ team, lane, tier }) => team === 0 && lane === 'top' && tier === 'inhib')!;
  place(game, bot, outer.x, outer.y);
  for (const one of game.structs) if (one.team === 0 && one !== outer) one.dead = true;
  expect(retreatPoint(game, bot)).toEqual([...game.map.fountain[0]!]);
  bot.ranks[2] = 1;
  const { d, adr } = bot.def.abilities[2]!.v;
  expect(spellDmg(bot, 2)).toBeCloseTo(6 * ((d as number[])[0]! + (adr as number) * bot.st.ad));
  bot.items = [
    { id: 'longSword', n: 1, cd: 0 },
    { id: 'briselRing', n: 1, cd: 0 },
    { id: 'hpPot', n: 2, cd: 0 },
    undefined,
    undefined,
    undefined,
  ];
  const sold = [1, 2, 3, 4].map(() =>
    makeRoom(game, bot) ? bot.items.map((item) => item?.id[0] ?? '.').join('') : 'none',
  );
  expect(sold).toEqual(['lb....', 'l.....', '......', 'none']);
});

test('ten bots play a match to its end, the same each time', () => {
  const tell = ({ winner, champs }: Game) => [winner, champs.map(({ x, y, xp, gold }) => [x, y, xp, gold])];
  expect(tell(playOut(4, 2, 100))).toEqual(tell(playOut(4, 2, 100)));
  const { winner, champs } = playOut(3, 2);
  expect([winner >= 0, champs.every(({ level }) => level > 5)]).toEqual([true, true]);
});

test('descriptions show their values', () => {
  const { root } = openGame(UI);
  const renderer = new Renderer(root.ownerDocument.createElement('canvas'), { lang: 'ru', S: DATA.STR.ru });
  const told = (v: Record<string, number | number[]>, rank = 2) =>
    renderer.fmtAbility({ desc: ['{slow} {t} {ap} {heal} {gone}', ''], v }, rank);
  expect(told({ slow: [0.2, 0.3, 0.4], t: [0.2, 0.3], ap: 0.6, heal: 0.6 })).toBe(
    '20%/[30%]/40% 0.2/[0.3] 0.6 60% gone',
  );
  expect(told({ slow: 1.5, t: [1], ap: 2, heal: 20 })).toBe('150% 1 2 20 gone');
});

test('everything has its picture, its text in both languages, and somebody who uses it', () => {
  const blank: string[] = [];
  const isPair = (pair: readonly string[]) => pair.length === 2 && pair.every(Boolean) && pair[0] !== pair[1];
  for (const [id, item] of Object.entries(ITEMS))
    if (!itemsWithPicture.includes(id) || !isPair(item.name)) blank.push(id);
  for (const [id, spell] of Object.entries(SPELLS)) if (!glyphs[id] || !isPair(spell.desc)) blank.push(id);
  for (const key of ['blue', 'red', 'vorgul', 'regen', 'vimmet', 'kelvor', 'pimbrel', 'oakrise', 'fenlash', 'dragon'])
    if (!glyphs[key]) blank.push(key);
  for (const { id, abilities } of Object.values(CHAMPS))
    for (const { glyph, desc, v } of abilities) {
      const keys = [...desc.join(' ').matchAll(/\{(\w+)\}/g)].map(([, key]) => key!);
      if (!glyphs[glyph] || !isPair(desc) || keys.some((key) => !(key in v))) blank.push(`${id} ${glyph}`);
    }
  for (const key of Object.keys(MINIONS)) if (!creatureNames.includes(key)) blank.push(key);
  expect(blank).toEqual([]);
  expect([CHAMP_ORDER.length, ALL_SKINS.length, Object.keys(SKINS).length]).toEqual([12, 48, 12]);
});

test('pictures: every costume is painted, outlines are one pixel wide, legs bend forwards', () => {
  for (const { id, cid } of ALL_SKINS) {
    const set = sprites(id);
    expect([set.frames.idle.length, set.frames.walk.length, set.frames.atk.length, set.frames.cast.length], id).toEqual(
      [4, 6, 3, 2],
    );
    expect(bbox(icon(id, 24)).x1, id).toBe(23);
    expect(lookOf(id).cid).toBe(cid);
  }
  expect(splash('ozmer.moon', 138, 172, 'tall').width).toBe(138);
  expect([lookOf('ozmer').id, lookOf('ozmer.nobody').id, lookOf('ozmer').fx.aura]).toEqual([
    'ozmer.base',
    'ozmer.base',
    '',
  ]);
  expect(creature('melee', 0).length).toBe(7);
  expect(ik(0, 0, 0, 10, 6, 6, 1)[0]).toBeGreaterThan(0);
  expect(itemIcon('nothing', 28).width).toBe(28);
});

test('a chest that waits always holds something, whoever earned it and when', () => {
  const owned = ALL_SKINS.slice(2).map(({ id }) => id);
  const cid = CHAMP_ORDER[0]!;
  const collection = new Collection({ chests: [cid, cid, cid, cid, cid], owned });
  const missing = ALL_SKINS.length - collection.owned.size;
  expect([collection.chests.length, collection.addChest(cid)]).toEqual([missing, undefined]);
  while (collection.chests.length) expect(collection.open(() => 0.5)).toBeDefined();
  expect([collection.complete(), collection.addChest(cid)]).toEqual([true, undefined]);
});

test('in the window: a match, its pause, its end, a chest, and gone without a trace', () => {
  const { game: ui, run, press, end } = openGame(UI, { width: 800, height: 600 });
  run(3);
  ui.profile.wins = 1; // Enter leads a newcomer into the lesson.
  press('Enter');
  expect(ui.screen).toBe('select');
  press('Enter');
  run(6);
  expect([ui.screen, ui.trouble, ui.mayClose()]).toEqual(['game', '', false]);
  press('Escape');
  press('Escape');
  const { time } = ui.g!;
  run(1);
  expect([ui.overlay, ui.g!.time]).toEqual(['menu', time]);
  surrender(ui);
  expect([ui.news.said.at(-1)!.text, ui.g!.winner]).toEqual([ui.S.surrenderEarly, -1]);
  ui.g!.time = 960;
  Object.assign(ui.g!.teamStats[1]!, { kills: 10, towers: 2 });
  Object.assign(ui.g!.teamStats[0]!, { kills: 3, towers: 1 });
  surrender(ui);
  run(0.2); // Who leaves before the curtain has his evening counted, too.
  expect([ui.screen, ui.profile.losses]).toEqual(['game', 1]);
  run(6);
  expect([ui.screen, ui.profile.losses, ui.coll.chests.length]).toEqual(['end', 1, 1]);
  ui.openChests();
  run(0.5);
  press('Escape');
  expect(ui.overlay).toBe('chest');
  run(2);
  expect([ui.chests.shown!.phase, ui.coll.owned.size]).toEqual(['reveal', 13]);
  press('Escape');
  expect([ui.overlay, ui.trouble]).toEqual([undefined, '']);
  end();
});

test('keys that are held: Shift and Tab lead back through a menu, Ctrl learns instead of casting', () => {
  const { game: ui, run, press } = openGame(UI, { width: 800, height: 600 });
  const turn = (type: 'keydown' | 'keyup', code: string) =>
    ui.stage.element.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true }));
  run(3);
  press('Tab', 'Tab');
  const second = [ui.mouse.x, ui.mouse.y];
  press('Tab');
  expect([ui.mouse.x, ui.mouse.y]).not.toEqual(second);
  turn('keydown', 'ShiftLeft');
  press('Tab');
  expect([ui.mouse.x, ui.mouse.y]).toEqual(second);
  turn('keyup', 'ShiftLeft');
  startMatch(ui);
  run(6);
  turn('keydown', 'ControlLeft');
  press('KeyQ');
  expect([ui.screen, ui.player!.ranks[0], ui.aim.now]).toEqual(['game', 1, undefined]);
});

test('the lesson: blows keep nobody from going home, and the prompter stays out of the next match', () => {
  const { game: ui, run } = openGame(UI, { width: 800, height: 600 });
  run(3);
  startLesson(ui);
  run(3);
  const { g: game, player } = ui as { g: Game; player: Unit };
  expect([2, 0].map((slot) => game.learn(player, slot))).toEqual([false, true]); // As the prompter asks.
  const rival = game.champs.find(({ team }) => team === 1)!;
  place(game, player, 6500, 7500);
  game.recall(player);
  damage(game, rival, player, 9999, 'true');
  const tower = game.structs.find(({ kind, team }) => kind === 'tower' && team === 0)!;
  damage(game, rival, tower, 99999, 'true');
  expect([player.dead, tower.dead, player.k.channel?.type]).toEqual([false, false, 'recall']);
  run(4);
  expect([game.inShop(player), !!ui.lesson]).toEqual([true, true]);
  game.end(0);
  run(6);
  ui.go('select');
  startMatch(ui);
  expect(ui.lesson).toBeUndefined();
});

test('building takes 30 ms of a frame at most', () => {
  const { game: ui, run } = openGame(UI);
  run(4);
  let [done, clock] = [0, 0];
  vi.spyOn(performance, 'now').mockImplementation(() => clock);
  ui.stepI = 0;
  ui.steps = Array.from({ length: 5 }, () => () => {
    done++;
    clock += 20;
  });
  ui.frame(performance.now());
  vi.restoreAllMocks();
  expect(done).toBe(2);
});
