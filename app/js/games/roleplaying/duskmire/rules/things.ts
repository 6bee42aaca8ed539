/*
 * Handles what happens when the hero breaks, opens, reads or prays at something on the floor.
 * useThing is the way in: in disarm mode it goes to disarm, otherwise the object's type picks a
 * handler from the open table. Handlers mark the object used, play their sound and scatter gold,
 * items, monsters or shrine blessings, mostly scaled by depth. Traps sprung by a chest or a failed
 * disarming share trapFire, which strikes after a delay. The used flag is what stops a thing from
 * paying out twice.
 */
import { clamp } from '#lib/numbers.ts';
import { MONSTERS, monsterList } from '../tables/monsters.ts';
import { SHRINES } from '../tables/shrines.ts';
import { SPELLS, spellList } from '../tables/spells.ts';
import { BOOKS, NOTES } from '../tables/texts.ts';
import { recalc } from './character.ts';
import { dropGold, explode, spawnProj, summonAt } from './fight.ts';
import type { Game } from './game.ts';
import { newItem, randomConsumable, randomItem } from './items.ts';
import { cheb } from './level.ts';
import { dropItem } from './pack.ts';
import { hurtAround } from './spells.ts';
import { usePortal } from './travel.ts';
import type { StatKey, Thing } from './types.ts';

/**
 * The town has index 0 and is counted as 1, so amounts multiplied by depth do not fall to nothing
 * there.
 */
const depthOf = ({ level }: Game) => Math.max(1, level.index);

export function breakBarrel(game: Game, object: Thing): void {
  if (object.used) return;
  const { level, rng } = game;
  const { x, y } = object;
  const dl = depthOf(game);
  // Marked before anything bursts or drops, so a second call for the same barrel ends at the first
  // line.
  object.used = true;
  level.soften(object);
  game.sfx('barrel');
  if (object.explosive) {
    explode(game, { x, y }, { radius: 1, damage: [dl * 2, dl * 4], element: 'fire', owner: 'trap' });
    return;
  }
  // One roll settles it all: below 0.3 gold, up to 0.45 a consumable, up to 0.52 gear, and up to
  // 0.57 a skeleton, in the cathedral alone. Anything else leaves the barrel empty.
  const r = rng.next();
  if (r < 0.3) dropGold(game, rng.int(dl * 4, dl * 15 + 5), x, y);
  else if (r < 0.45) dropItem(level, randomConsumable(game, dl), x, y);
  else if (r < 0.52) dropItem(level, randomItem(game, dl, { equip: true }), x, y);
  else if (r < 0.57 && level.theme.id === 'cathedral') summonAt(game, MONSTERS.skeleton!, x, y);
}

/** A chest clicks first: whoever has read the note is somewhere else by then. */
export function trapFire(game: Game, object: Thing, depth: number): void {
  const { x, y } = object;
  game.sfx('click');
  game.message('Щёлк.');
  // The kind is settled at the click: 0 bursts in fire, 1 shoots a bolt at the hero, 2 sprays
  // acid.
  const kind = game.rng.int(0, 2);
  game.later(0.75, () => {
    if (kind === 0) {
      explode(game, { x, y }, { radius: 1, damage: [depth * 2 + 2, depth * 4 + 5], element: 'fire', owner: 'trap' });
      return;
    }
    // Read when the trap goes off, not at the click, so the bolt flies to where the hero stands by
    // then.
    const { hero } = game;
    // The six acid rays leave at 0 to 5 radians, about 57 degrees apart, with a somewhat wider gap
    // between the last and the first.
    const aims =
      kind === 1 ? [[hero.tx, hero.ty]] : [0, 1, 2, 3, 4, 5].map((ray) => [x + Math.cos(ray), y + Math.sin(ray)]);
    for (const [toX, toY] of aims)
      spawnProj(game, kind === 1 ? 'bolt' : 'acid', { x, y }, { x: toX!, y: toY! }, 'trap', {
        dmg: [depth * 2 + 1, depth * 3 + 4],
        element: kind === 1 ? 'light' : 'phys',
        range: 8,
      });
  });
}

