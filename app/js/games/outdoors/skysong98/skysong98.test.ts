/*
 * Checks the tale on three levels: the written content for broken names and conditions, the rules
 * by playing without a screen, and the whole game through keys and clicks in a test page. The
 * content tests read the data tables directly. Those of the game drive UI with openGame, where run
 * lets time pass and press and click stand for the player, and loops over pages have an upper
 * bound so that a stuck talk fails instead of hanging.
 */
import { expect, test } from 'vitest';
import { checkTales, taleOf } from '#kits/games/tales.ts';
import { ScoreReader } from '#lib/music/score.ts';
import { readWords } from '#lib/music/singing.ts';
import { openGame } from '../../../testing/driver.ts';
import { chapters, foes, isHole, items, maps, motifs, people, plain, quests, scenes, talks } from './rules/data.ts';
import { songWith, versesOf, weddingSong } from './rules/song.ts';
import { Tale, treeOf } from './rules/tale.ts';
import { Skysong98 } from './skysong98.ts';
import { UI } from './ui.ts';
import { playTale } from './walkthrough.ts';

test('no talk has a dead end', () => {
  expect(checkTales(Object.keys(talks).map((id) => taleOf(id, 'start', treeOf(id))))).toEqual([]);
});

test('all that the content names exists, and every condition can come true', () => {
  const pages = Object.values(talks).flatMap((talk) => Object.values(talk));
  // A deed is a verb and a name parted by a space: "set sent" becomes ["set", "sent"].
  const deeds = pages.flatMap(({ act = [] }) => act.map((deed) => deed.split(' ')));
  const things = Object.values(maps).flatMap((map) => map.things);
  const kinds: Record<string, object> = {
    motif: motifs,
    give: items,
    take: items,
    quest: quests,
    fight: foes,
    scene: scenes,
    go: maps,
  };
  // Only verbs listed in kinds have a table to look in; others, such as "set", pass here.
  const missing = deeds.filter(([verb, name]) => verb! in kinds && !(name! in kinds[verb!]!));
  expect(missing).toEqual([]);
  expect(pages.filter(({ who }) => who !== 'tale' && !(who in people))).toEqual([]);
  expect(things.flatMap(({ talk = [] }) => talk).filter(({ id }) => !(id in talks))).toEqual([]);
  expect(
    things.filter(
      ({ kind, id, foe, to }) => (kind === 'foe' && !(id in foes)) || (foe && !(foe in foes)) || (to && !(to in maps)),
    ),
  ).toEqual([]);
  // A flag can come true if some deed sets it or a chapter starts with it.
  const flags = new Set([
    ...deeds.filter(([verb]) => verb === 'set').map(([, name]) => name!),
    ...chapters.flatMap((chapter) => chapter.flags),
  ]);
  const conditions = [
    ...things.flatMap(({ when = '', talk = [] }) => [when, ...talk.map((one) => one.when)]),
    ...pages.flatMap(({ answers = [] }) => answers.map(({ when = '' }) => when)),
  ];
  // Conditions hold tokens parted by spaces, with "!" for not: "!sent" asks for the flag "sent".
  // Tokens with a colon, such as "done:gul", are not flags and are left out of the check below.
  const asked = conditions
    .flatMap((condition) => condition.split(' ').filter(Boolean))
    .map((token) => token.replace('!', ''));
  expect(asked.filter((token) => !token.includes(':') && !flags.has(token))).toEqual([]);
});

test('the tale ends, whoever plays it and wherever he has saved', () => {
  // Played twice with the same number, the tale must come out the same, so nothing in the rules
  // may depend on outside chance.
  const [patient, same] = [playTale(2), playTale(2)];
  expect(patient.tale.state).toEqual(same.tale.state);
  expect(patient.tale.guests.length).toBeGreaterThan(15);
  // With false as the last argument the player wins fewer than five guests, and yet the tale must
  // end, also from each save of that run and from each chapter.
  const hasty = playTale(5, undefined, false);
  expect(hasty.tale.guests.length).toBeLessThan(5);
  for (const [at, save] of hasty.saves.entries()) expect(playTale(at + 9, save, false).tale.state.isOver).toBe(true);
  for (const chapter of chapters) expect(playTale(1, chapter, false).tale.state.isOver).toBe(true);
});

test('a wrong line makes him louder, listening calms him, and nothing is used up', () => {
  const tale = new Tale();
  tale.state.motifs.push('e1', 'a4');
  const gate = tale.hear('skrip');
  // "a4" has the wrong rhyme and brings the loudness to 2, and one listening takes it down to 1.
  // Then "e1" fits and ends the hearing. It stays among the known lines, with "c4" added as the
  // reward.
  expect([gate.offer('a4'), gate.loud]).toEqual(['rhyme', 2]);
  gate.listen();
  expect(gate.loud).toBe(1);
  expect([gate.offer('e1'), gate.isOver]).toEqual(['fits', true]);
  tale.thank(gate);
  expect(tale.state).toMatchObject({ motifs: ['e1', 'a4', 'c4'], done: ['skrip'], woven: ['e1'] });
  const toast = tale.hear('tost');
  // This hearing ends by listening alone, without any line offered.
  for (let time = 0; time < 3; time++) toast.listen();
  expect(toast.isOver).toBe(true);
});

