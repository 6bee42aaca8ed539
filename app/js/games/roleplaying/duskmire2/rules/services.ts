/** What townsfolk do for one: talk, trade, mend, gamble, hire, name, temper, drive east. */
import { ALLIES, MERC_NAMES } from '../tables/allies.ts';
import { BASE_LIST } from '../tables/bases.ts';
import { TALK } from '../tables/talk.ts';
import { NPCS } from '../tables/townsfolk.ts';
import { beltAdd, goldMax, invGrid } from './character.ts';
import { Rng } from './core.ts';
import { ev, msg, overhead, sfx } from './events.ts';
import { freeSpot, makeAlly } from './figures.ts';
import { goEast } from './game.ts';
import { baseOf, makeItem, potionFor, rollItem, sellPrice, imbue as temper, value } from './items.ts';
import { dropItem, hasItem, removeItem } from './pack.ts';
import { q, setQ } from './quests.ts';
import { recalc } from './recalc.ts';
import type { Ally, Game, Item, MercOffer, Npc, NpcId, QuestId } from './types.ts';

export function openNpc(game: Game, npc: Npc): void {
  const { hero } = game;
  game.talking = npc;
  npc.path = null;
  if (NPCS[npc.npc].heals && (hero.hp < hero.hpMax || hero.mp < hero.mpMax || hero.fx.poison)) {
    hero.hp = hero.hpMax;
    hero.mp = hero.mpMax;
    hero.fx.poison = undefined;
    sfx(game, 'heal', hero.x, hero.y);
  }
  ev(game, { k: 'npc', npc: npc.npc, id: npc.id });
  sfx(game, `npc_${npc.npc}`, npc.x, npc.y);
}
export function stopTalking(game: Game): void {
  game.talking = null;
}

export type NpcAction = 'talk' | 'trade' | 'gamble' | 'hire' | 'identify' | 'imbue' | 'travel' | 'cancel';
export function npcMenu(game: Game, id: NpcId): (readonly [action: NpcAction, label: string])[] {
  const npc = NPCS[id];
  const rows: (readonly [NpcAction, string, unknown])[] = [
    ['talk', 'Поговорить', true],
    ['trade', id === 'kelmra' ? 'Торговать/чинить' : 'Торговать', npc.shop],
    ['gamble', 'Азартная игра', npc.gamble],
    ['hire', game.char.merc?.dead ? 'Воскресить наёмницу' : 'Нанять', npc.hire],
    ['identify', 'Опознать предметы', npc.identify && q(game, 'elderan') >= 5],
    ['imbue', 'Наделить силой', id === 'kelmra' && q(game, 'tools') === 3],
    ['travel', 'На восток', id === 'dunmarl' && q(game, 'scathera') >= 2],
    ['cancel', 'Уйти', true],
  ];
  return rows.filter(([, , isShown]) => isShown).map(([action, label]) => [action, label] as const);
}

/* Talk */

function reward(game: Game, item: Item): void {
  if (!invGrid(game.char).add(item)) dropItem(game, item, game.hero.x, game.hero.y);
}

type Deed = readonly [
  quest: QuestId,
  at: number,
  to: number,
  mayBe?: (game: Game) => boolean,
  then?: (game: Game) => void,
];
/** Quests that move when these people are spoken to; the first that fits. */
const deeds: Partial<Record<NpcId, readonly Deed[]>> = {
  orsela: [
    [
      'den',
      2,
      3,
      undefined,
      (game) => {
        game.char.skillPts++;
        msg(game, 'Орсела дарит вам очко умений', 'gold');
      },
    ],
    [
      'elderan',
      2,
      3,
      (game) => hasItem(game, 'q_scroll'),
      (game) => {
        removeItem(game, 'q_scroll');
        reward(game, makeItem('q_scroll2'));
      },
    ],
    ['den', 0, 1],
    ['elderan', 0, 1, (game) => q(game, 'den') >= 3],
  ],
  tarrin: [
    [
      'burial',
      2,
      3,
      undefined,
      (game) => {
        game.prog.freeMerc = true;
        msg(game, 'Одна из лучниц пойдёт с вами даром', 'gold');
      },
    ],
    ['burial', 0, 1],
  ],
  kelmra: [
    ['tools', 2, 3, (game) => hasItem(game, 'q_brakkum'), (game) => void removeItem(game, 'q_brakkum')],
    ['tools', 0, 1, (game) => q(game, 'elderan') >= 5],
  ],
  dunmarl: [['scathera', 0, 1, (game) => q(game, 'elderan') >= 5]],
  elderan: [
    [
      'elderan',
      5,
      6,
      undefined,
      (game) => {
        const ring = rollItem(game.rng, game.area.def.lvl[game.diff] + 8, { base: 'ring', quality: 'rare' });
        ring.idf = true;
        reward(game, ring);
        removeItem(game, 'q_scroll2');
        msg(game, 'Элдеран дарит вам кольцо', 'gold');
      },
    ],
  ],
};

