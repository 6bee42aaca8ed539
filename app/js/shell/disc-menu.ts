import type { MenuItem } from './controls/open-menu.ts';
import { discIds, discLabel, discState } from './files/cd-rom.ts';
import { vfs } from './files.ts';
import { addTexts, t } from './texts.ts';

addTexts({
  'discMenu.insert': ['Вставить диск', 'Insert Disc'],
  'discMenu.eject': ['Извлечь диск', 'Eject Disc'],
});

export const discName = (discId: string): string => discLabel(discState(discId)).replace(/ \(D:\)$/, '');

/** Changes the disc in the drive for another of those that lie beside the machine. */
export function discMenu(): MenuItem[] {
  const { inserted, discId } = vfs.cdRomState;
  return [
    {
      label: t('discMenu.insert'),
      submenu: discIds.map((id) => ({
        label: discName(id),
        checked: inserted && id === discId && 'dot',
        action: () => vfs.insertCdRom('D:', id),
      })),
    },
    { label: t('discMenu.eject'), disabled: !inserted, action: () => vfs.ejectCdRom() },
  ];
}
