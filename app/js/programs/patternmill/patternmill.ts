/*
 * Runs the tracker's state and clock: the pattern, cursor, tempo, mutes and levels live on one
 * object that the panel draws and the synth turns into sound. Opening a window loads the panel and
 * the synth on demand, and both stay optional, so the drawing and sound calls do nothing while
 * either is absent. Loading a module replaces pattern and tempo together, then prepares the
 * recordings it needs. During playback a page timer calls the row step, which hands notes to the
 * synth with times on the audio clock, redraws, and moves on one row. Closing the window stops
 * playback before the audio context is closed.
 */
import './texts.ts';
import { type FilePath, paths } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { PatternHistory } from './history.ts';
import { type Instrument, instruments } from './instruments.ts';
import { presetModules } from './modules.ts';
import type { MillPanel } from './panel.ts';
import {
  type Cell,
  channelCount,
  copyPattern,
  emptyNote,
  emptyPattern,
  type Module,
  noteToFreq,
  type Pattern,
  rowCount,
} from './pattern.ts';
import type { Synth } from './synth.ts';

/**
 * Used twice in each row step: a channel's level keeps this share of itself (1, then 0.65, then
 * 0.4225), and the scope phase advances by the same amount.
 */
const keptOfLevel = 0.65;
/**
 * The volume column is hexadecimal, so '40' is 64 and stands for a gain of 1.
 */
const fullVolume = 0x40;
/** Rows are laid onto the audio clock a little ahead, so that the page's timer does not disturb the rhythm. */
const lead = 0.1;

/** A music tracker: one pattern of 32 rows by four channels. */
export class AppPatternmill {
  readonly channels = ['CH1 Lead', 'CH2 Bass', 'CH3 Arp', 'CH4 Drum'];
  pattern: Pattern = emptyPattern();
  readonly history = new PatternHistory();
  channelMuted = [false, false, false, false];
  channelPeaks = [0, 0, 0, 0];
  selectedInst = 1;
  octave = 4;
  cursorRow = 0;
  cursorCh = 0;
  editMode = false;
  currentRow = 0;
  isPlaying = false;
  playTimer: ReturnType<typeof setInterval> | null = null;
  bpm = 125;
  speed = 6;
  currentModule = '';
  scopePhase = 0;
  /**
   * Also tells `open` whether the window it got back has already been taken over; null again once
   * that window ends.
   */
  windowId: string | null = null;
  synth: Synth | undefined;
  panel: MillPanel | undefined;
  /** When the next row sounds, on the audio clock. */
  private nextRowAt = 0;

  open(fileName?: string, content?: string, path: FilePath = paths.documents): WindowRecord {
    const opened = winManager.createWindow({
      id: 'app_patternmill',
      title: t('ptmill.title'),
      icon: 'patternmill',
      width: 672,
      height: 520,
      minWidth: 560,
      minHeight: 360,
    });
    const file = fileName === undefined ? undefined : { name: fileName, text: content ?? '', path };
    if (this.windowId === opened.id) {
      if (file) this.panel?.load(file);
      return opened;
    }
    // Set before the loading in `fill` starts, so that a second `open` in the meantime takes the
    // early return above and does not build a second panel.
    this.windowId = opened.id;
    // The order matters: `stop` still fades voices through the synth's context, so it has to run
    // before `close`, and the references go last.
    opened.life.onEnd(() => {
      this.stop();
      this.synth?.close();
      Object.assign(this, { windowId: null, synth: undefined, panel: undefined });
    });
    void this.fill(opened, file);
    return opened;
  }

  /**
   * Panel and synth are imported only when a window needs them. The window may end during that
   * wait, and then nothing is built, so no audio context is left open without an owner.
   */
  private async fill(opened: WindowRecord, file?: { name: string; text: string; path: FilePath }): Promise<void> {
    const [{ MillPanel }, { Synth }] = await Promise.all([import('./panel.ts'), import('./synth.ts')]);
    if (opened.life.ended) return;
    try {
      // Creating the audio context can throw. The synth then stays undefined and the editor goes
      // on silently, since its uses are guarded.
      this.synth = new Synth();
    } catch (error) {
      console.warn('There is no sound here', error);
    }
    const panel = new MillPanel(this, opened);
    if (file) panel.load(file);
  }

  // ── Drawing ──

