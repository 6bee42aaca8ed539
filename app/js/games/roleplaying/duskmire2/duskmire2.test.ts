import { describe, expect, test } from 'vitest';
import { Dice } from '#lib/dice.ts';
import { unasked } from '../../../testing/unasked.ts';
import { Player } from './player.ts';
import {
  beltAdd,
  beltCompact,
  deserializeChar,
  invGrid,
  newCharacter,
  saveState,
  serializeChar,
} from './rules/character.ts';
import { kill, retrieveCorpse } from './rules/deaths.ts';
import { damage, hitChance } from './rules/fights.ts';
import { makeAlly, makeMonster } from './rules/figures.ts';
import { newGame, revive } from './rules/game.ts';
import { hasItem, pickUp, removeItem } from './rules/ground.ts';
import { levelUp } from './rules/growth.ts';
import { applyMagic, applyRare, cellarRune, makeUnique, potionFor, rollQuality } from './rules/item-chance.ts';
import { baseOf, itemName, makeItem, socketInto, value, weaponDamage } from './rules/items.ts';
import { walkable } from './rules/land/area.ts';
import { generate } from './rules/land/generate.ts';
import { pickTarget } from './rules/minds.ts';
import { findPath } from './rules/moves.ts';
import { q, setQ } from './rules/progress.ts';
import { castTownPortal } from './rules/quests.ts';
import { deserialize, serialize } from './rules/saved-items.ts';
import { val } from './rules/scaled.ts';
import { staticField } from './rules/spells.ts';
import { statLines } from './rules/stats.ts';
import { useThing } from './rules/things.ts';
import { enterArea } from './rules/travel.ts';
import type { Character, Ent, Game, Item } from './rules/types.ts';
import { AFFIXES } from './tables/affixes.ts';
import { AREA_IDS, AREAS } from './tables/areas.ts';
import { BASE_LIST, BASES } from './tables/bases.ts';
import { published } from './tables/published.ts';
import { RUNEWORDS } from './tables/runes.ts';
import { SKILL_LIST } from './tables/skills.ts';
import { SET_ITEMS, UNIQUES } from './tables/uniques.ts';

/** Chance that says what it is told, and one half ever after. */
const rigged = (...draws: number[]): Dice => {
  const rng = new Dice(1);
  rng.next = () => draws.shift() ?? 0.5;
  rng.chance = (share) => rng.next() < share;
  rng.pick = (list) => list[Math.floor(rng.next() * list.length)]!;
  rng.int = (from, to) => from + Math.floor(rng.next() * (to - from + 1));
  return rng;
};
const begin = (char: Character = newCharacter('barbarian', 'Гена')): Game => newGame(char, 0, 5);
/** Somewhere out on the heath, with nobody else about. */
function field(): Game {
  const game = begin();
  enterArea(game, 'heath', 'from:town');
  game.ents.length = 1;
  return game;
}

