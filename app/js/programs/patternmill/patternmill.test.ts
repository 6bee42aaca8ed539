/*
 * Checks the tracker from the pitch of single notes up to a window played by keyboard and saved to
 * a file. Each test gets a new app, and many drive it without a window by setting its fields and
 * calling its methods. One renders a whole module to samples, and the last two open the window and
 * wait by polling, as the panel does not appear at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { paths, vfs } from '#shell/files.ts';
import '#shell/texts-common.ts';
import { winManager } from '#shell/windows.ts';
import { presetModules } from './modules.ts';
import { channelCount, emptyPattern, noteToFreq, readModule, rowCount, writeModule } from './pattern.ts';
import { AppPatternmill } from './patternmill.ts';
import { Synth } from './synth.ts';

let app: AppPatternmill;
beforeEach(() => {
  app = new AppPatternmill();
});
afterEach(() => {
  app.stop();
  // Edited patterns would bring up the question about saving; without this hook the windows can
  // close and leave nothing to the next test.
  for (const open of winManager.windows.values()) open.beforeClose = undefined;
  winManager.closeAllWindows();
});

// The zeros are the ways a note can fail: `A4` is too short, `H-4` has no such name and `A-x` no
// octave. `A#4` lies one half tone above 440, so 440 × 2^(1/12) = 466.16.
test.each([
  ['A-4', 440],
  ['A-5', 880],
  ['C-4', 261.63],
  ['A#4', 466.16],
  ['---', 0],
  ['A4', 0],
  ['H-4', 0],
  ['A-x', 0],
  [undefined, 0],
])('%s has %d hertz', (note, frequency) => {
  expect(noteToFreq(note)).toBeCloseTo(frequency, 2);
});

test.each(Object.entries(presetModules))('the module %s is complete', (_, { rows, title, bpm, speed }) => {
  expect([rows.length, ...rows.map((row) => row.length)]).toEqual([rowCount, ...Array(rowCount).fill(channelCount)]);
  const cells = rows.flat();
  expect(cells.filter(({ note }) => note !== '---').length).toBeGreaterThan(30);
  for (const { note, inst } of cells.filter((cell) => cell.note !== '---')) {
    // Compared as a pair, so a failure shows whether the pitch or the instrument is missing.
    expect([noteToFreq(note) > 0, app.instrumentOf(Number.parseInt(inst, 16)) !== undefined]).toEqual([true, true]);
  }
  // Writing and reading back must lose nothing, which also holds the presets to the title length,
  // tempo and speed that `readModule` allows.
  expect(readModule(writeModule({ rows, title, bpm, speed }))).toEqual({ rows, title, bpm, speed });
});

test('a preset is copied by its key in any case; an unknown one changes nothing', () => {
  app.loadPresetModule('kofe');
  expect([app.currentModule, app.bpm, app.speed]).toEqual(['KOFE', 120, 14]);
  // Presets are shared objects, so an edit in the app must not show up in the preset itself.
  app.pattern[0]![0]!.note = 'C-1';
  expect(presetModules.KOFE!.rows[0]![0]!.note).toBe('D-5');
  const { pattern } = app;
  // `constructor` is there because every plain object inherits that name, and a careless lookup
  // would take it for a module.
  for (const key of ['NOBODY', 'constructor', undefined]) app.loadPresetModule(key);
  expect([app.currentModule, app.pattern === pattern]).toEqual(['KOFE', true]);
});

test('notes are taken back one by one, and come again', () => {
  app.editMode = true;
  const written = () => app.pattern.flatMap(([cell]) => (cell!.note === '---' ? [] : cell!.note)).join(' ');
  for (const note of ['C-4', 'E-4', 'G-4']) app.triggerNoteInput(note);
  // The last undo finds nothing more to take back and has to leave the empty pattern as it is,
  // hence two empty strings at the end.
  const seen = ['undo', 'undo', 'redo', 'undo', 'undo', 'undo'] as const;
  const steps = seen.map((way) => {
    app.pattern = app.history[way](app.pattern);
    return written();
  });
  expect(steps).toEqual(['C-4 E-4', 'C-4', 'C-4 E-4', 'C-4', '', '']);
});

test('the loudest module is not cut off at the top', async () => {
  const { rows, bpm, speed } = presetModules.SKREPKA!;
  // In seconds: 8 × 2.5 / 100 = 0.2, so 32 rows make 6.4 seconds of sound.
  const row = (speed * 2.5) / bpm;
  const context = new OfflineAudioContext(2, rows.length * row * 44100, 44100);
  // A `function`, because an arrow cannot be called with `new`; the object it returns takes the
  // place of the new one, so the synth plays into the offline context.
  vi.stubGlobal('AudioContext', function AudioContext() {
    return context;
  });
  const synth = new Synth();
  vi.unstubAllGlobals();
  for (const [index, cells] of rows.entries()) {
    for (const [channel, { note, inst, vol, fx }] of cells.entries()) {
      const instrument = app.instrumentOf(Number.parseInt(inst, 16));
      const volume = Number.parseInt(vol, 16) / 64;
      if (instrument)
        synth.play({
          instrument,
          frequency: noteToFreq(note),
          channel,
          at: index * row,
          volume,
          fx,
          row,
          ticks: speed,
        });
    }
  }
  const samples = (await context.startRendering()).getChannelData(0);
  const loudest = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
  // Without a lower limit a silent rendering would pass as well. At 1 the samples reach full
  // scale.
  expect(loudest).toBeGreaterThan(0.5);
  expect(loudest).toBeLessThan(1);
});

test('notes are written in edit mode only, and the cursor returns from the last row', () => {
  const status = vi.spyOn(app, 'setStatus');
  // Instrument 10 must be written as `0A`, channel index 2 is shown as `CH 03`, and row 31 is the
  // last, so the cursor goes to 0.
  Object.assign(app, { selectedInst: 10, cursorRow: 31, cursorCh: 2 });
  app.triggerNoteInput('F#4');
  expect(app.pattern).toEqual(emptyPattern());
  app.editMode = true;
  app.triggerNoteInput('F#4');
  expect([app.pattern[31]![2], app.cursorRow]).toEqual([{ note: 'F#4', inst: '0A', vol: '40', fx: '000' }, 0]);
  expect(status).toHaveBeenLastCalledWith('Записана нота F#4 (Инструмент 0A) в канал CH 03');
});

test('a row sounds with its own instruments; a muted channel is silent while its level falls', () => {
  const play = vi.spyOn(app, 'playSynthNote');
  // Inst `00` stands for the channel's own instrument, so channel 2 plays number 3. Volume `20` is
  // 32 of 64, which gives the level 0.5; the levels without a new sound fall from 1 to 0.65.
  for (const channel of [0, 2]) app.pattern[31]![channel] = { note: 'A-4', inst: '00', vol: '20', fx: '000' };
  Object.assign(app, { currentRow: 31, channelMuted: [true, false, false, false], channelPeaks: [1, 1, 0, 0] });
  app.stepRow();
  expect(play.mock.calls.map(([frequency, { id }, channel]) => [frequency, id, channel])).toEqual([[440, 3, 2]]);
  expect([app.channelPeaks, app.currentRow]).toEqual([[0.65, 0.65, 0.5, 0], 0]);
});

test('the music follows its tempo and ends with the window', async () => {
  const opened = app.open();
  await expect.poll(() => app.panel).toBeTruthy();
  await app.play();
  // The first row sounds as soon as playing starts, so the position is already one further.
  expect(app.currentRow).toBe(1);
  await expect.poll(() => app.currentRow).toBeGreaterThan(3);
  winManager.closeWindow(opened.id);
  expect([app.isPlaying, app.playTimer]).toEqual([false, null]);
});

test('the keyboard is a piano; what it wrote is saved', async () => {
  const opened = app.open(
    'Опыт.ptm',
    writeModule({ title: '', bpm: 125, speed: 6, rows: emptyPattern() }),
    paths.documents,
  );
  await expect.poll(() => opened.title).toContain('Опыт.ptm');
  const grid = opened.body.querySelector('.ptmill-grid')!;
  const press = (key: string, code = '', more: KeyboardEventInit = {}) =>
    grid.dispatchEvent(new KeyboardEvent('keydown', { key, code, bubbles: true, cancelable: true, ...more }));
  // Space turns on edit mode; without it the keys would write nothing.
  press(' ');
  press('я', 'KeyZ');
  press('2', 'Digit2');
  // Back up to the second row, then right past the instrument's digits to the volume, where `3`
  // and `f` turn `40` into `3F`.
  for (const key of ['ArrowUp', 'ArrowRight', 'ArrowRight', 'ArrowRight', '3', 'f']) press(key);
  expect(app.pattern.slice(0, 2).map(([cell]) => cell)).toEqual([
    { note: 'C-4', inst: '01', vol: '40', fx: '000' },
    { note: 'C#5', inst: '01', vol: '3F', fx: '000' },
  ]);
  // `dispatchEvent` answers false when the default was prevented, which shows that the grid kept
  // this Tab for itself.
  expect([press('Tab'), app.cursorCh]).toEqual([false, 1]);
  app.cursorCh = 3;
  press('Tab');
  expect(app.cursorCh).toBe(3); // The window goes on to its next control.
  press('s', 'KeyS', { ctrlKey: true });
  expect(readModule(vfs.readFile(paths.documents, 'Опыт.ptm')!)?.rows).toEqual(app.pattern);
});
