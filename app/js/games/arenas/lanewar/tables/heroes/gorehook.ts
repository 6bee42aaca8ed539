/*
 * Defines a close-range hero as one data object built around dragging an enemy in and keeping him
 * there. The hook is a wave whose step callback looks for a catch, pulls it next to the hero and
 * stuns enemy heroes on the way. The fumes are a status on the hero himself that hurts those
 * around him, and the bite is a channel that stuns one target and turns the damage into healing.
 * The passive works through the kit hooks, which find it by index 2, as the talents find theirs.
 */
import { av, wave } from '../../rules/abilities.ts';
import { react } from '../../rules/ai/talk.ts';
import { damage, heal } from '../../rules/damage.ts';
import { canSee, dist, enemyTargets, isWardLike, unitsIn } from '../../rules/query.ts';
import { recalc } from '../../rules/stats.ts';
import { addStatus, push } from '../../rules/status.ts';
import type { HeroDef } from '../../rules/types.ts';

export const gorehook: HeroDef = {
  id: 'gorehook',
  name: ['Горхук', 'Gorehook'],
  title: ['Людоед-кашевар, железная рука', 'Gorehook of the iron hand'],
  about: [
    '«Ух, чую, чую! Один молодец на похлёбку. Два молодца на жаркое. Три молодца на пирог! Не ходи ко мне, сладкий, не ходи. Я сам тебя достану!»',
    '“Huh, I smell them, I smell them! One lad for the broth. Two lads for the roast. Three lads for the pie! Do not come to me, sweetling, do not come. I shall fetch you myself!”',
  ],
  loses: ['Крип подвернётся, и крюк сыт.', 'A creep gets in the way, and the hook is fed.'],
  regret: ['ВСТАНЬ ЗА КРИПОВ. За крипов! Всё. Суп.', 'STAND BEHIND THE CREEPS. Behind the creeps! Right. Soup.'],
  attr: 'str',
  roles: ['off', 'support'],
  stats: { str: [25, 3.3], agi: [13, 1.2], int: [16, 1.6] },
  base: { dmg: [24, 30], armor: 1, walkSpeed: 285, range: 95, attackTime: 1.7, windUp: 0.4 },
  abilities: [
    {
      key: 'long_hook',
      tgt: 'point',
      range: 900,
      cd: [15, 14, 13, 12],
      mana: [110],
      v: { dmg: [90, 160, 230, 300], len: [900, 1000, 1100, 1200] },
      use: 'hook',
      name: ['Долгий крюк', 'Long Hook'],
      text: [
        'Летит на {len}, хватает первого встречного и тащит к котлу. Врагу ещё {dmg} урона.',
        'Flies {len} far, grabs the first it meets and drags him to the pot. Foes take {dmg} as well.',
      ],
      cast: (game, hero, aim, slot) => {
        const len = av(hero, slot, 'len');
        game.sfx('hook', hero.x, hero.y, { unit: hero });
        // The hit callback is empty on purpose of the design here: the catch is handled in the
        // step callback below, which can also pick up allies.
        const hook = wave(game, hero, aim, { kind: 'hook', length: len, width: 60, speed: 1500, onHit() {} });
        hook.onStep = (one) => {
          // Takes the first unit near the hook that may be dragged. Structures, wards, couriers,
          // ancients and the grothak stay put, and a unit already being pushed is skipped so that
          // two pulls do not compete. Allies are not excluded.
          const caught = unitsIn(game, one.x, one.y, 85).find(
            (unit) =>
              unit !== hero &&
              !unit.structure &&
              !isWardLike(unit) &&
              unit.kind !== 'courier' &&
              unit.kind !== 'grothak' &&
              !unit.ancient &&
              !unit.pushFx,
          );
          if (!caught || one.isOver) return;
          // Marks the hook as spent before anything else happens, so a later step cannot catch a
          // second unit.
          one.isOver = true;
          // Stops the catch 90 short of the hero, and the lower bound of zero keeps a unit already
          // closer from being pushed away. From 840 away the pull covers 750 and takes 0.5 seconds
          // at 1500 a second.
          const away = Math.max(0, dist(caught, hero) - 90);
          push(game, caught, Math.atan2(hero.y - caught.y, hero.x - caught.x), away, Math.max(0.15, away / 1500));
          game.fx('hooked', { x: hero.x, y: hero.y, unit: caught, src: hero, t: away / 1500 });
          // An ally is only moved; damage and stun below are for enemies.
          if (caught.team === hero.team) return;
          // Any other catch than a hero is dealt a pure damage figure so large that it serves as a
          // kill.
          if (caught.kind !== 'hero') damage(game, hero, caught, 99_999, 'pure');
          else {
            damage(game, hero, caught, av(hero, slot, 'dmg'), 'pure');
            // The stun covers the drag and 0.3 seconds more, so a pull of 0.5 seconds gives 0.8
            // and the victim arrives still helpless.
            addStatus(game, caught, {
              tag: 'hooked',
              src: hero.id,
              t: away / 1500 + 0.3,
              stun: true,
              debuff: true,
              pierce: true,
            });
            react(game, 'hooked', caught, hero);
          }
        };
      },
    },
    {
      key: 'kitchen_air',
      tgt: 'none',
      cd: [10],
      mana: [40, 50, 60, 70],
      v: { dps: [40, 67, 94, 121], slow: [14, 19, 24, 29], dur: [6] },
      use: 'self',
      name: ['Котёл кипит', 'The Pot Boils'],
      text: [
        '{dur} с вокруг него чад: {dps} урона в секунду, и ноги тяжелее на {slow} %.',
        'Fumes around him for {dur} s: {dps} damage a second, and legs {slow} % heavier.',
      ],
      cast: (game, hero, _aim, slot) => {
        let due = 0;
        addStatus(game, hero, {
          tag: 'kitchen_air',
          t: av(hero, slot, 'dur'),
          buff: true,
          tick: () => {
            // Counts calls, not seconds, and acts on each tenth one. Together with the division by
            // 3 below this rests on 30 calls a second; another rate would change the damage dealt
            // per second.
            if ((due += 1) % 10 !== 0) return;
            for (const unit of enemyTargets(game, hero, hero.x, hero.y, 290)) {
              // A third of the damage per second for each pulse: 40 gives about 13.3, and 18
              // pulses in 6 seconds make 240.
              damage(game, hero, unit, av(hero, slot, 'dps') / 3, 'mag', { dot: true, quiet: true });
              // Lasts 0.6 seconds, longer than the third of a second between pulses, so the slow
              // holds while the enemy stays near.
              addStatus(game, unit, {
                tag: 'kitchen_air_slow',
                src: hero.id,
                t: 0.6,
                walkShare: -av(hero, slot, 'slow') / 100,
                debuff: true,
              });
            }
          },
        });
      },
    },
    {
      key: 'second_helping',
      tgt: 'passive',
      cd: [0],
      v: { str: [1, 1.5, 2, 2.5], magicResist: [8, 12, 16, 20] },
      use: 'never',
      name: ['Добавка', 'Second Helping'],
      text: [
        'За каждого врага, павшего рядом, навсегда {str} силы. Магия берёт его на {magicResist} % слабее.',
        'For each foe who falls nearby {str} strength for good. Magic is {magicResist} % weaker on him.',
      ],
    },
    {
      key: 'dinner_time',
      tgt: 'unit',
      range: 180,
      cd: [40, 35, 30],
      mana: [100, 130, 160],
      channel: 3,
      v: { dps: [110, 165, 220] },
      use: 'disable',
      name: ['Обед!', 'Dinner!'],
      text: [
        '3 с держит и кусает: {dps} в секунду, и столько же себе.',
        'Holds and bites for 3 s: {dps} a second, and as much for himself.',
      ],
      cast: (game, hero, { target }, slot) => {
        if (!target) return;
        // The stun is given the full 3 seconds of the channel up front; the end callback cuts it
        // short if the bite stops early.
        addStatus(game, target, { tag: 'dinner', src: hero.id, t: 3, stun: true, debuff: true, pierce: true });
        hero.channel = {
          slot,
          left: 3,
          tick: (seconds) => {
            if (target.dead || !canSee(game, hero.team, target)) {
              hero.channel = undefined;
              return;
            }
            // Heals by what damage returns rather than by the figure asked for. The amount is
            // scaled by the length of the step, so 110 a second over 0.1 seconds asks for 11.
            heal(
              game,
              hero,
              damage(game, hero, target, av(hero, slot, 'dps') * seconds, 'mag', {
                dot: true,
                quiet: true,
                pierce: true,
              }),
            );
          },
          end: () => {
            // Matches both tag and source, so a hold placed by another hero is left alone. Setting
            // its time to zero frees the target without waiting out the rest.
            const held = target.status.find(({ tag, src }) => tag === 'dinner' && src === hero.id);
            if (held) held.t = 0;
          },
        };
      },
    },
  ],
  talents: [
    [
      { ab: 0, k: 'dmg', v: 70 },
      { ab: 1, k: 'dps', v: 25 },
    ],
    [
      { ab: 0, k: 'len', v: 200 },
      { ab: 1, k: 'slow', v: 12 },
    ],
    [
      { ab: 2, k: 'str', v: 1.5 },
      { ab: 0, k: 'cd', v: -4 },
    ],
    [
      { ab: 3, k: 'dps', v: 110 },
      { ab: 0, k: 'dmg', v: 200 },
    ],
  ],
  builds: [
    ['stonehide', 'pirog', 'boots', 'wand', 'tranquil', 'vanguard', 'hood', 'thornmail', 'heart', 'scepter'],
    ['stonehide', 'pirog', 'boots', 'wand', 'tranquil', 'hopper', 'umbrella', 'heart', 'stoolstaff'],
  ],
  learns: [0, 1, 2],
  kit: {
    stats: (hero, sum) => {
      // The table holds percentages and the sum holds a share, so 8 is added as 0.08.
      if (hero.ranks[2]) sum.magicResist += av(hero, 2, 'magicResist') / 100;
    },
    onFall: (game, hero, victim) => {
      // Counts enemies that fall within 700, whoever struck the blow. A dead hero or an illusion
      // gains nothing.
      if (!hero.ranks[2] || hero.dead || hero.illusion || victim.team === hero.team || dist(victim, hero) > 700) return;
      // Adds the value of the current rank and leaves earlier gains as they were: two falls at 1
      // and one at 1.5 make 3.5.
      hero.stacks += av(hero, 2, 'str');
      // Stats are worked out again at once, because the stack count has just changed.
      recalc(game, hero);
    },
  },
};
