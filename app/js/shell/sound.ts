import { readStored, writeStored } from '../lib/stored.ts';
import { course, createNoise, filtered, glide, type Note, type Point, playNote, tone } from '../lib/voice.ts';
import { registerSavedKeys } from './saved-keys.ts';
import { type Cue, playCue, type Sound } from './sound/cue.ts';
import { gameCues } from './sound/game-cues.ts';
import { SystemMixer } from './sound/mixer.ts';
import { dialling, handshake } from './sound/modem.ts';
import { shellCues } from './sound/shell-cues.ts';
import { systemCues } from './sound/system-cues.ts';
import type { Tune } from './sound/tunes.ts';

/** Cues without arguments; each is a method of the sound system under its name. */
const cues = { ...shellCues, ...systemCues, ...gameCues };
type NamedCues = Record<keyof typeof cues, () => void>;

export interface PinballTone {
  f: number;
  t: number;
  d: number;
  to?: number;
}

const storageKey = 'orvane_sound';
registerSavedKeys('sound', { title: ['Громкость звука', 'Sound volume'], group: 'system', keys: [storageKey] });

export class RetroAudio {
  readonly mixer: SystemMixer;
  ctx: AudioContext | null = null;
  masterGain: GainNode | null = null;
  muted: boolean;
  masterVolume: number;
  activeModemNodes: AudioNode[] = [];
  private keptMute: boolean;
  private waitsForTouch = false;
  private tunes: Record<string, Tune | undefined> = {};
  private readonly wantedTunes = new Set<string>();

  constructor(mixer: SystemMixer) {
    this.mixer = mixer;
    const kept = readStored(storageKey, { volume: 0.8, muted: false });
    this.masterVolume = Math.min(1, Math.max(0, kept.volume));
    this.muted = this.keptMute = kept.muted;
    mixer.setLevel(this.effectiveGain);
  }

  /** What is heard of the page's sound; the switch silences the machine's speaker and drives as well. */
  get effectiveGain(): number {
    return this.muted ? 0 : this.masterVolume;
  }

  /** Makes the audio context on first use. Browsers hold it back until the user has touched the page. */
  ensureContext(): void {
    if (!this.ctx) {
      try {
        this.ctx = new AudioContext();
        this.mixer.systemContext = this.ctx;
      } catch {
        return; // A machine without a sound card is silent.
      }
      this.openMaster();
    }
    if (this.ctx.state === 'suspended') this.wake(this.ctx);
  }

  private openMaster(): void {
    this.masterGain = this.ctx!.createGain();
    this.masterGain.connect(this.ctx!.destination);
  }

  /** Outside the machine's own window a browser keeps a page silent until the user touches it. */
  private wake(context: AudioContext): void {
    void context.resume();
    if (this.waitsForTouch) return;
    this.waitsForTouch = true;
    const touched = new AbortController();
    const onTouch = () => {
      touched.abort();
      this.waitsForTouch = false;
      if (context.state !== 'suspended') return;
      this.masterGain?.disconnect(); // What was asked for in the meantime would sound all at once.
      this.openMaster();
      void context.resume();
    };
    for (const touch of ['pointerdown', 'keydown']) {
      window.addEventListener(touch, onTouch, { capture: true, signal: touched.signal });
    }
  }

  play(cue: Cue): void {
    const output = this.output();
    if (output) playCue(output, output.context.currentTime, cue);
  }

  private output(): GainNode | null {
    if (this.muted) return null;
    this.ensureContext();
    return this.masterGain;
  }

  syncMedia(): void {
    this.mixer.setLevel(this.effectiveGain);
    const game = window.appWastrel2?.audio;
    if (game) {
      game.enabled = !this.muted;
      if (game.ambientGain) game.ambientGain.gain.value = this.muted ? 0 : 0.12;
    }
    window.taskbar?.tray?.updateSpeakerState();
    for (const box of document.querySelectorAll<HTMLInputElement>('.sndvol-master-mute')) box.checked = this.muted;
    const percent = String(Math.round(this.masterVolume * 100));
    for (const slider of document.querySelectorAll<HTMLInputElement>('.sndvol-master-slider')) {
      if (!this.muted && slider.value !== percent) slider.value = percent;
    }
    writeStored(storageKey, { volume: this.masterVolume, muted: this.keptMute });
  }

  toggleMute(): void {
    this.setMuted(!this.muted);
  }

  /** A switch that is not kept ends with the page: a stopped audio service runs again at the next start. */
  setMuted(muted: boolean, keep = true): void {
    this.muted = muted;
    if (keep) this.keptMute = muted;
    this.syncMedia();
  }

  /** Sets the master level, 0 to 1. */
  setVolume(level: number): void {
    this.masterVolume = Math.min(1, Math.max(0, level));
    this.syncMedia();
  }

  /** The little speaker inside the case; it does not ask the switch. */
  playSpeakerBeep(freq = 850, duration = 0.08, type: OscillatorType = 'square', volume = 0.08): void {
    this.ensureContext();
    if (!this.ctx || !this.masterGain) return;
    try {
      const level = course(
        [0, 0],
        [0.005, volume, 'linear'],
        [duration - 0.005, volume, 'step'],
        [duration, 0, 'linear'],
      );
      playNote(this.masterGain, this.ctx.currentTime, { wave: type, pitch: freq, level, length: duration });
    } catch (error) {
      console.warn('Speaker beep error:', error);
    }
  }

