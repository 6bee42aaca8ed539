/*
 * Describes a mage who drains mana and keeps count of those his ray has killed. All four abilities
 * have a cast, so no kit hooks are needed. The wave deals its damage later, through a callback for
 * the units it meets, while the other three settle everything on their target at once and do
 * nothing without one. The count in hero.spiteKills is the state that outlives a cast: the ray
 * both reads it and raises it.
 */
import { av, wave } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const malgrin: HeroDef = {
  id: 'malgrin',
  name: ['Малгрин', 'Malgrin'],
  title: ['Дьяк чернильные пальцы', 'Malgrin of the inky fingers'],
  about: [
    '«Всё помню! Первую обиду, вторую обиду, третью обиду! Книга моя толще крепостной стены, и стоишь ты в ней, голубчик, на первой странице!»',
    '“I remember all! The first slight, the second slight, the third! My book is thicker than a castle wall, and you, my dove, are on its first page!”',
  ],
  loses: [
    'Увидит старого обидчика и идёт к нему один, через весь лес.',
    'He sees an old offender and goes after him alone, through the whole forest.',
  ],
  regret: ['Не бери у него ничего взаймы. НИКОГДА.', 'Never borrow anything from him. EVER.'],
  attr: 'int',
  roles: ['mid', 'support'],
  stats: { str: [20, 2.4], agi: [16, 1.5], int: [24, 3.2] },
  base: { dmg: [21, 27], armor: 2, walkSpeed: 295, range: 560, attackTime: 1.7, windUp: 0.4, missileSpeed: 950 },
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
        'Чёрная волна катится на {len} и снимает {dmg} с каждого, кого зальёт.',
        'A black wave rolls {len} far and takes {dmg} from each it drowns.',
      ],
      // The void drops what wave returns, so this cast gives back nothing, like the others.
      cast: (game, hero, aim, slot) =>
        void wave(game, hero, aim, {
          kind: 'ink',
          length: av(hero, slot, 'len'),
          width: 170,
          speed: 1300,
          // The damage is looked up when the wave reaches a unit, not when it sets out, so a rank
          // gained in between already counts.
          onHit: (unit) => damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag'),
        }),
    },
    {
      key: 'rubber_stamp',
      tgt: 'unit',
      range: 600,
      cd: [18, 16, 14, 12],
      mana: [100, 115, 130, 145],
      v: { dur: [1.3, 1.6, 1.9, 2.2], dmg: [40, 70, 100, 130] },
      use: 'disable',
      name: ['Чугунная печать', 'Iron Seal'],
      text: [
        'Вбивает врага в землю по уши: {dmg} урона, {dur} с не шевельнуться.',
        'Hammers a foe into the ground: {dmg} damage, and no stirring for {dur} s.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        game.fx('stamp', { x: target.x, y: target.y });
        // The stun goes on before the damage, while the blow has not yet had a chance to kill the
        // target.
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
      name: ['Старый должок', 'An Old Debt'],
      text: [
        'Отнимает {mana} маны. Половина отнятого бьёт хозяина.',
        'Takes {mana} mana. Half of it strikes its owner.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        // Nobody can lose more mana than he has, so target.mp does not drop below zero. The key
        // 'mana' here means the amount drained, from v, and not the spell's own cost of 20.
        const sum = Math.min(target.mp, av(hero, slot, 'mana'));
        target.mp -= sum;
        // Malgrin gains what was taken, but only up to his maximum; the surplus is lost.
        hero.mp = Math.min(hero.maxMp, hero.mp + sum);
        game.fx('beam', { x: target.x, y: target.y, x2: hero.x, y2: hero.y, color: '#60a0ff' });
        // The damage follows what was really drained, even if Malgrin had no room for it. At rank
        // 1 a full drain of 90 gives 30 + 45 = 75, a target with 60 mana takes 30 + 30 = 60, and
        // one with none still takes 30.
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
        'Снимает {dmg} и ещё по 40 за каждого, кого луч уже сжёг.',
        'Takes {dmg}, and 40 more for each whom the ray has burnt before.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        game.fx('beam', { x: hero.x, y: hero.y, x2: target.x, y2: target.y, color: '#ff3040', wide: 6 });
        // With three earlier kills at rank 1 the ray deals 430 + 3 * 40 = 550 before whatever
        // damage does with it.
        damage(game, hero, target, av(hero, slot, 'dmg') + 40 * hero.spiteKills, 'mag');
        // Must stay after the damage call, since it looks at whether the target is dead now. A
        // kill thus strengthens the next ray and not this one. Creeps and illusions add nothing,
        // nor does a hero who survives the ray and dies a moment later.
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
