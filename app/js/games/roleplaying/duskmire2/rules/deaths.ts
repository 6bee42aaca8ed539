import { invGrid, SLOTS } from './character.ts';
import { ev, msg, sfx } from './events.ts';
import { dropItem } from './ground.ts';
import { giveXp } from './growth.ts';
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

export function retrieveCorpse(game: Game, isSilent = false): void {
  const { char, hero } = game;
  if (!char.corpse) return;
  const grid = invGrid(char);
  const homeless = [...(char.corpse.more ?? [])];
  for (const slot of SLOTS) {
    const item = char.corpse.equip[slot];
    if (item && !char.equip[slot]) char.equip[slot] = item;
    else if (item) homeless.push(item);
  }
  char.corpse = null;
  for (const item of homeless) if (!grid.add(item)) dropItem(game, item, hero.x, hero.y);
  recalc(game);
  if (!isSilent) {
    msg(game, 'Вы забрали своё снаряжение');
    sfx(game, 'pickup', hero.x, hero.y);
  }
  removeDyn(game, 'corpse');
}
