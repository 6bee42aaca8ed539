/*
 * Plays painted film clips on a page's canvas and makes still pictures of them. A clip paints any
 * moment on request, so playing is only a matter of moving a position forward and painting again.
 * The tune player and the cache of stills are shared by all pages, while position and playing
 * state belong to one call of `startScreen`.
 */
import { formatClock } from '../../lib/clock-text.ts';
import { filmSize } from '../../shell/films/magazine.ts';
import { songNamed } from '../../shell/music/songs.ts';
import { TunePlayer } from '../../shell/sites/kit/tune-player.ts';
import { pageLife } from '../../shell/sites/showing.ts';
import type { VaultClip } from './clips.ts';

const tunes = new TunePlayer();

/** The projector of a page: draws the film while it plays, and ends with the page. */
export function startScreen(root: HTMLElement, container: HTMLElement, clip: VaultClip): void {
  const life = pageLife(container);
  const canvas = root.querySelector('canvas');
  const pen = canvas?.getContext('2d');
  const slider = root.querySelector<HTMLInputElement>('input');
  const [caption, time, button] = ['figcaption', 'output', 'button'].map((tag) => root.querySelector<HTMLElement>(tag));
  if (!canvas || !pen || !slider || !caption || !time || !button) return;
  Object.assign(canvas, filmSize);
  // The player outlives the page, so the tune has to be stopped when the page ends.
  life.onEnd(() => tunes.stop());
  let at = 0;
  let isPlaying = false;

  const draw = () => {
    clip.paint(pen, at);
    slider.value = String(at);
    time.textContent = `${formatClock(at, true)} / ${formatClock(clip.seconds, true)}`;
    // The last caption already begun wins, so captions must stand in order of time: with starts at
    // 0, 4 and 8, second 5 shows the one from 4.
    caption.textContent = clip.captions.findLast(([from]) => from <= at)?.[1] ?? '';
  };
  const play = (wanted: boolean) => {
    isPlaying = wanted;
    button.textContent = wanted ? '❚❚ Пауза' : '▶ Пуск';
    if (!wanted) tunes.stop();
    else {
      // At the end, play starts over; otherwise the next frame would stop it at once.
      if (at >= clip.seconds) at = 0;
      tunes.play(clip.id, songNamed(clip.song), () => {});
    }
  };
  button.addEventListener('click', () => play(!isPlaying));
  canvas.addEventListener('click', () => play(!isPlaying));
  slider.addEventListener('input', () => {
    at = Number(slider.value);
    draw();
  });
  life.frames((seconds) => {
    if (!isPlaying) return;
    // Clamped to the length: at 9.99 of 10 seconds, a frame of 0.02 gives exactly 10, which is
    // drawn before playing stops.
    at = Math.min(clip.seconds, at + seconds);
    draw();
    if (at >= clip.seconds) play(false);
  });
  draw();
}

const stills = new Map<string, string>();

/** A frame of a film as a picture's address. */
export function stillAddress(clip: VaultClip, seconds: number): string {
  // Clip and moment together make the key, so painting and encoding happen once for each pair.
  const key = `${clip.id} ${seconds}`;
  let address = stills.get(key);
  if (!address) {
    const canvas = Object.assign(document.createElement('canvas'), filmSize);
    const pen = canvas.getContext('2d');
    if (pen) clip.paint(pen, seconds);
    address = canvas.toDataURL();
    stills.set(key, address);
  }
  return address;
}
