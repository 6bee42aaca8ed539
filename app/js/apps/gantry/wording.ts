/*
 * Turns sizes, prices, game states and download progress into the texts shown in the windows. It
 * reads the store and changes nothing there.
 */
import { downloads, gameOf, getGameState, priceOf, type StoreState, sizeInKB } from './store.ts';

/**
 * 1023 gives '1023 КБ' and 1536 gives '1,5 МБ'; toFixed writes a point, which is swapped for the
 * comma.
 */
export const sizeText = (kilobytes: number): string =>
  kilobytes < 1024 ? `${Math.round(kilobytes)} КБ` : `${(kilobytes / 1024).toFixed(1).replace('.', ',')} МБ`;

export const dollars = (price: number): string => (price > 0 ? `$${price.toFixed(2)}` : 'бесплатно');
/**
 * A game's own price text wins over the computed one.
 */
export const priceText = (id: string): string => gameOf(id).priceDisplay ?? dollars(priceOf(id));

export function statusLabel(id: string): string {
  const size = sizeText(sizeInKB(id));
  const download = downloads.get(id);
  // Functions, so that just the label of the current state is worked out.
  const labels: Record<StoreState, () => string> = {
    installed: () => 'Установлена — готова к запуску',
    downloading: () => (download ? `Загрузка: ${sizeText(download.doneKB)} из ${sizeText(download.totalKB)}` : ''),
    owned: () => `В библиотеке, не установлена (${size})`,
    store: () => `Цена: ${priceText(id)} • ${size}`,
  };
  return labels[getGameState(id)]();
}

export const primaryLabels: Record<StoreState, string> = {
  installed: 'Играть',
  downloading: 'Ход загрузки',
  owned: 'Загрузить и установить',
  store: 'Купить...',
};

export function progressText(id: string): string {
  const download = downloads.get(id);
  if (!download) return '';
  // Rounded down, so 1023 of 1024 KB is still 99% and 100% appears when the whole size is in.
  return `${Math.floor((download.doneKB / download.totalKB) * 100)}%${download.paused ? ' пауза' : ''}`;
}
