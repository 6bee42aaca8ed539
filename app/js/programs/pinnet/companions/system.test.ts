/*
 * Drives PinnetSystem against the real balloon and taskbar modules, and checks two of its helpers,
 * the power-time text and the calendar, from tables. Most tests build their own PinnetSystem,
 * because what it has already said or seen is kept on the instance, then call a hook and read the
 * balloon. appPinnet, pinnetTalk and window are shared by the tests, so the setup puts the
 * assistant back on screen with an empty balloon before each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { formatPowerMinutes } from '../system/power.ts';
import '#shell/sound.ts';
import '#shell/taskbar.ts';
import { appPinnet } from '../pinnet.ts';
import { specialDay } from '../system/calendar.ts';
import { PinnetSystem } from './system.ts';
import { pinnetTalk } from './talk.ts';

/**
 * Reads textContent, so tags are dropped and escaped characters come back as typed. A missing
 * balloon text reads as an empty string, which lets a test assert silence.
 */
const says = () => appPinnet.balloon.querySelector('.pinnet-text')?.textContent ?? '';

beforeEach(() => {
  // Months count from zero, so this is noon on 5 April 2021. Timers not named in toFake keep
  // running for real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], now: new Date(2021, 3, 5, 12) });
  appPinnet.annoyance = 'normal';
  appPinnet.show({ instant: true });
  appPinnet.hideBalloon();
});
afterEach(() => vi.useRealTimers());

/**
 * Hours are rounded to the nearest: 89 minutes is 1.48 hours and gives 1, while 90 is 1.5 and
 * gives 2.
 */
const timeouts = [
  [undefined, 'никогда'],
  [-5, 'никогда'],
  [1, 'через 1 минуту'],
  [59, 'через 59 мин.'],
  [89, 'через 1 час'],
  [90, 'через 2 ч.'],
  [150, 'через 3 ч.'],
] as const;
test.each(timeouts)('%s minutes', (minutes, text) => expect(formatPowerMinutes(minutes)).toBe(text));

/**
 * Months here count from one, and the test subtracts one for Date. Programmer's Day is day 256 of
 * the year, so leap year 2000 has it on 12 September instead of the 13th.
 */
const days = [
  [1998, 11, 19, 'dayBirthday'],
  [1998, 6, 25, 'dayOrvane'],
  [1998, 12, 31, 'dayNewYear'],
  [1999, 1, 1, 'dayNewYear'],
  [1999, 9, 13, 'dayProgrammer'],
  [2000, 9, 12, 'dayProgrammer'],
  [2000, 9, 13, undefined],
] as const;
test.each(days)('%s-%s-%s', (year, month, day, node) => expect(specialDay(new Date(year, month - 1, day))).toBe(node));

test('with the clock hidden it calls the next hour, once, and never one it has missed', () => {
  const system = new PinnetSystem();
  const { taskbar } = window;
  if (!taskbar) throw new Error('There is no taskbar');
  taskbar.settings = { ...taskbar.settings, showClock: false };
  const at = (hour: number) => system.chimeIfClockHidden(new Date(2021, 3, 5, hour));
  // The first call has no earlier hour to compare with and only records 9. The change to 10 is
  // announced, and the repeat is not.
  expect([at(9), at(9), at(10), at(10)]).toEqual([false, false, true, false]);
  expect(says()).toContain('Пробило десять часов утра');
  appPinnet.hide({ instant: true });
  expect(at(11)).toBe(false);
  appPinnet.show({ instant: true });
  // The hidden call already recorded 11, so coming back within that hour stays silent.
  expect(at(11)).toBe(false);
  taskbar.settings = { ...taskbar.settings, showClock: true };
  expect(at(12)).toBe(false);
});

test('at midnight it looks which year has come', () => {
  const system = new PinnetSystem();
  const at = (...when: [number, number, number, number, number]) => system.greetNewYear(new Date(...when));
  expect([at(1999, 11, 31, 23, 59), at(2000, 0, 1, 0, 0), at(2000, 0, 1, 0, 0)]).toEqual([false, true, false]);
  expect(says()).toContain('2000-й');
});

test('from the tray it writes once, after a quarter of an hour', () => {
  const receiveMessage = vi.fn(() => true);
  window.appPingle = { receiveMessage };
  const system = new PinnetSystem();
  appPinnet.hide({ instant: true });
  // One second short of the 900,000 ms limit. Date is faked too, so advancing the timers also ages
  // the moment of hiding.
  vi.advanceTimersByTime(899_000);
  system.tick();
  expect(receiveMessage).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1000);
  system.tick();
  system.tick();
  expect(receiveMessage).toHaveBeenCalledTimes(1);
  delete window.appPingle;
});

test('its own letter in an emptied bin matters more than silence; others are counted once', () => {
  const system = new PinnetSystem();
  appPinnet.annoyance = 'quiet';
  system.onRecycleBinEmptied([{ name: 'a' }, { name: 'Письмо от Pinnet.txt' }]);
  expect(says()).toContain('Письмо стёрто');
  appPinnet.annoyance = 'normal';
  appPinnet.hideBalloon();
  // The letter's line does not use up the ordinary one, and neither does an empty bin, so the two
  // objects below are still announced.
  system.onRecycleBinEmptied([]);
  expect(says()).toBe('');
  system.onRecycleBinEmptied([{ name: 'a' }, { name: 'b' }]);
  expect(says()).toContain('Удалено объектов: 2');
  appPinnet.hideBalloon();
  system.onRecycleBinEmptied([{ name: 'a' }]);
  expect(says()).toBe('');
});

test.each([
  [{ isBuiltin: true }, 'Установить'],
  [{}, 'где вы её взяли'],
])('after a removal it tells the way back: %j', (source, expected) => {
  new PinnetSystem().onAppWizProgramRemoved({ id: 'x', title: 'X', ...source });
  expect(says()).toContain(expected);
});

test('the end of its process is remembered', () => {
  // The numbers are copied out before the call, because the hook changes the same state object.
  const { kills, affinity } = pinnetTalk.state;
  new PinnetSystem().endTaskConfirmed();
  expect(appPinnet.running).toBe(false);
  expect(pinnetTalk.state).toMatchObject({ kills: kills + 1, affinity: affinity - 1, killedAt: Date.now() });
});

const named: Record<string, (system: PinnetSystem, name: string) => unknown> = {
  'a power scheme': (system, name) => system.onPowerSchemeDeleted(name),
  'a printer': (system, name) => system.onTestPagePrinted(name),
  'a file': (system, name) => system.onDosEditor(name),
  'a program': (system, name) => system.onAppWizProgramRemoved({ id: 'x', title: name }),
  'a game': (system, name) => system.onOfficeGameShortcut({ title: name }),
};
test.each(Object.entries(named))('the name of %s is text, not markup', (_, tell) => {
  // A new instance for each case matters for the file: its remark is made once per instance.
  tell(new PinnetSystem(), '<img src=x>');
  expect(appPinnet.balloon.querySelector('img')).toBeNull();
  expect(says()).toContain('<img src=x>');
});