/** First what matters to a quest, then what is new about one, then whatever comes to mind. */
export function talk(game: Game, npc: Npc): string {
  const id = npc.npc;
  const lines = TALK[id];
  const { seen } = game.char;
  const say = (key: string): string => {
    const text = lines[key] ?? '';
    seen[`${id}:${game.diff}:${key}`] = 1;
    ev(game, { k: 'talk', npc: id, text });
    return text;
  };
  const deed = (deeds[id] ?? []).find(([quest, at, , mayBe]) => q(game, quest) === at && (!mayBe || mayBe(game)));
  if (deed) {
    const [quest, , to, , then] = deed;
    setQ(game, quest, to);
    then?.(game);
    return say(`${quest}${to}`);
  }
  const fresh = (Object.keys(game.prog.q) as QuestId[])
    .map((quest) => `${quest}${q(game, quest)}`)
    .find((key) => lines[key] && !seen[`${id}:${game.diff}:${key}`]);
  if (fresh) return say(fresh);
  if (!seen[`${id}:met`] && lines.hello) {
    seen[`${id}:met`] = 1;
    return say('hello');
  }
  const count = Object.keys(lines).filter((key) => key.startsWith('chat')).length;
  const next = (seen[`${id}:chat`] ?? 0) % Math.max(1, count);
  seen[`${id}:chat`] = next + 1;
  return say(`chat${next}`);
}

/* Trade */

const wares: Partial<Record<NpcId, { types: readonly string[]; count: number; always: readonly string[] }>> = {
  orsela: {
    types: ['wand', 'staff', 'orb', 'scepter'],
    count: 7,
    always: ['tp_tome', 'id_tome', 'tp_scroll', 'tp_scroll', 'id_scroll', 'id_scroll'],
  },
  kelmra: {
    types: [
      'sword',
      'axe',
      'mace',
      'club',
      'hammer',
      'spear',
      'polearm',
      'dagger',
      'claw',
      'javelin',
      'bow',
      'xbow',
      'helm',
      'body',
      'shield',
      'gloves',
      'boots',
      'belt',
    ],
    count: 19,
    always: ['arrows', 'arrows', 'bolts', 'key'],
  },
  gudrik: {
    types: ['ring', 'amulet', 'circlet', 'charm', 'belt', 'boots'],
    count: 8,
    always: ['tp_scroll', 'id_scroll', 'key'],
  },
};
const freshFor = 600;

/** A vendor's goods; new ones come every ten minutes, what one has sold goes with the old. */
export function stock(game: Game, id: NpcId): Item[] {
  const known = game.shops.get(id);
  if (known && game.time - known.t < freshFor) return known.items;
  const plan = wares[id];
  if (!plan) return [];
  const rng = new Rng(game.rng.int(1, 2 ** 31));
  const level = Math.max(2, game.char.level + 2);
  const items = plan.always.map((base) => makeItem(base));
  if (id !== 'kelmra')
    for (const kind of ['hp', 'mp'] as const)
      for (let left = 6; left > 0; left--) items.push(potionFor(rng, level + 4, kind));
  for (let left = plan.count; left > 0; left--) {
    const quality = rng.chance(0.35) ? 'magic' : rng.chance(0.15) ? 'socketed' : 'normal';
    const item = rollItem(rng, level, { filter: ({ type }) => plan.types.includes(type), quality });
    item.idf = true;
    items.push(item);
  }
  game.shops.set(id, { items, t: game.time });
  return items;
}

export const buyPrice = (item: Item): number =>
  Math.max(1, Math.round(value(item) * (baseOf(item).cat === 'misc' ? 1 : 0.9)));

function pay(game: Game, price: number): boolean {
  const { char } = game;
  if (char.gold + char.stash.gold < price) {
    overhead(game, 'Недостаточно золота');
    return false;
  }
  const fromPurse = Math.min(char.gold, price);
  char.gold -= fromPurse;
  char.stash.gold -= price - fromPurse;
  return true;
}

