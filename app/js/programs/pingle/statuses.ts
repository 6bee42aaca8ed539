/*
 * Gives the five statuses their Russian and English texts and makes recoloured icons for three of
 * them by swapping palette letters in the base art. The helpers take any string, so a status
 * outside the table falls back to the online icon.
 */
import type { IconArt } from '#shell/icons.ts';
import type { TextPair } from '#shell/texts.ts';
import { icon, icons } from './icon.ts';

export type Status = 'online' | 'away' | 'dnd' | 'na' | 'offline';

export const statuses: Readonly<Record<Status, TextPair>> = {
  online: ['В сети', 'Online'],
  away: ['Отошёл', 'Away'],
  dnd: ['Не беспокоить', 'Do Not Disturb'],
  na: ['Недоступен', 'Not Available'],
  offline: ['Не в сети', 'Offline'],
};

export const isReachable = (status: string): boolean => status !== 'offline' && status !== 'na';

/** The colours that take the place of the greens of the little face. */
const paints: Partial<Record<Status, Record<string, string>>> = {
  away: { e: 'm', l: 'h', L: 'M', G: 'H', E: 'W' },
  dnd: { e: 'q', l: 'x', L: 'X', G: 'R', E: 'R' },
  na: { e: 'i', l: 's', L: 'S', G: 'd', E: 'D' },
};

const repaint = ({ large, small = '' }: IconArt, paint: Record<string, string>): IconArt => {
  // Each letter is looked up once in the source art, so swaps never chain; a letter without an
  // entry stays as it was.
  const changed = (art: string) => art.replace(/[A-Za-z]/g, (colour) => paint[colour] ?? colour);
  return { large: changed(large), small: changed(small) };
};

export const statusIcons: Record<string, IconArt> = {
  pingle: icon,
  'pingle-online': icon,
  ...icons,
  ...Object.fromEntries(Object.entries(paints).map(([status, paint]) => [`pingle-${status}`, repaint(icon, paint)])),
};

/**
 * Object.hasOwn keeps inherited names such as toString from passing as statuses.
 */
export const iconOfStatus = (status: string): string =>
  Object.hasOwn(statuses, status) ? `pingle-${status}` : 'pingle-online';
