/** What happens when the hero lays a hand on a chest, a shrine, a stone, a door. */
import { CAIRN_ORDER } from '../tables/quests.ts';
import { invGrid } from './character.ts';
import { retrieveCorpse } from './deaths.ts';
import { ev, msg, overhead, sfx, vfx } from './events.ts';
import { dropItem, hasItem } from './ground.ts';
import { gemOrRune } from './item-chance.ts';
import { baseOf, makeItem } from './items.ts';
import { openLoot } from './loot.ts';
import { addDyn, q, setQ } from './progress.ts';
import { openCage, usePortal } from './quests.ts';
import { recalc } from './recalc.ts';
import { enterArea, goOn } from './travel.ts';
import type { Game, ObjectType, QuestId, Thing } from './types.ts';

const levelOf = (game: Game) => game.area.def.lvl[game.diff];
const open = (game: Game, thing: Thing, richness: number, sound: string) => {
  if (thing.open) return;
  thing.open = true;
  sfx(game, sound, thing.x, thing.y);
  openLoot(game, levelOf(game) + 1, thing.x, thing.y, richness);
};

const shrines: Readonly<Record<string, readonly [text: string, seconds: number]>> = {
  health: ['Святилище здоровья', 0],
  mana: ['Святилище маны', 90],
  skill: ['Святилище умений', 90],
  experience: ['Святилище мудрости', 120],
  armor: ['Святилище брони', 90],
  combat: ['Святилище битвы', 90],
  resist: ['Святилище стойкости', 90],
  gems: ['Святилище самоцветов', 0],
};
function useShrine(game: Game, shrine: Thing): void {
  if (shrine.open) return;
  const { hero } = game;
  const kind = shrine.kind ?? 'health';
  const [text, t] = shrines[kind] ?? shrines.health!;
  shrine.open = true;
  if (kind === 'health') hero.hp = hero.hpMax;
  if (kind === 'mana') hero.mp = hero.mpMax;
  if (kind === 'gems') dropItem(game, gemOrRune(game.rng, levelOf(game)), hero.x, hero.y);
  if (t) {
    for (const id of Object.keys(hero.fx.buffs)) if (id.startsWith('shrine_')) delete hero.fx.buffs[id];
    hero.fx.buffs[`shrine_${kind}`] = { t };
  }
  recalc(game);
  msg(game, text, 'tan');
  vfx(game, { k: 'buff', x: shrine.x, y: shrine.y, dur: 0.8, el: 'magic', follow: hero.id });
  sfx(game, 'shrine', shrine.x, shrine.y);
}

/** Five stones want to be touched in their order; a wrong one offends them all. */
function touchCairn(game: Game, stone: Thing): void {
  if (stone.lit) return;
  if (q(game, 'elderan') < 3) {
    overhead(game, 'Камень тёплый. Внутри бьётся');
    return;
  }
  const stones = game.area.objs.filter(({ type }) => type === 'cairn');
  if (CAIRN_ORDER[game.cairns.length] !== stone.order) {
    game.cairns = [];
    for (const one of stones) one.lit = false;
    overhead(game, 'Руны угасли. Начни сызнова!');
    sfx(game, 'cairn_wrong', stone.x, stone.y);
    return;
  }
  stone.lit = true;
  game.cairns.push(stone.order!);
  sfx(game, 'cairn', stone.x, stone.y);
  if (game.cairns.length < stones.length || !game.area.cairn) return;
  setQ(game, 'elderan', 4);
  const { x, y } = game.area.cairn;
  addDyn(game, 'redportal', x, y, { to: 'harrowmere', label: 'Харроумир' });
  vfx(game, { k: 'ring', x, y, dur: 0.55, el: 'fire', r: 5.5 });
  sfx(game, 'portal', x, y);
}

function take(game: Game, thing: Thing, base: string): boolean {
  if (thing.open) return false;
  const item = makeItem(base);
  if (!invGrid(game.char).add(item)) {
    const { w, h } = baseOf(item);
    overhead(game, `Нужно место в вещах: ${w} × ${h}`);
    return false;
  }
  thing.open = true;
  sfx(game, 'pickup', thing.x, thing.y);
  return true;
}

