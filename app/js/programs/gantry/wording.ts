/*
 * Turns the state of a game into the words the client shows: price, language, status line, button
 * label and progress. The functions keep nothing themselves; they ask the store module at each
 * call, so a caller has to ask again after a change.
 */
import { sizeText } from '#shell/catalogue/sizes.ts';
import { i18n, numberText, t } from '#shell/texts.ts';
import { downloads, gameOf, getGameState, isInRussian, priceOf, type StoreState, sizeInKB } from './store.ts';
import '#shell/catalogue/texts.ts';
import './texts.ts';

export const dollars = (price: number): string => (price > 0 ? `$${price.toFixed(2)}` : t('gantry.free'));
/**
 * A display price written in the catalogue goes before the number, even an empty one, since ??
 * passes over only null and undefined.
 */
export const priceText = (id: string): string => gameOf(id).priceDisplay ?? dollars(priceOf(id));
export const tellsLanguages = (): boolean => i18n.getLanguage() === 'en';
export const languageOf = (id: string): string => t(isInRussian(id) ? 'gantry.russian' : 'gantry.english');
export const languageNote = (id: string): string =>
  tellsLanguages() && isInRussian(id) ? t('gantry.speaksRussian') : '';
export const speedText = (kbps: number): string => numberText(Math.round(kbps));

export function statusLabel(id: string): string {
  const size = sizeText(sizeInKB(id));
  const download = downloads.get(id);
  // Functions and not finished texts, so only the label of the actual state is built.
  const labels: Record<StoreState, () => string> = {
    installed: () => t('gantry.isInstalled'),
    // The state "downloading" already means that the map has an entry; the check is there for the
    // type, which allows undefined.
    downloading: () =>
      download ? t('gantry.isDownloading', sizeText(download.doneKB), sizeText(download.totalKB)) : '',
    owned: () => t('gantry.isOwned', size),
    store: () => t('gantry.isSold', priceText(id), size),
  };
  return labels[getGameState(id)]();
}

/**
 * The state "store" is left out because its label depends on the price, and buyLabel decides it.
 */
const primaryLabels: Record<Exclude<StoreState, 'store'>, string> = {
  installed: 'gantry.play',
  downloading: 'gantry.progress',
  owned: 'gantry.install',
};
export const isFree = (id: string): boolean => priceOf(id) === 0;
/** Nobody buys what costs nothing. */
export const buyLabel = (id: string): string => t(isFree(id) ? 'gantry.get' : 'gantry.buy');
/** What the wide button of a game says now. */
export const primaryLabel = (id: string): string => {
  const state = getGameState(id);
  return state === 'store' ? buyLabel(id) : t(primaryLabels[state]);
};

export function progressText(id: string): string {
  const download = downloads.get(id);
  if (!download) return '';
  // Rounded down, so 1023 of 1024 KB reads 99% and 100% waits for the last kilobyte.
  const percentage = Math.floor((download.doneKB / download.totalKB) * 100);
  return download.paused ? t('gantry.paused', percentage) : `${percentage}%`;
}
