/*
 * Checks the game from small parts, such as packed pictures and pointers, up to a complete
 * playthrough. Many tests need a game that is well under way: until replays the known solution up
 * to a named step and hands over the game as it then stands. From there a test sets flags or
 * fields by hand, moves time on with update and looks at the result. No real time passes, so the
 * number and size of the updates decide what has happened.
 */
import { expect, test } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { Buf } from '../kit/paint/buffer.ts';
import { Game } from '../kit/stage/game.ts';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { clockway } from './clockway.ts';
import { Fuel } from './overlays/fuel.ts';
import { litOf, PaperReader } from './overlays/overlay.ts';
import { PAPERS } from './overlays/papers.ts';
import { C } from './palette.ts';
import { solved } from './solution.ts';
import { dress } from './story.ts';
import { HEADLINES } from './tables.ts';
import { packThumb, unpackThumb } from './thumbs.ts';
import { UI } from './ui.ts';
import { cursor, rows, wayOut } from './view/cursors.ts';
import { dims } from './view/rig.ts';

/**
 * Plays every step before the named one, but not that step itself. The name must match exactly:
 * for an unknown one findIndex gives -1, and slice would then play all steps but the last.
 */
const until = (name: string): Game => {
  const player = new Walkthrough(solved);
  player.play(
    solved.steps.slice(
      0,
      solved.steps.findIndex((step) => step.name === name),
    ),
  );
  return player.game;
};
/**
 * Skips and updates until nothing is going on. Two rounds are always made, even if the game does
 * not look busy at first, and 400 rounds are the limit, so a scene that never ends can't hang the
 * test.
 */
const settle = (game: Game): void => {
  for (let step = 0; step < 400 && (step < 2 || game.busy || game.isApproaching); step++) {
    game.skipScene();
    game.update(0.1);
  }
};

test('a picture of one colour is 52 characters, and what is broken is grey', () => {
  const frame = new Buf(640, 480, C.red[2]);
  const text = packThumb(frame);
  expect(text).toHaveLength(52);
  expect(new Set(unpackThumb(text).px)).toEqual(new Set([C.red[2]]));
  // Text that can't be unpacked gives an all-grey picture instead of throwing; text cut short, as
  // in the next check, leaves its last pixel at 0.
  expect(new Set(unpackThumb('не картинка').px)).toEqual(new Set([C.grey[1]]));
  expect(unpackThumb(text.slice(0, 8)).px.at(-1)).toBe(0);
});

test('a look of half the height keeps its head; ten lights no stroke of a digit', () => {
  expect([dims({}).headY, dims({ h: 75 }).headY, dims({ h: 75 }).ry]).toEqual([-129, -64.5, 14.5]);
  // An 8 lights all seven strokes and a 1 only two, while 10 serves as a blank place.
  expect([litOf(8), litOf(1), litOf(10)].map((lit) => lit.filter(Boolean).length)).toEqual([7, 2, 0]);
});

test('clothes follow the story', () => {
  const game = new Game(1, clockway);
  clockway.newGame(game);
  // dress is called before each reading, because the flags alone change no costume until it has
  // run.
  const worn = () => {
    dress(game);
    const { kettrin, vorn, beckel, vornel } = game.actors;
    return [kettrin!.costume, vorn!.costume, beckel!.v, vornel!.v];
  };
  expect(worn()).toEqual(['cwy_kettrin', 'cwy_vorn85', 'nohat', '']);
  Object.assign(game.flags, { chapter: 6, dressed: true, kidHasHat: true });
  expect(worn()).toEqual(['cwy_kettrin31', 'cwy_vorn31', 'nohat', 'apron']);
  game.flags.hatBack = true; // It is in Kettrin's pocket.
  expect(worn()[2]).toBe('nohat');
  game.flags.served = true;
  expect(worn()[2]).toBe('');
});

test('the first look at the newspapers reads none, then they go round', () => {
  const game = until('a date');
  // The walkthrough may already have moved this counter, so it is put back to the state before the
  // first look.
  game.flags.headI = 0;
  const read = () => {
    // The log is emptied so that only what this one look says is compared.
    game.bubbles.log = [];
    game.run(game.exec(game.room!.hot.find(({ id }) => id === 'stacks')!.look, 'x'));
    settle(game);
    return game.log.join();
  };
  expect(read()).not.toContain(HEADLINES[0]!.headline);
  expect(read()).toContain(HEADLINES[0]!.headline);
  // Look 0 reads nothing and look 1 reads headline 0, so look HEADLINES.length + 1 is the first to
  // come round to headline 0 again.
  game.flags.headI = HEADLINES.length + 1;
  expect(read()).toContain(HEADLINES[0]!.headline);
});

