/*
 * Plays the case through its solution up to a named step, then checks single rules from there; the
 * bank, the letters, the music and some pictures are also tested by themselves. The playTo helper
 * builds a fresh Walkthrough, leaves it in the shared player and returns its game, and tests go on
 * with player.do or set flags by hand. The first group plays once and passes the same game from
 * test to test, so the order of its tests matters. Later groups call playTo again wherever they
 * need a game.
 */
import { describe, expect, test } from 'vitest';
import { readSong } from '#lib/music/notation.ts';
import { Art } from '../kit/art.ts';
import { Buf } from '../kit/paint/buffer.ts';
import { C } from '../kit/paint/palette.ts';
import { bandSong, songSeq, voices } from '../kit/sound/score.ts';
import type { Game } from '../kit/stage/game.ts';
import { pick } from '../kit/stage/pointer.ts';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { Bank } from './bank/bank.ts';
import { ACT, type Board, cook, START, solve, VALID } from './bank/board.ts';
import { afterPaint } from './car.ts';
import { glasswake } from './glasswake.ts';
import { BOX } from './goggles.ts';
import { Text15 } from './letters/text15.ts';
import { solved } from './solution.ts';
import { THEMES } from './theme.ts';
import { netGrid } from './view/net.ts';
import { carSprite } from './view/props.ts';
import { net, setWorld, toggle } from './world.ts';

const art = new Art(glasswake);
const { steps } = solved;
let player: Walkthrough;
/** The story up to this step, without it. */
const playTo = (name: string): Game => {
  player = new Walkthrough({ ...solved, art });
  player.reloads = false;
  // The name has to match a step exactly: with no match findIndex gives -1, and slice(0, -1) would
  // play all but the last step.
  player.play(
    steps.slice(
      0,
      steps.findIndex((step) => step.name === name),
    ),
  );
  return player.game;
};
/**
 * Time runs in small updates of 0.05, twenty to the second, so 13 seconds are 260 updates and
 * timed scripts get their turns in between.
 */
const pass = (game: Game, seconds: number) => {
  for (let step = 0; step < seconds * 20; step++) game.update(0.05);
};

