import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { bootRng, launchOrvaneBootSequence, startSystem } from './boot.ts';
import { vfs } from './files.ts';
import { defaultSettings, storeSettings } from './firmware/settings.ts';
import { soundSys } from './sound.ts';

const screen = document.getElementById('boot-screen')!;
const postScreen = document.getElementById('bios-post-screen')!;
const startUp = vi.spyOn(soundSys, 'playStartup').mockImplementation(() => {});

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  startUp.mockClear();
});
afterEach(() => vi.useRealTimers());

test('the boot screen stands, fades with the start-up sound, and is gone', () => {
  postScreen.classList.add('active');
  launchOrvaneBootSequence();
  expect(postScreen.classList.contains('active')).toBe(false);
  const state = () => [screen.style.display, screen.classList.contains('fade-out'), startUp.mock.calls.length];
  expect(state()).toEqual(['flex', false, 0]);
  vi.advanceTimersByTime(3199);
  expect(state()).toEqual(['flex', false, 0]);
  vi.advanceTimersByTime(1);
  expect(state()).toEqual(['flex', true, 1]);
  vi.advanceTimersByTime(600);
  expect(state()).toEqual(['none', true, 1]);
});

test('without a boot screen only the self-test disappears', () => {
  const parent = screen.parentElement!;
  screen.remove();
  postScreen.classList.add('active');
  launchOrvaneBootSequence();
  expect(postScreen.classList.contains('active')).toBe(false);
  expect(vi.getTimerCount()).toBe(0);
  parent.append(screen);
});

test.each([
  ['A,C,CDROM', true, 'A:'],
  ['C,A', true, undefined],
  ['A,C,CDROM', false, undefined],
])(
  'with the boot sequence %s and a startup disk (%s) the machine starts from %s',
  async (bootSequence, isThere, drive) => {
    const triggerDosMode = vi.fn();
    window.appShutdown = { triggerDosMode } as unknown as typeof window.appShutdown;
    document.body.classList.add('programs-ready');
    screen.style.display = 'none';
    storeSettings({ ...defaultSettings, features: { ...defaultSettings.features, bootSequence } });
    for (const name of ['BOOT.SYS', 'BRENNIC.COM']) {
      if (isThere) vfs.writeFile(['My Computer', 'A:'], name, 'x');
      else vfs.deleteItem(['My Computer', 'A:'], name, false);
    }
    startSystem();
    await vi.waitFor(() => expect(triggerDosMode.mock.calls.length > 0 || screen.style.display === 'flex').toBe(true));
    expect(triggerDosMode.mock.calls).toEqual(drive ? [[drive]] : []);
    storeSettings(defaultSettings);
  },
);

test('the generator of the art begins as it always did', () => {
  const random = bootRng(0);
  expect(random()).toBeCloseTo(1013904223 / 2 ** 32, 12);
  const again = bootRng(7);
  const same = bootRng(7);
  for (let call = 0; call < 100; call++) expect(again()).toBe(same());
});