test('whoever saves while the kettle is looked after finds her back in time', () => {
  const player = new Walkthrough(solved);
  player.play(
    solved.steps.slice(
      0,
      solved.steps.findIndex(({ name }) => name === 'a date'),
    ),
  );
  player.do('say bye\nuse kettle');
  expect(player.game.actors.breldaOld!.room).toBe('kitchen86');
  const saved = player.game.saveState();
  // The state goes into a new Game, so whatever brings her back must be in the save itself and not
  // in a script still running in the old game.
  const later = new Game(saved.seed, clockway, player.game.art);
  clockway.newGame(later);
  later.loadState(saved);
  // 240 updates of 0.1 make 24 seconds, after which she is still in the kitchen; the 10 seconds
  // that follow must be enough to bring her home.
  for (let step = 0; step < 24 * 10; step++) later.update(0.1);
  expect(later.actors.breldaOld!.room).toBe('kitchen86');
  for (let step = 0; step < 100; step++) later.update(0.1);
  expect(later.actors.breldaOld!.room).toBe('brelda86');
});

test('a newspaper turns one page for two quick presses, and ends after its last one', () => {
  const told: unknown[] = [];
  // Two pages are enough: one turn leads to the last page, and the next press ends the reading.
  const reader = new PaperReader(PAPERS.v1.slice(0, 2));
  reader.g = until('a date');
  reader.ended = (result) => told.push(result);
  // The reader needs some time before it takes a press. The second of the two clicks below comes
  // with no update in between and is therefore ignored.
  reader.update(0.3);
  reader.click();
  reader.click();
  expect(reader.i).toBe(1);
  reader.update(0.3);
  reader.click();
  expect(told).toEqual([true]);
});

/** Before these steps somebody looks into every corner, and gives away what others are glad of. */
const errands: Readonly<Record<string, string>> = {
  'a tag': `
    use box\nuse box\nuse box\nuse coat\nuse clocks\nuse clocks\nspring > player
    talk gorvey\nsay coin\nsay bye`,
  'the recorder': `
    at labback\nuse spoon\nuse spoon\nuse spoon\nuse jar\nuse umbrella\nuse cube
    talk grell\nsay map\nsay bye
    at yard\nuse fir\nuse fir\nuse collar\nuse ice`,
  'a date': 'at brelda86\njar > kettle',
  'the alarm is set':
    'at lab\nuse screen\nuse screen\nat yard\ntalk bench\ntalk bench\ntalk bench\ntalk bench\ntalk bench\ntalk bench',
  'the young inventor': `
    at square\nplayer > court\near > court\nmoth > court\nribbon > brelda\ncoin > brelda\ncollar > woffle
    talk brelda\nsay help\nsay bye\nleaflet > sulko\ntalk kid\nsay card\nsay bye\nuse nails\nuse cards\nuse postcard`,
  'he helps': 'at jail\ncube > guard31\nleaflet > guard31\nat square\nbadge > vornel',
  'a voice that calls': 'at tobrin\npostcard > buzzer',
  'a bone':
    'at kitchen\nspoon > baldry\nleaflet > baldry\ntalk baldry\nsay bowl\nsay bye\nat square\nleaflet > brelda\nat jail\nlemonade > vorn',
  'the summons': 'at kitchen\nuse recipe\nat square\nrecipe > court',
  'an empty cell': 'use chalk',
  home: 'cone > ground\nchalk > poster\ntalk vornel\nsay tie\nsay bye',
  'a promise': 'letter > vorn\ntie > vorn\nat yard\nuse mailbox\nuse mailbox',
  tea: 'ear > bust\nnail > photos\numbrella > breldaOld',
};
test('whoever looks into every corner has pockets enough, and is thanked fifty-five years later', () => {
  const player = new Walkthrough(solved);
  const [had, most] = [new Set<string>(), { carried: 0 }];
  for (const step of solved.steps) {
    // The errands come before the step they are named after. A step without any gives undefined
    // and is passed over, while the empty string still splits into one empty deed, so do and the
    // count below run at least once before each step.
    for (const deeds of [errands[step.name], '']) {
      for (const deed of deeds?.split('\n') ?? []) {
        player.do(deed);
        // Pockets are looked at after every single deed, because an item may be picked up and
        // given away within the same errand.
        for (const item of player.game.inv) had.add(item);
        most.carried = Math.max(most.carried, player.game.inv.length);
      }
    }
    player.play([step]);
    for (const item of player.game.inv) had.add(item);
    most.carried = Math.max(most.carried, player.game.inv.length);
  }
  const { flags, ended } = player.game;
  expect([player.missed, ended]).toEqual([[], true]);
  // Every item of the case must have been carried at some time, so a new item needs a step or an
  // errand that picks it up.
  expect(Object.keys(clockway.ITEMS).filter((item) => !had.has(item))).toEqual([]);
  expect(most.carried).toBeLessThanOrEqual(24);
  expect([
    flags.planted,
    flags.promised,
    flags.gave_umbrella,
    flags.gave_letter,
    flags.greeting,
    flags.judgeHeard,
  ]).toEqual(Array(6).fill(true));
});

