/*
 * Shows the music player in its window and turns clicks, sliders and keys into calls on the app.
 * The app owns the state; the public methods here are the way back, each bringing one part of the
 * window up to date. A drawing loop renews the clock and the moving picture while something plays
 * or still moves, then ends itself until follow starts it again. Colours come from the skin's
 * styles and are kept until the skin changes.
 */
import { askForAddress } from './file-dialogs.ts';
import '#shell/controls/glyphs.css';
import './tunebarrel.css';
import './skins.css';
import { formatClock } from '#lib/clock-text.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { announce } from '#shell/controls/announce.ts';
import { make } from '#shell/controls/make.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { bandLabel, bands, presets, reach } from './equaliser.ts';
import { askForFile, savePlaylist } from './file-dialogs.ts';
import { playerMenu } from './menu.ts';
import { findSkin, readSkinColors, type SkinColors } from './skins.ts';
import { trackKind } from './track.ts';
import type { AppTunebarrel } from './tunebarrel.ts';
import { drawBars, drawCurve, drawScope } from './visualiser.ts';

type Button = HTMLButtonElement;

/** Seconds from one picture of the display to the next. */
const picturePause = 0.03;

/**
 * The same words go to the tooltip and to screen readers, as many of these controls show only a
 * sign.
 */
const tell = (element: HTMLElement, key: string) => {
  element.dataset.tooltip = t(`tunebarrel.${key}`);
  element.setAttribute('aria-label', t(`tunebarrel.${key}`));
};

/**
 * Setting a canvas's size wipes it, so this happens only on a real difference. A hidden canvas
 * measures 0 and keeps its old size.
 */
function fitCanvas(canvas: HTMLCanvasElement): void {
  const { clientWidth: width, clientHeight: height } = canvas;
  if (width > 0 && height > 0 && (canvas.width !== width || canvas.height !== height)) {
    canvas.width = width;
    canvas.height = height;
  }
}

/** The player's window: everything that is seen and pressed. */
export class Panel {
  readonly window: WindowRecord;
  readonly root = make('div', 'tunebarrel');
  private readonly app: AppTunebarrel;
  private readonly clock = make('button', 'tb-clock');
  private readonly title = make('div', 'tb-title');
  private readonly lamps = make('div', 'tb-lamps');
  private readonly picture = make('canvas', 'tb-viz');
  private readonly curve = make('canvas', 'tb-curve');
  private readonly seek = make('input', 'tb-slider tb-seek');
  private readonly volume = make('input', 'tb-slider tb-volume');
  private readonly balance = make('input', 'tb-slider tb-balance');
  /**
   * The keys are 'pre' and the band's index from 0 to 9, not its hertz; syncControls uses them to
   * find the gain.
   */
  private readonly sliders = new Map<'pre' | number, HTMLInputElement>();
  private readonly list = make('div', 'tb-rows');
  private readonly total = make('span', 'tb-total');
  private readonly stripClock = make('span', 'tb-strip-clock');
  private readonly stripTitle = make('span', 'tb-strip-title');
  /**
   * The keys must match those of the lit table in syncControls, which turns the lamps on and off.
   */
  private readonly switches = new Map<string, Button>();
  /**
   * Undefined means that the skin's colours have to be read again.
   */
  private colours: SkinColors | undefined;
  private message = '';
  /**
   * Cancels the pending end of a flashed message; it does nothing until the first message.
   */
  private endMessage = () => {};
  /**
   * How many characters the running title has moved on.
   */
  private shift = 0;
  /**
   * Takes either loudness by frequency or the wave itself, depending on the picture chosen; both
   * are bytes from 0 to 255.
   */
  private spectrum = new Uint8Array(512);
  /** Nothing moves in the picture any more, until something plays. */
  private isStill = false;
  /**
   * Present exactly while the drawing loop runs, which keeps a second loop from starting.
   */
  private following: Lifetime | undefined;

