import { wakeSound } from '#kits/games/sound-card.ts';
import { EFFECTS, samplesOf } from './effects.ts';
import { type Step, TRACKS, type Track } from './riffs.ts';
import { SR } from './samples.ts';

/** How far ahead music is laid out, and how late it may be after the page was busy. */
const AHEAD = 0.25;
const LATE = 0.1;
const LOOK = 60;

/** An oscillator of the music, with the time after which it is done. */
type MusicNode = OscillatorNode & { _end: number };

interface Volumes {
  /** 0 to 1. */
  sound: number;
  music: number;
}

const isStruck = (pattern: string | undefined, step: number): string | undefined => {
  const mark = pattern?.[step % pattern.length];
  return mark === 'x' || mark === 'o' ? mark : undefined;
};

/** All sound of the game. Nothing can be heard before the player has pressed something. */
export class Audio {
  ctx: AudioContext | undefined;
  music: GainNode | undefined;
  gtr: GainNode | undefined;
  track = '';
  step = 0;
  bar = 0;
  nextTime = 0;
  musicNodes: MusicNode[] = [];
  readonly volumes: Volumes;
  private effects: GainNode | undefined;
  private readonly buffers = new Map<string, AudioBuffer>();
  /** What each thing says at the moment: it has one mouth. */
  private readonly speaking = new Map<number, AudioBufferSourceNode>();
  private hiss: AudioBuffer | undefined;
  private timer: ReturnType<typeof setInterval> | undefined;
  private isClosed = false;

  constructor(volumes: Volumes) {
    this.volumes = volumes;
  }

  ensure(): AudioContext | undefined {
    if (this.isClosed) return undefined;
    if (this.ctx) {
      if (this.ctx.state === 'suspended') wakeSound(this.ctx);
      return this.ctx;
    }
    let ctx: AudioContext;
    try {
      ctx = new AudioContext();
    } catch {
      return undefined;
    }
    this.ctx = ctx;
    const ceiling = new DynamicsCompressorNode(ctx, { threshold: -14, ratio: 5, attack: 0.003, release: 0.15 });
    ceiling.connect(ctx.destination);
    this.effects = new GainNode(ctx);
    this.music = new GainNode(ctx);
    this.gtr = new GainNode(ctx);
    this.effects.connect(ceiling);
    this.music.connect(ceiling);
    this.amplify(this.gtr, this.music);
    this.hiss = ctx.createBuffer(1, ctx.sampleRate, ctx.sampleRate);
    const samples = this.hiss.getChannelData(0);
    for (let at = 0; at < samples.length; at++) samples[at] = Math.random() * 2 - 1;
    this.applyVolumes();
    const { track } = this;
    this.track = '';
    this.setMusic(track);
    this.timer = setInterval(() => this.schedule(), LOOK);
    return ctx;
  }

  /** The amplifier: driven until it growls, then through a loudspeaker that lets no hiss out. */
  private amplify(from: AudioNode, to: AudioNode): void {
    const { ctx } = this;
    if (!ctx) return;
    const curve = Float32Array.from({ length: 1025 }, (_, at) => Math.tanh((at / 512 - 1) * 5));
    const drive = new WaveShaperNode(ctx, { curve, oversample: '2x' });
    const thin = new BiquadFilterNode(ctx, { type: 'highpass', frequency: 90 });
    const speaker = new BiquadFilterNode(ctx, { type: 'lowpass', frequency: 3600, Q: 0.9 });
    const level = new GainNode(ctx, { gain: 0.34 });
    from.connect(thin).connect(drive).connect(speaker).connect(level).connect(to);
  }

  applyVolumes(): void {
    if (this.effects) this.effects.gain.value = 0.8 * this.volumes.sound ** 1.6;
    if (this.music) this.music.gain.value = 0.75 * this.volumes.music ** 1.6;
  }

  // ── Effects ──

