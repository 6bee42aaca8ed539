/*
 * Describes a hero who holds, devours and drains, as data with cast functions. The simpler casts
 * act at once on a target, while the two area spells leave something running: one a zone with its
 * own tick, the other a channel on the hero that does the work beside a zone made for it. Those
 * later ticks close over the hero and slot and read most values through av again each time, so a
 * value that changes midway takes effect.
 */
import { av } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { fall } from '../../rules/death.ts';
import { tickSummon } from '../../rules/minds.ts';
import { dist, enemyTargets } from '../../rules/query.ts';
import { recalc } from '../../rules/stats.ts';
import { addStatus, stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const voidcaller: HeroDef = {
  id: 'voidcaller',
  name: ['Пустослов', 'Voidcaller'],
  title: ['Пустослов бездонная пасть', 'Voidcaller of the bottomless maw'],
  about: [
    '«Без рук, а держу. Без ног, а догоню. Без лица, а смеюсь. Отгадай загадку, пока не проглотил: что больше неба, темнее ночи и хочет есть?»',
    '“No hands, yet I hold. No feet, yet I follow. No face, yet I laugh. Guess my riddle before I swallow: what is wider than the sky, darker than the night, and hungry?”',
  ],
  loses: ['Отгадай загадку, и он замолчит.', 'Guess the riddle, and he falls silent.'],
  regret: ['Не кучкуемся! НЕ КУЧКУЕМСЯ, я сказал! А-а-а-а…', 'Spread out! I said SPREAD OUT! Aaaah…'],
  attr: 'int',
  roles: ['mid', 'off'],
  stats: { str: [20, 2.4], agi: [14, 1], int: [23, 3] },
  base: { dmg: [19, 25], armor: 1, walkSpeed: 300, range: 500, attackTime: 1.7, windUp: 0.4, missileSpeed: 900 },
  abilities: [
    {
      key: 'void_grip',
      tgt: 'unit',
      range: 550,
      cd: [14, 13, 12, 11],
      mana: [110, 120, 130, 140],
      v: { dur: [1.3, 1.6, 1.9, 2.2], dmg: [75, 125, 175, 225] },
      use: 'disable',
      name: ['Тишина', 'Hush'],
      text: [
        'Пустота берёт за горло: {dmg} урона и {dur} с ни звука, ни шага.',
        'The void takes one by the throat: {dmg} damage and {dur} s without a sound or a step.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        game.fx('void', { x: target.x, y: target.y, r: 80 });
        // Stunned first, then hurt, so the stun reaches the target before this damage can kill it.
        stun(game, hero, target, av(hero, slot, 'dur'));
        damage(game, hero, target, av(hero, slot, 'dmg'), 'mag');
      },
    },
    {
      key: 'void_brood',
      tgt: 'unit',
      range: 500,
      cd: [32, 29, 26, 23],
      mana: [110, 120, 130, 140],
      v: { n: [2, 2, 3, 3], hp: [220, 300, 380, 460], dmg: [20, 28, 36, 44] },
      use: 'farm',
      name: ['Сущие пустяки', 'Mere Trifles'],
      text: [
        'Съедает крипа или лесного зверя и выплёвывает пустяков: {n}. У каждого {hp} здоровья, {dmg} урона и 35 с жизни.',
        'Eats a creep or a beast and spits out {n} trifles, each with {hp} health, {dmg} damage and 35 s to live.',
      ],
      cast: (game, hero, { target }, slot) => {
        // Only creeps and neutrals that are not ancient can be eaten; with anything else the cast
        // ends without effect.
        if (!target || (target.kind !== 'creep' && target.kind !== 'neutral') || target.ancient) return;
        // The place is copied out before the victim falls, so the effect and the brood appear
        // where it stood.
        const { x, y } = target;
        // The victim is felled outright instead of being damaged, so its health plays no part.
        fall(game, target, hero);
        game.fx('void', { x, y, r: 90 });
        for (let one = 0; one < av(hero, slot, 'n'); one++) {
          // Offsets run from -50 in steps of 50: two trifles stand at x - 50 and x, a third at x +
          // 50. The expiry is a moment on the game clock, 35 seconds from now, not a length of
          // time.
          const spawn = game.mkUnit('voidling', hero.team, ...game.map.nearestWalkable(x + one * 50 - 50, y + 30), {
            owner: hero.id,
            ownerU: hero,
            r: 14,
            expires: game.time + 35,
            tick: tickSummon,
          });
          const dmg = av(hero, slot, 'dmg');
          // A new base object is built from the old one, so fields not named here are kept and the
          // original, which other units might share, is not written to. With dmg 20 the range
          // becomes 20 to 24.
          spawn.base = {
            ...spawn.base,
            dmg: [dmg, dmg + 4],
            armor: 2,
            walkSpeed: 350,
            range: 360,
            attackTime: 1.1,
            missileSpeed: 900,
            vision: [700, 700],
          };
          recalc(game, spawn);
          // Set after recalc, so the ability's own health figure is the last one written.
          spawn.maxHp = spawn.hp = av(hero, slot, 'hp');
        }
      },
    },
    {
      key: 'dusk_pulse',
      tgt: 'point',
      range: 700,
      cd: [26, 24, 22, 20],
      mana: [95, 110, 125, 140],
      v: { pct: [3, 3.5, 4, 4.5], dur: [6], r: [360] },
      use: 'area',
      name: ['Гиблое место', 'Evil Spot'],
      text: [
        '{dur} с все, кто тут стоит, тают: {pct} % здоровья в секунду.',
        'For {dur} s all who stand here melt: {pct} % of their health a second.',
      ],
      cast: (game, hero, { x, y }, slot) =>
        game.zone({
          kind: 'dusk',
          team: hero.team,
          x,
          y,
          r: av(hero, slot, 'r'),
          dur: av(hero, slot, 'dur'),
          every: 0.5,
          // Runs every half second, while pct is per second, so the divisor 200 joins percent and
          // half: 2000 full health at 3 gives 30 a tick, 60 a second. It goes by full health, not
          // what is left, and one tick takes at most 120, reached at 8000 health for 3 percent.
          tick: (zone) => {
            for (const unit of enemyTargets(game, hero, zone.x, zone.y, zone.r))
              damage(game, hero, unit, Math.min(120, (unit.maxHp * av(hero, slot, 'pct')) / 200), 'mag', {
                dot: true,
                quiet: true,
              });
          },
        }),
    },
    {
      key: 'void_maw',
      tgt: 'point',
      range: 300,
      cd: [150, 130, 110],
      mana: [250, 350, 450],
      channel: 3.5,
      v: { dmg: [75, 115, 155], r: [420] },
      use: 'big',
      name: ['Пасть', 'The Maw'],
      text: [
        '3,5 с держит всех вместе и снимает {dmg} в секунду. Только не сбейте.',
        'Holds them all together for 3.5 s and takes {dmg} a second. Just let nobody interrupt.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        const r = av(hero, slot, 'r');
        // This zone gets no tick of its own; the channel below does the holding and hurting.
        game.zone({ kind: 'maw', team: hero.team, x, y, r, dur: 3.5, every: 9 });
        // Relies on game.zone adding to the end of the list, so it must be read before another
        // zone is made.
        const zone = game.zones.at(-1)!;
        hero.channel = {
          slot,
          left: 3.5,
          // Damage is scaled by the seconds passed, so the total does not hang on the tick rate:
          // 75 a second over the full 3.5 comes to 262.5 before any reduction.
          tick: (seconds) => {
            for (const unit of enemyTargets(game, hero, x, y, r)) {
              // The hold lasts only 0.2 seconds and is put on again each tick, so it fades by
              // itself soon after the channel stops.
              addStatus(game, unit, { tag: 'void_maw', src: hero.id, t: 0.2, maw: true, debuff: true, pierce: true });
              damage(game, hero, unit, av(hero, slot, 'dmg') * seconds, 'mag', {
                dot: true,
                quiet: true,
                pierce: true,
              });
              const away = dist(unit, { x, y });
              // Inside 40 nothing is pulled, which also keeps the division away from zero. Units
              // with no walking speed stay put. The others move 7 towards the centre each tick:
              // one standing 100 to the right ends up 93 to the right.
              if (away > 40 && unit.base.walkSpeed > 0)
                game.place(unit, unit.x + ((x - unit.x) / away) * 7, unit.y + ((y - unit.y) / away) * 7);
            }
          },
          // Ends the zone along with the channel, so a broken channel does not leave it for the
          // rest of its 3.5 seconds.
          end: () => {
            zone.left = 0;
          },
        };
      },
    },
  ],
  talents: [
    [
      { ab: 1, k: 'hp', v: 150 },
      { ab: 0, k: 'dmg', v: 60 },
    ],
    [
      { ab: 2, k: 'pct', v: 1 },
      { ab: 1, k: 'dmg', v: 18 },
    ],
    [
      { ab: 0, k: 'dur', v: 0.6 },
      { ab: 1, k: 'n', v: 1 },
    ],
    [
      { ab: 3, k: 'dmg', v: 90 },
      { ab: 3, k: 'cd', v: -40 },
    ],
  ],
  builds: [
    ['stonehide', 'pirog', 'boots', 'bottle', 'arcaneboots', 'hopper', 'headphones', 'scepter', 'stoolstaff', 'heart'],
    ['stonehide', 'pirog', 'boots', 'wand', 'arcaneboots', 'soupbowl', 'hopper', 'scepter', 'scythe'],
  ],
  learns: [0, 1, 2],
};
