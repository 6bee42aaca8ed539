import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { unitUnder } from './front/camera.ts';
import { onVictory } from './front/ending.ts';
import { sendChat } from './front/typing.ts';
import { playMatch } from './matches.ts';
import { abCd, av, chainLightning, tendAbilities, wave } from './rules/abilities.ts';
import { nextEnemyObjective } from './rules/ai/know.ts';
import { nextComponent, ownsBuilt } from './rules/ai/shop.ts';
import { grantChest, normalize, openChest, pickRarity, rollItem } from './rules/cosmetics.ts';
import { damage } from './rules/damage.ts';
import { fall } from './rules/death.ts';
import { buy, buyPlan, giveGold, giveXp, newItem, pickupDrop, sell, tendItems, toInventory } from './rules/economy.ts';
import { Game, type Setup } from './rules/game.ts';
import { usable } from './rules/items-used.ts';
import { Lesson, steps } from './rules/lesson.ts';
import { GameMap } from './rules/map.ts';
import { DT, MAP } from './rules/numbers.ts';
import { glyph, scan, spawnWaves } from './rules/objectives.ts';
import { order } from './rules/orders.ts';
import { acquire, canAttack, canDeny, drawAggro, structureVulnerable } from './rules/query.ts';
import { look } from './rules/sight.ts';
import { recalc } from './rules/stats.ts';
import { addStatus, tickStatus } from './rules/status.ts';
import type { Kind, Unit } from './rules/types.ts';
import { lineCount } from './tables/chat.ts';
import { BY_ID, COSMETICS, SLOTS } from './tables/cosmetics.ts';
import { HERO_ORDER, HEROES } from './tables/heroes.ts';
import { ITEMS } from './tables/items.ts';
import { STATUSES, type StatusDef } from './tables/statuses.ts';
import { UI } from './ui.ts';
import { ICONS } from './view/ability-icons.ts';
import { ART } from './view/item-icons.ts';
import { drawWorld, placeOf } from './view/world.ts';

const heroes = HERO_ORDER.slice(0, 10);
const newGame = (setup: Partial<Setup> = {}) =>
  new Game({ picks: heroes.map((hero, at) => ({ hero, team: at < 5 ? 0 : 1, bot: at > 0, name: hero })), ...setup });
const stand = (game: Game, kind: Kind, team: number, x: number, y: number, props: Partial<Unit> = {}) => {
  const unit = game.mkUnit(kind, team, x, y, { r: 20, ...props });
  unit.base = { ...unit.base, range: 400, walkSpeed: 300, dmg: [10, 10] };
  recalc(game, unit);
  unit.maxHp = unit.hp = 1000;
  unit.vis = [true, true];
  return unit;
};
const [X, Y] = [9000, 9000];

// ── A whole match ──

test('ten bots play a match to its end, and the same seed gives the same end', () => {
  // Thin walls save the time of those who wait for this.
  const { winner, minutes } = playMatch(3, 2, { walls: 0.12 });
  expect(winner).toBeGreaterThanOrEqual(0);
  expect(minutes).toBeGreaterThan(4);
  const early = () => {
    const game = newGame({ rng: mulberry32(5), diff: 2, isQuiet: true });
    while (game.time < 100) game.tick();
    return game.heroes.map(({ x, y, hp, xp, safeGold }) => [x, y, hp, xp, safeGold]);
  };
  expect(early()).toEqual(early());
});

// ── Who attacks whom ──

test('one takes the creep before the hero, and the hero before the tower', () => {
  const game = newGame();
  const unit = stand(game, 'creep', 0, X, Y);
  const choose = (...others: [Kind, number][]) => {
    const made = others.map(([kind, edge], at) =>
      stand(game, kind, 1, X + (at ? -1 : 1) * (edge + 20), Y, { structure: kind === 'tower', tier: 1 }),
    );
    const found = acquire(game, unit, 400)?.kind;
    for (const one of made) fall(game, one, undefined);
    return found;
  };
  const hero = game.heroes[9]!;
  game.place(hero, X - 100 - hero.r, Y);
  hero.vis = [true, true];
  expect(choose(['creep', 200])).toBe('creep');
  game.place(hero, 500, 15_000);
  expect([choose(['tower', 100], ['creep', 390]), choose(['tower', 100], ['creep', 410])]).toEqual(['creep', 'tower']);
});

