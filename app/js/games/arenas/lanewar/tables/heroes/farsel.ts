import { av, missile } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { enemyTargets } from '../../rules/query.ts';
import { addStatus, slow } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const farsel: HeroDef = {
  id: 'farsel',
  name: ['Фарсел', 'Farsel'],
  title: ['Почтальон с очень длинным ружьём', 'A postman with a very long rifle'],
  about: [
    'Доставляет лично в руки с трёх тысяч шагов. Близко не подходит: бороду могут дёрнуть. Чем дольше его не трогают, тем короче матч.',
    'Delivers in person from three thousand paces. He does not come near: somebody might pull his beard. The longer he is left alone, the shorter the match.',
  ],
  loses: ['Отходит подальше. Сзади стоит Горхук.', 'He steps back a little. Gorehook stands there.'],
  regret: ['«Отсюда меня не достать».', '"Nobody can reach me here."'],
  attr: 'agi',
  roles: ['carry', 'mid'],
  stats: { str: [17, 1.9], agi: [21, 3], int: [15, 2.4] },
  base: { dmg: [17, 23], armor: -1, ms: 285, range: 550, bat: 1.7, ap: 0.17, proj: 2200 },
  abilities: [
    {
      key: 'parcel_rain',
      tgt: 'point',
      range: 1300,
      cd: [14, 12, 10, 8],
      mana: [60, 70, 80, 90],
      v: { dps: [28, 46, 64, 82], slow: [16, 22, 28, 34], dur: [6], r: [340] },
      use: 'area',
      name: ['Бандероли', 'Parcels'],
      text: [
        '{dur} с на пятачок падают посылки: {dps} урона в секунду и {slow} % замедления.',
        'For {dur} s parcels fall on the spot: {dps} damage a second and {slow} % slower.',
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
          tick: (zone) => {
            for (const unit of enemyTargets(game, hero, zone.x, zone.y, zone.r)) {
              damage(game, hero, unit, av(hero, slot, 'dps') / 2, 'mag', { dot: true, quiet: true });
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
      name: ['Заказное', 'Registered Mail'],
      text: [
        'Каждый третий выстрел с уведомлением: ещё {dmg} урона и короткий испуг.',
        'Every third shot needs a signature: {dmg} more damage and a brief fright.',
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
      name: ['Письмо издалека', 'Letter from Afar'],
      text: [
        'Целится 1,6 с и вручает {dmg} урона через полкарты. Адресат видит марку.',
        'Aims for 1.6 s and delivers {dmg} damage across half the map. The addressee can see the stamp.',
      ],
      channel: 1.6,
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        addStatus(game, target, { tag: 'addressed', src: hero.id, t: 2.2, marked: true, debuff: true, pierce: true });
        hero.channel = {
          slot,
          left: 1.6,
          end: (isWhole) => {
            if (!isWhole || target.dead) {
              hero.cds[slot] = Math.min(hero.cds[slot]!, 4);
              return;
            }
            game.sfx('snipe', hero.x, hero.y, { unit: hero });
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
      if (hero.ranks[2]) sum.range += av(hero, 2, 'range');
    },
    onHit: (game, hero, target) => {
      if (!hero.ranks[1] || target.structure || game.rng() > 0.34) return 0;
      addStatus(game, target, { tag: 'registered', src: hero.id, t: 0.4, msPct: -0.7, debuff: true });
      return av(hero, 1, 'dmg');
    },
  },
};