  /**
   * The order matters: the parts must be in the root before wearSkin searches it, and the root in
   * the window before the skin's colours and the canvas sizes can be measured.
   */
  constructor(app: AppTunebarrel, window: WindowRecord) {
    this.app = app;
    this.window = window;
    this.root.tabIndex = -1;
    Object.assign(this.root, { role: 'group', ariaLabel: 'Tunebarrel 98 Pro' });
    this.root.append(this.mainPart(), this.equaliser(), this.playlist(), this.strip());
    window.body.append(this.root);
    this.listen();
    this.wearSkin();
    this.showParts();
    showInLanguage(window.life, () => {
      this.renderPlaylist();
      this.syncControls();
    });
    window.life.every(220, () => this.moveTitle());
    window.life.after(0, () => this.root.focus());
  }

  /** Draws as long as something moves in the display. */
  private follow(): void {
    // Set even when the loop already runs, so that it draws at least once more before it may stop.
    this.isStill = false;
    if (this.following) return;
    const life = this.window.life.child();
    this.following = life;
    let wait = 0;
    life.frames((seconds) => {
      // The frame time is counted down: with frames of 0.016 s the first draws, the next leaves
      // 0.014 and is skipped, the third reaches -0.002 and draws. So every second frame is drawn.
      wait -= seconds;
      // A minimized window skips the drawing but keeps the loop, which goes on once it is
      // restored.
      if (wait > 0 || this.window.isMinimized) return;
      wait = picturePause;
      this.renderClock();
      this.renderViz();
      // Both must hold before the loop ends: nothing plays and the last picture has come to rest.
      // renderViz has just set isStill.
      if (!this.isStill || this.app.isPlaying) return;
      life.end();
      // Without this, follow would take the ended loop for a running one and the display would
      // stay frozen.
      this.following = undefined;
    });
  }

  // ── Parts ──

  private button(key: string, className: string, act: (button: Button) => void): Button {
    const button = make('button', `tb-button ${className}`);
    button.type = 'button';
    showInLanguage(this.window.life, () => tell(button, key));
    button.addEventListener('click', () => act(button));
    return button;
  }

  /**
   * The text and the sign may have different names: 'moveUp' has its own words but shows the glyph
   * 'up'.
   */
  private glyph(key: string, act: (button: Button) => void, sign = key): Button {
    const button = this.button(key, 'tb-key', act);
    button.append(make('i', `glyph glyph-${sign}`));
    return button;
  }

  /**
   * Only registers the button for its lamp; the lamp itself is lit by syncControls, not by the
   * click.
   */
  private switch(key: string, label: string, act: (button: Button) => void): Button {
    const button = this.button(key, 'tb-switch', act);
    button.append(make('i', 'tb-lamp'), label);
    this.switches.set(key, button);
    return button;
  }

  private slider(input: HTMLInputElement, key: string, min: number, max: number, act: (value: number) => void): void {
    // The limits have to be in place before a value is set, since a range input clamps to them:
    // with the default 0 to 100, a balance of -30 would become 0.
    Object.assign(input, { type: 'range', min: String(min), max: String(max), step: '1' });
    showInLanguage(this.window.life, () => tell(input, key));
    // Setting the value from code fires no input event, so syncControls can fill the sliders
    // without calling the app back.
    input.addEventListener('input', () => act(Number(input.value)));
  }

  /**
   * Makes new buttons at each call, because the main part and the strip both need a set and an
   * element can stand in only one place.
   */
  private transport(): Button[] {
    const { app } = this;
    return [
      this.glyph('prev', () => app.prev()),
      this.glyph('play', () => app.pressPlay()),
      this.glyph('pause', () => app.togglePause()),
      this.glyph('stop', () => app.stop()),
      this.glyph('next', () => app.next()),
    ];
  }

