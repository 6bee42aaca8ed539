/*
 * Checks that the country can be lived in from end to end, and that some fine points of fighting,
 * input and saving hold. Whole lives and mornings are played by the dweller and judged by diary,
 * deeds and marks; smaller cases set up a state by hand and push the simulation through a counted
 * number of steps. All of them share one world, built before the first test, while each starts its
 * own state from a fixed seed so that results repeat.
 */
import { beforeAll, expect, test } from 'vitest';
import { Lifetime } from '#lib/lifetime.ts';
import { savedRandom } from '#lib/random.ts';
import { farFrom } from '../core.ts';
import { Hands } from '../frame/hands.ts';
import { STRAWMEN } from '../land/places.ts';
import { body } from '../move/move.ts';
import type { World } from '../move/world.ts';
import { goalLine } from '../play/goals.ts';
import { Play, rest, type Will } from '../play/play.ts';
import { blocked } from '../play/save.ts';
import { start } from '../play/start.ts';
import { EXP } from '../tables/weapons.ts';
import type { UI } from '../ui.ts';
import { country, duel } from './duels.ts';
import { Dweller, live } from './dweller.ts';
import { keepingOf } from './leaving.ts';

let W: World;
beforeAll(() => {
  W = country();
});

test('two days end alike, whether the game was kept and loaded in between or not', () => {
  const one = live(W, 'elf', 2);
  // Checked before the deeds, because the diary says in words what went wrong.
  expect(one.diary).toEqual([]);
  expect(one.deeds).toMatchObject({
    hunted: expect.any(Number),
    skinned: expect.any(Number),
    sold: expect.any(Number),
    lost: 1,
    fitted: 1,
    slept: 2,
  });
  expect(live(W, 'elf', 2, true).end).toBe(one.end);
});

test.each(['elf', 'guard', 'villain'] as const)(
  'the %s learns to strike, wins his bowl back, is paid, and knows what comes next within five minutes',
  (team) => {
    const one = new Dweller(W, start(W, { side: team, hero: `${team}.m`, seed: 4 }));
    // The order in this list matters: morning runs first, and only then are marks and diary read.
    // The mark strawSides has one bit for each side struck, so all three make 1 + 2 + 4 = 7.
    expect([one.morning(), one.S.tale.marks, one.diary]).toEqual([
      6,
      expect.objectContaining({ strawSides: 7, bowl: 1 }),
      [],
    ]);
    // Somebody who reads, looks about and turns round takes twice as long.
    expect(one.paid).toEqual({ at: expect.any(Number), next: expect.stringMatching(/^Зайца в котёл.*\d\sм/) });
    // Twice 150 seconds are the five minutes promised in the test's name.
    expect(one.paid!.at).toBeLessThan(150);
  },
);

test('without hands and silver, and with a quarrel in town, one comes to a hand again', () => {
  const S = start(W, { side: 'elf', hero: 'elf.m', seed: 5 });
  S.player.bag = [];
  S.player.kit.cut = { lFore: 'healed', rFore: 'healed' };
  Object.assign(S.player.fight, { weapon: null, shield: false });
  S.law = { fault: 14, day: 1 };
  const one = new Dweller(W, S);
  // While the town refuses him a day is nothing but sleep, so the fitting may take several; the
  // loop ends with the first success.
  for (let day = 0; day < 5 && !one.deeds.fitted; day++) one.day();
  expect([one.diary, one.deeds.fitted]).toEqual([[], 1]);
});

test('whoever guards the side from which the blow comes beats whoever guards any', () => {
  // The two entries differ in reads alone, so weapon and other skill cannot decide the outcome.
  // They are added to the shared table because fighters name their experience by key.
  Object.assign(EXP, { sure: { ...EXP.soldier, reads: 1 }, any: { ...EXP.soldier, reads: 0 } });
  const fights = [1, 2, 3, 4, 5, 6, 7, 8];
  const won = fights.reduce(
    (sum, seed) => sum + duel({ weapon: 'sword', exp: 'sure' }, { weapon: 'sword', exp: 'any' }, seed),
    0,
  );
  // Eight fights sum to between −8 and 8. Six wins and two losses make 4, which is not enough;
  // seven wins and one loss make 6.
  expect(won).toBeGreaterThan(4);
});

