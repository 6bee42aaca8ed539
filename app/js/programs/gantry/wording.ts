import { sizeText } from '#shell/catalogue/sizes.ts';
import { i18n, numberText, t } from '#shell/texts.ts';
import { downloads, gameOf, getGameState, priceOf, type StoreState, sizeInKB } from './store.ts';
import '#shell/catalogue/texts.ts';
import './texts.ts';

export const dollars = (price: number): string => (price > 0 ? `$${price.toFixed(2)}` : t('gantry.free'));
export const priceText = (id: string): string => gameOf(id).priceDisplay ?? dollars(priceOf(id));
/** On an English machine: a game without English says so in its English text. */
export const isInRussian = (id: string): boolean => /\bRussian\b/.test(gameOf(id).about?.[1] ?? '');
export const tellsLanguages = (): boolean => i18n.getLanguage() === 'en';
export const languageOf = (id: string): string => t(isInRussian(id) ? 'gantry.russian' : 'gantry.english');
export const languageNote = (id: string): string =>
  tellsLanguages() && isInRussian(id) ? t('gantry.speaksRussian') : '';
export const speedText = (kbps: number): string => numberText(Math.round(kbps));

export function statusLabel(id: string): string {
  const size = sizeText(sizeInKB(id));
  const download = downloads.get(id);
  const labels: Record<StoreState, () => string> = {
    installed: () => t('gantry.isInstalled'),
    downloading: () =>
      download ? t('gantry.isDownloading', sizeText(download.doneKB), sizeText(download.totalKB)) : '',
    owned: () => t('gantry.isOwned', size),
    store: () => t('gantry.isSold', priceText(id), size),
  };
  return labels[getGameState(id)]();
}

const primaryLabels: Record<StoreState, string> = {
  installed: 'gantry.play',
  downloading: 'gantry.progress',
  owned: 'gantry.install',
  store: 'gantry.buy',
};
/** What the wide button of a game says now. */
export const primaryLabel = (id: string): string => t(primaryLabels[getGameState(id)]);

export function progressText(id: string): string {
  const download = downloads.get(id);
  if (!download) return '';
  const percentage = Math.floor((download.doneKB / download.totalKB) * 100);
  return download.paused ? t('gantry.paused', percentage) : `${percentage}%`;
}
