/*
 * Builds the HTML string of the film player and fixes the highest volume step. The class names
 * written here are the ones `ZevvoPlayer` looks up later, so a renamed class must change in both
 * places. The string carries just the starting state; the player fills in states, times and
 * missing labels once it runs.
 */
import { filmTime } from '#kits/films/film-player.ts';
import type { Video } from '#kits/films/video.ts';
import { escape } from '#lib/escape.ts';
import { say } from './wording.ts';

/**
 * Number of volume bars, the slider's `aria-valuemax` and the divisor that turns a step into
 * loudness. Steps run from 0, silent, to 8.
 */
export const mostVolume = 8;

/** The player's element with its controls; `next` is the markup of the end screen's items. */
export function playerMarkup(video: Video, poster: string, next: string): string {
  // The bars stay out of the tab order and hidden from screen readers because the `zv-bars` span
  // around them is the one slider that takes focus. `data-bar` counts from 0 to 7.
  const bars = Array.from(
    { length: mostVolume },
    (_, bar) => `<button type="button" class="zv-bar" data-bar="${bar}" tabindex="-1" aria-hidden="true"></button>`,
  );
  const [start, subtitles] = [say('В начало', 'To the beginning'), say('Субтитры', 'Subtitles')];
  const whole = say('Во весь экран', 'Full screen');
  // The loading note starts visible, while the message, the big button and the end screen start
  // hidden. The loop and mute buttons have no label here; `paintLoop` and `paintVolume` supply it.
  return (
    `<div class="zv-player"><div class="zv-screen" tabindex="0" role="group" aria-label="${escape(video.title)}">` +
    `<img class="zv-poster" src="${encodeURI(poster)}" alt=""><canvas class="zv-canvas"></canvas>` +
    `<div class="zv-lines" aria-live="off"></div>` +
    `<div class="zv-loading"><span>${say('Видео загружается…', 'The video is loading…')}</span></div><div class="zv-message" role="alert" hidden></div>` +
    `<button type="button" class="zv-big" aria-label="${say('Смотреть', 'Watch')}" hidden></button>` +
    `<div class="zv-end" hidden><div class="zv-end-head">${say('Понравилось? Дальше можно посмотреть:', 'Did you like it? Next you could watch:')}</div><div class="zv-end-items">${next}</div>` +
    `<button type="button" class="zv-btn zv-again">${say('Смотреть ещё раз', 'Watch again')}</button></div></div>` +
    `<div class="zv-seek" role="slider" tabindex="0" aria-label="${say('Время', 'Time')}" aria-valuemin="0" aria-valuemax="${Math.round(video.duration)}" aria-valuenow="0">` +
    `<div class="zv-played"></div><div class="zv-knob"></div></div>` +
    `<div class="zv-controls"><button type="button" class="zv-pp" aria-label="${say('Смотреть', 'Watch')}"></button>` +
    `<button type="button" class="zv-stop" aria-label="${start}" title="${start}"></button>` +
    `<span class="zv-time"><span class="zv-cur">0:00</span> / ${filmTime(video.duration)}</span>` +
    `<button type="button" class="zv-text" title="${subtitles}" aria-label="${subtitles}">${say('Т', 'T')}</button>` +
    `<button type="button" class="zv-loop"></button>` +
    `<button type="button" class="zv-whole" title="${whole} (F)" aria-label="${whole}"></button>` +
    `<button type="button" class="zv-mute"></button><span class="zv-bars" role="slider" tabindex="0" aria-label="${say('Громкость', 'Volume')}" aria-valuemin="0" aria-valuemax="${mostVolume}">${bars.join('')}</span></div></div>`
  );
}
