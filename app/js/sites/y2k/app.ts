// The year 2000 problem: a countdown, a test of the clock and its certificate.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'y2k',
    title: 'Час Ноль. Проблема 2000 года',
    about: 'Сколько дней осталось до двухтысячного и что станет с вашим холодильником.',
    topic: 'computers',
    words: '2000 год проблема дата часы биос y2k тест',
    load: async () => (await import('./site.ts')).y2kSite,
  });
}