describe('things', () => {
  test('names agree with what they name', () => {
    const at = (name: string) => AFFIXES.findIndex((affix) => affix.name[0] === name || affix.name === name);
    const named = (base: string, pre: string | null, suf: string | null): string =>
      itemName({ ...makeItem(base), q: 'magic', pre: pre ? at(pre) : null, suf: suf ? at(suf) : null });
    expect(named('scimitar', 'Острый', 'шакала')).toBe('Острая сабля шакала');
    expect(named('plate_mail', 'Толстый', null)).toBe('Толстые латы');
    expect(named('spear', 'Злой', null)).toBe('Злое копьё');
    expect(named('ring', null, 'кита')).toBe('Кольцо кита');
  });

  test.each([
    [0.2, true, false],
    [0.5, true, true],
    [0.8, false, true],
  ])('a magic roll of %d', (roll, hasPrefix, hasSuffix) => {
    const item = makeItem('long_sword');
    applyMagic(item, rigged(roll));
    expect([typeof item.pre === 'number', typeof item.suf === 'number']).toEqual([hasPrefix, hasSuffix]);
  });

  test('rare things have three of a kind at most, and no great gift for one class', () => {
    for (let seed = 1; seed < 300; seed++) {
      const item = makeItem(seed % 2 ? 'amulet' : 'claws', { ilvl: 40 });
      applyRare(item, new Dice(seed));
      const kinds = item.affixes!.map((at) => AFFIXES[at]!);
      expect(kinds.filter(({ kind }) => kind === 'pre').length).toBeLessThan(4);
      expect(kinds.filter(({ kind }) => kind === 'suf').length).toBeLessThan(4);
      expect(new Set(kinds.map(({ group }) => group)).size).toBe(kinds.length);
    }
  });

  test('qualities lie in bands, and a draw on the border belongs to the next one', () => {
    const unique = 0.004 * 1.5;
    const quality = (draw: number) => rollQuality(rigged(draw), 50);
    expect([unique - 1e-6, unique, 0.05, 0.2, 0.33, 0.9].map(quality)).toEqual([
      'unique',
      'set',
      'rare',
      'magic',
      'superior',
      'normal',
    ]);
  });

  test('numbers of weapons, legends and potions', () => {
    const sword: Item = { ...makeItem('two_handed_sword'), dur: 0, stats: { ed: 50 } };
    const [low, high] = BASES.two_handed_sword!.dmg!;
    expect(weaponDamage(sword)).toMatchObject({ min: Math.floor(low / 2), max: Math.floor(high / 2) });
    const legend: Item = { ...makeItem('short_sword'), maxDur: 20, dur: 3 };
    makeUnique(legend, UNIQUES[0]!, new Dice(1));
    expect([legend.maxDur, legend.dur]).toEqual([30, 30]);
    expect(potionFor(rigged(0.1), 5, 'hp').base).toBe('hp1');
    expect(potionFor(rigged(0.9), 60, 'hp').base).toBe('hp5');
    expect([makeItem('key').qty, makeItem('tp_tome').qty, makeItem('arrows', { qty: 0 }).qty]).toEqual([6, 5, 0]);
    expect(value(makeItem('tp_tome'))).toBe(BASES.tp_tome!.cost! + 500);
    expect(() => makeItem('spoon')).toThrow('no base spoon');
  });

  test('every word can be forged, in its order and its kinds of things alone, as the studio tells', () => {
    const forge = (base: string, runes: readonly string[], quality: Item['q'] = 'socketed') => {
      const host: Item = { ...makeItem(base), q: quality, sockets: runes.length };
      return { host, word: runes.map((rune) => socketInto(host, makeItem(`r_${rune}`))).at(-1) };
    };
    for (const { id, runes, types, stats } of RUNEWORDS)
      for (const type of types) {
        const base = BASE_LIST.find((one) => one.type === type && (one.sock ?? 0) >= runes.length);
        expect(base, `${id} in ${type}`).toBeDefined();
        const { host, word } = forge(base!.id, runes);
        expect(word?.id).toBe(id);
        expect(statLines(host.stats)).toEqual(published.statLines!(stats));
      }
    expect(forge('short_sword', ['oss', 'vex']).word).toBeNull();
    expect(forge('club', ['vex', 'oss']).word).toBeNull();
    expect(forge('short_sword', ['vex', 'oss'], 'magic').word).toBeNull();
    expect(published.RUNES).toHaveLength(30);
    const rng = new Dice(5);
    const found = new Set(Array.from({ length: 3000 }, () => cellarRune(rng, AREAS.cellar.lvl[2]).base));
    expect(found.size, 'the countess has every rune').toBe(30);
  });

  test('a saved thing comes back whole; what cannot be read does not', () => {
    const item = makeItem('crystal_sword', { ilvl: 40 });
    applyRare(item, new Dice(3));
    item.sockets = 1;
    item.socketed.push(makeItem('r_vex'));
    expect(deserialize(JSON.parse(JSON.stringify(serialize(item))))).toEqual(item);
    const broken = [null, {}, { base: 'constructor', q: 'normal' }, { base: 'cap', q: 'normal', dur: 'x' }];
    expect(broken.map(deserialize)).toEqual([undefined, undefined, undefined, undefined]);
  });

  test('the tables hold together', () => {
    const ids = new Set(SKILL_LIST.map(({ id }) => id));
    expect(ids.size).toBe(126);
    for (const { id, needs = [], syn = {} } of SKILL_LIST)
      for (const other of [...needs, ...Object.keys(syn)]) expect(ids.has(other), `${id} knows ${other}`).toBe(true);
    for (const { id, base } of [...UNIQUES, ...Object.values(SET_ITEMS)]) expect(BASES[base], id).toBeDefined();
    for (const { stats } of [...AFFIXES, ...UNIQUES])
      expect(statLines(stats)).toHaveLength(Object.keys(stats).filter((key) => key !== 'auraLvl').length);
  });
});

