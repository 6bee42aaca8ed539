/*
 * Runs one player window, which shows either a video element or a clip painted on a canvas. A film
 * keeps its own time, while the clip's time is added up frame by frame and its music is started
 * again whenever the place jumps. Buttons, keys and clicks end in play, pause, stop or goTo, and
 * these refresh the picture, the slider and the status line. Volume and mute live in the app
 * object and are shared with other windows. Whatever ends playing goes through halt, which stops
 * frames, film and music together.
 */
import '#shell/controls/glyphs.css';
import './video-player.css';
import { createSurface } from '#lib/canvas.ts';
import { formatClock } from '#lib/clock-text.ts';
import { make, setTip } from '#shell/controls/make.ts';
import { dialogs } from '#shell/dialogs.ts';
import type { Playing } from '#shell/music/sound-card.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { clipSize, paintClip } from './demo-clip.ts';
import type { AppVideoPlayer } from './video-player.ts';

/**
 * Seconds that the frame buttons move, and also the gap that goTo keeps before the clip's end.
 */
const frame = 1 / 15;

type State = 'PLAYING' | 'PAUSED' | 'STOPPED';

/** One window with its film, its place in it, and its own frames. */
export class VideoWindow {
  private readonly app: AppVideoPlayer;
  private readonly window: WindowRecord;
  private readonly surface = createSurface(clipSize.width, clipSize.height);
  private readonly video = make('video', 'video-film');
  private readonly status = make('div', 'video-status', '00:00 [STOPPED]');
  private readonly time = make('span', 'video-time');
  private readonly seek = make('input', 'video-seek');
  private readonly volume = make('input', 'video-volume');
  /**
   * Found again by key when tips, pressed looks and the mute sign change.
   */
  private readonly buttons = new Map<string, HTMLButtonElement>();
  /**
   * Decides where place and length come from: the video element or clipTime. Once a local file is
   * opened it stays true.
   */
  private isReal: boolean;
  private fileName: string;
  private isPlaying = false;
  /** The message about a film that cannot be read is open. */
  private hasRefused = false;
  private state: State = 'STOPPED';
  /**
   * Seconds into the drawn clip, from 0 up to but not including its duration.
   */
  private clipTime = 0;
  /**
   * Does nothing at first, so that halt and play may call it before any frames have run.
   */
  private cancelFrames = () => {};
  private context: AudioContext | undefined;
  private output: GainNode | undefined;
  private music: Playing | undefined;
  /** Counts starts of the sound, which comes a moment after it was asked for. */
  private soundTurn = 0;

  constructor(app: AppVideoPlayer, window: WindowRecord, address: string | undefined) {
    this.app = app;
    this.window = window;
    this.isReal = address !== undefined;
    this.fileName = app.currentFileName;
    this.build();
    if (address) this.video.src = address;
    this.showKind();
    this.showPlace();
    const { life } = window;
    // Without its src, load() makes the element let go of the film. The sound context exists only
    // if the clip's music has played.
    life.onEnd(() => {
      this.halt();
      this.video.removeAttribute('src');
      this.video.load();
      void this.context?.close();
    });
    this.video.addEventListener('loadedmetadata', () => this.showPlace());
    this.video.addEventListener('ended', () => this.stop());
    this.video.addEventListener('error', () => this.refuse());
  }

  private build(): void {
    const { app, seek, volume, window } = this;
    const { life } = window;
    Object.assign(seek, { type: 'range', min: '0', max: String(app.duration), step: '0.01', value: '0' });
    Object.assign(volume, { type: 'range', min: '0', max: '100', value: String(app.volume * 100) });
    seek.addEventListener('input', () => this.goTo(Number(seek.value)));
    // The slider reports 'input' all through a drag but 'change' on release, so the music starts
    // again once and not at each small move.
    seek.addEventListener('change', () => this.isPlaying && !this.isReal && this.startMusic());
    volume.addEventListener('input', () => {
      app.volume = Number(volume.value) / 100;
      this.adjust();
    });
    const chooser = make('input');
    Object.assign(chooser, { type: 'file', accept: 'video/*', hidden: true });
    chooser.addEventListener('change', () => {
      const [file] = chooser.files ?? [];
      if (file) this.openLocal(file);
      // Without this, choosing the same file a second time would bring no 'change' event.
      chooser.value = '';
    });
    const root = make(
      'div',
      'video',
      make('div', 'video-screen', this.surface.canvas, this.video, this.status),
      seek,
      make(
        'div',
        'video-row',
        this.button('play', () => this.play()),
        this.button('pause', () => this.pause()),
        this.button('stop', () => this.stop()),
        this.button('back', () => this.step(-frame), 'prev'),
        this.button('forward', () => this.step(frame), 'next'),
        this.button('file', () => chooser.click(), 'open'),
        this.time,
        this.button('mute', () => this.toggleMute(), 'speaker'),
        volume,
      ),
      chooser,
    );
    // Lets the root take the focus from code, which it needs to hear the keys, without making it a
    // stop for Tab.
    root.tabIndex = -1;
    root.addEventListener('keydown', (event) => this.onKey(event));
    this.surface.canvas.addEventListener('click', () => this.toggle());
    this.video.addEventListener('click', () => this.toggle());
    showInLanguage(life, () => {
      for (const [key, button] of this.buttons) setTip(button, t(`video.${key}`));
      seek.setAttribute('aria-label', t('video.position'));
      setTip(volume, t('video.volume'));
    });
    window.body.append(root);
    life.after(0, () => root.focus());
  }

