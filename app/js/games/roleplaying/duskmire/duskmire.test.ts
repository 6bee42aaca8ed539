/*
 * Tests the rules directly and the game in its window. The Bot plays whole games for each class,
 * with saving and loading on the way; smaller tests set up one situation by hand, often by
 * overwriting stats, monsters or gold, and then read the state or the events that the rules left
 * behind. Games start from fixed seeds, so shares counted over hundreds of tries are meant to come
 * out alike on each run. The last group drives the UI with clicks and keys and waits wherever
 * storage is involved.
 */
import { expect, test, vi } from 'vitest';
import { Dice } from '#lib/dice.ts';
import { openGame, playThrough } from '../../../testing/driver.ts';
import { Bot } from './bot.ts';
import { gainXP, recalc, spendPoint } from './rules/character.ts';
import { explode, heroMelee, spawnProj } from './rules/fight.ts';
import { Game } from './rules/game.ts';
import { buildLevel, extraFloor } from './rules/generate.ts';
import { itemValue, makeUnique, newItem, randomConsumable, randomItem, slotFor } from './rules/items.ts';
import { bfsDist, footField, Level, lineClear, THEMES, tile } from './rules/level.ts';
import { createMonster } from './rules/monsters.ts';
import { cmdMove } from './rules/orders.ts';
import { autoEquip, beltClick, dropItem, invAdd, invClick, pickUp, wear } from './rules/pack.ts';
import { RNG } from './rules/random.ts';
import { isSavedGame, loadGame, saveGame } from './rules/saved.ts';
import { spellDamage } from './rules/spells.ts';
import { breakBarrel, disarm } from './rules/things.ts';
import { buy } from './rules/trade.ts';
import { enterLevel, openPortal, respawn, useStairs } from './rules/travel.ts';
import type { ClassId, Monster, Props } from './rules/types.ts';
import { AFFIXES } from './tables/affixes.ts';
import { type Base, baseList } from './tables/bases.ts';
import { MONSTERS } from './tables/monsters.ts';
import { UI } from './ui.ts';

const newGame = (cls: ClassId = 'warrior', seed = 5) => new Game({ seed, cls, name: 'Проба' });
const open = (w = 9, h = 9) => {
  const level = new Level(1, w, h, THEMES.cathedral);
  for (let at = 0; at < w * h; at++) level.set(at % w, Math.floor(at / w), tile.FLOOR);
  return level;
};
const told = (game: Game, kind = 'message') =>
  game.events.filter((event) => event.kind === kind).map(({ data }) => data);

// ── A whole game ──

/** A restless player: he leaves at some ten chance moments, in fights, too, and goes on from what was kept. */
function winWith(cls: ClassId, seed: number): Bot {
  // Replaced after each reload. The callbacks below read this variable when they run, so they
  // follow the new bot; a bot handed over once would go on playing the abandoned game.
  let bot = new Bot(newGame(cls, seed));
  const chance = new Dice(seed);
  const left = new Set<string>();
  playThrough(
    { act: () => bot.act() },
    [
      {
        name: 'all quests',
        isDone: () => bot.hasWon,
        most: 150_000,
        act: ({ act }) => {
          act();
          const { hero, level } = bot.game;
          // Saving is left out while the hero is dead. At one chance in 2500 a game of 25,000 acts
          // is reloaded some ten times.
          if (hero.dead || !chance.chance(1 / 2500)) return;
          left.add(level.monsters.some(({ active }) => active) ? 'fight' : 'peace');
          // The trip through text drops whatever JSON cannot carry, so a field that lives only in
          // memory is missed here as it would be after a real reload.
          const record: unknown = JSON.parse(JSON.stringify(saveGame(bot.game)));
          if (!isSavedGame(record)) throw new Error('The saved game is not accepted');
          bot = new Bot(loadGame(record));
        },
      },
    ],
    () => bot.report,
  );
  // Guards the test itself: a run that happened to save only in quiet moments would prove less
  // than it claims.
  expect(left).toEqual(new Set(['fight', 'peace']));
  return bot;
}

