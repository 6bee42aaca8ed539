import { afterEach, expect, test, vi } from 'vitest';
import { registryKeyAt } from '#shell/registry/keys.ts';
import { winManager } from '#shell/windows.ts';
import { actorFile, PinnetOptions } from './options.ts';

const path = ['My Computer', 'HKEY_CURRENT_USER', 'Software', 'Quorvex', 'Deskwell', 'Assistant'];
const registry = () => JSON.parse(localStorage.getItem('orvane_registry_data') ?? 'null');
const values = () => registryKeyAt(registry(), path)?.values ?? {};

afterEach(() => {
  winManager.closeAllWindows();
  delete window.appPinnet;
});

test('a stored option of the wrong kind gives its default', () => {
  localStorage.setItem(
    'orvane_pinnet_options',
    JSON.stringify({ enabled: 'no', annoyance: 'chaos', tipsMode: 'loud' }),
  );
  const options = new PinnetOptions();
  expect(options.get('enabled')).toBe(true);
  expect(options.get('annoyance')).toBe('chaos');
  expect(options.get('tipsMode')).toBe('bulb');
});

test('the registry shows the options, and another actor written there is put back', () => {
  const options = new PinnetOptions();
  expect(options.mirror()).toBe(false); // There is no registry yet.
  localStorage.setItem('orvane_registry_data', JSON.stringify({ keys: {} }));
  options.set('tipsMode', 'balloon');
  expect(values()).toMatchObject({
    AsstFile: { type: 'REG_SZ', data: actorFile },
    AsstTipsBulb: { type: 'REG_DWORD', data: 0 },
    AsstSound: { type: 'REG_DWORD', data: 1 },
  });
  expect(options.takeRegistryFile()).toBeUndefined();
  const root = registry();
  Object.assign(registryKeyAt(root, path)?.values ?? {}, { AsstFile: { type: 'REG_SZ', data: 'WOOFIN.ACS' } });
  localStorage.setItem('orvane_registry_data', JSON.stringify(root));
  expect(options.takeRegistryFile()).toBe('WOOFIN.ACS');
  expect(values().AsstFile?.data).toBe(actorFile);
});

test('what was changed in the registry counts from the next start on', () => {
  localStorage.setItem('orvane_registry_data', JSON.stringify({ keys: {} }));
  const options = new PinnetOptions();
  options.mirror();
  const root = registry();
  Object.assign(registryKeyAt(root, path)?.values ?? {}, {
    AsstSound: { type: 'REG_DWORD', data: 0 },
    AsstAnnoyance: { type: 'REG_SZ', data: 'shouting' },
  });
  localStorage.setItem('orvane_registry_data', JSON.stringify(root));
  options.adoptRegistry();
  expect([options.get('sounds'), options.get('annoyance'), options.get('letters')]).toEqual([false, 'normal', true]);
});

test('switched off in the dialog, it shows no other actor', () => {
  const setEnabled = vi.fn();
  window.appPinnet = { setEnabled };
  const options = new PinnetOptions();
  const trySwitch = vi.spyOn(options, 'trySwitch');
  options.apply({ enabled: false }, 'woofin');
  expect(setEnabled).toHaveBeenCalledWith(false, 'options');
  expect(trySwitch).not.toHaveBeenCalled();
  options.apply({}, 'pinnet');
  expect(trySwitch).not.toHaveBeenCalled();
});
