/*
 * Runs the page of one clip: finds the controls in the markup, wires them to the film player it
 * extends, and writes that player's state back to the page. Buttons, drags and keys end in a
 * toggle, a seek or a change of volume. The sound settings are a single object, loaded in the
 * constructor, changed in place, applied to the audio and saved through the site. The controls are
 * wired by start, so a player that is merely constructed does not answer them.
 */
import type { Clip } from '#kits/films/clip.ts';
import { type Film, FilmPlayer, type FrameFacts, filmTime } from '#kits/films/film-player.ts';
import { dragAlong, pressPicture, takeKeys } from '#kits/films/picture.ts';
import type { PoligonSite } from './site.ts';
import { say } from './wording.ts';

export const noAccelerator = (): string =>
  say(
    'Для просмотра нужен 3D-ускоритель. Браузер не дал доступ к WebGL, поэтому клип не запускается.',
    'To watch this you need a 3D accelerator. The browser gave no access to WebGL, so the clip does not start.',
  );
const stopped = (): string =>
  say(
    'Клип остановился: видеокарта перестала рисовать. Обновите страницу, и он начнётся снова.',
    'The clip has stopped: the graphics card no longer draws. Refresh the page, and it begins again.',
  );

/** Plays one clip on its page. */
export class PoligonPlayer extends FilmPlayer {
  readonly clip: Clip;
  readonly site: PoligonSite;
  readonly viewport: HTMLElement;
  private readonly poster: HTMLElement;
  private readonly loading: HTMLElement;
  readonly playBtn: HTMLButtonElement;
  readonly bigPlay: HTMLButtonElement;
  readonly muteBtn: HTMLButtonElement;
  readonly volTrack: HTMLElement;
  readonly timeline: HTMLElement;
  readonly cursor: HTMLElement;
  readonly timeEl: HTMLElement;
  readonly fpsEl: HTMLElement | null;
  /**
   * Changed in place and not replaced, so whoever holds this object sees later changes too.
   */
  readonly sound: SoundSettings;
  private readonly wordsEl: HTMLElement | null;
  /** The words sung at a time; the page shows them under the picture. */
  wordsAt: (time: number) => string = () => '';
  /**
   * Frames drawn since fpsSince, which is a performance.now() time in milliseconds. updateTime
   * turns the pair into a rate and begins a new count.
   */
  frames = 0;
  fpsSince = 0;

  constructor(root: HTMLElement, clip: Clip, film: Film, site: PoligonSite) {
    // The `!` hides a missing element from the compiler. The two fields typed as nullable, fpsEl
    // and wordsEl, are tested before use; the other parts must be in the markup.
    const find = <T extends HTMLElement>(part: string) => root.querySelector<T>(`.pg-${part}`)!;
    const canvas = find<HTMLCanvasElement>('canvas');
    // A clip without a song adds no sound property at all, instead of one that is undefined.
    super({ film, root, canvas, readoutEvery: 400, ...(clip.sound && { sound: clip.sound }) });
    this.clip = clip;
    this.site = site;
    this.sound = site.loadSound();
    this.viewport = find('viewport');
    this.poster = find('poster');
    this.loading = find('loading');
    this.playBtn = find('play');
    this.bigPlay = find('big');
    this.muteBtn = find('mute');
    this.volTrack = find('volume');
    this.timeline = find('timeline');
    this.cursor = find('cursor');
    this.timeEl = find('time');
    this.fpsEl = find('fps');
    this.wordsEl = find('words');
  }

  static fmt = filmTime;

  /**
   * The sound is applied before the result is looked at, so the volume bar and mute button show
   * the saved setting even when the film cannot begin. The listeners are added once and not
   * removed here: a second call would make one click toggle twice.
   */
  override start(): boolean {
    const isReady = super.start();
    this.applySound();
    if (isReady) this.bind();
    if (this.state === 'idle') this.onReady();
    return isReady;
  }

  protected override onReady(): void {
    takeKeys(this.viewport);
  }

  // ── Controls ──

