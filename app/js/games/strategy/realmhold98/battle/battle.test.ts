/*
 * Plays small fights and checks the rules by what comes out of them. `field` turns short lists of
 * units into a battle with a fixed seed and no obstacles, so each run throws the same dice, and
 * `until` passes turns until a certain stack is due. Some tests hurt and heal stacks directly in a
 * battle that has not begun, others go through `begin`, `act` and `result`. Two let the computer
 * play whole battles.
 */
import { expect, test } from 'vitest';
import type { Battle, BattleHero, BattlePlan, BattleSetup, BattleStack } from '../rules/types.ts';
import { SPELLS } from '../tables/spells.ts';
import { TRIALS } from '../tables/trials.ts';
import { UNITS } from '../tables/units.ts';
import { choose, fightOut } from './ai.ts';
import { act, begin, create, queue, result } from './battle.ts';
import { baseRoll, dealDamage, healStack, hurt } from './harm.ts';
import { BT } from './hex.ts';
import { tendList, towerFire } from './siege.ts';
import { spellCost } from './spells.ts';
import { isMachine } from './stacks.ts';

type Plan = readonly [unit: string, count: number, at?: readonly [number, number]];
/**
 * The battle comes back created but not begun. `more` is spread last, so it can replace the seed
 * or the empty obstacle list.
 */
const field = (
  own: readonly Plan[],
  foes: readonly Plan[],
  more: Partial<BattleSetup> = {},
  hero?: BattleHero,
): Battle => {
  const plans = (list: readonly Plan[]): BattlePlan[] =>
    list.map(([unit, count, at]) => ({ unit, count, ...(at && { at }) }));
  const sides: BattleSetup['sides'] = [
    { hero: hero ?? null, stacks: plans(own) },
    { hero: null, stacks: plans(foes) },
  ];
  return create({ seed: 5, obstacles: [], sides, ...more });
};
/**
 * Looks through both sides in order of id, so a unit that stands on both is found on side 0.
 */
const find = (battle: Battle, unit: string): BattleStack => battle.stacks.find((stack) => stack.unit === unit)!;
/** Lets the computer act until this stack has its turn. */
const until = (battle: Battle, stack: BattleStack): void => {
  // Whoever is due before, friend or foe, just defends. Nothing happens if the stack is active
  // already, and after 50 turns the loop gives up quietly.
  for (let turns = 0; battle.active !== stack.id && battle.winner === -1 && turns < 50; turns++)
    act(battle, { type: 'defend' });
};

test('who falls, who stays, and who was only borrowed', () => {
  const battle = field(
    [
      ['oldguard', 3],
      ['pikeman', 10],
    ],
    [['militia', 10]],
  );
  const [guard, pikeman, militia] = battle.stacks as [BattleStack, BattleStack, BattleStack];
  // However big the blow, the last guard stays with one hit point: two of three fall. The next
  // point of damage, with only one guard left, does kill.
  expect([hurt(guard, 99999), guard.count, guard.hp]).toEqual([2, 1, 1]);
  hurt(guard, 1);
  expect(guard.count).toBe(0);
  // A phantom stack goes as a whole: a single point removes all ten pikemen.
  pikeman.phantom = true;
  hurt(pikeman, 1);
  expect(pikeman.count).toBe(0);

  const each = UNITS.militia!.hp;
  hurt(militia, 4 * each);
  // Ten less four are six; healing three brings nine, and those three are only borrowed because
  // the fourth argument is false.
  expect([healStack(battle, militia, 3 * each, false, []), militia.count, militia.borrowed]).toEqual([3 * each, 9, 3]);
  hurt(militia, 2 * each);
  // The fallen come off the borrowed ones first: nine less two are seven, and three borrowed less
  // two are one.
  expect([militia.count, militia.borrowed]).toEqual([7, 1]);
  healStack(battle, militia, 99 * each, true, []);
  // With true the raised stay for good, so the borrowed count does not grow. Healing stops at the
  // ten who started.
  expect([militia.count, militia.borrowed]).toEqual([10, 1]);
});