const endless = new Set(['tp_scroll', 'id_scroll', 'arrows', 'bolts', 'key']);
export function buy(game: Game, id: NpcId, item: Item): boolean {
  const items = stock(game, id);
  const at = items.indexOf(item);
  if (at < 0) return false;
  const isEndless = endless.has(item.base) || baseOf(item).type.endsWith('pot');
  const bought = isEndless ? makeItem(item.base, item.qty === undefined ? {} : { qty: item.qty }) : item;
  const grid = invGrid(game.char);
  const toBelt = baseOf(item).type.endsWith('pot');
  if (!grid.room(bought) && !(toBelt && game.char.belt.filter(Boolean).length < 16)) {
    overhead(game, 'Больше не влезет');
    return false;
  }
  if (!pay(game, buyPrice(item))) return false;
  if (!(toBelt && beltAdd(game.char, bought)) && !grid.add(bought)) dropItem(game, bought, game.hero.x, game.hero.y);
  if (!isEndless) items.splice(at, 1);
  if (baseOf(bought).cat === 'charm') recalc(game);
  sfx(game, 'buy');
  return true;
}

export function sell(game: Game, id: NpcId, item: Item): boolean {
  const { char } = game;
  const base = baseOf(item);
  if (base.type === 'quest') {
    overhead(game, 'Это нельзя продать');
    return false;
  }
  const price = sellPrice(item, char.level);
  if (game.held === item) game.held = null;
  else if (!invGrid(char).remove(item)) return false;
  char.gold += Math.max(0, Math.min(price, goldMax(char) - char.gold));
  item.idf = true;
  game.shops.get(id)?.items.push(item);
  sfx(game, 'sell');
  if (base.cat === 'charm') recalc(game);
  return true;
}

const owned = ({ char }: Game): Item[] => [
  ...Object.values(char.equip).filter((item) => item !== undefined),
  ...char.inv.map(({ item }) => item),
];
const stackOf = (item: Item) => baseOf(item).qty ?? 0;
export function repairAllCost(game: Game): number {
  const sum = owned(game).reduce((total, item) => {
    const worn = item.maxDur ? 1 - item.dur! / item.maxDur : 0;
    const spent = stackOf(item) ? 1 - (item.qty ?? 0) / stackOf(item) : 0;
    return total + Math.min(value(item), 400 + game.char.level * 60) * 0.12 * (worn + Math.max(0, spent));
  }, 0);
  return Math.ceil(sum);
}
export function repairAll(game: Game): boolean {
  const price = repairAllCost(game);
  if (price === 0 || !pay(game, price)) return false;
  for (const item of owned(game)) {
    if (item.maxDur) item.dur = item.maxDur;
    if (stackOf(item)) item.qty = Math.max(item.qty ?? 0, stackOf(item));
  }
  recalc(game);
  sfx(game, 'repair');
  return true;
}

/* Luck */

export function gambleList(game: Game): Item[] {
  const known = game.gambleCache;
  if (known && game.time - known.t < 120) return known.items;
  const pool = BASE_LIST.filter(
    ({ cat, qlvl, type }) =>
      ['weapon', 'armor', 'jewel'].includes(cat) && qlvl <= game.char.level + 5 && type !== 'quiver',
  );
  const firsts = ['ring', 'amulet', 'circlet'].flatMap((type) => pool.find((base) => base.type === type) ?? []);
  const others = Array.from({ length: 17 }, () => game.rng.pick(pool));
  const items = [...firsts, ...others].map(({ id }) => ({ ...makeItem(id), gamble: true as const, idf: true }));
  game.gambleCache = { items, t: game.time };
  return items;
}
export const gamblePrice = (game: Game, item: Item): number => {
  const { cat, qlvl } = baseOf(item);
  return Math.round((90 + game.char.level * 55 + qlvl * 25) * (cat === 'jewel' ? 3 : 1));
};
/** One pays first and looks later: hardly ever a legend, mostly just blue. */
export function gamble(game: Game, offer: Item): Item | undefined {
  const items = gambleList(game);
  const at = items.indexOf(offer);
  if (at < 0) return undefined;
  if (!invGrid(game.char).room(offer)) {
    overhead(game, 'Больше не влезет');
    return undefined;
  }
  if (!pay(game, gamblePrice(game, offer))) return undefined;
  const luck = game.rng.next();
  const quality = luck < 0.012 ? 'unique' : luck < 0.03 ? 'set' : luck < 0.14 ? 'rare' : 'magic';
  const item = rollItem(game.rng, game.char.level + game.rng.int(0, 5), { base: offer.base, quality });
  item.idf = true;
  reward(game, item);
  items.splice(at, 1);
  sfx(game, 'buy');
  return item;
}

