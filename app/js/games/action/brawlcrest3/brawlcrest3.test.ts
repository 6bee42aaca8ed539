/*
 * Plays the game through the test driver: `openGame` starts the interface in a small window, `run`
 * lets time pass, and keys go in as a player would press them. Where playing by hand would take
 * too long, tests go straight to a screen, finish a fight by a call or feed input bits themselves.
 * The save in `localStorage` is shared by all of them, which is why tests that depend on it or
 * change it remove it.
 */
import { expect, onTestFinished, test } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { cmdText, inputText } from './front/commands.ts';
import type { FightScreen } from './front/fight.ts';
import { halvesText, labels } from './front/key-text.ts';
import { LESSONS, longString } from './front/lessons.ts';
import type { Select } from './front/screens/select.ts';
import { UI } from './front/ui.ts';
import { ROSTER } from './roster/roster.ts';
import { B, D, F, K3, K4, P1, P2, U } from './rules/core.ts';
import type { Match } from './rules/match.ts';
import { DEFAULT_KEYS, freshSave, loadSave, SAVE_KEY } from './rules/save.ts';
import { cameraFor } from './view/shot.ts';

const small = { width: 240, height: 180 };

test('from the title into a fight by Enter alone, stopped, read about, left and remembered', () => {
  // A run left over in the save could change what Enter alone leads to.
  localStorage.removeItem(SAVE_KEY);
  const { game, run, press, end } = openGame(UI, small);
  run(0.3);
  // The limit of 60 turns a game that gets stuck into a failed expectation instead of an endless
  // loop.
  for (let times = 0; times < 60 && game.mode !== 'play'; times++) {
    press('Enter');
    run(0.25);
  }
  expect([game.mode, game.name]).toEqual(['play', 'fight']);
  const fight = game.screen as FightScreen;
  press('F1');
  expect([fight.paused, game.mode]).toEqual([true, 'fight']);
  // The first Escape only closes what F1 opened and the fight goes on. The second opens the list
  // whose sixth line leaves the fight.
  press('Escape');
  expect(fight.paused).toBe(false);
  press('Escape');
  for (let times = 0; times < 5; times++) press('ArrowDown');
  press('Enter');
  expect(game.name).toBe('menu');
  const kept = loadSave();
  // Leaving keeps the run at its first stage, and the fighter counts as played once.
  expect([kept.plays, kept.run?.id, kept.run?.stage]).toEqual([{ zinaida: 1 }, 'zinaida', 0]);
  press('Enter'); // What is lit first goes on with it.
  expect(game.name).toBe('vs');
  end();
});

test('what a table counts is neither begun anew nor left for nothing, and a fight of two asks before it is lost', () => {
  const { game, run, press, end } = openGame(UI, small);
  run(0.1);
  const [def, other] = [ROSTER[0]!, ROSTER[1]!];
  const begin = (kind: string) => {
    // With a run still in the save, `start` would ask first, as it does further down, and no
    // selection screen would come.
    game.save.run = null;
    game.flow.start(kind);
    const select = game.screen as Select;
    select.choose(0, 0);
    // A choice takes effect only after some steps. The screen that follows is then skipped by
    // calling its `onDone`, which leads into the fight.
    for (let step = 0; step < 41; step++) select.step();
    (game.screen as unknown as { args: { onDone(): void } }).args.onDone();
    return game.screen as FightScreen;
  };
  const timed = begin('ta');
  // Beginning again does not give the time back: the 300 frames already used go onto the run, and
  // leaving after 40 more makes 340.
  timed.args.restart!(300);
  expect(game.save.run).toMatchObject({ kind: 'ta', stage: 0, frames: 300 });
  (game.screen as FightScreen).finish({ quit: true, frames: 40 });
  expect([game.name, game.save.run]).toMatchObject(['menu', { frames: 340 }]);
  const last = begin('survival');
  // Survival offers no restart, and `keep` writes the health that is left, so leaving does not
  // heal him either.
  expect(last.args.restart).toBeUndefined();
  last.match.fs[0]!.hp = 31;
  last.keep();
  expect(game.save.run).toMatchObject({ kind: 'survival', hp: 31 });
  last.finish({ winner: 0, hp: [31, 0] });
  expect(game.save.run).toMatchObject({ wins: 1, stage: 1 });
  // A survival run is still open, so this asks before giving it up. The run must outlive the
  // answer "No".
  game.flow.start('arcade');
  press('Enter'); // "No" is lit.
  expect(game.save.run).toMatchObject({ wins: 1 });
  const sides = [def, other].map((one) => ({ def: one, costume: 0, human: true })) as [never, never];
  game.go('fight', { mode: 'vs', stage: 'post', skipIntro: true, p: sides, onEnd: () => game.go('title') });
  const fight = game.screen as FightScreen;
  // Until `fought` is set there is nothing to lose; from then on the window may not simply be
  // closed.
  while (!fight.fought) run(0.1);
  expect(game.mayClose()).toBe(false);
  press('Escape');
  expect([game.screen, fight.paused]).toEqual([fight, false]);
  // Asks as well. "No" is lit first here too, so one step down and Enter agree, and only then does
  // the callback end the fight.
  game.leave(() => fight.finish());
  press('ArrowDown');
  press('Enter');
  expect([game.name, game.mayClose()]).toEqual(['title', true]);
  end();
});