test('a creep forgets after two seconds, and is deaf a little longer', () => {
  const game = newGame();
  const [hero, victim] = [game.heroes[0]!, game.heroes[9]!];
  game.place(hero, X, Y);
  const creep = stand(game, 'creep', 1, X + 300, Y);
  drawAggro(game, hero, victim);
  const first = creep.forced!;
  game.time += 2.2;
  drawAggro(game, hero, victim);
  expect([first.until + 20, creep.forced]).toEqual([expect.closeTo(2, 5), first]);
  game.time += 0.2;
  drawAggro(game, hero, victim);
  expect(creep.forced).not.toBe(first);
});

test.each([
  ['creep', 0.5, false],
  ['creep', 0.49, true],
  ['tower', 0.1, false],
  ['tower', 0.09, true],
  ['courier', 0.01, false],
] as const)('a friendly %s at %f of its health: may be denied, %s', (kind, share, may) => {
  const game = newGame();
  const unit = stand(game, kind, 0, X, Y);
  unit.hp = unit.maxHp * share;
  expect([canDeny(game.heroes[0]!, unit), canAttack(game, game.heroes[0]!, unit)]).toEqual([may, may]);
});

// ── Money and things ──

test('what one has of a thing is not paid twice', () => {
  const game = newGame();
  const hero = game.heroes[0]!;
  const price = (...held: string[]) => {
    hero.items = Array.from({ length: 6 }, (_, at) => (held[at] ? newItem(game, held[at]) : undefined));
    return buyPlan(hero, 'heart').cost;
  };
  const { recipe = 0 } = ITEMS.heart!;
  const [bottle, belt] = [ITEMS.bigheart!.cost, ITEMS.belt!.cost];
  expect([price(), price('belt'), price('belt', 'belt', 'bigheart', 'bigheart')]).toEqual([
    recipe + 2 * bottle + 2 * belt,
    recipe + 2 * bottle + belt,
    recipe,
  ]);
  expect(nextComponent(hero, 'heart')).toBeUndefined();
  price('heart');
  expect([ownsBuilt(hero, 'belt'), ownsBuilt(hero, 'cloak')]).toEqual([true, false]);
  hero.stash[0] = newItem(game, 'mango');
  expect(ownsBuilt(hero, 'mango')).toBe(false);
});

test('a mistake is taken back for ten seconds', () => {
  const game = newGame();
  const hero = game.heroes[0]!;
  const got = (id: string, seconds: number, charges?: number) => {
    hero.items[0] = { ...newItem(game, id), ...(charges !== undefined && { charges }) };
    game.time += seconds;
    const before = hero.looseGold;
    sell(game, hero, 'items', 0);
    return hero.looseGold - before;
  };
  expect([got('belt', 9.9), got('belt', 10), got('bottle', 20, 0)]).toEqual([450, 225, 300]);
  hero.looseGold = 100;
  expect(buy(game, hero, 'belt')).toBe(false);
  expect(toInventory(game, hero, { id: 'tp', charges: 0, cd: 0, boughtT: 0 })).toBe(true);
  expect([hero.tp.charges, hero.items.filter(Boolean)]).toEqual([2, []]);
});

test('on the hardest level bots earn a quarter more; two levels at once give two points', () => {
  const game = newGame({ diff: 3 });
  const earned = [0, 1].map((at) => {
    const hero = game.heroes[at]!;
    const before = hero.safeGold;
    giveGold(game, hero, 100, true);
    return hero.safeGold - before;
  });
  const hero = game.heroes[0]!;
  giveXp(game, hero, 500);
  expect([earned, hero.level, hero.points]).toEqual([[100, 125], 3, 3]);
});

