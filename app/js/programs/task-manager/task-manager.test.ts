/*
 * Tests the block meter, the graph line, the priority factors and the manager with its processes
 * and services. The window manager, the sound and the set of ended programs are shared by the
 * managers made here, so tests that change them have to mind what they leave behind.
 */
import { expect, test, vi } from 'vitest';
import '#shell/sound.ts';
import { winManager } from '#shell/windows.ts';
import { blockClass, linePoints, litBlocks } from './gauges.ts';
import { cpuAt } from './processes.ts';
import { AppTaskManager } from './task-manager.ts';
import './texts.ts';

test('a full meter shows 17 normal, 4 warning and 3 critical blocks, a half one 12 normal', () => {
  // Takes the second class of each block; an unlit block has just one class and counts under the
  // empty name. At 100 the blocks 0 to 16 are normal, 17 to 20 warn and 21 to 23 are critical.
  const classes = (value: number) =>
    Array.from({ length: 24 }, (_, index) => blockClass(index, litBlocks(value, 100)).split(' ')[1] ?? '');
  const count = (value: number, name: string) => classes(value).filter((each) => each === name).length;
  expect(['lit', 'lit-warn', 'lit-crit'].map((name) => count(100, name))).toEqual([17, 4, 3]);
  expect([count(50, 'lit'), count(50, '')]).toEqual([12, 12]);
});

test('a line stays within its graph', () => {
  // The sample of 500 is cut to 100 and lands one pixel below the top edge. The one of 50 lies at
  // 42 - 0.5 * 40 - 1 = 21.
  expect(linePoints([0, 50, 500], 100, 80, 42)).toEqual([
    [0, 41],
    [40, 21],
    [80, 1],
  ]);
});

test.each([
  ['Realtime', 3.2],
  ['High', 2.6],
  ['AboveNormal', 2],
  ['BelowNormal', 2],
  ['Low', 1],
])('priority %s', (priority, cpu) => expect(cpuAt(2, priority)).toBe(cpu));

test('each window is a process, the own one is not; a priority of the user wins', () => {
  const manager = new AppTaskManager();
  // The manager's own window is created as well, to show that it is left out.
  for (const id of ['app_one', 'app_two', manager.winId]) winManager.createWindow({ id, title: id });
  const [one, two, ...others] = manager.getWindowProcesses();
  expect([one?.windowId, two?.windowId, others.length]).toEqual(['app_one', 'app_two', 0]);
  manager.priorityOverrides[one!.pid] = 'High';
  expect(manager.getWindowProcesses()[0]?.priority).toBe('High');
  manager.showAllUsers = false;
  expect(manager.getAllProcesses().every(({ user }) => user === 'User')).toBe(true);
  winManager.closeAllWindows();
});

test('the audio service is the switch of the sound', () => {
  // The spy still runs the real setMuted, so the sound is really switched.
  const setMuted = vi.spyOn(window.soundSys, 'setMuted');
  const manager = new AppTaskManager();
  manager.toggleService('Tonewell', false);
  expect(setMuted).toHaveBeenLastCalledWith(true, false);
  manager.toggleService('Tonewell', true);
  expect(setMuted).toHaveBeenLastCalledWith(false, false);
  // An unknown id returns before the sound is touched, so the count stays at two.
  manager.toggleService('nobody', true);
  expect(setMuted).toHaveBeenCalledTimes(2);
});

test('what is ended is gone from the list with what it did, and comes back with the next start', () => {
  const manager = new AppTaskManager();
  const names = () => manager.getBackgroundProcesses().map(({ imageName }) => imageName);
  // Fetches the list anew at each call; a name that isn't in it does nothing.
  const end = (name: string) =>
    manager
      .getBackgroundProcesses()
      .find(({ imageName }) => imageName === name)
      ?.end?.();
  end('systray.exe');
  end('sound.drv');
  expect(names()).not.toEqual(expect.arrayContaining(['systray.exe']));
  expect(names()).not.toEqual(expect.arrayContaining(['sound.drv']));
  expect([document.body.className, window.soundSys.muted]).toEqual(['without-tray', true]);
  // Here the sound comes on by its own switch. updateMetrics notices that and marks the service as
  // running, so that the next line has something to stop.
  window.soundSys.setMuted(false);
  manager.updateMetrics();
  manager.toggleService('Tonewell', false);
  manager.startAgain();
  expect(window.soundSys.muted).toBe(false);
  expect(names()).toEqual(expect.arrayContaining(['systray.exe', 'sound.drv']));
  expect(document.body.className).toBe('');
});