  bind(): void {
    const { timeline, volTrack } = this;
    this.playBtn.addEventListener('click', () => this.toggle());
    this.bigPlay.addEventListener('click', () => {
      this.play();
      this.viewport.focus({ preventScroll: true }); // The button has gone, and the keys with it.
    });
    this.muteBtn.addEventListener('click', () => this.switchSound());
    pressPicture(this.viewport, this.canvas, { toggle: () => this.toggle(), showWhole: () => this.showWhole() });
    this.root.querySelector('.pg-whole')!.addEventListener('click', () => this.showWhole());
    // The share is a part of the whole length: 0.5 in a clip of 200 seconds seeks to second 100.
    dragAlong(timeline, (share) => {
      this.seek(share * this.duration);
      this.updateTime();
    });
    dragAlong(volTrack, (share) => this.setVolume(share));
    timeline.addEventListener('keydown', (event) => {
      const step = { ArrowRight: 5, ArrowUp: 5, ArrowLeft: -5, ArrowDown: -5, PageUp: 30, PageDown: -30 }[event.key];
      // Home gives 0, which `??` keeps because it is not nullish. A key in neither table leaves
      // the goal undefined and passes through. At second 3 ArrowLeft gives -2, and seek brings
      // that back to 0.
      const goal = { Home: 0, End: this.duration }[event.key] ?? (step && this.currentTime + step);
      if (goal === undefined) return;
      // This also marks the event as handled. It bubbles on to the root, where onKey would
      // otherwise seek a second time for the same arrow.
      event.preventDefault();
      this.seek(goal);
      this.updateTime();
    });
    volTrack.addEventListener('keydown', (event) => {
      const step = { ArrowRight: 0.05, ArrowUp: 0.05, ArrowLeft: -0.05, ArrowDown: -0.05 }[event.key];
      const goal = { Home: 0, End: 1 }[event.key] ?? (step && this.sound.volume + step);
      if (goal === undefined) return;
      // Without this, ArrowLeft on the volume bar would also take the film back 5 seconds in
      // onKey.
      event.preventDefault();
      this.setVolume(goal);
    });
    this.root.addEventListener('keydown', (event) => this.onKey(event));
    for (const button of this.root.querySelectorAll<HTMLElement>('.pg-location'))
      button.addEventListener('click', () => this.jumpTo(button.dataset.location ?? ''));
  }

  /** Over the whole monitor, with the words and the controls. */
  private showWhole(): void {
    this.switchFullScreen(this.viewport.parentElement!);
    this.viewport.focus({ preventScroll: true });
  }

  /**
   * Takes the keys that the two bars have not handled, and leaves combinations with Ctrl or Alt
   * alone. Space and Enter count just on the picture and the timeline, because a focused button
   * turns them into a click by itself. F is matched by its place on the keyboard, so it works in a
   * Russian layout too.
   */
  private onKey(event: KeyboardEvent): void {
    if (event.defaultPrevented || event.ctrlKey || event.altKey) return;
    const isOnPicture = event.target === this.viewport;
    if (event.code === 'KeyF' && isOnPicture) this.showWhole();
    else if ((event.key === ' ' || event.key === 'Enter') && (isOnPicture || event.target === this.timeline)) {
      // A held key sends repeats. They are swallowed without toggling, or the film would flicker
      // between playing and paused.
      if (!event.repeat) this.toggle();
    } else if (event.key === 'ArrowLeft') this.seek(this.currentTime - 5);
    else if (event.key === 'ArrowRight') this.seek(this.currentTime + 5);
    else return;
    event.preventDefault();
  }

  /** Goes on from the place where something was filmed. */
  jumpTo(locationId: string): void {
    const location = this.clip.locations.find(({ id }) => id === locationId);
    if (location) this.playFrom(location.at);
  }

  /**
   * Seeks first, so that a film at rest starts from the new place; one that already plays is just
   * moved.
   */
  playFrom(seconds: number): void {
    this.seek(seconds);
    if (this.state !== 'playing') this.play();
    // Only the page is scrolled: `scrollIntoView` would also push the desktop under a window that reaches below it.
    const page = this.root.closest('.poligon')?.parentElement;
    const [view, seen] = [this.viewport.getBoundingClientRect(), page?.getBoundingClientRect()];
    // Scrolls when the picture is cut off above or below, and puts its top at the top of the page.
    // The difference is signed: a picture 300 pixels above the edge gives -300, so scrollTop goes
    // from 500 to 200.
    if (page && seen && (view.top < seen.top || view.bottom > seen.bottom)) page.scrollTop += view.top - seen.top;
    this.viewport.focus({ preventScroll: true });
  }

  // ── Sound ──

  /** Turns the sound off and on; from volume 0, up again. */
  switchSound(): void {
    // At volume 0 changing the muted flag would still leave silence, so this case comes first and
    // sets an audible volume.
    if (this.sound.volume === 0) Object.assign(this.sound, { volume: 0.8, muted: false });
    else this.sound.muted = !this.sound.muted;
    this.keepSound();
  }

  setVolume(volume: number): void {
    // Rounding to hundredths removes the residue of repeated steps: 0.8 + 0.05 gives
    // 0.8500000000000001 and is kept as 0.85. The limits matter because an audio element throws on
    // a volume outside 0 to 1.
    this.sound.volume = Math.max(0, Math.min(1, Math.round(volume * 100) / 100));
    this.sound.muted = false;
    this.keepSound();
  }

  private keepSound(): void {
    this.applySound();
    this.site.saveSound(this.sound);
  }

