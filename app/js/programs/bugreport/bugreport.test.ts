/*
 * Runs the report tool against real windows and stored reports, while the screen capture and the
 * network are replaced by fakes. A fresh `AppBugReport` per test resets the counters for offers
 * and the draft. Sending continues in the background after `send` resolves, so the tests poll for
 * its outcome. Windows, fakes and timers are put back after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { programOf } from './program-of.ts';
import '#shell/texts-common.ts';
import { createSurface } from '#lib/canvas.ts';
import { writeSettings } from '#shell/bugreport/settings.ts';
import type { CrashRecord } from '#shell/bugreport/watch-errors.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { winManager } from '#shell/windows.ts';
import { AppBugReport } from './bugreport.ts';
import { readReport } from './queue.ts';
import { readSent } from './sent.ts';

// Gives the tool a component to match with the pinball window, so its saved data can be offered.
registerSavedKeys('pinball', { title: ['Пинбол', 'Pinball'], keys: ['pinball_scores'] });

let tool: AppBugReport;
beforeEach(() => {
  tool = new AppBugReport();
});
afterEach(() => {
  winManager.closeAllWindows();
  Reflect.deleteProperty(window, 'orvaneNative');
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const crash = (address: string, stack = ''): CrashRecord => ({ src: address, stack, message: 'Error', at: '' });
const script = (app: string) => `http://127.0.0.1:9/js/apps/${app}`;

test('a script belongs to the program whose folder it lies in', () => {
  for (const id of ['app_pinball', 'app_cd_player_1', 'app_notes']) winManager.createWindow({ id, title: id });
  // The columns are path, expected key and expected window. The last case has no window of its
  // own, so the key stays while the window falls back to `app_notes`.
  const cases = [
    ['pinball/table-x1.js', 'pinball', 'app_pinball'],
    ['pinball-app.js', 'pinball', 'app_pinball'],
    ['cd-player/window.ts?t=1', 'cd-player', 'app_cd_player_1'],
    ['gone/window.js', 'gone', 'app_notes'],
  ] as const;
  for (const [path, key, id] of cases) expect(programOf(script(path))).toEqual({ key, id, name: id });
  expect(programOf('http://127.0.0.1:9/js/shell.js')).toMatchObject({ key: 'app_notes' });
  winManager.closeAllWindows();
  expect(programOf()).toMatchObject({ key: 'shell', id: '' });
});

test('a failure is offered for a report, but never too often', () => {
  vi.useFakeTimers();
  // Moves the clock, reports a failure and closes the dialog, since an open offer would block the
  // next one.
  const offer = (app: string, seconds = 0, stack?: string) => {
    vi.advanceTimersByTime(seconds * 1000);
    const isOffered = tool.onCrash(crash(script(app), stack));
    winManager.closeAllWindows();
    return isOffered;
  };
  writeSettings({ muted: ['noisy'] });
  // Refused in turn: a muted program, the report tool's own script, and its name in the third line
  // of the stack.
  expect([offer('noisy/a.js'), offer('bugreport/a.js'), offer('a/a.js', 0, 'Error\n at b\n at bugreport')]).toEqual([
    false,
    false,
    false,
  ]);
  // The second try comes after 119 seconds, within the pause of 120. The third comes 121 seconds
  // after the first offer, which shows that a refused try does not restart the pause.
  expect([offer('a/a.js'), offer('a/a.js', 119), offer('a/a.js', 2)]).toEqual([true, false, true]);
  document.getElementById('boot-screen')!.style.display = 'flex';
  expect(offer('b/b.js')).toBe(false);
  document.getElementById('boot-screen')!.style.display = 'none';
  // `b` succeeds at once, so the refusal during the boot screen left no mark. It is the third
  // offer, which uses up the limit before `c`.
  expect([offer('b/b.js'), offer('c/c.js')]).toEqual([true, false]);
  tool.crashCount = 0;
  // Here the first dialog stays open, and that alone refuses the second failure.
  expect([tool.onCrash(crash(script('d/d.js'))), tool.onCrash(crash(script('e/e.js')))]).toEqual([true, false]);
});

/** A white screen, as the host would take it. */
async function useWhiteScreen(): Promise<void> {
  const { canvas, context } = createSurface(200, 100);
  context.fillStyle = '#fff';
  context.fillRect(0, 0, 200, 100);
  const blob = await new Promise<Blob | null>((done) => canvas.toBlob(done));
  const bytes = new Uint8Array(await blob!.arrayBuffer());
  window.orvaneNative = { capture: async () => bytes };
}

