import type { MenuItem } from './controls/open-menu.ts';
import { discIds, discLabel, discState } from './files/cd-rom.ts';
import { type FilePath, vfs } from './files.ts';
import { openVfsItem } from './start-menu/commands.ts';
import { addTexts, t } from './texts.ts';

addTexts({
  'discMenu.insert': ['Вставить диск', 'Insert Disc'],
  'discMenu.eject': ['Извлечь диск', 'Eject Disc'],
});

export const discName = (discId: string): string => discLabel(discState(discId)).replace(/ \(D:\)$/, '');

const drive: FilePath = ['My Computer', 'D:'];

/** A new disc shows itself, as its AUTORUN.INF asks. */
function insertDisc(id: string): void {
  vfs.insertCdRom('D:', id);
  const program = /^open=(.+)$/m.exec(vfs.readFile(drive, 'AUTORUN.INF') ?? '')?.[1]?.trim();
  if (program) openVfsItem(drive, program, program);
}

/** Changes the disc in the drive for another of those that lie beside the machine. */
export function discMenu(): MenuItem[] {
  const { inserted, discId } = vfs.cdRomState;
  return [
    {
      label: t('discMenu.insert'),
      submenu: discIds.map((id) => ({
        label: discName(id),
        checked: inserted && id === discId && 'dot',
        action: () => insertDisc(id),
      })),
    },
    { label: t('discMenu.eject'), disabled: !inserted, action: () => vfs.ejectCdRom() },
  ];
}