  applySound(): void {
    const { volume, muted } = this.sound;
    const percentage = Math.round(volume * 100);
    // Silence by volume 0 changes the picture and label of the button, while its pressed state and
    // the bar's class follow the muted flag alone.
    const silent = muted || volume === 0;
    this.audio.volume = volume;
    this.audio.muted = muted;
    const { volTrack, muteBtn } = this;
    volTrack.style.setProperty('--pg-vol', `${percentage}%`);
    volTrack.classList.toggle('pg-vol-off', muted);
    volTrack.ariaValueNow = String(percentage);
    volTrack.ariaValueText = muted ? `${percentage}%, ${say('звук выключен', 'sound off')}` : `${percentage}%`;
    volTrack.title = `${say('Громкость', 'Volume')}: ${percentage}%`;
    muteBtn.innerHTML = window.webGif?.(silent ? 'mute' : 'speaker') ?? '';
    muteBtn.ariaLabel = silent ? say('Включить звук', 'Sound on') : say('Выключить звук', 'Sound off');
    muteBtn.ariaPressed = String(muted);
  }

  // ── What is shown ──

  protected override showState(): void {
    const { state, root, playBtn, bigPlay } = this;
    root.classList.toggle('pg-playing', state === 'playing');
    root.classList.toggle('pg-ended', state === 'ended');
    root.classList.toggle('pg-broken', state === 'broken');
    this.loading.hidden = state !== 'loading';
    this.poster.hidden = !['loading', 'idle', 'broken'].includes(state); // Clips begin in the dark.
    playBtn.textContent = state === 'playing' ? '❚❚' : '►';
    playBtn.ariaLabel = state === 'playing' ? say('Пауза', 'Pause') : say('Смотреть', 'Watch');
    playBtn.disabled = state === 'broken';
    bigPlay.textContent = state === 'ended' ? say('↺ Смотреть ещё раз', '↺ Watch again') : say('► Смотреть', '► Watch');
    // A plain pause matches neither branch, so the button stays hidden as it was during play. A
    // pause that came from seeking in an idle clip has showsBigPlay set and keeps the button.
    if (['playing', 'broken', 'loading'].includes(state)) bigPlay.hidden = true;
    else if (state === 'ended' || state === 'idle' || this.showsBigPlay) bigPlay.hidden = false;
    if (state === 'playing') {
      this.showsBigPlay = false;
      // The count starts afresh with play, so that the time spent paused does not lower the rate.
      this.fpsSince = performance.now();
      this.frames = 0;
    }
  }
  protected override showProgress(share: number): void {
    this.loading.textContent = `${say('Клип загружается…', 'The clip is loading…')} ${Math.round(share * 100)} %`;
  }

  /** After a jump in a clip that has not begun, or is over, the large button invites to watch from there. */
  private showsBigPlay = false;

  override seek(seconds: number): void {
    // Read before super.seek, which can change the state: an idle clip becomes paused. Once set,
    // the flag lasts through further seeks until the clip plays.
    this.showsBigPlay ||= ['loading', 'idle', 'ended'].includes(this.state);
    super.seek(seconds);
  }

  override drawFrame(time: number): void {
    super.drawFrame(time);
    this.frames++;
    if (this.wordsEl) {
      const words = this.wordsAt(time);
      // Written when the line changes, to spare the page a new text node on every frame.
      if (this.wordsEl.textContent !== words) this.wordsEl.textContent = words;
    }
  }

  protected override onFrame(_facts: FrameFacts): void {}

  override updateTime(): void {
    const { duration, timeline } = this;
    // Keeps the readout and cursor from passing the end. Second 56 of 224 puts the cursor at 25%.
    const time = Math.min(this.time, duration);
    this.timeEl.textContent = `${filmTime(time)} / ${filmTime(duration)}`;
    this.cursor.style.left = `${(time / duration) * 100}%`;
    timeline.ariaValueNow = String(Math.round(time));
    timeline.ariaValueText = filmTime(time);
    const now = performance.now();
    if (this.fpsEl && this.state === 'playing' && now - this.fpsSince > 300) {
      // 24 frames in 400 milliseconds are shown as 60. Shorter spans than 300 are left to grow, as
      // they would make the number jump.
      this.fpsEl.textContent = String(Math.round(this.frames / Math.max(0.001, (now - this.fpsSince) / 1000)));
      this.frames = 0;
      this.fpsSince = now;
    }
  }

  showMessage(text: string): void {
    const message = document.createElement('p');
    message.className = 'pg-message';
    message.textContent = text;
    this.viewport.append(message);
  }

  protected override showTrouble(trouble: 'no-3d' | 'stopped'): void {
    // Covers the location buttons as well, which showState does not disable.
    for (const button of this.root.querySelectorAll('button')) button.disabled = true;
    this.showMessage(trouble === 'no-3d' ? noAccelerator() : stopped());
  }

  protected override onFinish(): void {
    window.appPinnet?.onPoligonClipEnded?.(this.clip);
  }

  override destroy(): void {
    super.destroy();
    // Another player may already have taken this place, and it must not be dropped when an older
    // one is destroyed.
    if (this.site.player === this) this.site.player = null;
  }
}

/**
 * The volume runs from 0 to 1. Muting is kept apart from it, so that turning the sound on again
 * brings back the former volume.
 */
export interface SoundSettings {
  volume: number;
  muted: boolean;
}