describe('two worlds', () => {
  // This runs while the tests are being collected, before any test body. The player it leaves
  // behind is the one that the tests of this group go on using.
  const game = playTo('four messages');
  test.each([
    ['nothing of either world: all stays in its order', ['plimb', 'jam', 'hanky'], [], ['plimb', 'jam', 'hanky'], []],
    ['what is real waits outside', ['gun', 'plimb', 'glove'], [], ['plimb'], ['gun', 'glove']],
    ['what is of the net comes back last', ['gun', 'plimb'], ['slime'], ['plimb', 'slime'], ['gun']],
    ['nothing is there twice', ['plimb', 'slime'], ['slime'], ['plimb', 'slime'], []],
  ])('%s', (_, inv, vstash, there, rstash) => {
    // Every row works on the same game, so both bags and the world are set anew. Something is held
    // on purpose, to show that the change of world empties the hand.
    Object.assign(game, { inv: [...inv], held: inv[0], flags: { ...game.flags, vr: false, vstash, rstash: [] } });
    setWorld(game, true);
    expect([game.inv, game.flags.rstash, game.flags.vstash, game.flags.vr, game.held]).toEqual([
      there,
      rstash,
      [],
      true,
      null,
    ]);
    // The way back is checked too: the slime stays in the net, and a thing owned twice comes home
    // once. Sorting leaves the order open, since only the contents count here.
    setWorld(game, false);
    expect([...game.inv].sort()).toEqual([...new Set(inv)].filter((id) => id !== 'slime').sort());
  });

  test('the button is where one sees it, wherever the street has gone, and leads to the same spot', () => {
    player.do('at street');
    player.game.place('drovik', 'street', 420, 178);
    player.game.centerCam(true);
    // With the camera at 0, places in the room and on the screen would be the same, and the pick
    // below would prove nothing about a button that is fixed to the screen.
    expect(player.game.camX).toBeGreaterThan(200);
    expect(pick(player.game, BOX.x + 5, BOX.y + 5)?.id).toBe('hud');
    player.do('use hud');
    const { roomId, hero, flags } = player.game;
    expect([roomId, Math.round(hero.x), Math.round(hero.y), flags.vr]).toEqual(['street2', 420, 178, true]);
  });

  test('where the other street has a car, one stands beside it', () => {
    // The test before left the goggles on, so this first use takes them off and the later one puts
    // them on again at x 600.
    player.do('use hud');
    player.game.place('drovik', 'street', 600, 178);
    player.do('use hud');
    const { y } = player.game.hero;
    // The band from 163 to 187 belongs to the car. The hero went in at 178, so he must have been
    // moved out of it.
    expect(y > 187 || y < 163).toBe(true);
  });

  test('on a roof nobody takes them off', () => {
    const { game: up } = player;
    // The goggles are still on from the test before. The toggle must leave room, things and flag
    // as they were.
    up.setRoom('roof2', { x: 120, y: 172 });
    const before = [...up.inv];
    up.run(toggle(up));
    player.settle();
    expect([up.roomId, up.inv, up.flags.vr]).toEqual(['roof2', before, true]);
  });

  test('it speaks from a screen, and comes in person where there is none', () => {
    const { game: there } = player;
    there.setRoom('office', { x: 100, y: 160 });
    net(there, 'Пинг.');
    // In the office the line is spoken without bringing the actor in. In street2, below, he is
    // placed at 160 from the left edge of the view, wherever the camera stands, and infected gives
    // him his sick look.
    expect(there.actor('internet').room).toBe('nowhere');
    there.setRoom('street2', { x: 400, y: 160 });
    Object.assign(there.flags, { infected: true });
    net(there, 'Пинг.');
    const { x, visible, v } = there.actor('internet');
    expect([Math.round(x - there.camX), visible, v]).toEqual([160, true, 'sick']);
  });
});

describe('the rooms', () => {
  test('small, the door is a wall; only who weighs nothing jumps', () => {
    const game = playTo('a coin');
    // The exit is tried and must fail, so the room is still street2 afterwards. The sword is tried
    // next and must not lead away either.
    player.do('at street\nat street2\nexit officeDoor');
    expect(game.roomId).toBe('street2');
    player.do('use sword');
    expect(game.roomId).toBe('street2');
  });

  test('one slime for each customer, and a new one after a restore', () => {
    playTo('a slime');
    player.do('at vottle2\nuse blup\nuse blup');
    expect(player.game.log.at(-1)).toContain('уже сидит');
    // After a reload the customer can be served again, though the same command was refused just
    // before.
    player.do('reload\nuse blup');
    expect(player.game.actor('slime').room).toBe('vottle2');
  });

  test('binoculars are only taken behind his back', () => {
    const game = playTo('nobody there');
    player.do('at vottle\nuse binocs');
    expect(game.flags.binocTaken).toBeFalsy();
    // This opens the chance but does not use it. After 13 seconds it has passed, and the
    // binoculars are refused again; below, the same talk followed at once by the taking works.
    player.do('talk vottle\nsay behind');
    pass(game, 13); // He has found out.
    player.do('use binocs');
    expect(game.flags.binocTaken).toBeFalsy();
    player.do('talk vottle\nsay behind\nuse binocs');
    expect(game.flags.binocTaken).toBe(true);
  });

  test('the cold is handed over once', () => {
    const game = playTo('a cannon');
    // Counts over the whole log, so a second telling at any later time would raise the number.
    const sneezes = () => game.log.filter((line) => line.includes('ПРОЦЕНТОВ')).length;
    expect([sneezes(), game.has('hanky')]).toEqual([1, true]);
    player.do('at street\nat vottle');
    expect(sneezes()).toBe(1);
  });

  test('a window catches the handkerchief, and it comes back', () => {
    const game = playTo('one button');
    player.do('at street2\nuse car\nsay site\ncannon > internet');
    // The shot is spent and the handkerchief is back in the bag, yet infected was never set, which
    // is why undefined is expected and not false.
    expect([game.flags.infected, game.flags.loaded, game.has('hanky')]).toEqual([undefined, false, true]);
  });
});

