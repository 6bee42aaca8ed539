import { escapeLines } from '../lib/escape.ts';
import { isValidName } from './dos/names.ts';
import './file-dialog/texts.ts';
import { t } from './texts.ts';
import { winManager } from './windows.ts';

/** Answers whether a file may have that name; if not, the user is told why. */
export function acceptFileName(name: string): boolean {
  if (isValidName(name)) return true;
  const message = escapeLines(t('fdlg.badName', name));
  winManager.openDialog({ title: t('menu.rename'), icon: 'warning', message });
  return false;
}
