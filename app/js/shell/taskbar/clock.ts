import { i18n } from '../texts.ts';

const locale = () => (i18n.currentLang === 'en' ? 'en-US' : 'ru-RU');

export const timeText = (now: Date): string =>
  now.toLocaleTimeString(locale(), { hour: i18n.currentLang === 'en' ? 'numeric' : '2-digit', minute: '2-digit' });

export const dateText = (now: Date): string =>
  now.toLocaleDateString(locale(), { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' });

/** Shows the time, and wakes only when the minute changes. */
export function runClock(clock: HTMLElement): { show(): void } {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const show = () => {
    const now = new Date();
    clock.textContent = timeText(now);
    clock.title = dateText(now);
    clearTimeout(timer);
    timer = setTimeout(show, 60_000 - (now.getSeconds() * 1000 + now.getMilliseconds()) + 5);
  };
  show();
  document.addEventListener('visibilitychange', () => document.hidden || show()); // Timers sleep with the page.
  return { show };
}
