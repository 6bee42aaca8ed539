/*
 * Gives each champion four casts and a few optional hooks, in one table keyed by champion id. A
 * cast turns an aim into shots, bursts, statuses, pets or traps through the helpers above the
 * table, with its numbers taken from the champion's ability data by slot. `hit` returns extra
 * damage for a blow, `stats` returns bonuses, and `tick` is called from the champion's regular
 * round in the game. The kits themselves hold no state: what a champion must remember lies in
 * `unit.k`, `unit.passives` or a tagged status, so one kit serves several champions at once.
 */
import { abilityAmount, abilityValue, blink, shoot, skillshot, spell } from './casting.ts';
import type { Game } from './game.ts';
import { addStatus, has, tagged } from './statuses.ts';
import { callPet, layTrap } from './summons.ts';
import type { Bonus, DamageType, Place, Projectile, Target, Unit } from './types.ts';
import { distance, enemiesIn, near } from './units.ts';

/**
 * A place is always given here. `unit` stays optional, and the casts that write `victim!` or
 * `patient!` rely on being called with one.
 */
interface Aim extends Target {
  x: number;
  y: number;
}
type Cast = (game: Game, unit: Unit, aim: Aim) => void;

/** What a champion does that nobody else does. */
export interface Kit {
  /**
   * The position in this list is the slot. The slot numbers written inside a cast have to match
   * it, or the cast reads the numbers of another ability.
   */
  cast: readonly [Cast, Cast, Cast, Cast];
  /** What a blow adds. */
  hit?(game: Game, unit: Unit, target: Unit): number;
  stats?(game: Game, unit: Unit): Bonus | undefined;
  /** Twice a second. */
  tick?(game: Game, unit: Unit): void;
  /** The champion has felled another one. */
  kill?(game: Game, unit: Unit, victim: Unit): void;
  /** An enemy champion or tower has fallen somewhere. */
  fall?(game: Game, unit: Unit): void;
}

const value = (unit: Unit, slot: number, key: string) => abilityValue(unit, slot, key);
const amount = (unit: Unit, slot: number, base?: 'd' | 'heal' | 'shield' | 'hp') => abilityAmount(unit, slot, base);

/** A line that hits each on its way, or only the first. */
function line(
  game: Game,
  unit: Unit,
  { x, y }: Aim,
  slot: number,
  given: Partial<Projectile>,
  type: DamageType,
  after?: (victim: Unit) => void,
) {
  // Decides both whether the shot ends at its first victim, through what `onHit` returns, and
  // whether the damage counts as `aoe`.
  const stops = given.champsOnly || unit.def.abilities[slot]!.use.stops || false;
  // `given` is spread last, so a caller may replace the range or even the whole `onHit`. In the
  // latter case `type` and `after` have no effect.
  return skillshot(
    game,
    unit,
    unit,
    { x: x - unit.x, y: y - unit.y },
    {
      range: unit.def.abilities[slot]!.range,
      onHit(victim) {
        // The amount is worked out at the moment of the hit, so a rank or stat gained while the
        // shot flies counts.
        spell(game, unit, victim, amount(unit, slot), type, { aoe: !stops });
        after?.(victim);
        game.fx('spark', victim.x, victim.y, { r: 50 });
        return stops;
      },
      ...given,
    },
  );
}

function burst(
  game: Game,
  unit: Unit,
  { x, y }: Place,
  r: number,
  sum: number,
  type: DamageType,
  after?: (victim: Unit) => void,
) {
  // The victims are listed before the first one is hurt, so pushing or felling one does not change
  // who else is hit. `after` runs for each of them, also for one whom the damage has just felled.
  const hit = enemiesIn(game, x, y, r, unit.team);
  for (const victim of hit) {
    spell(game, unit, victim, sum, type, { aoe: true });
    after?.(victim);
  }
  return hit;
}

const slow = (game: Game, victim: Unit, amt: number, t: number, tag: string) =>
  addStatus(game, victim, { type: 'slow', amt, t, tag });
const fly = (game: Game, victim: Unit, t: number) => addStatus(game, victim, { type: 'knockup', t });
const buff = (game: Game, unit: Unit, tag: string, t: number, stats: Bonus) =>
  addStatus(game, unit, { type: 'buff', tag, t, stats });
/**
 * Only the place is passed to the search, so nothing here leaves out the unit itself; it counts
 * among its friends.
 */
const friends = (game: Game, unit: Unit, r: number) =>
  near(game, unit.x, unit.y, r, (one) => one.kind === 'champ' && one.team === unit.team);

/**
 * Replaces a dash the victim is in the middle of, including what that dash would have done at its
 * end. Structures and units with 'ccImmune' stay where they are.
 */
function push(victim: Unit, from: { x: number; y: number }, far: number, speed = 1100): void {
  if (victim.structure || has(victim, 'ccImmune')) return;
  // The 1 prevents a division by zero when both stand on one spot; the push then goes nowhere. A
  // victim 30 right and 40 down gets the direction (0.6, 0.8), so a push of 330 moves it by 198
  // and 264.
  const away = distance(victim, from) || 1;
  const [dx, dy] = [(victim.x - from.x) / away, (victim.y - from.y) / away];
  victim.dash = { tx: victim.x + dx * far, ty: victim.y + dy * far, speed };
}