test('two at one keyboard: each walks and strikes with his own half', () => {
  const { game, run, root } = openGame(UI, small);
  run(0.1);
  const [one, other] = [ROSTER[0]!, ROSTER[1]!].map((def) => ({ def, costume: 0, human: true })) as [never, never];
  game.go('fight', { stage: 'post', skipIntro: true, p: [one, other], onEnd() {} });
  const fight = game.screen as FightScreen;
  const { match } = fight;
  while (match.phase !== 'fight') run(0.1);
  // Sends down and up separately, because both players have to hold their keys at the same time.
  const key = (type: string, code: string) =>
    root.querySelector('[tabindex]')!.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true, cancelable: true }));
  const before = match.fs.map(({ pos }) => pos.x);
  for (const code of ['KeyD', 'ArrowLeft']) key('keydown', code);
  run(0.3);
  for (const code of ['KeyD', 'ArrowLeft']) key('keyup', code);
  // They stand face to face, so each walks towards the other: the first to larger x, the second to
  // smaller.
  expect(match.fs[0]!.pos.x).toBeGreaterThan(before[0]!);
  expect(match.fs[1]!.pos.x).toBeLessThan(before[1]!);
  run(0.1);
  for (const code of ['KeyU', 'Numpad5']) key('keydown', code);
  run(0.1);
  // U is the first button of the left half, and 5 on the number pad the second button of the right
  // one.
  expect(match.fs.map(({ lastAction }) => lastAction)).toEqual(['1', '2']);
});

test('nine victories lead to an ending, and to whoever has heard of it', () => {
  localStorage.removeItem(SAVE_KEY);
  const { game, run, press } = openGame(UI, small);
  run(0.3);
  game.scene?.destroy();
  game.scene = undefined; // All of this works on a machine that draws flat, too.
  game.flow.start('arcade');
  const seen: string[] = [];
  for (let step = 0; step < 400 && game.name !== 'menu'; step++) {
    // Notes a screen only when it changes. The nine fights can be counted because another screen
    // comes between one and the next.
    if (seen.at(-1) !== game.name) seen.push(game.name);
    // Each fight is won by a call at once; every other screen is passed with Enter.
    if (game.name === 'fight') (game.screen as FightScreen).finish({ winner: 0 });
    else press('Enter');
    run(0.2);
  }
  expect(seen.filter((name) => name === 'fight')).toHaveLength(9);
  expect(seen.slice(-2)).toEqual(['ending', 'message']);
  const { unlocked, theater, force, endings, run: left } = game.save;
  // A finished ladder leaves no run to go on with.
  expect(left).toBeNull();
  expect([unlocked, theater, force, endings]).toEqual([['sabina'], true, true, { zinaida: true }]);
  localStorage.removeItem(SAVE_KEY);
});

test('what is let go over another window is let go, and a key can be pressed again', () => {
  const { game, host, run, root } = openGame(UI, small);
  run(0.1);
  const key = (type: string, code: string) =>
    root.querySelector('[tabindex]')!.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true, cancelable: true }));
  key('keydown', 'KeyD');
  key('keydown', 'KeyU');
  expect(game.bitsFor(0, false)).toBe(F | P1);
  host.isActive = false;
  // The key comes up while the window is not active. The next step must drop all that was held, U
  // included, though no event ever came for it.
  key('keyup', 'KeyD');
  run(0.1);
  expect(game.bitsFor(0, false)).toBe(0);
  host.isActive = true;
  run(0.1);
  key('keydown', 'KeyD');
  expect(game.bitsFor(0, false)).toBe(F);
  key('keydown', 'KeyA');
  expect(game.bitsFor(0, false)).toBe(0); // Both at once lead nowhere.
  key('keydown', 'KeyZ');
  // Z gives `K3` only when the second argument is true; A and D are still held and cancel each
  // other out.
  expect([game.bitsFor(0, false), game.bitsFor(0, true)]).toEqual([0, K3]);
});

