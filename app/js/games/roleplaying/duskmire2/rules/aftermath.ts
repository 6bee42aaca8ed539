/*
 * What a blow leaves behind besides lost life: worn gear, a push, a flinch, and the picture and
 * sound of the hit. The four functions do not call each other; they work on the figure or the item
 * directly and report through game events. `knock` and `stagger` both replace the current action
 * and drop the path, so whatever the target was doing is broken off.
 */
import { activeHands } from './character.ts';
import { ev, msg, sfx, vfx } from './events.ts';
import { tryMove } from './figures.ts';
import { hint } from './hints.ts';
import { baseOf, itemName } from './items.ts';
import { recalc } from './recalc.ts';
import type { Damage, Ent, Game } from './types.ts';

export function wearItem(game: Game, one: Ent, kind: string): void {
  // Only the hero's things wear, and at about 3.5% of the calls.
  if (one.kind !== 'hero' || game.rng.next() > 0.035) return;
  const { char } = one;
  const [right, left] = activeHands(char);
  const slots = kind === 'weapon' ? [right] : (['head', 'body', 'gloves', 'feet', 'belt', left] as const);
  const candidates = slots.flatMap((slot) => {
    const item = char.equip[slot];
    return item?.maxDur &&
      item.dur! > 0 &&
      !item.stats.indestructible &&
      !item.socketed.some((one) => baseOf(one).sw?.indestructible)
      ? item
      : [];
  });
  const item = game.rng.pick(candidates);
  if (!item) return;
  item.dur!--;
  if (item.dur! <= 0) {
    const endings: Record<string, string> = { f: 'а', pl: 'ы', n: 'о' };
    const ending = endings[baseOf(item).g ?? ''] ?? '';
    msg(game, `${itemName(item)} сломан${ending}!`, 'red');
    hint(game, 'broken');
    // Equality makes the warning come once on the way down: with a maximum of 45 it is at 5.
    recalc(game);
  } else if (item.dur === Math.ceil(item.maxDur! / 10)) ev(game, { k: 'lowdur', uid: item.uid });
}

export function knock(game: Game, source: Ent, target: Ent, distance: number): void {
  if (target.boss || target.dead) return;
  const angle = Math.atan2(target.y - source.y, target.x - source.x);
  // Six short moves instead of one long one, so that each part of the way is tried for itself.
  for (let step = 0; step < 6; step++)
    tryMove(game, target, target.x + (Math.cos(angle) * distance) / 6, target.y + (Math.sin(angle) * distance) / 6);
  target.act = null;
  target.path = null;
  target.anim = { n: 'hit', t: 0, dur: 0.35 };
  target.fx.stun = Math.max(target.fx.stun, 0.25);
}

export function stagger(game: Game, target: Ent, amount: number): void {
  if (target.dead || target.team === 2) return;
  let duration = 0.3;
  if (target.kind === 'hero') {
    // With 120 life, a blow below 10 does not stop him, nor does any during a whirl or a leap.
    if (amount < target.hpMax / 12 || target.act?.whirl || target.act?.leap) return;
    duration = target.st.hitDur;
  } else if (target.boss || (amount < target.hpMax * 0.07 && !game.rng.chance(0.25))) return;
  // `fired: 1` marks the single default moment as past, so this action only takes time.
  target.act = { t: 0, dur: duration, fired: 1, hit: true };
  target.anim = { n: 'hit', t: 0, dur: duration };
  target.path = null;
}

export function hitFx(game: Game, target: Ent, pack: Damage, total: number): void {
  const isBone = target.kind === 'mon' && (target.mon.undead || target.type === 'ghost');
  // The first element in this order decides; poison shows only without physical damage.
  const element = pack.fire
    ? 'fire'
    : pack.cold
      ? 'cold'
      : pack.light
        ? 'light'
        : pack.poison && !pack.ph
          ? 'poison'
          : pack.magic
            ? 'magic'
            : undefined;
  // A blow of 20 against 100 life gives 0.6 + 0.6 = 1.2; the size ends at 2.
  const s = Math.min(2, 0.6 + (3 * total) / target.hpMax);
  vfx(game, { k: 'hit', x: target.x, y: target.y, z: 1, dur: 0.35, el: element ?? (isBone ? 'bone' : 'blood'), s });
  sfx(game, pack.crit ? 'crit' : element ? `hit_${element}` : 'hit', target.x, target.y);
}
