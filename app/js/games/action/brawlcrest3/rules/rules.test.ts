/*
 * Runs real matches without a screen and checks the state of the fighters afterwards, then does
 * the same for saves, team battles and the ladder. Most fight tests take a pair from spar, and
 * those about hits place a move and its frame by hand and resolve the hits, while others feed
 * button bits to match.step frame by frame. The roster tests type moves through the keys that
 * Brain gives, so move sheets, command parsing and input history are tried together. The fixed
 * seeds matter, because a failure has to come back the same way on the next run.
 */
import { expect, test } from 'vitest';
import { Brain } from '../minds/brain.ts';
import { ROSTER } from '../roster/roster.ts';
import { B, D, F, K3, K4, P1, P2, U } from './core.ts';
import { type Fighter, movesOf } from './fighter.ts';
import { guards, parryOf, testHit } from './hits.ts';
import { Ladder } from './ladder.ts';
import { Match } from './match.ts';
import { type Move, readMove } from './moves.ts';
import { addRecord, freshSave, isLocked, loadSave, onArcadeClear, onForceClear, SAVE_KEY } from './save.ts';
import { Team } from './team.ts';

/**
 * The cast tells the compiler that the first two entries exist, so neither name has to be checked
 * for undefined below.
 */
const [zinaida, ernest] = ROSTER as [(typeof ROSTER)[0], (typeof ROSTER)[0]];

/** Two who may move at once. */
function spar(one = zinaida, other = ernest, options = {}) {
  // The options are spread last, so a test can replace these values or add others, as the draw
  // test does with rounds.
  const match = new Match([one, other], { skipIntro: true, seed: 3, time: 0, ...options });
  // Empty frames run until the fight phase begins. The events up to there are taken away, so that
  // a test that looks at events starts from the fight itself.
  while (match.phase !== 'fight') match.step([0, 0]);
  match.takeEvents();
  return { match, a: match.fs[0]!, d: match.fs[1]! };
}
/**
 * Sets x alone; depth and facing stay as they are. The usual 0.8 is below the reach of 1.1 that
 * readMove gives to a move that names none.
 */
const near = (one: Fighter, other: Fighter, away = 0.8) => {
  one.pos.x = 0;
  other.pos.x = away;
};

test('the same seeds and inputs give the same match, frame by frame', () => {
  const play = () => {
    const match = new Match([zinaida, ernest], { seed: 8, rounds: 1, skipIntro: true });
    const brains = [new Brain(4, 1), new Brain(4, 2)];
    let sum = 0;
    for (let frame = 0; frame < 1500; frame++) {
      // Both brains choose before the match steps, so neither sees what the other does in this
      // frame.
      match.step(match.fs.map((f, at) => brains[at]!.think(match, f)));
      // A running checksum: multiplying by 31 makes the order count, so a difference in one frame
      // is carried on to the end. The remainder keeps the number small enough not to lose its
      // fraction.
      for (const f of match.fs) sum = (sum * 31 + f.pos.x * 1000 + f.hp + f.mf) % 1_000_003;
    }
    return sum;
  };
  expect(play()).toBe(play());
});

// If each hit keeps 0.8 of the lift before it, the factors are 0.8, 0.64, 0.512, 0.41 and 0.328.
// The first and the fifth are compared.
test('each hit of a juggle lifts less: the fifth with 0.33 of its strength', () => {
  const { match, a, d } = spar();
  const move = readMove('1 | h10 5 1.1 | jab.L |');
  const lifts = [1, 2, 3, 4, 5].map(() => {
    // Without this the speed left from the hit before could mix with the one that is measured.
    d.vy = 0;
    match.juggle(a, d, move, undefined);
    return d.vy / 3.1;
  });
  expect(lifts[0]).toBeCloseTo(0.8);
  expect(lifts[4]).toBeCloseTo(0.328, 2);
});