/** What a quest asks for. Whoever has lost it may fetch it again; false when it is not due any more. */
function fetch(game: Game, thing: Thing, base: string, quest: QuestId, value: number): boolean {
  if (q(game, quest) > value || hasItem(game, base)) return false;
  thing.open = false;
  if (take(game, thing, base)) setQ(game, quest, value);
  return true;
}

const deeds: Partial<Record<ObjectType, (game: Game, thing: Thing) => void>> = {
  chest: (game, thing) => {
    if (thing.open) return;
    if (thing.locked) {
      const key = game.char.inv.find(({ item }) => item.base === 'key')?.item;
      if (!key) {
        overhead(game, 'Нужен ключ');
        return;
      }
      key.qty = (key.qty ?? 1) - 1;
      if (key.qty <= 0) invGrid(game.char).remove(key);
      thing.locked = false;
      open(game, thing, 2, 'unlock');
    } else open(game, thing, 1, 'chest');
  },
  barrel: (game, thing) => open(game, thing, 0.2, 'barrel'),
  urn: (game, thing) => open(game, thing, 0.2, 'urn'),
  body: (game, thing) => open(game, thing, 0.5, 'body'),
  shrine: useShrine,
  stash: (game) => ev(game, { k: 'stash' }),
  wp: (game) => ev(game, { k: 'waypoints' }),
  cairn: touchCairn,
  quellith: (game, tree) => {
    if (!fetch(game, tree, 'q_scroll', 'elderan', 2)) overhead(game, 'Древо рекло всё, что ведало');
  },
  cage: (game, cage) => {
    if (q(game, 'elderan') < 4) overhead(game, 'Заперто');
    else openCage(game, cage);
  },
  tome: (game, tome) => {
    if (tome.open) return;
    tome.open = true;
    setQ(game, 'tower', 1);
    msg(game, '«…и лежат руны в погребе графини, и нет им счёта, и нет ей равных, о Розамунда, и…» Лист вырван', 'tan');
    sfx(game, 'tome', tome.x, tome.y);
  },
  brakkum: (game, hammer) => void fetch(game, hammer, 'q_brakkum', 'tools', 2),
  tobble: (game, thing) => {
    if (take(game, thing, 'q_leg')) msg(game, 'Се нога Тоббла, что смешил Харроумир. Шутил он и о ней', 'tan');
  },
  corpse: (game) => retrieveCorpse(game),
  portal: usePortal,
  redportal: (game, thing) => enterArea(game, thing.to!, `from:${game.area.id}`),
  gate: (game, gate) => {
    if (gate.to && gate.open !== false) enterArea(game, gate.to, `from:${game.area.id}`);
    else if (gate.open === false) overhead(game, 'Врата замкнуты. За ними тысяча лет молчания');
  },
  stairs_down: (game, stairs) => {
    if (stairs.to) enterArea(game, stairs.to, `from:${game.area.id}`);
    else goOn(game);
  },
  stairs_up: (game, stairs) => enterArea(game, stairs.to!, `from:${game.area.id}`),
  cave: (game, { to }) => enterArea(game, to!, `from:${game.area.id}`),
  tower: (game, { to }) => enterArea(game, to!, `from:${game.area.id}`),
  door: (game) => overhead(game, 'Дверь. Из замочной скважины тянет теплом'),
  chair: (game) => overhead(game, 'Стул ещё тёплый'),
  sign: (game, { label }) => overhead(game, label ? `«${label}»` : '«СУХОЙ БРОД, ТВЕРДЫНЯ ЗАПАДА! Вытирайте стопы»'),
  well: (game) => overhead(game, game.area.def.town ? 'Гусь взирает. Лучше отойти' : 'У края лежит белое перо'),
  altar: (game) => overhead(game, 'Воск ещё тёплый'),
};

export const isUsable = ({ type }: Thing): boolean => type in deeds;
export function useThing(game: Game, thing: Thing): void {
  deeds[thing.type]?.(game, thing);
}
