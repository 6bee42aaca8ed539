/*
 * Draws the tracker's window and turns keys, clicks and menu choices into changes of the app. The
 * pattern, tempo, cursor and playing state live in the app; the panel holds the controls, the
 * title, the copied channel and the text last saved. The `show` methods read the app and redraw
 * one part each, while the acting methods change the app and then have the part concerned drawn
 * again. Whether there is something to save is found by comparing the module's present text with
 * the saved one, so whatever replaces the module from the menus first goes through
 * `confirmDiscard`.
 */
import { instruments } from './instruments.ts';
import { presetModules } from './modules.ts';
import './patternmill.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { createSpin } from '#shell/controls/create-spin.ts';
import { pushButton, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { OpenDocument } from '#shell/document.ts';
import { allFiles } from '#shell/file-dialog.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { PatternGrid } from './grid.ts';
import {
  type Cell,
  channelCount,
  emptyCell,
  emptyNote,
  emptyPattern,
  noteNames,
  readModule,
  writeModule,
} from './pattern.ts';
import type { AppPatternmill } from './patternmill.ts';
import { paintScope } from './scope.ts';

const line: MenuItem = { separator: true };
/** The letters of the keyboard as a piano, from C upwards: the lower row, then the upper one an octave higher. */
const pianoKeys = [
  'KeyZ KeyS KeyX KeyD KeyC KeyV KeyG KeyB KeyH KeyN KeyJ KeyM',
  'KeyQ Digit2 KeyW Digit3 KeyE KeyR Digit5 KeyT Digit6 KeyY Digit7 KeyU',
].map((row) => row.split(' '));

/** The tracker's window. */
export class MillPanel {
  private readonly app: AppPatternmill;
  private readonly window: WindowRecord;
  private readonly piano = make('div', 'ptmill-piano');
  private readonly mutes = make('div', 'ptmill-mutes');
  private readonly list = make('div', 'ptmill-instruments sunken');
  /**
   * One canvas for each channel, in channel order: `showScopes` uses the index of a canvas as the
   * channel number.
   */
  private readonly scopes = Array.from({ length: channelCount }, () => make('canvas', 'ptmill-scope'));
  readonly grid: PatternGrid;
  private readonly status = make('div', 'status-pane');
  private readonly play: HTMLButtonElement;
  private readonly record: HTMLButtonElement;
  /**
   * The type is inferred from the constructor, which keeps `key` to the three setting names and
   * lets `showSettings` read `app[key]` without a cast.
   */
  private readonly spins;
  private readonly document: OpenDocument | undefined; // Not yet while the window is made.
  /** Lasts while the scopes have something to show. */
  private following: Lifetime | undefined;
  /**
   * One channel from the top row down, as copies. It is empty until the first copy, which disables
   * pasting, and it outlasts a change of module, so a channel can be carried from one to another.
   */
  private copied: Cell[] = [];
  private title = '';
  /**
   * The module's text when it was last loaded or saved; the document counts as modified while
   * `text` differs from it.
   */
  private saved = '';

  constructor(app: AppPatternmill, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { life, body } = window;
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    // Both captions stay empty here, as they depend on the language and on whether music plays;
    // `showSettings` fills them in.
    this.play = pushButton('', () => this.togglePlaying(), 'ptmill-button');
    this.record = pushButton('', () => this.toggleEditing(), 'ptmill-button');
    this.grid = new PatternGrid(app);
    const spin = (key: 'octave' | 'bpm' | 'speed', label: string, min: number, max: number) => {
      const made = createSpin(
        { value: app[key], min, max, width: 48, onChange: (value) => this.set(key, value) },
        life,
      );
      const text = translatedText(`ptmill.${label}`, life);
      return { key, made, element: make('label', 'ptmill-setting', text, made.element) };
    };
    // The limits of tempo and speed are those to which `readModule` clamps a file. Octave ends at
    // 7 because the upper row of piano keys sounds one octave higher.
    this.spins = [spin('bpm', 'tempo', 32, 255), spin('speed', 'speed', 1, 31), spin('octave', 'octave', 1, 7)];
    for (const scope of this.scopes) Object.assign(scope, { width: 150, height: 44 });
    body.append(
      make(
        'div',
        'ptmill',
        menus.element,
        make('div', 'ptmill-top', this.play, this.record, ...this.spins.map(({ element }) => element)),
        make('div', 'ptmill-scopes', ...this.scopes),
        this.mutes,
        make('div', 'ptmill-middle', this.grid.element, this.list),
        this.piano,
        make('div', 'status-bar', this.status),
      ),
    );
    this.grid.element.addEventListener('keydown', (event) => this.press(event));
    for (const bar of [this.piano, this.mutes, this.list]) {
      bar.addEventListener('mousedown', (event) => event.preventDefault()); // The keyboard stays with the pattern.
    }
    // From here on the app can reach the panel, so all the controls that the `show` methods touch
    // have to exist by now.
    app.panel = this;
    app.loadPresetModule('DEMO');
    this.document = new OpenDocument(window, {
      path: paths.documents,
      program: () => t('ptmill.title'),
      untitled: () => this.title || t('ptmill.untitled'),
      question: (name) => t('ptmill.saveChanges', name),
      filters: () => [{ label: t('ptmill.filter'), exts: ['ptm'] }, allFiles()],
      proposedName: () => `${t('ptmill.untitled')}.ptm`,
      // Whole texts are compared, so a change that is undone leaves the document unmodified again.
      isModified: () => this.text !== this.saved,
      write: (path, name) => vfs.writeFile(path, name, this.text),
      onSaved: () => {
        this.saved = this.text;
      },
    });
    showInLanguage(life, () => {
      app.renderAll();
      this.translateTitle();
    });
    this.grid.element.focus();
  }

  /**
   * Written anew at each reading. The title is part of it, the octave, cursor and mutes are not,
   * so only the former can make the document count as modified.
   */
  private get text(): string {
    const { bpm, speed, pattern } = this.app;
    return writeModule({ title: this.title, bpm, speed, rows: pattern });
  }

  /** Another module is in the window, and nothing of it is changed yet. */
  becomeModule(title: string): void {
    // The title goes first because `text` contains it; the other way round the module would seem
    // changed at once. For the same reason the app must already hold the new pattern, tempo and
    // speed.
    this.title = title;
    this.saved = this.text;
    this.document?.become(null);
  }

  /** The modules of the house are called in the language of the house. */
  private translateTitle(): void {
    // After a file or a new module the key is `''`, which finds no preset, so titles from files
    // are left as they are.
    const preset = presetModules[this.app.currentModule];
    if (!preset) return;
    // Asked before the title changes, since a translated title alone makes the text differ. An
    // untouched preset gets a new `saved` along with its title; one with edits keeps the old and
    // stays modified.
    const isUnchanged = this.text === this.saved;
    this.title = preset.title;
    if (isUnchanged) this.saved = this.text;
    this.document?.updateTitle();
  }

  // ── Drawing ──

  showPiano(): void {
    const { app } = this;
    // The octave is part of each key's note, so the keys are made anew: at octave 4, `F#` becomes
    // `F#4`, the form a `Cell` holds.
    const keys = noteNames.map((name) => {
      const note = `${name}${app.octave}`;
      const key = make('button', `ptmill-key${name.endsWith('#') ? ' is-sharp' : ''}`, note);
      key.type = 'button';
      key.tabIndex = -1;
      // On `pointerdown` the note starts with the press; a click would come only on release.
      key.addEventListener('pointerdown', () => app.triggerNoteInput(note));
      return key;
    });
    this.piano.replaceChildren(make('span', '', 'PIANO:'), ...keys);
  }

  showMutes(): void {
    const { app } = this;
    this.mutes.replaceChildren(
      ...app.channels.map((label, channel) => {
        const muted = app.channelMuted[channel];
        const pill = make(
          'button',
          `ptmill-mute${muted ? ' is-muted' : ''}`,
          `${label} `,
          make('b', '', muted ? 'MUTE' : 'ON'),
        );
        pill.type = 'button';
        pill.tabIndex = -1;
        pill.addEventListener('click', () => app.toggleChannelMute(channel));
        return pill;
      }),
    );
  }

  showInstruments(): void {
    const { app } = this;
    // Taking `name` apart here calls its getter, so each drawing shows the names in the present
    // language.
    this.list.replaceChildren(
      ...instruments.map(({ id, hex, name, wave }) => {
        const row = make(
          'div',
          `ptmill-instrument${id === app.selectedInst ? ' is-chosen' : ''}`,
          `${hex}: ${name} `,
          make('small', '', `[${wave.toUpperCase()}]`),
        );
        row.addEventListener('click', () => app.selectInstrument(id));
        return row;
      }),
    );
    // `nearest` leaves the list where it is when the chosen row can already be seen.
    this.list.querySelector('.is-chosen')?.scrollIntoView({ block: 'nearest' });
  }

  showScopes(): void {
    const { synth, channelPeaks, channelMuted, scopePhase } = this.app;
    for (const [channel, canvas] of this.scopes.entries()) {
      const context = canvas.getContext('2d');
      // Without a synth the meter is undefined, and the scope is painted from the level and phase
      // alone.
      const meter = synth?.channels[channel]?.meter;
      if (context)
        paintScope(context, { meter, level: channelPeaks[channel]!, phase: scopePhase, muted: channelMuted[channel]! });
    }
    // `followSound` calls this method on each frame, so the check of `following` keeps a second
    // loop from starting.
    if (this.isHeard && !this.following) {
      this.following = this.window.life.child();
      this.following.frames(() => this.followSound());
    }
  }

  /**
   * The limit is needed because a level multiplied by 0.96 takes very long to reach zero. From 1
   * it falls below 0.01 after 113 frames.
   */
  private get isHeard(): boolean {
    return this.app.isPlaying || this.app.channelPeaks.some((level) => level > 0.01);
  }

  private followSound(): void {
    // While music plays, the levels fall with the rows; after a stop no more rows come, so the
    // frames lower them instead.
    if (!this.app.isPlaying) this.app.channelPeaks = this.app.channelPeaks.map((level) => level * 0.96);
    this.showScopes();
    if (this.isHeard) return;
    // Ending comes after a last drawing, so the scopes are left at their quiet level. `following`
    // must be cleared too, or `showScopes` would take the loop for a running one and not start it
    // at the next sound.
    this.following?.end();
    this.following = undefined;
  }

  showSettings(): void {
    const { app } = this;
    for (const { key, made } of this.spins) made.value = app[key];
    this.play.textContent = t(app.isPlaying ? 'ptmill.stop' : 'ptmill.play');
    this.record.textContent = t('ptmill.edit');
    this.record.classList.toggle('is-pressed', app.editMode);
    this.grid.element.classList.toggle('is-recording', app.editMode);
  }

  showStatus(text: string): void {
    this.status.textContent = text;
  }

  // ── Acting ──

  private set(key: 'octave' | 'bpm' | 'speed', value: number): void {
    this.app[key] = value;
    // The octave only changes the notes on the piano keys. Tempo and speed set the length of a
    // row: at speed 6, going from 125 to 250 shortens it from 120 to 60 ms, so the timer has to
    // start again.
    if (key === 'octave') this.app.renderPianoStrip();
    else this.app.restartPlayTimer();
    this.showSettings();
  }

  private readonly togglePlaying = (): void => {
    if (this.app.isPlaying) this.app.stop();
    else void this.app.play();
  };

  private readonly toggleEditing = (): void => {
    this.app.editMode = !this.app.editMode;
    this.showSettings();
    // A click on the button or menu may have taken the focus away, and note keys are heard only on
    // the grid.
    this.grid.element.focus();
  };

  private press(event: KeyboardEvent): void {
    // Keys with these modifiers pass on untouched, so shortcuts such as Ctrl+S still reach the
    // menus.
    if (event.ctrlKey || event.altKey || event.metaKey) return;
    const { app } = this;
    // From the outer channels Tab goes on to the window's other controls.
    if (event.key === 'Tab' && app.cursorCh === (event.shiftKey ? 0 : channelCount - 1)) return;
    const acts: Record<string, () => void> = { Enter: this.togglePlaying, ' ': this.toggleEditing };
    const act = acts[event.key];
    // `code` is the place of the key, not its letter, so the piano works in any layout: `я` on
    // `KeyZ` still gives C.
    const row = pianoKeys.findIndex((keys) => keys.includes(event.code));
    if (act) act();
    else if (!this.grid.press(event)) {
      // The grid has had the key first; only what it leaves reaches the piano. Repeats are
      // dropped, or a held key would fill row after row. At octave 4 `KeyQ` gives `C-5`.
      if (row === -1 || event.repeat) return;
      app.triggerNoteInput(`${noteNames[pianoKeys[row]!.indexOf(event.code)]}${Math.min(8, app.octave + row)}`);
    }
    event.preventDefault();
    event.stopPropagation();
  }

  private change(act: () => void): void {
    // Kept before `act`, which changes the cells in place; afterwards the copy would already hold
    // the change. Each call costs one undo step, even if no cell ends up different.
    this.app.history.keep(this.app.pattern);
    act();
    this.app.renderPatternGrid();
  }

  private goBack(way: 'undo' | 'redo'): void {
    const { app } = this;
    // This does not go through `change`, as `keep` would empty the list for redo. With nothing to
    // go back to, the same pattern returns. Tempo and title are not part of the history.
    app.pattern = app.history[way](app.pattern);
    app.renderPatternGrid();
  }

  private copyChannel(): void {
    // The spread makes new cells, so later edits in the pattern do not reach the copy.
    this.copied = this.app.pattern.map((row) => ({ ...row[this.app.cursorCh]! }));
  }

  private pasteChannel(): void {
    this.change(() => {
      for (const [index, cell] of this.copied.entries())
        Object.assign(this.app.pattern[index]![this.app.cursorCh]!, cell);
    });
  }

  private move(halfTones: number): void {
    this.change(() => {
      for (const row of this.app.pattern) {
        const cell = row[this.app.cursorCh]!;
        if (cell.note === emptyNote) continue;
        // Half tones counted from `C-0`: `B-4` is 4 × 12 + 11 = 59, and one up is 60, `C-5`. The
        // range 0 to 119 keeps the octave to one digit, as `readModule` requires. A note at the
        // edge stays while the others move, so up and down again may not restore it: `B-9` stays,
        // then becomes `A#9`.
        const key = Number(cell.note.slice(2)) * 12 + noteNames.indexOf(cell.note.slice(0, 2)) + halfTones;
        if (key >= 0 && key < 120) cell.note = `${noteNames[key % 12]}${Math.floor(key / 12)}`;
      }
    });
  }

  // ── Files ──

  load({ name, text, path }: { name: string; text: string; path: FilePath }): void {
    // The document takes the file's name only after `read` has accepted the text, so a bad file
    // leaves the present module and its name in place.
    this.document?.confirmDiscard(() => {
      if (this.read(text, name)) this.document?.become(name, path, text);
    });
  }

  private read(text: string, name: string): boolean {
    const module = readModule(text);
    if (!module) {
      dialogs.alert(t('ptmill.badFile', name), t('ptmill.title'), { icon: 'error', parent: this.window.id });
      return false;
    }
    // Cleared so that `translateTitle` does not put a preset's name over the title from the file.
    this.app.currentModule = '';
    this.app.takeModule(module);
    return true;
  }

  private readonly startAnew = (): void => {
    this.document?.confirmDiscard(() => {
      this.app.stop();
      this.app.currentModule = '';
      // The same tempo and speed that `readModule` falls back on, which make a row of 120 ms. The
      // empty title is shown as the translated word for untitled.
      this.app.takeModule({ title: '', bpm: 125, speed: 6, rows: emptyPattern() });
    });
  };

  private loadPreset(key: string): void {
    this.document?.confirmDiscard(() => this.app.loadPresetModule(key));
  }

  private readonly openOther = (): void => {
    this.document?.openOther((path, name) => {
      const text = vfs.readFile(path, name);
      // Compared with null and not just tested for truth, so an empty file still goes to `read`
      // and gets its message.
      return text !== null && this.read(text, name);
    });
  };

  private tell(text: 'keysText' | 'about'): void {
    dialogs.alert(t(`ptmill.${text}`), t('ptmill.title'), { icon: 'patternmill', parent: this.window.id });
  }

  private menus() {
    const { app } = this;
    return [
      {
        label: t('menu.file'),
        items: () => [
          { label: t('menu.new'), shortcut: 'Ctrl+N', action: this.startAnew },
          { label: t('menu.open'), shortcut: 'Ctrl+O', action: this.openOther },
          { label: t('menu.save'), shortcut: 'Ctrl+S', action: () => this.document?.save() },
          { label: t('menu.saveAs'), action: () => this.document?.saveAs() },
          line,
          { label: t('menu.exit'), action: () => winManager.closeWindow(this.window.id) },
        ],
      },
      {
        label: t('menu.edit'),
        items: () => [
          {
            label: t('menu.undo'),
            shortcut: 'Ctrl+Z',
            disabled: !app.history.canUndo,
            action: () => this.goBack('undo'),
          },
          {
            label: t('menu.redo'),
            shortcut: 'Ctrl+Y',
            disabled: !app.history.canRedo,
            action: () => this.goBack('redo'),
          },
          line,
          { label: t('ptmill.copyChannel'), shortcut: 'Ctrl+C', action: () => this.copyChannel() },
          {
            label: t('ptmill.pasteChannel'),
            shortcut: 'Ctrl+V',
            disabled: this.copied.length === 0,
            action: () => this.pasteChannel(),
          },
          line,
          { label: t('ptmill.editMode'), checked: app.editMode, action: this.toggleEditing },
          line,
          {
            label: t('ptmill.clearCell'),
            action: () => this.change(() => Object.assign(app.pattern[app.cursorRow]![app.cursorCh]!, emptyCell())),
          },
          {
            label: t('ptmill.clearChannel'),
            action: () =>
              this.change(() => {
                // `Object.assign` overwrites the fields and keeps the cell objects of the pattern
                // in place.
                for (const row of app.pattern) Object.assign(row[app.cursorCh]!, emptyCell());
              }),
          },
          line,
          { label: t('ptmill.up'), action: () => this.move(1) },
          { label: t('ptmill.down'), action: () => this.move(-1) },
        ],
      },
      {
        label: t('ptmill.playback'),
        items: () => [
          { label: t('ptmill.play'), shortcut: 'F5', disabled: app.isPlaying, action: () => void app.play() },
          { label: t('ptmill.stop'), shortcut: 'F8', disabled: !app.isPlaying, action: () => app.stop() },
        ],
      },
      {
        label: t('ptmill.modules'),
        items: () =>
          Object.entries(presetModules).map(([key, { title }]) => ({
            label: title,
            checked: key === app.currentModule && ('dot' as const),
            action: () => this.loadPreset(key),
          })),
      },
      {
        label: t('menu.help'),
        items: () => [
          { label: t('ptmill.keys'), shortcut: 'F1', action: () => this.tell('keysText') },
          line,
          { label: t('menu.about'), action: () => this.tell('about') },
        ],
      },
    ];
  }
}
