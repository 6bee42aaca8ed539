import { av, blazeSpirit, missile, wave } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { enemyTargets } from '../../rules/query.ts';
import { stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const pyrelle: HeroDef = {
  id: 'pyrelle',
  name: ['Пирель', 'Pyrelle'],
  title: ['Спички детям не давала. Себе оставила', 'She kept the matches from children. And kept them'],
  about: [
    'Чем больше колдует, тем быстрее бегает: пятки горят. Одним заклинанием проходит волну, двумя героя, третьим объясняет.',
    'The more she casts, the faster she runs: her heels are on fire. One spell clears a wave, two a hero, and the third explains.',
  ],
  loses: ['Тратит последнюю спичку на кобольда.', 'She spends her last match on a kobold.'],
  regret: ['«Я только погрею руки».', '"I am only warming my hands."'],
  attr: 'int',
  roles: ['mid', 'support'],
  stats: { str: [18, 2.1], agi: [16, 1.5], int: [27, 3.1] },
  base: { dmg: [15, 21], armor: 0, ms: 295, range: 620, bat: 1.7, ap: 0.55, proj: 900 },
  abilities: [
    {
      key: 'match_row',
      tgt: 'point',
      range: 850,
      cd: [9, 9, 8, 8],
      mana: [90, 105, 120, 135],
      v: { dmg: [85, 145, 205, 265], len: [1000] },
      use: 'nuke',
      name: ['Дорожка спичек', 'Row of Matches'],
      text: [
        'Огонь бежит по земле и снимает {dmg} с каждого на {len} шагах пути.',
        'Fire runs along the ground and takes {dmg} from each within {len}.',
      ],
      cast: (game, hero, aim, slot) =>
        void wave(
          game,
          hero,
          aim,
          av(hero, slot, 'len'),
          260,
          1250,
          (unit) => damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag'),
          { kind: 'fire' },
        ),
    },
    {
      key: 'campfire',
      tgt: 'point',
      range: 650,
      cd: [8, 8, 7, 7],
      mana: [100, 110, 120, 130],
      v: { dmg: [80, 120, 160, 200], dur: [1.2, 1.5, 1.8, 2.1], r: [225] },
      use: 'disable',
      name: ['Костёр без разрешения', 'Unlicensed Campfire'],
      text: [
        'Через полсекунды вспыхивает: {dmg} урона, и {dur} с все просто смотрят на огонь.',
        'Half a second later it flares up: {dmg} damage, and for {dur} s everybody just stares at the fire.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        const r = av(hero, slot, 'r');
        game.fx('mark', { x, y, r, color: '#ff8030', t: 0.5 });
        game.later(0.5, () => {
          game.fx('pillar', { x, y, r });
          for (const unit of enemyTargets(game, hero, x, y, r)) {
            stun(game, hero, unit, av(hero, slot, 'dur'));
            damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag');
          }
        });
      },
    },
    {
      key: 'blaze_spirit',
      tgt: 'passive',
      cd: [0],
      v: { as: [30, 45, 60, 75], ms: [12, 17, 22, 27], stacks: [3], dur: [10] },
      use: 'never',
      name: ['Пятки горят', 'Burning Heels'],
      text: [
        'После каждого заклинания 10 с бьёт на {as} % чаще и бежит быстрее на {ms}, до {stacks} раз.',
        'After each spell she strikes {as} % faster and runs {ms} faster for 10 s, up to {stacks} times over.',
      ],
    },
    {
      key: 'last_match',
      tgt: 'unit',
      range: 650,
      cd: [80, 70, 60],
      mana: [280, 420, 560],
      v: { dmg: [440, 620, 800] },
      use: 'snipe',
      name: ['Последняя спичка', 'The Last Match'],
      text: [
        '{dmg} урона одному. Других спичек нет, честное слово.',
        '{dmg} damage to one. There are no more matches, honestly.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        missile(game, hero, target, 'match', 1900, (hit) => {
          game.fx('blast', { x: hit.x, y: hit.y, r: 120 });
          damage(game, hero, hit, av(hero, slot, 'dmg'), 'mag');
        });
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dmg', v: 45 },
      { ab: 2, k: 'ms', v: 12 },
    ],
    [
      { ab: 1, k: 'dmg', v: 90 },
      { ab: 2, k: 'as', v: 30 },
    ],
    [
      { ab: 1, k: 'dur', v: 0.5 },
      { ab: 2, k: 'stacks', v: 2 },
    ],
    [
      { ab: 3, k: 'dmg', v: 250 },
      { ab: 3, k: 'cd', v: -25 },
    ],
  ],
  builds: [
    ['twig', 'mango', 'boots', 'bottle', 'arcaneboots', 'windbag', 'hopper', 'scepter', 'stoolstaff', 'scythe'],
    ['twig', 'mango', 'boots', 'bottle', 'treads', 'chain', 'headphones', 'scepter', 'starfang'],
  ],
  learns: [0, 1, 2],
  kit: { onCast: (game, hero) => hero.ranks[2] && blazeSpirit(game, hero) },
};