test.each(['warrior', 'rogue', 'mage'] as const)('a %s wins with all quests done', (cls) => {
  const { game } = winWith(cls, 7);
  expect(game.victory).toBe(true);
  expect(JSON.stringify(saveGame(game)).length).toBeLessThan(120_000);
  // The stair that should not be there leads to a lamp, a board, Boris, and whoever wrote the letters.
  enterLevel(game, 16, 'down');
  const { down } = game.level;
  useStairs(game, down!.x, down!.y);
  expect([game.level.index, game.level.npcs.map(({ id }) => id)]).toEqual([extraFloor, ['boris', 'brother']]);
});

test('the same seed and commands give the same end', () => {
  const play = () => {
    const bot = new Bot(newGame('rogue', 11));
    // 6000 acts of 0.08 seconds are eight minutes of play. Chance drawn from anywhere but the seed
    // would soon lead the two games apart.
    for (let deed = 0; deed < 6000; deed++) bot.act();
    return JSON.stringify(saveGame(bot.game));
  };
  expect(play()).toBe(play());
});

// ── Floors ──

test('of many seeds no floor has a place that must be reached and cannot be', () => {
  const lost: string[] = [];
  for (let seed = 1; seed <= 24; seed++) {
    for (let index = 1; index <= extraFloor; index++) {
      const level = buildLevel(seed, index);
      const start = level.near(level.up!.x, level.up!.y, (x, y) => !level.blocked(x, y), 2)!;
      const steps = footField(level, start.x, start.y);
      // A goal may itself be blocked, so it is enough to stand on one of the nine tiles on and
      // around it. A diagonal neighbour counts only if cornerOk lets him act past the corner.
      const isBeside = (x: number, y: number) =>
        [-1, 0, 1].some((dy) =>
          [-1, 0, 1].some((dx) => steps[(y + dy) * level.w + x + dx]! >= 0 && level.cornerOk(x + dx, y + dy, -dx, -dy)),
        );
      for (const { x, y } of level.goals) if (!isBeside(x, y)) lost.push(`seed ${seed}, floor ${index}: ${x}, ${y}`);
    }
  }
  expect(lost).toEqual([]);
});

test('sight, ways and what is remembered of them', () => {
  const level = open();
  level.set(4, 4, tile.WALL);
  level.set(0, 5, tile.DOOR);
  // The wall at 4, 4 hides what lies behind it, but is itself seen: the last tile of a line does
  // not block it, neither straight on nor diagonally.
  expect([lineClear(level, 3, 4, 5, 4), lineClear(level, 3, 4, 4, 4), lineClear(level, 3, 3, 4, 4)]).toEqual([
    false,
    true,
    true,
  ]);
  // The field is indexed by y * 9 + x. The tile at 4, 3 is a diagonal neighbour of the start, yet
  // takes 2 steps, because the straight way would cut the wall's corner. The door at 0, 5 takes 3,
  // and the wall is -1.
  const steps = bfsDist(level, 3, 4);
  // Not past the corner of the wall; into a closed door.
  expect([steps[3 * 9 + 4], steps[5 * 9], steps[4 * 9 + 4]]).toEqual([2, 3, -1]);
  const small = new Level(1, 6, 1, THEMES.cathedral);
  small.explored.set([0, 0, 1, 1, 1, 0]);
  // Saved as lengths of runs that begin with the unexplored: two dark, three seen, one dark. A row
  // that begins with a seen tile therefore starts with a run of 0.
  expect(small.seen.save()).toBe('2,3,1');
  small.explored.set([1, 0, 1, 1, 1, 0]);
  expect(small.seen.save()).toMatch(/^0,/);
});

test('who is sent into a wall or into the dark goes as near as he can', () => {
  const game = newGame();
  enterLevel(game, 1, 'down');
  const { hero, level } = game;
  level.monsters = [];
  for (const [x, y] of [
    [-5, hero.ty],
    [level.w + 3, hero.ty],
    [hero.tx, -4],
    [hero.tx, level.h + 9],
  ] as const) {
    const away = () => Math.hypot(x - hero.tx, y - hero.ty);
    game.putHero(level.up!.x, level.up!.y);
    game.look();
    const before = away();
    cmdMove(game, x, y);
    // Four seconds of game time. After them the order must be gone as well, so he has stopped and
    // is not still pushing at the wall.
    for (let step = 0; step < 40; step++) game.step(0.1);
    expect(away()).toBeLessThanOrEqual(before);
    expect(hero.order).toBeNull();
  }
});

