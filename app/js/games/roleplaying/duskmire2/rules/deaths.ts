import { invGrid, SLOTS } from './character.ts';
import { ev, msg, sfx } from './events.ts';
import { giveXp } from './growth.ts';
import { itemName } from './items.ts';
import { nearestWalkable } from './land/area.ts';
import { dropLoot } from './loot.ts';
import { fixBelt } from './pack.ts';
import { addDyn, questKill, removeDyn } from './progress.ts';
import { recalc } from './recalc.ts';
import { numberOf } from './stats.ts';
import type { Ent, Equipment, Game, Hero, Item } from './types.ts';

export function kill(game: Game, target: Ent, source?: Ent): void {
  if (target.dead) return;
  target.dead = true;
  target.deathT = 0;
  target.hp = 0;
  target.act = null;
  target.path = null;
  target.anim = { n: 'death', t: 0, dur: 0.7 };
  target.fx = { buffs: {}, chill: 0, freeze: 0, stun: 0 };
  if (target.kind === 'hero') {
    fall(game, target);
    return;
  }
  if (target.kind === 'merc' && target.merc) {
    target.merc.dead = true;
    msg(game, `${target.name} пала с именем твоим на устах! Ныне ждёт в городе и смотрит`, 'red');
  }
  if (target.kind !== 'mon') {
    target.noCorpse = true;
    return;
  }
  sfx(game, `death_${target.type}`, target.x, target.y);
  if (target.type === 'ghost') target.noCorpse = true;
  if (source?.team !== 1) {
    giveXp(game, target);
    const { sums } = game.hero.st;
    game.hero.hp = Math.min(game.hero.hpMax, game.hero.hp + numberOf(sums, 'lifeKill'));
    game.hero.mp = Math.min(game.hero.mpMax, game.hero.mp + numberOf(sums, 'manaKill'));
    dropLoot(game, target);
  }
  questKill(game, target);
  for (const mate of game.ents)
    if (
      mate.kind === 'mon' &&
      !mate.dead &&
      mate.mon.mind === 'coward' &&
      Math.hypot(mate.x - target.x, mate.y - target.y) < 5
    ) {
      mate.ai.st = 'flee';
      mate.ai.t = 1 + game.rng.next();
    }
}

/** The hero's end: what was worn stays with the body. A hardcore hero never comes back, whatever is saved later. */
function fall(game: Game, hero: Hero): void {
  const { char } = hero;
  hero.order = null;
  hero.pots = [];
  hero.form = null;
  ev(game, { k: 'death' });
  sfx(game, 'death_hero', hero.x, hero.y);
  if (char.hc) {
    char.fallen = true;
    ev(game, { k: 'save' });
    return;
  }
  const worn = Object.values(char.equip).filter((item) => item !== undefined);
  if (worn.length === 0) return;
  const old = char.corpse;
  const equip: Equipment = { ...char.equip };
  const more: Item[] = [...(old?.more ?? [])];
  for (const slot of SLOTS) {
    const item = old?.equip[slot];
    if (item && equip[slot]) more.push(item);
    else if (item) equip[slot] = item;
  }
  removeDyn(game, 'corpse');
  char.corpse = { diff: game.diff, equip, ...(more.length && { more }) };
  char.equip = {};
  addDyn(game, 'corpse', hero.x, hero.y);
  fixBelt(game);
  recalc(game);
  ev(game, { k: 'save' });
}

/** What finds no room stays with the body. In a new game that lies where one wakes. */
export function retrieveCorpse(game: Game, isBrought = false): void {
  const { char, hero } = game;
  if (!char.corpse) return;
  const { diff, equip, more = [] } = char.corpse;
  const grid = invGrid(char);
  const homeless = [...more];
  for (const slot of SLOTS) {
    const item = equip[slot];
    if (item && !char.equip[slot]) char.equip[slot] = item;
    else if (item) homeless.push(item);
  }
  const left = homeless.filter((item) => !grid.add(item));
  char.corpse = left.length ? { diff, equip: {}, more: left } : null;
  recalc(game);
  if (left.length) {
    if (isBrought) {
      const at = nearestWalkable(game.area, hero.x + 1.5, hero.y, 3) ?? hero;
      addDyn(game, 'corpse', at.x, at.y);
    }
    msg(game, `Сума полна. У тела осталось: ${left.map(itemName).join(', ')}`, 'red');
  } else removeDyn(game, 'corpse');
  if (isBrought) return;
  if (!left.length) msg(game, 'Вы забрали своё снаряжение');
  sfx(game, 'pickup', hero.x, hero.y);
}