  private mainPart(): HTMLElement {
    const { app, clock, picture, seek, volume, balance } = this;
    clock.type = 'button';
    clock.addEventListener('click', () => app.toggle('showRemaining'));
    showInLanguage(this.window.life, () => tell(clock, 'clock'));
    picture.addEventListener('click', () => app.nextPicture());
    showInLanguage(this.window.life, () => tell(picture, 'viz'));
    // The slider counts thousandths of the track. While it is dragged only the time is shown: at
    // 250 in a track of 240 seconds that is 60 seconds, with a quarter of the bar filled.
    this.slider(seek, 'position', 0, 1000, (value) => {
      seek.style.setProperty('--filled', `${value / 10}%`);
      const { seconds = 0 } = app.currentTrack ?? {};
      this.flash(t('tunebarrel.flashSeek', formatClock((value / 1000) * seconds, true), formatClock(seconds, true)));
    });
    // While this is set, renderClock leaves the slider alone; otherwise the playing track would
    // pull it from under the hand.
    seek.addEventListener('pointerdown', () => {
      app.seekDragging = true;
    });
    // The jump itself waits for the final value, so a drag does not seek at every step.
    seek.addEventListener('change', () => {
      app.seekDragging = false;
      app.seekTo((Number(seek.value) / 1000) * (app.currentTrack?.seconds ?? 0));
    });
    // A slider let go where it was picked up fires no change event, so the mark has to be cleared
    // here as well.
    seek.addEventListener('pointerup', () => {
      app.seekDragging = false;
    });
    this.slider(volume, 'volume', 0, 100, (value) => app.setVolume(value / 100));
    // Near the middle the balance snaps to it: 7 gives 0, while 8 gives 0.08 and -30 gives -0.3.
    this.slider(balance, 'balance', -100, 100, (value) => app.setPan(Math.abs(value) < 8 ? 0 : value / 100));
    balance.addEventListener('dblclick', () => app.setPan(0));
    return make(
      'div',
      'tb-main',
      make('div', 'tb-hoop'),
      make('div', 'tb-display', clock, this.title, this.lamps, picture),
      seek,
      make(
        'div',
        'tb-row',
        ...this.transport(),
        this.glyph('open', () => askForFile(app)),
        make(
          'span',
          'tb-levels',
          make('i', 'tb-mark tb-mark-volume'),
          volume,
          make('i', 'tb-mark tb-mark-balance'),
          balance,
        ),
      ),
      make(
        'div',
        'tb-row tb-switches',
        this.switch('shuffle', 'SHUF', () => app.toggle('isShuffle')),
        this.switch('repeat', 'REP', () => app.toggle('isRepeat')),
        this.switch('equaliser', 'EQ', () => app.toggle('isEqOpen')),
        this.switch('playlist', 'LIST', () => app.toggle('isPlOpen')),
        this.button('skins', 'tb-switch', (button) => {
          // The menu opens at the button's lower left corner.
          const { left, bottom } = button.getBoundingClientRect();
          app.showSkinsMenu(left, bottom);
        }),
        this.button('shade', 'tb-switch tb-shade', () => app.toggle('isShaded')),
      ),
      make('div', 'tb-hoop'),
    );
  }

  private equaliser(): HTMLElement {
    const { app } = this;
    const on = make('button', 'tb-button tb-switch');
    const choose = make('button', 'tb-button tb-switch');
    const preamp = make('span');
    on.type = choose.type = 'button';
    on.addEventListener('click', () => app.toggle('eqEnabled'));
    // This button is entered by hand, as its label changes with the language while that of
    // switch() is fixed.
    this.switches.set('eqOn', on);
    choose.addEventListener('click', () => {
      const { left, bottom } = choose.getBoundingClientRect();
      window.contextMenu?.show(
        left,
        bottom,
        presets.map((preset) => ({ label: inLanguage(preset.name), action: () => app.usePreset(preset) })),
      );
    });
    showInLanguage(this.window.life, () => {
      // The lamp is put in again with the words, since setting the text alone would remove it. The
      // is-on class sits on the button and survives this.
      on.replaceChildren(make('i', 'tb-lamp'), t('tunebarrel.eqOn'));
      choose.textContent = t('tunebarrel.presets');
      preamp.textContent = t('tunebarrel.preamp');
    });
    // One column of the equaliser. Moving the slider sets the band in whole decibels, and a double
    // click returns it to 0.
    const column = (band: 'pre' | number, label: Node | string) => {
      const input = make('input', 'tb-slider tb-band');
      Object.assign(input, { type: 'range', min: String(-reach), max: String(reach), step: '1' });
      input.addEventListener('input', () => app.setBand(band, Number(input.value)));
      input.addEventListener('dblclick', () => app.setBand(band, 0));
      this.sliders.set(band, input);
      return make('label', 'tb-column', input, make('span', 'tb-label', label));
    };
    return make(
      'div',
      'tb-eq',
      make('div', 'tb-eq-head', on, this.curve, choose),
      make('div', 'tb-columns', column('pre', preamp), ...bands.map((hertz, band) => column(band, bandLabel(hertz)))),
    );
  }