test.each([30, 60, 144])('a blow goes where the hand led it, however long it is held, at %i steps a second', (rate) => {
  const play = new Play(start(W, { side: 'guard', hero: 'guard.m', seed: 2 }), W);
  const { fight } = play.S.player;
  // The hand moves for about a tenth of a second, in shares of about the same total: 3 steps of
  // −0.2 at 30 a second, 6 of −0.1 at 60. The rest of the 1.5 seconds it lies still with the
  // button held, and the side must not be forgotten.
  const led = rate / 10;
  for (let at = 0; at < 1.5 * rate; at++)
    play.step(1 / rate, { ...rest(), strike: true, hand: at < led ? [-0.6 / led, 0] : [0, 0] });
  expect([fight.act?.kind, fight.act?.dir, fight.act?.isThrust]).toEqual(['wind', 4, false]);
});

test('whoever stands where the lesson sends him hits the straw man, and quick strokes follow one another', () => {
  const play = new Play(start(W, { side: 'guard', hero: 'guard.m', seed: 2 }), W);
  const { S } = play;
  const [straw] = STRAWMEN.filter(({ at }) => farFrom(S.player.mv.pos, at) < 40);
  // Puts him five away from the straw man, so the walk below is short.
  S.player.mv = body(W, straw!.at[0], straw!.at[1] + 5, 0);
  const goOn = (will: Partial<Will>, steps = 1) => {
    for (let at = 0; at < steps; at++) play.step(1 / 60, { ...rest(), ...will });
  };
  const isSentToStrike = () => goalLine(play)!.startsWith('Ударить');
  goOn({}, 2);
  // Walks until the goal line tells him to strike, for 10 seconds at most; he then stands where
  // the lesson, not the test, thinks he is near enough.
  for (let at = 0; at < 600 && !isSentToStrike(); at++) goOn({ fwd: 1 });
  expect(isSentToStrike()).toBe(true);
  // Each stroke is shorter than the blow before it, and the hand goes back at once.
  for (const [right, up] of [
    [1, 0],
    [-1, 0],
  ] as const) {
    goOn({ strike: true, hand: [right, up] });
    goOn({ hand: [-right, -up] });
    // Each stroke gets 22 steps in all, a little over a third of a second.
    goOn({}, 20);
  }
  goOn({}, 60);
  // Two different sides set two bits, 1 + 2. A stroke swallowed by the one before it would leave a
  // bit out.
  expect(S.tale.marks.strawSides).toBe(3);
});

test('a whole stroke between two pictures is led where the hand went while the button was down', () => {
  const wills: Will[] = [];
  let press = (_code: string): unknown => undefined;
  let [isDown, moved] = [false, 0];
  const input = {
    keys: { strike: ['Mouse0'] },
    onPress: (hear: typeof press) => (press = hear),
    isDown: (action: string) => action === 'strike' && isDown,
    // Reading order matters: x takes the moved distance first, and y then sets it back to 0, so a
    // movement is handed out once.
    takeMove: () => ({ x: moved, y: (moved = 0) }),
    isLocked: true,
    axis: () => 0,
    take: () => false,
    wants: () => false,
  };
  const life = new Lifetime();
  const hands = new Hands({
    input,
    stage: { life },
    panels: { isOpen: false },
    screen: 'play',
    settings: { values: { mouse: 5, invert: false } },
    turn: () => {},
    play: {
      S: start(W, { side: 'guard', hero: 'guard.m', seed: 2 }),
      step: (_: number, will: Will) => wills.push({ ...will }),
    },
  } as unknown as UI);
  // Movement comes in three parts: 300 before the press, −200 while the button is down, 400 after
  // it. All of this happens before a single step is asked for.
  moved = 300;
  press('Mouse0');
  isDown = true;
  moved = -200;
  isDown = false;
  window.dispatchEvent(new PointerEvent('pointerup'));
  moved = 400;
  hands.step(0.5);
  life.end();
  // The parts must come out as separate wills in their order, with strike only on the middle one,
  // and the time left over is filled with three idle ones. Summed into one, the hand would seem to
  // go right.
  expect(wills.map(({ strike, hand }) => [strike, Math.sign(hand[0])])).toEqual([
    [false, 1],
    [true, -1],
    [false, 1],
    ...Array.from({ length: 3 }, () => [false, 0]),
  ]);
});

