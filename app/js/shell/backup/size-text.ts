import { i18n } from '../texts.ts';

export function sizeText(bytes?: number): string {
  const isEnglish = i18n.currentLang === 'en';
  const write = (value: number) => value.toLocaleString(isEnglish ? 'en-US' : 'ru-RU', { maximumFractionDigits: 1 });
  const kilobytes = Math.ceil((bytes ?? 0) / 1024);
  if (kilobytes < 1024) return `${write(kilobytes)} ${isEnglish ? 'KB' : 'КБ'}`;
  return `${write(kilobytes / 1024)} ${isEnglish ? 'MB' : 'МБ'}`;
}
