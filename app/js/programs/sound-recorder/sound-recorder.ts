/*
 * Keeps one sound as an AudioBuffer with a position in seconds, and plays, records, edits, loads
 * and saves it. Edits go through transform, which remembers the old buffer and builds a new one; a
 * recording passes from listen through stop and finish to insertRecording. The audio clock gives
 * the position by way of playedFrom, read in tick, which the panel calls on each frame. Closing,
 * starting anew and opening ask through confirmDiscard, whose two callbacks, for going on and for
 * giving up, are handed down as far as writeTo.
 */
import './texts.ts';
import { dataAddress, writeWav } from '#lib/wav.ts';
import { askToSave, dialogs } from '#shell/dialogs.ts';
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { askToReplace, KnownFile } from '#shell/known-file.ts';
import { t } from '#shell/texts.ts';
import { askBeforeLeaving } from '#shell/unsaved.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { changeSpeed, overwrite, type Samples, withoutPart } from './effects.ts';
import { listen, type Microphone } from './microphone.ts';
import type { RecorderPanel } from './panel.ts';

type Step = () => void;
const nothing: Step = () => {};
const mostSteps = 10;
/** Seconds; a recording that ends sooner may hold nothing, and was hardly meant. */
const shortest = 0.3;

/** Records from the microphone, plays and cuts one sound at a time. */
export class AppSoundRecorder {
  audioCtx: AudioContext | null = null;
  /** The sound: its channels of samples and their rate. */
  buffer: AudioBuffer | null = null;
  /**
   * The node now playing, or null. It also tells the current node from older ones whose ended
   * event arrives late.
   */
  source: AudioBufferSourceNode | null = null;
  isPlaying = false;
  isRecording = false;
  /**
   * Stays null while the user is asked for permission, although isRecording is already true.
   */
  microphone: Microphone | null = null;
  /** The position in seconds. */
  currentTime = 0;
  /** Where the running recording began. */
  recordFrom = 0;
  fileName: string | null = null;
  filePath: FilePath = [...paths.documents];
  /** The file as the sound was read from it or written to it. */
  private known: KnownFile | undefined;
  /**
   * Set by each change, undo included; cleared by loading, saving and starting anew.
   */
  dirty = false;
  win: WindowRecord | null = null;
  /** Seconds. */
  readonly maxRecord = 60;
  /** The sound as it was before each of the last changes. */
  private past: { buffer: AudioBuffer | null; currentTime: number }[] = [];
  private panel: RecorderPanel | undefined;
  /** On the context's clock: when the sound's beginning was or would have been played. */
  private playedFrom = 0;
  /**
   * Present from the end of a recording until it is decoded and about to be inserted, or given up.
   */
  private finishing: Promise<void> | undefined;

  get duration(): number {
    return this.buffer ? this.buffer.length / this.buffer.sampleRate : 0;
  }