test('whoever loses his first fight is found, and goes back to the pot', () => {
  const play = new Play(start(W, { side: 'guard', hero: 'guard.m', seed: 2 }), W);
  const { S } = play;
  S.tale.marks.intro = 4;
  play.step(1 / 30, rest());
  expect(S.people.some(({ role }) => role === 'first')).toBe(true);
  S.player.fight.life = -5;
  for (let turn = 0; turn < 2; turn++) {
    play.events.push({ kind: 'toast', text: '' });
    play.step(1 / 30, rest());
  }
  // The mark falls from 4 back to 2, the stage at which the cook hands out the bowl, and the man
  // who beat him is gone.
  expect([S.tale.marks.intro, S.people.some(({ role }) => role === 'first')]).toEqual([2, false]);
  expect(play.events.find(({ kind }) => kind === 'rescued')).toMatchObject({ isFirst: true, paid: 5, hours: 1 });
});

test('whoever was bandaged and left lying gets up by himself', () => {
  const play = new Play(start(W, { side: 'villain', hero: 'villain.m', seed: 2 }), W);
  const { fight, mv } = play.S.player;
  mv.pos = [1130, W.terrain.heightAt(1130, 1090), 1090];
  Object.assign(fight, { life: -8, down: 'ko', ko: 12, stable: true });
  // Runs 13 seconds, just over the 12 he is to lie there.
  for (let at = 0; at < 13 * 30; at++) play.step(1 / 30, rest());
  expect([fight.down, fight.life >= 30]).toEqual([null, true]);
});

/**
 * A class of its own, so that the catch below can tell leaving from a real error and pass the
 * latter on.
 */
class Left extends Error {}

/** Plays in a window that he closes again and again, in whatever he is just doing. */
class Restless extends Dweller {
  /**
   * Field values are set after the parent's constructor has run, so the play that keepingOf reads
   * is already there.
   */
  readonly keeping = keepingOf(this);
  /** When he was last free to go. */
  calm = 0;
  stays = 2;

  /**
   * The step is finished and the keeping told of it before he may leave. Since walking, fencing
   * and waiting all pass through here, the throw can break off any of them midway.
   */
  override act(will: Partial<Will>): void {
    super.act(will);
    this.keeping.step(1 / 30);
    if (!blocked(this.S)) this.calm = this.S.time;
    this.stays -= 1 / 30;
    if (this.stays < 0) throw new Left();
  }
}

test('whoever leaves at chance moments goes on where he was: he loses no more than his fight, and gets his breakfast', () => {
  const chance = savedRandom(11);
  const one = new Restless(W, start(W, { side: 'guard', hero: 'guard.m', seed: 4 }));
  const lost: number[] = [];
  // Three ways to stop: the morning is done, he left 60 times, or the clock nears the 1500 seconds
  // after which morning no longer hunts.
  while ((one.S.tale.marks.intro ?? 0) < 6 && lost.length < 60 && one.S.time < 1490)
    try {
      one.morning();
    } catch (error) {
      if (!(error instanceof Left)) throw error;
      // Taken before goOn replaces the play, to compare with what comes after.
      const { calm, S } = one;
      one.keeping.bookmark.keep();
      one.keeping.bookmark.goOn();
      // Game time lost, counted from when he was last free to go: free at 100 and resumed at 88
      // makes 12.
      lost.push(calm - one.S.time);
      one.calm = one.S.time;
      // Whoever fights begins his fight anew; a hare wants to be left alone for a while, and the way home is long.
      one.stays = ({ 3: 50, 4: 10 }[one.S.tale.marks.intro!] ?? 1.2) * (1 + chance());
      expect(S).not.toBe(one.S);
    }
  expect(one.S.tale.marks.intro).toBe(6);
  expect(lost.length).toBeGreaterThan(4);
  expect(Math.max(...lost)).toBeLessThan(60);
});

test('a straw man in the way is walked round, and never walked into', () => {
  const play = new Play(start(W, { side: 'guard', hero: 'guard.m', seed: 2 }), W);
  const { player } = play.S;
  const straw = STRAWMEN.find(({ at }) => at[0] === 1191)!.at;
  // He starts about 0.65 from the middle of the straw man, just outside the 0.6 that must hold
  // after each step.
  player.mv = body(W, straw[0] - 0.41, straw[1] - 0.51, 2.79);
  for (let at = 0; at < 1.5; at += 1 / 60) {
    play.step(1 / 60, { ...rest(2.79, 0), fwd: 1, side: -0.3 });
    expect(farFrom(player.mv.pos, straw)).toBeGreaterThan(0.6);
  }
  // Keeping clear is not enough, as he could do that by standing still; he has to come out beyond
  // it.
  expect(player.mv.pos[2]).toBeGreaterThan(straw[1] + 1);
});