// ── The land's own ──

test('buildings open one after the other', () => {
  const game = newGame();
  const tower = (lane: string, tier: number) =>
    game.structs.find((one) => one.team === 1 && one.lane === lane && one.tier === tier)!;
  const ancient = game.structs.find(({ kind, team }) => kind === 'ancient' && team === 1)!;
  const open = () => [tower('mid', 2), tower('base', 4), ancient].map((one) => structureVulnerable(game, one));
  const seen = [open()];
  for (const tier of [1, 2, 3]) fall(game, tower('mid', tier), game.heroes[0]);
  seen.push(open());
  for (const one of game.structs.filter(({ team, tier }) => team === 1 && tier === 4)) fall(game, one, game.heroes[0]);
  seen.push(open());
  expect(seen).toEqual([
    [false, false, false],
    [true, true, false],
    [true, true, true],
  ]);
  glyph(game, 1);
  expect(nextEnemyObjective(game, 0, 'top')?.tier).toBe(1);
  fall(game, ancient, game.heroes[0]);
  expect(game.winner).toBe(0);
});

test('waves grow by the clock, and by what has fallen', () => {
  const wave = (minute: number, number: number, fallen: boolean) => {
    const game = newGame();
    game.time = minute * 60;
    game.waveN = number - 1;
    if (fallen) game.raxDead[1]!.mid!.melee = true;
    spawnWaves(game);
    const types = game.units
      .filter(({ kind, team, lane }) => kind === 'creep' && team === 0 && lane === 'mid')
      .map(({ creepType }) => creepType);
    return types.join(' ');
  };
  expect([wave(0, 1, false), wave(15, 4, false), wave(29.98, 5, true)]).toEqual([
    'melee melee melee ranged',
    'melee melee melee melee ranged siege',
    'melee_super melee_super melee_super melee_super ranged',
  ]);
});

test('before the horn nobody listens, and a glyph rests five minutes', () => {
  const game = newGame();
  const heard = [scan(game, 0, X, Y)];
  game.time = 0;
  heard.push(scan(game, 0, X, Y), scan(game, 0, X, Y));
  const used = [glyph(game, 0)];
  game.time = 299;
  used.push(glyph(game, 0));
  game.time = 300;
  used.push(glyph(game, 0));
  expect([heard, used]).toEqual([
    [false, true, false],
    [true, false, true],
  ]);
});

test('whoever has beaten Grothak is paid, also when no hero did it', () => {
  const game = newGame();
  game.time = 1;
  game.tick();
  const creep = stand(game, 'creep', 1, X, Y, { lane: 'mid' });
  fall(game, game.grothak!, creep);
  expect([game.teamStats[1]!.grothaks, game.drops.map(({ item }) => item.id)]).toEqual([1, ['vowstone']]);
  game.grothakAt = 0;
  game.tick();
  fall(game, game.grothak!, game.heroes[0]);
  expect(game.drops.map(({ item }) => item.id)).toEqual(['vowstone', 'vowstone', 'moonwax']);
  // Whoever hides the token at home does not keep it from everybody for ever.
  const hero = game.heroes[0]!;
  pickupDrop(game, hero, game.drops[0]!);
  [hero.stash[0], hero.items] = [hero.items.find((item) => item?.id === 'vowstone'), Array(6).fill(undefined)];
  game.time += 301;
  tendItems(game, hero, 0.5);
  expect([game.vowstoneHolder, hero.stash[0], pickupDrop(game, hero, game.drops[0]!)]).toEqual([
    undefined,
    undefined,
    true,
  ]);
});