test('fuel is clean only for the patient', () => {
  const cook = (isPatient: boolean) => {
    const game = until('fuel, a drill and a rocket');
    const fuel = new Fuel(game.rng);
    let result: { clean: boolean } | undefined;
    Object.assign(fuel, { g: game, ended: (made: typeof result) => (result = made) });
    // The impatient cook presses a key and then leaves the fuel alone for 200 updates of 0.05, ten
    // seconds, before autoplay takes over.
    if (!isPatient) {
      fuel.key('1');
      for (let step = 0; step < 200; step++) fuel.update(0.05);
    }
    // At most 120 seconds of play. If the fuel is never finished, cook returns undefined, which
    // fails the test for either cook.
    for (let step = 0; step < 6000 && !result; step++) {
      fuel.autoplay();
      fuel.update(0.02);
    }
    return result?.clean;
  };
  expect([cook(true), cook(false)]).toEqual([true, false]);
});

test('the front end: menus, options, a saved game, and a broken one', () => {
  localStorage.clear();
  const { game: ui } = openGame(UI);
  // An exclamation mark stands for an entry that is switched off, as load is while nothing has
  // been saved.
  const titles = () => ui.titleItems().map(({ id, on }) => `${id}${on ? '' : '!'}`);
  expect(titles()).toEqual(['new', 'load!', 'options', 'exit']);
  ui.g = until('a tag');
  ui.screen = 'game';
  expect(ui.saveSlot('auto')).toBe(true);
  ui.adjust('music', 1);
  // With the press before it this makes ten, and the value must stop at 10 / 10 however high it
  // began.
  for (let step = 0; step < 9; step++) ui.adjust('music', 1);
  ui.adjust('flash', 1);
  expect(ui.optionRows().map(({ val }) => val)).toEqual(['обычно', '10 / 10', '7 / 10', 'да', 'да', 'мягкие', '']);
  expect(ui.g.softFlash).toBe(true);
  expect(titles()[0]).toBe('continue');
  expect([ui.loadSlot('auto'), ui.g.roomId, ui.g.flags.alarmGot]).toEqual([true, 'lab', true]);
  const slots = JSON.parse(localStorage.getItem(clockway.SAVE_KEY)!);
  // A room the game does not know makes the save unusable: continue goes from the menu, loading
  // returns false, and the running game stays in the lab.
  slots.auto.state.room = 'nowhere';
  localStorage.setItem(clockway.SAVE_KEY, JSON.stringify(slots));
  expect([titles(), ui.loadSlot('auto'), ui.g.roomId]).toEqual([['new', 'load', 'options', 'exit'], false, 'lab']);
  expect([ui.saveSlot('auto'), titles()[0]]).toEqual([true, 'continue']);
  expect(localStorage.getItem(clockway.SAVE_KEY)).toContain('nowhere'); // Set aside for a release that knows it.
});

test('over a way out the pointer shows where it leads, and over all else what one would do', () => {
  const game = new Game(1, clockway);
  clockway.newGame(game);
  game.setRoom('lab', { x: 300, y: 400 });
  const over = (id: string) => {
    const h = game.room!.hot!.find((one) => one.id === id)!;
    // Sets by hand what moving the mouse over a spot would set, with nothing held and no talk
    // open.
    Object.assign(game, { hover: { kind: 'hot', id, h }, verb: 'walk', held: null, dialog: null });
    return wayOut(game);
  };
  expect([over('front'), over('back')]).toEqual([cursor('w', true), cursor('n', true)]);
  // Under another verb than walk the same spot gets no exit pointer.
  game.verb = 'look';
  expect(wayOut(game)).toBeUndefined();
  expect([rows('s').length, rows('s').at(-1)!.trim(), rows('n')[0]!.trim()]).toEqual([13, '#', '#']);
  expect([cursor('arrow', false).hx, cursor('n', false).hx]).toEqual([0, 5]);
});
