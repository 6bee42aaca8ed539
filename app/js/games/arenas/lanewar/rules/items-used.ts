/*
 * Carries out the use of items and the effects that carried items have by themselves. useItem
 * checks the item, walks into range, runs the matching entry of deeds and then takes the price:
 * mana, cooldown and charges. A deed that answers exactly false costs nothing. tendAuras stands
 * apart from this path and is called for each hero at intervals by tickHero.
 */
import { ITEMS } from '../tables/items.ts';
import { damage, heal } from './damage.ts';
import { checkItem, placeWard, tpDest } from './economy.ts';
import type { Game } from './game.ts';
import { moveToward } from './moving.ts';
import { fellTrees } from './objectives.ts';
import { dist, enemiesIn, isTrueHero, unitsIn } from './query.ts';
import { recalc } from './stats.ts';
import { addStatus, push } from './status.ts';
import type { Aim, Item, Unit } from './types.ts';

const friends = (game: Game, hero: Unit, r: number) =>
  unitsIn(game, hero.x, hero.y, r, (unit) => unit.team === hero.team && unit.kind === 'hero');
const turns = { str: 'agi', agi: 'int', int: 'str' } as const;

/**
 * Only a strict false means failure. A deed that returns nothing, as mango does, counts as done
 * and is paid for.
 */
type Deed = (game: Game, hero: Unit, aim: Aim, item: Item | undefined) => unknown;

/** What each thing does when it is used; `false` when it could not be. */
const deeds: Readonly<Record<string, Deed>> = {
  tp: (game, hero, { x, y }) => {
    // The destination is settled when the channel starts, and end uses it three seconds later.
    const to = tpDest(game, hero, x, y);
    if (!to) return false;
    game.emit({ type: 'tp', unit: hero, x: to[0], y: to[1] });
    game.sfx('tp', hero.x, hero.y, { unit: hero });
    hero.channel = {
      slot: -1,
      left: 3,
      end: (isWhole) => {
        // A broken channel moves nobody, yet the charge and cooldown are already spent, because
        // useItem takes them as soon as the channel begins.
        if (!isWhole) return;
        game.fx('blink', { x: hero.x, y: hero.y });
        game.place(hero, ...to, true);
        game.fx('blink', { x: hero.x, y: hero.y });
        game.sfx('arrive', hero.x, hero.y, { unit: hero });
      },
    };
    return true;
  },
  pirog: (game, hero) => void addStatus(game, hero, { tag: 'pirog', t: 12, healthRegen: 20, buff: true }),
  kompot: (game, hero) => void addStatus(game, hero, { tag: 'kompot', t: 18, manaRegen: 9, buff: true }),
  mango: (_game, hero) => {
    hero.mp = Math.min(hero.maxMp, hero.mp + 120);
  },
  dust: (game, hero) => {
    for (const one of enemiesIn(game, hero.team, hero.x, hero.y, 1000, { anyVis: true, heroesOnly: true }))
      addStatus(game, one, { tag: 'dust', src: hero.id, t: 12, marked: true, debuff: true, walkShare: -0.1 });
  },
  obs: (game, hero, { x, y }) => void placeWard(game, hero, 'obs', x, y),
  sentry: (game, hero, { x, y }) => void placeWard(game, hero, 'sentry', x, y),
  bottle: (game, hero) =>
    void addStatus(game, hero, { tag: 'bottle', t: 2.5, healthRegen: 44, manaRegen: 24, buff: true }),
  stick: (game, hero, _aim, item) => {
    // An empty stick answers false and so starts no cooldown. With 10 charges it gives 150 health
    // and 150 mana.
    if (!item?.charges) return false;
    heal(game, hero, item.charges * 15);
    hero.mp = Math.min(hero.maxMp, hero.mp + item.charges * 15);
    item.charges = 0;
    return true;
  },
  arcaneboots: (game, hero) => {
    for (const one of friends(game, hero, 900)) one.mp = Math.min(one.maxMp, one.mp + 150);
  },
  soupbowl: (game, hero) => {
    for (const one of friends(game, hero, 1200)) heal(game, one, 270);
    game.fx('ring', { x: hero.x, y: hero.y, r: 900, color: '#80ff90' });
  },
  shover: (game, hero, { target }) => {
    const one = target ?? hero;
    push(game, one, one.anim.face, 600, 0.4);
  },
  umbrella: (game, hero) => {
    for (const one of friends(game, hero, 1200))
      addStatus(game, one, { tag: 'umbrella', unique: true, t: 10, absorb: 350, buff: true });
  },
  treads: (game, hero) => {
    // Goes round str, agi, int and back to str; recalc then brings the stats in line with the new
    // choice.
    hero.treads = turns[hero.treads];
    recalc(game, hero);
  },
  hopper: (game, hero, { x, y }) => {
    if (game.time - hero.lastHeroDmgT < 3) return game.fail(hero, 'cooldown');
    const away = Math.hypot(x - hero.x, y - hero.y);
    // Shortens a jump that is too long and keeps its direction: a point 2200 away gives 0.5 and so
    // 1100 along the line. Zero distance gives 0, which avoids dividing by zero.
    const share = away ? Math.min(1, 1100 / away) : 0;
    game.fx('blink', { x: hero.x, y: hero.y });
    const to = game.map.nearestWalkable(hero.x + (x - hero.x) * share, hero.y + (y - hero.y) * share);
    game.place(hero, ...to, true);
    game.fx('blink', { x: hero.x, y: hero.y });
    return true;
  },
  stoolstaff: (game, hero, { target }) => {
    if (!target) return false;
    game.fx('poof', { x: target.x, y: target.y });
    // When addStatus answers with something falsy, this becomes false and the item is not spent.
    return Boolean(
      addStatus(game, target, { tag: 'stool', src: hero.id, t: 3, hex: true, silence: true, debuff: true }),
    );
  },
  // On the hero himself the status is not marked as a debuff, so headphones would not strip it.
  windbag: (game, hero, { target }) => {
    if (!target) return false;
    addStatus(game, target, {
      tag: 'windbag',
      src: hero.id,
      t: 2.4,
      cyclone: true,
      invuln: true,
      debuff: target !== hero,
    });
    return true;
  },
  scythe: (game, hero, { target }) => {
    if (!target) return false;
    game.fx('slash', { x: target.x, y: target.y, color: '#b0ff80' });
    // With 40 int the sum passed to damage is 150 + 120 = 270.
    damage(game, hero, target, 150 + hero.stats.int * 3, 'mag', { item: 'scythe' });
    return true;
  },
  thornmail: (game, hero) => void addStatus(game, hero, { tag: 'thornmail', t: 5, thorns: 0.8, buff: true }),
  headphones: (game, hero) => {
    // Old debuffs are filtered out before the immunity is added; the immunity alone is a new entry
    // and removes nothing here.
    hero.status = hero.status.filter(({ debuff }) => !debuff);
    addStatus(game, hero, { tag: 'headphones', t: 6, immune: true, buff: true });
  },
  madness: (game, hero) =>
    void addStatus(game, hero, { tag: 'madness', t: 6, madness: true, attackSpeed: 100, armor: -8, buff: true }),
  // Felling no tree answers false, so a swing at empty ground costs nothing.
  broom: (game, _hero, { x, y }) => fellTrees(game, x, y, 160) > 0,
  sheet: (game, hero) => void addStatus(game, hero, { tag: 'sheet', t: 12, invis: true, walkSpeed: 30, buff: true }),
  moonwax: (_game, hero) => {
    hero.hp = hero.maxHp;
    hero.mp = hero.maxMp;
  },
};
/**
 * Taken from the keys of deeds, so a new entry there is listed here by itself.
 */