  /** `id` tells who makes the sound: a new one cuts off what the same thing said before. */
  play(name: string, volume = 1, pan = 0, id?: number): void {
    const { ctx, effects } = this;
    if (!ctx || !effects || volume <= 0.01 || this.volumes.sound === 0) return;
    if (id !== undefined) this.speaking.get(id)?.stop();
    const source = new AudioBufferSourceNode(ctx, { buffer: this.bufferOf(name, ctx) });
    const aside = new StereoPannerNode(ctx, { pan });
    const gain = new GainNode(ctx, { gain: volume });
    source.connect(aside).connect(gain).connect(effects);
    source.start();
    if (id === undefined) return;
    this.speaking.set(id, source);
    source.onended = () => {
      if (this.speaking.get(id) === source) this.speaking.delete(id);
    };
  }

  private bufferOf(name: string, ctx: AudioContext): AudioBuffer {
    let buffer = this.buffers.get(name);
    if (!buffer) {
      const samples = samplesOf(name);
      buffer = ctx.createBuffer(1, samples.length, SR);
      buffer.copyToChannel(samples, 0);
      this.buffers.set(name, buffer);
    }
    return buffer;
  }

  /** What still has to be made, so that no first shot stutters: nothing before the player has pressed something. */
  missing(): string[] {
    return this.ctx ? Object.keys(EFFECTS).filter((name) => !this.buffers.has(name)) : [];
  }

  make(name: string): void {
    if (this.ctx) this.bufferOf(name, this.ctx);
  }

  // ── Music ──

  setMusic(track: string): void {
    if (track === this.track) return;
    this.track = track;
    const { ctx } = this;
    if (!ctx) return;
    this.step = 0;
    this.bar = 0;
    this.nextTime = ctx.currentTime + 0.15;
    for (const node of this.musicNodes) node.stop(ctx.currentTime + 0.05);
    this.musicNodes = [];
  }

  /** Lays out all steps that are due soon. */
  private schedule(): void {
    const { ctx } = this;
    const track = TRACKS[this.track];
    if (!ctx || !track || ctx.state !== 'running') return;
    this.musicNodes = this.musicNodes.filter(({ _end }) => _end > ctx.currentTime);
    const length = 60 / track.bpm / 4;
    if (this.nextTime < ctx.currentTime - LATE) this.nextTime = ctx.currentTime + 0.05;
    while (this.nextTime < ctx.currentTime + AHEAD) {
      if (this.volumes.music > 0) this.playStep(track, this.nextTime, length);
      const riff = track.riffs[track.order[this.bar % track.order.length]![0]]!;
      this.nextTime += length;
      if (++this.step < riff.length) continue;
      this.step = 0;
      this.bar++;
    }
  }

  private playStep(track: Track, time: number, length: number): void {
    const [riff, lead] = track.order[this.bar % track.order.length]!;
    const chord = track.riffs[riff]![this.step];
    if (chord && 'n' in chord) {
      if (this.gtr) this.gtr.gain.setValueAtTime(track.guitars, time);
      this.power(chord.n, time, chord.len * length, chord.mute);
    }
    const note: Step | undefined = track.leads[lead]?.[this.step];
    if (note && 'n' in note) this.sing(note.n, time, note.len * length);
    this.drum(track, time);
  }

  private sing(n: number, time: number, duration: number): void {
    const { music } = this;
    if (!music) return;
    const frequency = 440 * 2 ** ((n - 69) / 12);
    this.osc('triangle', frequency, time, duration, music, 0.16);
    this.osc('square', frequency, time, duration, music, 0.035, 8);
  }

  osc(
    type: OscillatorType,
    frequency: number,
    start: number,
    duration: number,
    destination: AudioNode,
    volume: number,
    detune = 0,
  ): void {
    const { ctx } = this;
    if (!ctx) return;
    const node = new OscillatorNode(ctx, { type, frequency, detune }) as MusicNode;
    const gain = new GainNode(ctx, { gain: 0 });
    gain.gain.setValueAtTime(0, start);
    gain.gain.linearRampToValueAtTime(volume, start + 0.005);
    gain.gain.setValueAtTime(volume, start + Math.max(0.01, duration - 0.04));
    gain.gain.linearRampToValueAtTime(0, start + Math.max(0.02, duration));
    node.connect(gain).connect(destination);
    node.start(start);
    node.stop(start + duration + 0.02);
    node._end = start + duration + 0.05;
    this.musicNodes.push(node);
  }