  /**
   * The key names the tip and the entry in the map, and the sign picks the picture: 'back' shows
   * glyph-prev with the tip 'video.back'.
   */
  private button(key: string, act: () => void, sign = key): HTMLButtonElement {
    const button = make('button', 'video-button', make('i', `glyph glyph-${sign}`));
    button.type = 'button';
    button.addEventListener('click', act);
    this.buttons.set(key, button);
    return button;
  }

  private onKey(event: KeyboardEvent): void {
    // The sliders use the arrow keys themselves.
    if (event.target instanceof HTMLInputElement) return;
    const keys: Record<string, () => void> = {
      ArrowLeft: () => this.jump(-5),
      ArrowRight: () => this.jump(5),
      // Minus infinity is raised to 0 in jump, so the place is the beginning wherever it was.
      Home: () => this.jump(Number.NEGATIVE_INFINITY),
      ' ': () => this.toggle(),
      Escape: () => this.stop(),
    };
    const act = keys[event.key];
    // A focused button already answers the space bar with a click, and toggling as well would act
    // twice.
    if (!act || (event.key === ' ' && event.target instanceof HTMLButtonElement)) return;
    event.preventDefault();
    act();
  }

  // ── Place and length ──

  private get position(): number {
    return this.isReal ? this.video.currentTime : this.clipTime;
  }

  /** A film whose length is not known yet counts as one second long. */
  private get length(): number {
    if (!this.isReal) return this.app.duration;
    // The element gives NaN before the length is known and Infinity for an endless stream.
    return Number.isFinite(this.video.duration) && this.video.duration > 0 ? this.video.duration : 1;
  }

  /**
   * The clip stops one frame short of its end, at about 44.93 of 45 seconds, so that the slider's
   * far end still shows a picture of the clip. The music is left to the callers, because a drag
   * comes through here many times.
   */
  private goTo(seconds: number): void {
    if (this.isReal) this.video.currentTime = seconds;
    else this.clipTime = Math.min(seconds, this.app.duration - frame);
    this.showPlace(seconds);
    this.say();
  }

  private jump(seconds: number): void {
    this.goTo(Math.min(this.length, Math.max(0, this.position + seconds)));
    // The music does not follow clipTime by itself, so after a jump it has to start again from the
    // new place.
    if (this.isPlaying && !this.isReal) this.startMusic();
  }

  private step(seconds: number): void {
    // Pausing comes first, or the next frames would carry the picture past the step. It also keeps
    // jump from starting the music.
    if (this.isPlaying) this.pause();
    this.jump(seconds);
  }

  private showPlace(position = this.position): void {
    if (!this.isReal) paintClip(this.surface.context, this.clipTime);
    // The limit goes before the value, because a range input cuts its value to the limit in force:
    // 90 would become 45 while the clip's length still stood there.
    this.seek.max = String(this.length);
    this.seek.value = String(position);
    this.time.textContent = `${formatClock(position, true)} / ${formatClock(this.length, true)}`;
    this.app.currentTime = position;
  }

  /**
   * Keeps the state, so that goTo can write a new time beside the same word.
   */
  private say(state = this.state): void {
    this.state = state;
    this.status.textContent = `${formatClock(this.position, true)} [${state}]`;
  }

  /**
   * With no argument neither button looks pressed. Call it after isPlaying has changed, since it
   * passes that on to the app.
   */
  private mark(pressed?: 'play' | 'pause'): void {
    for (const key of ['play', 'pause']) this.buttons.get(key)?.classList.toggle('is-pressed', key === pressed);
    this.app.isPlaying = this.isPlaying;
  }

  // ── Play, pause, stop ──

  play(): void {
    // A second start would otherwise restart the music in the middle of the clip.
    if (this.isPlaying) return;
    this.isPlaying = true;
    this.mark('play');
    if (this.isReal) this.startVideo();
    else this.startMusic();
    this.cancelFrames();
    this.cancelFrames = this.window.life.frames((seconds) => this.nextFrame(seconds));
  }

