/*
 * Checks the logic behind the control panel: reading damaged or outdated records, choosing
 * schemes, timing presses and power saving, and playing event sounds. Most of it calls the
 * settings modules and machines directly, without opening an applet. The tests share one
 * localStorage, one window and one file system, so whatever a test replaces there can reach the
 * next one unless it is put back.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import '#shell/shell.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { createJackBox } from './mouse/jack-box.ts';
import { baseSchemeOf, loadMouseSettings, nextScheme } from './mouse/settings.ts';
import { PowerMachine } from './power/machine.ts';
import { clonePowerSettings, defaultPowerSettings, setSchemeTimers, timersOfScheme } from './power/settings.ts';
import {
  componentChanges,
  getAppWizCategories,
  getCategoryInstallState,
  loadAppWizState,
  uninstallAppWizProgram,
} from './programs/state.ts';
import { applySoundFiles, filesOfScheme, loadSoundFiles, playSoundFile, saveSoundFiles } from './sounds/events.ts';

// Saved records and open windows would otherwise leak from one test into the next, and many of
// these tests count on defaults.
beforeEach(() => {
  localStorage.clear();
  winManager.closeAllWindows();
});

// Three kinds of damage: valid JSON that is not a record, JSON that breaks off, and a record with
// one bad field. In the last, customSchemes 3 becomes an empty record while trailLength 9
// survives, so fields are judged one by one.
test.each([
  ['"text"', {}],
  ['{', {}],
  ['{"customSchemes":3,"trailLength":9}', { trailLength: 9 }],
])('a stored mouse record %s', (stored, expected) => {
  localStorage.setItem('orvane_mouse_settings', stored);
  // The other fields are taken from the same loader, so what is pinned here is customSchemes,
  // doubleClickSpeed 6 and, in the third case, trailLength.
  expect(loadMouseSettings()).toEqual({ ...loadMouseSettings(), customSchemes: {}, doubleClickSpeed: 6, ...expected });
});

// A scheme of the user's own takes the place of its base in the round: made from dino, it is
// followed by large. After inverted the round starts again at default, and an unknown scheme leads
// there too.
test('the next scheme follows the one that a scheme was made from', () => {
  const customSchemes = { Мои: 'dino' };
  expect(baseSchemeOf({ scheme: 'custom:Мои', customSchemes })).toBe('dino');
  expect(nextScheme({ scheme: 'custom:Мои', customSchemes })).toBe('large');
  expect(nextScheme({ scheme: 'inverted', customSchemes })).toBe('default');
  expect(nextScheme({ scheme: 'unheard of', customSchemes })).toBe('default');
});

test('three quick presses open the box once', () => {
  const life = new Lifetime();
  const box = createJackBox(() => 6, life);
  // Sets the clock by hand, presses once and tells whether the clown is out afterwards.
  const pressAt = (time: number) => {
    vi.spyOn(performance, 'now').mockReturnValue(time);
    box.dispatchEvent(new MouseEvent('mousedown'));
    return box.querySelector('.jack-clown') !== null;
  };
  // The press at 500 is just quick enough and opens the box. That pair is then used up, so 600
  // counts as a first press and does not close it. 1101 comes 501 after it, too late, and becomes
  // a first press itself; 1300 follows by 199 and closes the box.
  expect([0, 500, 600, 1101, 1300].map(pressAt)).toEqual([false, true, true, true, false]);
  vi.restoreAllMocks();
  life.end();
});

// A missing own scheme gets 15 and 60 minutes, while a missing name without the prefix falls back
// to always_on.
test('power timers of a scheme that is not there, and of broken records', () => {
  const settings = { ...defaultPowerSettings(), scheme: 'custom:gone' };
  expect(timersOfScheme(settings)).toEqual({ monitorTimeout: 15, diskTimeout: 60 });
  expect(timersOfScheme({ ...settings, scheme: 'gone' })).toEqual(settings.schemes.always_on);
  // The word 'soon' is no number, so the monitor gets 15, while the valid 5 for the disks is kept.
  // The scheme 'mine' did not exist and is created in the settings passed in.
  setSchemeTimers(settings, 'custom:mine', 'soon', 5);
  expect(settings.customSchemes).toEqual({ mine: { monitorTimeout: 15, diskTimeout: 5 } });
  // The broken scheme and customSchemes return to their defaults. Portable keeps its disk time of
  // 1 and has the missing monitor time filled in with 5.
  expect(clonePowerSettings({ scheme: 3, schemes: { portable: { diskTimeout: 1 } }, customSchemes: [] })).toEqual({
    ...defaultPowerSettings(),
    schemes: { ...defaultPowerSettings().schemes, portable: { monitorTimeout: 5, diskTimeout: 1 } },
  });
});

test('the monitor and the disks rest and wake', () => {
  // Must come before the machine is made and set, so that its countdowns run on the fake clock.
  vi.useFakeTimers();
  const machine = new PowerMachine();
  const onPowerSettingsChanged = vi.fn();
  window.appPinnet = { onPowerSettingsChanged };
  const touch = (kind: string) => window.dispatchEvent(new MouseEvent(kind));
  const settings = defaultPowerSettings();
  // Times are in minutes: the monitor rests after 60,000 ms and the disks after 120,000 ms. This
  // works because always_on is the scheme chosen by default.
  setSchemeTimers(settings, 'always_on', 1, 2);
  machine.applyPowerSettings(settings, 'init');
  // Applying with 'init' is the start of the system, not a change by the user, so the listener
  // hears nothing.
  expect(onPowerSettingsChanged).not.toHaveBeenCalled();
  vi.advanceTimersByTime(60_000);
  expect([machine.monitorInStandby, machine.disksSpunDown]).toEqual([true, false]);
  touch('mousemove'); // Too soon after the start of the standby.
  expect(machine.monitorInStandby).toBe(true);
  // The disks stop exactly two minutes after the start, so the movement that was ignored did not
  // set their countdown back.
  vi.advanceTimersByTime(60_000);
  expect(machine.disksSpunDown).toBe(true);
  // Movement wakes the monitor only. The disks need a press, as the following lines show.
  touch('mousemove');
  expect([machine.monitorInStandby, machine.disksSpunDown]).toEqual([false, true]);
  touch('mousemove');
  expect(machine.disksSpunDown).toBe(true);
  touch('mousedown');
  expect(machine.disksSpunDown).toBe(false);
  // Both answer false when there is nothing left to wake.
  expect([machine.wakeMonitorStandby(), machine.spinUpHardDisks()]).toEqual([false, false]);
  machine.setPowerSettings(settings, { silent: true });
  expect(onPowerSettingsChanged).not.toHaveBeenCalled();
  machine.applyPowerSettings(settings);
  expect(onPowerSettingsChanged).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

// The stored record knows only defrag, so calculator is filled in as installed, and the text in
// removedBuiltins is replaced by an empty list.
test('components: a stored state lacks the newer ones, a category counts its own, changes keep their order', () => {
  localStorage.setItem('orvane_appwiz_state', '{"components":{"defrag":false},"removedBuiltins":"all"}');
  const { components, removedBuiltins } = loadAppWizState();
  expect([components.defrag, components.calculator, removedBuiltins]).toEqual([false, true, []]);
  const category = getAppWizCategories().find(({ id }) => id === 'system')!;
  expect(getCategoryInstallState(category, components).status).toBe('partial');
  expect(getCategoryInstallState(category, {})).toMatchObject({ checkedCount: 0, selectedMb: 0, status: 'none' });
  // Compares the state before with the state after: defrag goes from off to on and counts as
  // added, backup from on to off and counts as removed.
  const { added, removed } = componentChanges(components, { ...components, defrag: true, backup: false });
  expect([added, removed].map((parts) => parts.map(({ id }) => id))).toEqual([['defrag'], ['backup']]);
});

test('a program that came with the machine is remembered once when it is removed', () => {
  const program = { id: 'pingle', title: 'Pingle', icon: '', size: 1, isBuiltin: true };
  // The state is loaded afresh each time, so the second round sees the id already stored and must
  // not add it again.
  for (let time = 0; time < 2; time++) uninstallAppWizProgram(program, loadAppWizState());
  expect(loadAppWizState().removedBuiltins).toEqual(['pingle']);
});

// Compares the functions themselves: silence puts another function in place of playDing, and
// leaving it must bring back the very same original, not a copy.
test('an event without a sound is silent, and hears its own again', () => {
  const { soundSys } = window;
  const ding = soundSys.playDing;
  applySoundFiles(filesOfScheme('nosounds'));
  expect(soundSys.playDing).not.toBe(ding);
  applySoundFiles(filesOfScheme('orvane'));
  expect(soundSys.playDing).toBe(ding);
  const notification = vi.spyOn(soundSys, 'playNotification').mockImplementation(() => {});
  for (const file of ['(None)', 'CHIMES.WAV', 'START.WAV']) playSoundFile(file);
  expect(notification).toHaveBeenCalledOnce();
});

test('a recorded sound belongs to an event as long as its file is there', () => {
  const own = 'C:\\My Documents\\HELLO.WAV';
  // A recording keeps its place in the list even though its file does not exist yet, while an
  // unknown name gives way to the default of that position, here CHORD.WAV.
  saveSoundFiles([own, 'nothing.wav']);
  expect(loadSoundFiles().slice(0, 2)).toEqual([own, 'CHORD.WAV']);
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  const notification = vi.spyOn(window.soundSys, 'playNotification').mockImplementation(() => {});
  // The test before leaves its spy in place, so spyOn can hand back the same one with a call
  // already counted.
  notification.mockClear();
  vfs.writeFile(['My Computer', 'C:', 'My Documents'], 'HELLO.WAV', 'data:audio/wav;base64,AAAA');
  playSoundFile(own);
  expect([play.mock.calls.length, notification.mock.calls.length]).toEqual([1, 0]);
  vfs.deleteItem(['My Computer', 'C:', 'My Documents'], 'HELLO.WAV', false);
  // With the file gone, the event falls back to the notification sound, so the count of played
  // recordings stays at 1.
  playSoundFile(own);
  expect([play.mock.calls.length, notification.mock.calls.length]).toEqual([1, 1]);
  vi.restoreAllMocks();
});
