import { av, wave } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const malgrin: HeroDef = {
  id: 'malgrin',
  name: ['Малгрин', 'Malgrin'],
  title: ['Писарь, который ничего не забыл', 'A clerk who has forgotten nothing'],
  about: [
    'Ведёт список обид с первого класса. С каждым вычеркнутым именем его луч становится длиннее, а почерк ровнее.',
    'He has kept a list of slights since first form. With each name crossed out his ray grows and his handwriting improves.',
  ],
  loses: [
    'Вспоминает, кто у него не вернул линейку, и идёт туда один.',
    'He recalls who never returned his ruler, and goes there alone.',
  ],
  regret: ['«Я не злопамятный».', '"I bear no grudges."'],
  attr: 'int',
  roles: ['mid', 'support'],
  stats: { str: [20, 2.4], agi: [16, 1.5], int: [24, 3.2] },
  base: { dmg: [21, 27], armor: 2, ms: 295, range: 560, bat: 1.7, ap: 0.4, proj: 950 },
  abilities: [
    {
      key: 'ink_blot',
      tgt: 'point',
      range: 900,
      cd: [10, 9, 8, 7],
      mana: [90, 105, 120, 135],
      v: { dmg: [85, 145, 205, 265], len: [950] },
      use: 'nuke',
      name: ['Клякса', 'Ink Blot'],
      text: [
        'Клякса катится на {len} и снимает {dmg} с каждого, кого испачкает.',
        'A blot rolls {len} far and takes {dmg} from each it stains.',
      ],
      cast: (game, hero, aim, slot) =>
        void wave(
          game,
          hero,
          aim,
          av(hero, slot, 'len'),
          170,
          1300,
          (unit) => damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag'),
          { kind: 'ink' },
        ),
    },
    {
      key: 'rubber_stamp',
      tgt: 'unit',
      range: 600,
      cd: [18, 16, 14, 12],
      mana: [100, 115, 130, 145],
      v: { dur: [1.3, 1.6, 1.9, 2.2], dmg: [40, 70, 100, 130] },
      use: 'disable',
      name: ['Печать', 'Rubber Stamp'],
      text: [
        'Прихлопывает печатью: {dmg} урона и {dur} с ожидания в очереди.',
        'Stamps somebody: {dmg} damage and {dur} s of waiting in the queue.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        game.fx('stamp', { x: target.x, y: target.y });
        stun(game, hero, target, av(hero, slot, 'dur'));
        damage(game, hero, target, av(hero, slot, 'dmg'), 'mag');
      },
    },
    {
      key: 'late_fee',
      tgt: 'unit',
      range: 700,
      cd: [14, 12, 10, 8],
      mana: [20],
      v: { mana: [90, 140, 190, 240] },
      use: 'nuke',
      name: ['Пеня', 'Late Fee'],
      text: [
        'Взыскивает {mana} маны. Половина взысканного становится уроном.',
        'Collects {mana} mana. Half of it arrives as damage.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        const sum = Math.min(target.mp, av(hero, slot, 'mana'));
        target.mp -= sum;
        hero.mp = Math.min(hero.maxMp, hero.mp + sum);
        game.fx('beam', { x: target.x, y: target.y, x2: hero.x, y2: hero.y, color: '#60a0ff' });
        damage(game, hero, target, 30 + sum / 2, 'mag');
      },
    },
    {
      key: 'spite_ray',
      tgt: 'unit',
      range: 850,
      cd: [110, 90, 70],
      mana: [200, 320, 440],
      v: { dmg: [430, 560, 690] },
      use: 'snipe',
      name: ['Луч злопамятства', 'Spite Ray'],
      text: [
        'Снимает {dmg} и по 40 сверху за каждого, кого луч уже вычеркнул из списка.',
        'Takes {dmg}, and 40 more for each one whom the ray has crossed off the list.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        game.fx('beam', { x: hero.x, y: hero.y, x2: target.x, y2: target.y, color: '#ff3040', wide: 6 });
        damage(game, hero, target, av(hero, slot, 'dmg') + 40 * hero.spiteKills, 'mag');
        if (target.dead && target.kind === 'hero' && !target.illusion) hero.spiteKills++;
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dmg', v: 45 },
      { ab: 2, k: 'mana', v: 60 },
    ],
    [
      { ab: 1, k: 'cd', v: -3 },
      { ab: 0, k: 'len', v: 300 },
    ],
    [
      { ab: 1, k: 'dur', v: 0.6 },
      { ab: 0, k: 'cd', v: -2 },
    ],
    [
      { ab: 3, k: 'dmg', v: 220 },
      { ab: 3, k: 'cd', v: -30 },
    ],
  ],
  builds: [
    ['twig', 'mango', 'boots', 'wand', 'arcaneboots', 'hopper', 'scepter', 'stoolstaff', 'scythe'],
    ['twig', 'kompot', 'boots', 'wand', 'arcaneboots', 'windbag', 'scythe', 'scepter', 'stoolstaff'],
  ],
  learns: [0, 1, 2],
};
