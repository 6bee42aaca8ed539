import { capital } from '../../lib/capital.ts';
import { i18n, localeTag } from '../texts.ts';

const timeIn = (now: Date, seconds?: '2-digit'): string => {
  const hour = i18n.currentLang === 'en' ? 'numeric' : '2-digit';
  const text = now.toLocaleTimeString(localeTag(), { hour, minute: '2-digit', ...(seconds && { second: seconds }) });
  return text.replaceAll('\u202f', ' '); // The machine's font has no narrow blank.
};

export const timeText = (now: Date): string => timeIn(now);
export const secondsText = (now: Date): string => timeIn(now, '2-digit');

export const dateText = (now: Date): string =>
  capital(now.toLocaleDateString(localeTag(), { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' }));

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
