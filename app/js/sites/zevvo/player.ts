/*
 * Runs the player of a watch page on top of `FilmPlayer`: it connects the markup's buttons,
 * sliders and keys to playback and paints the state back into the page. The constructor finds the
 * elements, and `start` must follow, because listeners are bound and the volume reaches the audio
 * there. Input goes through methods such as `setVolume` and `toggle`, while the overridden hooks
 * redraw the controls. Volume and the subtitle choice share one stored settings record. The site
 * is told when watching begins and is released again in `destroy`.
 */
import { FilmPlayer, filmTime } from '#kits/films/film-player.ts';
import { dragAlong, pressPicture, takeKeys } from '#kits/films/picture.ts';
import { type SpokenFilm, subtitleAt, type Video } from '#kits/films/video.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { webGif } from '#shell/icons.ts';
import { mostVolume } from './player-markup.ts';
import { say } from './wording.ts';

const settingsKey = 'orvane_zevvo_player_v1';
const defaults = { volume: 6, showsText: true };

/** What the player needs of the site. */
export interface PlayerSite {
  /**
   * `openPlayer` sets this, and `destroy` empties it if it still points to the player being
   * destroyed.
   */
  player: ZevvoPlayer | undefined;
  /** Somebody has begun to watch. */
  countView(video: Video): void;
}

/** The player of a watch page. */
export class ZevvoPlayer extends FilmPlayer {
  static readonly fmt = filmTime;
  readonly site: PlayerSite;
  readonly clip: SpokenFilm;
  readonly meta: Video;
  readonly screen: HTMLElement;
  readonly seekEl: HTMLElement;
  readonly played: HTMLElement;
  readonly knob: HTMLElement;
  readonly curEl: HTMLElement;
  readonly pp: HTMLButtonElement;
  readonly big: HTMLButtonElement;
  readonly endEl: HTMLElement;
  readonly bars: HTMLElement[];
  readonly muteBtn: HTMLElement;
  readonly loopBtn: HTMLElement | null;
  /**
   * Filled by the first call of `findChapters` and reused afterwards.
   */
  chapButtons: HTMLElement[] | undefined;
  volume: number;
  private readonly life: Lifetime;
  private readonly settings = readStored(settingsKey, defaults);
  /**
   * Last volume above zero, which the mute button brings back. With a stored volume of 0 it stays
   * at the default of 6, so unmuting is audible even then.
   */
  private louder = defaults.volume;
  /**
   * Limits `countView` to one call per player object, however often the film is paused or
   * replayed.
   */
  private wasWatched = false;
  /**
   * Subtitle now on the page, kept so that `onFrame` can skip frames that change nothing.
   */
  private line = '';

  constructor(root: HTMLElement, clip: SpokenFilm, meta: Video, site: PlayerSite, life: Lifetime) {
    // The `!` hides a missing element from the type checker, so the markup must hold each name
    // asked for here. The loop button is looked up separately, since it may be absent.
    const find = <T extends HTMLElement>(name: string) => root.querySelector<T>(`.zv-${name}`)!;
    // Without `meta.sound` the spread adds nothing, so the options then carry no `sound` key at
    // all.
    super({
      film: clip,
      root,
      canvas: find<HTMLCanvasElement>('canvas'),
      warmUp: true,
      ...(meta.sound && { sound: encodeURI(`content/Zevvo/${meta.sound}`) }),
    });
    this.clip = clip;
    this.meta = meta;
    this.site = site;
    this.life = life;
    this.screen = find('screen');
    this.seekEl = find('seek');
    this.played = find('played');
    this.knob = find('knob');
    this.curEl = find('cur');
    this.pp = find('pp');
    this.big = find('big');
    this.endEl = find('end');
    this.muteBtn = find('mute');
    this.loopBtn = root.querySelector('.zv-loop');
    this.bars = [...root.querySelectorAll<HTMLElement>('.zv-bar')];
    // Stored settings may hold an odd number, so it is rounded and held within the steps: 2.6
    // becomes 3, and 11 becomes 8.
    this.volume = Math.max(0, Math.min(mostVolume, Math.round(this.settings.volume)));
    if (this.volume > 0) this.louder = this.volume;
  }

  /**
   * Paints the volume even if the film cannot play, so that the bars and the mute button are not
   * left blank. In that case it returns false before any listener is bound.
   */
  override start(): boolean {
    const canPlay = super.start();
    this.paintVolume();
    if (!canPlay) return false;
    this.bindControls();
    // The constructor only noted the number; this call hands it to the audio. It writes to storage
    // just when rounding or clamping changed the stored value.
    this.setVolume(this.volume);
    this.paintLoop();
    this.paintText();
    return true;
  }

  private part<T extends HTMLElement = HTMLElement>(name: string): T {
    return this.root.querySelector<T>(`.zv-${name}`)!;
  }

  protected override onReady(): void {
    this.play();
    takeKeys(this.screen);
  }

  /**
   * The state is read after `super.play()`, so an attempt that did not lead to playing is not
   * counted as a view.
   */
  override play(): void {
    super.play();
    if (this.state !== 'playing' || this.wasWatched) return;
    this.wasWatched = true;
    this.site.countView(this.meta);
  }