  /**
   * Volume and mute are set before the first sound. A refused start counts as an unreadable film
   * only if the element itself reports an error.
   */
  private startVideo(): void {
    this.adjust();
    this.video.play().catch(() => this.video.error && this.refuse()); // Pausing at once breaks it off, too.
  }

  /** Browsers read fewer kinds of films than a player of that time. */
  private refuse(): void {
    if (this.window.life.ended) return;
    // One bad film can arrive here twice, from the 'error' event and from the failed play(). Both
    // times the player is stopped, but the second finds hasRefused set and opens no further
    // message.
    this.stop();
    if (this.hasRefused) return;
    this.hasRefused = true;
    const message = t('video.unreadable', this.fileName);
    const { life } = dialogs.alert(message, t('video.title'), { icon: 'error', parent: this.window.id });
    life.onEnd(() => {
      this.hasRefused = false;
    });
  }

  private nextFrame(seconds: number): void {
    if (!this.isPlaying) return;
    window.appScreensaver?.stayAwake?.();
    if (!this.isReal) {
      this.clipTime += seconds;
      if (this.clipTime >= this.app.duration) {
        // Keeps what ran over the end: 50 seconds become 5, and the music begins from there too.
        this.clipTime %= this.app.duration;
        this.startMusic();
      }
    }
    this.showPlace();
    this.say('PLAYING');
  }

  /**
   * Leaves the state and the buttons' looks alone, so callers follow it with mark and say or their
   * like.
   */
  private halt(): void {
    this.isPlaying = false;
    this.cancelFrames();
    this.video.pause();
    this.stopMusic();
  }

  pause(): void {
    if (!this.isPlaying) return;
    this.halt();
    this.mark('pause');
    this.say('PAUSED');
  }

  stop(): void {
    this.halt();
    this.mark();
    // Set before goTo, which writes the kept state into the status line.
    this.state = 'STOPPED';
    this.goTo(0);
    this.status.textContent = '00:00 [STOPPED]';
  }

  private toggle(): void {
    if (this.isPlaying) this.pause();
    else this.play();
  }

  // ── Sound ──

  /** The clip's music, from where the picture is. */
  private async startMusic(): Promise<void> {
    this.stopMusic();
    // Taken after stopMusic has raised the count. If two starts overlap as turns 1 and 2, the
    // count is 2 when the first has loaded, so only the second plays.
    const turn = this.soundTurn;
    const [{ playSong }, { songs }] = await Promise.all([
      import('#shell/music/sound-card.ts'),
      import('#shell/music/songs.ts'),
    ]);
    // Pausing or closing during the loading also ends it here, so no new context is made for a
    // closed window.
    if (turn !== this.soundTurn || !this.isPlaying) return;
    if (!this.context) {
      this.context = new AudioContext();
      this.output = this.context.createGain();
      this.output.connect(this.context.destination);
    }
    // Browsers may hold a new context suspended until the user has done something.
    void this.context.resume();
    this.adjust();
    this.music = playSong(this.output!, songs.demoClip, undefined, undefined, this.clipTime + 0.08);
  }

  private stopMusic(): void {
    // Counts up even when nothing sounds, so that a start still loading is dropped.
    this.soundTurn++;
    this.music?.stop();
    this.music = undefined;
  }

  /**
   * Muting leaves the volume number as it is, so the old loudness returns afterwards. The output
   * is missing until the clip's music first plays.
   */
  private adjust(): void {
    const { volume, isMuted } = this.app;
    this.video.volume = volume;
    this.video.muted = isMuted;
    if (this.output) this.output.gain.value = isMuted ? 0 : volume;
    this.buttons.get('mute')?.classList.toggle('is-muted', isMuted);
  }

  private toggleMute(): void {
    this.app.isMuted = !this.app.isMuted;
    this.adjust();
  }

  // ── Films of the real computer ──

  private openLocal(file: File): void {
    this.halt();
    this.isReal = true;
    const address = URL.createObjectURL(file);
    // The address must last as long as the film may be read, so it is given up when the window
    // ends.
    this.window.life.onEnd(() => URL.revokeObjectURL(address));
    this.video.src = address;
    this.showKind();
    this.app.currentFileName = this.fileName = file.name;
    winManager.setTitle(this.window.id, this.app.titleFor(file.name));
    // Playing waits for the metadata, since the length is not known before. The listener goes
    // after one call, as each chosen file adds its own.
    this.video.addEventListener(
      'loadedmetadata',
      () => {
        this.showPlace(0);
        this.play();
      },
      { once: true },
    );
  }

  private showKind(): void {
    this.video.hidden = !this.isReal;
    this.surface.canvas.hidden = this.isReal;
  }
}
