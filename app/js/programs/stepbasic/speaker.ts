import { course, playNote } from '#lib/voice.ts';
import { soundSys } from '#shell/sound.ts';
import { firstPlaying, type Playing, readTune, type SpeakerNote } from './tune.ts';
import { BasicError } from './values.ts';

const volume = 0.05;
/** Seconds by which a waiting program goes on early, so that its next note follows without a gap. */
const lead = 0.04;
/** How far music in the background may be ahead of the program. */
const longestAhead = 60;

/** The speaker inside the case: one note at a time. */
export class Speaker {
  private playing: Playing = { ...firstPlaying };
  private freeAt = 0;
  private readonly outputs = new Set<GainNode>();
  private readonly waiting = new Set<() => void>();

  /** Settles when the next sound may be asked for. */
  play(notes: readonly SpeakerNote[], seconds: number, background = false): Promise<void> {
    const now = performance.now() / 1000;
    const start = Math.max(now + lead, this.freeAt);
    this.freeAt = start + seconds;
    this.sound(notes, start - now, seconds);
    return this.pause((background ? start - longestAhead : this.freeAt - lead) - now);
  }

  private sound(notes: readonly SpeakerNote[], delay: number, seconds: number): void {
    if (soundSys.muted) return;
    soundSys.ensureContext();
    const { ctx, masterGain } = soundSys;
    if (!ctx || !masterGain) return;
    const output = ctx.createGain();
    output.connect(masterGain);
    this.outputs.add(output);
    for (const { at, pitch, seconds: length } of notes) {
      if (pitch === 0 || length <= 0) continue;
      const edge = Math.min(0.004, length / 4);
      const level = course([0, 0], [edge, volume, 'linear'], [length - edge, volume, 'step'], [length, 0, 'linear']);
      playNote(output, ctx.currentTime + delay + at, { wave: 'square', pitch, level, length });
    }
    setTimeout(() => this.release(output), (delay + seconds + 0.5) * 1000);
  }

  private release(output: GainNode): void {
    output.disconnect();
    this.outputs.delete(output);
  }

  pause(seconds: number): Promise<void> {
    if (seconds <= 0) return Promise.resolve();
    return new Promise((resolve) => {
      const wake = () => {
        clearTimeout(timer);
        this.waiting.delete(wake);
        resolve();
      };
      const timer = setTimeout(wake, seconds * 1000);
      this.waiting.add(wake);
    });
  }

  playTune(text: string): Promise<void> {
    const { notes, seconds, unread } = readTune(text, this.playing);
    if (unread) throw new BasicError('badTune', unread);
    return this.play(notes, seconds, this.playing.background);
  }

  /** Ends every sound and every wait for one. */
  silence(): void {
    for (const output of [...this.outputs]) this.release(output);
    for (const wake of [...this.waiting]) wake();
    this.freeAt = 0;
    this.playing = { ...firstPlaying };
  }
}