describe('paint', () => {
  test.each([
    ['скф', true, 'СКФ'],
    ['жоз', true, 'буквы'],
    ['жшз', false, 'высохло'],
  ])('%s', (car, fwSeen, remark) => {
    const game = playTo('four messages');
    // The three letters are set by hand, so each remark is reached without painting. The first two
    // rows differ in letters alone, the third also in fwSeen.
    Object.assign(game.flags, { car, fwSeen });
    game.run(afterPaint(game));
    player.settle();
    expect(game.log.at(-1)).toContain(remark);
    // The last line of the log is the remark and the one before it tells what was painted. Of the
    // three rows only жшз has ш in the middle and gets the other wording.
    expect(game.log.at(-2)).toContain(car[1] === 'ш' ? 'посередине шашечки' : 'Готово. Спереди ');
  });

  test('who stops after the nose keeps it', () => {
    playTo('a billion');
    player.do(
      'at skewbar\nuse tessick if !has roach\nuse brommet if !has roach\nat street2\nuse cans\nsay c5\nsay bye',
    );
    // One choice of paint sets the first letter, and leaving then keeps the remaining two as ш.
    expect(player.game.flags.car).toBe('сшш');
  });
});

describe('the bank', () => {
  test('an empty node turns its arrow, and the old board stays as it was', () => {
    // A copy as text, since comparing START with itself would not show a change made inside it.
    const before = JSON.stringify(START);
    const { state, amt } = cook(START, 'laundry');
    // Nothing is moved from an empty node, so the amount is 0, but its arrow goes on to the second
    // of its valid targets.
    expect([amt, state.a.laundry, JSON.stringify(START)]).toEqual([0, VALID.laundry[1], before]);
  });

  test('there is a plan, it wins by clicks, and it is a puzzle', () => {
    const plan = solve(START)!;
    expect(plan.length).toBeGreaterThanOrEqual(9);
    expect(plan.length).toBeLessThanOrEqual(14);
    const game = playTo('a billion');
    const bank = new Bank(game);
    Object.assign(game, { mode: 'bank', drive: bank });
    game.flags.bankOpen = true;
    for (const node of plan) {
      // The middle of the node's box is clicked, so the plan is played through the same input as a
      // hand would use.
      const [x, y, w, h] = bank.box(node);
      game.click(x + w / 2, y + h / 2);
      for (let step = 0; step < 8; step++) game.update(0.1);
      // Lines spoken after a move keep the game busy and are skipped one by one. The loop must
      // also stop once the bank is over, because the game may still be busy then.
      while (game.busy && !bank.over) {
        game.skipLine();
        game.update(0.1);
      }
    }
    expect(game.flags.paid).toBe(true);
  });

  // An empty plan means the board is won already, null that it can't be won. Vottle with 1000
  // needs no move; 400 at biv and 600 in the fund make 1000 too, but give null, and so does 600
  // alone.
  test.each<[string, Board, string[] | null]>([
    ['done already', { ...START, m: { vottle: 1000 } }, []],
    ['asked already', { ...START, m: { biv: 400, fund: 600 } }, null],
    ['too little', { ...START, m: { fund: 600 } }, null],
  ])('%s', (_, board, plan) => expect(solve(board)).toEqual(plan));

  test('a click ends a line, closes a question, and opens nothing by the way', () => {
    const game = playTo('a billion');
    const bank = new Bank(game);
    Object.assign(game, { mode: 'bank', drive: bank });
    const [x, y] = bank.box('fund');
    bank.click(x + 5, y + 5);
    expect(bank.ask).not.toBeNull();
    // A click beside the question only closes it; the board must still equal START.
    bank.click(4, 100);
    expect([bank.ask, bank.state]).toEqual([null, START]);
    game.flags.bankOpen = true;
    bank.say('plimb', 'Жми!');
    expect(game.busy).toBe(true);
    // The same spot that opened a question before now only ends the spoken line: no animation
    // starts, though the bank is open.
    bank.click(x + 5, y + 5);
    expect([bank.anim, bank.state]).toEqual([null, START]);
    expect(ACT).toHaveLength(6);
  });
});