export const usable = Object.keys(deeds);

/** Walks near enough and uses the thing; answers whether the order is done with. */
export function useItem(game: Game, hero: Unit, slot: number | 'tp', aim: Aim): boolean {
  // True means that the order is over, not that the item worked: a refused item ends the order
  // too.
  if (!checkItem(game, hero, slot)) return true;
  const item = slot === 'tp' ? undefined : hero.items[slot];
  const def = ITEMS[item?.id ?? 'tp']!;
  const to = aim.target ?? aim;
  // hopper is left out because its deed shortens the jump itself instead of making the hero walk.
  if (def.range && def.active !== 'hopper' && dist(hero, to) > def.range) {
    moveToward(game, hero, to.x, to.y, def.range - 20);
    return false;
  }
  // The deed runs before the price is taken, so mana it restores is capped at the maximum first
  // and the cost comes off afterwards.
  if (deeds[def.active!]!(game, hero, aim, item) === false) return true;
  hero.mp -= def.mana ?? 0;
  if (slot === 'tp') {
    hero.tp.charges--;
    hero.tp.cd = 80;
    return true;
  }
  if (!item) return true;
  item.cd = def.cd ?? 0;
  // The order of these tests matters: a stick is not counted down because its deed has emptied it,
  // while a bottle is counted down but stays in its slot at zero.
  if (def.charges && !def.stick && --item.charges <= 0 && !def.bottle) {
    hero.items[slot] = undefined;
    recalc(game, hero);
  }
  game.sfx('item', hero.x, hero.y, { unit: hero });
  return true;
}

/** A hot thing warms everybody around; whoever is struck while eating stops eating. */
export function tendAuras(game: Game, hero: Unit): void {
  for (const item of hero.items) {
    const burn = item && ITEMS[item.id]?.burn;
    if (!burn) continue;
    // Each burning item deals its own damage, half its burn per call: a burn of 40 gives 20. The
    // pace therefore hangs on how often tickHero calls this.
    for (const one of enemiesIn(game, hero.team, hero.x, hero.y, 600))
      damage(game, hero, one, burn * 0.5, 'mag', { item: 'emberglow', quiet: true, dot: true });
  }
  if (game.time - hero.lastHeroDmgT < 0.5 && isTrueHero(hero)) {
    const pie = hero.status.find(({ tag }) => tag === 'pirog');
    // Only the timer is set to zero; taking the status off the list is left to the code that runs
    // statuses down.
    if (pie) pie.t = 0;
  }
}