test('a portal opens where nothing lies whose name would take the click, and nothing falls into it', () => {
  const game = newGame();
  enterLevel(game, 1, 'down');
  const { hero, level } = game;
  // Caps on his own tile and the four straight neighbours force the portal to look further. The
  // nine dropped on it afterwards must all slide to other tiles.
  for (const [dx, dy] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [-1, 0],
    [0, -1],
  ] as const)
    dropItem(level, newItem(game, 'cap'), hero.tx + dx, hero.ty + dy);
  openPortal(game);
  const { x, y } = game.portal!;
  for (let more = 0; more < 9; more++) dropItem(level, newItem(game, 'cap'), x, y);
  expect(level.items.filter((lying) => lying.x === x && lying.y === y)).toEqual([]);
});

test('on the floors of one band every book is another', () => {
  for (const band of [
    [1, 2, 3, 4],
    [5, 6, 7, 8],
  ]) {
    const books = band.flatMap((index) =>
      buildLevel(11, index).objects.flatMap(({ type, what }) => (type === 'book' ? [what!] : [])),
    );
    expect(new Set(books).size).toBe(books.length);
  }
});

test('the stairs offer the bands that were reached, and one of them is sealed', () => {
  const game = newGame();
  const down = () => {
    game.events = [];
    enterLevel(game, 0, 'town');
    useStairs(game, game.level.down!.x, game.level.down!.y);
    // With one band reached there is no menu and he goes straight down, so the floor he arrived on
    // is taken instead. That is why a depth of 4 gives 1 and not a list.
    return told(game, 'stairsMenu')[0]?.levels ?? game.level.index;
  };
  const offered = [4, 7, 20].map((depth) => {
    game.maxDepth = depth;
    return down();
  });
  expect(offered).toEqual([1, [1, 5], [1, 5, 9, 13]]);
  enterLevel(game, 15, 'down');
  useStairs(game, game.level.down!.x, game.level.down!.y);
  expect([game.level.index, told(game).at(-1)?.text]).toEqual([15, expect.stringMatching(/^Проход запечатан/)]);
  game.quests.morvain = 2;
  useStairs(game, game.level.down!.x, game.level.down!.y);
  expect(game.level.index).toBe(16);
});

test('a barrel breaks once, and a trap may be talked out of it', () => {
  const game = newGame();
  enterLevel(game, 3, 'down');
  const barrel = game.level.objects.find(({ type }) => type === 'barrel')!;
  barrel.explosive = true;
  breakBarrel(game, barrel);
  // The second blow must add no event, so a barrel cannot explode or yield anything twice.
  const { length } = game.events;
  breakBarrel(game, barrel);
  expect([barrel.used, barrel.solid, game.events.length]).toEqual([true, false, length]);
  // At dex 10 a quarter should succeed; one decimal place allows 0.20 to 0.30. Each try gets its
  // own copy of the chest, since disarm may use it up, and dex is set again in case the stats were
  // recalculated.
  const results = Array.from({ length: 400 }, () => {
    game.hero.stats.dex = 10;
    const chest = { type: 'chest', x: 1, y: 1, solid: true, used: false, trap: true, idx: 0 } as const;
    game.events = [];
    disarm(game, { ...chest });
    return told(game)[0]?.text === 'Ловушка обезврежена.';
  });
  expect(results.filter(Boolean).length / 400).toBeCloseTo(0.25, 1);
});

test('who falls wakes up in town with half of his gold', () => {
  const game = newGame();
  const wake = (gold: number) => {
    Object.assign(game.hero, { gold, dead: true, life: 0 });
    game.events = [];
    respawn(game);
    return [game.hero.gold, told(game).at(-1)?.text];
  };
  // Half is rounded down in his favour: of 101 he loses 50 and keeps 51. Of a single coin he loses
  // nothing, and the message then leaves the loss out.
  expect(wake(101)).toEqual([51, 'Ты вновь в Харроумире. Потеряно 50 золота.']);
  expect(wake(1)).toEqual([1, 'Ты вновь в Харроумире.']);
});