  private playlist(): HTMLElement {
    const { app, list } = this;
    list.tabIndex = 0;
    list.setAttribute('role', 'listbox');
    // A row's place among its siblings is the track's index, because renderPlaylist makes one row
    // per track in playlist order. A click beside the rows gives -1, which the callers ignore.
    const rowAt = (event: Event) => {
      const row = (event.target as Element).closest('.tb-track');
      return row ? [...list.children].indexOf(row) : -1;
    };
    list.addEventListener('pointerdown', (event) => {
      const index = rowAt(event);
      if (index >= 0) app.select(index);
    });
    list.addEventListener('dblclick', (event) => {
      const index = rowAt(event);
      if (index >= 0) app.play(index);
    });
    const words = (key: string, act: () => void) => {
      const button = make('button', 'tb-button tb-word');
      button.type = 'button';
      showInLanguage(this.window.life, () => {
        button.textContent = t(`tunebarrel.${key}`);
      });
      button.addEventListener('click', act);
      return button;
    };
    return make(
      'div',
      'tb-list',
      list,
      make(
        'div',
        'tb-row',
        words('addFile', () => askForFile(app)),
        words('addUrl', () => askForAddress(app, false)),
        words('remove', () => app.removeSelected()),
        words('save', () => savePlaylist(app)),
        this.glyph('moveUp', () => app.moveSelected(-1), 'up'),
        this.glyph('moveDown', () => app.moveSelected(1), 'down'),
        this.total,
      ),
    );
  }

  /**
   * The small form of the player, with its own clock, title and transport buttons. It is always in
   * the document; the is-shaded class set by showParts tells the styles which form applies.
   */
  private strip(): HTMLElement {
    return make(
      'div',
      'tb-strip',
      this.stripClock,
      this.stripTitle,
      ...this.transport(),
      this.glyph('unshade', () => this.app.toggle('isShaded'), 'window'),
    );
  }

  private listen(): void {
    const { app, root } = this;
    // Named by the key's position, not its letter, so the shortcuts also work while a Cyrillic
    // layout is on.
    const keys: Record<string, () => void> = {
      Space: () => app.togglePause(),
      PageUp: () => app.prev(),
      PageDown: () => app.next(),
      ArrowLeft: () => app.seekBy(-5),
      ArrowRight: () => app.seekBy(5),
      ArrowUp: () => app.setVolume(app.state.volume + 0.05),
      ArrowDown: () => app.setVolume(app.state.volume - 0.05),
      KeyS: () => app.stop(),
      KeyO: () => askForFile(app),
      KeyL: () => askForAddress(app, true),
      KeyM: () => app.toggle('isShuffle'),
      KeyR: () => app.toggle('isRepeat'),
      KeyE: () => app.toggle('isEqOpen'),
      KeyP: () => app.toggle('isPlOpen'),
      KeyD: () => app.toggle('isShaded'),
      KeyT: () => app.toggle('showRemaining'),
      KeyV: () => app.nextPicture(),
      KeyK: () => {
        const { left, top } = root.getBoundingClientRect();
        app.showSkinsMenu(left + 20, top + 20);
      },
      Delete: () => app.removeSelected(),
    };
    // These win over the table above while the list has the focus: ArrowUp then moves the
    // selection instead of the volume. Keys missing here, such as ArrowLeft, still do their
    // general work.
    const inList: Record<string, () => void> = {
      ArrowUp: () => app.select(app.selectedTrackIndex - 1),
      ArrowDown: () => app.select(app.selectedTrackIndex + 1),
      Home: () => app.select(0),
      End: () => app.select(app.playlist.length - 1),
      Enter: () => app.play(app.selectedTrackIndex),
      AltArrowUp: () => app.moveSelected(-1),
      AltArrowDown: () => app.moveSelected(1),
    };
    root.addEventListener('keydown', (event) => {
      const target = event.target as Element;
      // Combinations with Ctrl or Meta are left to the browser and the system.
      if (event.ctrlKey || event.metaKey) return;
      const isSlider = target instanceof HTMLInputElement;
      // A focused slider needs these keys for its own movement; letters and Space still work as
      // shortcuts there.
      const movesSlider = isSlider && /^(Arrow|Home|End|Page)/.test(event.key);
      // Space on a focused button already presses it, and handling it here as well would also
      // toggle the pause.
      if (movesSlider || (event.code === 'Space' && target instanceof HTMLButtonElement)) return;
      // In the list, Alt with ArrowUp becomes 'AltArrowUp' and moves the track. Alt with a key
      // that has no such entry does nothing, because the general table is skipped.
      const name = (event.altKey ? 'Alt' : '') + event.code;
      const act = (target === this.list && inList[name]) || (event.altKey ? undefined : keys[event.code]);
      // The default action is cancelled only for keys that were used; the rest go on as usual.
      if (!act) return;
      event.preventDefault();
      act();
    });
    root.addEventListener('contextmenu', (event) => {
      event.preventDefault();
      event.stopPropagation();
      window.contextMenu?.show(event.clientX, event.clientY, playerMenu(app, this.list.contains(event.target as Node)));
    });
    root.addEventListener('wheel', (event) => {
      // Over the list the wheel keeps its normal work of scrolling.
      if (this.list.contains(event.target as Node)) return;
      // Only the direction counts: a deltaY of 120 or of 3 lowers the volume by 0.05, and a purely
      // sideways turn leaves it as it is.
      app.setVolume(app.state.volume - Math.sign(event.deltaY) * 0.05);
    });
  }