  get displayName(): string {
    return this.fileName ?? t('sndrec.untitled');
  }

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: 'app_sound_recorder',
      title: this.title,
      icon: 'sound-recorder',
      width: 346,
      height: 'auto',
      resizable: false,
      maximizable: false,
    });
    // The same record means the window was already open and has its handlers; adding them again
    // would double them.
    if (this.win === opened) return opened;
    this.win = opened;
    opened.beforeClose = () => this.mayClose(opened);
    askBeforeLeaving(opened.life, () => this.dirty || this.isRecording);
    opened.askBeforeShutdown = () =>
      new Promise((resolve) => {
        // Stopping first puts a running recording into the sound and marks it as changed, so the
        // question covers it too. Cancelling, or a write that fails, answers false.
        void this.stop().then(() =>
          this.confirmDiscard(
            () => resolve(true),
            () => resolve(false),
          ),
        );
      });
    opened.life.onEnd(() => this.end());
    void this.fill(opened);
    return opened;
  }

  private async fill(opened: WindowRecord): Promise<void> {
    const { RecorderPanel } = await import('./panel.ts');
    // The window may have been closed while the panel was loading.
    if (!opened.life.ended) this.panel = new RecorderPanel(this, opened);
  }

  /** A recording has ended and is not part of the sound yet. */
  get isFinishing(): boolean {
    return this.finishing !== undefined;
  }

  private get title(): string {
    return `${this.displayName} - ${t('sndrec.appName')}`;
  }

  /**
   * Closing cannot wait for an answer, so it is refused now and asked for again once the user has
   * decided.
   */
  private mayClose(opened: WindowRecord): boolean {
    if (!this.dirty && !this.isRecording) return true;
    void this.stop().then(() => {
      this.confirmDiscard(() => {
        // Discarding leaves dirty set, so with the handler still in place the second closing would
        // be refused and asked about again.
        opened.beforeClose = undefined;
        winManager.closeWindow(opened.id);
      });
    });
    return false;
  }

  /** The next window begins with a new sound. */
  private end(): void {
    // Comes before the reset below: finish notes the current window at once, later finds it gone,
    // and drops the recording instead of putting it into the next sound.
    void this.stop();
    void this.audioCtx?.close();
    // The folder in filePath is left as it is, so the next window's file dialogs begin there.
    Object.assign(this, {
      win: null,
      audioCtx: null,
      buffer: null,
      fileName: null,
      known: undefined,
      dirty: false,
      currentTime: 0,
      past: [],
    });
    this.panel = undefined;
  }

  updateUI(): void {
    if (!this.win) return;
    winManager.setTitle(this.win.id, this.title);
    this.panel?.show();
  }

  /** Nothing on a machine without a sound card. */
  ensureAudio(): AudioContext | null {
    try {
      // One context is made and reused. Browsers may start it suspended, hence the resume on each
      // call.
      this.audioCtx ??= new AudioContext();
      void this.audioCtx.resume();
    } catch (error) {
      console.warn('There is no sound here', error);
    }
    return this.audioCtx;
  }

  private tell(key: string, ...words: string[]): WindowRecord {
    return dialogs.alert(t(key, ...words), t('sndrec.appName'), { icon: 'error', parent: this.win?.id ?? null });
  }

  // ── The samples ──

  channels(): Samples[] {
    const { buffer } = this;
    return buffer ? Array.from({ length: buffer.numberOfChannels }, (_, index) => buffer.getChannelData(index)) : [];
  }

  makeBuffer(channels: readonly Samples[], rate: number): AudioBuffer {
    // An AudioBuffer cannot have zero samples or zero channels, so both counts are at least 1.
    // Channels shorter than the longest end in silence.
    const length = Math.max(1, ...channels.map((channel) => channel.length));
    const buffer = new AudioBuffer({ length, numberOfChannels: Math.max(1, channels.length), sampleRate: rate });
    for (const [index, channel] of channels.entries()) buffer.copyToChannel(channel, index);
    return buffer;
  }

  /** Makes a new sound of what the function answers for each channel. */
  transform(change: (samples: Samples, rate: number) => Samples): void {
    const { buffer } = this;
    if (!buffer) return;
    void this.stop();
    this.keep();
    // The function gets the buffer's own samples, not a copy, and must answer a new array: the
    // undo steps hold the same buffer.
    const changed = this.channels().map((samples) => change(samples, buffer.sampleRate));
    // No samples left means no sound, which the panel shows as empty.
    this.buffer = changed[0]?.length ? this.makeBuffer(changed, buffer.sampleRate) : null;
    this.currentTime = Math.min(this.currentTime, this.duration);
    this.dirty = true;
    this.updateUI();
  }

  /** Before each change. */
  private keep(): void {
    const { buffer, currentTime } = this;
    // Keeps the last ten states, so an eleventh change drops the oldest. Only references are
    // stored, which works because changes build new buffers.
    this.past = [...this.past, { buffer, currentTime }].slice(-mostSteps);
  }

  get canUndo(): boolean {
    return this.past.length > 0;
  }

  undo(): void {
    const before = this.past.pop();
    if (!before) return;
    void this.stop();
    // Marked as changed even when this is the sound last saved.
    Object.assign(this, before, { dirty: true });
    this.updateUI();
  }

  resample(factor: number): void {
    // Worked out first, because transform clamps the position to the new length. At 3 of 4 seconds
    // with factor 2 the right place is 1.5, but the clamp would leave 2.
    const position = this.currentTime / factor;
    this.transform(changeSpeed(factor));
    this.seek(position);
  }

  cut(from: number, to: number): void {
    this.transform(withoutPart(from, to));
    // What followed the cut now begins at from, so the position goes there.
    this.seek(from);
  }

  /** Writes a finished recording over the sound, from where it began. */
  insertRecording(recorded: AudioBuffer): void {
    const heard = Array.from({ length: recorded.numberOfChannels }, (_, index) => recorded.getChannelData(index));
    const { buffer } = this;
    this.keep();
    if (buffer) {
      // The samples are laid on one for one, so both sounds need the same rate; decodeAudioData
      // delivers the context's rate for files and recordings alike.
      const start = Math.floor(this.recordFrom * buffer.sampleRate);
      // A sound with more channels than the recording gets the last recorded channel in the extra
      // ones, so a mono recording fills both sides of a stereo sound.
      const changed = this.channels().map((old, index) => overwrite(old, heard[index] ?? heard.at(-1)!, start));
      this.buffer = this.makeBuffer(changed, buffer.sampleRate);
    } else this.buffer = this.makeBuffer(heard, recorded.sampleRate);
    this.dirty = true;
    // The position ends up right behind what was recorded: begun at 1 and 2 seconds long, it is 3.
    this.seek(this.recordFrom + recorded.length / recorded.sampleRate);
  }

  // ── Playing and recording ──

  seek(seconds: number): void {
    // Read before halt clears it. A source node can be started only once, so moving while playing
    // means stopping and playing anew from the new place.
    const wasPlaying = this.isPlaying;
    this.halt();
    this.currentTime = Math.min(this.duration, Math.max(0, seconds));
    if (wasPlaying && this.currentTime < this.duration) this.play();
    else this.updateUI();
  }

  play(): void {
    const context = this.buffer && !this.isRecording ? this.ensureAudio() : null;
    if (!context) return;
    this.halt();
    // At the end there is nothing left to hear, so playing starts over.
    if (this.currentTime >= this.duration) this.currentTime = 0;
    const source = context.createBufferSource();
    source.buffer = this.buffer;
    source.connect(context.destination);
    source.addEventListener('ended', () => {
      // Stopping a node also fires ended, but later. By then source is null or another node, and
      // the event must not move the position to the end.
      if (this.source !== source) return;
      this.halt();
      this.currentTime = this.duration;
      this.updateUI();
    });
    source.start(0, this.currentTime);
    // With the clock at 10 and the position at 2 this is 8; when the clock shows 11.5, tick gets
    // 3.5.
    this.playedFrom = context.currentTime - this.currentTime;
    this.source = source;
    this.isPlaying = true;
    this.updateUI();
  }

  private halt(): void {
    const { source } = this;
    this.source = null;
    this.isPlaying = false;
    source?.stop();
    source?.disconnect();
  }

  /** Follows the clock while something plays or records. */
  tick(): void {
    const { audioCtx } = this;
    if (!audioCtx) return;
    const now = audioCtx.currentTime - this.playedFrom;
    if (this.isPlaying) this.currentTime = Math.min(this.duration, now);
    if (!this.isRecording || !this.microphone) return; // The user may still be asked for it.
    this.currentTime = now;
    if (now - this.recordFrom >= this.maxRecord) void this.stop();
  }

  async record(): Promise<void> {
    const context = this.isRecording ? null : this.ensureAudio();
    if (!context) return;
    this.halt();
    this.isRecording = true; // Also while the user is asked for the microphone.
    // Remembered so that, after the wait, it shows whether the window has been closed meanwhile.
    const { win } = this;
    try {
      const microphone = await listen(context);
      // Stopped or closed during the question: the microphone was granted too late and is released
      // at once.
      if (this.win !== win || !this.isRecording) {
        microphone.recorder.stop();
        for (const track of microphone.stream.getTracks()) track.stop();
        return;
      }
      this.microphone = microphone;
      // Set only now, so the time the user took to answer is not counted as recorded.
      this.recordFrom = this.currentTime;
      this.playedFrom = context.currentTime - this.currentTime;
      // A page in the background draws nothing, and so would not notice that the time is up.
      win?.life.after(this.maxRecord * 1000, () => this.microphone === microphone && void this.stop());
    } catch (error) {
      console.warn('No microphone', error);
      this.isRecording = false;
      if (this.win === win) this.tell('sndrec.noMicrophone');
    }
    this.updateUI();
  }

  /** Ends playing and recording. Settles when the recording is part of the sound. */
  stop(): Promise<void> {
    // Brings the position up to this moment, while isPlaying still lets tick move it.
    if (this.isPlaying) this.tick();
    this.halt();
    if (this.isRecording) {
      this.isRecording = false;
      const { microphone } = this;
      this.microphone = null;
      // Without a microphone the question is still open, and record releases it when it sees
      // isRecording cleared. Otherwise finish runs to its first await before this is stored, so it
      // clears the field only afterwards.
      if (microphone) this.finishing = this.finish(microphone);
    }
    this.updateUI();
    // Stopping again while a recording is being finished gives the same promise, so each caller
    // waits for it.
    return this.finishing ?? Promise.resolve();
  }

  private async finish({ recorder, stream, finished }: Microphone): Promise<void> {
    const { win, audioCtx } = this;
    // Mutes only the message about an unusable recording. A brief one that can be decoded is still
    // inserted.
    const isBrief = this.currentTime - this.recordFrom < shortest;
    recorder.stop();
    // Releases the microphone; stopping the recorder alone leaves the stream open.
    for (const track of stream.getTracks()) track.stop();
    let recorded: AudioBuffer | undefined;
    try {
      const heard = await (await finished).arrayBuffer();
      recorded = await audioCtx?.decodeAudioData(heard);
    } catch (error) {
      console.warn('The recording cannot be used', error);
      if (this.win === win && win && !isBrief) this.tell('sndrec.badRecording');
    }
    // Cleared before inserting, because that redraws the panel, which would otherwise still find
    // the recording unfinished and keep its keys disabled.
    this.finishing = undefined;
    if (recorded && this.win === win) this.insertRecording(recorded);
    else this.updateUI();
  }

  // ── Files ──

  /** Asks whether to save a changed sound, then goes on, unless the user or the disk refuses. */
  confirmDiscard(then: Step, abandoned: Step = nothing): void {
    if (!this.dirty) {
      then();
      return;
    }
    askToSave({
      title: t('sndrec.appName'),
      message: t('sndrec.saveChanges', this.displayName),
      parent: this.win?.id ?? null,
      // The callbacks travel with the save, so going on waits until the file is written.
      save: () => this.save(then, abandoned),
      discard: then,
      cancel: abandoned,
      words: ['Yes', 'No', 'Cancel'],
    });
  }

  startAnew(): void {
    this.confirmDiscard(() => {
      // Comes before the reset, since stopping while playing writes the position.
      void this.stop();
      Object.assign(this, {
        buffer: null,
        fileName: null,
        known: undefined,
        currentTime: 0,
        dirty: false,
        past: [],
      });
      this.updateUI();
    });
  }

  openOther(): void {
    this.confirmDiscard(() => {
      fileDialog.show({
        mode: 'open',
        path: this.filePath,
        filters: this.filters,
        parent: this.win?.id ?? null,
        onOk: (path, name) => void this.loadFile(path, name),
      });
    });
  }

  /** From outside, such as the Run box. */
  openFile(path: FilePath, name: string): void {
    // The window comes first, so that the question and the error message have a parent.
    this.open();
    this.confirmDiscard(() => void this.loadFile(path, name));
  }

  async loadFile(path: FilePath, name: string): Promise<void> {
    try {
      const content = vfs.readFile(path, name);
      const context = this.ensureAudio();
      // Sounds are stored as data addresses. Anything else takes the same way out as a sound that
      // cannot be decoded: a message, with the old sound untouched.
      if (!context || typeof content !== 'string' || !content.startsWith('data:audio')) throw new Error('No sound');
      const bytes = await (await fetch(content)).arrayBuffer();
      const decoded = await context.decodeAudioData(bytes);
      // Only once decoding has worked, so a bad file does not interrupt what plays. Waiting lets a
      // recording still being finished join the old sound and not the new one.
      await this.stop();
      Object.assign(this, {
        buffer: decoded,
        fileName: name,
        filePath: [...path],
        known: new KnownFile(path, name, content),
        currentTime: 0,
        dirty: false,
        past: [],
      });
      this.updateUI();
    } catch (error) {
      console.warn(`${name} cannot be opened`, error);
      this.tell('sndrec.badFile', name);
    }
  }

  save(then: Step = nothing, abandoned: Step = nothing): void {
    const { fileName, filePath, known } = this;
    const saveAs = () => this.saveAs(then, abandoned);
    const replace = () => this.writeTo(filePath, fileName ?? '', then, abandoned);
    // Without a name the user has to choose one. With a name, the question about replacing comes
    // only when the known file reports isOvertaken.
    if (!fileName) saveAs();
    else if (!known?.isOvertaken) replace();
    else {
      const parent = this.win?.id ?? null;
      askToReplace(fileName, { program: t('sndrec.appName'), parent, saveAs, replace, cancel: abandoned });
    }
  }

  saveAs(then: Step = nothing, abandoned: Step = nothing): void {
    fileDialog.show({
      mode: 'save',
      path: this.filePath,
      fileName: this.fileName ?? `${t('sndrec.untitled')}.wav`,
      filters: this.filters,
      parent: this.win?.id ?? null,
      onOk: (path, name) => this.writeTo(path, name, then, abandoned),
      onCancel: abandoned,
    });
  }

  private writeTo(path: FilePath, name: string, then: Step, abandoned: Step): void {
    // Cutting everything leaves a changed but empty sound that may still be saved; it is written
    // as a single silent sample at this rate.
    const rate = this.buffer?.sampleRate ?? 22_050;
    const sound = writeWav(this.buffer ? this.channels() : [new Float32Array(1)], rate);
    // On failure the name and dirty stay as they were, so the sound still counts as unsaved, and
    // the caller's next step is called off.
    if (!vfs.writeFile(path, name, dataAddress(sound, 'audio/wav'))) {
      this.tell('sndrec.notSaved', name);
      abandoned();
      return;
    }
    Object.assign(this, { fileName: name, filePath: [...path], known: new KnownFile(path, name), dirty: false });
    this.updateUI();
    // Runs last, when the sound already counts as saved.
    then();
  }

  private get filters() {
    return [{ label: t('sndrec.filter'), exts: ['wav'] }, allFiles()];
  }
}

declare global {
  interface Window {
    /**
     * Optional, because it is missing until the program is registered.
     */
    appSoundRecorder?: AppSoundRecorder;
  }
}