// ── Fights ──

const skeletonBeside = (game: Game, more: Partial<Monster> = {}) => {
  enterLevel(game, 1, 'down');
  game.level.monsters = [];
  const { hero, level } = game;
  // A million life lets it outlast hundreds of blows, and its own RNG leaves the game's chance
  // untouched. What is passed in more comes last and so overrides the rest.
  const monster = Object.assign(createMonster(MONSTERS.skeleton!, 1, new RNG(1)), { life: 1e6, maxLife: 1e6 }, more);
  const place = level.near(hero.tx, hero.ty, (x, y) => level.free(x, y), 1)!;
  level.place(monster, place.x, place.y);
  level.monsters.push(monster);
  return monster;
};

test('a blow hits as often as attack and armour say, more often what is stone', () => {
  const game = newGame('rogue');
  const monster = skeletonBeside(game);
  const share = (toHit: number, ac: number, stoneT = 0) => {
    Object.assign(monster, { ac, stoneT });
    let hits = 0;
    for (let blow = 0; blow < 600; blow++) {
      // Set before each blow, so that a recalculation on the way cannot change what is measured.
      // With 600 blows the share may stray by 0.05 from one half.
      game.hero.stats.toHit = toHit;
      game.events = [];
      heroMelee(game, monster);
      if (told(game, 'sfx').some(({ id }) => id === 'hit')) hits++;
    }
    return hits / 600;
  };
  expect(share(100, 50)).toBeCloseTo(0.5, 1);
  expect(share(100, 50, 5)).toBeGreaterThan(0.9);
  expect(share(0, 500)).toBeLessThan(0.1);
});

test('who calls others loses his voice, and comes himself', () => {
  const game = newGame();
  game.isBlessed = true;
  enterLevel(game, 3, 'down');
  const { hero, level } = game;
  for (const one of level.monsters) level.unplace(one);
  const singer = createMonster(MONSTERS.chorister!, 3, game.rng);
  level.monsters = [singer];
  const place = level.near(
    hero.tx,
    hero.ty,
    (x, y) => level.free(x, y) && Math.hypot(x - hero.tx, y - hero.ty) > 2,
    4,
  )!;
  level.place(singer, place.x, place.y);
  singer.active = true;
  for (let moment = 0; moment < 3000; moment++) {
    game.step(0.05);
    // The summoned are taken off the map and out of the list after each step, so they neither fill
    // the tiles nor stand in the singer's way. The loop covers 150 seconds, enough for all five
    // calls and the walk.
    for (const one of level.monsters) if (one.summoned) level.unplace(one);
    level.monsters = [singer];
  }
  expect(singer.calls).toBe(5);
  expect(Math.max(Math.abs(singer.tx - hero.tx), Math.abs(singer.ty - hero.ty))).toBe(1);
});

test('spells hurt as they always did', () => {
  const game = newGame('mage');
  const damage = (id: string, level: number, hero: number, mag = 20) => {
    game.hero.level = hero;
    game.hero.stats.mag = mag;
    return spellDamage(game, id, level);
  };
  expect([damage('fireball', 2, 1), damage('firebolt', 1, 1), damage('nova', 1, 10), damage('portal', 3, 9)]).toEqual([
    [7, 47],
    [4, 13],
    [15, 45],
    [0, 0],
  ]);
});

test('experience may cross two thresholds, and a point in vitality is felt at once', () => {
  const game = newGame();
  const { hero } = game;
  gainXP(game, 1500);
  expect([hero.level, hero.points, told(game, 'levelup').length]).toEqual([3, 10, 2]);
  // Life is put below its maximum first, so that the gain is not cut off at the top. The point is
  // spent before life is read, as the entries of the array below are evaluated from left to right.
  const [life, most] = [(hero.life = 20), hero.stats.maxLife];
  expect([spendPoint(game, 'vit'), hero.life - life]).toEqual([true, hero.stats.maxLife - most]);
});