export function disarm(game: Game, object: Thing): void {
  const { hero, level, rng } = game;
  // The mode is spent on one try, even when there is no trap to find.
  hero.mode = null;
  if (!object.trap || object.used) {
    game.message('Ловушки здесь нет.');
    return;
  }
  // Dexterity 20 on floor 5 gives 40 + 20 - 25 = 35 in a hundred. The limits leave some chance of
  // failure and of success to everybody.
  const chance = clamp(hero.stats.dex * 2 + 20 - level.index * 5, 5, 95);
  const isDone = rng.int(0, 99) < chance;
  // Cleared before the result is known: a failed try springs the trap, so either way it is gone.
  object.trap = false;
  if (isDone) {
    game.message('Ловушка обезврежена.');
    game.sfx('learn');
  } else trapFire(game, object, level.index);
}

function openChest(game: Game, object: Thing): void {
  const { level, rng } = game;
  const { x, y } = object;
  const dl = depthOf(game);
  object.used = true;
  game.sfx('chest');
  // The trap only starts its delay here. The loot below is dropped at once and may lie there when
  // the trap goes off.
  if (object.trap) trapFire(game, object, dl);
  object.trap = false;
  dropItem(level, randomItem(game, dl + 1, { equip: true, magicBonus: 0.25 }), x, y);
  if (rng.chance(0.6)) dropGold(game, rng.int(dl * 8, dl * 24 + 10), x, y);
  if (rng.chance(0.5)) dropItem(level, randomConsumable(game, dl), x, y);
  if (level.theme.id === 'basement') dropItem(level, newItem(game, 'elixir_vit'), x, y);
}

export function openCoffin(game: Game, object: Thing): void {
  const { level, rng } = game;
  const { x, y } = object;
  object.used = true;
  game.sfx('coffin');
  if (object.trap) {
    // Candidates are ordinary monsters whose range of floors includes this one. If there are none,
    // nobody rises, but the message still comes.
    const known = monsterList.filter(
      ({ floors, ai, boss }) => !boss && ai === 'plain' && floors[0] <= level.index && level.index <= floors[1],
    );
    object.trap = false;
    if (known.length > 0) summonAt(game, rng.pick(known), x, y);
    game.message('Хозяин гроба дома.');
  } else if (rng.chance(0.5)) dropGold(game, rng.int(level.index * 6, level.index * 18), x, y);
  else dropItem(level, randomItem(game, level.index), x, y);
}

/**
 * Keyed by shrine id. pray calls the entry without checking that it exists, so a new shrine needs
 * a blessing here.
 */
const blessings: Readonly<Record<string, (game: Game) => void>> = {
  tea: ({ hero }) => Object.assign(hero, { life: hero.stats.maxLife, mana: hero.stats.maxMana }),
  bookkeeping: (game) => {
    const { hero } = game;
    for (let count = 0; count < 4; count++) dropGold(game, game.rng.int(10, 30) * depthOf(game), hero.tx, hero.ty);
  },
  draught: (game) => game.jump(12, 40),
  hedgehog: (game) => hurtAround(game, 7, [depthOf(game) * 6, depthOf(game) * 12]),
  lending: (game) => {
    const { hero, rng } = game;
    // Spells at 15 or above are not offered. When none remain the gift is heal, so a hero without
    // any spells learns it at level 1.
    const known = Object.keys(hero.spells).filter((id) => hero.spells[id]! < 15);
    const id = known.length > 0 ? rng.pick(known) : 'heal';
    hero.spells[id] = (hero.spells[id] ?? 0) + 1;
    game.message(`${SPELLS[id]!.name}: уровень ${hero.spells[id]}.`);
  },
  grindstone: (game) => {
    // Things without maxDur do not wear and are passed over. recalc follows because the gear has
    // changed.
    for (const item of Object.values(game.hero.equip)) if (item.maxDur) item.dur = item.maxDur;
    recalc(game);
  },
  lamp: (game) => {
    game.level.explored.fill(1);
    game.hero.lightT = 180;
    game.look();
  },
  quiet: ({ hero, level }) => {
    for (const monster of level.monsters) if (cheb(monster, hero) < 12) monster.stoneT = monster.ai === 'boss' ? 3 : 10;
  },
  postbox: (game) => {
    const { hero, level } = game;
    dropItem(level, randomItem(game, depthOf(game) + 2, { equip: true, magicBonus: 1 }), hero.tx, hero.ty);
  },
  lottery: (game) => {
    const { hero, rng } = game;
    const keys: StatKey[] = ['str', 'mag', 'dex', 'vit'];
    const won = rng.pick(keys);
    // Drawn from the other three, so the gain and the loss never fall on the same stat. The loss
    // stops at 1, while the gain is always 2.
    const lost = rng.pick(keys.filter((key) => key !== won));
    hero.base[won] += 2;
    hero.base[lost] = Math.max(1, hero.base[lost] - 1);
    recalc(game);
  },
};