  // ── Controls ──

  private bindControls(): void {
    const { root, life } = this;
    const { signal } = life;
    // Accepts null, so an absent loop button needs no check of its own. The signal removes the
    // listeners when the page's life ends.
    const onClick = (target: HTMLElement | null, act: () => void) => target?.addEventListener('click', act, { signal });
    onClick(this.pp, () => this.toggle());
    // These two go away when they are pressed, and would take the keys with them.
    for (const button of [this.big, this.part('again')]) {
      onClick(button, () => {
        this.play();
        this.screen.focus({ preventScroll: true });
      });
    }
    pressPicture(this.screen, this.canvas, { toggle: () => this.toggle(), showWhole: () => this.showWhole() }, signal);
    onClick(this.part('whole'), () => this.showWhole());
    onClick(this.part('stop'), () => this.stop());
    // Muting from step 3 sets 0 and leaves `louder` at 3, so the next press returns to 3.
    onClick(this.muteBtn, () => this.setVolume(this.volume > 0 ? 0 : this.louder));
    onClick(this.part('text'), () => {
      this.settings.showsText = !this.settings.showsText;
      writeStored(settingsKey, this.settings);
      this.paintText();
    });
    onClick(this.loopBtn, () => {
      this.looping = !this.looping;
      this.paintLoop();
    });
    const bars = this.part('bars');
    // Rounding up makes the bar under the pointer count as lit: a share of 0.3 gives 2.4 and so
    // step 3. Only a share of 0 mutes.
    dragAlong(bars, (share) => this.setVolume(Math.ceil(share * mostVolume)), signal);
    bars.addEventListener('keydown', (event) => this.onVolumeKey(event), { signal });
    root.addEventListener('keydown', (event) => this.onKey(event), { signal });
    dragAlong(
      this.seekEl,
      (share) => {
        this.seek(share * this.duration);
        this.updateTime();
      },
      signal,
    );
    // A jump also starts a paused film; in other states it just moves the time.
    this.findChapters().forEach((button) => {
      onClick(button, () => {
        this.seek(Number(button.dataset.t));
        if (this.state === 'paused') this.play();
      });
    });
  }

  /** Over the whole monitor, with the controls. */
  private showWhole(): void {
    this.switchFullScreen(this.root);
    this.screen.focus({ preventScroll: true });
  }

  /**
   * Stops the arrow keys from reaching the listener on the root, where `onKey` would also seek by
   * five seconds. Other keys pass on untouched.
   */
  private onVolumeKey(event: KeyboardEvent): void {
    const step = { ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 }[event.key];
    if (!step) return;
    event.preventDefault();
    event.stopPropagation();
    this.setVolume(this.volume + step);
  }

  onKey(event: KeyboardEvent): void {
    const target = event.target as HTMLElement;
    if (event.ctrlKey || event.altKey) return;
    if (event.key === ' ' || event.key === 'Enter') {
      // On a focused button these keys must keep their usual effect of pressing it, so they toggle
      // playback only from the picture or the seek bar.
      if (target !== this.screen && target !== this.seekEl) return;
      event.preventDefault();
      // Holding the key down sends repeats, which would flip between playing and paused.
      if (!event.repeat) this.toggle();
    } else if (event.key === 'ArrowLeft' || event.key === 'ArrowRight') {
      event.preventDefault();
      this.seek(this.currentTime + (event.key === 'ArrowLeft' ? -5 : 5));
    } else if (event.code === 'KeyF' && target === this.screen) {
      event.preventDefault();
      this.showWhole();
    }
  }

  /**
   * Clamps to the range first, so callers such as `onVolumeKey` may pass one step too many or too
   * few.
   */
  setVolume(volume: number): void {
    this.volume = Math.max(0, Math.min(mostVolume, volume));
    if (this.volume > 0) this.louder = this.volume;
    // The exponent makes the low steps quieter than a straight line would: step 4 of 8 gives 0.5
    // ** 1.5, about 0.35, while step 8 still gives 1.
    this.audio.volume = (this.volume / mostVolume) ** 1.5;
    if (this.settings.volume !== this.volume) {
      this.settings.volume = this.volume;
      writeStored(settingsKey, this.settings);
    }
    this.paintVolume();
  }

  // ── What is shown ──

  protected override showState(): void {
    const { state, root, pp } = this;
    const isPlaying = state === 'playing';
    root.classList.toggle('zv-playing', isPlaying);
    root.classList.toggle('zv-ended', state === 'ended');
    pp.classList.toggle('zv-pp-pause', isPlaying);
    pp.setAttribute('aria-label', isPlaying ? say('Пауза', 'Pause') : say('Смотреть', 'Watch'));
    pp.disabled = state === 'broken';
    this.big.hidden = state !== 'paused';
    this.endEl.hidden = state !== 'ended';
    this.part('loading').hidden = state !== 'loading';
    this.part('poster').hidden = state !== 'loading' && state !== 'broken'; // Films begin in the dark.
  }

