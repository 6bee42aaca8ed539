import { capital } from '../../lib/capital.ts';
import { i18n, localeTag } from '../texts.ts';

const two = (value: number) => String(value).padStart(2, '0');
const timeIn = (now: Date, seconds?: '2-digit'): string => {
  const isEnglish = i18n.currentLang === 'en';
  const hours = now.getHours();
  const rest = `:${two(now.getMinutes())}${seconds ? `:${two(now.getSeconds())}` : ''}`;
  return isEnglish ? `${hours % 12 || 12}${rest} ${hours < 12 ? 'AM' : 'PM'}` : two(hours) + rest;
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
    setTimeout(
      () => {
        clock.title = dateText(now);
      },
      clock.title ? 0 : 2000,
    );
    clearTimeout(timer);
    timer = setTimeout(show, 60_000 - (now.getSeconds() * 1000 + now.getMilliseconds()) + 5);
  };
  show();
  document.addEventListener('visibilitychange', () => document.hidden || show()); // Timers sleep with the page.
  return { show };
}