/* The mercenary */

export function mercList(game: Game): MercOffer[] {
  const known = game.mercOffers;
  if (known && game.time - known.t < 300) return known.list;
  const list = game.rng
    .shuffle(MERC_NAMES)
    .slice(0, 4)
    .map(
      (name): MercOffer => ({
        name,
        lvl: Math.max(1, game.char.level + game.rng.int(-2, 1)),
        type: game.rng.chance(0.5) ? 'fire' : 'cold',
      }),
    );
  game.mercOffers = { list, t: game.time };
  return list;
}
export const mercCost = (game: Game, { lvl }: MercOffer): number => (game.prog.freeMerc ? 0 : 100 + lvl * 60);
export const reviveCost = ({ char }: Game): number => 50 + (char.merc?.lvl ?? 1) * 40;

export function hireMerc(game: Game, offer: MercOffer): boolean {
  if (!pay(game, mercCost(game, offer))) return false;
  delete game.prog.freeMerc;
  for (const old of game.pets.filter(({ kind }) => kind === 'merc')) {
    old.dead = true;
    old.noCorpse = true;
    game.pets.splice(game.pets.indexOf(old), 1);
    if (game.ents.includes(old)) game.ents.splice(game.ents.indexOf(old), 1);
  }
  game.char.merc = { name: offer.name, lvl: offer.lvl, type: offer.type, dead: false };
  spawnMerc(game);
  const offers = game.mercOffers?.list;
  if (offers?.includes(offer)) offers.splice(offers.indexOf(offer), 1);
  sfx(game, 'buy');
  return true;
}

export function reviveMerc(game: Game): boolean {
  const { merc } = game.char;
  if (!merc?.dead || !pay(game, reviveCost(game))) return false;
  merc.dead = false;
  spawnMerc(game);
  sfx(game, 'buy');
  return true;
}

export function spawnMerc(game: Game): Ally {
  const { hero, char } = game;
  const at = freeSpot(game, game.area, hero.x, hero.y, 2) ?? hero;
  const merc = makeAlly(game, 'merc', 1, at.x, at.y);
  merc.merc = char.merc!;
  merc.name = char.merc!.name;
  merc.model = ALLIES.merc!.model;
  merc.tint = char.merc!.type === 'fire' ? '#d06040' : '#5090d0';
  updateMercStats(game, merc);
  merc.hp = merc.hpMax;
  game.pets.push(merc);
  game.ents.push(merc);
  return merc;
}

const grades = [
  [1, 1, 0],
  [1.5, 1.3, 40],
  [2.2, 1.6, 100],
] as const;
export function updateMercStats(game: Game, merc: Ally): void {
  const record = merc.merc!;
  if (record.lvl < game.char.level) record.lvl++;
  const level = record.lvl;
  const [more, aim, less] = grades[game.diff];
  merc.lvl = level;
  merc.hpMax = Math.round((55 + 16 * level) * more);
  merc.dmg = [(2 + 1.6 * level) * more, (5 + 2.6 * level) * more];
  merc.ar = (40 + 16 * level) * aim;
  merc.def = (20 + 8 * level) * more;
  merc.resAll = Math.min(75, level) - less;
  merc.hp = Math.min(merc.hp, merc.hpMax);
}

/* Names and powers */

export function identifyAll(game: Game): number {
  const unknown = owned(game).filter(({ idf }) => !idf);
  for (const item of unknown) item.idf = true;
  if (unknown.length) {
    sfx(game, 'identify');
    msg(game, `Опознано предметов: ${unknown.length}`);
  } else msg(game, 'Нет неопознанных предметов', 'dim');
  recalc(game);
  return unknown.length;
}

export function imbue(game: Game, item: Item): boolean {
  if (q(game, 'tools') !== 3) return false;
  const { cat } = baseOf(item);
  if ((cat !== 'weapon' && cat !== 'armor') || !['normal', 'superior', 'socketed'].includes(item.q)) {
    overhead(game, 'Нужна обычная вещь');
    return false;
  }
  temper(item, game.rng, game.char.level);
  setQ(game, 'tools', 4);
  sfx(game, 'imbue');
  ev(game, { k: 'talk', npc: 'kelmra', text: TALK.kelmra.tools3! });
  recalc(game);
  return true;
}

/** The caravan leaves; behind the film lies a strip of desert with a door in it. */
export function travelEast(game: Game): boolean {
  if (q(game, 'scathera') < 2) return false;
  stopTalking(game);
  ev(game, { k: 'cine', id: 'east' });
  goEast(game);
  return true;
}