/**
 * `x` and `y` are shares of the size, so the same spot can be tested in the full picture and in
 * the thumbnail.
 */
const isDark = async (picture: Blob, x: number, y: number) => {
  const bitmap = await createImageBitmap(picture);
  const { context } = createSurface(bitmap.width, bitmap.height);
  context.drawImage(bitmap, 0, 0);
  return (context.getImageData(x * bitmap.width, y * bitmap.height, 1, 1).data[0] ?? 255) < 40;
};

test('what was blacked out is in no picture that is kept; without an address the report stays here', async () => {
  await useWhiteScreen();
  localStorage.pinball_scores = '[9000]';
  winManager.createWindow({ id: 'app_pinball', title: 'Пинбол' });
  await tool.open();
  // `open` does not wait for the saved data to be measured, so the archive turns up later.
  await expect.poll(() => tool.draft?.save?.archive?.data.ls).toEqual({ pinball_scores: '[9000]' });
  // The hidden area is the right half of the 200 by 100 picture: the spot at 0.25 must stay white
  // and the one at 0.75 must be dark.
  Object.assign(tool.draft!, { title: 'Шарик пропал', withSave: true, hides: [{ x: 100, y: 0, w: 100, h: 100 }] });
  await tool.send();
  await expect.poll(() => readSent()[0]?.status).toBe('local');
  const [sent] = readSent();
  const kept = await readReport(sent!.id);
  expect(kept?.report).toMatchObject({ user: { title: 'Шарик пропал' }, where: { summary: 'Пинбол' } });
  expect(kept?.files.map(({ name }) => name)).toEqual(['screen.png', 'saved-data.obk']);
  const thumb = await (await fetch(sent!.thumb)).blob();
  for (const picture of [kept!.files[0]!.content, thumb]) {
    expect([await isDark(picture, 0.25, 0.5), await isDark(picture, 0.75, 0.5)]).toEqual([false, true]);
  }
});

test('the receiver decides what becomes of a report', async () => {
  await useWhiteScreen();
  writeSettings({ address: 'https://reports.example/in' });
  // Handed out one per request: 503 leaves the report waiting, 422 rejects it with the body as its
  // note, and success marks it received.
  const answers = [
    new Response('', { status: 503 }),
    new Response('Нет заголовка', { status: 422 }),
    new Response('ok'),
  ];
  const asked = vi.spyOn(window, 'fetch').mockImplementation(async () => answers.shift()!);
  const send = async () => {
    await tool.open();
    tool.draft!.title = 'Текст';
    await tool.send();
    winManager.closeAllWindows();
  };
  const states = () => readSent().map(({ status, note }) => status + note);
  await send();
  await expect.poll(() => asked.mock.calls.length).toBe(1);
  expect(states()).toEqual(['waiting']);
  await tool.queue.run();
  expect(states()).toEqual(['rejectedНет заголовка']);
  await send();
  await expect.poll(states).toEqual(['received', 'rejectedНет заголовка']);

  const [{ id } = { id: '' }] = readSent();
  // The second id belongs to no sent report and must change nothing.
  answers.push(Response.json({ [id]: 'fixed', strange: 'fixed' }));
  await tool.checkInBackground();
  // `seen` keeps its first value, since only the status is updated by the answer.
  expect(readSent()[0]).toMatchObject({ status: 'fixed', seen: 'waiting' });
  await tool.checkInBackground(); // Once a day is enough.
  // Three deliveries and one status request; the second check asked nothing.
  expect(asked).toHaveBeenCalledTimes(4);
  tool.onQueueEvent('bugreport-dropped', { id: 'unknown' });
  expect(readSent().map(({ status }) => status)).toEqual(['fixed', 'rejected']);
});

test('only a report with words in it is worth a question', async () => {
  await useWhiteScreen();
  await tool.open();
  // Blanks alone do not count as words, so cancelling closes the window without asking.
  Object.assign(tool.draft!, { title: '  ', text: ' ' });
  tool.cancel();
  expect(winManager.windows.size).toBe(0);
  await tool.open();
  tool.draft!.text = 'Пока не отправляй';
  tool.cancel();
  expect(winManager.hasWindow(tool.WIN_ID)).toBe(true);
  // The report window is still open, with the question beside it.
  expect(winManager.windows.size).toBe(2);
});