test('both may fall in the same frame, and the round is a draw that asks for another', () => {
  const { match, a, d } = spar(zinaida, ernest, { rounds: 1 });
  near(a, d);
  const move = a.ms.byId.get('f+2')!;
  // Each has one point of health and stands in the first active frame of the same move, so a
  // single call of resolveHits has to deal with both blows before it settles who is out.
  for (const f of match.fs) {
    f.hp = 1;
    f.startMove(move);
    f.mf = move.st;
  }
  match.resolveHits();
  expect(match.fs.map(({ state }) => state)).toEqual(['ko', 'ko']);
  // After the knockout phase the match is in round 2, the wins that are needed have gone from 1 to
  // 2, and -1 says that nobody has won yet.
  while (match.phase === 'ko') match.step([0, 0]);
  expect([match.round, match.roundsToWin, match.matchWinner]).toEqual([2, 2, -1]);
});

test('a throw loses to a jab of the same frame', () => {
  const { match, a, d } = spar();
  // At 0.7 the two are close, and both moves are put in their first active frame, so it is the
  // order of rules within resolveHits that decides and not the speed of the moves.
  near(a, d, 0.7);
  a.startMove(a.ms.byId.get('1+3')!);
  a.mf = a.move!.st;
  d.startMove(d.ms.byId.get('1')!);
  d.mf = d.move!.st;
  match.resolveHits();
  expect([match.throwS, a.state]).toEqual([undefined, 'hit']);
});

test('whoever is swung goes once around, and the camera stays', () => {
  const { match, a, d } = spar();
  near(a, d, 0.7);
  const move = a.ms.list.find(({ l }) => l === 't')!;
  // The spread makes a copy with brk at 0, so the move in the fighter's own set stays as it was.
  match.startThrow(a, d, { ...move, brk: 0 }, false, 'swing');
  // The one who is thrown starts at +0.7, so -1 turns up only if he is carried past the thrower to
  // the other side.
  const sides = new Set<number>();
  while (match.throwS && !match.throwS.dealt) {
    match.step([0, 0]);
    sides.add(Math.sign(d.pos.x - a.pos.x));
  }
  expect(sides).toContain(-1);
  expect(a.yaw).toBeCloseTo(0);
  expect(match.camA).toBeCloseTo(0);
});

test('a throw is broken by whoever presses its button in time', () => {
  for (const [press, isBroken] of [
    [P1, true],
    [P2, false],
  ] as const) {
    const { match, a, d } = spar();
    near(a, d, 0.7);
    match.startThrow(a, d, a.ms.byId.get('1+3')!, false);
    // One empty frame passes after the grab, and the button goes down in the next.
    match.step([0, 0]);
    match.step([0, press]);
    expect(match.takeEvents().some(({ type }) => type === 'break')).toBe(isBroken);
  }
});

test('the second button of a chord may come two frames later', () => {
  for (const late of [0, 1, 2]) {
    const { match, a } = spar();
    // With late at 2, frames 0 and 1 hold P1 alone and frame 2 adds K3. InputHistory.push then
    // finds the press of P1 two frames back, sees that it is still held, and joins both into one
    // chord.
    for (let frame = 0; frame < 6; frame++) match.step([P1 | (frame >= late ? K3 : 0), 0]);
    expect(a.lastAction, `${late}`).toBe('1+3');
  }
});

test('guards hold what they should', () => {
  // Guard, level of the blow, and whether it holds. The special mid is what sets the low guard
  // apart: it stops sm but not m. Without a guard even a high blow lands.
  const table = [
    ['high', 'h', true],
    ['high', 'm', true],
    ['high', 'l', false],
    ['low', 'l', true],
    ['low', 'm', false],
    ['low', 'sm', true],
    ['high', 'u', false],
    [undefined, 'h', false],
  ] as const;
  for (const [guard, level, holds] of table) expect(guards(guard, level), `${guard} ${level}`).toBe(holds);
});

