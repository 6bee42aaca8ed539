import { vfs } from '#shell/files.ts';

/** Puts a disc of office games into the drive, unless it is there, and opens its launcher. */
export function playDisc(disc: 'office_games_98' | 'office_games_2'): unknown {
  const { inserted, discId } = vfs.cdRomState;
  if (!inserted || discId !== disc) vfs.insertCdRom('D:', disc);
  const launcher = disc === 'office_games_2' ? window.appOg2Launcher : window.appOfficeLauncher;
  return launcher?.open ? launcher.open() : window.appExplorer?.open(['My Computer', 'D:']);
}
