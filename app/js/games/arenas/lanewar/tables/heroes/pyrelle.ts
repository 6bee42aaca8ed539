/*
 * Describes a fire mage with three damaging spells and a passive that feeds on casting. Each spell
 * starts something that lands later: a wave with a hit callback, a timed burst on the ground and a
 * homing or flying missile with its own callback. Damage is looked up in those callbacks, so it
 * follows the hero's rank at the time of the hit. The passive has no cast; kit.onCast calls
 * blazeSpirit instead, once the ability in slot 2 has been learnt.
 */
import { av, blazeSpirit, missile, wave } from '../../rules/abilities.ts';
import { damage } from '../../rules/damage.ts';
import { enemyTargets } from '../../rules/query.ts';
import { stun } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

/**
 * Keep blaze_spirit third in abilities: onCast tests ranks[2], and three of the talents point to
 * it with ab: 2. At rank 0 the test stops there and blazeSpirit is not called.
 */
export const pyrelle: HeroDef = {
  id: 'pyrelle',
  name: ['Пирель', 'Pyrelle'],
  title: ['Девица три спички', 'Pyrelle of the three matches'],
  about: [
    '«Первую спичку зажгу, дорогу найду. Вторую зажгу, руки согрею. А третью лучше не видеть, чёрный лес от неё горел, белый камень от неё тёк!»',
    '“I light the first match and find my way. I light the second and warm my hands. The third you had better not see: black forests burnt of it, white stones ran!”',
  ],
  loses: ['Дождь, река да собственная поспешность.', 'Rain, the river, and her own haste.'],
  regret: ['Не ПОДЖИГАЙ ЛЕС, Я В НЁМ! Ну Пирель! Ну блин!', 'DON’T BURN THE FOREST, I’M IN IT! Pyrelle! Oh, come ON!'],
  attr: 'int',
  roles: ['mid', 'support'],
  stats: { str: [18, 2.1], agi: [16, 1.5], int: [27, 3.1] },
  base: { dmg: [15, 21], armor: 0, walkSpeed: 295, range: 620, attackTime: 1.7, windUp: 0.55, missileSpeed: 900 },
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
        'Огонь бежит по земле на {len} шагов и снимает {dmg} с каждого.',
        'Fire runs {len} along the ground and takes {dmg} from each.',
      ],
      // The whole aim is handed to wave, which decides who is met; the callback here adds only the
      // damage. The void keeps wave's result from becoming the result of the cast.
      cast: (game, hero, aim, slot) =>
        void wave(game, hero, aim, {
          kind: 'fire',
          length: av(hero, slot, 'len'),
          width: 260,
          speed: 1250,
          // Runs for a unit when the fire reaches it, with the damage value of that moment.
          onHit: (unit) => damage(game, hero, unit, av(hero, slot, 'dmg'), 'mag'),
        }),
    },
    {
      key: 'campfire',
      tgt: 'point',
      range: 650,
      cd: [8, 8, 7, 7],
      mana: [100, 110, 120, 130],
      v: { dmg: [80, 120, 160, 200], dur: [1.2, 1.5, 1.8, 2.1], r: [225] },
      use: 'disable',
      name: ['Костёр до неба', 'Sky-High Fire'],
      text: [
        'Через полсекунды вспыхивает: {dmg} урона, и {dur} с никто глаз отвести не может.',
        'Flares up in half a second: {dmg} damage, and for {dur} s nobody can look away.',
      ],
      cast: (game, hero, { x, y }, slot) => {
        // The radius is fixed at the cast and used for the mark, the pillar and the search, so the
        // warning shows the true area even if the value changes within the half second.
        const r = av(hero, slot, 'r');
        game.fx('mark', { x, y, r, color: '#ff8030', t: 0.5 });
        // The delay equals the 0.5 s for which the mark is shown. Nothing here asks whether
        // Pyrelle is still alive, so the fire flares up even after her death.
        game.later(0.5, () => {
          game.fx('pillar', { x, y, r });
          // Targets are gathered now and not at the cast, so an enemy who has left the circle
          // escapes and one who has just entered is caught.
          for (const unit of enemyTargets(game, hero, x, y, r)) {
            // Holding comes before hurting, so the stun is applied ahead of a blow that might
            // kill.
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
      v: { attackSpeed: [30, 45, 60, 75], walkSpeed: [12, 17, 22, 27], stacks: [3], dur: [10] },
      use: 'never',
      name: ['Пятки горят', 'Burning Heels'],
      text: [
        'После каждого заклинания 10 с бьёт чаще на {attackSpeed} % и бежит быстрее на {walkSpeed}, до {stacks} раз.',
        'After each spell she strikes {attackSpeed} % faster and runs {walkSpeed} faster for 10 s, up to {stacks} times.',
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
      name: ['Третья спичка', 'The Third Match'],
      text: ['{dmg} урона одному. После неё тихо.', '{dmg} damage to one. Then it is quiet.'],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        // Nothing is dealt at the cast; the damage waits for the missile to arrive. The callback
        // works with the unit it is given, hit, both for the place of the blast and for the
        // damage. The 120 radius belongs to the visual effect: no search is made, so bystanders
        // are not hurt.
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
      { ab: 2, k: 'walkSpeed', v: 12 },
    ],
    [
      { ab: 1, k: 'dmg', v: 90 },
      { ab: 2, k: 'attackSpeed', v: 30 },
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
