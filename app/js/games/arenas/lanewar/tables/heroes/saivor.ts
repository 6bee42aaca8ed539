/*
 * Describes a fighter who grows through attacks and critical strikes. His spells run over time in
 * three ways: the spin hangs a tick on his own status, the healing ward is a separate unit with
 * its own tick, and the dance is a function that schedules itself again until its jumps run out.
 * Counters for the spin and the dance live in the closure of one cast, so nothing is left on the
 * hero for the next. The passive has no cast and enters through kit.stats.
 */
import { av } from '../../rules/abilities.ts';
import { attackLands, damage, heal } from '../../rules/damage.ts';
import { enemyTargets, unitsIn } from '../../rules/query.ts';
import { recalc } from '../../rules/stats.ts';
import { addStatus } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const saivor: HeroDef = {
  id: 'saivor',
  name: ['Сайвор', 'Saivor'],
  title: ['Плясун огненные каблуки', 'Saivor of the fiery heels'],
  about: [
    '«Раз повернусь, стрелы мимо! Два повернусь, чары мимо! Три повернусь, и где стояла рать, там чистое поле! А ну, кто со мной в круг?»',
    '“I turn once, and arrows miss! I turn twice, and spells miss! I turn thrice, and where a host stood there is an open field! Who steps into the ring with me?”',
  ],
  loses: ['Каменная стена: об неё и вихрь спотыкается.', 'A wall of stone: on that even whirlwinds stumble.'],
  regret: [
    'Под сороковую минуту он один всех кладёт. Если кормили.',
    'By minute forty he floors all five. If you fed him.',
  ],
  attr: 'agi',
  roles: ['carry'],
  stats: { str: [20, 2.2], agi: [23, 2.6], int: [14, 1.8] },
  base: { dmg: [23, 27], armor: 0, walkSpeed: 305, range: 90, attackTime: 1.6, windUp: 0.33 },
  abilities: [
    {
      key: 'top_spin',
      tgt: 'none',
      cd: [26, 24, 22, 20],
      mana: [110],
      v: { dps: [60, 79, 98, 117], dur: [4.5] },
      use: 'self',
      name: ['Юла', 'Spinning Top'],
      text: [
        '{dur} с кружится: магия его не берёт, а всем рядом {dps} урона в секунду.',
        'Spins for {dur} s: no magic takes hold, and all around lose {dps} a second.',
      ],
      cast: (game, hero, _aim, slot) => {
        let due = 0;
        // Strips the debuffs he already carries and keeps the rest, before the spin's own status
        // is added.
        hero.status = hero.status.filter(({ debuff }) => !debuff);
        addStatus(game, hero, {
          tag: 'top_spin',
          t: av(hero, slot, 'dur'),
          immune: true,
          buff: true,
          walkSpeed: 20,
          tick: () => {
            // Damage falls on every eighth call, the first one not at once but after eight. The
            // 0.267 is about 8/30, the share of a second that eight ticks take at 30 a second: at
            // rank 1 a hit deals 60 * 0.267, about 16.
            if ((due += 1) % 8 !== 0) return;
            for (const unit of enemyTargets(game, hero, hero.x, hero.y, 280))
              damage(game, hero, unit, av(hero, slot, 'dps') * 0.267, 'mag', { dot: true, quiet: true });
          },
        });
      },
    },
    {
      key: 'doctor_stick',
      tgt: 'none',
      cd: [60],
      mana: [110, 120, 130, 140],
      v: { pct: [2, 2.8, 3.6, 4.4], dur: [22] },
      use: 'heal',
      name: ['Знахарь на палочке', 'Healer on a Stick'],
      text: [
        '{dur} с стоит и шепчет: своим вокруг {pct} % здоровья в секунду.',
        'Stands and whispers for {dur} s: friends around gain {pct} % of their health a second.',
      ],
      cast: (game, hero, _aim, slot) => {
        const ward = game.mkUnit('hward', hero.team, hero.x, hero.y, {
          r: 12,
          owner: hero.id,
          ownerU: hero,
          wardHits: 1,
          expires: game.time + av(hero, slot, 'dur'),
        });
        // The ward gets its own copy of base, with sight and no walking speed, and recalc then
        // applies it.
        ward.base = { ...ward.base, vision: [400, 400], walkSpeed: 0 };
        recalc(game, ward);
        ward.tick = () => {
          // Counts the game's ticks and not the ward's age, so the first healing can come anywhere
          // within the first 15 ticks.
          if (game.tickN % 15 !== 0) return;
          // Heals allied heroes within 500 of the ward, wherever Saivor is. It pulses twice a
          // second, so pct is divided by 200 and not 100: with 1000 maximum health and 2 % that is
          // 10 a pulse, 20 a second. The rate is read at each pulse, while the lifetime was fixed
          // at the cast.
          for (const one of unitsIn(
            game,
            ward.x,
            ward.y,
            500,
            ({ team, structure, kind }) => team === hero.team && !structure && kind === 'hero',
          ))
            heal(game, one, (one.maxHp * av(hero, slot, 'pct')) / 200);
        };
      },
    },
    {
      key: 'off_beat',
      tgt: 'passive',
      cd: [0],
      v: { crit: [15, 20, 25, 30] },
      use: 'never',
      name: ['Не в такт', 'Off the Beat'],
      text: ['Из ста ударов {crit} бьют вдвойне.', 'Of a hundred blows {crit} strike double.'],
    },
    {
      key: 'whirl_cuts',
      tgt: 'unit',
      range: 350,
      cd: [120, 105, 90],
      mana: [180, 240, 300],
      v: { jumps: [4, 5, 7] },
      use: 'big',
      name: ['Общий танец', 'Everybody Dance'],
      text: [
        'Исчезает и {jumps} раз бьёт тех, кто в кругу. Его самого не достать.',
        'Vanishes and strikes those in the ring {jumps} times. Nobody can touch him.',
      ],
      cast: (game, hero, { target }, slot) => {
        let left = Math.round(av(hero, slot, 'jumps'));
        let next = target;
        // Must be worked out before the first jump lowers left. Four jumps give 1.5 s: the blows
        // fall at 0, 0.35, 0.7 and 1.05 s, so he stays untouchable a little past the last.
        addStatus(game, hero, { tag: 'whirl_cuts', t: left * 0.35 + 0.1, invuln: true, buff: true });
        const jump = () => {
          if (left-- <= 0 || hero.dead) return;
          // Measured from where he stands now, so the ring moves along with him from blow to blow.
          // Structures and other kinds are filtered out.
          const near = enemyTargets(game, hero, hero.x, hero.y, 480).filter(
            ({ kind }) => kind === 'hero' || kind === 'creep' || kind === 'neutral',
          );
          const heroes = near.filter(({ kind }) => kind === 'hero');
          const list = heroes.length ? heroes : near;
          // The first blow goes to the chosen target if it is alive. After that the pick is
          // random, among heroes if there are any, otherwise among creeps and neutrals. An empty
          // list yields undefined, which ends the dance early on the check below.
          const one = next && !next.dead ? next : list[Math.floor(game.rng() * list.length)];
          next = undefined;
          if (!one) return;
          const [x, y] = game.map.nearestWalkable(one.x + 50, one.y);
          game.fx('slash', { x: one.x, y: one.y, color: '#ffd060' });
          game.place(hero, x, y, true);
          attackLands(game, hero, one);
          // Scheduled only after a blow has been struck; the extra call after the last one finds
          // left at 0 and stops.
          game.later(0.35, jump);
        };
        jump();
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dps', v: 30 },
      { ab: 1, k: 'pct', v: 1 },
    ],
    [
      { ab: 2, k: 'crit', v: 8 },
      { ab: 0, k: 'cd', v: -4 },
    ],
    [
      { ab: 0, k: 'dur', v: 1.2 },
      { ab: 1, k: 'cd', v: -20 },
    ],
    [
      { ab: 3, k: 'jumps', v: 3 },
      { ab: 2, k: 'crit', v: 15 },
    ],
  ],
  builds: [
    ['slipper', 'pirog', 'boots', 'treads', 'madness', 'chain', 'kiru_mirel', 'butterfly', 'starfang', 'heart'],
    ['slipper', 'pirog', 'boots', 'treads', 'broom', 'kiru_mirel', 'emberglow', 'butterfly', 'starfang'],
  ],
  learns: [0, 2, 1],
  kit: {
    // Text and talents count in percent, while sum.crit takes a fraction: 15 becomes 0.15. It is
    // added, so chances from elsewhere remain.
    stats: (hero, sum) => {
      if (hero.ranks[2]) sum.crit += av(hero, 2, 'crit') / 100;
    },
  },
};