test('every line has seven syllables, and every song its words', () => {
  for (const { text } of Object.values(motifs)) expect(readWords(plain(text))).toHaveLength(7);
  for (const [id, { lines }] of Object.entries(foes)) {
    // The last song is built by weddingSong and not by songWith, and has its own test below.
    if (id === 'nebo') continue;
    // Holes get the first line that has their rhyme. Own lines get undefined, so that fills keep
    // the same indices as lines.
    const fills = lines.map((line) =>
      isHole(line) ? Object.keys(motifs).find((motif) => motifs[motif]!.rhyme === line.rhyme) : undefined,
    );
    expect(new ScoreReader(songWith({ id, fills })).lines).toHaveLength(lines.length);
  }
});

test('the last song has all words that were sung to somebody', () => {
  const woven = ['a1', 'a2', 'b1', 'b2', 'c1', 'c2', 'c3', 'd1', 'e1'];
  expect(versesOf(woven).flat()).toEqual(expect.arrayContaining(woven));
  const reader = new ScoreReader(weddingSong({ woven, refrain: ['a4', 'b4', 'a5', 'b5'] }, []));
  const sung = new Set(reader.lines.map(({ text }) => text));
  // All nine woven lines must be sung, and of the refrain the first and the last are looked for.
  for (const id of [...woven, 'a4', 'b5']) expect(sung).toContain(plain(motifs[id]!.text));
});

test('from the title into a chapter, a talk, a save, and away without a trace', () => {
  const { root, game, run, press, click, end } = openGame(UI, { width: 960, height: 600 });
  expect(game.mode).toBe('title');
  click('Серии');
  click('1. Последняя песня');
  for (let page = 0; game.mode === 'cinema' && page < 30; page++) press('Enter');
  expect([game.mode, game.state]).toEqual(['walk', 'play']);
  game.tale!.state.x = 940;
  run(0.1);
  press('Enter');
  expect(root.textContent).toContain('Бабка Ненила');
  for (let page = 0; game.mode === 'talk' && page < 30; page++) press('Enter');
  expect(game.tale!.state.flags).toContain('sent');
  press('Escape');
  click('В меню');
  click('Продолжить');
  expect(game.tale!.state.flags).toContain('sent');
  // Ten minutes at once, as the game hands the bookmark its seconds of walking.
  game.bookmark.step(600);
  // Who looks into two episodes after that still has his tale.
  for (const title of ['2. Город на одной ноте', '3. Глухое озеро']) {
    press('Escape');
    click('В меню');
    click('Серии');
    click(title);
    for (let page = 0; game.mode === 'cinema' && page < 30; page++) press('Enter');
  }
  // Opening chapters 2 and 3 must neither push out the save of chapter 1 nor leave a second one.
  const kept = Object.keys(localStorage).map((key) => localStorage.getItem(key));
  expect(kept.filter((text) => text!.includes('"chapter":1'))).toHaveLength(1);
  end();
});

test('whoever leaves in a talk comes back to the moment before it, and who taps on does not fall into it again', () => {
  const first = openGame(UI, { width: 960, height: 600 });
  first.click('Серии');
  first.click('1. Последняя песня');
  first.press('Escape');
  first.click('В меню');
  first.click('Продолжить');
  // One left during the first scene, and a scene that was not seen to its end is saved as unseen,
  // so it is shown again.
  expect(first.game.mode).toBe('cinema');
  for (let page = 0; first.game.mode === 'cinema' && page < 30; page++) first.press('Enter');
  first.game.tale!.state.x = 940;
  first.run(0.1);
  first.press('Enter');
  expect(first.game.mode).toBe('talk');
  // Changes the state in the middle of a talk. The place was kept when the talk began and none is
  // taken during it, so after reopening neither the flag nor chapter 2 may be there.
  first.game.tale!.act(['set sent', 'chapter 2']);
  first.end();
  const { game, run, press, end } = openGame(UI, { width: 960, height: 600 });
  press('Enter');
  run(0.1);
  expect(game.tale!.state).toMatchObject({ chapter: 1, x: 940 });
  expect(game.tale!.state.flags).not.toContain('sent');
  for (let tap = 0; tap < 60 && (tap < 3 || game.mode === 'talk'); tap++) press('Enter');
  // The taps come 0.2 seconds apart. Each falls within the 0.8 seconds of silence after a talk and
  // starts them anew, so no talk opens. The full second that follows outlasts them, and then one
  // press is enough.
  for (let tap = 0; tap < 8; tap++) {
    press('Enter');
    run(0.2);
  }
  expect(game.mode).toBe('walk');
  run(1);
  press('Enter');
  run(0.1);
  expect(game.mode).toBe('talk');
  end();
});

test('a click on somebody who bars the way leads up to him', () => {
  const { game, press, click, run, end } = openGame(UI, { width: 960, height: 600 });
  click('Серии');
  click('4. Берегущий');
  for (let page = 0; game.mode === 'cinema' && page < 30; page++) press('Enter');
  const lock = game.tale!.things.find(({ id }) => id === 'zamok')!;
  // Sets the goal as a click would. Walking then has to stop at him and begin the talk by itself.
  game.goal = { x: lock.x, thing: lock };
  run(4);
  expect(game.mode).toBe('talk');
  end();
});

test('the page opens any chapter; an empty start is the title', () => {
  const root = document.body.appendChild(document.createElement('div'));
  // An empty text counts as no chapter and leaves the game without a tale, while the id "ozero"
  // and the number "3" lead to the same one. Each game is destroyed before the next is put into
  // the same root.
  const opened = [{}, { autostart: '' }, { autostart: 'ozero' }, { autostart: '3' }].map((options) => {
    const game = Skysong98.mount(root, options);
    const chapter = game.tale?.state.chapter;
    game.destroy();
    return chapter;
  });
  root.remove();
  expect(opened).toEqual([undefined, undefined, 3, 3]);
});
