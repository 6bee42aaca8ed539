/*
 * Drives the firmware screens in a real page through key presses, and checks what they show and
 * store. All tests share one `biosEngine`, one `onFinished` mock and the two screen elements, so
 * the hooks reset the failure count and hide the screens between tests. Most tests begin with
 * `startWith`, which sets the features and starts the machine. Password checks finish later than
 * the key press, so those steps wait for the screen to change.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { setPassword } from './firmware/passwords.ts';
import { defaultSettings, readStoredSettings, storeSettings } from './firmware/settings.ts';
import { biosEngine } from './firmware.ts';
import { soundSys } from './sound.ts';

const onFinished = vi.fn();
const postScreen = document.getElementById('bios-post-screen')!;
const setupScreen = document.getElementById('bios-setup-screen')!;
const press = (keys: string) => userEvent.keyboard(keys);
/**
 * Sends the event within the same call, while `press` has to be awaited.
 */
const strike = (key: string) => document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
const modal = () => biosEngine.currentModal?.textContent ?? '';
/**
 * Done when the field is empty. A field that has gone counts as empty too, so this serves for
 * right and wrong passwords alike.
 */
const enterPassword = async (text: string) => {
  await press(`${text}{Enter}`);
  await vi.waitFor(() => expect(document.querySelector<HTMLInputElement>('.bios-field')?.value ?? '').toBe(''));
};
/**
 * The defaults are cloned, so a value changed in one test does not reach the next through the
 * shared object.
 */
const startWith = (features: object) => {
  biosEngine.settings = { ...structuredClone(defaultSettings), features: { ...defaultSettings.features, ...features } };
  biosEngine.startPost(onFinished);
};

beforeEach(() => {
  soundSys.setMuted(true);
  // The count lives in the engine and would otherwise carry over and halt a later test early.
  biosEngine.failedPasswords = 0;
  onFinished.mockClear();
});
afterEach(() => {
  biosEngine.stopPost();
  biosEngine.closeModal();
  // While a screen has this class the firmware keeps the keys, so one left active would swallow
  // those of the next test.
  postScreen.classList.remove('active');
  setupScreen.classList.remove('active');
});

test('Escape skips the memory test once, Enter finishes the rest', async () => {
  const beep = vi.spyOn(soundSys, 'playPostBeep');
  startWith({});
  strike('Escape'); // At once: the memory test would not wait for a slow keyboard.
  // The second press must change nothing, which the single beep below confirms.
  strike('Escape');
  expect(document.getElementById('post-mem-count')?.textContent).toBe('65536K');
  expect(document.getElementById('post-mem-status')?.textContent).toBe('OK');
  expect(beep).toHaveBeenCalledOnce();
  await press('{Enter}');
  expect(postScreen.textContent).toContain('Boot from ATAPI CD-ROM : Failure ...');
  expect(onFinished).toHaveBeenCalledOnce();

  biosEngine.startPost(); // Without a callback the one before is used again.
  biosEngine.finishPostInstantly();
  // Two in all: the mock is cleared between tests, not within one.
  expect(onFinished).toHaveBeenCalledTimes(2);
});

test('keys stay with the firmware while its screen is shown', async () => {
  const outside = vi.fn();
  window.addEventListener('keydown', outside);
  startWith({});
  // Starting again over a running machine must leave the handling of keys as it was.
  startWith({});
  await press('a');
  expect(outside).not.toHaveBeenCalled();
  // The class alone decides: the machine is not stopped here, yet the next key reaches the window.
  // The total of one call shows that the earlier key never did.
  postScreen.classList.remove('active');
  await press('a');
  expect(outside).toHaveBeenCalledOnce();
  window.removeEventListener('keydown', outside);
});

test('without a system the machine waits, and tries again when asked', async () => {
  window.openOrvaneStartupMenu = vi.fn();
  // With this boot sequence no system is found, so F8 has no startup menu to open and `onFinished`
  // stays uncalled.
  startWith({ bootSequence: 'A' });
  await press('{F8}');
  expect(window.openOrvaneStartupMenu).not.toHaveBeenCalled();
  biosEngine.finishPostInstantly();
  expect(biosEngine.bootFailed).toBe(true);
  expect(onFinished).not.toHaveBeenCalled();
  await press('{Enter}');
  expect(biosEngine.postRunning).toBe(true);
});

test('the boot password is asked for, and three wrong entries at any prompt halt the machine', async () => {
  startWith({ securityOption: 'System' });
  expect(biosEngine.postRunning).toBe(true); // No password is set yet.

  await setPassword('supervisor', 'secret');
  // The whole store is searched, so the password may not appear in plain form under any key.
  expect(JSON.stringify(localStorage)).not.toContain('secret');
  startWith({ securityOption: 'System' });
  expect(biosEngine.postRunning).toBe(false);
  await enterPassword('secret');
  await vi.waitFor(() => expect(biosEngine.postRunning).toBe(true));

  await biosEngine.openSetup();
  // Two wrong entries here and a third at the boot prompt add up to the halt. So the count is
  // shared by both prompts and survives the restart between them.
  await enterPassword('one');
  await vi.waitFor(() => expect(modal()).toContain('Invalid password. 2 attempt(s) left'));
  await enterPassword('two');
  await vi.waitFor(() => expect(modal()).toContain('Invalid password. 1 attempt(s) left'));
  await press('{Escape}'); // Leaves the utility; the machine starts and asks again.
  expect(modal()).toContain('Enter Password');
  await press('three{Enter}');
  await vi.waitFor(() => expect(modal()).toContain('SYSTEM HALTED'));
  // Neither key leads out of the halted state.
  await press('{Escape}{Enter}');
  expect(modal()).toContain('SYSTEM HALTED');
});

test('the setup utility changes a value, counts it, and keeps it when asked to', async () => {
  // Gives the store a known start, so the value read at the end must have been saved by this test.
  storeSettings(defaultSettings);
  startWith({});
  await press('{Delete}');
  await vi.waitFor(() => expect(setupScreen.textContent).toContain('BIOS FEATURES SETUP'));
  await press('{ArrowDown}{Enter}{-}'); // The first row of the features, one value back from its first.
  expect(biosEngine.settings.features.virusWarning).toBe('Enabled');
  // The first Escape leaves the features, the second asks about leaving the utility.
  await press('{Escape}{Escape}');
  expect(modal()).toContain('1 unsaved change will be discarded');
  // 'n' declines to leave and keeps the change; F10 and Enter then save it and restart.
  await press('n{F10}{Enter}');
  expect(biosEngine.isSetupVisible()).toBe(false);
  expect(biosEngine.postRunning).toBe(true);
  // Read from the store, not from the engine, whose copy had changed before saving.
  expect(readStoredSettings().features.virusWarning).toBe('Enabled');
});

test('who knows only the user password changes nothing but that', async () => {
  await setPassword('supervisor', 'chief');
  await setPassword('user', 'clerk');
  await biosEngine.openSetup();
  await enterPassword('clerk');
  await vi.waitFor(() => expect(biosEngine.setup?.accessLevel).toBe('user'));
  // Taken after the wait, when the utility exists and the access level is known.
  const { setup } = biosEngine;
  expect(setup?.mainMenuItems[setup.mainMenuIndex]?.id).toBe('userPass');
  // Moves off the password entry and tries to open another one. With user access no submenu may
  // open.
  await press('{ArrowLeft}{Enter}');
  expect(setup?.activeSubmenu).toBeUndefined();
});
