import { contextMenu, type MenuItem } from '#shell/context-menu.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { isGameWindow } from './boss-key.ts';
import { annoyances } from './options.ts';
import type { AppPinnet } from './pinnet.ts';

function wardrobeItems(pinnet: AppPinnet): MenuItem[] {
  const wardrobe = window.pinnetWardrobe;
  if (!wardrobe) return [];
  const owned = wardrobe.items.filter(({ id }) => wardrobe.isOwned(id));
  return [
    ...owned.map(({ id, name, english }) => ({
      label: inLanguage([name, english]),
      checked: wardrobe.isWorn(id),
      action: () => {
        if (id === 'sunglasses') pinnet.toggleGlasses();
        else if (wardrobe.isWorn(id)) wardrobe.takeOff(id);
        else wardrobe.equip(id);
      },
    })),
    { separator: true },
    {
      label: t('pinnet.takeOff'),
      disabled: !owned.some(({ id }) => wardrobe.isWorn(id)),
      action: () => {
        for (const { id } of owned) wardrobe.takeOff(id);
      },
    },
    { label: t('pinnet.wardrobeSite'), icon: 'gif-globe', action: () => pinnet.openWardrobeSite() },
  ];
}

const isPlaying = (): boolean =>
  [...winManager.windows.values()].some(({ id, isMinimized }) => !isMinimized && isGameWindow(id));

export function showMenu(pinnet: AppPinnet, event: MouseEvent): void {
  event.preventDefault();
  event.stopPropagation();
  const options = window.pinnetOptions;
  contextMenu.show(event.clientX, event.clientY, [
    ...(isPlaying() ? [{ label: t('pinnet.boss'), action: () => pinnet.triggerBossKey() }, { separator: true }] : []),
    { label: t('pinnet.ask'), bold: true, action: () => window.pinnetTalk?.ask() },
    { label: t('pinnet.letter'), action: () => window.pinnetLetters?.startWizard() },
    { label: t('pinnet.animate'), action: () => pinnet.playRandomAnimation() },
    { separator: true },
    { label: t('pinnet.wardrobe'), submenu: () => wardrobeItems(pinnet) },
    {
      label: t('pinnet.talkative'),
      submenu: annoyances.map((level) => ({
        label: t(`pinnet.${level}`),
        checked: pinnet.annoyance === level && 'dot',
        action: () => pinnet.setAnnoyance(level),
      })),
    },
    { label: t('pinnet.choose'), action: () => options?.openDialog('gallery') },
    { label: t('pinnet.options'), action: () => options?.openDialog('options') },
    { separator: true },
    { label: t('pinnet.hide'), action: () => pinnet.hide() },
  ]);
}