  /** A power chord: root, fifth and octave through an amplifier that has seen better days. */
  power(n: number, start: number, duration: number, mute: boolean): void {
    const { ctx, gtr, music } = this;
    if (!ctx || !gtr || !music) return;
    const frequency = 440 * 2 ** ((n - 69) / 12);
    const length = mute ? duration * 0.8 : duration;
    const tone = new BiquadFilterNode(ctx, { type: 'lowpass', frequency: mute ? 900 : 4000 });
    tone.connect(gtr);
    this.osc('sawtooth', frequency, start, length, tone, 0.22, -6);
    this.osc('sawtooth', frequency, start, length, tone, 0.22, 7);
    this.osc('sawtooth', frequency * 1.4983, start, length, tone, 0.16);
    this.osc('sawtooth', frequency * 2, start, length, tone, 0.1);
    this.osc('square', frequency / 2, start, length, music, 0.12);
  }

  private drum({ drums }: Track, time: number): void {
    const { music, step } = this;
    if (!music) return;
    const loudness = { x: 1, o: 0.45 };
    const strike = (name: keyof Track['drums'], play: (volume: number) => void) => {
      const mark = isStruck(drums[name], step);
      if (mark) play(loudness[mark as 'x' | 'o']);
    };
    strike('kick', (volume) => this.beat(time, 130, 42, 0.16, volume * 0.9));
    strike('snare', (volume) => {
      this.rattle(time, 1800, 0.14, volume * 0.5);
      this.beat(time, 220, 140, 0.08, volume * 0.35);
    });
    strike('hat', (volume) => this.rattle(time, 8000, 0.035, volume * 0.16));
    strike('crash', (volume) => this.rattle(time, 5200, 0.9, volume * 0.3));
    strike('anvil', (volume) => {
      for (const frequency of [1210, 1873, 2711]) this.osc('triangle', frequency, time, 0.12, music, volume * 0.07);
    });
  }

  private beat(time: number, from: number, to: number, duration: number, volume: number): void {
    const { ctx, music } = this;
    if (!ctx || !music) return;
    const node = new OscillatorNode(ctx, { frequency: from });
    const gain = new GainNode(ctx, { gain: 0 });
    node.frequency.setValueAtTime(from, time);
    node.frequency.exponentialRampToValueAtTime(to, time + duration);
    gain.gain.setValueAtTime(volume, time);
    gain.gain.exponentialRampToValueAtTime(0.001, time + duration);
    node.connect(gain).connect(music);
    node.start(time);
    node.stop(time + duration);
  }

  private rattle(time: number, frequency: number, duration: number, volume: number): void {
    const { ctx, music, hiss } = this;
    if (!ctx || !music || !hiss) return;
    const source = new AudioBufferSourceNode(ctx, { buffer: hiss });
    const tone = new BiquadFilterNode(ctx, { type: 'highpass', frequency });
    const gain = new GainNode(ctx, { gain: 0 });
    gain.gain.setValueAtTime(volume, time);
    gain.gain.exponentialRampToValueAtTime(0.001, time + duration);
    source.connect(tone).connect(gain).connect(music);
    source.start(time, Math.random() * 0.05);
    source.stop(time + duration);
  }

  // ── Rest and end ──

  rest(isResting: boolean): void {
    if (isResting) void this.ctx?.suspend();
    else wakeSound(this.ctx);
  }

  destroy(): void {
    this.isClosed = true;
    clearInterval(this.timer);
    void this.ctx?.close();
    this.ctx = undefined;
  }
}