  // ── What changes ──

  wearSkin(): void {
    this.root.dataset.skin = this.app.currentSkin;
    // The display may be at rest, and has to be drawn once more in the new colours.
    this.follow();
    // Forgotten after the skin's name is on the root, so the next reading, in renderCurve below,
    // finds the new styles.
    this.colours = undefined;
    // The skins button is found by its place, fifth among the switches in mainPart. If that order
    // changes, this number has to change with it.
    const skins = this.root.querySelector('.tb-switches .tb-switch:nth-child(5)');
    if (skins) skins.textContent = 'SKIN';
    const shade = this.root.querySelector('.tb-shade');
    if (shade) shade.textContent = 'MINI';
    this.renderCurve();
  }

  private get skinColours(): SkinColors {
    // Read at the first need and then kept, since the moving picture asks for the colours at every
    // drawing.
    this.colours ??= readSkinColors(this.root);
    return this.colours;
  }

  /**
   * The classes go first, because they decide which canvases have a size to be fitted to.
   */
  showParts(): void {
    const { isShaded, isEqOpen, isPlOpen } = this.app.state;
    this.root.classList.toggle('is-shaded', isShaded);
    this.root.classList.toggle('has-eq', isEqOpen);
    this.root.classList.toggle('has-list', isPlOpen);
    const focused = document.activeElement;
    if (this.root.contains(focused) && !focused?.checkVisibility()) this.root.focus(); // The keys go on working.
    this.fitCanvases();
    this.renderCurve();
  }

  syncControls(): void {
    const { state } = this.app;
    this.follow();
    // The value places the handle, and the --filled property tells the styles how much of the bar
    // to colour.
    const fill = (input: HTMLInputElement, value: number, filled: number) => {
      input.value = String(value);
      input.style.setProperty('--filled', `${filled}%`);
    };
    const volume = Math.round(state.volume * 100);
    fill(this.volume, volume, volume);
    const pan = Math.round(state.pan * 100);
    // The balance runs from -100 to 100 but the bar from 0 to 100: a pan of -0.3 gives -30 and
    // fills 35%.
    fill(this.balance, pan, (pan + 100) / 2);
    for (const [band, input] of this.sliders) {
      const value = band === 'pre' ? state.preamp : (state.eqGains[band] ?? 0);
      // Moves the range from -12 to 12 onto percent: a gain of 6 gives 18 / 24, so 75%, and 0
      // stands in the middle at 50%.
      fill(input, value, ((value + reach) / (2 * reach)) * 100);
    }
    const lit = {
      shuffle: state.isShuffle,
      repeat: state.isRepeat,
      equaliser: state.isEqOpen,
      playlist: state.isPlOpen,
      eqOn: state.eqEnabled,
    };
    for (const [key, isOn] of Object.entries(lit)) {
      // The state is set both as a class for the lamp and as aria-pressed for screen readers.
      this.switches.get(key)?.classList.toggle('is-on', isOn);
      this.switches.get(key)?.setAttribute('aria-pressed', String(isOn));
    }
    this.root.classList.toggle('is-playing', this.app.isPlaying);
    this.root.classList.toggle('is-paused', this.app.isPaused);
    this.showLamps();
    this.renderCurve();
  }