test('an explosion without radius touches its middle only, and what is aimed at itself flies ahead', () => {
  const game = newGame();
  const monster = skeletonBeside(game, { ac: 0 });
  const before = game.hero.life;
  explode(game, { x: monster.tx, y: monster.ty }, { radius: 0, damage: [5, 5], element: 'fire', owner: 'trap' });
  expect([monster.life, game.hero.life]).toEqual([1e6 - 5, before]);
  // Start and aim are the same point, so they give no direction, and dividing by their distance of
  // 0 would give NaN. The bolt must take the hero's facing, here straight down the y axis at speed
  // 16.
  Object.assign(game.hero, { dirX: 0, dirY: 1 });
  const { vx, vy } = spawnProj(game, 'bolt', { x: 3, y: 3 }, { x: 3, y: 3 }, 'hero');
  expect([vx, vy]).toEqual([0, 16]);
});

// ── Things ──

test('loot keeps its promises', () => {
  const game = newGame();
  // A ring without properties would be useless, so with uniques ruled out each of the 200 must be
  // magic.
  for (let count = 0; count < 200; count++) {
    const item = randomItem(game, 4, { equip: true, cls: ['ring'], uniqueChance: 0 });
    expect([item.base, item.quality]).toEqual(['ring', 'magic']);
  }
  expect(randomItem(game, 0, { equip: true, uniqueChance: 1 }).quality).not.toBe('unique');
  const early = new Set(Array.from({ length: 400 }, () => randomConsumable(game, 1).base));
  expect([...early].sort()).toEqual([
    'book',
    'potion_heal',
    'potion_mana',
    'scroll_heal',
    'scroll_identify',
    'scroll_portal',
  ]);
  expect([itemValue(newItem(game, 'sabre')), itemValue(makeUnique(game, 'potlid')) >= 180]).toEqual([210, true]);
});

test('whatever a name promises is felt by whoever wears the thing', () => {
  const game = newGame();
  const { hero } = game;
  // One thing is worn at a time, and its stats are compared with those of the same thing without
  // properties. The least value of the affix's range is used, so even the weakest roll must change
  // something. The caller turns the result into text at once, before the next recalc can alter it.
  const statsWith = (base: Base, props: Props) => {
    hero.equip = { [slotFor(base)!]: { ...newItem(game, base.id), props } };
    recalc(game);
    return hero.stats;
  };
  const idle = Object.values(AFFIXES).filter(({ key, range, for: kinds }) =>
    kinds.some((kind) => {
      const base = baseList.findLast(({ cls }) => cls === kind)!;
      return JSON.stringify(statsWith(base, { [key]: range[0] })) === JSON.stringify(statsWith(base, {}));
    }),
  );
  expect(idle.map(({ name }) => name)).toEqual([]);
});

test('the pack: middles, swaps and refusals', () => {
  const game = newGame();
  const { hero } = game;
  const held = (base: string) => (hero.cursor = newItem(game, base));
  held('shortsword');
  // Clicked on row 3, the sword is stored at row 2: the click names its middle, the entry its
  // upper corner.
  invClick(game, 3, 3);
  expect(hero.inv[0]).toMatchObject({ x: 3, y: 2 });
  held('cap');
  invClick(game, 1, 1);
  expect(hero.inv[1]).toMatchObject({ x: 1, y: 1 });
  // Over two things nothing happens; over one they change places.
  held('buckler');
  // The click is evaluated before the cursor is read, so each pair shows the answer and what the
  // hand holds after it.
  expect([invClick(game, 2, 2), hero.cursor?.base]).toEqual([false, 'buckler']);
  expect([invClick(game, 0, 0), hero.cursor?.base]).toEqual([true, 'cap']);
  expect([beltClick(game, 5), hero.cursor?.base]).toEqual([false, 'cap']);
});