  /** The drive's head is heard through the air, so it does not ask the switch either. */
  playFloppySeekSound(): void {
    this.ensureContext();
    if (!this.ctx || !this.masterGain) return;
    const clicks = Array.from({ length: 8 }, (_, click) =>
      tone('sawtooth', click % 2 === 0 ? 140 : 180, 0.08, 0.025, click * 0.045),
    );
    playCue(this.masterGain, this.ctx.currentTime, clicks);
  }

  playTestTone(freq = 440, duration = 0.5): void {
    this.play([tone('sine', freq, 0.12, duration)]);
  }

  playTalkBlip(pitch = 300): void {
    this.play([tone('triangle', pitch + Math.random() * 40 - 20, 0.08, 0.04)]);
  }

  playPinballTones(notes: readonly PinballTone[], type: OscillatorType = 'square', vol = 0.08): void {
    const voice = ({ f, t, d, to }: PinballTone): Note => ({
      wave: type,
      at: t,
      pitch: to ? glide(f, to, d) : f,
      level: glide(vol, 0.001, d),
      length: d + 0.01,
    });
    this.play(notes.map(voice));
  }

  playCardFlip(): void {
    const output = this.output();
    if (!output) return;
    const source = output.context.createBufferSource();
    source.buffer = createNoise(output.context, 0.05, (sample, samples) => Math.exp(-sample / (0.2 * samples)));
    const gain = output.context.createGain();
    gain.gain.value = 0.08;
    gain.connect(output);
    source.connect(filtered(gain, output.context.currentTime, { type: 'bandpass', frequency: 1200 }));
    source.start();
  }

  /** Clicks of a radiation counter for a second, so many and never evenly. */
  playGeiger(rate = 4): void {
    this.play(
      Array.from({ length: Math.round(rate) }, () =>
        tone('square', 2600 + Math.random() * 900, 0.09, 0.008, Math.random()),
      ),
    );
  }

  playDialTone(): void {
    const output = this.output();
    if (!output) return;
    this.stopModemAudio();
    const gain = output.context.createGain();
    gain.gain.value = 0.12;
    gain.connect(output);
    const voices = [350, 440].map((pitch) => {
      const oscillator = output.context.createOscillator();
      oscillator.frequency.value = pitch;
      oscillator.connect(gain);
      oscillator.start();
      return oscillator;
    });
    this.activeModemNodes = [...voices, gain];
  }

  /** Dials a number; answers how many seconds that takes. */
  playModemDialing(number: string): number {
    return this.playOnLine(dialling(number));
  }

  /** The whistling and hissing of two modems; answers how many seconds they need. */
  playModemHandshake(): number {
    return this.playOnLine(handshake);
  }

  private playOnLine({ sounds, seconds }: { sounds: readonly Sound[]; seconds: number }): number {
    const output = this.output();
    this.stopModemAudio();
    if (output) {
      const line = output.context.createGain();
      line.connect(output);
      playCue(line, output.context.currentTime, sounds);
      this.activeModemNodes = [line];
    }
    return seconds;
  }

  stopModemAudio(): void {
    for (const node of this.activeModemNodes) {
      if ('stop' in node) (node as OscillatorNode).stop();
      node.disconnect();
    }
    this.activeModemNodes = [];
  }

  /** One ring, at a time on the audio clock, so that a caller can lay out a row of them ahead. */
  playRingbackTone(startTime: number, duration = 1.6): void {
    if (this.muted || !this.ctx || !this.masterGain) return;
    const level: readonly Point[] = course(
      [0, 0.001],
      [0.05, 0.12, 'linear'],
      [duration - 0.05, 0.12, 'step'],
      [duration, 0.001, 'linear'],
    );
    const gain = this.masterGain;
    for (const pitch of [440, 480]) playNote(gain, startTime, { pitch, level, length: duration });
  }

  playAdventureMusic(): void {
    void this.startTune('adventure');
  }

  playDimaMidi(): void {
    void this.startTune('homePage');
  }

  stopAdventureMusic(): void {
    this.stopTune('adventure');
  }

  stopDimaMidi(): void {
    this.stopTune('homePage');
  }

  private stopTune(name: 'adventure' | 'homePage'): void {
    this.wantedTunes.delete(name);
    this.tunes[name]?.stop();
    this.tunes[name] = undefined;
  }

  private async startTune(name: 'adventure' | 'homePage'): Promise<void> {
    const output = this.output();
    if (!output) return;
    this.wantedTunes.add(name);
    const { startTune } = await import('./sound/tunes.ts');
    if (!this.wantedTunes.has(name)) return; // Its window was closed while the notes came.
    this.tunes[name]?.stop();
    this.tunes[name] = startTune(output, name);
  }
}

/** A sound system with every named cue as an operation. */
export function createSound(mixer: SystemMixer): RetroAudio & NamedCues {
  const sound = new RetroAudio(mixer) as RetroAudio & NamedCues;
  for (const [name, cue] of Object.entries<Cue>(cues)) sound[name as keyof NamedCues] = () => sound.play(cue);
  return sound;
}

export const systemMixer = new SystemMixer(window);
export const soundSys = createSound(systemMixer);

declare global {
  interface Window {
    systemMixer: SystemMixer;
    soundSys: ReturnType<typeof createSound>;
  }
}
window.systemMixer = systemMixer;
window.soundSys = soundSys;