test('each of two gamepads has its own fighter', () => {
  // As much of a gamepad as is needed here: a stick pushed fully to one side and no buttons.
  const pad = (x: number) => ({ connected: true, axes: [x, 0, 0, 0], buttons: [] }) as unknown as Gamepad;
  const { getGamepads } = navigator;
  // Set up before the property is replaced, so that the real function comes back even if an
  // expectation fails.
  onTestFinished(
    () => void Object.defineProperty(navigator, 'getGamepads', { value: getGamepads, configurable: true }),
  );
  Object.defineProperty(navigator, 'getGamepads', { value: () => [pad(1), pad(-1)], configurable: true });
  const { game, run } = openGame(UI, small);
  run(0.1);
  expect([game.bitsFor(0, false), game.bitsFor(1, false)]).toEqual([F, B]);
});

/** What a pupil would press, frame by frame; directions are his own. */
const homework: readonly ((match: Match, t: number) => number)[] = [
  (_, t) => (t % 20 === 0 ? P1 : t % 20 < 8 ? F : 0),
  () => B,
  () => D | B,
  (_, t) => (t % 60 < 10 ? F : t % 60 === 20 ? D | K4 : 0),
  (_, t) => (t % 90 < 24 ? F : t % 90 === 30 ? P1 | K3 : 0),
  (_, t) => (t % 50 < 2 ? U : 0),
  ({ fs }, t) => {
    // Digits 1 to 4 of the combination become the four button bits.
    const steps = longString(fs[0]!)
      .split(',')
      .map((step) => [P1, P2, K3, K4][Number(step) - 1]!);
    // In the first 110 frames he walks for 12, then presses for two frames each at 24, 36 and 48,
    // which are steps 0, 1 and 2. A shorter combination leaves the later places empty.
    return t % 110 < 12
      ? F
      : t % 110 > 20 && t % 110 < 60 && t % 12 < 2
        ? (steps[Math.floor((t % 110) / 12) - 2] ?? 0)
        : 0;
  },
  ({ fs }, t) => {
    const { move, mf } = fs[1]!;
    // The other's move has used up its `st` and `act` frames and is only recovering: the moment to
    // strike back. Before that he holds back, and with no move coming he walks up to within 1.3.
    const isLate = move && mf >= move.st + move.act;
    return isLate ? (t % 3 ? 0 : P1) : move ? B : fs[0]!.distOpp() > 1.3 ? F : 0;
  },
  (_, t) => (t % 100 < 14 ? F : t % 100 === 20 ? D | F | P2 : 0),
  ({ fs }, t) => (fs[1]!.state === 'air' ? (t % 4 === 0 ? P1 : 0) : t % 140 < 14 ? F : t % 140 === 20 ? D | F | P2 : 0),
];

test('the ten lessons can be passed by doing what they say', () => {
  localStorage.removeItem(SAVE_KEY);
  const { game, run } = openGame(UI, small);
  run(0.1);
  game.scene?.destroy();
  game.scene = undefined;
  const [one, other] = [ROSTER[2]!, ROSTER[4]!].map((def) => ({ def, costume: 0, human: true })) as [never, never];
  // No clock and 99 rounds, so that nothing ends the fight before the lessons do; the seed is
  // fixed so that the opponent acts alike in each run.
  game.go('fight', {
    mode: 'practice',
    stage: 'training',
    time: 0,
    rounds: 99,
    skipIntro: true,
    drill: true,
    seed: 4,
    p: [one, { ...(other as object), human: false, level: 2 }],
    onEnd() {},
  });
  const { match, practice } = game.screen as FightScreen;
  const passed: number[] = [];
  for (const [at, press] of homework.entries()) {
    let t = 0;
    // Replaces the keyboard. The homework speaks of forward and back, so `relInput` translates
    // that into left and right for the side he stands on.
    game.bitsFor = () => match.relInput(0, press(match, t)); // Of the screen, as keys are.
    // Up to 90 seconds of 60 steps for each lesson. The loop ends as soon as the lesson counter
    // moves on.
    while (practice!.lessonAt === at && t < 60 * 90) {
      game.screen.step();
      t++;
    }
    // Stops at the first lesson that fails, so the list in the message shows how far he came.
    if (practice!.lessonAt > at) passed.push(at + 1);
    else break;
  }
  expect(passed).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]);
  expect(game.save.lessons).toBe(10);
  localStorage.removeItem(SAVE_KEY);
});