test('a third ring takes the place of the first, and one sword makes room for two hands', () => {
  const game = newGame();
  const { hero } = game;
  const rings = [1, 2, 3].map(() => newItem(game, 'ring'));
  for (const ring of rings) {
    invAdd(game, ring);
    autoEquip(game, ring);
  }
  expect([hero.equip.ring1, hero.equip.ring2, hero.inv[0]!.item]).toEqual([rings[2], rings[1], rings[0]]);
  // Strength is raised far enough for the large sword, and recalc carries it into the stats. Both
  // the short sword and the buckler must then land in the pack.
  hero.base.str = 99;
  recalc(game);
  const large = newItem(game, 'twohander');
  invAdd(game, large);
  autoEquip(game, large);
  expect([hero.equip.weapon, hero.equip.shield, hero.inv.map(({ item }) => item.base).sort()]).toEqual([
    large,
    undefined,
    ['buckler', 'ring', 'shortsword'],
  ]);
});

test('gold is always picked up, other things need room; what wears out says so and agrees with its name', () => {
  const game = newGame();
  const { hero, level } = game;
  while (invAdd(game, newItem(game, 'potion_heal')));
  const floor = (item: ReturnType<typeof newItem>) => {
    level.items.push({ item, x: 5, y: 5, t: 0 });
    return level.items.at(-1)!;
  };
  expect([
    pickUp(game, floor({ ...newItem(game, 'gold'), qty: 7 })),
    pickUp(game, floor(newItem(game, 'cap'))),
  ]).toEqual([true, false]);
  // Four points of wear on four of durability: one warning on the way and one message at the end,
  // not one per blow. Once broken, the sabre must no longer add its damage.
  hero.equip.weapon = Object.assign(newItem(game, 'sabre'), { dur: 4 });
  game.events = [];
  for (let blow = 0; blow < 4; blow++) wear(game, 'weapon', 1);
  expect(told(game).map(({ text }) => text)).toEqual(['Сабля: предмет почти сломан!', 'Сабля сломана!']);
  expect(hero.stats.dmgMax).toBeLessThan(8);
});

test('shops: endless things stay, others go, and without gold nothing changes', () => {
  const game = newGame();
  const { hero, shops } = game;
  hero.gold = 1000;
  const { length } = shops.saldric;
  // Two purchases leave the shelf as long as before, but each copy gets its own uid, so the four
  // things on the belt stay distinct.
  expect([buy(game, 'saldric', 0), buy(game, 'saldric', 0), shops.saldric.length]).toEqual([true, true, length]);
  expect(new Set(hero.belt.filter(Boolean).map((item) => item!.uid)).size).toBe(4);
  hero.gold = 0;
  expect([buy(game, 'tobble', 0), shops.tobble === null]).toEqual([false, false]);
  hero.gold = 1e6;
  expect([buy(game, 'tobble', 0), shops.tobble]).toEqual([true, null]);
});

test('a record that makes no sense is not played', () => {
  const game = newGame();
  const saved = () => JSON.parse(JSON.stringify(saveGame(game))) as ReturnType<typeof saveGame>;
  expect(isSavedGame(saved())).toBe(true);
  const wrong = [saved(), saved(), saved()];
  // Each record is a copy of its own, spoiled in one place. Plain objects inherit a member called
  // constructor, so a careless lookup in a table of classes would accept this name.
  Object.assign(wrong[0]!.hero, { cls: 'constructor' });
  wrong[1]!.hero.belt[0]!.base = 'nothing';
  Object.assign(wrong[2]!.at, { level: 99 });
  expect(wrong.map(isSavedGame)).toEqual([false, false, false]);
});

// ── In its window ──

/** What is kept comes and goes by itself. */
const soon = (deed: () => void) => vi.waitFor(deed, { timeout: 8000 });

