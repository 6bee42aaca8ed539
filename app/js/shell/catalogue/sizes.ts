import { i18n, t } from '../texts.ts';

/** Kilobytes as a person reads them: "640 KB", "12.5 MB". */
export function sizeText(kilobytes: number): string {
  if (kilobytes < 1024) return t('setup.sizeSmall', Math.round(kilobytes));
  const megabytes = kilobytes / 1024;
  return t(
    'setup.size',
    megabytes.toFixed(megabytes < 100 ? 1 : 0).replace('.', i18n.currentLang === 'en' ? '.' : ','),
  );
}

/** What an entry weighs whose folder does not say it: always the same for the same id, between 2 and 40 MB. */
export function sizeOfEntry({ id, sizeKB }: { id: string; sizeKB?: number }): number {
  if (sizeKB) return sizeKB;
  let mixed = 7;
  for (const letter of id) mixed = (mixed * 31 + letter.charCodeAt(0)) % 38_000;
  return 2048 + mixed;
}