test('whatever things, words and skills give is asked for by a rule', () => {
  const rules = import.meta.glob<string>(['./rules/**/*.ts', '!./rules/{stats,item-lines,skill-lines,types}.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  const things = [...AFFIXES, ...UNIQUES, ...Object.values(SET_ITEMS), ...RUNEWORDS];
  const given = [
    ...things.flatMap(({ stats }) => Object.keys(stats)),
    ...SKILL_LIST.flatMap(({ kind, gives = {} }) => [kind, ...Object.keys(gives)]),
  ];
  const asked = given.map((key) => key.replace(/:.*/, '').replace(/^(fire|cold|light)Dmg$/, '$1'));
  expect(unasked(asked, rules)).toEqual([]);
});

describe('the hero', () => {
  test('values grow with levels', () => {
    expect([val([3, 2], 5), val([1, 3, 1, 2], 1), val([5, 2, 0, 0], 1), val(undefined, 3), val([3, 2], 9, 10)]).toEqual(
      [11, [1, 3], [5, 5], 0, 10],
    );
  });

  test('columns of the belt have no gaps', () => {
    const { char } = begin();
    char.belt = Array(16).fill(undefined);
    char.equip.belt = makeItem('sash');
    const put = (base: string) => {
      const item = makeItem(base);
      return beltAdd(char, item) ? char.belt.indexOf(item) : -1;
    };
    expect(['mp1', 'hp1', 'mp1', 'hp2'].map(put)).toEqual([0, 1, 4, 2]);
    delete char.equip.belt;
    expect(beltCompact(char).map(({ base }) => base)).toEqual(['mp1']);
  });

  test('what the hand holds is saved, and stays in the hand', () => {
    const game = begin();
    game.held = makeItem('maul');
    const before = game.char.inv.length;
    const saved = JSON.parse(JSON.stringify(saveState(game)));
    expect([game.held?.base, game.char.inv.length]).toEqual(['maul', before]);
    expect(newGame(deserializeChar(saved), 0, 1).held?.base).toBe('maul');
  });

  test('a second death adds to the body, and a new game gives all of it back', () => {
    const game = field();
    const worn = Object.values(game.char.equip).length;
    kill(game, game.hero);
    revive(game);
    game.char.equip.rh = makeItem('mace');
    kill(game, game.hero);
    expect(game.char.equip).toEqual({});
    const again = newGame(deserializeChar(serializeChar(game.char)), 0, 6);
    const things = [...Object.values(again.char.equip), ...again.char.inv.map(({ item }) => item)].map(
      (item) => item?.base,
    );
    expect(things).toEqual(expect.arrayContaining(['mace', 'hand_axe', 'buckler']));
    expect(Object.values(again.char.equip)).toHaveLength(worn);
    expect(again.char.corpse).toBeNull();
    retrieveCorpse(again);
  });

  test('what finds no room in the bag waits at the body, evening after evening', () => {
    const game = field();
    const worn = Object.values(game.char.equip).map((item) => item?.base);
    kill(game, game.hero);
    revive(game);
    game.char.equip = { rh: makeItem('mace'), lh: makeItem('buckler') };
    const grid = invGrid(game.char);
    while (grid.add(makeItem('tp_scroll')));
    const next = (last: Game) => newGame(deserializeChar(serializeChar(last.char)), 0, 6);
    const evening = next(next(game));
    expect(evening.char.corpse?.more?.map(({ base }) => base).toSorted()).toEqual(worn.toSorted());
    expect(evening.events).toContainEqual(expect.objectContaining({ k: 'msg', c: 'red' }));
    evening.char.inv = [];
    useThing(evening, evening.area.dyn.find(({ type }) => type === 'corpse')!);
    expect(evening.char.inv.map(({ item }) => item.base).toSorted()).toEqual(worn.toSorted());
    expect([evening.char.corpse, evening.area.dyn]).toEqual([null, []]);
  });

  test('a hardcore hero stays dead, whatever is saved later', () => {
    const game = begin(newCharacter('knight', 'Вася', true));
    kill(game, game.hero);
    expect(game.events.some(({ k }) => k === 'save')).toBe(true);
    expect(revive(game)).toBe(false);
    expect(deserializeChar(saveState(game)).fallen).toBe(true);
  });
});

describe('fights', () => {
  test('chance to hit', () => {
    const one = (ar: number, def: number, lvl: number) =>
      ({ kind: 'mon', ar, def, lvl, fx: { buffs: {} } }) as unknown as Ent;
    expect(hitChance(one(100, 0, 9), one(0, 99, 9))).toBe(0.5);
    expect(hitChance(one(10, 0, 1), one(0, 5000, 30))).toBe(0.05);
    expect(hitChance(one(5000, 0, 30), one(0, 1, 1))).toBe(0.95);
  });

  test('a decoy seems six paces nearer than it is', () => {
    const game = field();
    const { hero } = game;
    game.area.walk.fill(1);
    const monster = makeMonster(game, 'ghoul', 1, hero.x - 4, hero.y);
    const decoy = makeAlly(game, 'decoy', 1, hero.x - 4, hero.y - 9);
    game.ents.push(monster, decoy);
    expect(pickTarget(game, monster)).toBe(decoy);
  });

  test('a static field stops at a boss’s floor', () => {
    const game = field();
    game.diff = 1;
    const boss = makeMonster(game, 'countess', 10, game.hero.x + 1, game.hero.y);
    boss.res = {};
    game.ents.push(boss);
    boss.hp = boss.hpMax * 0.35;
    for (let cast = 0; cast < 5; cast++) staticField(game, game.hero, 6, 50);
    expect(boss.hp / boss.hpMax).toBeCloseTo(0.34);
  });

  test('two levels at once are two levels', () => {
    const game = begin();
    levelUp(game);
    levelUp(game);
    expect([game.char.level, game.char.statPts, game.char.skillPts]).toEqual([3, 10, 3]);
    expect(damage(game, undefined, game.hero, { ph: 5 })).toBe(5);
  });
});

describe('the land', () => {
  test('whatever must be reached can be', () => {
    for (let seed = 1; seed <= 12; seed++)
      for (const id of AREA_IDS) {
        const area = generate(id, seed);
        const places = [
          ...Object.values(area.entries),
          ...area.packs,
          ...area.objs.filter(({ type }) => /chest|wp|cairn|cage|tome|brakkum|quellith|stairs/.test(type)),
        ];
        const isReached = ({ x, y }: { x: number; y: number }) =>
          [-1, 0, 1].some((dx) =>
            [-1, 0, 1].some(
              (dy) =>
                walkable(area, Math.floor(x) + dx, Math.floor(y) + dy) &&
                area.dist[area.i(Math.floor(x) + dx, Math.floor(y) + dy)]! >= 0,
            ),
          );
        expect(
          places.filter((place) => !isReached(place)),
          `${id} of seed ${seed}`,
        ).toEqual([]);
      }
  });

  test('what a quest needs can be fetched again when it was lost', () => {
    const game = begin();
    for (const [area, type, item] of [
      ['quellwood', 'quellith', 'q_scroll'],
      ['monastery', 'brakkum', 'q_brakkum'],
    ] as const) {
      enterArea(game, area, 'from:nowhere');
      const thing = game.area.objs.find((one) => one.type === type)!;
      useThing(game, thing);
      useThing(game, thing);
      expect(game.char.inv.filter((entry) => entry.item.base === item)).toHaveLength(1);
      removeItem(game, item);
      useThing(game, thing);
      expect(hasItem(game, item), item).toBe(true);
    }
  });

  test('gold that was pointed at is taken from where the hero stops', () => {
    const game = field();
    const { x, y } = game.hero;
    const lying = { id: 'i0', item: makeItem('gold'), x: x + 0.97, y, t: 1, fromX: x, fromY: y, gold: 3 };
    game.area.items = [lying];
    expect([pickUp(game, lying), game.char.gold, game.area.items]).toEqual([true, 3, []]);
  });

  test('who points out of the land still goes there', () => {
    const { hero, area } = field();
    const away = findPath(area, hero, hero.x + 30, hero.y + 60)!.at(-1)!;
    expect(Math.hypot(away.x - hero.x, away.y - hero.y)).toBeGreaterThan(0.5);
    expect(walkable(area, Math.floor(away.x), Math.floor(away.y))).toBe(true);
  });

  test('there is one pair of portals, and quests only rise', () => {
    const game = field();
    castTownPortal(game);
    enterArea(game, 'pastures', 'from:heath');
    castTownPortal(game);
    const portals = [...game.areas.values()].flatMap(({ id, dyn }) =>
      dyn.filter(({ type }) => type === 'portal').map(({ to }) => `${id} ${to}`),
    );
    expect(portals.sort()).toEqual(['pastures town', 'town pastures']);
    setQ(game, 'den', 2);
    setQ(game, 'den', 1);
    expect(q(game, 'den')).toBe(2);
  });
});

test('a restless player leaves at chance moments, in fights and talks, too, and reaches the end', () => {
  const chance = new Dice(3);
  const left: string[] = [];
  const leaves = ({ talking, hero, ents }: Game) => {
    const isFight = ents.some((one) => one.kind === 'mon' && !one.dead && one.ai.st === 'hunt');
    const moment = talking ? 'talk' : isFight ? 'fight' : 'way';
    const isTime = !hero.dead && chance.chance({ talk: 0.02, fight: 0.001, way: 0.0005 }[moment]);
    if (isTime) left.push(moment);
    return isTime;
  };
  const player = new Player(newGame(newCharacter('paladin', 'Непоседа'), 0, 7));
  expect(player.win(undefined, leaves), player.log.join('\n')).toBe(true);
  expect(left.length).toBeGreaterThan(9);
  expect(new Set(left)).toEqual(new Set(['talk', 'fight', 'way']));
});

test('a player wins on all three difficulties, and wins the same way twice', () => {
  const play = (difficulties: number) => {
    const player = new Player(newGame(newCharacter('sorceress', 'Алиса'), 0, 7));
    for (let diff = 0; diff < difficulties; diff++) {
      if (diff) player.next(diff as 1 | 2);
      expect(player.win(), player.log.join('\n')).toBe(true);
    }
    return player;
  };
  const { game } = play(3);
  expect(game.char.prog.map(({ q: quests }) => quests)).toEqual(
    Array(3).fill({ den: 3, burial: 3, elderan: 6, tools: 4, tower: 2, scathera: 2 }),
  );
  expect(game.char.seen.won).toBe(1);
  expect(baseOf(game.char.equip.rh!).cat).toBe('weapon');
  const [one, other] = [play(1), play(1)];
  expect(other.log).toEqual(one.log);
  expect([other.game.time, other.game.char.xp, other.game.char.gold]).toEqual([
    one.game.time,
    one.game.char.xp,
    one.game.char.gold,
  ]);
});
