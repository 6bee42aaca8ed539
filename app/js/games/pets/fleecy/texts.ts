/*
 * Holds the flock's texts for tray and commands, Russian first and English second; the settings
 * window uses fleecy.more from here too, and the number of sheep replaces the braces in
 * fleecy.tray.
 */
import type { TextPair } from '#shell/texts.ts';

export const texts: Record<string, TextPair> = {
  'fleecy.tray': [
    'Fleecy 98 (Fleecy.exe) — овечек: {0} (ЛКМ: +овечка, ПКМ: свойства)',
    'Fleecy 98 (Fleecy.exe) — sheep: {0} (Click: +sheep, Right-click: properties)',
  ],
  'fleecy.feed': ['Угостить ромашкой', 'Offer a daisy'],
  'fleecy.bathe': ['Выкупать', 'Bathe'],
  'fleecy.lull': ['Уложить спать', 'Put to bed'],
  'fleecy.dance': ['Попросить станцевать', 'Ask for a dance'],
  'fleecy.more': ['Ещё одна овечка', 'Another sheep'],
  'fleecy.sendHome': ['Отправить домой', 'Send home'],
  'fleecy.properties': ['Свойства', 'Properties'],
};