  private showLamps(): void {
    const track = this.app.currentTrack;
    // The texts are fixed for each kind of track; nothing is measured from the sound.
    const kind = track && { file: 'MP3 44 kHz', midi: 'MIDI 16 ch', stream: 'LIVE 22 kHz' }[trackKind(track)];
    this.lamps.textContent = track ? `${kind}  STEREO` : '';
  }

  fitCanvases(): void {
    fitCanvas(this.picture);
    fitCanvas(this.curve);
  }

  /**
   * Runs at every drawing of the loop, so it touches the document only where something has
   * changed. A stopped player shows zeros whatever the elapsed time says.
   */
  renderClock(): void {
    const { app, seek } = this;
    const { seconds = 0 } = app.currentTrack ?? {};
    const isRunning = app.isPlaying || app.isPaused;
    const elapsed = isRunning ? app.elapsed : 0;
    // Time left can be shown only if the length is known; otherwise the elapsed time stands in.
    // With 65 of 200 seconds played, 135 are formatted behind a minus sign.
    const remaining = app.state.showRemaining && seconds > 0;
    const text = !isRunning
      ? '00:00'
      : remaining
        ? `-${formatClock(seconds - elapsed, true)}`
        : formatClock(elapsed, true);
    for (const display of [this.clock, this.stripClock]) if (display.textContent !== text) display.textContent = text;
    if (!app.seekDragging) {
      // 50 of 200 seconds gives 250, a quarter of the slider. The cap holds it at the end if the
      // elapsed time runs past the stated length.
      const place = seconds > 0 ? Math.min(1000, Math.round((elapsed / seconds) * 1000)) : 0;
      // The second test catches the first run, when the value may already fit but the bar has
      // never been filled.
      if (seek.value !== String(place) || !seek.style.getPropertyValue('--filled')) {
        seek.value = String(place);
        seek.style.setProperty('--filled', `${place / 10}%`);
      }
    }
    // A track of unknown length has no place to jump to.
    seek.disabled = seconds === 0;
  }

  renderViz(): void {
    const context = this.picture.getContext('2d');
    // Set before the early return, so that the loop can also end while the player is shaded and
    // nothing is drawn.
    this.isStill = !this.app.isPlaying;
    if (!context || this.app.state.isShaded) return;
    // Catches a canvas whose shown width has changed since it was last fitted.
    if (this.picture.width !== this.picture.clientWidth) this.fitCanvases();
    context.clearRect(0, 0, this.picture.width, this.picture.height);
    const { vizMode } = this.app.state;
    const { analyser } = this.app.sound;
    // Playing alone is not enough, as there may be no analyser; the picture then gets silence.
    const isHeard = this.app.isPlaying && analyser;
    this.isStill = !isHeard;
    if (vizMode === 'bars') {
      if (isHeard) analyser.getByteFrequencyData(this.spectrum);
      else this.spectrum.fill(0);
      // The bars may still be moving after the music has stopped. As long as drawBars reports so,
      // the loop is kept alive.
      if (drawBars(context, this.spectrum, this.skinColours)) this.isStill = false;
    } else if (vizMode === 'scope') {
      if (isHeard) analyser.getByteTimeDomainData(this.spectrum);
      else this.spectrum.fill(128);
      drawScope(context, this.spectrum, this.skinColours);
    }
  }