test('the cursor wraps around, and a mirror match has two costumes', () => {
  const { game } = openGame(UI, small);
  const picked: unknown[] = [];
  game.go('select', { players: 2, onBack() {}, onDone: (...picks: unknown[]) => picked.push(picks) });
  const select = game.screen as Select;
  expect([select.cols, select.list.length]).toEqual([9, 20]);
  // Twenty fighters in nine columns make rows of nine, nine and two. Place 17 is the last of the
  // second row, and going down from it lands on the last fighter there is.
  select.cur[0] = 17;
  select.move(0, 0, 1);
  expect(select.cur[0]).toBe(19); // Below the ninth of the second row there is nobody.
  select.cur[0] = 0;
  // To the left of the first place lies the last one of the same row.
  select.move(0, -1, 0);
  expect(select.cur[0]).toBe(8);
  select.cur[0] = 19;
  select.choose(0, 0);
  expect(select.done[0]).toBe(false); // Nobody has met him yet.
  // Both ask for fighter 3 in costume 0. The second to choose gets costume 1, so that the two can
  // be told apart.
  select.cur[0] = select.cur[1] = 3;
  select.choose(0, 0);
  select.choose(1, 0);
  for (let step = 0; step < 41; step++) select.step();
  expect(picked).toEqual([
    [
      { def: ROSTER[3], costume: 0 },
      { def: ROSTER[3], costume: 1 },
    ],
  ]);
});

test('the ninth round is called "seven"', () => {
  const { game, run } = openGame(UI, small);
  run(0.1);
  const [one, other] = [ROSTER[0]!, ROSTER[1]!].map((def) => ({ def, costume: 0, human: true })) as [never, never];
  game.go('fight', { stage: 'post', skipIntro: true, p: [one, other], onEnd() {} });
  const fight = game.screen as FightScreen;
  fight.roundMsg({ n: 9, final: false });
  // The spoken line and the text on the screen differ on purpose: the text keeps the right number.
  expect(fight.pendingRound).toMatchObject({ line: 'Round seven', text: 'РАУНД 9' });
});

test('commands and inputs as one reads them', () => {
  const def = { stances: { wait: { name: 'До востребования' } } };
  // A stance is shown by its name if the fighter has one of that id, otherwise by the id itself,
  // as with `moon`.
  const commands = {
    '': '',
    '~f,f+2': '→ →+2',
    'ws 1': 'вставая 1',
    'st:wait 4': 'До востребования: 4',
    'st:moon 1': 'moon: 1',
    'df+1,2': '↘+1 2',
  };
  for (const [command, text] of Object.entries(commands)) expect(cmdText(command, def)).toBe(text);
  // Bits are read as one arrow and the buttons after it; no input at all is a star.
  expect([0, D | F | P1 | P2, K3].map((bits) => inputText(bits))).toEqual(['☆', '↘+1+2', '3']);
  const keys = labels(DEFAULT_KEYS.p1);
  // With key labels the buttons are called by the player's own keys, so 1 and 2 turn into U and I.
  // Arrows stay as they are.
  expect([cmdText('df+1,2', def, keys), inputText(F | K3 | K4, keys)]).toEqual(['↘+U I', '→+J+K']);
});

test('whoever has other keys reads of those', () => {
  expect(halvesText(DEFAULT_KEYS)).toBe('Игрок 1 — W A S D + U I J K · Игрок 2 — стрелки + Num 4 5 1 2');
  // Two keys of the first player are changed, a button and a direction, and the rest stay.
  const p1 = { ...DEFAULT_KEYS.p1, b1: 'KeyT', down: 'ArrowDown' };
  expect(halvesText({ ...DEFAULT_KEYS, p1 })).toContain('W A ↓ D + T I J K');
  const { game } = openGame(UI, small);
  game.go('fight', { mode: 'practice', stage: 'training', p: [0, 1].map((at) => ({ def: ROSTER[at], costume: 0 })) });
  const [f] = (game.screen as FightScreen).match.fs;
  const told = LESSONS.map((lesson) => lesson.text(labels(p1), f!)).join(' ');
  expect(told).toMatch(/^T и I это руки/);
  // The old keys U and S must not stand alone anywhere in the lessons, which would show a text
  // with the keys written into it.
  expect(told).not.toMatch(/\b[US]\b/);
});

test('two who stand ten metres apart are filmed from 9.5 m', () => {
  const at = (x: number) => ({ pos: { x, y: 0, z: 0 } });
  // The camera is given no more of a match than two places and its own angle.
  const shot = (away: number) => cameraFor({ fs: [at(-away / 2), at(away / 2)], camA: 0 } as unknown as Match);
  // Near each other they are filmed from 3.5 away at a height of 1.2; at ten metres the camera is
  // further off and also higher.
  expect([shot(1).eye[2], shot(1).eye[1]]).toEqual([3.5, 1.2]);
  expect(shot(10).eye[2]).toBe(9.5);
  expect(shot(10).eye[1]).toBeCloseTo(1.56);
});

test('a save that cannot be read is a fresh one', () => {
  // Not valid JSON. It has to be there before the game opens, because the save is read then.
  localStorage.setItem(SAVE_KEY, '[oh');
  const { game } = openGame(UI, small);
  expect(game.save).toEqual(freshSave());
  localStorage.removeItem(SAVE_KEY);
});
