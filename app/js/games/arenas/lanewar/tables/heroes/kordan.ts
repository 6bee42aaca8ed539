/*
 * Describes a protective hero as one data record, with the code of his spells beside their
 * numbers. Three abilities act through cast; the aura in slot 2 has none and works from kit.tick
 * instead. Casts read their values through av with the caster and the slot, so a key in v, the
 * string given to av, the placeholder in text and the talent entry must keep the same spelling.
 * The charge is the one spell with a delayed second half; the shield and the team-wide protection
 * take hold inside the cast itself.
 */
import { av } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { angleTo, dist, isTrueHero, unitsIn } from '../../rules/query.ts';
import { addStatus, cleanse, push, stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

/**
 * The order of abilities matters. Talents name an ability by its index in ab, and kit.tick asks
 * for the rank and values of index 2, so moving good_example would point both at another ability.
 */
export const kordan: HeroDef = {
  id: 'kordan',
  name: ['Кордан', 'Kordan'],
  title: ['Богатырь крепкое слово', 'Kordan of the steadfast word'],
  about: [
    '«Первого заслоню щитом. Второго заслоню плечом. Третьего заслоню собой. Кто за моей спиной, тот домой вернётся: я матерям обещал!»',
    '“The first I shield with iron. The second I shield with my shoulder. The third I shield with myself. Who stands behind me goes home: I gave his mother my word!”',
  ],
  loses: ['Двоих спасает сразу, а щит один.', 'He runs to save two at once, and has one shield.'],
  regret: [
    'Дядя Кордан нормальный. С ним не страшно.',
    'Uncle Kordan’s all right. You don’t get scared with him around.',
  ],
  attr: 'str',
  roles: ['support', 'off'],
  stats: { str: [24, 3.2], agi: [15, 1.6], int: [18, 2] },
  base: { dmg: [28, 33], armor: 2, walkSpeed: 300, range: 95, attackTime: 1.7, windUp: 0.4 },
  abilities: [
    {
      key: 'claims_visit',
      tgt: 'unit',
      range: 650,
      cd: [16, 15, 14, 13],
      mana: [90, 100, 110, 120],
      v: { dmg: [75, 125, 175, 225], dur: [0.9, 1.2, 1.5, 1.8] },
      use: 'disable',
      name: ['Встану рядом', 'By Your Side'],
      text: [
        'Летит щитом вперёд: {dmg} урона, и {dur} с враг лежит и смотрит в небо.',
        'Charges shield first: {dmg} damage, and the foe looks at the sky for {dur} s.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        // The charge stops 70 short of the target, and closer than that it covers no ground. From
        // 650 away he travels 580, which at 1600 a second takes 0.3625 s.
        const away = Math.max(0, dist(hero, target) - 70);
        push(game, hero, angleTo(hero, target), away, Math.max(0.1, away / 1600));
        // The same duration as the push, so the blow falls as he arrives. The floor of 0.1 s
        // covers charges shorter than 160.
        game.later(Math.max(0.1, away / 1600), () => {
          // Either of them may have died during the flight, and the target may have been moved
          // away. More than 300 apart on arrival means no stun and no damage, though the charge
          // itself has been made.
          if (target.dead || hero.dead || dist(hero, target) > 300) return;
          game.fx('quake', { x: target.x, y: target.y, r: 110 });
          stun(game, hero, target, av(hero, slot, 'dur'));
          damage(game, hero, target, av(hero, slot, 'dmg'), 'mag');
        });
      },
    },
    {
      key: 'policy',
      tgt: 'ally',
      range: 700,
      cd: [14, 12, 10, 8],
      mana: [90, 100, 110, 120],
      v: { absorb: [120, 200, 280, 360], dur: [10] },
      use: 'save',
      name: ['Охранная грамота', 'Charm Against Arrows'],
      text: [
        'Снимает с друга всякое лихо и {dur} с держит за него удар, пока не потрачено {absorb}.',
        'Lifts every evil off a friend and for {dur} s takes his blows, until {absorb} are used up.',
      ],
      cast: (game, hero, { target }, slot) => {
        // Without a target the shield goes on Kordan himself.
        const one = target ?? hero;
        // Cleansing comes first, so it deals with what the friend already carried and cannot touch
        // the shield added next.
        cleanse(game, one);
        addStatus(game, one, {
          tag: 'policy',
          unique: true,
          t: av(hero, slot, 'dur'),
          absorb: av(hero, slot, 'absorb'),
          buff: true,
        });
        game.fx('ring', { x: one.x, y: one.y, r: 60, color: '#ffe080' });
      },
    },
    {
      key: 'good_example',
      tgt: 'passive',
      cd: [0],
      v: { armor: [2, 3, 4, 5], healthRegen: [1, 2, 3, 4] },
      use: 'never',
      name: ['Плечом к плечу', 'Shoulder to Shoulder'],
      text: [
        'Своим рядом {armor} брони и {healthRegen} здоровья в секунду.',
        'Friends nearby get {armor} armour and {healthRegen} health a second.',
      ],
    },
    {
      key: 'force_majeure',
      tgt: 'none',
      cd: [130, 115, 100],
      mana: [150, 220, 290],
      v: { dur: [3, 3.75, 4.5] },
      use: 'save',
      name: ['Не сегодня!', 'Not Today!'],
      text: [
        '{dur} с ни один свой герой на всей карте не может погибнуть.',
        'For {dur} s no friendly hero anywhere on the map can die.',
      ],
      cast: (game, hero, _aim, slot) => {
        for (const one of game.heroes) {
          // No distance is measured, so the whole map counts. A teammate who is dead at the moment
          // of the cast gets nothing from it, even if he returns before the time runs out.
          if (one.team !== hero.team || !isTrueHero(one) || one.dead) continue;
          addStatus(game, one, {
            tag: 'force_majeure',
            unique: true,
            t: av(hero, slot, 'dur'),
            invuln: true,
            buff: true,
          });
          game.fx('ring', { x: one.x, y: one.y, r: 90, color: '#ffffff' });
        }
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dmg', v: 60 },
      { ab: 1, k: 'absorb', v: 70 },
    ],
    [
      { ab: 2, k: 'armor', v: 2 },
      { ab: 0, k: 'cd', v: -3 },
    ],
    [
      { ab: 2, k: 'healthRegen', v: 5 },
      { ab: 0, k: 'dur', v: 0.6 },
    ],
    [
      { ab: 3, k: 'dur', v: 1.5 },
      { ab: 1, k: 'absorb', v: 240 },
    ],
  ],
  builds: [
    ['stonehide', 'pirog', 'boots', 'wand', 'tranquil', 'soupbowl', 'umbrella', 'thornmail', 'heart'],
    ['stonehide', 'pirog', 'boots', 'wand', 'arcaneboots', 'vanguard', 'hopper', 'headphones', 'heart', 'emberglow'],
  ],
  learns: [1, 0, 2],
  kit: {
    // The aura is a 1.5 s status that each tick puts on afresh. It therefore outlasts by up to 1.5
    // s a friend's step beyond 900, or Kordan's own death, which stops the renewal. The filter
    // does not leave out Kordan, and unlike the last ability it makes no isTrueHero test.
    tick: (game, hero) => {
      if (!hero.ranks[2] || hero.dead) return;
      for (const one of unitsIn(
        game,
        hero.x,
        hero.y,
        900,
        ({ team, structure, kind }) => team === hero.team && !structure && kind === 'hero',
      ))
        addStatus(game, one, {
          tag: 'good_example',
          unique: true,
          t: 1.5,
          armor: av(hero, 2, 'armor'),
          healthRegen: av(hero, 2, 'healthRegen'),
          buff: true,
        });
    },
  },
};