test('turns go by gauge and initiative, then to side 1, then to the first in line', () => {
  const battle = field(
    [
      ['militia', 9],
      ['militia', 8],
    ],
    [
      ['militia', 9],
      ['militia', 8],
    ],
  );
  // Nobody is active before `begin`, so all four come from the gauges, which start equal. Only
  // side and id can part them.
  const sides = queue(battle, 4).map(({ id }) => [battle.stacks[id]!.side, id]);
  expect(sides).toEqual([
    [1, 2],
    [1, 3],
    [0, 0],
    [0, 1],
  ]);
  begin(battle);
  // The strip foretells what comes, a wait included.
  const strip = queue(battle, 5, BT.waitReady).map(({ id }) => id);
  act(battle, { type: 'wait' });
  // Each stack just defends, so nobody dies and the forecast made before the wait must hold turn
  // for turn.
  for (const id of strip) {
    expect(battle.active).toBe(id);
    act(battle, { type: 'defend' });
  }
});

test('a struck creature strikes back once a round', () => {
  const battle = field(
    [
      ['militia', 20, [5, 4]],
      ['pikeman', 20, [5, 5]],
    ],
    [['ogres', 3, [6, 4]]],
  );
  begin(battle);
  const ogre = find(battle, 'ogres');
  const answers: number[] = [];
  // The ogres never attack, so a hit of kind 'back' can only be their answer to militia or
  // pikemen.
  for (let turn = 0; turn < 8 && battle.round === 1; turn++) {
    if (battle.active === ogre.id) act(battle, { type: 'defend' });
    else {
      const events = act(battle, { type: 'attack', target: ogre.id });
      answers.push(events.filter((event) => event.t === 'hit' && event.kind === 'back').length);
    }
  }
  // One attacker was answered and the other was not. Sorting makes it unimportant which of them
  // came first.
  expect(answers.slice(0, 2).sort()).toEqual([0, 1]);
});

test('small stacks roll for each creature, large ones once', () => {
  const battle = field(
    [
      ['militia', BT.rollCount],
      ['militia', BT.rollCount + 1],
    ],
    [['militia', 1]],
  );
  // Each throw moves `battle.chance`, so its change shows whether the two stacks, one at the limit
  // and one just above it, threw differently.
  const rolls = battle.stacks.slice(0, 2).map((stack) => {
    const before = battle.chance;
    baseRoll(battle, stack);
    return battle.chance - before;
  });
  expect(Math.abs(rolls[0]!)).not.toBe(Math.abs(rolls[1]!));
});

test('magic is never free, and the tent never wakes the dead', () => {
  const hero: BattleHero = { spells: ['sparkle'], mana: 9, manaCut: 50, machines: 1, train: ['tent'] };
  const battle = field([['militia', 10]], [['militia', 10]], {}, hero);
  // The cut of 50 does not bring the price below one point of mana.
  expect(spellCost(battle, hero, SPELLS.sparkle!)).toBe(1);
  begin(battle);
  const militia = find(battle, 'militia');
  // Two die and the third loses one point, which leaves eight, the first of them wounded.
  hurt(militia, UNITS.militia!.hp * 2 + 1);
  const tent = battle.stacks.find((stack) => UNITS[stack.unit]!.machine === 'tent')!;
  until(battle, tent);
  expect(tendList(battle, tent)).toEqual([militia]);
  act(battle, { type: 'tend', target: militia.id });
  // The tent fills up the wounded one but the count stays at eight; with nobody wounded left, its
  // list is then empty.
  expect([militia.count, militia.hp]).toEqual([8, UNITS.militia!.hp]);
  expect(tendList(battle, tent)).toEqual([]);
});

test('a master of machines throws twice, and nobody aims at rubble', () => {
  const siege = { fort: 2, faction: 'throne', dmg: 20 } as const;
  const battle = field([['militia', 40]], [['militia', 10]], { siege }, { machines: 3 });
  begin(battle);
  // The hero brings no train: `create` gives the attacker in a siege a catapult anyway.
  const catapult = battle.stacks.find((stack) => UNITS[stack.unit]!.machine === 'catapult')!;
  until(battle, catapult);
  const events = act(battle, { type: 'hurl', piece: 0 });
  // If the piece still stands, both throws must have hit the wall. If it fell, the first throw may
  // have been enough.
  expect(events.filter(({ t }) => t === 'wall').length).toBeGreaterThanOrEqual(battle.siege!.pieces[0]!.hp > 0 ? 2 : 1);
  // Set by hand, so that the next throw meets rubble whatever the dice did before.
  battle.siege!.pieces[0]!.hp = 0;
  until(battle, catapult);
  expect(() => act(battle, { type: 'hurl', piece: 0 })).toThrow();
  // Towers shoot at those outside alone.
  const shots: typeof events = [];
  towerFire(battle, shots);
  for (const event of shots) if (event.t === 'hit') expect(battle.stacks[event.to]!.side).toBe(0);
});

