/*
 * Turns tone rows, effect names and stepped tunes into notes on one shared audio context, which is
 * made at the first tone that may be heard. Effects and music both end in tone, which asks
 * ensureContext each time, so muting takes hold from the next note on. Music runs on an interval
 * whose handle, song name and step counter live in the engine, and starting a song replaces the
 * one before. Importing the module makes one engine and also hangs it on the window.
 */
import { playNote } from '#lib/voice.ts';
import { effects } from './effects.ts';
import type { Tune } from './notes.ts';
import { songOf } from './songs.ts';

/** The little synthesiser inside the console: single tones, named effects and a tune in steps. */
export class EmuAudioEngine {
  ctx: AudioContext | null = null;
  muted = false;
  musicEnabled = true;
  timer: ReturnType<typeof setInterval> | null = null;
  currentSong: string | null = null;
  stepIndex = 0;

  /** Nothing when no sound may be heard now. */
  ensureContext(): AudioContext | null {
    // Asked before the context is made, so a muted console never creates one.
    if (this.muted || window.soundSys?.muted) return null;
    try {
      this.ctx ??= new AudioContext();
    } catch {
      return null; // Perhaps next time.
    }
    // A browser may keep a context suspended until the user has acted. Resuming is not awaited,
    // and a refusal is swallowed.
    if (this.ctx.state === 'suspended') this.ctx.resume().catch(() => {});
    return this.ctx;
  }

  /** `slideTo` is the pitch at the end, 0 for none; `delay` puts the tone so many seconds later. */
  tone(freq: number, duration = 0.08, type: OscillatorType = 'square', gainVal = 0.05, slideTo = 0, delay = 0): void {
    // Written this way round so that NaN is turned away together with 0, the rest of a tune.
    if (!(freq > 0)) return;
    const context = this.ensureContext();
    if (!context) return;
    const pitch =
      slideTo > 0
        ? ([
            [0, freq],
            [duration, slideTo],
          ] as const)
        : freq;
    const level = [
      [0, gainVal],
      [duration, 0.0008],
    ] as const;
    try {
      playNote(context.destination, context.currentTime + delay, { wave: type, pitch, level, length: duration + 0.01 });
    } catch {
      // A cartridge plays on in silence.
    }
  }

  sfx(name: string): void {
    // An unknown name plays nothing. Fields missing from a row arrive as undefined and so take
    // tone's defaults.
    for (const [freq, duration, type, gain, slideTo, delay] of effects[name] ?? []) {
      this.tone(freq, duration, type, gain, slideTo, delay);
    }
  }

  getSongData(romId: string): Tune {
    return songOf(romId);
  }

  startMusic(romId: string): void {
    // Without this the old interval would lose its handle and go on beside the new one, both
    // moving stepIndex.
    this.stopMusic();
    this.currentSong = romId;
    this.stepIndex = 0;
    // The song's name is already noted here, but no timer runs until startMusic is called again
    // with sound allowed.
    if (!this.musicEnabled || this.muted) return;
    const tune = this.getSongData(romId);
    this.timer = setInterval(() => this.playStep(tune), tune.tempo);
  }

  stopMusic(): void {
    if (this.timer !== null) clearInterval(this.timer);
    this.timer = null;
  }

  private playStep({ notes, bass, tempo, wave, bassWave = 'triangle' }: Tune): void {
    // The interval keeps ticking in silence while the step stands still, so the tune resumes where
    // it left off.
    if (this.muted || !this.musicEnabled) return;
    const at = this.stepIndex % notes.length;
    // Sounding for 78% of the step leaves a gap between notes: a tempo of 150 gives 0.117 s.
    const length = (tempo / 1000) * 0.78;
    this.stepIndex++;
    this.tone(notes[at] ?? 0, length, wave, 0.024);
    // Counted from the melody's place, not from stepIndex: with 24 notes and 16 bass steps, step
    // 24 plays bass 0 and not bass 8.
    if (bass?.length) this.tone(bass[at % bass.length] ?? 0, length * 0.9, bassWave, 0.016);
  }
}

export const emuAudio = new EmuAudioEngine();

declare global {
  interface Window {
    emuAudio?: EmuAudioEngine;
  }
}
window.emuAudio = emuAudio;
