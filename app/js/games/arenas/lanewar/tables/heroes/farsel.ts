/*
 * Defines a long-range hero as one data object whose active abilities work over time rather than
 * at once. The first leaves a zone that keeps ticking by itself, and the last starts a channel and
 * fires a missile when the channel ends. The two passives between them have no cast; the kit hooks
 * apply them, one to the summed stats and one to each attack that lands. Hooks and talents find
 * abilities by index, so the order of the list matters.
 */
import { av, missile } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { enemyTargets } from '../../rules/query.ts';
import { addStatus, slow } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const farsel: HeroDef = {
  id: 'farsel',
  name: ['Фарсел', 'Farsel'],
  title: ['Стрелок рыжая борода', 'Farsel of the russet beard'],
  about: [
    '«Белку бью в глаз. Комара бью в ус. А тебя, удалец, бью в пуговицу, в третью сверху, из-за трёх рек, из-за трёх гор, из-за трёх вечеров пути!»',
    '“A squirrel I hit in the eye. A gnat I hit in the whisker. And you, my brave, I hit in the button, third from the top, from beyond three rivers, three hills and three evenings’ ride!”',
  ],
  loses: ['Подойди вплотную и дёрни за бороду.', 'Come close and pull his beard.'],
  regret: ['Откуда?! ОТКУДА ОН СТРЕЛЯЕТ?!', 'From where?! WHERE’S HE SHOOTING FROM?!'],
  attr: 'agi',
  roles: ['carry', 'mid'],
  stats: { str: [17, 1.9], agi: [21, 3], int: [15, 2.4] },
  base: { dmg: [20, 26], armor: 0, walkSpeed: 285, range: 550, attackTime: 1.7, windUp: 0.17, missileSpeed: 2200 },
  abilities: [
    {
      key: 'parcel_rain',
      tgt: 'point',
      range: 1300,
      cd: [14, 12, 10, 8],
      mana: [60, 70, 80, 90],
      v: { dps: [28, 46, 64, 82], slow: [16, 22, 28, 34], dur: [6], r: [340] },
      use: 'area',
      name: ['Гостинцы с неба', 'Gifts from Heaven'],
      text: [
        '{dur} с на пятачок валятся тюки: {dps} урона в секунду, и шаг медленнее на {slow} %.',
        'Bales drop on one spot for {dur} s: {dps} damage a second, and steps {slow} % slower.',
      ],
      cast: (game, hero, { x, y }, slot) =>
        game.zone({
          kind: 'parcels',
          team: hero.team,
          x,
          y,
          r: av(hero, slot, 'r'),
          dur: av(hero, slot, 'dur'),
          every: 0.5,
          // Looks for enemies anew on each tick, so those who walk in later are hit and those who
          // leave are spared.
          tick: (zone) => {
            for (const unit of enemyTargets(game, hero, zone.x, zone.y, zone.r)) {
              // The zone ticks each half second, so a tick deals half of the damage per second: 28
              // gives 14 a tick, or about 168 over the full 6 seconds.
              damage(game, hero, unit, av(hero, slot, 'dps') / 2, 'mag', { dot: true, quiet: true });
              // Lasts 1 second, twice the tick interval, so the slow does not lapse between ticks
              // and lingers briefly after the enemy steps out.
              slow(game, hero, unit, av(hero, slot, 'slow') / 100, 1, 'parcels');
            }
          },
        }),
    },
    {
      key: 'registered_mail',
      tgt: 'passive',
      cd: [0],
      v: { dmg: [30, 55, 80, 105] },
      use: 'never',
      name: ['Бог любит троицу', 'Third Time Pays'],
      text: [
        'Каждый третий выстрел бьёт ещё на {dmg} и пугает на миг.',
        'Every third shot takes {dmg} more and gives a short fright.',
      ],
    },
    {
      key: 'long_barrel',
      tgt: 'passive',
      cd: [0],
      v: { range: [80, 160, 240, 320] },
      use: 'never',
      name: ['Длинный ствол', 'Long Barrel'],
      text: ['Стреляет дальше на {range}.', 'Shoots {range} further.'],
    },
    {
      key: 'long_letter',
      tgt: 'unit',
      range: 3000,
      cd: [22, 18, 14],
      mana: [170, 250, 330],
      v: { dmg: [330, 500, 670] },
      use: 'snipe',
      name: ['Весточка издалека', 'Word from Afar'],
      text: [
        'Целится 1,6 с и шлёт {dmg} урона через полкарты.',
        'Aims for 1.6 s and sends {dmg} damage across half the map.',
      ],
      channel: 1.6,
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        // The mark lasts 2.2 seconds against 1.6 of aiming, so it still shows for a while after
        // the shot leaves.
        addStatus(game, target, { tag: 'addressed', src: hero.id, t: 2.2, marked: true, debuff: true, pierce: true });
        hero.channel = {
          slot,
          left: 1.6,
          end: (isWhole) => {
            // Reached when the channel was broken off or the target died meanwhile; no shot is
            // fired then.
            if (!isWhole || target.dead) {
              // Cuts the wait after a failed shot to at most 4 seconds: 22 becomes 4, while a
              // remainder of 3 stays 3, because the minimum never lengthens it.
              hero.cds[slot] = Math.min(hero.cds[slot]!, 4);
              return;
            }
            game.sfx('snipe', hero.x, hero.y, { unit: hero });
            // The damage is read inside the callback, so it takes the value valid at impact, not
            // at launch.
            missile(game, hero, target, 'letter', 3200, (hit) => damage(game, hero, hit, av(hero, slot, 'dmg'), 'mag'));
          },
        };
      },
    },
  ],
  talents: [
    [
      { ab: 1, k: 'dmg', v: 20 },
      { ab: 0, k: 'dps', v: 16 },
    ],
    [
      { ab: 2, k: 'range', v: 90 },
      { ab: 0, k: 'slow', v: 12 },
    ],
    [
      { ab: 1, k: 'dmg', v: 35 },
      { ab: 3, k: 'cd', v: -6 },
    ],
    [
      { ab: 3, k: 'dmg', v: 260 },
      { ab: 1, k: 'dmg', v: 50 },
    ],
  ],
  builds: [
    ['slipper', 'pirog', 'boots', 'treads', 'madness', 'kiru_mirel', 'chain', 'butterfly', 'starfang', 'thornstaff'],
    ['slipper', 'pirog', 'boots', 'treads', 'shover', 'thornstaff', 'headphones', 'starfang', 'butterfly'],
  ],
  learns: [1, 2, 0],
  kit: {
    stats: (hero, sum) => {
      // Adds to the summed range only once the ability is learned, from 80 up to 320 on top of the
      // base 550.
      if (hero.ranks[2]) sum.range += av(hero, 2, 'range');
    },
    onHit: (game, hero, target) => {
      // Works by chance, not by counting shots: a draw above 0.34 gives no bonus, so about one hit
      // in three passes, and runs or gaps are possible. Structures are ruled out before the draw.
      // Returning 0 means no extra damage.
      if (!hero.ranks[1] || target.structure || game.rng() > 0.34) return 0;
      // The short fright is a slow: walking speed drops by 70 percent for 0.4 seconds.
      addStatus(game, target, { tag: 'registered', src: hero.id, t: 0.4, walkShare: -0.7, debuff: true });
      return av(hero, 1, 'dmg');
    },
  },
};