  private renderCurve(): void {
    const context = this.curve.getContext('2d');
    // A body outside the document has no sizes or styles to read.
    if (!context || !this.window.body.isConnected) return;
    fitCanvas(this.curve);
    const { eqGains: gains, preamp, eqEnabled: isOn } = this.app.state;
    drawCurve(context, { gains, preamp, isOn, reach }, this.skinColours);
  }

  /**
   * Builds all rows anew, so the marks have to be set again afterwards. For a change of selection
   * alone renderPlaylistMarks is enough.
   */
  renderPlaylist(): void {
    const { playlist } = this.app;
    this.list.replaceChildren(
      ...playlist.map(({ title, artist, duration }, index) => {
        const row = make(
          'div',
          'tb-track',
          make('span', 'tb-track-name', `${index + 1}. ${artist ? `${artist} - ` : ''}${title}`),
          make('span', 'tb-track-time', duration),
        );
        row.setAttribute('role', 'option');
        return row;
      }),
    );
    // Tracks of unknown length count as 0 and add a plus sign: lengths of 200, 0 and 100 show the
    // time for 300 seconds followed by +.
    const known = playlist.reduce((sum, { seconds }) => sum + seconds, 0);
    this.total.textContent = `${formatClock(known)}${playlist.some(({ seconds }) => !seconds) ? '+' : ''}`;
    this.renderPlaylistMarks();
    this.showTitle();
  }

  /**
   * Changes marks on the existing rows without replacing them, so a row stays the same element
   * between the two clicks of a double click.
   */
  renderPlaylistMarks(reveal = false): void {
    const { currentTrackIndex, selectedTrackIndex } = this.app;
    [...this.list.children].forEach((row, index) => {
      row.classList.toggle('is-current', index === currentTrackIndex);
      row.classList.toggle('is-selected', index === selectedTrackIndex);
      row.setAttribute('aria-selected', String(index === selectedTrackIndex));
      if (index === currentTrackIndex) row.setAttribute('aria-current', 'true');
      else row.removeAttribute('aria-current');
    });
    announce(this.list, this.list.children[selectedTrackIndex]);
    // Scrolls only as far as needed, and not at all if the row is in view or nothing is selected.
    if (reveal) this.list.children[selectedTrackIndex]?.scrollIntoView({ block: 'nearest' });
  }

  flash(text: string): void {
    this.message = text;
    // The earlier timer is cancelled first, or it would wipe the new message before its time.
    this.endMessage();
    this.endMessage = this.window.life.after(1600, () => {
      this.message = '';
      this.showTitle();
    });
    this.showTitle();
  }

  /** The track's name runs through the display when it is too long for it. */
  showTitle(): void {
    // A flashed message goes before the track's name, and without a track a fixed text is shown.
    const track = this.app.currentTrack;
    const name =
      track && `${this.app.currentTrackIndex + 1}. ${track.artist ? `${track.artist} - ` : ''}${track.title}`;
    const text =
      this.message || (name ? `${name}${track.duration ? ` (${track.duration})` : ''}` : t('tunebarrel.nothing'));
    this.stripTitle.textContent = text;
    // The full text is put in unshifted first, because the measurement below needs its real width.
    this.title.textContent = text;
    if (this.message || this.title.scrollWidth <= this.title.clientWidth) {
      // A text that fits or a message stands still, and the next long name starts from its
      // beginning.
      this.shift = 0;
      return;
    }
    const round = `${text}  ***  `;
    // The text may have become shorter since the last step. For "ABC" the round has 10 characters,
    // so a shift of 12 becomes 2 and shows "C  ***  AB".
    this.shift %= round.length;
    this.title.textContent = round.slice(this.shift) + round.slice(0, this.shift);
  }

  private moveTitle(): void {
    // The title rests during messages and pauses, and when nobody can see it.
    if (this.message || !this.app.isPlaying || this.window.isMinimized) return;
    this.shift++;
    this.showTitle();
  }

  tellSkin(): void {
    // An unknown skin id leaves the name empty instead of failing.
    this.flash(t('tunebarrel.flashSkin', findSkin(this.app.currentSkin)?.name ?? ''));
  }
}