/** The fairy writes everything down. */
function bill(game: Game, doctor: Unit, patient: Unit): void {
  // The doctor treats herself for nothing, and so she does units that are no champions.
  if (patient === doctor || patient.kind !== 'champ') return;
  // At most 12 and only whole gold: a patient with 7.8 pays 7 and keeps 0.8. The gold is moved
  // directly instead of through `giveGold`, because the team has not earned anything.
  const sum = Math.min(12, Math.floor(patient.gold));
  if (sum <= 0) return;
  patient.gold -= sum;
  doctor.gold += sum;
  game.float(patient, `−${sum}`, '#ffd040', 11, patient.id);
}

const quiet = (game: Game, unit: Unit, seconds: number) => game.time - unit.lastDmgT > seconds;

/**
 * The keys are the `cid` of the seats. A status tag set in a cast is often the switch that `hit`
 * or `tick` below asks for, so the two spellings must agree.
 */
export const kits: Readonly<Record<string, Kit>> = {
  hollund: {
    cast: [
      (game, unit) => {
        // Three seconds longer than the silence that the same `t` sets in `hit`. Clearing the
        // attack cooldown lets the strengthened blow follow at once.
        buff(game, unit, 'kick', value(unit, 0, 't') + 3, { msp: value(unit, 0, 'ms') });
        unit.atkCd = 0;
      },
      (game, unit) => {
        game.shield(unit, value(unit, 1, 'shield'), 4);
        buff(game, unit, 'tutu', 4, { armor: value(unit, 1, 'armor') });
      },
      (game, unit) => {
        addStatus(game, unit, { type: 'spin', t: 3, tag: 'spin' });
        // Three seconds with two ticks each give six turns. `tick` needs both the count and the
        // status, so the spin ends with whichever runs out first.
        unit.k.turns = 6;
      },
      (game, unit, { unit: victim }) => {
        // The weaker the victim, the harder the blow: with 200 as base and a share of 0.25, a
        // victim with 400 of 1000 life takes 200 + 150 = 350.
        const sum = value(unit, 3, 'd') + (victim!.maxHp - victim!.hp) * value(unit, 3, 'missing');
        game.fx('swan', victim!.x, victim!.y, { unit: victim!, t: 0.8 });
        spell(game, unit, victim!, sum, 'true');
      },
    ],
    hit(game, unit, target) {
      if (!tagged(unit, 'kick')) return 0;
      // The buff is used up by the first blow, and its speed goes with it. Without this line each
      // blow within its time would silence.
      unit.status = unit.status.filter(({ tag }) => tag !== 'kick');
      addStatus(game, target, { type: 'silence', t: value(unit, 0, 't') });
      return amount(unit, 0);
    },
    tick(game, unit) {
      // More than 8 seconds after `lastDmgT`, 0.8% of the maximum life comes back per tick,
      // without being shown.
      if (quiet(game, unit, 8)) game.heal(unit, unit.maxHp * 0.008, unit, true);
      // `Number` of a count never set is NaN, which is not above 0, so a champion who has not spun
      // yet stops here.
      if (!(Number(unit.k.turns) > 0) || !tagged(unit, 'spin')) return;
      unit.k.turns = Number(unit.k.turns) - 1;
      burst(game, unit, unit, 325, amount(unit, 2), 'phys');
      game.fx('slash', unit.x, unit.y, { r: 325, colour: '#e8f0ff', t: 0.35 });
      game.sfx('spin', unit.x, unit.y, unit.id);
    },
  },
  tessany: {
    cast: [
      (_, unit) => {
        // A switch without an end of its own. It starts undefined, so the first use turns it on;
        // `hit` turns it off when the mana is short.
        unit.k.rocket = !unit.k.rocket;
      },
      (game, unit, aim) => {
        line(game, unit, aim, 1, { speed: 3000, look: 'candle' }, 'phys', (victim) =>
          slow(game, victim, value(unit, 1, 'slow'), 2, 'candle'),
        );
      },
      (game, unit, { x, y }) => {
        // A quarter turn added to the aim lays the three traps across the way, not along it.
        // Aiming straight right puts them at 150 above, on and 150 below the aimed place.
        const angle = Math.atan2(y - unit.y, x - unit.x) + Math.PI / 2;
        for (const aside of [-150, 0, 150]) {
          const place = { x: x + Math.cos(angle) * aside, y: y + Math.sin(angle) * aside };
          layTrap(game, unit, place, {
            mtype: 'cracker',
            life: 5,
            armT: 0.7,
            trigger: 110,
            onTrigger(victim, trap) {
              game.fx('boom', trap.x, trap.y, { r: 150 });
              spell(game, unit, victim, amount(unit, 2));
              addStatus(game, victim, { type: 'root', t: value(unit, 2, 't') });
            },
          });
        }
      },
      (game, unit, aim) => {
        line(
          game,
          unit,
          aim,
          3,
          {
            speed: 1900,
            width: 120,
            champsOnly: true,
            look: 'bigRocket',
            // Takes the place of the `onHit` in `line`. The shot passes everybody but champions,
            // yet its explosion hits all enemies within 300, the struck champion among them.
            onHit(victim) {
              game.fx('boom', victim.x, victim.y, { r: 300, t: 0.7 });
              game.sfx('boom', victim.x, victim.y);
              // Reckoned from the struck champion's missing life before anyone is hurt, so the
              // order in the loop does not matter. If it comes to 400, the others take 280.
              const sum = amount(unit, 3) + (victim.maxHp - victim.hp) * value(unit, 3, 'missing');
              for (const other of enemiesIn(game, victim.x, victim.y, 300, unit.team))
                spell(game, unit, other, other === victim ? sum : sum * 0.7, 'phys');
              return true;
            },
          },
          'phys',
        );
      },
    ],
    // With the rocket on there is more range, otherwise 10% attack speed per rank, so rank 3 gives
    // 0.3. One always excludes the other.
    stats: (_, unit) => (unit.k.rocket ? { range: value(unit, 0, 'range') } : { asp: 0.1 * unit.ranks[0]! }),
    hit(game, unit, target) {
      if (!unit.k.rocket) return 0;
      // Each rocket costs 14 mana. With less, the switch goes off and this blow stays an ordinary
      // one without a splash.
      if (unit.mp < 14) {
        unit.k.rocket = false;
        return 0;
      }
      unit.mp -= 14;
      game.fx('boom', target.x, target.y, { r: 160 });
      // The target is left out because the blow itself already hurts it. The others take a share
      // of the attack damage, shown only for champions.
      for (const other of enemiesIn(game, target.x, target.y, 180, unit.team))
        if (other !== target)
          game.damage(unit, other, unit.st.ad * value(unit, 0, 'splash'), 'phys', { isSilent: other.kind !== 'champ' });
      return 0;
    },
    fall: (game, unit) => buff(game, unit, 'fuse', 4, { msp: 0.5, asp: 0.2 }),
  },
  grolith: {
    cast: [
      (game, unit, aim) => {
        line(game, unit, aim, 0, { speed: 1400, width: 70, look: 'rock' }, 'magic', (victim) =>
          slow(game, victim, value(unit, 0, 'slow'), 2, 'gravel'),
        );
      },
      (game, unit) => {
        buff(game, unit, 'works', 5, { armor: value(unit, 1, 'armor') });
      },
      (game, unit) => {
        game.fx('stomp', unit.x, unit.y, { r: 340 });
        // 30% of the armour is added, so the armour from 'works' makes the stamp stronger while it
        // lasts.
        burst(game, unit, unit, 340, amount(unit, 2) + unit.st.armor * 0.3, 'magic', (victim) =>
          addStatus(game, victim, { type: 'asSlow', amt: value(unit, 2, 'slow'), t: 3, tag: 'stamp' }),
        );
      },
      (game, unit, { x, y }) => {
        const away = Math.hypot(x - unit.x, y - unit.y) || 1;
        // An aim farther than 1000 is shortened along its direction: 1600 to the right lands 1000
        // to the right. Nearer aims are met exactly.
        const reach = Math.min(1000, away);
        const [toX, toY] = [unit.x + ((x - unit.x) / away) * reach, unit.y + ((y - unit.y) / away) * reach];
        // Dividing the way by 0.6 makes each throw last 0.6 seconds: 300 far flies at 500, 900 far
        // at 1500.
        skillshot(
          game,
          unit,
          unit,
          { x: x - unit.x, y: y - unit.y },
          {
            kind: 'arc',
            speed: reach / 0.6,
            range: reach,
            look: 'thrownTower',
            // The effect comes with the landing, at the place fixed when the tower was thrown,
            // wherever the thrower has gone since.
            onEnd() {
              game.fx('collapse', toX, toY, { r: 300 });
              game.sfx('collapse', toX, toY);
              burst(game, unit, { x: toX, y: toY }, 320, amount(unit, 3), 'magic', (victim) =>
                fly(game, victim, value(unit, 3, 't')),
              );
              // The tower stays as a pet that cannot walk. Its attack grows with the thrower:
              // level 11 and 100 ability power give 40 + 66 + 20 = 126.
              callPet(
                game,
                unit,
                { x: toX, y: toY },
                {
                  mtype: 'ownTower',
                  life: 8,
                  hp: 900,
                  ad: 40 + unit.level * 6 + unit.st.ap * 0.2,
                  range: 600,
                  ms: 0,
                  as: 1,
                  r: 60,
                },
              );
            },
          },
        );
      },
    ],
    hit(game, unit, target) {
      if (!tagged(unit, 'works')) return 0;
      // The same sum goes two ways: returned, it is added to the blow on the target, while the
      // neighbours within 260 are hurt directly.
      const sum = value(unit, 1, 'd') + unit.st.armor * 0.1;
      for (const other of enemiesIn(game, target.x, target.y, 260, unit.team))
        if (other !== target) game.damage(unit, other, sum, 'phys', { isSilent: true });
      game.fx('stomp', target.x, target.y, { r: 180 });
      return sum;
    },
    tick(game, unit) {
      // Asking for no other shield keeps these from piling up each tick. With 9999 seconds it
      // practically lasts until it is used up.
      if (quiet(game, unit, 10) && !unit.shields.length) game.shield(unit, unit.maxHp * 0.1, 9999);
    },
  },
  ozmer: {
    cast: [
      (game, unit, aim) => {
        line(game, unit, aim, 0, { speed: 1500, width: 65, look: 'memo' }, 'magic');
      },
      (game, unit, { unit: victim }) => {
        spell(game, unit, victim!, amount(unit, 1));
        addStatus(game, victim!, { type: 'root', t: value(unit, 1, 't'), tag: 'clip' });
        game.fx('clip', victim!.x, victim!.y, { unit: victim!, t: value(unit, 1, 't') });
      },
      (game, unit, { unit: first }) => {
        // Remembers who has had the letter, so it never goes back to somebody. It belongs to this
        // one cast.
        const done = new Set<Unit>();
        const pass = (from: Unit, to: Unit) => {
          // The shot flies from the previous victim, so `owner` has to name the champion who sent
          // the first one.
          shoot(game, from, to, {
            look: 'letter',
            speed: 1400,
            owner: unit,
            onHit() {
              done.add(to);
              spell(game, unit, to, amount(unit, 2));
              // The next reader is sought only when the letter arrives, within 500 of that place.
              // The first in the list who has not had it is taken, and with five in `done` the
              // chain ends.
              const [next] = enemiesIn(game, to.x, to.y, 500, unit.team).filter((one) => !done.has(one));
              if (next && done.size < 5) pass(to, next);
            },
          });
        };
        pass(unit, first!);
      },
      (game, unit) => {
        buff(game, unit, 'fenlash', 6, { msp: value(unit, 3, 'ms'), sv: value(unit, 3, 'sv') });
        game.fx('ring', unit.x, unit.y, { r: 220, colour: '#d070ff', t: 0.6 });
      },
    ],
  },
  quillon: {
    cast: [
      (game, unit, aim) => {
        line(game, unit, aim, 0, { speed: 2000, width: 55, look: 'bigQuill' }, 'phys');
      },
      (game, unit, { x, y }) => {
        const angle = Math.atan2(y - unit.y, x - unit.x);
        // One set shared by all five quills, so that an enemy standing close is not struck by
        // several of them.
        const hit = new Set<Unit>();
        for (let each = -2; each <= 2; each++) {
          const turn = angle + each * 0.16;
          // Only the direction of this point counts, as the range comes from the ability. The
          // quills are 0.16 radians apart, about 9 degrees, and the whole fan spans about 37.
          line(
            game,
            unit,
            { x: unit.x + Math.cos(turn) * 100, y: unit.y + Math.sin(turn) * 100 },
            1,
            { speed: 1700, width: 40, hit, look: 'quill' },
            'phys',
            (victim) => slow(game, victim, value(unit, 1, 'slow'), 2, 'review'),
          );
        }
      },
      (game, unit, { x, y }) => {
        const away = Math.hypot(x - unit.x, y - unit.y) || 1;
        // At most 450 far. `away` is never 0 thanks to the 1 above, so an aim at one's own feet
        // gives a dash that goes nowhere.
        const reach = Math.min(450, away);
        unit.dash = {
          tx: unit.x + ((x - unit.x) / away) * reach,
          ty: unit.y + ((y - unit.y) / away) * reach,
          speed: 1300,
          passWalls: true,
        };
        buff(game, unit, 'lastWord', 4, { asp: value(unit, 2, 'as') });
      },
      (game, unit, aim) => {
        game.fx('aim', unit.x, unit.y, { x2: aim.x, y2: aim.y, t: 0.8, colour: '#ff5a5a' });
        // As a 'cast' channel it is not broken off by the champion's own orders. The aimed place
        // is fixed now, but the line starts from wherever the champion stands after 0.8 seconds.
        game.channel(unit, 'cast', 0.8, () => {
          line(game, unit, aim, 3, { speed: 2600, width: 75, champsOnly: true, look: 'stop' }, 'phys');
          game.sfx('boom', unit.x, unit.y, unit.id);
        });
      },
    ],
    hit(_, unit, target) {
      // A new target starts the count at 0, so three blows have to fall on the same one.
      if (unit.k.read !== target) [unit.k.read, unit.passives.read] = [target, 0];
      unit.passives.read = (unit.passives.read ?? 0) + 1;
      if (unit.passives.read < 3) return 0;
      unit.passives.read = 0;
      // The third blow adds 6% of the target's maximum life: 120 for a champion with 2000.
      // Anything else is capped at 120, so a monster with 5000 takes 120, not 300.
      return Math.min(target.kind === 'champ' ? 9999 : 120, target.maxHp * 0.06);
    },
  },
  pimbrel: {
    cast: [
      (game, unit, aim) => {
        line(game, unit, aim, 0, { speed: 1500, look: 'syringe' }, 'magic', (victim) =>
          slow(game, victim, value(unit, 0, 'slow'), 1.8, 'jab'),
        );
      },
      (game, unit, { unit: patient }) => {
        game.heal(patient!, amount(unit, 1, 'heal'), unit);
        game.fx('heal', patient!.x, patient!.y, { unit: patient! });
        // The fee does not depend on how much was healed, so a patient at full life pays as well.
        bill(game, unit, patient!);
      },
      (game, unit, { unit: patient }) => {
        game.shield(patient!, amount(unit, 2, 'shield'), 4);
        buff(game, patient!, 'pimbrel', 4, { ad: value(unit, 2, 'ad'), msp: 0.08 });
        bill(game, unit, patient!);
      },
      (game, unit) => {
        // Goes through all champions, so distance plays no part; the living ones of the own team
        // are healed and billed one by one.
        for (const one of game.champs) {
          if (one.team !== unit.team || one.dead) continue;
          game.heal(one, amount(unit, 3, 'heal'), unit);
          game.fx('heal', one.x, one.y, { unit: one, r: 2 });
          bill(game, unit, one);
        }
      },
    ],
  },
  vimmet: {
    cast: [
      (game, unit, { x, y }) => {
        const angle = Math.atan2(y - unit.y, x - unit.x);
        const [middleX, middleY] = [unit.x + Math.cos(angle) * 220, unit.y + Math.sin(angle) * 220];
        game.fx('snip', middleX, middleY, { r: 230, colour: '#d8ffe0', t: 0.35 });
        // The circle lies 220 ahead and has a radius of 250, so it still reaches 30 behind the
        // champion.
        burst(game, unit, { x: middleX, y: middleY }, 250, amount(unit, 0), 'phys');
      },
      (game, unit, { unit: friend }) => {
        // The whole heal is divided by the five seconds it lasts: 150 becomes a flow of 30.
        addStatus(game, friend!, { type: 'regen', t: 5, tag: 'fertile', flow: value(unit, 1, 'heal') / 5, src: unit });
        buff(game, friend!, 'vimmet', 5, { asp: value(unit, 1, 'as') });
        game.fx('leaves', friend!.x, friend!.y, { unit: friend! });
      },
      (game, unit, { x, y }) => {
        game.fx('warn', x, y, { r: 230, t: 0.5, colour: '#60e070' });
        // The place is fixed at the cast, and whoever stands there half a second later is hit.
        // Enemies can walk out of it, and it grows even if the caster has died.
        game.later(0.5, () => {
          game.fx('hedge', x, y, { r: 230, t: 1.4 });
          burst(game, unit, { x, y }, 230, amount(unit, 2), 'magic', (victim) =>
            addStatus(game, victim, { type: 'root', t: value(unit, 2, 't') }),
          );
        });
      },
      (game, unit, { unit: friend }) => {
        game.shield(friend!, value(unit, 3, 'hp'), 7);
        buff(game, friend!, 'oakrise', 7, { armor: 20, mr: 20, msp: 0.05 });
        game.fx('leaves', friend!.x, friend!.y, { unit: friend!, r: 300 });
        // Seeks around the friend, not around the caster, who may stand far off.
        for (const enemy of enemiesIn(game, friend!.x, friend!.y, 330, unit.team))
          fly(game, enemy, value(unit, 3, 't'));
      },
    ],
    // Asked anew at each calculation of the stats, so the speed fades at the next one after
    // leaving the brush. The healing in `tick` has the same condition; at level 6 it is 10 each
    // time.
    stats: (game, unit) => (game.map.brushAt(unit.x, unit.y) ? { msp: 0.12 } : undefined),
    tick(game, unit) {
      if (game.map.brushAt(unit.x, unit.y)) game.heal(unit, 4 + unit.level, unit, true);
    },
  },
  kelvor: {
    cast: [
      (game, unit, { unit: victim }) => {
        unit.dash = {
          tx: victim!.x,
          ty: victim!.y,
          speed: 1150,
          follow: victim!,
          stopDist: 110,
          // Damage and lift come only on arrival, so a dash replaced on its way does neither. The
          // attack order is set here for the same reason; if the victim is dead by then, `follow`
          // drops it.
          onEnd() {
            spell(game, unit, victim!, amount(unit, 0), 'phys');
            fly(game, victim!, 0.5);
            game.fx('boom', victim!.x, victim!.y, { r: 110 });
            unit.order = { type: 'attack', unit: victim! };
          },
        };
      },
      (game, unit) => {
        // The champion is among these friends and gets both buff and shield as well.
        for (const friend of friends(game, unit, 700)) {
          buff(game, friend, 'kelvor', 5, { ad: value(unit, 1, 'ad') });
          game.shield(friend, value(unit, 1, 'shield'), 5);
        }
        game.fx('ring', unit.x, unit.y, { r: 700, colour: '#ffe080', t: 0.6 });
      },
      (game, unit, { unit: victim }) => {
        spell(game, unit, victim!, amount(unit, 2), 'phys');
        addStatus(game, victim!, { type: 'stun', t: value(unit, 2, 't') });
        // The stun alone would leave the victim in place; the push is what carries it 330 away
        // from the champion.
        push(victim!, unit, 330);
        game.fx('boom', victim!.x, victim!.y, { r: 90 });
        game.sfx('horse', unit.x, unit.y, unit.id);
      },
      (game, unit) => {
        // The horse appears 120 to the side the champion faces. Its life and attack are fixed now
        // and do not follow later gains.
        callPet(
          game,
          unit,
          { x: unit.x + unit.face * 120, y: unit.y },
          {
            mtype: 'horse',
            life: 20,
            hp: value(unit, 3, 'hp'),
            ad: value(unit, 3, 'ad') + unit.bonusAd * 0.6,
            range: 150,
            ms: 430,
            as: 1,
            r: 65,
          },
        );
        game.sfx('horse', unit.x, unit.y, unit.id);
      },
    ],
    hit(game, unit, target) {
      // Counts blows on whatever target. Each fourth one adds the full attack damage once more and
      // starts again from 0.
      unit.passives.hoof = (unit.passives.hoof ?? 0) + 1;
      if (unit.passives.hoof < 4) return 0;
      unit.passives.hoof = 0;
      game.fx('spark', target.x, target.y, { r: 80 });
      return unit.st.ad;
    },
  },
  gulbarra: {
    cast: [
      (game, unit, aim) => {
        line(game, unit, aim, 0, { speed: 1700, width: 65, look: 'tongue' }, 'magic', (victim) => {
          const away = distance(unit, victim) || 1;
          // The damage has been done by now; immunity only spares the victim the stun and the
          // pull.
          if (has(victim, 'ccImmune')) return;
          addStatus(game, victim, { type: 'stun', t: 0.7 });
          // Pulls the victim along the line between the two until 120 are left. From 600 away that
          // is 480 at a speed of 1500, about 0.32 seconds, so the stun of 0.7 still holds on
          // arrival.
          victim.dash = {
            tx: unit.x + ((victim.x - unit.x) / away) * 120,
            ty: unit.y + ((victim.y - unit.y) / away) * 120,
            speed: 1500,
            passWalls: true,
          };
        });
      },
      (game, unit) => {
        addStatus(game, unit, { type: 'scent', t: 4, tag: 'scent' });
      },
      (game, unit, { unit: victim }) => {
        const seconds = value(unit, 2, 't');
        // Anything but a champion is bitten at once, for 1.6 times the damage, with 0.4 of the
        // amount as healing. Only champions are carried about.
        if (victim!.kind !== 'champ') {
          spell(game, unit, victim!, amount(unit, 2) * 1.6, 'magic');
          game.heal(unit, amount(unit, 2) * 0.4, unit);
          return;
        }
        addStatus(game, victim!, { type: 'stun', t: seconds });
        addStatus(game, victim!, { type: 'swallowed', t: seconds });
        game.fx('gulp', unit.x, unit.y, { unit });
        // The statuses last as long as this delay, so the victim comes free as it is spat out. If
        // it has died inside, nothing more happens; if the swallower is dead, it is not moved.
        game.later(seconds, () => {
          if (victim!.dead) return;
          if (!unit.dead) blink(game, victim!, unit.x + unit.face * 130, unit.y);
          spell(game, unit, victim!, amount(unit, 2), 'magic');
          game.heal(unit, amount(unit, 2) * 0.5, unit);
          game.sfx('gulp', unit.x, unit.y, unit.id);
        });
      },
      (game, unit, { x, y }) => {
        game.fx('warn', x, y, { r: 300, t: 0.55, colour: '#a0e050' });
        // A far leap takes 0.6 seconds whatever the distance, a near one is quicker because of the
        // minimum of 900: 900 away flies at 1500, 300 away lands after a third of a second.
        unit.dash = {
          tx: x,
          ty: y,
          speed: Math.max(900, Math.hypot(x - unit.x, y - unit.y) / 0.6),
          passWalls: true,
          onEnd() {
            unit.z = 0;
            game.fx('stomp', unit.x, unit.y, { r: 310 });
            game.sfx('stomp', unit.x, unit.y, unit.id);
            burst(game, unit, unit, 310, amount(unit, 3), 'magic', (victim) => fly(game, victim, value(unit, 3, 't')));
          },
        };
      },
    ],
    // Returns 0 because the blow gains no damage; the slow is the whole effect.
    hit(game, _, target) {
      slow(game, target, 0.15, 1.2, 'damp');
      return 0;
    },
    tick(game, unit) {
      if (!tagged(unit, 'scent')) return;
      game.fx('scent', unit.x, unit.y, { r: 330, colour: '#90d040', t: 0.6 });
      // Two ticks a second with half the amount each, so the ability's number is its damage per
      // second. The slow of 0.7 seconds outlasts the gap to the next tick.
      burst(game, unit, unit, 330, amount(unit, 1) / 2, 'magic', (victim) => slow(game, victim, 0.2, 0.7, 'scent'));
    },
  },
  shivelle: {
    cast: [
      (game, unit, aim) => {
        line(game, unit, aim, 0, { speed: 1700, width: 55, look: 'heel' }, 'phys');
      },
      (game, unit) => {
        const t = value(unit, 1, 't');
        // The flag keeps `follow` from striking somebody unasked; the status and the speed beside
        // it run for the same time.
        unit.stealth = true;
        addStatus(game, unit, { type: 'stealth', t, tag: 'curtsey' });
        buff(game, unit, 'veil', t, { msp: value(unit, 1, 'ms') });
        // Puts the last winged blow back to time 0, so the wait of 8 seconds in `hit` no longer
        // stands in the way once the match is older than that.
        unit.passives.wings = 0;
        game.fx('poof', unit.x, unit.y, { r: 60 });
      },
      (game, unit, { unit: victim }) => {
        unit.dash = {
          tx: victim!.x,
          ty: victim!.y,
          speed: 1500,
          follow: victim!,
          stopDist: 90,
          passWalls: true,
          // With the attack cooldown cleared and the order set, a normal blow can follow the
          // landing at once.
          onEnd() {
            spell(game, unit, victim!, amount(unit, 2), 'phys');
            unit.atkCd = 0;
            unit.order = { type: 'attack', unit: victim! };
          },
        };
      },
      (game, unit, { unit: victim }) => {
        // Lasts 1.4 seconds, a little longer than the return at 1.3, so the champion is back home
        // before it can be targeted again.
        addStatus(game, unit, { type: 'untargetable', t: 1.4, tag: 'encore' });
        const [homeX, homeY] = [unit.x, unit.y];
        game.later(1.3, () => {
          if (unit.dead) return;
          blink(game, unit, homeX, homeY);
          game.fx('poof', homeX, homeY, { r: 60 });
        });
        // The five strikes come at 0, 0.24, 0.48, 0.72 and 0.96 seconds, all before the return.
        // Each asks again whether the champion lives, since a delayed action cannot be called
        // back.
        for (let each = 0; each < 5; each++) {
          game.later(each * 0.24, () => {
            if (unit.dead) return;
            // Sought anew for each strike from where the last one ended, so the dance can travel
            // from one champion to the next beyond the first 560.
            const list = enemiesIn(game, unit.x, unit.y, 560, unit.team).filter(({ kind }) => kind === 'champ');
            // Goes round the list: with two champions in unchanged order it takes 0, 1, 0, 1, 0.
            // With nobody near, `Math.max` keeps the remainder valid and the first victim is
            // taken.
            const next = list[each % Math.max(1, list.length)] ?? victim!;
            if (next.dead) return;
            game.fx('bolt', unit.x, unit.y, { x2: next.x, y2: next.y, colour: '#ffb0e0', t: 0.3 });
            blink(game, unit, next.x + (each % 2 ? 80 : -80), next.y);
            spell(game, unit, next, amount(unit, 3), 'phys');
            game.sfx('slash', unit.x, unit.y, unit.id);
          });
        }
      },
    ],
    hit(game, unit, target) {
      // The -9 stands for a blow that never was, so even at time 0 the 8 seconds have passed. Only
      // blows on champions use it up.
      if (target.kind !== 'champ' || game.time - (unit.passives.wings ?? -9) < 8) return 0;
      unit.passives.wings = game.time;
      return 30 + unit.bonusAd * 0.4;
    },
    // Felling a champion makes the third ability ready at once and halves what is left of the last
    // one: 60 seconds become 30.
    kill(_, unit) {
      unit.cds[2] = 0;
      unit.cds[3]! *= 0.5;
    },
  },
  zipko: {
    cast: [
      (game, unit, { x, y }) => {
        // At least 1, so a throw at one's own feet still has a speed and a range. The parcel flies
        // 0.6 seconds from any distance, as long as the warning on the ground shows.
        const away = Math.max(1, Math.hypot(x - unit.x, y - unit.y));
        game.fx('warn', x, y, { r: 190, t: 0.6, colour: '#ffb050' });
        skillshot(
          game,
          unit,
          unit,
          { x: x - unit.x, y: y - unit.y },
          {
            kind: 'arc',
            speed: away / 0.6,
            range: away,
            look: 'parcel',
            // The blast is at the aimed place, not on the way there, so enemies under the flight
            // path are spared.
            onEnd() {
              game.fx('boom', x, y, { r: 190 });
              game.sfx('boom', x, y, unit.id);
              burst(game, unit, { x, y }, 190, amount(unit, 0), 'magic');
            },
          },
        );
      },
      (game, unit, { x, y }) => {
        layTrap(
          game,
          unit,
          { x, y },
          {
            mtype: 'box',
            life: 70,
            armT: 1,
            trigger: 120,
            onTrigger(victim, trap) {
              game.fx('boom', trap.x, trap.y, { r: 170 });
              spell(game, unit, victim, amount(unit, 1));
              addStatus(game, victim, { type: 'root', t: value(unit, 1, 't') });
            },
          },
        );
      },
      (game, unit) => {
        buff(game, unit, 'urgent', 3, { msp: value(unit, 2, 'ms') });
      },
      (game, unit, { x, y }) => {
        const away = Math.hypot(x - unit.x, y - unit.y) || 1;
        const reach = Math.min(5500, away);
        // The shortened aim may lie inside a wall, so the nearest place one can stand on is taken.
        // It is fixed before the channel, so the portal shows exactly where the landing will be.
        const [toX, toY] = game.map.nearestWalkable(
          unit.x + ((x - unit.x) / away) * reach,
          unit.y + ((y - unit.y) / away) * reach,
        );
        game.fx('portal', toX, toY, { r: 260, t: 1 });
        // Jump and blast happen only if the channel lasts its full second. When something ends it
        // early, the portal was all there was.
        game.channel(unit, 'cast', 1, () => {
          game.fx('flash', unit.x, unit.y, { r: 100 });
          blink(game, unit, toX, toY);
          game.fx('boom', toX, toY, { r: 260 });
          burst(game, unit, { x: toX, y: toY }, 280, amount(unit, 3), 'magic', (victim) =>
            addStatus(game, victim, { type: 'stun', t: value(unit, 3, 't') }),
          );
        });
      },
    ],
    stats: (game, unit) => (quiet(game, unit, 5) ? { ms: 40 } : undefined),
    // The buff is not used up, so each blow during its 3 seconds adds the amount.
    hit: (_, unit) => (tagged(unit, 'urgent') ? amount(unit, 2) : 0),
  },
  mirabo: {
    cast: [
      (game, unit, aim) => {
        line(game, unit, aim, 0, { speed: 2600, width: 55, look: 'beam' }, 'magic');
        for (const copy of game.units) {
          // Fallen units stay in the list until the end of the step, so `dead` has to be asked.
          // The owner is compared too, or another champion's reflections would shine along.
          if (copy.dead || copy.owner !== unit || copy.mtype !== 'reflection') continue;
          // Each reflection sends its own beam from its own place to the same aim, so the beams
          // cross there. The damage is half and counts as the champion's.
          skillshot(
            game,
            unit,
            copy,
            { x: aim.x - copy.x, y: aim.y - copy.y },
            {
              speed: 2600,
              range: 800,
              look: 'beam',
              onHit(victim) {
                spell(game, unit, victim, amount(unit, 0) * 0.5);
              },
            },
          );
        }
      },
      (game, unit, { x, y }) => {
        // A copy that stands still and shoots. It gains 25 life per level of its owner: 400 at
        // level 8.
        callPet(
          game,
          unit,
          { x, y },
          {
            mtype: 'reflection',
            life: 8,
            hp: 200 + unit.level * 25,
            ad: amount(unit, 1),
            range: 550,
            ms: 0,
            as: 1.1,
            r: 50,
          },
        );
        game.fx('flash', x, y, { r: 70 });
      },
      (game, unit, { x, y }) => {
        const away = Math.hypot(x - unit.x, y - unit.y) || 1;
        const reach = Math.min(500, away);
        // Noted before the jump, because the bolt and the short-lived reflection need the place
        // that was left.
        const [oldX, oldY] = [unit.x, unit.y];
        blink(game, unit, unit.x + ((x - unit.x) / away) * reach, unit.y + ((y - unit.y) / away) * reach);
        game.fx('bolt', oldX, oldY, { x2: unit.x, y2: unit.y, colour: '#a0ffff', t: 0.3 });
        callPet(
          game,
          unit,
          { x: oldX, y: oldY },
          { mtype: 'reflection', life: 2, hp: 120, ad: 5, range: 500, ms: 0, as: 1, r: 50 },
        );
        game.shield(unit, amount(unit, 2, 'shield'), 3);
      },
      (game, unit) => {
        game.fx('hall', unit.x, unit.y, { r: 450, t: 1 });
        burst(game, unit, unit, 450, amount(unit, 3), 'magic', (victim) =>
          addStatus(game, victim, { type: 'poly', t: value(unit, 3, 't'), tag: 'hall' }),
        );
      },
    ],
    tick(game, unit) {
      // Works at 30% life or less, once in 60 seconds. Before its first use `vain` is undefined,
      // and that comparison is false, so it is ready from the start. It is asked only on a tick,
      // so the shield can come a moment after the wound.
      if (unit.hp > unit.maxHp * 0.3 || unit.passives.vain! > game.time) return;
      unit.passives.vain = game.time + 60;
      // At level 10 with 100 ability power this is 45 + 120 + 15 = 180.
      game.shield(unit, 45 + unit.level * 12 + unit.st.ap * 0.15, 5);
      game.fx('flash', unit.x, unit.y, { r: 90 });
    },
  },
};
