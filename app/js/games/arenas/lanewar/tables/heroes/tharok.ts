import { av } from '../../rules/abilities.ts';
import { damage, heal } from '../../rules/damage.ts';
import { enemyTargets } from '../../rules/query.ts';
import { addStatus, stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const tharok: HeroDef = {
  id: 'tharok',
  name: ['Тарок', 'Tharok'],
  title: ['Палач, который извиняется заранее', 'A headsman who apologises in advance'],
  about: [
    'Большой, красный и очень вежливый. Входит в толпу, просит прощения у всех сразу и добивает тех, кто уже почти согласился.',
    'Big, red and very polite. He walks into a crowd, begs everybody’s pardon at once and finishes those who had nearly agreed.',
  ],
  loses: ['Извиняется перед башней. Башня не отвечает.', 'He apologises to a tower. The tower does not answer.'],
  regret: ['«Проходите, вы первый».', '"After you."'],
  attr: 'str',
  roles: ['off', 'carry'],
  stats: { str: [25, 3.4], agi: [17, 1.8], int: [16, 1.4] },
  base: { dmg: [27, 32], armor: 1, ms: 300, range: 90, bat: 1.7, ap: 0.35 },
  abilities: [
    {
      key: 'stomp_sorry',
      tgt: 'point',
      range: 320,
      cd: [16, 14, 12, 10],
      mana: [90, 100, 110, 120],
      v: { dmg: [70, 120, 170, 220], dur: [1.1, 1.35, 1.6, 1.85], r: [280] },
      use: 'disable',
      name: ['Разрешите пройти', 'Coming Through'],
      text: [
        'Топает: {dmg} урона всем рядом с точкой, и {dur} с они стоят и уступают.',
        'Stamps: {dmg} damage around the point, and for {dur} s everybody stands aside.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        game.fx('quake', { x, y, r: av(hero, slot, 'r') });
        for (const unit of enemyTargets(game, hero, x, y, av(hero, slot, 'r'))) {
          stun(game, hero, unit, av(hero, slot, 'dur'));
          damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag');
        }
      },
    },
    {
      key: 'whetstone',
      tgt: 'none',
      cd: [22, 20, 18, 16],
      mana: [50],
      v: { as: [30, 45, 60, 75], ms: [25, 30, 35, 40], dur: [7] },
      use: 'self',
      name: ['Поточить при всех', 'Sharpen in Public'],
      text: [
        '{dur} с бьёт на {as} % чаще и ходит быстрее на {ms}. Все смотрят, и ему неловко.',
        'For {dur} s he strikes {as} % faster and walks {ms} faster. Everybody watches, which embarrasses him.',
      ],
      cast: (game, hero, _aim, slot) =>
        void addStatus(game, hero, {
          tag: 'whetstone',
          t: av(hero, slot, 'dur'),
          as: av(hero, slot, 'as'),
          ms: av(hero, slot, 'ms'),
          buff: true,
        }),
    },
    {
      key: 'elbows',
      tgt: 'passive',
      cd: [0],
      v: { dmg: [30, 50, 70, 90], heal: [8, 13, 18, 23] },
      use: 'never',
      name: ['Ой, задел', 'Oops, My Elbow'],
      text: [
        'Каждый шестой, кто его заденет, задевает локоть: {dmg} урона всем вокруг, а Тароку {heal} здоровья.',
        'Every sixth one who hurts him meets his elbow: {dmg} damage to all around, {heal} health for Tharok.',
      ],
    },
    {
      key: 'headsman_swing',
      tgt: 'unit',
      range: 170,
      cd: [70, 60, 50],
      mana: [100, 130, 160],
      v: { threshold: [230, 330, 430], dmg: [160, 230, 300] },
      use: 'execute',
      name: ['Без обид', 'No Hard Feelings'],
      text: [
        'Героя, у которого меньше {threshold} здоровья, провожает сразу, и можно повторить. Остальным {dmg} урона и извинения.',
        'Sees off a hero with less than {threshold} health at once, and may go again. Others take {dmg} damage and an apology.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        game.fx('slash', { x: target.x, y: target.y, color: '#ff6040' });
        if (target.hp >= av(hero, slot, 'threshold') || target.structure) {
          damage(game, hero, target, av(hero, slot, 'dmg'), 'mag');
          return;
        }
        damage(game, hero, target, 99_999, 'pure', { pierce: true });
        if (!target.dead || target.kind !== 'hero') return;
        hero.cds[slot] = 0;
        addStatus(game, hero, { tag: 'no_hard_feelings', t: 6, msPct: 0.25, buff: true });
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dmg', v: 60 },
      { ab: 1, k: 'as', v: 25 },
    ],
    [
      { ab: 0, k: 'cd', v: -2 },
      { ab: 2, k: 'dmg', v: 40 },
    ],
    [
      { ab: 3, k: 'threshold', v: 90 },
      { ab: 1, k: 'ms', v: 30 },
    ],
    [
      { ab: 0, k: 'dur', v: 0.8 },
      { ab: 3, k: 'cd', v: -20 },
    ],
  ],
  builds: [
    ['stonehide', 'pirog', 'boots', 'treads', 'vanguard', 'hopper', 'thornmail', 'headphones', 'heart', 'starfang'],
    ['stonehide', 'pirog', 'boots', 'treads', 'kiru', 'hopper', 'headphones', 'rotfang', 'heart', 'starfang'],
  ],
  learns: [0, 2, 1],
  kit: {
    onHurt: (game, hero, by) => {
      if (hero.illusion || !hero.ranks[2] || by.structure || game.rng() > 0.17) return;
      game.fx('spin', { x: hero.x, y: hero.y, r: 260 });
      for (const unit of enemyTargets(game, hero, hero.x, hero.y, 270))
        damage(game, hero, unit, av(hero, 2, 'dmg'), 'pure', { quiet: true });
      heal(game, hero, av(hero, 2, 'heal'));
    },
  },
};