test('begun with a name, played, saved, fallen, continued, and gone without a trace', async () => {
  const { root, game: ui, run, press, click, type, end } = openGame(UI, { width: 320, height: 240 });
  await soon(() => click('Новая игра'));
  (root.querySelector('input') as HTMLInputElement).focus();
  // Were the name put in as markup, the tags would vanish from textContent; they must be read back
  // as typed.
  type('<b>Яна</b>');
  click('Вниз');
  run(0.5);
  const { hero } = ui.game!;
  press('KeyI', 'KeyC');
  expect(root.querySelector('.mire98-panel h3')!.textContent).toBe('<b>Яна</b>');
  press('KeyQ');
  expect(root.textContent).toContain('Заданий пока нет. Поговорите с жителями Харроумира.');
  press('Escape', 'F1');
  expect(ui.state).toBe('help');
  press('F1');
  expect(ui.state).toBe('play');
  hero.gold = 321;
  press('F5');
  await soon(() => expect((run(0.1), root.textContent)).toContain('Игра сохранена'));
  // The bookmark now holds 5 gold and the quick save 321, so F9 shows which of the two it loads.
  hero.gold = 5;
  ui.keeping.bookmark.keep();
  press('F9');
  await soon(() => expect(ui.game!.hero.gold).toBe(321));

  const fallen = ui.game!;
  Object.assign(fallen.hero, { dead: true, life: 0 });
  fallen.emit('death');
  run(2);
  expect(root.querySelector('.mire98-sub')!.textContent).toBe('<b>Яна</b> пал на улицах Харроумира.');
  click('Главное меню');
  // Sought anew at each use, because the menu may have been drawn again since and an old button
  // would no longer be in it.
  const goOn = () => root.querySelector<HTMLElement>('[data-action=continue]')!;
  expect(goOn().textContent).toBe('Продолжить<b>Яна</b> — Воин, ур. 1');
  goOn().click();
  await soon(() => expect([ui.game?.hero.name, ui.game?.hero.dead]).toEqual(['<b>Яна</b>', false]));

  // Whoever leaves before the end was told reads it when he comes back, and once.
  ui.game!.victory = true;
  // The first return must show the ending and the second must not, although victory is still true.
  for (const isTold of [true, false]) {
    press('Escape');
    click('Выйти в главное меню');
    goOn().click();
    await soon(() => expect(ui.game).not.toBeNull());
    expect(root.textContent.includes('Здесь кончается летопись')).toBe(isTold);
    if (isTold) click('Остаться во тьме');
  }
  end();
});

test('every forbidden word is heard, whatever pages its letters open on the way', async () => {
  const { game: ui, run, press, click, end } = openGame(UI, { width: 320, height: 240 });
  await soon(() => click('Новая игра'));
  click('Вниз');
  await soon(() => expect(ui.game).not.toBeNull());
  run(0.5);
  const { hero } = ui.game!;
  // Almost nothing left, so that a refill is plain to see. The letters are pressed as ordinary
  // keys, and play must be running at the end.
  hero.life = 1;
  for (const word of ['OBED', 'GUSAK', 'POLUCHKA']) for (const letter of word) press(`Key${letter}`);
  expect([hero.life, ui.game!.isBlessed, hero.gold, ui.state]).toEqual([hero.stats.maxLife, true, 1100, 'play']);
  end();
});

test('a game that an earlier release kept is there, and a new one leaves it in the list', async () => {
  await new Promise((done) => {
    const emptied = indexedDB.deleteDatabase('orvane_duskmire'); // What other tests have played is newer.
    emptied.onsuccess = emptied.onerror = done;
  });
  const old = newGame('mage');
  old.hero.gold = 777;
  // Written in the earlier shape, straight into localStorage. The entry must appear in the list
  // and its old key must then be gone, so that it is not taken over twice.
  localStorage.setItem('orvane_duskmire_slot0', JSON.stringify({ name: 'Проба', version: 1, data: saveGame(old) }));
  const { root, game: ui, click } = openGame(UI, { width: 320, height: 240 });
  const list = () => [...root.querySelectorAll('.game-panel-slots button span')].map(({ textContent }) => textContent);
  await soon(() => expect(root.textContent).toContain('Проба — Книжник, ур. 1'));
  await soon(() => expect(localStorage.getItem('orvane_duskmire_slot0')).toBeNull());
  click('Новая игра');
  click('Вниз');
  await soon(() => expect(ui.game).not.toBeNull());
  ui.keeping.bookmark.keep();
  ui.keeping.choose();
  await soon(() => expect(list()).toContain('Проба — Книжник, ур. 1'));
});
