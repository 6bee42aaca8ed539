import type { VirtualFileSystem } from '../files.ts';
import { i18n } from '../texts.ts';
import { note } from './display-names.ts';

/** With these words the note begins while its first half is in that language. */
const beginnings = { ru: '(English below.)', en: '(По-русски ниже.)' };

/** The note on the desktop stands there in both languages; the one in use comes first. What the user has changed stays. */
export function turnNote(disk: VirtualFileSystem): void {
  const node = disk.resolvePath([])?.children?.[note];
  const language = i18n.getLanguage();
  const other = beginnings[language === 'en' ? 'ru' : 'en'];
  if (typeof node?.content !== 'string' || !node.content.startsWith(other)) return;
  const [first, second, ...more] = node.content.slice(other.length).split('* * *');
  if (!first || !second || more.length > 0) return;
  node.content = [beginnings[language], second.trim(), '* * *', first.trim()].join('\n\n');
  disk.saveToStorage();
}
