/*
 * Plays a film by painting it on a canvas in step with a time counter, and turns single frames
 * into still pictures for the film strips. stillSource runs while the HTML is being built and
 * either hands out a finished picture or leaves a marker, which developStills resolves once the
 * page is attached. Finished stills stay in a module-wide map, so a later page gets them at once.
 */
import { TunePlayer } from '#kits/sites/tune-player.ts';
import { formatClock } from '#lib/clock-text.ts';
import { filmSize } from '#shell/films/magazine.ts';
import { songNamed } from '#shell/music/songs.ts';
import { pageLife } from '#shell/sites/showing.ts';
import { clips, type VaultClip } from './clips.ts';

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
  life.onEnd(() => tunes.stop());
  let at = 0;
  let isPlaying = false;

  const draw = () => {
    clip.paint(pen, at);
    slider.value = String(at);
    time.textContent = `${formatClock(at, true)} / ${formatClock(clip.seconds, true)}`;
    // The last caption that has begun wins, so captions must be sorted by start: with starts 0 and
    // 5, time 4.9 shows the first.
    caption.textContent = clip.captions.findLast(([from]) => from <= at)?.[1] ?? '';
  };
  const play = (wanted: boolean) => {
    isPlaying = wanted;
    button.textContent = wanted ? '❚❚ Пауза' : '▶ Пуск';
    if (!wanted) tunes.stop();
    else {
      // Pressing play at the end starts over; without this the next frame would stop the film
      // again.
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
    // At 59.99 of 60 seconds a step of 0.03 is cut to 60, the last frame is drawn, and then
    // play(false) halts the film.
    at = Math.min(clip.seconds, at + seconds);
    draw();
    if (at >= clip.seconds) play(false);
  });
  draw();
}

const stills = new Map<string, string>();

/**
 * develop splits this at the space, so a clip id must not contain one.
 */
const keyOf = (clip: VaultClip, seconds: number) => `${clip.id} ${seconds}`;

/** Where the picture of a frame comes from; one that was never shown is developed when the page is there. */
export function stillSource(clip: VaultClip, seconds: number): string {
  const address = stills.get(keyOf(clip, seconds));
  return address ? `src="${address}"` : `data-still="${keyOf(clip, seconds)}"`;
}

function develop(key: string): string {
  const [id, seconds] = key.split(' ');
  const clip = clips.find((each) => each.id === id);
  const canvas = Object.assign(document.createElement('canvas'), filmSize);
  const pen = canvas.getContext('2d');
  if (pen) clip?.paint(pen, Number(seconds));
  const address = canvas.toDataURL();
  stills.set(key, address);
  return address;
}

/** One after the other, so that the page never waits for them. */
export function developStills(container: HTMLElement): void {
  const life = pageLife(container);
  const late = [...container.querySelectorAll<HTMLImageElement>('[data-still]')];
  const next = () => {
    const image = late.shift();
    if (!image) return;
    const { still = '' } = image.dataset;
    // The same still may have been developed already for an earlier image in the queue.
    image.src = stills.get(still) ?? develop(still);
    // A fresh task for each still lets the browser draw and react in between.
    life.after(0, next);
  };
  next();
}