test('the map is the same each time, and nobody is sent into a wall', () => {
  const map = new GameMap();
  expect(map.trees).toEqual(new GameMap().trees);
  expect([map.trees.length, map.heightFn(0, MAP - 4200), map.heightFn(0, MAP - 4199), map.heightFn(600, 600)]).toEqual([
    300, 1, 2, 1,
  ]);
  const [x, y] = map.lanePoint('top', 0.3);
  expect(map.laneProgress('top', x, y)).toEqual([expect.closeTo(0.3, 4), expect.closeTo(0, 4)]);
  const tree = map.trees[0]!;
  expect([map.walkable(tree.x, tree.y), map.walkable(...map.nearestWalkable(tree.x, tree.y))]).toEqual([false, true]);
  expect(map.treesNear(tree.x, tree.y, 0)).toEqual([tree]);
});

// ── Spells ──

test('statuses are refreshed, refused and run out', () => {
  const game = newGame();
  const [hero, other] = [game.heroes[0]!, game.heroes[9]!];
  const stunned = (t: number) => addStatus(game, hero, { tag: 'stun', src: other.id, t, stun: true, debuff: true })?.t;
  expect([stunned(2.5), stunned(1), stunned(3)]).toEqual([2.5, 2.5, 3]);
  addStatus(game, hero, { tag: 'headphones', t: 9, immune: true });
  expect([addStatus(game, hero, { tag: 'slow', src: 1, debuff: true }), stunned(4)]).toEqual([undefined, 4]);
  hero.status = [];
  addStatus(game, hero, { tag: 'rune_regen', t: 30, regenPct: 6 });
  expect([tickStatus(game, hero), hero.status]).toEqual([true, []]);
});

test('lightning for four that finds two hits each once, and a wave nobody twice', () => {
  const game = newGame();
  const hero = game.heroes[0]!;
  game.place(hero, X, Y);
  const foes = [200, 500].map((away) => stand(game, 'creep', 1, X + away, Y));
  chainLightning(game, hero, foes[0]!, 100, 4);
  expect(foes.map(({ hp }) => hp)).toEqual([900, 900]);
  const met: Unit[] = [];
  const shot = wave(
    game,
    hero,
    { x: X + 900, y: Y },
    {
      length: 900,
      width: 200,
      speed: 900,
      onHit: (unit) => met.push(unit),
    },
  );
  for (let step = 0; step < 40; step++) {
    shot.x += 900 * DT;
    shot.onStep!(shot);
  }
  expect(met).toEqual(foes);
});

test('values follow rank and talents, and no cooldown is negative', () => {
  const game = newGame();
  const hero = game.heroes[0]!;
  const { abilities, talents } = hero.def;
  expect(av(hero, 0, 'dmg')).toBe(abilities[0]!.v.dmg![0]);
  hero.ranks[0] = 4;
  const before = [av(hero, 0, 'dmg'), abCd(hero, 0)];
  hero.talents = [0, 0, -1, -1];
  expect([av(hero, 0, 'dmg'), abCd(hero, 0)]).toEqual([before[0]! + talents[0]![0].v, before[1]! + talents[1]![0].v]);
  addStatus(game, hero, { tag: 'rune_arcane', arcane: true, t: 5 });
  expect(abCd(hero, 0)).toBeCloseTo((before[1]! + talents[1]![0].v) * 0.7);
  hero.cds = [10, 0, 0, 10];
  hero.items[0] = newItem(game, 'scepter');
  tendAbilities(hero, 3);
  expect(hero.cds).toEqual([7, 0, 0, 6]);
});

test('from behind trees one is not seen, and an unseen one cannot be struck', () => {
  const game = newGame();
  const [hero, other] = [game.heroes[0]!, game.heroes[9]!];
  const { map } = game;
  const tree = map.trees.find(({ x, y }) => {
    const isOpen = (away: number) => map.walkable(x + away, y) && map.heightAt(x + away, y) === 1;
    return [-250, -150, 100, 200, 250].every(isOpen) && map.treesNear(x, y, 160).length === 1;
  })!;
  game.place(hero, tree.x - 250, tree.y);
  game.place(other, tree.x + 250, tree.y);
  look(game);
  const before = canAttack(game, hero, other);
  tree.alive = false;
  look(game);
  expect([before, canAttack(game, hero, other)]).toEqual([false, true]);
  damage(game, hero, other, 99_999, 'pure');
  expect([other.dead, hero.kills]).toEqual([true, 1]);
});

