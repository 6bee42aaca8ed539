/*
 * Defines one hero as a single data object: texts, base numbers, four abilities, talents, item
 * builds and passive hooks. Active abilities carry a cast function that reads its numbers through
 * av by slot and key, so balance changes belong in the v tables. The passive third ability has no
 * cast; its effect lives in the kit hooks, which refer to it by index 2. Reordering the abilities
 * would therefore break the hooks, and the talents as well, since they also point at abilities by
 * index.
 */
import { av, wave } from '../../rules/abilities.ts';
import { damage, heal } from '../../rules/damage.ts';
import { dist, enemyTargets, isTrueHero, unitsIn } from '../../rules/query.ts';
import { addStatus, slow, stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const bomgar: HeroDef = {
  id: 'bomgar',
  name: ['Бомгар', 'Bomgar'],
  title: ['Колокол медноголосый', 'Bomgar of the brazen throat'],
  about: [
    '«Сто лет я висел, сто бед слыхал, сто первую сам принёс! Ударю раз, и встанут друзья. Ударю два, и лягут враги. Ударю три, и онемеют чародеи!»',
    '“A hundred years I hung, a hundred woes I heard, the next I bring on my own two feet! I strike once, and friends arise. I strike twice, and foes lie down. I strike thrice, and wizards lose their tongues!”',
  ],
  loses: ['Ночь да мягкая шуба: закутают, и не зазвонит.', 'Night and a fur coat: wrapped up, he rings no more.'],
  regret: ['Бери Бомгара, он лечит. Только уши заткни.', 'Take Bomgar, he heals. Just plug your ears.'],
  attr: 'str',
  roles: ['support', 'off'],
  stats: { str: [24, 3], agi: [12, 1], int: [19, 2.2] },
  base: { dmg: [26, 31], armor: 3, walkSpeed: 285, range: 100, attackTime: 1.8, windUp: 0.45 },
  abilities: [
    {
      key: 'gong',
      tgt: 'point',
      range: 650,
      cd: [15, 14, 13, 12],
      mana: [100, 110, 120, 130],
      v: { dmg: [85, 140, 195, 250], dur: [1, 1.25, 1.5, 1.75], len: [720] },
      use: 'disable',
      name: ['Бом!', 'Bong!'],
      text: [
        'Гул катится на {len}: {dmg} урона, и {dur} с враг стоит и трясёт головой.',
        'The toll rolls {len} far: {dmg} damage, and for {dur} s the foe stands and shakes his head.',
      ],
      cast: (game, hero, aim, slot) =>
        void wave(game, hero, aim, {
          kind: 'sound',
          length: av(hero, slot, 'len'),
          width: 240,
          speed: 1100,
          // Runs for a unit the wave reaches, not at the moment of casting. The stun and damage
          // values are looked up here, at the time of the hit.
          onHit: (unit) => {
            stun(game, hero, unit, av(hero, slot, 'dur'));
            damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag');
          },
        }),
    },
    {
      key: 'kind_echo',
      tgt: 'ally',
      range: 750,
      cd: [12, 11, 10, 9],
      mana: [90, 105, 120, 135],
      v: { heal: [105, 165, 225, 285] },
      use: 'heal',
      name: ['Доброе эхо', 'Kind Echo'],
      text: [
        'Возвращает другу {heal} здоровья и летит ещё к двоим.',
        'Gives a friend {heal} health and flies on to two more.',
      ],
      // Heals up to three heroes by the same full amount, with no loss from one to the next: at
      // 105 a chain of three restores up to 315.
      cast: (game, hero, { target }, slot) => {
        // Without a target the caster becomes the first link and heals himself.
        const first = target ?? hero;
        // The search circle is centred on the first link, not on the caster. The first link is
        // left out so that it is not healed twice, and unhurt heroes are left out so that they do
        // not use up a place. The caster may be among those found.
        const others = unitsIn(
          game,
          first.x,
          first.y,
          600,
          (unit) => unit !== first && unit.team === hero.team && isTrueHero(unit) && unit.hp < unit.maxHp,
        );
        // Remembers where the last beam ended, so the beams form a chain from caster to first link
        // and onwards instead of a fan.
        let from = hero;
        for (const one of [first, ...others.slice(0, 2)]) {
          game.fx('beam', { x: from.x, y: from.y, x2: one.x, y2: one.y, color: '#80ffb0' });
          heal(game, one, av(hero, slot, 'heal'));
          from = one;
        }
      },
    },
    {
      key: 'cast_bronze',
      tgt: 'passive',
      cd: [0],
      v: { slow: [12, 18, 24, 30], armor: [2, 3, 4, 5] },
      use: 'never',
      name: ['Литая бронза', 'Cast Bronze'],
      text: [
        'Брони больше на {armor}. Кто ударит вблизи, у того 2 с гудят кости: медленнее на {slow} %.',
        '{armor} more armour. Whoever hits him up close has humming bones for 2 s: {slow} % slower.',
      ],
    },
    {
      key: 'minute_of_silence',
      tgt: 'none',
      cd: [130, 115, 100],
      mana: [200, 280, 360],
      v: { dur: [3, 4, 5], dmg: [90, 140, 190] },
      use: 'big',
      name: ['Минута молчания', 'A Minute’s Silence'],
      text: [
        '{dur} с ни один вражеский герой на карте не колдует. Кто рядом, теряет ещё {dmg}.',
        'For {dur} s no enemy hero on the map casts anything. Those near lose {dmg} as well.',
      ],
      cast: (game, hero, _aim, slot) => {
        game.fx('ring', { x: hero.x, y: hero.y, r: 900, color: '#ffe0a0' });
        // The silence has no distance check and reaches living enemy heroes anywhere on the map. A
        // hero who is dead at this moment is skipped and gets no silence from this cast on
        // returning.
        for (const one of game.heroes)
          if (one.team !== hero.team && isTrueHero(one) && !one.dead)
            addStatus(game, one, {
              tag: 'silence',
              src: hero.id,
              t: av(hero, slot, 'dur'),
              silence: true,
              debuff: true,
            });
        // Unlike the silence, the damage is local: it needs an enemy within 700 of the caster, and
        // it is not limited to heroes.
        for (const unit of enemyTargets(game, hero, hero.x, hero.y, 700))
          damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag');
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dmg', v: 60 },
      { ab: 1, k: 'heal', v: 50 },
    ],
    [
      { ab: 2, k: 'armor', v: 4 },
      { ab: 0, k: 'len', v: 250 },
    ],
    [
      { ab: 1, k: 'cd', v: -4 },
      { ab: 0, k: 'dur', v: 0.5 },
    ],
    [
      { ab: 3, k: 'dur', v: 2 },
      { ab: 1, k: 'heal', v: 160 },
    ],
  ],
  builds: [
    ['stonehide', 'pirog', 'boots', 'wand', 'arcaneboots', 'soupbowl', 'umbrella', 'thornmail', 'heart'],
    ['stonehide', 'pirog', 'boots', 'wand', 'tranquil', 'vanguard', 'hopper', 'hood', 'emberglow', 'heart'],
  ],
  learns: [0, 1, 2],
  kit: {
    stats: (hero, sum) => {
      // An unlearned ability has rank zero and adds nothing. The bonus goes into the running sum,
      // so armour from other sources is kept.
      if (hero.ranks[2]) sum.armor += av(hero, 2, 'armor');
    },
    onHurt: (game, hero, by) => {
      // Closeness decides, not the kind of attack: a ranged enemy standing nearer than 260 is
      // slowed too. The table holds percentages while slow takes a share, so 12 becomes 0.12, here
      // for 2 seconds.
      if (hero.ranks[2] && !by.structure && by.team !== hero.team && dist(by, hero) < 260)
        slow(game, hero, by, av(hero, 2, 'slow') / 100, 2, 'hum');
    },
  },
};
