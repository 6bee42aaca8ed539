/*
 * Defines a support hero as one data object, with abilities that chill an area, hold one enemy,
 * feed mana to the team and fill a circle with falling ice. The first two do their work at the
 * moment of casting, while the last sets up a channel whose tick function does the work for 6
 * seconds. The mana passive has no cast and is kept up by the tick hook in the kit, which finds it
 * by index 2. Talents use the same indexes, so abilities must keep their places.
 */
import { av } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { enemyTargets, isTrueHero } from '../../rules/query.ts';
import { addStatus, slow } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const frostLady: HeroDef = {
  id: 'frost_lady',
  name: ['Дама Фрост', 'Frost Lady'],
  title: ['Дама Фрост, ледяные ресницы', 'Frost Lady of the icy lashes'],
  about: [
    '«Вздохну раз, и станет река. Вздохну два, и станет птица. Вздохну три, и сердце твоё станет, белое, звонкое. Не плачь. Слёзы тоже станут».',
    '“I sigh once, and the river stands still. I sigh twice, and the bird stands still. I sigh thrice, and so does your heart, white and ringing. Do not weep. Tears stand still as well.”',
  ],
  loses: ['Тёплое слово: от него тает.', 'A warm word: it melts her.'],
  regret: [
    'С Фрост мана не кончается. Шапку только надень.',
    'With Frost you never run out of mana. Wear a hat, though.',
  ],
  attr: 'int',
  roles: ['support'],
  stats: { str: [18, 2.3], agi: [16, 1.5], int: [19, 3] },
  base: { dmg: [24, 30], armor: 1, walkSpeed: 285, range: 580, attackTime: 1.7, windUp: 0.45, missileSpeed: 900 },
  abilities: [
    {
      key: 'cold_snap',
      tgt: 'point',
      range: 700,
      cd: [13, 12, 11, 10],
      mana: [100, 115, 130, 145],
      v: { dmg: [90, 150, 210, 270], slow: [30, 35, 40, 45], r: [330] },
      use: 'area',
      name: ['Первый иней', 'First Rime'],
      text: [
        '{dmg} урона всем, кто ступил на белое, и 4 с они идут медленнее на {slow} %.',
        '{dmg} damage to all who stand on white ground, and for 4 s they walk {slow} % slower.',
      ],
      // Strikes at once, with no missile to dodge: whoever stands inside the circle at this moment
      // is hit, and later arrivals are not.
      cast: (game, hero, { x, y }, slot) => {
        game.fx('frost', { x, y, r: av(hero, slot, 'r') });
        for (const unit of enemyTargets(game, hero, x, y, av(hero, slot, 'r'))) {
          damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag');
          // Turns the percentage into a share, so 30 becomes 0.3, and holds it for 4 seconds.
          slow(game, hero, unit, av(hero, slot, 'slow') / 100, 4, 'cold_snap');
        }
      },
    },
    {
      key: 'ice_shoes',
      tgt: 'unit',
      range: 560,
      cd: [12, 11, 10, 9],
      mana: [120, 130, 140, 150],
      v: { dps: [60, 70, 80, 90], dur: [1.5, 2, 2.5, 3] },
      use: 'disable',
      name: ['Ледяные башмачки', 'Ice Slippers'],
      text: [
        '{dur} с ни шагу, ни удара, и по {dps} здоровья в секунду прочь.',
        'No step and no blow for {dur} s, and {dps} health gone each second.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        game.fx('frost', { x: target.x, y: target.y, r: 70 });
        // One status carries everything: the root stops walking, the large negative attack speed
        // holds back blows, and dps drains health meanwhile, 60 a second for 1.5 seconds making
        // 90. It sets neither a stun nor a silence.
        addStatus(game, target, {
          tag: 'ice_shoes',
          src: hero.id,
          t: av(hero, slot, 'dur'),
          root: true,
          attackSpeed: -400,
          dps: av(hero, slot, 'dps'),
          debuff: true,
        });
      },
    },
    {
      key: 'open_window',
      tgt: 'passive',
      cd: [0],
      v: { manaRegen: [0.8, 1.4, 2, 2.6] },
      use: 'never',
      name: ['Студёный ключ', 'Cold Spring'],
      text: [
        'Всем своим героям, где бы ни были, {manaRegen} маны в секунду. Ей самой вдвое.',
        'All friendly heroes, wherever they are, get {manaRegen} mana a second. She herself gets double.',
      ],
    },
    {
      key: 'blizzard_choir',
      tgt: 'none',
      cd: [110, 100, 90],
      mana: [200, 350, 500],
      channel: 6,
      v: { dmg: [95, 145, 195], r: [750] },
      use: 'big',
      name: ['Хор метели', 'Blizzard Choir'],
      text: [
        'Поёт 6 с, не двигаясь. Вокруг падают ледяные копья по {dmg} урона, и все вязнут.',
        'Sings for 6 s without moving. Spears of ice fall around for {dmg} each, and all are bogged down.',
      ],
      cast: (game, hero, _aim, slot) => {
        // Time saved up since the last spear. It lives in the closure, so each cast starts from
        // zero.
        let due = 0;
        hero.channel = {
          slot,
          left: 6,
          tick: (seconds) => {
            due += seconds;
            if (due < 0.25) return;
            // Subtracts the interval instead of resetting to zero, so the remainder counts towards
            // the next spear. With steps of 0.1 the sum reaches 0.3, a spear falls and 0.05 is
            // kept. This holds the pace near four a second, about 24 in a full song.
            due -= 0.25;
            const angle = game.rng() * 2 * Math.PI;
            // The square root spreads spears evenly over the circle; a plain random factor would
            // crowd them near the centre. A draw of 0.25 gives half the radius, 375 of 750, and
            // that inner circle is indeed a quarter of the area.
            const away = Math.sqrt(game.rng()) * av(hero, slot, 'r');
            const [x, y] = [hero.x + Math.cos(angle) * away, hero.y + Math.sin(angle) * away];
            game.fx('icicle', { x, y });
            // Damage is measured from the spot where the spear lands, so an enemy may be hit by
            // several spears in turn or by none.
            for (const unit of enemyTargets(game, hero, x, y, 280))
              damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag');
            // The slow is measured from the singer and does not depend on where spears fall. It
            // lasts 0.6 seconds, longer than the 0.25 between spears, so it holds without gaps.
            for (const unit of enemyTargets(game, hero, hero.x, hero.y, av(hero, slot, 'r')))
              slow(game, hero, unit, 0.4, 0.6, 'choir');
          },
        };
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dmg', v: 50 },
      { ab: 1, k: 'dps', v: 25 },
    ],
    [
      { ab: 0, k: 'slow', v: 15 },
      { ab: 2, k: 'manaRegen', v: 1 },
    ],
    [
      { ab: 1, k: 'dur', v: 0.8 },
      { ab: 0, k: 'cd', v: -3 },
    ],
    [
      { ab: 3, k: 'dmg', v: 90 },
      { ab: 3, k: 'cd', v: -35 },
    ],
  ],
  builds: [
    ['obs', 'pirog', 'boots', 'wand', 'tranquil', 'soupbowl', 'umbrella', 'hopper', 'scepter', 'stoolstaff'],
    ['obs', 'pirog', 'boots', 'wand', 'arcaneboots', 'shover', 'windbag', 'headphones', 'scepter'],
  ],
  learns: [1, 0, 2],
  kit: {
    tick: (game, hero) => {
      // Unlearned, the passive gives nothing, not even to herself.
      if (!hero.ranks[2]) return;
      // Renews a status of 1.5 seconds on allied heroes at any distance, so the gift fades by
      // itself soon after renewal stops. She gets double: 0.8 for the others is 1.6 for her.
      for (const one of game.heroes)
        if (one.team === hero.team && isTrueHero(one))
          addStatus(game, one, {
            tag: 'open_window',
            unique: true,
            t: 1.5,
            manaRegen: av(hero, 2, 'manaRegen') * (one === hero ? 2 : 1),
            buff: true,
          });
    },
  },
};