// ── The first match ──

test('their tower waits until everything has been explained, and who is nearly eaten is called back', () => {
  const game = new Game({
    picks: [
      { team: 0, hero: 'pyrelle', bot: false, name: 'pupil' },
      { team: 1, hero: 'twinnow', bot: true, name: 'somebody' },
    ],
    isLesson: true,
  });
  const [pupil] = game.heroes as [Unit];
  const lesson = new Lesson(game, pupil);
  expect([0, 1].map((slot) => lesson.mayLearn(slot))).toEqual([true, false]); // Q is what he is told to press.
  const tower = game.structs.find(({ kind, team }) => kind === 'tower' && team === 1)!;
  const hurt = () => {
    lesson.tick(DT);
    return damage(game, pupil, tower, 100);
  };
  const waits = hurt();
  pupil.hp = 1;
  lesson.tick(DT);
  const told = [lesson.step.id];
  pupil.hp = pupil.maxHp;
  lesson.at = steps.length - 1;
  lesson.tick(DT);
  told.push(lesson.step.id);
  game.time += 2;
  expect([waits, hurt() > 0, told]).toEqual([0, true, ['hurt', 'tower']]);
});

test('who says that he is beside the pupil goes where the pupil goes', () => {
  const game = new Game({
    picks: [
      { team: 0, hero: 'pyrelle', bot: false, name: 'pupil' },
      { team: 0, hero: 'kordan', bot: true, name: 'friend' },
      { team: 1, hero: 'twinnow', bot: true, name: 'somebody' },
    ],
    isLesson: true,
  });
  const [pupil, friend] = game.heroes as [Unit, Unit];
  order(game, pupil, { type: 'move', x: 1900, y: 15_000 });
  const apart: number[] = [];
  while (game.tickN < 30 * 25) {
    game.tick();
    apart.push(Math.hypot(pupil.x - friend.x, pupil.y - friend.y));
  }
  expect([pupil.order, Math.max(...apart) < 400]).toEqual([undefined, true]);
});

// ── Everything has its picture, its words and its use ──

test('each ability, item and garment can be seen, read and used', () => {
  const missing: string[] = [];
  const check = (what: string, isThere: unknown) => void (isThere || missing.push(what));
  const isTold = (pair: readonly string[]) => pair.length === 2 && pair.every(Boolean);
  for (const [id, hero] of Object.entries(HEROES)) {
    for (const { key, name, text, tgt, cast, use } of hero.abilities) {
      check(`${key}: icon`, ICONS[key]);
      check(`${key}: text`, isTold(name) && isTold(text));
      check(`${key}: deed`, tgt === 'passive' || (cast && use !== 'never'));
    }
    for (const { ab, k } of hero.talents.flat())
      check(`${id}: talent ${ab} ${k}`, k === 'cd' || hero.abilities[ab]!.v[k]);
    for (const item of hero.builds.flat()) check(`${id}: ${item}`, ITEMS[item]);
    check(`${id}: things to wear`, SLOTS[id]);
  }
  for (const [id, item] of Object.entries(ITEMS)) {
    check(`${id}: icon`, ART[id]);
    check(`${id}: text`, isTold(item.name) && isTold(item.note));
    check(`${id}: deed`, !item.active || usable.includes(item.active));
    // Scrolls, and what is found, are thought of elsewhere.
    check(`${id}: a bot who uses it`, !item.active || item.use !== 'never' || id === 'tp');
  }
  for (const [tag, { icon = tag, name, does }] of Object.entries<StatusDef>(STATUSES)) {
    check(`${tag}: icon`, ICONS[icon] ?? ART[icon]);
    check(`${tag}: text`, isTold(name) && isTold(does));
  }
  expect(missing).toEqual([]);
  expect([COSMETICS.length, lineCount >= 150]).toEqual([108, true]);
});