test('a parry for punches lets kicks through, and nobody parries a low blow', () => {
  const { d } = spar();
  // The parry works from frame 3 to 20, and the frame set below, 10, lies inside, so timing cannot
  // be why a blow gets through. The poke counts as a punch like the jab, which leaves its low
  // level as the reason that it is not parried.
  d.startMove({ ...readMove('b+1 | x22 0 0 | parry.L p:3-20 punches rev20 |') });
  d.mf = 10;
  const blow = (line: string) => parryOf(d, readMove(line)) !== undefined;
  expect(['1 | h10 5 1 | jab.L |', '4 | h10 5 1 | round.R |', 'd+1 | l10 5 1 | poke.L |'].map(blow)).toEqual([
    true,
    false,
    false,
  ]);
});

test('steps and jumps go where the key points on the screen, for both', () => {
  for (const at of [0, 1]) {
    // Holds the key for the first few of forty frames and lets go for the rest, which gives the
    // step time to be carried out.
    const run = (bits: number, frames: number) => {
      const { match } = spar();
      const f = match.fs[at]!;
      for (let frame = 0; frame < 40; frame++)
        match.step(match.fs.map((_, one) => (one === at && frame < frames ? bits : 0)));
      return f;
    };
    expect(run(U, 2).pos.z).toBeLessThan(-0.3); // The camera stands at +z.
    expect(run(D, 3).pos.z).toBeGreaterThan(0.3);
    // The same key held for fourteen frames has to become a jump instead of a step, and the height
    // is read while it is still down.
    const jumping = spar();
    for (let frame = 0; frame < 14; frame++) jumping.match.step(at ? [0, U] : [U, 0]);
    expect(jumping.match.fs[at]!.pos.y).toBeGreaterThan(0.2);
  }
});

test('right on the screen is forward for the left one and back for the right one', () => {
  const { match } = spar();
  // Only the direction is mirrored for the second fighter; the button bit comes through unchanged.
  expect([match.relInput(0, F), match.relInput(1, F), match.relInput(1, B | P1)]).toEqual([F, B, F | P1]);
});

test('somebody who falls fast bounces once', () => {
  const { match, a, d } = spar();
  match.juggle(a, d, readMove('1 | h10 5 1.1 | jab.L |'), 'K');
  // Height and speed are set after juggle, because juggle writes a vertical speed of its own.
  d.pos.y = 2;
  d.vy = -3;
  for (let frame = 0; frame < 90; frame++) match.step([0, 0]);
  expect(match.takeEvents().filter(({ type }) => type === 'bounce')).toHaveLength(1);
});

test('a sidestep lets a straight blow pass, and a wide one not', () => {
  const { a, d } = spar();
  near(a, d, 1);
  a.yaw = 0;
  // The centres are now about 1.17 apart, still under the reach of 1.3, so distance alone does not
  // explain a miss. Both blows have the same speed, harm and reach.
  d.pos.z = 0.6;
  const hits = (line: string) => testHit(a, d, readMove(line)) !== undefined;
  expect([hits('2 | h12 8 1.3 | straight.R |'), hits('b+1 | h12 8 1.3 | back.L wide |')]).toEqual([false, true]);
});

// ── Every move of everybody ──