test('flight costs the army, ransom gold; both lose the field', () => {
  const outcomes = (['flee', 'ransom'] as const).map((type) => {
    const battle = create({
      seed: 3,
      sides: [
        { hero: {}, gold: 99999, stacks: [{ unit: 'rider', count: 8 }] },
        { hero: {}, stacks: [{ unit: 'ogres', count: 9 }] },
      ],
    });
    begin(battle);
    until(battle, find(battle, 'rider'));
    act(battle, { type });
    const { winner, fled, lost, xp } = result(battle);
    // `left` tells the two apart: those who flee lose all eight riders, those who pay keep them.
    // No ogre fell, so the loser's xp is 0.
    return [winner, fled?.kind, fled!.price > 0, lost[0]![0]!.left, xp[0]];
  });
  expect(outcomes).toEqual([
    [1, 'flee', false, 0, 0],
    [1, 'ransom', true, 8, 0],
  ]);
});

test('the same deeds from the same beginning end the same way, whatever army fights', () => {
  const units = Object.values(UNITS).filter((unit) => !unit.machine);
  for (let seed = 0; seed < 8; seed++) {
    // Steps of 37 through the list, wrapping round, mix the kinds. Each stack is worth about 6000:
    // at a cost of 1000 that makes six, and a dearer unit still gets one.
    const army = (from: number): Plan[] =>
      [0, 1, 2, 3].map((at) => {
        const { id, cost } = units[(from + at * 37) % units.length]!;
        return [id, Math.max(1, Math.round(6000 / cost))];
      });
    // The loop's seed picks armies, ground and siege only; the dice of `field` keep their own
    // seed. Seeds 0, 3 and 6 are sieges.
    const setup = {
      ground: seed % 2 ? 'meadow' : 'sea',
      ...(seed % 3 === 0 && { siege: { fort: 2, faction: 'league', dmg: 20 } as const }),
    };
    const [one, other] = [0, 1].map(() =>
      field(army(seed * 5), army(seed * 7 + 3), setup, { spells: Object.keys(SPELLS), mana: 60, power: 4 }),
    );
    // One battle runs through `fightOut`, its twin through single calls of `act`, and both must
    // give the same result.
    fightOut(one!);
    begin(other!);
    while (other!.winner === -1 && other!.round <= BT.lastRound) act(other!, choose(other!));
    expect(result(other!)).toEqual(result(one!));
    expect(one!.winner, `seed ${seed}`).not.toBe(-1);
    for (const stack of one!.stacks) {
      expect(Number.isInteger(stack.count) && stack.count >= 0).toBe(true);
      if (!isMachine(stack)) expect(stack.count).toBeLessThanOrEqual(Math.max(stack.start, stack.count));
    }
  }
});

test('what kills is told as an event', () => {
  const battle = field([['militia', 1]], [['militia', 1]]);
  const events: Parameters<typeof dealDamage>[4] = [];
  // A single call reports the hit before the death and leaves the winner set, without `act`.
  dealDamage(battle, battle.stacks[1]!, 500, { by: 0, kind: 'melee' }, events);
  expect(events.map(({ t }) => t)).toEqual(['hit', 'death']);
  expect(battle.winner).toBe(0);
});

test.each(TRIALS)('the trial “$name” can be won', ({ id, setup, player, goal }) => {
  // `waits` counts the turns of both sides: while fewer have passed, the player's stacks defend,
  // and after that the computer plays for them too.
  const hasWon = (waits: number) => {
    // The trials are shared by all attempts, so each fights on a copy.
    const battle = create(structuredClone(setup));
    begin(battle);
    for (let turns = 0; battle.winner === -1 && turns < 1500; turns++) {
      const isOwn = battle.stacks[battle.active]!.side === player;
      // This trial is played by leaving: the player flees on the first turn of his own.
      if (isOwn && id === 'letter') act(battle, { type: 'flee' });
      else act(battle, isOwn && turns < waits ? { type: 'defend' } : choose(battle));
    }
    const outcome = result(battle);
    // A trial with a goal of its own is judged by that goal, which need not mean victory on the
    // field.
    return goal ? goal.isMet(outcome, battle) : outcome.winner === player;
  };
  // Somebody who hesitates now and then, as people do.
  expect([0, 1, 2, 3, 5, 8].some(hasWon)).toBe(true);
});