// ── Chests ──

test('a chest holds what one has not, and stored nonsense is forgotten', () => {
  const [first] = COSMETICS;
  const { id, hero, slot } = first!;
  expect(normalize('x')).toEqual(normalize({}));
  const raw = {
    owned: [id, id, 'gone'],
    chests: [{ hero, src: 'gift' }, { hero: 'nobody' }],
    equipped: { [hero]: { [slot]: id, back: id } },
  };
  expect(normalize(raw)).toEqual({
    owned: [id],
    chests: [{ hero, src: 'match' }],
    equipped: { [hero]: { [slot]: id } },
    opened: 1,
  });
  const col = normalize({ owned: COSMETICS.slice(2).map((one) => one.id) });
  expect([grantChest(col, hero, 'match'), grantChest(col, hero, 'match'), grantChest(col, hero, 'match')]).toEqual([
    true,
    true,
    false,
  ]);
  while (openChest(col, mulberry32(1)));
  expect([col.owned.length, rollItem(col, hero, mulberry32(1))]).toEqual([108, undefined]);
  expect(pickRarity([{ rarity: 'wonder' }], () => 0.99)).toBe('wonder');
  expect(Object.keys(BY_ID)).toHaveLength(108);
});

// ── In its window ──

test('from the title through the lobby into a match, and out again', () => {
  const { game: ui, run, press, host, end } = openGame(UI, { width: 800, height: 600 });
  run(0.2);
  ui.profile.lessons = 1; // Enter leads a newcomer into the first match.
  press('Enter', 'Enter', 'Enter');
  expect([ui.screen, ui.lineup.isChosen]).toEqual(['pick', true]);
  run(5);
  expect([ui.screen, ui.player?.heroId]).toEqual(['game', ui.sel.hero]);
  // At home the others, who are drawn by chance, would stand in the way.
  const crowd = [3, 4, 5].map(() => stand(ui.g!, 'creep', 1, X, Y, { creepType: 'melee' }));
  ui.R.centerOn(X, Y);
  for (let frame = 0; frame < 90; frame++) drawWorld(ui, ui.g!, 1 / 30);
  const clicked = crowd.map((one) => {
    const [x, y] = placeOf(ui.R, one);
    return unitUnder(ui, x, y - 12, (unit) => crowd.includes(unit)); // Heroes walk about there, too.
  });
  expect(clicked.map((one) => one?.id)).toEqual(crowd.map(({ id }) => id));
  for (const one of crowd) fall(ui.g!, one, undefined);
  const before = ui.g!.time;
  host.isActive = false;
  run(2);
  expect(ui.g!.time - before).toBeLessThan(0.2);
  host.isActive = true;
  press('KeyB', 'KeyN', 'Escape', 'Escape');
  expect([ui.overlay, ui.player!.items.filter(Boolean).length]).toEqual(['menu', 1]);
  press('Escape');
  sendChat(ui, '-gold 5000');
  expect(ui.chat.shown.at(-1)?.sys).toBe(true);
  expect(ui.mayClose()).toBe(false);
  press('Escape');
  ui.news.tell('…');
  expect(ui.news.told?.text).toBe('…');
  run(2.9);
  expect(ui.news.told).toBeUndefined();
  const { wins, losses } = ui.profile;
  ui.g!.winner = 0;
  onVictory(ui, ui.g!, 0);
  onVictory(ui, ui.g!, 0);
  expect([ui.profile.wins + ui.profile.losses - wins - losses, ui.chests.collection.chests.length > 0]).toEqual([
    1,
    true,
  ]);
  run(3);
  ui.chests.open(true);
  run(2);
  expect([ui.isOver, ui.chests.reward?.item?.id]).toEqual([true, ui.chests.shown?.res.item.id]);
  end();
});