/** Types a move as a player would, from where it can begin, and tells what came of it. */
function perform(def: (typeof ROSTER)[0], move: Move): string | undefined {
  const { match, a, d } = spar(def, ernest);
  const brain = new Brain(5, 1);
  // A running move gets 11 metres between the two, and others 4.6, so that the run has room to
  // build up.
  d.pos.x = move.p.req === 'run' ? 5.5 : 3.6;
  a.pos.x = move.p.req === 'run' ? -5.5 : -1;
  // Stops at the first frame in which the wanted move shows, so that nothing that follows can take
  // its place in lastAction. The empty frames after the keys give a late move time to come out.
  const type = (keys: readonly number[], after = 0) => {
    for (const bits of [...keys, ...Array.from({ length: after }, () => 0)]) {
      match.step([bits, 0]);
      if (a.lastAction === move.id) return;
    }
  };
  const { req } = move.p;
  // A string is tried from its previous move, put straight into its first active frame. The
  // leading 0 releases the buttons, so that the next one counts as newly pressed.
  if (move.chainOnly) {
    const before = a.ms.byId.get(move.from)!;
    a.startMove(before);
    a.mf = before.st;
    type([0, ...brain.macroFor(move)], 34);
  } else {
    // Back turned, lying down and stances are set by hand; other requirements, such as running or
    // crouching, are left to the keys from macroFor.
    if (req === 'bt') a.bt = true;
    if (req === 'down') a.set('down');
    if (req === 'down') a.t = 12;
    if (req.startsWith('st:')) {
      a.stance = req.slice(3);
      a.set('stance');
    }
    // A stance that ends on release first gets three frames of held down.
    const holds = req.startsWith('st:') && a.special?.exit === 'release' ? D : 0;
    if (holds) for (let frame = 0; frame < 3; frame++) match.step([holds, 0]);
    type(brain.macroFor(move), 12);
  }
  return a.lastAction;
}

test('every move of every fighter can be typed', () => {
  const covered: string[] = [];
  for (const def of ROSTER)
    for (const move of movesOf(def).list) {
      // These cannot be typed, and compileMoves leaves them out of its commands as well.
      if (move.id === 'ram' || !move.c) continue;
      const done = perform(def, move);
      // Failures are gathered instead of thrown, so one run names them all, with the move that
      // came out instead.
      if (done !== move.id) covered.push(`${def.id}: ${move.id} gives ${done}`);
    }
  expect(covered).toEqual([]);
});

test('thirty to forty-five moves of his own, two throws, a stance, and one thing he cannot do', () => {
  for (const def of ROSTER) {
    const { id, moves, stances = {}, without } = def;
    expect(moves.length, id).toBeGreaterThanOrEqual(30);
    expect(moves.length, id).toBeLessThanOrEqual(45);
    expect(moves.filter(({ l }) => l === 't').length, id).toBeGreaterThanOrEqual(2);
    // compileMoves stores moves by id, so of two with the same id the later would silently replace
    // the earlier.
    expect(new Set(moves.map(({ id: one }) => one)).size, id).toBe(moves.length);
    expect(Object.keys(stances).length, id).toBeGreaterThanOrEqual(1);
    expect(without, id).toBeDefined();
    for (const { stance } of moves) if (stance) expect(stances, id).toHaveProperty(stance);
  }
});

// ── What is kept ──

test('a stored record is laid over a fresh one, key by key', () => {
  const stored = (value: unknown) => loadSave({ getItem: (key) => (key === SAVE_KEY ? JSON.stringify(value) : null) });
  // Broken JSON has to end in a fresh save and not in an error.
  expect(loadSave({ getItem: () => '{' })).toEqual(freshSave());
  expect(stored({ clears: 3 }).keys).toEqual(freshSave().keys);
  const { keys, records, clears } = stored({
    keys: { p1: { up: 'KeyQ' } },
    records: { ta: [{ id: 'ernest', score: 5 }] },
    clears: 'many',
  });
  // One stored key replaces its default while its neighbours and the second player keep theirs. A
  // word where a number belongs is dropped, so clears is 0.
  expect([keys.p1.up, keys.p1.left, keys.p2.b1]).toEqual(['KeyQ', 'KeyA', 'Numpad4']);
  expect([records.ta.length, records.surv, records.force, clears]).toEqual([1, [], [], 0]);
});

