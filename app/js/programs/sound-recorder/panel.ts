/*
 * Builds the recorder's window and keeps it in step with the app object, which owns the sound and
 * the position. Buttons, menus, slider and wave call methods of the app; the app answers through
 * updateUI, which calls show to set what is enabled. While something plays or records, a frame
 * loop calls follow, which lets the app read its clock and then redraws the position. The panel
 * itself holds just the loudness levels of the running recording and that loop.
 */
import { glyph } from './glyph.ts';
import './sound-recorder.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { createSlider } from '#shell/controls/create-slider.ts';
import { make, setTip } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { i18n, inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { addEcho, amplify, reverse } from './effects.ts';
import type { GlyphKind } from './glyph.ts';
import type { AppSoundRecorder } from './sound-recorder.ts';
import { paintWave } from './wave.ts';

/**
 * Pixels, shared by the canvas and the slider, so a pointer at x on the wave stands for the share
 * x / width of the sound: 158 is the middle.
 */
const width = 316;
const line: MenuItem = { separator: true };

/** The recorder's window: the wave, the position and the buttons. */
export class RecorderPanel {
  private readonly app: AppSoundRecorder;
  private readonly window: WindowRecord;
  private readonly wave = make('canvas', 'sndrec-wave');
  private readonly position = make('div', 'status-pane');
  private readonly length = make('div', 'status-pane');
  private readonly slider;
  private readonly buttons = new Map<GlyphKind, HTMLButtonElement>();
  /** How loud each moment of the running recording was. */
  private levels: number[] = [];
  /** Lasts while something plays or records, and follows it. */
  private following: Lifetime | undefined;

  constructor(app: AppSoundRecorder, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { life, body } = window;
    // The menus are given as functions, so labels and disabled states are worked out from the app
    // when they are called and not once here.
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    Object.assign(this.wave, { width, height: 72 });
    this.slider = createSlider(
      {
        max: 1000,
        length: width,
        name: () => inLanguage(['Место', 'Position']),
        // The slider runs from 0 to 1000 and seek wants a share, so 250 becomes 0.25.
        onInput: (value) => this.seek(value / 1000),
      },
      life,
    );
    const keys = make(
      'div',
      'sndrec-keys',
      this.button('start', () => app.seek(0)),
      this.button('end', () => app.seek(app.duration)),
      this.button('play', () => app.play()),
      this.button('stop', () => void app.stop()),
      this.button('record', () => void app.record()),
    );
    body.append(
      make(
        'div',
        'sndrec',
        menus.element,
        make('div', 'sndrec-middle', make('div', 'sndrec-screen', this.wave), this.slider.element, keys),
        make('div', 'status-bar', this.position, this.length),
      ),
    );
    this.wave.addEventListener('pointerdown', (event) => {
      // With the pointer captured, a drag goes on outside the canvas. The share may then fall
      // below 0 or above 1, which the app's seek clamps.
      this.wave.setPointerCapture(event.pointerId);
      this.seek(event.offsetX / width);
    });
    this.wave.addEventListener('pointermove', (event) => event.buttons === 1 && this.seek(event.offsetX / width));
    showInLanguage(life, () => app.updateUI());
    // The app gets hold of this panel only after the constructor returns, so its updateUI cannot
    // reach show yet and the first drawing is asked for directly.
    this.show();
    this.buttons.get('record')?.focus();
  }

  private button(kind: GlyphKind, act: () => void): HTMLButtonElement {
    const button = make('button', 'sndrec-key');
    button.type = 'button';
    button.innerHTML = glyph(kind);
    button.addEventListener('click', act);
    this.buttons.set(kind, button);
    return button;
  }

  /**
   * Takes a share of the whole, so 0.5 of a 3-second sound is 1.5 seconds. Ignored while
   * recording, when the position follows the clock.
   */
  private seek(share: number): void {
    if (!this.app.isRecording) this.app.seek(share * this.app.duration);
  }

  /**
   * Runs once a frame. The tick comes first because it may end a recording whose time is up, and
   * then no further level is added. Until the microphone is granted there is none to measure.
   */
  private follow(): void {
    const { app } = this;
    app.tick();
    if (app.isRecording && app.microphone) this.levels.push(app.microphone.level());
    this.showPosition();
  }

  show(): void {
    const { app } = this;
    if (!app.isRecording) this.levels = [];
    const isEmpty = !app.buffer;
    // Between the end of a recording and its joining the sound, the keys stay as they were, so
    // nothing plays or records in that gap.
    const recording = app.isRecording || app.isFinishing;
    const busy = app.isPlaying || recording;
    // Looked up before the loop below, because a button may lose the focus once it is disabled.
    const focused = [...this.buttons.values()].find((button) => button === document.activeElement);
    const disabled: Record<GlyphKind, boolean> = {
      start: isEmpty || recording,
      end: isEmpty || recording,
      play: isEmpty || busy,
      stop: !busy,
      record: recording,
    };
    for (const [kind, button] of this.buttons) {
      button.disabled = disabled[kind];
      setTip(button, t(`sndrec.${kind}`));
    }
    // The key that started something also ends it.
    if (focused?.disabled) this.buttons.get(busy ? 'stop' : isEmpty ? 'record' : 'play')?.focus();
    this.slider.disabled = isEmpty || recording;
    // One loop covers the whole busy time, however often show is called meanwhile. Finishing
    // counts as busy, so the loop ends only once the recording is dealt with.
    if (!busy) {
      this.following?.end();
      this.following = undefined;
    } else if (!this.following) {
      this.following = this.window.life.child();
      this.following.frames(() => this.follow());
    }
    this.showPosition();
  }

  private showPosition(): void {
    const { app } = this;
    const { currentTime, duration, isRecording } = app;
    // A recording that runs past the old end stretches the scale: with 2 seconds of sound and the
    // position at 3, the length is 3.
    const length = isRecording ? Math.max(duration, currentTime) : duration;
    const seconds = (value: number) =>
      new Intl.NumberFormat(i18n.getLanguage(), { minimumFractionDigits: 2, maximumFractionDigits: 2 }).format(value);
    // Whole seconds left, rounded up: begun at 5 and now at 7.4, 60 - 2.4 = 57.6 shows as 58.
    const left = Math.max(0, Math.ceil(app.maxRecord - (currentTime - app.recordFrom)));
    this.position.textContent = t('sndrec.position', seconds(currentTime));
    this.length.textContent = isRecording ? t('sndrec.recording', left) : t('sndrec.length', seconds(length));
    // An empty sound has length 0, and dividing by it would give NaN.
    this.slider.value = length ? (currentTime / length) * 1000 : 0;
    const context = this.wave.getContext('2d');
    if (!context) return;
    const fresh = isRecording ? { from: app.recordFrom, to: currentTime, levels: this.levels } : undefined;
    paintWave(context, { samples: app.channels()[0], duration, length, position: currentTime, fresh });
  }

  private menus() {
    const { app } = this;
    const nothing = () => !app.buffer || app.isRecording;
    const effect = (key: string, act: () => void): MenuItem => ({
      label: t(`sndrec.${key}`),
      disabled: nothing(),
      action: act,
    });
    return [
      {
        label: t('menu.file'),
        items: () => [
          { label: t('menu.new'), shortcut: 'Ctrl+N', disabled: app.isRecording, action: () => app.startAnew() },
          { label: t('menu.open'), shortcut: 'Ctrl+O', disabled: app.isRecording, action: () => app.openOther() },
          { label: t('menu.save'), shortcut: 'Ctrl+S', disabled: nothing(), action: () => app.save() },
          { label: t('menu.saveAs'), disabled: nothing(), action: () => app.saveAs() },
          line,
          { label: t('menu.exit'), action: () => winManager.closeWindow(this.window.id) },
        ],
      },
      {
        label: t('menu.edit'),
        // Both cuts set disabled after the spread, which replaces the value from effect: there is
        // nothing before position 0 and nothing after the end.
        items: () => [
          {
            label: t('menu.undo'),
            shortcut: 'Ctrl+Z',
            disabled: !app.canUndo || app.isRecording,
            action: () => app.undo(),
          },
          line,
          {
            ...effect('deleteBefore', () => app.cut(0, app.currentTime)),
            disabled: nothing() || app.currentTime === 0,
          },
          {
            ...effect('deleteAfter', () => app.cut(app.currentTime, app.duration)),
            disabled: nothing() || app.currentTime >= app.duration,
          },
        ],
      },
      {
        label: t('sndrec.effects'),
        // 1.25 times 0.8 is 1, so louder and quieter cancel out, except where a sample was
        // clipped: 0.9 goes to 1 and comes back as 0.8. Speed goes through resample, which also
        // moves the position.
        items: () => [
          effect('louder', () => app.transform(amplify(1.25))),
          effect('quieter', () => app.transform(amplify(0.8))),
          line,
          effect('faster', () => app.resample(2)),
          effect('slower', () => app.resample(0.5)),
          line,
          effect('echo', () => app.transform(addEcho)),
          effect('reverse', () => app.transform(reverse)),
        ],
      },
      {
        label: t('menu.help'),
        items: () => [
          { label: t('sndrec.help'), action: () => window.appDialogs?.openHelp('sound-recorder') },
          { separator: true },
          {
            label: t('menu.about'),
            action: () =>
              dialogs.alert(t('sndrec.about'), t('sndrec.appName'), { icon: 'sound-recorder', parent: this.window.id }),
          },
        ],
      },
    ];
  }
}
