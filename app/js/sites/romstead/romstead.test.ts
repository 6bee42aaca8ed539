/*
 * Tries the site's downloads and addresses against the shell's own file store and console. The
 * programs are loaded once before the tests, because playing a cartridge needs window.appEmulator
 * to be there.
 */
import { beforeAll, expect, test } from 'vitest';
import { cartridges } from '#shell/cartridges.ts';
import { paths, vfs } from '#shell/files.ts';
import { loadPrograms } from '#shell/load-programs.ts';
import { winManager } from '#shell/windows.ts';
import { romsteadSite } from './site.ts';

type Console = { activeRom: { id: string } | null; currentSys: string };
const running = () => window.appEmulator as unknown as Console;

beforeAll(loadPrograms);

test('every cartridge of the site runs in the console', async () => {
  for (const { id, file } of cartridges) {
    expect(romsteadSite.playRomInEmulator(id)).toBe(file);
    // The file name comes back at once, while the console may take the cartridge up later, so its
    // state is polled.
    await expect.poll(() => running().activeRom?.id).toBe(id);
  }
  expect(romsteadSite.playRomInEmulator('nothing')).toBeNull();
  winManager.closeWindow('app_emulator');
});

test('an emulator program replaces itself; what cannot be written has no name', () => {
  expect(romsteadSite.downloadEmulatorExe('vantix98.exe', 'vantor')).toBe('VANTIX98.EXE');
  // The same file name with another core takes the first program's place, as the korvo core below
  // shows.
  expect(romsteadSite.downloadEmulatorExe('vantix98.exe', 'korvo')).toBe('VANTIX98.EXE');
  expect(vfs.resolvePath([...paths.downloads, 'VANTIX98.EXE'])).toMatchObject({ type: 'app', core: 'korvo' });
  // A read-only file under that name makes the next write fail, which comes back as an empty name.
  vfs.writeFile(paths.downloads, 'VANTIX98.EXE', { attrs: { readonly: true } } as object);
  expect(romsteadSite.downloadEmulatorExe('vantix98.exe', 'korvo')).toBe('');
});

test('addresses', () => {
  expect(romsteadSite.parseUrl('http://WWW.romstead.rec/System/VANTOR/?a=1#x')).toEqual({
    path: '/system/vantor',
    params: { a: '1' },
  });
  expect(romsteadSite.renderSystem('none')).toContain('Нет такой приставки');
});