test('who and what comes with which clear', () => {
  const save = freshSave();
  // Each call is a real clear that changes save, so the order of the expectations below matters.
  const told = (id: string) => onArcadeClear(save, id).map(({ kind, id: what }) => `${kind} ${what}`);
  expect(told('ernest')).toEqual(['mode theater', 'mode force', 'fighter sabina', 'costume ernest']);
  expect(told('ernest')).toEqual(['mode ball', 'fighter tikhon']);
  // Six more clears make eight in all and free the next six in the order, up to colossus.
  for (let clear = 3; clear < 9; clear++) told('ernest');
  expect([save.unlocked.at(-1), isLocked(save, 'colossus2')]).toEqual(['colossus', true]);
  const early = structuredClone(save);
  expect(onArcadeClear(early, 'colossus').map(({ id }) => id)).toContain('colossus2');
  // The first clear frees liu and the second nothing, yet both scores are kept, the higher one
  // first.
  expect(onForceClear(save, 900, 'magda')).toEqual([{ kind: 'fighter', id: 'liu' }]);
  expect(onForceClear(save, 1200, 'magda')).toEqual([]);
  expect(save.records.force.map(({ score }) => score)).toEqual([1200, 900]);
  addRecord(save, 'ta', { id: 'magda', score: 900 });
  expect(addRecord(save, 'ta', { id: 'magda', score: 300 })).toBe(0); // The shortest time is the best.
});

test('the winner of a team battle goes on with a little more than he had', () => {
  const team = new Team(['a', 'b'], ['c', 'd']);
  expect(team.result(0, 10, 100)).toBe(-1);
  // The winner rises from 10 to 18, the losing side carries no health over, and its second and
  // last member steps up.
  expect([team.hp, team.cur(1), team.left(1)]).toEqual([[18, undefined], 'd', 1]);
  // Full health does not go above 100. The second win of side 1 leaves side 0 with nobody, so the
  // answer is the winning side instead of -1.
  expect([team.result(1, 100, 100), team.hp[1], team.result(1, 50, 100)]).toEqual([-1, 100, 1]);
});

test('nine fights with a gatekeeper and two bosses', () => {
  const ladder = new Ladder('arcade', 'ernest', freshSave(), 5, ROSTER);
  expect(ladder.list).toHaveLength(9);
  expect(ladder.list.slice(-3).map(({ id }) => id)).toEqual(['strazh', 'colossus', 'colossus2']);
  expect(new Set(ladder.list.map(({ id }) => id)).size).toBe(9);
  ladder.stage = 4;
  // What record gives has to be enough to bring back the same opponents in the same order and the
  // same stage.
  const again = Ladder.restore(ladder.record(1), freshSave(), ROSTER);
  expect([again.current, again.list]).toEqual([ladder.current, ladder.list]);
});

test('who has just learned to walk and to strike mostly wins his first fight', () => {
  let won = 0;
  for (let seed = 1; seed <= 12; seed++) {
    const ladder = new Ladder('arcade', ROSTER[0]!.id, freshSave(), seed, ROSTER);
    const other = ROSTER.find(({ id }) => id === ladder.current.id)!;
    // bossDmg is taken out of the match options, because it has to be multiplied with the harm
    // that the opponent already has of his own.
    const { bossDmg, ...options } = ladder.matchOpts(freshSave());
    const fighters = [{}, { dmgMul: bossDmg * (other.dmgMul ?? 1) }];
    const match = new Match([ROSTER[0]!, other], { ...options, seed, skipIntro: true, fighters });
    const brain = new Brain(ladder.aiLevel, seed);
    const [one, two] = match.fs;
    // The frame limit keeps a fight that never ends from hanging the test.
    while (match.phase !== 'over' && match.frame < 60_000) {
      // The button changes every 45 frames and is down for the first three of them. In frame 91
      // that is K3: 91 / 45 rounds down to 2, and the remainder 1 is below 3. Otherwise he walks
      // up until the distance is 1 or less.
      const blow = [P1, P2, K3, K4][Math.floor(match.frame / 45) % 4]!;
      match.step([match.frame % 45 < 3 ? blow : one!.distOpp() > 1 ? F : 0, brain.think(match, two!)]);
      match.takeEvents();
    }
    if (match.matchWinner === 0) won++;
  }
  expect(won).toBeGreaterThan(8);
});