describe('letters', () => {
  const letters = () => {
    const text = new Text15(playTo('four messages'));
    // Everything counts as written, since a key or click during the writing would only finish it
    // and choose nothing.
    text.shown = text.total;
    return text;
  };

  test('the net is free in fewer than forty commands', () => {
    const text = letters();
    while (!text.over) text.autoplay();
    expect(text.moves).toBeLessThan(40);
    expect([text.options(), text.g.flags.netFreed]).toEqual([[], true]);
    // Once it is over, a command returns before it is counted.
    text.cmd('look', 'internet');
    expect(text.moves).toBeLessThan(40);
  });

  test('keys, menus, and what one has not got', () => {
    const text = letters();
    expect(text.key('Escape')).toBe(false);
    text.pick('use');
    // The answer is the last row but one, because each print ends with an empty row.
    expect([text.menu.state, text.lines.at(-2)!.text]).toEqual(['main', 'У вас ничего нет. Даже графики.']);
    expect(text.key('x')).toBe(true); // It is still being written.
    text.pick('take');
    // In this menu 7 stands for no option. The key is still taken, but no command runs and the
    // count stays 0.
    expect([text.key('7'), text.menu.state, text.moves]).toEqual([true, 'take', 0]);
    expect([text.key('Escape'), text.menu.state]).toEqual([true, 'main']);
    // Forty prints of two rows each make 80, more than the transcript keeps, so it ends at exactly
    // 60.
    for (let at = 0; at < 40; at++) text.print('Буквы.');
    expect(text.total).toBe(60);
  });
});

test('every theme can be played, and its voices fill their parts', () => {
  for (const [id, theme] of Object.entries(THEMES)) {
    expect(() => readSong(bandSong(id, theme)), id).not.toThrow();
    // A voice may be missing from a part, but one that is there must fill it: 4 bars need 64
    // steps, or it would drift from the others.
    for (const part of theme.song)
      for (const voice of ['chords', ...voices] as const)
        if (part[voice])
          expect(
            songSeq(part[voice], () => {}),
            `${id}, ${voice}`,
          ).toBe(part.bars * 16);
  }
});

describe('pictures', () => {
  test('the grid begins on its first row, and has nearly reached the next at the end', () => {
    const rows = (phase: number) => {
      const buf = new Buf(40, 100);
      netGrid(buf, 10, 100, 20, C.white, 1e4, phase);
      // A row counts when more than 10 of its 40 pixels are painted, which keeps the lines that
      // run across and drops those that merely cross it.
      return Array.from({ length: 100 }, (_, y) => y).filter(
        (y) => buf.px.subarray(y * 40, y * 40 + 40).filter(Boolean).length > 10,
      );
    };
    expect(rows(0)[0]).toBe(10);
    expect(rows(0.999)[0]).toBe(rows(0)[1]);
  });

  test('a plate can be read from both sides', () => {
    const plate = (flip: boolean) => {
      const car = carSprite('скф', 'скф', flip);
      const left = flip ? 50 : 60;
      // Reads 30 by 10 pixels row by row: at 45 is column 15 of the second row, y 23. The flipped
      // car has its plate ten pixels further left, so equal lists mean that the letters were not
      // mirrored.
      return Array.from({ length: 300 }, (_, at) => car.get(left + (at % 30), 22 + Math.floor(at / 30)));
    };
    expect(plate(true)).toEqual(plate(false));
  });
});