  protected override showProgress(share: number): void {
    const text = this.part('loading').querySelector('span');
    if (text) text.textContent = `${say('Видео загружается…', 'The video is loading…')} ${Math.round(share * 100)} %`;
  }

  /**
   * Chapter buttons lie outside the player's root, so they are added to the list by hand;
   * otherwise they would stay pressable for a film that cannot go on.
   */
  protected override showTrouble(trouble: 'no-3d' | 'stopped'): void {
    const chapters = this.findChapters() as HTMLButtonElement[];
    for (const button of [...this.root.querySelectorAll('button'), ...chapters]) button.disabled = true;
    const message = this.part('message');
    message.hidden = false;
    message.textContent =
      trouble === 'no-3d'
        ? say(
            'Этому видео нужен 3D-ускоритель. Проверьте, вставлена ли видеокарта и установлен ли её драйвер.',
            'This video needs a 3D accelerator. Check that the graphics card sits in its slot and has its driver.',
          )
        : say(
            'Видео прервалось. Откройте страницу ещё раз, чтобы посмотреть его с начала.',
            'The video broke off. Open the page again to watch it from the beginning.',
          );
  }

  /**
   * Time is capped at the duration so that the knob cannot pass the end of the bar. At 50 of 200
   * seconds both widths are 25%.
   */
  override updateTime(): void {
    const time = Math.min(this.time, this.duration);
    const share = `${(time / this.duration) * 100}%`;
    const text = ZevvoPlayer.fmt(time);
    this.curEl.textContent = text;
    this.played.style.width = share;
    this.knob.style.left = share;
    this.seekEl.setAttribute('aria-valuenow', String(Math.round(time)));
    this.seekEl.setAttribute('aria-valuetext', text);
    this.paintChapter(time);
  }

  /**
   * Touches the page only when the line differs from the last one. With subtitles switched off the
   * line is empty, which clears whatever was showing.
   */
  protected override onFrame(): void {
    const line = this.settings.showsText ? subtitleAt(this.clip.lines, this.time) : '';
    if (line === this.line) return;
    this.line = line;
    this.part('lines').textContent = line;
  }

  /**
   * Searches the columns around the player, or else its parent. An empty result is cached too, so
   * chapters added to the page later would not be found.
   */
  private findChapters(): HTMLElement[] {
    const around = this.root.closest('.zv-cols') ?? this.root.parentElement;
    this.chapButtons ??= [...(around?.querySelectorAll<HTMLElement>('.zv-chap') ?? [])];
    return this.chapButtons;
  }

  paintChapter(time: number): void {
    const { chapters } = this.meta;
    if (!chapters) return;
    // Takes the last chapter already begun: with starts at 0, 30 and 70, second 45 gives index 1.
    // Before the first start the search returns -1, which is raised to 0.
    const now = Math.max(
      0,
      chapters.findLastIndex(([start]) => start <= time),
    );
    this.findChapters().forEach((button, index) => {
      button.classList.toggle('zv-chap-now', index === now);
      if (index === now) button.setAttribute('aria-current', 'true');
      else button.removeAttribute('aria-current');
    });
  }

  paintVolume(): void {
    const { volume, muteBtn } = this;
    this.bars.forEach((bar, index) => {
      bar.classList.toggle('zv-bar-on', index < volume);
    });
    this.part('bars').setAttribute('aria-valuenow', String(volume));
    muteBtn.classList.toggle('zv-muted', volume === 0);
    muteBtn.innerHTML = webGif(volume === 0 ? 'mute' : 'speaker');
    muteBtn.setAttribute(
      'aria-label',
      volume === 0 ? say('Включить звук', 'Sound on') : say('Выключить звук', 'Sound off'),
    );
  }

  paintLoop(): void {
    const { loopBtn, looping } = this;
    if (!loopBtn) return;
    const label = looping ? say('Выключить повтор', 'Stop repeating') : say('Повторять видео', 'Repeat the video');
    loopBtn.classList.toggle('zv-loop-on', looping);
    loopBtn.setAttribute('aria-pressed', String(looping));
    loopBtn.setAttribute('aria-label', label);
    loopBtn.title = label;
  }

  private paintText(): void {
    const button = this.part('text');
    button.hidden = !this.clip.lines;
    button.classList.toggle('zv-text-on', this.settings.showsText);
    button.setAttribute('aria-pressed', String(this.settings.showsText));
    // Applies the choice at once, since a paused film may not bring another frame to do it.
    this.onFrame();
  }

  protected override onFinish(): void {
    window.appPinnet?.onZevvoEnded?.(this.meta);
  }

  override destroy(): void {
    super.destroy();
    // `openPlayer` and the end of the page's life can both call this for the same player. By the
    // second call the site may already hold a newer one, which must stay.
    if (this.site.player === this) this.site.player = undefined;
  }
}

declare global {
  interface Window {
    ZevvoPlayer?: typeof ZevvoPlayer;
  }
}
// Runs when the module is loaded, so scripts that do not import it can reach the class through
// `window`.
window.ZevvoPlayer = ZevvoPlayer;