  renderPianoStrip(): void {
    this.panel?.showPiano();
  }
  renderMuteRow(): void {
    this.panel?.showMutes();
  }
  renderInstrumentList(): void {
    this.panel?.showInstruments();
  }
  renderPatternGrid(): void {
    this.panel?.grid.show();
  }
  drawScopes(): void {
    this.panel?.showScopes();
  }
  renderAll(): void {
    this.renderPianoStrip();
    this.renderMuteRow();
    this.renderInstrumentList();
    this.renderPatternGrid();
    this.drawScopes();
    this.panel?.showSettings();
  }
  setStatus(text: string): void {
    this.panel?.showStatus(text);
  }

  // ── Sounds ──

  noteToFreq(note?: string): number {
    return noteToFreq(note);
  }

  instrumentOf(id: number): Instrument | undefined {
    return instruments.find((instrument) => instrument.id === id);
  }

  /** The instrument of a cell; `00` is the one that belongs to the channel. */
  private instrumentFor({ inst }: Cell, channel: number): Instrument {
    // A parsed 0 or NaN falls through to the channel's own number: '00' in channel index 2 gives
    // instrument 3, while '0A' gives 10. An id that is not in the list ends at the instrument with
    // the channel's index.
    return this.instrumentOf(Number.parseInt(inst, 16) || channel + 1) ?? instruments[channel]!;
  }

  /**
   * Sounds one note, from a cell or from the keyboard. Without a cell it plays at full volume with
   * no effect, and `at` = 0 means at once, because the synth never starts before its current time.
   */
  playSynthNote(frequency: number, instrument: Instrument, channel: number, cell?: Cell, at = 0): void {
    // Written as a negated comparison so that NaN is turned away along with 0 and negative values.
    if (!(frequency > 0)) return;
    // '20' is 32 / 64 = 0.5; '7F' is capped to 1, and an unreadable volume counts as 0.
    const volume = cell ? Math.min(fullVolume, Number.parseInt(cell.vol, 16) || 0) / fullVolume : 1;
    // Set before the synth is looked for, so the level bars move even where there is no sound.
    this.channelPeaks[channel] = volume;
    const { synth } = this;
    if (!synth) return;
    // Browsers may hold an audio context suspended until the user acts, so each note asks for it
    // to run.
    void synth.context.resume();
    const row = this.stepIntervalMs() / 1000;
    synth.play({ instrument, frequency, channel, at, volume, fx: cell?.fx ?? '000', row, ticks: this.speed });
  }

  /**
   * Always sounds the note, but writes it only in edit mode. The history is handed the pattern
   * before the cell changes; afterwards the cursor moves down one row and wraps from the last to
   * the first.
   */
  triggerNoteInput(note: string): void {
    const instrument = this.instrumentOf(this.selectedInst) ?? instruments[0]!;
    this.playSynthNote(this.noteToFreq(note), instrument, this.cursorCh);
    const cell = this.pattern[this.cursorRow]?.[this.cursorCh];
    if (this.editMode && cell) {
      this.history.keep(this.pattern);
      Object.assign(cell, { note, inst: instrument.hex, vol: '40', fx: '000' });
      this.cursorRow = (this.cursorRow + 1) % rowCount;
      this.renderPatternGrid();
      this.setStatus(t('ptmill.recorded', note, instrument.hex, this.cursorCh + 1));
    }
    this.drawScopes();
  }

  toggleChannelMute(channel: number): void {
    // The flag is read when a row is stepped, so a note that is already sounding runs on after
    // muting.
    this.channelMuted[channel] = !this.channelMuted[channel];
    this.renderMuteRow();
  }

  selectInstrument(id: number): void {
    this.selectedInst = id;
    this.renderInstrumentList();
  }

  // ── Modules ──

  loadPresetModule(key?: string): void {
    const name = (key ?? '').toUpperCase();
    // Only the table's own entries count; a name inherited from the object prototype is not taken
    // for a module.
    if (!Object.hasOwn(presetModules, name)) return;
    const module = presetModules[name]!;
    this.currentModule = name;
    this.takeModule(module);
    this.setStatus(t('ptmill.loaded', name, module.title));
  }

