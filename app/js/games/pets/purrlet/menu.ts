/*
 * Builds the cat's context menu afresh at each opening, so that labels and marks follow the
 * settings of that moment. The two switches change the settings object themselves and then have
 * the cat save it, while the other entries leave the work to a method of the cat.
 */
import { contextMenu } from '#shell/context-menu.ts';
import { inLanguage, t } from '#shell/texts.ts';
import type { AppPurrlet } from './purrlet.ts';
import { modes } from './settings.ts';

export function openMenu(cat: AppPurrlet, x: number, y: number): void {
  const { settings } = cat;
  const flip = (key: 'pawprints' | 'sound') => ({
    label: t(`purrlet.${key}`),
    checked: settings[key],
    action: () => {
      // This is the cat's own settings object, not a copy, so the new value must be in it before
      // saveSettings writes it out.
      settings[key] = !settings[key];
      cat.saveSettings();
    },
  });
  contextMenu.show(x, y, [
    { label: t(cat.getCurrentCoat().secret ? 'purrlet.praise' : 'purrlet.pet'), action: () => cat.pet() },
    { label: t('purrlet.yarn'), action: () => cat.throwYarn() },
    { separator: true },
    ...modes.map((mode) => ({
      label: t(`purrlet.mode.${mode}`),
      checked: settings.mode === mode && ('dot' as const),
      action: () => cat.setMode(mode),
    })),
    { separator: true },
    {
      label: t('purrlet.coat'),
      submenu: cat.getVisibleCoatIds().map((id) => ({
        label: inLanguage([cat.getCoats()[id]!.nameRu, cat.getCoats()[id]!.nameEn]),
        checked: settings.coat === id && ('dot' as const),
        action: () => cat.setCoat(id),
      })),
    },
    flip('pawprints'),
    flip('sound'),
    { separator: true },
    { label: t('purrlet.basket'), bold: true, action: () => cat.openBasket() },
    { label: t('purrlet.home'), action: () => cat.stop() },
  ]);
}
