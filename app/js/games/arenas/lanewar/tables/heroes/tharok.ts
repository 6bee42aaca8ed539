/*
 * Describes one hero as plain data, plus the few functions that need the live game. A cast gets
 * the game, the hero, the aim and the slot, looks up its numbers by key through av, and acts
 * through the shared damage, stun and status rules. The passive at index 2 has no cast; its effect
 * runs from the kit hook when the hero is hurt. Hook and talents reach abilities by their place in
 * the list, so that order must not change on its own.
 */
import { av } from '../../rules/abilities.ts';
import { damage, heal } from '../../rules/damage.ts';
import { enemyTargets } from '../../rules/query.ts';
import { addStatus, stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const tharok: HeroDef = {
  id: 'tharok',
  name: ['Тарок', 'Tharok'],
  title: ['Палач красная рубаха', 'Tharok of the red shirt'],
  about: [
    '«Поклонюсь направо. Поклонюсь налево. Тебе поклонюсь низко, до земли. Прости меня, брат: топор тяжёлый, рука верная, больно не будет».',
    '“I bow to the right. I bow to the left. To you I bow low, to the ground. Forgive me, brother: the axe is heavy, the hand is sure, you will feel nothing.”',
  ],
  loses: ['Кланяется трижды. На третий поклон успевают убежать.', 'He bows three times. At the third they have run.'],
  regret: ['Мало здоровья? Вали от него. Я серьёзно, ВАЛИ.', 'Low on health? Get away from him. I mean it, GET AWAY.'],
  attr: 'str',
  roles: ['off', 'carry'],
  stats: { str: [25, 3.4], agi: [17, 1.8], int: [16, 1.4] },
  base: { dmg: [27, 32], armor: 1, walkSpeed: 300, range: 90, attackTime: 1.7, windUp: 0.35 },
  abilities: [
    {
      key: 'stomp_sorry',
      tgt: 'point',
      range: 320,
      cd: [16, 14, 12, 10],
      mana: [90, 100, 110, 120],
      v: { dmg: [70, 120, 170, 220], dur: [1.1, 1.35, 1.6, 1.85], r: [280] },
      use: 'disable',
      name: ['Расступись, народ!', 'Make Way, People!'],
      text: [
        'Топает так, что земля стонет: {dmg} урона вокруг, и {dur} с никто не двинется.',
        'Stamps till the earth groans: {dmg} damage around, and nobody moves for {dur} s.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        game.fx('quake', { x, y, r: av(hero, slot, 'r') });
        // The circle lies around the aimed point, not around the hero.
        for (const unit of enemyTargets(game, hero, x, y, av(hero, slot, 'r'))) {
          // The stun goes on before the damage, while this blow cannot yet have killed the unit.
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
      v: { attackSpeed: [30, 45, 60, 75], walkSpeed: [25, 30, 35, 40], dur: [7] },
      use: 'self',
      name: ['Точит топор', 'The Whetstone Sings'],
      text: [
        '{dur} с бьёт чаще на {attackSpeed} % и шагает быстрее на {walkSpeed}.',
        'For {dur} s he strikes {attackSpeed} % faster and strides {walkSpeed} faster.',
      ],
      // One status carries both bonuses, so they end together when t runs out. The void operator
      // drops what addStatus returns.
      cast: (game, hero, _aim, slot) =>
        void addStatus(game, hero, {
          tag: 'whetstone',
          t: av(hero, slot, 'dur'),
          attackSpeed: av(hero, slot, 'attackSpeed'),
          walkSpeed: av(hero, slot, 'walkSpeed'),
          buff: true,
        }),
    },
    {
      key: 'elbows',
      tgt: 'passive',
      cd: [0],
      v: { dmg: [30, 50, 70, 90], heal: [8, 13, 18, 23] },
      use: 'never',
      name: ['Тесно мне!', 'No Room Here!'],
      text: [
        'Каждый шестой, кто его ударит, получает локтем: {dmg} урона всем вокруг, Тароку {heal} здоровья.',
        'Every sixth blow against him meets an elbow: {dmg} damage to all around, {heal} health for Tharok.',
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
      name: ['Прости, брат', 'Forgive Me, Brother'],
      text: [
        'У кого меньше {threshold} здоровья, падает сразу, и топор снова поднят. Остальным {dmg} урона.',
        'Whoever has less than {threshold} health falls at once, and the axe is up again. Others take {dmg}.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        game.fx('slash', { x: target.x, y: target.y, color: '#ff6040' });
        // The test reads current health and is strict: with a threshold of 230, a target at 229
        // goes on to the killing blow and one at exactly 230 takes ordinary damage. Structures
        // stay in this branch however low they are.
        if (target.hp >= av(hero, slot, 'threshold') || target.structure) {
          damage(game, hero, target, av(hero, slot, 'dmg'), 'mag');
          return;
        }
        damage(game, hero, target, 99_999, 'pure', { pierce: true });
        // The big number alone does not prove a kill, so the dead flag is read after the damage. A
        // creep that falls ends the cast here, without the reset or the speed.
        if (!target.dead || target.kind !== 'hero') return;
        // Clears the cooldown of the slot just cast. This lasts only if the caller sets that
        // cooldown before it calls cast.
        hero.cds[slot] = 0;
        addStatus(game, hero, { tag: 'no_hard_feelings', t: 6, walkShare: 0.25, buff: true });
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dmg', v: 60 },
      { ab: 1, k: 'attackSpeed', v: 25 },
    ],
    [
      { ab: 0, k: 'cd', v: -2 },
      { ab: 2, k: 'dmg', v: 40 },
    ],
    [
      { ab: 3, k: 'threshold', v: 90 },
      { ab: 1, k: 'walkSpeed', v: 30 },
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
      // The roll stands last, so illusions, a hero without the passive and blows from structures
      // use up no random number. A draw above 0.17 stops too, which leaves about one blow in six
      // if draws are even between 0 and 1; nothing is counted from blow to blow.
      if (hero.illusion || !hero.ranks[2] || by.structure || game.rng() > 0.17) return;
      game.fx('spin', { x: hero.x, y: hero.y, r: 260 });
      // The hook gets no slot, hence the fixed index 2 here and in the rank check.
      for (const unit of enemyTargets(game, hero, hero.x, hero.y, 270))
        damage(game, hero, unit, av(hero, 2, 'dmg'), 'pure', { quiet: true });
      // Outside the loop, so he is healed once per trigger, even when nobody stood within 270.
      heal(game, hero, av(hero, 2, 'heal'));
    },
  },
};