  /** Puts a copy of a module into the window. */
  takeModule({ title, bpm, speed, rows }: Module): void {
    // Tempo and speed must be in place before the timer is restarted below, as its interval is
    // computed from them. A tune that is playing goes on with the new module from row 0.
    Object.assign(this, { bpm, speed, currentRow: 0, cursorRow: 0 });
    // Recording writes into cells in place, so the window works on a copy and the preset keeps its
    // notes.
    this.pattern = copyPattern(rows);
    this.history.clear();
    this.restartPlayTimer();
    void this.prepare();
    this.renderAll();
    this.panel?.becomeModule(title);
  }

  private async prepare(): Promise<void> {
    const notes = this.pattern.flatMap((row) =>
      row.map((cell, channel) => ({
        instrument: this.instrumentFor(cell, channel),
        frequency: this.noteToFreq(cell.note),
      })),
    );
    // Cells without a positive frequency are dropped, because the synth takes a logarithm of it to
    // find a recording.
    await this.synth?.prepare(notes.filter(({ frequency }) => frequency > 0));
  }

  // ── Playing ──

  stepIntervalMs(): number {
    // A tick lasts 2500 / bpm milliseconds and a row has `speed` ticks: 6 * 2500 / 125 = 120 ms a
    // row, 20 ms a tick.
    return (this.speed * 2500) / this.bpm;
  }

  async play(): Promise<void> {
    if (this.isPlaying) return;
    // Raised before the first wait, so a second call meanwhile returns at once.
    this.isPlaying = true;
    this.panel?.showSettings();
    await this.synth?.context.resume();
    await this.prepare();
    // `stop` may have been called while the recordings were being prepared.
    if (!this.isPlaying) return;
    // Zero never lies ahead of the clock, so `timeOfRow` starts a fresh count from now. The first
    // row is stepped by hand because an interval first fires only after its full length.
    this.nextRowAt = 0;
    this.stepRow();
    this.restartPlayTimer();
  }

  /**
   * Removes the old timer in every case and sets a new one only while playing. `stop` relies on
   * this by clearing `isPlaying` first; a change of tempo needs this call to reach the interval.
   */
  restartPlayTimer(): void {
    if (this.playTimer !== null) clearInterval(this.playTimer);
    this.playTimer = null;
    if (!this.isPlaying) return;
    this.playTimer = setInterval(() => {
      if (this.windowId && winManager.hasWindow(this.windowId)) this.stepRow();
      else this.stop();
    }, this.stepIntervalMs());
  }

  /**
   * Leaves `currentRow` as it is, so the next `play` goes on from the row where the tune stopped.
   */
  stop(): void {
    this.isPlaying = false;
    this.restartPlayTimer();
    this.synth?.silence();
    this.panel?.showSettings();
  }

  stepRow(): void {
    const at = this.timeOfRow();
    const row = this.pattern[this.currentRow] ?? [];
    for (let channel = 0; channel < channelCount; channel++) {
      // Every channel fades, muted or empty ones too; a note struck in this row then sets the
      // level anew.
      this.channelPeaks[channel] = this.channelPeaks[channel]! * keptOfLevel;
      const cell = row[channel];
      // An empty cell leaves the previous note ringing, since a voice ends only when a new note on
      // its channel or `silence` ends it.
      if (this.channelMuted[channel] || !cell || cell.note === emptyNote) continue;
      this.playSynthNote(this.noteToFreq(cell.note), this.instrumentFor(cell, channel), channel, cell, at);
    }
    this.scopePhase += keptOfLevel;
    this.drawScopes();
    this.renderPatternGrid();
    // Advanced after drawing, so the grid is drawn while `currentRow` is still the row just
    // scheduled.
    this.currentRow = (this.currentRow + 1) % rowCount;
  }

  /** Even steps on the audio clock; one that has fallen behind, or far ahead, begins anew from now. */
  private timeOfRow(): number {
    const now = this.synth?.context.currentTime ?? 0;
    const step = this.stepIntervalMs() / 1000;
    // With 0.12 s rows, a start at clock 10 gives 10.1 and notes 10.22 as next. The timer's call
    // at 10.12 finds 10.22 between 10.12 and 10.34 and uses it, however unevenly the timer fired.
    // A call at 10.4 that finds 10.34 is too late and begins again at 10.5.
    const isInStep = this.nextRowAt > now && this.nextRowAt < now + lead + step;
    const at = isInStep ? this.nextRowAt : now + lead;
    this.nextRowAt = at + step;
    return at;
  }
}

declare global {
  interface Window {
    appPatternmill?: AppPatternmill;
  }
}