function pray(game: Game, object: Thing): void {
  const shrine = SHRINES[object.what!]!;
  object.used = true;
  game.sfx('shrine');
  game.effect('heal', object.x, object.y, 0.8);
  game.message(`${shrine.name}. ${shrine.text}`);
  blessings[shrine.id]!(game);
}

function read(game: Game, [title, text]: readonly [string, string], object: Thing): void {
  object.used = true;
  game.sfx('page');
  // A board's text ends with the hero's name and a full stop, so the table's text has to lead up
  // to it.
  const isBoard = object.type === 'board';
  game.emit('read', { title, text: isBoard ? `${text}${game.hero.name}.` : text });
}

function takeTreasure(game: Game, object: Thing): void {
  object.used = true;
  const item = newItem(game, object.what!);
  dropItem(game.level, item, object.x, object.y);
  game.sfx('shrine');
}

/**
 * The list of types that can be used at all: isUseful looks here too, and a type without an entry
 * does nothing when touched.
 */
const open: Partial<Record<Thing['type'], (game: Game, object: Thing) => void>> = {
  barrel: breakBarrel,
  chest: openChest,
  coffin: openCoffin,
  shrine: pray,
  altar: takeTreasure,
  rack: (game, object) => {
    object.used = true;
    game.sfx('chest');
    const cls = ['sword', 'axe', 'mace', 'bow', 'staff'] as const;
    dropItem(
      game.level,
      randomItem(game, depthOf(game) + 1, { equip: true, cls, magicBonus: 0.1 }),
      object.x,
      object.y,
    );
  },
  book: (game, object) => {
    // Taken before read marks the book as used. A book can be read again, but the roll for a
    // hidden one is made at the first reading alone.
    const isFirst = !object.used;
    read(game, BOOKS[object.what!]!, object);
    // Leaves out spells that exist only as scrolls, and allows one level beyond the depth: on
    // floor 1, spells up to qlvl 2.
    const known = spellList.filter(({ qlvl, scrollOnly }) => !scrollOnly && qlvl <= depthOf(game) + 1);
    if (!isFirst || !game.rng.chance(0.4)) return;
    dropItem(game.level, newItem(game, 'book', { spell: game.rng.pick(known).id }), object.x, object.y);
    game.message('Меж страниц сокрыта была иная книга.');
  },
  note: (game, object) => read(game, NOTES[object.what!]!, object),
  sign: (game, object) => read(game, NOTES[object.what!]!, object),
  photo: (game, object) => read(game, NOTES[object.what!]!, object),
  board: (game, object) => read(game, NOTES.board!, object),
  portal: usePortal,
  well: (game) => {
    game.sfx('well');
    game.message(
      game.rng.chance(0.5)
        ? 'Ты кричишь в колодец. Долго, очень долго нет ответа. Потом снизу спрашивают: «Кто?»'
        : 'Дна не видно. Гусь подошёл и встал между тобою и краем.',
    );
  },
  chair: (game) => game.message('Сиденье тёплое.'),
};

/** What can still be opened, read or broken. */
export const isUseful = ({ type, used }: Thing): boolean =>
  open[type] !== undefined &&
  (!used || ['book', 'note', 'sign', 'photo', 'board', 'well', 'chair', 'portal'].includes(type));

export function useThing(game: Game, object: Thing): void {
  // Disarm mode takes any object, whatever its type, so a click on something harmless ends the
  // mode with a message.
  if (game.hero.mode === 'disarm') disarm(game, object);
  else if (isUseful(object)) open[object.type]!(game, object);
}
